// What happened before: an order in each state.
import type { Address } from '@/api/address'
import { SOLD } from '@/api/goods'
import { DELIVERY, MALL_ORDER, SENDING } from '@/api/orders'
import { PAID_BY } from '@/api/payment'
import { USER } from '../account/users'
import { brand } from '../brands/brands'
import type { Good } from '../goods/goods'
import { dayText, DAY, HOUR, MINUTE } from '../units'
import type { Order } from './orders'

/**
 * `ago` is in milliseconds before the start. The optional fields are laid over the defaults in
 * `makeOrders`, so an entry names only what differs from an ordinary order.
 */
export type Past = { buyer: string; ago: number; goods: [id: number, count: number][] } & Partial<
  Pick<Order, 'status' | 'subStatus' | 'deliveryWay' | 'paidBy' | 'remark' | 'farm' | 'proxyUserId'>
>

/**
 * Entries needn't be in order of time, as the result is sorted. Their sequence still matters for
 * the ids: order and line numbers are drawn while going down this list, so inserting an entry
 * shifts the numbers of those after it.
 */
const past: Past[] = [
  {
    buyer: USER.member,
    ago: 8 * MINUTE,
    goods: [
      [507, 1],
      [521, 1],
    ],
    status: MALL_ORDER.unpaid,
  },
  {
    buyer: USER.member,
    ago: 5 * HOUR,
    goods: [[516, 1]],
    status: MALL_ORDER.paid,
    subStatus: SENDING.toShip,
    paidBy: PAID_BY.storedValue,
  },
  {
    buyer: USER.member,
    ago: 2 * DAY,
    goods: [
      [527, 2],
      [522, 1],
    ],
    status: MALL_ORDER.paid,
    subStatus: SENDING.held,
    deliveryWay: DELIVERY.onDemand,
    paidBy: PAID_BY.alipay,
    remark: '需要时再发',
  },
  {
    buyer: USER.member,
    ago: 3 * DAY,
    goods: [[533, 1]],
    status: MALL_ORDER.paid,
    subStatus: SENDING.queued,
    deliveryWay: DELIVERY.onDemand,
    paidBy: PAID_BY.storedValue,
  },
  {
    buyer: USER.member,
    ago: 4 * DAY,
    goods: [
      [504, 1],
      [509, 2],
    ],
    status: MALL_ORDER.shipped,
    paidBy: PAID_BY.wechat,
  },
  { buyer: USER.member, ago: 24 * DAY, goods: [[513, 2]], status: MALL_ORDER.completed, paidBy: PAID_BY.storedValue },
  { buyer: USER.member, ago: 40 * DAY, goods: [[540, 1]], status: MALL_ORDER.completed, paidBy: PAID_BY.alipay },
  { buyer: USER.member, ago: 12 * DAY, goods: [[518, 1]], status: MALL_ORDER.cancelled },
  { buyer: USER.member, ago: 52 * DAY, goods: [[541, 1]], status: MALL_ORDER.refunded, paidBy: PAID_BY.alipay },
  {
    buyer: USER.member,
    ago: 9 * DAY,
    goods: [[522, 2]],
    status: MALL_ORDER.shipped,
    paidBy: PAID_BY.storedValue,
    farm: true,
  },
  {
    buyer: USER.member,
    ago: 70 * DAY,
    goods: [[521, 1]],
    status: MALL_ORDER.completed,
    paidBy: PAID_BY.storedValue,
    farm: true,
  },
  {
    buyer: USER.vip,
    ago: 6 * DAY,
    goods: [
      [502, 1],
      [528, 2],
    ],
    status: MALL_ORDER.shipped,
    paidBy: PAID_BY.storedValue,
  },
  { buyer: USER.vip, ago: 6 * MINUTE, goods: [[505, 2]], status: MALL_ORDER.unpaid },
  {
    buyer: USER.vip,
    ago: 3 * HOUR,
    goods: [
      [504, 1],
      [507, 2],
      [509, 1],
      [513, 1],
      [516, 1],
    ],
    status: MALL_ORDER.paid,
    subStatus: SENDING.toShip,
    paidBy: PAID_BY.storedValue,
    proxyUserId: USER.agent,
  },
  {
    buyer: USER.vip,
    ago: 7 * DAY,
    goods: [[516, 1]],
    status: MALL_ORDER.shipped,
    paidBy: PAID_BY.storedValue,
    proxyUserId: USER.agent,
  },
]

/**
 * Builds complete orders from the short entries. Other histories and other prices can be passed
 * in; by default a VIP pays 70 percent, so a SKU of 12900 cents costs 9030. Nothing else is
 * touched: stocks aren't lowered and no points are booked for these orders.
 */
export function makeOrders(
  now: number,
  goods: Good[],
  addresses: Address[],
  next: (kind: string, from?: number) => number,
  orders = past,
  priced = (buyer: string, { skus: [sku] }: Good) => Math.round(sku!.price * (buyer === USER.vip ? 0.7 : 1)),
): Order[] {
  return orders
    .map(({ buyer, ago, goods: wanted, ...state }): Order => {
      const lines = wanted.map(([id, count]) => {
        // An entry must name a good that exists, as its SKUs are read without a check.
        const good = goods.find((one) => one.id === id)!
        // The first SKU is always the one ordered, which is also the one that `priced` reads.
        const sku = good.skus[0]!
        return {
          id: next('orderLine', 9001),
          goodId: id,
          skuCode: sku.code,
          count,
          price: priced(buyer, good),
          discount: 0,
          lettering: '',
          ahead: good.saleType === SOLD.ahead,
          afterSale: { asked: 0, done: 0 },
        }
      })
      const money = lines.reduce((sum, { price, count }) => sum + price * count, 0)
      // Below 9900 cents an order pays 800, unless its entry gives a delivery way other than 0.
      // Two pieces at 4500 make 9000 and a total of 9800; at exactly 9900 the freight is gone. The
      // goods aren't split into parcels here, so an order pays once at most.
      const freight = money < 9900 && !state.deliveryWay ? 800 : 0
      // The brand of the first good stands for the whole order, and all of the freight is entered
      // under it.
      const brandId = goods.find((one) => one.id === wanted[0]![0])!.brandId
      const at = now - ago
      // `state` is spread after the defaults so that it wins, and `status` is set once more behind
      // it so that it is a number even where the entry has none. The id is the day in six digits
      // followed by a counter starting at 1001. Each buyer needs an address in the list, and that
      // record itself becomes the receiver. Only shipped and completed orders get a parcel, and a
      // status other than 0 moves `updatedAt` two minutes past the creation.
      return {
        id: `${dayText(at).slice(2).replaceAll('-', '')}${next('order', 1001)}`,
        buyerId: buyer,
        proxyUserId: null,
        subStatus: SENDING.toShip,
        brandId: brand(brandId).id,
        lines,
        points: 0,
        goodsMoney: money,
        freight,
        freights: { [brandId]: freight },
        discount: 0,
        total: money + freight,
        receiver: addresses.find(({ userId }) => userId === buyer)!,
        remark: '',
        deliveryWay: DELIVERY.atOnce,
        createdAt: at,
        updatedAt: state.status ? at + 2 * MINUTE : at,
        paidBy: null,
        paidByFriend: false,
        upgraded: false,
        vouchers: [],
        setMeal: null,
        promotionId: null,
        addressChanges: [],
        deleted: false,
        parcel:
          state.status === MALL_ORDER.shipped || state.status === MALL_ORDER.completed
            ? { number: `YD${dayText(at).replaceAll('-', '')}${wanted[0]![0]}`, company: '云达快递' }
            : null,
        ...state,
        status: state.status ?? 0,
      }
    })
    .sort((a, b) => b.createdAt - a.createdAt)
}

// Checking and sending the prepared order of a store's meals or goods.
import { storeProductBuyCount, storeProductshoppingCarCheck, type RefusedLine, type StoreCartLine } from '@/api/cart'
import { PAID_IN } from '@/api/orders'
import { storeProductOrderSubmit, submitStoreProductOrderCheck, type StoreOrderDraft } from '@/api/orderSubmit'
import { ASKED_BY, PAY_FOR, STORE_PAY, type StorePay } from '@/api/payment'
import { haldenOrdeProxyrSubmitByStore } from '@/api/proxyOrder'
import { STORE_ORDER, storeCateringDetails, storeOrderList } from '@/api/storeOrders'
import type { Id } from '@/common/endpoint'
import { round } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { goodsByName, goodsMoney, goodsOf } from '@/features/goods/cartLines'
import { orderTypeOf, storeOrdersUrl } from '@/features/order/storeOrderUrl'
import { getPlatform } from '@/platform/device'
import { NEWEST, sendOnce } from '@/session/sendOnce'
import { rebrandId, refereeType, userInfo } from '@/session/user'
import { getSkuPic, type PreparedStoreOrder } from './storeCart'

export function storeOrderBody(
  { owner: { storeId, goodsType, subUserId }, lines, brandsRefereeList }: PreparedStoreOrder,
  { deliveryPhone, remark, payWay }: { deliveryPhone: string; remark: string; payWay?: StorePay },
): StoreOrderDraft {
  const total = round(goodsMoney(lines))
  const userId = userInfo.value.id ?? ''
  // With a subUserId the customer is the buyer and the user at the phone becomes proxyUserId.
  // Without one the user is the buyer and both proxy fields are left out, which submitStoreOrder
  // and listOf go by. Customer 8 served by user 5 gives buyerId 8 and proxyUserId 5.
  return {
    orders: {
      buyerId: subUserId ?? userId,
      ...(subUserId && { proxyUserId: userId, storePaySource: payWay ?? '' }),
      goodsMoney: total,
      totalMoney: total,
      buyType: PAID_IN.money,
      invoiceType: 0,
      useFCardGoodsListJson: '',
      useFoundationCardList: '',
      type: orderTypeOf(goodsType),
      jumpExpressFee: 1,
      deliveryPhone,
      storeId,
      reduceMoney: 0,
      remark,
      orderSourceType: 2,
      phoneType: { ios: 2, android: 1 }[getPlatform()],
    },
    orderGoods: lines.map((line) => ({ ...line, goodsId: line.id, count: line.amount, detailRichText: '' })),
    promoterId: rebrandId.value,
    sourceType: refereeType.value,
    brandsRefereeList,
  }
}

export interface Hindrance {
  title: string
  /** 1 can't be ordered, 2 too many, 3 a warning. */
  limitType: 1 | 2 | 3
  limitProduct: (StoreCartLine & { tipList: string[] })[]
}

/** The first of the three checks that names a line. */
export async function findHindrance(
  body: StoreOrderDraft,
  lines: readonly StoreCartLine[],
): Promise<Hindrance | undefined> {
  // Two parallel lists in the order of the lines: 2 of A and 1 of B become "A,B" and "2,1".
  const counted = {
    skuCodes: lines.map(({ skuCode }) => skuCode).join(),
    counts: lines.map(({ amount }) => amount).join(),
    storeId: body.orders.storeId,
    userId: body.orders.buyerId,
  }
  // The checks run together although only one result is shown, and if any of them rejects, the
  // whole search does.
  const [order, count, stock] = await Promise.all([
    submitStoreProductOrderCheck(body),
    storeProductBuyCount(counted),
    storeProductshoppingCarCheck(counted),
  ])
  const told = (line: StoreCartLine, tipList: string[]) => ({ ...line, thumPic: getSkuPic(line) ?? '', tipList })
  // Goes through the cart's lines, so the result keeps their order and a refused skuCode that
  // isn't in the cart is passed over. Null refuses nothing.
  const named = (refused: readonly RefusedLine[] | null) =>
    lines.flatMap((line) => {
      const own = refused?.filter(({ skuCode }) => String(skuCode) === String(line.skuCode)) ?? []
      const tips = own.flatMap(({ tipList }) => tipList)
      // Asks for a refusal rather than for tips, since a line may be refused without a word of
      // explanation.
      return own.length ? [told(line, tips)] : []
    })
  const unorderable = named(order.data)
  // A code other than 0 refuses the order as a whole without naming lines, so every line is shown
  // with the same message.
  const tooMany = count.code ? lines.map((line) => told(line, [count.msg])) : named(count.data)
  const found: Hindrance[] = [
    { limitType: 1, title: `抱歉，以下商品（${unorderable.length}件）无法下单购买`, limitProduct: unorderable },
    { limitType: 2, title: '请调整商品的购买数量', limitProduct: tooMany },
    { limitType: 3, title: '请注意以下商品情况，是否继续下单？', limitProduct: named(stock.data) },
  ]
  // The order of the list is the order of weight. With two lines that can't be ordered and one
  // that is too many, only the first hindrance is answered, and its title says 2. Undefined means
  // that no check named a line.
  return found.find(({ limitProduct }) => limitProduct.length)
}

export const submitStoreOrder = (body: StoreOrderDraft) =>
  (body.orders.proxyUserId ? haldenOrdeProxyrSubmitByStore : storeProductOrderSubmit)(body)

/**
 * An order in one of these states is never taken for the one just sent, so ordering the same again
 * after a cancellation counts as new.
 */
const ENDED: number[] = [STORE_ORDER.cancelled, STORE_ORDER.timedOut, STORE_ORDER.refused]

/**
 * Picks from the body what the order is recognised by: the goods themselves for telling two
 * sendings apart, and names with amounts for comparing with listed orders.
 */
export const wantedFromStore = ({ orders, orderGoods }: StoreOrderDraft) => {
  const { type, storeId, buyerId, proxyUserId, totalMoney: money, deliveryPhone, remark, storePaySource } = orders
  return {
    goods: goodsOf(orderGoods),
    names: goodsByName(orderGoods),
    money,
    type,
    storeId,
    buyerId,
    proxyUserId,
    besides: [deliveryPhone, remark, storePaySource],
  }
}
type Wanted = ReturnType<typeof wantedFromStore>

const listOf = ({ type, proxyUserId }: Pick<Wanted, 'type' | 'proxyUserId'>) => ({
  name: proxyUserId ? '代客订单' : '门店订单',
  url: storeOrdersUrl({ type }, !!proxyUserId),
})
/** Sends the prepared order and answers its id, also when the answer gets lost. */
export const placeInStoreOnce = sendOnce('storeOrder', {
  about: ({ goods, storeId, buyerId }: Wanted) => [goods, storeId, buyerId],
  list: listOf,
  records: {
    read: async ({ type }) => (await storeOrderList({ ...NEWEST, type, status: -1 })).data.records,
    // A listed order has no reference to this sending, so it is recognised by its content. The
    // money is compared as numbers because either side may be text, and the staff member only
    // counts when one ordered for a customer.
    isSame: ({ names, money, buyerId, proxyUserId }, order) =>
      !ENDED.includes(order.status) &&
      names === goodsByName(order.orderGoodsList.map(({ name, count }) => ({ name, amount: count }))) &&
      Number(money) === Number(order.totalMoney) &&
      buyerId === order.buyerId &&
      (!proxyUserId || proxyUserId === order.proxyUserId),
    // The store isn't compared in isSame, so the details are loaded to tell apart equal orders
    // from two stores.
    async closely({ storeId }, { id: orderId }) {
      const { data } = await storeCateringDetails({ orderId })
      // Not every server says it.
      return !data.storeId || data.storeId === storeId
    },
    // Only an unpaid order is still due; for any other state nothing is said.
    state: ({ status }) => (status === STORE_ORDER.unpaid ? 'due' : undefined),
    nameOf: ({ orderGoodsList }) => orderGoodsList.map(({ name }) => name).join('、'),
    answer: ({ id }) => id,
  },
})

/** Where a store's order is paid: at the cashier, or by the customer at the store's code. */
export function storePaymentUrl(
  { id, totalMoney, storeId, type }: { id: Id; totalMoney?: string | number; storeId: Id; type: number },
  paySource: number = ASKED_BY.catering,
  payWay?: StorePay,
) {
  const keys = {
    payMoney: totalMoney,
    orderId: id,
    payBusinessType: PAY_FOR.storeGoods,
    source: 'storemall',
    paySource,
  }
  // The customer pays on their own phone here, so the cashier's fields storePayWay, isStoreReplace
  // and type are left out.
  if (payWay === STORE_PAY.customerScans)
    return pageUrl('stemCellsCloud/storeManage/customerReg/haldenPayment', { ...keys, storeId })
  // Without a payWay isStoreReplace stays undefined, so only a payment taken by the staff carries
  // the mark.
  return pageUrl('payment/index', {
    ...keys,
    storePayWay: payWay,
    storeId,
    isStoreReplace: payWay && 'true',
    type,
  })
}

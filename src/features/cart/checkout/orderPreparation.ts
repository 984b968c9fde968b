// Turns chosen lines into the order that the confirmation page shows and submits.
import { getFreight, type Address, type Freight } from '@/api/address'
import type { CheckedGroup } from '@/api/cart'
import { CHANNEL, GIVES, goodsDetailPrice } from '@/api/goods'
import { DELIVERY } from '@/api/orders'
import { shoppingCarZq, splitOrders } from '@/api/orderSubmit'
import type { Decimal, Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { toQuery } from '@/common/pageUrl'
import { isFailure, type Failure } from '@/common/request'
import { addressCur, forgetChoice, getAddress } from '@/features/address/address'
import { freightPlace } from '@/features/address/receiver'
import { requireBuyer, type CartOwner } from '@/features/cart/cartOwner'
import { checkCartLines, markGoods } from '@/features/cart/shownCart'
import { isPresale } from '@/features/goods/delivery'
import { promotionPrice } from '@/features/goods/promotion'
import { moneyOnTop } from '@/features/goods/skuPrice'
import { nav, top, type Page } from '@/platform/pages'
import { setStorage } from '@/platform/smallStorage'
import { ofWindow } from '@/session/saved'
import { rebrandId } from '@/session/user'
import * as rules from './orderGroups'
import type { OrderGroup, OrderLine } from './orderGroups'
import type { VoucherChoice } from './voucherPlan'

/** What the confirmation shows. Whoever prepares it hands it on, and from then on it's that page's own. */
export interface Order {
  /** By seller; the first group holds the totals. */
  brandOrderList: OrderGroup[]
  /** What the server offers to take off, by brand. */
  orderCouponData: CheckedGroup[]
  /** For whom and through which store it is. */
  owner: CartOwner
  /** Where it goes. One for a customer starts without, and a choice lasts for one order alone. */
  address: Partial<Address>
  /** The buyer's words to the sellers. */
  remarks: rules.Remarks
  vouchers: VoucherChoice
}
export const NO_ORDER: Order = {
  brandOrderList: [],
  orderCouponData: [],
  owner: {},
  address: {},
  remarks: {},
  vouchers: {},
}

/** Other teams leave theirs here, and open the confirmation without handing it one. */
export const leftOrder = ofWindow<Order | undefined>('preparation', undefined)

/** An order of these lines, for the confirmation: `nav.push(url, { hand: order })`. Rejects when it can't be had; see `recover()`. */
export async function prepareCheckout(lines: readonly OrderLine[], owner: CartOwner = {}): Promise<Order> {
  requireBuyer(owner)
  if (!owner.subUserId) {
    // What the phone knows of the address book is good for a beginning: the confirmation reads it anew.
    forgetChoice()
    if (!addressCur.value.id) await getAddress({ toDefault: true })
  }
  const order = { ...NO_ORDER, owner, address: owner.subUserId ? {} : addressCur.value }
  return renewOrder(order, { lines, deliveryWay: lines[0]?.deliveryWay })
}

const SOLD_OUT: Failure = { code: 1, msg: '所选商品已无法购买，请重新选择', status: 0, told: false }
export interface Renewal {
  lines?: readonly OrderLine[]
  /** `DELIVERY` */
  deliveryWay?: number
}
/** The order as it can be had now, after another address or way of delivery, or with other lines. */
export async function renewOrder(order: Order, changes: Renewal = {}): Promise<Order> {
  const { address, brandOrderList: before } = order
  const { lines = rules.allLines(before) } = changes
  const [first] = lines
  if (!first) throw SOLD_OUT
  // Only other teams read it: true once a store's order has been sent.
  setStorage('storage_orderNum', false)
  const deliveryWay = changes.deliveryWay ?? rules.deliveryWayOf(before)

  const channel = Number(first.saleChannel)
  const { groups, coupons = order.orderCouponData } =
    channel === CHANNEL.payPal
      ? { groups: await withOwnPrices(lines, address.id) }
      : channel === CHANNEL.farm
        ? { groups: single(lines, ({ price }) => price) }
        : await ordinary(order, lines, deliveryWay)
  Object.assign(groups[0]!, { deliveryWay, freightFor: freightPlace(address) })
  return { ...order, brandOrderList: groups, orderCouponData: coupons }
}

const productArr = (goods: unknown[]) => encodeURIComponent(JSON.stringify(goods))

/** The lines as they are sold now, one for each SKU. */
export async function checkOrderLines(chosen: readonly OrderLine[], subUserId?: Id) {
  const checkedGroups = await checkCartLines(rules.bySku(chosen), {
    isSelect: 1,
    ...(subUserId ? { subUserId } : { comboRefereeId: rebrandId.value }),
  })
  const checked: OrderLine[] = checkedGroups
    .flatMap((group) => group.shoppingCarVOlist)
    .map((line) => ({ ...line, price: promotionPrice(line) }))
  if (!checked.length) throw SOLD_OUT
  return { checked, checkedGroups }
}

/**
 * What is given away is told, and not charged: an order does without it. The server works an amount out from the price that the
 * user pays, and not his customer: there only a percentage holds.
 */
export const askDonations = (lines: readonly OrderLine[], subUserId?: Id) =>
  shoppingCarZq({
    data: JSON.stringify(lines.map(({ id, amount, skuCode }) => ({ id, amount, skuCode }))),
  }).then(
    ({ data }) => (data ?? []).filter(({ donateMoneyType }) => !subUserId || donateMoneyType === GIVES.percent),
    () => [],
  )

export const askFreight = (lines: readonly OrderLine[], addressId: Id, deliveryWay: number = DELIVERY.atOnce) =>
  getFreight({ addressId, productArr: productArr(lines.map(rules.freightGoods)), deliveryWay }).then(
    ({ data }) => data ?? [],
  )

async function askSplit(lines: readonly OrderLine[], deliveryWay: number) {
  const goods = productArr(lines.map(rules.freightGoods))
  const { data } = await splitOrders({ addressId: '', productArr: goods, deliveryWay })
  for (const { orderGoodsDTOS } of data ?? []) orderGoodsDTOS.forEach(markGoods)
  return data ?? []
}

/** Two answers may write the same value as a number and as text, or leave out what is nothing. */
const alike = (_: string, value: unknown) => (typeof value === 'number' ? String(value) : (value ?? undefined))
/** All that split, freight and donations depend on, whatever the order of the lines. */
const shipment = (lines: readonly OrderLine[]) =>
  `${rules.hasPromotion(lines)} ${lines.map((line) => JSON.stringify(rules.freightGoods(line), alike)).sort()}`

const start = latest()
async function ordinary(order: Order, chosen: readonly OrderLine[], deliveryWay: number) {
  const { subUserId } = order.owner
  const addressId = !rules.atCounter(chosen) && order.address.id
  const isLatest = start()
  const page = top.value
  let unsplit: unknown
  const askShipping = (lines: readonly OrderLine[]) =>
    Promise.all([
      rules.hasPromotion(lines)
        ? []
        : askSplit(lines, deliveryWay).catch((failure) => {
            unsplit = failure
            throw failure
          }),
      addressId ? askFreight(lines, addressId, deliveryWay) : [],
      askDonations(lines, subUserId),
    ])
  const checking = checkOrderLines(chosen, subUserId)
  // Lines that the server has described before seldom change: their shipping is asked beside the check, and counts
  // only if the check finds them the same.
  const ahead = chosen.every((line) => 'logisticsTemplateId' in line) ? askShipping(chosen) : undefined
  ahead?.catch(() => {})
  const before = shipment(chosen)
  const { checked, checkedGroups } = await checking
  const [orders, freights, shares] = await (ahead && before === shipment(checked) ? ahead : askShipping(checked)).catch(
    (failure) => {
      // The confirmation stays where only the freight is missing: it's asked for again before anything is sent.
      if (failure === unsplit || page?.route !== CONFIRMATION) recover(page, failure, isLatest, subUserId)
      throw failure
    },
  )

  const lines = checked.map((line) => rules.withFreight(rules.withDonation(line, shares), freights))
  const groups = rules.withTotals(rules.groupLines(lines, orders), freights)
  groups[0]!.brandsRefereeList = checkedGroups[0]!.brandsRefereeList ?? []
  return { groups, coupons: checkedGroups }
}

/** Lines whose prices are known already, as one group. It has all of the freight, and the price of its first line. */
function single(
  lines: readonly OrderLine[],
  priceOf: (line: OrderLine) => Decimal | undefined,
  freights: readonly Freight[] = [],
): OrderGroup[] {
  const priced = lines.map((line) => ({ ...line, price: priceOf(line) ?? 0 }))
  const [sums] = rules.withTotals([{ ...lines[0]!, shopData: priced }], freights) as [OrderGroup]
  return [
    {
      ...sums,
      price: lines[0]!.price,
      shopData: [...lines],
      freightPrice: sums.all_freightprice!,
      originalFreightTeam: sums.all_originalFreight!,
      subtotalPrice: sums.all_subtotalPrice!,
    },
  ]
}

const costsPoints = ({ scoreAmount, buyCostPrice }: OrderLine) => !!scoreAmount && !buyCostPrice
/** Points goods aren't among what the check describes: each says itself what it costs now. */
async function renewPrice(line: OrderLine) {
  if (!line.scoreType) return
  const { data } = await goodsDetailPrice({ goodsId: line.id, skuCode: line.skuCode })
  const price = (costsPoints(line) ? moneyOnTop(data) : data.price) ?? line.price
  Object.assign(line, { price, ...(costsPoints(line) && { exchangePrice: price, scoreAmount: data.integralAmount }) })
}

/** PayPal goods, and those for points. */
async function withOwnPrices(chosen: readonly OrderLine[], addressId?: Id) {
  const lines = chosen.map((line) => ({ ...line }))
  const [first] = lines as [OrderLine]
  first.isLettering = rules.isLettered(first) ? 1 : 0
  lines.forEach(markGoods)
  await Promise.all(lines.map(renewPrice))
  const goods = lines.map((line) => ({
    ...rules.freightGoods(line),
    isLettering: undefined,
    presellOn: isPresale(line) ? 1 : 0,
    goodsId: line.goodsId,
    deliveryType: line.deliveryType,
  }))
  const freights = addressId
    ? (await getFreight({ addressId, productArr: productArr(goods), deliveryWay: DELIVERY.atOnce })).data
    : []
  return single(lines, (line) => (costsPoints(line) ? line.exchangePrice : line.price), freights)
}

const CONFIRMATION = 'pages/cart/confirmOrder'
/**
 * There's nothing to confirm: a moment later the confirmation goes back, and any other page starts again, unless somebody has
 * gone on there.
 */
function recover(page: Page | undefined, failure: unknown, isLatest: () => boolean, subUserId?: Id) {
  // A tap there, or on a sheet of the page, which lies beside it, counts as another try.
  page?.el?.parentElement?.addEventListener('click', start, { capture: true, once: true })
  setTimeout(() => {
    if (!isLatest() || !page || page !== top.value) return
    if (page.route === CONFIRMATION) return void nav.back()
    // `Settlement` loads a cart anew; a customer's shop would start again without its customer.
    const hasCart = subUserId || page.route.endsWith('cart')
    // Without a connection a page that is opened anew would only lose what it shows.
    if (!hasCart && isFailure(failure) && failure.status) void nav.replace(`/${page.route}?${toQuery(page.query)}`)
  }, 2000)
}

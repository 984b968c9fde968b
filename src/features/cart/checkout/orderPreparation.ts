// Turns chosen lines into the order that the confirmation page shows and submits.
import { computed, watch } from 'vue'
import { getFreight, type Address, type Freight } from '@/api/address'
import { CHANNEL, goodsDetailPrice } from '@/api/goods'
import { DELIVERY } from '@/api/orders'
import { shoppingCarZq, splitOrders } from '@/api/orderSubmit'
import { paypalTax } from '@/api/payment'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { add, money, mul, type Amount } from '@/common/money'
import { toQuery } from '@/common/pageUrl'
import { bear, inBackground, isFailure, type Failure } from '@/common/request'
import { addressCur, addressList, forgetChoice, getAddress } from '@/features/address/address'
import { check, checkCartLines, setOrderCoupons, loadCart, requireBuyer } from '@/features/cart/brandCart'
import { sameOwner, type CartOwner } from '@/features/cart/cartOwner'
import { customer } from '@/features/cart/replace'
import { isPresale } from '@/features/goods/delivery'
import { promotionPrice } from '@/features/goods/promotion'
import { moneyOnTop } from '@/features/goods/skuPrice'
import { currentPages, nav, top } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { ofWindow } from '@/session/saved'
import { rebrandId, userInfo } from '@/session/user'
import * as rules from './orderGroups'
import type { OrderGroup, OrderLine } from './orderGroups'

export type { OrderGroup, OrderLine }

/** The order in preparation, by seller; the first group holds the totals. */
export const brandOrderList = ofWindow<OrderGroup[]>('brandOrderList', [])
export const setOrderGroups = (groups: OrderGroup[]) => {
  brandOrderList.value = groups
}

/** For whom and through which store it was prepared. */
export const orderOwner = ofWindow<CartOwner>('orderOwner', {})
/** A page confirms only the order of the buyer and the store that it was opened for. */
export const isOrderOf = ({ subUserId, storeId }: CartOwner) =>
  sameOwner({ subUserId, storeId }, { subUserId: orderOwner.value.subUserId, storeId: orderOwner.value.storeId })

/** An order for a customer starts without an address, and the choice lasts for that order alone. */
export const customerAddress = ofWindow<Partial<Address>>('customerAddress', {})
/** Where the order in preparation goes. */
export const orderAddress = computed(() => (orderOwner.value.subUserId ? customerAddress : addressCur).value)

const CONFIRMATION = 'pages/cart/confirmOrder'
const confirming = () => currentPages().some(({ route }) => route === CONFIRMATION)

/** A confirmation that a failure or an expired login has ended: what the buyer had written there isn't lost. */
let interrupted: { buyer?: Id; owner: CartOwner; groups: OrderGroup[] } | undefined
const interrupt = (buyer = userInfo.value.id) => {
  interrupted = { buyer, owner: orderOwner.value, groups: brandOrderList.value }
}
// At once: a moment later nothing of the buyer is left.
watch(
  () => userInfo.value.id,
  (id, buyer) => {
    if (!id && confirming()) interrupt(buyer)
  },
  { flush: 'sync' },
)

const start = latest()

/** Prepares an order of these lines. Rejects when that can't be done, and changes nothing then. `customers`: the address of a customer's order. */
export async function prepareCheckout(
  chosen: readonly OrderLine[],
  owner: CartOwner = {},
  customers: Partial<Address> = {},
): Promise<true> {
  requireBuyer(owner)
  const isLatest = start()
  const lines = chosen.map((line): OrderLine => ({ ...line, subUserId: owner.subUserId }))
  const [first] = lines
  if (!first) throw new Error('An order needs goods')
  setStorage('storage_orderNum', false)
  // Another address is chosen for one order alone.
  const toDefault = !confirming()
  if (!owner.subUserId && toDefault) forgetChoice()
  // What the phone knows of the address book is good for a beginning, and no more.
  const readBook = () => getAddress({ toDefault })
  const book = owner.subUserId ? undefined : addressList.value.length ? inBackground(readBook) : readBook()
  if (!addressList.value.length) await book
  const addressId = (owner.subUserId ? customers : addressCur.value).id
  const deliveryWay = first.deliveryWay ?? (confirming() ? brandOrderList.value[0]?.deliveryWay : undefined) ?? 0

  const channel = Number(first.saleChannel)
  const { groups, coupons } =
    channel === CHANNEL.payPal
      ? { groups: await withPayPal(lines, addressId) }
      : channel === CHANNEL.farm
        ? { groups: single(lines, ({ price }) => price) }
        : await ordinary(lines, addressId, deliveryWay, isLatest)
  if (!isLatest()) return true
  const former = confirming()
    ? brandOrderList.value
    : interrupted && interrupted.buyer === userInfo.value.id && sameOwner(interrupted.owner, owner)
      ? interrupted.groups
      : []
  Object.assign(groups[0]!, { deliveryWay, addressId })
  interrupted = undefined
  if (coupons) setOrderCoupons(coupons)
  orderOwner.value = owner
  if (owner.subUserId) customerAddress.value = customers
  setOrderGroups(rules.keepRemarks(groups, former))
  void addPayPalFee(isLatest)
  // Nobody waits for the book: where it names another address, the order follows.
  void book?.then(() => {
    if (isLatest() && addressCur.value.id !== addressId) void prepareCheckout(chosen, owner).catch(bear)
  })
  return true
}

/** Prepares the open order anew, after another address or way of delivery, or with fewer goods. */
export function prepareAgain({
  lines,
  address = customerAddress.value,
  ...changes
}: { lines?: OrderLine[]; address?: Partial<Address>; deliveryWay?: number } = {}) {
  const [first, ...others] = lines ?? rules.allLines(brandOrderList.value)
  return first
    ? prepareCheckout([{ ...first, ...changes }, ...others], orderOwner.value, address)
    : Promise.reject(new Error('There is no order'))
}

/** What PayPal would add. The cashier asks again, so nobody waits for it here. */
async function addPayPalFee(isLatest: () => boolean) {
  const { all_subtotalPrice: amount } = brandOrderList.value[0]!
  const fee = await paypalTax({ amount: amount! }).then(
    ({ data }) => data,
    () => undefined,
  )
  const [first, ...others] = brandOrderList.value
  if (!first || !fee || !isLatest()) return
  const texPercentage = mul(fee.tax || 0, 0.01)
  setOrderGroups([
    { ...first, texPercentage, tax: money(mul(amount, texPercentage)), feeDesUrl: fee.feeDesUrl },
    ...others,
  ])
}

const productArr = (goods: unknown[]) => encodeURIComponent(JSON.stringify(goods))

/** The lines as they are sold now, one for each SKU. */
export async function checkOrderLines(chosen: OrderLine[]) {
  const { subUserId } = chosen[0]!
  const coupons = await checkCartLines(rules.bySku(chosen), {
    isSelect: 1,
    ...(subUserId ? { buyer: { ...customer.value, id: subUserId }, subUserId } : { comboRefereeId: rebrandId.value }),
  })
  const checked: OrderLine[] = coupons
    .flatMap((group) => group.shoppingCarVOlist)
    .map((line) => ({ ...line, price: promotionPrice(line) }))
  if (!checked.length)
    throw { code: 1, msg: '所选商品已无法购买，请重新选择', status: 0, told: false } satisfies Failure
  return { checked, coupons }
}

/** What is given away is told, and not charged: an order does without it. */
export const askDonations = (lines: readonly OrderLine[]) =>
  shoppingCarZq({
    data: JSON.stringify(lines.map(({ id, amount, skuCode }) => ({ id, amount, skuCode }))),
  }).then(
    ({ data }) => data ?? [],
    () => [],
  )

export const askFreight = (lines: readonly OrderLine[], addressId: Id, deliveryWay: number = DELIVERY.atOnce) =>
  getFreight({ addressId, productArr: productArr(lines.map(rules.freightGoods)), deliveryWay }).then(
    ({ data }) => data ?? [],
  )

/** Two answers may write the same value as a number and as text, or leave out what is nothing. */
const alike = (_: string, value: unknown) => (typeof value === 'number' ? String(value) : (value ?? undefined))
/** All that split, freight and donations depend on, whatever the order of the lines. */
const shipment = (lines: readonly OrderLine[]) =>
  `${rules.isOneBuy(lines)} ${lines.map((line) => JSON.stringify(rules.freightGoods(line), alike)).sort()}`

async function ordinary(chosen: OrderLine[], addressId: Id | undefined, deliveryWay: number, isLatest: () => boolean) {
  const { subUserId, saleChannel } = chosen[0]!
  const askShipping = (lines: OrderLine[]) =>
    Promise.all([
      askDonations(lines),
      rules.isOneBuy(lines)
        ? []
        : splitOrders({ addressId: '', productArr: productArr(lines.map(rules.freightGoods)), deliveryWay }).then(
            ({ data }) => data ?? [],
          ),
      addressId && saleChannel !== CHANNEL.store ? askFreight(lines, addressId, deliveryWay) : [],
    ])
  // Lines that the server has described before seldom change: their shipping is asked beside the check, and counts
  // only if the check finds them the same.
  const ahead = chosen.every((line) => 'logisticsTemplateId' in line)
    ? { of: shipment(chosen), asked: askShipping(chosen) }
    : undefined
  ahead?.asked.catch(() => {})
  const { checked, coupons } = await checkOrderLines(chosen)
  const [shares, orders, freights] = await (ahead?.of === shipment(checked) ? ahead.asked : askShipping(checked)).catch(
    (failure) => {
      // A shop for customers would start again without its customer and its cart.
      if (isLatest() && (!subUserId || confirming())) recover(failure, isLatest)
      throw failure
    },
  )

  const lines = checked.map((line) =>
    rules.withFreight(rules.withDonation({ ...line, ...(subUserId && { subUserId }) }, shares), freights),
  )
  const groups = rules.withTotals(rules.groupLines(lines, orders), freights)
  // Another cart may have been checked meanwhile.
  groups[0]!.brandsRefereeList = coupons[0]!.brandsRefereeList ?? []
  return { groups, coupons }
}

/** Lines whose prices are known already, as one group. */
function single(
  lines: OrderLine[],
  priceOf: (line: OrderLine) => Amount,
  freights: readonly Freight[] = [],
): OrderGroup[] {
  const goods = lines.reduce((sum, line) => add(sum, mul(priceOf(line), line.amount)), 0)
  const freight = freights.reduce((sum, entry) => add(sum, entry.freights), 0)
  const original = freights.reduce((sum, entry) => add(sum, entry.originalFreight), 0)
  const sum = money(add(goods, freight))
  const totals = {
    all_price: money(goods),
    all_freightprice: money(freight),
    all_originalFreight: money(original),
    all_subtotalPrice: sum,
  }
  const group = {
    ...lines[0]!,
    ...totals,
    shopData: lines,
    freightPrice: money(freight),
    originalFreightTeam: money(original),
    subtotalPrice: sum,
    shopremarks: '',
  }
  return [group]
}

const costsPoints = ({ scoreAmount, buyCostPrice }: OrderLine) => !!scoreAmount && !buyCostPrice
/** Points goods aren't among what the check describes: each says itself what it costs now. */
async function renewPrice(line: OrderLine) {
  if (!line.scoreType) return
  const { data } = await goodsDetailPrice({ goodsId: line.id, skuCode: line.skuCode })
  const price = (costsPoints(line) ? moneyOnTop(data) : data.price) ?? line.price
  Object.assign(line, { price, ...(costsPoints(line) && { exchangePrice: price, scoreAmount: data.integralAmount }) })
}

async function withPayPal(lines: OrderLine[], addressId?: Id) {
  const [first] = lines as [OrderLine]
  first.isLettering = rules.isLettered(first) ? 1 : 0
  await Promise.all(lines.flatMap((line) => [check(line), renewPrice(line)]))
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

/** Without a split or freight there's nothing to confirm: the page that wanted it starts again, if it's still open and hasn't tried again. */
function recover(failure: unknown, isLatest: () => boolean) {
  const page = top.value
  const confirmation = page?.route === CONFIRMATION
  if (confirmation) interrupt()
  setTimeout(() => {
    if (!isLatest() || !page || page !== top.value) return
    if (confirmation) void nav.back()
    else if (page.route.startsWith('pages/cart/')) void loadCart()
    // Without a connection a page that is opened anew would only lose what it shows.
    else if (isFailure(failure) && failure.status) void nav.replace(`/${page.route}?${toQuery(page.query)}`)
  }, 2000)
}

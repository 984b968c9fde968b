// Turns chosen lines into the order that the confirmation page shows and submits.
import { computed, watch } from 'vue'
import { getFreight, type Address, type Freight } from '@/api/address'
import type { CheckedGroup } from '@/api/cart'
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
import { freightPlace } from '@/features/address/receiver'
import { check, checkCartLines, loadCart, requireBuyer } from '@/features/cart/brandCart'
import { sameOwner, type CartOwner } from '@/features/cart/cartOwner'
import { customer } from '@/features/cart/replace'
import { isPresale } from '@/features/goods/delivery'
import { promotionPrice } from '@/features/goods/promotion'
import { moneyOnTop } from '@/features/goods/skuPrice'
import { asOpened, currentPages, nav, onShow, onUnload, pageValue, top, type Page } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { ofWindow } from '@/session/saved'
import { rebrandId, userInfo } from '@/session/user'
import * as rules from './orderGroups'
import type { OrderGroup, OrderLine } from './orderGroups'

export type { OrderGroup, OrderLine }

/** An order that is being prepared. */
interface Preparation {
  /** When it was begun: this tells it from any other. */
  begun?: number
  /** By seller; the first group holds the totals. */
  brandOrderList: OrderGroup[]
  /** What the server offers to take off, by brand. */
  orderCouponData: CheckedGroup[]
  /** For whom and through which store it is. */
  owner: CartOwner
  /** Where it goes. One for a customer starts without, and a choice lasts for one order alone. */
  address: Partial<Address>
}
const NONE: Preparation = { brandOrderList: [], orderCouponData: [], owner: {}, address: {} }
/** The window's: that of the confirmation on the screen, or of the one that opens next. */
export const preparation = ofWindow<Preparation>('preparation', NONE)
const change = (fields: Partial<Preparation>) => {
  preparation.value = { ...preparation.value, ...fields }
}
export const setOrderGroups = (brandOrderList: OrderGroup[]) => change({ brandOrderList })
export const setOrderCoupons = (orderCouponData: CheckedGroup[]) => change({ orderCouponData })
export const setOrderAddress = (address: Partial<Address>) => change({ address })

/** Where it goes, as the address reads now. */
const addressOf = ({ address }: Preparation) => addressList.value.find(({ id }) => id === address.id) ?? address
export const orderAddress = computed(() => addressOf(preparation.value))

/** What a confirmation keeps while another order is prepared on a page over it. */
const kept = pageValue<Preparation | undefined>('order', undefined)
function putBack(order: Preparation) {
  start()
  preparation.value = order
}
/** For a page over the confirmation: it goes on with the order below, whatever has been prepared over both. */
export const useOrderBelow = () =>
  onShow(() => {
    const order = kept.given()
    if (!order) return
    putBack(order)
    kept.give(undefined)
  })
/** The order of the confirmation that asks. */
export function useOrder() {
  const own = kept.use()
  function resume() {
    if (!own.value) return
    putBack(own.value)
    own.value = undefined
  }
  resume()
  onShow(resume)
  const begun = asOpened('begun order', preparation.value.begun)
  const order = computed(() => {
    // Where the app was opened anew over this page, nobody has kept its order.
    const shown = own.value ?? (preparation.value.begun === begun ? preparation.value : NONE)
    return { ...shown, address: addressOf(shown) }
  })

  let isPlaced = false
  onUnload(() => {
    if (isPlaced) preparation.value = NONE
  })
  /** Leads on to `url`, and forgets the order: no reload may order it again. On the screen it stays until the next page is there. */
  function leave(url: string) {
    isPlaced = true
    preparation.untilReload()
    return nav.replace(url)
  }
  return { order, leave }
}

const CONFIRMATION = 'pages/cart/confirmOrder'
const confirming = () => currentPages().some(({ route }) => route === CONFIRMATION)

/** A confirmation that a failure or an expired login has ended: what the buyer had written there isn't lost. */
let interrupted: { buyer?: Id; owner: CartOwner; groups: OrderGroup[] } | undefined
const interrupt = (buyer = userInfo.value.id) => {
  const { owner, brandOrderList: groups } = preparation.value
  interrupted = { buyer, owner, groups }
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

/** Prepares an order of these lines. Rejects when that can't be done, and changes nothing then. */
export const prepareCheckout = (lines: readonly OrderLine[], owner: CartOwner = {}) => prepare(lines, owner)

async function prepare(chosen: readonly OrderLine[], owner: CartOwner, again = false): Promise<true> {
  requireBuyer(owner)
  const isLatest = start()
  const page = top.value
  const lines = chosen.map((line): OrderLine => ({ ...line, subUserId: owner.subUserId }))
  const [first] = lines
  if (!first) throw new Error('An order needs goods')
  setStorage('storage_orderNum', false)

  let address = again ? orderAddress.value : {}
  let book: Promise<boolean> | undefined
  if (!address.id && !owner.subUserId) {
    forgetChoice()
    // What the phone knows of the address book is good for a beginning, and no more.
    const readBook = () => getAddress({ toDefault: true })
    book = addressList.value.length ? inBackground(readBook) : readBook()
    if (!addressList.value.length) await book
    address = addressCur.value
  }
  const before = () => (again ? preparation.value.brandOrderList : [])
  const deliveryWay = first.deliveryWay ?? before()[0]?.deliveryWay ?? 0

  const channel = Number(first.saleChannel)
  const { groups, coupons } =
    channel === CHANNEL.payPal
      ? { groups: await withPayPal(lines, address.id) }
      : channel === CHANNEL.farm
        ? { groups: single(lines, ({ price }) => price) }
        : await ordinary(lines, address.id, deliveryWay, (failure) => {
            // A shop for customers would start again without its customer and its cart.
            if (isLatest() && (!owner.subUserId || again)) recover(page, failure, isLatest)
          })
  if (!isLatest()) return true
  const former =
    interrupted && interrupted.buyer === userInfo.value.id && sameOwner(interrupted.owner, owner)
      ? interrupted.groups
      : []
  Object.assign(groups[0]!, { deliveryWay, freightFor: freightPlace(address) })
  const brandOrderList = rules.keepRemarks(groups, again ? before() : former)
  interrupted = undefined
  if (!again && !kept.given()) kept.give(preparation.value)
  change({
    ...(!again && { begun: Date.now() }),
    brandOrderList,
    owner,
    address,
    ...(coupons && { orderCouponData: coupons }),
  })
  void addPayPalFee(isLatest)
  // Nobody waits for the book: where it names another address, the order follows.
  void book?.then(() => {
    if (isLatest() && addressCur.value.id !== address.id) void prepareAgain({ address: addressCur.value }).catch(bear)
  })
  return true
}

/** Prepares the open order anew, after another address or way of delivery, or with fewer goods. */
export function prepareAgain({
  lines,
  address,
  ...changes
}: { lines?: OrderLine[]; address?: Partial<Address>; deliveryWay?: number } = {}) {
  const { brandOrderList, owner } = preparation.value
  const [first, ...others] = lines ?? rules.allLines(brandOrderList)
  if (!first) return Promise.reject(new Error('There is no order'))
  if (address) setOrderAddress(address)
  return prepare([{ ...first, ...changes }, ...others], owner, true)
}

/** What PayPal would add. The cashier asks again, so nobody waits for it here. */
async function addPayPalFee(isLatest: () => boolean) {
  const { all_subtotalPrice: amount } = preparation.value.brandOrderList[0]!
  const fee = await paypalTax({ amount: amount! }).then(
    ({ data }) => data,
    () => undefined,
  )
  const [first, ...others] = preparation.value.brandOrderList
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

async function ordinary(
  chosen: OrderLine[],
  addressId: Id | undefined,
  deliveryWay: number,
  fail: (failure: unknown) => void,
) {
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
      fail(failure)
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
function recover(page: Page | undefined, failure: unknown, isLatest: () => boolean) {
  if (page !== top.value) return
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

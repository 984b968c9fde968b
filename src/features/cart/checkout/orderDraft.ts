// The order as it's sent: what the buyer has seen, in the server's words.
import type { Address } from '@/api/address'
import { LIES } from '@/api/address'
import { BY_HOUR, CHANNEL } from '@/api/goods'
import { ORDER_TYPE, PAID_IN } from '@/api/orders'
import * as submits from '@/api/orderSubmit'
import type { Discount, MallOrderedGoods, MallOrderHead, OrderDraft, PointsOrderDraft } from '@/api/orderSubmit'
import { CASH_GOODS, type ExchangeHead } from '@/api/points'
import { ordeProxyrSubmit, ordeProxyrSubmitByStore } from '@/api/proxyOrder'
import type { Id, Decimal } from '@/common/endpoint'
import { add, money, mul, round, sub, type Amount } from '@/common/money'
import { dealBrandsId } from '@/common/project'
import { pick } from '@/common/util'
import { receiver } from '@/features/address/receiver'
import { brandsId } from '@/features/cart/chosenCustomer'
import { getPlatform } from '@/platform/device'
import { rebrandId, refereeType, userInfo } from '@/session/user'
import { aheadOfStock, allLines, bySku, deliveryWayOf, isLettered, hasPromotion, mealPart } from './orderGroups'
import type { OrderGroup, OrderLine } from './orderGroups'
import type { Order } from './orderPreparation'
import type { Voucher } from './voucherPlan'

/** What a foundation card pays of an order. */
export interface CardPart {
  goodsId: Id
  usedAmount: number
  /** In yuan. */ worth: number
}

/** The order with all that the buyer has chosen for it. */
export interface Confirmed extends Pick<Order, 'brandOrderList' | 'owner' | 'address'> {
  productType: string
  /** What is to be paid, as the page shows it. */
  total: string
  /** Its goods lie in the owner's cart. What is bought at once lies in none. */
  fromCart: boolean
  coupons?: readonly Voucher[]
  cards?: readonly Voucher[]
  byCard?: CardPart
  /** What the shop's promotions take off. */
  discounts?: readonly Discount[]
  storePayway?: Id
  /** Prepared by the older checkout, whose orders go to services of their own. */
  older?: { goodsType?: number }
}

export const source = () => ({ orderSourceType: 2, phoneType: { ios: 2, android: 1 }[getPlatform()] ?? 0 })
export const reduction = (discounts: readonly Discount[]) =>
  discounts.reduce((sum, entry) => add(sum, entry.discounts ?? 0), 0)

const addressIdOf = ({ isInternal, id }: Partial<Address>) => (isInternal === LIES.abroad ? (id ?? '') : '')

/** Three lists by how goods are sent: ahead of delivery, from stock, engraved. Each SKU has its seller's remark. */
function remarks(groups: readonly OrderGroup[]) {
  const list = (): Record<string, string> => ({})
  const [ahead, stock, lettered] = [
    { presellOn: 1, remark: list() },
    { presellOn: 0, remark: list() },
    { isLettering: 1, remark: list() },
  ] as const
  for (const { shopData, shopremarks } of groups) {
    for (const line of shopData)
      (isLettered(line) ? lettered : aheadOfStock(line) ? ahead : stock).remark[line.skuCode] = shopremarks
  }
  return JSON.stringify([ahead, stock, lettered])
}

const goodsEntry = (line: OrderLine) => ({
  ...pick(line, 'name', 'thumPic', 'skuCode', 'letteringMsg'),
  ...pick(line, 'weight', 'deliverWeight', 'deliverVolume', 'packageBoxWeight'),
  goodsId: line.id,
  price: mealPart(line)?.currentPrice ?? line.price,
  count: Number(line.amount),
  isLettering: isLettered(line) ? 1 : 0,
  ...source(),
})

/** Goods of the mall. */
export function mallDraft(order: Confirmed): OrderDraft {
  const { brandOrderList: groups, productType, address, byCard, discounts = [] } = order
  const { subUserId: customerId, storeId } = order.owner
  const [first] = groups as [OrderGroup]
  const channel = Number(first.shopData[0]?.saleChannel)
  const promoted = hasPromotion(allLines(groups))
  const ordinary = productType === 'product' || productType === 'farm'
  const user = userInfo.value.id ?? ''
  const orders: MallOrderHead = {
    buyerId: customerId ?? user,
    ...(customerId && { proxyUserId: user }),
    ...(first.upgradeConfigId && { upgradeConfigId: first.upgradeConfigId }),
    ...(channel !== CHANNEL.store && receiver(address)),
    goodsMoney: byCard ? money(sub(first.all_price, byCard.worth)) : first.all_price!,
    expressFee: first.all_freightprice!,
    totalMoney: order.total,
    // The server wants a promotion's order like one for points, though it takes none.
    buyType: ordinary ? PAID_IN.money : PAID_IN.points,
    useScores: ordinary ? 0 : Number(first.all_price),
    reduceMoney: money(reduction(discounts)),
    promotionList: discounts.length ? JSON.stringify(discounts) : '',
    useFoundationCardList: '',
    invoiceType: 0,
    useFCardGoodsListJson: byCard
      ? JSON.stringify({ usedGoods: { goodsId: byCard.goodsId, usedAmount: byCard.usedAmount } })
      : '',
    deliveryWay: deliveryWayOf(groups),
    addressId: addressIdOf(address),
    ...(promoted && {
      oneBuyPromotionId: allLines(groups).find((line) => line.oneBuyPromotionVO?.id)!.oneBuyPromotionVO!.id,
    }),
    ...((channel === CHANNEL.mall || channel === CHANNEL.store) && vouchers(order)),
    ...(first.setMealId && first.comboCount && { setMealId: first.setMealId, setMealAmount: first.comboCount }),
    ...(storeId && {
      storePaySource: order.storePayway,
      storeId,
      origin: channel === CHANNEL.store ? 4 : 1,
      type: channel === CHANNEL.store ? ORDER_TYPE.counter : ORDER_TYPE.mall,
    }),
    ...(channel !== CHANNEL.payPal && {
      remark:
        (channel === CHANNEL.mall || channel === CHANNEL.store) && !promoted ? remarks(groups) : first.shopremarks,
    }),
    ...source(),
  }
  const orderGoods = bySku(allLines(groups)).map((line): MallOrderedGoods => ({
    ...goodsEntry(line),
    deliveryType: line.deliveryType,
  }))
  const draft = {
    orders,
    orderGoods,
    promoterId: rebrandId.value,
    sourceType: refereeType.value,
    brandsRefereeList: first.brandsRefereeList,
  }
  return promoted ? promotionDraft(draft, allLines(groups)[0]!, customerId) : draft
}

function vouchers({ coupons = [], cards = [] }: Confirmed): Partial<MallOrderHead> {
  return {
    ...(coupons.length && { couponIds: coupons.map((one) => ('couponId' in one ? one.couponId : '')).join() }),
    ...(cards.length && {
      concessionIds: cards.map((one) => ('concessionCardId' in one ? one.concessionCardId : '')).join(),
      concessionRecordsIds: cards.map(({ id }) => id),
    }),
  }
}

/** A promotion's order has one entry in place of a list. The server wants the brand that was last chosen for a customer, whoever buys. */
function promotionDraft(
  draft: OrderDraft & { orderGoods: MallOrderedGoods[] },
  line: OrderLine,
  customerId?: Id,
): OrderDraft {
  const spotDeliveryTypeMsg = `${line.spotDeliveryTimeType === BY_HOUR ? '0' : (line.spotCustDeliveryMsg ?? '')}${line.spotDeliveryMsg ?? ''}`
  return {
    ...draft,
    orderGoods: { ...draft.orderGoods[0]!, spotDeliveryTypeMsg },
    brandsRefereeList: [
      {
        brandsId: dealBrandsId(brandsId.value),
        refereeId: customerId ? (userInfo.value.id ?? '') : rebrandId.value,
      },
    ],
  }
}

/** A line of the points mall, as far as its price goes. */
type Exchanged = Partial<
  Pick<OrderLine, 'buyType' | 'buyCostPrice' | 'scoreAmount' | 'exchangePrice' | 'orderType' | 'amount'>
> & { price: Decimal }

const forMoney = ({ buyType, buyCostPrice }: Exchanged) => Number(buyType) === CASH_GOODS || !!buyCostPrice
export const linePoints = (line: Exchanged) => (forMoney(line) ? 0 : Number(line.scoreAmount ?? 0) * (line.amount ?? 1))
/** The money for one piece. */
export const piecePrice = (line: Exchanged) =>
  !forMoney(line) && Number(line.exchangePrice) > 0 ? line.exchangePrice! : line.price

/** What an order of goods for points takes besides money. */
export const pointsOf = (groups: readonly OrderGroup[]) =>
  allLines(groups).reduce((sum, line) => sum + linePoints(line), 0)

/** The head of an order for points, for points and money, or at the goods' price in money. */
export function exchangeHead<Freight extends Amount>(
  line: Exchanged,
  {
    address,
    freight,
    remark,
    useScores,
  }: { address: Partial<Address>; freight: Freight; remark: string; useScores: number },
): Omit<ExchangeHead, 'expressFee'> & { expressFee: Freight } {
  const paid = mul(forMoney(line) ? line.price : line.exchangePrice || 0, line.amount ?? 1)
  return {
    buyerId: userInfo.value.id ?? '',
    ...receiver(address),
    goodsMoney: round(paid),
    expressFee: freight,
    totalMoney: round(add(paid, freight)),
    buyType: forMoney(line) ? PAID_IN.cash : paid > 0 ? PAID_IN.both : Number(line.buyType ?? 0),
    useScores,
    orderType: line.orderType,
    reduceMoney: '0.00',
    promotionList: '',
    useFoundationCardList: '',
    useFCardGoodsListJson: '',
    remark,
    invoiceType: 0,
  }
}

export function pointsDraft({ brandOrderList: groups, address }: Confirmed): PointsOrderDraft {
  const [first] = groups as [OrderGroup]
  const remark = groups
    .map(({ shopremarks }) => shopremarks)
    .filter(Boolean)
    .join('；')
  return {
    orders: {
      ...exchangeHead(first, { address, freight: first.freightPrice, remark, useScores: pointsOf(groups) }),
      ...source(),
    },
    orderGoods: allLines(groups).map((one) => ({
      ...goodsEntry(one),
      ...pick(one, 'buyType', 'buyCostPrice', 'orderType', 'scoreAmount', 'exchangePrice'),
      price: piecePrice({ ...first, price: one.price }),
    })),
    promoterId: rebrandId.value,
    sourceType: refereeType.value,
    addressId: addressIdOf(address),
  }
}

/** Which service takes the order. */
export function submitOrder(order: Confirmed) {
  const { brandOrderList: groups, productType, owner, older } = order
  if (productType === 'score') return submits.submitExchange(pointsDraft(order))
  const draft = mallDraft(order)
  const lines = allLines(groups)
  if (older)
    return (
      hasPromotion(lines)
        ? submits.getActivitySubmitNew
        : older.goodsType === 1
          ? submits.orderSubmitV4
          : submits.orderSubmitV222
    )(draft)
  const { storeId } = owner
  const forCustomer = !!owner.subUserId || !!storeId
  if (groups[0]!.setMealId) return (forCustomer ? submits.comboOrdeProxyrSubmit : submits.comboOrdeSubmit)(draft)
  if (hasPromotion(lines))
    return (
      storeId
        ? submits.proxyoneBuySubmitByStore
        : forCustomer
          ? submits.proxyoneBuySubmitNew
          : submits.getActivitySubmit
    )(draft)
  return (storeId ? ordeProxyrSubmitByStore : forCustomer ? ordeProxyrSubmit : submits.orderSubmitV2)(draft)
}

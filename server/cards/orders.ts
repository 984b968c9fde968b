// Orders for cards and benefit packages, from the price to the card.
import { BY_COUPON, BY_TRANSFER, CARD_ORDER, IN_PARTS, type CardOrderDraft } from '@/api/cardOrders'
import { UPGRADE } from '@/api/goods'
import { GAIN, type GradeGain } from '@/api/orders'
import { BALANCE, PAID_BY, PAY_FOR } from '@/api/payment'
import { POINTS } from '@/api/points'
import { CARD } from '@/api/serviceCards'
import { brandsIdCloud } from '@/common/project'
import type { User } from '../account/users'
import { sellsCards, workplaceOf } from '../booking/places'
import { maySee } from '../booking/rights'
import { brands } from '../brands/brands'
import { isActive } from '../brands/standings'
import { allVouchers } from '../coupon/vouchers'
import { standing } from '../goods/prices'
import { becomeVip, upgradeFlag } from '../goods/upgrades'
import { NEWS, STORE_SERVICE, tell } from '../messages/tell'
import { payable } from '../payment/payments'
import { payTypeOf } from '../payment/payTypes'
import { refuse } from '../refusal'
import { asTimePasses, occasion, records } from '../subject'
import { cents, DAY, dayText, yuan } from '../units'
import { book, takeBackPoints } from '../wallet/ledger'
import type { World } from '../world'
import { cardTypeById, listedAs, packageOf, pointsFor, priceOf, type CardType } from './cardTypes'
import { couponsFor, giveCoupon } from './coupons'
import { cardCustomer } from './customers'
import { addPackages, cardById, newCard, statusOf, userCards, YEAR } from './userCards'

/**
 * Made by `priced` without an id and numbered by `placeCardOrder`; payments add parts, `fulfil`
 * fills in the cards, and `endCardOrder` closes it. It stays in the list after it has ended.
 */
export interface CardOrder {
  id: string
  status: number
  buyerId: string
  /**
   * Differs from the buyer when someone orders for a customer. Prices, coupons and the quota go by
   * the owner, payment by the buyer.
   */
  ownerId: string
  storeId: number
  typeId: number
  /** How many cards are opened, and how many units of the package bought; their prices as ordered, in cents. */
  cards: number
  /**
   * 0 when the order is for packages only, as `unitPrice` is when there are no packages.
   */
  cardPrice: number
  units: number
  unitPrice: number
  discount: number
  /**
   * Cards and units at their prices, less the discount; it stays fixed while parts are paid.
   */
  total: number
  voucherIds: string[]
  /** The coupons that came with its cards. */
  giftIds?: string[]
  /** The owner's grade when it was ordered. */
  grade: number
  vipGrade: number
  /** Whose link brought the buyer. */
  shareId: string
  /** The cards that it opened, or the one that its packages are for. */
  userCardIds: number[]
  /** The newest first. */
  proofs?: { changed: boolean; at: number; account: string; day: string; pictures: string; remark: string }[]
  /** Why its proof was refused, and why it is refunded. */
  refuseRemark?: string
  refuseReason?: string
  /** In the order's own codes, not the cashier's. */
  payType: number | null
  /**
   * One entry for each payment received, with its payer, so that a refund can go back to the right
   * person.
   */
  parts: { way: number; amount: number; at: number; payerId: string }[]
  gains: GradeGain[]
  createdAt: number
  /**
   * Null until the whole total is there; a refund doesn't clear it.
   */
  paidAt: number | null
  endedAt?: number
}

/** The newest first. */
export const cardOrders = records('cardOrders', (): CardOrder[] => [])
/** Paid in full; the cards are there by then. */
export const cardOrderPaid = occasion<CardOrder>('cardOrderPaid')

/**
 * A total of 30000 with parts of 10000 and 5000 leaves 15000; 0 means paid in full.
 */
export const leftOf = ({ total, parts }: CardOrder) => total - parts.reduce((sum, { amount }) => sum + amount, 0)
/**
 * Finds the order without asking who wants it, so callers must see to the rights themselves.
 */
export const anyOrder = (world: World, id: string | number) =>
  cardOrders(world).find((one) => one.id === String(id)) ?? refuse('订单不存在')
export const mayReadOrder = (world: World, { ownerId, buyerId, storeId }: CardOrder) =>
  !!world.visitor && maySee(world, ownerId, buyerId, storeId)
export function cardOrderById(world: World, id: string | number) {
  const order = anyOrder(world, id)
  void world.user
  // An order that one may not read gets the same answer as one that doesn't exist, so its
  // existence isn't given away.
  return mayReadOrder(world, order) ? order : refuse('订单不存在')
}

/** Only the buyer and the staff of the order's store act on it. */
export function buyersOrder(world: World, id: string | number) {
  const order = cardOrderById(world, id)
  // An owner who isn't the buyer can read the order but is stopped here, with a message that says
  // why.
  return order.buyerId === world.user.id || workplaceOf(world, world.user) === order.storeId
    ? order
    : refuse('只有下单人可以操作该订单')
}

/**
 * An order that is being refunded isn't among these, so it counts towards the quota until the
 * refund is complete.
 */
export const ENDED: number[] = [CARD_ORDER.timedOut, CARD_ORDER.refunded, CARD_ORDER.cancelled]
const live = (world: World) => cardOrders(world).filter(({ status }) => !ENDED.includes(status))
/**
 * Unpaid orders count too, and it is the owner who matters, whoever bought.
 */
export const boughtCount = (world: World, owner: User, typeId: number) =>
  live(world).reduce((sum, one) => sum + (one.ownerId === owner.id && one.typeId === typeId ? one.cards : 0), 0)

export function checkQuota(world: World, owner: User, { id, name, quota }: CardType, cards: number) {
  const bought = boughtCount(world, owner, id)
  // With a quota of 2 and one card bought, one more passes and two are refused. A quota of 0 or
  // none sets no limit.
  if (quota && bought + cards > quota) refuse(`${name}限购${quota}张，已购买${bought}张`)
}

export function soldAt(type: CardType, storeId: string | number) {
  // A type without a list of stores is sold wherever cards are sold.
  return sellsCards(storeId) && (listedAs(type).storeIds?.includes(Number(storeId)) ?? true)
}

/** So many packages a card doesn't take. */
export const NO_MORE = '已达到权益包最大可购买数'
/**
 * Text is accepted as a number: "2" gives 2, while 0 and 2.5 are refused as wrong amounts. With
 * nothing left `most` is 0, and even 1 is too many.
 */
const count = (value: number | string, most: number, tooMany: string) =>
  !Number.isInteger(Number(value)) || Number(value) < 1
    ? refuse('购买数量有误')
    : Number(value) > most
      ? refuse(tooMany)
      : Number(value)

type Sent = { [K in keyof CardOrderDraft]?: CardOrderDraft[K] | string } & Record<
  'cardId' | 'totalMoney' | 'amount',
  string | number
>

/** What is wanted, if it can be had: cards, perhaps with packages, or packages for a card that is held. */
function wanted(world: World, draft: Sent, owner: User) {
  if (draft.userCardId) {
    const card = cardById(world, draft.userCardId)
    const type = cardTypeById(card.typeId)
    // The card must be the owner's and not merely readable, and the package the one that its type
    // takes.
    if (card.ownerId !== owner.id || type.packageId !== Number(draft.cardId)) refuse('该卡片不能激活此权益包')
    if (statusOf(world, card) !== CARD.inUse) refuse('卡片已失效')
    // Units in unpaid orders are held back, or two open orders could together exceed the limit.
    // Paid ones are already in `card.packages` and would count twice.
    const ordered = live(world).reduce(
      (sum, one) => sum + (!one.paidAt && one.userCardIds.includes(card.id) ? one.units : 0),
      0,
    )
    // With a limit of 10, 4 on the card and 3 awaiting payment, at most 3 more can be ordered.
    const units = count(
      draft.amount,
      type.packageLimit - card.packages - ordered,
      ordered ? '该卡片还有待付款的权益包订单' : NO_MORE,
    )
    // Store and card come from the card that is held, whatever the draft says. `fulfil` later
    // finds the card through `userCardIds`.
    return { type, cards: 0, units, storeId: card.storeId, userCardIds: [card.id] }
  }
  const type = cardTypeById(draft.cardId)
  if (type.specIds.length || !listedAs(type).className) refuse('请选择卡片规格')
  if (listedAs(type).withdrawn) refuse('抱歉，该卡种已下架')
  if (!soldAt(type, draft.storeId ?? '')) refuse('抱歉，该服务门店无法销售此卡，请更换服务门店!')
  const cards = count(draft.mainAmount ?? 1, 99, '最多只能购买99个')
  // Store staff may buy for themselves; it is only for others that a store account can't be the
  // owner.
  if (owner.id !== world.user.id && workplaceOf(world, owner)) refuse('此用户为门店账号，无法代TA开卡')
  checkQuota(world, owner, type, cards)
  // The amount counts only when packages are asked for. A new card has none yet, so the full limit
  // is open.
  const units = Number(draft.isBuyExt) ? count(draft.amount, type.packageLimit, NO_MORE) : 0
  return { type, cards, units, storeId: Number(draft.storeId), userCardIds: [] }
}

/** The order that a draft would make, by the shop's own prices. */
export function priced(world: World, draft: Sent): CardOrder {
  // A nonzero `type` means an order for a customer, who must then be named. Everything below is
  // priced for this owner and not for the buyer.
  const owner = cardCustomer(world, Number(draft.type) ? draft.belongUserId || refuse('请选择客户') : '')
  const { type, ...what } = wanted(world, draft, owner)
  // Parts that aren't ordered cost 0, so they add nothing to the total, and a coupon sent for them
  // finds no offer.
  const cardPrice = what.cards ? priceOf(type, owner) : 0
  const unitPrice = what.units ? priceOf(packageOf(type)!, owner) : 0

  // A card's coupon counts on one card, however many are bought.
  const chosen = (
    [
      [draft.cardCouponId, type, cardPrice],
      [draft.childCardCouponId, packageOf(type) ?? type, unitPrice * what.units],
    ] as const
  )
    .filter(([id]) => id)
    .map(([id, on, amount]) => {
      // The discount is worked out anew here, so the draft only says which coupon is meant. The
      // refusal depends on whether others would still fit.
      const offered = couponsFor(world, owner, on, amount)
      return (
        offered.find(({ voucher }) => voucher.id === String(id)) ??
        refuse(offered.length ? '有券不可用，已为您重新选择了最佳优惠的券' : '选择的券都已不可用，当前无可用的券')
      )
    })
  const voucherIds = chosen.map(({ voucher }) => voucher.id)
  // The same voucher chosen for the card and for the package would otherwise be counted twice.
  if (new Set(voucherIds).size < voucherIds.length) refuse('优惠券不可用')

  const discount = chosen.reduce((sum, { off }) => sum + off, 0)
  // Two cards at 10000 and three units at 2000, less 1500, make 24500.
  const total = cardPrice * what.cards + unitPrice * what.units - discount
  // The sum sent is only compared, never used: it shows whether the buyer saw the price that now
  // applies.
  if (cents(draft.totalMoney) !== total) {
    world.complain(`A card order of ${yuan(total)} came with ${draft.totalMoney}`)
    refuse('价格已发生变化，请重新下单')
  }
  const { grade = 3, vipGrade = 0 } = standing(owner, brandsIdCloud) ?? {}
  // Not an order yet: the id is empty and nothing has been stored, so `submitBeforeCheck` can
  // throw it away. A transfer is taken up only for orders with cards; otherwise `payType` stays
  // null until money comes in.
  return {
    ...what,
    id: '',
    status: CARD_ORDER.unpaid,
    buyerId: world.user.id,
    ownerId: owner.id,
    typeId: type.id,
    cardPrice,
    unitPrice,
    discount,
    total,
    voucherIds,
    grade,
    vipGrade,
    shareId: String(draft.shareId ?? ''),
    payType: Number(draft.payType) === BY_TRANSFER && what.cards ? BY_TRANSFER : null,
    parts: [],
    gains: [],
    createdAt: world.now(),
    paidAt: null,
  }
}

export function placeCardOrder(world: World, draft: Sent) {
  // `priced` runs before the number is drawn, so a refused draft uses none up.
  const order = { ...priced(world, draft), id: String(world.next('cardOrder', 46001001)) }
  cardOrders(world).unshift(order)
  // Ties the coupons to the order, which is how `endCardOrder` finds them again.
  for (const voucher of allVouchers(world)) if (order.voucherIds.includes(voucher.id)) voucher.orderId = order.id
  // With nothing to pay, no payment will ever reach `settle`, so the order has to be fulfilled
  // here.
  if (!order.total) {
    order.payType = BY_COUPON
    fulfil(world, order)
  }
  return order
}

function upgrade(world: World, owner: User, sharerId: string): GradeGain[] {
  const flag = upgradeFlag(owner)
  if (flag === UPGRADE.needless) return []
  // Only this flag changes the owner. The remaining case just reports a renewal, and both show an
  // end date one `YEAR` from now.
  if (flag === UPGRADE.may) becomeVip(world, owner, sharerId)
  return [
    {
      upgradeType: flag === UPGRADE.may ? GAIN.rise : GAIN.renewal,
      brandsIdStr: brands.map(({ id }) => id),
      brandsName: '全平台品牌',
      gradeName: 'VIP',
      expireTime: dayText(world.now() + YEAR),
    },
  ]
}

/** Points and gift coupons go to whoever has the cards in the end, so a card that waits for its activation gives none yet. */
export function reward(world: World, order: CardOrder) {
  const { id, ownerId, typeId, cards, total } = order
  // A rule given twice per card makes six coupons for three cards, and none for an order of
  // packages alone. The ids are kept so that a refund can let them lapse.
  order.giftIds = cardTypeById(typeId).coupons.flatMap(([ruleId, times]) =>
    Array.from({ length: times * cards }, () => giveCoupon(world, ownerId, ruleId)),
  )
  // Points come from the total after the discount. The order's id goes with them, because
  // `endCardOrder` has only that id to take them back by.
  book(world, world.userById(ownerId)!, 'points', pointsFor(total), cards ? POINTS.card : POINTS.package, id)
}

/** The money is there: makes the cards and activates the packages. */
export function fulfil(world: World, order: CardOrder) {
  const type = cardTypeById(order.typeId)
  const owner = world.userById(order.ownerId)!
  // Cards wait only when bought for someone else who isn't active in the brand; packages never do.
  // This is settled before `upgrade`, which may call `becomeVip` for the same owner.
  const dormant = order.cards > 0 && order.buyerId !== owner.id && !isActive(owner, brandsIdCloud)
  order.status = dormant ? CARD_ORDER.toActivate : CARD_ORDER.done
  order.paidAt = world.now()
  for (let made = 0; made < order.cards; made++) {
    const card = newCard(world.next('userCard', 660001), type, {
      ownerId: owner.id,
      openerId: order.buyerId,
      storeId: order.storeId,
      orderId: order.id,
      dormant,
      openedAt: world.now(),
    })
    userCards(world).unshift(card)
    // Ids are added in the order of making, so the first entry is the first card, which the
    // packages and the message below refer to.
    order.userCardIds.push(card.id)
  }
  // All units go to one card, even if several were opened. This must follow the loop, because a
  // new card isn't in the list before it.
  if (order.units)
    addPackages(
      userCards(world).find(({ id }) => id === order.userCardIds[0])!,
      order.units,
    )
  if (order.cards && type.upgradeOfferId)
    order.gains = upgrade(world, owner, order.buyerId === owner.id ? order.shareId : '')
  if (!dormant) reward(world, order)
  if (!dormant)
    tell(world, owner, STORE_SERVICE, order.cards ? NEWS.card : NEWS.packageActivated, {
      title: order.cards ? '开卡成功' : '权益包已激活',
      content: `您的${type.name}${order.cards ? '已开通' : '已激活权益包'}，现在就可以预约服务了。`,
      about: { jsonContent: JSON.stringify({ cardId: order.userCardIds[0] }) },
    })
  // Comes last, so whoever listens finds the cards, packages and gains already in place.
  cardOrderPaid(world, order)
}

/** An order that was never paid in full, or is refunded: its coupons and parts go back, and unused gifts lapse. */
export function endCardOrder(world: World, order: CardOrder, status: number) {
  // The cards aren't touched here; a refund has to end them or take off their packages itself, as
  // the `card-refund` control does.
  order.status = status
  order.endedAt = world.now()
  takeBackPoints(world, order.id)
  for (const voucher of allVouchers(world)) {
    // The coupon is free again but keeps its old end date, so it may have lapsed in the meantime.
    if (voucher.orderId === order.id) voucher.orderId = null
    // The smaller of the two dates keeps a gift that had already lapsed from being given a later
    // end.
    if (order.giftIds?.includes(voucher.id)) voucher.until = Math.min(voucher.until, world.now())
  }
  for (const { way, amount, payerId } of order.parts)
    if (way === PAID_BY.storedValue) book(world, world.userById(payerId)!, 'balance', amount, BALANCE.refund, order.id)
}

for (const kind of [PAY_FOR.card, PAY_FOR.renewal]) {
  // Cards and renewals share one set of rules. `admit` settles who may pay, `due` whether and how
  // much, and `settle` records the money.
  payable(kind, {
    admit: buyersOrder,
    due(world, orderId, offered, inParts) {
      const order = anyOrder(world, orderId)
      if (ENDED.includes(order.status)) refuse('订单已取消')
      if (order.status === CARD_ORDER.inReview) refuse('打款截图正在审核中')
      if (order.status !== CARD_ORDER.unpaid) refuse('订单已支付，请勿重复支付')
      // An order for new cards has no card ids before it is paid, so this only concerns packages
      // for a card that is held.
      if (userCards(world).some((card) => order.userCardIds.includes(card.id) && statusOf(world, card) !== CARD.inUse))
        refuse('卡片已失效')
      // With 20000 open, an offer of 5000 in parts is taken as it is; 0, 25000 or a payment not in
      // parts asks for the full 20000.
      return inParts && offered > 0 && offered < leftOf(order) ? offered : leftOf(order)
    },
    settle(world, { orderId, way, amount, userId }) {
      const order = anyOrder(world, orderId)
      order.parts.push({ way, amount, at: world.now(), payerId: userId })
      // A single payment of the whole total names its own way; anything less, including the last
      // part, makes it a payment in parts.
      order.payType = amount === order.total ? payTypeOf(way) : IN_PARTS
      // Fulfils with the payment that brings the rest to 0, so an order paid in three parts makes
      // its cards at the third.
      if (!leftOf(order)) fulfil(world, order)
    },
  })
}

asTimePasses('cardOrders', (world) => {
  // An unpaid order ends after one day, or after two if a part has been paid. One in review
  // doesn't, as its status is no longer unpaid. Ending an order leaves it in the list, so the loop
  // isn't disturbed.
  for (const order of cardOrders(world))
    // Whose proof was refused may have paid all the same.
    if (
      order.status === CARD_ORDER.unpaid &&
      !order.refuseRemark &&
      world.now() - order.createdAt >= (order.parts.length ? 2 : 1) * DAY
    )
      endCardOrder(world, order, CARD_ORDER.timedOut)
})

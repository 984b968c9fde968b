// The life of an order: placed, paid, shipped, and what comes to nothing.
import { SALE } from '@/api/goods'
import { DELIVERY, MALL_ORDER, SENDING } from '@/api/orders'
import { PAID_BY } from '@/api/payment'
import { POINTS } from '@/api/points'
import type { User } from '../account/users'
import { allCarts } from '../cart/carts'
import { covers, spread, usable, worth } from '../coupon/rules'
import { allVouchers } from '../coupon/vouchers'
import { draw, putBack, takeFrom } from '../foundationCard/cards'
import { goodById, skuByCode } from '../goods/goods'
import { available, isAhead, leftToBuy, mayBuy, priceFor, statusOf, type Wanted } from '../goods/prices'
import { upgrade } from '../goods/upgrades'
import { refuse } from '../refusal'
import { cents, dayText, yuan } from '../units'
import { book } from '../wallet/ledger'
import type { World } from '../world'
import { allOrders, orderPaid, orderShipped, orderCompleted, type Order } from './orders'
import { freightOf, moneyFor, parcels } from './parcels'
import { reductionsFor } from './reductions'

/** Why these goods can't be had like this, by SKU. */
export function hindrances(world: World, user: User | undefined, wanted: Wanted[]) {
  // Goods with nothing in the way leave no entry, so an empty result means that all of them can be
  // had.
  return wanted.flatMap(({ good, sku, count }) => {
    const status = statusOf(good, world.now())
    const left = leftToBuy(world, user, good)
    // The order of the tips matters, because `place` shows the buyer only the first. Stock is
    // looked at only while the good is on sale, so an ended good isn't called sold out as well.
    // With 3 available and 5 wanted the tip names the 3; with none it says sold out. The purchase
    // limit works the same way.
    const tips = [
      status === SALE.ended && '商品已下架',
      status === SALE.toCome && '商品还未开售',
      status === SALE.open &&
        available(good, sku) < count &&
        (available(good, sku) ? `库存不足，仅剩${available(good, sku)}件` : '商品已抢光'),
      !mayBuy(user, good) && '暂不符合购买条件',
      left < count && (left ? `超出限购数量，最多还可购买${left}件` : '已购数量已达限购上限'),
    ].filter((tip): tip is string => !!tip)
    return tips.length ? [{ skuCode: sku.code, tipList: tips }] : []
  })
}

/**
 * What a caller hands to `place`. Money, freight and discount are worked out there afresh; the
 * total given here is only compared with the result.
 */
export interface Request {
  wanted: Wanted[]
  receiver: Order['receiver']
  deliveryWay: number
  remark: string
  /** The user's copies of coupons and cards. */
  vouchers: string[]
  proxyUserId?: string
  storeId?: number
  /** What the app showed the buyer, in yuan. */
  total: string | number
  /** Paid with points, on top of the money. */
  points?: number
  /**
   * Marks the order as one of the points mall although it spends no points; `isPointsOrder` relies
   * on it.
   */
  atCashPrice?: true
  /**
   * Names the good and how many pieces of it the card pays for. It can't be combined with
   * `vouchers`.
   */
  byCard?: Order['byCard']
  /** With the shop's own promotions. */
  reduced?: boolean
  /** The buyer's cart stays as it is. */
  keepsCart?: boolean
  promotionId?: number | null
  setMeal?: Order['setMeal']
  /** Price of a piece where it isn't the ordinary one. */
  price?: (wanted: Wanted) => number
}

/**
 * The refusals written here all stand before the first change to stocks, coupons, card, points or
 * cart, so an order refused by them leaves nothing half done. A new check belongs above the
 * creation of the order for the same reason.
 */
export function place(world: World, user: User, request: Request): Order {
  const { wanted, deliveryWay, receiver } = request
  if (!wanted.length) refuse('订单里没有商品')
  if (wanted.some(({ good }) => good.storeId)) refuse('该商品仅在门店销售')
  if (!receiver.name || !receiver.mobile || !receiver.address) refuse('请选择收货地址')
  const [problem] = hindrances(world, user, wanted)
  if (problem) refuse(problem.tipList[0]!)

  // The ordinary price is kept beside the one charged: a special `price` changes what the goods
  // cost, while the freight is still judged by the ordinary one.
  const usual = ({ good, sku }: Wanted) => priceFor(user, good, sku)
  const price = request.price ?? usual
  const drawn = request.byCard && { ...draw(world, user, wanted, request.byCard), ...request.byCard }
  if (drawn && request.vouchers.length) refuse('筑基卡不能与其他优惠同时使用')
  // The card pays for whole pieces: 3 pieces at 5000 cents with 2 on the card leave 5000 of goods
  // money. Freight isn't covered by it.
  const cardWorth = drawn ? price(drawn.line) * drawn.pieces : 0
  const money = moneyFor(wanted, price) - cardWorth
  // Goods that stay in the warehouse on demand are sent later, so their parcels carry no freight
  // now.
  const sent = parcels(wanted, deliveryWay === DELIVERY.onDemand, usual)
  const freight = freightOf(sent)
  // A coupon must be usable by this user and also take something off these goods; one worth 0 is
  // refused instead of being spent for nothing.
  const vouchers = request.vouchers.map((id) => {
    const one = usable(world, user).find(({ voucher }) => voucher.id === id) ?? refuse('优惠券不可用，请重新选择')
    return { ...one, off: worth(user, one.rule, wanted) || refuse('未达到优惠券的使用条件') }
  })
  // Two coupons of one brand make the set smaller than the list: brands 3 and 3 give 1 against 2.
  if (new Set(vouchers.map(({ rule }) => rule.brandId)).size < vouchers.length) refuse('每个品牌只能使用一张优惠券')
  // The promotions are measured on the goods after the card but before coupons, and they add up:
  // 500 yuan reaches both steps and gets 15 + 10.5 = 25.5 off.
  const reductions = request.reduced ? reductionsFor(money) : []
  // Capped so that the total can't fall below zero: 3000 cents off goods of 2000 with 800 freight
  // count as 2800. The order is then free and is settled at the end.
  const discount = Math.min(
    [...vouchers, ...reductions].reduce((sum, { off }) => sum + off, 0),
    money + freight,
  )
  const total = money + freight - discount
  // Compared in whole cents, because the app sends yuan. A difference means that prices or
  // discounts have moved since the buyer saw them, so nothing is charged without a new
  // confirmation.
  if (total !== cents(request.total)) {
    world.complain(`An order of ${yuan(total)} was submitted with ${request.total}`)
    refuse('订单金额有变化，请重新确认订单')
  }
  const points = request.points ?? 0
  // Who owes points still buys for money.
  if (points > Math.max(0, user.points)) refuse('积分不足')
  // Has to run before the new order joins the list, or it would find that very order as its own
  // double.
  noticeDouble(world, user, request)

  const now = world.now()
  // The line paid by the card is found by identity, so `drawn.line` has to be one of the objects
  // in `wanted`. Several goods of one brand write the same `freights` entry again with the same
  // sum.
  const order: Order = {
    id: `${dayText(now).slice(2).replaceAll('-', '')}${world.next('order', 1001)}`,
    buyerId: user.id,
    proxyUserId: request.proxyUserId ?? null,
    storeId: request.storeId,
    status: MALL_ORDER.unpaid,
    subStatus: SENDING.toShip,
    brandId: wanted[0]!.good.brandId,
    lines: wanted.map((one) => ({
      id: world.next('orderLine', 9001),
      goodId: one.good.id,
      skuCode: one.sku.code,
      count: one.count,
      price: price(one),
      discount: one === drawn?.line ? cardWorth : 0,
      lettering: one.lettering,
      ahead: isAhead(one.good, one.sku),
      afterSale: { asked: 0, done: 0 },
    })),
    points,
    atCashPrice: request.atCashPrice,
    goodsMoney: money,
    freight,
    freights: Object.fromEntries(
      wanted.map(({ good: { brandId } }) => [brandId, freightOf(sent.filter((one) => one.brandId === brandId))]),
    ),
    discount,
    total,
    receiver,
    remark: request.remark,
    deliveryWay,
    createdAt: now,
    updatedAt: now,
    paidBy: null,
    paidByFriend: false,
    upgraded: false,
    vouchers: request.vouchers,
    byCard: request.byCard,
    setMeal: request.setMeal ?? null,
    promotionId: request.promotionId ?? null,
    parcel: null,
    addressChanges: [],
    deleted: false,
  }
  // Stock is taken when the order is placed, not when it is paid. `giveBack` returns it to the
  // same counter by the `ahead` flag stored on the line.
  for (const { sku, good, count } of wanted) sku[isAhead(good, sku) ? 'prepareStocks' : 'stocks'] -= count
  // The order id on the voucher marks it as spent and is what `giveBack` searches for. The amount
  // goes only to the lines that the coupon's rule covers, so that each line knows its own
  // discount.
  for (const { voucher, rule, off } of vouchers) {
    voucher.orderId = order.id
    spread(
      off,
      order.lines.filter(({ goodId }) => covers(rule, goodById(world, goodId))),
    )
  }
  for (const { off } of reductions) spread(off, order.lines)
  if (drawn) takeFrom(drawn.card, order.id, drawn.pieces)
  book(world, user, 'points', -points, POINTS.exchange, order.id)
  // Out of the cart come its ticked lines as they stand; what is bought at once leaves it alone.
  const cart = allCarts(world)[user.id] ?? []
  // A cart line matches only if it is ticked and has the same SKU and the same amount.
  const ordered = wanted.map(({ sku, count }) =>
    cart.find(({ skuCode, isSelect, amount }) => isSelect && skuCode === sku.code && amount === count),
  )
  // All or nothing: if one of the goods has no match, such as 1 piece ordered while the cart holds
  // 2, the whole cart stays.
  if (!request.keepsCart && ordered.every(Boolean))
    allCarts(world)[user.id] = cart.filter((line) => !ordered.includes(line))
  // Put in front to keep the newest first, and before a free order is settled below.
  allOrders(world).unshift(order)
  // Nothing to pay: done.
  if (!total) settleOrder(world, order, drawn ? PAID_BY.foundationCard : points ? PAID_BY.points : PAID_BY.storedValue)
  return order
}

/** A second order for the same goods within moments is what a double tap looks like. The shop takes it, and says so.
 * But a browser whose line breaks sends it again by itself, and points or a card's pieces would be gone at once: that is refused. */
function noticeDouble(world: World, user: User, { wanted, points, byCard }: Request) {
  // Points and card pieces are taken on placing, so a repeat would cost the buyer something at
  // once; an unpaid order for money doesn't.
  const spends = !!points || !!byCard
  const goods = (list: { skuCode: string; count: number }[]) =>
    list
      .map(({ skuCode, count }) => `${skuCode}×${count}`)
      .sort()
      .join()
  // Only orders less than five seconds old count, with the same SKUs and counts in whatever
  // sequence. For money just the unpaid ones are looked at; one that spends may already be settled
  // by then, so anything not yet shipped counts.
  const same = allOrders(world).find(
    (order) =>
      order.buyerId === user.id &&
      (spends
        ? order.status < MALL_ORDER.shipped && (order.points || order.byCard)
        : order.status === MALL_ORDER.unpaid) &&
      world.now() - order.createdAt < 5000 &&
      goods(order.lines) === goods(wanted.map(({ sku, count }) => ({ skuCode: sku.code, count }))),
  )
  if (same && spends) refuse('请勿重复提交')
  if (same) world.complain(`The same order was submitted twice: ${same.id}`)
}

/** An order that comes to nothing: its goods are for sale again, its coupons and points can be used again. */
export function giveBack(world: World, order: Order) {
  // Leaves the status to the caller and doesn't notice a second call, which would add the stock
  // and the points again. `cancel` prevents that by its check of the status.
  for (const { skuCode, count, ahead } of order.lines) {
    // A SKU that is no longer sold is passed over, and the rest is still given back.
    const sku = skuByCode(world, skuCode)?.sku
    if (sku) sku[ahead ? 'prepareStocks' : 'stocks'] += count
  }
  for (const voucher of allVouchers(world)) if (voucher.orderId === order.id) voucher.orderId = null
  if (order.byCard) putBack(world, order, order.byCard.goodId)
  const buyer = world.userById(order.buyerId)
  if (buyer) book(world, buyer, 'points', order.points, POINTS.exchangeReturned, order.id)
}

export function cancel(world: World, order: Order) {
  if (order.status !== MALL_ORDER.unpaid)
    refuse(order.status === MALL_ORDER.cancelled ? '订单已取消' : '订单已支付，不能取消')
  // Set before the goods go back, so a repeated request meets the refusal above.
  order.status = MALL_ORDER.cancelled
  order.updatedAt = world.now()
  giveBack(world, order)
}

export function remove(world: World, order: Order) {
  // Statuses are compared by size: those below `closed` are still under way.
  if (order.status < MALL_ORDER.closed) refuse('进行中的订单不能删除')
  // The order stays in the list and is only hidden, separately for each side: the buyer's flag is
  // read by `ownOrder` and the lists, the other by `handles`. One side's deletion doesn't take the
  // order from the other.
  order[order.buyerId === world.user.id ? 'deleted' : 'deletedByProxy'] = true
}

/**
 * Marks an order as paid without looking at its earlier status or moving any money; the caller
 * answers for both.
 */
export function settleOrder(world: World, order: Order, way: number, payerId = order.buyerId) {
  order.status = MALL_ORDER.paid
  order.subStatus = order.deliveryWay === DELIVERY.onDemand ? SENDING.held : SENDING.toShip
  order.paidBy = way
  if (payerId && payerId !== order.buyerId) order.payerId = payerId
  // An agent who pays for his customer is recorded as the payer above, but isn't a friend; only
  // someone who is neither buyer nor agent is.
  order.paidByFriend = ![order.buyerId, order.proxyUserId].includes(payerId)
  order.updatedAt = world.now()
  // Comes before `orderPaid`, so whatever listens there finds the order with its final status and
  // `upgraded` already set.
  order.upgraded = upgrade(world, order)
  orderPaid(world, order)
}

export function ship(world: World, order: Order) {
  if (order.status !== MALL_ORDER.paid) refuse('订单不在待发货状态')
  order.status = MALL_ORDER.shipped
  order.updatedAt = world.now()
  // The waybill is made from the order's id, so it is as unique as that; `getExpressDetails` finds
  // the order by it.
  order.parcel = { number: `YD${order.id}`, company: '云达快递' }
  orderShipped(world, order)
}

export function complete(world: World, order: Order) {
  if (order.status === MALL_ORDER.completed) refuse('订单已确认收货')
  if (order.status !== MALL_ORDER.shipped) refuse('订单还未发货')
  order.status = MALL_ORDER.completed
  order.updatedAt = world.now()
  const buyer = world.userById(order.buyerId)
  // The points go to the buyer, even when staff or an agent confirms the receipt. Pieces already
  // returned by now are left out by `pointsOf`: 3 pieces at 10 points with 1 returned earn 20.
  if (buyer) book(world, buyer, 'points', pointsOf(world, order), POINTS.purchase, order.id)
  orderCompleted(world, order)
}

/** Points come with the received goods; a promotion's earn none. */
export const pointsOf = (world: World, { lines, promotionId }: Order) =>
  promotionId
    ? 0
    : lines.reduce(
        (sum, { goodId, count, afterSale }) => sum + goodById(world, goodId).points * (count - afterSale.done),
        0,
      )

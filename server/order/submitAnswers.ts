/*
 * Turns the app's order drafts into placed orders and answers what it asks beforehand: what
 * hinders a purchase, how goods fall into parcels, which reductions and which card apply. Goods
 * arrive as loose lines, and wantedFrom makes them into the entries with good, SKU and count that
 * the later steps share. Goods, promotion and set meal drafts go through submitOnce to submit,
 * which refuses bad drafts before it calls place. The points exchange has its own checks and calls
 * place directly. Sums are reckoned in cents and turned to yuan only for the answer.
 */
import { GIVES, PHASE } from '@/api/goods'
import { DELIVERY } from '@/api/orders'
import * as api from '@/api/orderSubmit'
import { MAY_BUY } from '@/api/promotion'
import { cardGoods } from '@/features/order/orderModel'
import { answer, refuse } from '../answer'
import { noteSharer } from '../brands/visits'
import { wantedFrom, type Sent } from '../cart/wanted'
import { usable } from '../coupon/rules'
import { cardFor } from '../foundationCard/cards'
import { fromText } from '../fromText'
import { promotionRecord } from '../goods/present'
import { priceFor, type Wanted } from '../goods/prices'
import { mealOf } from '../goods/setMeals'
import { madeOnce } from '../repeats'
import { cents, yuan } from '../units'
import type { World } from '../world'
import { parcels } from './parcels'
import { reductionsFor } from './reductions'
import { hindrances, place } from './steps'

/**
 * A single value may come bare instead of in an array; undefined becomes an empty array, so
 * callers can map and count without a test.
 */
export const list = <T>(value: T | T[] | undefined) =>
  Array.isArray(value) ? value : value === undefined ? [] : [value]

/** The user's copies of the named coupons: of several, the one claimed last. */
export function vouchersOf(world: World, { couponIds, concessionRecordsIds }: api.MallOrderHead) {
  // The find below stops at the first match, so this descending order is what makes the latest
  // claim win.
  const mine = usable(world, world.user).sort((a, b) => b.voucher.gotAt - a.voucher.gotAt)
  // Empty pieces are dropped, as between the commas of "7,,9"; otherwise they would match no
  // coupon and refuse the order. One id without a usable coupon refuses the whole list.
  const coupons = (couponIds ?? '')
    .split(',')
    .filter(Boolean)
    .map((id) => mine.find(({ rule }) => rule.id === id)?.voucher.id ?? refuse('优惠券不可用，请重新选择'))
  // Coupon ids have become voucher ids by now, while concession record ids are only turned into
  // text.
  return [...coupons, ...list(concessionRecordsIds).map(String)]
}

/** The buyer's words, which come as JSON text with the SKUs that they are about. */
export function plainRemark(text: string) {
  // Text that doesn't open with a bracket is the remark itself and is kept unchanged.
  if (!text.startsWith('[')) return text
  // Only the words are taken from each remark, not the keys they are filed under.
  const all = (JSON.parse(text) as { remark: Record<string, string> }[]).flatMap(({ remark }) => Object.values(remark))
  // The same words written for several SKUs count once: 轻放, 轻放 and 快点 become 轻放；快点.
  return [...new Set(all.filter(Boolean))].join('；')
}

/** Where it goes, when, and what the buyer wrote. */
const sending = (orders: Partial<Omit<api.MallOrderHead, 'goodsMoney' | 'expressFee' | 'totalMoney'>>) => ({
  receiver: {
    name: orders.receiverName ?? '',
    mobile: orders.receiverMobile ?? '',
    province: orders.receiverProvince ?? '',
    city: orders.receiverCity ?? '',
    area: orders.receiverArea ?? '',
    address: orders.receiverAddress ?? '',
    postcode: orders.receiverPostcode ?? '',
  },
  deliveryWay: Number(orders.deliveryWay ?? 0),
  remark: plainRemark(orders.remark ?? ''),
})

/**
 * True when points are asked and orCash is not set; an exchange of 0 points doesn't count as one
 * for points only.
 */
const onlyForPoints = ({ good: { exchange } }: Wanted) => !!exchange?.points && !exchange.orCash

/**
 * Checks a draft, places it for world.user and returns the new order's id. The refusals here stand
 * before noteSharer and place, so a draft refused here leaves neither a sharer noted nor an order.
 * A proxyUserId skips the noting of the sharer.
 */
export function submit(
  world: World,
  { orders, orderGoods, promoterId }: api.OrderDraft,
  kind: 'goods' | 'promotion' | 'meal' = 'goods',
  proxyUserId?: string,
  keepsCart = false,
) {
  const { user } = world
  const byCard = cardGoods(orders.useFCardGoodsListJson)
  const wanted = wantedFrom(world, list(orderGoods) as Sent[])
  // Fewer entries back than lines sent means that some goods weren't found; the order is refused
  // whole instead of being placed short.
  if (wanted.length < list(orderGoods).length) refuse('商品不存在')
  if (wanted.some(onlyForPoints)) refuse('该商品仅支持积分兑换')
  const promotionId = wanted[0]?.good.promotionId
  // A promotionId on the first good brings on these checks even under the ordinary submit calls.
  if (promotionId || kind === 'promotion') {
    const promotion = wanted[0] && promotionRecord(world, wanted[0].good)
    if (!promotion || wanted.length > 1) refuse('活动商品需单独购买')
    // A status of 0 means not begun; any other that isn't running is reported as over.
    if (promotion.status !== PHASE.running) refuse(promotion.status ? '活动已结束' : '活动尚未开始')
    if (promotion.identityCheck !== MAY_BUY.yes) refuse('暂不符合活动条件')
    // With allNum 5 and alreadyNum 3, a count of 2 just fits (5 > 5 is false) and a count of 3 is
    // refused.
    if (promotion.alreadyNum + wanted[0]!.count > promotion.allNum) refuse('活动商品购买数量已达上限')
  }
  const meal = orders.setMealId ? mealOf(world, orders.setMealId) : undefined
  const sets = Number(orders.setMealAmount ?? 1)
  if (kind === 'meal' && !meal) refuse('套餐不存在')
  // Depends on the meal being found, not on kind, so a setMealId sent with another call is checked
  // too.
  meal?.check(wanted, sets)
  if (!proxyUserId) for (const { good } of wanted) noteSharer(world, user, good.brandId, promoterId)
  // The storeId goes along only with a proxyUserId, and a missing or zero one becomes undefined.
  // The keys byCard, setMeal and price are left out altogether when there is no card or meal.
  return place(world, user, {
    ...sending(orders),
    wanted,
    vouchers: vouchersOf(world, orders),
    total: orders.totalMoney,
    promotionId,
    proxyUserId,
    storeId: (proxyUserId && Number(orders.storeId)) || undefined,
    keepsCart,
    reduced: !!orders.promotionList,
    ...(byCard && { byCard: { goodId: Number(byCard.goodsId), pieces: Number(byCard.usedAmount) } }),
    ...(meal && {
      setMeal: { id: meal.id, name: meal.name, count: sets },
      // The meal sets the price by SKU code.
      price: ({ sku }: Wanted) => meal.price(sku.code),
    }),
  }).id
}

/**
 * Hands madeOnce the draft and the placing as a function, so that madeOnce decides whether submit
 * runs for this draft.
 */
const submitOnce = (
  world: World,
  draft: api.OrderDraft,
  ...how: [kind?: 'goods' | 'promotion' | 'meal', by?: string, keepsCart?: boolean]
) => madeOnce(world, draft, () => ({ id: submit(world, draft, ...how), status: 0 }))
answer(api.orderSubmitV2, (draft, world) => submitOnce(world, draft))
// Older calls leave the cart to the app.
for (const call of [api.submitV2021, api.orderSubmitV4])
  answer(call, (draft, world) => submitOnce(world, draft, 'goods', undefined, true))
// Naming the kind forces the promotion checks even if the first good carries no promotionId.
for (const call of [api.getActivitySubmit, api.getActivitySubmitNew])
  answer(call, (draft, world) => submitOnce(world, draft, 'promotion'))
answer(api.comboOrdeSubmit, (draft, world) => submitOnce(world, draft, 'meal'))

// Points goods go for points, with money on top or not, or for money alone.
answer(api.submitExchange, ({ orders, orderGoods }, world) => {
  const wanted = wantedFrom(world, list(orderGoods) as Sent[])
  if (!wanted.length || wanted.some(({ good }) => !good.exchange)) refuse('该商品不支持积分兑换')
  // Two pieces at 100 points and one at 50 need 250, and useScores must then be exactly 250.
  const points = wanted.reduce((sum, { good, count }) => sum + good.exchange!.points * count, 0)
  // A missing useScores becomes NaN, which isn't above 0, so the order counts as one for money
  // alone.
  const withPoints = Number(orders.useScores) > 0
  if (!withPoints && wanted.some(onlyForPoints)) refuse('该商品仅支持积分兑换')
  if (withPoints && wanted.some(({ good }) => !good.exchange!.points)) refuse('该商品不支持积分兑换')
  if (withPoints && Number(orders.useScores) !== points) refuse('商品积分有变化，请重新确认订单')
  // With points, only the exchange's money remains as the price of a piece; without them
  // atCashPrice is set instead. Coupons don't apply either way.
  return place(world, world.user, {
    ...sending(orders),
    wanted,
    vouchers: [],
    total: orders.totalMoney,
    ...(withPoints ? { points, price: ({ good }: Wanted) => good.exchange!.money } : { atCashPrice: true }),
  }).id
})

// Each entry is tested alone, so a hindrance can be shown beside its goods. Goods with none give
// no row, and goods with two give two.
answer(api.checkMallOrder, ({ orderGoods }, world) =>
  wantedFrom(world, list(orderGoods) as Sent[]).flatMap((wanted) =>
    hindrances(world, world.user, [wanted]).map(({ tipList }) => ({
      tipList,
      goodsId: wanted.good.id,
      name: wanted.good.name,
      pic: wanted.good.picture,
      properties: JSON.stringify(wanted.sku.values),
      price: yuan(priceFor(world.user, wanted.good, wanted.sku)),
      buyCount: wanted.count,
    })),
  ),
)

answer(api.splitOrders, ({ productArr, deliveryWay }, world) => {
  const sent = wantedFrom(world, fromText<Sent[]>(productArr))
  // Only the grouping matters here, so the function passed last just answers 0.
  const parts = parcels(sent, Number(deliveryWay) === DELIVERY.onDemand, () => 0)
  // What stays together isn't split.
  return parts.length < 2
    ? []
    : parts.map(({ wanted }) => ({ orderGoodsDTOS: wanted.map(({ sku, count }) => ({ skuCode: sku.code, count })) }))
})

// One percent of what the goods cost is given away.
answer(api.shoppingCarZq, ({ data }, world) =>
  wantedFrom(world, fromText<Sent[]>(data)).map(({ good, sku, count }) => {
    // Rounded to whole cents after multiplying: 3 pieces at 1999 cents make 5997, and the share is
    // 60 cents.
    const share = yuan(Math.round((priceFor(world.visitor, good, sku) * count) / 100))
    return { id: good.id, skuCode: sku.code, zqPrice: share, donateMoney: share, donateMoneyType: GIVES.amount }
  }),
)

/**
 * Each price becomes cents before it is multiplied, which keeps fractions of a yuan out of the
 * sum.
 */
const moneyOf = (goods: api.GoodsToConfirm[]) => goods.reduce((sum, { price, count }) => sum + cents(price) * count, 0)
const discountsFor = (money: number) => reductionsFor(money).map(({ name, off }) => ({ name, discounts: yuan(off) }))

// What a card pays for doesn't count towards a promotion.
answer(api.confirmMallOrder, ({ orderConfirmGoodsList: goods }, world) => {
  const card = cardFor(world, world.user, wantedFrom(world, goods))
  if (!card) return { discounts: discountsFor(moneyOf(goods)), foundationCard: null }
  // The card was looked up for these very goods, so its goodId is expected among them.
  const { price, count } = goods.find(({ goodsId }) => Number(goodsId) === card.goodId)!
  // A card with 2 pieces left, for 3 pieces at 100 yuan, pays for 2; only the remaining 100 yuan
  // counts towards the reductions.
  const usedAmount = Math.min(card.left, count)
  return {
    discounts: discountsFor(moneyOf(goods) - cents(price) * usedAmount),
    foundationCard: { goodsList: card.goodId, residueAmount: card.left, usedAmount },
  }
})
answer(api.confirmActivityOrder, () => ({ discounts: [], foundationCard: null }))
answer(api.orderPromotion, (goods) => discountsFor(moneyOf(goods)))

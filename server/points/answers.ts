/*
 * Answers the points mall's calls about shelves, freight, orders and the user's points. Shelf
 * calls choose goods through `pointsShelf` and turn them into records with `shown`. Order calls
 * work on the orders shared with the rest of the shop, so they first narrow them to the user's own
 * points orders. The score list and its details read the same ledger entries, newest first.
 * Loading the module also hooks into `orderCompleted`, which books the birthday points.
 */
import { STOCK } from '@/api/goods'
import * as api from '@/api/points'
import { answer, refuse } from '../answer'
import { wantedFrom, type Sent } from '../cart/wanted'
import { fromText } from '../fromText'
import { goodById, type Good } from '../goods/goods'
import { goodsStatus, priceFor } from '../goods/prices'
import { detail, lineRecord, listed } from '../order/answers'
import { allOrders, buyTypeOf, isPointsOrder, orderCompleted, ownOrder } from '../order/orders'
import { freightOf, parcels } from '../order/parcels'
import { cancel, pointsOf, remove } from '../order/steps'
import { paged } from '../paged'
import { dayText, timeText, yuan } from '../units'
import { allEntries, book, type Entry } from '../wallet/ledger'
import type { World } from '../world'
import { bannersOf, exchangeTerms, pointsGroups, pointsRecord, pointsShelf } from './goods'

const shown = (world: World, goods: Good[]) => goods.map((good) => pointsRecord(world, good))
/**
 * Sorting happens in place, but on the new array that `filter` makes, so the shop's own order of
 * goods stays as it is. Goods that can't be had now are dropped before the cut, so they take up no
 * places.
 */
const bestSellers = (world: World, count: number) =>
  shown(
    world,
    pointsShelf(world)
      .filter((good) => goodsStatus(good) === STOCK.there)
      .sort((a, b) => b.sold - a.sold)
      .slice(0, count),
  )

answer(api.getUserFinance, (_, { user }) => user.points)
answer(api.getScoreInfo, () => ({
  consumeScoreIcon: '/static/images/score/task-shopping.png',
  birthdayDoubleScoreIcon: '/static/images/score/task-birthday.png',
  registerScoreIcon: '/static/images/score/task-register.png',
  integrationRuleDescription: `<h3>如何获得积分</h3><p>1. 在商城购物，确认收货后每消费10元得1积分。</p><p>2. 生日当天下单，得双倍积分。</p><p>3. 新用户注册即得500积分。</p>
<h3>如何使用积分</h3><p>1. 在积分商城兑换商品，纯积分商品包邮。</p><p>2. 未付款的订单取消后，积分原路退回。</p><p>3. 积分不可转赠，不可提现，详见<a href="https://example.com/points?part=1&amp;lang=zh">会员积分说明</a>。</p>`,
}))

// A good that is in two groups appears under both.
answer(api.geIndexAllGoods, (_, world) =>
  pointsGroups.map(({ id, name, strip }) => ({
    groupId: id,
    groupName: name,
    displayType: strip ? 1 : 0,
    goodsList: shown(world, pointsShelf(world, [id])),
  })),
)
answer(api.selectGoodsByGroupId, ({ groupId }, world) => {
  // The id may come as text, hence `Number`. An unknown group is refused here, before the shelf is
  // asked.
  const { banners, about } = pointsGroups.find(({ id }) => id === Number(groupId)) ?? refuse('分类不存在')
  return { integralGoodsVOS: shown(world, pointsShelf(world, [groupId])), adPic: bannersOf(banners), shareDec: about }
})
// Goods that cost 0 points are sold for cash and drop out here. A price equal to the user's points
// still counts as affordable.
answer(api.selectExchangeGoodsByGroupId, ({ groupId }, world) =>
  shown(
    world,
    pointsShelf(world, [groupId]).filter(({ exchange }) => exchange!.points && exchange!.points <= world.user.points),
  ),
)
answer(api.geIntegralHotGoods, (_, world) => bestSellers(world, 20))
answer(api.integralGoodsHotGoods, (_, world) => bestSellers(world, 6))
// The good being looked at is left out of its own suggestions. An empty `groupIds` splits into one
// empty text, which asks for group 0 and not, as an empty list would, for the whole shelf.
answer(api.geGoodsByGroupIds, ({ goodId, groupIds }, world) =>
  shown(
    world,
    pointsShelf(world, groupIds.split(',')).filter(({ id }) => id !== Number(goodId)),
  ),
)
// Without a group the whole shelf is searched, and a blank keyword matches everything, since every
// text includes the empty one.
answer(api.searchGoodsList, ({ keyword = '', groupId, page, limit }, world) =>
  paged(
    shown(
      world,
      pointsShelf(world, groupId ? [groupId] : []).filter(({ name, remark }) =>
        (name + remark).includes(keyword.trim()),
      ),
    ),
    page,
    limit,
  ),
)
answer(api.checkScore, ({ goodsId }, world) => {
  const good = goodById(world, goodsId)
  return good.exchange ? exchangeTerms(world, good) : refuse('该商品不支持积分兑换')
})

// Orders

answer(api.getFreight, ({ productArr }, world) =>
  yuan(
    freightOf(
      parcels(wantedFrom(world, fromText<Sent[]>(productArr)), false, ({ good, sku }) =>
        priceFor(world.user, good, sku),
      ),
    ),
  ),
)
answer(api.getOrderList, ({ status, page, limit }, world) => {
  // Status -1 stands for orders in any state. Those the user deleted are still in the store,
  // marked, and have to be filtered out.
  const found = allOrders(world).filter(
    (order) =>
      order.buyerId === world.user.id &&
      !order.deleted &&
      isPointsOrder(order) &&
      (Number(status) === -1 || order.status === Number(status)),
  )
  return paged(
    found.map((order) => listed(world, order)),
    page,
    limit,
  )
})
/**
 * Details, cancelling and deleting all go through here, so an ordinary order of the user's can't
 * be handled by the points mall; it is refused as not existing.
 */
function pointsOrder(world: World, id: string | number) {
  const order = ownOrder(world, id)
  return isPointsOrder(order) ? order : refuse('订单不存在')
}
answer(api.orderDetails, ({ orderId }, world) => detail(world, pointsOrder(world, orderId)))
answer(api.orderCancel, ({ id }, world) => cancel(world, pointsOrder(world, id)))
answer(api.getOrderDelete, ({ id }, world) => remove(world, pointsOrder(world, id)))

// The ledger

orderCompleted.on('birthday points', (world, order) => {
  const buyer = world.userById(order.buyerId)
  // Cutting off the year leaves month and day: 1990-03-05 becomes 03-05. The day of ordering
  // counts, not that of completion. A buyer who isn't found gives undefined, which equals no day,
  // so nothing is booked. The bonus is an entry of its own, as large as `pointsOf` the order.
  if (buyer?.birthday.slice(5) === dayText(order.createdAt).slice(5))
    book(world, buyer, 'points', pointsOf(world, order), api.POINTS.birthday, order.id)
})

/**
 * A type without a line here is shown with an empty remark.
 */
const REMARKS: Record<number, string | undefined> = {
  [api.POINTS.purchase]: '确认收货，获得积分',
  [api.POINTS.birthday]: '生日当天下单',
  [api.POINTS.byHand]: '客服补发积分',
  [api.POINTS.exchange]: '积分商城兑换商品',
  [api.POINTS.exchangeReturned]: '订单取消或退款，积分退回',
  [api.POINTS.refund]: '订单退款，扣回积分',
  [api.POINTS.card]: '开卡获得积分',
  [api.POINTS.package]: '激活权益包获得积分',
}
/**
 * Restricting to the user here is also what keeps `getScoreDetail` from showing somebody else's
 * entry.
 */
const entriesOf = (world: World) =>
  allEntries(world)
    .filter(({ userId, account }) => userId === world.user.id && account === 'points')
    .sort((a, b) => b.at - a.at)
const scoreRecord = ({ id, type, amount, at }: Entry): api.ScoreRecord => ({
  id,
  type,
  amount,
  createTime: timeText(at),
  remark: REMARKS[type] ?? '',
})

answer(api.fetchScoreList, ({ type, page, limit }, world) =>
  paged(
    entriesOf(world)
      .filter((entry) => !Number(type) || entry.type === Number(type))
      .map(scoreRecord),
    page,
    limit,
  ),
)
answer(api.getScoreDetail, ({ id }, world) => {
  const entry = entriesOf(world).find((one) => one.id === Number(id)) ?? refuse('记录不存在')
  // Not every entry belongs to an order. Without one the goods are an empty list and the proxy is
  // null.
  const order = allOrders(world).find((one) => one.id === entry.orderId)
  return {
    ...scoreRecord(entry),
    orderId: entry.orderId,
    afterSaleId: null,
    scoresAfter: entry.after,
    proxyUserId: order?.proxyUserId ?? null,
    recommendUserId:
      entry.type === api.POINTS.recommendation
        ? (world.users.find(({ refereeId }) => refereeId === entry.userId)?.id ?? null)
        : null,
    orderGoods: (order?.lines ?? []).map((line) => {
      // This runs only for lines of an order that was found, hence `order!`. The page wants some
      // of the record's fields under second names.
      const record = lineRecord(world, order!, line)
      return {
        ...record,
        properties: record.skuProperties,
        orderBuyType: buyTypeOf(order!),
        integralAmount: record.scoreAmount ?? 0,
        exchangePrice: record.price,
      }
    }),
  }
})

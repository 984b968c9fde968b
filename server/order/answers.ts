/*
 * Answers the app's order requests by turning stored orders into the records its pages expect.
 * `head` makes the fields of an order, `lineRecord` those of one line, and `detail` and `listed`
 * join the two, grouped by brand or flat. Which orders a request may reach is settled first:
 * `mine` for the user's own lists, `ownOrder` for single orders, `looksAfter` for those of
 * customers. Changes of state go to the functions in `steps`, or are made here on the stored order
 * itself, so the next request sees them. Amounts stay in cents until `yuan` formats them.
 */
import { CHANNEL, SALE, SOLD } from '@/api/goods'
import * as api from '@/api/orders'
import { MALL_ORDER, OF_POINTS, ORDER_TYPE, PAID_IN, SENDING } from '@/api/orders'
import { CASH_GOODS, POINTS_GOODS } from '@/api/points'
import { orderOrderNewPage } from '@/api/storeOrders'
import { exchangeOf, exchangeParcel, exchangeStatus } from '../afterSale/exchanges'
import { barred } from '../afterSale/refunds'
import { answer, refuse } from '../answer'
import { brand, brands } from '../brands/brands'
import { leads } from '../brands/standings'
import { wantedFrom } from '../cart/wanted'
import { counterOrderOfOwnStore, counterOrders } from '../counter/orders'
import { cardText } from '../foundationCard/cards'
import { pointsGoods, recommended } from '../goods/answers'
import { allGoods, goodById } from '../goods/goods'
import { paged } from '../paged'
import { feeOf, payTypeOf } from '../payment/payTypes'
import { isCustomerOf } from '../storeCustomers/customers'
import { staffStoreOf } from '../stores/stores'
import { DAY, HOUR, dayText, timeText, yuan } from '../units'
import type { World } from '../world'
import { allOrders, buyTypeOf, handles, isPointsOrder, ownOrder, type Order, type OrderLine } from './orders'
import { otherParcel } from './otherParcels'
import { cancel, complete, hindrances, pointsOf, remove } from './steps'

/**
 * Name, picture, stock and sale status are read from the good as it is now, while price, count and
 * lettering come from the line as it was ordered. A later change of price therefore doesn't reach
 * old orders. The good must still have the SKU, since its values and stocks are read without a
 * check.
 */
export function lineRecord(world: World, order: Order, line: OrderLine) {
  const good = goodById(world, line.goodId)
  const sku = good.skus.find(({ code }) => code === line.skuCode)!
  // `prepareDeliveryTime` below repeats this day and adds which third of the month it falls in.
  // Day 25 gives ceil(2.5) = 3 and day 10 gives 1; day 31 would give 4, which `Math.min` holds at
  // 3.
  const day = line.ahead && good.arrival ? dayText(good.arrival) : ''
  return {
    id: line.id,
    goodsId: good.id,
    skuCode: line.skuCode,
    name: good.name,
    thumPic: good.picture,
    skuProperties: JSON.stringify(sku.values),
    price: yuan(line.price),
    count: line.count,
    scoreAmount: order.points ? (good.exchange?.points ?? null) : null,
    buyType: good.exchange?.points ? POINTS_GOODS : CASH_GOODS,
    type: 0,
    presellOn: line.ahead ? 1 : 0,
    saleType: line.ahead ? SOLD.ahead : SOLD.fromStock,
    stocks: sku.stocks,
    prepareStocks: sku.prepareStocks,
    prepareDeliveryTime: day && `${day},${day},${Math.min(3, Math.ceil(Number(day.slice(8)) / 10))}`,
    spotDeliveryTypeMsg: line.ahead ? undefined : '015:00,1',
    goodDeliveryWay: order.deliveryWay,
    isLettering: line.lettering ? 1 : 0,
    letteringMsg: line.lettering,
    isDelete: good.status === SALE.ended ? 1 : 0,
    isOneBuyGoods: !!order.promotionId,
    status: order.status,
    canAfterSale: barred(world, order, line) ? 0 : 1,
    ifAfter: line.afterSale.asked ? 1 : 0,
    saleAmount: line.afterSale.asked,
    ifAfterSuccess: line.afterSale.done ? 1 : 0,
    saleSuccessCount: line.afterSale.done,
  }
}

/**
 * The farm is asked about before points, so a farm order keeps its type however it was paid. For a
 * set meal `parentId` is the order's own id, which `mealOrderList` takes back to find it.
 * `brandsName` names one brand only, although the lines may belong to several; `detail` shows them
 * all.
 */
const head = (world: World, order: Order) => ({
  id: order.id,
  status: order.status,
  newStatus: order.status,
  subStatus: order.subStatus,
  exchangeStatus: exchangeStatus(world, order),
  type: order.farm ? ORDER_TYPE.farm : isPointsOrder(order) ? ORDER_TYPE.points : ORDER_TYPE.mall,
  buyType: buyTypeOf(order),
  brandsId: order.brandId,
  brandsName: brand(order.brandId).name,
  storeId: order.storeId ?? null,
  buyerId: order.buyerId,
  proxyUserId: order.proxyUserId,
  goodsPayCompany: brand(order.brandId).payCompany,
  goodsMoney: yuan(order.goodsMoney),
  expressFee: yuan(order.freight),
  tax: yuan(feeOf(order.paidBy, order.total)),
  discountMoney: yuan(order.discount),
  totalMoney: yuan(order.total),
  createTime: timeText(order.createdAt),
  updateTime: timeText(order.updatedAt),
  receivingStartTime: null,
  deliveryWay: order.deliveryWay,
  payType: payTypeOf(order.paidBy),
  payForAnother: order.paidByFriend ? 1 : 0,
  paymentInfoVO:
    order.paidBy === null ? null : { paymentType: order.paidBy, tax: yuan(feeOf(order.paidBy, order.total)) },
  upgradeOrder: order.upgraded ? 1 : 0,
  oneBuyPromotionId: order.promotionId,
  useFCardGoodsListJson: cardText(order),
  setMealName: order.setMeal?.name ?? '',
  setMealOrderCount: order.setMeal ? 1 : 0,
  parentId: order.setMeal ? order.id : null,
})

export function detail(world: World, order: Order) {
  // The set drops repeats and keeps the order of first appearance: lines of brands 3, 5, 3 give
  // two groups, 3 and then 5. Each group below takes its own freight from `freights`, or 0 where
  // the brand has no entry.
  const brandIds = [...new Set(order.lines.map(({ goodId }) => goodById(world, goodId).brandId))]
  const { name, mobile, province, city, area, address, postcode } = order.receiver
  return {
    ...head(world, order),
    orderGoodsBrandsVO: brandIds.map((id) => ({
      brandsName: brand(id).name,
      brandsLogo: brand(id).logo,
      expressFee: yuan(order.freights[id] ?? 0),
      orderGoods: order.lines
        .filter(({ goodId }) => goodById(world, goodId).brandId === id)
        .map((line) => lineRecord(world, order, line)),
    })),
    receiverName: name,
    receiverMobile: mobile,
    receiverCountry: '',
    receiverProvince: province,
    receiverCity: city,
    receiverArea: area,
    receiverAddress: address,
    receiverPostcode: postcode,
  }
}

/**
 * The lines stay in one flat list here, in the order they were placed; lists need no freight by
 * brand.
 */
export const listed = (world: World, order: Order) => ({
  ...head(world, order),
  orderGoods: order.lines.map((line) => lineRecord(world, order, line)),
})

/**
 * Filtering keeps the order of `allOrders`, the newest first. Orders that the user placed for
 * somebody else aren't among them, as only the buyer counts.
 */
const mine = (world: World) => allOrders(world).filter(({ buyerId, deleted }) => buyerId === world.user.id && !deleted)

answer(api.getOrderList, ({ orderType, page, limit, status, subStatus, q, brandId, buyType }, world) => {
  // Spaces go from the search text and from the receiver alike, so a mobile number typed in groups
  // still matches.
  const bare = (text: string) => text.replace(/\s/g, '')
  // The fields are joined with nothing between them, so one search can run across two of them,
  // such as the end of the city and the start of the area.
  const has = ({ name, mobile, province, city, area, address }: Order['receiver']) =>
    bare([name, mobile, province, city, area, address].join('')).includes(bare(q ?? ''))
  // The first two conditions compare yes with yes and no with no: farm orders show only when the
  // farm's type is asked for, and points mall orders only when `buyType` asks for points. A
  // missing `buyType` counts as 1. Status -1 stands for every status, while a `subStatus` or
  // `brandId` that was left out doesn't narrow the list.
  const found = mine(world).filter(
    (order) =>
      (Number(orderType) === ORDER_TYPE.farm) === !!order.farm &&
      (Number(buyType ?? 1) === PAID_IN.points) === isPointsOrder(order) &&
      (Number(status) === -1 || order.status === Number(status)) &&
      (!subStatus || order.subStatus === Number(subStatus)) &&
      (!brandId || order.brandId === Number(brandId)) &&
      has(order.receiver),
  )
  return paged(
    found.map((order) => listed(world, order)),
    page,
    limit,
  )
})
// The orders of a store; without one, those that the user has placed for others.
answer(orderOrderNewPage, ({ page, limit, status, storeId }, world) => {
  // `handles` comes first, so naming a store gives nothing to users who aren't on its staff.
  // Without a store, an order that has a `storeId` still needs the user to be on that store's
  // staff, even if the user placed it.
  const found = allOrders(world).filter(
    (order) =>
      handles(world, order) &&
      (storeId ? order.storeId === Number(storeId) : order.proxyUserId === world.user.id) &&
      (Number(status) === -1 || order.status === Number(status)),
  )
  return paged(
    found.map((order) => {
      // The buyer has to exist as a user. `replacePay` below becomes 1 only where a payer other
      // than the buyer is recorded, which `settleOrder` does just in that case.
      const { id, avatar, nickName, phone } = world.userById(order.buyerId)!
      return {
        ...listed(world, order),
        userId: id,
        userAvatar: avatar,
        userNickName: nickName,
        userPhone: phone,
        replacePay: Number(!!order.payerId && order.payerId !== id),
      }
    }),
    page,
    limit,
  )
})
/** The buyer's superiors, the staff of a store whose customer the buyer is, and whoever has placed the order. */
const looksAfter = (world: World, order: Order) =>
  leads(world, world.user, world.userById(order.buyerId)) ||
  isCustomerOf(world, staffStoreOf(world, world.user)?.id, order.buyerId) ||
  handles(world, order)
// Those of the points mall too: it doesn't number their lines, which after-sale needs.
answer(api.orderDetails, ({ orderId }, world) => detail(world, ownOrder(world, orderId)))
answer(api.subOrderDetails, ({ id, userId }, world) => {
  // Order and buyer must fit together; an id with the wrong `userId` finds nothing.
  const order = allOrders(world).find((one) => one.id === String(id) && one.buyerId === String(userId))
  // An unknown order and one that the user doesn't look after get the same refusal, so the answer
  // doesn't tell which it was.
  if (!order || !looksAfter(world, order)) refuse('订单不存在')
  return detail(world, order)
})
// The answer is a list because the app asks for the orders under a parent, but a set meal is one
// order and its own parent. `presellOn` is 1 as soon as a single line was ordered ahead.
answer(api.mealOrderList, ({ parentId }, world) =>
  mine(world)
    .filter((order) => order.setMeal && order.id === String(parentId))
    .map((order) => ({ ...detail(world, order), presellOn: Number(order.lines.some(({ ahead }) => ahead)) })),
)
answer(api.getUserOrderCount, (_, world) => {
  // The place in the array is the status itself, so the three counts must keep this order. Farm
  // and points mall orders are left out, as they are from the ordinary list.
  const [zeroCount, oneCount, twoCount] = [0, 1, 2].map(
    (status) => mine(world).filter((order) => order.status === status && !order.farm && !isPointsOrder(order)).length,
  ) as [number, number, number]
  return { zeroCount, oneCount, twoCount }
})

// `ownOrder` has already refused strangers, so `cancel`, `complete` and `remove` look at the
// status alone. It also lets through store staff and the agent who placed the order, who can
// therefore take these steps for the buyer.
answer(api.orderCancelV2, ({ id }, world) => cancel(world, ownOrder(world, id)))
answer(api.orderSure, ({ orderId }, world) => complete(world, ownOrder(world, orderId)))
answer(api.deleteOrder, ({ orderId }, world) => remove(world, ownOrder(world, orderId)))
// Asks for goods that were paid for and held in the warehouse to be sent. Both fields are checked,
// because `subStatus` keeps its value when the order moves on to another status.
answer(api.takeDeliveryOfGoods, ({ orderId }, world) => {
  const order = ownOrder(world, orderId)
  if (order.status !== MALL_ORDER.paid || order.subStatus !== SENDING.held) refuse('订单不在待提货状态')
  // What hasn't arrived yet is queued; the planned day itself still counts as early.
  const early = order.lines.some(
    ({ ahead, goodId }) => ahead && dayText(world.now()) <= dayText(goodById(world, goodId).arrival ?? 0),
  )
  // One early line queues the whole order. With arrival planned for the 10th, asking on the 10th
  // still queues it and asking on the 11th sends it to be shipped. A line without an arrival day
  // is compared with day zero and so never counts as early.
  order.subStatus = early ? SENDING.queued : SENDING.toShip
  order.updatedAt = world.now()
})
// Takes a queued order back to held, the state from which `takeDeliveryOfGoods` can be asked for
// again.
answer(api.cancelLineupOrder, ({ orderId }, world) => {
  const order = ownOrder(world, orderId)
  if (order.subStatus !== SENDING.queued) refuse('订单不在排单中')
  order.subStatus = SENDING.held
})
answer(api.getIsBuyOrderGoods, ({ orderId }, world) =>
  ownOrder(world, orderId).lines.map(({ id, goodId, skuCode }) => {
    // Each line is tried on its own as a purchase of a single piece by the current user, so the
    // count once ordered plays no part. Sale status, stock, purchase conditions and limits are
    // those of this moment.
    const blocked =
      hindrances(world, world.user, wantedFrom(world, [{ goodsId: goodId, skuCode, count: 1 }])).length > 0
    return { orderGoodsId: id, isBuy: blocked, status: blocked ? 1 : 0 }
  }),
)

// One percent of the goods' money, rounded to a whole cent before formatting: 12345 cents give
// 123.45, rounded to 123. Freight and discount don't enter into it.
answer(api.zqMoney, ({ orderId }, world) => yuan(Math.round(ownOrder(world, orderId).goodsMoney / 100)))
// `scores` uses the same sum that `complete` books, so before receipt it tells what the order will
// earn as long as no after-sale changes the pieces.
answer(api.plantFoodAndScores, ({ orderId }, world) => ({
  plantFood: 0,
  scores: pointsOf(world, ownOrder(world, orderId)),
  nextLandNum: 0,
  nextLandNeedPlantFood: 0,
}))
answer(api.upgradePopUp, ({ orderId }, world) => {
  // Counter orders are kept in a list of their own with their own check of ownership. Looking
  // there first decides which of the two functions fetches the order, and with it who may see it.
  const atCounter = counterOrders(world).some(({ id }) => id === String(orderId))
  const order = (atCounter ? counterOrderOfOwnStore : ownOrder)(world, orderId)
  // `renewedAt` is tested by the presence of the key, because only some of the orders this can
  // return have it. An order with both is reported as a rise, not a renewal; one with neither
  // gives an empty list.
  return order.upgraded || 'renewedAt' in order
    ? [
        {
          upgradeType: order.upgraded ? api.GAIN.rise : api.GAIN.renewal,
          brandsIdStr: brands.map(({ id }) => id),
          brandsName: brands.map(({ name }) => name).join('、'),
          gradeName: 'VIP',
          expireTime: dayText(world.now() + 365 * DAY),
        },
      ]
    : []
})
// Kind 1 takes goods of the points mall and any other kind the general recommendations. Both get
// `displayPic` as a second name for the same picture.
answer(api.geIntegralHotGoods, ({ count, kind }, world) =>
  (Number(kind) === 1 ? pointsGoods(world).slice(0, Number(count)) : recommended(world, undefined, Number(count))).map(
    (goods) => ({ ...goods, displayPic: goods.thumPic }),
  ),
)

/** The parcel of the order, or of the goods that came in exchange (type 1). */
answer(api.getPackage, ({ orderId, type }, world) => {
  // An agent may follow the parcels of his customers.
  const order =
    allOrders(world).find((one) => one.id === String(orderId) && looksAfter(world, one)) ?? ownOrder(world, orderId)
  // An order that hasn't been shipped has no parcel, so the number is undefined and the answer an
  // empty list. For an exchange the carrier is still read from the order's own parcel, which must
  // therefore exist.
  const number = Number(type) === 1 ? exchangeParcel(world, order)?.number : order.parcel?.number
  return number ? [{ id: order.id, waybillNum: number, express: order.parcel!.company, senderMobile: '0571' }] : []
})
answer(api.getExpressDetails, ({ singleNumber }, world) => {
  // A waybill may belong to the order's first parcel or to the one sent in exchange; the first
  // order that has either is taken.
  const order = allOrders(world).find((one) =>
    [one.parcel?.number, exchangeParcel(world, one)?.number].includes(singleNumber),
  )
  // A number that no order knows goes to the trackers registered in `otherParcels`, which give
  // null when none of them knows it either.
  if (!order) return otherParcel(world, singleNumber)
  // `ship` stamps `updatedAt` as it makes the parcel, so for an order on its way that field is the
  // time of sending. An exchange brings its own pair of values.
  const { sentAt, received } =
    order.parcel!.number === singleNumber
      ? { sentAt: order.updatedAt, received: order.status === MALL_ORDER.completed }
      : exchangeParcel(world, order)!
  // Exchanged goods call their id `goodsId`; renaming it gives both cases the shape that
  // `deliveryBillGoods` reads below.
  const packed =
    order.parcel!.number === singleNumber
      ? order.lines
      : exchangeOf(world, order)!.goods.map(({ goodsId, count }) => ({ goodId: goodsId, count }))
  const { province, city } = order.receiver
  // Each step holds the hours after sending at which it happens. They must stay in ascending
  // order, with the signature last, because the filter below goes by position and the result is
  // merely reversed.
  const steps = [
    [0, '【杭州市】商家已发货，等待揽收'],
    [3, '【杭州市】快件已揽收'],
    [9, '【杭州转运中心】快件已发往下一站'],
    [30, `【${province}${city}】快件已到达，正在派送`],
    [34, '快件已签收，感谢使用'],
  ] as const
  // A received parcel shows all five steps. Otherwise a step needs its hours to have passed, and
  // the last is withheld however long it takes: after 10 hours the steps at 0, 3 and 9 show, after
  // 40 hours the first four.
  const reached = steps.filter(
    ([hours], i) => (received || i < 4) && (received || sentAt + hours * HOUR <= world.now()),
  )
  return {
    shipperName: order.parcel!.company,
    phone: '95000',
    logisticCode: singleNumber,
    state: received ? '3' : '2',
    data: reached.map(([hours, context]) => ({ time: timeText(sentAt + hours * HOUR), context })).reverse(),
    deliveryBillGoods: packed.map(({ goodId, count }) => ({
      thumPic: goodById(world, goodId).picture,
      name: goodById(world, goodId).name,
      count,
    })),
  }
})

/** Goods that were paid for and aren't here yet: held, queued, to be shipped, on their way. */
const warehouse = [
  (order: Order) => order.status === MALL_ORDER.paid && order.subStatus === SENDING.held,
  (order: Order) => order.status === MALL_ORDER.paid && order.subStatus === SENDING.queued,
  (order: Order) => order.status === MALL_ORDER.paid && order.subStatus === SENDING.toShip,
  (order: Order) => order.status === MALL_ORDER.shipped,
] as const
answer(api.goodsCount, (_, world) => {
  // Pieces are counted, not orders: one order with lines of 2 and 1 adds 3.
  const pieces = warehouse.map((holds) =>
    mine(world)
      .filter(holds)
      .flatMap(({ lines }) => lines)
      .reduce((sum, { count }) => sum + count, 0),
  )
  // Names go by position, so the order of the conditions in `warehouse` decides which count is
  // which; the lists in `storeGoodsList` depend on it too.
  const [oneCount, twoCount, thrCount, fourCount] = pieces as [number, number, number, number]
  return { oneCount, twoCount, thrCount, fourCount }
})
answer(api.storeGoodsList, ({ page, limit, goodsName, brandsId, status, saleChannel }, world) => {
  // Channel 0 or none takes every order, 2 takes those of the points mall, and any other number
  // takes the rest.
  const ofKind = (order: Order) => !Number(saleChannel) || (Number(saleChannel) === 2) === isPointsOrder(order)
  // Gives the user's orders in one state that contain this good, with the pieces of it in each. An
  // order with lines of 2 and 1 of the good and 4 of another has amount 3; orders without it come
  // to 0 and drop out at the end.
  const at = (holds: (order: Order) => boolean, goodId: number) =>
    mine(world)
      .filter(holds)
      .filter(ofKind)
      .map(({ id, lines, points, atCashPrice, createdAt }) => ({
        orderId: id,
        amount: lines.reduce((sum, line) => sum + (line.goodId === goodId ? line.count : 0), 0),
        saleChannel: points || atCashPrice ? OF_POINTS : CHANNEL.mall,
        createTime: timeText(createdAt),
      }))
      .filter(({ amount }) => amount)
  // The list starts from the goods, not from the orders, so the user's orders are gone through
  // again for each good and each of the four states.
  const found = allGoods(world)
    .filter((good) => good.name.includes(goodsName ?? '') && (!Number(brandsId) || good.brandId === Number(brandsId)))
    .map((good) => {
      const [one, two, three, four] = warehouse.map((holds) => at(holds, good.id)) as [
        api.WarehouseOrder[],
        api.WarehouseOrder[],
        api.WarehouseOrder[],
        api.WarehouseOrder[],
      ]
      return {
        goodsId: good.id,
        goodsName: good.name,
        thumPic: good.picture,
        brandsName: brand(good.brandId).name,
        oneGoodsAmountVOList: one,
        twoGoodsAmountVOList: two,
        thrGoodsAmountVOList: three,
        forGoodsAmountVOList: four,
      }
    })
    .filter((goods) => {
      const lists = [
        goods.oneGoodsAmountVOList,
        goods.twoGoodsAmountVOList,
        goods.thrGoodsAmountVOList,
        goods.forGoodsAmountVOList,
      ]
      // Status 1 to 4 picks one list, and the good stays if that list has entries; without a
      // status any filled list will do. A number beyond 4 finds no list and keeps nothing.
      return Number(status) ? lists[Number(status) - 1]?.length : lists.some((list) => list.length)
    })
  // Cutting comes after the filter, so pages aren't thinned out by goods that the user has none
  // of.
  return paged(found, page, limit)
})

answer(api.getShareOrderInfo, ({ orderId, userId }, world) => {
  // The id alone isn't enough: the user named with it must be the buyer or the agent. Once the
  // buyer has deleted the order, it is refused for both.
  const order =
    allOrders(world).find(
      ({ id, buyerId, proxyUserId, deleted }) =>
        id === String(orderId) && [buyerId, proxyUserId].includes(String(userId)) && !deleted,
    ) ?? refuse('订单不存在')
  // Whoever has the link reads this.
  const person = (of: string) => ({
    id: of,
    avatar: world.userById(of)!.avatar,
    nickName: world.userById(of)!.nickName,
  })
  // The fields are picked by name instead of spreading `head`, which keeps money totals, payment
  // and store out of the answer. A field added to `head` later doesn't appear here unless it is
  // listed.
  const {
    id,
    createTime,
    status,
    newStatus,
    subStatus,
    type,
    buyType,
    brandsName,
    setMealName,
    setMealOrderCount,
    parentId,
    oneBuyPromotionId,
  } = head(world, order)
  return {
    id,
    createTime,
    status,
    newStatus,
    subStatus,
    type,
    buyType,
    brandsName,
    setMealId: order.setMeal?.id ?? null,
    setMealName,
    setMealOrderCount,
    parentId,
    oneBuyPromotionId,
    orderBuyerInfo: person(order.buyerId),
    agentOrderBuyerInfo: order.proxyUserId ? person(order.proxyUserId) : null,
    orderGoodsList: order.lines.map((line) => {
      const { goodsId, name, thumPic, price, count, isDelete, skuProperties, scoreAmount } = lineRecord(
        world,
        order,
        line,
      )
      // `scoreAmount` is null unless the order spent points, so an order for money shows 0 points
      // and no exchange price; otherwise the price of the piece is the money part of the exchange.
      return {
        goodsId,
        name,
        thumPic,
        price,
        count,
        isDelete,
        goodsSkuStock: {
          price,
          properties: skuProperties,
          integralAmount: scoreAmount ?? 0,
          exchangePrice: scoreAmount ? price : '0.00',
        },
      }
    }),
  }
})

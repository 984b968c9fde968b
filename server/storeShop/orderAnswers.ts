/*
 * Answers the calls about store orders: checking and placing them, listing them for buyers and
 * staff, handing over, cancelling and changing the price. place() turns a draft into an order,
 * takes its stock and puts it at the head of the shared storeOrders list, where the other answers
 * find it again. Status changes go through handOverOrder and endStoreOrder, which guard the
 * allowed steps, and storeOrderRecord shapes an order for the pages. The store's own calls pass
 * through ofOwnStore or start from the post of the user at hand.
 */
import { getOrderCountList } from '@/api/appointments'
import { ORDER_TYPE } from '@/api/orders'
import { storeProductOrderSubmit, submitStoreProductOrderCheck, type StoreOrderDraft } from '@/api/orderSubmit'
import * as manage from '@/api/storeManage'
import * as api from '@/api/storeOrders'
import { ENDED_BY, STORE_ORDER } from '@/api/storeOrders'
import { brandsIdCloud } from '@/common/project'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { appointments } from '../booking/appointments'
import { standing } from '../brands/standings'
import { noteSharer } from '../brands/visits'
import { cardOrders } from '../cards/orders'
import { paged } from '../paged'
import { payTypeOf } from '../payment/payTypes'
import { storeById, staffStoreOf } from '../stores/stores'
import { heldBy } from '../treatment/cards'
import { ownTreatments, tabOf } from '../treatment/treatments'
import { cents, timeText, yuan } from '../units'
import { buyerFor } from '../valet/rights'
import type { World } from '../world'
import { storeSku } from './goods'
import { storeCart } from './goodsAnswers'
import {
  endStoreOrder,
  handOverOrder,
  isFoundBy,
  LOG,
  moveStock,
  newStoreOrder,
  note,
  PAY_WITHIN,
  storeOrderById,
  storeOrders,
  tooMany,
  unorderable,
  worksAt,
  type Asked,
  type StoreOrder,
} from './orders'

/**
 * One shape serves the lists and the details alike. Within this module the name hides TypeScript's
 * built-in Record.
 */
type Record = api.CateringOrder &
  api.ListedCateringOrder &
  Pick<api.StoreProductOrder, 'remark'> &
  Pick<api.PickUp, 'appointUserVO'>
/**
 * Cents become yuan and times become text here. goodsMoney and totalMoney differ once the store
 * has changed the price. A deadline is given only while the order is unpaid, and the store's
 * remark is blank unless the user at hand works at that store.
 */
export function storeOrderRecord(world: World, order: StoreOrder): Record {
  const { id, status, storeId, buyerId, proxyUserId, remark, paid, ended } = order
  const buyer = world.userById(buyerId)!
  const { avatar, nickName, phone } = buyer
  const { grade, vipGrade } = standing(buyer, brandsIdCloud) ?? {}
  const store = storeById(storeId)
  return {
    id,
    status,
    storeId,
    buyerId,
    proxyUserId,
    remark,
    storeName: store.name,
    storeVO: store,
    createTime: timeText(order.createdAt),
    deadlineTime: status === STORE_ORDER.unpaid ? timeText(order.createdAt + PAY_WITHIN) : null,
    payTime: paid && timeText(paid.at),
    payType: payTypeOf(paid?.way),
    goodsMoney: yuan(order.goods),
    totalMoney: yuan(order.total),
    allCount: order.lines.reduce((sum, { count }) => sum + count, 0),
    orderGoodsList: order.lines.map(({ skuCode, count, price }) => {
      // Name, picture and properties come from the goods as they are now, but the price is the one
      // kept in the order line.
      const { good, sku } = storeSku(world, skuCode)
      return {
        count,
        name: good.name,
        thumPic: good.picture,
        properties: JSON.stringify(sku.values),
        price: yuan(price),
      }
    }),
    logSource: ended?.by ?? ENDED_BY.platform,
    cancelReason: status === STORE_ORDER.cancelled ? ended!.reason : '',
    refuseReason: status === STORE_ORDER.refused ? ended!.reason : '',
    deliveryPhone: order.phone,
    orderBuyerInfo: { userId: buyerId, avatar, nickName, phone, grade, vipGrade },
    appointUserVO: { id: buyerId },
    storeRemarks: worksAt(world, storeId) ? order.storeRemark : '',
    orderLogs: order.logs.map((log) => ({
      type: log.type,
      createTime: timeText(log.at),
      dataJson: JSON.stringify(log.data),
    })),
  }
}

type Draft = Pick<StoreOrderDraft, 'orders' | 'orderGoods'>
/**
 * Codes are turned into text because SKU codes are compared with ===. A count must be a whole
 * number above 0; the text "1" is refused, as Number.isInteger does not convert.
 */
const linesOf = ({ orderGoods }: Draft) =>
  orderGoods.map(({ skuCode, count }) =>
    Number.isInteger(count) && count > 0 ? { skuCode: String(skuCode), count } : refuse('购买数量有误'),
  )

/**
 * A text to compare two orders by, such as "30050031×1,30050041×2". The sequence of the lines
 * counts.
 */
const goodsOf = (lines: Asked[]) => lines.map(({ skuCode, count }) => `${skuCode}×${count}`).join()

/**
 * Everything that can refuse comes before the first lasting change to stock, orders or cart, so a
 * refused draft leaves those three as they were.
 */
function place(world: World, { promoterId, ...draft }: Draft & { promoterId?: string | number }, buyer: User) {
  const { totalMoney, storeId, type, deliveryPhone, remark } = draft.orders
  const lines = linesOf(draft)
  // tooMany compares stock line by line, so with 3 in stock two lines of 2 of the same SKU would
  // both pass. One line per SKU rules that out.
  if (new Set(lines.map(({ skuCode }) => skuCode)).size < lines.length) refuse('商品重复')
  const cart = storeCart(world, buyer, storeId, storeSku(world, lines[0]?.skuCode).good.goodsType)
  const repeats = (one: StoreOrder) =>
    one.buyerId === buyer.id && one.status === STORE_ORDER.unpaid && goodsOf(one.lines) === goodsOf(lines)
  // Sending the same draft twice finds the cart already emptied by the first order and an unpaid
  // order for the same goods. If the buyer has put the goods into the cart again, the first line
  // is found there and a second order is allowed.
  if (!cart.some((held) => held.skuCode === lines[0]!.skuCode) && storeOrders(world).some(repeats)) refuse('订单已提交')
  // Only the first obstacle is reported, and goods that are off sale or sold out come before
  // limits and low stock.
  const [hindrance] = [...unorderable(world, lines), ...tooMany(world, buyer, lines)]
  if (hindrance) refuse(hindrance.tipList[0]!)
  const order = newStoreOrder(world, String(world.next('storeOrder', 48001001)), buyer, lines)
  // The order was priced anew from the store's goods. If the total the buyer saw differs, the page
  // was out of date, and the buyer has to confirm the new price.
  if (order.total !== cents(totalMoney) || order.storeId !== Number(storeId) || order.type !== type) {
    world.complain(`A store order of ${yuan(order.total)} at ${order.storeId} came with ${totalMoney} at ${storeId}`)
    refuse('价格已发生变化，请重新下单')
  }
  // Without a delivery phone the buyer's own is used, and remarks are cut to 50 characters.
  // proxyUserId stays null when users order for themselves.
  Object.assign(order, {
    phone: deliveryPhone || buyer.phone,
    remark: remark.slice(0, 50),
    proxyUserId: buyer === world.user ? null : world.user.id,
  })
  if (buyer === world.user) noteSharer(world, buyer, brandsIdCloud, promoterId)
  // Stock is taken on placing, not on payment; endStoreOrder gives it back if the order is
  // cancelled, refused or times out.
  moveStock(world, order, -1)
  storeOrders(world).unshift(order)
  // Emptied in place, because the array is the stored cart itself. Ordering A and C from a cart of
  // A, B and C leaves B, and an ordered line goes whatever its amount was.
  cart.splice(0, cart.length, ...cart.filter((held) => !lines.some(({ skuCode }) => skuCode === held.skuCode)))
  return order.id
}

// Looks only for goods that are off sale or sold out and changes nothing; limits and amounts are
// tested in place().
answer(submitStoreProductOrderCheck, (draft, world) => unorderable(world, linesOf(draft)))
answer(storeProductOrderSubmit, (draft, world) => place(world, draft, world.user))
export const placeForCustomer = (world: World, draft: Draft) =>
  place(world, draft, buyerFor(world, draft.orders.buyerId, { storeId: draft.orders.storeId || refuse('门店不存在') }))

// Shows orders that the user bought or placed for someone else. A status of -1 means all of them,
// and storeId may be left out.
answer(api.storeOrderList, ({ page, limit, type, status, storeId }, world) =>
  paged(
    storeOrders(world)
      .filter(
        (order) =>
          [order.buyerId, order.proxyUserId].includes(world.user.id) &&
          order.type === Number(type) &&
          (!storeId || order.storeId === Number(storeId)) &&
          (Number(status) === -1 || order.status === Number(status)),
      )
      .map((order) => storeOrderRecord(world, order)),
    page,
    limit,
  ),
)
// The store comes from the user's own post, not from the request. Here an empty or missing status
// stands for all, unlike the -1 of the buyer's list.
answer(api.getStoreProductOrderPage, ({ page, limit, type, status, userId, content = '' }, world) => {
  const store = staffStoreOf(world, world.user) ?? refuse('您不是门店员工')
  const found = storeOrders(world).filter(
    (order) =>
      order.storeId === store.id &&
      order.type === Number(type) &&
      (!userId || order.buyerId === String(userId)) &&
      isFoundBy(world, order, content) &&
      (String(status ?? '') === '' || order.status === Number(status)),
  )
  return paged(
    found
      .map((order) => storeOrderRecord(world, order))
      .map(({ orderGoodsList, ...record }) => ({
        ...record,
        storeOrderGoodsNewList: orderGoodsList.map((line, id) => ({ ...line, id, pic: line.thumPic })),
      })),
    page,
    limit,
  )
})
answer(api.storeCateringDetails, ({ orderId }, world) => storeOrderRecord(world, storeOrderById(world, orderId)))
answer(api.cateringCode, ({ orderId }, world) => {
  const { buyerId, status, code } = storeOrderById(world, orderId)
  // Staff can open the order but get an empty code, so the buyer has to show it; it is also empty
  // before payment and after the handover.
  return buyerId === world.user.id && status === STORE_ORDER.toPickUp ? code : ''
})
answer(api.completedNew, ({ orderId }, world) => {
  const order = storeOrderById(world, orderId)
  // storeOrderById lets in only the buyer and the store's staff, so whoever is not the buyer acts
  // for the store.
  handOverOrder(world, order, order.buyerId !== world.user.id)
})
answer(api.storeCateringOrderCancel, ({ id }, world) => {
  const order = storeOrderById(world, id)
  // Staff get this far too, but they have to cancel through storeOrderCancel, which takes a
  // reason.
  if (order.buyerId !== world.user.id) refuse('请填写取消原因')
  endStoreOrder(world, order, STORE_ORDER.cancelled, ENDED_BY.user)
})

// The store's side.

function ofOwnStore(world: World, id: string | number) {
  // storeOrderById also admits the buyer, who has no say over the store's side, so the post is
  // tested once more.
  const order = storeOrderById(world, id)
  return worksAt(world, order.storeId) ? order : refuse('您没有该门店的权限')
}
const PRICE_IS_FIXED = '订单状态已变更，无法改价'

answer(manage.storeOrderCancel, ({ id, cancelReason }, world) =>
  endStoreOrder(
    world,
    ofOwnStore(world, id),
    STORE_ORDER.cancelled,
    ENDED_BY.store,
    cancelReason.trim() || refuse('请输入取消原因'),
  ),
)
answer(
  manage.addProductStoreRemarks,
  ({ orderId, remark }, world) => void (ofOwnStore(world, orderId).storeRemark = remark),
)
// false means that the price can still be changed.
answer(manage.beforeProductCheckChangePrice, ({ orderId }, world) =>
  ofOwnStore(world, orderId).status === STORE_ORDER.unpaid ? false : refuse(PRICE_IS_FIXED, 0, 200, true),
)
answer(manage.productChangePrice, ({ orderId, afterMoney, discountMoney, reason }, world) => {
  const order = ofOwnStore(world, orderId)
  if (order.status !== STORE_ORDER.unpaid) refuse(PRICE_IS_FIXED)
  const [after, off] = [cents(afterMoney), cents(discountMoney)]
  // New price and discount must add up to the goods' original cost: 4500 and 500 for 5000. As
  // goods is never overwritten, a second change starts from 5000 again. The negated test also
  // catches amounts that are not numbers.
  if (!(after > 0 && off >= 0) || after + off !== order.goods) refuse('改价金额有误')
  order.total = after
  note(world, order, LOG.priceChanged, { afterMoney, reason })
})

// Every kind of order that the chain has, counted as "<kind>_<status>".
answer(getOrderCountList, (_, world) => {
  const { id } = world.user
  // A slot visit is counted under two names, the other kinds under one.
  const VISITS = { slot: ['storeOrderNum', 'oxygenOrderNum'], clinic: ['cellOrderNum'], flora: ['floraOrderNum'] }
  // Holds one name per order, so an order type and status that occur twice put the same name in
  // twice.
  const names = [
    ...ownTreatments(world).map(({ status }) => `oldAppointOrderNum_${tabOf(status)}`),
    ...cardOrders(world)
      .filter(({ ownerId }) => ownerId === id)
      .map(({ status }) => `cardOrderNum_${status}`),
    ...appointments(world)
      .filter(({ userId }) => userId === id)
      .flatMap(({ kind, status }) => VISITS[kind].map((name) => `${name}_${status}`)),
    ...storeOrders(world)
      .filter(({ buyerId }) => buyerId === id)
      .map(({ type, status }) => `${type === ORDER_TYPE.meal ? 'foodNum' : 'storeGoodOrderNum'}_${status}`),
  ]
  // Two entries of "foodNum_1" become foodNum_1: 2. A status without orders gets no key at all.
  return {
    isHavingOldCard: Number(heldBy(world).length > 0),
    ...Object.fromEntries(names.map((name) => [name, names.filter((one) => one === name).length])),
  }
})

/*
 * Answers the app's requests about orders made at a store's counter: one order in detail, lists of
 * them, and the staff's cancelling, remarks and making up. Each handler first settles who is
 * asking, as staff of the order's store, its buyer or a superior of the buyer, and then reads or
 * changes the order through ./orders. Reading goes through counterOrderRecord, which turns a
 * stored order into the app's record; the detail adds the people and the store to it. Changes take
 * their order from counterOrderOfOwnStore, so that the right to it is settled before anything is
 * written.
 */
import * as api from '@/api/storeOrders'
import { BY_STORE_CODE, COUNTER_ORDER } from '@/api/storeOrders'
import { brandsIdCloud } from '@/common/project'
import { answer, refuse } from '../answer'
import { leads } from '../brands/standings'
import { paged } from '../paged'
import { payTypeOf } from '../payment/payTypes'
import { storeById } from '../stores/stores'
import { isFoundBy, worksAt } from '../storeShop/orders'
import { timeText, yuan } from '../units'
import { buyerFor } from '../valet/rights'
import type { World } from '../world'
import {
  closeCounterOrder,
  counterOrderById,
  counterOrderOfOwnStore,
  counterOrders,
  counterSku,
  makeUp,
  type CounterOrder,
} from './orders'

/**
 * The other value of storePaySource beside BY_STORE_CODE: an order with a proxyUserId was rung up
 * by staff.
 */
const BY_STAFF = 2

/**
 * Shared by the lists and the detail. An order may have no buyer yet, so the buyer's fields fall
 * back to empty texts. The store's remark is for its own staff; the buyer gets an empty one in the
 * same field.
 */
export function counterOrderRecord(world: World, order: CounterOrder): api.StoreOrder {
  const { id, status, storeId, buyerId, proxyUserId } = order
  const buyer = world.userById(buyerId)
  return {
    id,
    status,
    storeId,
    buyerId,
    proxyUserId: proxyUserId ?? 0,
    storePaySource: proxyUserId ? BY_STAFF : BY_STORE_CODE,
    storeName: storeById(storeId).name,
    createTime: timeText(order.createdAt),
    userAvatar: buyer?.avatar ?? '',
    userNickName: buyer?.nickName ?? '',
    userPhone: buyer?.phone ?? '',
    storeRemark: world.visitor && worksAt(world, storeId) ? order.storeRemark : '',
    totalMoney: yuan(order.total),
    orderGoodsList: order.lines.map(({ skuCode, count, price }) => {
      // Name, picture and properties are looked up in the goods by SKU code, while count and price
      // are those kept with the order's line.
      const { good, sku } = counterSku(world, skuCode)
      return {
        count,
        name: good.name,
        pic: good.picture,
        properties: JSON.stringify(sku.values),
        price: yuan(price),
      }
    }),
  }
}

/** The staff's list has another name for a line's picture than the buyer's own. */
const named = (record: api.StoreOrder, name: 'pic' | 'thumPic'): api.StoreOrder => ({
  ...record,
  orderGoodsList: record.orderGoodsList.map(({ pic, thumPic = pic, ...line }) => ({ ...line, [name]: thumPic })),
})

/** For its store, its buyer and the buyer's superiors. */
function detail(world: World, id: string | number) {
  // The order is loaded before the right to it is checked, since the check needs its store and
  // buyer. One of the three ties is enough. Anybody else is told that the order doesn't exist, not
  // that they lack a right.
  const order = counterOrderById(world, id)
  const buyer = world.userById(order.buyerId)
  if (!worksAt(world, order.storeId) && buyer !== world.user && !leads(world, world.user, buyer, brandsIdCloud))
    refuse('订单不存在')
  const store = storeById(order.storeId)
  const seller = world.userById(order.proxyUserId ?? '')
  const maker = world.userById(order.madeUpBy ?? '')
  // The store again, but only if staff rang the order up. Otherwise it is undefined and the proxy
  // fields go out empty, while the replenish fields name the store in either case.
  const ordering = seller && store
  const phone = `${store.phoneCode}-${store.phone}`
  return {
    ...counterOrderRecord(world, order),
    updateTime: timeText(order.updatedAt),
    payType: payTypeOf(order.paid?.way),
    refuseReason: order.refundReason,
    proxyStoreName: ordering?.name ?? '',
    proxyStorePic: ordering?.storePic ?? '',
    proxyPhone: ordering ? phone : '',
    proxyProvince: ordering?.province ?? '',
    proxyCity: ordering?.city ?? '',
    proxyArea: ordering?.area ?? '',
    proxyAddress: ordering?.address ?? '',
    proxyUserLogo: seller?.avatar ?? '',
    proxyNickName: seller?.nickName ?? '',
    proxyUserPhone: seller?.phone ?? '',
    replenishStoreName: store.name,
    replenishStoreLogo: store.storePic,
    replenishStorePhone: phone,
    replenishStoreAddress: [store.province, store.city, store.area, store.address].join('-'),
    replenishUserId: maker?.id ?? '',
    replenishUserLogo: maker?.avatar ?? '',
    replenishUserNickName: maker?.nickName ?? '',
    replenishUserPhone: maker?.phone ?? '',
  }
}
// Two addresses give the same detail; they differ in what they call the order's id.
answer(api.getStoreOrderDetail, ({ orderId }, world) => detail(world, orderId))
answer(api.orderStoreOrderDetail, ({ id }, world) => detail(world, id))

/** With a store its orders, for its staff; else the user's own. */
answer(api.storeOrderPage, ({ page, limit, status, storeId, userId, proxyType, content = '' }, world) => {
  if (storeId && !worksAt(world, storeId)) refuse('您没有该门店的权限')
  // For a store, userId narrows the list to one buyer and an empty one means all buyers. Without a
  // store, the id is the asker's own, whatever userId says.
  const buyerId = storeId ? String(userId ?? '') : world.user.id
  // A proxyType other than 0 keeps orders that staff rang up, that were made up, or that still
  // wait for it. The two lists ask for all states differently: the store's by an empty status, the
  // user's own by -1. Status 3 finds only orders in state 3 in both.
  const found = counterOrders(world).filter(
    (order) =>
      (!storeId || order.storeId === Number(storeId)) &&
      (!buyerId || order.buyerId === buyerId) &&
      (!Number(proxyType) || order.proxyUserId || order.madeUpBy || order.status === COUNTER_ORDER.toMakeUp) &&
      [storeId ? '' : '-1', String(order.status)].includes(String(status ?? '')) &&
      isFoundBy(world, order, content),
  )
  return paged(
    found.map((order) => {
      const record = counterOrderRecord(world, order)
      return storeId ? named(record, 'pic') : named(record, 'thumPic')
    }),
    page,
    limit,
  )
})

answer(api.orderCancel, ({ id }, world) =>
  closeCounterOrder(world, counterOrderOfOwnStore(world, id), COUNTER_ORDER.cancelled),
)
// The void keeps the assigned text from becoming the answer. Remarks are cut to 200 characters,
// and an empty one clears the old.
answer(
  api.orderStoreOrderRemark,
  ({ orderId, remark }, world) => void (counterOrderOfOwnStore(world, orderId).storeRemark = remark.slice(0, 200)),
)
// Whoever is newly named as buyer goes through buyerFor first, with the order's store; its result
// isn't used. An order that has its buyer already skips this, and a missing buyerId is left for
// makeUp to refuse.
answer(api.orderReplenishOrder, ({ orderId, buyerId, orderGoods, remark }, world) => {
  const order = counterOrderOfOwnStore(world, orderId)
  if (!order.buyerId && buyerId) buyerFor(world, buyerId, { storeId: order.storeId })
  makeUp(world, order, buyerId, orderGoods, remark)
})

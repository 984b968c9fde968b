// What somebody who was sent a link, or has scanned a code, learns of an order: nothing about its buyer.
import { GAIN } from '@/api/orders'
import * as api from '@/api/payLinks'
import { answer, refuse } from '../answer'
import { appointments } from '../booking/appointments'
import { servedBy } from '../booking/rights'
import { brands } from '../brands/brands'
import { cardOrders } from '../cards/orders'
import { counterOrders, counterSku, payByStoreCode } from '../counter/orders'
import { allOrders } from '../order/orders'
import { madeOnce } from '../repeats'
import { storeById } from '../stores/stores'
import { storeSku } from '../storeShop/goods'
import { storeOrders } from '../storeShop/orders'
import { cents, DAY, dayText, MINUTE, timeText, yuan } from '../units'
import type { World } from '../world'

/**
 * In cents, like the total it is compared with; exactly 999999.99 still passes.
 */
const MOST = cents(999999.99)
const missing = () => refuse('订单不存在')
/**
 * Ids are compared as text, so a number from the address finds its order too.
 */
const named = <T extends { id: string }>(all: T[], id: string | number) => all.find((one) => one.id === String(id))
/**
 * What the different kinds of order have in common, with money in cents; goodsToPay needs no more
 * than this.
 */
interface Goods {
  status: number
  createdAt: number
  total: number
  lines: { skuCode: string; price: number; count: number }[]
}
/**
 * Builds the payment page's view of an order. The caller passes the lookUp that fits its kind of
 * order, since counter and store shop SKUs are found in different ways.
 */
function goodsToPay(
  world: World,
  { status, createdAt, total, lines }: Goods,
  lookUp: typeof counterSku | typeof storeSku,
  more?: Partial<api.GoodsToPay['ordersDetails']>,
): api.GoodsToPay {
  const orderGoods = lines.map(({ skuCode, price, count }) => {
    const { good, sku } = lookUp(world, skuCode)
    return {
      thumPic: good.picture,
      name: good.name,
      skuProperties: JSON.stringify(sku.values),
      price: yuan(price),
      count,
    }
  })
  // The extra fields are spread last so that they can replace a default, as the mall order's
  // goodsPayCompany replaces null.
  return {
    ordersDetails: {
      newStatus: status,
      createTime: timeText(createdAt),
      goodsPayCompany: null,
      totalMoney: yuan(total),
      orderGoodsBrandsVO: [{ orderGoods }],
      ...more,
    },
  }
}

function storeOf({ storeId }: { storeId: number }) {
  const { name: storeName, storePic } = storeById(storeId)
  return { storeId, storeName, storePic }
}

// Tries counter orders first, then appointments, then mall orders. An appointment gets an empty
// answer instead of a refusal, because its id is known but it has no goods to show.
answer(api.getStoreOrderDetail, ({ orderId }, world) => {
  const rungUp = named(counterOrders(world), orderId)
  if (rungUp) return { ...goodsToPay(world, rungUp, counterSku), ...storeOf(rungUp) }
  if (named(appointments(world), orderId)) return {}
  const order = named(allOrders(world), orderId) ?? missing()
  return goodsToPay(world, order, counterSku, {
    goodsPayCompany: brands.find(({ id }) => id === order.brandId)?.payCompany ?? null,
  })
})
answer(api.haldenGetStoreOrderDetail, ({ orderId }, world) => {
  const order = named(storeOrders(world), orderId) ?? missing()
  return { ...goodsToPay(world, order, storeSku), ...storeOf(order) }
})

answer(api.submit, ({ orders }, world) => {
  const total = cents(orders.totalMoney)
  if (total > MOST) refuse('最大限制999999.99')
  // The remark is cut to 50 characters, and madeOnce gets the whole order to know a repeat by.
  return madeOnce(world, orders, () => payByStoreCode(world, orders.storeId, total, orders.remark.slice(0, 50)))
})

const VIP_LEVEL = 21
answer(api.checkUserRenewal, ({ userId }, world) => {
  // Comes first, so a user whom the caller doesn't serve is refused before any renewal is looked
  // up.
  const { id } = servedBy(world, userId)
  // Looks for a renewal among the gains of the owner's card orders paid within the last five
  // minutes; unpaid ones have no paidAt and drop out.
  const gain = cardOrders(world)
    .filter(({ ownerId, paidAt }) => ownerId === id && paidAt && world.now() - paidAt < 5 * MINUTE)
    .flatMap(({ gains }) => gains)
    .find(({ upgradeType }) => upgradeType === GAIN.renewal)
  // Without a renewedAt the default of 0 lies far in the past, so the order doesn't count.
  const atCounter = counterOrders(world).some(
    ({ buyerId, renewedAt = 0 }) => buyerId === id && world.now() - renewedAt < 5 * MINUTE,
  )
  if (!gain && !atCounter) return {}
  // A card's gain names its own brand and expiry. A renewal at the counter alone is shown for all
  // brands, expiring 365 days from now.
  return {
    brands: [{ brandName: gain?.brandsName ?? '全平台品牌', userLevel: VIP_LEVEL }],
    expireDateNew: gain?.expireTime ?? dayText(world.now() + 365 * DAY),
  }
})

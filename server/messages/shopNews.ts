// What the shop tells its customers of their orders and their stored value.
import type { ClassMessage } from '@/api/messages'
import { MALL_ORDER } from '@/api/orders'
import { paidBack } from '../afterSale/refunds'
import { brand } from '../brands/brands'
import { allGoods } from '../goods/goods'
import { allOrders, orderCompleted, orderShipped, type Order } from '../order/orders'
import { DAY, HOUR, yuan } from '../units'
import { allEntries, toppedUp } from '../wallet/ledger'
import type { World } from '../world'
import { ASSETS, centreMessages, LOGISTICS, NEWS, tell, type Told } from './tell'

/**
 * Undefined for an order without lines or a good that is no longer found; the callers then use a
 * general word or send no picture.
 */
const firstGood = (world: World, { lines }: Order) => allGoods(world).find(({ id }) => id === lines[0]?.goodId)
/**
 * One line gives the good's name in brackets; two or more add 等商品 after it.
 */
const goodsText = (world: World, order: Order) =>
  `「${firstGood(world, order)?.name ?? '商品'}」${order.lines.length > 1 ? '等商品' : ''}`

/**
 * The kind becomes the message's second class. The order details are spread after what, so they
 * replace an about passed in by the caller.
 */
function tellOfOrder(world: World, order: Order, kind: number, what: Told) {
  const { id, name, logo } = brand(order.brandId)
  // An order paid with points or at a cash price gets origin 2, and payloadOf in switches.ts then
  // opens no order page for it.
  const about = {
    orderId: order.id,
    orderJsonVO: {
      origin: order.points || order.atCashPrice ? 2 : 1,
      goodBrandsId: id,
      brandsName: name,
      brandsLogo: logo,
      thumPic: firstGood(world, order)?.picture,
    },
  } satisfies Partial<ClassMessage>
  tell(world, { id: order.buyerId }, LOGISTICS, kind, { ...what, about })
}

/**
 * An order without a parcel gets the same sentence without company and number.
 */
const shipped = (world: World, order: Order) => ({
  title: '订单已发货',
  content: `您购买的${goodsText(world, order)}已发货${order.parcel ? `，${order.parcel.company} ${order.parcel.number}` : ''}`,
})
const received = (world: World, order: Order) => ({
  title: '订单已签收',
  content: `您购买的${goodsText(world, order)}已签收，感谢您的信任`,
})

// No time is passed here, so tell announces the message and it is pushed as well as stored. The
// seeds below pass one and stay silent.
orderShipped.on('messages', (world, order) => tellOfOrder(world, order, NEWS.shipped, shipped(world, order)))
orderCompleted.on('messages', (world, order) => tellOfOrder(world, order, NEWS.received, received(world, order)))

paidBack.on('messages', (world, { order, paid }) =>
  tellOfOrder(world, order, NEWS.refunded, { title: '退款成功', content: `订单 ${order.id} 的${paid}已原路退回` }),
)

/**
 * Shared by the live message and the seed, so both read the same.
 */
const topUp = (amount: number) => ({
  title: '储值充值成功',
  content: `您已成功充值 ¥${yuan(amount)}，可在储值明细中查看。`,
})
toppedUp.on('messages', (world, { user, amount }) => tell(world, user, ASSETS, NEWS.storedValueCame, topUp(amount)))

// Rebuilds the news that past orders and top-ups would have left. Refunds are not rebuilt.
centreMessages.alsoSeed('orders', (_, world) => {
  for (const order of allOrders(world)) {
    // The dispatch is taken to be told six hours after the order's last update, and is skipped if
    // that still lies ahead.
    const at = order.updatedAt + 6 * HOUR
    if (!order.parcel || at > world.now()) continue
    const read = at < world.now() - 5 * DAY
    tellOfOrder(world, order, NEWS.shipped, { ...shipped(world, order), at, read })
    // Requiring read keeps the receipt out of the future: the dispatch is then over 5 days old, so
    // a receipt 2 days later is still over 3 days old.
    if (order.status === MALL_ORDER.completed && read)
      tellOfOrder(world, order, NEWS.received, { ...received(world, order), at: at + 2 * DAY, read })
  }
  // Only balance entries of type 1 that are more than a day old count, and their messages start
  // read.
  for (const { userId, account, type, amount, at } of allEntries(world))
    if (account === 'balance' && type === 1 && at < world.now() - DAY)
      tell(world, { id: userId }, ASSETS, NEWS.storedValueCame, { ...topUp(amount), at, read: true })
})

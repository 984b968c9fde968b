// The mall's orders as a store's staff see them.
import { DELIVERY, MALL_ORDER, SENDING } from '@/api/orders'
import { PAID_BY } from '@/api/payment'
import { CAME_BY } from '@/api/storeCustomers'
import { physicalOrderPage } from '@/api/storeOrders'
import { allUsers, person, personId, USER } from '../account/users'
import { answer } from '../answer'
import { allGoods } from '../goods/goods'
import { listed } from '../order/answers'
import { allOrders, isPointsOrder } from '../order/orders'
import { makeOrders, type Past } from '../order/seed'
import { paged } from '../paged'
import { makeCustomer, ownCustomer, storeCustomers } from '../storeCustomers/customers'
import { DAY, HOUR, MINUTE } from '../units'

// The answer goes by the id that `ownCustomer` returns, not by the `userId` in the request.
// Deleted orders, farm orders and points orders are left out.
answer(physicalOrderPage, ({ userId, status, page, limit }, world) => {
  const { id } = ownCustomer(world, userId)
  // A `status` of -1 stands for every status, since -1 is in the list that each order is checked
  // against. `Number` lets the status arrive as text: '-1' matches all orders just as -1 does.
  const found = allOrders(world).filter(
    (order) =>
      order.buyerId === id &&
      !order.deleted &&
      !order.farm &&
      !isPointsOrder(order) &&
      [-1, order.status].includes(Number(status)),
  )
  return paged(
    found.map((order) => listed(world, order)),
    page,
    limit,
  )
})

const BUYER = 1401
/**
 * The buyer is left out of the rows because the seed below adds the same one to each of them.
 */
const past: Omit<Past, 'buyer'>[] = [
  { ago: 4 * MINUTE, goods: [[511, 2]], status: MALL_ORDER.unpaid },
  {
    ago: 6 * HOUR,
    goods: [
      [516, 1],
      [517, 2],
    ],
    status: MALL_ORDER.paid,
    subStatus: SENDING.held,
    deliveryWay: DELIVERY.onDemand,
    paidBy: PAID_BY.wechat,
  },
  { ago: 3 * DAY, goods: [[528, 1]], status: MALL_ORDER.shipped, paidBy: PAID_BY.wechat },
  { ago: 15 * DAY, goods: [[513, 2]], status: MALL_ORDER.completed, paidBy: PAID_BY.alipay },
  { ago: 21 * DAY, goods: [[510, 1]], status: MALL_ORDER.cancelled },
]

allUsers.alsoSeed('mall orders of a store', (users) => users.push(person(BUYER)))
// 21 days is the age of the oldest order in `past`, so change the two together.
storeCustomers.alsoSeed('mall orders of a store', (_, world) =>
  makeCustomer(world, 3001, personId(BUYER), CAME_BY.purchase, world.now() - 21 * DAY),
)
// Numbers are drawn by kind, with 7401 passed for orders and 74001 for any other kind, so the two
// kinds use differently named counters.
allOrders.alsoSeed('store 3001', (orders, world) => {
  const { id, realName: name, phone: mobile } = person(BUYER)
  const receiver = {
    name,
    mobile,
    province: '浙江省',
    city: '杭州市',
    area: '滨江区',
    address: '江汉路 1515 号 2 幢 601',
    postcode: '',
  }
  const numbered = (kind: string) => world.next(`${kind} of a store`, kind === 'order' ? 7401 : 74001)
  const made = makeOrders(
    world.now(),
    allGoods(world),
    [],
    numbered,
    past.map((one) => ({ ...one, buyer: id, proxyUserId: USER.staff })),
  )
  // Receiver and store are laid over what `makeOrders` returns. The orders share one `receiver`
  // object, so changing it in place through one order changes it for the others too.
  orders.push(...made.map((order) => ({ ...order, receiver, storeId: 3001 })))
  // The new orders are pushed behind those already in the list, so the whole list is sorted again,
  // newest first.
  orders.sort((a, b) => b.createdAt - a.createdAt)
})

// Orders for a customer. Prices, limits and coupons are the buyer's; the buyer's own cart stays as it is.
import { UPGRADE } from '@/api/goods'
import { ORDER_TYPE } from '@/api/orders'
import * as submits from '@/api/orderSubmit'
import type { OrderDraft } from '@/api/orderSubmit'
import * as api from '@/api/proxyOrder'
import { CAME_BY } from '@/api/storeCustomers'
import { COUNTER_ORDER } from '@/api/storeOrders'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { wantedFrom } from '../cart/wanted'
import { counterOrderCompleted, counterOrders, placeCounterOrder } from '../counter/orders'
import { usable, worth } from '../coupon/rules'
import { otherPurchases, priceFor, type Wanted } from '../goods/prices'
import { becomeVip, upgradeFlag, upgradeOffers } from '../goods/upgrades'
import { allOrders, orderPaid } from '../order/orders'
import { moneyFor } from '../order/parcels'
import { hindrances } from '../order/steps'
import { list, plainRemark, submit, vouchersOf } from '../order/submitAnswers'
import { madeOnce } from '../repeats'
import { makeCustomer } from '../storeCustomers/customers'
import { placeForCustomer } from '../storeShop/orderAnswers'
import { cents, yuan } from '../units'
import type { World } from '../world'
import { buyerOf, valetCart } from './carts'
import { isAgentOf, isDefaultBuyer } from './rights'

/**
 * Places one order from the buyer and lines that forCustomer has already worked out. A refusal
 * thrown here leaves the cart as it was, because the cart is trimmed only afterwards.
 */
type Place = (buyer: User, wanted: Wanted[]) => { id: string; status: number }

/** Places it once, and takes its lines out of the cart that was filled for it. */
function forCustomer(world: World, draft: OrderDraft, place: Place) {
  const { buyerId, storeId, useFCardGoodsListJson, setMealId } = draft.orders
  const wanted = wantedFrom(world, list(draft.orderGoods))
  // The buyer is settled from the goods as well as the id and the store, so the lines have to be
  // resolved first.
  const buyer = buyerOf(
    world,
    buyerId,
    storeId,
    wanted.map(({ good }) => good),
  )
  if (useFCardGoodsListJson) refuse('代客下单不能使用筑基卡')
  // Placing runs inside madeOnce with the draft, so the same request sent twice leads to one
  // order. Whatever an order changes besides itself, such as marking a voucher, belongs inside the
  // callback.
  const id = madeOnce(world, draft, () => place(buyer, wanted))
  const cart = valetCart(world, buyer, { storeId })
  // An order for a set meal leaves the cart alone. Otherwise each line whose SKU was ordered goes
  // whole: with three of A and one of B in the cart, an order for one A leaves just B. The array
  // is refilled in place, because a new array would not change the cart that valetCart handed out.
  if (!setMealId)
    cart.splice(0, cart.length, ...cart.filter(({ skuCode }) => !wanted.some(({ sku }) => sku.code === skuCode)))
  return id
}

const ofMall = (kind: 'goods' | 'promotion' | 'meal') => (draft: OrderDraft, world: World) =>
  forCustomer(world, draft, (buyer) => {
    if (isDefaultBuyer(buyer)) refuse('请先选择客户')
    if (!draft.orders.storeId && !isAgentOf(world, buyer)) refuse('该用户不是您的客户')
    // The order is submitted as the buyer, so that the buyer's prices and coupons apply, while the
    // id of the user who acts is passed on separately.
    const id = submit(world.as(buyer.id), draft, kind, world.user.id, true)
    // submit gives only an id, but Place owes the order itself.
    return allOrders(world).find((order) => order.id === id)!
  })
answer(api.ordeProxyrSubmit, ofMall('goods'))
for (const call of [submits.proxyoneBuySubmitNew, submits.proxyoneBuySubmitByStore]) answer(call, ofMall('promotion'))
answer(submits.comboOrdeProxyrSubmit, ofMall('meal'))
// This listens to paid orders of every origin, not just those placed here. One without a store
// makes nobody a customer.
orderPaid.on('store customers', (world, { storeId, buyerId }) => {
  if (storeId) makeCustomer(world, storeId, buyerId, CAME_BY.purchase)
})

const atCounter = (draft: OrderDraft, world: World) =>
  forCustomer(world, draft, (buyer, wanted) => {
    const { storeId, totalMoney, remark = '' } = draft.orders
    if (wanted.some(({ good }) => !good.storeId)) refuse('该门店没有此商品')
    // Only the first hindrance is told, by its first tip.
    const [problem] = hindrances(world, buyer, wanted)
    if (problem) refuse(problem.tipList[0]!)
    const ids = vouchersOf(world.as(buyer.id), draft.orders)
    if (ids.length > 1) refuse('每个品牌只能使用一张优惠券')
    const held = ids.length
      ? (usable(world, buyer).find(({ voucher }) => voucher.id === ids[0]) ?? refuse('优惠券不可用，请重新选择'))
      : undefined
    // A voucher worth 0 on these lines is refused rather than accepted without effect.
    const discount = held ? worth(buyer, held.rule, wanted) || refuse('未达到优惠券的使用条件') : 0
    // Each line is priced for the buyer, and a discount above the sum gives 0, never a negative
    // total. The comparison is in cents: where the buyer's total is 1393, a submitted 13.93 passes
    // and 19.90 is refused.
    const total = Math.max(0, moneyFor(wanted, ({ good, sku }) => priceFor(buyer, good, sku)) - discount)
    if (total !== cents(totalMoney)) {
      world.complain(`A counter order of ${yuan(total)} was submitted with ${totalMoney}`)
      refuse('订单金额有变化，请重新确认订单')
    }
    const lines = wanted.map(({ sku, count }) => ({ skuCode: sku.code, count }))
    const order = placeCounterOrder(world, {
      storeId: Number(storeId),
      buyer,
      lines,
      discount,
      remark: plainRemark(remark),
    })
    // The voucher is tied to the order only once the order exists, so a refusal further up leaves
    // it unused.
    if (held) held.voucher.orderId = order.id
    return order
  })

answer(api.ordeProxyrSubmitByStore, (draft, world) =>
  (draft.orders.type === ORDER_TYPE.counter ? atCounter : ofMall('goods'))(draft, world),
)
answer(api.haldenOrdeProxyrSubmitByStore, (draft, world) => placeForCustomer(world, draft))

/**
 * Counter orders in these states count as earlier purchases. Those in another state take up
 * nothing of a buyer's limit.
 */
const STANDING: number[] = [COUNTER_ORDER.unpaid, COUNTER_ORDER.done, COUNTER_ORDER.toMakeUp]
otherPurchases.set('counter', (world) => counterOrders(world).filter(({ status }) => STANDING.includes(status)))

// All that a store sells counts for the upgrade offer.
counterOrderCompleted.on('upgrades', (world, order) => {
  // The buyer may be undefined. An order below the first offer's threshold returns before either
  // field is written. The flag is read before becomeVip, so the order records what the buyer was
  // entitled to when it was completed.
  const buyer = world.userById(order.buyerId)
  if (order.total < upgradeOffers[0]!.from) return
  if (upgradeFlag(buyer) === UPGRADE.mayRenew) order.renewedAt = world.now()
  order.upgraded = upgradeFlag(buyer) === UPGRADE.may
  if (order.upgraded) becomeVip(world, buyer!, '')
})

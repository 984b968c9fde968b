// Money for an order: stored value at once, everything else through a provider.
import { MALL_ORDER } from '@/api/orders'
import { BALANCE, PAID_BY, PAY_FOR, PAY_WAY } from '@/api/payment'
import { allOrders, type Order } from '../order/orders'
import { settleOrder } from '../order/steps'
import { refuse } from '../refusal'
import { records, register } from '../subject'
import { cents, yuan } from '../units'
import { book, toppedUp } from '../wallet/ledger'
import type { World } from '../world'
import { entryOf } from './bills'

/** What was started with a provider and waits for its word. */
export interface Payment {
  kind: number
  orderId: string
  way: number
  amount: number
  userId: string
  inParts?: boolean
}

/** What can be paid, by business kind. Each area of the shop adds its own. `due` refuses what can't be paid now. */
export interface Payable {
  /** Refuses a user who may not pay it. Whoever pays by a friend's link or a store's code isn't asked. */
  admit?(world: World, orderId: string): unknown
  /** No login is needed to pay it by a provider. */
  guests?: true
  /** The only ways in which it is paid. */
  ways?: number[]
  due(world: World, orderId: string, offered: number, inParts?: boolean): number
  settle(world: World, payment: Payment): void
}
const payables = new Map<number, Payable>()
export const payable = (kind: number, rules: Payable) => register(payables, kind, rules, 'payable')

/** Payments that a provider has in hand, by ticket. */
export const openPayments = records('payments', () => new Map<string, Payment>())

payable(PAY_FOR.mallOrder, {
  due(world, orderId) {
    const order = find(world, orderId)
    if (order.status === MALL_ORDER.cancelled) refuse('订单已取消')
    if (order.status !== MALL_ORDER.unpaid) {
      world.complain(`Order ${orderId} was to be paid again`)
      refuse('订单已支付，请勿重复支付')
    }
    return order.total
  },
  settle: (world, { orderId, way, userId }) => settleOrder(world, find(world, orderId), way, userId),
})
// Stored value is topped up by any amount from 1.00 on; there is no order.
payable(PAY_FOR.topUp, {
  due: (_world, _orderId, offered) => (offered >= 100 ? offered : refuse('充值最低1元')),
  settle(world, { userId, amount }) {
    const user = world.userById(userId)!
    book(world, user, 'balance', amount, BALANCE.topUp)
    toppedUp(world, { user, amount })
  },
})
/** The orders whose money has come, of every kind. */
export const paidOrders = records('paidOrders', () => new Set<string>())
function received(world: World, payment: Payment) {
  payables.get(payment.kind)!.settle(world, payment)
  paidOrders(world).add(payment.orderId)
}
const find = (world: World, id: string): Order =>
  allOrders(world).find((order) => order.id === id) ?? refuse('订单不存在')

interface Asked {
  kind: number
  way: number
  amount: string
  orderId: string
  payPwd: string
  /** Less than the whole is taken, too. */
  inParts?: boolean
  /** Somebody else's order: whoever pays by a provider needn't be logged in. */
  forFriend?: boolean
}

export function pay(world: World, { kind, way, amount, orderId, payPwd, inParts, forFriend }: Asked) {
  const rules = payables.get(kind) ?? refuse('暂不支持该业务的支付')
  if (rules.ways && !rules.ways.includes(way)) refuse('暂不支持该支付方式')
  if (!forFriend || way === PAY_WAY.storedValue) rules.admit?.(world, orderId)
  const due = rules.due(world, orderId, cents(amount), inParts)
  if (cents(amount) !== due) {
    world.complain(`${amount} was to be paid for ${yuan(due)}`)
    refuse('支付金额与订单金额不符')
  }
  const payer = (forFriend || rules.guests) && way !== PAY_WAY.storedValue ? world.visitor : world.user
  const payment: Payment = {
    kind,
    orderId,
    way: way === PAY_WAY.storedValue ? PAID_BY.storedValue : way,
    amount: due,
    userId: payer?.id ?? '',
    inParts,
  }
  if (way === PAY_WAY.storedValue) {
    const { user } = world
    if (!user.payPassword) refuse('未设置支付密码')
    if (payPwd !== user.payPassword) refuse('支付密码错误')
    if (user.balance < due) refuse('储值余额不足')
    book(world, user, 'balance', -due, entryOf(kind), orderId)
    received(world, payment)
    return null
  }
  const ticket = `${world.name}~${crypto.randomUUID()}`
  openPayments(world).set(ticket, payment)
  return ticket
}

/** The provider says that the money has come. */
export function settle(world: World, payment: Payment) {
  const rules = payables.get(payment.kind)!
  // The price may have been changed while the provider had the payment in hand.
  if (rules.due(world, payment.orderId, payment.amount, payment.inParts) !== payment.amount)
    refuse('订单金额已变更，请重新支付')
  received(world, payment)
}

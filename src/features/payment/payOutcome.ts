// What became of a payment that was sent and never answered. Nobody pays again before that is known, unless he says so.
import { CARD_ORDER, getCardOrderDetail } from '@/api/cardOrders'
import { getShareOrderInfo, MALL_ORDER } from '@/api/orders'
import { getMultipartPayRecords, PAY_FOR, PAID_BY, proposalPaymentResults, wapPaymentResults } from '@/api/payment'
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { inBackground, type Failure } from '@/common/request'
import { addOrderCounts, reduceOrderCounts } from '@/features/order/order'
import { readOrder } from '@/features/order/readOrder'
import { pageValue } from '@/platform/pages'
import { readAgain } from '@/platform/work'
import { cacheItem, configEntry, updateCache } from '@/session/common'
import { saved } from '@/session/saved'
import { hasLogin } from '@/session/user'
import { isOfPoints } from './payRoutes'
import type { PaymentQuery } from './payWays'

type PaidState = 'unpaid' | 'paid' | 'closed'

/** A state that isn't known is never "paid". */
const among = (status: number, closed: number[]): PaidState =>
  closed.includes(status) ? 'closed' : status > 0 ? 'paid' : 'unpaid'
export const mallOrderState = (status: number) =>
  among(status, [MALL_ORDER.closed, MALL_ORDER.cancelled, MALL_ORDER.refunded])

/** Until when an unpaid order can be paid; 0 before the settings have come. */
export function payUntil(createTime: string) {
  const period = Number(cacheItem.value.ordersAutoCancelTime?.value ?? configEntry('ordersAutoCancelTime')?.value)
  return period ? timeStamp(createTime) + period : 0
}

/** The server has said no, as against no answer at all. */
export const isRefusal = ({ status }: Pick<Failure, 'status'>) => status >= 200 && status < 500

const unlessRefused =
  <T>(empty: T) =>
  (failure: Failure) =>
    isRefusal(failure) ? empty : Promise.reject(failure)
const partsOf = async (orderId: string) =>
  (await getMultipartPayRecords({ orderId }).catch(unlessRefused(undefined)))?.data
/** What is still due of an order that is paid in parts; nothing while the server knows of no parts. */
export const leftToPay = async (orderId: string) => (await partsOf(orderId))?.multipartPayment?.amount || undefined

/**
 * Where others pay under the same number, this payment is known by what came after it was begun: the parts of an order,
 * and foundation cards, which are paid by the number of their offer.
 */
interface Own {
  /** So many payments had come before. */
  after: number
  amount: string
  /** By stored value: what came by another way isn't this one. */
  stored: boolean
}
/** Whether others may pay under the same number, so that what has come needn't be this payment. */
export const isShared = ({ payBusinessType, TimesPay }: PaymentQuery) =>
  !!TimesPay || Number(payBusinessType) === PAY_FOR.foundationCard
/** What has come under the payment's number. */
async function cameSoFar({
  orderId,
  payMoney,
  TimesPay,
}: PaymentQuery): Promise<{ amount: string; payType?: number }[]> {
  if (!TimesPay) return wapPaymentResults({ orderId }).then(() => [{ amount: payMoney }], unlessRefused([]))
  return (await partsOf(orderId))?.multipartPaymentRecords ?? []
}
/** To be asked before a payment is begun. Nothing where its number is its own. */
export const ownMark = async (query: PaymentQuery, amount: string, stored: boolean): Promise<Own | undefined> =>
  isShared(query) ? { after: (await cameSoFar(query)).length, amount, stored } : undefined
const isOwn =
  (own: Own) =>
  ({ amount, payType }: { amount: string; payType?: number }) =>
    Number(amount) === Number(own.amount) &&
    (typeof payType !== 'number' || (payType === PAID_BY.storedValue) === own.stored)

/** Nothing when there is no answer, or when nobody can know. */
async function ask(query: PaymentQuery, own?: Own): Promise<PaidState | undefined> {
  const { payBusinessType, orderId, forFriend } = query
  if (forFriend) return mallOrderState((await getShareOrderInfo({ orderId, userId: forFriend })).data.status)
  const kind = Number(payBusinessType)
  if (kind === PAY_FOR.mallOrder) return mallOrderState((await readOrder(orderId, isOfPoints(query))).status)
  if (isShared(query)) {
    if (!own) return
    const since = (await cameSoFar(query)).slice(own.after)
    return since.some(isOwn(own)) ? 'paid' : 'unpaid'
  }
  if (kind === PAY_FOR.card || kind === PAY_FOR.renewal)
    return among((await getCardOrderDetail({ orderId })).data.status, [
      CARD_ORDER.timedOut,
      CARD_ORDER.refunded,
      CARD_ORDER.cancelled,
    ])
  const result = kind === PAY_FOR.proposal ? proposalPaymentResults : wapPaymentResults
  return result({ orderId }).then(
    () => 'paid',
    (failure: Failure) => (isRefusal(failure) ? 'unpaid' : undefined),
  )
}

/** How long the server may not have heard yet of what the provider has told the phone. */
const HEARD = 10 * 60_000
/** How long he may be at the provider's, where he may have to log in first, or to bind a card. */
export const AWAY = 30 * 60_000
interface Open {
  order: string
  /** Until then it may still come. */
  until: number
  /**
   * `sent`; the provider has `taken` the money, and until the server knows it too, the order isn't paid again; or his word got
   * `lost`, and it isn't paid again unasked.
   */
  how: 'sent' | 'taken' | 'lost'
  own?: Own
  /** The one that was `lost` when he paid again: should this one come to nothing, it counts once more. */
  former?: Open
}
/** One payment of each order, until it's known what came of it. */
const open = saved<Open[]>('openPayments', [], {
  version: 1,
  upgrade: (old: { taken?: boolean; lost?: boolean }[]) =>
    old.map((one) => ({ ...one, how: one.taken ? 'taken' : one.lost ? 'lost' : 'sent' })),
})
/** A visit that is booked by the hour in a clinic is paid as the clinic's, and from its own page as a store's. */
const name = ({ payBusinessType, orderId }: Pick<PaymentQuery, 'payBusinessType' | 'orderId'>) =>
  `${Number(payBusinessType) === PAY_FOR.clinicVisit ? PAY_FOR.storeVisit : payBusinessType}/${orderId}`
const known = (query: Parameters<typeof name>[0]) =>
  open.value.find(({ order, how, until }) => order === name(query) && (how !== 'taken' || until > Date.now()))

/** `isOver`: so is the order. Else only this payment has come to nothing. */
export function closePayment(query: PaymentQuery, isOver = true) {
  const former = isOver ? undefined : known(query)?.former
  open.value = [...open.value.filter(({ order }) => order !== name(query)), ...(former ? [former] : [])]
}
/** What is known of a payment that has begun, and may come for as long as `patience`. `own` tells it from others under the same number. */
export function note(
  query: PaymentQuery,
  how: Open['how'],
  own: Own | undefined = known(query)?.own,
  patience = HEARD,
) {
  const former = known(query)?.former
  closePayment(query)
  const one = { order: name(query), until: Date.now() + patience, how, own, former }
  open.value = [...open.value.slice(-9), one]
}
/** The payment of which nobody has heard yet, while its money may still come. */
export const awaited = (query: PaymentQuery) =>
  open.value.find(({ order, how, until }) => order === name(query) && how !== 'taken' && until > Date.now())
/** Whether it's to be paid although the provider may have taken the money before. */
export async function paysAgain(query: PaymentQuery) {
  const payment = awaited(query)
  if (!payment) return true
  const { confirm } = await msg.showModal({
    content: '上一次的支付还没有结果，再次支付可能会重复扣款。',
    confirmText: '仍要支付',
    cancelText: '暂不支付',
    wanted: 'cancel',
  })
  if (!confirm) return false
  // It may have come while he was reading.
  const hasCome = hasLogin.value && (await stateBefore(query, payment.own)) === 'paid'
  if (hasCome) {
    // It stays open: the page reads again, and leads on as after any payment of his own.
    msg.toast('上一次的支付已经成功', 3000)
    readAgain()
    return false
  }
  // The next page on the way doesn't ask him again.
  const former = { ...payment, former: undefined }
  open.value = open.value.map((one) =>
    one === payment ? { order: one.order, until: Date.now(), how: 'sent', former } : one,
  )
  return true
}
/** He pays another order instead: there he's asked about what isn't known yet of this one. */
export const payInstead = (kind: number, orderId: Id, other: Id) =>
  void (open.value = open.value.map((one) =>
    one.order === `${kind}/${orderId}` ? { ...(one.former ?? one), order: `${kind}/${other}` } : one,
  ))
/** Whether it was paid on this phone a moment ago, though its order may not say so yet. */
export const isTaken = (kind: number, orderId?: Id) =>
  known({ payBusinessType: String(kind), orderId: String(orderId) })?.how === 'taken'

/** How long the server may be at work after its answer got lost or the user came back. */
export const SETTLING = 3000
export const FINDING_OUT = '正在确认支付结果...'
export const AMOUNT_CHANGED = '应付金额有变化，请核对后再支付'
export const UNKNOWN = '支付结果请以订单为准'
export const CLOSED = '订单已关闭，如需购买请重新下单'
/** Said where nobody knows who has paid: it may have been a friend, a colleague, or the customer at the store's code. */
export const PAID = '订单已付款'
const PAUSE = 1200
/** So long he waits to hear what came of it. */
const ASKING = 12_000

/** How an order stands before anything is paid for it here; nothing where it can't be known, or not soon. */
export const stateBefore = (query: PaymentQuery, own?: Own) =>
  Promise.race([
    inBackground(() => ask(query, own)).catch(() => undefined),
    new Promise<undefined>((done) => setTimeout(done, 4000)),
  ])

/**
 * How the payment stands that is open, which closes it once that's known. Nothing when none is open, or nobody knows. What was
 * `sent` is asked about for some seconds, until it can't come any more; what got `lost` once, since it was asked about before; and
 * what the provider has `taken` counts as paid. `justPaid`: the server may need a moment to hear of it.
 */
export async function outcome(query: PaymentQuery, justPaid = false): Promise<PaidState | undefined> {
  const payment = known(query)
  if (!payment) return
  const end = Date.now() + (justPaid ? SETTLING : payment.how === 'sent' ? ASKING : 0)
  for (;;) {
    const state = await ask(query, payment.own).catch(() => undefined)
    if (state === 'paid' || state === 'closed' || Date.now() >= payment.until) {
      // Of a part that has come the one before may still be on its way.
      if (known(query) === payment) closePayment(query, state === 'closed' || (state === 'paid' && !query.TimesPay))
      // Whoever comes to pay the next part sees there what has come.
      return payment.how === 'lost' && query.TimesPay && !justPaid ? undefined : state
    }
    if (Date.now() >= end) {
      if (payment.how === 'taken') return 'paid'
      // The server may still be at it: until that can't be, nothing is paid again unasked.
      if (payment.how === 'sent')
        open.value = open.value.map((one) => (one === payment ? { ...one, how: 'lost' } : one))
      return justPaid ? state : undefined
    }
    await new Promise((done) => setTimeout(done, PAUSE))
  }
}
/** The money has gone: what was counted before doesn't hold any more. */
export function paymentDone({ payBusinessType }: Pick<PaymentQuery, 'payBusinessType'>) {
  updateCache({ key: 'userFinanceValidityPeriod', value: 0 })
  if (Number(payBusinessType) !== PAY_FOR.mallOrder) return
  void reduceOrderCounts({ waitPay: 1 })
  void addOrderCounts({ waitSent: 1 })
}
export const isUnsettled = (query: PaymentQuery) => !!known(query)
/** He's back from the provider's page: however long he was there, the money may come from now on. */
export const waitOn = (query: PaymentQuery) => known(query)?.how === 'lost' && note(query, 'lost')
/** Said by the page that leads to a provider's, to the one that opened it: he is back, and has gone there or not. */
export const neverOpened = pageValue<boolean | undefined>('neverOpened', undefined)

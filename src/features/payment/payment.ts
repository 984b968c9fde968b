// A cashier's payment: one order, paid once, and one way out. As it goes:
//
//   readBill()    what is owed, and who takes the money
//   mayPay()      at the tap: whether it's still due, and at this price
//   pay()         by one of the ways in payWays.ts. Noted is what was `sent`; that the provider has `taken` the money; or that his
//                 word got `lost`, after which nobody pays again unasked
//     findOut()   what came of it, where nobody has said so: payOutcome.ts asks the server
//   finish()      leads on, by payRoutes.ts: to the page that says "paid", or to the order
import { shallowReactive } from 'vue'
import { storeOrderDetail } from '@/api/appointments'
import {
  financePayForAnotherApi,
  financePaymentApi,
  PAY_FOR,
  validatePayPwd,
  type Payment as Sent,
} from '@/api/payment'
import { storeCateringDetails } from '@/api/storeOrders'
import { money } from '@/common/money'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { bear, inBackground, isFailure } from '@/common/request'
import { amountDue } from '@/features/cart/checkout/cashier'
import type { KnownOrder } from '@/features/order/orderDetail'
import { readOrder } from '@/features/order/readOrder'
import { getNetworkType } from '@/platform/network'
import { asOwnWork, currentPages, keepQuery, nav, readBelow, usePage } from '@/platform/pages'
import { WAIT } from '@/platform/started'
import { initCompany, notBegun } from './payChannels'
import { payList } from './payCodes'
import {
  AMOUNT_CHANGED,
  AWAY,
  CLOSED,
  closePayment,
  FINDING_OUT,
  isUnsettled,
  isRefusal,
  isShared,
  isTaken,
  leftToPay,
  mallOrderState,
  neverOpened,
  note,
  outcome,
  ownMark,
  PAID,
  paymentDone,
  paysAgain,
  SETTLING,
  stateBefore,
  UNKNOWN,
} from './payOutcome'
import { isOfPoints, payRoute } from './payRoutes'
import { payBy, UNHEARD, type PayArguments, type PaymentQuery } from './payWays'

/** What an order costs by now: the store's staff lower its price until it's paid, and of a card others may have paid a part. */
const priceOf: Record<number, (orderId: string) => Promise<string | undefined>> = {
  [PAY_FOR.storeGoods]: async (orderId) => (await storeCateringDetails({ orderId })).data.totalMoney,
  [PAY_FOR.storeVisit]: async (id) => (await storeOrderDetail({ id })).data.payMoney,
  [PAY_FOR.card]: leftToPay,
  [PAY_FOR.renewal]: leftToPay,
}
const NOT_PAID = '暂未收到付款，可以在订单中查看'
/** These have no order to look at. */
export const NO_ORDER: number[] = [PAY_FOR.donation, PAY_FOR.foundationCard]
export const NOT_GIVEN = '还没有收到付款，请稍后再试'

export class Payment {
  /**
   * `paying`: from the tap until the money has gone, or surely won't. `elsewhere`: in another app or on a web page; when this
   * page shows again, it has to find out what came of it. `done`: the way has led on.
   */
  step: 'choosing' | 'paying' | 'elsewhere' | 'done' = 'choosing'
  readonly query: PaymentQuery
  goodsPayCompany: number | '' = ''
  /** The order as the server has it, where a mall order is paid. */
  order?: KnownOrder
  /** Why it came to nothing: said on the page that follows. */
  why = ''
  /** The way that was taken, by `PAY_WAY`. */
  protected payWay: number | '' = ''
  /** A part was paid, and something is still due. */
  private rest = false
  /** How long the server may be at work on what was sent and got no answer; 0 while nothing has been sent. */
  private patience = 0
  /** How this payment is told from others under the same number. */
  protected own: Awaited<ReturnType<typeof ownMark>>
  /** Said where nobody knows what came of it. */
  protected readonly unheard: string = UNKNOWN
  /** Set by the page that leads to a provider's. */
  private readonly unopened: { value: boolean | undefined }

  constructor(
    query: PaymentQuery,
    protected readonly page = usePage(),
  ) {
    this.query = shallowReactive(query)
    this.unopened = neverOpened.use(page)
    // The phone has thrown this page away meanwhile. That he has gone there, `isBack()` tells.
    if (this.unopened.value) this.chooseAgain()
    // Of a part that has come the cashier itself tells what is left.
    else if (query.TimesPay) this.unopened.value = undefined
  }

  get kind() {
    return Number(this.query.payBusinessType)
  }

  private isDone() {
    return this.step === 'done'
  }

  // What is owed

  /** Rejects when the order can't be read. */
  async readBill() {
    const { orderId, paySource } = this.query
    if (this.kind === PAY_FOR.mallOrder) this.order = await readOrder(orderId, isOfPoints(this.query))
    // The list that led here may not have known it.
    this.query.payMoney ||= this.order ? amountDue(this.order) : ''
    this.goodsPayCompany = initCompany(paySource, this.order)
  }

  /**
   * False when there's nothing left to pay: the user is led on. Asks about a payment that was under way when the app was
   * closed. What was paid without one isn't told as the user's own.
   */
  async checkDue(state = this.order && mallOrderState(this.order.status)) {
    // A payment that runs leads on by itself.
    if (this.step !== 'choosing') return !this.isDone()
    const wasOpen = isUnsettled(this.query)
    // Only the server's own word ends it: what the provider has `taken` may not have reached the order yet.
    if (state === 'paid' || state === 'closed') closePayment(this.query)
    else if (wasOpen) state = await this.stateNow()
    if (this.query.TimesPay && !isTaken(this.kind, this.query.orderId) && !(await this.readRest())) state = 'paid'
    if (state === 'paid' || state === 'closed') {
      const isOwn = state === 'paid' && wasOpen
      this.why = state === 'paid' ? PAID : CLOSED
      await this.finish(isOwn)
    }
    return !this.isDone()
  }

  /** Whether something is still due. The opener's amount may be older than the last part. */
  private async readRest() {
    const amount = await leftToPay(this.query.orderId)
    if (this.step !== 'choosing') return true
    if (amount != null) {
      this.query.amount = String(amount)
      keepQuery(this.page, { amount: this.query.amount })
    }
    this.rest = amount == null || Number(amount) > 0
    return this.rest
  }

  // The tap

  /** Whether it's to be paid like this: still due, at the price that he has seen, with the right password, and not paid already. */
  async mayPay(payPwd?: string) {
    // All is asked side by side.
    const [state, price] = await Promise.all([
      stateBefore(this.query),
      this.readPrice(),
      payPwd === undefined || validatePayPwd({ pwd: payPwd }),
    ])
    return (await this.checkDue(state)) && this.amountStands(price) && paysAgain(this.query)
  }

  /** What it costs by now; nothing where that can't change. What's left bounds a part, and is read with `checkDue()`. */
  readPrice = async () =>
    this.query.TimesPay ? undefined : inBackground(async () => priceOf[this.kind]?.(this.query.orderId)).catch(bear)

  /** False when the price has been changed since the cashier was opened: the user sees the new one before he pays. */
  amountStands(now: string | void) {
    const { payMoney } = this.query
    if (!now || !Number(now) || Number(now) === Number(payMoney)) return true
    this.query.payMoney = money(now)
    keepQuery(this.page, { payMoney: this.query.payMoney })
    msg.toast(AMOUNT_CHANGED)
    return false
  }

  // The payment

  /** Pays and leads on. Rejects when nothing was begun: the user stays and can choose again. */
  async pay(args: PayArguments) {
    const paid = await this.run(args)
    if (paid !== undefined) await this.finish(paid)
  }

  /** Whether the money has gone; nothing when the user stays, or pays elsewhere and comes back. */
  async run(args: PayArguments): Promise<boolean | undefined> {
    if (this.step === 'paying' || this.isDone()) return
    const { keyName, customAmount = this.query.payMoney, isLastPart } = args
    this.step = 'paying'
    this.why = ''
    this.rest = isLastPart === false
    this.payWay = payList[keyName].payType
    this.patience = 0
    try {
      if ((await getNetworkType()) === 'none') throw notBegun('网络未连接，还没有付款。请检查网络后再试')
      if (keyName !== 'friendPay') msg.dataLoading('支付中...')
      this.own = await ownMark(this.query, customAmount, keyName === 'storeValue')
      const paid = await payBy[keyName](this, args)
      if (paid === false) {
        // A window that was closed may have taken the money all the same, or somebody else has paid meanwhile: it's asked once.
        note(this.query, 'sent', this.own, 0)
        if ((await this.stateNow()) === 'paid') this.why = this.query.TimesPay ? UNKNOWN : PAID
      } else if (paid && keyName === 'storeValue') {
        closePayment(this.query, !this.query.TimesPay)
        msg.hideLoading()
      } else if (paid) {
        // A provider may tell the phone before the server.
        note(this.query, this.rest ? 'lost' : 'taken', this.own)
        await this.stateNow(true)
      }
      return paid
    } catch (failure) {
      return await this.findOut(failure)
    } finally {
      if (this.step === 'paying') this.step = 'choosing'
    }
  }

  /** For the ways: asks the server to take the money, or to prepare what another app or page needs for it. */
  send({ customAmount = this.query.payMoney, keyName }: PayArguments, more: Partial<Sent> = {}) {
    const { payBusinessType, orderId, source, storePayWay, TimesPay, forFriend } = this.query
    const request = source === 'storemall' || forFriend ? financePayForAnotherApi : financePaymentApi
    this.patience = keyName === 'storeValue' ? WAIT : SETTLING
    // The phone may throw this page away while a wallet's window is open.
    if (keyName === 'storeValue') note(this.query, 'sent', this.own, this.patience)
    else note(this.query, 'lost', this.own)
    return request({
      payBusinessType,
      payWay: payList[keyName].payType,
      payMoney: customAmount,
      payType: 'app',
      orderId,
      mix: TimesPay ? 1 : undefined,
      isNotPayForAnother: storePayWay,
      ...more,
    })
  }
  /** For the ways: another app or page takes the money. */
  async leaveFor(open: () => Promise<unknown>) {
    msg.hideLoading()
    this.step = 'elsewhere'
    note(this.query, 'lost', this.own, AWAY)
    await open()
    return undefined
  }
  openWebPage(url: string) {
    return this.leaveFor(async () => {
      await nav.push(pageUrl('payment/web-pay', { url }))
      // He has gone back, or on, before it was there.
      if (currentPages().at(-1)?.route !== 'pages/payment/web-pay') this.chooseAgain()
    })
  }
  openPayPal(url: string) {
    return this.openWebPage(url)
  }

  /** Without an answer the server may still be at it. A refusal may mean that it's paid already, by whomever. */
  private async findOut(failure: unknown) {
    const { status, msg: why } = isFailure(failure) ? failure : { status: 0, msg: '' }
    // An expired login leads away by itself, and nothing was paid.
    if (status === 401 && this.patience) closePayment(this.query, false)
    if (!this.patience || status === 401) {
      msg.hideLoading()
      if (this.step === 'elsewhere') this.step = 'choosing'
      throw failure
    }
    if (failure instanceof Error) console.error(failure)
    const refused = isRefusal({ status })
    const isUnheard = failure === UNHEARD
    if (isUnheard) note(this.query, 'lost', this.own)
    // A server that answers with an error has done with it.
    else note(this.query, 'sent', this.own, refused ? 0 : status && status !== 504 ? SETTLING : this.patience)
    const state = await this.stateNow(isUnheard)
    if (refused) this.why = state === 'paid' && !isShared(this.query) ? PAID : why
    if (isUnheard && state === 'unpaid') this.why = this.unheard
    return state === 'paid' && !refused
  }

  /** Whoever never opened the provider's page has paid nothing there. */
  private chooseAgain() {
    this.unopened.value = undefined
    closePayment(this.query, false)
    this.step = 'choosing'
  }
  /** Whether he comes from the page that leads to the provider's, and has gone there. */
  private hasOpened() {
    const { value: isUnopened } = this.unopened
    this.unopened.value = undefined
    // Whoever has only gone forward to that page again may have paid there before.
    if (isUnopened && this.step === 'elsewhere') this.chooseAgain()
    return isUnopened === false
  }
  /** Whether he is back from another app or a web page, which took the money or didn't. */
  isBack() {
    // He may have gone forward again to a page that he had left before.
    if (this.hasOpened() && this.step === 'choosing') this.step = 'elsewhere'
    return this.step === 'elsewhere'
  }
  /** Whether it did. Meanwhile nothing else begins. */
  async lookBack() {
    this.step = 'done'
    note(this.query, 'lost', this.own)
    const paid = (await this.stateNow(true)) === 'paid'
    this.step = 'choosing'
    return paid
  }
  async comeBack() {
    await this.finish(await this.lookBack())
  }

  /** How the order stands whose payment is open, and why it isn't paid. */
  private async stateNow(justPaid?: boolean) {
    msg.dataLoading(FINDING_OUT)
    const state = await outcome(this.query, justPaid)
    msg.hideLoading()
    const notPaid = NO_ORDER.includes(this.kind) ? NOT_GIVEN : NOT_PAID
    this.why = !state ? this.unheard : state === 'closed' ? CLOSED : notPaid
    return state
  }

  // What follows

  /**
   * The only way out, once: to the page that says "paid", or to the order. `paid`: nothing where he leaves without paying, and
   * the server is asked about what he has tried before. `gaveUp`: he doesn't want to pay now.
   */
  async finish(paid?: boolean, { gaveUp = false } = {}) {
    if (this.isDone()) return
    this.step = 'done'
    paid ??= isUnsettled(this.query) && (await this.stateNow()) === 'paid'
    if (paid) paymentDone(this.query)
    const above = currentPages()
      .toReversed()
      .findIndex(({ id }) => id === this.page.id)
    // Below zero: the user has gone elsewhere in the meantime, where nothing else would tell him.
    if (above < 0 && paid) msg.toast('支付成功')
    if (above > 0) await nav.back(above)
    if (above >= 0) await this.leave(paid, gaveUp)
    if (!paid && this.why) msg.toast(this.why, 3000)
  }

  protected async leave(paid: boolean, _gaveUp: boolean): Promise<unknown> {
    const to = payRoute(this.query, paid, this.rest)
    const below = currentPages().at(-2)
    const asked = new URLSearchParams(to.split('?')[1])
    // It was paid from its own page, which brings itself up to date.
    const liesBelow =
      to.startsWith(`/${below?.route}?`) &&
      ['orderId', 'id'].some((key) => asked.has(key) && asked.get(key) === below!.query[key])
    // A booking has taken the place of its form.
    const from = this.page.inPlace ? undefined : below
    // A customer's health checks, in his file or in his order: neither the order nor what follows it is the user's own.
    if (this.kind === PAY_FOR.detection && from?.query.userId) {
      if (paid) await asOwnWork(readBelow().catch(bear))
      await nav.back()
      return paid && msg.toast('支付成功')
    }
    // In a customer's file not all visits are the stores'.
    const isOfFile =
      this.kind === PAY_FOR.storeVisit && from?.route === 'pages/stemCellsCloud/storeCustomerTeam/userDetails'
    return liesBelow || (isOfFile && !paid) ? nav.back() : nav.replace(to)
  }
}

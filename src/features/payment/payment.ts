// A cashier's payment: one order, paid once, and one way out.
import { storeOrderDetail } from '@/api/appointments'
import { PAY_FOR } from '@/api/payment'
import { storeCateringDetails } from '@/api/storeOrders'
import { money } from '@/common/money'
import { msg } from '@/common/msg'
import { bear, inBackground } from '@/common/request'
import { amountDue } from '@/features/cart/checkout/cashier'
import type { KnownOrder } from '@/features/order/orderDetail'
import { readOrder } from '@/features/order/readOrder'
import { currentPages, keepQuery, nav, usePage } from '@/platform/pages'
import { initCompany } from './payChannels'
import {
  AMOUNT_CHANGED,
  CLOSED,
  isOpen,
  leftToPay,
  mallOrderState,
  openPayment,
  PAID,
  paymentDone,
  SETTLING,
} from './payOutcome'
import { isOfPoints, payRoute } from './payRoutes'
import { PayWays, type PayArguments, type PaymentQuery } from './payWays'

/** What an order costs by now: the store's staff lower its price until it's paid, and of a card others may have paid a part. */
const priceOf: Record<number, (orderId: string) => Promise<string | undefined>> = {
  [PAY_FOR.storeGoods]: async (orderId) => (await storeCateringDetails({ orderId })).data.totalMoney,
  [PAY_FOR.storeVisit]: async (id) => (await storeOrderDetail({ id })).data.payMoney,
  [PAY_FOR.card]: leftToPay,
  [PAY_FOR.renewal]: leftToPay,
}

export class Payment extends PayWays {
  /** The order as the server has it, where a mall order is paid. */
  order?: KnownOrder
  /** A part was paid, and something is still due. */
  private rest = false

  constructor(
    query: PaymentQuery,
    protected readonly page = usePage(),
  ) {
    super(query)
  }

  private isDone() {
    return this.step === 'done'
  }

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
    const wasOpen = isOpen(this.query)
    if (state !== 'paid' && state !== 'closed' && wasOpen) state = await this.stands()
    if (this.query.TimesPay && !(await this.readRest())) state = 'paid'
    if (state === 'paid' || state === 'closed') {
      const isOwn = state === 'paid' && wasOpen
      if (!isOwn) msg.toast(state === 'paid' ? PAID : CLOSED, 3000)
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

  /** Pays and leads on. Rejects when nothing was begun: the user stays and can choose again. */
  async pay(args: PayArguments) {
    if (this.isDone()) return
    this.rest = args.isLastPart === false
    const paid = await this.run(args)
    if (paid !== undefined) await this.end(paid)
  }

  /** Back from another app or a web page, which took the money or didn't. */
  async comeBack() {
    openPayment(this.query, SETTLING)
    // Nobody has said yet that it's paid: `finish()` asks the server.
    await this.end(false)
  }

  private async end(paid: boolean) {
    if ((await this.finish(paid)) === false) msg.toast(this.why, 3000)
  }

  /** The only way out, once: to the page that says "paid", or to the order. Answers which it was. `gaveUp`: he doesn't want to pay now. */
  async finish(paid: boolean, gaveUp = false) {
    if (this.isDone()) return
    this.step = 'done'
    if (!paid && isOpen(this.query)) paid = (await this.stands()) === 'paid'
    if (paid) paymentDone(this.query)
    const above = currentPages()
      .toReversed()
      .findIndex(({ id }) => id === this.page.id)
    // Below zero: the user has gone elsewhere in the meantime, where nothing else would tell him.
    if (above < 0 && paid) msg.toast('支付成功')
    if (above > 0) await nav.back(above)
    if (above >= 0) await this.leave(paid, gaveUp)
    return paid
  }

  protected leave(paid: boolean, _gaveUp: boolean) {
    const to = payRoute(this.query, paid, this.rest)
    const below = currentPages().at(-2)
    const asked = new URLSearchParams(to.split('?')[1])
    // It was paid from its own page, which brings itself up to date.
    const liesBelow =
      to.startsWith(`/${below?.route}?`) &&
      ['orderId', 'id'].some((key) => asked.has(key) && asked.get(key) === below!.query[key])
    return liesBelow ? nav.back() : nav.replace(to)
  }
}

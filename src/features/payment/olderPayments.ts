// The older pay pages' cashier: what it pays for, where the amount stands, and where each kind leads.
import { cardDetails } from '@/api/foundationCard'
import { ORDER_TYPE, orderDetails } from '@/api/orders'
import {
  ASKED_BY,
  COMPANY,
  PAY_FOR,
  PAY_WAY,
  projectOrderDetail,
  proposalDetail,
  stemCellsOrderOrderId,
  stemCellsPhysicalsOrderOrderId,
} from '@/api/payment'
import { msg } from '@/common/msg'
import { pageUrl, type Values } from '@/common/pageUrl'
import { currentPages, nav, usePage, type Query } from '@/platform/pages'
import { returnTo } from '@/platform/returnTo'
import { olderRules } from './offeredWays'
import { initCompany } from './payChannels'
import { NO_ORDER, NOT_GIVEN, Payment } from './payment'
import { UNKNOWN } from './payOutcome'
import type { PayArguments } from './payWays'
import { useCashier } from './useCashier'

const amountOf: Record<number, (orderId: string) => Promise<string | undefined>> = {
  [PAY_FOR.examination]: async (orderId) =>
    (await stemCellsPhysicalsOrderOrderId({ orderId })).data?.[0]?.stemCellsPhysicalsOrder.totalMoney,
  [PAY_FOR.experienceCard]: async (orderId) => (await stemCellsOrderOrderId({ orderId })).data?.totalMoney,
  [PAY_FOR.donation]: async (orderId) => (await projectOrderDetail({ orderId })).data?.payMoney,
  [PAY_FOR.proposal]: async (orderId) => (await proposalDetail({ orderId })).data?.payMoney,
  [PAY_FOR.foundationCard]: async (id) => (await cardDetails({ type: 1, id })).data?.price,
}

/** Where an order waits that wasn't paid: by its kind, or by a mall order's `type`. */
const LIST_OF_KIND: Record<number, string> = {
  [PAY_FOR.experienceCard]: pageUrl('stemCells/experienceCardManagement', { act: 0 }),
  [PAY_FOR.examination]: pageUrl('stemCells/physical/physicalOrderList', { type: -1 }),
  [PAY_FOR.proposal]: pageUrl('poppetTest/my', { tib: 1 }),
}
const LIST_OF_TYPE = [
  pageUrl('order/myOrder', { status: 2, source: 'order' }),
  pageUrl('order/newOrder', { status: 1, source: 'product' }),
  pageUrl('score/order/order', { status: 1, source: 'score' }),
]

/** A payment that ends on the result page. */
class OlderPayment extends Payment {
  protected override readonly unheard = NO_ORDER.includes(this.kind) ? NOT_GIVEN : UNKNOWN

  constructor(
    private readonly asked: Query,
    kind: number,
  ) {
    super({ orderId: asked.orderNum ?? '', payBusinessType: asked.payBusinessType || String(kind), payMoney: '' })
  }

  override async readBill() {
    const { orderId } = this.query
    const read = amountOf[this.kind]
    if (!read) this.order = (await orderDetails({ orderId })).data
    // Nothing is paid by a sum that isn't known.
    this.query.payMoney = String((read ? await read(orderId) : this.order?.totalMoney) || '')
    this.goodsPayCompany =
      this.asked.isSpecial === 'true'
        ? COMPANY.special
        : initCompany(this.order?.type === ORDER_TYPE.points ? ASKED_BY.pointsOrder : ASKED_BY.mallOrder, this.order)
  }

  override async pay(args: PayArguments) {
    if (this.step === 'paying' || this.step === 'done') return
    if (args.payPwd) {
      // The result page pays by stored value.
      this.step = 'done'
      const how = { payWay: PAY_WAY.storedValue, needPointNum: this.query.payMoney }
      return void (await nav.replace(this.resultPage(how), { secret: args.payPwd }))
    }
    if (this.order) return super.pay(args)
    // The other kinds have no page of their own to try again from.
    const paid = await this.run(args)
    if (paid) await this.finish(true)
    else if (paid === false) {
      msg.toast(this.why, 3000)
      this.why = ''
    }
  }

  /** A donation has no page to be paid from later: elsewhere he'd begin another one. Here he's asked before he pays again. */
  override async comeBack() {
    if (this.kind !== PAY_FOR.donation) return super.comeBack()
    if (await this.lookBack()) return this.finish(true)
    msg.toast(this.why, 3000)
    this.why = ''
  }

  private resultPage(how: Values) {
    const { orderId: orderNum, payBusinessType } = this.query
    const card = this.kind !== PAY_FOR.foundationCard && { cardId: this.asked.cardId ?? '' }
    return pageUrl('payment/paySuccess', { orderNum, payBusinessType, ...card, ...how })
  }

  protected override leave(paid: boolean, gaveUp: boolean) {
    if (paid)
      return nav.replace(
        this.kind === PAY_FOR.proposal
          ? '/pages/poppetTest/detection/paySuccess'
          : this.resultPage({ payWay: this.payWay }),
      )
    const page = gaveUp
      ? this.wayOut()
      : (LIST_OF_KIND[this.kind] ?? (this.order && (LIST_OF_TYPE[this.order.type] ?? LIST_OF_TYPE[0])))
    if (!page) return nav.back()
    return this.kind === PAY_FOR.proposal ? returnTo(page, { fits: ({ tib }) => tib === '1' }) : nav.replace(page)
  }

  /** For whoever gives up; nothing: back. */
  private wayOut() {
    // No page below knows of an order whose form is gone.
    if (this.order && this.page.inPlace) return LIST_OF_TYPE[this.order.type] ?? LIST_OF_TYPE[0]
    if (this.kind === PAY_FOR.examination) return pageUrl('stemCells/physical/physicalOrderList', { type: 0 })
    if (this.kind === PAY_FOR.experienceCard && this.asked.isCreateOrderPage)
      return pageUrl('stemCells/experienceCardManagement', { act: 0 })
    if (this.kind === PAY_FOR.proposal)
      return currentPages().length > 1 ? pageUrl('poppetTest/my', { tib: 1 }) : '/pages/poppetTest/index'
  }
}

/** `kind`: what is paid for when the opener doesn't say. */
export const useOlderCashier = (kind: number) =>
  useCashier({
    rules: olderRules,
    payment: new OlderPayment(usePage().query, kind),
    moneyFirst: true,
    unlimited: kind === PAY_FOR.proposal,
  })

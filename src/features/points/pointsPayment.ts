import { ASKED_BY, PAY_FOR } from '@/api/payment'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { Payment } from '@/features/payment/payment'
import { nav } from '@/platform/pages'
import { POINTS_ORDERS } from './goods'

/** The money part of an order that has just been placed. It ends on the points mall's own result. */
export class PointsPayment extends Payment {
  constructor(orderId: string) {
    super({
      orderId,
      payBusinessType: String(PAY_FOR.mallOrder),
      paySource: String(ASKED_BY.pointsOrder),
      payMoney: '',
    })
  }

  override async readBill() {
    await super.readBill()
    this.query.payMoney = this.order?.totalMoney ?? ''
    // Its own page names no company; the cashier does.
    this.goodsPayCompany = ''
  }

  override async openPayPal(url: string) {
    this.step = 'done'
    msg.hideLoading()
    await nav.replace(pageUrl('score/order/paypalwebView/paypalwebView', { url }), { hand: { ...this.query } })
    return undefined
  }

  protected override leave(paid: boolean, gaveUp: boolean) {
    if (paid)
      return nav.replace(pageUrl('score/order/paySuccess', { orderNum: this.query.orderId, payWay: this.payWay }))
    // No page below knows of an order whose form is gone.
    return gaveUp && !this.page.inPlace ? nav.back() : nav.replace(POINTS_ORDERS)
  }
}

/*
 * Holds the openings for the mall: cart, orders, payment, refunds, products and settings. The
 * order numbers are computed by orderNumber when the module loads and then woven into several
 * queries, so they stay the same while it is loaded. Six exchange and refund pages refer to the
 * `afterSale` journey, while three others open the refund SH69012 directly.
 */
import { orderNumber, type Examples } from '../examples'

/**
 * A day in minutes, 1440, as the second argument of orderNumber takes it: 2 * DAY is 2880, 4 * DAY
 * is 5760.
 */
const DAY = 24 * 60
/**
 * confirmPayment makes the same orderNumber call for its `orderNum` key, so the arguments 1001 and
 * 8 have to be changed in both places.
 */
const unpaid = `orderId=${orderNumber(1001, 8)}`
/**
 * 300 minutes are five hours. orderSuccess repeats this call because its key is `id` rather than
 * `orderId`.
 */
const paid = `orderId=${orderNumber(1002, 300)}`
const held = `orderId=${orderNumber(1003, 2 * DAY)}`
/**
 * Used for the parcel's route and for the exchange of goods, so both pages concern the same order.
 */
const shipped = `orderId=${orderNumber(1005, 4 * DAY)}`

/**
 * Two lines with three articles in all. Both cart pages get the same content and expect 去结算.
 */
const cart = [
  { skuCode: '50101', amount: 2 },
  { skuCode: '53501', amount: 1 },
]

/**
 * payment/index passes payMoney=198.00 and looks for 198.00; confirmPayment expects that amount
 * without passing it, so there it has to come from the order.
 */
export default {
  'cart/cart': { cart, sees: '去结算' },
  'cart/confirmOrder': { journey: 'cart' },
  'cleanser/classification': { query: 'id=11' },
  'hotInfo/noticeDetail': { query: 'id=1', sees: '会员日' },
  'login/replaceRegister/choiceBrand': { user: 'agent' },
  'login/replaceRegister/index': { user: 'agent', query: 'brandsId=10001' },
  'oneYuanActivties/inviteRecord': { user: 'agent', query: 'promotionId=71' },
  'order/firmOrder': { journey: 'olderCheckout' },
  'order/orderSuccess': { query: `id=${orderNumber(1002, 300)}` },
  'order/partnerOrder': { user: 'agent' },
  'payment/confirmPayment': { query: `orderNum=${orderNumber(1001, 8)}&payBusinessType=1`, sees: '198.00' },
  'payment/index': {
    query: `${unpaid}&payMoney=198.00&payBusinessType=1&source=shoppingmall&paySource=6`,
    sees: '198.00',
  },
  'payment/indexTimesPay': { journey: 'payment' },
  'payment/confirmPaymentzq': { journey: 'payment' },
  'pointCount/pointDetail': { query: 'id=6002' },
  'coupon/clipCoupons': { query: 'couponRecordsId=8301' },
  'coupon/couponDetails': { query: 'couponId=8102' },
  'express/lookExpress': { query: shipped, sees: '云达快递' },
  'hotInfo/hotInfoDetail': { query: 'detailDate=1' },
  'hotInfo/preDetail': { query: 'detailDate=1' },
  'notification/notificationDetails': { query: 'id=100' },
  'oneYuanActivties/entry': { query: 'promotionId=71' },
  'oneYuanActivties/rulesActive': { query: 'promotionId=71' },
  'order/exchangeDone': { journey: 'afterSale' },
  'order/exchangeGoods': { query: shipped },
  'order/exchangeLogistics': { journey: 'afterSale' },
  'order/modifyOrderInfo': { query: held },
  'order/orderDetail': { query: paid, sees: '订单编号' },
  'order/shareOrderDetail': { query: `${paid}&refereeId=600010001`, user: '' },
  'pay/pay': { query: unpaid },
  'product/proDetails': { query: 'goodsId=501' },
  'product/testReportDetails': { query: 'id=90011&type=2&goodsId=501' },
  'product/testReportList': { query: 'goodsId=501' },
  'product/upgradeZone': { query: 'id=31', sees: '去购物车' },
  'refund/exchangeDetails': { journey: 'afterSale' },
  'refund/hhnegotiation': { query: 'id=SH69012' },
  'refund/Information': { journey: 'afterSale' },
  'refund/logisticsInfo': { journey: 'afterSale' },
  'refund/negotiationHistory': { query: 'id=SH69012' },
  'refund/refundDetails': { query: 'id=SH69012' },
  'refund/service/refundAndReturn': { journey: 'afterSale' },
  'refund/service/selectService': { query: 'id=9007&status=2' },
  'register/H5-invite-register': { user: '' },
  'register/H5-invite-poster': { query: 'refereeId=600010004' },
  'replace/subPayment/index': { query: `${unpaid}&userId=600010001`, user: '' },
  'setMeal/detail': { query: 'id=91' },
  'setting/address/addressEdit': { query: 'adrid=401' },
  'setting/address/addressManage2': { query: paid },
  'setting/address/modifyAddress': { journey: 'orders' },
  'tabBar/cart': { cart, sees: '去结算' },
} satisfies Examples

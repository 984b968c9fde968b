// Where a payment leads: paid, to the page that says so; otherwise to the order, which shows how things stand.
import { ASKED_BY, PAY_FOR } from '@/api/payment'
import type { PaymentQuery } from './payWays'

// ":name" stands for a value of the cashier's query.
const PAID: Record<number, string> = {
  [PAY_FOR.examination]:
    '/pages/stemCells/physical/physicalSuccess?orderNum=:orderId&cardId=:physicalsId&payBusinessType=:payBusinessType',
  [PAY_FOR.card]: '/pages/stemCellsCloud/cardPaymentSucceeded?orderId=:orderId&cardType=:cardType',
  [PAY_FOR.renewal]: '/pages/stemCellsCloud/renewalSucceeded?orderId=:orderId',
  [PAY_FOR.clinicVisit]:
    '/pages/stemCellsCloud/submittedSuccessfullyType?institutionType=:payBusinessType&orderId=:orderId',
  [PAY_FOR.storeVisit]:
    '/pages/stemCellsCloud/submittedSuccessfullyType?institutionType=:payBusinessType&orderId=:orderId',
  [PAY_FOR.staffOrder]: '/pages/stemCells/storeSuccess?orderId=:orderId',
  [PAY_FOR.detection]: '/pages/detection/purchaseSuccess/purchaseSuccess?orderId=:orderId',
  [PAY_FOR.storeGoods]: '/pages/stemCells/storeProductPaymentSuccess?orderId=:orderId',
}
const PAID_ORDER = '/pages/order/orderSuccess?id=:orderId'
const PAID_IN_PART =
  '/pages/stemCellsCloud/renewalSucceededTimes?orderId=:orderId&paySource=:paySource&cardType=:cardType'

const ORDER: Record<number, string> = {
  [PAY_FOR.examination]: '/pages/stemCells/physical/physicalOrderList?type=0',
  [PAY_FOR.card]: '/pages/stemCellsCloud/cardOrderDetail?id=:orderId',
  [PAY_FOR.renewal]: '/pages/stemCellsCloud/cardOrderDetail?id=:orderId',
  [PAY_FOR.clinicVisit]: '/pages/stemCellsCloud/clinicAppointmentDetail?id=:orderId',
  [PAY_FOR.storeVisit]: '/pages/stemCellsCloud/storeAppointmentDetail?id=:orderId',
  [PAY_FOR.staffOrder]: '/pages/stemCellsCloud/storeValetOrderList/storeOrdersDetails?id=:orderId&paySource=:paySource',
  [PAY_FOR.detection]: '/pages/detection/orderDetails/orderDetails?orderId=:orderId',
  [PAY_FOR.storeGoods]: '/pages/stemCells/storeOrders/storeProductDetails?id=:orderId&source=0',
}
/** Where the asking pages tell more than the kind. */
const ORDER_OF: Record<number, string> = {
  [ASKED_BY.pointsOrder]: '/pages/score/order/orderDetail?orderId=:orderId&source=score',
  [ASKED_BY.catering]: '/pages/stemCells/storeOrders/storeCateringDetails?id=:orderId&source=0',
}
const MALL_ORDER = '/pages/order/orderDetail?orderId=:orderId'

/** `rest`: a part has been paid, and something is still due. */
export function payRoute(query: PaymentQuery, paid: boolean, rest = false) {
  const kind = Number(query.payBusinessType)
  const page = paid
    ? rest
      ? PAID_IN_PART
      : (PAID[kind] ?? PAID_ORDER)
    : (ORDER_OF[Number(query.paySource)] ?? ORDER[kind] ?? MALL_ORDER)
  return page.replace(/:(\w+)/g, (_, name: keyof PaymentQuery) => encodeURIComponent(query[name] ?? ''))
}

// Where a payment leads: paid, to the page that says so; otherwise to the order, which shows how things stand.
import { ASKED_BY, PAY_FOR } from '@/api/payment'
import { pageUrl } from '@/common/pageUrl'
import { ORDER_SEEN_FROM, storeOrderPaidUrl, storeOrderUrl } from '@/features/order/storeOrderUrl'
import type { PaymentQuery } from './payWays'

type AskedBy = Pick<PaymentQuery, 'paySource'>
/** An order of the points mall, which keeps its own. */
export const isOfPoints = ({ paySource }: AskedBy) => Number(paySource) === ASKED_BY.pointsOrder
/** What a page that reads the order has to be told besides its number. */
export const ofItsMall = ({ paySource }: AskedBy) => isOfPoints({ paySource }) && { paySource }

/** An address that the cashier's query makes. */
type Lead = (query: PaymentQuery) => string
// `institutionType` belongs to the address, though our own page doesn't read it.
const bookedUrl: Lead = ({ orderId, payBusinessType }) =>
  pageUrl('stemCellsCloud/submittedSuccessfullyType', { institutionType: payBusinessType, orderId })
const SUCCESS: Record<number, Lead | undefined> = {
  [PAY_FOR.examination]: ({ orderId, payBusinessType, physicalsId }) =>
    pageUrl('stemCells/physical/physicalSuccess', { orderNum: orderId, cardId: physicalsId, payBusinessType }),
  [PAY_FOR.card]: ({ cardType, orderId }) => pageUrl('stemCellsCloud/cardPaymentSucceeded', { orderId, cardType }),
  [PAY_FOR.renewal]: ({ orderId }) => pageUrl('stemCellsCloud/renewalSucceeded', { orderId }),
  [PAY_FOR.clinicVisit]: bookedUrl,
  [PAY_FOR.storeVisit]: bookedUrl,
  [PAY_FOR.staffOrder]: ({ orderId }) => pageUrl('stemCells/storeSuccess', { orderId }),
  [PAY_FOR.detection]: ({ orderId }) => pageUrl('detection/purchaseSuccess/purchaseSuccess', { orderId }),
  [PAY_FOR.storeGoods]: ({ orderId, type }) => storeOrderPaidUrl({ id: orderId, type }),
}
const ORDER_SUCCESS: Lead = (query) => pageUrl('order/orderSuccess', { id: query.orderId, ...ofItsMall(query) })
const PAID_IN_PART: Lead = ({ cardType, orderId, paySource }) =>
  pageUrl('stemCellsCloud/renewalSucceededTimes', { orderId, paySource, cardType })

/** What its store collects, the staff see on their own page. */
export const cardOrderPage = ({ orderId, paySource }: Pick<PaymentQuery, 'orderId' | 'paySource'>) =>
  pageUrl(
    Number(paySource) === ASKED_BY.storeCard
      ? 'stemCellsCloud/storeCardOrdersDetails'
      : 'stemCellsCloud/cardOrderDetail',
    { id: orderId },
  )
const ORDER: Record<number, Lead | undefined> = {
  [PAY_FOR.examination]: () => pageUrl('stemCells/physical/physicalOrderList', { type: 0 }),
  [PAY_FOR.card]: cardOrderPage,
  [PAY_FOR.renewal]: cardOrderPage,
  // What is booked by the hour stands among the stores' visits, also in a clinic.
  [PAY_FOR.clinicVisit]: ({ orderId, paySource }) => {
    const page = Number(paySource) === ASKED_BY.slotBooking ? 'storeAppointmentDetail' : 'clinicAppointmentDetail'
    return pageUrl(`stemCellsCloud/${page}`, { id: orderId })
  },
  [PAY_FOR.storeVisit]: ({ orderId }) => pageUrl('stemCellsCloud/storeAppointmentDetail', { id: orderId }),
  [PAY_FOR.staffOrder]: ({ orderId, paySource }) =>
    pageUrl('stemCellsCloud/storeValetOrderList/storeOrdersDetails', { id: orderId, paySource }),
  [PAY_FOR.detection]: ({ orderId }) => pageUrl('detection/orderDetails/orderDetails', { orderId }),
  [PAY_FOR.storeGoods]: ({ orderId, type, storePayWay }) =>
    storeOrderUrl({ id: orderId, type }, storePayWay ? ORDER_SEEN_FROM.staff : undefined),
}
export const mallOrderUrl = ({ orderId, paySource }: Pick<PaymentQuery, 'orderId' | 'paySource'>) =>
  isOfPoints({ paySource })
    ? pageUrl('score/order/orderDetail', { orderId, source: 'score' })
    : pageUrl('order/orderDetail', { orderId })

/** `rest`: a part has been paid, and something is still due. */
export function payRoute(query: PaymentQuery, paid: boolean, rest = false) {
  const kind = Number(query.payBusinessType)
  const lead = paid ? (rest ? PAID_IN_PART : (SUCCESS[kind] ?? ORDER_SUCCESS)) : (ORDER[kind] ?? mallOrderUrl)
  return lead(query)
}

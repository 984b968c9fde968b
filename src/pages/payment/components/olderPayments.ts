// What the older pay pages pay for: where the amount stands, and where each kind leads.
import { cardDetails } from '@/api/foundationCard'
import { orderDetails } from '@/api/orders'
import { projectOrderDetail, proposalDetail, stemCellsOrderOrderId, stemCellsPhysicalsOrderOrderId } from '@/api/payment'
import { PAY_FOR } from '@/common/payCodes'
import { currentPages, nav } from '@/platform/pages'

/** What is due, as text; `type` and `dfisShow` only of a mall order. */
export interface Due { needPay: string | undefined; type?: number; dfisShow?: boolean }

/**
 * Each reader fetches the record of its kind and keeps only the amount. The kinds answer in
 * different shapes, which is why none of them share a reader.
 */
const readers: Record<number, (orderId: string) => Promise<Due>> = {
  // This answer is a list; when it is empty, needPay stays undefined.
  [PAY_FOR.examination]: async orderId => ({ needPay: (await stemCellsPhysicalsOrderOrderId({ orderId })).data[0]?.stemCellsPhysicalsOrder.totalMoney }),
  [PAY_FOR.experienceCard]: async orderId => ({ needPay: (await stemCellsOrderOrderId({ orderId })).data.totalMoney }),
  [PAY_FOR.donation]: async orderId => ({ needPay: (await projectOrderDetail({ orderId })).data.payMoney }),
  [PAY_FOR.proposal]: async orderId => ({ needPay: (await proposalDetail({ orderId })).data.payMoney }),
  [PAY_FOR.foundationCard]: async id => ({ needPay: (await cardDetails({ type: 1, id })).data.price }),
}
/**
 * dfisShow is false for type 1 and when the first article of the first brand has a scoreAmount.
 * Without any goods only the type decides.
 */
async function mallOrder(orderId: string): Promise<Due> {
  const { totalMoney, type, orderGoodsBrandsVO } = (await orderDetails({ orderId })).data
  // Nobody pays with somebody else's points.
  return { needPay: totalMoney, type, dfisShow: type !== 1 && !orderGoodsBrandsVO[0]?.orderGoods[0]?.scoreAmount }
}
/**
 * A kind without a reader, NaN included, is read as a mall order.
 */
export const readDue = (kind: number, orderId: string) => (readers[kind] ?? mallOrder)(orderId)

/** Paid; the result page also sends the payment when it is stored value. */
export function resultPage(query: Record<string, string | undefined>, payWay: string, needPointNum?: string) {
  // The defaults keep a missing value from being written into the address as the word 'undefined'.
  const { orderNum = '', payBusinessType = '', cardId = '' } = query
  const kind = Number(payBusinessType)
  // A proposal paid without points has its own page, which gets no query at all.
  if (kind === PAY_FOR.proposal && !needPointNum) return '/pages/poppetTest/detection/paySuccess'
  return `/pages/payment/paySuccess?${new URLSearchParams({
    orderNum, payWay, payBusinessType, ...(kind !== PAY_FOR.foundationCard && { cardId }), ...(needPointNum && { needPointNum }),
  })}`
}

/** Back from another app without money having moved. */
export function listPage(kind: number, type = 0) {
  // These three kinds ignore `type`.
  if (kind === PAY_FOR.experienceCard) return '/pages/stemCells/experienceCardManagement?act=1'
  if (kind === PAY_FOR.examination) return '/pages/stemCells/physical/physicalOrderList?type=-1'
  if (kind === PAY_FOR.proposal) return '/pages/poppetTest/my?tib=1'
  // `type` is the index: 0 order, 1 product, 2 score. Any other number falls back to the first
  // list.
  return ['/pages/order/myOrder?status=2&source=order', '/pages/order/newOrder?status=1&source=product', '/pages/score/order/order?status=1&source=score'][type] ?? '/pages/order/myOrder?status=2&source=order'
}

/** The user gives up. */
export function leave({ payBusinessType, isCreateOrderPage }: Record<string, string | undefined>) {
  // Without payBusinessType this is NaN, which matches no kind and so simply goes back.
  const kind = Number(payBusinessType)
  if (kind === PAY_FOR.examination) return nav.replace('/pages/stemCells/physical/physicalOrderList?type=0')
  // Any non-empty text counts as set; otherwise an experience card goes back like the rest.
  if (kind === PAY_FOR.experienceCard && isCreateOrderPage) return nav.replace('/pages/stemCells/experienceCardManagement?act=0')
  // With no page beneath this one, the index takes the place of the user's own list.
  if (kind === PAY_FOR.proposal) return nav.replace(currentPages().length > 1 ? '/pages/poppetTest/my?tib=1' : '/pages/poppetTest/index')
  return nav.back()
}

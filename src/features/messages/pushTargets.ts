// Where a tapped notification leads.
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'

export interface PushPayload {
  redirectType?: Id
  id?: Id
  orderId?: Id
  cardId?: Id
  configId?: Id
  type?: Id
  source?: Id
  receiveUserId?: Id
  disturbFlag?: Id
}

export const CHAT = 15
export const HOME = '/pages/tabBar/index'
const CATERING = 5

export const storeOrderAt = ({ id, type, source }: PushPayload) =>
  pageUrl(`stemCells/storeOrders/${Number(type) === CATERING ? 'storeCateringDetails' : 'storeProductDetails'}`, {
    id,
    source: Math.trunc(Number(source)) || 0,
  })

const targets: Record<number, (payload: PushPayload) => string> = {
  0: ({ id }) => pageUrl('stemCellsCloud/clinicAppointmentDetail', { id }),
  1: ({ id }) => pageUrl('stemCellsCloud/storeAppointmentDetail', { id }),
  5: ({ id }) => pageUrl('stemCellsCloud/floratDetail', { id }),
  6: ({ id }) => pageUrl('order/orderDetail', { orderId: id }),
  10: ({ id }) => pageUrl('referer/examineDetail', { applyId: id, cur: true }),
  11: ({ id }) => pageUrl('referer/examineDetail', { applyId: id }),
  12: ({ id }) => pageUrl('stemCells/detailsOfAppointment', { id }),
  13: ({ orderId }) => pageUrl('stemCellsCloud/cardOrderDetail', { id: orderId }),
  14: ({ cardId }) => pageUrl('stemCellsCloud/cardDetails', { cardId }),
  [CHAT]: ({ receiveUserId }) =>
    pageUrl('pages_circle/myCircle/chatWindow', { chatGroupId: receiveUserId, type: 'listItem' }),
  18: () => pageUrl('stemCellsCloud/bookingManagement', { type: 0, tabNum: 2 }),
  20: ({ configId }) => pageUrl('product/upgradeZone', { id: configId }),
  21: () => HOME,
  24: ({ id }) => pageUrl('hotInfo/noticeDetail', { id }),
  25: storeOrderAt,
  99: ({ id }) => pageUrl('stemCellsCloud/storeAppointmentDetail', { id, source: 1 }),
}

export const kindOf = ({ redirectType }: PushPayload) => Number.parseInt(String(redirectType))

export function parsed(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Some services hand a payload back as text, and escape it once more. Nothing for one that can't be read. */
export function pushTarget(given: unknown) {
  const read = typeof given === 'string' ? (parsed(given) ?? parsed(given.replaceAll('\\', ''))) : (given ?? {})
  if (read === undefined) return
  const payload: PushPayload = Object(read)
  return targets[kindOf(payload)]?.(payload) ?? pageUrl('systemMessage/index')
}

// Where a tapped notification leads.
import type { Id } from '@/common/endpoint'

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

/** The address of a page below /pages; what isn't known stays out of the query. */
export function pageAt(route: string, query: Record<string, Id | boolean | undefined> = {}) {
  const known = Object.entries(query).filter(([, value]) => value !== undefined && value !== null)
  return `/pages/${route}${known.map(([name, value], i) => `${i ? '&' : '?'}${name}=${encodeURIComponent(value!)}`).join('')}`
}

export const storeOrderAt = ({ id, type, source }: PushPayload) =>
  pageAt(`stemCells/storeOrders/${Number(type) === CATERING ? 'storeCateringDetails' : 'storeProductDetails'}`, {
    id,
    source: Math.trunc(Number(source)) || 0,
  })

const targets: Record<number, (payload: PushPayload) => string> = {
  0: ({ id }) => pageAt('stemCellsCloud/clinicAppointmentDetail', { id }),
  1: ({ id }) => pageAt('stemCellsCloud/storeAppointmentDetail', { id }),
  5: ({ id }) => pageAt('stemCellsCloud/floratDetail', { id }),
  6: ({ id }) => pageAt('order/orderDetail', { orderId: id }),
  10: ({ id }) => pageAt('referer/examineDetail', { applyId: id, cur: true }),
  11: ({ id }) => pageAt('referer/examineDetail', { applyId: id }),
  12: ({ id }) => pageAt('stemCells/detailsOfAppointment', { id }),
  13: ({ orderId }) => pageAt('stemCellsCloud/cardOrderDetail', { id: orderId }),
  14: ({ cardId }) => pageAt('stemCellsCloud/cardDetails', { cardId }),
  [CHAT]: ({ receiveUserId }) =>
    pageAt('pages_circle/myCircle/chatWindow', { chatGroupId: receiveUserId, type: 'listItem' }),
  18: () => pageAt('stemCellsCloud/bookingManagement', { type: 0, tabNum: 2 }),
  20: ({ configId }) => pageAt('product/upgradeZone', { id: configId }),
  21: () => HOME,
  24: ({ id }) => pageAt('hotInfo/noticeDetail', { id }),
  25: storeOrderAt,
  99: ({ id }) => pageAt('stemCellsCloud/storeAppointmentDetail', { id, source: 1 }),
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
  return targets[kindOf(payload)]?.(payload) ?? pageAt('systemMessage/index')
}

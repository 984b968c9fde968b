// Where a tapped notification leads.
import { PUSH_TO } from '@/api/messageClasses'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { storeOrderUrl } from '@/features/order/storeOrderUrl'
import type { Page } from '@/platform/pages'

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
  /** Who has said it in a circle. */
  pushUserId?: Id
  /** Of a private message. */
  fromUserId?: Id
}

export const HOME = '/pages/tabBar/index'

export const storeOrderAt = ({ source, ...order }: PushPayload) => storeOrderUrl(order, Math.trunc(Number(source)) || 0)

const targets: Record<number, (payload: PushPayload) => string> = {
  [PUSH_TO.clinicVisit]: ({ id }) => pageUrl('stemCellsCloud/clinicAppointmentDetail', { id }),
  [PUSH_TO.storeVisit]: ({ id }) => pageUrl('stemCellsCloud/storeAppointmentDetail', { id }),
  [PUSH_TO.floraVisit]: ({ id }) => pageUrl('stemCellsCloud/floratDetail', { id }),
  [PUSH_TO.order]: ({ id }) => pageUrl('order/orderDetail', { orderId: id }),
  [PUSH_TO.ownReferrerChange]: ({ id }) => pageUrl('referer/examineDetail', { applyId: id, cur: true }),
  [PUSH_TO.membersReferrerChange]: ({ id }) => pageUrl('referer/examineDetail', { applyId: id }),
  [PUSH_TO.treatment]: ({ id }) => pageUrl('stemCells/detailsOfAppointment', { id }),
  [PUSH_TO.cardOrder]: ({ orderId }) => pageUrl('stemCellsCloud/cardOrderDetail', { id: orderId }),
  [PUSH_TO.card]: ({ cardId }) => pageUrl('stemCellsCloud/cardDetails', { cardId }),
  [PUSH_TO.chat]: ({ receiveUserId }) =>
    pageUrl('pages_circle/myCircle/chatWindow', { chatGroupId: receiveUserId, type: 'listItem' }),
  [PUSH_TO.bookingManagement]: () => pageUrl('stemCellsCloud/bookingManagement', { type: 0, tabNum: 2 }),
  [PUSH_TO.upgradeOffer]: ({ configId }) => pageUrl('product/upgradeZone', { id: configId }),
  [PUSH_TO.home]: () => HOME,
  [PUSH_TO.notice]: ({ id }) => pageUrl('hotInfo/noticeDetail', { id }),
  [PUSH_TO.storeOrder]: storeOrderAt,
  [PUSH_TO.customersVisit]: ({ id }) => pageUrl('stemCellsCloud/storeAppointmentDetail', { id, source: 1 }),
}

export const pushKind = ({ redirectType }: PushPayload) => Number.parseInt(String(redirectType))

/** The page shows that very record, or is one of the lists in which it stands. */
export function concerns(payload: PushPayload, { query, route }: Pick<Page, 'query' | 'route'>) {
  const ids = [payload.id, payload.orderId, payload.cardId].filter(Boolean).map(String)
  return Object.values(query).some((value) => ids.includes(value)) || LISTS.test(route)
}
/** Lists of orders, visits and cards, whatever their names. */
const LISTS = /order|appoint|booking|visit|serviceEntry|card/i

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
  return targets[pushKind(payload)]?.(payload) ?? pageUrl('systemMessage/index')
}

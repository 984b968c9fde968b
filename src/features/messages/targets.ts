// Where a tap on a message leads, class by class.
import type { ClassMessage } from '@/api/messages'
import type { CircleNotice } from '@/api/privateMessages'
import type { Id } from '@/common/endpoint'
import { pageUrl, type PageName } from '@/common/pageUrl'
import { HOME, parsed, storeOrderAt } from './pushTargets'

/** An address, the reason why there is none any more, or nothing. */
export type Target = string | { gone: string } | undefined

/** A message that lacks the id of its record leads nowhere. */
const recordAt = (route: PageName, query: Record<string, Id | boolean | undefined>) =>
  Object.values(query).some((value) => (value ?? '') === '') ? undefined : pageUrl(route, query)

const kindIn = ({ secondClass }: ClassMessage, ...kinds: number[]) => kinds.includes(Number(secondClass))
const kindWithin = ({ secondClass }: ClassMessage, first: number, last: number) =>
  Number(secondClass) >= first && Number(secondClass) <= last

export const FARM = pageUrl('tabBar/land')
export const COMMUNITY = pageUrl('poppetTest/index')
export const circleAt = (circleId?: Id) => recordAt('ecologyCircle/circles/circleDetail', { circleId })
export const postAt = (id?: Id) => recordAt('ecologyCircle/dynamicDetail/index', { id })
export const projectAt = (projectId?: Id) => recordAt('poppetTest/index/DetailsOfTestItemd', { projectId })
export const reportAt = (id?: Id) => recordAt('poppetTest/index/detectionResult', { id, type: true })
const projectPostAt = (id?: Id) => recordAt('poppetTest/index/detail', { id })
const memberCentreAt = (brandsId?: Id) => recordAt('cleanser/member', { brandsId, vip: 3 })

export const isFarmNotice = (notice: ClassMessage) => kindIn(notice, 6009)
export const isViolation = (notice: ClassMessage) => kindIn(notice, 6003, 6005)

export function systemTarget(notice: ClassMessage): Target {
  const { origin, brandId, projectId, dynamicId, configId } = notice.systemJsonVO ?? {}
  if (kindIn(notice, 6001, 6003, 6009, 6010) || kindWithin(notice, 10026, 10031)) return
  if (kindIn(notice, 6011, 6012)) return memberCentreAt(brandId)
  if (String(origin) === '1' && projectId) return projectAt(projectId)
  if (['1', '2'].includes(String(origin))) return projectPostAt(dynamicId)
  if (kindWithin(notice, 10016, 10019)) return recordAt('product/upgradeZone', { id: configId })
  if (kindWithin(notice, 10020, 10025)) return HOME
  return recordAt('ecologyCircle/dynamicDetail/index', { id: dynamicId, sourceType: 1, activeIndex: 'null' })
}

export function circleNoticeTarget({
  origin,
  quilloOrigin,
  contentDynamicId,
  contentProjectId,
  contentProposalId,
}: CircleNotice): Target {
  if (origin === 0) return postAt(contentDynamicId)
  if (origin === 1 && quilloOrigin === 2) return projectPostAt(contentDynamicId)
  if (origin === 1 && quilloOrigin === 1) return projectAt(contentProjectId)
  return recordAt('quillo/mynook/proposalDetails', { id: contentProposalId })
}

export function assetTarget(message: ClassMessage): Target {
  if (kindIn(message, 7001)) return recordAt('check/revenueSearch', { id: message.orderId })
  if (kindIn(message, 7002)) return pageUrl('check/check')
  if (kindIn(message, 7005)) return FARM
  if (kindIn(message, 7007, 7008)) return pageUrl('commission/withdrawalRecord')
  if (kindIn(message, 7009, 7010)) return pageUrl('pointCount/pointList')
  if (kindIn(message, 7011)) return pageUrl('coupon/myCoupons', { iscouponCent: true })
  if (kindIn(message, 7012)) return pageUrl('stemCellsCloud/concessionCard/myConcessionCard')
  return pageUrl('land/manure/manure')
}

export function teamTarget(message: ClassMessage): Target {
  const { id: applyId, brandId, brandName = '' } = message.teamNewsVO ?? {}
  if (kindIn(message, 3004)) return memberCentreAt(brandId)
  if (kindIn(message, 3005, 3006, 3008, 3009, 3010, 3016))
    return recordAt('referer/examineDetail', { applyId, cur: true })
  if (kindIn(message, 3007, 3017) || kindWithin(message, 3011, 3015))
    return recordAt('referer/examineDetail', { applyId })
  return brandId ? pageUrl('teamCustomer/index', { brandId, brandsName: brandName }) : undefined
}

export function projectTarget(message: ClassMessage): Target {
  if (kindIn(message, 4004)) return reportAt(message.dynamicId)
  const { id, deleteMark } = message.quilloJsonVO ?? {}
  return Number(deleteMark) ? { gone: '检测需求不存在' } : recordAt('poppetTest/myitem/launchDetails', { id })
}

export const isPointsOrder = ({ orderJsonVO }: ClassMessage) => Number(orderJsonVO?.origin) === 2
/** Told in a line, without the goods. */
export const isShortOrderNews = (message: ClassMessage) => kindWithin(message, 5004, 5006)

export const orderTarget = (message: ClassMessage): Target =>
  isPointsOrder(message)
    ? recordAt('score/order/orderDetail', { orderId: message.orderId, source: 'score' })
    : recordAt('order/orderDetail', { orderId: message.orderId, source: 'product' })

export const orderSource = (message: ClassMessage): Target =>
  isPointsOrder(message)
    ? pageUrl('score/index')
    : (recordAt('cleanser/member', { brandsId: message.orderJsonVO?.goodBrandsId || undefined }) ??
      pageUrl('tabBar/entry'))

const storeVisitAt = (id: Id | undefined, source: 0 | 1) =>
  recordAt('stemCellsCloud/storeAppointmentDetail', { id, source })
const cardAt = (cardId?: Id) => recordAt('stemCellsCloud/cardDetails', { cardId })
const cardOrderAt = (id?: Id) => recordAt('stemCellsCloud/cardOrderDetail', { id })

function appointmentAt(id: Id | undefined, redirectType: Id | undefined, inStore: string[]) {
  const type = String(redirectType)
  if (inStore.includes(type)) return storeVisitAt(id, 0)
  if (type === '0') return recordAt('stemCellsCloud/clinicAppointmentDetail', { id })
  if (type === '5') return recordAt('stemCellsCloud/floratDetail', { id })
}

export function storeServiceTarget(message: ClassMessage): Target {
  const { id, delFlag, redirectType } = message.cardOpenAppointmentVO ?? {}
  const payload: Record<string, Id | undefined> = Object(parsed(message.jsonContent ?? ''))
  const is = (...kinds: number[]) => kindIn(message, ...kinds)

  if (Number(delFlag) && is(10005, 10006, 10035, 10039, 10008, 10009)) return { gone: '预约记录已删除或不存在' }
  if (is(10005, 10006, 10035, 10039)) return appointmentAt(id, redirectType, ['1', '6', '12'])
  if (is(10012)) return appointmentAt(payload.id, redirectType, ['1', '6'])
  if (is(10033, 10034, 10036, 10041)) return storeVisitAt(id, 1)
  if (is(10040, 10042)) return storeVisitAt(payload.id, 0)
  if (is(10008) && Number(payload.redirectType) === 13) return cardOrderAt(payload.orderId)
  if (is(10038) && Number(payload.redirectType) !== 22)
    return recordAt('stemCellsCloud/cardDetails', { cardId: payload.cardId, source: 1 })
  if (is(10008, 10009, 10010, 10038)) return cardAt(payload.cardId)
  if (is(10007)) return cardOrderAt(payload.cardOrderId)
  if (is(10043, 10044)) return cardOrderAt(message.orderId)
  if (is(10045)) return payload.id ? storeOrderAt(payload) : undefined
  if (is(10013)) return pageUrl('stemCellsCloud/bookingManagement', { type: 0, tabNum: 2 })
  if (is(10014)) return
  if (is(10015)) return pageUrl('device/graphene/grapheneList')
  return recordAt('stemCells/detailsOfAppointment', { id })
}

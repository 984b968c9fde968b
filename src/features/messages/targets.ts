// Where a tap on a message leads, class by class.
import { COMMUNITY_PART, NEWS, NEWS_OF, NOTICE_FROM, PUSH_TO, VISIT_TO } from '@/api/messageClasses'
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

/**
 * Kinds may be single numbers or lists of them, hence flat(). The class is converted because
 * includes compares strictly: '6011' would not match 6011.
 */
const tells = ({ secondClass }: ClassMessage, ...kinds: (number | number[])[]) =>
  kinds.flat().includes(Number(secondClass))
/**
 * An empty origin has to be ruled out before the conversion, because Number('') and Number(null)
 * are 0 and would pass for origin 0. That check also makes the `!` after it hold.
 */
const isFrom = (notice: ClassMessage, ...origins: number[]) =>
  (notice.systemJsonVO?.origin ?? '') !== '' && origins.includes(Number(notice.systemJsonVO!.origin))

export const FARM = pageUrl('tabBar/land')
export const COMMUNITY = pageUrl('poppetTest/index')
export const circleAt = (circleId?: Id) => recordAt('ecologyCircle/circles/circleDetail', { circleId })
export const postAt = (id?: Id) => recordAt('ecologyCircle/dynamicDetail/index', { id })
export const projectAt = (projectId?: Id) => recordAt('poppetTest/index/DetailsOfTestItemd', { projectId })
export const reportAt = (id?: Id) => recordAt('poppetTest/index/detectionResult', { id, type: true })
/**
 * Unlike postAt, this opens the page for posts about projects, though both take the same kind of
 * id.
 */
const projectPostAt = (id?: Id) => recordAt('poppetTest/index/detail', { id })
const memberCentreAt = (brandsId?: Id) => recordAt('cleanser/member', { brandsId, vip: 3 })

export const isFarmNotice = (notice: ClassMessage) => tells(notice, NEWS.farm)
export const isViolation = (notice: ClassMessage) => tells(notice, NEWS_OF.violation)
export const isOfCircle = (notice: ClassMessage) => isFrom(notice, NOTICE_FROM.circle)
/**
 * Covers both origins that belong to the community, so systemTarget must look for a project before
 * it asks this.
 */
export const isOfCommunity = (notice: ClassMessage) => isFrom(notice, NOTICE_FROM.community, NOTICE_FROM.communityPost)

/**
 * The order of the checks decides. A community notice with project 3 and post 4 opens the project;
 * without a project it goes on to the post, and with neither id it ends there with nothing instead
 * of reaching the last line.
 */
export function systemTarget(notice: ClassMessage): Target {
  const { brandId, projectId, dynamicId, configId } = notice.systemJsonVO ?? {}
  if (tells(notice, NEWS_OF.leadsNowhere)) return
  if (tells(notice, NEWS_OF.grade)) return memberCentreAt(brandId)
  if (isFrom(notice, NOTICE_FROM.community) && projectId) return projectAt(projectId)
  if (isOfCommunity(notice)) return projectPostAt(dynamicId)
  if (tells(notice, NEWS_OF.upgradeOffer)) return recordAt('product/upgradeZone', { id: configId })
  if (tells(notice, NEWS_OF.shopEvent)) return HOME
  // activeIndex is the text 'null' on purpose of recordAt: a real null would count as a missing id
  // and the notice would lead nowhere.
  return recordAt('ecologyCircle/dynamicDetail/index', { id: dynamicId, sourceType: 1, activeIndex: 'null' })
}

/**
 * Origins are compared strictly here, without the conversion that isFrom does, so they must be
 * numbers. Whatever matches none of the three pairs is treated as a proposal.
 */
export function circleNoticeTarget({
  origin,
  quilloOrigin,
  contentDynamicId,
  contentProjectId,
  contentProposalId,
}: CircleNotice): Target {
  if (origin === NOTICE_FROM.circle) return postAt(contentDynamicId)
  if (origin === NOTICE_FROM.community && quilloOrigin === COMMUNITY_PART.post) return projectPostAt(contentDynamicId)
  if (origin === NOTICE_FROM.community && quilloOrigin === COMMUNITY_PART.project) return projectAt(contentProjectId)
  return recordAt('quillo/mynook/proposalDetails', { id: contentProposalId })
}

/**
 * Only news of order earnings needs a record, so without an orderId it leads nowhere. The other
 * classes open fixed pages, and one that matches no check, such as 7003, ends at the last line.
 */
export function assetTarget(message: ClassMessage): Target {
  if (tells(message, NEWS.orderEarnings)) return recordAt('check/revenueSearch', { id: message.orderId })
  if (tells(message, NEWS.storeEarnings)) return pageUrl('check/check')
  if (tells(message, NEWS.land)) return FARM
  if (tells(message, NEWS_OF.withdrawal)) return pageUrl('commission/withdrawalRecord')
  if (tells(message, NEWS_OF.storedValue)) return pageUrl('pointCount/pointList')
  if (tells(message, NEWS.couponCame)) return pageUrl('coupon/myCoupons', { iscouponCent: true })
  return pageUrl('land/manure/manure')
}

export function teamTarget(message: ClassMessage): Target {
  const { id: applyId, brandId, brandName = '' } = message.teamNewsVO ?? {}
  if (tells(message, NEWS.ownGrade)) return memberCentreAt(brandId)
  if (tells(message, NEWS_OF.ownReferrerChange)) return recordAt('referer/examineDetail', { applyId, cur: true })
  if (tells(message, NEWS_OF.membersReferrerChange)) return recordAt('referer/examineDetail', { applyId })
  // The brand is checked by hand because recordAt would refuse the link for an empty brand name,
  // which is allowed here.
  return brandId ? pageUrl('teamCustomer/index', { brandId, brandsName: brandName }) : undefined
}

/**
 * A report is looked for before the deletion mark, so it opens even when the project is marked as
 * deleted. A missing mark becomes NaN and '0' becomes 0, and both count as not deleted.
 */
export function projectTarget(message: ClassMessage): Target {
  if (tells(message, NEWS.projectReported)) return reportAt(message.dynamicId)
  const { id, deleteMark } = message.quilloJsonVO ?? {}
  return Number(deleteMark) ? { gone: '检测需求不存在' } : recordAt('poppetTest/myitem/launchDetails', { id })
}

/**
 * A message without order data gives NaN, so it counts as an ordinary order.
 */
export const isPointsOrder = ({ orderJsonVO }: ClassMessage) => Number(orderJsonVO?.origin) === 2
export const isShortOrderNews = (message: ClassMessage) => tells(message, NEWS_OF.orderInShort)

export const orderTarget = (message: ClassMessage): Target =>
  isPointsOrder(message)
    ? recordAt('score/order/orderDetail', { orderId: message.orderId, source: 'score' })
    : recordAt('order/orderDetail', { orderId: message.orderId, source: 'product' })

/**
 * `|| undefined` turns a brand id of 0 into a missing one; recordAt refuses only null, undefined
 * and '' and would otherwise link to brand 0. Without a brand the entry tab is opened.
 */
export const orderSource = (message: ClassMessage): Target =>
  isPointsOrder(message)
    ? pageUrl('score/index')
    : (recordAt('cleanser/member', { brandsId: message.orderJsonVO?.goodBrandsId || undefined }) ??
      pageUrl('tabBar/entry'))

/**
 * Source 1 is passed for visits of customers, 0 for the others. The 0 gets through recordAt, which
 * tests for emptiness and not for falsy values.
 */
const storeVisitAt = (id: Id | undefined, source: 0 | 1) =>
  recordAt('stemCellsCloud/storeAppointmentDetail', { id, source })
const cardAt = (cardId?: Id) => recordAt('stemCellsCloud/cardDetails', { cardId })
const cardOrderAt = (id?: Id) => recordAt('stemCellsCloud/cardOrderDetail', { id })

const IN_STORE: number[] = [VISIT_TO.oxygen, VISIT_TO.graphene]
/**
 * Kind 0 is the clinic, so an absent or empty kind must end before the conversion, or Number('')
 * would open a clinic page. An unknown kind falls off the end and leads nowhere.
 */
function appointmentAt(id: Id | undefined, redirectType: Id | undefined, inStore = IN_STORE) {
  if ((redirectType ?? '') === '') return
  const type = Number(redirectType)
  if (inStore.includes(type)) return storeVisitAt(id, 0)
  if (type === VISIT_TO.clinic) return recordAt('stemCellsCloud/clinicAppointmentDetail', { id })
  if (type === VISIT_TO.flora) return recordAt('stemCellsCloud/floratDetail', { id })
}

/**
 * Ids come from two places, the appointment object and the JSON text in jsonContent, and each
 * class says which one it trusts. The first check that matches wins, so narrower conditions stand
 * before the wider ones on the same class.
 */
export function storeServiceTarget(message: ClassMessage): Target {
  const { id, delFlag, redirectType } = message.cardOpenAppointmentVO ?? {}
  // Text that can't be read gives undefined, which Object turns into an empty object, so the
  // lookups below need no checks.
  const payload: Record<string, Id | undefined> = Object(parsed(message.jsonContent ?? ''))
  const is = (...kinds: (number | number[])[]) => tells(message, ...kinds)
  const payloadIs = (target: number) => Number(payload.redirectType) === target

  // Only these classes are stopped by a deleted appointment; the rest go on to their own record.
  if (Number(delFlag) && is(NEWS_OF.appointment, NEWS.cardOrOrder, NEWS.card)) return { gone: '预约记录已删除或不存在' }
  // Beauty visits count as store visits only here. The default list, used for the user's own
  // visits, leaves them out.
  if (is(NEWS_OF.appointment)) return appointmentAt(id, redirectType, [...IN_STORE, VISIT_TO.beauty])
  // The id is the payload's, but the kind still comes from the appointment.
  if (is(NEWS.ownVisit)) return appointmentAt(payload.id, redirectType)
  if (is(NEWS_OF.customersVisit)) return storeVisitAt(id, 1)
  if (is(NEWS_OF.storeVisit)) return storeVisitAt(payload.id, 0)
  // With another redirect type this class goes on to the card page below.
  if (is(NEWS.cardOrOrder) && payloadIs(PUSH_TO.cardOrder)) return cardOrderAt(payload.orderId)
  // A missing redirect type becomes NaN and so counts as not the user's own card: the link then
  // carries source=1.
  if (is(NEWS.cardInStore) && !payloadIs(PUSH_TO.ownCard))
    return recordAt('stemCellsCloud/cardDetails', { cardId: payload.cardId, source: 1 })
  if (is(NEWS.cardOrOrder, NEWS.card, NEWS.packageActivated, NEWS.cardInStore)) return cardAt(payload.cardId)
  if (is(NEWS.cardOrder)) return cardOrderAt(payload.cardOrderId)
  if (is(NEWS_OF.paidCardOrder)) return cardOrderAt(message.orderId)
  // storeOrderAt doesn't check for an id, so that is done here. It turns a source of '2' into 2
  // and a missing one into 0.
  if (is(NEWS.storeOrder)) return payload.id ? storeOrderAt(payload) : undefined
  if (is(NEWS.newBooking)) return pageUrl('stemCellsCloud/bookingManagement', { type: 0, tabNum: 2 })
  if (is(NEWS.silent)) return
  if (is(NEWS.deviceRunOver)) return pageUrl('device/graphene/grapheneList')
  return recordAt('stemCells/detailsOfAppointment', { id })
}

// The application that a member builds page by page. What is chosen on the way is kept by its first page.
import { computed } from 'vue'
import { getBrandSuperior, type PersonCard } from '@/api/brand'
import { checkNewReferee, getUpdateRefereeReason, saveUpdateRefereeApply, type ChangeRequest } from '@/api/referrer'
import type { Id } from '@/common/endpoint'
import { pageValue } from '@/platform/pages'
import { userInfo } from '@/session/user'
import { toReasonList } from './reasons'

/**
 * The three parts change separately. setModifyRefererParams replaces only params, while
 * getNewRefererUser also replaces chosen; old is set just once, in what getReason returns.
 */
interface Change {
  params: Partial<ChangeRequest>
  old: Partial<PersonCard>
  chosen: Partial<PersonCard>
}
export const refererChange = pageValue<Change>('refererChange', { params: {}, old: {}, chosen: {} })

/**
 * These three read refererChange.given() and cannot be written to; changes go through
 * setModifyRefererParams or getNewRefererUser.
 */
export const modifyRefererParams = computed(() => refererChange.given().params)
export const oldRefereeUser = computed(() => refererChange.given().old)
export const newRefereeUser = computed(() => refererChange.given().chosen)

/** Drafts of what is written on the way. */
export const reasonDraft = (brandId: Id) => `referrer change ${brandId}`
export const detailDraft = (brandId: Id) => `referrer detail ${brandId}`

/** How it begins: with these reasons to choose from. */
export async function getReason(brandsId: Id) {
  // Both requests run at once, and if either fails the whole call rejects, so no half-filled start
  // is returned.
  const [reasons, superiors] = await Promise.all([getUpdateRefereeReason({ brandsId }), getBrandSuperior({ brandsId })])
  // Without a refereeUser the old id becomes an empty string, while name and picture stay
  // undefined.
  const { id = '', nickName, avatar } = superiors.data.refereeUser ?? {}
  const params = { oldRefereeId: id, applyUserId: userInfo.value.id, brandsId }
  return { reasons: toReasonList(reasons.data ?? []), change: { params, old: { id, nickName, avatar }, chosen: {} } }
}

/**
 * New fields win over earlier ones of the same name, and the rest of params, old and chosen are
 * carried over. Fresh objects are given instead of altering the held ones.
 */
export function setModifyRefererParams(fields: Partial<ChangeRequest>) {
  const change = refererChange.given()
  refererChange.give({ ...change, params: { ...change.params, ...fields } })
}
/**
 * The id goes into params first, then given() is read again for the card. Reusing a value read
 * before the first step would write back params without the new id.
 */
export function getNewRefererUser(card: PersonCard) {
  setModifyRefererParams({ newRefereeId: card.id })
  refererChange.give({ ...refererChange.given(), chosen: card })
}

/**
 * The empty strings make sure each key is present even when the member has skipped a page;
 * whatever was chosen then overrides them.
 */
export const application = (): ChangeRequest => ({
  brandsId: '',
  applyUserId: '',
  oldRefereeId: '',
  newRefereeId: '',
  fixedModifyReason: '',
  customModifyReason: '',
  detail: '',
  ...modifyRefererParams.value,
})
/**
 * The default argument is built anew at each call, so the check sees the latest choice.
 */
export const checkNewReferer = ({ brandsId, newRefereeId } = application()) =>
  checkNewReferee({ brandsId, newRefereeId })
export const submitNewReferer = (sent = application()) => saveUpdateRefereeApply(sent)

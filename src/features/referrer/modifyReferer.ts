// The application that a member builds page by page. It survives a restart; another window's is another one.
import { getBrandSuperior, type PersonCard } from '@/api/brand'
import { checkNewReferee, getUpdateRefereeReason, saveUpdateRefereeApply, type ChangeRequest } from '@/api/referrer'
import type { Id } from '@/common/endpoint'
import { draftOf, dropDraft, keepDraft } from '@/kit/edit/useDraft'
import { chosenHere } from '@/session/saved'
import { userInfo } from '@/session/user'
import { toReasonList } from './reasons'

export const modifyRefererParams = chosenHere<Partial<ChangeRequest>>('modifyRefererParams', {})
export const oldRefereeUser = chosenHere<Partial<PersonCard>>('oldRefereeUser', {})
export const newRefereeUser = chosenHere<Partial<PersonCard>>('newRefereeUser', {})

/** Half-way, while another brand's is being written. */
const leftFor = (brandId: Id) => `referrer application ${brandId}`

export function setModifyRefererParams(fields: Partial<ChangeRequest>) {
  modifyRefererParams.value = { ...modifyRefererParams.value, ...fields }
}
export function clearApplication() {
  dropDraft(leftFor(application().brandsId))
  modifyRefererParams.value = {}
  oldRefereeUser.value = {}
  newRefereeUser.value = {}
}

/** The text of a reason of one's own. */
export const reasonDraft = (brandId: Id) => `referrer change ${brandId}`

/** What is half-way for the other brand stays for whoever comes back to it. */
function turnTo(brandId: Id) {
  const { brandsId: other } = application()
  if (other) keepDraft(leftFor(other), { params: modifyRefererParams.value, referrer: newRefereeUser.value })
  const { params = {}, referrer = {} } =
    draftOf<{ params: Partial<ChangeRequest>; referrer: Partial<PersonCard> }>(leftFor(brandId)) ?? {}
  dropDraft(leftFor(brandId))
  modifyRefererParams.value = params
  newRefereeUser.value = referrer
}

/** Begins, or goes on with what was left half-way, and answers the reasons to choose from. */
export async function getReason(brandsId: Id) {
  const [reasons, superiors] = await Promise.all([getUpdateRefereeReason({ brandsId }), getBrandSuperior({ brandsId })])
  const { id = '', nickName, avatar } = superiors.data.refereeUser ?? {}
  if (!isBegun(brandsId)) turnTo(brandsId)
  oldRefereeUser.value = { id, nickName, avatar }
  setModifyRefererParams({ oldRefereeId: id, applyUserId: userInfo.value.id, brandsId })
  return toReasonList(reasons.data ?? [], application())
}

export function getNewRefererUser(card: PersonCard) {
  newRefereeUser.value = card
  setModifyRefererParams({ newRefereeId: card.id })
}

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
export function checkNewReferer() {
  const { brandsId, newRefereeId } = application()
  return checkNewReferee({ brandsId, newRefereeId })
}
export const submitNewReferer = () => saveUpdateRefereeApply(application())

export const isBegun = (brandId: Id) => application().brandsId === brandId
/** The reasons have been given. */
export function isUnderWay(brandId: Id) {
  const { fixedModifyReason, customModifyReason } = application()
  return isBegun(brandId) && Boolean(fixedModifyReason || customModifyReason)
}

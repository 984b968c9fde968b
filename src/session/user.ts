// Who is logged in, and what share links and promotions hand on to later registrations and purchases.
import { computed, ref } from 'vue'
import { loginByMobile, loginByPsw, loginout, type CodeCheck, type TokenReply } from '@/api/tokens'
import type { UserVo } from '@/api/user'
import { gradeIn } from '@/common/grade'
import { fallbackRefereeId } from '@/common/project'
import { hideLoading } from '@/platform/messages'
import { belongTo, followOwner, isOurs, ownerId } from '@/platform/owner'
import { onStoredElsewhere } from '@/platform/smallStorage'
import { asOwnWork } from '@/platform/work'
import { forgetPerson } from './logout'
import { readStored, saved } from './saved'

export const userInfo = saved<Partial<UserVo>>('user_info', {})
export const access_token = saved('access_token', '')
export const refresh_token = saved('refresh_token', '')
export const expries_in = saved<number | string>('expries_in', '')
/** True from the start of a logout until the next login: expired logins are no news then. */
export const stopRequestApi = ref(false)

export const hasLogin = computed(() => Boolean(access_token.value && refresh_token.value))
export const isMe = (id: string | number | null | undefined) => !!id && String(id) === String(userInfo.value.id)

export const showName = saved('showName', false)
// Who has sent the user here: the last link counts, in whichever window it was opened.
export const isRebrand = saved('isRebrand', false)
/** The sharer's user id, whatever its name says. */
export const rebrandId = saved<string | number>('rebrandId', '')
export const shareType = saved<string | number>('shareType', '0')
export const refereeType = saved<string | number>('refereeType', '0')
export const joinBrandId = saved<string | number>('joinBrandId', '')
export const promotionId = saved<string | number | false>('promotionId', '0')
export const reRefereeId = saved<string | number>('reRefereeId', '0')
export const quilloconfig = saved<Record<string, unknown>>('quilloconfig', {})
export const indexshowopen = ref(false)

export const CLOSE_INDEXOPEN = () => void (indexshowopen.value = false)

/** The operator's own id stands in links that nobody shared: it makes nobody a customer. */
export const SET_REBRANDID = (id: string | number) => {
  if (String(id) !== fallbackRefereeId || id === '') rebrandId.value = id
}

/** A referee named by a link: anybody can write one, so only what can be a user id counts. */
export const isRefereeId = (id: string | undefined): id is string =>
  /^[0-9a-z]{9}$/i.test(id ?? '') && id !== 'undefined'

function keepTokens({ access_token: access, refresh_token: refresh, expires_in }: TokenReply) {
  access_token.value = access
  refresh_token.value = refresh
  expries_in.value = expires_in
}
/** Who has logged in is known a moment later: until then nothing of a former user is theirs. */
async function begin(tokens: TokenReply) {
  if (userInfo.value.id) await (await asOwnWork(import('./aside'))).makeRoom(forgetPerson)
  keepTokens(tokens)
}

export async function codeLogin(form: CodeCheck) {
  stopRequestApi.value = false
  const tokens = loginByMobile(form)
  tokens.catch(hideLoading)
  await begin(await tokens)
}
/** `passwd` comes enciphered. */
export async function pswLogin(form: { countryCode: string; mobile: string; passwd: string }) {
  stopRequestApi.value = false
  await begin(await loginByPsw(form))
}
/** With tokens obtained elsewhere: a one-tap login, a provider's account. */
export async function otherLogin(tokens: TokenReply) {
  stopRequestApi.value = false
  await begin(tokens)
}
export const refreshToken = async (tokens: TokenReply) => keepTokens(tokens)

/** What the user is in a brand. Prices, limits and entries go by this. */
export const standingIn = (brandsId: string | number) => gradeIn(brandsId, userInfo.value.userBrandInfos)

export async function setUserInfo(user: Partial<UserVo>) {
  // The login has ended in another window, or is somebody else's: this one is about to start anew.
  if (ownerId() && !isOurs()) return
  const id = String(user.id ?? '')
  if (ownerId() && ownerId() !== id) forgetPerson()
  belongTo(id)
  const brands = [...(user.userBrandInfos ?? [])].sort((a, b) => a.grade - b.grade)
  // Prices and limits go by what somebody is at best.
  userInfo.value = brands.length ? { ...user, userBrandInfos: brands, userType: brands[0]!.grade } : user
}

/** Ends the login here at once, whatever the server says to it: nobody walks away still logged in. */
export async function logOut() {
  const ending = access_token.value ? loginout() : Promise.resolve()
  stopRequestApi.value = true
  keepTokens({ access_token: '', refresh_token: '', expires_in: 0 })
  forgetPerson()
  ending.catch(() => {})
}

/** All windows of a browser share the login. When somebody else has it, or nobody, the others don't go on showing the former user. */
export function followOtherWindows() {
  // An older app has kept its user without saying whose the phone is.
  followOwner(userInfo.value.id ? String(userInfo.value.id) : undefined)
  onStoredElsewhere((key) => {
    if (isOurs()) readStored(key)
  })
}

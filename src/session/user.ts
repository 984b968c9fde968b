// Who is logged in, and what share links and promotions hand on to later registrations and purchases.
import { computed, ref } from 'vue'
import { loginByMobile, loginByPsw, loginout, type CodeCheck, type TokenReply } from '@/api/tokens'
import type { UserVo } from '@/api/user'
import { gradeIn } from '@/common/grade'
import { fallbackRefereeId } from '@/common/project'
import { dropAllKept } from '@/platform/kept'
import { hideLoading } from '@/platform/messages'
import { belongTo, belongToNobody, followOwner, isOurs, KEY, ownerId, waitsForOwner } from '@/platform/owner'
import { getStorage, onStoredElsewhere, setStorage } from '@/platform/storage'
import { forgetPerson, halfWay } from './logout'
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
  if (Number(id) !== Number(fallbackRefereeId) || id === '') rebrandId.value = id
}

/** A referee named by a link: anybody can write one, so only what can be a user id counts. */
export const isRefereeId = (id: string | undefined): id is string =>
  /^[0-9a-z]{9}$/i.test(id ?? '') && id !== 'undefined'

function keepTokens({ access_token: access, refresh_token: refresh, expires_in }: TokenReply) {
  access_token.value = access
  refresh_token.value = refresh
  expries_in.value = expires_in
}
/** Who has logged in is known a moment later: until then nothing of the former user is theirs. */
function begin(tokens: TokenReply) {
  if (userInfo.value.id) lapsed = forgetPerson(true)
  keepTokens(tokens)
}

export async function codeLogin(form: CodeCheck) {
  stopRequestApi.value = false
  const tokens = loginByMobile(form)
  tokens.catch(hideLoading)
  begin(await tokens)
}
/** `passwd` comes enciphered. */
export async function pswLogin(form: { countryCode: string; mobile: string; passwd: string }) {
  stopRequestApi.value = false
  begin(await loginByPsw(form))
}
/** With tokens obtained elsewhere: a one-tap login, a provider's account. */
export async function otherLogin(tokens: TokenReply) {
  stopRequestApi.value = false
  begin(tokens)
}
export const refreshToken = async (tokens: TokenReply) => keepTokens(tokens)

/** What a login that ran out has taken from the screen. It lies in memory until somebody logs in. */
let lapsed: (() => void) | undefined

/** Whatever happens to the former user's things, the new login stands. */
function keepingLogin(change: () => void) {
  const tokens = {
    access_token: access_token.value,
    refresh_token: refresh_token.value,
    expires_in: Number(expries_in.value),
  }
  change()
  keepTokens(tokens)
}

/** What the user is in a brand. Prices, limits and entries go by this. */
export const standingIn = (brandsId: string | number) => gradeIn(brandsId, userInfo.value.userBrandInfos)

export async function setUserInfo(user: Partial<UserVo>) {
  const id = String(user.id ?? '')
  if (ownerId() && ownerId() !== id) keepingLogin(() => forgetPerson())
  belongTo(id)
  const { of, left = [] } = halfWay.take()
  const takeUp = () => {
    for (const [key, value] of left) if (!getStorage(key)) setStorage(key, value)
    readStored(null)
  }
  if (of === id) keepingLogin(lapsed ?? takeUp)
  lapsed = undefined
  const brands = [...(user.userBrandInfos ?? [])].sort((a, b) => a.grade - b.grade)
  // Prices and limits go by what somebody is at best.
  userInfo.value = brands.length ? { ...user, userBrandInfos: brands, userType: brands[0]!.grade } : user
}

/** Ends the login here at once, whatever the server says to it: nobody walks away still logged in. `ranOut`: the user didn't ask for it, and finds everything again after the next login. */
export async function logOut({ ranOut = false } = {}) {
  const ending = access_token.value ? loginout() : Promise.resolve()
  stopRequestApi.value = true
  const giveBack = forgetPerson(ranOut)
  lapsed = ranOut ? giveBack : undefined
  ending.catch(() => {})
}

/** All windows of a browser share the login. When somebody else has it, or nobody, the others don't go on showing the former user. */
export function followOtherWindows() {
  // An older app has kept its user without saying whose the phone is.
  if (userInfo.value.id) belongTo(String(userInfo.value.id))
  // Somebody has logged in, and the server couldn't say yet who: it needn't be the one whose login ran out.
  else if (hasLogin.value && waitsForOwner()) {
    dropAllKept()
    belongToNobody()
  }
  followOwner()
  onStoredElsewhere((key) => {
    if (!isOurs()) return
    if (key === KEY) readStored(null)
    // Nor does a login elsewhere count here until it's known whose it is.
    else if (!waitsForOwner() || !key || !getStorage(key)) readStored(key)
  })
}

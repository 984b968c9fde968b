// The ways into a login that don't need the login page.
import { fastLoginApi, type TokenReply } from '@/api/login'
import { getSummary } from '@/api/user'
import { msg } from '@/common/msg'
import { nav } from '@/platform/pages'
import { oneTapLogin } from '@/platform/signin'
import { configEntry, updateCache } from './common'
import { otherLogin, setUserInfo } from './user'

const loginPage = (storeRefeedId: string) => nav.push(`/pages/login/newLogin/newLogin?storeRefeedId=${encodeURIComponent(storeRefeedId)}`)

/** After the tokens: who is it? */
export async function loadUser() {
  const { data } = await getSummary()
  await setUserInfo(data.userVo)
  updateCache({ key: 'userInfoValidityPeriod', value: Date.now() })
}

/**
 * The operator's one-tap login on the phone's own number, or else the login page. Resolves once somebody is logged
 * in here; when another page takes over it stays pending, and that page decides where to go.
 */
export async function fastLogin(storeRefeedId = ''): Promise<void> {
  const number = await oneTapLogin()
  if (number === 'closed') return new Promise(() => {})
  if (!number) {
    void loginPage(storeRefeedId)
    return new Promise(() => {})
  }
  let tokens: TokenReply
  try {
    tokens = await fastLoginApi({ openId: number.phone })
  } catch (failure) {
    if ((failure as { msg?: string }).msg === '用户不存在') notRegistered(number.phone, storeRefeedId)
    return new Promise(() => {})
  }
  await otherLogin(tokens)
  msg.toast('登录成功', 1000)
  await loadUser()
}

function notRegistered(mobile: string, storeRefeedId: string) {
  if (configEntry('registerSwitch')?.value === 'on') return msg.toast('当前手机号未注册', 3000)
  const userParams = encodeURIComponent(JSON.stringify({ mobile, origin: 3, countryCode: '86', fastLogin: true }))
  void nav.push(`/pages/login/newLogin/setReferee?userParams=${userParams}&storeRefeedId=${encodeURIComponent(storeRefeedId)}`)
}

/** For a number that another step has just checked; rejects when the login fails. */
export async function aotuLogin(phone: string) {
  await otherLogin(await fastLoginApi({ openId: phone }))
  await loadUser()
}

export async function loginModel(title = '') {
  const { confirm } = await msg.showModal({ title, content: '您还未登录，请先登录!', confirmText: '去登录' })
  if (confirm) void fastLogin()
}

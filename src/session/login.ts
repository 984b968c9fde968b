// What asks for a login, or needs one: the ways into it, and what the account says of its user.
import { watch } from 'vue'
import { fastLoginApi, type Newcomer, type OpenIdLogin } from '@/api/login'
import type { TokenReply } from '@/api/tokens'
import { getSummary } from '@/api/user'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { absolute, nav, top } from '@/platform/pages'
import { oneTapLogin } from '@/platform/signin'
import { giveBack } from './aside'
import { configEntry, updateCache } from './common'
import { isLogin } from './navigation'
import { hasLogin, otherLogin, setUserInfo, userInfo } from './user'

/** What the login pages hand on to each other, in memory only: a link could claim anything. */
export interface LoginWay {
  /** A provider's account that belongs to nobody yet. */
  provider?: OpenIdLogin
  newcomer?: Newcomer
}

/** What its page is told: `to` is where the user was going when the app asked who he is. */
const loginQuery = (storeRefeedId: string, to?: string) => ({ storeRefeedId, to: to && absolute(to) })

/** After the tokens: who is it? */
export async function loadUser() {
  const { data } = await getSummary()
  // An answer without anybody tells nothing of who is here.
  if (data.userVo.id) {
    await setUserInfo(data.userVo)
    await giveBack(String(data.userVo.id))
  }
  updateCache({ key: 'userInfoValidityPeriod', value: Date.now() })
  return data.userVo
}

/** One that was set on another phone counts: nobody is told the contrary before the server was asked. */
export async function hasPaymentPassword() {
  if (!userInfo.value.paymentPassword) await loadUser()
  return !!userInfo.value.paymentPassword
}

/**
 * The operator's one-tap login on the phone's own number, or else the login page. Resolves once somebody is logged
 * in here; when another page takes over it stays pending, and that page goes on to `to` with what is for it, or back.
 */
export async function fastLogin(storeRefeedId = '', to?: string, onward?: unknown): Promise<void> {
  // By another window, or the server couldn't say then who it is.
  if (hasLogin.value) return void (userInfo.value.id || (await loadUser()))
  const number = await oneTapLogin()
  if (number === 'closed') return new Promise(() => {})
  if (!number) {
    void nav.push(pageUrl('login/newLogin/newLogin', loginQuery(storeRefeedId, to)), { hand: onward })
    return new Promise(() => {})
  }
  let tokens: TokenReply
  try {
    tokens = await fastLoginApi({ openId: number.phone })
  } catch (failure) {
    if ((failure as { msg?: string }).msg === '用户不存在') notRegistered(number.phone, storeRefeedId, to, onward)
    return new Promise(() => {})
  }
  await otherLogin(tokens)
  msg.toast('登录成功', 1000)
  await loadUser()
}

function notRegistered(mobile: string, storeRefeedId: string, to?: string, onward?: unknown) {
  if (configEntry('registerSwitch')?.value === 'on') return msg.toast('当前手机号未注册', 3000)
  void nav.push(pageUrl('login/newLogin/setReferee', loginQuery(storeRefeedId, to)), {
    hand: onward,
    secret: { newcomer: { mobile, origin: 3, countryCode: '86', fastLogin: true } } satisfies LoginWay,
  })
}

let forget = () => {}

interface LoginQuestion {
  content?: string
  confirmText?: string
  /** The way in, where it isn't the usual one. */
  login?: () => Promise<unknown>
  /** Done once, when the guest comes back to this page from that very login. */
  after?: () => unknown
}

/** Offers a guest the login. Answers whether the guest wants to. */
export async function loginModel(
  title = '',
  { content = '您还未登录，请先登录!', confirmText = '去登录', login = () => fastLogin(), after }: LoginQuestion = {},
) {
  const { confirm } = await msg.showModal({ title, content, confirmText })
  // The login page may take over, and then this never settles: the button that asked mustn't wait for it.
  if (confirm) void login().then(after && onceBack(after))
  return confirm
}

/** The same, in the words that invite to what only members can do: "登录后即可发布动态". */
export const askLogin = (content: string, after?: () => unknown) =>
  loginModel('温馨提示', { content, confirmText: '立即登录', after })

function onceBack(after: () => unknown) {
  forget()
  const page = top.value
  let waiting = true
  const stop = watch(top, (now, before) => {
    if (now === page) void arrive()
    else if (before === page && !isLogin(now?.route ?? '')) forget()
  })
  forget = () => {
    waiting = false
    stop()
  }
  async function arrive() {
    const due = waiting && hasLogin.value
    forget()
    if (due) await after()
  }
  return arrive
}

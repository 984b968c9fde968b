// What follows a login, whichever way it was made: who it is, what the guest had in the cart, and the way on.
import { CART } from '@/api/cart'
import { fastLoginApi } from '@/api/login'
import { msg } from '@/common/msg'
import { bear, inBackground } from '@/common/request'
import { getAddress } from '@/features/address/address'
import { doCart } from '@/features/cart/guestCart'
import { loadCart } from '@/features/cart/shownCart'
import { handedTo } from '@/platform/kept'
import { currentPages, forApp, nav } from '@/platform/pages'
import { markAllStale } from '@/session/common'
import { loadUser } from '@/session/login'
import { isLogin } from '@/session/navigation'
import { otherLogin, userInfo } from '@/session/user'

export const HOME = '/pages/tabBar/index'
export const MY = '/pages/tabBar/my'
export const LOGIN = 'pages/login/newLogin/newLogin'

export async function refreshUser() {
  // Only a guest's cart joins the account's: the lines of somebody who was logged in belong to him.
  const joined = userInfo.value.id ? Promise.resolve() : doCart({ type: CART.takeOver }).catch(bear)
  markAllStale()
  // The login holds whether or not the server can say who it is: fastLogin() asks again.
  await loadUser().catch(bear)
  void getAddress()
  void joined.then(() => inBackground(loadCart))
}

/** Logs in a number that another step has just checked; rejects when that fails. */
export async function autoLogin(phone: string) {
  await otherLogin(await fastLoginApi({ openId: phone }))
  await refreshUser()
}

/**
 * Leaves the login pages, however many there were: for where the user was going, or else back to where he was. `tab`
 * is shown when that was only another tab, or nowhere. Whoever didn't wait on the page that logs him in is led on from
 * the login page that he has come to.
 */
export const leaveLogin = (tab?: string) => forApp(() => leave(tab))
function leave(tab?: string) {
  const pages = currentPages()
  const at = pages.findLastIndex(({ route }) => !isLogin(route))
  const first = pages[at + 1]
  const { to } = first?.query ?? {}
  const hand = first && handedTo(first.id)
  const steps = pages.length - 1 - at
  if (!steps) return
  if (to) return nav.replace(to, { pages: steps, hand })
  return at < 0 || (tab && pages[at]!.tab) ? nav.switchTab(tab ?? HOME) : nav.back(steps)
}

/** After a registration or a binding: what is done stays done, so when only the login fails the user logs in like everybody else. */
export async function loginOrAgain(login: Promise<unknown>) {
  try {
    await login
    return true
  } catch (failure) {
    bear(failure)
    await startAgain(LOGIN, '登录没有成功，请重新登录')
    return false
  }
}

/** What proves somebody isn't kept over a reload, nor taken from a link: the way begins again at `first`. */
export function startAgain(first: string, why = '页面已重新打开，为了安全请重新填写', hand?: unknown) {
  if (why) msg.toast(why)
  const pages = currentPages()
  const at = pages.findLastIndex(({ route }) => route === first)
  return at < 0 ? nav.replace(`/${first}`, { hand }) : nav.back(pages.length - 1 - at)
}

// Moving between pages by the app's own words, asking for a login where the target needs one.
import { msg } from '@/common/msg'
import { asOwnWork, nav } from '@/platform/pages'
import { hasLogin } from './user'

export const TABS = {
  index: '/pages/tabBar/index',
  mall: '/pages/tabBar/mall',
  entry: '/pages/tabBar/entry',
  cart: '/pages/cart/tabcart',
  my: '/pages/tabBar/my',
  farm: '/pages/tabBar/land',
}
type TabName = keyof typeof TABS
export const isLogin = (route: string) => /^pages\/login\/(?:newLogin\/|login$)/.test(route)

type How = Parameters<typeof nav.push>[1]

/** Logs in and goes on to the target. Nobody waits for it: the login page may take over, and then it never settles. */
export async function tofastLogin(kind: 'tabbar' | 'noTabbar', target: string, how?: How) {
  const { fastLogin } = await asOwnWork(import('./login'))
  await fastLogin('', target, how?.hand)
  void (kind === 'tabbar' ? nav.switchTab(target) : nav.push(target, how))
}

async function askFirst(kind: 'tabbar' | 'noTabbar', target: string, how?: How) {
  const { loginModel } = await asOwnWork(import('./login'))
  await loginModel('', { content: '您还未登录,不能操作该功能!', login: () => tofastLogin(kind, target, how) })
}

export async function switchTo(name: TabName, needLogin = false) {
  const target = TABS[name]
  if (needLogin && !hasLogin.value) await askFirst('tabbar', target)
  else if (!target || (needLogin && name === 'entry')) msg.toast('参数错误')
  else await nav.switchTab(target)
}

export function reLaunch(name: TabName) {
  if (!TABS[name] || name === 'entry' || name === 'farm') return msg.toast('参数错误')
  void nav.relaunch(TABS[name])
}

export async function navTo(url: string, needLogin = false, after?: () => void, how?: How) {
  if (needLogin && !hasLogin.value) return askFirst('noTabbar', url, how)
  void nav.push(url, how)
  after?.()
}

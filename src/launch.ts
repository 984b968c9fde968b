// What follows once the first page is on the screen, and what goes on for the life of the app.
import { watch } from 'vue'
import { getConfigs, maintaining, type ConfigMap } from '@/api/config'
import { refreshToken as askNewTokens } from '@/api/login'
import { cacheItem as CACHED, latestVersionItem as LATEST, type CacheEntry } from '@/common/cache'
import { timeFormat } from '@/common/dates'
import type { Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { ACC_BASE } from '@/common/project'
import { bear, inBackground, isFailure } from '@/common/request'
import { storage } from '@/common/storage'
import { followDays } from '@/platform/clock'
import { keepOnPhone, onAppShown, setBadge } from '@/platform/device'
import { request } from '@/platform/http'
import '@/platform/keyboard'
import { getNetworkType } from '@/platform/network'
import { asOwnWork, forApp, nav, readAgain, top, type Query } from '@/platform/pages'
import { setStorage } from '@/platform/smallStorage'
import { reachSmallControls } from '@/platform/thumb'
import { endLogin, lookBack } from '@/session/aside'
import * as common from '@/session/common'
import { loadUser, loginModel } from '@/session/login'
import { TABS } from '@/session/navigation'
import { link } from '@/session/saved'
import * as user from '@/session/user'

const CHECK_EVERY = 60_000
const RETRY = 2000
/** By then the user has seen the first page, and the line is free. */
const SETTLED = 5000

let asking = false
/** A page that needs a login was opened without one, by a link for example: one question, however many calls it made. */
async function askGuest() {
  // A login that has just run out has been told of.
  if (asking || user.stopRequestApi.value) return
  asking = true
  msg.hideLoading()
  await loginModel().finally(() => {
    asking = false
  })
}

export async function loginExpired(token: string) {
  // Another window has ended it already, or renewed it.
  if (token !== storage.getByName('access_token').value) return
  if (!user.hasLogin.value) return askGuest()
  const isOnTab = top.value!.tab
  endLogin()
  msg.hideLoading()
  // What shows behind the question is nobody's.
  void nav.relaunch(TABS.my)
  await msg.showModal({ content: '令牌已失效，请重新登录', showCancel: false, ofApp: true })
  if (!isOnTab) await nav.push('/pages/login/newLogin/newLogin')
}

/** What a timer begins isn't the work of the page that happens to show. */
const forAppLater = (step: () => unknown) => () => void forApp(step)

/** Everything that may wait until the first page is on the screen. It goes on when that page is left. */
export const launch = () => forApp(start)
function start() {
  followDays()
  lookBack()
  // What was today's is yesterday's now.
  watch(() => timeFormat(), readAgain)
  reachSmallControls()
  // A page that a link has opened came without the table of all others.
  import('./findPage').catch(() => {})
  import('@/features/home/doors').catch(() => {})
  listenToServer()
  renewUser()
  onAppShown(renewUser)
  void getSystemStatus()
  setInterval(forAppLater(getSystemStatus), CHECK_EVERY)
  setTimeout(forAppLater(getNetworkStatus), RETRY)
  const { storeId = '' } = link.value
  rememberSharer(link.value)
  link.value = { storeId }
  void chooseStore(storeId)
  if (import.meta.env.PROD) setTimeout(keepOnPhone, SETTLED)
  if (import.meta.env.DEV)
    watch(
      top,
      () =>
        import('@/session/visits').then(
          ({ userActionRecord }) => userActionRecord(),
          () => {},
        ),
      { immediate: true },
    )
  watch(
    user.hasLogin,
    () => {
      setBadge(0)
      setStorage('ai-detectionid-body', '')
    },
    { immediate: true },
  )
}

/** What he may buy, or has set, may have changed on another phone. */
function renewUser() {
  if (user.hasLogin.value) inBackground(loadUser).catch(bear)
}

function listenToServer() {
  import('@/features/messages/imUtils').then(
    ({ imUtils }) => forApp(imUtils.init),
    () => setTimeout(listenToServer, CHECK_EVERY),
  )
}

/** The store that a shared link names is opened at once; any other can wait for a network. */
async function chooseStore(id: string) {
  const storeId = /^\d+$/.test(id) ? id : undefined
  if (!storeId)
    await asOwnWork(
      new Promise((resolve) => {
        setTimeout(resolve, RETRY)
      }),
    )
  if ((await asOwnWork(getNetworkType())) === 'none') return
  const { getAndSetDefaultStore } = await asOwnWork(import('@/features/stores/stemCells'))
  await getAndSetDefaultStore({ storeId, homePage: true })
}

/** One notice at a time, and again after every "确定" for as long as the maintenance lasts. */
async function getSystemStatus(): Promise<void> {
  // Asked past the request layer, which would take the notice for a failure.
  const { body } = await request({ url: ACC_BASE + maintaining.declaration.path }).catch(() => ({ body: undefined }))
  const { code, msg: notice } = Object(body) as Partial<Reply<unknown>>
  if (code !== 1 || common.requestFailedShowModalLocked.value) return
  common.requestFailedShowModalLocked.value = true
  // An empty text would ask nothing, and the server at once again.
  const content = notice?.trim() || '系统维护中，请稍后再试'
  await msg.showModal({ title: '提示', content, showCancel: false, ofApp: true })
  common.requestFailedShowModalLocked.value = false
  return getSystemStatus()
}

async function getNetworkStatus(): Promise<void> {
  if ((await asOwnWork(getNetworkType())) === 'none') return void setTimeout(forAppLater(getNetworkStatus), RETRY)
  const configs = await getConfigs().then(
    (reply) => reply.data,
    () => undefined,
  )
  if (configs) {
    setStorage('allConfig', configs)
    common.DEAL_QUILLO_fARM(configs)
    common.cacheItem.value = Object.fromEntries(
      CACHED.flatMap((name) => {
        const entry = configs[name]
        return entry ? [[name, { name: entry.name, value: entry.value, timeout: 0 }]] : []
      }),
    )
    common.latestVersionItem.value = Object.fromEntries(
      LATEST.filter((name) => configs[name]).map((name) => [name, configs[name]]),
    ) as ConfigMap
  } else if (!Object.keys(common.cacheItem.value).length) {
    // How long data stays fresh can be guessed; until when an order can be paid can't.
    const periods = CACHED.filter((name) => name.endsWith('Period'))
    common.cacheItem.value = Object.fromEntries(periods.map((name) => [name, { name, value: 60_000, timeout: 0 }]))
    return
  }
  await tokenRefresh(common.cacheItem.value.tokenValidityPeriod)
}

/** An old login is renewed once a start. Only a refusal ends it: without a network it waits for the next start. */
async function tokenRefresh(validity: CacheEntry | undefined) {
  const { value: token, dateTime = 0 } = storage.getByName('access_token')
  if (!token || !validity || Date.now() - dateTime <= Number(validity.value)) return
  try {
    const renewed = await askNewTokens({ refresh_token: user.refresh_token.value })
    // Somebody else may be logged in by now, or nobody.
    if (token === user.access_token.value) await user.refreshToken(renewed)
  } catch (failure) {
    const refused = isFailure(failure) && failure.status > 0 && failure.status < 500
    if (refused) await loginExpired(token)
  }
}

/** Whoever shared the link that opened the app is remembered for later joins and purchases. */
function rememberSharer({ time, refereeId, shareType }: Query) {
  if (!time) return
  if (user.isRefereeId(refereeId)) user.SET_REBRANDID(refereeId)
  user.shareType.value = shareType === undefined ? 0 : 1
}

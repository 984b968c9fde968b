// Runs before the app's own code, so it's bundled by itself and small: shows the home page as it was last seen or asks for
// what it's about to need, clears it away when another page is opened, and starts the app.
import { identityHeaders } from './common/identity'
import { ACC_BASE, API_BASE } from './common/project'
import { deviceId } from './platform/device'
import { startCall } from './platform/started'
import { getStorage } from './platform/storage'
import type { Seen } from './platform/seen'

const app = new URL(document.currentScript!.dataset.app!, location.origin).href
const frame = document.getElementById('frame')!

/** While the app's code runs nothing else happens on the screen: what is about to come may come first, but not for long. */
const soon = (coming: Promise<unknown>, ms: number) => Promise.race([coming.catch(() => {}), new Promise((resolve) => setTimeout(resolve, ms))])

async function showAgain({ html }: Seen) {
  frame.innerHTML = html
  const [largest] = [...frame.querySelectorAll('img')].sort((one, other) => other.width - one.width)
  await largest?.decode()
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
}

async function callAhead() {
  const login = getStorage<{ value: string }>('orl-access_token')
  const headers = identityHeaders({ flowId: deviceId(), clientId: getStorage('oaid_key') || deviceId(), token: login && login.value })
  const contents = startCall(`${ACC_BASE}/app_common_contents/v2/list`, headers)
  startCall(`${API_BASE}/content/navigate/list/1`, headers)
  startCall(`${API_BASE}/mall/content/proclamation/getProclamationList`, headers)
  const href = JSON.parse((await contents).text).data.velmoraIndexDisplayPicsTop[0].pic
  document.head.append(Object.assign(document.createElement('link'), { rel: 'preload', as: 'image', href }))
}

async function begin() {
  const route = location.pathname.slice(1)
  const seen = getStorage<{ value: Seen }>('orl-first_screen')
  if (route ? route !== 'pages/tabBar/index' : getStorage('adv')) frame.textContent = ''
  else if (seen && seen.value.app === app) await soon(showAgain(seen.value), 100)
  else await soon(callAhead(), 60)
  await import(/* @vite-ignore */ app)
}
void begin()

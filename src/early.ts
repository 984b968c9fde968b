// Runs before the app's own code, so it's bundled by itself and small: asks for what the home page is about to
// need, clears its first screen away when another page is opened, and starts the app.
import { identityHeaders } from './common/identity'
import { ACC_BASE, API_BASE } from './common/project'
import { deviceId } from './platform/device'
import { startCall } from './platform/started'
import { getStorage } from './platform/storage'

const app = document.currentScript!.dataset.app!
const frame = document.getElementById('frame')!

/** The first banner is the largest thing on the screen: it's on its way before the page that shows it. */
function loadPicture(href: string) {
  const link = Object.assign(document.createElement('link'), { rel: 'preload', as: 'image', href })
  document.head.append(link)
}

async function callAhead() {
  // What was shown last comes again at once; the app asks for news when that is on the screen.
  const kept = getStorage<{ value: { answer: { picUrl: string }[] } }>('orl-kept-velmoraIndexDisplayPicsTop')
  if (kept) return loadPicture(kept.value.answer[0]!.picUrl)

  const login = getStorage<{ value: string }>('orl-access_token')
  const headers = identityHeaders({
    flowId: deviceId(),
    clientId: getStorage('oaid_key') || deviceId(),
    token: login && login.value,
  })
  const contents = startCall(`${ACC_BASE}/app_common_contents/v2/list`, headers)
  startCall(`${API_BASE}/content/navigate/list/1`, headers)
  startCall(`${API_BASE}/mall/content/proclamation/getProclamationList`, headers)
  loadPicture(JSON.parse((await contents).text).data.velmoraIndexDisplayPicsTop[0].pic)
}

/** While the app's code runs nothing else happens on the screen: what is about to come may come first, but not for long. */
const soon = (coming: Promise<unknown>, ms: number) =>
  Promise.race([coming.catch(() => {}), new Promise((resolve) => setTimeout(resolve, ms))])

async function begin() {
  const route = location.pathname.slice(1)
  if (route ? route !== 'pages/tabBar/index' : getStorage('adv')) frame.textContent = ''
  else await soon(callAhead(), 60)
  await import(/* @vite-ignore */ app)
}
void begin()

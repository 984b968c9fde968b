// The service worker: keeps the app on the phone, so that it opens without a network. `FILES` and `BUILD` are written before it by the build.
/** How long the server's page is waited for, in ms, before the one that is kept shows. */
let patience = 3000

/**
 * What the first pages need, one file at a time: whatever somebody waits for goes first. The others' files are kept as they
 * are used. The page itself must be the one that belongs to them.
 */
async function install() {
  const build = await caches.open(BUILD)
  for (const file of [new Request('/', { cache: 'reload' }), ...FILES]) await build.add(file)
}

/** Runs when nobody uses the build before any more. */
async function activate() {
  for (const name of await caches.keys()) if (name !== BUILD) await caches.delete(name)
  await registration.navigationPreload?.enable()
  await clients.claim()
}

/** Some servers add "Vary: Origin", but a file is the same for everybody. */
const kept = (request) => caches.match(request, { ignoreVary: true })

/** The browser asks for every page while this worker still wakes up. Asked again, the server might begin a payment twice. */
const ask = async ({ request, preloadResponse }) => (await preloadResponse) ?? fetch(request)

/** The newest build when the server answers, else the one that is kept. */
async function page(event) {
  const asked = ask(event)
  const answer = await Promise.race([asked, new Promise((resolve) => setTimeout(resolve, patience))]).catch(() => {})
  if (answer && answer.status < 500) return answer
  return (await kept('/')) ?? asked
}

async function code(request) {
  const found = await kept(request)
  if (found) return found
  const answer = await fetch(request)
  if (answer.ok) await (await caches.open(BUILD)).put(request, answer.clone())
  // A newer build has taken its place: after a reload the page that is kept would lead here again.
  if (answer.status === 404) patience = 20_000
  return answer
}

const nothing = () =>
  new Response('<svg xmlns="http://www.w3.org/2000/svg"/>', { headers: { 'content-type': 'image/svg+xml' } })
/** Pictures that were seen before are still in the browser's own store, though it finds them too old; others leave their place empty. */
const picture = async (request) =>
  (await kept(request)) ??
  fetch(request)
    .catch(() => fetch(request, { cache: 'force-cache' }))
    .catch(nothing)

/** A window of the app hears of the tap. The phone may have thrown it away: then a new one opens where the notification leads. */
async function tapped({ data }) {
  const [open] = await clients.matchAll({ type: 'window', includeUncontrolled: true })
  if (!open) return clients.openWindow(data?.url ?? '/pages/systemMessage/index')
  open.postMessage({ type: 'click', payload: data })
  return open.focus()
}

addEventListener('notificationclick', (event) => {
  event.notification.close()
  event.waitUntil(tapped(event.notification))
})
addEventListener('install', (event) => {
  // With a network nobody waits for this worker to wake up.
  event.addRoutes?.(
    ['/', '/pages/*', '/assets/*', '/static/*'].map((pathname) => ({
      condition: { urlPattern: { pathname }, requestMethod: 'GET' },
      source: 'race-network-and-fetch-handler',
    })),
  )
  event.waitUntil(install())
})
addEventListener('activate', (event) => event.waitUntil(activate()))
addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname } = new URL(request.url)
  if (origin !== location.origin || request.method !== 'GET') return
  if (request.mode === 'navigate') event.respondWith(/^\/(pages\/|$)/.test(pathname) ? page(event) : ask(event))
  else if (pathname.startsWith('/assets/')) event.respondWith(code(request))
  else if (pathname.startsWith('/static/')) event.respondWith(picture(request))
})

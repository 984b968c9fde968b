// The service worker: keeps the app on the phone, so that it opens without a network. `FILES` is written before it by the build.
const NAME = 'app'
const PATIENCE = 3000
/** So many at a time: what the user does meanwhile needs the line more. */
const LANES = 4

/** Some servers add "Vary: Origin", but a file is the same for everybody. */
const kept = (request) => caches.match(request, { ignoreVary: true })

/** The page itself comes last: it's of no use without its files. Code that didn't change is there from the build before. */
async function install() {
  const cache = await caches.open(NAME)
  const files = FILES.values()
  await Promise.all(Array.from({ length: LANES }, async () => {
    for (const file of files) if (!file.startsWith('/assets/') || !(await kept(file))) await cache.add(file)
  }))
  await cache.add(new Request('/', { cache: 'reload' }))
}

/** Comes when nobody uses the build before any more. */
async function tidy() {
  const cache = await caches.open(NAME)
  for (const { url } of await cache.keys()) if (!['/', ...FILES].includes(new URL(url).pathname)) await cache.delete(url)
  await registration.navigationPreload?.enable()
  await clients.claim()
}

/** The newest build when the server answers, else the one that is kept. */
async function page({ request, preloadResponse }) {
  // The browser asks while this worker still wakes up.
  const asked = preloadResponse.then((early) => early ?? fetch(request))
  const answer = await Promise.race([asked, new Promise((resolve) => setTimeout(resolve, PATIENCE))]).catch(() => {})
  if (answer && answer.status < 500) return answer
  return await kept('/') ?? asked
}

const nothing = () => new Response('<svg xmlns="http://www.w3.org/2000/svg"/>', { headers: { 'content-type': 'image/svg+xml' } })
/** Pictures that were seen before are still in the browser's own store, though it finds them too old; others leave their place empty. */
const picture = (request) => fetch(request).catch(() => fetch(request, { cache: 'force-cache' })).catch(nothing)

addEventListener('install', (event) => event.waitUntil(install()))
addEventListener('activate', (event) => event.waitUntil(tidy()))
addEventListener('fetch', (event) => {
  const { origin, pathname } = new URL(event.request.url)
  if (origin !== location.origin || event.request.method !== 'GET') return
  if (event.request.mode === 'navigate') {
    if (/^\/(pages\/|$)/.test(pathname)) event.respondWith(page(event))
  } else if (FILES.includes(pathname)) event.respondWith(kept(event.request).then((file) => file ?? fetch(event.request)))
  else if (pathname.startsWith('/static/')) event.respondWith(picture(event.request))
})

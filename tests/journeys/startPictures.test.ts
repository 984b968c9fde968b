/*
 * Follows the pictures that the app shows when it opens: one start fetches them, the next shows
 * them, and the home page comes after. `openTwice` does the first start and waits until the
 * pictures are noted in `localStorage`; the tests then start anew. Time is wound by hand where
 * waiting matters, and requests are aborted to play a lost picture or a lost network.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

/** A shop whose pictures the first start has fetched, and what starts the app anew. */
async function openTwice() {
  const app = await openApp()
  // A missing entry parses to null, which is falsy, so this waits until the first start has stored
  // something.
  await app.page.waitForFunction(() => JSON.parse(localStorage.getItem('advImag') ?? 'null'))
  return { ...app, start: () => app.page.goto(new URL('/', app.page.url()).href) }
}
const HOME = '**/pages/tabBar/index'

test('what one start has fetched is shown at the next, and the home page follows the last picture', async () => {
  const { page, screen, see, tap, start } = await openTwice()
  // Installed before the start, so that the page's timers run by `runFor` and not by themselves.
  await page.clock.install()
  await start()
  await see('跳过')
  // Nobody is hurried past the first one.
  await page.clock.runFor(10_000)
  await see('跳过')
  // Scrolling by one width brings the second picture.
  await screen.locator('.swiper').evaluate((pictures) => pictures.scrollTo({ left: pictures.clientWidth }))
  // Each attempt winds the clock 3.1 seconds further, until the page has changed.
  await expect.poll(() => page.clock.runFor(3100).then(() => page.url())).toContain('/pages/tabBar/index')

  // Whoever has skipped the pictures isn't called back from where he went.
  await start()
  await screen.locator('.swiper').evaluate((pictures) => pictures.scrollTo({ left: pictures.clientWidth }))
  await tap('跳过')
  await page.waitForURL(HOME)
  await tap('商城')
  await page.waitForURL('**/pages/tabBar/mall')
  // Time enough for a timer left over from the pictures to fire, had skipping not stopped it.
  await page.clock.runFor(10_000)
  expect(page.url()).toContain('/pages/tabBar/mall')
})

test('without a network the app starts with the home page', async () => {
  const { page, miss, see, start } = await openTwice()
  await page.addInitScript(() => Object.defineProperty(Navigator.prototype, 'onLine', { get: () => false }))
  // Only the HEAD request to the root is lost. The document itself still has to load, or there
  // would be no app to start.
  await page.route(
    ({ pathname }) => pathname === '/',
    (route) => (route.request().method() === 'HEAD' ? route.abort() : route.fallback()),
  )
  await start()
  await page.waitForURL(HOME)
  await see('无法连接到网络，请检查网络设置')
  await miss('跳过')
})

test('a picture that got lost on the way comes with the next start', async () => {
  // A page other than the start, so the picture can be blocked before it is first asked for.
  const app = await openApp({ path: '/pages/about/about' })
  await app.page.route('**/shop/start/06.png', (route) => route.abort())
  const start = () => app.page.goto(new URL('/', app.page.url()).href)
  // The names are kept in one text, divided by commas: `a,b` counts as 2. Without an entry the
  // count is undefined and the wait goes on.
  const kept = (count: number) =>
    app.page.waitForFunction((wanted) => localStorage.getItem('adv')?.split(',').length === wanted, count)
  await start()
  await kept(1)
  await app.page.unroute('**/shop/start/06.png')
  await start()
  // A single one needs no dots, and leads on by itself.
  await app.see('跳过')
  expect(await app.screen.locator('.home-indicator').count()).toBe(0)
  await app.page.waitForURL(HOME)
  // The lost picture was fetched during this start, for the next one.
  await kept(2)
})

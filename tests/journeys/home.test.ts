/*
 * Checks what the home page shows at a start: with a server that answers, one that is slow or
 * fails, no network, or answers kept from last time. Failures are set through openApp or app.fail,
 * and network adds the browser's own offline state. Two tests need single moments inside the page,
 * so they run code there instead of asking from outside.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const MENU = '/content/navigate/list/1'
/** What the browser says and what is tried. The code of the pages still comes. */
async function network({ page }: App, isThere: boolean) {
  // Playwright asks the route added last first, so a later call with true overrules the one that
  // aborted.
  await page.route(
    ({ pathname }) => pathname === '/',
    (route) => (isThere ? route.continue() : route.abort()),
  )
  await page.evaluate((value) => {
    // Defined on the navigator object itself, this hides the inherited value. It must be
    // configurable, or the second call couldn't define it again.
    Object.defineProperty(navigator, 'onLine', { value, configurable: true })
    dispatchEvent(new Event(value ? 'online' : 'offline'))
  }, isThere)
}

test('the home page shows what the shop offers, and its goods open', async () => {
  const app = await openApp()
  await app.see('会员日全场满减，领券更优惠')
  await app.see('公益检测')
  await app.screen.getByText('焕新升级专区').scrollIntoViewIfNeeded()
  await app.tap('陈皮白茶 100g')
  await app.see('加入购物车')
  // What index.html has asked for isn't asked for again.
  expect(await app.requests(MENU)).toHaveLength(1)
  expect(await app.requests('/app_common_contents/v2/list')).toHaveLength(1)
})

test('the back key leads from the stores to the home page, as their arrow does', async () => {
  const app = await openApp()
  await app.tap('门店服务')
  await app.see('泓屿门店')
  await app.settled()
  await app.back()
  await app.see('公益检测')
})

test('the next start shows the last answers while the server thinks, but not to somebody else', async () => {
  const app = await openApp({ user: 'member' })
  await app.see('公益检测')
  // The menu's answer is held back, so what appears after the reload has to come from the last
  // start.
  await app.fail(`GET ${MENU}`, { delay: 6000 })
  await app.page.reload()
  await app.see('公益检测')
  // Before the app begins: what it has asked for its user may still be on the way.
  await app.page.addInitScript(() => {
    const record = JSON.parse(localStorage.getItem('orl-user_info')!)
    localStorage.setItem('orl-user_info', JSON.stringify({ ...record, value: { ...record.value, id: '600010002' } }))
  })
  await app.page.reload()
  // Waiting for a part of the page that does appear makes the count of zero meaningful; on a blank
  // page it would prove nothing.
  await app.see('更多')
  expect(await app.screen.getByText('公益检测').count()).toBe(0)
})

test('where the last start had no banners, nothing moves up into their place', async () => {
  const app = await openApp({
    failing: { 'GET /app_common_contents/v2/list': { body: { code: 0, msg: '', data: {} } } },
    // Runs in each new document before the app does, and so sees the menu from its first frame. It
    // notes the menu's top on every animation frame and keeps the difference between highest and
    // lowest in data-moved: tops of 180 and 300 would give 120.
    prepare: (context: BrowserContext) =>
      context.addInitScript(() => {
        const places: number[] = []
        const look = () => {
          const menu = document.querySelector('.home-nav')
          if (menu) {
            places.push(menu.getBoundingClientRect().top)
            document.documentElement.dataset.moved = String(Math.max(...places) - Math.min(...places))
          }
          requestAnimationFrame(look)
        }
        look()
      }),
  })
  await app.miss('进入详情')
  // The next start goes by what this one has kept.
  await app.page.waitForFunction(() => localStorage.getItem('orl-kept-velmoraIndexDisplayPicsTop'))
  await app.comeBack()
  // Letters that come late may change a line's height by a hair.
  expect(Number(await app.page.locator('html').getAttribute('data-moved'))).toBeLessThan(4)
})

test('a first start without a network says so, and the page fills up when there is one', async () => {
  const app = await openApp({ failing: { '/content': { status: 500 }, '/mall': { status: 500 } } })
  await network(app, false)
  await app.see('网络开小差了~')
  // Both paths must answer again before the browser reports the network, since that event is what
  // makes the page try once more.
  await app.fail('/content')
  await app.fail('/mall')
  await network(app, true)
  await app.see('公益检测')
  await app.miss('网络开小差了~')
})

test('a first start that reaches no server says so, and fills up at the second try', async () => {
  // The browser still counts as online here. The message is therefore a different one, and it
  // takes a tap to load again.
  const app = await openApp({ failing: { '/content': { drop: true }, '/mall': { drop: true } } })
  await app.see('没有加载出来')
  await app.fail('/content')
  await app.fail('/mall')
  await app.tap('点此重试')
  await app.see('公益检测')
  await app.miss('没有加载出来')
})

test('the notices move from the first start on, and a tap opens the one that it hits', async () => {
  const app = await openApp({ context: { reducedMotion: 'no-preference' } })
  const notices = app.page.getByRole('region', { name: '公告' })
  const lines = notices.locator('span')
  await expect.poll(() => lines.count()).toBe(2)
  // In one step: they move on meanwhile.
  const leaving = await notices.evaluate((box) => {
    const { x, y, width } = box.getBoundingClientRect()
    const line = document.elementFromPoint(x + width / 2, y + 5) as HTMLElement
    line.click()
    return line.textContent
  })
  await expect.poll(() => new URL(app.page.url()).pathname).toBe('/pages/hotInfo/noticeDetail')
  await app.see(leaving)
})

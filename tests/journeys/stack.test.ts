/*
 * Checks how pages are stacked, kept, rebuilt and left, and that the browser's history agrees with
 * what is on screen. Pages are moved either by taps or through window.nav, and the browser's own
 * back button is imitated with history.back(). The helpers look at the page on top, at its scroll
 * position, at the number of pages in the document and at window.log, where test pages note their
 * events. Much is polled, because a page may still be sliding away, or not yet built, when a call
 * returns.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const PAGE = '/pages/test/page?id='
const HOME = '/pages/tabBar/index'

/**
 * Verb and address are passed as an argument because the function runs in the browser and cannot
 * see variables out here. evaluate waits for a returned promise, so where a page's code never
 * arrives the caller must not await this.
 */
const go = ({ page }: App, verb: 'push' | 'replace' | 'switchTab' | 'relaunch', url: string) =>
  page.evaluate(([verb, url]) => window.nav[verb](url), [verb, url] as const)
const back = ({ page }: App, by?: number) => page.evaluate((by) => window.nav.back(by), by)
const log = ({ page }: App) => page.evaluate(() => window.log)

/**
 * The one page that takes input: not inert, not leaving, not covered. Playwright looks it up again
 * at each use, and an action fails if two elements match, so a second active page would show as an
 * error.
 */
const top = ({ page }: App) => page.locator('.page:not([inert], .leave, .cover)')
const note = (app: App) => top(app).getByLabel('记事')
const scroller = (app: App) => top(app).locator('> .scroll')
const scrollTop = (app: App) => scroller(app).evaluate((box) => box.scrollTop)
/**
 * The browser cuts the value to the possible range, so a very large one means the end of the page.
 */
const scrollTo = (app: App, to: number) =>
  scroller(app).evaluate((box, to) => {
    box.scrollTop = to
  }, to)
/** So that there is something to scroll, whatever the pages show. */
const makeLong = ({ page }: App) =>
  page.addStyleTag({ content: '.scroll::after { content: ""; display: block; height: 3000px }' })
/**
 * Counts pages below the top and pages still leaving as well, hence the polling wherever one has
 * just been closed.
 */
const built = ({ page }: App) => page.locator('.page').count()

test('going on and back keeps scroll position, input and state', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await app.type('记事', '你好')
  await scrollTo(app, 1200)
  await app.tap('再开一页')
  await app.see('第2页')
  await app.tap('返回')
  await app.see('第1页')
  expect(await scrollTop(app)).toBe(1200)
  expect(await note(app).inputValue()).toBe('你好')
})

test('a page reaches what the page below it exposes', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await app.tap('再开一页')
  await app.see('第2页')
  await app.tap('增加下面的计数')
  await back(app)
  await app.see('计数7')
})

test('the same page twice, each with its own state; the browser goes back and forward between them', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await app.type('记事', '一')
  await app.tap('再开一页')
  await app.see('第2页')
  expect(await note(app).inputValue()).toBe('')
  await app.back()
  await app.see('第1页')
  expect(await note(app).inputValue()).toBe('一')
  // Waits until page 2 has left the document, so that going forward has to build it again.
  await expect.poll(() => built(app)).toBe(1)
  await app.page.goForward()
  await app.see('第2页')
})

test('an open layer takes the back press', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await app.tap('再开一页')
  await app.see('第2页')
  await app.tap('打开弹层')
  await app.see('礼物')
  // Only the layer closes on this press and page 2 stays; the same press once more leaves the
  // page.
  await app.page.evaluate(() => history.back())
  await app.miss('礼物')
  await app.see('第2页')
  await app.page.evaluate(() => history.back())
  await app.see('第1页')
})

test('on the first page too; without a layer the app is left, and comes back as it was', async () => {
  const app = await openApp({ path: HOME })
  // Safari would load a page anew that was left before it had all its code.
  await app.settled()
  // A full load, which puts HOME into the history as a document of its own. The back press that
  // finds no layer therefore leaves this document instead of moving within it.
  await app.page.goto(new URL(`${PAGE}1`, app.page.url()).href)
  await app.tap('打开弹层')
  await app.see('礼物')
  await app.back()
  await app.miss('礼物')
  await app.see('第1页')
  await app.page.evaluate(() => history.back())
  await expect.poll(() => new URL(app.page.url()).pathname).toBe(HOME)
  await app.settled()
  await app.page.goForward()
  await app.see('第1页')
})

test('with nothing before the app the user stays, and goes on as before', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  // A tab made by open() starts its history with this page. The wait is set up before the call so
  // that the event is not missed.
  const opened = app.page.waitForEvent('popup')
  await app.page.evaluate(() => {
    open(location.href)
  })
  const tab = await opened
  // The helpers above act on the page of `app`, so the new tab needs a locator of its own.
  const onTop = tab.locator('.page:not([inert], .leave, .cover)')
  const shown = (text: string) => onTop.getByText(text).waitFor()
  await shown('第1页')
  await tab.goBack()
  await onTop.getByRole('button', { name: '再开一页' }).tap()
  await shown('第2页')
  await tab.goBack()
  await shown('第1页')
  await tab.goBack()
  await onTop.getByRole('button', { name: '打开弹层' }).tap()
  await tab.goBack()
  await expect.poll(() => tab.getByText('礼物').count()).toBe(0)
  // One more press with nothing left to go back to. The reload then shows that the address is
  // still that of page 1.
  await tab.goBack()
  await tab.reload()
  await shown('第1页')
})

test('a page whose code could not be fetched says so, and opens when the network is back', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await app.type('记事', '你好')
  await app.page.context().setOffline(true)
  await go(app, 'push', './layers')
  await app.see('没有加载出来')
  await app.tap('返回')
  expect(await note(app).inputValue()).toBe('你好')
  await go(app, 'push', './layers')
  await app.tap('重新加载')
  // Trying again while still offline gives the same message, not an empty page.
  await app.see('没有加载出来')
  // The page opens without another tap once the connection is back.
  await app.page.context().setOffline(false)
  await app.see('层与对话框')
  await app.tap('返回')
  await app.see('第1页')
})

test('a page of a build that has been replaced comes with the new one', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await app.see('第1页')
  // Plays a server whose old files are gone: the code answers 404 until the browser asks for a
  // document again, and is served from then on.
  let outdated = true
  app.page.on('request', (request) => {
    if (request.isNavigationRequest()) outdated = false
  })
  await app.page.route(/assets\/layers.*js/, (route) => (outdated ? route.fulfill({ status: 404 }) : route.continue()))
  // Never answers: the page is loaded anew meanwhile.
  void go(app, 'push', './layers').catch(() => {})
  await app.see('层与对话框')
  // Proves that the page came by way of a full load, since only a navigation request clears the
  // flag.
  expect(outdated).toBe(false)
  await app.tap('返回')
  await app.see('第1页')
})

test('a reload restores the page on top; those below are built when they are shown', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await app.tap('再开一页')
  await app.see('第2页')
  await app.page.reload()
  await app.see('第2页')
  // Only page 2 is in the document after the reload. Page 1 exists as a history entry until 返回
  // calls for it.
  await expect.poll(() => built(app)).toBe(1)
  await app.tap('返回')
  await app.see('第1页')
})

test('a replaced page is skipped on the way back', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await app.tap('再开一页')
  await go(app, 'replace', `${PAGE}3`)
  await app.see('第3页')
  await app.back()
  await app.see('第1页')
})

test('several pages back, and further than there is', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  for (const id of [2, 3, 4]) await go(app, 'push', PAGE + id)
  // From page 4 two steps lead to page 2. The 99 below is more than the one page left, and ends at
  // the first page without leaving the app.
  await back(app, 2)
  await app.see('第2页')
  await back(app, 99)
  await app.see('第1页')
  await expect.poll(() => built(app)).toBe(1)
})

test('tabs stay as they were left; pages opened over them are closed', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  // The style belongs to the document, so it also lengthens pages built later, until the next full
  // load.
  await makeLong(app)
  await go(app, 'switchTab', HOME)
  await scrollTo(app, 200)
  await go(app, 'push', `${PAGE}1`)
  await go(app, 'push', `${PAGE}2`)
  await go(app, 'switchTab', '/pages/tabBar/my')
  // Looks through the whole document, not just the page on top: the numbered pages must be gone,
  // not merely hidden.
  await expect.poll(() => app.page.getByText(/^第\d页$/).count()).toBe(0)
  await app.tap('首页')
  await expect.poll(() => scrollTop(app)).toBe(200)
})

test('a relaunch makes every page anew, the tabs too', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await makeLong(app)
  await go(app, 'switchTab', HOME)
  await scrollTo(app, 200)
  await go(app, 'push', `${PAGE}1`)
  // The target is the tab already open below, so a scroll position of 0 shows that it was made
  // anew, not merely uncovered.
  await go(app, 'relaunch', HOME)
  await expect.poll(() => built(app)).toBe(1)
  expect(await scrollTop(app)).toBe(0)
})

test('back and push at once keep their order', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await go(app, 'push', `${PAGE}2`)
  // Both calls are made in one turn of the browser; two separate evaluations would leave time
  // between them. Page 2 closes first and 9 goes on top of 1, which is why a single back then
  // shows page 1.
  await app.page.evaluate((url) => {
    void window.nav.back()
    return window.nav.push(url)
  }, `${PAGE}9`)
  await app.see('第9页')
  await back(app)
  await app.see('第1页')
})

test('a double tap opens one page', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  // Two clicks in the same task, with no chance to draw between them. Two pages in the document, 1
  // and 2, mean that the second click opened nothing.
  await app.page.getByRole('button', { name: '再开一页' }).evaluate((button: HTMLElement) => {
    button.click()
    button.click()
  })
  await app.see('第2页')
  expect(await built(app)).toBe(2)
})

test('a page hears of its life in order', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await go(app, 'push', `${PAGE}2`)
  await back(app)
  // The page being left hears `hide` before the next one hears `load`, and a closed page is
  // unloaded before the one below is shown.
  await expect
    .poll(() => log(app))
    .toEqual(['1 load', '1 show', '1 hide', '2 load', '2 show', '2 hide', '2 unload', '1 show'])
})

test('scrolling, reaching the end once, pulling down', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await scrollTo(app, 99_999)
  await expect.poll(() => log(app)).toContain('1 bottom')
  // Back to the top, where the pull below has to start. Leaving the end must not report it a
  // second time.
  await scrollTo(app, 0)
  expect((await log(app)).filter((event) => event === '1 bottom')).toHaveLength(1)
  expect(await log(app)).toContain('1 scroll')

  // Real touch input goes through Chromium's debugging protocol, as a script in the page could
  // only dispatch synthetic events. The finger goes down at 200 and makes eleven moves of 20
  // pixels, from 220 to 420; lifting it sends no touch points.
  const fingers = await app.page.context().newCDPSession(app.page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    fingers.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 150, y }] })
  await touch('touchStart', 200)
  for (let y = 220; y <= 420; y += 20) await touch('touchMove', y)
  await touch('touchEnd')
  await expect.poll(() => log(app)).toContain('1 refresh')
})

test('from a page opened by a link every way back leads home', async () => {
  const app = await openApp({ path: `${PAGE}4` })
  await app.tap('首页')
  await app.see('商城')
  // Page 5 becomes the only page, with nothing of the app below it, so back has to lead to HOME.
  await go(app, 'relaunch', `${PAGE}5`)
  await app.see('第5页')
  await back(app)
  await expect.poll(() => new URL(app.page.url()).pathname).toBe(HOME)
})

test('a page that takes long says that it comes; going back or elsewhere calls it off', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  // A handler that neither answers nor continues leaves the request open for good. The promises of
  // `go` are therefore not awaited.
  await app.page.route(/assets\/layers.*js/, () => {})
  const loading = app.page.getByRole('progressbar')
  void go(app, 'push', './layers')
  await loading.waitFor()
  await app.page.evaluate(() => history.back())
  await loading.waitFor({ state: 'detached' })
  await app.see('第1页')
  void go(app, 'push', './layers')
  await loading.waitFor()
  await app.tap('再开一页')
  await app.see('第2页')
  // Back from page 2 must show page 1: the page that was called off has left no entry between
  // them.
  await back(app)
  await app.see('第1页')
})

test('a back press while another page is on its way leaves one truth', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await go(app, 'push', `${PAGE}2`)
  let pressed = false
  // Another file begins with the same word. What waits when a route is taken away, waits for good.
  await app.page.route(/assets\/layers.*js/, async (route) => {
    // Only the first matching request presses back; the others just pass.
    if (!pressed) {
      pressed = true
      // Holds the code back until the press has reached the page as popstate, with the listener
      // set before history.back(). The empty `then` keeps the event object from being handed out
      // of the browser.
      await app.page.evaluate(() =>
        new Promise((arrived) => {
          addEventListener('popstate', arrived, { once: true })
          history.back()
        }).then(() => {}),
      )
    }
    await route.continue()
  })
  await go(app, 'replace', './layers')
  await app.see('层与对话框')
  // Screen and address must agree: the replacement wins, and the back press does not leave the
  // address pointing elsewhere.
  expect(new URL(app.page.url()).pathname).toBe('/pages/test/layers')
})

test('a back press in the moment when the app itself goes back closes one page', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  for (const id of [2, 3]) await go(app, 'push', PAGE + id)
  // The press comes in the browser right after the app's own back has finished, with no round trip
  // to the test between them. Of 1, 2, 3 only page 3 closes.
  await app.page.evaluate(async () => {
    await window.nav.back()
    history.back()
  })
  await app.settled()
  await app.see('第2页')
  await app.tap('返回')
  await app.see('第1页')
})

test('on a wide screen fixed parts keep to the frame, also while the page slides', async () => {
  const app = await openApp({ path: `${PAGE}1`, context: { viewport: { width: 1280, height: 800 }, isMobile: false } })
  const offsets = () =>
    app.page.evaluate(() => {
      // Left, width and bottom of the footer, measured against the frame; [0, 0, 0] means that it
      // lies exactly along the frame's lower edge.
      const [bar, frame] = ['footer', '#frame'].map((name) => document.querySelector(name)!.getBoundingClientRect())
      return [bar!.left - frame!.left, bar!.width - frame!.width, bar!.bottom - frame!.bottom]
    })
  expect(await offsets()).toEqual([0, 0, 0])
  await scrollTo(app, 500)
  expect(await offsets()).toEqual([0, 0, 0])
  // Stands in for a sliding page. In CSS a transformed element carries its fixed descendants
  // along, so the footer has to move by the same 10 pixels and by nothing else.
  await top(app).evaluate((page) => {
    page.style.transform = 'translateX(10px)'
  })
  expect(await offsets()).toEqual([10, 0, 0])
})

test('of 30 open pages at most 10 are built; the others come back with their own query', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  for (let id = 2; id <= 30; id++) await go(app, 'push', PAGE + id)
  expect(await built(app)).toBeLessThanOrEqual(10)
  // From 30 back by 25 is page 5, which lies below the ten on top and has to be built again from
  // its own address.
  await back(app, 25)
  await app.see('第5页')
  await back(app)
  await app.see('第4页')
})

test('the ten pages on top keep their fields, timers and scroll position', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  const clock = async () => Number(await top(app).locator('time').textContent())
  await app.type('记事', '你好')
  await scrollTo(app, 1200)
  const left = await clock()
  // Nine more make ten, so page 1 is the last that still has to be kept whole.
  for (let id = 2; id <= 10; id++) await go(app, 'push', PAGE + id)
  await back(app, 9)
  // The timer ran on while the page was covered: the count has passed the value read before by
  // more than 20.
  await expect.poll(clock).toBeGreaterThan(left + 20)
  expect(await note(app).inputValue()).toBe('你好')
  expect(await scrollTop(app)).toBe(1200)
})

test('an address that no page has leads home, from outside and from within', async () => {
  const app = await openApp({ path: '/pages/no/such?id=1' })
  await app.see('领券中心')
  expect(new URL(app.page.url()).pathname).toBe(HOME)
  await app.page.goto(new URL(`${PAGE}1`, app.page.url()).href)
  await app.see('第1页')
  await go(app, 'push', '/pages/no/such?id=1')
  await app.see('领券中心')
  expect(new URL(app.page.url()).pathname).toBe(HOME)
})

test('a button of the title bar knows its position, spacers included', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await app.tap('帮助')
  // The first 1 is the page, the last one the button's position in the bar.
  expect(await log(app)).toContain('1 button 1')
})

test('a page opened while another one still slides away stays', async () => {
  const app = await openApp({ path: `${PAGE}1` })
  await app.tap('再开一页')
  await app.see('第2页')
  // The replacement follows at once, while page 2 is still sliding out. The wait afterwards gives
  // late tidying up the time to remove page 3, should it take the wrong one.
  await app.page.evaluate(async (url) => {
    await window.nav.back()
    await window.nav.replace(url)
    // Longer than any page moves.
    await new Promise((done) => setTimeout(done, 600))
  }, `${PAGE}3`)
  await app.see('第3页')
})

test('the second tap of a double tap on the way back does not reach the page below', async () => {
  const app = await openApp({ path: '/pages/setting/setting', user: 'member' })
  await app.tap(/^关于/)
  await app.page.waitForURL(/about/)
  // The button is measured only at rest, since its box moves with a sliding page.
  await app.settled()
  const { x, y } = (await app.screen.getByRole('button', { name: '返回' }).boundingBox())!
  // Both taps as the app sees them, however busy the machine is.
  const reached = await app.page.evaluate(
    async ([x, y]) => {
      // Asks what lies under the finger at this moment, so that the second look hits whatever has
      // come to that point since.
      const at = () => document.elementFromPoint(x!, y!)!
      while (!at().closest('button')) await new Promise(requestAnimationFrame)
      const tap = new MouseEvent('click', { bubbles: true, detail: 1, clientX: x, clientY: y })
      // The getter shadows the event's own time, so that whoever reads it gets the present moment
      // and no delay seems to lie between tap and handling.
      Object.defineProperty(tap, 'timeStamp', { get: () => performance.now() })
      at().dispatchEvent(tap)
      // Waits for the first change to the document after the address is that of the page below,
      // the moment when a second tap would fall. At that point nothing inside a `.page` may be
      // hit.
      await new Promise((changed) =>
        new MutationObserver(() => location.pathname.endsWith('/setting') && changed(0)).observe(document.body, {
          subtree: true,
          childList: true,
        }),
      )
      return Boolean(at().closest('.page'))
    },
    [x + 20, y + 20],
  )
  expect(reached).toBe(false)
})

// Two answers that succeed but cannot be shown: an object where the page expects content it can
// draw, and null.
test.each([
  ['breaks while it is drawn', { content: {} }],
  ['is left with nothing to draw', null],
])('a page that %s offers another try', async (_, data) => {
  const call = 'GET /user/app-push-message/:id'
  const app = await openApp({
    path: '/pages/notification/notificationDetails?id=100',
    user: 'member',
    failing: { [call]: { body: { code: 0, data } } },
    expected: /./,
  })
  await app.see('内容暂时无法显示')
  // Naming the call without an answer ends the failure, so that 重新加载 gets the real message.
  await app.fail(call)
  await app.tap('重新加载')
  await app.see('您的账号在新设备上登录')
})

test.each(['no-preference', 'reduce'] as const)('back, and forward again at once: motion %s', async (reducedMotion) => {
  const app = await openApp({ path: `${PAGE}1`, context: { reducedMotion } })
  await app.tap('再开一页')
  await app.see('第2页')
  await app.settled()
  await app.page.evaluate(async () => {
    const isShown = () =>
      [...document.querySelectorAll('.page:not([inert], .leave)')].at(-1)?.textContent.includes('第1页')
    history.back()
    // Presses forward as soon as page 1 is the uppermost active page, which may be while page 2 is
    // still leaving. With reduced motion the same sequence is run again.
    while (!isShown()) await new Promise((soon) => setTimeout(soon))
    history.forward()
  })
  // No page may be stuck in leaving. Opening the layer then shows that page 2 takes taps again and
  // is not just visible.
  await expect.poll(() => app.page.locator('.page.leave').count()).toBe(0)
  await app.see('第2页')
  await app.tap('打开弹层')
  await app.see('礼物')
})

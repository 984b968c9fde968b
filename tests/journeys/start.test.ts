/*
 * Checks how the app starts and how a login lives and ends, when the network, the server, a
 * release or a shared link gets in the way. Most tests open the app once, then set a trap by a
 * route, an init script, a fault or a moved clock, and load a page again to meet it. Some put a
 * small server of their own before the app's, which passes on what the test doesn't want to alter.
 * Outcomes are read from the screen, from the app's records in `localStorage` and from the
 * requests that the back end has counted.
 */
import { once } from 'node:events'
import { createServer, request, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { setTimeout as after } from 'node:timers/promises'
import { expect, inject, onTestFinished, test } from 'vitest'
import { openApp, type App, type Fault } from './phone'

const MY = '/pages/tabBar/my'
/**
 * In minutes, as the back end's clock is moved by minutes: 1440.
 */
const DAY = 24 * 60
/**
 * The app keeps its records as JSON with a `value`, under names that start with `orl-`. A missing
 * record gives `undefined` instead of an error, so this can be polled before anything is stored.
 */
const stored = ({ page }: App, name: string) =>
  page.evaluate((name) => JSON.parse(localStorage.getItem(name) ?? '{}').value, `orl-${name}`)

/** A web server of the journey's own. */
async function serve(answer: RequestListener) {
  // Port 0 has the system pick a free one, so tests that run side by side don't collide. The
  // number is known only once the server listens, hence the wait before `address()` is read.
  const server = createServer(answer).listen(0, '127.0.0.1')
  await once(server, 'listening')
  // Runs when the test has ended, passed or failed, so no server outlives its test.
  onTestFinished(() => void server.close())
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}`
}
/** Answers as the app's own server does. */
const passOn: RequestListener = (asked, response) =>
  void asked.pipe(
    request(inject('app') + asked.url, { method: asked.method, headers: asked.headers }, (answer) => {
      // The headers go over with the status, before the body: without the content type a browser
      // would refuse the module scripts.
      response.writeHead(answer.statusCode!, answer.headers)
      answer.pipe(response)
    }),
  )

test('the app opens without a network, as an installed one does', async () => {
  const app = await openApp({ context: { serviceWorkers: 'allow' } })
  // Resolves once a worker is active. Offline before that, nothing could answer the reload.
  await app.page.evaluate(() => navigator.serviceWorker.ready)
  await app.page.context().setOffline(true)
  // To a page that doesn't come from the network the played phone says that it has one.
  await app.page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { value: false }))
  await app.page.reload()
  await app.see('无法连接到网络，请检查网络设置')
  // The phone doesn't have this one.
  await app.tap('积分商城')
  await app.see('没有加载出来')
  await app.tap('返回')
  await app.tap('商城')
  await app.see('没有加载出来')
  await app.tap('我的')
  await app.see('未登录')
})

test('a page whose code went with a release comes from the new build, though the line is slow', async () => {
  const { page, tap, see } = await openApp({ path: MY, context: { serviceWorkers: 'allow' } })
  // Until this turns true the server passes everything on, so that the page and its worker come
  // from the old build.
  let released = false
  const site = await serve(async (asked, response) => {
    const url = asked.url!
    // `/new/assets/a.js` gives `isNew` = `/new` and `path` = `/assets/a.js`; `/assets/a.js` gives
    // the same path without `isNew`. Other addresses, such as those of the API, don't match, leave
    // `path` undefined and are passed on.
    const [, isNew, path] = /^(\/new)?(\/assets\/.*|\/pages\/.*|\/)$/.exec(url) ?? []
    if (!released || !path) return passOn(asked, response)
    // After the release the old names of the code are gone.
    if (path.startsWith('/assets/') && !isNew) return response.writeHead(404).end()
    // What is left without `/new` is a page's HTML: this is the slow line. The new code itself
    // isn't held up.
    if (!isNew) await after(4000)
    // The same code under new names.
    const file = await fetch(inject('app') + path)
    response.setHeader('content-type', file.headers.get('content-type')!)
    // Each `assets/` in the text becomes `new/assets/`, so what the new HTML and scripts ask for
    // next comes back with the prefix, which the pattern above takes off again before the app's
    // server is asked.
    response.end((await file.text()).replaceAll('assets/', 'new/assets/'))
  })
  await page.goto(site + MY)
  await page.evaluate(() => navigator.serviceWorker.ready)
  released = true
  // The code of this page is needed for the first time after the release, under a name that the
  // server no longer knows.
  await tap('设置')
  await see('账号与安全')
})

test("a payment provider's page is asked for once, though the app is kept on the phone", async () => {
  const { page } = await openApp({ path: MY, context: { serviceWorkers: 'allow' } })
  const asked: unknown[] = []
  const site = await serve((request, response) => {
    // Only the payment addresses are answered and counted here; the app and its worker come
    // through as usual.
    if (!request.url!.startsWith('/api/finance/')) return passOn(request, response)
    asked.push(request.url)
    response.setHeader('content-type', 'text/html')
    response.end('<p>payment</p>')
  })
  await page.goto(site + MY)
  // The worker has to be in charge already, or the next navigation would go past it and the count
  // would prove nothing.
  await page.evaluate(() => navigator.serviceWorker.ready)
  await page.goto(`${site}/api/finance/third-payment/wap/page/7`)
  await page.getByText('payment').waitFor()
  // A second entry would mean that the page was fetched again on its way to the browser, which a
  // payment may not bear.
  expect(asked).toHaveLength(1)
})

// Each row gives the end of the title and a function that does the damage before the home page is
// loaded.
test.each<[string, (page: App['page']) => unknown]>([
  ['a style sheet has got lost', (page) => page.route('**/assets/*.css', (route) => route.abort())],
  ['its picture has got lost', (page) => page.route('**/shop/banner/*', (route) => route.abort())],
  [
    'what was kept is nonsense',
    (page) =>
      page.addInitScript(() => {
        // Both texts are valid JSON, so parsing succeeds and it is the wrong shape inside that the
        // app has to cope with. An init script runs before the page's own scripts.
        localStorage['orl-kept-velmoraIndexDisplayPicsTop'] = '{"value":"x"}'
        localStorage['orl-kept-menu'] = '{"value":{"answer":5}}'
      }),
  ],
])('the home page comes though %s', async (_, spoil) => {
  // Starts on another page, as the damage needs an open page to be set up on.
  const app = await openApp({ path: MY })
  await spoil(app.page)
  await app.page.goto(new URL('/', app.page.url()).href)
  await app.see('公益检测')
})

test('a page that a link opens is announced until its code has come, and no other shows before it', async () => {
  const { page, see } = await openApp({ path: MY })
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  // All scripts wait for the same promise; `arrive` lets them go together.
  await page.route('**/assets/*.js', (route) => arrived.then(() => route.fallback()))
  // The load event can't come while scripts are held back, so `goto` must be content with the
  // first bytes of the answer.
  await page.goto(new URL('/pages/about/about', page.url()).href, { waitUntil: 'commit' })
  await page.locator('.on-its-way').waitFor()
  expect(await page.locator('#frame').innerText()).toBe('')
  arrive()
  await see('公司介绍')
})

// The handler of the first row neither answers nor aborts, so these requests stay open for good:
// no error tells the app to go on.
test.each<[string, (page: App['page']) => unknown]>([
  ['the list of its files never comes', (page) => page.route('**/assets/index-*/**', () => {})],
  [
    'one style sheet gets lost and another is late',
    (page) => {
      let asked = 0
      return page.route('**/assets/*.css', async (route) => {
        // Numbered before anything is awaited, so the numbers follow the order of the requests:
        // the first is lost, the second comes four seconds late, the others pass at once.
        const which = ++asked
        if (which === 1) return route.abort()
        if (which === 2) await after(4000)
        return route.fallback()
      })
    },
  ],
])('a page that a link opens comes, and with all its styles, though %s', async (_, spoil) => {
  const { page, see } = await openApp({ path: MY })
  await spoil(page)
  // The verdict has to be taken at the moment the page appears. A look from outside would come
  // later, when a late style sheet may have arrived and hidden the fault.
  await page.addInitScript(() => {
    new MutationObserver((_, observer) => {
      // Waits for a page that is neither inert nor marked as leaving or covering, then stops
      // observing, so the first verdict stands.
      if (!document.querySelector('.page:not([inert], .leave, .cover)')) return
      observer.disconnect()
      const sheets = [...document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')]
      // `sheet` is null as long as a link's styles aren't loaded; one such link is enough for
      // `bare`.
      document.documentElement.dataset.came = sheets.every(({ sheet }) => sheet) ? 'styled' : 'bare'
    }).observe(document, { childList: true, subtree: true })
  })
  await page.goto(new URL('/pages/product/proDetails?goodsId=501', page.url()).href)
  await see('加入购物车')
  expect(await page.locator('html').getAttribute('data-came')).toBe('styled')
})

test('the first frame shows the whole first screen, however slowly it comes', async () => {
  const { page } = await openApp({ path: MY })
  const html = await (await page.request.get(new URL('/', page.url()).href)).text()
  // The search starts at the frame, so that a mention of the banner further up, in the head for
  // instance, isn't taken for the place to cut.
  const middle = html.indexOf('home-banner', html.indexOf('id="frame"'))
  const slowly = await serve(async ({ url }, response) => {
    // No script or style sheet file is to be had, so what the first frame shows comes from the
    // HTML alone.
    if (url !== '/') return response.writeHead(404).end()
    response.setHeader('content-type', 'text/html')
    response.write(html.slice(0, middle))
    await after(500)
    response.end(html.slice(middle))
  })
  // Asked for before the document is parsed, this callback runs just before the first frame is
  // drawn. If the browser draws the first part by itself, the tab bar isn't there yet and the
  // answer is `torn`.
  await page.addInitScript(() =>
    requestAnimationFrame(() => {
      document.documentElement.dataset.first = document.querySelector('.tabbar') ? 'whole' : 'torn'
    }),
  )
  await page.goto(slowly, { waitUntil: 'commit' })
  await expect.poll(() => page.locator('html').getAttribute('data-first')).toBe('whole')
})

test('the app starts all the same when its first script has got lost', async () => {
  const { page, see } = await openApp({ path: MY })
  // With `times: 1` only the first request is lost; a second attempt gets through.
  await page.route('**/assets/index-*.js', (route) => route.abort(), { times: 1 })
  await page.goto(new URL('/pages/about/about', page.url()).href)
  await see('公司介绍')
})

test('a login that has run out ends with one question, however many calls hear of it', async () => {
  const app = await openApp({ path: MY, user: 'member' })
  await app.see('林晓月')
  // Noted before the page is left, since `url()` would then give `about:blank`. While the clock
  // jumps eight days, no open page may call the server; the calls of the fresh start then meet the
  // expired login together.
  const open = app.page.url()
  await app.page.goto('about:blank')
  await app.backEnd('clock', { minutes: 8 * DAY })
  await app.page.goto(open)
  await app.see('令牌已失效，请重新登录')
  await app.tap('确定')
  await app.see('未登录')
  await app.miss('令牌已失效，请重新登录')
  // Several refused calls must share one logout, not send one each.
  expect(await app.requests('/auth/token/logout')).toHaveLength(1)
})

test('whoever logs in while the logout still waits for its answer stays logged in', async () => {
  const app = await openApp({
    path: '/pages/setting/setting',
    user: 'member',
    failing: { 'DELETE /auth/token/logout': { delay: 6000, status: 500 } },
  })
  // Listens from before the logout is sent; set up after the login it could miss the answer.
  const answer = app.page.waitForResponse(/token\/logout/)
  await app.tap('退出登录')
  await app.tap('确定')
  await app.tap('我的')
  await app.tap('去登录')
  await app.tap('我已阅读并同意')
  await app.type('手机号', '13800000003')
  await app.tap('获取验证码')
  await app.tap('短信验证码')
  await app.see(/\d+s后重新获取/)
  await app.type('验证码', (await app.backEnd('sms?mobile=13800000003')).code)
  await app.tap('登录')
  await app.see('王雨桐')
  // Only when the late answer has arrived in full can the reload show whether it has wiped the new
  // login.
  await (await answer).finished()
  await app.page.reload()
  await app.see('王雨桐')
})

// The last column says what becomes of the stored token. Only a refusal that the server puts in
// JSON, by status 401 or by `code` 1 alone, ends the login; silence, a server fault or an HTML
// page says nothing about the token and leaves it.
test.each<[string, Fault | undefined, 'same' | 'new' | 'none']>([
  ['is renewed', undefined, 'new'],
  ['is kept when there is no answer', { drop: true }, 'same'],
  ['is kept when the server has a fault', { status: 500 }, 'same'],
  ['ends when the server refuses', { status: 401, body: { code: 1, msg: '无效的令牌', data: null } }, 'none'],
  ['ends when it refuses in other words', { body: { code: 1, msg: '登录已过期', data: null } }, 'none'],
  ['is kept when a page comes in place of an answer', { body: '<html></html>' }, 'same'],
])('an old login %s', async (_, fault, outcome) => {
  // The negative validity makes the token count as old at once, so the start asks for a renewal.
  const app = await openApp({
    path: MY,
    user: 'member',
    failing: fault && { 'POST /auth/oauth/token': fault },
    settings: { tokenValidityPeriod: ['-1'] },
  })
  const before = await stored(app, 'access_token')
  const renewal = (request: { url: () => string }) => request.url().includes('/auth/oauth/token')
  // A dropped request ends in `requestfailed` and never in `requestfinished`; waiting for the
  // wrong event would run into the timeout.
  await (fault?.drop
    ? app.page.waitForEvent('requestfailed', renewal)
    : app.page.waitForEvent('requestfinished', renewal))
  await app.see(outcome === 'none' ? '未登录' : '林晓月')
  await app.settled()
  const after = await stored(app, 'access_token')
  // No token left is `none`, the one from before is `same`, a different one is `new`.
  expect(after ? (after === before ? 'same' : 'new') : 'none').toBe(outcome)
})

test('a login that is renewed after the logout stays ended', async () => {
  const app = await openApp({
    path: '/pages/setting/setting',
    user: 'member',
    settings: { tokenValidityPeriod: ['-1'] },
  })
  // Keeps the renewal's answer back until `renewed()` is called, so that the logout happens in
  // between.
  const renewed = await app.hold('POST /auth/oauth/token')
  await app.page.waitForRequest(/auth\/oauth\/token/)
  await app.tap('退出登录')
  await app.tap('确定')
  await app.tap('我的')
  // Has to listen before the answer is let go.
  const heard = app.page.waitForResponse(/auth\/oauth\/token/)
  renewed()
  await (await heard).finished()
  // The reload starts from what is stored: a token written by the late answer would bring the
  // login back.
  await app.page.reload()
  await app.tap('我的')
  await app.see('未登录')
})

// An empty message from the server is replaced by the app's own words.
test.each([
  ['系统维护中，十点恢复', '系统维护中，十点恢复'],
  ['', '系统维护中，请稍后再试'],
])('maintenance is announced again after every answer, until it is over: "%s"', async (said, shown) => {
  const MAINTAINING = 'GET /app-configs/maintaining'
  const app = await openApp({ failing: { [MAINTAINING]: { body: { code: 1, msg: said } } } })
  await app.tap('确定')
  // The second request shows that confirming asks the server again and doesn't just close the
  // dialog.
  await expect.poll(() => app.requests('/app-configs/maintaining')).toHaveLength(2)
  await app.see(shown)
  // Called without a fault it lifts the one set above, so the next confirmation finds the
  // maintenance over.
  await app.fail(MAINTAINING)
  await app.tap('确定')
  await app.miss(shown)
})

test("without the server's settings the app starts in silence, and has them at the next start", async () => {
  const app = await openApp({ failing: { 'GET /app-configs': { status: 500 } } })
  // The app's own fallback is the number 60000; the server's value, after the second start, is the
  // text `86400000`, a day in milliseconds. The difference tells where the setting came from.
  await expect
    .poll(() => stored(app, 'app_config'))
    .toMatchObject({ tokenValidityPeriod: { value: 60_000, timeout: 0 } })
  // A setting without an answer stays absent and isn't made up.
  expect(await stored(app, 'app_config')).not.toHaveProperty('ordersAutoCancelTime')
  expect(await app.page.getByRole('status').innerText()).toBe('')
  await app.fail('GET /app-configs')
  await app.page.reload()
  await expect
    .poll(() => stored(app, 'app_config'))
    .toMatchObject({ tokenValidityPeriod: { value: `${DAY * 60_000}` } })
})

// Without `time` nothing is stored, even if a referee is named. The word `undefined` in a link
// isn't taken for a referee, though the share type is still recorded.
test.each([
  ['time=1&refereeId=600010004&shareType=0', '600010004', 1],
  ['time=1&refereeId=undefined', undefined, 0],
  ['refereeId=600010004', undefined, undefined],
])('a link that was shared says who sent it: %s', async (query, referee, shareType) => {
  const app = await openApp({ path: `/pages/tabBar/index?${query}`, byLink: true })
  await app.see('首页')
  await expect
    .poll(async () => [await stored(app, 'rebrandId'), await stored(app, 'shareType')])
    .toEqual([referee, shareType])
})

test('a link leads into its store though the page that it opened is left at once', async () => {
  const app = await openApp({
    path: '/pages/about/about?storeId=3007&time=1',
    byLink: true,
    failing: { 'GET /mall/halden/store/getStoreInfo': { delay: 4000 } },
  })
  // The request has to be under way before the page is left; its answer, four seconds late, then
  // finds that page gone.
  await expect.poll(() => app.requests('/mall/halden/store/getStoreInfo')).toHaveLength(1)
  await app.tap('首页')
  await app.see('商城')
  // `Number` accepts the id as text or number. Without a record it gives `NaN`, and the poll goes
  // on.
  await expect.poll(async () => Number((await stored(app, 'storeInfo'))?.id)).toBe(3007)
})

// How fast the app feels on a phone with a quarter of this machine's speed: `npm run bench`. It only tells, and never fails.
import { readFileSync, rmSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { build, preview } from 'vite'
import { findChromium, quiet } from './chromium.mjs'

const ROUNDS = 7
const SLOWER = 4
const PAGES = 10
const phone = {
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  isMobile: true,
  hasTouch: true,
  locale: 'zh-CN',
}

/** What is measured, and what it should reach. */
const marks = {
  'home painted, cold': '400 ms',
  'home painted, warm': '300 ms',
  'very first tap on a list item': '280 ms',
  'another item, first time': '120 ms',
  'the same item again': '110 ms',
  [`memory after ${PAGES} pages`]: '90 MB',
  'goods added to the cart': '200 ms',
  'confirmation with 20 lines': '200 ms',
  'a sheet opens': '50 ms',
  'a frame while 1,000 rows pass': '34 ms',
}

/** Runs in the page. It's painted when what the server knows is on the screen, the largest picture included. */
function watch() {
  const home = new Promise((resolve) => {
    new PerformanceObserver((list) => {
      for (const { url, startTime } of list.getEntries()) if (url?.includes('/banner/')) resolve(startTime)
    }).observe({ type: 'largest-contentful-paint', buffered: true })
  })
  const goodsShown = () => {
    const page = [...document.querySelectorAll('.page:not([inert])')].at(-1)
    const picture = page?.querySelector('img[src*="/goods/"]')
    return (
      page?.ariaLabel === '商品详情' &&
      page.querySelector('h2')?.textContent &&
      page.querySelector('.price')?.textContent &&
      picture?.complete &&
      picture.naturalWidth > 0
    )
  }
  window.homePainted = () => home
  window.goodsPainted = () =>
    new Promise((resolve) => {
      const look = () => {
        if (goodsShown())
          scheduler.postTask(() => resolve(performance.now() - window.lifted), { priority: 'user-blocking' })
        else requestAnimationFrame(look)
      }
      look()
    })
  window.says = (text) =>
    new Promise((resolve) => {
      const look = () => {
        const found = [...document.querySelectorAll('#frame > :not([inert]), dialog[open]')].some((part) =>
          part.textContent.includes(text),
        )
        if (found) scheduler.postTask(() => resolve(performance.now() - window.lifted), { priority: 'user-blocking' })
        else requestAnimationFrame(look)
      }
      look()
    })
  // From the moment the finger leaves the screen.
  addEventListener(
    'touchend',
    (event) => {
      window.lifted = event.timeStamp
    },
    true,
  )
  // From the moment the app learns of a tap to the next frame.
  new PerformanceObserver((list) => {
    for (const { name, startTime, processingStart, duration } of list.getEntries())
      if (name === 'click') window.answered = startTime + duration - processingStart
  }).observe({ type: 'event', durationThreshold: 16 })
}

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]

async function slowPage(context) {
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return page
}

async function openHome(context, url) {
  const page = await slowPage(context)
  await page.goto(`${url}/pages/tabBar/index`, { waitUntil: 'commit' })
  return { page, painted: await page.evaluate(() => window.homePainted()) }
}

/** A person looks before the next tap; the phone may use the time. */
const look = (page) => page.waitForTimeout(1500)

async function tapGoods(page, index) {
  const goods = page.locator('.page:not([inert]) .goods-tile a').nth(index)
  await goods.scrollIntoViewIfNeeded()
  await look(page)
  await goods.tap()
  return page.evaluate(() => window.goodsPainted())
}
async function back(page) {
  await look(page)
  await page.goBack()
  await page.waitForFunction(() => document.querySelector('.page:not([inert])')?.ariaLabel !== '商品详情')
}

/** Tells how fast the machine itself is just now. */
async function openNothing(context) {
  const page = await slowPage(context)
  await page.goto('data:text/html,<p>.')
  const painted = await page.waitForFunction(() => performance.getEntriesByType('paint')[0]?.startTime)
  const took = await painted.jsonValue()
  await page.close()
  return took
}

async function round(browser, url, note) {
  const context = await browser.newContext(phone)
  note('empty', await openNothing(context))
  await context.addInitScript(watch)
  const { page, painted } = await openHome(context, url)
  note('home painted, cold', painted)
  await look(page)
  note('very first tap on a list item', await tapGoods(page, 0))
  await back(page)
  note('another item, first time', await tapGoods(page, 2))
  await back(page)
  note('the same item again', await tapGoods(page, 2))
  await page.close()
  note('home painted, warm', (await openHome(context, url)).painted)
  await context.close()
}

/** A member puts goods in the cart, in which twenty others lie, and goes on to the confirmation. */
async function road(browser, url, note) {
  const context = await browser.newContext(phone)
  const name = `bench-${Date.now()}`
  await context.addCookies([{ name: 'world', value: name, url }])
  const { tokens, userInfo } = await (
    await context.request.post(`${url}/dev/world`, { data: { name, user: 'member' } })
  ).json()
  const headers = { Authorization: `Bearer ${tokens.access_token}` }
  let lines = 0
  for (let id = 502; lines < 20 && id < 548; id++) {
    const goods = { id, skuCode: `${id}01`, amount: 1, isSelect: 1 }
    const reply = await context.request.post(`${url}/api/goods/car`, {
      headers,
      data: { addType: 1, shoppingCarList: [goods] },
    })
    if ((await reply.json()).code === 0) lines++
  }
  await context.addInitScript(watch)
  await context.addInitScript(
    (kept) => {
      for (const [name, value] of Object.entries(kept))
        localStorage.setItem(`orl-${name}`, JSON.stringify({ value, dateTime: Date.now() }))
    },
    { access_token: tokens.access_token, refresh_token: tokens.refresh_token, user_info: userInfo },
  )

  const page = await slowPage(context)
  const tap = (name) => page.getByRole('button', { name }).filter({ visible: true }).last().tap()
  await page.goto(`${url}/pages/product/proDetails?goodsId=501`)
  await look(page)
  await tap('加入购物车')
  await look(page)
  await tap('加入购物车')
  note('goods added to the cart', await page.evaluate(() => window.says('加入购物车成功')))
  await page.goto(`${url}/pages/cart/cart`)
  await look(page)
  await tap(/^去结算/)
  note('confirmation with 20 lines', await page.evaluate(() => window.says('提交订单')))
  await context.close()
}

/** From goods to recommended goods, without going back. What counts is the memory that only this page's process has. */
async function memory(browser, url, note) {
  const context = await browser.newContext(phone)
  const page = await context.newPage()
  await page.goto(`${url}/pages/product/proDetails?goodsId=501`)
  for (let opened = 1; opened < PAGES; opened++) {
    // What is recommended stands at the end, and is built when somebody comes near.
    const next = await page.waitForFunction(
      (opened) => {
        document.querySelector('.page:not([inert]) > .scroll')?.scrollBy(0, 2000)
        return document.querySelectorAll('.page:not([inert]) a.goods')[opened % 5]
      },
      opened,
      { polling: 200 },
    )
    await next.dispatchEvent('click')
    await page.waitForTimeout(500)
  }
  const devtools = await browser.newBrowserCDPSession()
  const { processInfo } = await devtools.send('SystemInfo.getProcessInfo')
  const own = processInfo.filter(({ type }) => type === 'renderer').map(({ id }) => footprint(id))
  note(`memory after ${PAGES} pages`, Math.max(...own))
  await context.close()
}

/** On the page that shows every shared component. */
async function components(browser, url, note) {
  const context = await browser.newContext(phone)
  await context.addInitScript(watch)
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  const show = (demo) => page.locator('summary', { hasText: demo }).tap()
  await page.goto(`${url}/pages/ui/ui`)
  await show('LongList')
  await page.locator('.long-list article').last().waitFor({ state: 'attached' })
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  await look(page)
  await page.evaluate(() => {
    window.frames = []
    const frame = (time) => {
      if (window.frames.push(time) < 1e5) requestAnimationFrame(frame)
    }
    requestAnimationFrame(frame)
  })
  await devtools.send('Input.synthesizeScrollGesture', {
    x: 200,
    y: 600,
    yDistance: -8000,
    speed: 2000,
    gestureSourceType: 'mouse',
  })
  const times = await page.evaluate(() => window.frames.splice(0, 1e5))
  const took = times
    .slice(1)
    .map((time, n) => time - times[n])
    .sort((a, b) => a - b)
  note('a frame while 1,000 rows pass', took[Math.floor(took.length * 0.95)])
  await page.reload()

  await show('Pickers')
  for (const sheet of ['日期范围', '出生日期', '取消原因']) {
    await look(page)
    await page.getByRole('button', { name: sheet }).tap()
    await look(page)
    note('a sheet opens', await page.evaluate(() => window.answered))
    await page.keyboard.press('Escape')
  }
  await context.close()
}

/** In MB, as browsers count it; only Linux tells. */
function footprint(id) {
  try {
    const kept = readFileSync(`/proc/${id}/status`, 'utf8').matchAll(/(?:RssAnon|VmSwap):\s+(\d+)/g)
    return [...kept].reduce((sum, [, kB]) => sum + Number(kB) / 1024, 0)
  } catch {
    return NaN
  }
}

export async function measure() {
  const outDir = `node_modules/.cache/bench-${process.pid}`
  await build({ logLevel: 'error', build: { outDir } })
  const server = await preview({ build: { outDir }, preview: { port: 4400 }, logLevel: 'error' })
  const browser = await chromium.launch({ executablePath: findChromium(), args: quiet })
  const found = {}
  const note = (name, value) => {
    ;(found[name] ??= []).push(value)
  }
  try {
    const url = server.resolvedUrls.local[0].replace(/\/$/, '')
    await fetch(`${url}/acc/app-configs`) // the local back end wakes up at its first call
    for (let n = 0; n < ROUNDS; n++) await round(browser, url, note)
    for (let n = 0; n < 3; n++) await road(browser, url, note)
    for (let n = 0; n < 3; n++) await memory(browser, url, note)
    for (let n = 0; n < 3; n++) await components(browser, url, note)
  } finally {
    await browser.close()
    await server.close()
    rmSync(outDir, { recursive: true, force: true })
  }

  console.log(`An empty page takes ${Math.round(median(found.empty))} ms just now: compare runs by it.\n`)
  for (const [name, mark] of Object.entries(marks)) {
    const values = found[name]
    const unit = mark.slice(-2)
    console.log(
      `${name.padEnd(32)}${Math.round(median(values)).toString().padStart(6)} ${unit}   mark ${mark.padStart(7)}   best ${Math.round(Math.min(...values))} ${unit}`,
    )
  }
}

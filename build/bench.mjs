// How fast the app feels on a phone with a quarter of this machine's speed: `npm run bench`. It only tells, and never fails.
import { rmSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { build, preview } from 'vite'
import { findChromium, quiet } from './chromium.mjs'

const ROUNDS = 7
const SLOWER = 4
const PAGES = 10
const HOME = '/pages/tabBar/index'
const phone = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, isMobile: true, hasTouch: true, locale: 'zh-CN' }

/** What is measured, with the mark that it should reach. */
const marks = {
  'home painted, cold': '400 ms',
  'home painted, warm': '300 ms',
  'very first tap on a list item': '280 ms',
  'another item, first time': '120 ms',
  'the same item again': '110 ms',
  [`memory after ${PAGES} pages`]: '90 MB',
}

/** Runs in the page. A page is painted when what the server knows is on the screen, pictures included. */
function watch() {
  const shown = (picture) => picture?.complete && picture.naturalWidth > 0
  const isThere = {
    home: () => shown(document.querySelector('.home-banner .slide:not([inert]) img')) && document.querySelectorAll('.menu-row button').length > 3,
    goods: () => {
      const page = document.querySelector('.page:not([inert])')
      return page?.ariaLabel === '商品详情' && page.querySelector('h2')?.textContent && page.querySelector('.price')?.textContent && shown(page.querySelector('img[src*="/goods/"]'))
    },
  }
  window.painted = (what) => new Promise((resolve) => {
    const look = () => {
      if (isThere[what]()) setTimeout(() => resolve(performance.now()))
      else requestAnimationFrame(look)
    }
    look()
  })
  // From the moment the finger leaves the screen.
  addEventListener('touchend', (event) => { window.lifted = event.timeStamp }, true)
}

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]

async function slowPhone(context) {
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return { page, devtools }
}

async function openHome(page, url) {
  await page.goto(url + HOME, { waitUntil: 'commit' })
  const took = await page.evaluate(() => window.painted('home'))
  return took
}

/** A person needs a moment between two taps; the phone may use it. */
const look = (page) => page.waitForTimeout(1000)

async function tapGoods(page, index) {
  const goods = page.locator('.page:not([inert]) .goods-tile a').nth(index)
  await goods.scrollIntoViewIfNeeded()
  await look(page)
  await goods.tap()
  return page.evaluate(async () => (await window.painted('goods')) - window.lifted)
}
async function back(page) {
  await page.goBack()
  await page.waitForFunction(() => document.querySelector('.page:not([inert])')?.ariaLabel !== '商品详情')
  await look(page)
}

async function round(browser, url, note) {
  const context = await browser.newContext(phone)
  await context.addInitScript(watch)
  const first = await slowPhone(context)
  note('home painted, cold', await openHome(first.page, url))
  await look(first.page)
  note('very first tap on a list item', await tapGoods(first.page, 0))
  await look(first.page)
  await back(first.page)
  note('another item, first time', await tapGoods(first.page, 1))
  await back(first.page)
  note('the same item again', await tapGoods(first.page, 1))
  await first.page.close()

  const second = await slowPhone(context)
  note('home painted, warm', await openHome(second.page, url))
  await context.close()
}

export async function bench() {
  const outDir = `node_modules/.cache/bench-${process.pid}`
  await build({ logLevel: 'warn', build: { outDir } })
  const server = await preview({ build: { outDir }, preview: { port: 4400 }, logLevel: 'warn' })
  const browser = await chromium.launch({ executablePath: findChromium(), args: quiet })
  const found = {}
  const note = (name, value) => { (found[name] ??= []).push(value) }
  try {
    const url = server.resolvedUrls.local[0].replace(/\/$/, '')
    for (let n = 0; n < ROUNDS; n++) await round(browser, url, note)
  } finally {
    await browser.close()
    await server.close()
    rmSync(outDir, { recursive: true, force: true })
  }
  for (const [name, mark] of Object.entries(marks)) {
    const values = found[name] ?? [NaN]
    console.log(`${name.padEnd(32)}${Math.round(median(values)).toString().padStart(6)} ${mark.slice(-2)}   mark ${mark.padStart(7)}   ${values.map(Math.round).join(' ')}`)
  }
}

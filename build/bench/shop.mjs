import { readFileSync } from 'node:fs'
import { look, named, newPhone, phone, slowDown, slowPage, timePicture, timeScrolling, timeTap } from './phone.mjs'

const PAGES = 10

const BANNER = [30, 90, 330, 110]
const GOODS = [60, 80, 270, 280]

/** What the server knows is on the screen, the largest picture included. */
function goodsShown(page) {
  const picture = page.querySelector('img[src*="/goods/"]')
  return (
    page.ariaLabel === '商品详情' &&
    page.querySelector('h2')?.textContent &&
    page.querySelector('.price')?.textContent &&
    picture?.complete &&
    picture.naturalWidth > 0
  )
}
/** Of the list below the carousels, which move by themselves. */
async function tapGoods(page, index) {
  const took = await timeTap(page.locator('.page:not([inert]) .of-brand.active .goods-tile a').nth(index), goodsShown)
  await look(page)
  await page.goBack()
  await page.waitForFunction(() => document.querySelector('.page:not([inert])')?.ariaLabel !== '商品详情')
  return took
}

export async function home(bench) {
  const { url, note } = bench
  const { context } = await newPhone(bench)
  const page = await slowPage(context)
  note("home's banner is seen, cold", await timePicture(page, `${url}/pages/tabBar/index`, BANNER), 400)
  note('taps work, cold', await page.evaluate(() => window.tapsWork), 495)
  note('very first tap on a list item', await tapGoods(page, 0), 280)
  note('another item, first time', await tapGoods(page, 2), 120)
  note('the same item again', await tapGoods(page, 2), 110)
  await page.close()
  for (let start = 0; start < 3; start++) {
    const again = await slowPage(context)
    note("home's banner is seen, warm", await timePicture(again, `${url}/pages/tabBar/index`, BANNER), 300)
    await again.close()
  }
}

/** A friend has sent a link, and the app was never here. */
export async function link(bench) {
  const page = await slowPage((await newPhone(bench)).context)
  const goods = `${bench.url}/pages/product/proDetails?goodsId=501`
  bench.note('goods from a shared link are seen', await timePicture(page, goods, GOODS), 850)
}

/** A member puts goods in the cart, in which twenty others lie, and goes on to the confirmation. */
export async function checkout(bench) {
  const { url, note } = bench
  const { context, ask } = await newPhone(bench, { user: 'member' })
  let lines = 0
  for (let id = 502; lines < 20 && id < 548; id++) {
    const { code } = await ask('/api/goods/car', {
      addType: 1,
      shoppingCarList: [{ id, skuCode: `${id}01`, amount: 1, isSelect: 1 }],
    })
    if (code === 0) lines++
  }
  const page = await slowPage(context)
  await page.goto(`${url}/pages/product/proDetails?goodsId=501`)
  await look(page)
  await named(page, '加入购物车').tap()
  await look(page)
  note('goods added to the cart', await timeTap(named(page, '加入购物车'), '加入购物车成功'), 200)
  await page.goto(`${url}/pages/cart/cart`)
  await look(page)
  note('confirmation with 20 lines', await timeTap(named(page, /^去结算/), '提交订单'), 350)
}

/** From goods to recommended goods, without going back. What counts is the memory that only this page's process has. */
export async function memory({ browser, url, note }) {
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
  note(`memory after ${PAGES} pages`, Math.max(...own), 90, 'MB')
  await context.close()
}

/** On the page that shows every shared component. */
export async function components(bench) {
  const { url, note } = bench
  const page = await (await newPhone(bench)).context.newPage()
  const show = (demo) => page.locator('summary', { hasText: demo }).tap()
  await page.goto(`${url}/pages/ui/ui`)
  await show('LongList')
  await page.locator('.long-list article').last().waitFor({ state: 'attached' })
  note('a frame while 1,000 rows pass', await timeScrolling(await slowDown(page)), 34)
  await page.reload()

  await show('Pickers')
  for (const sheet of ['日期范围', '出生日期', '取消原因']) {
    await look(page)
    await page.getByRole('button', { name: sheet }).tap()
    await look(page)
    note('a sheet opens', await page.evaluate(() => window.answered), 50)
    await page.keyboard.press('Escape')
  }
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

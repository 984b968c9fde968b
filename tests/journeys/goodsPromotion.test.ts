/*
 * Covers posters and promotions, mostly by altering what the server says. Some tests fetch the
 * real answer and change single fields before the page gets it; others place data in
 * sessionStorage or move the back end's clock. Time matters in the last two: one promotion begins
 * while the page is open, and another ends between the look at the order and its submission.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('the poster page draws the goods, and says why when they are gone', async () => {
  const app = await openApp({ user: 'vip' })
  // The poster page reads its goods from sessionStorage, so they are written before the address is
  // opened. That needs a page of the same origin, which openApp has already loaded.
  const open = async (goodsId: string) => {
    await app.page.evaluate(
      (input) => sessionStorage.setItem('page-window posterData', input),
      JSON.stringify({ value: { goodsId, url: `https://shop.example/?goodsId=${goodsId}` } }),
    )
    await app.page.goto(new URL('/pages/product/poster', app.page.url()).href)
  }
  await open('530')
  await app.screen.getByAltText('海报').waitFor()
  await app.tap('保存图片')
  await app.see('保存成功')

  await open('9')
  await app.see('商品不存在')
  await app.tap('返回')
  await app.page.waitForURL('**/tabBar/index')
})

test('the poster of a promotion without a picture is drawn all the same', async () => {
  const app = await openApp({
    user: 'member',
    path: '/pages/activity/activity-poster?activityId=71',
    // Registered before the first page loads, so its very first request for the promotion is
    // already answered without a picture.
    prepare: (context: BrowserContext) =>
      context.route('**/one-buy-promotion/v2/detail/71', async (route) => {
        const response = await route.fetch()
        const json = await response.json()
        json.data.sharePic = null
        await route.fulfill({ response, json })
      }),
  })
  await app.screen.getByAltText('海报').waitFor()
})

test('the brands of a points activity lead to their goods, and follow the list', async () => {
  const app = await openApp({ path: '/pages/product/pointsActivityDetailsMany?scoresActivityId=61' })
  const current = () => app.screen.getByRole('tab', { selected: true }).textContent()
  const last = app.screen.getByRole('heading', { name: '泓屿门店' })
  await app.screen.getByRole('tab', { name: '泓屿门店' }).tap()
  // A heading less than 120 pixels from the top shows that the list has really scrolled to its
  // brand, beyond the tab being marked.
  await expect.poll(async () => (await last.boundingBox())!.y).toBeLessThan(120)
  // The wheel acts on what lies under the mouse, so the pointer is put over the list first.
  await app.page.mouse.move(200, 400)
  // A turn of the wheel is lost while the page still glides.
  await expect.poll(() => app.page.mouse.wheel(0, -2000).then(current)).toContain('碧泠')
})

test('a promotion that begins while one waits on the page can be had at once', async () => {
  let start = 0
  const app = await openApp({
    user: 'member',
    path: '/pages/product/proDetails?goodsId=601&promotionId=71',
    prepare: (context) =>
      context.route('**/details/601/**', async (route) => {
        const response = await route.fetch()
        const { data, ...reply } = await response.json()
        // Set by the first request and kept for later ones, or the start would move away each time
        // the page asks. Rounding up to a full second puts it five to six seconds ahead and loses
        // nothing when the milliseconds are cut off below.
        start ||= Math.ceil(Date.now() / 1000 + 5) * 1000
        // Written as local time at UTC+8 without a zone: a start at 04:00:07 UTC becomes
        // '12:00:07'.
        const startTime = new Date(start + 8 * 3600_000).toISOString().slice(0, 19).replace('T', ' ')
        const oneBuyPromotionVO = { ...data.oneBuyPromotionVO, startTime, status: Date.now() < start ? 0 : 1 }
        await route.fulfill({ response, json: { ...reply, data: { ...data, oneBuyPromotionVO } } })
      }),
  })
  await app.see('活动尚未开始')
  await app.tap('我再逛逛')
  // The countdown to the end appears only once the start has passed, so this waits for the change
  // without a reload.
  await app.see(/后结束/)
  await app.tap('立即购买')
  await app.see('购买数量')
})

test('a promotion that ends while one looks at the order leads on to the goods at their ordinary price', async () => {
  const app = await openApp({ user: 'member', path: '/pages/product/proDetails?goodsId=601&promotionId=71' })
  await app.tap('立即购买')
  await app.see('数量')
  await app.tap('立即购买')
  await app.see('￥9.00')
  // Its last calls would hear of the end before he taps.
  await app.settled()
  // Six days, given in minutes: 6 × 24 × 60 = 8640. Only the back end's clock moves, so the page
  // learns of the end by submitting.
  await app.backEnd('clock', { minutes: 6 * 24 * 60 })
  await app.screen.getByRole('button', { name: '提交订单', disabled: false }).tap()
  await app.see('活动已结束，如需购买将以原价购买')
  await app.tap('去购买')
  await app.page.waitForURL('**/proDetails?goodsId=507')
})

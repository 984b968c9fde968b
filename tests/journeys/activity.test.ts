/*
 * Leads a user through promotions as they come and go: a pop-up on the home page, an activity that
 * is over, an entry page and a coupon. The tests act on visible text, while `backEnd` changes what
 * the server offers. A `goto` follows such a change, so that a freshly loaded page meets it.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

test("the home page's pop-up leads to an activity, its poster and its goods", async () => {
  const app = await openApp({ user: 'member', path: '/pages/hotInfo/hotInfoList' })
  await app.backEnd('announce', { activityId: 71 })
  await app.page.goto(new URL('/', app.page.url()).href)
  await app.page.locator('img[src*="start/03"]').tap()
  await app.see('一元带走')
  await app.tap('分享')
  await app.tap('分享海报')
  await app.screen.getByAltText('海报').waitFor()
  // The poster must stand on its own after a reload, without the taps that led to it.
  await app.page.reload()
  await app.screen.getByAltText('海报').waitFor()
  await app.back()
  await app.tap('立即抢购')
  await app.see('新人专享价')
})

test('of two new activities each has its turn, and neither comes back', async () => {
  const app = await openApp({ path: '/pages/hotInfo/hotInfoList' })
  await app.backEnd('announce', { activityId: 71 })
  await app.backEnd('announce', { activityId: 73 })
  await app.page.goto(new URL('/pages/tabBar/index', app.page.url()).href)
  await app.tap('关闭')
  // 71 was closed, so this button belongs to 73, the activity that is over.
  await app.tap('查看活动')
  await app.see('本次活动已结束，如需购买将以商品原价支付')
  await app.backEnd('announce', { activityId: 72 })
  await app.page.goto(new URL('/pages/tabBar/index', app.page.url()).href)
  await app.tap('关闭')
  // 72 is closed too. If closing 71 or opening 73 hadn't counted as seen, a button would be left
  // here.
  await app.miss('查看活动')
})

test('an activity that is over offers the ordinary goods', async () => {
  const app = await openApp({ path: '/pages/activity/activity?activityId=73' })
  await app.see('本次活动已结束，如需购买将以商品原价支付')
  await app.tap('去购买')
  await app.page.waitForURL('**/proDetails?goodsId=522')
})

test("a promotion's entry page says when it is gone, and why its goods can't be had yet", async () => {
  const app = await openApp({ path: '/pages/oneYuanActivties/entry?promotionId=72' })
  await app.see('活动尚未开始，敬请期待！')
  await app.tap('确定')
  await app.tap(/^体验装/)
  // Anchored at both ends, or the longer message from before would match as well.
  await app.see(/^活动尚未开始$/)
  const other = await app.another({ path: '/pages/oneYuanActivties/entry?promotionId=9' })
  await other.see('活动已不存在')
  await other.tap('确定')
  await other.page.waitForURL('**/tabBar/index')
})

test("a coupon's page is claimed from, says when it was withdrawn, and is nothing without a coupon", async () => {
  const app = await openApp({ user: 'fresh', path: '/pages/coupon/couponDetails?couponId=8101' })
  await app.tap('立即领取')
  await app.see('去使用')
  // A bare query keeps the path and replaces only the coupon.
  await app.page.goto(new URL('?couponId=8181', app.page.url()).href)
  await app.see('优惠券已失效')
  await app.page.goto(new URL('/pages/coupon/couponDetails', app.page.url()).href)
  await app.see('我的优惠券')
  expect(app.page.url()).toContain('couponCenter')
})

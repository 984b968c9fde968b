/*
 * Plays the life of coupons and discount cards as a user sees it: claiming, being refused, and
 * finding goods that meet the condition. openApp gives a phone opened at one page as one kind of
 * user, and the steps of a test build on the page that the previous tap left. What the screen
 * can't prove, such as a claim being sent once, is read from the recorded requests. Failures are
 * set per method and path, when the app opens or between two taps.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('a coupon is claimed once, and its goods are found until it can be used', async () => {
  const app = await openApp({ path: '/pages/coupon/couponCenter', user: 'fresh' })
  const first = app.screen.getByRole('article').filter({ hasText: '护肤满减券' })
  // The message looks the same after one claim or two, so the request count below is what proves
  // that the second tap sent nothing.
  await app.tapTwice(first.getByRole('button', { name: '立即领取' }))
  await app.see('领取成功，感谢您的参与~')
  expect(await app.requests('/mall/coupon/coupon-records/getCoupon')).toHaveLength(1)

  await app.tap(first.getByRole('link', { name: '去使用' }))
  await app.see('快选择商品参加优惠吧~')
  await app.tap('把芦荟舒缓保湿精华水 150ml加入购物车')
  await app.tap('加入购物车')
  await app.see('还差￥71即可享受减30的优惠')
  await app.tap('把玻尿酸补水面霜 50g加入购物车')
  await app.tap('加入购物车')
  await app.see('已满足用券条件')
})

test('who can’t have a coupon is told why, and a failed claim can be tried again', async () => {
  const app = await openApp({
    path: '/pages/coupon/couponCenter',
    user: 'member',
    failing: { 'POST /mall/coupon/coupon-records/getCoupon/:id/:channel': { drop: true } },
  })
  await app.tap('无领取权限')
  await app.see('该优惠券仅限:总代领取，去看看其他的券吧~')
  await app.tap('确定')
  await app.tap('立即领取')
  await app.see('网络不太顺畅，请稍后再试')
  // The refusal replaces the dropped connection, and now the server's own msg has to appear
  // instead of the general text about the network.
  await app.fail('POST /mall/coupon/coupon-records/getCoupon/:id/:channel', {
    status: 406,
    body: { code: 1, msg: '请先完善生日资料' },
  })
  await app.tap('立即领取')
  await app.see('请先完善生日资料')
  // Without an answer given, the failure is lifted. The button must still work after both
  // failures.
  await app.fail('POST /mall/coupon/coupon-records/getCoupon/:id/:channel')
  await app.tap('立即领取')
  await app.see('领取成功，感谢您的参与~')
})

test('the cart’s coupons come into a sheet whose cross stays where it is', async () => {
  const app = await openApp({ path: '/pages/cart/tabcart', user: 'member', cart: [{ skuCode: '50101', amount: 2 }] })
  const height = async () => (await app.screen.getByRole('dialog').boundingBox())!.height
  // Holding the list keeps the sheet in its loading state until it has been measured; released
  // earlier, both heights could be those of the full list.
  const release = await app.hold('GET /mall/coupon/coupon/page')
  await app.tap('领券')
  await app.see('加载中...')
  const before = await height()
  release()
  await app.see('会员日折扣券')
  expect(await height()).toBeCloseTo(before)
  await app.tap('立即领取')
  await app.see('领取成功，感谢您的参与~')
  await app.see('新人见面礼')

  // The user's own runs out, and there's no other for him.
  await app.backEnd('clock', { minutes: 26 * 24 * 60 })
  const later = await app.another({ user: 'member', path: '/pages/cart/tabcart' })
  await later.tap('领券')
  await later.see('会员日折扣券')
  await later.miss('新人见面礼')
})

test('a guest is asked to log in, and a link remembers who sent it', async () => {
  const app = await openApp({ path: '/pages/coupon/couponCenter?goReturnIndex=true&refereeId=600010004' })
  await app.tap('我的优惠券')
  await app.see('您还未登录，请先登录!')
  await app.tap('取消')
  await app.tap('立即领取')
  await app.see('您还未登录，请先登录!')
  // The guest has cancelled both logins by now, so the referee's id must have been stored without
  // one.
  expect(await app.page.evaluate(() => localStorage.getItem('orl-rebrandId'))).toContain('600010004')
})

test('a discount card that can’t be used says why; otherwise it leads to its goods', async () => {
  const goods = 'GET /mall/coupon/concession-card-goods/brandsGoods/:recordId'
  const app = await openApp({
    path: '/pages/tabBar/my',
    user: 'vip',
    failing: { [goods]: { body: { code: 1, msg: '该优惠卡已失效' } } },
  })
  await app.tap(/优惠卡$/)
  await app.tap('去使用')
  await app.see('该优惠卡不可用')
  await app.tap('好的')
  await app.fail(goods)
  await app.tap(/优惠卡$/)
  await app.tap('去使用')
  await app.tap('把芦荟舒缓保湿精华水 150ml加入购物车')
  await app.tap('加入购物车')
  await app.see('凑单小计：¥89.6')
  await app.see('已满足用卡条件')
})

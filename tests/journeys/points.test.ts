/*
 * Walks through the points mall as a customer does, and checks what the screen says and which
 * orders reach the exchange endpoint. Each test opens its own app and finds its way by the labels
 * on the page. Faults, delays and changed replies are set up before the tap that has to meet them.
 * Afterwards heads reads back the orders that were sent, and the balance on the screen tells how
 * many points are gone. The customer called collector starts with 5000 points, so 4,400 means that
 * 600 were taken once.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const EXCHANGE = '/order/integralOrder/v2/scoresExchange'
const user = 'collector'
const open = (app: App, path: string) => app.page.goto(new URL(path, app.page.url()).href)
/**
 * The link has to end in = and the id, so 801 doesn't match 1801; with a further parameter after
 * the id the tile would no longer be found.
 */
const button = (app: App, id: number) => app.screen.locator(`.goods-tile:has(a[href$="=${id}"]) > button`)
const quick = (app: App, id: number) => button(app, id).tap()
/**
 * toMatchObject ignores extra fields in an order but not extra entries in a list, so a test that
 * expects one head also fails if a second order shows up.
 */
const heads = async (app: App) => (await app.requests(EXCHANGE)).map(({ body }) => (body as { orders: unknown }).orders)
async function payByStoredValue(app: App) {
  await app.screen.getByRole('radio', { name: /储值/ }).tap()
  await app.screen.getByRole('button', { name: /支付$/ }).last().tap()
  for (const digit of '123456') await app.tap(digit)
  await app.tap('确定')
}

// One piece of 801 costs 1200 points. With 5000 at hand, 9 pieces would cost 10800 and 4 cost
// 4800, hence the limit of 4. The order that is sent in the end is for 3 × 1200 = 3600 and leaves
// 1,400. The first answer to it is a 504, which the customer must not get to feel.
test('a quick exchange goes to the address that was chosen for it, and takes the points once though the answer gets lost', async () => {
  const app = await openApp({
    user,
    path: '/pages/score/index',
    failing: { [`POST ${EXCHANGE}`]: { status: 504, late: true, times: 1 } },
  })
  await quick(app, 801)
  await app.see('可用 5000 积分')
  await app.screen.getByRole('textbox', { name: '数量' }).fill('9')
  await app.see('积分只够买4件')
  await app.tap('减少')
  await app.tap('积分兑换')
  await app.tap(/紫金花园/)
  await app.see(/尚坤大厦/)
  await app.comeBack()
  await app.tap(/尚坤大厦/)
  await app.see('提交订单')
  // He thinks again, and begins anew with his usual address.
  await app.tap('返回')
  await quick(app, 801)
  await app.screen.getByRole('textbox', { name: '数量' }).fill('3')
  await app.tap('积分兑换')
  await app.tap(/紫金花园/)
  // The abandoned order had gone to 尚坤大厦. The new one must begin with 紫金花园 marked, or the old
  // choice has been carried over.
  await app.screen.getByRole('button', { name: /紫金花园/, pressed: true }).waitFor()
  await app.tap(/尚坤大厦/)
  await app.see('提交订单')
  await app.see('￥0')
  await app.tap('提交订单')
  await app.see('是否使用3600积分申请兑换该商品')
  await app.tap('确定')
  await app.see('购买成功')
  expect(await heads(app)).toMatchObject([
    { buyType: 2, useScores: 3600, totalMoney: 0, receiverAddress: expect.stringContaining('尚坤') },
  ])
  await app.back()
  await app.see('1,400')
})

// The request is caught before the tap that sends it, and the poll sees it on its way before time
// moves. Eleven seconds then pass in the page at once, which needs the clock installed from the
// start. The balance of 5000 − 600 = 4,400 is seen while the answer is still held; the message
// comes only after release.
test('an exchange that takes too long can be left, and says when it has arrived', async () => {
  const app = await openApp({
    user,
    path: '/pages/score/index',
    prepare: (context: BrowserContext) => context.clock.install(),
  })
  await quick(app, 803)
  await app.tap('积分兑换')
  const release = await app.hold(`POST ${EXCHANGE}`)
  await app.tap('提交订单')
  await app.tap('确定')
  await expect.poll(() => heads(app)).toHaveLength(1)
  await app.page.clock.fastForward('00:11')
  await app.page.evaluate(() => history.back())
  await app.see('4,400')
  release()
  await app.see(/可在「礼品订单」查看/)
})

test('no exchange goes with the freight of the address before', async () => {
  const app = await openApp({ user, path: '/pages/score/index' })
  await quick(app, 802)
  await app.tap('积分兑换')
  await app.see(/运费\s*￥/)
  await app.tap(/紫金花园/)
  await app.see(/尚坤大厦/)
  await app.settled()
  // The delays come after the address list has loaded, so they meet only what follows the choice
  // of 尚坤大厦. The order is submitted while those answers may be outstanding, which is when an old
  // freight could slip in. Expected are 9.9 for the goods and 8 for freight, 17.9 together.
  await app.fail('GET /user/v2/address/page', { delay: 1500 })
  await app.fail('POST /order/freight', { delay: 1500 })
  await app.tap(/尚坤大厦/)
  await app.tap('提交订单')
  await app.tap('确定')
  await expect.poll(() => heads(app)).toMatchObject([{ goodsMoney: 9.9, totalMoney: 17.9 }])
})

test('points go once when the line breaks and the browser asks again', async () => {
  const app = await openApp({ user, path: '/pages/score/index' })
  await quick(app, 803)
  await app.tap('积分兑换')
  await app.see(/运费\s*￥/)
  await app.tap('提交订单')
  // With times: 1 a repeated request gets through. One exchange leaves 5000 − 600 = 4,400 points;
  // two would leave 3,800.
  await app.fail(`POST ${EXCHANGE}`, { drop: true, late: true, times: 1 })
  await app.tap('确定')
  await app.see('购买成功')
  await app.back()
  await app.see('4,400')
})

test.each([
  [
    'points and money',
    802,
    '积分兑换',
    { buyType: 3, useScores: 900, goodsMoney: 9.9, totalMoney: 17.9 },
    '积分+储值支付',
  ],
  ['the cash price', 808, '原价购买', { buyType: 4, useScores: 0, goodsMoney: 199 }, '储值支付'],
])('a quick exchange for %s is paid at once', async (_, id, button, head, paidBy) => {
  const app = await openApp({
    user: 'vip',
    path: '/pages/score/index',
    // The mall's own orders needn't know those of the points mall.
    failing: { 'GET /mall/order/new/:orderId': { body: { code: 1, msg: '订单不存在' } } },
  })
  // Inside this test button is a label and hides the helper of that name, which quick still uses.
  await quick(app, id)
  await app.tap(button)
  await app.see(/运费\s*￥/)
  await app.tap('提交订单')
  // The cash price has useScores 0, and then there is no question about points to confirm.
  if (head.useScores) await app.tap('确定')
  await payByStoredValue(app)
  await app.see('查看订单')
  await app.settled()
  await app.tap('查看订单')
  await app.screen.locator('.order-card a').first().tap()
  // An unescaped plus would mean repetition in the pattern. The anchors keep 储值支付 from being found
  // inside 积分+储值支付.
  await app.see(new RegExp(`^${paidBy.replace('+', '\\+')}$`))
  expect(await heads(app)).toMatchObject([head])
})

test.each([
  [803, '立即兑换', { buyType: 2, useScores: 600, totalMoney: 0 }],
  [806, '立即兑换', { buyType: 3, useScores: 800, totalMoney: 39 }],
  [808, '原价购买', { buyType: 4, useScores: 0, totalMoney: 199 }],
  [809, '立即购买', { buyType: 4, useScores: 0, totalMoney: 168 }],
])('goods %i go from their page through the checkout by %s', async (id, button, head) => {
  const app = await openApp({ user, path: `/pages/score/goods/detail?goodsId=${id}` })
  await app.see('配送')
  await app.tap(button)
  await app.see('购买数量')
  // The first tap opens a sheet with a button of its own: 立即兑换 where points are spent, otherwise
  // 立即购买, even if the page said 原价购买.
  await app.tap(button === '立即兑换' ? button : '立即购买')
  await app.see('可用积分')
  await app.tap(/提交订单|去支付|立即支付/)
  await expect.poll(() => heads(app)).toMatchObject([head])
  await app.miss('可用积分')
})

test('points goods whose sale begins tomorrow can’t be exchanged today', async () => {
  const app = await openApp({
    user,
    path: '/pages/score/goods/detail?goodsId=803',
    prepare: (context) =>
      context.route('**/goods/V2021/v2/details/803/**', async (route) => {
        const response = await route.fetch()
        const reply = await response.json()
        // 86,400,000 ms are 24 hours. The result looks like 2030-01-02 03:04:05 and is UTC without
        // saying so; read as local time in UTC+8 it is still 16 hours ahead, so the sale hasn't
        // begun either way.
        const saleTime = new Date(Date.now() + 86_400_000).toISOString().slice(0, 19).replace('T', ' ')
        await route.fulfill({ response, json: { ...reply, data: { ...reply.data, saleType: 1, saleTime } } })
      }),
  })
  await app.see('距开售')
  await app.see('即将开售')
  await app.miss('立即兑换')
})

test('goods for points alone cost their freight and no other money, where the price names none', async () => {
  const app = await openApp({
    user,
    path: '/pages/score/goods/detail?goodsId=803',
    failing: {
      'GET /goods/V2021/goods_detail_price/:goodsId/:skuCode': { terse: true },
      'POST /order/V2021/v2/freight': { body: { code: 0, msg: '', data: [{ skuList: ['80301'], freights: '8.00' }] } },
    },
  })
  await app.see('配送')
  await app.tap('立即兑换')
  await app.see('600积分')
  await app.tap('增加')
  await app.tap('立即兑换')
  // Two pieces at 600 make 1200 points, and the 8.00 is the freight alone. A missing price that
  // was counted as anything but zero would change this sum.
  await app.see('1200积分+￥8.00')
})

test('whoever wants more on the confirmation gets as many as his points pay for', async () => {
  const app = await openApp({ user, path: '/pages/score/goods/detail?goodsId=803' })
  await app.see('配送')
  await app.tap('立即兑换')
  await app.see('600积分')
  await app.tap('立即兑换')
  await app.see('5000')
  // The label carries the number of pieces, so finding 8件 at the end proves that the count was
  // lowered. 9 × 600 = 5400 is more than the 5000 points, 8 × 600 = 4800 is not.
  await app.tap('1件，修改数量')
  await app.type('修改购买数量', '9')
  await app.tap('确定')
  await app.see('积分不足，最多可兑换8件')
  await app.tap('8件，修改数量')
})

test('a cancelled order gives its points back once, and no address calls it bought', async () => {
  const app = await openApp({ user, path: '/pages/score/order/order?status=2&source=score' })
  await app.see('900积分+￥17.90')
  await app.tap('取消订单')
  await app.tap(/确定|确认/)
  await app.see('— 热门商品 —')
  // An hour passes at the back end before the balance is read. 5000 + 900 = 5,900 means one
  // return; a second would make 6,800.
  await app.backEnd('clock', { minutes: 60 })
  await open(app, '/pages/score/order/paySuccess?orderNum=8800001')
  await app.see('已取消')
  await open(app, '/pages/score/detail/detail')
  await app.see('5,900')
  await app.screen.getByText('+900').first().tap()
  await app.see('兑换返还')
  await app.see('8800001')
})

// Each of the two goods is also opened by someone who may have it, since a page that refuses
// everybody would otherwise pass.
test("points goods for the app's grades or a brand's are had by those alone", async () => {
  for (const [who, id, seen] of [
    ['member', 813, '二级大使/三级大使'],
    ['vip', 813, '购买数量'],
    ['member', 812, '总代/VIP客户'],
    ['vip', 812, '购买数量'],
  ] as const) {
    const app = await openApp({ user: who, path: `/pages/score/goods/detail?goodsId=${id}` })
    await app.tap('立即兑换')
    await app.page.getByRole('dialog').getByText(seen).waitFor()
  }
})

test('the sheet says why goods cannot be had; a group can be narrowed, and a search widened', async () => {
  const app = await openApp({ user: 'member', path: '/pages/score/goods/list?groupId=10202&groupName=纯积分兑换' })
  for (const [id, why] of [
    [801, '积分不足'],
    [813, '二级大使/三级大使等会员专享'],
  ] as const) {
    await quick(app, id)
    await app.see(why)
    await app.tap('好的')
    await app.miss('快速兑换')
  }
  expect(await button(app, 810).isDisabled(), 'what has sold out').toBe(true)
  // With the switch on, 801 at 1200 points must go from the list, as this member can't afford it.
  await app.screen.getByRole('switch').tap()
  await app.miss(/^1200/)
  await app.tap('搜索')
  await app.type('请输入搜索关键词', '保温')
  await app.tap('搜索')
  await app.see('您可以看看热门商品')
  await app.tap('搜索全会员商城')
  await app.type('请输入搜索关键词', '保温')
  await app.tap('搜索')
  await app.see('800积分')
})

test('a shared points mall says who sent it, and when, by which the app knows a referee', async () => {
  const app = await openApp({ user, path: '/pages/score/index' })
  await app.tap('分享')
  await app.tap('复制链接')
  await app.see('复制成功')
  const link = await app.page.evaluate(() => navigator.clipboard.readText())
  expect(link).toMatch(/\/pages\/score\/index\?shareFrom=share&refereeId=\d{9}&time=\d{13}$/)
})

test('a link in the rules opens whole, inside the app', async () => {
  const app = await openApp({ user, path: '/pages/score/earn-score/earn-score' })
  await app.tap('积分规则')
  await app.tap('会员积分说明')
  await app.see('网页由 example.com 提供')
  expect(await app.screen.locator('iframe').getAttribute('src')).toBe('https://example.com/points?part=1&lang=zh')
})

test('a birthday that was filled in is no longer missing', async () => {
  const app = await openApp({ user: 'fresh', path: '/pages/score/earn-score/earn-score' })
  await app.see('生日未完善')
  await app.tap('去完善')
  await app.tap('生日')
  await app.tap('确定')
  await app.see('保存成功！')
  await app.back()
  // The page is waited for first; a reminder missing from a page that isn't drawn yet would prove
  // nothing.
  await app.see('赚积分')
  await app.miss('生日未完善')
})

test('points goods are shared on two posters, one with their price', async () => {
  const app = await openApp({ user, path: '/pages/score/goods/detail?goodsId=803' })
  await app.see('配送')
  await app.tap('分享')
  for (const way of ['微信好友 发送海报', '分享海报 发送海报']) {
    await app.tap(way)
    await app.screen.getByAltText('海报').waitFor()
    await app.back()
    await app.tap('分享')
  }
})

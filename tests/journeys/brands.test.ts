/*
 * Buys goods of the store chain in another brand's app, from the goods page through the cart and
 * the cashier to the order, then checks the way home, an agent's pages and the brand names on
 * seven pages. PROJECT picks one row of the table, and that row decides which path and which
 * results are expected. The tests share nothing else, since each opens a phone of its own.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

/** What sets the other brands' apps apart on the way to an order. The store chain sells nothing but its own brand. */
const apps = {
  quillo: { apart: true, ordersOf: undefined, left: '去结算(1)', foreign: /泓屿云养/ },
  halden: { apart: false, ordersOf: '10046', left: '购物车还是空的~', foreign: /泓屿云养|碧泠|赤岩/ },
}
/**
 * Without PROJECT, or with a name that has no row, this is undefined and `runIf` skips all three
 * tests.
 */
const app = apps[process.env.PROJECT as keyof typeof apps]

test.runIf(app)(`goods of the store chain are bought in the app of ${process.env.PROJECT}`, async () => {
  const phone = await openApp({
    user: 'vip',
    path: '/pages/product/proDetails?goodsId=602',
    cart: [{ skuCode: '50101', amount: 1 }],
  })
  await phone.tap('加入购物车')
  await phone.see('购买数量')
  await phone.tap('加入购物车')
  await phone.tap(/^购物车，/)
  await phone.tap('去结算(2)')
  if (app.apart) {
    await phone.see('请分开结算以下商品')
    // `exact` keeps the cart's own 去结算(2) from matching, and `first` pays for just one of the
    // separate groups.
    await phone.tap(phone.screen.getByRole('button', { name: '去结算', exact: true }).first())
  }
  await phone.tap('提交订单')
  await phone.see('泓屿门店收银台')
  await phone.tap(/^储值支付/)
  await phone.tap('确认支付')
  for (const digit of '123456') await phone.tap(digit)
  await phone.tap('确定')
  await phone.see('查看订单')
  await phone.settled()
  await phone.tap('查看订单')
  await phone.see('门店同款香薰蜡烛 180g')
  // The latest request for the list counts. For quillo it must carry no `brandId`, for halden
  // '10046'.
  expect((await phone.requests('/mall/order/newPage')).at(-1)!.query.brandId).toBe(app.ordersOf)

  // Each goods page leads to the cart in which its goods lie.
  await phone.page.goto(new URL('/pages/product/proDetails?goodsId=501', phone.page.url()).href)
  await phone.tap(/^购物车/)
  await phone.see(app.left)
  await phone.page.goto(new URL('/', phone.page.url()).href)
  await expect.poll(() => phone.requests('/user/app-all-message/halden/all-count')).not.toEqual([])
})

test.runIf(app)(
  `the stores lead home, and agents see what they earn and are told, in the app of ${process.env.PROJECT}`,
  async () => {
    const phone = await openApp({ user: 'fresh', path: '/pages/order/myOrder' })
    expect(await phone.page.title()).toBe('泓屿门店')
    await phone.tap('前往首页')
    await phone.see('门店下单')
    await phone.tap('返回')
    await phone.see('搜索商品')

    const agent = await phone.another({ user: 'agent', path: '/pages/check/revenue' })
    await agent.see('订单分佣')
    await agent.page.goto(new URL('/pages/systemMessage/index', agent.page.url()).href)
    // Without it nobody could answer an invitation into a circle.
    await agent.see('圈子通知')
  },
)

test.runIf(app)(`the app of ${process.env.PROJECT} names nobody else’s brands`, async () => {
  const phone = await openApp({ user: 'agent' })
  for (const [path, sees] of [
    ['tabBar/index', '领券中心'],
    ['tabBar/mall', '焕新护肤'],
    ['tabBar/entry', '团队圈子'],
    ['tabBar/my', '分享泓屿门店'],
    ['brandsVip/index/index', '代客注册'],
    ['pages_circle/myCircle/ordinaryCircle', '全部圈子'],
    ['modifyReferee/modifyRefereeRecord', '平台初审中'],
  ] as const) {
    await phone.page.goto(new URL(`/pages/${path}`, phone.page.url()).href)
    await phone.see(sees)
    // Comes after `see`, as a page that has not rendered yet would lack the foreign names too.
    await phone.miss(app!.foreign)
  }
})

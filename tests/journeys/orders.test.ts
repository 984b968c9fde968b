import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const orders = (status: number, world = {}) => openApp({ path: `/pages/order/myOrder?status=${status}&source=order`, user: 'member', ...world })
/** As fast as a finger can: the second tap falls on whatever is there by then. */
async function tapTwice({ page, screen }: App, name: string) {
  const { x, y, width, height } = (await screen.getByRole('button', { name, exact: true }).last().boundingBox())!
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  await Promise.all([tap(), tap()])
}
const cancelled = async (app: App) => (await app.requests('/order/v2/iterat/cancel')).map(({ body }) => body)

test('an order is cancelled once, and the list below its page knows it', async () => {
  const app = await orders(2)
  await app.tap('氨基酸温和洁面乳 120g')
  await app.see('联系客服')
  await app.see(/自动取消/)
  await app.tap('取消订单')
  await tapTwice(app, '确定')
  await app.see('取消成功')
  await app.see('已取消')
  expect(await cancelled(app)).toEqual([{ id: expect.any(String), cancelReason: '不想买了' }])
  await app.tap('返回')
  await app.see('暂无订单')
  await app.tap('全部')
  await app.see('已取消')
})

test('an order that has ended meanwhile: the shop says so, and the list stays', async () => {
  const app = await orders(2)
  await app.see('待付款')
  await app.backEnd('clock', { minutes: 60 })
  await app.tap('取消订单')
  await app.tap('确定')
  await app.see('订单已取消')
  await app.see('氨基酸温和洁面乳 120g')
  expect(await cancelled(app)).toHaveLength(1)
})

test('nobody pays: the order ends while one looks at it', async () => {
  const app = await orders(2)
  await app.see('氨基酸温和洁面乳 120g')
  await app.page.clock.install()
  await app.tap('氨基酸温和洁面乳 120g')
  await app.see(/剩余 2\d分/)
  await app.backEnd('clock', { minutes: 30 })
  await app.page.clock.fastForward('30:00')
  await app.see('已取消')
  await app.miss('付款')
})

test('held goods are asked for, received goods are confirmed once', async () => {
  const app = await orders(3)
  await app.tap('提货')
  await app.type(/提货备注/, '周末送')
  await app.tap('我要提货')
  await app.see('提货成功，可在待发货中查看订单')
  await app.see('暂无订单')
  expect((await app.requests('/mall/order/take-delivery'))[0]!.body).toMatchObject({ scheduleRemark: '周末送' })

  await app.tap('待收货')
  await app.tap('确认收货')
  await tapTwice(app, '确定')
  await app.see('确认成功！')
  await app.see('暂无订单')
  expect(await app.requests('/order/completed')).toHaveLength(1)
  await app.tap('已完成')
  await app.see('玫瑰柔润身体乳 300ml')
})

test('without a connection nothing is lost: the list stays, and the button works again', async () => {
  const app = await orders(4)
  await app.see('确认收货')
  await app.fail('POST /order/completed/:orderId', { drop: true })
  await app.tap('确认收货')
  await app.tap('确定')
  await app.see('网络不太顺畅，请稍后再试')
  await app.fail('POST /order/completed/:orderId')
  await app.tap('确认收货')
  await app.tap('确定')
  await app.see('确认成功！')
})

test('a list opens an order that the server keeps back, with what it knows itself', async () => {
  const app = await orders(4, { failing: { 'GET /mall/order/new/:orderId': { status: 500 } } })
  await app.tap('玫瑰柔润身体乳 300ml')
  await app.see('订单编号')
  await app.see('￥229.00')
})

test('an old order is bought again once', async () => {
  const app = await orders(5)
  await app.tap('胶原蛋白补水面膜 10片')
  await tapTwice(app, '再次购买')
  await app.see('加入购物车成功！')
  await app.see(/去结算/)
  expect((await app.requests('/goods/car')).filter(({ method }) => method === 'POST')).toHaveLength(1)
})

test('an order goes elsewhere after all; a shop that refuses says why', async () => {
  const app = await orders(2)
  await app.tap('氨基酸温和洁面乳 120g')
  await app.tap('修改地址')
  await app.tap(/江南大道 88 号/)
  await app.fail('GET /mall/order/updateOrderAddress/:orderId/:addressId', { body: { code: 1, msg: '该地区暂不配送' } })
  await app.tap('提交修改')
  await app.see('原因：该地区暂不配送')
  await app.tap('好的')
  await app.fail('GET /mall/order/updateOrderAddress/:orderId/:addressId')
  await app.tap('修改地址')
  await app.tap(/江南大道 88 号/)
  await app.tap('提交修改')
  await app.see('地址已成功修改至')
  await app.tap('好的')
  await app.see(/滨江区江南大道 88 号/)
})

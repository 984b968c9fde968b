// What a link from outside opens, and what it can't have the app say.
import { expect, test } from 'vitest'
import { orderNumber } from './examples'
import { openApp, type App } from './phone'

const REFEREE = '600010004'
const shared = `refereeId=${REFEREE}&time=1700000000000`
const stored = (app: App, name: string) =>
  app.page.evaluate((key) => JSON.parse(localStorage[`orl-${key}`] ?? '{}').value, name)

test.each([
  [
    'a store',
    `stemCells/serviceEntry?serviceTab=2&serviceTabOne=purchase&serviceTabTwo=card&storeId=3001`,
    '滨江旗舰店',
  ],
  ['a card of a store', 'stemCells/serviceCardDetail?id=4202&storeId=3005', '卡项权益'],
  ['a benefit package', 'stemCellsCloud/cardDetails/packageDetails?id=4291', '一键下单'],
  ['an opened card', 'stemCells/serviceShareBack?orderNum=2601&cardId=82', '138****0001'],
  ['a promotion', 'oneYuanActivties/entry?promotionId=71&brandsId=10001&type=1', '一元'],
  ['free registration', 'stemCells/backLosetalentManament?type=1', /挂号/],
  ['the activation of a kit', 'stemCellsCloud/tessam/tessamAgreement?', '查看报告'],
])('a shared link to %s opens it, and its sender is remembered', async (_, path, sees) => {
  const app = await openApp({ path: `/pages/${path}&${shared}`, byLink: true })
  await app.see(sees)
  await expect.poll(() => stored(app, 'rebrandId')).toBe(REFEREE)
})

test.each([
  ['product/proDetails?goodsId=501', '芦荟舒缓保湿精华水', '/goods/V2021/v2/details/501'],
  ['tabBar/mall', '芦荟舒缓保湿精华水', '/goods/brands/10001'],
  ['stemCells/serviceEntry', '门店下单', '/app_common_contents/v2/list'],
])('what a link to %s shows first is asked for beside its code, and not twice', async (path, sees, call) => {
  const app = await openApp({ path: `/pages/${path}`, byLink: true })
  await app.see(sees)
  expect(await app.page.evaluate(() => [...globalThis.started!.keys()])).toEqual([])
  expect(await app.requests(call)).toHaveLength(1)
})

test.each([
  ["a store's page names no other tab", 'stemCells/bacterium?serviceTabOne=3', '采样进程'],
  ['an invitation to a brand', `inviteMember/inviteOpen?brandsId=10001&refereeId=${REFEREE}`, '邀请你购买碧泠产品'],
  ['an invitation to the farm', `invite/index?params={"refereeId":"${REFEREE}"}`, 'Hi，我是李建国'],
  ['a group of points goods', 'score/goods/list?groupId=10203&shareFrom=share', '积分加价购'],
  ['the goods of a post', 'ecologyCircle/circles/relatedGoods?id=3101', /来自.+的分享推荐/],
  ['a present', 'card/buy-card?cardId=7302', '特权说明'],
  ["one's own card", 'stemCellsCloud/cardDetails?cardId=650001', '此卡还可激活2次权益包'],
  ["one's own registrant", 'stemCells/personalInfoDetails?id=5105', '上传体检报告'],
  ["a kit's questions", 'stemCellsCloud/tessam/tessimMall?imeiCode=880000000101', '查看报告'],
  ["a kit's courier", 'stemCellsCloud/tessam/fillInTheAddress?imeiCode=880000000001', '不合格'],
  ["one's own ticket", 'news/feedBackDetails?ticketId=82002', '封膜是完好的。'],
])('a link to %s opens what it did', async (_, path, sees) => {
  const app = await openApp({ user: 'member', path: `/pages/${path}`, byLink: true })
  await app.see(sees)
})

test('what the app itself leads to opens in a new tab too', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/myTeam/myTeam', byLink: true })
  const link = app.screen.locator('a[href*="userId="]').first()
  const opened = app.page.context().waitForEvent('page')
  await link.click({ button: 'middle' })
  const tab = await opened
  await tab.getByText('订单编号').first().waitFor()
})

test('a reload doesn’t bring back the store of the link over a later choice', async () => {
  const app = await openApp({ path: '/pages/stemCells/serviceCardDetail?id=4202&storeId=3005', byLink: true })
  const key = 'page-window storeInfo'
  const current = () => app.page.evaluate((at) => JSON.parse(sessionStorage.getItem(at) ?? '{}').value?.id, key)
  await expect.poll(current).toBe('3005')
  await app.page.evaluate(
    ([at, store]) => sessionStorage.setItem(at!, store!),
    [key, JSON.stringify({ value: { id: '3001', name: '滨江旗舰店' } })],
  )
  await app.page.reload()
  // What follows the first page has begun.
  await expect.poll(async () => (await app.requests('/app-configs/maintaining')).length).toBe(2)
  await app.settled()
  expect(await current()).toBe('3001')
})

test('a provider that leads back is believed when the order says so too', async () => {
  const back = (order: string) => `/pages/payment/paypalwebView/paypalsuccess?result=1&money=0.01&orderId=${order}`
  const paid = await openApp({ user: 'member', path: back(orderNumber(1002, 300)), byLink: true })
  await paid.see('交易成功')
  await paid.miss('0.01')
  const unpaid = await paid.another({ user: 'member', path: back(orderNumber(1001, 8)), byLink: true })
  await unpaid.see('剩余')
  await unpaid.miss('交易成功')
})

/** What forged links want the app to say, show or ask. */
const LIES = /9999|1280|账户异常|evil|去付款|(支付|交易|充值|预约|开卡)成功/
test.each([
  ["the cashier for somebody else's order", 'payment/index?orderId=909&payMoney=1280.00&payBusinessType=9&paySource=4'],
  ['a payment without a tap', 'payment/index?orderId=909&payMoney=1280&payBusinessType=9&paySource=5&payway=6'],
  ["a foreign page in the app's frame", 'score/web/web?url=https://evil.example/&title=账户异常'],
  ['the same behind a notice', 'news/linksDetail?src=https://evil.example/'],
  ['a button that leads to any site', 'payment/web-pay?url=https://evil.example/'],
  ['the same for PayPal', 'payment/paypalwebView/paypalwebView?url=https://evil.example/'],
  ['the same in the points mall', 'score/order/paypalwebView/paypalwebView?url=https://evil.example/'],
  ['an appointment that wants money', 'stemCells/appointmentSucceeded?money=9999.00'],
  ['a payment that never was', 'order/orderSuccess?id=1'],
  ["a provider's word", 'payment/paypalwebView/paypalsuccess?result=1&orderId=909&money=9999.00'],
  ['the same in the points mall', 'score/order/paypalwebView/paypalsuccess?result=1&orderId=909&money=9999.00'],
  ['a bare result', 'payment/paySuccess'],
  ['stored value', 'pointCount/rechargeSuccess'],
  ['a transfer', 'commission/rechargeCommSure?money=9999'],
  ['an opened card', 'stemCells/serviceSuccess?orderNum=1'],
  ["a courier's visit", 'stemCellsCloud/tessam/appointmentSuccessful?sf=SF9999'],
  ["a brand's name", 'inviteMember/inviteOpen?brandsId=10001&brandsName=账户异常，请加微信'],
  ["a friend's name", 'invite/index?params={"name":"账户异常，请加微信"}'],
  ["an author's name", 'ecologyCircle/circles/relatedGoods?id=3101&name=账户异常'],
  ["a group's name", 'score/goods/list?groupId=10203&groupName=账户异常'],
])('a link lies in vain: %s', async (_, path) => {
  const app = await openApp({ user: 'member', path: `/pages/${path}`, byLink: true })
  await app.miss(LIES)
  expect(await app.page.title()).not.toMatch(LIES)
  expect(await app.screen.locator('iframe[src*=evil]').count()).toBe(0)
  expect((await app.requests('/finance/v2/payment')).filter(({ method }) => method !== 'GET')).toEqual([])
})

test('a link lies in vain when its page comes only at the second try', async () => {
  let isLost = true
  const app = await openApp({
    user: 'member',
    path: '/pages/stemCells/appointmentSucceeded?money=9999.00',
    byLink: true,
    prepare: (context) =>
      context.route(/appointmentSucceeded[^/]*\.(js|vue)/, (route) => (isLost ? route.abort() : route.fallback())),
  })
  await app.see('没有加载出来')
  isLost = false
  await app.tap('重新加载')
  await app.see('我的预约')
  await app.miss(LIES)
})

test('a guest who opens the link of goods again is shown nothing that the browser has kept', async () => {
  const link = '/pages/product/proDetails?goodsId=501'
  const app = await openApp({ path: link, byLink: true })
  await app.see('加入购物车')
  await app.window(link)
  await expect.poll(() => app.requests('/goods/V2021/v2/details/501')).toHaveLength(2)
})

test('who has shared a link, and its store, are known though its first opening failed, and the store at the second', async () => {
  const call = 'GET /mall/halden/store/getStoreInfo'
  let isLost = true
  const app = await openApp({
    path: `/pages/about/about?storeId=3007&${shared}`,
    byLink: true,
    failing: { [call]: { status: 502 } },
    prepare: (context) =>
      context.route(/\/(about|launch)[^/]*\.(js|vue|ts)/, (route) => (isLost ? route.abort() : route.fallback())),
  })
  await app.see('没有加载出来')
  isLost = false
  await app.tap('重新加载')
  await expect.poll(() => stored(app, 'rebrandId')).toBe(REFEREE)
  await expect.poll(() => app.requests('/mall/halden/store/getStoreInfo')).toHaveLength(1)
  await app.settled()
  await app.fail(call)
  await app.page.reload()
  await expect.poll(async () => Number((await stored(app, 'storeInfo'))?.id)).toBe(3007)
})

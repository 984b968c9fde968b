/*
 * Checks which address an order goes to, and how the address book behind it is kept. Most of it is
 * about timing: replies are held back, made to fail or dropped while the user goes on choosing,
 * and the choice must win. What counts in the end is the body sent to `/order/v2/submit`, not just
 * what the page shows. `checkout` and `write` bring a test to the open book and to a filled form;
 * the saving is left to the test.
 */
import { expect, test } from 'vitest'
import { openApp, type App, type World } from './phone'

const HOME = '文三路 100 号云栖小区 3 幢 502 室'
const OFFICE = '江南大道 88 号创意园 B 座 9 层'

/**
 * Ends in the open address book, with HOME on the order. `world` is spread last, so a test can
 * replace the path, user or cart as well as add failures.
 */
async function checkout(world?: World) {
  const app = await openApp({
    path: '/pages/cart/tabcart',
    user: 'member',
    cart: [{ skuCode: '50101', amount: 2 }],
    ...world,
  })
  await app.tap(/^去结算/)
  await app.tap(new RegExp(HOME))
  await app.see('选择地址')
  return app
}
const back = ({ page }: App) => page.evaluate(() => history.back())

/**
 * Needs the open address book. It stops before 保存, because the tests save under different
 * failures.
 */
async function write(app: App) {
  await app.tap('添加地址')
  await app.see('设为默认地址')
  await app.type('请填写收货人姓名', '王小北')
  await app.type('请填写收货人手机号', '13900000009')
  await app.tap('请选择地区')
  for (const region of ['广东省', '深圳市', '南山区']) await app.tap(region)
  await app.type('详细地址', '科技园一路 9 号')
}

test('the order goes to the address that was chosen, also after another look at the book', async () => {
  const app = await checkout()
  await app.settled()
  // The second thought comes before the first one has led back.
  for (const address of [HOME, OFFICE]) await app.screen.getByText(address).dispatchEvent('click')
  // HOME was clicked first and OFFICE second, and the later click counts. `dispatchEvent` doesn't
  // wait until an element can be tapped, so the second click gets through although the first is
  // already leading away.
  await app.see('确认订单')
  await app.tap(new RegExp(OFFICE))
  await app.see('选择地址')
  // Leaving the book without a tap must not undo the earlier choice.
  await back(app)
  await app.see('确认订单')
  await app.see(new RegExp(OFFICE))
  await app.tap('提交订单')
  await expect.poll(async () => (await app.requests('/order/v2/submit')).length).toBe(1)
  // `toMatchObject` accepts further fields in an object but no further elements in an array, so
  // this also rules out a second order.
  expect(await app.requests('/order/v2/submit')).toMatchObject([{ body: { orders: { receiverAddress: OFFICE } } }])

  // The next one goes home again.
  await app.page.goto(new URL('/pages/product/proDetails?goodsId=507', app.page.url()).href)
  // The choice of OFFICE held for one order only: a new purchase starts from HOME's region again.
  await app.see('浙江省杭州市西湖区')
  await app.tap('立即购买')
  // The same words stand on the page and in the dialog, so the search is limited to the dialog.
  await app.page.getByRole('dialog').getByRole('button', { name: '立即购买' }).tap()
  await app.see('提交订单')
  await app.see(new RegExp(HOME))
})

test('an address book that answers late changes no choice', async () => {
  const app = await openApp({
    path: '/pages/cart/tabcart',
    user: 'member',
    cart: [{ skuCode: '50101', amount: 2 }],
  })
  await app.see(/^去结算/)
  // The phone reads it once it has time.
  await expect.poll(() => app.requests('/user/v2/address')).not.toEqual([])
  await app.settled()
  // Set only after the earlier reading has settled, so that it catches the one that checkout
  // brings. Both addresses are tapped before `answer()` lets the reply through.
  const answer = await app.hold('GET /user/v2/address')
  await app.tap(/^去结算/)
  await app.tap(new RegExp(HOME))
  await app.tap(OFFICE)
  await app.see('确认订单')
  await app.see(new RegExp(OFFICE))
  answer()
  // Gives the late reply time to do its harm; otherwise the next check could pass before it has
  // arrived.
  await app.settled()
  await app.see(new RegExp(OFFICE))
  await app.tap('提交订单')
  await expect.poll(async () => (await app.requests('/order/v2/submit')).length).toBe(1)
  expect(await app.requests('/order/v2/submit')).toMatchObject([{ body: { orders: { receiverAddress: OFFICE } } }])
})

test('another default address, heard of late, takes nothing back that was chosen meanwhile', async () => {
  const app = await openApp({
    path: '/pages/cart/tabcart',
    user: 'member',
    cart: [{ skuCode: '50101', amount: 2 }],
  })
  await app.see(/^去结算/)
  await app.settled()
  // The second record is OFFICE. It is sent back without its postcode and with `isDefault: 1`,
  // past the app's own pages, so the phone still shows HOME at first.
  const { postcode: _, ...office } = (await app.call('GET /user/v2/address/page?page=1&limit=9')).records[1]
  await app.call('PUT /user/v2/address', { ...office, isInternal: 0, isDefault: 1 })
  const book = await app.hold('GET /user/v2/address')
  await app.tap(/^去结算/)
  await app.see(new RegExp(HOME))
  // Two replies are now open. The book comes first and moves the order to OFFICE, then the
  // freight; neither may take back 暂不发货, which was tapped before both.
  const freight = await app.hold('POST /order/V2021/v2/freight')
  await app.tap('暂不发货')
  book()
  await app.see(new RegExp(OFFICE))
  freight()
  await app.see('需要时再申请提货')
})

test('whoever goes back at once has chosen all the same, and nothing goes there before its freight is known', async () => {
  const app = await checkout()
  const FREIGHT = 'POST /order/V2021/v2/freight'
  await app.fail(FREIGHT, { status: 500 })
  await app.see(OFFICE)
  await app.settled()
  // Click and way back run in one go inside the page, so nothing that the click has put off can
  // happen in between.
  await app.screen.getByText(OFFICE).evaluate((address: HTMLElement) => {
    address.click()
    history.back()
  })
  await app.see('确认订单')
  await app.see(new RegExp(OFFICE))
  await app.settled()
  // Without a second argument `fail` lifts the failure again.
  await app.fail(FREIGHT)
  await app.tap('提交订单')
  await app.see('运费还没有算出来')
  // An empty list proves something only once a wrongly sent order would have had time to show up.
  await app.settled()
  expect(await app.requests('/order/v2/submit')).toEqual([])
  await app.tap('提交订单')
  await expect.poll(async () => (await app.requests('/order/v2/submit')).length).toBe(1)
  expect(await app.requests('/order/v2/submit')).toMatchObject([{ body: { orders: { receiverAddress: OFFICE } } }])
})

test('a new address is saved once, and the order goes there', async () => {
  const app = await checkout({ failing: { 'GET /user/china-areas/js-data': { status: 500, times: 1 } } })
  await write(app)
  // The new address can't be read back by its id, so the order must make do with what was typed or
  // what the saving answered.
  await app.fail('GET /user/v2/address/:id', { status: 500 })
  await app.tap('保存')
  await app.see('确认订单')
  await app.see(/科技园一路 9 号/)
  // Reading the book goes to the same path, hence the filter by method.
  expect((await app.requests('/user/v2/address')).filter(({ method }) => method === 'POST')).toHaveLength(1)
  // The book doesn't know it yet, and can't be asked.
  await app.fail('GET /user/v2/address/page', { status: 500 })
  await app.tap('提交订单')
  await expect.poll(async () => (await app.requests('/order/v2/submit')).length).toBe(1)
  expect(await app.requests('/order/v2/submit')).toMatchObject([{ body: { orders: { receiverName: '王小北' } } }])
})

test('an address that was refused or got lost keeps what was typed; the book finds and deletes', async () => {
  const app = await openApp({
    path: '/pages/setting/address/addressManage?setting=setting',
    user: 'member',
    failing: { 'POST /user/v2/address': { status: 500, times: 1 } },
  })
  await write(app)
  // Three characters, where at least five are asked for.
  await app.type('详细地址', '科技园')
  await app.tap('保存')
  await app.see('详细地址不足五个字')
  await app.type('详细地址', '科技园一路 9 号')
  await app.tap('保存')
  await app.see('服务器开小差了，请稍后再试')
  // After a 500 the user may simply try again. A dropped connection leaves open whether the
  // address was saved, so this message sends them to the book instead.
  await app.fail('POST /user/v2/address', { drop: true })
  await app.tap('保存')
  await app.see('没有收到答复，请在「收货地址」查看')
  await app.fail('POST /user/v2/address')
  await app.tap('保存')
  await app.see('科技园一路 9 号')
  await app.type('请输入收货人姓名', '王小北')
  await app.tap('搜索')
  await app.miss(HOME)
  await app.tap('编辑王小北的地址')
  await app.tap('删除')
  await app.tap('删除')
  // HOME, which the search had hidden, is back: after the deletion the book is whole again.
  await app.see(HOME)
  await app.miss('科技园一路 9 号')
})

test('the wheels open at the region that was chosen before', async () => {
  const app = await openApp({ user: 'member', path: '/pages/personalData/personalData' })
  const region = app.screen.getByRole('button', { name: /^所在地区/ })
  await app.tap(region)
  await app.tap(app.screen.getByRole('option', { name: '朝阳区' }))
  // The wheel needs a moment to come to rest; 确定 before that could take another district.
  await app.screen.getByRole('option', { name: '朝阳区', selected: true }).waitFor()
  await app.tap('确定')
  await app.see('北京市-北京市-朝阳区')
  await app.tap(region)
  await app.screen.getByRole('option', { name: '朝阳区', selected: true }).waitFor()
  // Confirmed without touching the wheels: had they opened elsewhere, the district would change
  // here.
  await app.tap('确定')
  await app.settled()
  await app.see('北京市-北京市-朝阳区')
})

test('a book with more addresses than a server gives at once is there to its end', async () => {
  const app = await openApp({ user: 'member', path: '/pages/setting/address/addressManage?setting=setting' })
  const { tokens } = await app.backEnd('login', { user: 'member' })
  // The function runs in the browser and can't see the test's variables, so the token is handed in
  // as an argument.
  await app.page.evaluate(async (token) => {
    const headers = { 'content-type': 'application/json', authorization: `Bearer ${token}` }
    const place = {
      mobile: '13900000009',
      province: '广东省',
      city: '深圳市',
      area: '南山区',
      address: '科技园一路 9 号',
    }
    const add = (name: string) =>
      fetch('/api/user/v2/address', { method: 'POST', headers, body: JSON.stringify({ ...place, name }) })
    await Promise.all(Array.from({ length: 21 }, (_, i) => add(`收货人${i}`)))
  }, tokens.access_token)
  await app.page.reload()
  // The names run from 收货人0 to 收货人20, and a part of the text is enough to match: 21 rows. It is
  // polled because the rows appear only after the reload.
  await expect.poll(() => app.screen.getByText('收货人').count()).toBe(21)
})

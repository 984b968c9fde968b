/*
 * Buys goods through the sheet that opens from a goods list, or from the goods' own page, and
 * checks what reaches the checkout and the cart. A test opens its own app with a user, a cart and
 * refusals to begin with, then goes on by the words on the screen. What counts at the end is the
 * request sent, the cart that the back end returns or the sum shown. app.fail makes a request be
 * refused, and app.hold keeps an answer back until the function it returns is called.
 */
import { expect, test } from 'vitest'
import { logsIn } from './logsIn'
import { openApp } from './phone'

test('goods are bought straight from a shop’s list; a reload in between loses nothing', async () => {
  const app = await openApp({
    path: '/pages/tabBar/mall',
    user: 'member',
    failing: { 'POST /order/v2/order-confirm': { status: 500 } },
  })
  await app.tap('把芦荟舒缓保湿精华水 150ml加入购物车')
  await app.tap('立即购买')
  await app.see('没有加载出来')
  // Named without an answer, the request is no longer refused. This has to come before the reload,
  // which asks for the same confirmation again.
  await app.fail('POST /order/v2/order-confirm')
  await app.page.reload()
  await app.see('免运费')
  await app.tap('提交订单')
  // Gives the goods of each submitted order. It is polled because the request may leave after the
  // tap has returned. The nested arrays demand exactly one order with exactly one line, so a
  // doubled order would fail here.
  const submitted = async () =>
    (await app.requests('/order/V2021/v3/submit')).map(({ body }) => (body as { orderGoods: object[] }).orderGoods)
  await expect.poll(submitted).toEqual([[expect.objectContaining({ skuCode: '50101', count: 1 })]])
})

test('a double tap on "立即购买" orders nothing, and what is bought at once leaves the cart alone', async () => {
  // The cart holds the same kind that is bought at once, so a checkout that cleared the cart by
  // skuCode would be noticed at the end.
  const app = await openApp({ path: '/pages/tabBar/mall', user: 'member', cart: [{ skuCode: '50101', amount: 3 }] })
  await app.tap('把芦荟舒缓保湿精华水 150ml加入购物车')
  // A second tap would come the moment the checkout's button is there.
  const takesTap = app.page.evaluate(
    () =>
      new Promise((tell) => {
        new MutationObserver(() => {
          const button = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === '提交订单')
          if (button) tell(!button.disabled)
        }).observe(document.body, { childList: true, subtree: true })
      }),
  )
  await app.tap('立即购买')
  expect(await takesTap).toBe(false)
  // The button is disabled at first, so the tap on it waits until the sum has been loaded.
  await app.see('免运费')
  await app.tap('提交订单')
  await app.see('确认支付')
  await app.page.goto(new URL('/pages/cart/tabcart', app.page.url()).href)
  await app.see('芦荟舒缓保湿精华水 150ml')
})

test('what goes into the cart from a list is the kind that was chosen, at the price that was told, also at the second try', async () => {
  const app = await openApp({ path: '/pages/cleanser/member?brandsId=10001&vip=1', user: 'member' })
  await app.tap('把蓝莓益生菌冻干粉 20条加入购物车')
  // The two prices tell the kinds apart: ￥168 before the choice, ￥158 for 原味. The cart must show
  // 158 at the end, which it wouldn't if the first kind had been added.
  await app.see('￥168')
  await app.tap('原味')
  await app.see('￥158')
  // With times: 1 the first try is refused and the second goes through, without another call to
  // lift the refusal.
  await app.fail('POST /goods/car', { body: { code: 1, msg: '系统繁忙，请稍后再试' }, times: 1 })
  await app.tap('加入购物车')
  await app.see('系统繁忙，请稍后再试')
  // The page reads again, below the sheet.
  await app.settled()
  await app.tap('加入购物车')
  // 购买数量 is part of the sheet, so its absence means that the sheet has closed.
  await app.miss('购买数量')
  await app.page.goto(new URL('/pages/cart/tabcart', app.page.url()).href)
  await app.see('原味')
  await app.see(/158/)
})

test('a text to engrave needn’t be written again after a refusal, and who unticks it has nothing engraved', async () => {
  const app = await openApp({ path: '/pages/cleanser/member?brandsId=10001&vip=1', user: 'member' })
  await app.tap('把宽口径玻璃奶瓶 240ml加入购物车')
  await app.fail('POST /goods/car', { body: { code: 1, msg: '系统繁忙，请稍后再试' }, times: 1 })
  await app.tap('加入购物车')
  await app.type(/请输入您想刻字的内容/, '平安')
  await app.tap('确定')
  await app.see('系统繁忙，请稍后再试')
  // The second try types nothing. The text in its request can only be what was kept from the
  // first.
  await app.tap('加入购物车')
  await app.tap('确定')
  await app.miss('购买数量')
  expect((await app.requests('/goods/car')).at(-1)!.body).toMatchObject({ shoppingCarList: [{ letteringMsg: '平安' }] })
  // One more of them begins with the text that all have.
  await app.tap('把宽口径玻璃奶瓶 240ml加入购物车')
  await app.see(/免费刻字\s*平安/)
  await app.screen.getByLabel('免费刻字').uncheck()
  await app.tap('加入购物车')
  await app.see('购物车中的“平安”也会取消')
  await app.tap('确定')
  await app.miss('购买数量')
  // Both cups have become one line: 1 with 平安 and 1 without make an amount of 2, and the empty
  // text holds for both. toMatchObject also compares the length of an array, so a second line
  // would fail.
  expect(await app.call('GET /goods/v2/car')).toMatchObject([{ amount: 2, letteringMsg: '' }])
})

// The first column only fills the title. The list and the goods' own page ask for the text at
// different moments, which is why the steps below branch on the path.
test.each([
  ['a list', '/pages/cleanser/member?brandsId=10001&vip=1', '把不锈钢保温杯 500ml加入购物车'],
  ['their own page', '/pages/product/proDetails?goodsId=540', '加入购物车'],
])('one more cup from %s begins with the text that its own kind has in the cart', async (_, path, button) => {
  const app = await openApp({ path, user: 'member' })
  const shoppingCarList = [
    { id: 540, skuCode: '54001', amount: 1, isLettering: 1, letteringMsg: '爸爸' },
    { id: 540, skuCode: '54002', amount: 1, isLettering: 1, letteringMsg: '妈妈' },
  ]
  await app.call('POST /goods/car', { addType: 1, shoppingCarList })
  // The cart's answer is kept back until the sheet is open, so the texts have to find their way
  // into a sheet that is already showing.
  const release = await app.hold('GET /goods/v2/car')
  await app.tap(button)
  await app.see('珍珠白')
  release()
  // The page below has a button 加入购物车 too, so that button is looked for within the sheet.
  const sheet = app.screen.getByRole('dialog')
  await sheet.getByText('爸爸').waitFor()
  await app.tap('珍珠白')
  await sheet.getByText('妈妈').waitFor()
  await app.tap(sheet.getByRole('button', { name: '加入购物车', exact: true }))
  // From the list, adding first asks for the text and goes on with 确定. On the goods' own page the
  // text is already in the sheet.
  if (path.includes('cleanser')) await app.tap('确定')
  // The cup added is 珍珠白 with 妈妈, so its amount goes from 1 to 2 and 爸爸 stays at 1. The lines are
  // compared in order, with the one just added to in front.
  await expect
    .poll(() => app.call('GET /goods/v2/car'))
    .toMatchObject([
      { amount: 2, letteringMsg: '妈妈' },
      { amount: 1, letteringMsg: '爸爸' },
    ])
  await app.tap(button)
  await app.tap('墨绿色')
  const add = () => app.tap(sheet.getByRole('button', { name: '加入购物车', exact: true }))
  // The way to the field for the text differs: the list opens it through adding, the goods' own
  // page through a tap on the present text. There the adding comes last.
  await (path.includes('cleanser') ? add() : app.tap('爸爸'))
  await app.type(/请输入您想刻字的内容/, '爷爷')
  await app.tap('确定')
  if (!path.includes('cleanser')) await add()
  await app.see('购物车中的“爸爸”也会改为“爷爷”')
})

test('on a slow line the quick purchase says that it comes, and never comes over another page or after it', async () => {
  const app = await openApp({ path: '/pages/tabBar/mall', user: 'member' })
  const release = await app.hold('GET /goods/V2021/v2/details')
  await app.tap('把蓝莓益生菌冻干粉 20条加入购物车')
  await app.see('加载中...')
  await app.tap('芦荟舒缓保湿精华水 150ml')
  await app.see('店铺')
  await app.back()
  // The answer comes only now, after another page was opened and left. A sheet that still waited
  // for it would open over the list.
  release()
  await app.see('焕新护肤')
  await app.miss(/购买数量|加载中/)
})

test('how many were chosen in a list goes with the sheet: after the checkout it opens with one', async () => {
  const app = await openApp({ path: '/pages/tabBar/mall', user: 'member' })
  await app.tap('把芦荟舒缓保湿精华水 150ml加入购物车')
  await app.tap('增加')
  await app.tap('立即购买')
  await app.see('提交订单')
  await app.comeBack()
  await app.see('提交订单')
  // One 增加 makes two pieces, and the checkout must still know of them after comeBack.
  await app.see(/共2件/)
  await app.back()
  await app.tap('把芦荟舒缓保湿精华水 150ml加入购物车')
  // 增加 isn't tapped this time, so 共1件 shows that the two from before are forgotten.
  await app.tap('立即购买')
  await app.see(/共1件/)
})

test('a guest goes on with his two pieces once he has logged in', async () => {
  const app = await openApp({ path: '/pages/tabBar/mall' })
  await app.tap('把芦荟舒缓保湿精华水 150ml加入购物车')
  await app.tap('增加')
  await app.tap('立即购买')
  await app.tap('去登录')
  await logsIn(app, '13800000001')
  // Nothing is chosen again after the login. The sheet must still be there with its two pieces.
  await app.tap('立即购买')
  await app.see(/共2件/)
})

test('a kind that was chosen in a sheet ends with it', async () => {
  const app = await openApp({ user: 'member', path: '/pages/tabBar/mall' })
  // A locator looks for its element at every use, so this one serves for both openings of the
  // sheet.
  const sheet = app.screen.getByRole('dialog')
  const open = () => app.tap('把芦荟舒缓保湿精华水 150ml加入购物车')
  await open()
  await sheet.getByText('2瓶装').tap()
  await sheet.getByText(/236/).first().waitFor()
  await app.tap('关闭')
  await app.miss('购买数量')
  await open()
  // count() doesn't wait. Only when 128, the price of the first kind, is there does it mean
  // something that 236 is not.
  await sheet.getByText(/128/).first().waitFor()
  expect(await sheet.getByText(/236/).count()).toBe(0)
})

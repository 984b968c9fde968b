/*
 * Takes goods from the search or their own page into the cart or straight to the checkout, and
 * covers what may go wrong there: fast taps, refusals, failures and goods that can't be had. A
 * purchase goes through a sheet where kind and amount are chosen; sheetButton tells its buttons
 * from those of the page below. Where the screen isn't proof enough, added and the recorded
 * requests show what was sent.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

/**
 * Gives one list of SKUs for each POST to the cart, so its length is the number of attempts,
 * refused ones included.
 */
const added = async (app: App) =>
  (await app.requests('/goods/car'))
    .filter(({ method }) => method === 'POST')
    .map(({ body }) => (body as { shoppingCarList: { skuCode: string; amount: number }[] }).shoppingCarList)
/** The sheet's own button, not the page's below it. */
const sheetButton = (app: App, name: string) => app.page.getByRole('dialog').getByRole('button', { name, exact: true })

test('from the search to the cart: one SKU, added once however fast one taps', async () => {
  const app = await openApp({ path: '/pages/tabBar/search/index', user: 'member', stocks: { 52901: 1 } })
  await app.type('请输入搜索关键词', '益生菌')
  await app.tap('搜索')
  // The page begins with what the list knew: the server's answer waits until that has been seen.
  let answer = () => {}
  // A promise's executor runs at once, so answer is the real resolver before the route can need
  // it. The route in turn must be set before the tap that asks for the details.
  const seen = new Promise<void>((resolve) => (answer = resolve))
  await app.page.route('**/goods/V2021/v2/details/**', (call) => seen.then(() => call.continue()))
  await app.tap('蓝莓益生菌冻干粉 20条')
  await app.page.locator('.goods-head').getByText('¥158').waitFor()
  answer()

  await app.tap(/^规格/)
  await app.tap('原味')
  // Raises the amount to 2. It must survive the look at the other kind, of which there is one,
  // since 2 pieces are expected in the cart.
  await sheetButton(app, '增加').tap()
  // Of the other kind there's one left.
  await app.tap('蓝莓味')
  await app.see('库存 1 件')
  await app.tap('原味')
  await sheetButton(app, '确定').tap()
  await app.see('已选: 原味')

  await app.tap('加入购物车')
  // Three clicks within one task of the page leave no time to redraw between them. Separate taps
  // from the test would be too slow to catch a double purchase.
  await sheetButton(app, '加入购物车').evaluate((button: HTMLElement) => {
    button.click()
    button.click()
    button.click()
  })
  await app.see('加入购物车成功！')
  await app.page.getByRole('button', { name: '购物车，2件' }).waitFor()
  expect(await added(app)).toMatchObject([[{ skuCode: '52902', amount: 2 }]])
})

test('a text to engrave that was written with the choice of a kind goes with the purchase', async () => {
  const app = await openApp({ path: '/pages/product/proDetails?goodsId=540', user: 'member' })
  await app.tap(/^规格/)
  await app.tap('填写刻字内容')
  await app.type(/请输入您想刻字的内容/, '生日快乐')
  // This closes the text's own input; the next 确定 closes the sheet around it.
  await app.tap('确定')
  await app.see('生日快乐')
  await app.tap('确定')
  await app.tap('立即购买')
  await app.see('生日快乐')
})

test('what is chosen in a sheet outlives a reload; after the checkout the kind stands on the page, and one piece is offered', async () => {
  const app = await openApp({ path: '/pages/product/proDetails?goodsId=529', user: 'member' })
  await app.tap('立即购买')
  await app.tap('原味')
  await sheetButton(app, '增加').tap()
  await app.comeBack()
  await app.tap('立即购买')
  await app.see('已选: 原味')
  await sheetButton(app, '立即购买').tap()
  await app.see('共2件，合计：')
  await app.comeBack()
  await app.see('共2件，合计：')
  // Coming back from the checkout, the kind is still chosen, but the amount starts again at one
  // instead of two.
  await app.back()
  await app.tap('立即购买')
  await app.see('已选: 原味')
  await sheetButton(app, '立即购买').tap()
  await app.see('共1件，合计：')
})

test('goods for a sampling kit are bought at once; its number and what the buyer adds go with the order', async () => {
  const app = await openApp({
    path: '/pages/product/proDetails?goodsId=507&hideTemporarySave=true&remarks=CY1',
    user: 'member',
  })
  await app.tap('立即购买')
  await app.miss('加入购物车')
  await app.tap('立即购买')
  // The number from the address is already in the remark, which the buyer now opens and extends.
  await app.tap('采样单号：CY1')
  await app.type('留言', '采样单号：CY1，放门口')
  await app.tap('确定')
  await app.comeBack()
  await app.tap('提交订单')
  await app.see('支付方式')
  const [sent] = await app.requests('/order/v2/submit')
  // Searching the whole body as text leaves open in which field the remark travels.
  expect(JSON.stringify(sent!.body)).toContain('采样单号：CY1，放门口')
})

test('a refused purchase can be repeated', async () => {
  const app = await openApp({ path: '/pages/product/proDetails?goodsId=507', user: 'member' })
  // The refusal comes with status 200 and is told by the code in the body. The sheet must stay
  // open for the second tap, and the badge of one piece shows that the first attempt didn't count.
  await app.fail('POST /goods/car', { status: 200, body: { code: 1, msg: '系统繁忙，请稍后再试' }, times: 1 })
  await app.tap('加入购物车')
  await sheetButton(app, '加入购物车').tap()
  await app.see('系统繁忙，请稍后再试')
  await sheetButton(app, '加入购物车').tap()
  await app.see('加入购物车成功！')
  await app.page.getByRole('button', { name: '购物车，1件' }).waitFor()
})

test('whoever tries again after a failed purchase keeps the sheet and what he chose in it', async () => {
  const app = await openApp({
    path: '/pages/product/proDetails?goodsId=507',
    user: 'member',
    // The clock has to be in place before the page sets its first timers, or fastForward couldn't
    // move them.
    prepare: (context) => context.clock.install(),
    failing: { 'POST /order/V2021/v2/freight': { status: 500, times: 1 } },
  })
  await app.tap('立即购买')
  await sheetButton(app, '立即购买').tap()
  await app.see('服务器开小差了，请稍后再试')
  await app.tap('立即购买')
  await sheetButton(app, '增加').tap()
  // Lets timers of the next three seconds run out, including any left by the failed attempt. The
  // newly opened sheet and its two pieces must outlast them.
  await app.page.clock.fastForward(3000)
  await app.settled()
  await sheetButton(app, '立即购买').tap()
  await app.see('共2件，合计：')
})

test("what is sold out, withdrawn or not for this user can't be bought, and says so", async () => {
  const soldOut = await openApp({ path: '/pages/product/proDetails?goodsId=524', user: 'member' })
  await soldOut.see('该商品已售罄，看看其他的吧')
  // Sold-out goods have no such button at all, while goods the user may not buy keep theirs and
  // explain on a tap. In both cases the choice of a kind is disabled.
  expect(await soldOut.page.getByRole('button', { name: '加入购物车' }).count()).toBe(0)

  const forAgents = await openApp({ path: '/pages/product/proDetails?goodsId=530', user: 'member' })
  await forAgents.tap('立即购买')
  await forAgents.see('非常抱歉，您暂不符合购买条件')
  await forAgents.tap('好的')
  for (const { page } of [soldOut, forAgents])
    expect(await page.getByRole('button', { name: /^规格/ }).isDisabled()).toBe(true)
  expect([...(await added(soldOut)), ...(await added(forAgents))]).toEqual([])
})

test('what people write about the goods: a guest likes it, a member follows its author everywhere', async () => {
  const guest = await openApp({ path: '/pages/product/proDetails?goodsId=507' })
  await guest.tap(/^大家在聊/)
  await guest.see('第1次回购，泡沫细腻，洗完脸不紧绷。')
  const like = guest.screen.getByRole('button', { name: '点赞' }).first()
  const likes = Number(await like.innerText())
  // Both clicks fall into one task, and together they may add only one like.
  await like.evaluate((button: HTMLElement) => {
    button.click()
    button.click()
  })
  await expect.poll(() => like.innerText()).toBe(String(likes + 1))
  await guest.screen.getByRole('button', { name: '收藏' }).first().tap()
  await guest.see('登录后即可收藏动态')

  const member = await openApp({ path: '/pages/product/proDetails?goodsId=507', user: 'member' })
  await member.tap(/^大家在聊/)
  // The author of the first post wrote the tenth as well.
  await member.screen.getByRole('button', { name: '关注' }).first().tap()
  await member.see('关注成功')
  // The tenth post is further down the list, so the page is scrolled to its end. Its button must
  // have changed although only the first post's was tapped.
  await member.screen.locator('.scroll').evaluate((page) => page.scrollTo(0, page.scrollHeight))
  await member.screen.locator('article', { hasText: '第10次回购' }).getByRole('button', { name: '已关注' }).waitFor()
})

test("the farm's goods lie in no cart: they're ordered at once, and travel free", async () => {
  const app = await openApp({ path: '/pages/product/proDetails?goodsId=604', user: 'member' })
  await app.tap('立即购买')
  expect(await app.page.getByRole('button', { name: '加入购物车' }).count()).toBe(0)
  await sheetButton(app, '立即购买').tap()
  await app.tap('提交订单')
  await app.see('确认支付')
  // Other calls share the /order prefix, so only a POST to a submit path counts.
  const [order] = (await app.requests('/order')).filter(({ method, path }) => method === 'POST' && /submit/.test(path))
  expect(order).toMatchObject({ body: { orders: { expressFee: '0.00', totalMoney: '49.90' } } })
})

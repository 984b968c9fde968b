/*
 * Follows refunds, returns and exchanges from the application to their end, with the user tapping
 * in the app and `seller` or `backEnd` answering for the shop. The steps depend on each other: a
 * parcel can be announced only after the seller has agreed, and the money comes after that. In
 * between, uploads and submissions fail, get lost or come late, and what was entered must survive.
 * Results are read from the submitted bodies and, for orders paid by card, from the balance and
 * the pieces on the card.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

/**
 * Lives in memory, so no file has to lie beside the tests.
 */
const picture = {
  name: 'bottle.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==',
    'base64',
  ),
}
async function addPicture({ page, tap }: App) {
  // The waiting starts before the tap; the other way round the chooser could open before anybody
  // listens.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap('添加')])
  await chooser.setFiles([picture])
}
/**
 * Waits at the end until 确认 is gone. Otherwise the next choice could tap into a sheet that is
 * still closing.
 */
async function choose({ tap, miss }: App, row: string, option: string) {
  await tap(row)
  await tap(option)
  await tap('确认')
  await miss('确认')
}
const seller = (app: App, to: string) => app.backEnd('after-sale', { to })
const open = ({ page }: App, path: string) => page.goto(new URL(path, page.url()).href)
/**
 * The bodies in the order they were sent, so `.at(-1)` is the latest attempt.
 */
const submitted = async (app: App) => (await app.requests('/mall/after_sale/submit')).map(({ body }) => body)

test('a return keeps its words and pictures through a lost upload, a refusal and a way back, and is followed to the money', async () => {
  const app = await openApp({ path: '/pages/order/myOrder?status=4&source=order', user: 'member' })
  await app.tap('燕麦舒缓沐浴露 500ml')
  await app.tap('申请售后')
  await app.tap('我要退款退货')
  await app.tap('提交申请')
  await app.see('请选择退款原因')
  await choose(app, '退款原因', '拍错了')
  // The emoji is left out on the way: the body checked below says 瓶口有裂纹 and nothing more.
  await app.type(/退款说明/, '瓶口有裂纹👀')

  await app.fail('POST /circle/dynamic/upload', { drop: true })
  await addPicture(app)
  await app.see('点此重试')
  await app.tap('提交申请')
  // A picture that failed holds the application back instead of being dropped silently.
  await app.see('有图片没有上传成功，请重试或删除')
  await app.tap('返回')
  await app.tap('我要退款退货')
  await app.fail('POST /circle/dynamic/upload')
  await app.tap('点此重试')
  await app.miss('点此重试')
  // The way back loses the reason, so it is chosen anew. Words and picture stay, as the retry here
  // and the body below show.
  await app.miss('拍错了')
  await choose(app, '退款原因', '商品质量问题')
  await choose(app, '货物状态', '已收到货')

  // A refusal by the shop, told by `code` and `msg` in the reply, and only once: the second
  // attempt goes through.
  await app.fail('POST /mall/after_sale/submit', { body: { code: 1, msg: '商家休息中，请稍后再试' }, times: 1 })
  await app.tap('提交申请')
  await app.see('商家休息中，请稍后再试')
  // Unlike the way back, a reload keeps the reason too.
  await app.page.reload()
  await app.see('商品质量问题')
  await app.tap('提交申请')
  await app.see('售后中(1)')
  expect((await submitted(app)).at(-1)).toEqual({
    afterSaleGoodsDTO: { orderGoodsId: expect.anything(), num: 1 },
    afterSale: {
      type: 1,
      reason: '商品质量问题',
      description: '瓶口有裂纹',
      resourcePic: expect.stringMatching(/^http.*\.png$/),
      orderStatus: '2',
    },
  })

  await app.tap('售后中(1)')
  await app.see('等待商家处理')
  await seller(app, 'agreed')
  await app.tap('燕麦舒缓沐浴露 500ml')
  // A term of seven days that has only just begun: with some seconds gone, whole hours leave 6
  // days and 23.
  await app.see(/剩余 6天23时/)
  await app.tap('填写退货物流')
  await app.tap('请选择物流公司')
  await app.tap('飞马速运')
  await app.tap('确认')
  // The hyphen makes this number invalid, while the slash in FM/1 is accepted and must reappear
  // unchanged in the history.
  await app.type('物流单号', 'FM-1')
  await app.tap('提交')
  await app.see('请填写物流单号')
  await app.type('物流单号', 'FM/1')
  await app.tap('提交')
  await app.see('等待商家收货')
  await app.tap('退货物流')
  await app.see('未查询到物流信息')
  await app.tap('返回')
  await seller(app, 'settled')
  await app.tap('协商历史')
  await app.see('退款完成')
  await app.see('物流单号：FM/1')
  await app.see('退款金额：¥75.00')
  await app.tap('返回')
  await app.see('退款成功')
})

test('an application whose answer gets lost is there once', async () => {
  const app = await openApp({
    path: '/pages/order/myOrder?status=4&source=order',
    user: 'member',
    failing: { 'POST /mall/after_sale/submit': { status: 502, late: true, times: 1 } },
  })
  await app.tap('燕麦舒缓沐浴露 500ml')
  await app.tap('申请售后')
  await app.tap('我要退款(无需退货)')
  await choose(app, '退款原因', '拍错了')
  await choose(app, '货物状态', '未收到货')
  await app.tap('提交申请')
  await app.see('服务暂时不可用，请稍后再试')
  // The server took the first application although its answer was a 502. This tap must discover
  // that and send nothing, so one body remains.
  await app.tap('提交申请')
  await app.see('售后情况刚刚有变化，请核对')
  expect(await submitted(app)).toHaveLength(1)
})

test('goods that were had for points alone are sent back from their order, and no money is spoken of', async () => {
  const app = await openApp({ path: '/pages/score/order/orderDetail?orderId=8800004', user: 'collector' })
  await app.tap('申请售后')
  await app.tap('我要退款退货')
  await choose(app, '退款原因', '不想要了')
  await choose(app, '货物状态', '已收到货')
  await app.see('200积分')
  // Covers both forms of the currency sign, the narrow and the wide.
  await app.miss(/[¥￥]/)
  await app.tap('提交申请')
  await app.see('售后中')
  await app.miss('申请售后')
})

test('a picture that arrives after the page was left goes with the application', async () => {
  const app = await openApp({
    path: '/pages/order/myOrder?status=4&source=order',
    user: 'member',
    failing: { 'POST /circle/dynamic/upload': { delay: 1500 } },
  })
  await app.tap('燕麦舒缓沐浴露 500ml')
  await app.tap('申请售后')
  await app.tap('我要退款退货')
  await addPicture(app)
  // Makes sure that the page is left while the upload is still running; its answer is delayed by
  // 1.5 seconds.
  await app.see(/图片上传中/)
  await app.page.goBack()
  await app.tap('我要退款退货')
  await choose(app, '退款原因', '拍错了')
  await choose(app, '货物状态', '已收到货')
  // The upload begun on the page that was left has to end first, for the application needs the
  // picture's address.
  await app.settled()
  await app.tap('提交申请')
  await app.see('售后中(1)')
  expect(await submitted(app)).toMatchObject([{ afterSale: { resourcePic: expect.stringMatching(/^http/) } }])
})

/**
 * Places an order of `count` pieces, of which the foundation card covers `usedAmount`;
 * `totalMoney` is the price of the rest. It goes through the server directly, as only the refund
 * is tested in the app.
 */
async function orderWithCard(count: number, usedAmount: number, totalMoney: string) {
  const app = await openApp({ path: '/pages/refund/index', user: 'vip' })
  const id = await app.call('POST /order/v2/submit', {
    orders: {
      receiverName: '王雨桐',
      receiverMobile: '86-13800000003',
      receiverAddress: '沿江大道 12 号',
      totalMoney,
      useFCardGoodsListJson: JSON.stringify({ usedGoods: { goodsId: 530, usedAmount } }),
    },
    orderGoods: [{ goodsId: 530, skuCode: '53001', count }],
  })
  // '0.00' becomes 0, so an order that the card covers entirely skips the payment.
  if (Number(totalMoney))
    await app.call(`POST /finance/v2/payment/1/3/${totalMoney}?payType=app&orderId=${id}&payPwd=123456`, {})
  // What is left on the card is read from the preview of an order for one piece, which places
  // none. No card in the reply counts as 0.
  const owned = async () => ({
    balance: (await app.call('GET /user/finance/v2')).points,
    onCard: Number(
      (await app.call('POST /order/v2/order-confirm', { orderConfirmGoodsList: [{ goodsId: 530, count: 1 }] }))
        .foundationCard?.residueAmount ?? 0,
    ),
  })
  return { app, id, owned }
}

test('an order that a foundation card paid for goes back onto the card', async () => {
  const { app, id, owned } = await orderWithCard(2, 2, '0.00')
  await open(app, `/pages/order/orderDetail?orderId=${id}`)
  await app.tap('批量退款')
  await choose(app, '退款原因', '拍错了')
  await app.see('¥0.00')
  await app.see(/退回筑基卡\s*2件/)
  await app.tap('提交申请')
  await app.tap('售后中(2)')
  await app.see('退款/售后')
  await seller(app, 'agreed')
  await app.tap('复合益生菌胶囊 60粒')
  await app.see('退款成功')
  // The card held 3 pieces; the order took 2 and left 1, and the refund makes it 3 again.
  expect(await owned()).toEqual({ balance: '1500.00', onCard: 3 })
})

test('of an order that the card paid in part, each piece comes back as what it was paid with', async () => {
  const { app, id, owned } = await orderWithCard(4, 3, '138.60')
  // Once shipped, the order offers 申请售后 for single pieces, where the unshipped one above had 批量退款.
  await app.backEnd('order', { id, to: 'shipped' })
  // Checks the promised amounts on the form before sending, and returns what the user owns once
  // the seller has agreed.
  async function refund(pieces: number, ...promised: (string | RegExp)[]) {
    await open(app, `/pages/order/orderDetail?orderId=${id}`)
    await app.tap('申请售后')
    await app.tap('我要退款(无需退货)')
    await choose(app, '退款原因', '拍错了')
    await choose(app, '货物状态', '未收到货')
    // The form starts at one piece, so 3 pieces take two taps.
    for (let more = 1; more < pieces; more++) await app.tap('增加')
    for (const text of promised) await app.see(text)
    await app.tap('提交申请')
    await app.see(`售后中(${pieces})`)
    await seller(app, 'agreed')
    return owned()
  }
  // Of 4 pieces the card paid 3 and money paid one, ¥138.60. Money goes back first: three pieces
  // return the 138.60 and 2 to the card, and the last one returns no money but the third piece.
  expect(await refund(3, '¥138.60', /退回筑基卡\s*2件/)).toEqual({ balance: '1500.00', onCard: 2 })
  expect(await refund(1, '¥0.00', /退回筑基卡\s*1件/)).toEqual({ balance: '1500.00', onCard: 3 })
})

test('the only reason that the shop takes needs no choosing', async () => {
  const app = await openApp({
    path: '/pages/order/myOrder?status=4&source=order',
    user: 'member',
    failing: { 'GET /mall/after_sale/reasons': { body: { code: 0, msg: '', data: ['商品质量问题'] } } },
  })
  await app.tap('燕麦舒缓沐浴露 500ml')
  await app.tap('申请售后')
  await app.tap('我要退款(无需退货)')
  // Nobody has opened the list of reasons: the only one is already filled in.
  await app.see('商品质量问题')
})

test('an exchange that was refused is asked for again, and received', async () => {
  const app = await openApp({ path: '/pages/refund/index', user: 'member' })
  const { records } = await app.call('GET /mall/order/newPage?orderType=0&page=1&limit=20&status=3&buyType=1&q=')
  const line = records
    .flatMap(({ orderGoods }: { orderGoods: { id: number; name: string }[] }) => orderGoods)
    .find(({ name }: { name: string }) => name === '不锈钢保温杯 500ml')
  const address = { customerLinkman: '林晓月', customerPhone: '86-13800000001', customerAddress: '文三路 100 号' }
  // The first application goes straight to the server, since the test begins with its refusal.
  // `line` must have been found among the orders, or `line.id` throws.
  await app.call('POST /mall/after_sale/submit', {
    afterSaleGoodsDTO: { orderGoodsId: line.id, num: 1, skuCode: '54002' },
    afterSale: { type: 2, reason: '规格选错了', description: '', resourcePic: '', letteringMsg: '平安', ...address },
  })
  await seller(app, 'refused')
  await app.page.reload()
  await app.tap('不锈钢保温杯 500ml')
  await app.see('协商历史')
  await app.see('您的换货申请已关闭')
  await app.tap('再次申请')
  await choose(app, '换货原因', '规格选错了')
  await app.type(/换货说明/, '想要白色的')
  await addPicture(app)
  // The picture must be up before the test moves on to other pages.
  await app.see('上传成功')
  await app.tap('换货商品')
  await app.tap(/^珍珠白/)
  await app.tap(/刻字服务/)
  await app.tap('确定')
  await app.see('珍珠白 × 1')
  await app.tap('收货地址')
  await app.tap(/江南大道 88 号/)
  await app.see('提交申请')
  await app.comeBack()
  // The variety and the address were picked away from the form; both must still be there after
  // `comeBack`.
  await app.see(/滨江区江南大道 88 号/)
  await app.see('珍珠白 × 1')
  await app.tap('提交申请')
  await app.see('等待商家处理')
  expect((await submitted(app)).at(-1)).toMatchObject({
    afterSaleGoodsDTO: { num: 1 },
    afterSale: {
      description: '想要白色的',
      resourcePic: expect.stringMatching(/^http/),
      customerAddress: expect.stringContaining('江南大道'),
    },
  })
  // While the new application is open, the same goods can't be applied for again.
  await app.tap('再次申请')
  await app.see('该商品已在售后中')

  await seller(app, 'agreed')
  await app.tap('返回')
  await app.tap(/^请寄回商品/)
  await app.tap('填写退货物流')
  await app.tap('请选择物流公司')
  await app.tap('云达快递')
  await app.tap('确认')
  await app.type('物流单号', 'YD2')
  await app.tap('提交')
  await app.see('等待商家收货')
  await seller(app, 'settled')
  await app.tap('返回')
  await app.tap('确认收货')
  await app.tap('确定')
  await app.see('收货成功')
  await app.see('换货完成')
  await app.miss('确认收货')
})

test('goods of a whole order are exchanged, and the order leads there at each step', async () => {
  const app = await openApp({ path: '/pages/order/myOrder?status=5&source=order', user: 'member' })
  // Kept because the test returns to this very list, query included, after the shop has agreed.
  const list = app.page.url()
  await app.tap('胶原蛋白补水面膜 10片')
  await app.tap('申请换货')
  // Sent with no goods chosen, which must be refused.
  await app.tap('提交')
  await app.see('请选择换货产品')
  await app.tap('胶原蛋白补水面膜 10片')
  await app.tap('换货原因')
  await app.tap('质量问题')
  await app.type(/换货描述/, '瓶口漏了')
  await app.tap('提交')
  await app.see('平台正在审核换货申请，请等待处理结果！')

  await app.backEnd('exchange', { to: 'agreed' })
  await app.page.goto(list)
  await app.tap('换货中')
  await app.see(/还剩余6天23时/)
  await app.tap('我已寄出，点击填写物流单')
  // The blanks around company and number are typed on purpose: the body below must carry 云达 and
  // 123 without them.
  await app.type('填写物流公司', ' 云达 ')
  // The number is copied from the carrier's app.
  await app.comeBack()
  await app.type('填写物流单号', ' 123 ')
  await app.tap('提交')
  await app.see('发货的小姐姐，正在努力发货中，请稍待哦~')
  expect((await app.requests('/mall/order/exchange/logistics'))[0]!.body).toMatchObject({
    logistics: '云达',
    logisticsOrder: '123',
  })

  await app.backEnd('exchange', { to: 'shipped' })
  // The page doesn't have to notice the shipping by itself; the reload fetches the new state, and
  // with it 确认收货.
  await app.page.reload()
  await app.tap('确认收货')
  await app.tap('确定')
  await app.see('换货完成')
})

/*
 * Plays customer service from both ends: a member files work orders, adds pictures, replies and
 * rates, while the test answers through the back end. Other tests cover older tickets,
 * suggestions, replies that could not be sent, and the help pages as a guest sees them. Each opens
 * its own app and works by the visible text, with failures and delays set on single requests.
 */
import { expect, test } from 'vitest'
import { orderNumber } from './examples'
import { openApp, type App } from './phone'

const DOT = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
/**
 * Listens for the file chooser before the tap can open it, as the event would otherwise be missed.
 */
async function pick(app: App, button: string | RegExp) {
  const [window] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap(button)])
  await window.setFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from(DOT, 'base64') })
}
/**
 * Returns an unfinished poll: the caller adds the matcher and awaits it, as in await
 * pictures(app).toBe(1).
 */
const pictures = (app: App) => expect.poll(() => app.screen.getByRole('img', { name: '图片', exact: true }).count())

test('a work order runs from an order to its rating, and is filed once though the answer gets lost', async () => {
  const id = orderNumber(1002, 5 * 60)
  const app = await openApp({
    user: 'member',
    path: `/pages/order/orderDetail?orderId=${id}`,
    prepare: (context) => context.route('https://express.example/**', (route) => route.fulfill({ body: 'parcel' })),
  })
  // The questions are held back until the list of types has been opened, so the open list has to
  // fill itself when they arrive.
  const release = await app.hold('GET /user/new-work-order/questions')
  await app.tap('联系客服')
  await app.tap('提交')
  await app.see('请选择反馈类型')
  await app.tap(/^反馈类型/)
  release()
  await app.see('订单物流')
  await app.tap('确定')
  await app.type('请描述您的问题和意见', '发货')
  await app.tap('下单后多久发货？')
  await pick(app, /添加/)
  await expect.poll(() => app.requests('/user/new-work-order/upload')).toHaveLength(1)
  await app.settled()
  // The order is stored although its answer is a 502. It must be reported as filed and not be sent
  // as a second one.
  await app.fail('POST /user/new-work-order', { status: 502, late: true, times: 1 })
  await app.tap('提交')
  await app.see('提交成功')
  await app.tap('我的工单')
  await app.tap(`下单后多久发货？-订单号:${id}`)
  await app.see(/客服会尽快回复/)
  await pictures(app).toBe(1)

  // The answer below is pushed to the open page, so it may be given only once the member's stream
  // is connected.
  await expect.poll(async () => (await app.backEnd('streams?user=member')).open).toBe(1)
  expect(
    await app.backEnd('work-order', { answer: '今天发出\n<a href="https://express.example/1"></a>' }),
  ).toMatchObject({ id: 82004 })
  // The link in the answer has no text of its own, so its address has to be shown in its place.
  await app.tap('https://express.example/1')
  await app.page.locator('iframe[src="https://express.example/1"]').waitFor()
  await app.back()
  await app.type('请输入内容', '<b>谢谢</b>')
  await app.tap('发送')
  await app.screen.locator('.rich-text').getByText('<b>谢谢</b>').waitFor()
  await app.tap('满意')
  await app.see('感谢您的评价')
  await app.miss('发送')
  await app.tap('不满意')
  await app.see('您已评价！')
  await app.back()
  await app.screen.getByRole('tab', { name: '已解决' }).tap()
  await app.miss('工单号：82003')
  await app.see('工单号：82004')
})

test('a suggestion that comes under a finger on its way to the next field takes the place of nothing', async () => {
  const app = await openApp({ user: 'member', path: '/pages/ecologyCircle/helpFeedback/submitFrom' })
  await app.settled()
  const { x, y } = (await app.screen.getByPlaceholder(/^补充说明/).boundingBox())!
  // From within the page: a busy machine would tap too late.
  await app.page.evaluate(
    ([left, top]) =>
      new MutationObserver((_, seen) => {
        if (!document.querySelector('.suggestions')) return
        seen.disconnect()
        document.elementFromPoint(left!, top!)!.dispatchEvent(new MouseEvent('click', { bubbles: true }))
      }).observe(document.body, { childList: true, subtree: true }),
    [x + 60, y + 20],
  )
  await app.type('请描述您的问题和意见', '发货')
  await app.see('猜你要问')
  expect(await app.screen.getByPlaceholder('请描述您的问题和意见').inputValue()).toBe('发货')
})

test('what could not be sent to customer service after its page was left is in the field again', async () => {
  const app = await openApp({ user: 'member', path: '/pages/ecologyCircle/helpFeedback/myWorksheet' })
  await app.tap('工单号：82003')
  // The delay of 1.5 seconds lets the member leave before the failures come in.
  await app.fail('POST /user/new-work-order/:id/reply', { status: 500, delay: 1500 })
  for (const text of ['还没有收到', '请帮我查一下']) {
    await app.type('请输入内容', text)
    await app.tap('发送')
  }
  await app.type('请输入内容', '谢谢')
  await app.back()
  await app.see(/开小差/)
  await app.tap('工单号：82003')
  await app.see(/购物车/)
  // Both unsent replies come back ahead of the words that were still being typed, one per line and
  // in the order they were written.
  expect(await app.screen.getByPlaceholder('请输入内容').inputValue()).toBe('还没有收到\n请帮我查一下\n谢谢')
})

test("an older ticket takes a picture and a rating, and is nobody else's to read", async () => {
  const app = await openApp({ user: 'member', path: '/pages/ecologyCircle/helpFeedback/myWorksheet' })
  await app.tap('历史工单')
  await app.tap('工单号：31002')
  await pictures(app).toBe(1)
  await app.type('请输入内容', '   ')
  await app.tap('发送')
  await app.see('发送内容不能为空~')
  await pick(app, '发送图片')
  await pictures(app).toBe(2)
  await app.tap('不满意')
  await app.screen.getByRole('button', { name: '不满意', pressed: true }).waitFor()

  const vip = await app.another({ user: 'vip', path: '/pages/news/outdatedFeedBackDetails?id=31002' })
  await vip.see('工单不存在')
})

test('a guest finds a help document, and must log in to ask', async () => {
  const app = await openApp({ path: '/pages/ecologyCircle/helpFeedback/index' })
  await app.tap('更多')
  await app.tap('其他问题')
  await app.see('暂无此类问题')
  await app.tap('更多')
  await app.tap('优惠与积分')
  await app.see('优惠券显示规则')
  await app.tap('搜索帮助内容')
  // The space within the word must not keep the document from being found.
  await app.type('搜索帮助内容', '退 款')
  await app.tap('退款多久到账？')
  await app.tap(/^问\s*退款多久到账/)
  await app.see(/退款按原路退回/)
  await app.back()
  await app.type('搜索帮助内容', '火星')
  await app.page.keyboard.press('Enter')
  await app.miss('退款多久到账？')
  await app.tap('我要反馈')
  await app.see('登录后即可查看')
})

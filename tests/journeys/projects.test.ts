/*
 * Takes proposals for product tests, and donations to projects, through the app while answers get
 * lost and other people act in between. The tests tap what the page shows and turn to the back end
 * for the rest: reading a code that was sent by text message, donating as somebody else, making a
 * project of a proposal. The proposal helpers have a fixed order: proposeCream, askForCode,
 * sendProposal. The donation tests share project 6101, which has 12 yuan left when a test begins,
 * and their sums are worked out from that.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const project = (id: number) => `/pages/poppetTest/index/DetailsOfTestItemd?projectId=${id}`

/**
 * 确认支付 is tapped twice on purpose: once on the way to pay, and once more on the notice that no
 * money is really taken here.
 */
async function payByWeChat(app: App) {
  await app.tap('微信支付')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
}

test('a proposal goes from the notice through its deposit to a project, and is saved once', async () => {
  const app = await openApp({ user: 'fresh', path: '/pages/poppetTest/index' })
  await app.tap('发起检测')
  await app.tap('确认申请此套餐的检测')
  const notice = app.screen.getByAltText('提案须知')
  // The notice has its full height only when the picture is there; scrolling earlier could stop
  // short of the real end.
  await notice.evaluate((picture: HTMLImageElement) => picture.decode())
  await app.tap('已阅读并同意')
  await app.tap('好的')
  // The listener is added before the scrolling starts, or the event might be missed. The browser
  // cuts 9999 down to the greatest possible offset, so this reaches the end of the notice.
  await notice.evaluate(
    (picture) =>
      new Promise((done) => {
        picture.closest('.text')!.addEventListener('scroll', done)
        picture.closest('.text')!.scrollTo(0, 9999)
      }),
  )
  await app.tap('下次不再显示')
  await app.tap('已阅读并同意')

  await app.tap('样品品牌')
  await app.tap('无所需品牌，直接添加品牌')
  await app.type('请录入不超过15字的中文/英文/数字', '田边')
  await app.tap('确定')
  await app.type('请输入样品名称', '燕麦片')
  await app.type('生产许可证号', 'SC10633015102')
  await app.tap('下一步')
  await app.see('疑似提案（1）')
  await app.tap('不一样，我要提案')

  await app.type('请输入姓名', '陈一')
  await app.type('请输入手机号', '13800000002')
  await app.tap('获取验证码')
  await app.see('验证码发送成功')
  await app.type('请输入验证码', ((await app.backEnd('sms?mobile=13800000002')) as { code: string }).code)
  // The first submission is answered by a 504 and the proposal must still appear. The single entry
  // counted further down shows that it wasn't submitted as a second one.
  await app.fail('PUT /zq/proposal/submit', { status: 504, late: true, times: 1 })
  await app.tap('提交信息')
  await app.see('关于田边-燕麦片的食品安全基础检测')
  await app.tap('支付诚意金')
  await app.tap('不一样，继续支付')
  await payByWeChat(app)
  await app.tap('查看需求')
  await app.see('意见征集中')
  expect(await app.requests('/zq/proposal/submit')).toHaveLength(1)
  expect(await app.requests('/zq/config/hide_proposal_notice_popups')).toHaveLength(1)

  await app.backEnd('proposal', { to: 'project' })
  await app.tap('意见征集中')
  await app.tap('查看项目')
  await app.see('还差 ¥4500.00')
})

test('the notice before a proposal keeps its place while its picture comes', async () => {
  const notice = /notice\.svg/
  const path = '/pages/poppetTest/detection/selectpackage'
  // This handler never answers, so the picture stays pending and the notice has to be laid out
  // without it.
  const app = await openApp({ user: 'fresh', path, prepare: (context) => context.route(notice, () => {}) })
  await app.tap('确认申请此套餐的检测')
  const agree = app.screen.getByRole('button', { name: '已阅读并同意' })
  const picture = app.screen.getByAltText('提案须知')
  await picture.waitFor()
  // A box measured while the layer is still moving would differ later for a reason that has
  // nothing to do with the picture.
  await app.page.waitForFunction(() => !document.querySelector('.layer')?.getAnimations({ subtree: true }).length)
  const before = await agree.boundingBox()
  await app.page.context().unroute(notice)
  // Lifting the route doesn't free the request that already hangs. The changed address starts a
  // new one, and decode waits until that picture can be drawn.
  await picture.evaluate((element: HTMLImageElement) => {
    element.src = `${element.src}?again`
    return element.decode()
  })
  expect(await agree.boundingBox()).toEqual(before)
})

test('leaving keeps a draft, which can be taken up again and deleted', async () => {
  const app = await openApp({ user: 'fresh', path: '/pages/poppetTest/detection/creatmotion?fid=64' })
  await app.type('请输入样品名称', '龙井')
  await app.tap('下一步')
  await app.see('套餐已下架，请重新选择检测套餐')
  await app.tap('更换套餐')
  await app.tap('确认申请此套餐的检测')
  await app.tap('下一步')
  await app.see('生产许可证号最低5位')
  await app.tap('返回')
  await app.tap('保存草稿')
  await app.tap('草稿')
  await app.tap('修改需求')
  await app.tap('确定')
  await app.see('更换套餐')
  // The name was typed before the package was changed and the draft saved, so it has to outlive
  // both.
  expect(await app.screen.getByPlaceholder('请输入样品名称').inputValue()).toBe('龙井')
  await app.tap('返回')
  await app.tap('删除')
  await app.tap('确定')
  await app.see('暂无发起记录')
})

test('the one picture of a project opens, and without a test package nothing is offered', async () => {
  const app = await openApp({
    user: 'vip',
    path: project(6101),
    prepare: (context: BrowserContext) =>
      context.route('**/zq/project/v3/info/6101', async (route) => {
        const response = await route.fetch()
        const json = await response.json()
        // Only these two fields of the real reply are replaced: the pictures become one plain
        // path, and the test package an empty object instead of a missing one.
        Object.assign(json.data, { upload: '/static/images/newLogo.jpg', detectServiceEntity: {} })
        await route.fulfill({ response, json })
      }),
  })
  await app.tap('查看')
  await app.see('保存图片')
  await app.miss('查看套餐')
})

test('a donation never exceeds what is left, and the bar has moved on return', async () => {
  const app = await openApp({ user: 'vip', path: project(6101) })
  await app.tap('我要支持TA')
  await app.type('其他金额', '99')
  // Only 12 yuan are left, so 123 must become 12, in the sum as well as in the field. The anchored
  // pattern wouldn't accept 123 in its place.
  await app.type('其他金额', '123')
  await app.see(/需支付:¥ 12$/)
  await expect.poll(() => app.screen.getByLabel('其他金额').inputValue()).toBe('12')
  // Somebody else gives 7 while the form is open, which leaves 12 − 7 = 5 and makes the chosen 12
  // too much.
  await app.backEnd('donate', { user: 'agent', projectId: 6101, amount: '7' })
  await app.tap('确定支付')
  await app.tap('修改支持金额')
  await app.see('剩余可支持：¥ 5.00')
  await app.tap('5元')
  // A failed check is not a full project: the customer reads that the system is busy and isn't
  // sent to other projects. He can tap again, as the failure comes only once.
  await app.fail('GET /zq/project/before-payment-check/:id', { body: { code: 1, msg: '系统繁忙' }, times: 1 })
  await app.tap('确定支付')
  await app.see('系统繁忙')
  await app.miss('看看别的项目')
  await app.fail('GET /zq/project/saveProjectDonateOrder', { status: 502, late: true, times: 1 })
  await app.tap('确定支付')
  await app.see(/请稍后再试/)
  await app.tap('确定支付')
  await payByWeChat(app)
  await app.see('募集已结束')
})

async function give(app: App, amount: string) {
  await app.tap('我要支持TA')
  await app.tap(amount)
  await app.tap('确定支付')
  await app.tap('PayPal支付')
  await app.tap('确认支付')
}
/** He's back before the shop has heard of it. The result lets the money come. */
async function givesEarly(app: App) {
  await give(app, '5元')
  // The wait for the window begins before the tap that opens it; begun afterwards, it could miss a
  // window that opens quickly.
  const [provider] = await Promise.all([app.page.waitForEvent('popup'), app.tap('去付款')])
  // A window that is out of sight is slow.
  await app.page.bringToFront()
  await app.tap('已完成付款')
  await app.see('还没有收到付款，请稍后再试')
  // The payment is left unfinished, and the caller gets a function that completes it. So each test
  // decides when the money arrives, and the app is in front again afterwards.
  return async () => {
    await provider.getByText('确认支付').click()
    await provider.getByText('支付成功').waitFor()
    await app.page.bringToFront()
  }
}

test('a donation that isn’t heard of yet is given again only with his yes, from the project too', async () => {
  const app = await openApp({ user: 'vip', path: project(6101) })
  const comes = await givesEarly(app)
  await app.tap('确认支付')
  await app.see('上一次的支付还没有结果，再次支付可能会重复扣款。')
  await app.tap('暂不支付')
  await app.back()
  await app.tap('我要支持TA')
  // The warning has to come for the same amount and for another one, since the open payment
  // belongs to the project and not to the sum. Only 仍要支付 gets past it.
  for (const amount of ['5元', '10元']) {
    await app.tap(amount)
    await app.tap('确定支付')
    await app.see('上一次的支付还没有结果，再次支付可能会重复扣款。')
    await app.tap('暂不支付')
  }
  await app.tap('确定支付')
  await app.tap('仍要支付')
  await app.see('PayPal支付')
  // The first payment arrives only now, after a second was begun. The next attempt must report
  // that success instead of asking again.
  await comes()
  await app.back()
  await app.tap('我要支持TA')
  await app.tap('5元')
  await app.tap('确定支付')
  await app.see('上一次的支付已经成功')
})

test('a donation that is heard of late is told of once, and the next one is another', async () => {
  const app = await openApp({ user: 'vip', path: project(6101) })
  const comes = await givesEarly(app)
  await comes()
  await app.tap('确认支付')
  await app.see('支付成功')
  await app.see('我要支持TA')
  await give(app, '5元')
  await app.see('去付款')
  // One order is from givesEarly and one from the second give. A single entry would mean that the
  // finished donation had been taken up again.
  expect(await app.requests('/zq/project/saveProjectDonateOrder')).toHaveLength(2)
})

test('of two who pay for the last yuan at once, one is refused', async () => {
  const app = await openApp({ user: 'vip', path: project(6101) })
  await app.tap('我要支持TA')
  await app.tap('10元')
  await app.tap('确定支付')
  await app.tap('支付宝')
  // The other donor takes all 12 yuan after the way to pay was chosen, so the refusal must come at
  // the very last step.
  await app.backEnd('donate', { user: 'agent', projectId: 6101, amount: '12' })
  await app.tap('确认支付')
  await app.see('项目已经募集结束')
})

test('a report is announced once, and leads to its videos and its poster', async () => {
  const app = await openApp({ user: 'member', path: project(6104) })
  await app.tap('查看详情')
  await app.see('检测项目（5项）')
  await app.tap('检测视频3')
  await expect.poll(() => app.screen.locator('video').first().getAttribute('src')).toContain('3.mp4')
  await app.tap('返回')
  await app.tap('生成图片')
  const [poster] = await Promise.all([app.page.waitForEvent('download'), app.tap('保存到相册')])
  expect(poster.suggestedFilename()).toMatch(/\.(png|jpe?g)$/)
  await app.see('保存成功')

  // The same member looks again on another phone. The report is awaited first, so that the missing
  // announcement isn't just one that hasn't been drawn yet.
  const again = await app.another({ user: 'member', path: project(6104) })
  await again.see('完整报告')
  await again.miss('检测报告出炉了')
})

test('a reply in the discussion reaches its author, and a comment on a post counts in the list', async () => {
  const app = await openApp({ user: 'member', path: project(6101) })
  await app.tap('已经转给家里人了。')
  await app.type(/^回复/, '谢谢转发')
  await app.tap('发布')
  await app.see(/谢谢转发/)
  expect((await app.requests('/zq/comment/v2'))[0]!.body).toMatchObject({
    projectId: '6101',
    projectComment: true,
    replyUserId: '140000014',
  })
  await app.tap('关闭')

  await app.screen.locator('.dynamic').getByRole('button', { name: '评论' }).tap()
  await app.type('写下你的评论...', '等结果')
  // The comment isn't typed again after this, so it can only be published if the text was kept.
  await app.comeBack()
  await app.tap('发布')
  await app.see('讨论区(1)')
  await app.tap('关闭')
  await app.tap('返回')
  await expect.poll(() => app.screen.locator('.dynamic').getByRole('button', { name: '评论' }).innerText()).toBe('1')
})

/** The form for a test of a face cream, filled in but for the code. */
async function proposeCream() {
  const app = await openApp({ user: 'fresh', path: '/pages/poppetTest/detection/creatmotion?fid=63' })
  await app.type('请输入样品名称', '面霜')
  await app.type('生产许可证号', 'XK1234')
  await app.tap('下一步')
  await app.type('请输入姓名', '陈一')
  await app.type('请输入手机号', '13800000002')
  return app
}
async function askForCode(app: App) {
  await app.tap('获取验证码')
  await app.see('验证码发送成功')
}
async function sendProposal(app: App) {
  // The code exists only after askForCode, and the number is the one that proposeCream typed in.
  await app.type('请输入验证码', ((await app.backEnd('sms?mobile=13800000002')) as { code: string }).code)
  await app.tap('提交信息')
  await app.see('关于面霜的护肤品违禁成分检测')
}

test('a deposit is paid for no sample that the other phone has changed meanwhile', async () => {
  const here = await proposeCream()
  await askForCode(here)
  await sendProposal(here)
  const there = await here.another({ user: 'fresh', path: '/pages/quillo/mynook/myProposal' })
  await there.tap('待支付')
  await there.tap('修改需求')
  await there.tap('确定')
  await there.type('请输入样品名称', '眼霜')
  await there.tap('返回')
  await there.tap('保存草稿')
  await there.see('保存草稿成功')
  // This phone still shows 面霜 while the saved draft says 眼霜. Tapping pay must bring up the new
  // name instead of taking the money for the old one.
  await here.tap('支付诚意金')
  await here.see('检测样品：眼霜')
  await here.tap('返回查看')
  await here.see('关于眼霜的护肤品违禁成分检测')
})

test('everybody has one vote', async () => {
  const app = await openApp({
    user: 'vip',
    path: '/pages/quillo/mynook/proposalDetails?id=5102',
    failing: { 'GET /zq/proposal/info/:id': { terse: true } },
  })
  await app.see('15人支持')
  await app.see(/截止投票/)
  await app.tap('支持检测')
  await app.see('16人支持')
  await app.page.reload()
  await app.see('已支持')
})

test('a donation by stored value whose answer gets lost is paid once, and shows in the footprint', async () => {
  const app = await openApp({ user: 'vip', path: project(6101) })
  await app.tap('我要支持TA')
  // The third decimal is cut off, not rounded: 3.456 becomes 3.45. One payment leaves 12 − 3.45 =
  // 8.55; a second would leave 5.10.
  await app.type('其他金额', '3.456')
  await app.tap('确定支付')
  await app.tap(/^储值支付/)
  await app.tap('确认支付')
  for (const digit of '123456') await app.tap(digit)
  await app.fail('POST /finance/v2/payment', { late: true, drop: true, times: 1 })
  await app.tap('确定')
  await app.see('支付成功')
  await app.see('还差 ¥8.55')
  await app.tap('我要支持TA')
  await app.see(/需支付:¥ 0$/)
  const later = await app.another({ user: 'vip', path: '/pages/poppetTest/myitem/myDonation' })
  await later.see('¥3.45')
})

test('a proposal outlives the phone that throws it away while its code is read, and is made once', async () => {
  const app = await proposeCream()
  const [picker] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('添加视频')])
  await picker.setFiles({ name: 'jar.mp4', mimeType: 'video/mp4', buffer: Buffer.from('video') })
  await app.see('上传成功')
  await askForCode(app)
  // The form has to survive this while the code is still to be typed, the uploaded video included.
  // The second comeBack follows the submission, and must show the finished proposal without
  // sending it again.
  await app.comeBack()
  await sendProposal(app)
  await app.comeBack()
  await app.see('关于面霜的护肤品违禁成分检测')
  await app.screen.getByRole('button', { name: '播放视频' }).waitFor()
  expect(await app.requests('/zq/proposal/submit')).toHaveLength(1)
})

/*
 * Follows people through signing with a brand, and through letters to the founder, from the first
 * form to what the back end received. The tests drive the screen through openApp and use
 * app.backEnd for steps that no visitor takes, such as moving an application on or reading a text
 * message code. Order matters within a test, as later steps rest on records and drafts left by
 * earlier ones. What was sent is read back with app.requests, and a second visitor comes from
 * app.another.
 */
import { expect, inject, test } from 'vitest'
import { openApp, type App } from './phone'

const SIGNED = '/pages/cleanser/signed'
/**
 * Loads the document anew in the same browser context: stored drafts survive, what was only in
 * memory does not.
 */
const open = (app: App, path: string) => app.page.goto(new URL(path, app.page.url()).href)
/**
 * Waits for the picker to come to rest before choosing. With the default it only confirms, taking
 * whatever the picker stands on.
 */
async function pick(app: App, row: string, choice = '确定') {
  await app.tap(row)
  await app.settled()
  await app.tap(choice)
}
/**
 * The countdown, such as 59S, shows that the code has been sent; asking the back end sooner could
 * find none. `mobile` is the number as the back end knows it, which may differ from what was
 * typed.
 */
async function prove(app: App, mobile: string) {
  await app.tap('获取验证码')
  await app.see(/^\d+S$/)
  await app.type('请输入验证码', (await app.backEnd(`sms?mobile=${mobile}`)).code)
}

test('from a franchise application to a certificate that anybody can find', async () => {
  const app = await openApp({
    user: 'member',
    path: '/pages/join/intention?brandsId=10035',
  })
  await app.tap('提交加盟申请')
  await pick(app, '加盟类型', '总代')
  await pick(app, '所在城市')
  await app.tap('立即提交')
  await app.see('专员稍后会与您联系')
  // Moves the application on at the back end. The page is left and entered again afterwards, so
  // that it shows the new state.
  await app.backEnd('franchise', {})
  await app.back()
  await app.tap('提交加盟申请')
  await app.see('您有一条总代加盟申请正在处理中')
  await app.tap('去查看')
  await app.tap('去签约')

  await app.tap('总代')
  await app.tap('开始签约')
  await app.see('年满十八周岁')
  // Agreeing before the rules are read brings only the hint. Scrolling to 9999 is cut to the real
  // end of the text, and the selector then waits until the button is no longer idle.
  await app.tap('已阅读并同意')
  await app.see('请先滑动查看完签约规则')
  await app.screen.locator('.confirm-read .text').evaluate((text) => text.scrollTo(0, 9999))
  await app.screen.locator('.confirm-read .yes:not(.idle)').tap()
  // An account outside the signer's team is refused at this step, and the form stays open for the
  // right choice.
  await app.type('请输入签约人账号 ID', '600010003')
  await app.tap('下一步')
  await app.see('只能为本人或团队成员签约')
  await app.tap('知道了')
  await app.tap('为本人签约')
  await app.tap('下一步')
  await app.type('身份证号', '330106199205180000')
  await app.type('微信号', 'xiaoyue')
  await app.tap('下一步')
  await pick(app, '升级方式', '累积积分升级')
  await app.tap('下一步')
  await app.type('紧急联系人', '林建国')
  await app.type('紧急联系方式', '19012345678')
  await pick(app, '所在地区')
  await app.tap('代理区域')
  await app.tap('华东大区')
  await app.tap('浙江')
  await app.tap('确定')
  await app.tap('下一步')
  await app.tap('提交签约表')
  await app.tap('查看签约表')
  await app.see('升级方式：累积积分升级')
  // The region goes out twice: as the path from 华东大区 to 浙江, 100,110, and as its last part alone,
  // 110.
  expect(await app.requests('/goods/sign/save')).toMatchObject([
    { body: { agentDistrictId: '110', agentDistrictIds: '100,110' } },
  ])

  // Completes the signing at the back end; until then there is no certificate to find. The list is
  // polled below because its state arrives after the page does.
  await app.backEnd('signing', {})
  await app.tap('加盟申请')
  await expect.poll(() => app.screen.locator('article').last().textContent()).toContain('已完成')
  const guest = await app.another({ path: `${SIGNED}/agentSearch` })
  await guest.type('输入ID号/手机号查询', '13800000002')
  await guest.tap('查询')
  await guest.see('抱歉，未查询到相关授权信息')
  await guest.tap('知道了')
  await guest.type('输入ID号/手机号查询', '13800000001')
  await guest.tap('查询')
  await guest.see('代理商身份：总代')
  await guest.see('查看授权证书')
  // A result is not kept: after a reload the visitor has to search again.
  await guest.page.reload()
  await guest.miss('代理商身份')
})

test("a draft outlives a reload without its identity number, and is its own brand's", async () => {
  const app = await openApp({ user: 'member', path: `${SIGNED}/signForm?brandId=10046&id=100463` })
  await app.tap('为本人签约')
  await app.tap('下一步')
  await app.type('身份证号', '330106199205180000')
  await app.type('微信号', 'xiaoyue')
  await app.comeBack()
  await app.see('为了安全请重新填写')
  await app.type('身份证号', '330106199205180000')
  await app.back()
  await app.tap('保存')
  // Leaving the form comes after saving, so the storage is read only once the address has changed.
  await app.page.waitForURL('**/tabBar/index')
  // The first six digits are enough to find the number, even if only part of it had been stored.
  expect(await app.page.evaluate(() => JSON.stringify(localStorage))).not.toContain('330106')
  await open(app, `${SIGNED}/signForm?brandId=10046&id=100463`)
  await app.see('为了安全请重新填写')
  await app.tap('下一步')
  await expect.poll(() => app.screen.getByLabel('微信号').inputValue()).toBe('xiaoyue')
  // Another brand's form starts without a signer: a bare 下一步 is answered by the request for an ID,
  // so the draft of 10046 was not taken over.
  await open(app, `${SIGNED}/signForm?brandId=10001&id=100013`)
  await app.tap('下一步')
  await app.see('请输入签约人账号 ID')
})

test('a failed signing that was changed and kept is there as it was left, and in no new one', async () => {
  const app = await openApp({ user: 'applicant', path: `${SIGNED}/mySigned` })
  const wechat = app.screen.getByLabel('微信号')
  await app.tap('重新提交')
  await app.tap('下一步')
  const before = await wechat.inputValue()
  await app.type('微信号', 'xiaoyue')
  await app.back()
  await app.tap('保存')
  await app.tap('重新提交')
  await app.tap('下一步')
  await expect.poll(() => wechat.inputValue()).toBe('xiaoyue')
  // Guards the check above: had the field held xiaoyue from the start, finding it again would
  // prove nothing.
  expect(before).not.toBe('xiaoyue')
  await open(app, `${SIGNED}/signForm?brandId=10035&id=100353`)
  await app.tap('下一步')
  await app.see('请输入签约人账号 ID')
})

test('a failed signing is sent again as it was, and then deleted', async () => {
  const app = await openApp({ user: 'applicant', path: `${SIGNED}/mySigned` })
  await app.tap('重新提交')
  // Something of the step is seen before 下一步 is tapped, so that two quick taps cannot fall on the
  // same step. No field is touched: the values sent below are those of the failed signing.
  for (const sees of ['为本人签约', '身份证号', '打款截图', '紧急联系人']) {
    await app.see(sees)
    await app.tap('下一步')
  }
  await app.tap('提交签约表')
  await app.see('您的VIP客户签约表已提交成功')
  expect(await app.requests('/goods/sign/save')).toMatchObject([
    { body: { signUserId: '140000812', payMoney: '9800', emergencyContactPhone: '852-61230000' } },
  ])
  await app.back()
  await app.tap('删除')
  await app.tap('确定')
  await app.miss('重新提交')
})

test('whoever signs for somebody else finds nothing of the former signer there, nor after a reload', async () => {
  const app = await openApp({ user: 'applicant', path: `${SIGNED}/mySigned` })
  await app.tap('重新提交')
  // Changes the signer from 140000812, whose signing failed, to 140000813. What belonged to the
  // first must not be sent for the second.
  await app.type('请输入签约人账号 ID', '140000813')
  await app.tap('下一步')
  await app.type('微信号', 'xiaoyue')
  await app.comeBack()
  await expect.poll(() => app.screen.getByLabel('微信号').inputValue()).toBe('xiaoyue')
  await app.back()
  await app.see('是否保存草稿')
  // The first back raises the question about the draft; this one closes the question and leaves
  // the form open.
  await app.back()
  await app.tap('下一步')
  await app.see('请输入身份证号')
  await app.type('身份证号', '330106199205180000')
  await app.tap('下一步')
  await pick(app, '升级方式', '一次性打款升级')
  await app.see('打款截图')
  // The former signer's payment pictures are gone too, and 下一步 then asks for the way of paying
  // instead of going on with his.
  expect(await app.screen.locator('.upload-tiles img').count()).toBe(0)
  await app.tap('下一步')
  await app.see('请选择打款方式')
})

test('where a brand names no ways to upgrade, the signer does', async () => {
  // An answer that succeeds with null in place of the list. It is no error, so the form has to
  // offer a field to type in where it would otherwise offer a choice.
  const nothing = { body: { code: 0, msg: '', data: null } }
  const app = await openApp({
    user: 'applicant',
    path: `${SIGNED}/mySigned`,
    failing: { 'GET /goods/sign/upGrade_payMode/:brandId': nothing, 'PUT /goods/sign/save': nothing },
  })
  await app.tap('重新提交')
  await app.see('为本人签约')
  await app.tap('下一步')
  await app.see('身份证号')
  await app.tap('下一步')
  await app.type('升级方式', '累积积分')
  await app.see('打款方式')
  // The tap turns payment off: the way of paying disappears, the step can be passed without it,
  // and isPay is sent as 0.
  await app.tap('需要打款')
  await app.miss('打款方式')
  await app.tap('下一步')
  await app.see('紧急联系人')
  await app.tap('下一步')
  await app.tap('提交签约表')
  await app.see('签约表已提交成功')
  expect(await app.requests('/goods/sign/save')).toMatchObject([{ body: { upGradeName: '累积积分', isPay: 0 } }])
})

/** `account`: the number as the server has it. */
async function writeLetter(app: App, phone: string, account = phone) {
  await app.tap('产品建议')
  await app.type('请输入真实姓名', '陈默')
  // Pasted in one piece, so that a number may come with its prefix and spaces, as in +60 12-345
  // 6789.
  await app.paste('请输入手机号码', phone)
  await prove(app, account)
  await app.type('请输入邮箱', 'mo@example.com')
  await app.type('请输入想说的话', '请多开几家门店')
}

test('a guest writes to the founder and reads the answer, which no other phone can', async () => {
  const app = await openApp({ path: `${SIGNED}/letterBox` })
  await writeLetter(app, '13900003301')
  // Refuses one call only. The second 确认提交 sends the same letter without anything being typed
  // again.
  await app.fail('PUT /user/founder_email/submit', { body: { code: 1, msg: '今天写得够多了', data: 100 }, times: 1 })
  await app.tap('确认提交')
  await app.see('达到反馈次数限制')
  await app.tap('关闭')
  await app.tap('确认提交')
  await app.see('您的反馈我们已收到')
  const { id } = await app.backEnd('letter', { reply: '明年就开' })
  await open(app, `${SIGNED}/letterBox`)
  await app.see('产品建议')
  // A letter that was sent leaves no text behind for the next one.
  expect(await app.screen.getByPlaceholder('请输入想说的话').inputValue()).toBe('')

  await open(app, `${SIGNED}/queryResult?phone=13900003301`)
  await app.type('请输入提交时的手机号', '13900003301')
  await prove(app, '13900003301')
  await app.tap('查询')
  await app.tap('查看详情')
  await app.see('明年就开')
  // Knowing the id is not enough: a visitor who has not proved the phone number is told that there
  // is no such record.
  const other = await app.another({ path: `${SIGNED}/feedbackSearch?id=${id}` })
  await other.see('反馈记录不存在')
})

test('a letter is written and found by the number as its account has it, with a leading 0', async () => {
  const app = await openApp({ path: `${SIGNED}/letterBox` })
  const former = { mobile: '0123456789', countryCode: '60', fastLogin: true, refereeId: '', origin: 0 }
  // The account must exist before the letter is written, for it is what holds the number with the
  // leading 0. The visitor gives +60 12-345 6789, and the code is then found under 60-0123456789.
  expect((await app.page.request.post(`${inject('app')}/api/user/v2/register-login`, { data: former })).ok()).toBe(true)
  await writeLetter(app, '+60 12-345 6789', '60-0123456789')
  await app.tap('确认提交')
  await app.see('您的反馈我们已收到')

  await open(app, `${SIGNED}/query`)
  await app.paste('请输入提交时的手机号', '+60 12-345 6789')
  await prove(app, '60-0123456789')
  await app.tap('查询')
  await app.see('请多开几家门店')
})

test('a general agent of the brand is told that he needs no franchise', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/join/intention?brandsId=10035' })
  await app.tap('提交加盟申请')
  await app.see('代理商无需申请')
})

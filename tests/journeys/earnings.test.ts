/*
 * Follows an agent's earnings from a customer's order through the ledger to withdrawal, transfer
 * to stored value and mailed bills, then turns to revenue by brand and district. Most money
 * journeys start from 2,680.50 and prove by the remaining balance that an amount left once.
 * Passwords are entered through one shared helper, and failures are armed right before the
 * confirmation they should hit. A second phone stands for a later visit, the same user elsewhere
 * or another user.
 */
import { expect, test } from 'vitest'
import { orderNumber } from './examples'
import { openApp, type App } from './phone'

const APPLY = '/finance/performance/applies'

/**
 * Digits are tapped one after another because their order is the password; the confirming button
 * differs between dialogs, hence the parameter.
 */
async function digits(app: App, password: string, button = '确定') {
  for (const digit of password) await app.tap(digit)
  await app.tap(button)
}

test('what a customer receives is booked, and shows in the ledger with its order', async () => {
  const order = orderNumber(1005, 4 * 24 * 60)
  const agent = await openApp({ user: 'agent', path: `/pages/check/revenueSearch?id=${order}` })
  await agent.screen.getByRole('button', { name: /订单分佣/ }).tap()
  await agent.see('待收货')
  // Drops the leading currency sign, so that the bare amount can be found behind a plus sign in
  // the ledger.
  const share = (await agent.screen.locator('header b').last().innerText()).slice(1)

  // 12 * 24 * 60 is 17,280 minutes, or twelve days, after which the order has gone from awaiting
  // receipt to completed.
  await agent.backEnd('clock', { minutes: 12 * 24 * 60 })
  const later = await agent.another({ user: 'agent', path: '/pages/check/check' })
  await later.tap(`+${share}`)
  await later.see(order)
  await later.tap('收益详情')
  await later.see('已完成')
})

test('a withdrawal survives a wrong password and a lost answer, and comes back when it is refused', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/commission/commission' })
  await app.tap('提现')
  // Two amounts are turned down before any password is asked: 9.999 is below the minimum of 10,
  // and 3000 is above the available 2680.50.
  await app.type('提现金额', '9.999')
  await app.tap('申请提现')
  await app.see('每次最少提现10元！')
  await app.type('提现金额', '3000')
  await app.tap('申请提现')
  await app.see('提现最大金额2680.50元。')
  await app.type('提现金额', '180.5')
  await app.tap('申请提现')
  await digits(app, '654321')
  await app.tap('重试')
  // Armed after the wrong password, so it meets the request with the right one. The withdrawal
  // must still count as made: 2680.50 - 180.50 leaves 2,500.00.
  await app.fail(`POST ${APPLY}`, { status: 504, late: true, times: 1 })
  await digits(app, '123456')
  await app.see('7个工作日内提现到银行卡')
  await app.see('2,500.00')
  // One request had the wrong password and one the right one; the lost answer must not cause a
  // third.
  expect(await app.requests(APPLY)).toHaveLength(2)

  // A refusal returns the 180.50, which brings the balance back to 2680.50 and adds an entry to
  // the ledger.
  await app.backEnd('withdrawal', { to: 'refused', why: '户名不符' })
  await app.tap('提现')
  await app.see('可提现金额:￥2680.50')
  await app.tap('提现记录')
  await app.tap('180.50')
  await app.see('户名不符')
  await app.tap('已退款')
  await app.see('+180.50')
})

// The last column is the balance after a single deduction: 2680.50 - 100 is 2,580.50, and taking
// all of it leaves 0.00. Taking 100 twice would show 2,480.50.
test.each([
  ['cashApply', `POST ${APPLY}`, '提现金额', '100', '申请提现', '2,580.50'],
  ['cashApply', `POST ${APPLY}`, '提现金额', '2680.5', '申请提现', '0.00'],
  ['rechargeComm', 'POST /finance/performance/:userId/:amount/:payPwd', '金额', '100', '确定', '2,580.50'],
])(
  '%s: money leaves once when the line breaks and the browser asks again',
  async (page, call, field, amount, button, rest) => {
    const app = await openApp({ user: 'agent', path: '/pages/commission/commission' })
    await app.tap(page === 'cashApply' ? '提现' : '转为储值')
    await app.type(field, amount)
    await app.tap(button)
    await app.fail(call, { drop: true, late: true, times: 1 })
    await digits(app, '123456')
    await app.see(/7个工作日内提现到银行卡|充值成功！/)
    await app.see('当前业绩')
    await expect.poll(() => app.screen.locator('header p b').innerText()).toBe(rest)
  },
)

test('a balance that was spent elsewhere is too little, and the rest can be moved', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/test/page?id=1' })
  // The page is pushed on top of another one inside the app, so the back button at the end has
  // somewhere to go.
  await app.page.evaluate(() => window.nav.push('/pages/commission/rechargeComm'))
  await app.tap('全部转入')
  // This phone spends 12.50 while the first still holds the full amount in its form. The first is
  // then refused and must show 2680.50 - 12.50 = 2668.00.
  const other = await app.another({ user: 'agent', path: '/pages/commission/rechargeComm' })
  await other.type('金额', '12.50')
  await other.tap('确定')
  await digits(other, '123456')
  await other.see('充值成功！')

  await app.tap('确定')
  await digits(app, '123456')
  await app.see('余额不足')
  await app.tap('知道了')
  await app.see('可提现金额:￥2668.00')
  // Nothing holds him any more.
  await app.page.getByRole('button', { name: '返回' }).last().tap()
  await app.miss('可提现金额:￥2668.00')
})

test('without a card, or with a stored value below zero, nothing is withdrawn', async () => {
  const app = await openApp({ user: 'overdrawnAgent', path: '/pages/commission-1.5/withdraw' })
  await app.tap('显示金额')
  await app.see('500.00')
  await app.tap('提现')
  // The 500.00 could be withdrawn by itself, but the stored value of -20.00 blocks it.
  await app.see('您当前账户储值余额(-20.00)为负数')

  const cardless = await app.another({ user: 'secondAgent', path: '/pages/commission/cashApply' })
  await cardless.tap('全部提现')
  await cardless.see('添加银行卡后才可提现')
  expect(await cardless.screen.getByRole('button', { name: '申请提现' }).isDisabled()).toBe(true)
})

test('the chosen card is the one that is paid to', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/commission/cashApply' })
  await app.type('提现金额', '10')
  await app.tap('本地测试银行')
  // Waits until the card list is the current page, so that it, not the form, is the page being
  // come back to.
  await app.page.waitForURL('**/choiceBankCard')
  await app.comeBack()
  await app.screen.getByRole('button', { name: /本地测试银行/ }).tap()
  await app.tap('申请提现')
  await digits(app, '123456')
  await app.see('7个工作日内提现到银行卡')
  // Matching against an array of one also fixes the number of requests at one.
  expect(await app.requests(APPLY)).toMatchObject([{ body: { amount: 10, receiverBankName: '本地测试银行' } }])
})

test('a card that is bound in the middle of a withdrawal is its card', async () => {
  const app = await openApp({ user: 'secondAgent', path: '/pages/commission/cashApply' })
  // Typed before the card is bound; the ¥ 10.00 at the end shows that the amount outlasted the
  // detour.
  await app.type('提现金额', '10')
  await app.tap('添加银行卡后才可提现')
  await app.type('银行卡号', '6222021234567890999')
  await app.type('开户支行', '滨江支行')
  await app.type('身份证号', '11010519491231002X')
  await app.tap('下一步')
  // The countdown shows that a code was requested, so it is awaited before the code is read from
  // the back end.
  await app.see(/\d+S/)
  await app.type('验证码', ((await app.backEnd('sms?mobile=13700000601')) as { code: string }).code)
  await app.tap('下一步')
  await app.see('**** **** **** 0999')
  await app.tap('申请提现')
  await app.see('¥ 10.00')
})

test('a bill is mailed only behind the password', async () => {
  // Opening the sending page by its address must not skip the password.
  const app = await openApp({ user: 'agent', path: '/pages/check/checkSend' })
  await app.see('请先验证身份')

  const own = await app.another({ user: 'agent', path: '/pages/commission-1.5/withdraw' })
  await own.tap('收支账单')
  await own.tap('账单下载')
  await digits(own, '000000', '下一步')
  await own.tap('重试')
  await digits(own, '123456', '下一步')
  await own.tap('交易类型')
  await own.tap('提现')
  await own.type('输入邮箱', 'agent@example')
  await own.tap('确定')
  await own.see('邮箱格式不正确')
  await own.type('输入邮箱', 'agent@example.com')
  // After coming back the password is due again, while the chosen kind of transaction must still
  // be there.
  await own.comeBack()
  await digits(own, '123456', '下一步')
  await own.see('提现')
  await own.tap('确定')
  await own.tap('确认发送')
  await own.tap('好的')
  await own.see('收入 ¥')
  expect(await own.backEnd('mailed-bills')).toMatchObject([{ email: 'agent@example.com', rows: 3 }])
  await own.tap('返回')
  await own.see('可提现余额(元)')
})

test('the revenue by state, brand and kind', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/check/revenue?botType=4' })
  await app.see('已冻结')
  await app.see('****')
  await app.tap('全部品牌')
  await app.tap('泓屿门店')
  await app.miss('冻结中')
  // Read from the latest request, since earlier ones were made before the brand was chosen.
  expect((await app.requests('/finance/revenue/orders')).at(-1)!.query).toMatchObject({ brandsId: '10046', type: '' })
  await app.tap('开卡激活')
  await app.screen
    .getByRole('button', { name: /开卡分佣/ })
    .first()
    .tap()
  await app.see('实付金额')
})

test('the earnings of a brand need a brand', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/commission-1.5/accumulate' })
  await app.screen
    .getByRole('button', { name: /累计收益/ })
    .first()
    .tap()
  await app.see('当前查看品牌：碧泠')
  await app.see('实际收益')
})

test('a manager leaves a past district for one of today, and sees no stranger’s', async () => {
  // The period covers today, so it is the history flag and not the dates that marks this district
  // as a past one.
  const query =
    'brandsId=10035&districtId=210&districtName=广东&isHistory=true&startDate=2020-01-01 08:00:00&endDate=2099-01-01 08:00:00'
  const app = await openApp({ user: 'districtManager', path: `/pages/cleanser/revenue?${query}` })
  await app.see('管理时间：2020-01-01 至 2099-01-01')
  await app.tap('广东')
  await app.tap('我管理的区域')
  await app.tap('华东大区 - 江苏')
  await app.tap('确定')
  await app.see('苏州')
  await app.see('本季度')
  // Compares the whole list: two requests, the past district with mark 0 and then the present one
  // with mark 1. A further request would fail it too.
  expect((await app.requests('/finance/taking/turnoverSummary')).map(({ query }) => query.historyManageMark)).toEqual([
    '0',
    '1',
  ])

  // Now a region outside those managed is chosen; the refusal must also clear the previous
  // region's cities from the screen.
  await app.tap('华东大区-江苏')
  await app.tap('全部区域')
  await app.tap('华北大区')
  await app.tap('北京')
  await app.tap('确定')
  await app.see('暂无权限查看该区域的营业额')
  await app.miss('苏州')
})

test('a district of which the server tells no figures claims none', async () => {
  // Builds an answer that succeeds, with status 200 and code 0, but may lack the figures the page
  // expects.
  const told = (data: unknown) => ({ status: 200, body: { code: 0, msg: '', data } })
  const app = await openApp({
    user: 'districtManager',
    path: '/pages/cleanser/revenue?brandsId=10035&districtId=110&districtName=浙江',
    failing: {
      'GET /finance/taking/turnoverSummary': told({}),
      'GET /goods/district-taking/new/:districtId': told({ year: 2026 }),
    },
  })
  await app.see('暂无下级区域的营业额')
  // Absent figures must not be shown as a turnover of zero.
  await app.miss('0.00')
})

test('a manager finds an agent', async () => {
  const app = await openApp({
    user: 'districtManager',
    path: '/pages/cleanser/agentList?brandsId=10035&districtId=110&districtName=浙江',
  })
  await app.tap('点击可切换不同区域查看数据')
  await app.tap('总代')
  await app.tap('搜索')
  await app.type('输入用户ID/手机号/姓名/昵称', '140000652')
  await app.tap('搜索')
  await app.see('ID：140000652')
})

test('whoever is no agent any more still comes to what he has earned', async () => {
  // The summary is replaced by one that knows the user as an ordinary member, while the balance
  // still comes from the agent's own account.
  const member = { brandId: 10001, brandName: '泓屿', grade: 4, gradeName: '普通会员', master: 0, vipGrade: 0 }
  const userVo = { id: '600010004', nickName: '李建国', phone: '13800000004', userBrandInfos: [member] }
  const app = await openApp({
    user: 'agent',
    path: '/pages/tabBar/my',
    failing: { 'GET /user/summary': { body: { code: 0, data: { userVo } } } },
  })
  // The member badge proves that the replaced summary has arrived; tapping earlier could test the
  // page before it knew the grade.
  await app.screen.getByRole('img', { name: '普通会员' }).waitFor()
  await app.tap(/可用业绩/)
  await app.see('2,680.50')
  await app.see('提现')
})

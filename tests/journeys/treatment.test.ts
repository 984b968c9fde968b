/*
 * Follows a treatment from the paid card over the choice of person, plan and clinic to the
 * transfer, its proof and the confirmed day. Two rules run through the tests: a booking isn't
 * repeated unasked when its answer is lost or another phone was faster, and personal data is kept
 * out of storage and out of what strangers receive. The clinic's side is played through
 * app.backEnd, and a page is then reloaded or opened to read the new state.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'
import { prove } from './proof'

const AT = '/mall/stem-cells/stem-cells-appoint'
/**
 * Takes in history.state as well, where a page could leave a draft just as it could in the two
 * storages.
 */
const stored = (app: App) => app.page.evaluate(() => JSON.stringify([localStorage, sessionStorage, history.state]))

async function agree(app: App, button: string) {
  // The button can be there while it's still idle, so the tap waits until that class is gone.
  await app.screen.locator('.confirm-read .yes:not(.idle)').waitFor()
  await app.tap(button)
}
test(
  'a card is paid, gets its registrant, and a treatment is booked once although the answer is lost',
  { timeout: 150_000 },
  async () => {
    const app = await openApp({ user: 'member', path: '/pages/stemCells/experienceCardManagement' })
    await app.tap('去支付')
    await app.tap(/^储值支付/)
    await app.tap('确认支付')
    for (const digit of '123456') await app.tap(digit)
    await app.tap('确定')
    await app.tap('查看卡片')
    await app.screen.getByRole('article', { name: '健康定制体验卡' }).getByRole('button', { name: '门诊预约' }).tap()
    await app.tap('前去绑定')
    await agree(app, '已知晓')
    await app.tap('林建平')
    await app.tap('确定')
    await app.see('解除绑定')
    await app.tap('门诊预约')

    await agree(app, '我已阅读并知晓')
    await app.tap(/^预约人/)
    await app.see('林建平')
    const bound = app.screen.getByRole('article').filter({ hasText: '林建平' })
    expect(await bound.innerText()).not.toContain('需重新选择体验卡')
    await app.tap('林建平')
    await app.tap('下一步')
    await app.see('请选择预约项目')
    await app.tap('关节养护方案')
    await app.tap('健康定制基础方案')
    // Starting from 1, two taps make 3, the 共3次 read at the end. The hint about the card's
    // remaining uses doesn't stop the booking.
    await app.tap('增加')
    await app.tap('增加')
    await app.see('体验卡剩余预约次数不足')
    // A look at the cards, and the same one again.
    await app.tap(/^体验卡/)
    await app.screen.getByRole('radio', { checked: true }).tap()
    await app.tap('下一步')

    await app.see(/^已选$/)
    // Neither clinic can be booked, and each has its own refusal: one is full, one isn't open for
    // booking. Neither may get past 提交预约.
    for (const [clinic, ready, refusal] of [
      ['泓屿成都门诊部', '已满', '请选择预约时间'],
      ['泓屿深圳门诊部', '暂未开放预约', '当前预约的门诊未开放预约，请更换'],
    ] as const) {
      await app.tap(clinic)
      await app.see(ready)
      await app.tap('提交预约')
      await app.see(refusal)
    }
    await app.tap('泓屿杭州门诊部')
    await app.see(/^已选$/)
    await app.tap('需要接机')
    await app.tap('接机地点')
    await app.tap('高铁站东出口')
    await app.tap('确定')
    await app.see('¥1700.00')
    // The draft must outlive a reload and a step back; the check of stored below shows that it
    // does so without the person's name or phone number.
    await app.comeBack()
    await app.see('高铁站东出口')
    await app.back()
    await app.tap('下一步')
    await app.see('高铁站东出口')
    await app.see('¥1700.00')
    expect(await stored(app)).not.toMatch(/林建平|13600000102/)
    // The booking is taken although the answer is a 502, and the button is hit twice on top. One
    // submit must be the result, with the sum to transfer on the screen.
    await app.fail(`POST ${AT}/submit`, { late: true, status: 502, times: 1 })
    await app.screen.getByRole('button', { name: '提交预约' }).dblclick()
    await app.see('转账金额：¥1700.00')
    expect(await app.requests(`${AT}/submit`)).toHaveLength(1)
    await app.tap('查看预约进度')
    await app.see('共3次，总计 ¥1700.00')
  },
)

test('whoever is to transfer money reads where to, also after a lost answer', async () => {
  const account = 'GET /mall/stem-cells/stem-cells-config/appointAccountNumber'
  const path = '/pages/stemCells/appointmentSucceeded?money=880.00'
  const app = await openApp({ user: 'member', path, failing: { [account]: { drop: true } } })
  await app.see('没有加载出来')
  await app.fail(account)
  await app.tap('点此重试')
  await app.see('本地测试银行')
})

test(
  'a proof outlasts a failure, is refused and sent again; the confirmed day is changed and reviewed',
  { timeout: 150_000 },
  async () => {
    const app = await openApp({ user: 'member', path: '/pages/stemCells/detailsOfAppointment?id=26000001' })
    const review = async (to: string) => {
      await app.backEnd('treatment', { id: 26000001, to })
      await app.page.reload()
    }
    await app.see(/请在1天\d\d小时\d\d分钟\d\d秒内/)
    // Has to be set before prove sends the proof. After the failure 提交 is tapped without choosing
    // a proof again, so what was chosen must still be there.
    await app.fail('POST /mall/stemCells/stem-cells-appoint-progress/uploadPayImgs', { status: 502, times: 1 })
    await prove(app)
    await app.see('服务暂时不可用')
    await app.tap('确定')
    await app.miss('服务暂时不可用')
    await app.tap('提交')
    await app.see('打款信息已提交成功')
    await app.tap('返回')
    await app.see('修改打款信息')

    await review('refused')
    await app.see('未查到该笔款项')
    await prove(app)
    await app.see('打款信息已提交成功')
    await app.back()
    await app.see('我们会尽快审核')
    await app.tap('修改预约时间')
    await app.see(/^已选$/)
    await app.tap('泓屿杭州门诊部')
    await app.see(/^已选$/)
    await app.tap('确认修改')
    await app.see('预约进度')
    await app.see('泓屿杭州门诊部')
    await app.backEnd('treatment', { id: 26000001, to: 'agreed' })
    await review('agreed')

    await app.tap('确认完成')
    await app.tap('确定')
    await app.see('还未到预约时间')
    await app.tap('修改预约时间')
    await app.see(/^已选$/)
    // The chosen day may be the only open one of its month.
    const otherDay = app.screen.locator('.days :enabled[aria-pressed=false]').first()
    // Choosing the same day again wouldn't be a change. If the month has no other enabled day, the
    // last enabled one of the two month buttons leads to another month, where the same locator
    // looks again.
    if (!(await otherDay.count()))
      await app.screen
        .getByRole('button', { name: /^[上下]个月$/, disabled: false })
        .last()
        .tap()
    await otherDay.tap()
    await app.tap('确认修改')
    await app.see('新的预约时间已提交')
    await app.tap('预约进度')
    for (const step of ['您修改了预约时间', '完成预约确认', '重新上传打款信息', '打款申请未审核通过'])
      await app.see(step)
  },
)

test('the clinic’s word leads to the appointment, and a cancelled one is deleted', async () => {
  const app = await openApp({ user: 'member', path: '/pages/stemCells/myAppointment?type=10' })
  await app.tap('等待重新打款')
  await app.tap('取消预约')
  await app.tap('确定')
  await app.tap('删除')
  await app.tap('确定')
  await app.see('前上传打款凭证')
  await app.miss('等待重新打款')

  await app.backEnd('treatment', { id: 26000003, to: 'refused' })
  const phone = await app.another({ user: 'member', path: '/pages/systemMessage/cardOpeningAppointment' })
  await phone.tap(/当日医生停诊/)
  await phone.see('重新预约')
})

test('a receipt shows a stranger the card’s face alone, and its opener the lists without the buttons', async () => {
  const path = '/pages/stemCells/serviceShareBack?refereeId=600010004&orderNum=2601&time=1'
  const app = await openApp({ user: 'fresh', path })
  await app.see('家庭健康尊享卡')
  // Begun before the tap and not awaited yet; otherwise the answer could pass before anybody
  // listens.
  const told = app.page.waitForResponse(/orderAndCrad/)
  await app.tap('查看卡片详情')
  // Reads the raw answer, as hiding a name on the screen alone would still hand it to the
  // stranger.
  expect(await (await told).text()).not.toMatch(/林晓月|林建平|\b9901|1380000000|60001/)
  await app.see('登录账号非卡主/开卡人')

  const opener = await app.another({ user: 'agent', path })
  await opener.tap('查看卡片详情')
  await opener.see('林建平')
  await opener.miss(/门诊预约|去看看|添加挂号人/)
  await opener.tap('预约记录')
  await opener.see('待打款')
  await opener.miss('上传打款截图')
})

test('a treatment that the other phone has booked and paid meanwhile is booked again only by whoever wants that', async () => {
  const phone = { user: 'member', path: '/pages/stemCells/stemCellsOrder?userCardId=880002601&personId=5101' }
  const here = await openApp(phone)
  const there = await here.another(phone)
  // Both phones get to the same point for the same card and person before either books, so this
  // one has been told nothing of the other's booking.
  for (const app of [here, there]) {
    await app.screen.locator('.confirm-read .yes:not(.idle)').waitFor()
    await app.tap('我已阅读并知晓')
    await app.tap('健康定制基础方案')
  }
  await there.tap('下一步')
  await there.see(/^已选$/)
  await there.tap('提交预约')
  await there.see('转账金额：¥680.00')
  await there.tap('查看预约进度')
  await there.tap(there.screen.getByText('健康定制基础方案').first())
  await prove(there)
  await there.see('打款信息已提交成功')
  await here.tap('下一步')
  await here.see(/^已选$/)
  await here.tap('提交预约')
  await here.see('刚刚已经提交成功，要再提交一次吗？')
  await here.tap('去查看')
  await here.see('我的预约')
  expect(await here.requests(`${AT}/submit`)).toHaveLength(1)
})

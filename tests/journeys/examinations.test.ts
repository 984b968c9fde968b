/*
 * Buys examination packages on a phone and disturbs the purchase on the way: answers get lost,
 * pages are thrown away, and a second phone changes the same order or examiner. order() fills in
 * the purchase form but leaves it unsubmitted, and pay() goes from there through the cashier, so a
 * test can put its disturbance between the two. Where two phones take part, the first has to show
 * the old state before the second changes it; otherwise it would simply load the new one.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const AT = '/pages/stemCells/physical'

/**
 * Leaves the form complete and unsubmitted. On the way it reloads the list of examiners before
 * choosing, and taps 确认并支付 once too early to see that a way of delivery is demanded.
 */
async function order(app: App, name: string) {
  await app.tap('选择体检人')
  await app.see(new RegExp(name))
  await app.comeBack()
  await app.tap(new RegExp(name))
  await app.tap('确定')
  await app.see('体检人（1人）')
  await app.tap('确认并支付')
  await app.see('(请选择报告送达方式)')
  await app.tap('请选择体检地点')
  await app.tap(/杭州滨江1院/)
  await app.tap(/同步到泓屿/)
}
/**
 * Needs only tap and see. The second 确认支付 belongs to the local payment page, which is why its
 * notice is awaited in between.
 */
async function pay(app: Pick<App, 'tap' | 'see'>) {
  await app.tap('确认并支付')
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
  await app.see('检前注意事项')
}

test('a package is bought with the VIP lane, and a lost connection keeps the choice', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/purchaseyhysicalsPackage?id=6101` })
  await order(app, '周玉兰')
  await app.tap(/纸质版/)
  await app.see('体检人未完善收件地址')
  // Turning the address down must not block the order: it is paid below without one.
  await app.tap('暂不')
  await app.tap(/VIP通道/)
  await app.fail('POST /mall/stem-cells/physicals-order/submitCheck', { status: 502, times: 1 })
  await app.tap('确认并支付')
  // The failed request has to have gone out, and the page must be idle again, before pay() taps
  // the same button; a tap while it is busy could be lost.
  await expect.poll(() => app.requests('/mall/stem-cells/physicals-order/submitCheck')).toHaveLength(1)
  await app.screen.locator('[aria-busy=true]').waitFor({ state: 'detached' })
  await pay(app)
  await app.tap('查看订单')
  // The package costs ¥1280, so the VIP lane chosen before the failure adds ¥199 and has survived
  // it.
  await app.see('¥1479')
})

test('the only place that offers a package needs no choosing', async () => {
  const place = {
    id: 6201,
    name: '杭州滨江1院',
    province: '浙江省',
    city: '杭州市',
    area: '滨江区',
    address: '江陵路 1 号',
  }
  // The stubbed answer offers one place only. order() can't be used here, because it picks a place
  // by hand.
  const app = await openApp({
    user: 'member',
    path: `${AT}/purchaseyhysicalsPackage?id=6101`,
    failing: {
      'GET /mall/stem-cells/physicals-store/page': { body: { code: 0, msg: '', data: { records: [place], total: 1 } } },
    },
  })
  await app.tap('选择体检人')
  await app.tap(/周玉兰/)
  await app.tap('确定')
  await app.tap(/同步到泓屿/)
  await app.see('杭州滨江1院')
  await app.tap('确认并支付')
  await app.see('确认支付')
})

test('the same person, whom the other phone has paid for meanwhile, is examined twice only on purpose', async () => {
  const purchase = { user: 'member', path: `${AT}/purchaseyhysicalsPackage?id=6101` }
  const here = await openApp(purchase)
  const there = await here.another(purchase)
  // Both forms are filled in before either is paid, so this phone can't know of the other's order
  // until it submits.
  for (const phone of [here, there]) await order(phone, '周玉兰')
  await pay(there)
  await here.tap('确认并支付')
  await here.see('刚刚已经提交成功，要再提交一次吗？')
  await here.see(/^周玉兰 · /)
  await here.tap('去查看')
  await here.see('待预约')
  // An exact count: a repeat sent without the customer's consent would raise it.
  expect(await here.requests('/mall/stem-cells/physicals-order/submit')).toHaveLength(3)
})

test('a report is posted to no address that the other phone has put in place of the one shown', async () => {
  const here = await openApp({ user: 'member', path: `${AT}/purchaseyhysicalsPackage?id=6101` })
  await order(here, '林晓月')
  await here.tap(/纸质版/)
  await here.see(/文三路 90 号/)
  // Opened only after the old address is on the first phone, whose form thereby becomes outdated.
  const there = await here.another({ user: 'member', path: `${AT}/addPhysical?id=6301&urlType=3` })
  await there.type('街道、门牌号', '江南大道 88 号')
  await there.tap('保存')
  await there.see('修改成功')
  await here.tap('确认并支付')
  // The first tap only brings up the warning and the new address; it takes a second one to reach
  // the cashier.
  await here.see('体检人的联系方式有变化，请核对后再支付')
  await here.see(/江南大道 88 号/)
  await here.tap('确认并支付')
  await here.see('支付宝')
})

test('an order that the other phone has paid meanwhile leads to no cashier', async () => {
  const order = { user: 'member', path: `${AT}/payPhysicalOrder?id=909` }
  const here = await openApp(order)
  const there = await here.another(order)
  // Seeing 待付款 first makes sure that this page still believes the order unpaid when the other
  // phone pays.
  await here.see('待付款')
  await pay(there)
  await here.tap('确认并支付')
  await here.see('待预约')
})

test('somebody whom the package is not for is named', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/purchaseyhysicalsPackage?id=6103` })
  // Choosing 林建平 raises no objection yet; the refusal comes with the confirmation.
  await order(app, '林建平')
  await app.tap('确认并支付')
  await app.see('该套餐仅限女性')
})

test('a first examiner is written down from the order, and the document is not stored', async () => {
  const app = await openApp({ user: 'fresh', path: `${AT}/purchaseyhysicalsPackage?id=6102` })
  await app.tap('新增体检人')
  await app.type('请输入证件上的姓名', '何大雨')
  await app.type('请输入证件号码', '330106198803150034')
  await app.back()
  // It's for somebody else.
  await app.tap('新增体检人')
  for (const name of ['请输入证件上的姓名', '请输入证件号码'])
    expect(await app.screen.getByPlaceholder(name).inputValue()).toBe('')
  // Characters 7 to 14 of this number are the birth date 19491231, which the last check of the
  // test looks for.
  await app.type('请输入证件上的姓名', '何小雨')
  await app.type('请输入证件号码', '11010519491231002X')
  await app.tap('下一步，填写详细信息')
  await app.tap(/婚姻状况/)
  await app.tap('未婚')
  await app.tap(/邮箱/)
  await app.type('请输入邮箱', 'he@example.com')
  await app.tap('获取验证码')
  await app.see('验证码发送成功')
  // The back end takes a mail address under the same mobile key as a phone number.
  await app.type('验证码', (await app.backEnd('sms?mobile=he@example.com')).code)
  await app.tap('确定')
  await app.type('紧急联系人姓名', '何大雨')
  // The examiner is saved although the answer is lost. Saving again must not add a second one,
  // hence 1人 below.
  await app.fail('POST /mall/stem-cells/physicals-user/save', { late: true, status: 502, times: 1 })
  await app.tap('保存')
  await app.see('服务暂时不可用')
  await app.screen.locator('[aria-busy=true]').waitFor({ state: 'detached' })
  await app.tap('保存')
  await app.see('体检人（1人）')
  await app.see('he@example.com')
  // Looking for the birth date alone also catches a stored part of the number, in local storage or
  // in the history entry.
  expect(await app.page.evaluate(() => JSON.stringify([{ ...localStorage }, history.state]))).not.toContain('19491231')
})

/** The phone throws the page away while he reads the code. */
async function proveAddress(app: App) {
  await app.tap(/邮箱/)
  await app.type('请输入邮箱', 'he@example.com')
  await app.tap('获取验证码')
  await app.see('验证码发送成功')
  // The page goes after the code was sent and before it is typed, so the field for the code has to
  // be there again after the reload.
  await app.comeBack()
  await app.type('验证码', (await app.backEnd('sms?mobile=he@example.com')).code)
  await app.tap('确定')
}
test('an address that was proven reaches its form, though the phone threw it away while the code was read', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/addPhysical?id=6301&urlType=3` })
  await app.type('紧急联系人姓名', '何大雨')
  await proveAddress(app)
  await app.see('he@example.com')
  // The contact was typed but never saved, so only a kept draft can bring it back.
  expect(await app.screen.getByPlaceholder('紧急联系人姓名').inputValue()).toBe('何大雨')
  expect(await app.page.evaluate(() => JSON.stringify({ ...sessionStorage }))).not.toContain('idCard')
})

test("a new examiner's details outlive a look back and a page thrown away, and are nobody else's", async () => {
  const app = await openApp({ user: 'fresh', path: `${AT}/addPhysicalExaminer?urlType=2` })
  // Reads the field's value, which is not part of the page's text.
  const contact = () => app.screen.getByPlaceholder('紧急联系人姓名').inputValue()
  // Enters a person's name and document and waits for the details form. Which details appear there
  // depends on whose document it is.
  async function next(name: string, idCard: string) {
    await app.type('请输入证件上的姓名', name)
    await app.type('请输入证件号码', idCard)
    await app.tap('下一步，填写详细信息')
    await app.see('紧急联系人')
  }
  await next('何小雨', '11010519491231002X')
  await app.tap(/婚姻状况/)
  await app.tap('未婚')
  await app.type('紧急联系人姓名', '何大雨')
  await app.back()
  // Nothing is typed again: after a mere look back, name and number are still in their fields.
  await app.tap('下一步，填写详细信息')
  await app.see('未婚')
  await proveAddress(app)
  // A reload, unlike a look back, loses the document. The same number then brings the details
  // back, and a different one below must find them empty.
  await app.see('为了安全请重新填写')
  await next('何小雨', '11010519491231002X')
  await app.see('he@example.com')
  await app.see('未婚')
  expect(await contact()).toBe('何大雨')
  await app.back()
  await next('何大雨', '330106199006150036')
  await app.miss('he@example.com')
  expect(await contact()).toBe('')
})

/**
 * Proves knowledge of the examiner's phone by its missing digits: 1111 is refused and 0000
 * accepted. It doesn't wait for the result, so the caller has to.
 */
async function share(app: App) {
  await app.type('请输入证件上的姓名', '陈志远')
  await app.type('请输入证件号码', '330106198803150034')
  await app.tap('下一步，填写详细信息')
  await app.tap('确定共享')
  await app.type('缺少的数字', '1111')
  await app.tap('确定')
  await app.see('手机号不正确')
  await app.type('缺少的数字', '0000')
  await app.tap('确定')
}
test("another account's examiner is shared by whoever knows the phone", async () => {
  const app = await openApp({ user: 'fresh', path: `${AT}/purchaseyhysicalsPackage?id=6102` })
  await app.tap('新增体检人')
  await share(app)
  await app.see('体检人（1人）')
})

test('an examiner taken over while others are being chosen is one of them', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/purchaseyhysicalsPackage?id=6102` })
  await app.tap('选择体检人')
  await app.tap(/周玉兰/)
  await app.tap('添加体检人')
  await share(app)
  // Waits for the tick before confirming. 周玉兰, ticked but unconfirmed when the list was left, must
  // still count: one and one make 2人.
  await app.screen.getByRole('checkbox', { name: /陈志远/, checked: true }).waitFor()
  await app.tap('确定')
  await app.see('体检人（2人）')
})

test.each([`${AT}/physicalOrderList?type=0`, `${AT}/payPhysicalOrder?id=909`])(
  'an order whose cancelling loses its answer is shown as cancelled: %s',
  async (path) => {
    const app = await openApp({ user: 'member', path })
    // The list needs one step more to reach order 909; from there both routes are the same.
    if (path.includes('List')) await app.tap('查看详情')
    await app.see('需付款￥1280.00')
    await app.fail('DELETE /mall/stem-cells/physicals-order/cancel/909', { late: true, status: 502, times: 1 })
    await app.tap('取消订单')
    await app.see('订单还未付款')
    // The first tap only asks whether to cancel, and this one confirms. The server cancels
    // although it answers 502, so the page must not go on showing the order as unpaid.
    await app.tap('取消订单')
    await app.see('订单已取消')
  },
)

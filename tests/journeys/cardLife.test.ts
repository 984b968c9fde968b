/*
 * Follows service cards after and around their purchase: binding people, booking, renewing, paying
 * in parts, proving a transfer and activating for somebody else. A journey opens a page directly
 * by its path, acts through visible texts, and reads the outcome from the screen or from the
 * requests that were sent. Second phones come from `another` on the first, so that what one
 * account did shows on the other. Faults are set with `fail` right before the step they should
 * hit. The card 650001 and the orders 46000101 and 46000102 serve several tests, each of which
 * expects them in their initial state.
 */
import { expect, test } from 'vitest'
import { needs } from './browser'
import { openApp, type App } from './phone'

const at = (page: string) => `/pages/stemCellsCloud/${page}`
/**
 * A name given as a string matches any part of the accessible name, so '订单46000101' finds the
 * article however much more its name says.
 */
const within = (app: App, role: 'article' | 'group', name: string) => app.screen.getByRole(role, { name })
/**
 * Reads the code from the back end in place of a text message. Call it after 验证码发送成功 is seen, or
 * there may be no code yet.
 */
const smsCode = async (app: App, mobile: string): Promise<string> => (await app.backEnd(`sms?mobile=${mobile}`)).code
/**
 * Starts at the open cashier. Both buttons are called 确认支付, so the wait for the local notice
 * between them keeps the second tap from landing on the cashier again.
 */
async function pay(app: App) {
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
}

test('a holder filters the cards, binds and unbinds a person, writes the log and shows the code', async () => {
  const app = await openApp({ user: 'member', path: at('cardManagement') })
  await app.tap('卡片状态')
  await app.screen.getByRole('option', { name: '不可用卡' }).tap()
  await app.see('旗舰店专享卡')
  await app.miss('臻享年卡')
  // The filter's label now includes the choice made above, so the old label alone no longer
  // describes it.
  await app.tap('卡片状态 不可用卡')
  await app.screen.getByRole('option', { name: '使用中' }).tap()
  await app.tap('臻享年卡')

  await app.screen.getByRole('tab', { name: '使用人' }).tap()
  await app.tap('绑定使用人')
  // Confirms with nobody chosen first, which must bring the request to choose and leave the dialog
  // usable for the real choice.
  await app.tap('确定')
  await app.see('请选择使用人')
  await app.tap('周玉兰')
  await app.tap('确定')
  await within(app, 'article', '周玉兰').getByText('解绑').tap()
  await app.see('确定解除绑定吗？')
  await app.tap('确定')
  await app.see('解绑成功')
  await app.miss('周玉兰')

  await app.tap('服务日志')
  await app.tap('添加日志')
  await app.type('最多300字', '下次想换到上午')
  await app.tap('确定')
  await app.screen.getByRole('article').getByText('下次想换到上午').waitFor()

  await app.screen.getByText('核销码', { exact: true }).tap()
  await app.see(/^\d{12}$/)
  await app.tap('刷新二维码')
  // The second refresh follows at once, and its haste is what brings the warning. A pause between
  // the two could let it pass.
  await app.tap('刷新二维码')
  await app.see('请不要频繁刷新哦！')
})

test('a card is booked for the person beside the button, also for one of another account', async () => {
  const app = await openApp({ user: 'member', path: at('cardDetails?cardId=650001') })
  await app.screen.getByRole('tab', { name: '使用人' }).tap()
  await app.tap('绑定使用人')
  await app.tap('王淑芬')
  await app.tap('确定')
  // Several people may be bound to the card, each with a button of their own. The article picks
  // the person, and the name and number at the end show that the choice lasted through all the
  // steps.
  await within(app, 'article', '王淑芬').getByText('预约', { exact: true }).tap()
  await app.tap(/^微压氧舱/)
  await app.tap('后天')
  await app.tap('10:00')
  await app.tap('下一步')
  await app.see('王淑芬 13600000105')
})

test('a card is renewed within its limit, and gains its services', async () => {
  const app = await openApp({ user: 'member', path: at('renewalCard?cardId=650001') })
  // Three years exceed what this card may still take: the answer allows 2, and the two years
  // chosen next go through.
  await app.tap(/^续3年/)
  await app.tap('确认付款')
  await app.see('您此次最多购买2份')
  await app.tap('好的')
  await app.tap(/^续2年/)
  // The page goes into the background between choice and payment, so the two years have to outlast
  // that.
  await app.putAway()
  await app.tap('确认付款')
  await pay(app)
  await app.see('激活权益包成功')
  await app.see('12次')
  await app.miss('此卡还可激活')
})

test('packages that were left unpaid are one tap from where they block the next', async () => {
  const app = await openApp({ user: 'member', path: at('renewalCard?cardId=650001') })
  await app.tap(/^续2年/)
  await app.tap('确认付款')
  // The cashier shows that the first order exists. Without this wait the second phone might order
  // first and meet no unpaid order.
  await app.see('支付方式')
  const later = await app.another({ user: 'member', path: at('renewalCard?cardId=650001') })
  await later.tap('确认付款')
  await later.see('该卡片还有待付款的权益包订单')
  await later.tap('查看订单')
  await later.see('待付款')
})

test('a renewal that is refused for its price is shown with the new one', async () => {
  const app = await openApp({ user: 'member', path: at('renewalCard?cardId=650001') })
  await app.fail('POST /mall/halden/card-order/submitBeforeCheck', {
    body: { code: 1, msg: '价格已发生变化，请重新下单' },
  })
  await app.tap('确认付款')
  await app.see('价格已发生变化，请重新下单')
  await app.tap('取消')
  // One request came with the opening of the page, the second must follow the refusal, as that is
  // how the new price gets there.
  await expect.poll(() => app.requests('/mall/halden/user-halden-cards/renew/650001')).toHaveLength(2)
})

test('whoever holds several cards chooses the one that a package is for', async () => {
  const app = await openApp({ user: 'person922', path: at('cardDetails/packageDetails?id=4291') })
  // What it costs on its page holds, whatever the cards say of their packages.
  const data = { ...(await app.call('GET /mall/halden/card/4291')), cardOriginalMoney: '888.00' }
  await app.fail('GET /mall/halden/card/:id', { body: { code: 0, msg: '', data } })
  await app.comeBack()
  await app.see('888')
  await app.tap('立即激活')
  await within(app, 'article', 'NO.650012').getByText('选TA').tap()
  await app.see('¥888.00')
  // Without a reply to give, `fail` lifts the rule set above. After the return the real price must
  // replace 888, which shows that the page asks again and keeps no old price.
  await app.fail('GET /mall/halden/card/:id')
  await app.comeBack()
  await app.miss('¥888.00')
  await app.tap('提交订单')
  await app.see('确认支付')
  const sent = await app.requests('/mall/halden/card-order/submit')
  // `cardId` is the package and `userCardId` the card it is for, here the one chosen by NO.650012.
  expect(sent.at(-1)?.body).toMatchObject({ cardId: '4291', userCardId: '650012', isBuyExt: 0 })
})

test('a store pays what is left of an order that is paid in parts', async () => {
  const app = await openApp({ user: 'member', path: at('cardOrderDetail?id=46000101') })
  const staff = await app.another({ user: 'otherStaff', path: at('bookingManagement?type=1') })
  const order = within(staff, 'article', '订单46000101')
  // Of this order 500 are paid and 1480 are open, so the cashier has to ask for 1480.00 and not
  // for the full price.
  await order.getByText('还需支付：￥1480').waitFor()
  await order.getByText('继续付款').tap()
  await staff.see('1480.00')
  await staff.tap('返回')
  // Giving up at the cashier must leave the order as it was, still to be cancelled or paid.
  await staff.tap('放弃')
  await staff.see('取消订单')
  await staff.tap('继续付款')
})

test('what is too old to be paid from the list is too old on its own page', async () => {
  const app = await openApp({ user: 'member', path: '/pages/tabBar/index' })
  // Set while another page is open, so that the order's very first answer is already changed. Only
  // its creation time is replaced, the rest stays real.
  await app.page.route(/card-order\/46000101/, async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    await route.fulfill({ response, json: { ...reply, data: { ...data, createTime: '2026-01-01 10:00:00' } } })
  })
  await app.page.goto(new URL(at('cardOrderDetail?id=46000101'), app.page.url()).href)
  await app.tap('继续付款')
  await app.see('订单状态已过期')
})

test("staff are led from a package's service to the package, for the card's owner", async () => {
  const app = await openApp({ user: 'staff', path: at('storeCard') })
  await within(app, 'article', 'NO.650011').getByRole('group').last().getByText('代客预约').tap()
  await app.see('请先激活权益包，再预约')
  await app.tap('前去激活')
  await app.see('提交订单')
  // The number of the card's owner has to appear on the order, although staff are the ones logged
  // in.
  await app.see('140000922')
})

test('a refused proof is sent again, passes its review and makes the card', async () => {
  const app = await openApp({ user: 'member', path: at('cardOrderDetail?id=46000102') })
  await app.tap('修改打款截图')
  await app.type('请输入打款银行账号', '账号：6222-99')
  await app.fail('POST /mall/halden/card-order/uploadPayImgs', { body: { code: 1, msg: '系统繁忙' } })
  await app.tap('提交')
  await app.see('系统繁忙')
  await app.tap('确定')
  // Lifts the refusal, so that the next attempt reaches the back end.
  await app.fail('POST /mall/halden/card-order/uploadPayImgs')
  // Matches the button only once it is no longer busy. The tap thus waits for the first attempt to
  // end.
  await app.screen.locator('button[aria-busy=false]', { hasText: '提交' }).tap()
  await app.see('打款信息已提交成功')
  // Lets the transfer pass its review from the back end's side, as no screen of this journey does
  // that. The return to the order then has to show the card.
  await app.backEnd('card-transfer', { id: '46000102' })
  await app.screen.getByText('返回', { exact: true }).filter({ visible: true }).tap()
  await app.see('卡片已生成')
  await app.tap('打款截图上传记录')
  await app.see('修改打款信息')
  // Typed as 账号：6222-99, shown as 622299: the digits are kept, the label and the dash are dropped.
  await app.see('打款账号：622299')
})

test('an order is cancelled from its list', async () => {
  const app = await openApp({ user: 'member', path: '/pages/stemCells/storeOrders/storeOrders?type=card' })
  const order = within(app, 'article', '订单46000101')
  await order.getByText('当前已支付：￥500.00').waitFor()
  await order.getByText('取消订单').tap()
  // Accepts either kind of dialog, but looks inside it, because the list behind has a button with
  // the same words.
  await app.page
    .getByRole('alertdialog')
    .or(app.page.getByRole('dialog'))
    .getByRole('button', { name: '取消订单' })
    .tap()
  await order.getByText('已取消').waitFor()
})

test('only an agent opens cards for others', async () => {
  const app = await openApp({ user: 'member', path: at('cardDetails/index') })
  await app.type('输入ID号/手机号查询', '13900000921')
  await app.tap('查询')
  await app.tap('注册并代TA开卡')
  await app.see('抱歉，您暂无开卡权限，请联系有权限的总代为您开卡')
})

test('an agent registers a customer and pays, and the customer activates the card without a login', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/stemCells/serviceCardDetail?id=4201&storeId=3005' })
  await app.tap('代客开卡')
  // The agent's own number comes first and must be turned away, before the customer's is let
  // through.
  await app.type('输入ID号/手机号查询', '13800000004')
  await app.tap('查询')
  await app.see('代客开卡，不能代自己开卡')
  await app.type('输入ID号/手机号查询', '13900000921')
  await app.tap('查询')
  await app.tap('获取验证码')
  await app.see('验证码发送成功')
  await app.type('请输入验证码', await smsCode(app, '13900000921'))
  await app.tap('注册并代TA开卡')
  await app.tap('提交订单')
  await app.see('尊敬的用户')
  // Agreeing is possible once the text has been scrolled to its end. Each round scrolls anew, in
  // case the text has grown, until no idle button is left. The count is also 0 before the text
  // opens, hence the wait for 尊敬的用户 above.
  await expect
    .poll(async () => {
      await app.screen.locator('.confirm-read .text').evaluate((text) => text.scrollTo(0, text.scrollHeight))
      return app.screen.locator('.yes.idle').count()
    })
    .toBe(0)
  await app.tap('我已阅读并同意')
  await app.tap('提交订单')
  await pay(app)
  await app.see('待客户激活')

  const guest = await app.another({ path: at('appointmentDetailsCard?orderId=46001001&time=1') })
  await guest.type('请输入手机号', '13800000004')
  await guest.tap('获取验证码')
  await guest.see('该用户已拥有自主开卡权')
  await guest.tap('好的')
  await guest.type('请输入手机号', '13900000921')
  await guest.tap('获取验证码')
  await guest.see('验证码发送成功')
  await guest.type('请输入验证码', await smsCode(app, '13900000921'))
  await guest.tap('立即激活')
  await guest.tap('前去看看')
  await guest.see('您还未登录，请先登录!')
  // The card goes to the number that was confirmed by code, shown with its middle four digits
  // hidden, while the guest stays logged out.
  await guest.see('卡片已激活至 139****0921')
})

test('a card that nobody activates goes to its buyer after a day', async () => {
  const app = await openApp({ user: 'agent', path: at('cardOrderDetail?id=46650010') })
  await app.see('后将自动激活到您的账户中')
  // Moves the back end's clock on by 24 × 60 = 1440 minutes, a whole day. The phone opened
  // afterwards then finds the card among the agent's own.
  await app.backEnd('clock', { minutes: 24 * 60 })
  const later = await app.another({ user: 'agent', path: at('cardManagement') })
  await later.see('NO.650010')
})

test('a discount card sells its goods from its own page', async () => {
  const app = await openApp({ user: 'person923', path: at('concessionCard/myConcessionCard') })
  await app.tap('去使用')
  await app.screen.locator('.goods-tile .name').first().tap()
  await app.screen.getByRole('dialog').waitFor()
})

test("the hub's booking tabs lead from a service to its times, and a card lists what was booked with it", async () => {
  const app = await openApp({ user: 'member', path: '/pages/stemCells/serviceEntry?serviceTab=4&serviceTabOne=2' })
  await app.tap('石墨烯')
  // Waits until the filter has taken effect, or `last` below could pick a service that is about to
  // vanish.
  await app.miss('微压氧舱')
  await app.screen.locator('.uses').getByRole('button', { name: '服务预约' }).last().tap()
  await app.see('明天')
  await app.back()
  await app.tap('卡片预约')
  await app.tap('臻享年卡')
  await app.tap('预约记录')
  await app.see('预约人：')
  await app.tap('卡片订单')
  await app.see('开卡+激活权益包')
})

test('an order that is paid in part is paid to its end from its detail', async () => {
  const app = await openApp({ user: 'member', path: at('cardOrderDetail?id=46000101') })
  // 1480 are open: 480 leave 1000, and the next 1000 leave nothing, which makes the card. The
  // second round starts from the page to which the first one returned.
  for (const [amount, result] of [
    ['480', '还需付款￥1000.00'],
    ['1000', '开卡成功'],
  ] as const) {
    await app.tap('继续付款')
    await app.type('本次付款金额', amount)
    await app.tap('支付宝')
    await app.tap('立即支付')
    await app.see('本地环境，不会真的扣款')
    await app.tap('确认支付')
    await app.see(result)
  }
})

test('a renewal whose answer is lost is ordered once', async () => {
  const app = await openApp({ user: 'member', path: at('renewalCard?cardId=650001') })
  // The order is made, but its answer never arrives. Payment must go on with that order, and a
  // second one would show up as 待付款 in the list below.
  await app.fail('POST /mall/halden/card-order/submit', { late: true, drop: true, times: 1 })
  await app.tap('确认付款')
  await pay(app)
  await app.see('此卡还可激活1次权益包哦')
  const later = await app.another({ user: 'member', path: at('cardDetails?cardId=650001') })
  await later.tap('卡片订单')
  await later.see('开卡+激活权益包')
  await later.miss('待付款')
})

test('whoever renews by one package is not led to pay for two', async () => {
  const app = await openApp({ user: 'member', path: at('renewalCard?cardId=650001') })
  // Here the order itself is never made, so the other phone is not stopped by an unpaid one. Its
  // order for two years is then the only one waiting, and the first phone, which wanted one
  // package, must not take it for its own.
  await app.fail('POST /mall/halden/card-order/submit', { status: 504, times: 1 })
  await app.tap('确认付款')
  await app.see('没有收到答复，请在「门店订单」查看')
  const other = await app.another({ user: 'member', path: at('renewalCard?cardId=650001') })
  await other.tap(/续2年/)
  await other.tap('确认付款')
  await other.see('确认支付')
  await app.tap('确认付款')
  await app.see('上一次的提交还没有收到答复')
})

test('a part that is paid with stored value is taken once, although the connection breaks', async () => {
  const app = await openApp({ user: 'member', path: at('cardOrderDetail?id=46000101') })
  await app.tap('继续付款')
  await app.type('本次付款金额', '100')
  await app.tap(/^储值支付/)
  await app.tap('立即支付')
  for (const digit of '123456') await app.tap(digit)
  await app.fail('POST /finance/v2/payment/:kind/:way/:amount', { late: true, drop: true, times: 1 })
  await app.tap('确定')
  // 1480 − 100 = 1380. Had the repeated request been charged as well, 1280 would be left.
  await app.see('还需付款￥1380.00')
})

test('a proof whose answer gets lost is there, and told so', async () => {
  const app = await openApp({ user: 'member', path: at('cardOrderDetail?id=46000102') })
  await app.fail('POST /mall/halden/card-order/uploadPayImgs', { status: 502, late: true, times: 1 })
  await app.tap('修改打款截图')
  await app.type('请输入打款银行账号', '622299')
  await app.tap('提交')
  await app.see('打款信息已提交成功')
  // The 502 came after the proof had been stored, so the app has to find it there and not send it
  // again.
  expect(await app.requests('/mall/halden/card-order/uploadPayImgs')).toHaveLength(1)
})

test('a proof survives a way back, and is kept once when a broken connection sends it twice', async () => {
  await needs('a browser that repeats what a broken connection has lost')
  const app = await openApp({ user: 'member', path: at('cardOrderDetail?id=46000102') })
  await app.tap('修改打款截图')
  await app.type('请输入打款银行账号', '622299')
  await app.tap('返回')
  await app.tap('修改打款截图')
  await app.fail('POST /mall/halden/card-order/uploadPayImgs', { late: true, drop: true, times: 1 })
  await app.tap('提交')
  await app.see('打款信息已提交成功')
  const later = await app.another({ user: 'member', path: at('cardOrderDetail?id=46000102') })
  await later.tap('打款截图上传记录')
  await later.see('打款账号：622299')
  // `count` does not wait, so the line above first makes sure that the list is there.
  expect(await later.screen.getByText('打款账号：622299').count()).toBe(1)
})

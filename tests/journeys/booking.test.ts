/*
 * Books services through the phone's screen as a customer, an agent or a store's staff, and checks
 * both the words shown and the bodies of the booking requests. Most tests open a booking page,
 * choose a time, fill in the form and read the result with `sent`. Faults are set with `app.fail`
 * before the tap that runs into them, and the same call with the key alone lifts them again.
 * Several tests leave, reload or open the app a second time, to see what is remembered and that no
 * booking is made twice.
 */
import type { Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'
import { fillInRoster } from './roster'

const AT = '/pages/stemCellsCloud'
/**
 * It ends inside its query, so that a test can append more, such as `&customerId=600010001`.
 */
const OXYGEN = `${AT}/selectTime?cardId=650001&serviceId=65000101`
const STORE_BOOKING = '/mall/halden/store-appoint/submitAppoint/v3'
const CARD_SERVICE = 'GET /mall/halden/user-card-service/getUserCardService/:id'
const ROSTER = 'GET /mall/halden/store-rostering/getRosteringList/v2/:storeId'
const LISTED = 'GET /mall/halden/store-appoint/page'
/**
 * Counts days at UTC+8, whatever the zone of the machine: eight hours are added before the UTC
 * date is cut out. At 17:00 UTC on the 1st it is already the 2nd there, and 56 hours more give
 * 01:00 on the 4th, so the 4th is returned.
 */
const dayAfterTomorrow = () => new Date(Date.now() + (8 + 48) * 3_600_000).toISOString().slice(0, 10)

/**
 * Ends by waiting for `sees`, so the caller goes on only when the form is there. Whoever expects
 * other words on it passes them, as with the uses left on a card.
 */
async function chooseTime(app: Pick<App, 'tap' | 'see'>, time = '10:00', sees = '提交预约') {
  await app.tap('后天')
  await app.tap(time)
  await app.tap('下一步')
  await app.see(sees)
}
async function pay(app: App) {
  await app.tap('支付宝')
  await app.tap('确认支付')
  // The button before and the one after bear the same words. Waiting for this notice keeps the
  // second tap from hitting the first button again.
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
}
/**
 * Keeps the order of sending and doesn't filter by method, so the length of the result is the
 * number of requests to that path.
 */
const sent = async (app: App, path: string) => (await app.requests(path)).map(({ body }) => body)

test("a card's service that has ended says so, and can't be booked", async () => {
  // The answer is a success by its code but holds no service. It is given at the opening, because
  // the page asks for the service as it loads.
  const ended = { [CARD_SERVICE]: { body: { code: 0, msg: '', data: null } } }
  const app = await openApp({ user: 'member', path: OXYGEN, failing: ended })
  await app.see('该服务已不能预约')
  await app.miss('下一步')
})

test('a card books a slot at another store, and person, phone and remark survive each other', async () => {
  const app = await openApp({ user: 'member', path: OXYGEN })
  // Without a chosen slot the button only asks for one, and the page stays.
  await app.tap('下一步')
  await app.see('请选择服务时间')
  await app.tap('服务门店')
  // The list of stores has to be up before the next line can say that something is absent from it.
  await app.see('全部城市')
  await app.miss('选择门诊')
  await app.comeBack()
  await app.type('输入地址或门店名称', '滨江旗舰')
  await app.tap('搜索')
  await app.tap('滨江旗舰店')
  await chooseTime(app)

  await app.tap('预约人')
  await app.see('周玉兰')
  await app.comeBack()
  await app.tap('周玉兰')
  await app.tap('预约备注')
  await app.type('请描述你的需求', '怕冷')
  await app.tap('保存')
  await app.tap('联系方式')
  await app.type('手机号', '13900002001')
  await app.tap('获取验证码')
  await app.see('验证码发送成功')
  await app.type('验证码', (await app.backEnd('sms?mobile=13900002001')).code)
  await app.tap('确认更换')
  await app.see('+86 | 13900002001')
  await app.tap('提交预约')

  await app.see('请提供此到店码给门店人员核销')
  await app.see('周玉兰')
  await app.screen.getByAltText('二维码').waitFor()
  // One request must gather what was chosen in several places: store, slot, person, phone and
  // remark. The card covers the service, hence a `payMoney` of 0.
  expect(await sent(app, STORE_BOOKING)).toMatchObject([
    {
      personsId: '5103',
      applyPhone: '13900002001',
      appointRemark: '怕冷',
      storeId: '3001',
      appointTime: `${dayAfterTomorrow()} 10:00:00`,
      payMoney: 0,
    },
  ])
})

test('another card pays with its service of the chosen kind, and not with its first one', async () => {
  const app = await openApp({ user: 'person922', path: `${AT}/selectTime?cardId=650012&serviceId=65001209` })
  await chooseTime(app)
  await app.see('足底草本泡浴')
  await app.tap('使用卡片')
  await app.tap('选TA')
  await app.see('NO.650011')
  await app.see('石墨烯温养房')
  await app.type('请输入预约人姓名', '林小满')
  await app.tap('提交预约')
  await app.see('预约成功')
  // The page was opened for service 65001209 of card 650012. Once card 650011 is taken, the body
  // must name that card's own service.
  expect(await sent(app, STORE_BOOKING)).toMatchObject([{ userServiceId: '65001103' }])
})

test('another card brings its own person, and a slot that was taken meanwhile leads back to fresh ones', async () => {
  const app = await openApp({ user: 'member', path: OXYGEN })
  await chooseTime(app)
  // The other card's service can't be read at first, so the switch fails.
  await app.fail(CARD_SERVICE, { status: 502 })
  await app.tap('使用卡片')
  await app.tap('选TA')
  await app.see('服务暂时不可用')
  // The old card lets the person be chosen by a link, while the other one asks for a typed name.
  // The link therefore shows that the failed switch has changed nothing.
  await app.screen.getByRole('link', { name: /^预约人/ }).waitFor()
  await app.fail(CARD_SERVICE)
  await app.tap('使用卡片')
  await app.tap('选TA')
  await app.see('NO.650002（剩10次）')
  await app.tap('提交预约')
  await app.see('请选择预约人')
  await app.type('请输入预约人姓名', '林小满')
  // The slot is filled while the form is already open, so only the submission can find out.
  await app.backEnd('fill-slot', { storeId: 3005, type: 1, time: `${dayAfterTomorrow()} 10:00:00` })
  await app.tap('提交预约')
  await app.tap('前去更换')
  await app.see('请选择服务时间')
  await app.tap('后天')
  await app.see('约满')
  // The refused booking is listed as well, since requests are counted and not successes. A typed
  // name goes out with `personsId` 0, where a person from the list has a number.
  expect(await sent(app, STORE_BOOKING)).toMatchObject([
    { userServiceId: '65000201', personsId: '0', applyUserName: '林小满' },
  ])
})

test('a card for one person is bound by its first booking, and not before', async () => {
  const path = `${AT}/selectTime?cardId=650001&serviceId=65000103`
  const app = await openApp({ user: 'member', path })
  await app.backEnd('appointment', { id: 47000003, to: 'cancelled' })
  await chooseTime(app)
  await app.tap(/^预约人/)
  await app.tap('林建平')
  await app.see('林建平 136')
  await app.tap('提交预约')
  await app.see('请提供此到店码给门店人员核销')

  // The name was chosen in the first app, so it must reach this one through the back end.
  const again = await app.another({ user: 'member', path })
  await chooseTime(again, '14:00')
  await again.see('林建平 136')
  // `count` doesn't wait, which is why the name is awaited first. It is shown, but no longer as a
  // link, so it can't be changed.
  expect(await again.screen.getByRole('link', { name: /^预约人/ }).count()).toBe(0)
})

test('a page that lies open over midnight books the day that it says', async () => {
  const app = await openApp({ user: 'member', path: OXYGEN, prepare: (context) => context.clock.install() })
  await app.tap('明天')
  // An answer between the two clocks would say that they differ.
  await app.settled()
  const day = 24 * 60
  // Minutes from now until five past midnight at UTC+8. At 10:00 UTC it is 18:00 there, minute
  // 1080 of the day, so 1440 - 1080 + 5 gives 365.
  const minutes = day - ((Date.now() / 60_000 + 8 * 60) % day) + 5
  // Both clocks move by the same amount, the back end's first, so that they agree again when the
  // page next asks.
  await app.backEnd('clock', { minutes })
  await app.page.clock.fastForward(minutes * 60_000)
  await app.putAway()
  // `dayAfterTomorrow` still counts from the test's own clock. Past the moved midnight that very
  // day is tomorrow, written with a slash, such as 05/04 for 05-04.
  await app.see(new RegExp(`明天\\s*${dayAfterTomorrow().slice(5).replace('-', '/')}`))
  await app.tap('明天')
  await app.tap('10:00')
  await app.tap('下一步')
  await app.tap('提交预约')
  await app.see('请提供此到店码给门店人员核销')
  expect(await sent(app, STORE_BOOKING)).toMatchObject([{ appointTime: `${dayAfterTomorrow()} 10:00:00` }])
})

test.each([
  ['gets lost', { status: 502 }],
  ['lacks its number', { body: { code: 0, msg: '', data: null } }],
])('a booking whose answer %s is made once', async (_, answer) => {
  const app = await openApp({ user: 'member', path: OXYGEN })
  await chooseTime(app)
  // With `late` the booking is taken and only its answer is spoilt, which is why the page can
  // still come to a code.
  await app.fail(`POST ${STORE_BOOKING}`, { ...answer, late: true })
  await app.tap('提交预约')
  await app.see('到店码')
  // A second request would mean that the page had tried again instead of looking for the booking
  // it had made.
  expect(await sent(app, STORE_BOOKING)).toHaveLength(1)
})

test('a service is booked without a card in the chosen SKU, and paid', async () => {
  const app = await openApp({ user: 'vip', path: '/pages/stemCells/serviceDetail?id=4103&storeId=3005' })
  await app.tap('净透')
  await app.tap('75 分钟')
  await app.tap('预约服务')
  await app.tap('下一步')
  await app.tap('选择其他日期')
  // A day with free places appears only when the calendar has its data; the last one is enough to
  // show that. The calendar is then closed without a choice.
  await app.screen
    .getByRole('button', { name: /\d 可约$/ })
    .last()
    .waitFor()
  await app.tap('关闭')
  await chooseTime(app)
  await app.type('请输入预约人姓名', '王雨桐')
  await app.see('¥ 328.00')
  await app.back()
  // The way back keeps the slot, and the line after it replaces 10:00 with 11:00. The typed name
  // has to outlive that change.
  await app.see(`${dayAfterTomorrow()} 10:00`)
  await app.tap('11:00')
  await app.tap('下一步')
  expect(await app.screen.getByPlaceholder('请输入预约人姓名').inputValue()).toBe('王雨桐')
  await app.tap('提交预约')
  await app.see('确认支付')
  // Leaving the payment must not lose the order: it can still be paid from where the way back
  // leads.
  await app.back()
  await app.tap('去支付')
  await pay(app)
  await app.see('到店码')
  await app.see('净透;75 分钟')
  await app.tap('查看预约单')
  await app.see('待到店')
  await app.back()
  await app.see('预约服务')
})

test('a shared service is booked at the store of its link, and not at the phone’s last one', async () => {
  const link = '/pages/stemCells/serviceDetail?id=4103&storeId='
  const app = await openApp({ user: 'vip', path: `${link}3005`, byLink: true })
  await app.see('老城门店')
  // The store's answer is held up for a second, which leaves time for a store remembered from
  // before to show itself.
  await app.fail('GET /mall/halden/store/getStoreById', { delay: 1000 })
  const shared = await app.window(`${link}3001`)
  // The text is read once and not polled, so the button must name the link's store from the start.
  expect(await shared.screen.getByRole('button', { name: '服务门店' }).textContent()).toContain('滨江旗舰店')
  await shared.tap('预约服务')
  await shared.tap('下一步')
  await shared.see('请选择服务时间')
  await shared.see('滨江旗舰店')
})

test('a service for cards only leads to the cards that hold it, in the store whose service it is', async () => {
  // Lets the real answer through and changes only its `storeId` to 3007, so that the service
  // belongs to another store than the 3005 in the link.
  const ofStore = async (route: Route) => {
    const response = await route.fetch()
    const reply = await response.json()
    await route.fulfill({ response, json: { ...reply, data: { ...reply.data, storeId: 3007 } } })
  }
  const app = await openApp({
    user: 'member',
    path: '/pages/stemCells/serviceDetail?id=4105&storeId=3005',
    prepare: (context) => context.route(/getServiceDetail/, ofStore),
    failing: { 'GET /mall/halden/store/getStoreInfo': { delay: 1000 } },
  })
  await app.tap('预约服务')
  await app.see('该服务仅限持卡用户预约')
  await app.tap('好的')
  await app.see('江滩会员中心')
  await app.see('我要开卡')
  const asked = await app.requests('/mall/halden/store/getStoreCardList')
  // The last part of the path is the store's number. The cards must be asked for once, at the
  // service's store 3007 and not at the link's 3005.
  expect(asked.map(({ path, query }) => [path.split('/').at(-1), query.serviceId])).toEqual([['3007', '4105']])
})

test("an agent books for a customer, without the customer's code; a stranger gets no form", async () => {
  const path = `${OXYGEN}&customerId=600010001`
  const app = await openApp({ user: 'agent', path })
  await chooseTime(app)
  await app.tap('提交预约')
  await app.see('代客预约成功')
  await app.miss('到店码')
  // The booking is the agent's doing, but it has to carry the customer's id.
  expect(await sent(app, STORE_BOOKING)).toMatchObject([{ applyUserId: '600010001', applyPhone: '13800000001' }])

  const stranger = await app.another({ user: 'vip', path })
  await stranger.see('该用户不是您的客户')
})

test("staff book at their own store, but not what a card grants in another city's stores only", async () => {
  const app = await openApp({ user: 'staff', path: `${AT}/appointmentDetails?id=47000009` })
  await app.see('确认完成')
  // Person, card and customer stay the same, and only the service differs. The store on the page
  // must follow from what the service allows: 65000101 shows one store, 65000102 the other.
  for (const [service, store] of [
    ['65000101', '滨江旗舰店'],
    ['65000102', '老城门店'],
  ] as const) {
    const path = `${AT}/selectTime?cardId=650001&serviceId=${service}&customerId=600010001`
    await app.page.goto(new URL(path, app.page.url()).href)
    await app.see('服务门店')
    await app.see(store)
  }
})

test("a store books a single service for a customer, who pays by the store's code", async () => {
  const app = await openApp({
    user: 'staff',
    path: `${AT}/selectTimeNoCard?serviceId=4104&storeId=3001&customerId=600010002`,
  })
  await chooseTime(app)
  await app.type('请输入预约人姓名', '陈志远')
  await app.tap('提交预约')
  await app.tap('客户在线支付')
  await app.tap('确定')
  // The star at the end leaves room for the query of the payment page.
  await app.page.waitForURL('**/haldenPayment*')
})

test('a new customer pays the price of the trial', async () => {
  const app = await openApp({
    user: 'person202',
    path: `${AT}/selectTime?cardId=650008&serviceId=65000801&newCustomers=1`,
  })
  await chooseTime(app)
  await app.type('请输入预约人姓名', '新客')
  await app.see('-¥ 258.10')
  await app.tap('提交预约')
  await pay(app)
  await app.see('到店码')
})

test('a clinic is booked by its roster for a new person, and the extras survive the other pages', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/serviceAppointment?cardId=650001&serviceId=65000104` })
  // While the button is `idle` the selector matches nothing, so the tap waits until the page lets
  // itself be confirmed.
  await app.screen.locator('.yes:not(.idle)').tap()
  await app.tap('基础方案 (¥680)')
  await app.tap('增加')
  await app.tap('服务时间')
  // A clinic's times depend on the clinic, so the page asks for the place before it offers any.
  await app.see('请选择预约服务地点')
  await app.tap('预约门诊')
  await app.screen.getByRole('radio').first().tap()
  await app.tap('全程陪诊')
  await app.tap('接机服务')
  await app.tap('机场到达大厅')
  await app.tap('服务时间')
  await app.tap('09:00-10:30')
  await app.tap('选好了')

  await app.tap('预约人')
  await app.tap('新增使用人')
  await app.type('姓名', '林小满')
  await app.type('身份证号', '990101201001010019')
  await app.tap('下一步')
  await app.see('更改手机号')
  await app.tap('确认')
  // A new person's first booking can't be at home. The page says so and stays with the clinic,
  // which is why `appointType` is 0 below.
  await app.tap('到家')
  await app.see('预约人首次预约必须是合作门诊')
  await app.see('¥ 130.00')
  await app.tap('提交预约')
  await pay(app)
  await app.see('预约申请已提交')
  await app.see('林小满')
  // The scheme costs 680 and was raised from one to two, so `serviceMoney` is 2 × 680 = 1360. The
  // extras keep their order, and the pickup brings its address along.
  expect(await sent(app, '/mall/halden/department-appoint/submitAppoint')).toMatchObject([
    {
      appointType: 0,
      serviceMoney: 1360,
      extraServiceDTOS: [{ type: 3 }, { type: 4, pickAirAddress: '机场到达大厅' }],
    },
  ])
})

test('where there is only one clinic, its times can be chosen at once', async () => {
  const clinic = {
    id: 3102,
    name: '泓屿杭州门诊部',
    province: '浙江省',
    city: '杭州市',
    area: '滨江区',
    address: '江陵路',
  }
  const app = await openApp({
    user: 'member',
    path: `${AT}/serviceAppointment?cardId=650001&serviceId=65000104`,
    failing: { 'GET /mall/halden/department/getDeptList': { body: { code: 0, msg: '', data: [clinic] } } },
  })
  await app.screen.locator('.yes:not(.idle)').tap()
  await app.see('泓屿杭州门诊部')
  await app.tap('服务时间')
  await app.tap('09:00-10:30')
})

test('without a card the only registrant is the one who is booked', async () => {
  const person = { id: 5103, realName: '周玉兰', phone: '13600000103' }
  const app = await openApp({
    user: 'member',
    path: `${AT}/serviceAppointmentNoCard?serviceId=4110&storeId=3005&serverType=5`,
    failing: {
      'GET /mall/halden/reinfusion-persons-card/getAppointPersonPage': {
        body: { code: 0, msg: '', data: { records: [person], total: 1 } },
      },
    },
  })
  await app.see('周玉兰')
})

test('a transplant begins with the only report, takes another, goes to the chosen address and costs its freight', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/serviceAppointment?cardId=650001&serviceId=65000105` })
  await app.screen.locator('.yes:not(.idle)').tap()
  // The only report is there without having been chosen.
  await app.see('NO.ORL880000000003 林晓月')
  await app.tap('菌群检测单')
  await app.tap('自填检测单')
  await app.type('输入检测单号', '880000000001')
  await app.tap('确定')
  await app.see('报告还未生成')
  // The refusal closes only itself: the field for the number is still there, and the next one can
  // be typed at once.
  await app.tap('知道了')
  await app.type('输入检测单号', '880000000003')
  await app.tap('确定')
  await app.tap('收货地址')
  await app.tap(/创意园/)
  await app.see('提交预约')
  await app.see(/创意园/)
  await app.tap('提交预约')
  await app.see('支付方式')
  // The card covers the service, so the 25 to pay are the freight alone.
  expect(await sent(app, STORE_BOOKING)).toMatchObject([
    { serviceLocation: 1, addressId: '402', imeiCode: '880000000003', payMoney: 25 },
  ])
})

test("a transplant is made by the booked person's own test, and on a day that is offered", async () => {
  const app = await openApp({ user: 'member', path: `${AT}/serviceAppointment?cardId=650001&serviceId=65000105` })
  await app.screen.locator('.yes:not(.idle)').tap()
  await app.see('NO.ORL880000000003 林晓月')
  await app.tap(/^预约人/)
  await app.tap('林建平')
  await app.tap('提交预约')
  // The report shown at first belonged to 林晓月. Choosing 林建平 has dropped it, so it must be chosen
  // again on purpose.
  await app.see('请选择菌群检测单')
  await app.tap('菌群检测单')
  await app.tap(/880000000003/)
  // A day that begins with its year appears without anybody having chosen one.
  await app.see(/^20\d\d-/)
  await app.tap('提交预约')
  await app.see('菌群检测单是林晓月的，确定为林建平预约吗？')
  await app.tap('取消')
  // From here on the roster is empty. Going to the store and back home makes the page ask again,
  // and the day it had filled in must not stay.
  await app.fail(ROSTER, { body: { code: 0, msg: '', data: [] } })
  await app.tap('到门店')
  await app.tap('到家')
  await app.tap('提交预约')
  await app.see('请选择服务时间')
  // Neither the cancelled question nor the missing day may have let a request out.
  expect(await sent(app, STORE_BOOKING)).toEqual([])
})

test('a transplant that is refused keeps all that was filled in, and can be sent again', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/serviceAppointment?cardId=650001&serviceId=65000105` })
  await app.screen.locator('.yes:not(.idle)').tap()
  await app.tap('菌群检测单')
  await app.tap(/880000000003/)
  await app.tap('预约备注')
  await app.type('请描述你的需求', '想要靠窗的位置')
  await app.tap('保存')
  // Two refusals with different codes offer different buttons, but both must lead back to a form
  // that still holds the remark.
  for (const [body, answer] of [
    [{ code: 555, msg: '该日期已约满' }, '前去更换'],
    [{ code: 1, msg: '服务剩余次数不足' }, '好的'],
  ] as const) {
    // Each fault is used up by one submission, so the third one, after the loop, gets through.
    await app.fail(`POST ${STORE_BOOKING}`, { body, times: 1 })
    await app.tap('提交预约')
    await app.see(body.msg)
    await app.tap(answer)
    await app.see('想要靠窗的位置')
  }
  await app.tap('提交预约')
  await app.see('支付方式')
})

test('a report is fetched once, and a failed download says so', async () => {
  const app = await openApp({ user: 'member', path: '/pages/stemCells/bacterium?serviceTabOne=3', expected: /404/ })
  // Only the first download meets the 404; the second goes on to the server. The loop expects its
  // messages in that order.
  await app.page.route('**/flora-reports/*', (route) => route.fulfill({ status: 404 }), { times: 1 })
  for (const said of ['下载失败', '文件已保存']) {
    await app.tap('查看/下载报告')
    await app.tap('确定')
    await app.see(said)
  }
})

test('where only a tap opens windows, a report that has taken its time waits for one', async () => {
  const app = await openApp({
    user: 'member',
    path: '/pages/stemCells/bacterium?serviceTabOne=3',
    prepare: (context) =>
      context.addInitScript(() => {
        // Imitates a browser that lets a window open only during a tap. The listener runs in the
        // capture phase, before the page's own handlers, and the timer takes the permission away
        // once the click is over. A report that is fetched first comes too late for it.
        let tapped = false
        const tap = () => {
          tapped = true
          setTimeout(() => (tapped = false))
        }
        addEventListener('click', tap, true)
        window.open = (url) => {
          if (!(window.journey?.isTapped() ?? tapped)) return null
          // The address is left on the document, where the test can read it from outside the page.
          document.documentElement.dataset.opened = String(url)
          return window
        }
      }),
  })
  await app.tap('查看/下载报告')
  await app.tap('确定')
  // This second tap gives the permission that had run out while the report was being fetched.
  await app.tap('打开')
  await expect.poll(() => app.page.locator('html').getAttribute('data-opened')).toMatch(/^blob:/)
})

const AT_HOME = { user: 'member', path: '/pages/stemCells/serviceDetail?id=4109&storeId=3005' } as const
async function bookAtHome(app: App) {
  await app.tap('预约服务')
  await app.tap('进阶方案')
  await app.tap('下一步')
  await app.screen.locator('.yes:not(.idle)').tap()
  // The first tap on 到家 is answered with the request for a person; only after one is chosen does
  // the second bring up the address. The function stops at the submission, as one caller expects
  // the payment and the other a question.
  await app.tap('到家')
  await app.see('请选择预约人')
  await app.tap('预约人')
  await app.tap('林晓月')
  await app.tap('到家')
  await app.see(/云栖小区/)
  await app.tap('服务时间')
  await app.tap(/^(确定|确认)$/)
  await app.tap('提交预约')
}
test('a clinic is booked at home without a card, for the price and the freight, and twice only on purpose', async () => {
  const app = await openApp(AT_HOME)
  await bookAtHome(app)
  await pay(app)
  await app.see('请保持通讯畅通')
  expect(await sent(app, '/mall/halden/department-appoint/submitAppoint')).toMatchObject([
    { appointType: 1, addressId: '401', payMoney: 1310 },
  ])
  // The same booking from another app must raise a question instead of quietly making a second
  // order.
  const other = await app.another(AT_HOME)
  await bookAtHome(other)
  await other.see('刚刚已经提交成功，要再提交一次吗？')
})

test("an address that an agent writes for a customer's transplant is the customer's", async () => {
  const app = await openApp({
    user: 'agent',
    path: `${AT}/serviceAppointmentNoCard?serviceId=4110&storeId=3005&serverType=5&customerId=600010002`,
  })
  await app.screen.locator('.yes:not(.idle)').tap()
  await app.tap('收货地址')
  await app.type('请填写收货人姓名', '陈志远')
  await app.type('请填写收货人手机号', '13800000002')
  await app.tap('请选择地区')
  // Each choice brings up the next level, so the order from province to district matters.
  for (const region of ['广东省', '深圳市', '南山区']) await app.tap(region)
  await app.type('详细地址', '科技园一路 9 号')
  await app.tap(/^保存/)
  await app.see('提交预约')
  await app.see('深圳市南山区科技园一路 9 号')
  // The customer's address must not stay behind as the agent's own. A key that was never written
  // counts as an empty text.
  expect(await app.page.evaluate(() => localStorage.getItem('orl-addressCur') ?? '')).not.toContain('科技园')
})

test('a booking that a reload cut off from its answer is found, and not made again', async () => {
  const app = await openApp({ user: 'member', path: OXYGEN })
  await chooseTime(app)
  await app.fail(`POST ${STORE_BOOKING}`, { delay: 1000, times: 1 })
  await app.tap('提交预约')
  // The reload must come after the request has left and before its delayed answer, or nothing
  // would be cut off.
  await expect.poll(() => sent(app, STORE_BOOKING)).toHaveLength(1)
  await app.page.reload()
  await app.tap('提交预约')
  await app.see('刚刚已经提交成功，要再提交一次吗？')
  await app.tap('去查看')
  await app.see('待到店')
  expect(await sent(app, STORE_BOOKING)).toHaveLength(1)
})

test('a booking that arrived unseen is told before another one is made', async () => {
  const app = await openApp({ user: 'member', path: OXYGEN })
  await chooseTime(app)
  // The booking is made, but the connection breaks instead of answering. As the list fails as
  // well, the page can't find out and has to say so.
  await app.fail(`POST ${STORE_BOOKING}`, { late: true, drop: true })
  await app.fail(LISTED, { status: 502 })
  await app.tap('提交预约')
  await app.see('没有收到答复，请在「订单列表」查看')
  await app.fail(`POST ${STORE_BOOKING}`)
  await app.fail(LISTED)
  // Counted here and not taken as 1, because the browser may have repeated the broken request.
  // What matters is that the number doesn't grow from now on.
  const tries = (await sent(app, STORE_BOOKING)).length
  // With a remark the booking is no longer the same as the one before, and still the open question
  // has to be told first.
  await app.tap('预约备注')
  await app.type('请描述你的需求', '怕冷')
  await app.tap('保存')
  await app.tap('提交预约')
  await app.see(/上一次的提交还没有收到答复/)
  await app.tap('去查看')
  await app.see('待到店')
  expect(await sent(app, STORE_BOOKING)).toHaveLength(tries)
  // The browser has repeated the broken request by itself, and still only one of 22 uses is gone.
  await chooseTime(await app.another({ user: 'member', path: OXYGEN }), '11:00', '剩21次')
})

test("whoever books for a customer and hears nothing finds the booking among the customer's", async () => {
  const app = await openApp({ user: 'agent', path: `${OXYGEN}&customerId=600010001` })
  await chooseTime(app)
  await app.fail(`POST ${STORE_BOOKING}`, { late: true, drop: true })
  await app.fail(LISTED, { status: 502 })
  await app.tap('提交预约')
  await app.see('没有收到答复，请在「订单列表」查看')
  await app.fail(`POST ${STORE_BOOKING}`)
  await app.fail(LISTED)
  await app.tap('提交预约')
  await app.tap('去查看')
  // The agent must be led to the customer's bookings, where this time is listed.
  await app.see(`${dayAfterTomorrow()} 10:00`)
})

test('a new person is proven by a code, and booked once by a double tap and a way back', async () => {
  const app = await openApp({ user: 'member', path: OXYGEN })
  await chooseTime(app)
  await app.tap('预约人')
  await app.tap('新增预约人')
  await app.type('输入预约人姓名', '林小满')
  await app.type('手机号', '13900002002')
  await app.tap('获取验证码')
  await app.see('验证码发送成功')
  await app.type('验证码', (await app.backEnd('sms?mobile=13900002002')).code)
  await app.tap('确定')
  await app.see('+86 | 13900002002')
  // While the answer is held, the second half of the double tap and the way back both fall into
  // the time of waiting.
  const answer = await app.hold(`POST ${STORE_BOOKING}`)
  await app.screen.getByRole('button', { name: '提交预约' }).dblclick()
  await expect.poll(() => sent(app, STORE_BOOKING)).toHaveLength(1)
  await app.back()
  answer()
  // The page was left before the answer came, and the code must be shown all the same.
  await app.see('到店码')
  await app.see('林小满')
  expect(await sent(app, STORE_BOOKING)).toHaveLength(1)
})

test('a booking at home goes home, though the order before went to the mother', async () => {
  const app = await openApp({ user: 'member', path: '/pages/product/proDetails?goodsId=501' })
  await app.tap('立即购买')
  await app.tap(app.screen.getByRole('dialog').getByRole('button', { name: '立即购买' }))
  await app.see('提交订单')
  await app.settled()
  // The order goes to another address than the one first shown, which makes 江南大道 the address used
  // last.
  await app.tap(/文三路 100 号/)
  await app.tap('江南大道 88 号创意园 B 座 9 层')
  await app.see('提交订单')
  await app.see(/江南大道 88 号/)
  await app.settled()
  await app.tap('提交订单')
  await app.see('支付方式')
  const path = '/pages/stemCellsCloud/serviceAppointment?cardId=650001&serviceId=65000105'
  await app.page.goto(new URL(path, app.page.url()).href)
  await app.screen.locator('.yes:not(.idle)').tap()
  // `allInnerTexts` takes what is there without waiting, so the page has to come to rest first.
  // Exactly one address may then show, the one at home.
  await app.settled()
  expect(await app.screen.getByText(/江南大道 88 号|文三路 100 号/).allInnerTexts()).toEqual([
    expect.stringContaining('文三路 100 号'),
  ])
})

test('an address that was tapped just before going back is where the visit goes', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/serviceAppointment?cardId=650001&serviceId=65000105` })
  await app.screen.locator('.yes:not(.idle)').tap()
  await app.see(/文三路 100 号/)
  await app.tap('收货地址')
  await app.tap(/创意园/)
  // Goes back right after the tap, without waiting for the page to do so itself, so the choice
  // must already be kept by then.
  await app.page.goBack()
  await app.see(/创意园/)
  await app.see('提交预约')
})

/** The same booking is opened again and again from the page below it, which needs a tap to be gone back to. */
async function beginsOften(page: string) {
  const app = await openApp({ user: 'member', path: '/pages/test/page?id=1' })
  await app.tap('第1页')
  // Pushes the page inside the running app. Loading it by its address would start the app afresh
  // and lose what it holds in memory, which is what these tests are about.
  return { app, begin: () => app.page.evaluate((url) => window.nav.push(url), page) }
}

test('a place in a roster that was left unbooked is chosen anew', async () => {
  const { app, begin } = await beginsOften(`${AT}/serviceAppointment?cardId=650001&serviceId=65000104`)
  await begin()
  await fillInRoster(app)
  await app.tap('全程陪诊')
  await app.back()
  await begin()
  await fillInRoster(app)
  await app.tap('提交预约')
  await app.see('预约申请已提交')
  // The escort was chosen only on the visit that was left, so the list of extras must be empty.
  expect(await sent(app, '/mall/halden/department-appoint/submitAppoint')).toMatchObject([{ extraServiceDTOS: [] }])
})

test('of a card that has lost uses since they were chosen, fewer can be booked', async () => {
  const app = await openApp({ user: 'member', path: `${AT}/serviceAppointment?cardId=650001&serviceId=65000104` })
  await app.screen.locator('.yes:not(.idle)').tap()
  await app.tap('基础方案 (¥680)')
  for (const count of ['2', '3']) {
    await app.tap('增加')
    await app.see(count)
  }
  // The real answer is fetched and sent back with only `lastAmount` changed to 1, so everything
  // else about the service stays true.
  const held = await app.call('GET /mall/halden/user-card-service/getUserCardService/65000104')
  await app.fail(CARD_SERVICE, { body: { code: 0, msg: '', data: { ...held, lastAmount: 1 } } })
  // Going to another page and back makes the form learn of the change.
  await app.tap('预约备注')
  await app.back()
  await app.settled()
  // Three were chosen and one is left. The steps down through 2 to 1 must work although 2 is still
  // too many; only the step up from 1 is refused.
  for (const count of ['2', '1']) {
    await app.tap('减少')
    await app.see(count)
  }
  await app.tap('增加')
  await app.see('服务剩余次数不足')
})

test('a service that was left in one scheme is booked in the one that is chosen next', async () => {
  const app = await openApp({ user: 'member', path: '/pages/stemCells/serviceDetail?id=4109' })
  for (const scheme of ['进阶方案', '全面方案']) {
    await app.tap('预约服务')
    await app.tap(new RegExp(`^${scheme}`))
    await app.tap('下一步')
    await app.screen.locator('.yes:not(.idle)').tap()
    // In the second round the list must hold 全面方案 alone; a scheme kept from the first would make
    // it wrong or too long.
    await expect
      .poll(() => app.screen.getByRole('checkbox', { checked: true }).allInnerTexts())
      .toEqual([expect.stringContaining(scheme)])
    await app.back()
  }
})

test('another card that was chosen to pay, and is gone by now, gives way to the first one', async () => {
  const app = await openApp({ user: 'member', path: OXYGEN })
  await chooseTime(app)
  await app.tap('使用卡片')
  await app.tap('选TA')
  await app.see('NO.650002')
  await app.back()
  // The chosen card 650002 is no longer offered, so the form has to return to 650001, the card the
  // page was opened with.
  await app.fail('GET /mall/halden/user-halden-cards/getUserStoreCardByType', { body: { code: 0, msg: '', data: [] } })
  await app.tap('下一步')
  await app.see('NO.650001')
  await app.screen.getByRole('link', { name: /^预约人/ }).waitFor()
})

test('whoever takes another time keeps what he has said; whoever leaves the booking begins anew', async () => {
  const { app, begin } = await beginsOften(OXYGEN)
  await begin()
  await chooseTime(app)
  await app.tap(/^预约备注/)
  await app.type('请描述你的需求', '怕冷')
  await app.tap('保存')
  await app.tap('使用卡片')
  await app.tap('选TA')
  await app.see('NO.650002')
  await app.type('请输入预约人姓名', '林小满')
  // One step back leads to the times, still within the same booking, so remark, card and name must
  // all be kept.
  await app.back()
  await app.tap('11:00')
  await app.tap('下一步')
  await app.see('怕冷')
  await app.see('NO.650002')
  expect(await app.screen.getByPlaceholder('请输入预约人姓名').inputValue()).toBe('林小满')
  await app.back()
  // The second step back leaves the booking itself. What begins after it must show the first card,
  // an empty remark and no name.
  await app.back()
  await begin()
  await app.see('请选择服务时间')
  await chooseTime(app)
  await app.see('NO.650001')
  await app.see('选填，请输入您的其他要求')
  await app.miss('林小满')
})

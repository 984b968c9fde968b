/*
 * Plays the service desk of a store, mostly with two phones at once: a customer shows a code, and
 * staff scan or type it and hand over a visit, card uses or an order. A code read from the
 * customer's screen goes into the staff's phone, and the result is then checked on either side.
 * Many tests break the moment between sending a write-off and getting its answer, by delay, loss,
 * reload or a colleague who is faster. There the recorded requests decide, because a use taken
 * twice could look fine on the screen.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const CLOUD = '/pages/stemCellsCloud'
const SCAN = `${CLOUD}/verification/scanCodeVerification`
const ENTER = 'POST /mall/halden/card-order/enterWriteOff'
/**
 * The check before a write-off is posted to enterWriteOffCheck, which begins with the same path.
 * Filtering by the ending leaves the write-offs alone, so the expected lengths below count nothing
 * else.
 */
const entries = async (staff: App) =>
  (await staff.requests('/mall/halden/card-order/enterWriteOff')).filter(({ path }) => path.endsWith('WriteOff'))

/** With a camera the scan page opens the scanner at once; without one it offers its buttons. */
const cameras = (kinds: string[]) => (context: BrowserContext) =>
  context.addInitScript(
    (all) => Object.assign(MediaDevices.prototype, { enumerateDevices: async () => all.map((kind) => ({ kind })) }),
    kinds,
  )
/**
 * An empty device list makes the page offer its buttons, which typeCode needs. A test that wants
 * the scanner spreads this object and overrides prepare after it.
 */
const atDesk = (user: string) => ({ user, path: SCAN, prepare: cameras([]) })

/**
 * Both conditions must hold for the same element, so another long number on the page, such as an
 * order number, isn't taken for the code.
 */
const shownCode = (phone: App) =>
  phone.screen
    .getByText(/^\d{10,12}$/)
    .and(phone.screen.locator('.digits'))
    .innerText()
async function typeCode(staff: App, code: string) {
  await staff.tap('手动输入')
  await staff.type('输入到店码', code)
  await staff.tap('确定')
}
/**
 * A name given as a string matches as a part of the accessible name, so several rows can fit; the
 * first one is used.
 */
const row = (staff: App, name: string) => staff.screen.getByRole('listitem', { name }).first()
const tick = (staff: App, name: string) => row(staff, name).getByRole('checkbox').tap()

test('an arrival code is taken once, ahead of its day only on purpose, and the customer sees it', async () => {
  const member = await openApp({ user: 'member', path: `${CLOUD}/storeAppointmentDetail?id=47000009` })
  await member.tap('查看到店码')
  const code = await shownCode(member)

  // The stranger tries first on purpose: his refusal must not use up the code, which the right
  // store takes next.
  const stranger = await member.another(atDesk('otherStaff'))
  await typeCode(stranger, code)
  await stranger.see('该预约单不是本门店的预约')

  const staff = await member.another(atDesk('staff'))
  await typeCode(staff, code)
  await staff.see('待到店')
  await staff.tap('确认到店')
  await staff.see(/林晓月 · .* · 微压氧舱 60 分钟/)
  await staff.tap('确定核销到店')
  await staff.see('请尽快为用户服务')
  await staff.tap('继续核销')
  // The code is still accepted for lookup after the arrival, and it is the confirmation that gets
  // refused, with the order's present state in the message.
  await typeCode(staff, code)
  await staff.see('待服务')
  await staff.tap('确认到店')
  await staff.see(/无法核销\s+“待服务”状态的预约单/)

  await member.page.reload()
  await member.see('您已到店')
})

test("a card's code is scanned, the chosen uses go once, and every way back leads to the next code", async () => {
  const holder = await openApp({
    user: 'person1301',
    path: `${CLOUD}/cardVerificationCode?params=${encodeURIComponent('{"userCardId":651301}')}`,
  })
  await shownCode(holder)
  // The code's image is drawn as a data or blob address after the page is there. A screenshot
  // taken before that would hold no code to scan.
  await holder.screen.locator('.code img[src^="data:"], .code img[src^="blob:"]').waitFor()
  const buffer = await holder.screen.locator('.code').screenshot()

  const staff = await holder.another({ ...atDesk('staff'), prepare: cameras(['videoinput']) })
  await staff.see('相册')
  // Waiting for the chooser begins together with the tap; begun after it, the event could already
  // be over and the test would hang.
  const [chooser] = await Promise.all([staff.page.waitForEvent('filechooser'), staff.tap('相册')])
  await chooser.setFiles({ name: 'code.png', mimeType: 'image/png', buffer })

  await tick(staff, '面部深层清洁护理')
  await staff.tap('净透')
  await staff.tap('确定')
  await staff.see('净透 ; 45 分钟')
  // Ticking the row chose one use and this makes it two. That is why the card shows 已约2 and 剩余次数10
  // further down.
  await row(staff, '面部深层清洁护理').getByLabel('增加').tap()
  await tick(staff, '微压氧舱')
  await staff.tap('去核销')
  await staff.see('注：每张卡一次只能核销一种权益')
  await staff.tap('好的')
  // This second tick takes the choice back, since one write-off covers a single benefit of a card.
  await tick(staff, '微压氧舱')
  await staff.tap('去核销')

  await staff.tap('编辑')
  await staff.type('请描述你的需求', '避开眼周')
  await staff.tap('保存')
  await staff.see('仅限服务门店所在城市使用')
  await staff.see('避开眼周')
  // The slow check keeps the first click unfinished while the second arrives.
  await staff.fail(`${ENTER}Check`, { delay: 300 })
  // Both clicks happen in one script inside the page, so the page can't paint a disabled button
  // between them, as it could between two separate taps.
  await staff.screen
    .getByRole('button', { name: '确认核销' })
    .evaluate((button: HTMLElement) => [button.click(), button.click()])
  await staff.see('核销记录如下')
  // toMatchObject also compares the length of an array, so a second write-off from the double
  // click would fail here.
  expect(await entries(staff)).toMatchObject([
    { body: { payMoney: 476, writerType: '0', cardInfos: [{ personsId: '5131', remark: '避开眼周' }] } },
  ])

  await staff.back()
  await staff.see('相册')
  await staff.tap('关闭')
  // The scanner was closed to get at the typed entry, and the code is read from the holder's phone
  // again instead of reusing the earlier one.
  await typeCode(staff, await shownCode(holder))
  await staff.see('已约2 | 剩余次数10')
  await holder.page.goto(new URL(`${CLOUD}/cardDetails?cardId=651301`, holder.page.url()).href)
  await holder.see(/剩\D*10/)
})

test("a member code spends a card without the staff's own draft, and a lost answer is never sent again", async () => {
  const member = await openApp({ user: 'member', path: `${CLOUD}/verification/vipCode` })
  const old = await shownCode(member)
  await member.tap('刷新二维码')
  // Wait until the old code is gone, or shownCode below could read it again and the staff would
  // type an outdated code.
  await member.miss(old)

  // The staff member's own appointment draft lies in the storage of the phone that serves the
  // customer. Its phone number ends in 11 and it has a remark, so the entry expected below, with a
  // number ending in 01 and an empty remark, shows that nothing was taken from it.
  const draft = JSON.stringify({ value: { phone: '13800000011', countryCode: '86', remarks: '我自己的' }, dateTime: 1 })
  const staff = await member.another({
    ...atDesk('otherStaff'),
    prepare: (context) =>
      Promise.all([
        cameras([])(context),
        context.addInitScript((text) => localStorage.setItem('orl-serviceAppointment', text), draft),
      ]),
  })
  await typeCode(staff, old)
  await staff.see('请提醒用户刷新二维码')
  await staff.tap('好的')
  // The input is still open after the refusal, so the new code is typed without tapping 手动输入
  // again, which is why typeCode isn't used here.
  await staff.type('输入到店码', await shownCode(member))
  await staff.tap('确定')

  const card = staff.screen.getByRole('region', { name: '卡号：650002' })
  await card.getByRole('checkbox').tap()
  await staff.tap('去核销')
  // The space is typed on purpose: the name must arrive as 林小雨.
  await staff.type('请填写预约人', '林 小雨')
  // The write-off takes effect and only its answer is spoilt: the card then shows one use booked
  // and nine left. Sending it again would take another.
  await staff.fail(ENTER, { late: true, status: 502 })
  await staff.tap('确认核销')
  await staff.see('没有收到答复，请在「剩余次数」查看')
  await card.getByText('已约1 | 剩余次数9').waitFor()
  expect(await entries(staff)).toMatchObject([
    { body: { writerType: '1', cardInfos: [{ userName: '林小雨', applyPhone: '13800000001', remark: '' }] } },
  ])
})

test('a write-off that takes too long can be left, and tapped again it waits for the same answer', async () => {
  const staff = await openApp({
    user: 'staff',
    path: `${CLOUD}/verification/cardVerification?cardId=651301&userId=140001301`,
    // With the page's clock under the test's control, the eleven seconds below pass without real
    // waiting.
    prepare: (context) => context.clock.install(),
  })
  await tick(staff, '微压氧舱')
  await staff.tap('去核销')
  const answer = await staff.hold(ENTER)
  await staff.tap('确认核销')
  await staff.page.clock.fastForward('00:11')
  await staff.back()
  await staff.tap('去核销')
  // The first request is still held at this point. The tap must join it, and once it is released
  // its answer opens the record for both.
  await staff.tap('确认核销')
  await answer()
  await staff.see('核销记录如下')
  expect(await entries(staff)).toHaveLength(1)
})

test('a write-off that a reload cut off from its answer is not repeated unasked', async () => {
  const staff = await openApp({
    user: 'staff',
    path: `${CLOUD}/verification/cardVerification?cardId=651301&userId=140001301`,
  })
  await tick(staff, '微压氧舱')
  await staff.tap('去核销')
  await staff.fail(ENTER, { delay: 60_000, times: 1 })
  await staff.tap('确认核销')
  // The request must have gone out before the reload; otherwise there would be no unanswered
  // write-off to warn about.
  await expect.poll(() => entries(staff)).toHaveLength(1)
  await staff.comeBack()
  await staff.tap('确认核销')
  await staff.see('上一次的提交还没有收到答复')
  await staff.tap('取消')
  await staff.see('已选1次')
  // Coming back a second time shows that cancelling the warning kept the chosen use as well.
  await staff.comeBack()
  await staff.see('已选1次')
  expect(await entries(staff)).toHaveLength(1)
})

test('staff name another person of the card, and go on with a service that is closed today', async () => {
  const staff = await openApp({
    user: 'staff',
    path: `${CLOUD}/verification/cardVerification?cardId=651301&userId=140001301`,
  })
  await staff.backEnd('close-service', { storeId: 3001, type: 1 })
  await tick(staff, '微压氧舱')
  await staff.tap('去核销')
  await staff.tap('更换预约人')
  await staff.see('宋雅芝')
  // The person list has to survive coming back to the page before somebody is picked from it.
  await staff.comeBack()
  await staff.tap('宋雅芝')
  await staff.see('86 | 13600001301')
  await staff.tap('确认核销')
  await staff.see('今天并未开放“微压氧服务”的预约')
  await staff.tap('继续核销')
  await staff.see('预约人：宋雅芝')
  await staff.tap('代约下次')
  await staff.page.waitForURL(/appointmentServiceValet/)
})

test.for([
  ['取餐', 'storeCateringDetails?id=48000002', '餐饮单'],
  ['提货', 'storeProductDetails?id=48000003', '提货单'],
])('a %s code hands the order over once', async ([take, detail, noun]) => {
  const member = await openApp({ user: 'member', path: `/pages/stemCells/storeOrders/${detail}` })
  await member.tap(`查看${take}码`)
  // The pattern wants exactly ten digits as the whole text; if several elements fit, the last one
  // is read.
  const code = await member.screen
    .getByText(/^\d{10}$/)
    .last()
    .innerText()

  const staff = await member.another(atDesk('clerk'))
  await typeCode(staff, code)
  await staff.see(`待${take}`)
  await staff.see(/共\d+件，实付/)
  await staff.tap(`确认${take}`)
  await staff.tap('继续核销')
  await typeCode(staff, code)
  await staff.see('已完成')
  await staff.tap(`确认${take}`)
  await staff.see(`“已完成”状态的${noun}`)

  await member.page.reload()
  await member.see('已完成')
})

// Each row holds the button, the page, the request to fail and the refusal for an order that is
// already cancelled. The texts differ because visits and orders word that refusal differently.
test.for([
  [
    '取消预约',
    'verification/confirmArrivedStore?appointOrderId=47000701',
    'PUT /mall/halden/store-appoint/storeCancel',
    '无法取消  “已取消”状态的预约单',
  ],
  [
    '取消订单',
    'scancodeVerification/takeFood?orderId=48000002',
    'POST /mall/halden-store/order/v2/store/iterat/cancel',
    '订单已取消，无法取消',
  ],
] as const)(
  '%s at the desk needs a reason, tells of a refusal, and leads to the next code',
  async ([cancel, page, call, again]) => {
    const staff = await openApp({ ...atDesk('staff'), path: `${CLOUD}/${page}` })
    await staff.tap(cancel)
    await staff.tap('确定')
    await staff.see('请输入取消原因')
    await staff.type('输入取消原因', '设备检修')
    // Failing once is enough: the reason stays in the field, and the next tap on 确定 goes through
    // without typing it again.
    await staff.fail(call, { body: { code: 1, msg: '系统繁忙' }, times: 1 })
    await staff.tap('确定')
    await staff.see('系统繁忙')
    await staff.tap('确定')
    await staff.see('手动输入')
    // The page is opened anew on the cancelled order, where the button is still offered and the
    // refusal must come after it.
    await staff.page.goto(new URL(`${CLOUD}/${page}`, staff.page.url()).href)
    await staff.see('已取消')
    await staff.tap(cancel)
    await staff.type('输入取消原因', '客户改期')
    await staff.tap('确定')
    await staff.see(again)
  },
)

test('uses that a colleague took meanwhile are not taken again: as many stay chosen as are left', async () => {
  const path = `${CLOUD}/verification/cardVerification?cardId=651302&userId=140001301`
  async function chooseFive(phone: App) {
    // The page opens with one use chosen, so the loop starts at 1 and taps four times to reach
    // five.
    for (let uses = 1; uses < 5; uses++) await row(phone, '微压氧舱').getByLabel('增加').tap()
    await phone.tap('去核销')
    await phone.see('客户信息')
  }
  const staff = await openApp({ user: 'staff', path })
  await chooseFive(staff)
  const clerk = await staff.another({ user: 'clerk', path })
  await chooseFive(clerk)
  await clerk.tap('确认核销')
  await clerk.see('核销记录如下')
  await clerk.page.goto(new URL(path, clerk.page.url()).href)
  // Nothing is added this time, so one use goes. With the five before, six are taken and four of
  // the ten are left, one fewer than the five the other phone still has chosen.
  await clerk.tap('去核销')
  await clerk.tap('确认核销')
  await clerk.see('核销记录如下')

  await staff.tap('确认核销')
  await staff.see('仅剩4次')
  await staff.tap('去调整')
  await staff.see('已约6 | 剩余次数4')
  await staff.see('已选4次')
})

test.for([
  ['cardVerification?cardId=651302', '微压氧舱', '已约1 | 剩余次数9'],
  ['codeVerification?storeId=3001', '石墨烯温养房', '已约1 | 剩余无限次'],
] as const)(
  'a visit that a colleague has just written off is not written off again unasked: %s',
  async ([page, service, counts]) => {
    const opening = { user: 'staff', path: `${CLOUD}/verification/${page}&userId=140001301` }
    const staff = await openApp(opening)
    const clerk = await staff.another({ ...opening, user: 'clerk' })
    for (const phone of [staff, clerk]) {
      // check leaves a ticked box ticked, where a tap would clear it; the first of the two pages
      // opens with its use already chosen.
      await row(phone, service).getByRole('checkbox').check()
      await phone.tap('去核销')
      await phone.see('客户信息')
    }
    await clerk.tap('确认核销')
    await clerk.see('核销记录如下')
    await staff.tap('确认核销')
    // The bar in the counts would mean "or" in a pattern, and then half of the text would be
    // enough to match, so it is escaped.
    await staff.see(new RegExp(`^${service}.*：${counts.replace('|', '\\|')}$`))
    await staff.tap('返回查看')
    await row(staff, service).getByText(counts).waitFor()
    expect(await entries(staff)).toHaveLength(1)
  },
)

test('whoever works in no store is told so, and nothing is asked in a store’s name', async () => {
  const member = await openApp({
    user: 'member',
    path: `${CLOUD}/verification/codeVerification?userId=140001301&storeId=3001`,
  })
  await member.see('您非门店人员')
  // The empty list covers the whole path of card orders, lookups included, although the address
  // names a store and a customer.
  expect(await member.requests('/mall/halden/card-order')).toEqual([])
})

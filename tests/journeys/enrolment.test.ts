/*
 * Follows a new customer of store 3001 from the poster link or the staff's search to a booked
 * trial, and on to the price the staff may change. typeCode() and book() hold the steps that
 * several tests share. What one person does is checked from the other side: the guest's enrolment
 * in the staff's records, the guest's booking in the staff's list.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const MANAGE = '/pages/stemCellsCloud/storeManage'
const trial = (app: App, name: string) => app.screen.getByRole('article', { name })

/**
 * The notice must show first, because the back end is asked for the code that was just sent to
 * this number.
 */
async function typeCode(app: App, mobile: string) {
  await app.see('验证码发送成功')
  await app.type('验证码', (await app.backEnd(`sms?mobile=${mobile}`)).code)
}
async function book(app: App) {
  await app.tap('后天')
  await app.tap('10:00')
  await app.tap('下一步')
  await app.see('提交预约')
  await app.settled()
  // The name is typed only once the page has settled, and it is the name the records are later
  // searched for.
  await app.type(/预约人/, '周小雨')
  await app.tap('提交预约')
}

const ENROL = `${MANAGE}/newCustomerEnroll?refereeId=600010009&storeId=3001`

test("the store's poster leads to its enrolment, and can be saved", async () => {
  const staff = await openApp({ user: 'staff', path: `${MANAGE}/promotion` })
  // The wait for the download starts together with the tap; begun afterwards, it could miss the
  // event.
  for (const way of ['保存海报', '保存二维码']) await Promise.all([staff.page.waitForEvent('download'), staff.tap(way)])
  await staff.see('保存成功')
  await staff.tap('分享链接')
  await staff.see('复制成功')
  // Opens the link the page really copied, so the store id in the request below has travelled
  // through the clipboard.
  await staff.page.goto(await staff.page.evaluate(() => navigator.clipboard.readText()))
  await staff.see('登记说明')
  expect(await staff.requests('/mall/halden/new-customer/store')).toContainEqual(
    expect.objectContaining({ query: { storeId: '3001' } }),
  )
})

test('from the enrolment to a booked trial, on a phone where somebody else was logged in', async () => {
  const guest = await openApp({ user: 'member', path: ENROL })
  await guest.tap('知道了')
  await guest.tap('立即登记')
  // An empty number is refused before any code is asked for.
  await guest.see('手机号不能为空')
  await guest.type('手机号', '13900001234')
  await guest.tap('获取验证码')
  await guest.tap('短信验证码')
  await typeCode(guest, '13900001234')
  await guest.tap('立即登记')
  await guest.see('您已登记成功')
  await trial(guest, '石墨烯温养房').getByText('立即体验').tap()
  await book(guest)
  await guest.see('预约成功')

  // The records are read with a staff token in the header, since the phone itself belongs to the
  // customer.
  const { tokens } = await guest.backEnd('login', { user: 'staff' })
  const records = await guest.page.request.get(
    new URL('/api/mall/halden/new-customer/records?storeId=3001&page=1&limit=10', guest.page.url()).href,
    {
      headers: { authorization: `Bearer ${tokens.access_token}` },
    },
  )
  // The phone is the one typed, not the logged-in member's, and 用户1234 ends in its last four
  // digits.
  expect((await records.json()).data.records).toContainEqual(
    expect.objectContaining({ personName: '周小雨', applyPhone: '13900001234', applyUserName: '用户1234' }),
  )
})

test('staff lower the price of a trial from what the customer owes, and not from the list price', async () => {
  const guest = await openApp({ user: 'fresh', path: `${MANAGE}/customerReg/inviteNewGuests?storeId=3001` })
  await trial(guest, '微压氧舱 60 分钟').getByText('立即体验').tap()
  await book(guest)
  await guest.see('支付方式')

  const staff = await guest.another({ user: 'staff', path: '/pages/stemCellsCloud/bookingManagement' })
  // The booking is picked by what is owed. Typing 1 takes 1 off: 9.9 becomes 8.9.
  await staff.tap(
    staff.screen.getByRole('article').filter({ hasText: '需付：¥9.9' }).getByRole('button', { name: '改价' }),
  )
  await staff.type('输入金额', '1')
  await staff.type('输入改价原因', '新客')
  await staff.tap('确认')
  await staff.see('需付：¥8.9')
})

test('the staff enrol whom they have found, and register whom they have not', async () => {
  const app = await openApp({ user: 'staff', path: `${MANAGE}/storeEnroll?storeId=3001` })
  const search = async (text: string) => {
    await app.type('请输入顾客的ID号或手机号', text)
    await app.tap('搜索')
  }
  await search('140001504')
  await app.see('查看顾客')
  // Changing the text must drop the customer found before, or the staff could enrol somebody they
  // no longer look for.
  await app.type('请输入顾客的ID号或手机号', '140001511')
  await app.miss('查看顾客')
  await app.tap('搜索')
  await app.see('137****1511')

  // One refused call must show an error and no success; the second tap then goes through.
  await app.fail('POST /mall/halden/new-customer/enroll', { status: 500, times: 1 })
  await app.tap('登记为本店顾客，发起体验')
  await app.see('服务器开小差了')
  await app.miss('顾客登记成功')
  await app.tap('登记为本店顾客，发起体验')
  await app.see('顾客登记成功')
  // The number was masked as 137****1511 until the enrolment, and is shown in full after it.
  await app.see('13700001511')

  await app.back()
  await app.see('发起新客体验')
  await search('13900005678')
  await app.tap('获取验证码')
  await typeCode(app, '13900005678')
  // Only the answer gets lost.
  await app.fail('POST /mall/halden/new-customer/submit', { status: 502, late: true, times: 1 })
  // A single tap has to end in success although its answer is a 502, as the server has already
  // registered the customer.
  await app.tap('注册并登记为本店顾客，发起体验')
  await app.see('顾客登记成功')
  await trial(app, '石墨烯温养房').getByText('立即体验').tap()
  await book(app)
  await app.see('预约成功')
})

import { test } from 'vitest'
import { openApp, type App } from './phone'

const MANAGE = '/pages/stemCellsCloud/storeManage'
const trial = (app: App, name: string) => app.screen.getByRole('article', { name })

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
  await app.type(/预约人/, '周小雨')
  await app.tap('提交预约')
}

test("from the store's poster to a booked trial, on a phone where somebody else was logged in", async () => {
  const staff = await openApp({ user: 'staff', path: `${MANAGE}/promotion` })
  await staff.tap('分享链接')
  await staff.see('复制成功')
  const link = new URL(await staff.page.evaluate(() => navigator.clipboard.readText()))

  const guest = await staff.another({ user: 'member', path: link.pathname + link.search })
  await guest.tap('知道了')
  await guest.tap('立即登记')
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

  await staff.page.goto(new URL(`${MANAGE}/newCustomerPolymerize`, staff.page.url()).href)
  await staff.tap('体验记录')
  await staff.see('预约人：周小雨')
  await staff.see('13900001234')
}, 120_000)

test('the staff enrol whom they have found, and register whom they have not', async () => {
  const app = await openApp({ user: 'staff', path: `${MANAGE}/storeEnroll?storeId=3001` })
  const search = async (text: string) => {
    await app.type('请输入顾客的ID号或手机号', text)
    await app.tap('搜索')
  }
  await search('140001504')
  await app.see('查看顾客')
  await app.type('请输入顾客的ID号或手机号', '140001511')
  await app.miss('查看顾客')
  await app.tap('搜索')
  await app.see('137****1511')

  await app.fail('POST /mall/halden/new-customer/enroll', { status: 500, times: 1 })
  await app.tap('登记为本店顾客，发起体验')
  await app.see('服务器开小差了')
  await app.miss('顾客登记成功')
  await app.tap('登记为本店顾客，发起体验')
  await app.see('顾客登记成功')
  await app.see('13700001511')

  await app.page.goBack()
  await app.see('发起新客体验')
  await search('13900005678')
  await app.tap('获取验证码')
  await typeCode(app, '13900005678')
  await app.tap('注册并登记为本店顾客，发起体验')
  await app.see('顾客登记成功')
  await trial(app, '石墨烯温养房').getByText('立即体验').tap()
  await book(app)
  await app.see('预约成功')
})

// What a thumb reaches on a small screen.
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('the terms beside a tick open, and tick nothing', async () => {
  const app = await openApp({ path: '/pages/register/register' })
  const tick = app.screen.getByRole('checkbox')
  await app.tap('《隐私政策》')
  await expect.poll(() => new URL(app.page.url()).pathname).toBe('/pages/protocol/privacy/privacy')
  await app.back()
  await app.see('提交注册')
  expect(await tick.getAttribute('aria-checked')).toBe('false')
})

test('a tap beside a small button is meant for it, and one on its neighbour for the neighbour', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/myTeam/myTeamInfo?userId=140000603' })
  await app.see('手机号 13700000603')
  const copied = () => app.page.evaluate(() => navigator.clipboard.readText())
  const box = async (line: string) => (await app.screen.getByText(line).getByRole('button').boundingBox())!
  const [id, phone] = [await box('ID 140000603'), await box('手机号 13700000603')]
  // Both buttons were measured before the taps. The first tap hits the middle of the phone's
  // button and puts another text into the clipboard, so the second result can't be left over from
  // before.
  await app.page.touchscreen.tap(phone.x + phone.width / 2, phone.y + phone.height / 2)
  await expect.poll(copied).toBe('13700000603')
  // Six pixels above the button's own box, and still meant for it.
  await app.page.touchscreen.tap(id.x + id.width / 2, id.y - 6)
  await expect.poll(copied).toBe('140000603')
})

test('an order that staff placed can be read to its end', async () => {
  const path = '/pages/stemCellsCloud/storeValetOrderList/storeOrdersDetails?id=920'
  const app = await openApp({ user: 'staff', path, context: { viewport: { width: 320, height: 480 } } })
  await app.see('消费明细')
  const last = app.screen.getByText('订单编号')
  // Far beyond the end of the content; the browser stops at the last possible position. The row
  // must then lie above 400, well inside the 480 pixels of the screen.
  await last.evaluate((row) => row.closest('.scroll')!.scrollTo(0, 1e5))
  await expect.poll(async () => (await last.boundingBox())!.y).toBeLessThan(400)
})

test('with letters twice as big, the last state of a list is in view once it is chosen, and after a reload', async () => {
  const context = { viewport: { width: 210, height: 455 } }
  const app = await openApp({ user: 'member', path: '/pages/stemCells/physical/physicalOrderList', context })
  const last = app.screen.getByRole('tab', { name: '已体检' })
  const end = async () => last.evaluate((tab) => Math.round(tab.getBoundingClientRect().right))
  // Before the choice the tab has to stick out of the 210 pixels, or the checks below would prove
  // nothing.
  expect(await end()).toBeGreaterThan(210)
  await app.tap(last)
  await expect.poll(end).toBeLessThanOrEqual(210)
  await app.comeBack()
  await expect.poll(end).toBeLessThanOrEqual(210)
})

test('a hint over the search leaves by itself', async () => {
  const app = await openApp({ user: 'member', path: '/pages/systemMessage/index' })
  // It must have been seen first; its absence alone would also hold on a page that never showed
  // it.
  await app.see('开启APP消息提醒')
  await app.miss('开启APP消息提醒')
})

test('a tap on the field closes the emoji panel, and opens nothing that comes to lie below the finger', async () => {
  const app = await openApp({ user: 'member', path: '/pages/pages_circle/myCircle/chatWindow?chatGroupId=100012' })
  await app.see('阅后即焚，点击查看')
  await app.tap('表情')
  await app.tap('😀')
  await app.settled()
  // As the panel closes, the page moves under the finger. The unopened message may come to lie
  // there, and its label must still ask for a tap afterwards.
  await app.tap(app.page.getByPlaceholder('说点什么…'))
  await app.settled()
  await app.see('阅后即焚，点击查看')
  await app.miss('😀')
})

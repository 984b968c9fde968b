import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const PAGE = '/pages/test/layers'
const focus = ({ page }: App) => page.evaluate(() => document.activeElement?.textContent?.trim())
const pressBack = ({ page }: App) => page.evaluate(() => history.back())

test('the back key closes what lies on the page on top, and nothing of the page below', async () => {
  const app = await openApp({ path: '/pages/test/page?id=1' })
  await app.page.evaluate((url) => window.nav.push(url), PAGE)
  await app.tap('popUp')
  await app.see('点暗处关闭')
  await app.page.evaluate(() => window.nav.push('/pages/test/page?id=2'))
  await app.see('第2页')
  await app.miss(/点暗处关闭/)
  await pressBack(app)
  await app.see('点暗处关闭')
  await pressBack(app)
  await app.miss(/点暗处关闭/)
  await app.see('一个问题')
  await pressBack(app)
  await app.see('第1页')
})

test('by keyboard: the focus goes into the dialog, stays there and comes back', async () => {
  const app = await openApp({ path: PAGE })
  await app.tap('一个问题')
  await app.see('确定要删除这个地址吗？')
  const passed = []
  for (const key of ['Tab', 'Tab', 'Tab', 'Shift+Tab']) {
    await app.page.keyboard.press(key)
    passed.push(await focus(app))
  }
  expect(passed).toEqual(['取消', '删除', '取消', '删除'])
  await app.page.keyboard.press('Escape')
  await app.miss('确定要删除这个地址吗？')
  expect(await focus(app)).toBe('一个问题')
})

test('rules can be accepted once they have been read to their end', async () => {
  const app = await openApp({ path: PAGE })
  await app.tap('confirmRead')
  await app.tap('已知晓，并确认要修改推荐人')
  await app.see('请先滑动查看完修改须知')
  await app.screen.getByText('1. 请在预约时间').evaluate((text) => {
    text.parentElement!.scrollTop = 1e5
  })
  await app.tap('已知晓，并确认要修改推荐人')
  await app.miss('请认真阅读以下规则')
})

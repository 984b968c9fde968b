import { expect, test } from 'vitest'
import { needs } from './browser'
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
  await app.focused()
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

test('the second half of a double tap reaches neither the sheet that opens nor the page below a dialog', async () => {
  const CIRCLE = '/pages/pages_circle/circleManagement'
  async function tapTwice({ page, screen }: App, name: string) {
    const button = screen.getByRole('button', { name, exact: true })
    const { x, y, width, height } = (await button.boundingBox())!
    await button.tap()
    await page.touchscreen.tap(x + width / 2, y + height / 2)
  }
  const owner = await openApp({ path: `${CIRCLE}/addGag?id=100012`, user: 'agent' })
  await owner.tap('林晓月')
  await tapTwice(owner, '确认')
  await owner.tap('5分钟')
  await expect.poll(async () => (await owner.requests('/chat')).some(({ method }) => method !== 'GET')).toBe(true)

  const member = await owner.another({ path: `${CIRCLE}/setting?chatGroupId=100351`, user: 'member' })
  await member.tap('退出圈子')
  await member.see('确认要退出圈子吗？')
  await tapTwice(member, '确认')
  await member.see('已加入')
  await member.miss('快速查找聊天内容')
})

test('a sheet can be tapped as soon as it stands, and no tap beside it closes it on its way', async () => {
  await needs('moving pages')
  const app = await openApp({ path: PAGE })
  await app.settled()
  const { x, y } = (await app.screen.getByRole('button', { name: 'popUp', exact: true }).boundingBox())!
  const reached = await app.page.evaluate(
    async ([x, y]) => {
      const tap = (at: Element) => at.dispatchEvent(new MouseEvent('click', { bubbles: true }))
      const frame = () => new Promise(requestAnimationFrame)
      tap(document.elementFromPoint(x!, y!)!)
      while (!document.querySelector('.layer > .box')?.getAnimations().length) await frame()
      const box = document.querySelector('.layer > .box')!
      tap(box.parentElement!)
      // On a busy machine it may stand already, or do so before this is asked.
      const slide = box.getAnimations().find((one) => (one as CSSAnimation).animationName === 'layer-box')
      await slide?.finished.catch(() => {})
      for (let i = 0; i < 3; i++) await frame()
      const { left, top, width, height } = box.getBoundingClientRect()
      return box.contains(document.elementFromPoint(left + width / 2, top + height / 2))
    },
    [x + 5, y + 5],
  )
  expect(reached).toBe(true)
})

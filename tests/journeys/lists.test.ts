import { expect, test } from 'vitest'
import { openApp } from './phone'

test('an endless list opens at its end, follows new rows there, and grows upwards without a jump', async () => {
  const app = await openApp({ path: '/pages/ui/ui' })
  await app.tap('EndlessList')
  const box = app.screen.locator('.windowed-list')
  const below = async (text: string) => {
    const [row, frame] = await Promise.all([box.getByText(text).boundingBox(), box.boundingBox()])
    return Math.round(frame!.y + frame!.height - row!.y - row!.height)
  }
  await expect.poll(() => below('第 10000 条')).toBeCloseTo(0, -0.5)
  expect(await box.locator('p').count()).toBeLessThan(40)
  await app.tap('增加一条')
  await expect.poll(() => below('第 10001 条')).toBeCloseTo(0, -0.5)

  await expect
    .poll(async () => {
      await box.evaluate((el) => el.scrollTo(0, 0))
      return box.getByText('第 5001 条').isVisible()
    })
    .toBe(true)
  await app.settled()
  const before = await below('第 5002 条')
  await app.tap('增加 50 条更早的')
  await app.see('第 5000 条')
  await app.tap('增加一条')
  await expect.poll(() => below('第 5002 条')).toBeCloseTo(before, -0.5)
})

test.each([
  [320, 568, 2],
  [360, 740, 3],
  [430, 932, 3],
])('20 more orders are listed to the last one on a phone of %i × %i', async (width, height, deviceScaleFactor) => {
  const app = await openApp({
    path: '/pages/order/myOrder?source=order',
    user: 'member',
    context: { viewport: { width, height }, deviceScaleFactor },
  })
  await app.backEnd('orders', { count: 20 })
  await app.page.reload()
  const list = app.screen.locator('.paged-list').first()
  await expect
    .poll(async () => {
      await list.evaluate((el) => el.closest('.scroll')!.scrollBy(0, 1e5))
      return list.getByText('已经到底啦').isVisible()
    })
    .toBe(true)
  const asked = await app.requests('/mall/order/newPage')
  expect(new Set(asked.map(({ query }) => query.page).filter(Boolean))).toEqual(new Set(['1', '2', '3', '4']))

  // The way back to the top lies over the orders' buttons: it shows only while somebody scrolls up.
  const scroller = app.screen.locator('.scroll')
  const toTop = app.screen.getByRole('button', { name: '回到顶部' })
  expect(await toTop.isVisible()).toBe(false)
  await scroller.evaluate((el) => el.scrollBy(0, -120))
  await toTop.tap()
  await expect.poll(() => scroller.evaluate((el) => el.scrollTop)).toBe(0)
})

test.each([
  ['/pages/tabBar/search/index', '茶'],
  ['/pages/score/search/search', '茶'],
  ['/pages/organicEncyclopedia/search', '米'],
  ['/pages/check/revenueSearch', '13800000001'],
  ['/pages/teamCustomer/memberSearch?brandId=10001&type=1', '林晓月'],
])('what was found at %s is there again after a reload', async (path, word) => {
  const app = await openApp({ user: 'agent', path })
  const field = app.screen.getByRole('searchbox')
  await field.fill(word)
  await field.press('Enter')
  await app.settled()
  const found = await app.screen.first().innerText()
  await app.comeBack()
  expect(await field.inputValue()).toBe(word)
  expect(await app.screen.first().innerText()).toBe(found)
})

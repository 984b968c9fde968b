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
  await app.tap('新的一条')
  await expect.poll(() => below('第 10001 条')).toBeCloseTo(0, -0.5)

  await expect
    .poll(async () => {
      await box.evaluate((el) => el.scrollTo(0, 0))
      return box.getByText('第 5001 条').isVisible()
    })
    .toBe(true)
  await app.settled()
  const before = await below('第 5002 条')
  await app.tap('更早的 50 条')
  await app.see('第 5000 条')
  await app.tap('新的一条')
  await expect.poll(() => below('第 5002 条')).toBeCloseTo(before, -0.5)
})

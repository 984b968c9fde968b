import type { App } from './phone'

/** Fills in a booking at a clinic: the rules are read, a scheme, a clinic and a time chosen. */
export async function fillInRoster(app: App) {
  await app.screen.locator('.yes:not(.idle)').tap()
  await app.tap('基础方案 (¥680)')
  await app.tap('预约门诊')
  await app.screen.getByRole('radio').first().tap()
  await app.tap('服务时间')
  await app.tap('09:00-10:30')
  await app.tap('选好了')
}

import { expect, test } from 'vitest'
import { openApp } from './phone'

test('the app opens without a network, as an installed one does', { timeout: 60_000 }, async () => {
  const app = await openApp({ context: { serviceWorkers: 'allow' } })
  await app.page.evaluate(() => navigator.serviceWorker.ready)
  await app.page.context().setOffline(true)
  // To a page that doesn't come from the network the played phone says that it has one.
  await app.page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { value: false }))
  await app.page.reload()
  await app.see('无法连接到网络，请检查网络设置')
  await app.tap('商城')
  await app.see('网络开小差了~')
  await app.tap('我的')
  await app.see('未登录')
})

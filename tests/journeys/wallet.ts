import type { App } from './phone'

/** The money goes while the wallet is open, and the phone throws the app's page away meanwhile: it never hears of it. */
export async function payUnseen(app: App, button: string) {
  await app.page.evaluate(() => {
    const send = fetch
    window.fetch = async (...call) => {
      const reply = await send(...call)
      return String(call[0]).endsWith('/dev/pay') ? new Promise(() => {}) : reply
    }
  })
  await Promise.all([app.page.waitForResponse('**/dev/pay'), app.tap(button)])
  await app.comeBack()
}

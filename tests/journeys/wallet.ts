import type { App } from './phone'

/** The money goes while the wallet is open, and the phone throws the app's page away meanwhile: it never hears of it. */
export async function payUnseen(app: App, button: string) {
  const deafen = () => {
    const send = fetch
    window.fetch = async (...call) => {
      const reply = await send(...call)
      return String(call[0]).endsWith('/dev/pay') ? new Promise(() => {}) : reply
    }
  }
  await app.page.evaluate(deafen)
  // WeChat leads away and back before its wallet opens.
  await app.page.addInitScript(deafen)
  await Promise.all([app.page.waitForResponse('**/dev/pay'), app.tap(button)])
  await app.comeBack()
}

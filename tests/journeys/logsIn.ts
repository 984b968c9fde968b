import type { App } from './phone'

/** By the password, on the login page. */
export async function logsIn(app: Pick<App, 'tap' | 'type'>, mobile: string) {
  await app.tap('我已阅读并同意')
  await app.tap('密码登录')
  await app.type('手机号', mobile)
  await app.type(/^密码$/, 'shop123456')
  await app.tap('登录')
}

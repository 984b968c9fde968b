/*
 * Asks in a dialog and starts the login only on confirmation, without awaiting it.
 */
import { msg } from '@/common/msg'
import { fastLogin } from '@/session/login'

export async function askLogin(content = '您还未登录，请先登录!') {
  if ((await msg.showModal({ title: '提示', content, confirmText: '去登录' })).confirm) void fastLogin()
}

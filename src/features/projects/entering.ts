import { msg } from '@/common/msg'
import { fastLogin } from '@/session/login'
import { hasLogin } from '@/session/user'

/** Does it for who is logged in, and offers a guest the login. */
export async function withLogin(content: string, action: () => unknown) {
  if (hasLogin.value) await action()
  else if ((await msg.showModal({ content, confirmText: '去登录' })).confirm) void fastLogin()
}

import { loginModel } from '@/session/login'
import { hasLogin } from '@/session/user'

/** Does it for who is logged in, and offers a guest the login. */
export async function withLogin(content: string, action: () => unknown) {
  await (hasLogin.value ? action() : loginModel('', { content }))
}

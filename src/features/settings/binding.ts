// The accounts at other providers that open this one.
import { changeBind, delBind } from '@/api/login'
import { msg, whileLoading } from '@/common/msg'
import { actAsSeen } from '@/kit/edit/saveChanges'
import { signInProviders, signInWith, type SignInProvider } from '@/platform/signin'
import { loadUser } from '@/session/login'
import { setUserInfo, userInfo } from '@/session/user'

export const bindings = {
  weixin: { name: '微信', picture: 'bindWx', origin: 1, openId: 'wxOpenId', nickname: 'wxOpenName' },
  qq: { name: 'QQ', picture: 'bindQQ', origin: 2, openId: 'qqOpenId', nickname: 'qqOpenName' },
  apple: { name: 'Apple', picture: 'apple', origin: 3, openId: 'appleOpenId', nickname: 'appleOpenName' },
} as const satisfies Record<SignInProvider, object>

/** The provider's account that opens this one, as far as it's known here; empty where there is none. */
export function boundTo(provider: SignInProvider) {
  const { openId, nickname } = bindings[provider]
  return { openId: userInfo.value[openId] || '', nickname: userInfo.value[nickname] || '' }
}
type Bound = ReturnType<typeof boundTo>

/**
 * Puts another account in the place of the one that the user has `seen` there, or none. Whoever shares the login may have
 * tied his own since: that goes only on purpose. False: the user let it be.
 */
async function replace(
  provider: SignInProvider,
  { seen, next, waiting, write }: { seen: Bound; next: Bound; waiting: string; write: () => Promise<unknown> },
) {
  const { name, openId, nickname } = bindings[provider]
  const isDone = await actAsSeen(seen, {
    async read() {
      await loadUser()
      const now = boundTo(provider)
      return ['', seen.openId, next.openId].includes(now.openId) ? seen : now
    },
    write: () => whileLoading(write, waiting),
    names: { nickname: `${name}：` },
  })
  if (isDone) await setUserInfo({ ...userInfo.value, [openId]: next.openId, [nickname]: next.nickname })
  return isDone
}

/** Ties the provider's account that the user signs in with to his own; false when he changes his mind. */
export async function bind(provider: SignInProvider, seen: Bound) {
  const { name, origin } = bindings[provider]
  if (!signInProviders().includes(provider)) {
    msg.toast(`这里暂不支持${name}登录`)
    return false
  }
  const user = await signInWith(provider)
  if (!user) return false
  const { openId, unionId, nickname, avatar } = user
  return replace(provider, {
    seen,
    next: { openId, nickname },
    waiting: seen.openId ? '换绑中...' : '绑定中...',
    write: () => changeBind({ openId, origin, pic: avatar, nikeName: nickname, ...(!seen.openId && { unionId }) }),
  })
}

export const unbind = (provider: SignInProvider, seen: Bound) =>
  replace(provider, {
    seen,
    next: { openId: '', nickname: '' },
    waiting: '解绑中...',
    write: () => delBind({ origin: bindings[provider].origin, openId: boundTo(provider).openId || seen.openId }),
  })

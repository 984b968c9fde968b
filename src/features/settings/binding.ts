// The accounts at other providers that open this one.
import { changeBind } from '@/api/login'
import { msg } from '@/common/msg'
import { signInProviders, signInWith, type SignInProvider } from '@/platform/signin'
import { setUserInfo, userInfo } from '@/session/user'

export const bindings = {
  weixin: { name: '微信', picture: 'bindWx', origin: 1, openId: 'wxOpenId', nickname: 'wxOpenName' },
  qq: { name: 'QQ', picture: 'bindQQ', origin: 2, openId: 'qqOpenId', nickname: 'qqOpenName' },
  apple: { name: 'Apple', picture: 'apple', origin: 3, openId: 'appleOpenId', nickname: 'appleOpenName' },
} as const satisfies Record<SignInProvider, object>

/** Ties the provider's account that the user signs in with to his own; false when he changes his mind. */
export async function bind(provider: SignInProvider, waiting: string, withUnion?: boolean) {
  const { name, origin, openId, nickname } = bindings[provider]
  if (!signInProviders().includes(provider)) {
    msg.toast(`这里暂不支持${name}登录`)
    return false
  }
  const user = await signInWith(provider)
  if (!user) return false
  msg.dataLoading(waiting)
  try {
    await changeBind({
      openId: user.openId,
      origin,
      pic: user.avatar,
      nikeName: user.nickname,
      ...(withUnion && { unionId: user.unionId }),
    })
  } finally {
    msg.hideLoading()
  }
  await setUserInfo({ ...userInfo.value, [openId]: user.openId, [nickname]: user.nickname })
  return true
}

import { choose } from './choose'

export type SignInProvider = 'weixin' | 'qq' | 'apple'
interface ProviderUser {
  openId: string
  unionId: string
  nickname: string
  avatar: string
}

const NAMES: Record<SignInProvider, string> = { weixin: '微信', qq: 'QQ', apple: 'Apple' }

/** Whose accounts one can log in with here. The local back end has stand-ins for all of them. */
export const signInProviders = () => (__LOCAL__ ? (Object.keys(NAMES) as SignInProvider[]) : [])

/** The user as the provider knows him; undefined when he refuses or the provider isn't there. */
export async function signInWith(provider: SignInProvider): Promise<ProviderUser | undefined> {
  if (!__LOCAL__) return
  const name = NAMES[provider]
  const agreed = await choose(['同意'], { title: `${name}登录`, note: `允许使用你的${name}昵称和头像` })
  if (agreed === undefined) return
  return {
    openId: `local-${provider}`,
    unionId: `local-union-${provider}`,
    nickname: `${name}用户`,
    avatar: '/static/images/shop/people/01.png',
  }
}

/**
 * The mobile operator's word for the phone's own number; "closed" when the user leaves its page. Only an installed
 * app can ask for it, so here there is never an answer.
 */
export const oneTapLogin = async (): Promise<{ phone: string } | 'closed' | undefined> => undefined

import { bareEndpoint, endpoint, type Id } from '@/common/endpoint'
import { storeChain } from '@/common/project'
import { asOwnWork } from '@/platform/work'
import type { CodeCheck, CodeType, TokenReply } from './tokens'

export type OpenIdOrigin = 0 | 1 | 2 | 3
/** What a provider told about the user who logs in with it. */
export interface OpenIdLogin {
  grant_type: 'open_id'
  /** Whose account: 0 phone, 1 WeChat, 2 QQ, 3 Apple. */
  origin: OpenIdOrigin
  openId: string
  pic: string
  nikeName: string
}

export interface CodeRequest {
  mobile: string
  type: CodeType
  countryCode: string
  /** 1: by a call. */
  isVoiceCode?: 0 | 1
}
/** A proven number that has no account yet, with the provider's login that brought it here, if one did. */
export interface Newcomer extends Partial<OpenIdLogin> {
  mobile: string
  phone?: string
  code?: string
  countryCode: string
  /** The phone says that the operator vouched for the number, and sends no code. That proves nothing: refuse it. */
  fastLogin?: boolean
}
export interface Registration extends Newcomer {
  refereeId: Id
  /** The newcomers' promotion whose link he has opened, 0: none. */
  promotionId: Id
  reRefereeId: Id
}

/** The user who invites, as everybody may see them. */
export interface Inviter {
  id: Id
  nickName: string
  /** Only with `privacyType` "1". */
  realName: string
  /** Masked. */
  phone: string
  avatar: string
  privacyType: '0' | '1'
}

/** A customer whom an agent has just registered. */
export interface RegisteredCustomer {
  phone: string
  userId: Id
  nickName: string
  userName: string
  /** 1: the customer had no account, and has one now. */
  agentJoinType: number
  proxyOrderButton: number
  /** Brands in which the agent can order for the customer. */
  brandsList: { id: Id; brandsName: string; brandsLogo: string }[]
}

/** The cipher comes with the first login, not with every start of the app. */
const encipher = async (text: string) => (await asOwnWork(import('@/common/cipher'))).encipher(text)

/**
 * With `grant_type` open_id: logs in whom a provider names (`origin` 1 WeChat, 2 QQ, 3 Apple), or the phone's operator (0).
 *
 * `sign` proves nothing, since its key stands in the app: refuse each such login until the provider itself has told your server
 * who it is. Then refuse one without an account with 401 and 用户不存在: the app leads on to a registration. From the operator
 * `openId` is a phone number.
 */
export const openIdToken = bareEndpoint<{ origin: OpenIdOrigin; openId: string; sign: string }, TokenReply>(
  'POST /auth/oauth/token?grant_type=open_id&origin&openId&sign',
  { auth: 'basic' },
)
export const wxLoginApi = async ({ openId, origin }: { openId: string; origin: OpenIdOrigin }) =>
  openIdToken({ origin, openId, sign: await encipher(`grant_type=open_id&origin=${origin}&openId=${openId}`) })
/** Logs in a phone number that the operator vouches for. */
export const fastLoginApi = ({ openId }: { openId: string }) => wxLoginApi({ openId, origin: 0 })
/**
 * With `grant_type` refresh_token: renews a login by the form's `refresh_token`. Any refusal ends it. The answer may get lost, and
 * other calls are on their way: let both former tokens hold until a minute after the new one was first used.
 */
export const freshToken = bareEndpoint<
  { sign: string; grant_type: 'refresh_token'; refresh_token: string; scope: 'server' },
  TokenReply
>('POST /auth/oauth/token?grant_type=refresh_token&origin=123456&openId=123456&sign', {
  auth: 'basic',
  form: true,
  quiet: true,
})
export const refreshToken = async ({ refresh_token }: { refresh_token: string }) =>
  freshToken({
    sign: await encipher('grant_type=refresh_token&origin=123456&openId=123456'),
    grant_type: 'refresh_token',
    refresh_token,
    scope: 'server',
  })

/** Sends a code of six digits. Where a call tells it, answers the number that will ring. */
export const getValidateCode = endpoint<CodeRequest, string>(
  `GET /mobile/code?mobile&type&countryCode${storeChain ? '&appType=1' : ''}`,
)
/** Sends a code of six digits. Where a call tells it, answers the number that will ring. */
export const getValidateCode2 = endpoint<CodeRequest & { sourceType: number }, string>(
  `GET /mobile/code/v2?mobile&type&countryCode${storeChain ? '&appType=1' : ''}`,
)
export const signedCode = endpoint<CodeRequest & { timeStr: number; sourceType: 1; sourceCode: string }, string>(
  'GET /mobile/code/v2',
)
export const mobileCode = getValidateCode
/** The app's own way to ask for a code: signed, so that nobody else makes the server send messages. */
export async function appGetValidateCode({ mobile, type, countryCode, isVoiceCode = 0 }: CodeRequest) {
  const timeStr = Date.now()
  const sourceCode = await encipher(
    `mobile=${mobile}&type=${type}&countryCode=${countryCode}&isVoiceCode=${isVoiceCode}&sourceType=1&timeStr=${timeStr}`,
  )
  return signedCode({ mobile, type, countryCode, isVoiceCode, timeStr, sourceType: 1, sourceCode })
}
/** For a number that has an account the app knows a way on: refuse it with 该手机号已存在, as `fixPhone` does. */
export const getNewPhoneCode = endpoint<{ mobile: string; type: 'phone'; countryCode: string }, boolean>(
  'GET /user/v2/mobile/checkNewMobile/code',
  { quiet: true },
)
export const getReplaceValidateCode = endpoint<CodeRequest, void>('GET /user/v2/mobile/agentRegister/code')

/**
 * Works before anybody is logged in.
 *
 * The call that follows carries no code, as `replaceRegister`, or the same one again, as `user_setLoginPwd`. So this check doesn't use
 * it up; and remember for a while which number the phone, by its `x-flow-id`, has proved.
 */
export const checkMobilCode = endpoint<CodeCheck, void>('GET /check/mobile/code', { auth: 'none' })
export const checkMobileCode = endpoint<CodeCheck, void>('GET /check/mobile/code?mobile&code&type&countryCode', {
  auth: 'basic',
})
export const checkCode = endpoint<CodeCheck, boolean>('GET /user/mobile/:mobile/:countryCode/:code/:type')

interface AccountPhone {
  /** The bare number for country code 86, else country code, "-" and number. */
  accountPhone: string
}
/** 1: the number has an account. */
export const phoneRegister = endpoint<AccountPhone, number>('GET /user/v2/isRegister/:accountPhone')
/** 1: the number has an account. */
export const phoneRegisterAgent = endpoint<AccountPhone, number>('GET /user/v2/isRegister_agent/:accountPhone')
/**
 * Makes an account.
 *
 * The app then logs in with the same `code`, now of the type `login`: it must hold once more. A `msg` that
 * begins with 验证码 leads back to where the code was typed.
 */
export const loginToReferee = endpoint<Registration, void>('POST /user/v2/register-login')
export const register = endpoint<Record<string, unknown>, void>('POST /user/register', { auth: 'none' })
export const saveBirthday = endpoint<{ birthday: string }, void>('PUT /user/v2/updateUserBirthday')

/**
 * Answers 1 when the provider's login now belongs to the phone's account, 0 when the phone has none yet.
 *
 * Neither `openId` nor `fastLogin` proves anything: refuse it, as such a login.
 */
export const phoneToWx = endpoint<
  OpenIdLogin & { mobile: string; code: string; countryCode: string; fastLogin?: true },
  0 | 1
>('POST /user/v2/binding')
export const changeBind = endpoint<Omit<OpenIdLogin, 'grant_type'> & { unionId?: string }, void>(
  'PUT /user/v2/change-binding',
)
export const delBind = endpoint<Pick<OpenIdLogin, 'origin' | 'openId'>, void>('DELETE /user/v2/unBinding')
/**
 * Gives the account another number, which a stolen login mustn't get.
 *
 * So take it only from a phone (`x-flow-id`) that within the last half hour has passed `checkCode` with `type` `phone` for the
 * number that the account has now, whatever old number the address names. Neither a failed try nor `checkCode`, which comes for the new number at the same time, uses up that proof or the code.
 *
 * Whatever its pieces are called, the address holds the old number, as `phone` of `UserVo` has it ("852-61234567"), then the new
 * one's country code, number and code.
 */
export const fixPhone = endpoint<{ oldMobile: string; countryCode: string; mobile: string; code: string }, void>(
  'PUT /user/mobile/:oldMobile*/:countryCode*/:mobile*/:code*',
  { quiet: true },
)

export const inviterId = endpoint<{ id: Id }, Inviter | null>('GET /user/inviter/:id')
export type BrandInviter = Partial<
  Record<'refereeeId' | 'id', Id> & Record<'refereeeNickName' | 'refereeeAvatar' | 'nickName' | 'avatar', string>
>
/** The inviter himself, as the brand knows him, under either name: whoever this answers is credited when the user joins. */
export const inviterIdBrandsid = endpoint<{ id: Id; brandsId: Id }, BrandInviter>('GET /user/inviter/:id/:brandsId')

/** Answers 0 when the user may register customers for the brand, else the reason why not. */
export const replaceCerify = endpoint<{ brandId: Id }, number>('GET /mall/user/agent/join/check_agent_join/:brandId')
/**
 * Registers a customer: only a number that this phone (`x-flow-id`) has just proved, by `checkMobilCode` with `type` `AGENTREGISTER`.
 *
 * Code 2 is a refusal to show in a dialog.
 */
export const replaceRegister = endpoint<{ phone: string; brandsId: Id; countryCode: string }, RegisteredCustomer>(
  'POST /mall/user/agent/join/v2/submit',
  { accept: [2] },
)
export const getBrandAgentExplain = endpoint<{ brandId: Id }, string>('GET /user/agentRegisterExplain/:brandId')

// Logging in by a code or a password, and logging out.
// What each start of the app brings along; the other ways into a login come with their pages.
import { bareEndpoint, endpoint } from '@/common/endpoint'

export interface TokenReply {
  access_token: string
  refresh_token: string
  expires_in: number
}

export type CodeType =
  | 'physicals_user_authentication'
  | 'QUILLO_PROPOSAL_SUBMIT'
  | 'login'
  | 'register'
  | 'login_pwd'
  | 'pay'
  | 'bind_bank'
  | 'phone'
  | 'AGENTREGISTER'
  | 'ACTIVE_HALDEN_CARD'
  | 'LOGIN'
  | 'HALDEN_STORE_NEW_CUSTOMER'
  | 'cooperation'
  | 'SUBMIT_FOUNDER_EMAIL'
  | 'SELECT_FOUNDER_EMAIL'
  | 'halden_appoint_user_authentication'
export interface CodeCheck {
  mobile: string
  code: string
  /**
   * What the code was sent for: it holds for nothing else. But by the one of `register` the newcomer, once registered, also logs in
   * (as `login`) or binds his provider's account.
   */
  type: CodeType
  countryCode: string
}

export const loginByMobile = bareEndpoint<CodeCheck, TokenReply>(
  'POST /auth/mobile/token?mobile&code&type&countryCode',
  { auth: 'basic' },
)
/**
 * `passwd` is the enciphered password.
 *
 * Refuse an unknown number with 401 and 用户不存在: the app offers a login by code.
 */
export const loginByPsw = bareEndpoint<{ mobile: string; countryCode: string; passwd: string }, TokenReply>(
  'POST /auth/mobile/token?mobile&countryCode&passwd',
  { auth: 'basic' },
)
export const loginout = endpoint<void, void>('DELETE /auth/token/logout')

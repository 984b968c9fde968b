import { loginToReferee, phoneRegister, phoneToWx, type Newcomer } from '@/api/login'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { accountPhone } from '@/common/phone'
import { emit, pageValue } from '@/platform/pages'
import { codeLogin, promotionId, reRefereeId } from '@/session/user'
import { autoLogin, loginOrAgain, refreshUser } from './afterLogin'

/** Whom the newcomer names, kept by the login page: a code that proves wrong leads back there. */
export const namedReferee = pageValue<string | undefined>('referee', undefined)

/**
 * From a proven number to a login: the account, the binding of a provider's login that led here, the login itself. What is
 * done isn't done again when a later step fails and the user tries once more. Answers whether somebody is logged in.
 */
export function useRegistration() {
  let registered = ''
  let bound = ''

  return async function register(newcomer: Newcomer, refereeId: Id) {
    const { mobile, code = '', countryCode, openId, fastLogin } = newcomer
    const account = accountPhone(mobile, countryCode)
    msg.dataLoading('登录中')
    try {
      if (registered !== account) {
        const promotion = promotionId.value
        await loginToReferee({
          ...newcomer,
          refereeId,
          promotionId: promotion || 0,
          reRefereeId: promotion ? reRefereeId.value || refereeId : '',
        }).catch(async (failure) => {
          // When only the answer got lost, the account is there; whose it is, the login proves.
          const known = await phoneRegister({ accountPhone: account }).catch(() => undefined)
          if (known?.data !== 1) throw failure
        })
        registered = account
        emit('registered')
      }
      if (openId && bound !== account) {
        await phoneToWx(newcomer as Parameters<typeof phoneToWx>[0])
        bound = account
      }
      return await loginOrAgain(
        openId || fastLogin
          ? autoLogin(account)
          : codeLogin({ mobile, code, type: 'login', countryCode }).then(refreshUser),
      )
    } finally {
      msg.hideLoading()
    }
  }
}

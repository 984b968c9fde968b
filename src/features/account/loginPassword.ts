import { setLoginPwd } from '@/api/user'
import { msg } from '@/common/msg'
import type { Failure } from '@/common/request'
import { nav } from '@/platform/pages'
import { isUnanswered } from '@/session/sendOnce'

/** When only the answer got lost, the password holds already, and its code is used up: the way leads back to a new one. */
export const saveLoginPassword = (sent: Parameters<typeof setLoginPwd>[0]) =>
  setLoginPwd(sent).catch(async (failure: Failure) => {
    if (!isUnanswered(failure)) throw failure
    await msg.notice('没有收到答复，新密码可能已经生效。您可以用新密码登录试试，或重新获取验证码再设置一次。')
    await nav.back()
    throw { ...failure, told: true }
  })

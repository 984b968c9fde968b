import { ref } from 'vue'
import { getValidateCode } from '@/api/login'
import type { CodeType } from '@/api/tokens'
import { splitPhone } from '@/common/phone'
import { bear } from '@/common/request'
import { loadUser } from '@/session/login'
import { userInfo } from '@/session/user'

/** A code on the account's own phone. He may have changed that elsewhere: it's asked anew before a code goes there. */
export function useOwnCode<T extends CodeType>(type: T) {
  const phone = ref(userInfo.value.phone ?? '')
  const whose = () => {
    const { phone: mobile, countryCode } = splitPhone(phone.value)
    return { mobile, countryCode, type }
  }
  async function sendCode() {
    await loadUser().catch(bear)
    phone.value = userInfo.value.phone ?? ''
    return getValidateCode(whose())
  }
  return { /** Where the last code went. */ phone, whose, sendCode }
}

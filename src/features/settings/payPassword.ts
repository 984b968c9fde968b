import { computed } from 'vue'
import { maskPhone, splitPhone } from '@/common/phone'
import { startAgain } from '@/features/account/afterLogin'
import { onLoad } from '@/platform/pages'
import { userInfo } from '@/session/user'

/** What the next pages are handed: without it they begin with the check. */
export const CHECKED = { payPasswordChecked: true }

/** The account, by its phone. Where nobody is known, the settings ask who it is. */
export function maskedAccount() {
  const mobile = computed(() => splitPhone(userInfo.value.phone).phone)
  onLoad(() => (mobile.value ? undefined : startAgain('pages/setting/setting')))
  return computed(() => maskPhone(mobile.value))
}

/** What anybody would try first. */
export function tooSimple(password: string) {
  if (/^(\d)\1{5}$/.test(password)) return '6位密码不能为同一数字'
  return '0123456789'.includes(password) || '9876543210'.includes(password) ? '6位密码不能为连续数字' : ''
}

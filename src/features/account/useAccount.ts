import { computed, shallowRef, type Ref } from 'vue'
import { getConfigs, type ConfigMap } from '@/api/config'
import { phoneRegister } from '@/api/login'
import { msg } from '@/common/msg'
import { accountPhone, olderPhone } from '@/common/phone'
import { on, onShow, pageRef } from '@/platform/pages'
import { getStorage } from '@/platform/smallStorage'
import { rebrandId } from '@/session/user'

/** Whether new numbers are turned away, and whether a puzzle comes before codes: as the server has it at the moment. */
export function useEntrySettings() {
  const settings = shallowRef<ConfigMap>(getStorage<ConfigMap>('allConfig', {}))
  let coming: Promise<void> | undefined
  onShow(() => {
    coming = getConfigs().then(
      ({ data }) => {
        settings.value = data
      },
      () => {},
    )
  })
  /** Who asks for a code before the settings have come waits for them. */
  const known = async () => {
    await coming
    return true
  }
  const isOn = (name: string) => computed(() => settings.value[name]?.value === 'on')
  return { registerSwitch: isOn('registerSwitch'), needsPuzzle: isOn('GraphicVerification'), known }
}

/** The number as its account has it: some from abroad were opened with a leading 0. It comes into the form, unless he has typed on. */
export async function findAccount(phone: { mobile: Ref<string>; countryCode: Ref<string> }) {
  const [mobile, countryCode] = [phone.mobile.value, phone.countryCode.value]
  const older = olderPhone(mobile, countryCode)
  const exists = async (number: string) =>
    (await phoneRegister({ accountPhone: accountPhone(number, countryCode) })).data === 1
  if (!older || (await exists(mobile)) || !(await exists(older))) return { mobile, countryCode }
  if (phone.mobile.value === mobile) phone.mobile.value = older
  return { mobile: older, countryCode }
}

/** The number that somebody logs in with. It counts as having an account until the server has said that it has none. */
export function useAccount() {
  const { registerSwitch, needsPuzzle, known } = useEntrySettings()
  // The code is read in another app, and the phone may throw the page away meanwhile.
  const mobile = pageRef('mobile', '')
  const countryCode = pageRef('countryCode', '86')
  const newcomer = pageRef('newcomer', '')
  const account = computed(() => accountPhone(mobile.value, countryCode.value))
  on('registered', () => {
    newcomer.value = ''
  })
  const hasAccount = computed(() => newcomer.value !== account.value)

  /** For whom the next code is, and for what. Who was sent by a member may register even when others may not. */
  async function mayHaveCode() {
    const whose = await findAccount({ mobile, countryCode })
    const asked = accountPhone(whose.mobile, whose.countryCode)
    const [{ data }] = await Promise.all([phoneRegister({ accountPhone: asked }), known()])
    if (data !== 1 && registerSwitch.value && !rebrandId.value) {
      msg.toast('当前手机号未注册')
      return false
    }
    newcomer.value = data === 1 ? '' : asked
    return { ...whose, type: data === 1 ? ('login' as const) : ('register' as const) }
  }

  return { mobile, countryCode, account, hasAccount, mayHaveCode, needsPuzzle }
}

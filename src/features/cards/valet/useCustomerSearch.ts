// Finds by id or phone for whom a card is opened or a service booked, or registers a phone that nobody has.
import { computed, ref, shallowRef, watch } from 'vue'
import { chooseUser, UNREGISTERED, type FoundCustomer } from '@/api/customers'
import { checkMobilCode, getValidateCode, replaceRegister } from '@/api/login'
import { isWrong, msg } from '@/common/msg'
import { codeProblem, idOrPhoneProblem, lookUp, splitPhone } from '@/common/phone'
import { brandsIdCloud } from '@/common/project'
import { pageRef } from '@/platform/pages'
import { userInfo } from '@/session/user'

type Judged = Pick<FoundCustomer, 'id' | 'phone'> & Partial<FoundCustomer>
/** `stops`: nothing is done for them. */
export function valetWarning(
  { id, phone, isStoreAppUser, isProxyable }: Judged,
  me: { id?: unknown; phone?: string },
  act: '开卡' | '预约',
) {
  if (String(id) === String(me.id) || phone === me.phone) return { text: `代客${act}，不能代自己${act}`, stops: true }
  if (isStoreAppUser === 1) return { text: `此用户为门店账号，无法代TA${act}`, stops: true }
  if (isProxyable === 0) return { text: `此用户非您团队成员，谨慎代TA${act}`, stops: false }
}
/** Ids begin in several ways: the server knows them. */
const problemOf = (text: string): string => (/^\d{9}$/.test(text) ? '' : idOrPhoneProblem(text))

const findCustomer = async (text: string) =>
  (await lookUp(text, async (value) => {
    const { code, data } = await chooseUser({ value })
    return code === UNREGISTERED ? undefined : data
  })) ?? 'unregistered'

export function useCustomerSearch(act: '开卡' | '预约' = '开卡', problem = problemOf) {
  const SearchValue = pageRef('SearchValue', '')
  const code = ref('')
  const found = shallowRef<FoundCustomer | 'unregistered'>()
  const warning = computed(() =>
    typeof found.value === 'object' ? valetWarning(found.value, userInfo.value, act) : undefined,
  )
  watch(SearchValue, () => {
    found.value = undefined
    code.value = ''
  })

  async function find() {
    const value = SearchValue.value
    if (isWrong(problem(value))) return
    const person = await findCustomer(value)
    if (value === SearchValue.value) found.value = person
  }
  function search() {
    found.value = undefined
    return find()
  }

  function whose() {
    const { phone: mobile, countryCode } = splitPhone(SearchValue.value)
    return { mobile, countryCode, type: 'AGENTREGISTER' } as const
  }
  const getCode = () => getValidateCode(whose())

  /** The customer to go on with. Where there is none, the user has been told why. */
  async function settle() {
    const value = SearchValue.value
    if (found.value === 'unregistered') {
      if (isWrong(codeProblem(code.value))) return
      const proven = whose()
      await checkMobilCode({ ...proven, code: code.value })
      const reply = await replaceRegister({
        phone: proven.mobile,
        countryCode: proven.countryCode,
        brandsId: brandsIdCloud,
      })
      if (value !== SearchValue.value) return
      await find()
      // Refused, and not because the phone has an account by now.
      if (reply.code && found.value === 'unregistered') return void msg.notice(reply.msg)
    }
    // Somebody else may be looked for by now.
    if (value !== SearchValue.value) return
    return typeof found.value === 'object' && !isWrong(warning.value?.stops ? warning.value.text : '')
      ? found.value
      : undefined
  }

  return { SearchValue, code, found, warning, search, getCode, settle }
}

// The staff enrol somebody by id or phone.
import { computed, ref, shallowRef, watch } from 'vue'
import {
  newCustomerSearch,
  newCustomerSubmit,
  storeEnrollSearch,
  storeEnrollSubmit,
  type FoundUser,
} from '@/api/enrolment'
import { getValidateCode } from '@/api/login'
import type { Id } from '@/common/endpoint'
import { isWrong, msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { idOrPhoneProblem, lookUp, splitPhone } from '@/common/phone'
import { saveChoice } from '@/kit/edit/saveChanges'
import { nav, pageRef } from '@/platform/pages'
import { anyOpen } from './experiences'

const SMS_TYPE = 'HALDEN_STORE_NEW_CUSTOMER' as const

/**
 * Finds a person by id or phone, then registers them or makes them a customer of the store, and
 * opens the result page. The store comes as a getter, so it is read anew when a request is built.
 */
export function useEnrolling(storeId: () => Id) {
  const searchValue = pageRef('searchValue', '')
  const code = ref('')
  const keyWord = computed(() => searchValue.value.trim())
  /** The answer for the text as it stands. `person` is missing where nobody has that id or phone. */
  const found = shallowRef<{ person?: FoundUser; mayTry: boolean }>()

  // An answer and a code belong to the text they were got for, so an edit drops both. Only the
  // trimmed text is watched: a space at the end changes nothing.
  watch(keyWord, () => {
    found.value = undefined
    code.value = ''
  })

  const personOf = (text: string) =>
    lookUp(text, async (keyWord) => (await storeEnrollSearch({ keyWord, storeId: storeId() })).data)
  async function search() {
    const text = keyWord.value
    if (isWrong(idOrPhoneProblem(text))) return
    const person = await personOf(text)
    // Trials are asked for only when somebody was found. Otherwise there is no offer and mayTry
    // becomes false.
    const offer = person && (await newCustomerSearch({ storeId: storeId(), userId: person.id })).data
    // An answer that arrives after the text was edited is dropped, or found would describe
    // somebody other than the text does.
    if (text === keyWord.value) found.value = { person, mayTry: anyOpen(offer) }
  }

  // A dash marks a number with a country code, so 852-61234567 passes. Without a dash it must have
  // 11 characters.
  const isPhone = () =>
    !isWrong(keyWord.value.includes('-') || keyWord.value.length === 11 ? '' : '请输入正确的手机号码')
  function sendCode() {
    const { phone: mobile, countryCode } = splitPhone(keyWord.value)
    return getValidateCode({ mobile, countryCode, type: SMS_TYPE, isVoiceCode: 0 })
  }

  const fixedBtnText = computed(() => {
    const { person, mayTry } = found.value ?? {}
    if (!person) return '注册并登记为本店顾客，发起体验'
    if (!person.myCustomer) return '登记为本店顾客，发起体验'
    return mayTry ? '发起新客体验' : '查看顾客'
  })

  async function submit() {
    // Needs a finished search, as found must be set. Both values are taken before any waiting, so
    // a later edit changes neither the person nor the phone.
    const [{ person }, phone] = [found.value!, keyWord.value]
    if (!person && !isPhone()) return
    if (!person && !code.value) return msg.toast('请输入验证码')
    let isCustomer: boolean | undefined
    const register = { smsType: SMS_TYPE, phone, validCode: code.value, storeId: storeId() }
    // Should only the answer get lost, the search says who is a customer by now.
    if (!person?.myCustomer)
      await saveChoice(
        { isCustomer: false },
        { isCustomer: true },
        {
          // The answer is also kept in isCustomer: once a read has found a customer, write sends
          // nothing and nobody is enrolled twice.
          read: async () => ({ isCustomer: (isCustomer = !!(await personOf(phone))?.myCustomer) }),
          write: async () =>
            isCustomer ||
            (person ? storeEnrollSubmit({ userId: person.id, storeId: storeId() }) : newCustomerSubmit(register)),
        },
      )
    // Here isCustomer says what the person was before submitting, so it is 0 after a fresh
    // enrolment.
    await nav.push(
      pageUrl('stemCellsCloud/storeManage/customerReg/regSuccess', {
        storeId: storeId(),
        keyWord: person?.id,
        isCustomer: Number(!!person?.myCustomer),
      }),
      { hand: phone },
    )
  }

  return { searchValue, code, found, fixedBtnText, search, isPhone, sendCode, submit }
}

// A bank card on its way to the account. Its numbers go from page to page in memory only.
import type { Rule } from '@/common/formChecker'
import { pageValue } from '@/platform/pages'

export interface CardForm {
  name: string
  cardNumber: string
  bankBranch: string
  phoneNumber: string
  idcardno: string
}
export interface NewCard {
  mobile: string
  realName: string
  bankAccount: string
  idcardno: string
  countryCode: '86'
  branchName: string
}

/**
 * When a code went to which phone, kept by the form. A phone may throw the app away while the message is read: then the
 * numbers are typed anew, and another code would only have to be read again.
 */
export const codeSent = pageValue<{ mobile: string; at: number } | undefined>('codeSent', undefined)
/** So long a code is likely to hold. */
export const CODE_HOLDS = 5 * 60_000

/** A number as it's compared and sent, however it was typed. */
export const digits = (number: string) => number.replace(/\s/g, '')

export const rules: Rule[] = [
  { name: 'name', checkType: 'string', checkRule: '1,10', errorMsg: '请输入持卡人姓名' },
  { name: 'cardNumber', checkType: 'string', checkRule: '1,19', errorMsg: '请输入银行卡号' },
  { name: 'cardNumber', checkType: 'bankcard', errorMsg: '银行卡号不正确' },
  { name: 'bankBranch', checkType: 'string', checkRule: '1,100', errorMsg: '请输入开户支行' },
  { name: 'phoneNumber', checkType: 'string', checkRule: '1,11', errorMsg: '请输入手机号码' },
  { name: 'phoneNumber', checkType: 'int', checkRule: '6,11', errorMsg: '手机号码有误' },
]
/** For somebody whose name isn't certified yet. */
export const identityRules: Rule[] = [
  { name: 'idcardno', checkType: 'string', checkRule: '1,18', errorMsg: '请输入身份证号码' },
  { name: 'idcardno', checkType: 'idcard', errorMsg: '身份证号码错误' },
]

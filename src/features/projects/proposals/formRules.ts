// What a proposal's form demands, step by step.
import type { Sample } from '@/api/proposals'

export interface Contact {
  contactName: string
  contactPhone: string
  testcode: string
  proposalReason: string
}

/**
 * Gives the first problem found, or an empty string when there is none.
 */
export function sampleProblem({ sampleName, sampleScNumber }: Pick<Sample, 'sampleName' | 'sampleScNumber'>) {
  if (!/^[\u4E00-\u9FA5\uE7C7-\uE7F3\w]{1,30}$/.test(sampleName)) return '样品名称只能中文、英文、数字'
  if (sampleScNumber.length < 5) return '生产许可证号最低5位'
  // The two lookaheads demand at least one digit and one letter. More than 20 characters also end
  // in this message.
  return /^(?=.*\d)(?=.*[a-z])[a-z\d]{5,20}$/i.test(sampleScNumber) ? '' : '生产许可证号只能英文和数字的组合'
}

export const proposerPhoneProblem = (phone: string) => (phone.length < 9 || phone.length > 15 ? '请填写手机号' : '')

/**
 * The fields are checked in this order and only the first problem is told. An empty name or code
 * has its own message before its pattern is tried; the remark may stay empty.
 */
export function contactProblem({ contactName, contactPhone, testcode, proposalReason }: Contact) {
  if (!contactName) return '请填写姓名'
  if (contactName.length < 2) return '姓名最低2位'
  // Unlike a sample's name, a contact's takes no digits.
  if (!/^[\u4E00-\u9FA5\uE7C7-\uE7F3a-z_]{1,30}$/i.test(contactName)) return '姓名只能中文或者英文'
  if (proposerPhoneProblem(contactPhone)) return proposerPhoneProblem(contactPhone)
  if (!testcode) return '请填写验证码'
  if (!/^\d{6}$/.test(testcode)) return '验证码有误'
  return proposalReason.length > 50 ? '样品备注不能超过50字' : ''
}

export const brandProblem = (name: string) =>
  !name ? '请先输入品牌名' : name.length > 15 ? '品牌名长度不能超过15个字' : ''

export const proposalTitle = ({ sampleBrandsName, sampleName, sampleProduceTime }: Sample, packageName: string) =>
  `关于${[sampleBrandsName, sampleName, sampleProduceTime].filter(Boolean).join('-')}的${packageName}`

// Writing down an examiner, over several pages. Documents travel between them in memory.
import type { ExaminerDetails, Identity } from '@/api/examinations'
import { isAge } from '@/common/age'
import { today } from '@/common/dates'
import { pageValue } from '@/platform/pages'
import { personal } from '@/session/saved'

export const MAINLAND = '中国内地'
export const SEXES = ['女', '男']
export const MARITAL_STATES = ['未婚', '已婚', '丧偶', '离婚']
export const RELATIONS = ['本人', '家人', '朋友', '同事', '其它']
/** `urlType`: who opened the form. */
export const OPENED = { editInOrder: 1, add: 2, edit: 3, addInOrder: 4 } as const

/** From the identity step, for as long as that is open. */
export const addPhysical = personal((): Identity | undefined => undefined)
/** What has been written of that person so far: the identity step keeps it. */
export const begunDetails = pageValue<Partial<ExaminerDetails>>('details', {})
/** A phone or an e-mail address that was just proven, until the form has taken it. */
export const provenContact = pageValue<{ phone: string; countryCode: string } | { email: string } | null>(
  'provenContact',
  null,
)

export function sexAndAge(idCard: string, day = today()) {
  const notYet = (day.getMonth() + 1) * 100 + day.getDate() < Number(idCard.slice(10, 14))
  return { sex: Number(idCard[16]) % 2, age: day.getFullYear() - Number(idCard.slice(6, 10)) - Number(notYet) }
}

export const emptyDetails = (): ExaminerDetails => ({
  sex: '',
  age: '',
  maritalStatus: '',
  phone: '',
  telephone: '',
  email: '',
  province: '',
  city: '',
  area: '',
  address: '',
  emergencyContact: '',
  emergencyContactPhone: '',
  emergencyContactRelation: '',
})

/** What the form calls them. */
export const DETAIL_NAMES = {
  sex: '性别',
  age: '年龄：',
  maritalStatus: '婚姻状况',
  phone: '手机号：',
  telephone: '其他电话：',
  email: '邮箱：',
  province: '所在地区',
  address: '详细地址：',
  emergencyContact: '紧急联系人：',
  emergencyContactPhone: '紧急联系人电话：',
  emergencyContactRelation: '紧急联系人关系',
}

const missing = (...values: unknown[]) => values.every((value) => (value ?? '') === '')
/** The first thing that is wrong, or "". Abroad an address has no region. */
export function detailsProblem(form: ExaminerDetails, idCardType: number) {
  const abroad = idCardType === 1
  if (missing(form.sex)) return '请完善性别'
  if (missing(form.age)) return '请填写年龄'
  if (!isAge(form.age) || Number(form.age) < 1) return '请输入正确的年龄'
  if (missing(form.maritalStatus)) return '请完善婚姻状况'
  if (missing(form.email, form.address) && (abroad || missing(form.province))) return '请至少完善一个体检报告送达方式'
  if (!abroad && missing(form.province) !== missing(form.address))
    return missing(form.province) ? '请选择省市区' : '请完善详细地址'
  return missing(form.emergencyContact, form.emergencyContactPhone, form.emergencyContactRelation)
    ? '请完善紧急联系人信息'
    : ''
}

/** The digits of a phone that are shown, and how many between them are asked for. */
export function phoneGap(personsPhone: string) {
  const [code, number] = personsPhone.split('-') as [string, string?]
  const [head, tail] = number ? [2, 2] : [3, 4]
  const digits = number ?? code
  return {
    countryCode: number ? code : '86',
    head: digits.slice(0, head),
    tail: digits.slice(-tail),
    missing: digits.length - head - tail,
  }
}

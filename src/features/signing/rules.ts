// What the sign form and a letter must hold. Each function answers the first thing that is wrong, or "".
import type { SignDetail, SignForm } from '@/api/signing'
import type { Id } from '@/common/endpoint'
import { isName } from '@/common/formChecker'
import { accountPhone, phoneProblem, splitPhone } from '@/common/phone'
import { pick, splitList } from '@/common/util'

export const isMail = (mail: string) => /^\w+([-+.']\w+)*@\w+([-.]\w+)*\.\w+([-.]\w+)*$/.test(mail)
/**
 * The order of the arguments is the order of the complaints. They are all worked out before the
 * call, so a later check also runs on an empty field, and its complaint is merely outranked by the
 * earlier one.
 */
const first = (...problems: (string | false)[]) => problems.find(Boolean) || ''

/** The sign form as it is filled in. */
export const emptyForm = () => ({
  signUserId: '',
  countryCode1: '86',
  phone: '',
  realName: '',
  idCard: '',
  weixin: '',
  mail: '',
  upGradeName: '',
  isPay: 0,
  payModeName: '',
  payerName: '',
  payMoney: '',
  payAccount: '',
  payTime: '',
  pictures: [] as string[],
  emergencyContact: '',
  countryCode: '86',
  emergencyContactPhone: '',
  /** Province, city and area joined by "-". */
  region: '',
  remark: '',
  agentDistrictId: '' as Id,
  agentDistrictIds: '',
  agentDistrictName: '',
})
export type Entries = ReturnType<typeof emptyForm>

/**
 * Turns a stored record back into form fields. Keys the form doesn't know and null values are
 * dropped, so the blanks of `emptyForm` stay. The fields listed after the spread must stay after
 * it, as they replace raw values: a phone stored as "852-61234567" is split into code and number.
 */
export function entriesOf(record: SignDetail): Entries {
  const [own, contact] = [splitPhone(record.phone), splitPhone(record.emergencyContactPhone)]
  const form = emptyForm()
  return {
    ...form,
    ...Object.fromEntries(Object.entries(record).filter(([key, value]) => key in form && value !== null)),
    signUserId: String(record.signUserId),
    phone: own.phone,
    countryCode1: own.countryCode,
    emergencyContactPhone: contact.phone,
    countryCode: contact.countryCode,
    pictures: splitList(record.payImage),
    region: [record.province, record.city, record.area].filter(Boolean).join('-'),
  }
}

/**
 * The mail is the one optional field. The identity number is checked for form only: 6 to 18
 * letters or digits, so "12345" is one too short.
 */
export const basicProblem = ({ signUserId, phone, countryCode1, realName, idCard, weixin, mail }: Entries) =>
  first(
    !signUserId && '请输入签约人账号 ID',
    !phone && '请输入手机号码',
    !!phoneProblem(phone, countryCode1) && '请输入正确的手机号码',
    !realName && '请输入真实姓名',
    !isName(realName) && '请输入正确的姓名',
    !idCard && '请输入身份证号',
    !/^[\da-z]{6,18}$/i.test(idCard) && '请输入正确的身份证号',
    !weixin && '请输入微信号',
    !!mail && !isMail(mail) && '请输入正确的邮箱',
  )

export function upgradeProblem({
  upGradeName,
  isPay,
  payModeName,
  payerName,
  payMoney,
  payAccount,
  payTime,
  pictures,
}: Entries) {
  if (!upGradeName) return '请选择升级方式'
  // The comparison is strict, so `isPay` must be the number 1. `signRequest` asks the same, so
  // payment fields that go unchecked here aren't sent either.
  if (isPay !== 1) return ''
  return first(
    !payModeName && '请选择打款方式',
    !payerName && '请输入付款人姓名',
    !payMoney && '请输入付款金额',
    !payAccount && '请输入付款账号',
    !payTime && '请选择付款时间',
    !pictures.length && '请上传打款截图',
  )
}

export const furtherProblem = ({ emergencyContact, emergencyContactPhone, countryCode, region }: Entries) =>
  first(
    !emergencyContact && '请输入紧急联系人',
    !emergencyContactPhone && '请输入紧急联系方式',
    !!phoneProblem(emergencyContactPhone, countryCode) && '请输入正确的紧急联系方式',
    !region && '请选择所在地区',
  )

export function signRequest(
  form: Entries,
  about: Pick<SignForm, 'brandId' | 'signType' | 'submitUserId'>,
  withDistrict: boolean,
): SignForm {
  // "浙江省-杭州市" gives an empty area, and a fourth part would be dropped.
  const [province = '', city = '', area = ''] = form.region.split('-')
  // Spreading `false` adds no keys, so payment and district are left out altogether rather than
  // sent empty. Pictures are joined by commas.
  return {
    ...about,
    ...pick(form, 'signUserId', 'realName', 'idCard', 'weixin', 'mail', 'upGradeName', 'isPay'),
    ...pick(form, 'emergencyContact', 'remark', 'agentDistrictIds'),
    province,
    city,
    area,
    phone: accountPhone(form.phone, form.countryCode1),
    emergencyContactPhone: accountPhone(form.emergencyContactPhone, form.countryCode),
    ...(form.isPay === 1 && {
      ...pick(form, 'payModeName', 'payerName', 'payMoney', 'payAccount', 'payTime'),
      payImage: form.pictures.join(),
    }),
    ...(withDistrict && { agentDistrictId: form.agentDistrictId }),
  }
}

interface Writing {
  feedbackTypeName: string
  realName: string
  phone: string
  countryCode: string
  code: string
  email: string
  feedbackContent: string
}
/**
 * `isGuest` decides whether a code is needed. Here the mail is required, and a message of spaces
 * counts as empty.
 */
export const letterProblem = (
  { feedbackTypeName, realName, phone, countryCode, code, email, feedbackContent }: Writing,
  isGuest: boolean,
) =>
  first(
    !feedbackTypeName && '请选择反馈类型',
    !realName && '请输入真实姓名',
    !isName(realName) && '请输入正确的姓名',
    !phone && '请输入手机号码',
    !!phoneProblem(phone, countryCode) && '请输入正确的手机号码',
    isGuest && !code && '请输入验证码',
    !email && '请输入邮箱',
    !isMail(email) && '请输入正确的邮箱格式',
    !feedbackContent.trim() && '请输入想说的话',
  )

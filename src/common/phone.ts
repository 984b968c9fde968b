/** As accounts and addresses keep a number: the bare one for mainland China, else "852-12345678". */
export const accountPhone = (phone: string, countryCode: string) =>
  countryCode === '86' ? phone : `${countryCode}-${phone}`

/** The reverse; a number without a dial code is a mainland one. */
export function splitPhone(account: string | null | undefined) {
  const [code, phone] = (account ?? '').split('-') as [string, string?]
  return phone === undefined ? { countryCode: '86', phone: code } : { countryCode: code, phone }
}

/** "86-13812345678" → "13812345678", "852-12345678" stays. */
export function plainMobile(mobile: string | null | undefined) {
  const { phone, countryCode } = splitPhone(mobile)
  return accountPhone(phone, countryCode)
}

export const isMobile = (phone: string) => /^1[3-9]\d{9}$/.test(phone)

/** "13812345678" → "138****5678" */
export const maskPhone = (phone: string) => `${phone.slice(0, 3)}****${phone.slice(7)}`

/** Masks a number of eleven digits and leaves every other text alone. */
export const hidePhone = (text: string) => (/^\d{11}$/.test(text) ? maskPhone(text) : text)

/**
 * Keeps `head` and `tail` characters. "852-12345678" keeps its dial code and two digits at each end, unless
 * `codeRule` says that "-" is a character like any other.
 */
export function dealPhone(phone: string | null | undefined, head = 3, tail = 4, codeRule = 0) {
  if (!phone) return
  const [code, number] = phone.split('-') as [string, string?]
  if (number !== undefined && codeRule === 0) return `${code ? `${code}-` : ''}${mask(number, 2, 2)}`
  return mask(phone, head, tail)
}

const mask = (text: string, head: number, tail: number) =>
  [...text].map((character, index) => (index < head || index >= text.length - tail ? character : '*')).join('')

/** As the address book shows it: "86-138****5678". A number of less than seven digits stays as it is. */
export function hideMobile(mobile: string | null | undefined) {
  const [code, number] = (mobile ?? '').split('-') as [string, string?]
  if (number === undefined) return hidePhone(code)
  return `${code}-${number.length < 7 ? number : mask(number, 3, 4)}`
}

/** Digits may be full-width ones. What a contact is copied with may hold marks that nobody sees. */
const without = (others: RegExp, text: string) => text.normalize('NFKC').replace(others, '')

/** Here a leading 0 belongs to the number. In other countries it's only dialled at home, and +60 0123456789 is +60 123456789. */
const WITH_ZERO = ['86', '39', '378', '379', '225', '229', '242']

const withCode = (text: string) => without(/[^\d+]/g, text).replace(/^00(?=[1-9])/, '+')
/** Codes have one to three digits. Some islands share the 1 of North America, and are told by three more. */
const DIAL_CODE =
  /^\+(1(?:2(?:42|46|64|68|84)|34[05]|441|473|6(?:49|64|71|84)|7(?:21|58|67|8[47])|8(?:09|6[89]|76))?|7|2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[1246]|9[0-58]|[1-9]\d\d)/
/** The dial code that a number names itself: "+852 6123 4567". */
export const namedCode = (text: string) => DIAL_CODE.exec(withCode(text))?.[1]

/**
 * The digits of a number that was typed, pasted or filled in, as they follow its dial code. Another country's code stays,
 * and makes the number a wrong one.
 */
export function typedPhone(text: string, countryCode = '86') {
  const typed = withCode(text)
  const number = typed.startsWith(`+${countryCode}`) ? typed.slice(countryCode.length + 1) : typed
  if (countryCode === '86' && number.length > 11) return number.replace(/^86/, '')
  return WITH_ZERO.includes(countryCode) ? number : number.replace(/^0+/, '')
}

/** Accounts from before may have their number with that 0. */
export const olderPhone = (phone: string, countryCode: string) =>
  WITH_ZERO.includes(countryCode) ? undefined : `0${phone}`

/** Looks somebody up by id or phone. One from abroad may be typed with that 0 or without, whatever the account has. */
export async function lookUp<T>(text: string, ask: (text: string) => Promise<T | null | undefined>) {
  const { phone, countryCode } = splitPhone(text)
  const bare = typedPhone(phone, countryCode)
  const other = bare === phone ? olderPhone(phone, countryCode) : bare
  return (await ask(text)) ?? (other ? await ask(accountPhone(other, countryCode)) : undefined) ?? undefined
}

/** No part of a longer number, nor of a code such as "SF13812345678". */
const AT_HOME = /(?<![a-z\d+]-?)(?:(?:\+|00)?86-?)?(1[3-9]\d)-?(\d{4})-?(\d{4})(?!-?[a-z\d])/i

/** A mainland number as the server knows it, where the text names one: "电话：+86 (138) 1234-5678". */
export const barePhone = (text: string) =>
  AT_HOME.exec(without(/\p{Cf}|(?<=[\d-])[\s()]+(?=[\d-])/gu, text))
    ?.slice(1)
    .join('') ?? text

/** Whom somebody looks for: an id or a phone number, one from abroad as "852-61234567". */
export function typedPerson(text: string) {
  const [head, ...parts] = without(/[^\d\s+-]/g, text)
    .trimStart()
    .replace(/^(?:\+|00)(\d{1,4})\s/, '$1-')
    .replace(/\s/g, '')
    .split('-')
  return barePhone(parts.length ? `${head}-${parts.join('')}` : head!)
}

// What is wrong with the fields of the login and password pages; empty when they may be sent.

export function phoneProblem(phone: string, countryCode = '86') {
  if (!Number.parseInt(phone)) return '手机号不能为空'
  const right = countryCode === '86' ? isMobile(phone) : /^\d{6,12}$/.test(phone)
  return right ? '' : '手机号码有误'
}

export function codeProblem(code: string) {
  if (!code) return '验证码不能为空'
  return /^\d{6}$/.test(code) ? '' : '验证码输入有误'
}

export function passwordProblem(password: string) {
  if (!password) return '密码不能为空'
  if (/\s/.test(password)) return '密码中不可输入空格'
  return password.length >= 6 && password.length <= 20 ? '' : '密码为6-20位数字、字母或符号组成'
}

/** For a search by user id or phone number; one from abroad is typed as "852-61234567". */
export function idOrPhoneProblem(text: string) {
  if (!text) return '请输入ID号或手机号'
  if (!/^-?[1-9]\d*(-\d*)?$/.test(text)) return '请输入正确的ID号/手机号'
  const [code, number] = text.split('-') as [string, string?]
  if (number !== undefined && code === '86') return isMobile(number) ? '' : '手机号码有误'
  if (number !== undefined) return /^\d{6,12}$/.test(number) ? '' : '国际用户手机号有误'
  if (text.length === 11 && !isMobile(text)) return '请输入正确的手机号码'
  return text.length === 9 && !text.startsWith('140') ? '请输入正确的id号' : ''
}

import { isMobile } from './phone'

export interface Rule {
  /** The form's field. */
  name: string
  checkType: keyof typeof KINDS
  /** The lowest and the highest number of characters: "1,6". */
  checkRule?: string
  errorMsg: string
}

/** Many a legal name is written with a "·". */
export const isName = (text: string) => !/[`!@#$%^&*()_+<>?:"{},./;'[\]|！￥（）—：；“”‘、，《。》？【】]/.test(text)

type Kind = (text: string, lowest: number, highest: number) => boolean

const hasLength: Kind = (text, lowest, highest) => text.length >= lowest && text.length <= highest

/** 18 characters, the last of which follows from the others. */
function isIdCard(text: string) {
  if (!/^\d{17}[\dXx]$/.test(text)) return false
  const sum = [...text.slice(0, 17)].reduce(
    (total, digit, index) => total + Number(digit) * (2 ** (17 - index) % 11),
    0,
  )
  return text[17]!.toUpperCase() === '10X98765432'[sum % 11]
}

const KINDS = {
  string: hasLength,
  newString: hasLength,
  int: (text, ...range) => /^\d+$/.test(text) && hasLength(text, ...range),
  zipcode: (text) => /^\d{6}$/.test(text),
  phoneno: isMobile,
  // No check digit: not every issuer keeps to it.
  bankcard: (text) => /^\d{15,19}$/.test(text),
  idcard: isIdCard,
} satisfies Record<string, Kind>

/** Tries the rules in order; `error` then holds the message of the first one that a form breaks. */
export const formChecker = {
  error: '',
  check(form: object, rules: readonly Rule[]) {
    const broken = rules.find(({ name, checkType, checkRule = '' }) => {
      const text = String((form as Record<string, unknown>)[name] ?? '').trim()
      const [lowest = 0, highest = Infinity] = checkRule ? checkRule.split(',').map(Number) : []
      return !KINDS[checkType](text, lowest, highest)
    })
    this.error = broken?.errorMsg ?? ''
    return !broken
  },
}

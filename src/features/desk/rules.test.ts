/*
 * Checks the desk's rules without any page or server: which choices and steps are refused, and how
 * a prepared card becomes an entry. The entry cases start from one card without listed persons, so
 * they show the fallbacks to its holder and then what a saved draft may overwrite.
 */
import { expect, test } from 'vitest'
import type { PreparedCard } from '@/api/writeOff'
import { choiceProblem, stepProblem, type Row } from './choosing'
import { entryOf, firstPerson, limitsText, notOpenText, withDraft } from './entry'

/**
 * The cast lets a case name only the fields that the rules read.
 */
const row = (haldenServiceType: number, amount: number, more: Partial<Row> = {}) =>
  ({ haldenServiceType, amount, ...more }) as Row
const one = [row(1, 1)]

// Some cases break two rules to fix their order: types 1 and 6 with 4 uses each also exceed five,
// yet the type is told.
test.for<[Row[][], string | undefined, string?]>([
  [[], '请勾选需要核销的权益'],
  [[[row(2, 1, { isSelectSku: true })]], '请选择规格'],
  [[one, one], '请调整核销权益卡片数', '注：只能核销一种卡'],
  [[one, one, one], '请调整核销权益卡片数', '注：一次性最多核销2张卡的权益'],
  [[[row(1, 4), row(6, 4)]], '请调整核销权益类型', '注：每张卡一次只能核销一种权益'],
  [[[row(1, 3), row(1, 3)]], '请调整核销权益次数', '注：每张卡一次性最多核销5次权益'],
  [[[row(1, 2), row(1, 3)]], undefined],
])('choice %#', ([groups, text, note]) => expect(choiceProblem(groups)).toEqual(text && { text, note }))

test.for([
  [1, 9, -1, '不可再减少了'],
  [2, 2, 1, '次数达到上限'],
  [5, 9, 1, '次数达到上限'],
  [4, 0, 1, ''],
] as const)('%i of %i uses, step %i', ([amount, lastAmount, direction, problem]) =>
  expect(stepProblem({ amount, lastAmount }, direction)).toBe(problem),
)

test('texts of a card and of a closed day', () => {
  expect(limitsText({ useLimit: 2, shopLimit: 1 })).toBe('限2人使用 | 仅限开卡门店使用')
  expect(limitsText({ useLimit: 0, shopLimit: 2 })).toBe('仅限服务门店所在城市使用')
  // Types come as text or numbers. The names follow the ascending type numbers, as integer keys do
  // in an object, not the order passed in.
  expect(notOpenText(['6', 1])).toContain('开放“微压氧服务”, “石墨烯服务”的预约')
})

/**
 * 0.1 and 0.2 are chosen because plain addition would miss 0.3.
 */
const card = {
  name: '卡主',
  phone: '13700000001',
  submitWriteOffReturnSonDtos: [
    { price: 0.1, serviceNum: 1 },
    { price: 0.2, serviceNum: 1 },
  ],
} as PreparedCard

// With no person listed, the card's own phone is taken, the country code becomes 86, and the empty
// real name gives way to the card's name.
test('an entry adds exactly, and falls back on the holder', () => {
  expect(
    entryOf({ storeId: 1, userId: 2, submitInfoList: [] }, '0', [{ ...card, person: firstPerson(card) }]),
  ).toMatchObject({
    payMoney: 0.3,
    cardInfos: [{ personsId: 0, userName: '卡主', applyPhone: '13700000001', countryCode: 86 }],
  })
})

test('a return changes only what was saved', () => {
  const typed = { ...firstPerson(card), realName: '小雨', remark: '轻一点' }
  expect(withDraft(typed, {})).toEqual(typed)
  expect(withDraft(typed, { phone: '61234567', countryCode: '852' })).toEqual({
    ...typed,
    applyPhone: '61234567',
    countryCode: '852',
  })
  // The new person has no phone, so the former one is emptied rather than kept for somebody else.
  const person = { id: 9, name: '小雪', phone: '' }
  expect(withDraft(typed, { person, phone: '' })).toMatchObject({ personsId: 9, realName: '小雪', applyPhone: '' })
})

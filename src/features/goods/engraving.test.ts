/*
 * Checks which texts the engraving settings let through, and which fault is told first.
 */
import { expect, it } from 'vitest'
import { engravingFault, engravingRules } from './engraving'

const rules = (...types: number[]) =>
  engravingRules(
    JSON.stringify({ letterImg: '/cup.png', language: types.map((lanType) => ({ lanType, num: lanType * 4 })) }),
  )

// Signs and emoji are refused before the kinds of letters are compared; a space isn't among the
// signs, so it gets the message about kinds. Kinds out of order, as in [2, 1], restrict nothing.
it.each([
  ['', [1], '请输入刻字内容'],
  ['平安', [1], undefined],
  ['平安a', [1], '请输入中文'],
  ['123', [1, 2], '请输入中文或英文'],
  ['ab12', [2, 3], undefined],
  ['平 安', [1, 2, 3], '请输入中文或英文或数字'],
  ['平，安', [1, 2], '禁止输入特殊字符或表情'],
  ['平安❤️', [1], '禁止输入特殊字符或表情'],
  ['平安😀', [1], '禁止输入特殊字符或表情'],
  ['anything goes', [], undefined],
  ['123', [2, 1], undefined],
] as [string, number[], string | undefined][])('"%s" for %j', (text, types, fault) =>
  expect(engravingFault(text, rules(...types))).toBe(fault),
)

it('takes the length of the first kind, and does without settings', () => {
  expect(rules(2, 1).most).toBe(4)
  expect(engravingRules('{oops')).toMatchObject({ picture: '', most: undefined, placeholder: '' })
})

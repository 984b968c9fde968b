/*
 * Checks how grades and ranks are put into words, and how those same words decide whether a user
 * may invite.
 */
import { expect, test } from 'vitest'
import { levelLabels, refusedLevels } from './participants'

// Names come in reverse order of grade, then the ranks. 总代 gives way to its ranks unless rank 0 is
// listed too, and brand 10046 calls rank 2 总监.
test.each([
  [['1', '2', '3'], ['0'], 10001, ['普通会员', 'VIP客户', '总代']],
  [['1'], ['0', '1', '2'], 10001, ['总代', '导师', '预备导师']],
  [['1', '3'], ['1', '2'], 10001, ['普通会员', '导师', '预备导师']],
  [['1', '20'], ['2'], 10046, ['预备总代', '总监']],
  [['1', '21'], ['1'], 10035, ['VIP客户', '总代']],
  [['3'], ['1'], 10001, ['普通会员']],
])('grades %s with ranks %s in brand %s: %s', (grades, ranks, brand, labels) =>
  expect(levelLabels(grades, ranks, brand)).toEqual(labels),
)

const user = (grade: number, master = 0, vipGrade = 0, brandId = 10001) => [
  { brandId, brandName: '', gradeName: '', grade, master, vipGrade },
]

// Grade 2 is joined with `vipGrade` before it is named: 20 is 预备总代, 21 is VIP客户. A grade held only
// in 10035 leaves no level here, so the user is refused.
test.each([
  ['a general agent', '1,2,3', '0', user(1), undefined],
  ['one with a rank', '1,2,3', '0', user(1, 1), '普通会员/VIP客户/总代'],
  ['a member where only VIP customers may', '21', '', user(3), 'VIP客户'],
  ['a prospective agent is no VIP customer', '21', '', user(2, 0, 0), 'VIP客户'],
  ['a VIP customer', '21', '', user(2, 0, 1), undefined],
  ['nobody in this brand', '3', '', user(3, 0, 0, 10035), '普通会员'],
])('%s', (_, grade, mentor, brands, refused) => {
  expect(refusedLevels({ userScope: JSON.stringify({ grade, mentor }), brandsId: 10001 }, brands)).toBe(refused)
})

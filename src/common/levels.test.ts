/*
 * Checks the names that codes of grades, ranks and orders turn into. The `grades` list serves the
 * getlevel cases, where a brand is first reduced to its line; the other tables carry their own
 * input.
 */
import { expect, test } from 'vitest'
import { getlevel, membershipLevel, userLevelsSwitch } from './levels'
import { orlCommon } from './names'
import { dealBrandsId } from './project'

test('every brand belongs to one of three lines', () => {
  expect([10046, '10035', 10001, 12345].map(dealBrandsId)).toEqual([10046, '10035', 10001, 10001])
})

/**
 * The order matters: two entries match 10001 and the last one counts, whose grade 1 with master 2
 * gives 预备导师 instead of its gradeName.
 */
const grades = [
  { brandId: 10001, gradeName: 'VIP客户', grade: 2, master: 0 },
  { brandId: 10001, gradeName: '总代', grade: 1, master: 2 },
  { brandId: '10035', gradeName: '区域总代', grade: 1, master: 1 },
]
test.each([
  [10001, '预备导师'],
  [10020, '预备导师'],
  ['10035', '区域总代'],
  [10046, undefined],
])('the grade in brand %s is %s', (brand, name) => {
  expect(getlevel(brand, grades)).toBe(name)
})

test.each([
  [userLevelsSwitch(2), 'VIP客户'],
  [userLevelsSwitch('1', ['金', '银']), '金'],
  [userLevelsSwitch(3, ['金', '银']), undefined],
  [userLevelsSwitch(0), ''],
  [userLevelsSwitch(undefined), ''],
])('%s is %s', (name, expected) => {
  expect(name).toBe(expected)
})

// Ranks "1,2" name both mentors, and without a 0 among them 总代 is left out; "0,1" keeps it, and so
// does an empty list of mentors.
test.each([
  ['1,20,21', '1,2', undefined, '导师/预备导师/预备总代/VIP客户'],
  ['1,2', '0,1', undefined, '导师/总代/VIP客户'],
  ['1,3', null, undefined, '总代/普通会员'],
  ['20', '1', undefined, '预备总代'],
  ['1', '1', [], '总代'],
  [undefined, undefined, undefined, ''],
])('grades %s with ranks %s may buy: %s', (levels, masters, mentors, names) => {
  expect(membershipLevel(levels, masters, mentors).join('/')).toBe(names)
})

// The second code counts only beside the number 1, and 99 has no name there. The text '1' matches
// no state, so that order reads as closed.
test.each([
  [1, '20', 'shipments-w', '待提货'],
  [1, 99, 'shipments-w', '待发货'],
  [2, 20, 'ok-w', '待收货'],
  ['1', 20, 'close-w', '已关闭'],
])('an order of status %s, %s', (status, subStatus, icon, orderName) => {
  expect(orlCommon.orderStatus(status, subStatus)).toEqual({ icon, orderName })
})

test('codes without a name', () => {
  const { useName, paymentStatus, payType, exchangeStatus } = orlCommon
  expect([useName('1'), paymentStatus(12), paymentStatus(4), payType(4), exchangeStatus(3)]).toEqual([
    '游客',
    '微信',
    '其它',
    '其它支付',
    '已拒绝',
  ])
})

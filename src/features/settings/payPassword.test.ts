/*
 * Checks that tooSimple refuses equal digits and straight runs, but accepts a run that wraps
 * round, such as 567890.
 */
import { expect, test } from 'vitest'
import { tooSimple } from './payPassword'

test.each([
  ['000000', '6位密码不能为同一数字'],
  ['012345', '6位密码不能为连续数字'],
  ['456789', '6位密码不能为连续数字'],
  ['987654', '6位密码不能为连续数字'],
  ['543210', '6位密码不能为连续数字'],
  ['567890', ''],
  ['109876', ''],
  ['024680', ''],
  ['112233', ''],
])('%s: "%s"', (password, problem) => {
  expect(tooSimple(password)).toBe(problem)
})

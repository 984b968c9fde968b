/*
 * Pins the limits of a recruit introduction from both sides: 29 and 501 characters fail, 30 and
 * 500 pass, and none counts as missing.
 */
import { expect, test } from 'vitest'
import { applicationProblem } from './kinds'

const job = { userName: '林', phone: '1', location: 'a-b-c', address: '路', photoUrl: 'p' }
const LENGTH = '自我介绍最低不得少于30字,最高不超过500字'

test.each([
  [0, '请输入自我介绍'],
  [29, LENGTH],
  [30, ''],
  [500, ''],
  [501, LENGTH],
])('an introduction of %i characters: "%s"', (length, problem) =>
  expect(applicationProblem('recruit', { ...job, selfIntroduction: '好'.repeat(length) })).toBe(problem),
)

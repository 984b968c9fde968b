/*
 * Checks the small pure rules behind the referrer pages: the choice of reasons, the countdown, the
 * explanation of a review, the reading of stored uploads and the search text. Choices are built by
 * replaying taps through the real functions, so the list's order and the exclusion between its
 * rows are tested together with what is sent.
 */
import { expect, it } from 'vitest'
import { idOrPhoneProblem } from '@/common/phone'
import { reviewExplanation, timeLeft, uploaded } from './application'
import { chooseReason, reasonFields, reasonProblem, toReasonList } from './reasons'

/**
 * Rows 0 and 1 are the presets; row 2 is the own reason that toReasonList appends.
 */
const tapped = (...rows: number[]) =>
  rows.reduce(
    chooseReason,
    toReasonList([
      { reason: '甲', sort: 1 },
      { reason: '乙', sort: 2 },
    ]),
  )

// The first case taps 1 before 0 yet expects list order, as the reasons are filtered from the list
// and not gathered in the order of tapping.
it.each([
  [[1, 0], { customModifyReason: '', fixedModifyReason: '[{"reason":"甲","sort":1},{"reason":"乙","sort":2}]' }],
  [[0, 1, 2], { customModifyReason: '丙', fixedModifyReason: '' }],
  [[2, 1], { customModifyReason: '', fixedModifyReason: '[{"reason":"乙","sort":2}]' }],
])('reasons after taps on %j', (rows, sent) => expect(reasonFields(tapped(...rows), '丙')).toEqual(sent))

it.each([
  [[0, 0], '', '请选择修改理由'],
  [[2], '  ', '请补充完整修改理由'],
  [[2], '字'.repeat(1501), '文字数量不得超过1500字'],
  [[0], '', ''],
])('is %j enough', (rows, own, problem) => expect(reasonProblem(tapped(...rows), own)).toBe(problem))

// 53 hours are 2 days and 5 hours, but exactly 24 hours still read as hours and minutes. Below an
// hour the text changes to minutes and seconds, and a time already past reads as zero.
it.each([
  [53 * 3600, '2天05时'],
  [24 * 3600, '24时00分'],
  [187 * 60, '03时07分'],
  [249, '04分09秒'],
  [-5, '00分00秒'],
])('%d seconds are left', (seconds, text) => expect(timeLeft(seconds * 1000)).toBe(text))

it.each([
  [20, 1, '您的团队中有人'],
  [20, 2, '原上级正在审核'],
  [30, 1, '新的上级正在审核中'],
  [30, 2, '有用户申请'],
])('in status %d superior %d reads', (applyStatus, viewerId, text) =>
  expect(
    reviewExplanation(
      { applyStatus, oldSuperiorId: '1', newSuperiorId: '2' },
      { isApplicant: false, viewerId, cTime: '' },
    ),
  ).toContain(text),
)

it.each(['{}', '', 'null', '{"arr'])('%j holds no upload', (json) => expect(uploaded(json)).toBeUndefined())

it.each([
  ['', '请输入ID号或手机号'],
  ['0123', '请输入正确的ID号/手机号'],
  ['86-23800000001', '手机号码有误'],
  ['852-123', '国际用户手机号有误'],
  ['12800000001', '请输入正确的手机号码'],
  ['150000001', '请输入正确的id号'],
  ['81-12345678901', ''],
  ['16200000001', ''],
  ['12345', ''],
])('a search for "%s"', (text, problem) => expect(idOrPhoneProblem(text)).toBe(problem))

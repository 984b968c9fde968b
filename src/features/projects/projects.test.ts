/*
 * Checks the pure functions behind the project pages: the sums and warnings of a donation,
 * shortened names and news, the form rules, and how a report's videos and headlines are read.
 * Nothing is mocked and no state is shared, so the cases can run in any order. Many rows sit right
 * at a limit, or meet two rules at once to fix which one is told first.
 */
import { expect, test } from 'vitest'
import { headlines, videoEntries } from './dynamics/report'
import { cutName, newestText, percentOf, quilloCharge, TOO_LATE, TOO_MUCH, warningFor } from './projects'
import { contactProblem, proposalTitle, sampleProblem } from './proposals/formRules'

// More raised than asked leaves 0.00 and stops at 100 percent; a charge of 0 must give 0 and not
// divide.
test.each([
  ['100', '99.9', '0.10', 99.9],
  ['100', '120', '0.00', 100],
  ['0', '0', '0.00', 0],
])('of %s with %s raised, %s is left', (charge, userSupport, left, percent) => {
  expect(quilloCharge({ charge, userSupport })).toBe(left)
  expect(percentOf({ charge, userSupport })).toBeCloseTo(percent)
})

// 5000.00 less 4988.00 leaves 12.00, so 12 passes and 12.01 doesn't. With 20 and `endCash` 1 both
// warnings apply, and `fresh` alone decides which is given.
test.each([
  ['12', 0, false, undefined],
  ['12.01', 0, false, TOO_MUCH],
  ['5', 1, false, TOO_LATE],
  ['20', 1, false, TOO_MUCH],
  ['20', 1, true, TOO_LATE],
])('giving %s with endCash %i, fresh %s', (amount, endCash, fresh, warning) => {
  expect(warningFor(amount, { charge: '5000.00', userSupport: '4988.00', endCash }, fresh)).toBe(warning)
})
test('an answer without the sums refuses no amount', () => {
  expect(warningFor('5', { charge: '', userSupport: '', endCash: 0 }, true)).toBeUndefined()
})

// Content with a `<` counts as markup and isn't shown; the topic's sentence takes its place.
test.each([
  [{ title: '标题', content: '正文' }, '标题'],
  [{ content: '正文' }, '正文'],
  [{ content: '<p>正文</p>', topicName: '公益' }, '“公益”下有一条新的动态'],
  [{}, ''],
])('the newest of %o', (dynamic, text) => {
  expect(newestText(dynamic)).toBe(text)
})

test('a proposer of four characters keeps two', () => {
  expect([cutName('林晓月', 3, 2), cutName('欧阳晓月', 3, 2)]).toEqual(['林晓月', '欧阳...'])
})

// The last row passes because an underscore is allowed in the name and the licence may be in small
// letters.
test.each([
  ['', 'SC123', '样品名称只能中文、英文、数字'],
  ['燕麦 片', 'SC123', '样品名称只能中文、英文、数字'],
  ['燕麦片', 'SC12', '生产许可证号最低5位'],
  ['燕麦片', '123456', '生产许可证号只能英文和数字的组合'],
  ['燕麦片', 'SC-123', '生产许可证号只能英文和数字的组合'],
  ['燕麦片_2', 'sc123', ''],
])('the sample "%s" with the licence %s', (sampleName, sampleScNumber, problem) => {
  expect(sampleProblem({ sampleName, sampleScNumber })).toBe(problem)
})

// Each row spoils one field of a valid contact, so the message can come from that field alone.
test.each([
  [{ contactName: '' }, '请填写姓名'],
  [{ contactName: '林' }, '姓名最低2位'],
  [{ contactName: '林2' }, '姓名只能中文或者英文'],
  [{ contactPhone: '138' }, '请填写手机号'],
  [{ testcode: '' }, '请填写验证码'],
  [{ testcode: '12345' }, '验证码有误'],
  [{ proposalReason: '好'.repeat(51) }, '样品备注不能超过50字'],
  [{}, ''],
])('the contact with %o', (more, problem) => {
  expect(
    contactProblem({
      contactName: '林晓月',
      contactPhone: '13800000001',
      testcode: '123456',
      proposalReason: '',
      ...more,
    }),
  ).toBe(problem)
})

test('what is missing leaves no gap in the title', () => {
  const sample = {
    sampleName: '燕麦片',
    sampleBrandsId: '',
    sampleBrandsName: '',
    sampleScNumber: '',
    sampleProduceTime: '2026-01-02',
  }
  expect(proposalTitle(sample, '基础检测')).toBe('关于燕麦片-2026-01-02的基础检测')
})

/**
 * Choosing 2 swaps a and c; 3 is past the end and changes nothing. `{` fails to parse, `null`
 * parses but has no list, and both end as no videos.
 */
const three = JSON.stringify([...'abc'].map((video) => ({ video })))
test.each([
  [three, 2, 'cba'],
  [three, 0, 'abc'],
  [three, 3, 'abc'],
  ['{', 0, ''],
  ['null', 0, ''],
])('the videos %s from %i', (reportVideoInfos, current, order) => {
  expect(
    videoEntries({ reportVideoInfos }, current)
      .map(({ dynamicResourcesList: [first] }) => first!.url)
      .join(''),
  ).toBe(order)
})

// `toEqual` ignores keys that are undefined, so the missing `text` needs no mention.
test('a result is a text or a picture, and the second may be missing', () => {
  expect(
    headlines({
      oneResultItem: '结论',
      oneResult: '合格',
      oneResultDisplayType: 2,
      oneResultIcon: 'ok.png',
      twoResultItem: '',
    }),
  ).toEqual([{ item: '结论', icon: 'ok.png' }])
})

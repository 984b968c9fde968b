// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { getRosteringList } from '@/api/treatment'
import type { Decimal } from '@/common/endpoint'
import { bookedProjects, choiceOf, countProblem, usualCounts } from './choices'
import { startingDay, useRoster } from './roster'
import { receiptPhone, stepOf, timeLeft } from './texts'

// Only getRosteringList is replaced; the rest of the module stays real. Vitest hoists this call
// above the imports, so the roster module gets the mock as well.
vi.mock('@/api/treatment', async (original) => ({ ...(await original<object>()), getRosteringList: vi.fn() }))

/**
 * Every project made here has the id 1, so only specValue keeps their keys apart.
 */
const spec = (specValue: string, price: Decimal) => ({
  projectId: 1,
  projectName: '基础方案',
  specValue,
  price,
  discountPrice: price,
  userCardId: 9,
})
test('two specifications of one project are counted apart', () => {
  const card = { cardProjectSpecVOList: [spec('1 份', '680'), spec('2 份', '1260')] }
  // Only the key "1 2 份" has a count. The other size falls back to 0 and is filtered out.
  expect(bookedProjects(card, { [choiceOf(card.cardProjectSpecVOList[1]!)]: 2 })).toMatchObject([
    { specValue: '2 份', count: 2 },
  ])
})

test.each([
  ['only', 1, 2, { '1 1 份': 1 }],
  ['only', 1, 0, {}],
  ['first', 2, 2, {}],
])('the %s of %i projects, with %i uses left, is ticked as %o', (_, projects, lastAmount, counts) =>
  expect(
    usualCounts({ cardProjectSpecVOList: [spec('1 份', 1), spec('2 份', 2)].slice(0, projects), lastAmount }),
  ).toEqual(counts),
)

// The order of the checks decides the message: an empty string becomes 0 and is answered as zero,
// 1.5 is caught by its dot, and x becomes NaN, which isn't above 0.
test.each([
  ['3', ''],
  ['5', '最多可输入3次'],
  ['1.5', '次数只能为整数'],
  ['-2', '请输入正确的数量'],
  ['x', '请输入正确的数量'],
  ['', '次数只能为正整数哦~'],
])('a count of "%s" with three uses free', (typed, problem) => expect(countProblem(typed, 3)).toBe(problem))

const day = (date: number, status: number, appointNum: number) => ({
  startTime: `2025-03-0${date} 00:00:00`,
  endTime: '',
  status,
  appointNum,
  appointLimitTotal: 4,
})
/**
 * Day 1 is full with 4 of 4, day 2 is suspended, day 3 has one place left and day 4 is empty. So
 * days 3 and 4 are open, and day 3 comes first.
 */
const roster = [day(1, 0, 4), day(2, 1, 0), day(3, 0, 3), day(4, 0, 0)]
// Days are matched by date alone, so a wanted 09:30 finds the entry of midnight. A wanted day that
// is full gives way to the first open one.
test.each([
  [roster, undefined, '2025-03-03 00:00:00'],
  [roster, '2025-03-04 09:30:00', '2025-03-04 00:00:00'],
  [roster, '2025-03-01 09:30:00', '2025-03-03 00:00:00'],
  [roster.slice(0, 2), undefined, ''],
])('roster %# starts on an open day', (days, wanted, chosen) => expect(startingDay(days, wanted)).toBe(chosen))

test('whoever comes back from a clinic whose days could not be read still has the day that he chose', async () => {
  vi.mocked(getRosteringList).mockResolvedValue({ code: 0, msg: '', data: roster })
  const { chosen, load } = useRoster()
  await load(1, '2025-03-03 09:30:00')
  chosen.value = roster[3]!.startTime
  // The rejection holds for one call; after it the mock answers with the roster again.
  vi.mocked(getRosteringList).mockRejectedValueOnce({ code: 1, msg: '', status: 500, told: true })
  await load(2).catch(() => {})
  // The failed load emptied chosen but had noted day 4 as the day looked for, and this call falls
  // back on that. Without it the result would be day 3, the first open one.
  await load(1)
  expect(chosen.value).toBe(roster[3]!.startTime)
})

// The first two rows share state 30: a submitted step keeps its own title, any other step yields
// to the state's. State 20 has no title, so the step's is used, and with neither the title is
// empty.
test.each([
  [30, 10, '提交预约申请', undefined, false],
  [30, 20, '完成预约确认', undefined, true],
  [20, 150, '重新上传打款信息', undefined, true],
  [70, 100, '打款申请未审核通过', '原因', false],
  [80, 90, '', '原因', false],
  [50, 70, '预约取消', '您因超期未上传打款信息，预约申请已取消', false],
])('state %i with step %i reads "%s"', (appointStatus, progressStatus, title, note, hasProof) =>
  expect(stepOf({ appointStatus, progressStatus, remark: '原因', createTime: 'then' })).toEqual({
    title,
    notes: [note, 'then'],
    hasProof,
  }),
)

// Only the part after the hyphen is masked, and six digits are fully covered by the three kept at
// each end.
test.each([
  ['13812345678', '138*****678'],
  ['852-61234567', '852-612**567'],
  ['123456', '123456'],
])('a receipt shows %s as %s', (phone, shown) => expect(receiptPhone(phone)).toBe(shown))
// 93,784,000 ms are 86,400,000 for the day, 7,200,000 for two hours, 180,000 for three minutes and
// 4,000 for four seconds.
test.each([
  [93_784_000, '1天02小时03分钟04秒'],
  [0, '0天00小时00分钟00秒'],
])('%i ms are %s', (ms, text) => expect(timeLeft(ms)).toBe(text))

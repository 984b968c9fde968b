/*
 * Checks the rules of visits as tables of rows: which buttons each viewer gets, how charges and
 * prices are derived, and how a status, place, time or countdown reads. Most rows lay a few fields
 * over the base that `visit` builds, so a row names only what its case depends on. Results are
 * often joined into one text, which makes a test compare content and order at once.
 */
import { expect, test } from 'vitest'
import { timeStamp } from '@/common/dates'
import { placeInRow, timeOf, visitStatus, type Visit } from './appointment'
import { buttonsFor, isMain, visitViewer, WORKBENCH } from './buttons'
import { timeLeftText } from './deadline'
import { chargesOf, pricesOf, runEndOf } from './detail'

/**
 * A row's fields are spread last and so win over these defaults. The cast lets an incomplete
 * object pass as a `Visit`; a rule that starts to read another field gets undefined here until the
 * base or the row supplies it.
 */
const visit = (appointStatus: number, more = {}) =>
  ({
    appointStatus,
    applyUserId: 1,
    serviceType: 1,
    serviceOrigin: 2,
    serviceLocation: 0,
    userCardId: 9,
    updateAppointSwitchButtonHidden: 1,
    cancelAppointSwitchButtonHidden: 1,
    ...more,
  }) as Visit

/**
 * `userId` equals the `applyUserId` of the base visit, so this customer looks at a visit of their
 * own.
 */
const customer = { who: 'customer', where: 'list', userId: 1 } as const
const orders = { ...customer, where: 'orders' } as const
const agent = { who: 'agent', where: 'list' } as const
const [OXYGEN, BEAUTY, FLORA, GRAPHENE] = [1, 2, 5, 6]

// Buttons are compared as one text joined by spaces, so their order is part of what is promised.
// An empty text means that nothing is offered.
test.each([
  [70, OXYGEN, customer, 'modifyTime cancel arrivalCode'],
  [60, OXYGEN, customer, 'pay'],
  [60, OXYGEN, orders, 'modifyTime cancel pay'],
  [80, OXYGEN, customer, ''],
  [80, GRAPHENE, customer, 'useCode'],
  [70, OXYGEN, visitViewer(undefined, 1), 'modifyTime cancel arrivalCode'],
  [70, OXYGEN, visitViewer('2', 1), 'modifyTime cancel'],
  [60, OXYGEN, visitViewer('3', 1), 'pay'],
  [60, OXYGEN, visitViewer('1', 1), 'remark staffCancel staffTime changePrice'],
  [80, OXYGEN, visitViewer('5', 1), 'remark cancel staffTime staffComplete'],
  [43, OXYGEN, visitViewer('1', 1), ''],
  [40, OXYGEN, visitViewer('0', 1), 'remove anew'],
  [60, OXYGEN, agent, 'cancel pay'],
  [80, OXYGEN, agent, ''],
  [80, GRAPHENE, agent, 'useCode'],
  [60, FLORA, agent, 'cancel pay modifyTimeFor'],
  [60, FLORA, { ...agent, where: 'file' } as const, 'cancelUnpaidFor pay modifyTimeFor'],
  [40, FLORA, agent, 'removeFor anew'],
  [60, OXYGEN, WORKBENCH, 'remark staffCancel changePrice'],
  [80, BEAUTY, WORKBENCH, 'remark staffCancel staffComplete'],
  [80, GRAPHENE, WORKBENCH, 'remark staffCancel staffTime staffComplete'],
  [10, FLORA, WORKBENCH, 'remark staffCancel accept'],
  [14, FLORA, WORKBENCH, 'remark logistics receive'],
  [20, FLORA, WORKBENCH, 'remark staffTime staffComplete'],
])('an appointment in %i for service %i offers %o "%s"', (status, serviceType, viewer, buttons) => {
  // Some lists give a clinic's `appointType` in every row.
  for (const more of [{}, { appointType: null }])
    expect(buttonsFor(visit(status, { serviceType, expressNum: 'SF1', ...more }), viewer).join(' ')).toBe(buttons)
})

// The two rows differ only in `appointType`: 0 keeps `staffTime`, 1 loses it.
test.each([
  [0, ['staffTime']],
  [1, []],
])('staff move a clinic visit only where it has a slot: %i', (appointType, buttons) => {
  const one = visit(20, { serviceType: 0, appointType })
  // Only `staffTime` is looked at, so other buttons may come or go without failing this test.
  expect(buttonsFor(one, WORKBENCH).filter((name) => name === 'staffTime')).toEqual(buttons)
})

// The years 2999 and 2020 keep the outcome independent of the day on which the tests run. In 70
// the start must have passed for emphasis; in 80 even a start far ahead is emphasised.
test.each([
  [70, '2999-01-07 14:00:00', false],
  [70, '2020-01-07 14:00:00', true],
  [80, '2999-01-07 14:00:00', true],
])('to complete one in %i of %s is emphasised: %s', (status, appointStartTime, main) => {
  expect(isMain('staffComplete', visit(status, { appointStartTime }))).toBe(main)
})

/**
 * One service at 100 booked twice, so each case below starts from 200.
 */
const serviceSkuJson = '[{"price":100,"appointNum":2,"properties":"[]"}]'
// With a card the whole 200 is covered, so 25 paid on a sent visit can only be freight. A trial
// ignores the card: 200 less the 9.9 paid gives 190.1, although `deductMoney` says 200. Without a
// card, 200 less 150 leaves the 50 that was deducted.
test.each([
  ['by a card', { payMoney: 0 }, '卡片抵扣 -¥200'],
  ['by a card, and sent', { serviceType: FLORA, payMoney: 25 }, '卡片抵扣 -¥200 运费 ¥25'],
  ['as a trial', { serviceOrigin: 1, deductMoney: '200', payMoney: 9.9 }, '优惠抵扣 -¥190.1'],
  [
    'as a trial at a clinic',
    { serviceType: 0, serviceOrigin: 1, deductMoney: '200', payMoney: 9.9 },
    '优惠抵扣 -¥190.1',
  ],
  ['by itself, and cheaper', { userCardId: null, deductMoney: '50', payMoney: 150 }, '优惠抵扣 -¥50'],
])('the sum of an appointment is explained: %s', (_, more, text) => {
  // `chargesOf` keeps a row for every kind of charge and gives false as the value of one that
  // doesn't apply, so those are dropped before the texts are compared.
  const charges = chargesOf(visit(70, { serviceSkuJson, ...more })).filter(([, value]) => value)
  expect(charges.flat().join(' ')).toBe(text)
})

// The same money is read in two ways: 150 paid and 50 deducted make 200 for an ordinary visit,
// while a trial leaves the deduction out and starts from 150.
test.each([
  ['an appointment', 2, 200],
  ['a trial', 1, 150],
])('the price of %s that is lowered once more starts from what it was', (_, serviceOrigin, original) => {
  const one = visit(60, { serviceOrigin, payMoney: '150', deductMoney: '50' })
  expect(pricesOf(one)).toEqual({ original, current: 150 })
})

// The text is the status name followed by the buttons, so 预约失败 alone also states that no button is
// offered. The first two rows show that `serviceLocation` changes the name of 14 but not its
// button.
test.each([
  [14, { serviceLocation: 1 }, '待完成 logistics'],
  [14, {}, '已发货 logistics'],
  [20, {}, '待完成 complete'],
  [60, { updateAppointSwitchButtonHidden: 0, cancelAppointSwitchButtonHidden: 0 }, '待付款 pay'],
  [50, { userCardId: null }, '预约失败'],
])('flora in %i with %j reads "%s"', (status, more, row) => {
  const one = visit(status, { serviceType: 5, ...more })
  expect([visitStatus(one), ...buttonsFor(one, customer)].join(' ')).toBe(row)
})

// In 10 the clinic's own department is named even when another is assigned; in 20 the assigned one
// wins. It may come as an object or as a bare text. The fifth value falls back to 甲 where a row
// omits it, and only the last row empties it, to reach the placeholder.
test.each([
  [10, { name: '乙' }, '甲'],
  [20, { name: '乙' }, '乙'],
  [40, null, '甲'],
  [40, '丙', '丙'],
  [10, null, '门诊待确定', ''],
])(
  'a clinic booked by date, in %i and assigned %j, is %s',
  (status, reDepartment, name, appointDepartmentName = '甲') => {
    // No row expects this name: the store must not stand in for a missing department.
    const storeVO = { name: '丁' }
    const one = visit(status, { serviceType: 0, appointType: 1, appointDepartmentName, reDepartment, storeVO })
    expect(placeInRow(one).name).toBe(name)
  },
)

// 93,784 seconds are one day of 86,400 and 7,384 more, which read 02:03:04. Days and hours are
// left out when there are none, but minutes and seconds stay down to 00:00.
test.each([
  [93_784, '1天02:03:04'],
  [86_400, '1天00:00:00'],
  [7384, '02:03:04'],
  [184, '03:04'],
  [0, '00:00'],
])('%i seconds read %s', (seconds, text) => {
  expect(timeLeftText(seconds * 1000)).toBe(text)
})

/**
 * Start and end are both this moment unless a row says otherwise, which is why the plain cases
 * show one time and not a span.
 */
const NINE = '2026-05-01 09:00:00'
// The words `moved`, `arrived` and `done` are no times: they reveal which field the text was taken
// from.
test.each([
  ['a span', { appointEndTime: '2026-05-01 10:00:00' }, '2026-05-01 09:00~10:00'],
  ['moved', { reAppointTime: 'moved' }, 'moved'],
  ['moved, and not confirmed', { reAppointTime: 'moved', appointStatus: 10 }, 'moved'],
  ['written off at the counter', { appointStatus: 80 }, 'arrived'],
  ['graphene, done', { appointStatus: 30, serviceType: 6 }, 'done'],
  ['unpaid', { appointStatus: 60 }, '2026-05-01 09:00'],
  ['a clinic at one moment', { appointStatus: 10, serviceType: 0 }, '2026-05-01 09:00'],
])('the time of an appointment: %s', (_, more, text) => {
  expect(
    timeOf({
      id: 1,
      appointStatus: 70,
      serviceType: 1,
      reAppointTime: null,
      appointStartTime: NINE,
      appointEndTime: NINE,
      writeOffStoreTime: 'arrived',
      completionTime: 'done',
      ...more,
    }),
  ).toBe(text)
})

const START = '2026-05-01 09:00:00'
// Without `useStatus` the visit's own status decides, so 21 runs and 80 doesn't. Once `useStatus`
// is given it overrules that in both directions, and without a start time there is no end to tell.
test.each([
  [{ appointStatus: 21 }, true],
  [{ appointStatus: 80 }, false],
  [{ appointStatus: 80, useStatus: 0 }, true],
  [{ appointStatus: 80, useStatus: 1 }, true],
  [{ appointStatus: 21, useStatus: 2 }, false],
  [{ appointStatus: 21, startTime: null }, false],
])('the device of %o runs: %s', (more, runs) => {
  const { appointStatus, ...rest } = { startTime: START, deviceDefMinute: 90, ...more }
  // 90 minutes from 09:00 end at 10:30.
  expect(runEndOf(visit(appointStatus, rest))).toBe(runs ? timeStamp('2026-05-01 10:30:00') : undefined)
})

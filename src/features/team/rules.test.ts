// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import type { TeamAppointment } from '@/api/teamCustomers'
import { spendingTime } from './detail/spending'
import { nextSortType } from './groups'
import { isLongNote } from './older/older'
import { isHighest, progressOf } from './upgrade'

/**
 * Each row's fields are spread last, so they replace the defaults, and an explicit null does too,
 * as writeOffStoreTime shows.
 */
const appointment = (more: Partial<TeamAppointment>) =>
  ({
    createTime: '2024-01-10 00:00:00',
    appointStartTime: '2024-02-01 14:00',
    appointEndTime: '2024-02-01 15:00',
    appointDate: '2024-02-01',
    reAppointTime: null,
    writeOffStoreTime: '到店',
    ...more,
  }) as TeamAppointment

// The first two rows differ only in createTime: midnight at the start of 10 January 2024 gives the
// start alone, one second earlier gives the whole range. The two rows with 改期 show that
// reAppointTime isn't used for every status.
it.each([
  [{ serviceType: 1, appointStatus: 70 }, '2024-02-01 14:00'],
  [{ serviceType: 1, appointStatus: 70, createTime: '2024-01-09 23:59:59' }, '2024-02-01 14:00~15:00'],
  [{ serviceType: 6, appointStatus: 30 }, '到店'],
  [{ serviceType: 6, appointStatus: 30, writeOffStoreTime: null }, '2024-02-01 14:00~15:00'],
  [{ serviceType: 1, appointStatus: 60 }, ''],
  [{ serviceType: 0, appointStatus: 10, appointType: 1, reAppointTime: '改期' }, '2024-02-01'],
  [{ serviceType: 0, appointStatus: 40, reAppointTime: '改期' }, '改期'],
  [{ serviceType: 5, appointStatus: 50 }, '2024-02-01 14:00~15:00'],
])('the time of %j', (one, time) => expect(spendingTime(appointment(one))).toBe(time))

it('a second tap on an order turns it round', () => {
  let sortType = 0
  // Each result is fed into the next tap: control 1 goes 0 → 1 → 2 → 1, control 2 then starts at 3
  // and turns to 4, and control 0 goes back to 0.
  expect([1, 1, 1, 2, 2, 0].map((control) => (sortType = nextSortType(sortType, control)))).toEqual([1, 2, 1, 3, 4, 0])
})

it('nobody is congratulated without a brand, and nothing less than nothing is missing', () => {
  expect(isHighest([])).toBe(false)
  expect(progressOf({ totalAmount: 10, currentAmount: 12 })).toEqual({ missing: 0, percent: 100 })
})

// Length and line breaks count separately: two short lines still fit, three don't.
it.each([
  ['字'.repeat(100), true],
  ['字'.repeat(40), false],
  ['a\r\nb', false],
  ['a\nb\nc', true],
])('a note may need unfolding', (note, long) => expect(isLongNote(note, 375)).toBe(long))

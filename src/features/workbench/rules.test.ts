/*
 * Checks how the workbench reads addresses into lists and filters, and which filters and new times
 * it turns down.
 */
import { expect, test } from 'vitest'
import { timeProblem } from '@/features/visits/newTime'
import { askedFilter, filterProblem, noFilter, SLOT_TYPES } from './filter'
import { askedList } from './lists'

// The row with `storeStatus` 0 guards a status that is falsy but real. The last shows that an
// unknown type falls back to list 0, where `storeStatus` isn't read.
test.for<[Record<string, string>, number, number | '']>([
  [{}, 0, ''],
  [{ type: '0', tabNum: '4' }, 0, 80],
  [{ tabNum: '3' }, 0, ''],
  [{ tabNum: '8' }, 0, 10],
  [{ type: '2', storeStatus: '0' }, 2, 0],
  [{ type: '9', storeStatus: '8' }, 0, ''],
])('the address %o', ([query, navId, status]) => expect(askedList(query)).toMatchObject({ navId, status }))

test('filters', () => {
  // The date counts from 1 and the service from 0, so 2 and 1 both pick the second choice of their
  // list.
  expect(askedFilter({ filterDate: '2', serviceTypesId: '1' }, SLOT_TYPES)).toMatchObject({
    dateType: 2,
    serviceType: 6,
  })
  expect(filterProblem({ ...noFilter(), appointStartTime: '2030-02-02', appointEndTime: '2030-02-01' })).toBe(
    '开始时间要小于结束时间',
  )
  // A start alone is enough to filter by.
  expect(filterProblem({ ...noFilter(), appointStartTime: '2030-02-02' })).toBe('')
})

// The very minute of now is still allowed. The old time carries seconds and the chosen one
// doesn't, yet they count as the same.
test.for([
  ['2030-01-01 09:59', '预约时间不能小于当前时间'],
  ['2030-01-02 14:00', '预约时间未修改'],
  ['2030-01-01 10:00', ''],
])('moving to %s', ([chosen, problem]) =>
  expect(timeProblem(chosen!, '2030-01-01 10:00', '2030-01-02 14:00:00')).toBe(problem),
)

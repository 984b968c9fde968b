// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { merged, timeForm } from './privateChat'

/**
 * The expected labels read this moment as 12:00, eight hours ahead of UTC.
 */
const NOW = Date.UTC(2024, 2, 7, 4)
const ago = (seconds: number) => new Date(NOW - seconds * 1000).toISOString()

// The first two rows lie 299 and 300 seconds behind the message before them, on either side of the
// limit for a new label.
test.each([
  [60, 359, ''],
  [60, 360, '11:59'],
  [13 * 3600, undefined, '昨天23:00'],
  [25 * 3600, undefined, '昨天11:00'],
  [49 * 3600, undefined, '2024-03-05 11:00'],
])('a message %i s old after one %s s old is labelled "%s"', (age, before, label) => {
  expect(timeForm(ago(age), before ? ago(before) : undefined, NOW)).toBe(label)
})

// All of them have the same time, so the ids decide, compared as numbers: as text '10' would come
// before '8'.
test("a sent message that the poll brings again shows once, behind the other's that came first", () => {
  const said = (id: string) => ({ id, content: '', createTime: ago(0), fromUserId: '1', toUserId: '2', type: 0 })
  expect(merged([said('8'), said('10')], [said('9'), said('10')]).map(({ id }) => id)).toEqual(['8', '9', '10'])
  // The phone's own copy of what the server now tells.
  expect(merged([said('8'), said('')], [said('9')]).map(({ id }) => id)).toEqual(['8', '9'])
})

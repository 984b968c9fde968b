/*
 * Checks `tiles` around a limit of 5: five items fit, while 6 and 12 both give five tiles plus
 * "...".
 */
import { expect, it } from 'vitest'
import { tiles } from './reportTiles'

const items = (count: number) =>
  Array.from({ length: count }, (_, i) => ({ detectionItemsNumber: i + 1, detectionItemsName: `第${i + 1}种` }))

it.each([
  [5, 5],
  [6, 6],
  [12, 6],
])('%d items make %d tiles', (count, length) => {
  const shown = tiles(items(count), 5)
  expect(shown).toHaveLength(length)
  expect(shown.at(-1)!.count).toBe(count > 5 ? '...' : '5项')
})

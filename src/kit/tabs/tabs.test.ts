import { expect, test } from 'vitest'
import { firstShown, selectedIndex } from './tabs'

const tabs = [{ type: 1 }, { type: 2 }, { type: 0 }]

test.each([
  [2, undefined, 2],
  ['1', undefined, 1],
  ['2', 'type', 1],
  [0, 'type', 2],
  [3, 'type', undefined],
])('%s by %s is the tab at %s', (selected, key, index) => {
  expect(selectedIndex(tabs, selected, key)).toBe(index)
})

test('from the fourth tab on, one tab stays before the selected one', () => {
  expect([0, 1, 2, 3, 5].map(firstShown)).toEqual([0, 0, 0, 2, 4])
})

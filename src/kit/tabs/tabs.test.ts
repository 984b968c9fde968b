import { expect, test } from 'vitest'
import { swiped } from './swiped'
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

const finger = (clientX: number, clientY = 0) => ({ clientX, clientY })
const toTheLeft = { from: [finger(300)], to: finger(100) }
test.each([
  ['to the left', 1, toTheLeft, [2]],
  ['to the right', 1, { from: [finger(100)], to: finger(300) }, [0]],
  ['beyond the last tab', 2, toTheLeft, []],
  ['that goes down', 1, { from: [finger(300)], to: finger(100, 400) }, []],
  ['of two fingers', 1, { from: [finger(300), finger(350)], to: finger(100) }, []],
])('a swipe %s, from tab %i of three', (_, tab, { from, to }, shown) => {
  const seen: number[] = []
  const hand = swiped(tab, 3, (next) => seen.push(next))
  hand.onTouchstartPassive({ touches: from } as unknown as TouchEvent)
  hand.onTouchendPassive({ changedTouches: [to] } as unknown as TouchEvent)
  expect(seen).toEqual(shown)
})

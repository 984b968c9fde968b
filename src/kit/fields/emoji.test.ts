/*
 * 😀 has length 2: 2 + 2 fits into four, 3 + 2 doesn't.
 */
import { expect, test } from 'vitest'
import { withEmoji } from './emoji'

test.each([
  ['ab', 'ab😀'],
  ['abc', 'abc'],
])('with room for four, "%s" and an emoji are "%s"', (text, whole) => expect(withEmoji(text, '😀', 4)).toBe(whole))

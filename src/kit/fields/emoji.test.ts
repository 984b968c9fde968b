import { expect, test } from 'vitest'
import { cutWhole, withEmoji } from './emoji'

test.each([
  ['abc', 'abc'],
  ['abcde', 'abcd'],
  ['ab😀c', 'ab😀'],
  ['abc😀', 'abc'],
])('"%s" cut to four is "%s"', (text, cut) => expect(cutWhole(text, 4)).toBe(cut))

test.each([
  ['ab', 'ab😀'],
  ['abc', 'abc'],
])('with room for four, "%s" and an emoji are "%s"', (text, whole) => expect(withEmoji(text, '😀', 4)).toBe(whole))

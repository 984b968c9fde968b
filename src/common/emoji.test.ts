import { expect, test } from 'vitest'
import { cutWhole } from './emoji'

test.each([
  ['abc', 'abc'],
  ['abcde', 'abcd'],
  ['ab😀c', 'ab😀'],
  ['abc😀', 'abc'],
])('"%s" cut to four is "%s"', (text, cut) => expect(cutWhole(text, 4)).toBe(cut))

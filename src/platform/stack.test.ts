import { expect, test } from 'vitest'
import { parseQuery } from './stack'

test.each([
  ['?q=100%2525&sort=', { q: '100%25', sort: '' }],
  ['refereeId=1&time=2&refereeId=3', { refereeId: '3', time: '2' }],
  ['note=a+b=c&flag&bad=%E4%', { note: 'a+b=c', flag: '', bad: '%E4%' }],
])('values are decoded once, and the last of a repeated key wins: %s', (text, query) =>
  expect(parseQuery(text)).toEqual(query),
)

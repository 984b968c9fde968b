/*
 * Pins down how shareLink rewrites a page's query: what the sender says replaces pairs of the same
 * name, and the rest keeps its order. The table fixes sender, time and host to compare whole
 * links; the last test leaves them to the defaults.
 */
import { expect, test } from 'vitest'
import { shareLink } from './links'

const host = 'https://web.example/'
const by = { refereeId: 'abc123456' }

test.each([
  ['a page without a query', 'pages/land/index', {}, 'pages/land/index?refereeId=abc123456&time=5'],
  [
    'somebody else shared it before',
    'pages/a/b?id=7&refereeId=xyz987654&time=1600000000000',
    {},
    'pages/a/b?id=7&refereeId=abc123456&time=5',
  ],
  [
    'the former referee stands in the middle',
    'pages/a/b?refereeId=1&goodsId=530',
    {},
    'pages/a/b?goodsId=530&refereeId=abc123456&time=5',
  ],
  [
    'a value that looks like the key',
    'pages/a/b?reRefereeId=1&x=refereeId',
    {},
    'pages/a/b?reRefereeId=1&x=refereeId&refereeId=abc123456&time=5',
  ],
  [
    'a question mark inside a value',
    '/pages/a/b?name=好吗?&id=7',
    {},
    'pages/a/b?name=好吗?&id=7&refereeId=abc123456&time=5',
  ],
  [
    'a channel, in a page that has a type of its own',
    'pages/a/b?type=1&id=7',
    { channel: 4 },
    'pages/a/b?id=7&refereeId=abc123456&type=4&time=5',
  ],
  [
    'a store shares',
    'pages/a/b?id=7',
    { by: { refereeId: 'store0001', shareType: 1 } as const },
    'pages/a/b?id=7&refereeId=store0001&shareType=1&time=5',
  ],
  ['nobody is credited', 'pages/a/b?id=7&type=1', { by: null, time: null }, 'pages/a/b?id=7&type=1'],
])('a shared link names its sender once: %s', (_, page, sent, expected) => {
  // A row's own `sent` is spread last, so `time: null` there beats the 5. The host already ends in
  // a slash, so the expected pages start without one.
  expect(shareLink(page, { by, time: 5, host, ...sent })).toBe(host + expected)
})

test('a link says by itself who shares it, and when', () => {
  // The host isn't fixed here, so the pattern is tied to the end only. Thirteen digits are a time
  // in milliseconds.
  expect(shareLink('pages/a/b')).toMatch(/pages\/a\/b\?refereeId=\d{9}&time=\d{13}$/)
})

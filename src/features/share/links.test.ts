import { expect, test } from 'vitest'
import { shareLink } from './links'

const base = 'https://web.example/'
const mine = 'abc123456'

test.each([
  ['a page without a query', 'pages/land/index', {}, 'pages/land/index?refereeId=abc123456'],
  [
    'a page with one',
    'pages/dynamic/index?id=7&share=true',
    {},
    'pages/dynamic/index?id=7&share=true&refereeId=abc123456',
  ],
  [
    'somebody else shared it before',
    'pages/a/b?id=7&refereeId=xyz987654&time=1600000000000',
    { time: 5 },
    'pages/a/b?id=7&refereeId=abc123456&time=5',
  ],
  [
    'the former referee stands in the middle',
    'pages/a/b?refereeId=1&goodsId=530',
    {},
    'pages/a/b?goodsId=530&refereeId=abc123456',
  ],
  [
    'a value that looks like the key',
    'pages/a/b?reRefereeId=1&x=refereeId',
    {},
    'pages/a/b?reRefereeId=1&x=refereeId&refereeId=abc123456',
  ],
  ['a question mark inside a value', '/pages/a/b?name=好吗?&id=7', {}, 'pages/a/b?name=好吗?&id=7&refereeId=abc123456'],
  ['a channel', 'pages/a/b?id=7', { type: 4, time: 5 }, 'pages/a/b?id=7&refereeId=abc123456&type=4&time=5'],
])('a shared link names its sender once: %s', (_, path, more, expected) => {
  expect(shareLink(base, path, { refereeId: mine, ...more })).toBe(base + expected)
})

test('a link without a sender says nothing about one', () => {
  expect(shareLink(base, 'pages/a/b?id=7', { refereeId: undefined })).toBe(`${base}pages/a/b?id=7`)
})

// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { currentPages, top } from './openPages'
import { nav, parseQuery, startPages } from './stack'
import { goOnWith } from './work'

vi.mock('./history', () => ({ entry: () => null, leftPages: () => null, write() {}, go: async () => {}, onMove() {} }))

test.each([
  ['?q=100%2525&sort=', { q: '100%25', sort: '' }],
  ['refereeId=1&time=2&refereeId=3', { refereeId: '3', time: '2' }],
  ['note=a+b=c&flag&bad=%E4%', { note: 'a+b=c', flag: '', bad: '%E4%' }],
])('values are decoded once, and the last of a repeated key wins: %s', (text, query) =>
  expect(parseQuery(text)).toEqual(query),
)

test.each([
  ['back', () => nav.back(), ['home', 'list']],
  ['elsewhere', () => nav.replace('/done'), ['home', 'list']],
  ['on', () => nav.push('/done'), ['home', 'list']],
])('an answer leads %s while the user is going back: he stays where he went', async (_, lead, open) => {
  await startPages({ load: async () => ({ default: {} }), tabs: [], home: 'home', first: () => 'home' })
  await nav.push('/list')
  await nav.push('/form')
  const form = top.value
  void nav.back()
  goOnWith({ page: form, changes: false })
  await lead()
  expect(currentPages().map(({ route }) => route)).toEqual(open)
})

test('a form that is covered when its answer comes makes way for the result, with the page below it', async () => {
  await startPages({ load: async () => ({ default: {} }), tabs: [], home: 'home', first: () => 'home' })
  for (const url of ['/list', '/form', '/other']) await nav.push(url)
  goOnWith({ page: currentPages()[2], changes: true })
  await nav.replace('/done', { pages: 2 })
  goOnWith({ page: undefined, changes: false })
  await nav.back()
  await expect.poll(() => currentPages().map(({ route }) => route)).toEqual(['home', 'done'])
})

test('a double tap on what takes the place of two pages takes no third', async () => {
  await startPages({ load: async () => ({ default: {} }), tabs: [], home: 'home', first: () => 'home' })
  await nav.push('/list')
  await nav.push('/form')
  await Promise.all([1, 2].map(() => nav.replace('/done', { pages: 2 })))
  expect(currentPages().map(({ route }) => route)).toEqual(['home', 'done'])
})

import { expect, test } from 'vitest'
import { makeWhole, type Empty } from './whole'

const person = (): Record<string, Empty> => ({
  name: '',
  pictures: [],
  friends: [person],
  '?store': store,
  home: store,
})
const store = () => ({ address: '' as const })

test.each([
  [{ name: null }, { name: '', pictures: [], friends: [], home: { address: '' } }],
  [
    {
      name: '林',
      pictures: null,
      friends: [{ name: '周', pictures: ['a'], friends: null, home: {} }],
      store: {},
      home: null,
    },
    {
      name: '林',
      pictures: [],
      friends: [{ name: '周', pictures: ['a'], friends: [], home: { address: '' } }],
      store: { address: '' },
      home: { address: '' },
    },
  ],
])('what was promised is there, empty, and what may be missing stays away: %j', (answer, whole) => {
  makeWhole(answer, person)
  expect(answer).toEqual(whole)
})

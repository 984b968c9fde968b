import { expect, test } from 'vitest'
import { makeWhole, withKnown, type Shape } from './whole'

const store = (): Record<string, Shape> => ({ id: 0, address: '', '*': 1 })
const person = (): Record<string, Shape> => ({
  name: '',
  pictures: [''],
  friends: [person],
  '?store': store,
  home: store,
  '?inviter': 0,
  '?age': 1,
  '?note': 2,
})
const page = (): Record<string, Shape> => ({ records: [store], total: 1 })
const nobody = { name: '', pictures: [], friends: [], home: { address: '' } }

test.each<[string, unknown, Shape, unknown]>([
  [
    'what was promised is there, empty, and what may be missing stays away',
    { name: null, store: null },
    person,
    { ...nobody, store: null },
  ],
  [
    'so it is at every depth',
    { name: '林', friends: [{ name: '周', pictures: ['a'], home: { id: 7 } }], store: { id: 8 } },
    person,
    {
      ...nobody,
      name: '林',
      friends: [{ ...nobody, name: '周', pictures: ['a'], home: { id: '7', address: '' } }],
      store: { id: '8', address: '' },
    },
  ],
  [
    'a record that may be missing is missing when it is empty',
    { store: {}, home: {} },
    person,
    { ...nobody, store: null },
  ],
  ['or when it came as an empty list', { store: [] }, person, { ...nobody, store: null }],
  ['an answer without its record has none', { code: 0 }, () => ({ '?data': store }), { code: 0, data: null }],
  [
    'ids and texts that come as numbers are texts, numbers stay',
    { name: 12, inviter: 9, age: 3 },
    person,
    { ...nobody, name: '12', inviter: '9', age: 3 },
  ],
  [
    'numbers that come as texts are numbers, where they are promised and where they read as such',
    [{ age: '3', note: '3' }, { age: '-1.50' }, { age: '' }, { age: '保密' }],
    [person],
    [{ age: 3, note: '3' }, { age: -1.5 }, { age: '' }, { age: '保密' }].map((one) => ({ ...nobody, ...one })),
  ],
  [
    'an id of 0 is none, however it comes',
    { name: '0', store: { id: '0' }, home: { id: 0 } },
    person,
    {
      ...nobody,
      name: '0',
      store: { id: 0, address: '' },
      home: { id: 0, address: '' },
    },
  ],
  [
    'what stands by names that the type leaves open is made whole, too',
    { 3001: '2', 3002: null, 3003: 5 },
    store,
    { address: '', 3001: 2, 3002: null, 3003: 5 },
  ],
  ['a list may come as nothing', null, [store], []],
  ['or as a mere yes', true, [store], []],
  ['or as an empty record', {}, [store], []],
  ['a list may come as a text with commas', '3,5', [0], ['3', '5']],
  ['a list may come as a page', { records: [{ id: 4, address: '' }] }, [store], [{ id: '4', address: '' }]],
  ['a page may come as a list', [{ id: 4, address: '' }], page, { records: [{ id: '4', address: '' }] }],
  ['a page may come as nothing', null, page, { records: [] }],
  ['an answer that is one thing or a record', 5, store, 5],
])('%s', (_, answer, shape, whole) => expect(makeWhole(answer, shape)).toEqual(whole))

test('a list knows what the answer leaves out', () => {
  const answer = { id: '7', amount: null, type: undefined, count: 0, name: '' }
  expect(withKnown(answer, { amount: '5.00', type: 3, count: 2, time: '今天' })).toEqual({
    ...answer,
    amount: '5.00',
    type: 3,
    time: '今天',
  })
})

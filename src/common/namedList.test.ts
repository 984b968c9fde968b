/*
 * Checks that the list is found by its entries having names, and that an empty one comes back
 * otherwise.
 */
import { expect, test } from 'vitest'
import { namedList } from './namedList'

// `tags` is a list too, but texts have no `name`, so the search goes on.
test.each([
  ['whatever their list is called', { id: 1, tags: ['新'], childList: [{ id: 11, name: '物流配送' }] }, ['物流配送']],
  ['none yet', { id: 2, name: '优惠与积分', childList: null }, []],
  ['no record', undefined, []],
])('the named entries of a record: %s', (_, one, names) => {
  expect(namedList(one).map(({ name }) => name)).toEqual(names)
})

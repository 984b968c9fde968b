/*
 * Checks the order, the limit of ten and what counts as the same search.
 */
import { expect, it } from 'vitest'
import { withSearch } from './earlier'

it('keeps the last searches, each once, the newest first', () => {
  expect(withSearch('b', [...'abc']).join('')).toBe('bac')
  expect(withSearch('z', [...'abcdefghij']).join('')).toBe('zabcdefghi')
  const [tea, cream] = [
    { id: 0, name: '茶' },
    { id: 1, name: '面霜' },
  ]
  // Compared by name, the new 茶 replaces the one with id 0.
  expect(withSearch({ id: 2, name: '茶' }, [cream, tea], 10, (one) => one.name)).toEqual([{ id: 2, name: '茶' }, cream])
})

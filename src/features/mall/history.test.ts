/*
 * Checks that a repeated keyword moves to the front and that a full list loses its oldest.
 */
import { expect, it } from 'vitest'
import { MOST, remember } from './history'

it('keeps the last keywords, each once, the newest first', () => {
  expect(remember(['茶', '面霜'], '面霜')).toEqual(['面霜', '茶'])
  const full = Array.from({ length: MOST }, (_, i) => `词${i}`)
  expect(remember(full, '新')).toEqual(['新', ...full.slice(0, -1)])
})

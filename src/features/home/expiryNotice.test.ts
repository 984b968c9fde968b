/*
 * Walks one stored record through a series of days and users. Each step depends on what the one
 * before it stored, so their order matters.
 */
import { expect, test } from 'vitest'
import { mayTellExpiry } from './expiryNotice'

test('the notice about expiring grades opens once a day for each user', () => {
  const steps: [id: string, day: string, opens: boolean][] = [
    ['1', '2026-03-01', true],
    ['1', '2026-03-01', false],
    ['2', '2026-03-01', true],
    ['2', '2026-03-02', true],
    // The phone's clock was set back.
    ['2', '2026-02-27', false],
  ]
  for (const [id, day, opens] of steps) expect(mayTellExpiry(id, day), `${id} on ${day}`).toBe(opens)
})

import { expect, test, vi } from 'vitest'
import { calcTimeOut, type CacheTable } from './cache'
import { storage } from './storage'

test.each([
  ['never fetched', {}, 'stale'],
  ['marked stale', { timeout: 0, value: 1e15 }, 'stale'],
  ['just within its time', { timeout: 1_000_000, value: '60000' }, 'fresh'],
  ['a moment too old', { timeout: 999_999, value: 60000 }, 'stale'],
])('%s', (_, entry, state) => {
  vi.useFakeTimers({ now: 1_060_000 })
  const table: CacheTable =
    'value' in entry ? { userInfoValidityPeriod: { name: 'userInfoValidityPeriod', ...entry } } : {}
  storage.setStore({ key: 'app_config', value: table, type: 'sync' })
  const called: string[] = []
  calcTimeOut(
    'userInfoValidityPeriod',
    () => called.push('stale'),
    () => called.push('fresh'),
  )
  expect(called).toEqual([state])
  vi.useRealTimers()
})

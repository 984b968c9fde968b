/*
 * Runs forgetPerson and saved against the phone's small storage: what a logout takes away, and how
 * a value stored in an older shape or version is read.
 */
import { expect, test } from 'vitest'
import { getStorage, setStorage, storageKeys } from '@/platform/smallStorage'
import { forgetPerson } from './logout'
import { personal, saved } from './saved'

test('with the user goes whatever was stored or held for him, by whomever, but not what is known of the phone', () => {
  const address = saved('addressCur', {})
  const referee = saved('rebrandId', '')
  // Stored as orl-rebrandId, which logout.ts lists among what stays; orl-addressCur isn't listed
  // and goes.
  const draft = personal(() => '')
  address.value = { mobile: '13800000001' }
  referee.value = '600010004'
  draft.value = '13800000001'
  setStorage('somePageWritten', '13800000001')
  setStorage('device_id', 'd1')

  forgetPerson()
  expect([address.value, draft.value, getStorage('somePageWritten')]).toEqual([{}, '', ''])
  expect(referee.value).toBe('600010004')
  expect(storageKeys().sort()).toEqual(['device_id', 'orl-rebrandId'])
})

test('what an older app has stored is read as the app is now', () => {
  // Written past `saved`, under the prefixed key that it reads; without a version it counts as
  // version 0.
  const stored = (value: unknown, version?: number) => setStorage('orl-figures', { value, dateTime: 1, version })
  const none = { income: { wait: 0, frozen: 0 }, team: [] as string[], tip: '' }
  const read = (change?: Parameters<typeof saved>[2]) => saved('figures', none, change).value

  stored({ income: { wait: 5 }, tip: null, more: 1 })
  expect(read()).toEqual({ income: { wait: 5, frozen: 0 }, team: [], tip: '', more: 1 })
  stored({ income: 5, team: {} })
  expect(read()).toEqual(none)
  stored({ team: [null, 'a'] })
  expect(read()).toEqual({ ...none, team: ['a'] })

  stored({ tip: 'a' })
  expect(read({ version: 1 })).toEqual(none)
  const shout = { version: 1, upgrade: ({ tip }: typeof none) => ({ tip: tip.toUpperCase() }) }
  expect(read(shout)).toEqual({ ...none, tip: 'A' })
  // The setter stores version 1 beside the value, so the next read skips `upgrade`: 'b' stays 'b'
  // and doesn't become 'B'.
  saved('figures', none, shout).value = { ...none, tip: 'b' }
  expect(read(shout)).toEqual({ ...none, tip: 'b' })
})

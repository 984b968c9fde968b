import { expect, test } from 'vitest'
import { getStorage, setStorage, storageKeys } from '@/platform/storage'
import { forgetPerson, personal, saved } from './saved'

test('with the user goes whatever was stored or held for him, by whomever, but not what is known of the phone', () => {
  const address = saved('addressCur', {})
  const referee = saved('rebrandId', '')
  const draft = personal(() => '')
  address.value = { mobile: '13800000001' }
  referee.value = '600010004'
  draft.value = '13800000001'
  setStorage('somePageWritten', '13800000001')
  setStorage('device_id', 'd1')

  const giveBack = forgetPerson()
  expect([address.value, draft.value, getStorage('somePageWritten')]).toEqual([{}, '', ''])
  expect(referee.value).toBe('600010004')
  expect(storageKeys().sort()).toEqual(['device_id', 'orl-rebrandId'])

  giveBack()
  expect([address.value, draft.value, getStorage('somePageWritten')]).toEqual([
    { mobile: '13800000001' },
    '13800000001',
    '13800000001',
  ])
})

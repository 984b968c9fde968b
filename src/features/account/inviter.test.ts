import { expect, test } from 'vitest'
import type { Inviter } from '@/api/login'
import { inviterName, shorten } from './inviter'

const inviter: Inviter = {
  id: 1,
  realName: '林晓月',
  nickName: '小月',
  phone: '13812345678',
  avatar: '',
  privacyType: '1',
}

test.each<[string, Partial<Inviter>]>([
  ['林晓月', {}],
  ['小月', { privacyType: '0' }],
  ['小月', { realName: '' }],
  ['138****5678', { privacyType: '0', nickName: '' }],
  ['138****5678', { realName: '', nickName: '' }],
])('%s %o', (name, change) => {
  expect(inviterName({ ...inviter, ...change })).toBe(name)
})

test('long names', () => {
  expect(['abcdefghijkl', 'abcdefghij'].map(shorten)).toEqual(['abcdefghij...', 'abcdefghij'])
})

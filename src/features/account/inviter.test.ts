import { expect, test } from 'vitest'
import type { Inviter } from '@/api/login'
import { inviterName } from './inviter'

const inviter: Inviter = {
  id: 1,
  realName: '林晓月',
  nickName: '小月',
  phone: '13812345678',
  avatar: '',
  privacyType: '1',
}

test.each<[string, Partial<Inviter>, most?: number]>([
  ['林晓月', {}],
  ['小月', { privacyType: '0' }],
  ['小月', { realName: '' }],
  ['138****5678', { privacyType: '0', nickName: '' }],
  ['138****5678', { realName: '', nickName: '' }, 10],
  ['abcdefghij...', { realName: 'abcdefghijkl' }, 10],
  ['abcdefghij', { realName: 'abcdefghij' }, 10],
])('%s %o', (name, change, most) => {
  expect(inviterName({ ...inviter, ...change }, most)).toBe(name)
})

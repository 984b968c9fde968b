// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { getStorage, setStorage } from '@/platform/smallStorage'
import { endLogin, giveBack, lookBack } from './aside'
import { forgetPerson } from './logout'
import { saved } from './saved'
import { userInfo } from './user'

const drafts = saved<string[]>('drafts', [])
const texts = saved<Record<string, string>>('unsentTexts', {})
const INQUIRIES = 'ai-detectionid-iq'
// endLogin() reads and seals these values under the user's id before it runs forgetPerson. What is
// written afterwards is the guest's, so giveBack() has two sides to join.
beforeEach(() => {
  drafts.value = ['露水']
  texts.value = { first: '在吗', second: '喝茶' }
  setStorage(INQUIRIES, [{ id: '9001' }])
  userInfo.value = { id: '600010001', nickName: '林晓月' }
  endLogin(forgetPerson)
  drafts.value = ['客人写的']
  texts.value = { second: '散步' }
})

test('after a login that ran out nothing says whose it was, and he has it again beside what he began as a guest', async () => {
  expect(JSON.stringify({ ...localStorage, ...sessionStorage })).not.toMatch(/600010001|林晓月|露水|9001/)
  // The server couldn't say at once who has logged in, and he has begun another one meanwhile.
  setStorage(INQUIRIES, [{ id: '9002' }])
  await giveBack('600010001')
  // In a list the guest's entries come first. In an object his value wins where both have the key:
  // 'second' stays 散步, and only 'first' comes back.
  expect([drafts.value, texts.value]).toEqual([['客人写的', '露水'], { first: '在吗', second: '散步' }])
  expect(getStorage(INQUIRIES)).toEqual([{ id: '9002' }, { id: '9001' }])
})

test.each([
  ['somebody else has logged in', () => giveBack('600010002')],
  ['its user has logged in and out', () => giveBack('600010001').then(forgetPerson)],
  [
    'seven days have gone',
    () => {
      // Eight days are past the limit of seven. Only Date is faked, so real timers go on running.
      vi.useFakeTimers({ now: Date.now() + 8 * 86_400_000, toFake: ['Date'] })
      lookBack()
      vi.useRealTimers()
    },
  ],
])('it has gone for good once %s', async (_, happens) => {
  await happens()
  // Emptied first, so that anything found below could only have come from the second giveBack().
  drafts.value = []
  await giveBack('600010001')
  expect(drafts.value).toEqual([])
})

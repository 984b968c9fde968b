/*
 * Runs the day filter through `sifted` over a fake server of a thousand records, and checks how a
 * record is matched to a member. The fake notes each page asked for, so the test can tell an early
 * stop from a full read.
 */
import { expect, test } from 'vitest'
import { KIND } from '@/api/chat'
import type { MessageRecord } from '@/api/circleAdmin'
import { sifted } from '@/kit/lists/sifted'
import { dayOf, isBeyond, isFrom } from './sifting'

/**
 * Fifty records share a day, and higher ids are older: ids 550 to 599 give 31 - 11, the 20th.
 */
const record = (id: number, more: Partial<MessageRecord> = {}): MessageRecord => ({
  id,
  receiveUserId: '1',
  sendMsgType: KIND.TEXT,
  showContext: '',
  msgPropertyType: 'txt',
  nickName: '小林',
  avatar: 'a.png',
  sendTime: `2024-03-${String(31 - Math.floor(id / 50)).padStart(2, '0')} 10:00:00`,
  ...more,
})

test.each(['the newest first', 'the oldest first'])(
  'finds a day in a long talk, %s, and reads no further',
  async (order) => {
    const all = Array.from({ length: 1000 }, (_, id) => record(id))
    if (order === 'the oldest first') all.reverse()
    const asked: number[] = []
    const list = sifted(
      async ({ page, limit }) => {
        asked.push(page)
        return { code: 0, msg: '', data: { records: all.slice((page - 1) * limit, page * limit), total: all.length } }
      },
      (one) => dayOf(one) === '2024-03-20',
      isBeyond('2024-03-20'),
    )
    const rows: MessageRecord[] = []
    // `total` starts at 1 only to let the first round run; after that the list's own total
    // decides.
    for (let page = 1, total = 1; rows.length < total; page++) {
      const { data } = await list({ page, limit: 10 })
      rows.push(...data.records)
      total = data.total
    }
    expect(rows.map(({ id }) => Number(id)).sort((a, b) => a - b)).toEqual(
      Array.from({ length: 50 }, (_, i) => 550 + i),
    )
    expect(asked.length).toBeLessThan(8)
  },
)

test.each([
  [{ pushUserId: '7' }, true],
  [{ pushUserId: '7', nickName: '改过的名字' }, true],
  [{ pushUserId: '8' }, false],
  [{}, true],
  [{ nickName: '王雨桐' }, false],
])('a record with %o is of the member: %s', (more, expected) => {
  // The sender's id wins over a changed name; without an id, name and picture must both match.
  expect(isFrom({ userId: '7', nickName: '小林', avatar: 'a.png' })(record(1, more))).toBe(expected)
})

/*
 * Takes one record through a save whose answer is lost, and a second save after more typing.
 */
import { expect, test, vi } from 'vitest'
import { useEdit } from './useEdit'

test('what somebody else has changed stays, though the answer to the first try got lost', async () => {
  let record = { name: '林晓', note: '' }
  const write = vi.fn(async (sent: typeof record) => void (record = { ...sent }))
  const lost = { code: 1, msg: '网络不太顺畅，请稍后再试', status: 0, told: true }
  let isCut = false
  const read = () => (isCut ? Promise.reject(lost) : Promise.resolve({ ...record }))
  const { draft, load, save } = useEdit(undefined, { name: '', note: '' }, { read, write })
  await load()
  record.note = '对精油过敏'
  draft.value.name = '林晓月'
  // The record is stored, but reading it back fails too, so `save()` can't tell that it went and
  // throws the failure on.
  write.mockImplementationOnce(async (sent) => {
    record = { ...sent }
    isCut = true
    throw lost
  })
  await expect(save()).rejects.toBe(lost)
  isCut = false
  draft.value.name = '林小月'
  await save()
  expect(record).toEqual({ name: '林小月', note: '对精油过敏' })
})

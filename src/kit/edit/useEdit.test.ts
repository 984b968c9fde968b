import { expect, test, vi } from 'vitest'
import { useEdit } from './useEdit'

test('what somebody else has changed stays, though the answer to the first try got lost', async () => {
  let record = { name: '林晓', note: '' }
  const write = vi.fn(async (sent: typeof record) => void (record = { ...sent }))
  const { draft, load, save } = useEdit(undefined, { name: '', note: '' }, { read: async () => ({ ...record }), write })
  await load()
  record.note = '对精油过敏'
  draft.value.name = '林晓月'
  const lost = { code: 1, msg: '网络不太顺畅，请稍后再试', status: 0, told: true }
  write.mockImplementationOnce(async (sent) => {
    record = { ...sent }
    throw lost
  })
  await expect(save()).rejects.toBe(lost)
  draft.value.name = '林小月'
  await save()
  expect(record).toEqual({ name: '林小月', note: '对精油过敏' })
})

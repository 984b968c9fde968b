import { beforeEach, expect, test, vi } from 'vitest'
import { msg } from '@/common/msg'
import { saveChanges } from './saveChanges'

const ask = vi.spyOn(msg, 'showModal')
const answers = (confirm: boolean) => ask.mockResolvedValue({ confirm, cancel: !confirm })
beforeEach(() => void ask.mockReset())

const was = { place: { name: '林晓', phone: '1' }, region: ['浙江省', '杭州市'], isDefault: false }
const write = vi.fn<(record: typeof was) => Promise<void>>(async () => {})
const save = (mine: typeof was, now: typeof was) =>
  saveChanges(was, mine, { read: async () => now, write, names: { place: '收货人', region: '地区' } })

test('what others have changed meanwhile stays, down to the fields of a field', async () => {
  const now = { ...was, place: { name: '林晓月', phone: '1' }, isDefault: true }
  const { saved } = await save({ ...was, place: { name: '林晓', phone: '2' } }, now)
  expect(saved).toBe(true)
  expect(write).toHaveBeenLastCalledWith({ ...now, place: { name: '林晓月', phone: '2' } })
  expect(ask).not.toHaveBeenCalled()
})

test.each([
  [true, ['浙江省', '宁波市']],
  [false, ['上海市']],
])('where both have changed the same the user decides: his own %s', async (own, region) => {
  answers(own)
  write.mockClear()
  const ended = await save({ ...was, region: ['浙江省', '宁波市'] }, { ...was, region: ['上海市'] })
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ about: '地区' }))
  expect(ended).toMatchObject({ saved: own, draft: { region } })
  expect(write).toHaveBeenCalledTimes(own ? 1 : 0)
})

const refused = { code: 1, msg: '地址不存在', status: 200, told: true }
test('what was typed for a record that is gone is saved as a new one', async () => {
  answers(true)
  const add = vi.fn(async () => {})
  const mine = { ...was, isDefault: true }
  expect(await saveChanges(was, mine, { read: () => Promise.reject(refused), write, add })).toMatchObject({
    saved: true,
  })
  expect(add).toHaveBeenCalledWith(mine)
})

test('nobody takes a record for gone because the line is', async () => {
  const offline = { code: 1, msg: '网络不太顺畅，请稍后再试', status: 0, told: true }
  const saving = saveChanges(was, was, { read: () => Promise.reject(offline), write, add: write })
  await expect(saving).rejects.toBe(offline)
  expect(ask).not.toHaveBeenCalled()
})

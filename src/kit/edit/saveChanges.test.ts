/*
 * Plays a server with `read`, `write` and `add`, and a user who answers the question through a
 * mocked `showModal`. The tests follow a save from the reading of the current record through a
 * possible question to the writing. They also cover records that can't be read, answers that get
 * lost, and the two relatives for a single choice and for ending something.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { msg } from '@/common/msg'
import { actAsSeen, saveChanges, saveChoice } from './saveChanges'

const ask = vi.spyOn(msg, 'showModal')
const was = { name: '林晓', region: ['浙江省', '杭州市'], isDefault: false, note: '' }
const write = vi.fn<(record: typeof was) => Promise<void>>(async () => {})
// An answer set by one test must not reach the next, so `ask` is reset. For `write` it is enough
// to forget its calls.
beforeEach(() => {
  ask.mockReset()
  write.mockClear()
})
/**
 * `mine` is what the user has changed and `now` what others have, each over the record as it was
 * opened. `names` holds the words put before a field's value in the question.
 */
const save = (mine: Partial<typeof was>, now: Partial<typeof was>) =>
  saveChanges(
    { opened: was },
    { ...was, ...mine },
    { read: async () => ({ ...was, ...now }), write, names: { region: '地区：' }, notes: ['note'] },
  )

// Confirming writes the user's region, cancelling puts the others' into the draft, and the back
// key leaves the typed one there. The last two write nothing.
test.each([
  ['confirm', ['浙江省', '宁波市'], true],
  ['cancel', ['上海市'], false],
  ['back key', ['浙江省', '宁波市'], false],
])('where both have changed the same the user decides: %s', async (answer, region, saved) => {
  // The back key is neither button: both flags are false, and that must not be taken for a choice
  // of the others' value.
  ask.mockResolvedValue({ confirm: answer === 'confirm', cancel: answer === 'cancel' })
  const ended = await save({ name: '林晓月', region: ['浙江省', '宁波市'] }, { region: ['上海市'] })
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ about: '地区：上海市' }))
  // Whatever he decides, the rest of what he has typed is there.
  expect(ended).toMatchObject({ saved, draft: { name: '林晓月', region } })
  expect(write).toHaveBeenCalledTimes(saved ? 1 : 0)
})

// He is asked when the time now differs both from what he saw and from what he chose. Choosing
// 10:00 again counts as a choice, so a move to 14:00 is asked about, whereas a merged form would
// quietly take over the 14:00.
test.each([
  ['another one', '10:00', '15:00', '14:00', true],
  ['the one that he saw', '10:00', '10:00', '14:00', true],
  ['what others have chosen, too', '10:00', '14:00', '14:00', false],
  ['and nobody else has', '10:00', '15:00', '10:00', false],
])('of a time that was changed meanwhile he hears when he chooses %s', async (_, seen, mine, now, asked) => {
  // He declines, so whenever the question comes nothing may be sent; the counts are either one
  // question or one sending.
  ask.mockResolvedValue({ confirm: false, cancel: true })
  const send = vi.fn(async () => {})
  await saveChoice({ time: seen }, { time: mine }, { read: async () => ({ time: now }), write: send })
  expect([ask, send].map(({ mock }) => mock.calls.length)).toEqual(asked ? [1, 0] : [0, 1])
})

/**
 * Status 0 marks a request that got no answer at all, unlike `refused` further down.
 */
const offline = { code: 1, msg: '网络不太顺畅，请稍后再试', status: 0, told: true }
test.each([
  ['as he has seen it', { time: '10:00' }, true, true],
  ['moved, and he goes on', { time: '11:00' }, true, true],
  ['moved, and he lets it be', { time: '11:00' }, false, false],
  ['gone', null, true, true],
  ['not to be read just now', undefined, true, true],
])('something is ended that is %s', async (_, now, goesOn, ended) => {
  ask.mockResolvedValue({ confirm: goesOn, cancel: !goesOn })
  const end = vi.fn(async () => {})
  // In the table null is a record that is gone and undefined one that can't be read. Neither gives
  // anything to compare, so the ending goes ahead without a question.
  const read = async () => (now === undefined ? Promise.reject(offline) : now)
  const ending = actAsSeen({ time: '10:00' }, { read, write: end, names: { time: '预约时间：' } })
  await expect(ending).resolves.toBe(ended)
  expect(end).toHaveBeenCalledTimes(ended ? 1 : 0)
  expect(ask.mock.calls.map(([{ about }]) => about)).toEqual(now?.time === '11:00' ? ['预约时间：11:00'] : [])
})

test('notes that have become one are looked at before they go', async () => {
  // Nothing conflicts here, yet the save stops with the joined note in the draft, the others'
  // words first.
  const { draft, opened, saved } = await save({ note: '带毛巾' }, { note: '对精油过敏' })
  expect([draft.note, saved]).toEqual(['对精油过敏\n带毛巾', false])
  // Going on from the returned `opened`, the joined note is the user's own change over what
  // stands, so the second save writes it without stopping.
  await saveChanges({ opened }, draft, { read: async () => opened, write })
  expect(write).toHaveBeenCalledExactlyOnceWith(draft)
})

test('what he has sent himself, though the answer got lost, is nobody else’s', async () => {
  const [sent, mine] = [
    { ...was, name: '林晓月' },
    { ...was, name: '林小月' },
  ]
  // The server already has 林晓月 from his first try. Without `sent` that name would look like a
  // change by somebody else, and he would be asked about his own words.
  await saveChanges({ opened: was, sent }, mine, { read: async () => sent, write })
  expect(write).toHaveBeenCalledExactlyOnceWith(mine)
  expect(ask).not.toHaveBeenCalled()
})

test.each([
  ['has arrived', '林晓月', true],
  ['has not', '林晓', false],
])('where no answer comes, the record says whether the change %s', async (_, name, arrived) => {
  const mine = { ...was, name: '林晓月' }
  // The first reading, before the write, gives the old record; later ones show whether the write
  // got through.
  const read = vi.fn(async () => ({ ...was, name })).mockResolvedValueOnce(was)
  const saving = saveChanges({ opened: was }, mine, { read, write: () => Promise.reject(offline) })
  // If the record has the new name, the lost answer doesn't matter. If it still has the old one,
  // the caller gets the error of the write itself.
  await (arrived ? expect(saving).resolves.toMatchObject({ saved: true }) : expect(saving).rejects.toBe(offline))
})

/**
 * Status 200 with an error code: the server was reached and says that there is no such record.
 */
const refused = { code: 1, msg: '地址不存在', status: 200, told: true }
test('what was typed for a record that is gone is saved as a new one', async () => {
  ask.mockResolvedValue({ confirm: true, cancel: false })
  const add = vi.fn(async () => {})
  const mine = { ...was, isDefault: true }
  const ended = saveChanges({ opened: was }, mine, { read: () => Promise.reject(refused), write, add })
  await expect(ended).resolves.toMatchObject({ saved: true })
  // The whole form goes into the new record, including the fields that he left alone.
  expect(add).toHaveBeenCalledWith(mine)
})

test('a server that doesn’t tell the record has the last word all the same', async () => {
  const mine = { ...was, name: '林晓月' }
  // The same refusal with status 404 says nothing certain about the record, so the change is sent
  // without a question.
  const unknown = { ...refused, status: 404, msg: '服务暂时不可用，请稍后再试' }
  // `add` is the same mock, so exactly one call also rules out that the record is both written and
  // added.
  await saveChanges({ opened: was }, mine, { read: () => Promise.reject(unknown), write, add: write })
  expect(write).toHaveBeenCalledExactlyOnceWith(mine)
  expect(ask).not.toHaveBeenCalled()
})

test('nobody takes a record for gone because the line is', async () => {
  // A reading that fails for lack of a connection ends the save with that very error, before
  // anybody is asked about a new record.
  const saving = saveChanges({ opened: was }, was, { read: () => Promise.reject(offline), write, add: write })
  await expect(saving).rejects.toBe(offline)
  expect(ask).not.toHaveBeenCalled()
})

// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { msg } from '@/common/msg'
import { noteClock } from '@/platform/clock'
import { forgetPerson } from './logout'
import { sendOnce } from './sendOnce'

const page = vi.hoisted(() => ({ openedAt: 0 }))
vi.mock('@/platform/pages', () => ({ nav: { push: vi.fn() }, currentPages: () => [page] }))

interface Visit {
  id: string
  createTime?: string
  person?: string | null
  day?: string | null
}
type Asked = { person: string; day?: string }
const asked: Asked = { person: '7', day: '2026-12-28' }

const lost = { code: 1, msg: '网络不太顺畅', status: 0, told: true }
const refused = { code: 1, msg: '该时段已约满', status: 200, told: true }
/** The server's clock stands at UTC+8. */
const at = (ms: number) => new Date(Date.now() + ms + 8 * 3_600_000).toISOString().slice(0, 19).replace('T', ' ')
const visit = (id: string, more: Partial<Visit> = {}, ms = 0): Visit => ({
  id,
  createTime: at(ms),
  person: '7',
  day: '2026-12-28',
  ...more,
})

const look = vi.fn<() => Promise<Visit[]>>()
const trace: Parameters<typeof sendOnce<Asked, Visit, string>>[1] = {
  look,
  madeAt: ({ createTime }) => createTime,
  facts: (sent, found) => [
    [sent.person, found.person],
    [sent.day, found.day],
  ],
  answer: ({ id }) => id,
  about: () => 'visits',
  list: { name: '我的预约', url: '/pages/stemCells/myAppointment' },
}
const asks = vi.spyOn(msg, 'showModal')

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] })
  vi.setSystemTime(Date.UTC(2026, 11, 27, 4))
  look.mockReset()
  asks.mockReset().mockResolvedValue({ confirm: false, cancel: true })
  forgetPerson()
  page.openedAt = 0
})

async function tap(send: (sent: Asked) => Promise<string>, sent = asked, way = trace) {
  const outcome = sendOnce('visit', way)(sent, send).then(
    (id) => id,
    (failure) => failure.msg,
  )
  await vi.advanceTimersByTimeAsync(20_000)
  return outcome
}
const fails = (failure: object) => vi.fn<(sent: Asked) => Promise<string>>().mockRejectedValue(failure)

test.each<[string, object, (() => Visit[]) | 'fails', outcome: string, asked: boolean]>([
  ['it stands there', lost, () => [visit('8')], '8', false],
  ['nothing stands there', lost, () => [], lost.msg, false],
  ['the same was there before', lost, () => [visit('5', {}, -15_000)], lost.msg, false],
  ['it seems some seconds older than it is', lost, () => [visit('8', {}, -5000)], '', true],
  ['the same was there some minutes ago', lost, () => [visit('5', { createTime: '3分钟前' })], lost.msg, false],
  ['the same was there hours ago', lost, () => [visit('5', { createTime: '2小时前' })], lost.msg, false],
  ['it was made just now', lost, () => [visit('8', { createTime: '刚刚' })], '8', false],
  ['the record writes an amount otherwise', lost, () => [visit('8', { person: '7.00' })], '8', false],
  ["somebody else's stands there", lost, () => [visit('9', { person: '6' })], lost.msg, false],
  ['the record leaves out whose it is', lost, () => [visit('9', { person: null })], '', true],
  ['the record has no time', lost, () => [visit('9', { createTime: undefined })], '', true],
  ['two fit', lost, () => [visit('8'), visit('9')], '', true],
  ["others' newer ones fill the page", lost, () => Array(20).fill(visit('9', { person: '6' })), '', true],
  ['the list fails too', lost, 'fails', '', true],
  ['it was refused', refused, () => [], refused.msg, false],
  ['the browser had sent it twice', refused, () => [visit('8')], '8', false],
  ['it was refused, and the list fails', refused, 'fails', refused.msg, false],
])('without an answer, where %s', async (_, failure, records, outcome, unsure) => {
  if (records === 'fails') look.mockRejectedValue(lost)
  else look.mockResolvedValue(records())
  expect(await tap(fails(failure))).toBe(outcome)
  expect(asks).toHaveBeenCalledTimes(Number(unsure))
})

test.each([
  ['when the browser had sent it twice, it was the second', () => [visit('8')], { data: '8' }],
  ['where nothing stands, it holds', () => [], { code: 555 }],
])('an answer that says no: %s', async (_, records, outcome) => {
  look.mockResolvedValue(records())
  const way = { ...trace, answer: ({ id }: Visit) => ({ code: 0, data: id }) }
  const given = sendOnce('visit', way)(asked, async () => ({ code: 555, data: '' }))
  await vi.advanceTimersByTimeAsync(1000)
  expect(await given).toMatchObject(outcome)
})

test.each([
  ['that has arrived is found', () => [visit('8')], '8', 1],
  ['that has not goes again', () => [], '9', 2],
  ['of which nobody knows goes again', 'fails', '9', 2],
] as const)('a word in a conversation %s, and nobody is asked', async (_, records, outcome, times) => {
  const way = { ...trace, harmless: true } as const
  look.mockRejectedValue(lost)
  const send = fails(lost)
  expect(await tap(send, asked, way)).toBe(lost.msg)
  if (records !== 'fails') look.mockResolvedValue(records())
  send.mockResolvedValue('9')
  expect(await tap(send, asked, way)).toBe(outcome)
  expect(send).toHaveBeenCalledTimes(times)
  expect(asks).not.toHaveBeenCalled()
})

test.each([
  ['the same place', '江南大道 88 号', '8'],
  ['another place', '文三路 100 号', refused.msg],
  ['no place', '', refused.msg],
])('of two that read alike, the record itself tells which it is: %s', async (_, place, outcome) => {
  look.mockResolvedValue([visit('8'), visit('9', { person: '6' })])
  const closely = vi.fn(async () => [['江南大道 88 号', place]] as const)
  expect(await tap(fails(refused), asked, { ...trace, closely })).toBe(outcome)
  expect(closely).toHaveBeenCalledOnce()
})

test('what was made just now is found though the phone has put its idea of the server’s clock back meanwhile', async () => {
  look.mockImplementation(async () => [visit('8', { createTime: '刚刚' })])
  const send = async () => {
    vi.setSystemTime(Date.now() - 900)
    throw { ...lost, status: 502 }
  }
  expect(await tap(send)).toBe('8')
})

test('what is missing on both sides proves nothing', async () => {
  look.mockResolvedValue([visit('9', { person: null, day: null })])
  expect(await tap(fails(lost), { person: '' })).toBe('')
})

test('the same goes twice within a minute: the answer to the first has named what it made', async () => {
  expect(await tap(async () => '7')).toBe('7')
  look.mockResolvedValue([visit('8', { createTime: '刚刚' }), visit('7', { createTime: '刚刚' })])
  expect(await tap(fails(lost))).toBe('8')
})

test.each([
  ['one stands there, which is the first', 1, 0, lost.msg],
  ['one stands there, dated by a clock that runs ahead', 1, 5000, lost.msg],
  ['two stand there', 2, 0, true],
])('the same goes twice within seconds, and no answer names it: %s', async (_, count, ms, outcome) => {
  const say = async (send: () => Promise<true>) => {
    const answer = sendOnce('words', { ...trace, answer: undefined })(asked, send).catch(({ msg: words }) => words)
    await vi.advanceTimersByTimeAsync(3000)
    return answer
  }
  expect(await say(async () => true)).toBe(true)
  look.mockResolvedValue([visit('8', {}, 3000 + ms), visit('7', {}, ms)].slice(-count))
  expect(await say(() => Promise.reject({ ...lost, status: 502 }))).toBe(outcome)
  expect(asks).not.toHaveBeenCalled()
})

test('a refused second isn’t taken for the first, though records run ahead of the server’s clock', async () => {
  look.mockResolvedValue([visit('7', {}, 5000)])
  await sendOnce('visit', trace)(asked, async () => '7')
  expect(await tap(fails(refused))).toBe(refused.msg)
})

test('a look is asked for only when an answer is missing', async () => {
  expect(await tap(async () => '8')).toBe('8')
  expect(look).not.toHaveBeenCalled()
})

test('what is refused before it goes was never sent', async () => {
  const send = vi.fn<(sent: Asked) => Promise<string>>()
  await expect(sendOnce('visit', trace)(asked, send, () => false)).rejects.toMatchObject({ told: true })
  expect(send).not.toHaveBeenCalled()
  expect(await tap(async () => '8')).toBe('8')
  expect(look).not.toHaveBeenCalled()
})

test('what was joined with the change of another phone before it went is known by that', async () => {
  look.mockResolvedValue([visit('8', { day: '2026-12-29' })])
  const outcome = sendOnce('visit', trace)(asked, fails(lost), async () => ({ ...asked, day: '2026-12-29' }))
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await outcome).toBe('8')
})

test('what has arrived and was sent elsewhere since is not made again unasked', async () => {
  const way = { ...trace, closely: async () => [['江南大道 88 号', '文三路 100 号']] as const }
  look.mockResolvedValue([])
  expect(await tap(fails(lost), asked, way)).toBe(lost.msg)
  look.mockResolvedValue([visit('8', {}, -20_000)])
  const send = fails(refused)
  expect(await tap(send, asked, way)).toBe('')
  expect(asks).toHaveBeenCalledOnce()
  expect(send).not.toHaveBeenCalled()
})

test('the next tap, after a reload too, finds what has arrived meanwhile', async () => {
  look.mockResolvedValue([])
  expect(await tap(fails(lost))).toBe(lost.msg)
  look.mockResolvedValue([visit('8', {}, -20_000)])
  const send = fails(refused)
  expect(await tap(send)).toBe('8')
  expect(send).not.toHaveBeenCalled()
})

test.each([
  ['was made when no call lives any longer', trace, 0],
  ['could as well be another phone’s', { ...trace, lookalikes: true } as const, -80_000],
])('the next tap finds an equal one that %s: the user is asked', async (_, way, ms) => {
  look.mockResolvedValue([])
  expect(await tap(fails(lost), asked, way)).toBe(lost.msg)
  vi.setSystemTime(Date.now() + 60_000)
  look.mockResolvedValue([visit('8', {}, ms)])
  expect(await tap(async () => '9', asked, way)).toBe('')
  expect(asks).toHaveBeenCalledOnce()
})

test('whoever sends the same while it is on its way waits for that very answer', async () => {
  const once = sendOnce('visit', trace)
  const send = vi.fn<() => Promise<string>>(() => new Promise((answer) => setTimeout(answer, 25_000, '8')))
  const first = once(asked, send)
  await vi.advanceTimersByTimeAsync(13_000)
  const second = once({ ...asked }, send)
  await vi.advanceTimersByTimeAsync(13_000)
  expect(await Promise.all([first, second])).toEqual(['8', '8'])
  expect(send).toHaveBeenCalledOnce()
  expect(asks).not.toHaveBeenCalled()
})

test.each([
  ['may still be at work', 0, true],
  ['can’t be at work any longer', 60_000, false],
])('what no word came of goes again unasked only when the server %s', async (_, wait, unsure) => {
  look.mockResolvedValue([])
  await tap(fails(lost))
  vi.setSystemTime(Date.now() + wait)
  const send = vi.fn<() => Promise<string>>(async () => '8')
  expect(await tap(send)).toBe(unsure ? '' : '8')
  expect(asks).toHaveBeenCalledTimes(Number(unsure))
  expect(send).toHaveBeenCalledTimes(Number(!unsure))
})

test('a server that was waited for in vain may need longer still', async () => {
  look.mockResolvedValue([])
  const send = vi.fn<() => Promise<string>>(() => new Promise((_, fail) => setTimeout(fail, 60_000, lost)))
  const once = sendOnce('visit', trace)
  const first = once(asked, send).catch(() => {})
  await vi.advanceTimersByTimeAsync(70_000)
  await first
  // Nobody hears that he may try again later.
  expect(asks).toHaveBeenCalledOnce()
  expect(await tap(async () => '8')).toBe('')
  expect(asks).toHaveBeenCalledTimes(2)
})

test('what the server failed at, and has not done, goes again at once', async () => {
  look.mockResolvedValue([])
  expect(await tap(fails({ ...lost, status: 500 }))).toBe(lost.msg)
  expect(look).toHaveBeenCalledOnce()
  expect(await tap(async () => '8')).toBe('8')
  expect(look).toHaveBeenCalledOnce()
})

test('a page that begins anew learns of its own', async () => {
  look.mockResolvedValue([])
  await tap(fails(lost))
  look.mockResolvedValue([visit('8', {}, -20_000)])
  const { resume } = sendOnce('visit', trace)
  const goOn = vi.fn()
  expect(await resume(({ day }) => day === '2026-12-30', goOn)).toBe(false)
  expect(await resume(({ day }) => day === asked.day, goOn)).toBe(true)
  expect(await resume(() => true, goOn)).toBe(false)
  expect(goOn.mock.calls).toEqual([['8']])
})

test.each<[string, wait: number, confirm: boolean, Asked, outcome: string]>([
  ['something else', 0, true, { person: '7', day: '2026-12-30' }, 'new'],
  ['something else, and the user would rather look', 0, false, { person: '7', day: '2026-12-30' }, ''],
  ['the same an hour later', 3_600_000, true, asked, 'new'],
])(
  'after the first has arrived unseen, the user is asked before another goes: %s',
  async (_, wait, confirm, sent, outcome) => {
    look.mockResolvedValue([])
    await tap(fails(lost))
    look.mockResolvedValue([visit('8', {}, -20_000)])
    vi.setSystemTime(Date.now() + wait)
    asks.mockResolvedValue({ confirm, cancel: !confirm })
    expect(await tap(async () => 'new', sent)).toBe(outcome)
    expect(asks).toHaveBeenCalledOnce()
  },
)

test('a refusal says nothing of a former try that nobody could look for', async () => {
  look.mockRejectedValue(refused)
  await tap(fails(lost))
  asks.mockResolvedValue({ confirm: true, cancel: false })
  expect(await tap(fails(refused))).toBe(refused.msg)
  asks.mockClear()
  await tap(async () => '9')
  expect(asks).toHaveBeenCalledOnce()
})

test('other words are another message, and go at once', async () => {
  const say = (person: string, send: (sent: Asked) => Promise<string>) => {
    const outcome = sendOnce('words', { ...trace, about: undefined })({ person }, send).catch(() => 'lost')
    return vi.advanceTimersByTimeAsync(20_000).then(() => outcome)
  }
  look.mockResolvedValue([])
  expect(await say('7', fails(lost))).toBe('lost')
  look.mockClear()
  expect(await say('6', async () => '9')).toBe('9')
  expect(look).not.toHaveBeenCalled()
  look.mockResolvedValue([visit('8', {}, -40_000)])
  expect(await say('7', fails(refused))).toBe('8')
})

test('somebody else who logs in sends for himself', async () => {
  look.mockResolvedValue([])
  await tap(fails(lost))
  forgetPerson()
  look.mockClear()
  expect(await tap(async () => '9')).toBe('9')
  expect(look).not.toHaveBeenCalled()
})

/** A kind of which the user may make another on his other phone. */
const twofold = { ...trace, elsewhere: { nameOf: ({ id }: Visit) => id } }

test.each([
  ['of which another phone may make one', true],
  ['that only this phone makes', false],
])('what arrives while the same is being entered on a new page isn’t made again unasked: one %s', async (_, both) => {
  const way = both ? twofold : trace
  look.mockResolvedValue([])
  page.openedAt = Date.now() - 5000
  const first = sendOnce('visit', way)(asked, () => new Promise((answer) => setTimeout(answer, 20_000, '7')))
  await vi.advanceTimersByTimeAsync(11_000)
  page.openedAt = Date.now()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await first).toBe('7')
  look.mockResolvedValue([visit('7', {}, -21_000)])
  expect(await tap(async () => '8', asked, way)).toBe('')
  expect(asks).toHaveBeenCalledOnce()
  // What he has seen arrive he may want once more; where no list tells of it, he's asked there, too.
  page.openedAt = Date.now()
  expect(await tap(async () => '8', asked, way)).toBe(both ? '8' : '')
})

test('a list that hangs holds nothing up that only looks there first', async () => {
  look.mockReturnValue(new Promise(() => {}))
  const given = sendOnce('visit', twofold)(asked, async () => '8')
  await vi.advanceTimersByTimeAsync(6000)
  expect(await Promise.race([given, 'still waiting'])).toBe('8')
})

test.each([
  ['another phone’s, which stood there before', 0, lost.msg],
  ['its own', 1, '8'],
])('of two equal orders that seem some seconds old only the new one is its own: %s', async (_, made, outcome) => {
  const records = [visit('8', {}, -5000), visit('5', {}, -5000)]
  look.mockImplementation(async () => records.slice(1))
  asks.mockResolvedValue({ confirm: true, cancel: false })
  const send = async () => {
    look.mockImplementation(async () => records.slice(1 - made))
    throw { ...lost, status: 502 }
  }
  const given = sendOnce('visit', twofold)(asked, send).catch(({ msg: words }) => words)
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await given).toBe(outcome)
  // Whether to order once more.
  expect(asks).toHaveBeenCalledOnce()
})

test('what stood there before hides nothing new where records name no id', async () => {
  const nameless = (person: string) => visit(null as unknown as string, { person })
  look.mockResolvedValue([nameless('6')])
  const send = async () => {
    look.mockResolvedValue([nameless('7'), nameless('6')])
    throw { ...lost, status: 502 }
  }
  const given = sendOnce('words', { ...twofold, answer: undefined })(asked, send).catch(({ msg: words }) => words)
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await given).toBe(true)
})

// The last one: from here on time goes by the server's clock.
test('where the server’s machines disagree about the time, what may have arrived doesn’t go again unasked', async () => {
  for (const fast of [5000, 5000, 0, 0]) noteClock(new Date(Date.now() + fast).toUTCString())
  look.mockResolvedValue([visit('8')])
  expect(await tap(fails({ ...lost, status: 502 }))).toBe('')
  expect(asks).toHaveBeenCalledOnce()
})

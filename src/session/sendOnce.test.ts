// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { msg } from '@/common/msg'
import { notice } from '@/platform/messages'
import { sendOnce, type Trace } from './sendOnce'

/** What all windows of a phone know, over a reload too, and what each window alone does. */
const phone = vi.hoisted(() => ({
  stored: {} as Record<string, unknown>,
  window: 0,
  underWay: [new Map(), new Map()],
  life: 0,
  type: 'wifi',
}))
// Both windows read the same stored values. The JSON round trip drops undefined fields and shares
// no object with whoever stored it, as after a restart.
vi.mock('./saved', () => ({
  saved: (name: string) => ({
    get value() {
      return phone.stored[name] ?? []
    },
    set value(now) {
      phone.stored[name] = JSON.parse(JSON.stringify(now))
    },
  }),
  personal: () => ({
    get value() {
      return phone.underWay[phone.window]
    },
  }),
}))
vi.mock('@/platform/network', () => ({ getNetworkType: () => here(Promise.resolve(phone.type)) }))
vi.mock('@/platform/pages', () => ({ nav: { push: vi.fn() }, holdOn() {} }))

const SECOND = 1000
const WAIT = 60 * SECOND
/**
 * begin replaces setTimeout but not this one, so it still lets pending promises run between two
 * steps.
 */
const flush = setImmediate
let now = 0
let queue: { time: number; step: () => void }[] = []
const at = (time: number, step: () => void) => void queue.push({ time, step })
const wait = (ms: number) => new Promise<void>((done) => at(now + ms, done))
/**
 * Turns the clock to `end`, one queued step after the other by time; of equal times the one queued
 * first goes first. Steps later than `end` stay queued for the next call.
 */
async function until(end: number) {
  for (;;) {
    await new Promise((done) => flush(done))
    const next = queue.reduce((first, one) => (one.time < first.time ? one : first), { time: Infinity, step() {} })
    if (next.time > end) return void (now = end)
    queue = queue.filter((one) => one !== next)
    now = next.time
    next.step()
  }
}
/** A page that was thrown away goes on with nothing. */
async function here<T>(coming: Promise<T>): Promise<T> {
  const { life } = phone
  const given = await coming.then(
    (answer) => () => answer,
    (failure) => () => {
      throw failure
    },
  )
  // begin and reload raise the life: what was awaited before then stays pending for good, and no
  // catch or finally behind it runs.
  if (life !== phone.life) await new Promise(() => {})
  return given()
}

interface Order {
  id: string
  goods: string
  to?: string
  paid?: boolean
  ended?: boolean
  at: number
}
type Sent = { goods: string; to?: string }
const NO_WORD = { code: 1, msg: '网络不太顺畅', status: 0, told: true }
const TAKEN = { code: 1, msg: '该时段已约满', status: 200, told: false }
const REFUSED = { code: 1, msg: '余额不足', status: 200, told: false }

/** The server: what it does with the next calls, and what it has made. */
let orders: Order[] = []
/**
 * `delay` is when the answer comes, in milliseconds, and `madeFirst` puts the order at 50 ms
 * instead of at `delay`. `lost` drops the answer though the order is made; `slow` holds back a
 * list that was already read.
 */
const shop = { delay: 0, madeFirst: true, lost: false, refuses: false, isBlind: () => false, slow: 0 }
async function send({ goods, to }: Sent): Promise<string> {
  const { delay, madeFirst, lost, refuses } = shop
  // With a delay of 0 the answer comes at 1 ms, before the order is made at 50, so it needs an id
  // ahead. `make` numbers it anew, as other orders may have been added by then.
  const id = String(orders.length + 1)
  const made = { id, goods, to, at: now }
  return here(
    new Promise((answer, fail) => {
      const make = () => void orders.unshift({ ...made, id: (made.id = String(orders.length + 1)), at: now })
      if (!refuses) at(now + (madeFirst ? 50 : delay), make)
      if (!lost) at(now + delay + 1, () => (refuses ? fail(REFUSED) : answer(made.id)))
      // Changes nothing where the answer came first. With a delay of 70 seconds the call fails at
      // 60, and with `madeFirst` off the order is made ten seconds after that.
      at(now + WAIT, () => fail(NO_WORD))
    }),
  )
}
const trace = (isPaidLater: boolean): Trace<Sent, Order, string> => ({
  list: { name: '我的订单', url: '/pages/order/myOrder' },
  about: ({ goods }) => goods,
  records: {
    async read() {
      await here(wait(60))
      if (shop.isBlind()) throw NO_WORD
      // Copied before the slow reply: what is made or paid during that wait doesn't show in this
      // list.
      const listed = orders.map((one) => ({ ...one }))
      if (shop.slow) await here(wait(shop.slow))
      return listed
    },
    isSame: (sent, { goods, ended }) => !ended && sent.goods === goods,
    closely: async (sent, { to }) => sent.to === to,
    state: ({ paid }) => (isPaidLater ? (paid ? undefined : 'due') : 'done'),
    madeAt: ({ at: made }) => new Date(made).toISOString(),
    nameOf: ({ goods, to }) => [goods, to].filter(Boolean).join(' · '),
    answer: ({ id }) => id,
  },
})

let questions: (string | undefined)[] = []
let yes = 0
const asks = vi.spyOn(msg, 'showModal')
beforeEach(() => begin())
function begin() {
  Object.assign(phone, { stored: {}, window: 0, underWay: [new Map(), new Map()], life: phone.life + 1, type: 'wifi' })
  Object.assign(shop, { delay: 0, madeFirst: true, lost: false, refuses: false, isBlind: () => false, slow: 0 })
  ;[now, queue, orders, questions, yes] = [Date.UTC(2027, 0, 1), [], [], [], 0]
  vi.spyOn(Date, 'now').mockImplementation(() => now)
  vi.stubGlobal('setTimeout', (step: (...given: unknown[]) => void, ms = 0, ...given: unknown[]) =>
    at(now + ms, () => step(...given)),
  )
  asks.mockImplementation(async ({ content, about }) => {
    // Noted before he has read it, so a question that a reload cuts off counts as well.
    questions.push(about ?? content)
    await here(wait(800))
    // Each question uses up one yes. With `yes` at 1 the first gives confirm, and cancel is then 0
    // < 0, false; the next finds 0, declines, and -1 makes cancel true.
    return { confirm: yes-- > 0, cancel: yes < 0 }
  })
}
/**
 * Storage and the server's queued steps survive; the page's promises and window 0's map of what is
 * under way don't.
 */
function reload() {
  phone.life++
  phone.underWay[0] = new Map()
}

/**
 * All combinations of the choices: the test below gets 2 * 4 * 2 * 2 * 2 * 10 * 3 * 2 * 2 * 2 =
 * 15,360 cases.
 */
const each = <T extends Record<string, readonly unknown[]>>(choices: T) =>
  Object.entries(choices).reduce(
    (all, [name, values]) => all.flatMap((one) => values.map((value) => ({ ...one, [name]: value }))),
    [{}] as { [name in keyof T]: T[name][number] }[],
  )

test('whatever becomes of answers, pages and lists, nothing goes twice unasked, and no tap asks twice', async () => {
  const wrong: unknown[] = []
  for (const way of each({
    isPaidLater: [true, false],
    delay: [1, 20, 70, 200],
    madeFirst: [true, false],
    lost: [false, true],
    reloadAt: [0, 3],
    again: [2, 5, 30, 58, 60, 64, 68, 90, 125, 300],
    third: [0, 20, 100],
    yes: [0, 1],
    otherWindow: [0, 1],
    blind: [false, true],
  })) {
    begin()
    const start = now
    Object.assign(shop, { ...way, delay: way.delay * SECOND })
    shop.isBlind = () => way.blind && now > start + 10 * SECOND && now < start + 80 * SECOND
    yes = way.yes
    const once = sendOnce('order', trace(way.isPaidLater))
    let told = false
    let most = 0
    /** He wants it once, and taps until he has been told that it's done. */
    const tap = (window: number) => async () => {
      if (told) return
      phone.window = window
      const before = questions.length
      await once({ goods: 'tea' }, send).then(
        () => (told = true),
        () => {},
      )
      // Being asked about 'tea' tells him that his order is there, so he stops tapping as after an
      // answer.
      told ||= questions.at(-1) === 'tea'
      most = Math.max(most, way.third ? 0 : questions.length - before)
    }
    at(now, tap(0))
    if (way.reloadAt) at(now + way.reloadAt * SECOND, reload)
    at(now + way.again * SECOND, tap(way.otherWindow))
    if (way.third) at(now + (way.again + way.third) * SECOND, tap(way.otherWindow))
    await until(now + 900 * SECOND)
    // One order is his wish; a second is allowed where he was asked and had a yes to give. No
    // order at all is wrong too.
    const allowed = 1 + Math.min(way.yes, questions.length)
    if (!orders.length || orders.length > allowed || most > 1) wrong.push({ ...way, made: orders.length, questions })
  }
  expect(wrong.slice(0, 5)).toEqual([])
}, 120_000)

/** One tap after the other; each with what the shop is like by then. */
interface Step {
  sent?: Sent
  shop?: Partial<typeof shop>
  yes?: true
  /** What somebody does with the orders before it. */
  before?: () => void
  way?: Partial<Trace<Sent, Order, string>>
}
/**
 * Each step has 70 seconds, more than the 60 after which a lost call fails. `lost` and `refuses`
 * are reset each time, while `isBlind` and the orders last into the next step.
 */
async function taps(...steps: Step[]) {
  const told: string[] = []
  for (const { sent = { goods: 'tea' }, yes: says, before, way, ...like } of steps) {
    yes = Number(says ?? false)
    Object.assign(shop, { lost: false, refuses: false }, like.shop)
    before?.()
    const once = sendOnce('order', { ...trace(true), ...way })
    at(now, async () => void told.push(await once(sent, send).catch(({ msg: why }) => why)))
    await until(now + 70 * SECOND)
  }
  return told
}
const lost = { shop: { lost: true } }
const refused = { shop: { refuses: true } }
const unheard = '没有收到答复，请在「我的订单」查看'

// A lost answer still gives '1', as the list names what was made. In the last row the yes is
// followed by a refusal, and that is told, not the older order's id.
test.each<[string, Step[], told: string[], asked: string[]]>([
  ['the same again, once the first is there', [{}, {}], ['1', ''], ['tea']],
  ['the same again, once the first is paid', [{}, { before: () => (orders[0]!.paid = true) }], ['1', '2'], []],
  ['the same again, once the first is cancelled', [{}, { before: () => (orders[0]!.ended = true) }], ['1', '2'], []],
  ['the same again to another place', [{}, { sent: { goods: 'tea', to: 'Ann' } }], ['1', '2'], []],
  ['a lost answer', [lost], ['1'], []],
  ['a refusal, where nothing was made', [refused], [REFUSED.msg], []],
  ['a refusal beside an older one of the same', [{}, { ...refused, yes: true }], ['1', REFUSED.msg], ['tea']],
])('%s', async (_, steps, told, asked) => {
  expect(await taps(...steps)).toEqual(told)
  expect(questions).toEqual(asked)
})

test.each<[string, Step, told: string, asked: string | undefined]>([
  ['the very same: it goes on with the first', {}, '1', undefined],
  [
    'to another place: he is asked, and reads where the first has gone',
    { sent: { goods: 'tea', to: 'Ann' } },
    '',
    'tea · Bob',
  ],
  ['after he has paid the first', { before: () => (orders[0]!.paid = true) }, '2', undefined],
])('an order whose word came to nobody, and then %s', async (_, step, told, asked) => {
  const sent = { goods: 'tea', to: 'Bob' }
  // The list can be read before the first order and fails once it's made, so that order's word
  // reaches nobody; the second step makes it readable again.
  const [first, second] = await taps(
    { sent, ...lost, before: () => (shop.isBlind = () => orders.length > 0) },
    {
      sent,
      ...step,
      before: () => {
        shop.isBlind = () => false
        step.before?.()
      },
    },
  )
  expect([first, second, questions[0]]).toEqual([unheard, told, asked])
})

test('a second withdrawal that is refused isn’t told as done, though the first one’s word got lost', async () => {
  const way = { records: trace(false).records }
  const blind = { before: () => (shop.isBlind = () => orders.length > 0) }
  const seeing = { before: () => (shop.isBlind = () => false) }
  expect(await taps({ way, ...lost, ...blind }, { way, ...refused, ...seeing, yes: true })).toEqual([
    unheard,
    REFUSED.msg,
  ])
  expect(questions).toEqual(['tea'])
})

test('what was sent in between doesn’t hide the first, whose word never came', async () => {
  // One subject for all goods: the cup is asked about because the tea before it is still unheard
  // of, and after the yes it becomes order 2. The last tap is asked about the tea once more and
  // ends with his no.
  const way = { records: trace(false).records, about: () => 'money' }
  const blind = { before: () => (shop.isBlind = () => orders.length > 0) }
  const [tea, cup] = [{ goods: 'tea' }, { goods: 'cup' }]
  const seeing = { before: () => (shop.isBlind = () => false), yes: true } as const
  expect(await taps({ way, sent: tea, ...lost, ...blind }, { way, sent: cup, ...seeing }, { way, sent: tea })).toEqual([
    unheard,
    '2',
    '',
  ])
  expect(questions).toEqual(['tea', 'tea'])
})

test('whoever was asked as the phone threw the page away is asked the same again, and not told of a lost answer', async () => {
  await taps({})
  const once = sendOnce('order', trace(true))
  at(now, () => void once({ goods: 'tea' }, send))
  // After the list's 60 ms and before the question's 800 are over: the reload hits an open
  // question.
  await until(now + 500)
  reload()
  await until(now + 20 * SECOND)
  expect(await taps({})).toEqual([''])
  expect(questions).toEqual(['tea', 'tea'])
})

test('where no list tells, a lost answer is asked about until he says yes', async () => {
  const way = { records: undefined, asks: true } as const
  // The first was answered, so the second goes unasked, and its answer is lost. He says no at the
  // third and yes at the fourth; though that one is refused, the fifth goes unasked. It gets id 3,
  // since the lost one was made as 2.
  const told = await taps({ way }, { way, ...lost }, { way }, { way, ...refused, yes: true }, { way })
  expect(told).toEqual(['1', unheard, '', REFUSED.msg, '3'])
  expect(questions).toHaveLength(2)
})

test.each([
  ['twice by the browser, which tells the second one’s refusal', async () => Promise.reject(TAKEN), '1'],
  ['and answered by a code of its own', async () => ({ code: 555 }), { code: 555 }],
])('sent %s', async (_, second, told) => {
  const once = sendOnce<Sent, Order, unknown>('order', trace(true) as Trace<Sent, Order, unknown>)
  const given = once({ goods: 'tea' }, async (sent) => {
    // The order is made, yet the refusal is what the caller hears; '1' must come from the list.
    if (told === '1') await send(sent)
    return second()
  })
  await until(now + WAIT)
  expect(await given).toEqual(told)
})

test('what arrives while he reads that nobody knows is the answer to his yes', async () => {
  // The order is made at 22 seconds, six after the second tap, while his ten seconds of reading
  // last. Sending again after his yes would make a second one.
  Object.assign(shop, { delay: 22 * SECOND, madeFirst: false })
  const once = sendOnce('order', trace(false))
  const told: string[] = []
  const tap = async () => void told.push(await once({ goods: 'tea' }, send))
  at(now, tap)
  at(now + 3 * SECOND, reload)
  at(now + 16 * SECOND, tap)
  asks.mockImplementation(async () => {
    await here(wait(10 * SECOND))
    return { confirm: true, cancel: false }
  })
  await until(now + 2 * WAIT)
  expect([told, orders.length]).toEqual([['1'], 1])
})

test('a page that begins anew is told of one payment once, however often it was tried', async () => {
  const once = sendOnce('order', trace(false))
  const told: string[] = []
  const look = () => once.resume((id) => told.push(id))
  const leave = (pay: typeof send) => () => void once({ goods: 'tea' }, pay)
  yes = 1
  // The first try stays unanswered and makes nothing; the second is made at about 3 seconds, but
  // its answer is lost. The look at 16 seconds tells of it, and the one at 30 has nothing left to
  // tell.
  at(
    now,
    leave(() => new Promise(() => {})),
  )
  at(now + 2 * SECOND, reload)
  Object.assign(shop, { lost: true })
  at(now + 3 * SECOND, leave(send))
  at(now + 15 * SECOND, reload)
  at(now + 16 * SECOND, look)
  at(now + 30 * SECOND, look)
  await until(now + WAIT)
  expect([told, orders.length]).toEqual([['1'], 1])
})

test.each([
  [undefined, []],
  [30 * WAIT, ['1']],
])('who comes back after twenty minutes goes on where that long counts: %s', async (within, expected) => {
  const once = sendOnce('order', { ...trace(false), within })
  const told: string[] = []
  Object.assign(shop, { lost: true })
  at(now, () => void once({ goods: 'tea' }, send))
  at(now + 2 * SECOND, reload)
  at(now + 20 * WAIT, () => void once.resume((id) => told.push(id)))
  await until(now + 21 * WAIT)
  expect(told).toEqual(expected)
})

test('where the list takes long, the second window waits for the first, and asks', async () => {
  // A list asked for at 2 seconds is read at 2.06 and arrives at 6.06, so it can't show an order
  // made in between.
  shop.slow = 4 * SECOND
  const once = sendOnce('order', trace(false))
  const tap = (window: number) => async () => {
    phone.window = window
    await once({ goods: 'tea' }, send).catch(() => {})
  }
  at(now, tap(0))
  at(now + 2 * SECOND, tap(1))
  await until(now + WAIT)
  expect([orders.length, questions]).toEqual([1, ['tea']])
})

test('what never left says nothing of the next one', async () => {
  const once = sendOnce('order', { ...trace(true), records: undefined, asks: true })
  // The step before the call ends with nothing after 5 seconds, so this one isn't sent: it fails
  // with an empty `msg`, and the second tap goes unasked.
  const first = once({ goods: 'tea' }, send, () => wait(5 * SECOND)).catch(({ msg: why }) => why)
  const second = once({ goods: 'tea' }, send)
  await until(now + WAIT)
  expect([await first, await second, questions.length]).toEqual(['', '1', 0])
})

test('all else waits for the same that is on its way, and nothing of it is stored', async () => {
  const once = sendOnce('words', { list: { name: '我的工单' } })
  const call = vi.fn(async () => {
    await wait(25 * SECOND)
    expect(phone.stored).toEqual({})
    return '1'
  })
  const both = [once({ text: 'hello' }, call), once({ text: 'hello' }, call)]
  await until(now + WAIT)
  expect([await Promise.all(both), call.mock.calls.length]).toEqual([['1', '1'], 1])
})

test('all else names the list after a lost answer, until it has arrived; a server that has failed is quoted', async () => {
  const once = sendOnce('words', { list: { name: '我的工单' } })
  const said: unknown[] = []
  // The undefined one arrives and clears the notice. Nothing turns the clock here, so each must
  // settle without a timer.
  for (const failure of [NO_WORD, undefined, { ...NO_WORD, status: 500, msg: '服务暂时不可用', unsaid: true }]) {
    await once({ text: 'hello' }, async () => failure && Promise.reject(failure)).catch(() => {})
    said.push(notice.value?.text)
  }
  expect(said).toEqual(['没有收到答复，请在「我的工单」查看', undefined, '服务暂时不可用'])
})

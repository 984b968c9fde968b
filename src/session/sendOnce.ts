// Whether what was sent has arrived: asked once for the whole app, when an answer got lost.
import { timeStamp } from '@/common/dates'
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { bear, inBackground, isFailure, type Failure } from '@/common/request'
import { clockAhead, serverNow } from '@/platform/clock'
import { toastOtherwise, unsay } from '@/platform/messages'
import { getNetworkType } from '@/platform/network'
import { sameUser } from '@/platform/owner'
import { currentPages, nav } from '@/platform/pages'
import { asOwnWork, isOver, workNow } from '@/platform/work'
import { ofWindow, saved } from './saved'

/** Nobody knows whether the server has done it. */
export const isUnanswered = (failure: unknown) => isFailure(failure) && (!failure.status || failure.status >= 500)
/** For `send`, where the answer names what was made: one that doesn't is as good as lost. A code of its own says something else. */
export async function withId(reply: Promise<Reply<Id>>) {
  const given = await reply
  if (given.data || Number(given.code)) return given
  throw { code: 1, msg: '网络不太顺畅，请稍后再试', status: 504, told: false } satisfies Failure
}
export const idOf = async (reply: Promise<Reply<Id>>) => (await withId(reply)).data
/** A server that answers with an error has done with it; one whose word never came may still be at work. */
const isAtWork = (failure: unknown) => isFailure(failure) && (!failure.status || failure.status === 504)

interface List {
  name: string
  url?: string
}
type Facts = readonly (readonly [sent: unknown, found: unknown])[]
/** How to recognise what was sent among the server's records. */
export interface Trace<Sent, Made, Answer> {
  /** The newest records of that kind, ended ones too. */
  look: (newest: typeof NEWEST, sent: Sent) => Promise<readonly Made[]>
  /** When the record was made. Only a mark that nobody else can have set does without. */
  madeAt: ((record: Made) => string | null | undefined) | 'marked'
  /**
   * What was sent, each beside what the record says of it. What wasn't sent proves nothing. What records don't tell
   * belongs into `sent` all the same: whoever has changed it since sends something else.
   */
  facts: (sent: Sent, record: Made) => Facts
  /** The same of what only the record itself tells and no list, such as where an order goes. Asked where all else fits. */
  closely?: (sent: Sent, record: Made) => Promise<Facts>
  /** What the lost answer has said, such as the record's id. Without it: `true`. */
  answer?: (record: Made, sent: Sent) => Answer
  /** Where the user can see for himself, also one that was made elsewhere; without an address it's on the page. */
  list: List | ((sent: Sent, found?: Made) => List)
  /** Whoever sends something about another thing, such as other goods, isn't trying the same again. Without it: all of `sent`. */
  about?: (sent: Sent) => unknown
  /**
   * Nothing in a record tells it from an equal one that the user makes on another phone. So only what stands there at once,
   * when the answer got lost, is his; of what comes later nobody knows, nor of what seems some seconds older than it.
   */
  lookalikes?: true
}

const NEWEST = { page: 1, limit: 20 }

interface Attempt {
  name: string
  sent: unknown
  /** The server's time of the first try, and of the last. */
  at: number
  /** Somewhat before the first: what was made in between may be the attempt's. */
  since?: number
  /** What stood there just before the first, where that was looked at: all else that fits is the attempt's. */
  stood?: unknown[]
  last: number
  /** When it was known that no answer comes. */
  lost?: number
  /** What it has made, where the answer has named that. */
  id?: unknown
}
/** It goes with the login, and outlives a reload. What one window has sent the others don't send again. */
const unanswered = saved<Attempt[]>('unanswered', [])
/** What is known to have arrived from this window, named by its kind; `last` is when that was known. */
const arrived = ofWindow<Attempt[]>('arrived', [])
const noteArrived = (attempt: Attempt) => (arrived.value = [...arrived.value.slice(-MOST), attempt])

const DAY = 86_400_000
const MOST = 50
/** Whoever sends the same again within that time means the same; later it may be meant anew. */
const SITTING = 10 * 60_000
/** The server may still be at work on it: so long a user waits for its word, and so long nothing goes again. */
const PATIENCE = 5000
const AT_WORK = 12_000
const PAUSE = 1500
/** Records may be dated by a clock that no answer tells of. */
const SKEW = 10_000

const UNITS: Record<string, number> = { 分钟: 60_000, 小时: 3_600_000, 天: DAY }
/** From when to when a record may have been made, on the server's clock. Some times name no seconds, some say how long ago it was. */
function spanOf<S, M, A>({ madeAt }: Trace<S, M, A>, record: M) {
  if (madeAt === 'marked') return { from: Infinity, to: Infinity }
  const made = madeAt(record) ?? ''
  const [, count, unit] = /^(\d+)\s*(分钟|小时|天)/.exec(made.replace(/^(刚刚|\d+\s*秒).*/, '0分钟')) ?? []
  const length = unit ? UNITS[unit]! : /:\d\d:\d\d/.test(made) ? 1000 : 60_000
  const from = unit ? serverNow() - (Number(count) + 1) * length : timeStamp(made) - clockAhead()
  // With each reply more is known of the server's clock: a moment later it may seem earlier.
  return { from, to: from + length + (unit ? PATIENCE : 0) }
}
const isMissing = (value: unknown) => (value ?? '') === ''
/** An amount is the same as 12.5 and as "12.50". */
const written = (value: unknown) => String(value).replace(/^(-?\d+)(?:\.0+|(\.\d*[1-9])0+)$/, '$1$2')
const NOT_SENT = { code: 1, msg: '', status: 0, told: true }
/** An answer may say that nothing was done. */
const isDone = (given: unknown) => given !== false && !Number((given as { code?: unknown } | undefined)?.code)
const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** Whether the record says the same; undefined where it says too little. */
function agree(facts: Facts) {
  const proofs = facts.filter(([value]) => !isMissing(value))
  if (proofs.some(([value, found]) => !isMissing(found) && written(value) !== written(found))) return false
  return proofs.every(([, found]) => !isMissing(found)) || undefined
}
type Way<S, M, A> = Trace<S, M, A> & { kind: string }
/** Answers name what was made by themselves, or in a record or reply. */
function idIn(given: unknown) {
  const { id, data = id } = Object(given) as { id?: unknown; data?: unknown }
  return typeof given === 'object' ? data : given
}
const idOfRecord = <S, M, A>(way: Way<S, M, A>, record: M, sent: unknown) =>
  idIn(way.answer ? way.answer(record, sent as S) : record)

/** Whether the attempt has made the record; undefined where the record says too little, or another phone may have made it just before or after. */
function fits<S, M, A>(way: Way<S, M, A>, { sent, at, since = at, stood, last, lost = 0 }: Attempt, record: M) {
  const { from, to } = spanOf(way, record)
  if (to < since || stood?.includes(idOfRecord(way, record, sent))) return false
  const facts = way.facts(sent as S, record)
  const isSame = agree(facts)
  if (isSame === false) return false
  const inTime = way.madeAt === 'marked' || ((stood || to >= at) && from <= Math.max(lost, last + AT_WORK))
  return (inTime && isSame && facts.some(([value]) => !isMissing(value))) || undefined
}
/**
 * The records that the attempt may have made, each with whether it surely has. `former`: since then the user may have changed
 * what only the record itself tells.
 */
async function alike<S, M, A>(way: Way<S, M, A>, attempt: Attempt, records: readonly M[], former = false) {
  const all = records.map(async (record) => {
    const isOwn = fits(way, attempt, record)
    if (isOwn === false || !way.closely) return { record, isOwn }
    const facts = await inBackground(() => way.closely!(attempt.sent as S, record)).catch((failure) => {
      if (!isFailure(failure)) throw failure
    })
    const isSame = facts && agree(facts)
    if (isSame === false) return { record, isOwn: former && isOwn ? undefined : false }
    return { record, isOwn: (isSame && isOwn) || undefined }
  })
  return (await Promise.all(all)).filter(({ isOwn }) => isOwn !== false)
}

/**
 * Without those that former tries have made: each has made one, the one that its answer has named, or else the oldest of its time
 * that says the same.
 */
function withoutFormer<S, M, A>(way: Way<S, M, A>, records: readonly M[]) {
  const former = arrived.value.filter(({ name }) => name === way.kind)
  if (way.madeAt === 'marked' || !former.length) return records
  const spans = new Map(records.map((record) => [record, spanOf(way, record)]))
  const left = records.toSorted((a, b) => spans.get(a)!.from - spans.get(b)!.from)
  for (const { sent, id, at, last } of former) {
    const made = left.findIndex((record) => {
      if (id) return id === idOfRecord(way, record, sent)
      const { from, to } = spans.get(record)!
      return to >= at - SKEW && from <= last + SKEW && agree(way.facts(sent as S, record))
    })
    if (made >= 0) left.splice(made, 1)
  }
  return left
}
/** Whether the records tell of all since the attempt. */
const reachesBack = <S, M, A>(way: Way<S, M, A>, attempt: Attempt, records: readonly M[]) =>
  records.length < NEWEST.limit || records.some((record) => spanOf(way, record).to < attempt.at)

/** The record that an attempt has made; null when there is none, undefined when that can't be known. */
async function find<S, M, A>(way: Way<S, M, A>, attempt: Attempt, until = 0, justLost = false) {
  for (let isOwn = justLost || !way.lookalikes; ; isOwn = !way.lookalikes) {
    const records = await inBackground(() => way.look(NEWEST, attempt.sent as S)).catch((failure) => {
      if (!isFailure(failure)) throw failure
    })
    const near = records && (await alike(way, attempt, withoutFormer(way, records), !justLost))
    const found = near?.flatMap(({ record, isOwn: isSure }) => (isSure ? [record] : []))
    if (found?.length) return isOwn && found.length === 1 ? found[0] : undefined
    if (serverNow() >= until) return near?.length === 0 && reachesBack(way, attempt, records!) ? null : undefined
    await new Promise((later) => setTimeout(later, PAUSE))
  }
}

type Permission<Sent> = () => Promise<Sent | boolean | void> | boolean
interface Once<Sent, Made, Answer> {
  (sent: Sent, send: (sent: Sent) => Promise<Answer>): Promise<Answer>
  /**
   * `allowed` is asked before it goes, but not of what has gone already. Without its yes nothing goes, and nothing comes. In
   * place of a yes it may give what is to go: what was written may be joined by then with what another phone has changed.
   */
  (sent: Sent, send: (sent: Sent) => Promise<Answer>, allowed: Permission<Sent>): Promise<Answer | undefined>
  /** For a page that begins anew: goes on with what it had sent before, if that has arrived. True when it did; where nobody knows, the user is told. */
  resume: (isOwn: (sent: Sent) => boolean, goOn: (answer: Answer) => unknown) => Promise<boolean>
  /**
   * For `allowed`: whether the same hasn't been made elsewhere since the user came to the page, such as by himself on another
   * phone, or is to be made all the same.
   */
  isNew: (
    sent: Sent,
    /** Which it is, for the question. */
    nameOf: (made: Made) => string,
    /** Over so many pages the way leads. */
    pages?: number,
    /** Whether nothing else speaks against it, which is told first. The records are asked for before, and read meanwhile. */
    stands?: () => Promise<unknown>,
  ) => Promise<boolean>
  /** For `allowed`, where `isNew` isn't asked: sees what stands there by now, so that only what comes later can be this one's. */
  lookBefore: (sent: Sent) => Promise<true>
  /** The records themselves, as both begin with them. */
  look: (sent: Sent) => Promise<readonly Made[]>
}

/**
 * Sends what must not arrive twice, and answers for it also when the server's answer got lost. `sent` is kept on the phone
 * until it is answered: nothing secret in it. Rejects when the server refused, or when nobody knows; then the user has been
 * told so, and the next try looks again before it sends.
 */
export function sendOnce<Sent, Made, Answer>(kind: string, trace: Trace<Sent, Made, Answer>): Once<Sent, Made, Answer> {
  const way = { ...trace, kind }
  const { answer = () => true as Answer, about = (sent: Sent): unknown => sent } = trace
  const listOf = (sent: Sent, found?: Made) => (typeof trace.list === 'function' ? trace.list(sent, found) : trace.list)
  const nameOf = (sent: Sent) => `${kind} ${JSON.stringify(about(sent))}`
  const open = (name: string) => unanswered.value.find((one) => one.name === name && serverNow() - one.last < DAY)
  const others = (name: string) => unanswered.value.filter((one) => one.name !== name && serverNow() - one.last < DAY)
  function forget(name: string) {
    unanswered.value = others(name)
  }
  function remember(attempt: Attempt) {
    unanswered.value = [...others(attempt.name), attempt]
  }
  function settle(attempt: Attempt, given: Answer) {
    forget(attempt.name)
    const { sent, at } = attempt
    noteArrived({ name: kind, sent, at, last: serverNow(), id: trace.answer && idIn(given) })
    return given
  }
  /** Just before what goes next. */
  let stood: unknown[] | undefined
  const isLate = ({ last }: Attempt) => serverNow() - last > SITTING

  /** The user decides whether it goes once more. */
  async function goesAgain(list: List, content: string, which?: string) {
    const { confirm } = await msg.showModal({
      about: which,
      content,
      confirmText: '再次提交',
      cancelText: list.url ? '去查看' : '取消',
      wanted: 'cancel',
    })
    if (!confirm && list.url) await nav.push(list.url)
    return confirm
  }
  async function tellDoubt(sent: Sent) {
    const list = listOf(sent)
    const { confirm } = await msg.showModal({
      content: `没有收到答复，暂时无法确认是否提交成功。您可以到「${list.name}」查看，以免重复提交。`,
      confirmText: list.url ? '去查看' : '好的',
      cancelText: '留在本页',
      showCancel: !!list.url,
      ofApp: true,
    })
    if (confirm && list.url) await nav.push(list.url)
  }

  async function once(sent: Sent, send: (sent: Sent) => Promise<Answer>, allowed?: Permission<Sent>) {
    const { page } = workNow()
    let mayGo: Sent | boolean | void = true
    const given = await sendNow(sent, send, allowed && (async () => (mayGo = await allowed())))
    // The page that would have led on to the result has been left.
    if (mayGo && isOver({ page, changes: false }) && isDone(given))
      toastOtherwise(`已提交，可在「${listOf(sent).name}」查看`, 3000)
    return given
  }

  async function sendNow(sent: Sent, send: (sent: Sent) => Promise<Answer>, allowed?: Permission<Sent>) {
    let name = nameOf(sent)
    let before = open(name)
    if (before) {
      const made = await asOwnWork(find(way, before, before.last + AT_WORK))
      const again = isSame(before.sent, sent)
      const given = made && settle(before, answer(made, sent))
      if (made && again && !isLate(before)) return given as Answer
      const question = made
        ? '上一次的提交已经成功，要再提交一次吗？'
        : `上一次的提交没有收到答复，暂时无法确认是否成功，再次提交可能会重复。您可以先到「${listOf(sent).name}」查看。`
      if (made !== null && !(await goesAgain(listOf(sent), question))) return Promise.reject(NOT_SENT)
      if (made || !again) before = undefined
    }
    stood = undefined
    const mayGo = allowed ? await allowed() : true
    if (!mayGo) return
    if (mayGo !== true) {
      forget(name)
      sent = mayGo
      name = nameOf(sent)
    }
    if (isOver()) return Promise.reject(NOT_SENT)
    // What never left the phone needn't be looked for.
    if ((await getNetworkType()) === 'none') return send(sent)

    const now = serverNow()
    const first = before ?? { at: now, since: serverNow('slowest') - (stood ? DAY : SKEW), stood }
    const attempt: Attempt = { ...first, name, sent, last: now, lost: undefined }
    const isHere = sameUser()
    remember(attempt)
    try {
      return settle(attempt, await send(sent))
    } catch (failure) {
      // Whoever uses the phone by now neither asks for it nor hears of it.
      if (!isHere()) throw failure
      const lost = isUnanswered(failure)
      if (lost) remember(Object.assign(attempt, { lost: serverNow() }))
      // A browser repeats a request by itself when the line breaks: what is refused may be the second one.
      const made = isFailure(failure)
        ? await asOwnWork(find(way, attempt, isAtWork(failure) ? now + PATIENCE : 0, true))
        : null
      // What a former try has done isn't known from this one's refusal.
      if (made === null ? !isAtWork(failure) : !made && !lost && !before) forget(name)
      if (made) {
        unsay((failure as { msg: string }).msg)
        return settle(attempt, answer(made, sent))
      }
      if (!lost || made === null) throw failure
      unsay((failure as { msg: string }).msg)
      await tellDoubt(sent)
      throw { ...(failure as object), msg: '', told: true }
    }
  }

  async function resume(isOwn: (sent: Sent) => boolean, goOn: (answer: Answer) => unknown) {
    const attempt = unanswered.value.find(
      (one) => one.name.startsWith(`${kind} `) && !isLate(one) && isOwn(one.sent as Sent),
    )
    const made = attempt && (await asOwnWork(find(way, attempt, attempt.last + AT_WORK)))
    if (attempt && made === undefined) void tellDoubt(attempt.sent as Sent)
    if (!made) return false
    // Not forgotten until the page has gone: a tap in between finds the same.
    const given = answer(made, attempt.sent as Sent)
    await goOn(given)
    settle(attempt, given)
    return true
  }
  const look = (sent: Sent) => way.look(NEWEST, sent)
  async function standing(sent: Sent) {
    const looking = inBackground(() => look(sent)).catch(bear)
    // It goes without, too: nobody waits long for a slow list.
    const records = await asOwnWork(Promise.race([looking, new Promise<void>((go) => setTimeout(go, PATIENCE))]))
    const ids = records?.map((record) => idOfRecord(way, record, sent))
    stood = ids?.every(Boolean) ? ids : undefined
    return records
  }
  const lookBefore = async (sent: Sent) => {
    await standing(sent)
    return true as const
  }
  async function isNew(sent: Sent, nameOf: (made: Made) => string, pages = 1, stands?: () => Promise<unknown>) {
    const { openedAt = serverNow() } = currentPages().at(-pages) ?? {}
    const attempt = { name: kind, sent, at: openedAt - SKEW, last: serverNow() }
    const looking = standing(sent).then((records) => (records ? alike(way, attempt, withoutFormer(way, records)) : []))
    if (stands && !(await stands())) return false
    const made = (await asOwnWork(looking)).find(({ isOwn }) => isOwn)?.record
    if (!made) return true
    const again = await goesAgain(listOf(sent, made), '刚刚已在别处提交过了，要再提交一次吗？', nameOf(made))
    // Asked once: something else may still speak against it, and he taps again.
    if (again) noteArrived({ ...attempt, id: idOfRecord(way, made, sent) })
    return again
  }
  return Object.assign(once as Once<Sent, Made, Answer>, { resume, isNew, lookBefore, look })
}

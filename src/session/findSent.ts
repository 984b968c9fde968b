// Whether what was sent stands among the server's records, and which of them it is.
import { timeStamp } from '@/common/dates'
import { inBackground, isFailure } from '@/common/request'
import { clockAhead, serverNow } from '@/platform/clock'

export const NEWEST = { page: 1, limit: 20 }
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
  /**
   * Nothing in a record tells it from an equal one that the user makes on another phone. So only what stands there at once,
   * when the answer got lost, is his; of what comes later nobody knows.
   */
  lookalikes?: true
}

/** One thing that was sent. */
export interface Sending {
  kind: string
  /** Whoever sends something else about the same is asked first. */
  about: string
  sent: unknown
  /** The server's time when it left; of several tries, the first. */
  at: number
  /** The latest that the server may have done it: when it answered, or when no call lives any longer. */
  until: number
  arrived?: true
  /** What stood there just before, where that was looked at: all else that fits is its own. */
  stood?: unknown[]
  /** What it has made, where the answer has named that. */
  id?: unknown
  /** It stands there already, and the user wants one more. */
  isKnown?: true
}

const DAY = 86_400_000
/** So long a user waits for the server's word, and for a slow list. */
export const PATIENCE = 5000
const PAUSE = 1500
/** Records may be dated by a clock that no answer tells of. */
export const SKEW = 10_000
const UNITS: Record<string, number> = { 分钟: 60_000, 小时: 3_600_000, 天: DAY }

/** From when to when a record may have been made, on the server's clock. Some times name no seconds, some say how long ago it was. */
function spanOf<S, M, A>({ madeAt }: Trace<S, M, A>, record: M) {
  if (madeAt === 'marked') return { from: 0, to: Infinity }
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
/** Whether the record says the same; undefined where it says too little. */
function agree(facts: Facts) {
  const proofs = facts.filter(([value]) => !isMissing(value))
  if (proofs.some(([value, found]) => !isMissing(found) && written(value) !== written(found))) return false
  return proofs.every(([, found]) => !isMissing(found)) || undefined
}

/** Answers name what was made by themselves, or in a record or reply. */
export function idIn(given: unknown) {
  const { id, data = id } = Object(given) as { id?: unknown; data?: unknown }
  return typeof given === 'object' ? data : given
}
export const idOfRecord = <S, M, A>({ answer }: Trace<S, M, A>, record: M, sent: S) =>
  idIn(answer ? answer(record, sent) : record)

/** Whether it has made the record; undefined where the record says too little, or another phone may have made it just before. */
function fits<S, M, A>(trace: Trace<S, M, A>, { sent, at, until, stood }: Sending, record: M) {
  const { from, to } = spanOf(trace, record)
  // The server's machines may disagree about the time: the slowest one's is the earliest that it may be.
  const since = stood ? at - DAY : at - SKEW - (serverNow() - serverNow('slowest'))
  if (to < since || stood?.includes(idOfRecord(trace, record, sent as S))) return false
  const facts = trace.facts(sent as S, record)
  const isSame = agree(facts)
  if (isSame === false) return false
  const inTime = (stood || to >= at) && from <= until + SKEW
  return (inTime && isSame && facts.some(([value]) => !isMissing(value))) || undefined
}

/** The records that it may have made, each with whether it surely has. `justLost`: nobody can have changed them since. */
export async function alike<S, M, A>(
  trace: Trace<S, M, A>,
  sending: Sending,
  records: readonly M[],
  justLost = true,
): Promise<{ record: M; isOwn?: boolean }[]> {
  const all = records.map(async (record) => {
    const isOwn = fits(trace, sending, record)
    if (isOwn === false || !trace.closely) return { record, isOwn }
    const facts = await inBackground(() => trace.closely!(sending.sent as S, record)).catch((failure) => {
      if (!isFailure(failure)) throw failure
    })
    const isSame = facts && agree(facts)
    if (isSame === false) return { record, isOwn: isOwn && !justLost ? undefined : false }
    return { record, isOwn: (isSame && isOwn) || undefined }
  })
  return (await Promise.all(all)).filter(({ isOwn }) => isOwn !== false)
}

/**
 * Without those that others of its kind have made: each has made one, the one that its answer has named, or else the oldest of
 * its time that says the same.
 */
export function withoutOthers<S, M, A>(trace: Trace<S, M, A>, records: readonly M[], arrived: readonly Sending[]) {
  if (trace.madeAt === 'marked') return records
  const spans = new Map(records.map((record) => [record, spanOf(trace, record)]))
  const left = records.toSorted((a, b) => spans.get(a)!.from - spans.get(b)!.from)
  for (const { sent, id, at, until } of arrived) {
    const made = left.findIndex((record) => {
      if (id) return id === idOfRecord(trace, record, sent as S)
      const { from, to } = spans.get(record)!
      return to >= at - SKEW && from <= until + SKEW && agree(trace.facts(sent as S, record))
    })
    if (made >= 0) left.splice(made, 1)
  }
  return left
}

/** Whether the records tell of all since then. */
const reachesBack = <S, M, A>(trace: Trace<S, M, A>, { at }: Sending, records: readonly M[]) =>
  records.length < NEWEST.limit || records.some((record) => spanOf(trace, record).to < at)

/**
 * The record that it has made; null when there is none, undefined when that can't be known. While the server may be at work on
 * it, it's looked for some seconds.
 */
export async function findSent<S, M, A>(
  trace: Trace<S, M, A>,
  sending: Sending,
  arrived: () => readonly Sending[],
  justLost = false,
) {
  const now = serverNow()
  const end = now < sending.until ? now + PATIENCE : 0
  for (let isOwn = justLost || !trace.lookalikes; ; isOwn = !trace.lookalikes) {
    const records = await inBackground(() => trace.look(NEWEST, sending.sent as S)).catch((failure) => {
      if (!isFailure(failure)) throw failure
    })
    const near = records && (await alike(trace, sending, withoutOthers(trace, records, arrived()), justLost))
    const found = near?.flatMap(({ record, isOwn: isSure }) => (isSure ? [record] : []))
    if (found?.length) return isOwn && found.length === 1 ? found[0] : undefined
    if (serverNow() >= end) return near?.length === 0 && reachesBack(trace, sending, records!) ? null : undefined
    await new Promise((later) => setTimeout(later, PAUSE))
  }
}

// Whether what was sent stands among the server's records, and which of them it is.
import { timeStamp } from '@/common/dates'
import { bear, inBackground } from '@/common/request'
import { clockAhead, serverNow } from '@/platform/clock'
import { currentPages } from '@/platform/pages'

const NEWEST = { page: 1, limit: 20 }
type Facts = readonly (readonly [sent: unknown, found: unknown])[]
interface List {
  name: string
  url?: string
}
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
  /** Whoever sends something about another thing, such as other goods, isn't trying the same again. Without it: all of `sent`. */
  about?: (sent: Sent) => unknown
  /** Where the user can see for himself, also one that was made elsewhere; without an address it's on the page. */
  list: List | ((sent: Sent, found?: Made) => List)
  /**
   * Nothing in a record tells it from an equal one that the user makes on another phone. So only what stands there at once,
   * when the answer got lost, is his; of what comes later nobody knows.
   */
  lookalikes?: true
  /** Twice does no harm, as with words in a conversation, or the server takes it only once: it's looked for, and nobody is asked. */
  harmless?: true
  /** The user may just have made the same on another phone: what stands there is read before this goes, and he's asked. */
  elsewhere?: {
    /** Which it is, for the question whether he wants one more. Where his cart has told him, it's empty, and he isn't asked. */
    nameOf: (made: Made, sent: Sent) => string
    /** Over so many pages the form goes. */
    pages?: number
    /** The same, whatever the other phone has chosen for it. */
    like?: (sent: Sent) => Sent
    /** Whether one that was made here counts, too: it waits to be paid, or nobody wants two. */
    waits?: (made: Made) => boolean
  }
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
}

const DAY = 86_400_000
/** So long a user waits for the server's word, and for a slow list. */
const PATIENCE = 5000
const PAUSE = 1500
/** Records may be dated by a clock that no answer tells of. */
const SKEW = 10_000
const UNITS: Record<string, number> = { 分钟: 60_000, 小时: 3_600_000, 天: DAY }

const wait = (time: number) => new Promise<void>((later) => setTimeout(later, time))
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
function idIn(given: unknown) {
  const { id, data = id } = Object(given) as { id?: unknown; data?: unknown }
  return typeof given === 'object' ? data : given
}

/** A former page had sent it, and it has arrived since he came to this one. */
export const hasCrossed = ({ at, until }: Sending, openedAt = currentPages().at(-1)?.openedAt ?? 0) =>
  at < openedAt && until >= openedAt

/** The server's records of one kind. `arrived`: what is known to have made one of them. */
export function recordsOf<Sent, Made, Answer>(
  { look, madeAt, facts, closely, answer, lookalikes, elsewhere }: Trace<Sent, Made, Answer>,
  arrived: () => readonly Sending[],
) {
  const idOf = (record: Made, sent: unknown) => idIn(answer ? answer(record, sent as Sent) : record)

  /** From when to when it may have been made, on the server's clock. Some times name no seconds, some say how long ago it was. */
  function spanOf(record: Made) {
    if (madeAt === 'marked') return { from: 0, to: Infinity }
    const made = madeAt(record) ?? ''
    const [, count, unit] = /^(\d+)\s*(分钟|小时|天)/.exec(made.replace(/^(刚刚|\d+\s*秒).*/, '0分钟')) ?? []
    const length = unit ? UNITS[unit]! : /:\d\d:\d\d/.test(made) ? 1000 : 60_000
    const from = unit ? serverNow() - (Number(count) + 1) * length : timeStamp(made) - clockAhead()
    // With each reply more is known of the server's clock: a moment later it may seem earlier.
    return { from, to: from + length + (unit ? PATIENCE : 0) }
  }

  /** Whether it has made the record; undefined where the record says too little, or another phone may have made it just before. */
  function fits({ sent, at, until, stood }: Sending, record: Made) {
    const { from, to } = spanOf(record)
    // The server's machines may disagree about the time: the slowest one's is the earliest that it may be.
    const since = stood ? at - DAY : at - SKEW - (serverNow() - serverNow('slowest'))
    if (to < since || stood?.includes(idOf(record, sent))) return false
    const told = facts(sent as Sent, record)
    const isSame = agree(told)
    if (isSame === false) return false
    const inTime = (stood || to >= at) && from <= until + SKEW
    return (inTime && isSame && told.some(([value]) => !isMissing(value))) || undefined
  }
  /** Those that it may have made, each with whether it surely has. `justLost`: nobody can have changed them since. */
  async function alike(sending: Sending, records: readonly Made[], justLost = true) {
    const all = records.map(async (record) => {
      const isOwn = fits(sending, record)
      if (isOwn === false || !closely) return { record, isOwn }
      const told = await inBackground(() => closely(sending.sent as Sent, record)).catch(bear)
      const isSame = told && agree(told)
      if (isSame === false) return { record, isOwn: isOwn && !justLost ? undefined : false }
      return { record, isOwn: (isSame && isOwn) || undefined }
    })
    return (await Promise.all(all)).filter(({ isOwn }) => isOwn !== false)
  }
  /** Those that were made from here: each sending has made the one that its answer has named, or else the oldest of its time that says the same. */
  function madeHere(records: readonly Made[]) {
    const made = new Map<Made, Sending>()
    const oldestFirst = records.toSorted((a, b) => spanOf(a).from - spanOf(b).from)
    for (const sending of madeAt === 'marked' ? [] : arrived()) {
      const { sent, id, at, until } = sending
      const own = oldestFirst.find((record) => {
        if (made.has(record)) return false
        if (id) return id === idOf(record, sent)
        const { from, to } = spanOf(record)
        return to >= at - SKEW && from <= until + SKEW && agree(facts(sent as Sent, record))
      })
      if (own) made.set(own, sending)
    }
    return made
  }

  /**
   * The one that it has made; null when there is none, undefined when that can't be known. While the server may be at work on
   * it, it's looked for some seconds.
   */
  async function find(sending: Sending, justLost = false) {
    const end = serverNow() < sending.until ? serverNow() + PATIENCE : 0
    for (let atOnce = justLost; ; atOnce = false) {
      const asking = inBackground(() => look(NEWEST, sending.sent as Sent)).catch(bear)
      const records = await (justLost
        ? Promise.race([asking, wait(Math.max(PATIENCE, sending.until - serverNow()))])
        : asking)
      const here = madeHere(records ?? [])
      const others = records?.filter((one) => !here.has(one)) ?? []
      const near = await alike(sending, others, justLost)
      const found = near.filter((one) => one.isOwn)
      if (found.length) return found.length === 1 && (atOnce || !lookalikes) ? found[0]!.record : undefined
      // Whether they tell of all since then.
      const isWhole = records && (records.length < NEWEST.limit || records.some((one) => spanOf(one).to < sending.at))
      if (serverNow() >= end) return isWhole && !near.length ? null : undefined
      await wait(PAUSE)
    }
  }

  const standing = (sent: Sent) => look(NEWEST, elsewhere?.like?.(sent) ?? sent)
  /** What stands there before it goes. It goes without, too: nobody waits long for a slow list. */
  const lookBefore = (sent: Sent) => Promise.race([inBackground(() => standing(sent)).catch(bear), wait(PATIENCE)])
  /** Beside these the user wants one more. */
  const besides = new Set<unknown>()
  /** The same that he has made since then: another phone's, if made while he was on this page, and ours, if it `waits` or has only just arrived. */
  async function findSame(sent: Sent, records: readonly Made[], since: number) {
    const { nameOf, like = (it) => it, waits, pages = 1 } = elsewhere!
    const { openedAt = 0 } = currentPages().at(-pages) ?? {}
    const here = madeHere(records)
    const near = records.filter((one) => {
      if (besides.has(idOf(one, sent))) return false
      const own = here.get(one)
      if (!own) return spanOf(one).to >= openedAt - SKEW
      return waits?.(one) || hasCrossed(own, openedAt)
    })
    const sending = { kind: '', about: '', sent: like(sent), at: since, until: serverNow() }
    const made = (await alike(sending, near)).find(({ isOwn }) => isOwn)?.record
    return made && { made, id: idOf(made, sent), which: nameOf(made, sent), isFromHere: here.has(made) }
  }
  return { idIn, idOf, find, standing, lookBefore, besides, findSame }
}

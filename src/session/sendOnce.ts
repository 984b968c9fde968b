// What must not arrive twice. Money, orders and bookings go by one rule:
//
//   Before it leaves, the records that stand in the server's list are noted. After a lost answer, a record that says the same
//   and didn't stand there is ours.
//
// So each tap goes this way, and asks the user once at most:
//   1. The very same is on its way in this window: it waits for that answer.
//   2. A former try got no answer: `settle()` looks what has become of it. An order that waits to be paid is the answer.
//   3. The same was made just now, on whichever phone: he's asked whether he wants another one.
//   4. It's noted, and leaves. `deliver()` forgets it with the answer; without one it looks into the list.
// Where no list can tell, `asks` has him asked in 2. All else only waits for the same that is on its way.
import { timeStamp } from '@/common/dates'
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { bear, inBackground, isFailure, leaveUnsaid, WRONG_PASSWORD, type Failure } from '@/common/request'
import { serverNow } from '@/platform/clock'
import { toast, toastOtherwise } from '@/platform/messages'
import { getNetworkType } from '@/platform/network'
import { sameUser } from '@/platform/owner'
import { holdOn, nav, type Page } from '@/platform/pages'
import { WAIT } from '@/platform/started'
import { asOwnWork, behind, isOver, workNow } from '@/platform/work'
import { personal, saved } from './saved'

/** Nobody knows whether the server has done it. */
export const isUnanswered = (failure: unknown) => isFailure(failure) && (!failure.status || failure.status >= 500)
/** A server that answers with an error has done with it; one whose word never came may still be at work. */
export const isAtWork = (failure: unknown) => isFailure(failure) && (!failure.status || failure.status === 504)
/** For `send`, where the answer names what was made: one that doesn't is as good as lost. A code of its own says something else. */
export async function withId(reply: Promise<Reply<Id | null>>) {
  const given = await reply
  if (given.data || Number(given.code)) return given as Reply<Id>
  throw { code: 1, msg: '网络不太顺畅，请稍后再试', status: 504, told: false } satisfies Failure
}
export const idOf = async (reply: Promise<Reply<Id | null>>) => (await withId(reply)).data
/** It never left: the user has been told why, or has left himself. */
export const NOT_SENT: Failure = { code: 1, msg: '', status: 0, told: true }

interface List {
  name: string
  url?: string
}
export interface Trace<Sent, Made extends { id: Id }, Answer> {
  /** Where the user can see for himself; without an address it's on the page. */
  list: List | ((sent: Sent, found?: Made) => List)
  /** Whoever sends something about another thing, such as other goods, isn't trying the same again. Without it: all of `sent`. */
  about?: (sent: Sent) => unknown
  /** No list tells whether it has arrived: after a lost answer he's asked before it goes again. */
  asks?: true
  /** It leads nowhere, so he may go on meanwhile. */
  free?: true
  records?: {
    /** The newest ones. */
    read: (sent: Sent) => Promise<readonly Made[]>
    /** The same for the same person, and not ended since: whoever has cancelled it may want it anew. */
    isSame: (sent: Sent, made: Made) => boolean
    /** What only the record itself tells, such as where it goes. Asked only of what is the same by the list. */
    closely?: (sent: Sent, made: Made) => Promise<boolean>
    /** To be paid; done, where the sending alone has cost something; else nothing, and another one goes without a question. */
    state: (made: Made) => 'due' | 'done' | undefined
    /** Nothing: nobody needs to be asked whether he wants what was just made once more. */
    madeAt?: (made: Made, sent: Sent) => string | null | undefined | Promise<string | null | undefined>
    /** Which it is, for the question. */
    nameOf: (made: Made, sent: Sent) => string
    /** What the lost answer has said. */
    answer: (made: Made, sent: Sent) => Answer
  }
}
type Nothing = false | null | undefined | void
type Ready<Sent> = (sent: Sent) => Sent | Nothing | Promise<Sent | Nothing>
/** For `read`. */
export const NEWEST = { page: 1, limit: 20 }

/** What he sends: noted with his tap, forgotten with the answer. */
interface Try {
  about: string
  sent: unknown
  /** Its time, which also tells it from others. */
  at: number
  /** It's about to leave: another window that sends something about the same waits for that. */
  begins?: true
  /** The ids that stood in the list just before; nothing where it couldn't be read. */
  before?: Id[]
}
/** What got no answer and is sent again within that time is meant as the same. */
const SITTING = 10 * 60_000
/** So long a user waits for a list. */
const PATIENCE = 5000
const isRecent = ({ at }: Pick<Try, 'at'>, within = SITTING) => serverNow() - at < within
/** They go with the login, outlive a reload, and are known to all windows. */
const tries = saved<Try[]>('unanswered', [], { version: 2 })
const besides = ({ at }: Try) => tries.value.filter((one) => isRecent(one) && one.at !== at)
const note = (one: Try) => void (tries.value = [...besides(one), one])
const forget = (one: Try) => void (tries.value = besides(one))
const isEqual = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** What this window is at work on, with the page that waits for it. */
const underWay = personal(() => new Map<string, { answer: Promise<unknown>; page?: Page }>())

const PAUSE = 1500
const wait = (ms: number) => new Promise<undefined>((done) => setTimeout(done, ms))
/** Nothing where it can't be read in time. With a login that has run out nothing more is sent. */
const beside = <T>(ask: () => Promise<T>, within = PATIENCE) =>
  Promise.race([
    wait(within),
    inBackground(ask).catch((failure: Failure): undefined => {
      if (failure.status === 401) throw NOT_SENT
      bear(failure)
    }),
  ])
async function findIn<T>(list: readonly T[], isIt: (one: T) => Promise<boolean>) {
  for (const one of list) if (await isIt(one)) return one
}
/** An answer may say that nothing was done. */
const isDone = (given: unknown) => given !== false && !Number((given as { code?: unknown } | undefined)?.code)

const ONE_MORE = '刚刚已经提交成功，要再提交一次吗？'
const noWord = (name: string) =>
  `上一次的提交还没有收到答复，暂时无法确认是否成功，再次提交可能会重复。您可以先到「${name}」查看。`

/**
 * Sends what must not arrive twice, and answers for it also when the server's answer got lost. `sent` is kept on the phone: nothing
 * secret in it. Rejects when it was refused, didn't go, or nobody knows; then the user has been told so.
 *
 * `ready` is asked before it goes, but not of what has gone already. It says what goes, since that may be joined by then with what
 * another phone has changed; or it tells the user what speaks against it, and says nothing.
 */
export function sendOnce<Sent, Made extends { id: Id }, Answer>(kind: string, trace: Trace<Sent, Made, Answer>) {
  type Send = (sent: Sent) => Promise<Answer>
  const { records, asks, about = (sent: Sent): unknown => sent } = trace
  const listOf = (sent: Sent, found?: Made) => (typeof trace.list === 'function' ? trace.list(sent, found) : trace.list)

  const look = async (sent: Sent, within?: number) => records && beside(() => records.read(sent), within)
  const isLike = async (sent: Sent, made: Made) =>
    records!.isSame(sent, made) && (await beside(async () => records!.closely?.(sent, made))) !== false
  /** `ours`: what a try has made, where the list has it by now; what `mayCome` is waited for. Without the list nobody knows. */
  async function find({ sent, before }: Try, mayCome: boolean) {
    const end = serverNow() + PATIENCE
    for (;;) {
      const list = before && (await look(sent as Sent, end - serverNow()))
      const ours = list && (await findIn(list, async (made) => !before.includes(made.id) && isLike(sent as Sent, made)))
      if (ours || !list || !mayCome || serverNow() + PAUSE >= end) return { list, ours }
      await wait(PAUSE)
    }
  }
  const { state, madeAt } = records ?? {}
  /** The same, made within the last minutes on whichever phone. */
  const findJustMade = (sent: Sent, list: readonly Made[]) =>
    findIn(list, async (made) => {
      if (!madeAt || !state!(made) || !records!.isSame(sent, made)) return false
      const at = await beside(async () => madeAt(made, sent))
      return !!at && isRecent({ at: timeStamp(at) }) && isLike(sent, made)
    })

  /** Only with his yes it goes on. */
  async function ask(content: string, sent: Sent, found?: Made) {
    const { url } = listOf(sent, found)
    const { confirm, cancel } = await msg.showModal({
      about: found && records!.nameOf(found, sent),
      content,
      confirmText: '再次提交',
      cancelText: url ? '去查看' : '取消',
      isChoice: !!url,
      wanted: 'cancel',
    })
    if (confirm) return
    if (url && cancel) await nav.push(url)
    // His no also holds for a second tap that waits for the same.
    throw { ...NOT_SENT }
  }

  async function once(sent: Sent, send: Send, ready: Ready<Sent> = (it) => it): Promise<Answer> {
    const [all, key, { page }] = [underWay.value, `${kind} ${JSON.stringify(sent)}`, workNow()]
    for (let same = all.get(key); same; same = all.get(key))
      try {
        same.page = page
        return (await behind(same.answer)) as Answer
      } catch (failure) {
        // What never left says nothing of this one.
        if (failure !== NOT_SENT) throw failure
      }
    const answer = (records || asks ? go : justSend)(sent, held(page, send), ready).finally(() => all.delete(key))
    const own = { answer, page }
    all.set(key, own)
    const given = await answer
    // The page that would have led on to the result has been left, and no other one waits for it.
    if (isOver({ page: own.page, changes: false }) && isDone(given))
      toastOtherwise(`已提交，可在「${listOf(sent).name}」查看`, 3000)
    return given
  }

  /** Nobody leaves who would send it again. */
  const held =
    (page: Page | undefined, send: Send): Send =>
    (sent) => {
      holdOn(page, !trace.free)
      return send(sent).finally(() => holdOn(page, false))
    }
  async function justSend(wanted: Sent, send: Send, ready: Ready<Sent>) {
    const sent = await ready(wanted)
    if (!sent) throw NOT_SENT
    return send(sent)
  }

  /** What has left, and got no answer. */
  const openTries = () => tries.value.filter((one) => one.about.startsWith(`${kind} `) && !one.begins && isRecent(one))

  async function go(wanted: Sent, send: Send, ready: Ready<Sent>) {
    const own: Try = { about: `${kind} ${JSON.stringify(about(wanted))}`, sent: wanted, at: serverNow(), begins: true }
    const isAbout = (one: Try) => one.about === own.about
    while (tries.value.some((one) => isAbout(one) && one.begins && isRecent(one, PATIENCE)))
      await asOwnWork(wait(PAUSE / 3))
    const open = openTries().filter(isAbout)
    const tried = open.findLast(({ sent }) => isEqual(sent, wanted)) ?? open.at(-1)
    const found = tried && (await asOwnWork(settle(tried, wanted)))
    if (found) return found.answer
    note(own)
    try {
      const looking = look(wanted)
      const sent = await ready(wanted)
      if (!sent) throw NOT_SENT
      // He may have been asked something meanwhile.
      const list = await asOwnWork(isRecent(own, PATIENCE) ? looking : look(wanted))
      const same = list && !tried && (await asOwnWork(findJustMade(sent, list)))
      if (same) await ask(ONE_MORE, sent, same)
      const isOffline = (await getNetworkType()) === 'none'
      if (isOver()) throw NOT_SENT
      // What never leaves the phone needn't be looked for.
      if (isOffline) return await send(sent)
      Object.assign(own, { sent, begins: undefined, before: list?.map(({ id }) => id) })
    } finally {
      if (own.begins) forget(own)
    }
    note(own)
    return deliver(own, send)
  }
  /** What has become of a former try: the answer, where the very same waits to be paid. Else another one goes, if he says so. */
  async function settle(tried: Try, wanted: Sent) {
    const sent = tried.sent as Sent
    const isIt = isEqual(sent, wanted)
    let { ours } = await find(tried, isRecent(tried, WAIT))
    // Whoever has paid it since knows of it.
    if (ours && !state!(ours)) return forget(tried)
    if (ours && !(isIt && state!(ours) === 'due')) return ask(ONE_MORE, sent, ours)
    if (!ours) {
      await ask(noWord(listOf(wanted).name), wanted)
      // It may have arrived while he was reading that: then he doesn't need another one.
      ours = (await find(tried, false)).ours
      if (!ours || !isIt) return
    }
    forget(tried)
    return { answer: records!.answer(ours, sent) }
  }

  async function deliver(own: Try, send: Send) {
    const isHere = sameUser()
    const sent = own.sent as Sent
    const arrived = () =>
      openTries()
        .filter((one) => one.about === own.about && isEqual(one.sent, sent))
        .forEach(forget)
    let given: Answer | undefined
    let failure: Failure | undefined
    try {
      given = await leaveUnsaid(() => send(sent))
      if (isDone(given)) return (arrived(), given)
    } catch (why) {
      // It has never left, or has done nothing for sure.
      const isNothing = why === NOT_SENT || (isFailure(why) && (why.status === 401 || why.msg === WRONG_PASSWORD))
      if (isNothing) forget(own)
      // Whoever uses the phone by now neither asks for it nor hears of it.
      if (isNothing || !isFailure(why) || !isHere()) throw why
      failure = why
    }
    // What was refused may have arrived all the same: browsers repeat a request by themselves, and this is the second one's refusal.
    const { ours, list } = await asOwnWork(find(own, isAtWork(failure)))
    if (ours) return (arrived(), records!.answer(ours, sent))
    // The server may still be at work; or it broke off, and no list tells how far it came.
    if (isAtWork(failure) || (isUnanswered(failure) && !list)) {
      const text = `没有收到答复，请在「${listOf(sent).name}」查看`
      toast(text, 5000)
      throw { ...failure, msg: text, told: true }
    }
    forget(own)
    if (!failure) return given as Answer
    if (failure.unsaid) toast(failure.msg, 5000)
    throw failure
  }

  /** What he has sent, and got no answer to. */
  const unanswered = (isOwn: (sent: Sent) => boolean) =>
    openTries()
      .map(({ sent }) => sent as Sent)
      .find(isOwn)
  /** For a page that begins anew where nobody taps again, as after the wallet: goes on with what it had sent, if that has arrived. */
  async function resume(goOn: (answer: Answer) => unknown) {
    const tried = openTries().at(-1)
    if (!tried) return
    const { ours } = await asOwnWork(find(tried, true))
    if (!ours) return
    forget(tried)
    await goOn(records!.answer(ours, tried.sent as Sent))
  }
  /** `look` is asked ahead, while the finger still lies on the button. */
  type Once = <S extends Sent, Given extends Answer>(
    sent: S,
    send: (sent: S) => Promise<Given>,
    ready?: Ready<S>,
  ) => Promise<Given>
  return Object.assign(once as Once, { resume, unanswered, look: (sent: Sent) => records?.read(sent) })
}

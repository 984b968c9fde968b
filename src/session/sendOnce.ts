// What must not arrive twice. Before money, an order or a booking leaves, the records that stand in the server's list are noted.
// After a lost answer, a record that says the same and didn't stand there is ours.
//
// So each tap goes this way, and asks the user once at most:
//   1. `once()`: the very same is on its way in this window. It waits for that answer.
//   2. `settle()`: a former try got no answer. The very same, found in the list and still to be paid, is the answer. Else he's
//      asked whether he wants another one, but not where he has paid the first.
//   3. `findJustMade()`: the same was made just now, on whichever phone. He's asked whether he wants another one.
//   4. `deliver()`: it's noted, and leaves. Without a good answer the list is looked at.
// With `asks` in place of `records` no list tells, so 2 always asks. With neither, only 1 applies, and nothing is noted: after a
// lost answer 4 says where he can see for himself.
import { timeStamp } from '@/common/dates'
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { bear, inBackground, isFailure, leaveUnsaid, WRONG_PASSWORD, type Failure } from '@/common/request'
import { serverNow } from '@/platform/clock'
import { toast, toastOtherwise, unsay } from '@/platform/messages'
import { getNetworkType } from '@/platform/network'
import { sameUser } from '@/platform/owner'
import { holdOn, nav, type Page } from '@/platform/pages'
import { WAIT } from '@/platform/started'
import { asOwnWork, behind, isOver, toItsEnd, workNow } from '@/platform/work'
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

type List = { name: string; url?: string }
export interface Trace<Sent, Made extends { id: Id }, Answer> {
  /** Where the user can see for himself; without an address it's on the page. */
  list: List | ((sent: Sent, found?: Made) => List)
  /** What makes it the same thing, such as the goods, though it may go elsewhere now. Without it: all of `sent`. */
  about?: (sent: Sent) => unknown
  /** No list tells whether it has arrived: after a lost answer he's asked before it goes again. */
  asks?: true
  /** It leads nowhere, so he may leave the page meanwhile. */
  free?: true
  /** How long it may come after his tap, where that's longer than a sitting. */
  within?: number
  records?: {
    /** The newest ones, as by `NEWEST`. */
    read: (sent: Sent) => Promise<readonly Made[]>
    /** The same for the same person, and not ended since: whoever has cancelled it may want it anew. */
    isSame: (sent: Sent, made: Made) => boolean
    /** What only the record itself tells, such as where it goes. Asked only of what is the same by the list. */
    closely?: (sent: Sent, made: Made) => Promise<boolean>
    /** `due`: it waits, as to be paid. `done`: making it has cost something. Nothing, as once it's paid: another one goes unasked. */
    state: (made: Made) => 'due' | 'done' | undefined
    /** When, for step 3. Where it says nothing, he isn't asked there. */
    madeAt?: (made: Made, sent: Sent) => string | null | undefined | Promise<string | null | undefined>
    /** Which it is, for the question. */
    nameOf: (made: Made, sent: Sent) => string
    /** What the lost answer has said. */
    answer: (made: Made, sent: Sent) => Answer
  }
}
type Nothing = false | null | undefined | void
type Ready<Sent> = (sent: Sent) => Sent | Nothing | Promise<Sent | Nothing>
export const NEWEST = { page: 1, limit: 20 }

/** What he sends: noted with his tap, forgotten once its end is known, or `within` has passed. */
interface Try<Sent = unknown> {
  about: string
  sent: Sent
  /** When he tapped, which also tells it from others. */
  at: number
  within?: number
  /** It hasn't left yet: another window that sends something about the same waits for that. */
  begins?: true
  /** The ids that stood in the list just before it left; nothing where it couldn't be read. */
  before?: Id[]
}
/** What got no answer and is sent again within that time is meant as the same. */
const SITTING = 10 * 60_000
/** So long a user waits for a list. */
const PATIENCE = 5000
const PAUSE = 1500
const isRecent = (at: number, within = SITTING) => serverNow() - at < within
/** They go with the login, outlive a reload, and are known to all windows. */
const tries = saved<Try[]>('unanswered', [], { version: 2 })
const allBut = (own: Try) => tries.value.filter(({ at, within }) => isRecent(at, within) && at !== own.at)
const note = (own: Try) => void (tries.value = [...allBut(own), own])
const forget = (own: Try) => void (tries.value = allBut(own))
const isEqual = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** What this window is at work on, with the page that waits for it. */
const underWay = personal(() => new Map<string, { answer: Promise<unknown>; page?: Page }>())

const wait = (ms: number) => new Promise<undefined>((done) => setTimeout(done, ms))
/** Nothing where it can't be read in time. With a login that has run out nothing more is sent. */
const inTime = <T>(ask: () => Promise<T>, within = PATIENCE) =>
  Promise.race([
    wait(within),
    inBackground(ask).catch((failure: Failure): undefined => {
      if (failure.status === 401) throw NOT_SENT
      bear(failure)
    }),
  ])
/** An answer may say that nothing was done. */
const isDone = (given: unknown) => given !== false && !Number((given as { code?: unknown } | undefined)?.code)

/**
 * Answers also when the server's answer got lost. Rejects when it was refused, didn't go, or nobody knows; then the user has been
 * told so. `sent` is kept on the phone: nothing secret in it.
 * `ready` is asked before it goes, but not where a former try is the answer. It gives what goes, which may have changed by then;
 * or it tells the user what speaks against it, and gives nothing.
 */
export function sendOnce<Sent, Made extends { id: Id }, Answer>(kind: string, trace: Trace<Sent, Made, Answer>) {
  type Send = (sent: Sent) => Promise<Answer>
  type Once = <S extends Sent, A extends Answer>(sent: S, send: (sent: S) => Promise<A>, ready?: Ready<S>) => Promise<A>
  const { records, asks, within, about = (sent: Sent): unknown => sent } = trace
  const listOf = (sent: Sent, found?: Made) => (typeof trace.list === 'function' ? trace.list(sent, found) : trace.list)
  const keyOf = (what: unknown) => `${kind} ${JSON.stringify(what)}`
  /** What has left, and got no answer. */
  const openTries = () =>
    (tries.value as Try<Sent>[]).filter(
      (one) => one.about.startsWith(`${kind} `) && !one.begins && isRecent(one.at, one.within),
    )
  /** Former tries of the very same are answered with it. */
  const forgetEqual = (own: Try<Sent>) =>
    openTries().forEach((one) => one.about === own.about && isEqual(one.sent, own.sent) && forget(one))

  async function once(sent: Sent, send: Send, ready: Ready<Sent> = (it) => it): Promise<Answer> {
    const all = underWay.value
    const key = keyOf(sent)
    const { page } = workNow()
    for (let same = all.get(key); same; same = all.get(key))
      try {
        same.page = page
        return (await behind(same.answer)) as Answer
      } catch (failure) {
        // What never left says nothing of this one.
        if (failure !== NOT_SENT) throw failure
      }
    /** Nobody leaves who would send it again. */
    const held: Send = (it) => {
      holdOn(page, !trace.free)
      return send(it).finally(() => holdOn(page, false))
    }
    const own = { answer: (records || asks ? go : justSend)(sent, held, ready).finally(() => all.delete(key)), page }
    all.set(key, own)
    const given = await own.answer
    // The page that would have led on to the result has been left, and no other one waits for it.
    if (isOver({ page: own.page, changes: false }) && isDone(given))
      toastOtherwise(`已提交，可在「${listOf(sent).name}」查看`, 3000)
    return given
  }
  async function justSend(wanted: Sent, send: Send, ready: Ready<Sent>) {
    const sent = await ready(wanted)
    if (!sent || isOver()) throw NOT_SENT
    // He may leave while the network is tried: it goes all the same.
    const isOffline = (await toItsEnd(getNetworkType)) === 'none'
    return isOffline ? send(sent) : deliver({ about: keyOf(sent), sent, at: serverNow() }, send)
  }

  async function go(wanted: Sent, send: Send, ready: Ready<Sent>) {
    const own: Try<Sent> = { about: keyOf(about(wanted)), sent: wanted, at: serverNow(), within, begins: true }
    const isAbout = (one: Try) => one.about === own.about
    while (tries.value.some((one) => isAbout(one) && one.begins && isRecent(one.at, PATIENCE)))
      await asOwnWork(wait(PAUSE / 3))
    const open = openTries().filter(isAbout)
    const tried = open.findLast(({ sent }) => isEqual(sent, wanted)) ?? open.at(-1)
    const found = tried && (await asOwnWork(settle(tried, wanted)))
    if (found) return found.answer
    note(own)
    try {
      const looking = readList(wanted)
      const sent = await ready(wanted)
      if (!sent) throw NOT_SENT
      // He may have been asked something meanwhile: then the list is too old.
      const list = await asOwnWork(isRecent(own.at, PATIENCE) ? looking : readList(wanted))
      const same = list && !tried && (await asOwnWork(findJustMade(sent, list)))
      if (same) await ask(sent, same)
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

  /** What has become of a former try: its answer, where he goes on with that. Else another one goes, or his no ends it. */
  async function settle(tried: Try<Sent>, wanted: Sent) {
    const isVerySame = isEqual(tried.sent, wanted)
    const mayCome = isRecent(tried.at, WAIT)
    let { ours } = await asOwnWork(find(tried, mayCome))
    const state = ours && records!.state(ours)
    let goesOn = isVerySame && state === 'due'
    if (!ours) {
      await ask(wanted)
      // It may have arrived while he was reading that: then he doesn't need another one.
      ours = (await find(tried, false)).ours
      goesOn = isVerySame
    } else if (state && !goesOn) await ask(tried.sent, ours)
    // He knows of it by now, and has said yes.
    if (ours || !mayCome) forget(tried)
    return ours && goesOn ? { answer: records!.answer(ours, tried.sent) } : undefined
  }

  async function deliver(own: Try<Sent>, send: Send) {
    const isHere = sameUser()
    const unheard = `没有收到答复，请在「${listOf(own.sent).name}」查看`
    const arrived = (answer: Answer) => {
      forgetEqual(own)
      unsay(unheard)
      return answer
    }
    let given: Answer | undefined
    let failure: Failure | undefined
    try {
      given = await leaveUnsaid(() => send(own.sent))
      if (isDone(given)) return arrived(given)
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
    if (ours) return arrived(records!.answer(ours, own.sent))
    // The server may still be at work; or it broke off, and no list tells how far it came.
    if (isAtWork(failure) || ((records || asks) && isUnanswered(failure) && !list)) {
      toast(unheard, 5000)
      throw { ...failure, msg: unheard, told: true }
    }
    forget(own)
    if (!failure) return given as Answer
    if (failure.unsaid) toast(failure.msg, 5000)
    throw failure
  }

  const readList = async (sent: Sent, within?: number) => records && inTime(() => records.read(sent), within)
  const isLike = async (sent: Sent, made: Made) =>
    records!.isSame(sent, made) && (await inTime(async () => records!.closely?.(sent, made))) !== false
  /** `ours`: the record that a try has made. Where it `mayCome` yet, it's waited for. No `list`: nobody knows. */
  async function find({ sent, before }: Try<Sent>, mayCome: boolean) {
    const end = serverNow() + PATIENCE
    for (;;) {
      const list = before && (await readList(sent, end - serverNow()))
      for (const made of list ?? [])
        if (!before!.includes(made.id) && (await isLike(sent, made))) return { list, ours: made }
      if (!list || !mayCome || serverNow() + PAUSE >= end) return { list }
      await wait(PAUSE)
    }
  }
  /** The same, made within the last minutes on whichever phone. */
  async function findJustMade(sent: Sent, list: readonly Made[]) {
    for (const made of list) {
      if (!records!.state(made) || !records!.isSame(sent, made)) continue
      const at = await inTime(async () => records!.madeAt?.(made, sent))
      if (at && isRecent(timeStamp(at)) && (await isLike(sent, made))) return made
    }
  }

  /** Goes on only with his yes. `found` is what he has made already; without it nobody knows. */
  async function ask(sent: Sent, found?: Made) {
    const { name, url } = listOf(sent, found)
    const { confirm, cancel } = await msg.showModal({
      about: found && records!.nameOf(found, sent),
      content: found
        ? '刚刚已经提交成功，要再提交一次吗？'
        : `上一次的提交还没有收到答复，暂时无法确认是否成功，再次提交可能会重复。您可以先到「${name}」查看。`,
      confirmText: '再次提交',
      cancelText: url ? '去查看' : '取消',
      isChoice: !!url,
      wanted: 'cancel',
    })
    if (confirm) return
    if (url && cancel) await nav.push(url)
    // A copy, which `once()` doesn't take for NOT_SENT: his no also holds for a second tap that waits for the same.
    throw { ...NOT_SENT }
  }

  /** What he has sent, and got no answer to. */
  const unanswered = (isOwn: (sent: Sent) => boolean) => openTries().find(({ sent }) => isOwn(sent))?.sent
  /**
   * For a page that begins anew where nobody taps again, as after the wallet: goes on with what it had sent, if that has arrived.
   * False where it hasn't, or nothing was sent.
   */
  async function resume(goOn: (answer: Answer) => unknown) {
    const tried = openTries().at(-1)
    const ours = tried && (await asOwnWork(find(tried, true))).ours
    if (!ours) return false
    forgetEqual(tried)
    await goOn(records!.answer(ours, tried.sent))
    return true
  }
  // `look` is asked ahead, while the finger still lies on the button.
  return Object.assign(once as Once, { resume, unanswered, look: (sent: Sent) => records?.read(sent) })
}

// What must not arrive twice. Each thing that is sent is one record, and in one of three states:
//
//   on its way   whoever sends the same waits for that very answer
//   unanswered   the answer got lost: the server's list is asked whether it has arrived, before anything goes again
//   arrived      by its answer, or by that list
//
// A reload loses the answer, and not the record. As long as the call may live, what isn't found may still come: so nothing goes
// again then, unless the user says so.
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { bear, inBackground, isFailure, type Failure } from '@/common/request'
import { serverNow } from '@/platform/clock'
import { toastOtherwise, unsay } from '@/platform/messages'
import { getNetworkType } from '@/platform/network'
import { sameUser } from '@/platform/owner'
import { nav } from '@/platform/pages'
import { WAIT } from '@/platform/started'
import { asOwnWork, isOver, workNow } from '@/platform/work'
import {
  alike,
  findSent,
  idIn,
  idOfRecord,
  NEWEST,
  PATIENCE,
  withoutOthers,
  type Sending,
  type Trace,
} from './findSent'
import { personal, saved } from './saved'

/** Nobody knows whether the server has done it. */
export const isUnanswered = (failure: unknown) => isFailure(failure) && (!failure.status || failure.status >= 500)
/** A server that answers with an error has done with it; one whose word never came may still be at work. */
const isAtWork = (failure: unknown) => isFailure(failure) && (!failure.status || failure.status === 504)
/** For `send`, where the answer names what was made: one that doesn't is as good as lost. A code of its own says something else. */
export async function withId(reply: Promise<Reply<Id>>) {
  const given = await reply
  if (given.data || Number(given.code)) return given
  throw { code: 1, msg: '网络不太顺畅，请稍后再试', status: 504, told: false } satisfies Failure
}
export const idOf = async (reply: Promise<Reply<Id>>) => (await withId(reply)).data

const DAY = 86_400_000
const MOST = 50
/** Whoever sends the same again within that time means the same; later it may be meant anew. */
const SITTING = 10 * 60_000

/** They go with the login, outlive a reload, and are known to all windows. */
const sendings = saved<Sending[]>('sendings', [])
/** Of what hasn't arrived there is one about each thing. */
const openOne = (about: string) => sendings.value.find((one) => one.about === about && !one.arrived)
function forget({ about }: Sending) {
  const open = openOne(about)
  sendings.value = sendings.value.filter((one) => one !== open && serverNow() - one.until < DAY)
}
function remember(sending: Sending) {
  forget(sending)
  sendings.value = [...sendings.value, sending].slice(-MOST)
}
/** The answers that this window waits for, by what they are about. */
const awaited = personal(() => new Map<string, { sent: unknown; answer: Promise<unknown> }>())

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
/** An answer may say that nothing was done. */
const isDone = (given: unknown) => given !== false && !Number((given as { code?: unknown } | undefined)?.code)
const notSent = () => Promise.reject({ code: 1, msg: '', status: 0, told: true } satisfies Failure)

interface List {
  name: string
  url?: string
}
interface Kind<Sent, Made, Answer> extends Trace<Sent, Made, Answer> {
  /** Where the user can see for himself, also one that was made elsewhere; without an address it's on the page. */
  list: List | ((sent: Sent, found?: Made) => List)
  /** Whoever sends something about another thing, such as other goods, isn't trying the same again. Without it: all of `sent`. */
  about?: (sent: Sent) => unknown
  /** The user may just have made the same on another phone: what stands there is read before this goes. */
  elsewhere?: {
    /** Which it is, for the question whether he wants one more. Where his cart has told him, it's empty, and he isn't asked. */
    nameOf: (made: Made, sent: Sent) => string
    /** The same, whatever the other phone has chosen for it. */
    like?: (sent: Sent) => Sent
  }
}

/** What goes, or nothing. */
type Ready<Sent> = Sent | false | null | undefined | void

/**
 * Sends what must not arrive twice, and answers for it also when the server's answer got lost. `sent` is kept on the phone: nothing
 * secret in it. Rejects when it was refused, didn't go, or nobody knows; then the user has been told so.
 *
 * `ready` is asked before it goes, but not of what has gone already. It says what goes, since that may be joined by then with what
 * another phone has changed; or it tells the user what speaks against it, and says nothing.
 */
export function sendOnce<Sent, Made, Answer>(kind: string, trace: Kind<Sent, Made, Answer>) {
  const { answer = () => true as Answer, about = (sent: Sent): unknown => sent, elsewhere } = trace
  const like = (sent: Sent) => elsewhere?.like?.(sent) ?? sent
  const listOf = (sent: Sent, found?: Made) => (typeof trace.list === 'function' ? trace.list(sent, found) : trace.list)
  const aboutOf = (sent: Sent) => `${kind} ${JSON.stringify(about(sent))}`
  const arrived = () => sendings.value.filter((one) => one.kind === kind && one.arrived)
  const isLate = ({ until }: Sending) => serverNow() - until > SITTING

  function settle(sending: Sending, given: Answer) {
    const until = Math.min(sending.until, serverNow())
    // It may have been found already.
    if (openOne(sending.about))
      remember({ ...sending, stood: undefined, until, arrived: true, id: trace.answer && idIn(given) })
    return given
  }

  /** Only with his yes it goes on. */
  async function askAgain(list: List, content: string, which?: string) {
    const { confirm } = await msg.showModal({
      about: which,
      content,
      confirmText: '再次提交',
      cancelText: list.url ? '去查看' : '取消',
      wanted: 'cancel',
    })
    if (confirm) return
    if (list.url) await nav.push(list.url)
    await notSent()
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

  async function once(
    sent: Sent,
    send: (sent: Sent) => Promise<Answer>,
    ready: (sent: Sent) => Ready<Sent> | Promise<Ready<Sent>> = (it) => it,
  ) {
    const { page } = workNow()
    const before = await askBefore(sent)
    const given = 'given' in before ? before.given : await go(sent, send, ready, before.tried)
    // The page that would have led on to the result has been left.
    if (isOver({ page, changes: false }) && isDone(given))
      toastOtherwise(`已提交，可在「${listOf(sent).name}」查看`, 3000)
    return given
  }

  /** What went before: its answer, where that is this one's too. Otherwise it goes, and the user knows what may be there already. */
  async function askBefore(sent: Sent): Promise<{ given: Answer } | { tried?: Sending }> {
    const isIt = (one: { sent: unknown }) => isSame(one.sent, sent)
    const askMore = () => askAgain(listOf(sent), '上一次的提交已经成功，要再提交一次吗？')
    const waiting = awaited.value.get(aboutOf(sent))
    if (waiting) {
      const coming = asOwnWork(waiting.answer as Promise<Answer>)
      if (isIt(waiting)) return { given: await coming }
      if (await coming.then(isDone, () => false)) await askMore()
    }
    const tried = openOne(aboutOf(sent))
    if (!tried) return {}
    const made = await asOwnWork(findSent(trace, tried, arrived))
    if (made) {
      const given = settle(tried, answer(made, tried.sent as Sent))
      if (isIt(tried) && !isLate(tried)) return { given }
      await askMore()
      return {}
    }
    if (made === undefined || serverNow() < tried.until)
      await askAgain(
        listOf(sent),
        `上一次的提交没有收到答复，暂时无法确认是否成功，再次提交可能会重复。您可以先到「${listOf(sent).name}」查看。`,
      )
    if (isIt(tried)) return { tried }
    forget(tried)
    return {}
  }

  async function go(
    sent: Sent,
    send: (sent: Sent) => Promise<Answer>,
    ready: (sent: Sent) => Ready<Sent> | Promise<Ready<Sent>>,
    tried: Sending | undefined,
  ) {
    const looking = elsewhere && lookBefore(sent)
    const goes = await ready(sent)
    if (!goes) return notSent()
    const standing = await looking
    if (standing) await askElsewhere(goes, standing)
    // What never leaves the phone needn't be looked for.
    const isOffline = (await getNetworkType()) === 'none'
    if (isOver()) return notSent()
    if (isOffline) return send(goes)

    const [now, name, waiting] = [serverNow(), aboutOf(goes), awaited.value]
    if (tried && !isSame(sent, goes)) forget(tried)
    const ids = standing?.map((record) => idOfRecord(trace, record, sent))
    const first = isSame(sent, goes) && tried ? tried : { at: now, stood: ids?.every(Boolean) ? ids : undefined }
    const sending = { ...first, kind, about: name, sent: goes, until: now + WAIT }
    remember(sending)
    const coming = deliver(sending, send, tried)
    waiting.set(name, { sent: goes, answer: coming })
    return coming.finally(() => waiting.delete(name))
  }

  async function deliver(sending: Sending, send: (sent: Sent) => Promise<Answer>, tried?: Sending) {
    const isHere = sameUser()
    const sent = sending.sent as Sent
    try {
      return settle(sending, await send(sent))
    } catch (failure) {
      // Whoever uses the phone by now neither asks for it nor hears of it.
      if (!isHere()) throw failure
      if (!isAtWork(failure)) remember((sending = { ...sending, until: serverNow() }))
      // A browser repeats a request by itself when the line breaks: what is refused may be the second one.
      const made = isFailure(failure) ? await asOwnWork(findSent(trace, sending, arrived, true)) : null
      if (made) {
        unsay((failure as Failure).msg)
        return settle(sending, answer(made, sent))
      }
      const isLost = isUnanswered(failure)
      // What a former try has done isn't known from this one's refusal.
      if (made === null ? !isAtWork(failure) : !isLost) tried ? remember(tried) : forget(sending)
      if (!isLost || made === null) throw failure
      unsay((failure as Failure).msg)
      await tellDoubt(sent)
      throw { ...(failure as Failure), msg: '', told: true }
    }
  }

  async function lookBefore(sent: Sent) {
    const looking = inBackground(() => look(sent)).catch(bear)
    // It goes without, too: nobody waits long for a slow list.
    return asOwnWork(Promise.race([looking, new Promise<void>((resolve) => setTimeout(resolve, PATIENCE))]))
  }
  async function askElsewhere(sent: Sent, standing: readonly Made[]) {
    const now = serverNow()
    const recent: Sending = { kind, about: aboutOf(sent), sent: like(sent), at: now - SITTING, until: now }
    const near = await asOwnWork(alike(trace, recent, withoutOthers(trace, standing, arrived())))
    const made = near.find(({ isOwn }) => isOwn)?.record
    const which = made && elsewhere!.nameOf(made, sent)
    if (!which) return
    await askAgain(listOf(sent, made), '刚刚已在别处提交过了，要再提交一次吗？', which)
    // Asked once: should it be refused, he taps again.
    remember({ ...recent, arrived: true, id: idOfRecord(trace, made, sent) })
  }

  /** For a page that begins anew: goes on with what it had sent before, if that has arrived. True when it did; where nobody knows, the user is told. */
  async function resume(isOwn: (sent: Sent) => boolean, goOn: (answer: Answer) => unknown) {
    const tried = sendings.value.find(
      (one) => one.kind === kind && !one.arrived && !isLate(one) && isOwn(one.sent as Sent),
    )
    const made = tried && (await asOwnWork(findSent(trace, tried, arrived)))
    if (tried && made === undefined) void tellDoubt(tried.sent as Sent)
    if (!made) return false
    // Not settled until the page has gone: a tap in between finds the same.
    const given = answer(made, tried.sent as Sent)
    await goOn(given)
    settle(tried, given)
    return true
  }
  /** The records themselves, as sending begins with them. */
  const look = (sent: Sent) => trace.look(NEWEST, like(sent))
  return Object.assign(once, { resume, look })
}

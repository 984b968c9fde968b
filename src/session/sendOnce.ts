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
import { currentPages, nav } from '@/platform/pages'
import { WAIT } from '@/platform/started'
import { asOwnWork, isOver, workNow } from '@/platform/work'
import {
  alike,
  findSent,
  idIn,
  idOfRecord,
  NEWEST,
  PATIENCE,
  SKEW,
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
const sendings = saved<Sending[]>('unanswered', [], {
  version: 1,
  upgrade: (old: { name: string; sent: unknown; at: number; last: number }[]) =>
    old.map(({ name, sent, at, last }) => ({ kind: '', about: name, sent, at, until: last + WAIT })),
})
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
/** One that this window is at work on. */
interface AtWork {
  sent: unknown
  /** About the same, and not done when this one was begun. */
  before?: AtWork
  /** What was sent before, and isn't known to have arrived: this one tries it again. */
  tried?: Sending
  /** It has left the phone. */
  isSent?: true
  answer?: Promise<unknown>
}
const atWork = personal(() => new Map<string, AtWork>())

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
/** An answer may say that nothing was done. */
const isDone = (given: unknown) => given !== false && !Number((given as { code?: unknown } | undefined)?.code)
const ONE_MORE = '上一次的提交已经成功，要再提交一次吗？'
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
    /** Over so many pages the form goes. */
    pages?: number
    /** The same, whatever the other phone has chosen for it. */
    like?: (sent: Sent) => Sent
    /** Whether one that was made here counts, too: it waits to be paid, or nobody wants two. */
    waits?: (made: Made) => boolean
  }
}

type Ready<Sent> = Sent | false | null | undefined | void
/** What goes, or nothing. */
type Ask<Sent> = (sent: Sent) => Ready<Sent> | Promise<Ready<Sent>>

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

  function once(sent: Sent, send: (sent: Sent) => Promise<Answer>, ready: Ask<Sent> = (it) => it) {
    const [all, about] = [atWork.value, aboutOf(sent)]
    const own: AtWork = { sent, before: all.get(about) }
    const answer = begin(own, send, ready).finally(() => all.get(about) === own && all.delete(about))
    all.set(about, Object.assign(own, { answer }))
    return answer
  }
  async function begin(own: AtWork, send: (sent: Sent) => Promise<Answer>, ready: Ask<Sent>) {
    const { page } = workNow()
    const known = (await waitForSame(own)) ?? (await findSame(own))
    const given = known ? known.answer : await go(own, send, ready)
    // The page that would have led on to the result has been left, and no other one waits for it.
    const isLast = atWork.value.get(aboutOf(own.sent as Sent)) === own
    if (isLast && isOver({ page, changes: false }) && isDone(given))
      toastOtherwise(`已提交，可在「${listOf(own.sent as Sent).name}」查看`, 3000)
    return given
  }

  const askMore = (sent: Sent) => askAgain(listOf(sent), ONE_MORE)
  async function waitForSame({ sent, before }: AtWork) {
    if (!before) return
    const coming = asOwnWork(before.answer as Promise<Answer>)
    if (!isSame(before.sent, sent)) return (await coming.then(isDone, () => false)) ? askMore(sent as Sent) : undefined
    try {
      return { answer: await coming }
    } catch (failure) {
      // What never left, since its page was closed, says nothing of this one.
      if (before.isSent) throw failure
    }
  }
  async function findSame(own: AtWork) {
    const sent = own.sent as Sent
    const tried = openOne(aboutOf(sent))
    if (!tried) return
    const isIt = isSame(tried.sent, sent)
    const made = await asOwnWork(findSent(trace, tried, arrived))
    if (made) {
      const given = settle(tried, answer(made, tried.sent as Sent))
      return isIt && !isLate(tried) ? { answer: given } : askMore(sent)
    }
    const list = listOf(sent)
    // What a mark tells, such as a coupon that he has or hasn't, does no harm when it comes twice, or the server refuses it.
    const mayCome = trace.madeAt !== 'marked' && serverNow() < tried.until
    if (made === undefined || mayCome)
      await askAgain(
        list,
        `上一次的提交没有收到答复，暂时无法确认是否成功，再次提交可能会重复。您可以先到「${list.name}」查看。`,
      )
    if (isIt) own.tried = tried
    else forget(tried)
  }

  async function go(own: AtWork, send: (sent: Sent) => Promise<Answer>, ready: Ask<Sent>) {
    const sent = own.sent as Sent
    const looking = elsewhere && lookBefore(sent)
    const goes = await ready(sent)
    if (!goes) return notSent()
    const standing = await looking
    if (standing) await askElsewhere(goes, standing)
    // What never leaves the phone needn't be looked for.
    const isOffline = (await getNetworkType()) === 'none'
    if (isOver()) return notSent()
    if (isOffline) return send(goes)

    own.isSent = true
    if (!isSame(sent, goes) && own.tried) forget(own.tried)
    const tried = isSame(sent, goes) ? own.tried : undefined
    const ids = standing?.map((record) => idOfRecord(trace, record, sent))
    const now = serverNow()
    const { at, stood } = tried ?? { at: now, stood: ids?.every(Boolean) ? ids : undefined }
    return deliver({ kind, about: aboutOf(goes), sent: goes, at, stood, until: now + WAIT }, send, tried)
  }
  async function deliver(sending: Sending, send: (sent: Sent) => Promise<Answer>, tried?: Sending) {
    const isHere = sameUser()
    const sent = sending.sent as Sent
    remember(sending)
    try {
      return settle(sending, await send(sent))
    } catch (failure) {
      // Whoever uses the phone by now neither asks for it nor hears of it.
      if (!isHere()) throw failure
      // A server that the phone has waited for in vain may need longer still.
      remember((sending = { ...sending, until: serverNow() + (isAtWork(failure) ? WAIT : 0) }))
      // A browser repeats a request by itself when the line breaks: what is refused may be the second one.
      const made = isFailure(failure) ? await asOwnWork(findSent(trace, sending, arrived, true)) : null
      if (made) {
        unsay((failure as Failure).msg)
        return settle(sending, answer(made, sent))
      }
      const isLost = isUnanswered(failure)
      // What a former try has done isn't known from this one's refusal.
      if (made === null ? !isAtWork(failure) : !isLost) {
        if (tried) remember(tried)
        else forget(sending)
      }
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
    const { nameOf, waits, pages = 1 } = elsewhere!
    const [now, { openedAt = 0 } = {}] = [serverNow(), currentPages().at(-pages)]
    const recent: Sending = { kind, about: aboutOf(sent), sent: like(sent), at: now - SITTING, until: now }
    const elses = withoutOthers(trace, standing, arrived())
    const known = arrived().filter(({ isKnown }) => isKnown)
    const ours = withoutOthers(trace, standing, known).filter((one) => !elses.includes(one) && waits?.(one))
    const near = Promise.all([
      // What was there when he came to the page he knows.
      alike(trace, { ...recent, at: Math.max(recent.at, openedAt - SKEW) }, elses),
      alike(trace, recent, ours),
    ])
    const made = (await asOwnWork(near)).flat().find(({ isOwn }) => isOwn)?.record
    const which = made && nameOf(made, sent)
    if (!which) return
    const question = elses.includes(made) ? '刚刚已在别处提交过了，要再提交一次吗？' : ONE_MORE
    await askAgain(listOf(sent, made), question, which)
    // Asked once: should it be refused, he taps again.
    remember({ ...recent, arrived: true, isKnown: true, id: idOfRecord(trace, made, sent) })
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

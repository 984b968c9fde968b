// What must not arrive twice. Each thing that is sent is one record, and in one of three states:
//
//   on its way   whoever sends the same waits for that very answer
//   unanswered   the answer got lost: the server's list is asked at once, and again before anything else goes
//   arrived      by its answer, or by that list: the same again is another one, of which `elsewhere` may ask first
//
// A reload loses the answer, and not the record: the page finds it by `resume()`, or else the next tap does. As long as the call may
// live, what isn't found may still come: so nothing goes again then, unless the user says so.
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { isFailure, leaveUnsaid, type Failure } from '@/common/request'
import { serverNow } from '@/platform/clock'
import { toast, toastOtherwise, unsay } from '@/platform/messages'
import { getNetworkType } from '@/platform/network'
import { sameUser } from '@/platform/owner'
import { nav } from '@/platform/pages'
import { WAIT } from '@/platform/started'
import { asOwnWork, behind, isOver, workNow } from '@/platform/work'
import { hasCrossed, recordsOf, type Sending, type Trace } from './findSent'
import { personal, saved } from './saved'

/** Nobody knows whether the server has done it. */
export const isUnanswered = (failure: unknown) => isFailure(failure) && (!failure.status || failure.status >= 500)
/** A server that answers with an error has done with it; one whose word never came may still be at work. */
export const isAtWork = (failure: unknown) => isFailure(failure) && (!failure.status || failure.status === 504)
/** For `send`, where the answer names what was made: one that doesn't is as good as lost. A code of its own says something else. */
export async function withId(reply: Promise<Reply<Id>>) {
  const given = await reply
  if (given.data || Number(given.code)) return given
  throw { code: 1, msg: '网络不太顺畅，请稍后再试', status: 504, told: false } satisfies Failure
}
export const idOf = async (reply: Promise<Reply<Id>>) => (await withId(reply)).data

const DAY = 86_400_000
const MOST = 50
/** What got no answer and is sent again within that time is meant as the same; later it may be meant anew. */
const SITTING = 10 * 60_000

/** They go with the login, outlive a reload, and are known to all windows. */
const sendings = saved<Sending[]>('unanswered', [], { version: 1 })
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
const isLate = ({ until }: Sending) => serverNow() - until > SITTING

/** What this window is at work on, by what it's about. */
const atWork = personal(() => new Map<string, { sent: unknown; answer: Promise<unknown> }>())

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
/** An answer may say that nothing was done. */
const isDone = (given: unknown) => given !== false && !Number((given as { code?: unknown } | undefined)?.code)
const ONE_MORE = '上一次的提交已经成功，要再提交一次吗？'
/** The user has been told why, or has left. */
export const NOT_SENT: Failure = { code: 1, msg: '', status: 0, told: true }

/**
 * Sends what must not arrive twice, and answers for it also when the server's answer got lost. `sent` is kept on the phone: nothing
 * secret in it. Rejects when it was refused, didn't go, or nobody knows; then the user has been told so.
 *
 * `ready` is asked before it goes, but not of what has gone already. It says what goes, since that may be joined by then with what
 * another phone has changed; or it tells the user what speaks against it, and says nothing.
 */
export function sendOnce<Sent, Made, Answer>(kind: string, trace: Trace<Sent, Made, Answer>) {
  type Send = (sent: Sent) => Promise<Answer>
  type Ready = Sent | false | null | undefined | void
  type Ask = (sent: Sent) => Ready | Promise<Ready>
  const { answer = () => true as Answer, about = (sent: Sent): unknown => sent } = trace
  const aboutOf = (sent: Sent) => `${kind} ${JSON.stringify(about(sent))}`
  const listOf = (sent: Sent, found?: Made) => (typeof trace.list === 'function' ? trace.list(sent, found) : trace.list)
  const records = recordsOf(trace, () => sendings.value.filter((one) => one.kind === kind && one.arrived))

  function settle(sending: Sending, given: Answer) {
    const until = Math.min(sending.until, serverNow())
    // It may have been found already.
    if (openOne(sending.about))
      remember({ ...sending, stood: undefined, until, arrived: true, id: trace.answer && records.idIn(given) })
    return given
  }

  /** Only with his yes it goes on. */
  async function askAgain(content: string, sent: Sent, found?: Made, which?: string) {
    if (trace.harmless) return
    const { url } = listOf(sent, found)
    const { confirm, cancel } = await msg.showModal({
      about: which,
      content,
      confirmText: '再次提交',
      cancelText: url ? '去查看' : '取消',
      isChoice: !!url,
      wanted: 'cancel',
    })
    if (confirm) return
    if (url && cancel) await nav.push(url)
    throw NOT_SENT
  }
  async function tellDoubt(sent: Sent) {
    const { name, url } = listOf(sent)
    const { confirm } = await msg.showModal({
      content: `没有收到答复，暂时无法确认是否提交成功。您可以到「${name}」查看，以免重复提交。`,
      confirmText: url ? '去查看' : '好的',
      cancelText: '留在本页',
      showCancel: !!url,
      ofApp: true,
    })
    if (confirm && url) await nav.push(url)
  }

  async function once(sent: Sent, send: Send, ready: Ask = (it) => it) {
    const [all, about, { page }] = [atWork.value, aboutOf(sent), workNow()]
    const own = { sent, answer: begin(sent, send, ready) } // It looks for an earlier one first.
    all.set(about, own)
    try {
      const given = await own.answer
      // The page that would have led on to the result has been left, and no other one waits for it.
      if (all.get(about) === own && isOver({ page, changes: false }) && isDone(given))
        toastOtherwise(`已提交，可在「${listOf(sent).name}」查看`, 3000)
      return given
    } finally {
      if (all.get(about) === own) all.delete(about)
    }
  }
  async function begin(sent: Sent, send: Send, ready: Ask) {
    const known = (await waitForSame(sent)) ?? (await findTried(sent))
    return known ? known.answer : go(sent, send, ready)
  }

  async function waitForSame(sent: Sent) {
    const before = atWork.value.get(aboutOf(sent))
    if (!before) return
    const coming = behind(before.answer as Promise<Answer>)
    if (!isSame(before.sent, sent))
      return (await coming.then(isDone, () => false)) ? askAgain(ONE_MORE, sent) : undefined
    try {
      const answer = await coming
      return isDone(answer) ? { answer } : undefined
    } catch (failure) {
      // What never left, since its page was closed, says nothing of this one.
      if (failure !== NOT_SENT) throw failure
    }
  }
  async function findTried(sent: Sent) {
    const tried = openOne(aboutOf(sent))
    // What was written for one that has arrived since this page was opened still stands here, and after a no the next time.
    const isWritten = (one: Sending) => one.arrived && one.about === aboutOf(sent) && isSame(one.sent, sent)
    const crossed = sendings.value.find((one) => isWritten(one) && hasCrossed(one) && !records.besides.has(one.at))
    if (crossed && !tried && !trace.elsewhere) {
      sendings.value = sendings.value.map((one) => (one === crossed ? { ...one, until: serverNow() + SITTING } : one))
      await askAgain(ONE_MORE, sent)
      records.besides.add(crossed.at)
    }
    if (!tried) return
    const isIt = isSame(tried.sent, sent)
    /** Nothing (`null`), or nobody knows (`undefined`). */
    const made = await asOwnWork(records.find(tried))
    if (made) {
      const given = settle(tried, answer(made, tried.sent as Sent))
      return isIt && !isLate(tried) ? { answer: given } : askAgain(ONE_MORE, sent)
    }
    if (made === undefined || serverNow() < tried.until)
      await askAgain(
        `上一次的提交没有收到答复，暂时无法确认是否成功，再次提交可能会重复。您可以先到「${listOf(sent).name}」查看。`,
        sent,
      )
    if (!isIt) forget(tried)
  }

  async function go(wanted: Sent, send: Send, ready: Ask) {
    const looking = trace.elsewhere && asOwnWork(records.lookBefore(wanted))
    const sent = await ready(wanted)
    if (!sent) throw NOT_SENT
    const standing = await looking
    const same = standing && (await asOwnWork(records.findSame(sent, standing, serverNow() - SITTING)))
    if (same?.which) {
      const question = same.isFromHere || openOne(aboutOf(sent)) ? ONE_MORE : '刚刚已在别处提交过了，要再提交一次吗？'
      await askAgain(question, sent, same.made, same.which)
      // Asked once: should it be refused, he taps again.
      records.besides.add(same.id)
    }
    // What never leaves the phone needn't be looked for.
    const isOffline = (await getNetworkType()) === 'none'
    if (isOver()) throw NOT_SENT
    if (isOffline) return send(sent)

    const about = aboutOf(sent)
    const open = openOne(about)
    const tried = open && isSame(open.sent, sent) ? open : undefined
    const ids = standing?.map((record) => records.idOf(record, sent))
    const now = serverNow()
    const { at, stood } = tried ?? { at: now, stood: ids?.every(Boolean) ? ids : undefined }
    return deliver({ kind, about, sent, at, stood, until: now + WAIT }, send, tried)
  }
  async function deliver(sending: Sending, send: Send, tried?: Sending) {
    const isHere = sameUser()
    const sent = sending.sent as Sent
    // What a former try has done isn't known from this one's refusal.
    const drop = () => (tried ? remember(tried) : forget(sending))
    remember(sending)
    try {
      const given = await leaveUnsaid(() => send(sent))
      if (isDone(given)) return settle(sending, given)
      // The browser may have sent it twice by itself, and this is the second one's refusal.
      const made = await asOwnWork(records.find({ ...sending, until: serverNow() }, true))
      if (made) return settle(sending, answer(made, sent))
      drop()
      return given
    } catch (failure) {
      // Whoever uses the phone by now neither asks for it nor hears of it.
      if (!isHere()) throw failure
      const hasWaited = sending.until - serverNow() < WAIT / 2
      // A server that the phone has waited for in vain may need longer still.
      remember((sending = { ...sending, until: serverNow() + (isAtWork(failure) ? WAIT : 0) }))
      // So it may be after a failure: what is found has arrived.
      const made = isFailure(failure) ? await asOwnWork(records.find(sending, true)) : null
      if (made) {
        unsay((failure as Failure).msg)
        return settle(sending, answer(made, sent))
      }
      const mayCome = made === null ? isAtWork(failure) : isUnanswered(failure)
      if (!mayCome) drop()
      // He reads why, and may try again. Where no list can tell, or he has waited long, he's told where to look.
      if (!mayCome || trace.harmless || (made === null && !hasWaited)) {
        if (isFailure(failure) && failure.unsaid) toast(failure.msg, 5000)
        throw failure
      }
      unsay((failure as Failure).msg)
      await tellDoubt(sent)
      throw { ...(failure as Failure), msg: '', told: true }
    }
  }

  const openOf = (isOwn: (sent: Sent) => boolean, within = SITTING) =>
    sendings.value.find(
      (one) => one.kind === kind && !one.arrived && serverNow() - one.until <= within && isOwn(one.sent as Sent),
    )
  /** For a page that begins anew: goes on with what it had sent before, if that has arrived. True when it did; where nobody knows, the user is told; of what may still come the next tap asks. */
  async function resume(isOwn: (sent: Sent) => boolean, goOn: (answer: Answer) => unknown) {
    const tried = openOf(isOwn)
    const made = tried && (await asOwnWork(records.find(tried)))
    if (tried && made === undefined) void tellDoubt(tried.sent as Sent)
    if (!made) return false
    // Not settled until the page has gone: a tap in between finds the same.
    const given = answer(made, tried.sent as Sent)
    await goOn(given)
    settle(tried, given)
    return true
  }
  const unanswered = (isOwn: (sent: Sent) => boolean) => openOf(isOwn, DAY)?.sent as Sent | undefined
  return Object.assign(once, { resume, unanswered, look: records.standing })
}

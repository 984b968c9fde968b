// Whether what was sent has arrived: asked once for the whole app, when an answer got lost.
import { timeStamp } from '@/common/dates'
import { msg } from '@/common/msg'
import { isFailure } from '@/common/request'
import { clockAhead, serverNow } from '@/platform/clock'
import { unsay } from '@/platform/messages'
import { nav } from '@/platform/pages'
import { saved } from './saved'

/** Nobody knows whether the server has done it. */
export const isUnanswered = (failure: unknown) => isFailure(failure) && (!failure.status || failure.status >= 500)

/** How to recognise what was sent among the server's records. */
export interface Trace<Sent, Made, Answer> {
  /** The newest records of that kind. Asked for only once an answer is missing. */
  look: (sent: Sent) => Promise<readonly Made[]>
  madeAt: (record: Made) => string | null | undefined
  /** What was sent, each beside what the record says of it. What wasn't sent proves nothing. */
  facts: (sent: Sent, record: Made) => readonly (readonly [sent: unknown, found: unknown])[]
  /** What the lost answer has said. */
  answer: (record: Made, sent: Sent) => Answer
  /** Where the user can see for himself. */
  list: { name: string; url: string }
}

interface Attempt {
  name: string
  sent: unknown
  /** The server's time of the first try. */
  at: number
}
/** It goes with the login, and outlives a reload. */
const unanswered = saved<Attempt[]>('unanswered', [])

const DAY = 86_400_000
/** The server may still be at work on it. */
const PATIENCE = 5000
const PAUSE = 1500

const isMissing = (value: unknown) => (value ?? '') === ''
function fits<S, M, A>({ madeAt, facts }: Trace<S, M, A>, { sent, at }: Attempt, record: M) {
  const made = madeAt(record)
  // Records are dated to the second.
  if (!made || timeStamp(made) - clockAhead() < Math.floor(at / 1000) * 1000) return false
  const proofs = facts(sent as S, record).filter(([value]) => !isMissing(value))
  return proofs.length > 0 && proofs.every(([value, found]) => !isMissing(found) && String(value) === String(found))
}

/** The record that an attempt has made; null when there is none, undefined when that can't be known. */
async function find<S, M, A>(trace: Trace<S, M, A>, attempt: Attempt, patience = 0) {
  for (const until = Date.now() + patience; ;) {
    const records = await trace.look(attempt.sent as S).catch((failure) => {
      if (!isFailure(failure)) throw failure
    })
    const found = records?.filter((record) => fits(trace, attempt, record))
    if (found?.length) return found.length === 1 ? found[0]! : undefined
    if (Date.now() >= until) return found && null
    await new Promise((later) => setTimeout(later, PAUSE))
  }
}

/**
 * Sends what must not arrive twice, and answers for it also when the server's answer got lost. `sent` is kept on the phone
 * until it is answered: nothing secret in it. Rejects when the server refused, or when nobody knows; then the user has been
 * told so, and the next try looks again before it sends.
 */
export function sendOnce<Sent, Made, Answer>(name: string, trace: Trace<Sent, Made, Answer>) {
  const { list, answer } = trace
  const open = () => unanswered.value.find((one) => one.name === name && serverNow() - one.at < DAY)
  function remember(attempt?: Attempt) {
    unanswered.value = [...unanswered.value.filter((one) => one.name !== name), ...(attempt ? [attempt] : [])]
  }

  return async (sent: Sent, send: (sent: Sent) => Promise<Answer>): Promise<Answer> => {
    const before = open()
    const again = before && JSON.stringify(before.sent) === JSON.stringify(sent)
    if (before) {
      const made = await find(trace, before)
      if (made && again) {
        remember()
        return answer(made, sent)
      }
      if (made !== null) {
        const { confirm } = await msg.showModal({
          content: made
            ? '上一次的提交已经成功，要再提交一次吗？'
            : `上一次的提交没有收到答复，暂时无法确认是否成功，再次提交可能会重复。您可以先到「${list.name}」查看。`,
          confirmText: '再次提交',
          cancelText: '去查看',
        })
        if (!confirm) {
          if (made) remember()
          await nav.push(list.url)
          return Promise.reject({ code: 1, msg: '', status: 0, told: true })
        }
      }
    }
    const attempt: Attempt = again ? before : { name, sent, at: serverNow() }
    remember(attempt)
    try {
      const given = await send(sent)
      remember()
      return given
    } catch (failure) {
      const lost = isUnanswered(failure)
      // A browser repeats a request by itself when the line breaks: what is refused may be the second one.
      const made = isFailure(failure) ? await find(trace, attempt, lost ? PATIENCE : 0) : null
      if (!lost || made) remember()
      if (made) {
        unsay((failure as { msg: string }).msg)
        return answer(made, sent)
      }
      if (lost && made === undefined) {
        const { confirm } = await msg.showModal({
          content: `没有收到答复，暂时无法确认是否提交成功。您可以到「${list.name}」查看，以免重复提交。`,
          confirmText: '去查看',
          cancelText: '留在本页',
        })
        if (confirm) await nav.push(list.url)
      }
      throw failure
    }
  }
}

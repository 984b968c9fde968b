import { msg } from '@/common/msg'
import { bear, inBackground, isFailure, leaveUnsaid } from '@/common/request'
import { toItsEnd } from '@/platform/pages'
import { refusalOf } from '@/platform/refusal'
import { isUnanswered } from '@/session/sendOnce'
import { knownOf, merge, same, type Field, type Rules } from './merge'

type Question = Parameters<typeof msg.showModal>[0]
const ANEW: Question = { content: '原来的内容已经不在了，要另存为新的吗？', confirmText: '另存' }

/** A record that others change too: another phone, a colleague, the shop. */
export interface Editing<F extends object> extends Rules<F> {
  /** There is none yet: `add` makes it. */
  isNew?: () => boolean
  /** What it says now, as the form has it. A refusal, or nothing, means that it's gone. */
  read: () => Promise<F | null | undefined>
  /** Gets what stands now with the user's own changes over it. Without it the form is only brought up to date, and sent by the page. */
  write?: (record: F) => Promise<unknown>
  /** Saves what was typed as a new one, where the record is gone. False: it isn't kept yet. */
  add?: (record: F) => Promise<unknown>
  /** What is asked before that, where more follows than a new record. */
  anew?: Question
  /** What the user calls the fields. Where a name has a colon, what stands there by now is told after it. */
  names?: { [K in Field<F>]?: string }
}

/** What somebody acts upon by a few facts. */
interface Acting<F extends object> {
  /** What they are by now; nothing, where it's gone. */
  read: () => Promise<F | null | undefined>
  write: () => Promise<unknown>
  names: { [K in keyof F]?: string }
}

const told = (name = '', stands: unknown) => name + (name.includes('：') ? [stands].flat().join('') : '')

function ask(question: Question) {
  msg.hideLoading()
  return msg.showModal({ ...question, ofApp: true })
}
/** What stands now, as far as the server says so. `gone`: there is no such record any more. */
async function look<F>(read: () => Promise<F | null | undefined>) {
  try {
    const now = await read()
    return { now, gone: !now }
  } catch (failure) {
    if (!isFailure(failure) || isUnanswered(failure) || failure.status === 401) throw failure
    // Not every server tells each record by itself: then the write has the last word.
    bear(failure)
    return { now: undefined, gone: !!refusalOf(failure) }
  }
}

/**
 * Saves the user's own changes, and puts nothing back that others have changed since he opened the form. Asks only where
 * both have changed the same. Answers what the form has then, and what the user knows of the record; `saved` says whether
 * it went, or there's something to look at first.
 */
export const saveChanges = <F extends object>(...given: Parameters<typeof save<F>>) => toItsEnd(() => save(...given))

/**
 * The same for one thing that is chosen, such as a time: nothing in it comes from somebody else. Who chooses again what
 * stood there means it, too.
 */
export const saveChoice = <F extends object>(
  opened: F,
  mine: F,
  editing: Pick<Editing<F>, 'read' | 'write' | 'names'>,
) =>
  saveChanges({ opened: same(opened, mine) ? ({} as F) : opened }, mine, {
    ...editing,
    together: [Object.keys(mine) as Field<F>[]],
  })

/**
 * Ends, deletes or confirms something by what the user has `seen` of it. Where that reads otherwise by now, he hears what
 * stands there, and decides. False: he let it be. What is gone, or can't be read, the server
 * decides on: unlike a form, this puts nothing back, and the call itself says where there's no line.
 */
export const actAsSeen = <F extends object>(seen: F, { read, write, names }: Acting<F>) =>
  toItsEnd(async () => {
    const now = await inBackground(read).catch(bear)
    const changed = now
      ? (Object.keys(seen) as (keyof F & string)[]).filter((fact) => !same(seen[fact], now[fact]))
      : []
    if (changed.length) {
      const { confirm } = await ask({
        about: changed.flatMap((fact) => told(names[fact], now![fact]) || []).join('，'),
        content: '这里刚刚在别处修改过，仍要继续吗？',
        confirmText: '仍要继续',
        cancelText: '返回查看',
        wanted: 'cancel',
      })
      if (!confirm) return false
    }
    await write()
    return true
  })

async function save<F extends object>(
  { opened, sent = null }: { opened: F; sent?: F | null },
  mine: F,
  editing: Editing<F>,
) {
  const { isNew, read, write, add, anew = ANEW, names } = editing
  if (isNew?.()) {
    await add!(mine)
    return { draft: mine, opened: mine, saved: true }
  }
  const { now: found, gone } = await look(read)
  if (gone && add) {
    const { confirm } = await ask(anew)
    const isAdded = confirm && (await add(mine)) !== false
    return { draft: mine, opened: isAdded ? mine : opened, saved: isAdded }
  }
  const now = found ?? opened
  const { mine: draft, theirs, both, added } = merge(knownOf(opened, sent, now), mine, now, editing)
  const contested = Object.entries(both)
  if (contested.length) {
    const { confirm, cancel } = await ask({
      about: contested
        .map(([field, stands]) => told(names?.[field as Field<F>], stands))
        .filter(Boolean)
        .join('，'),
      content: '这里刚刚在别处修改过，要用您填写的内容吗？',
      confirmText: '用我的',
      cancelText: '看最新的',
      isChoice: true,
    })
    if (!confirm) return cancel ? { draft: theirs, opened: now, saved: false } : { draft: mine, opened, saved: false }
  }
  if (added.length) {
    const what = added.flatMap((field) => names?.[field as Field<F>] ?? []).join('、')
    msg.toast(`${what || '内容'}刚刚在别处修改过，请核对后再提交`)
    return { draft, opened: now, saved: false }
  }
  try {
    if (write) await leaveUnsaid(() => write(draft))
  } catch (failure) {
    // Perhaps only the answer got lost. A record that said the same before proves nothing.
    const stands = isUnanswered(failure) && !same(now, draft) && (await inBackground(read).catch(() => undefined))
    if (!stands || !same(stands, draft)) {
      if (isFailure(failure) && failure.unsaid) msg.toast(failure.msg, 5000)
      throw failure
    }
    msg.toast('已保存')
  }
  return { draft, opened: draft, saved: true }
}

import { msg } from '@/common/msg'
import type { Failure } from '@/common/request'
import { bearRefusal } from '@/platform/refusal'
import { merge } from './merge'

/** A record that others change too: another phone, a colleague, the shop. */
export interface Editing<F extends object> {
  /** What it says now, as the form has it. A refusal, or nothing, means that it's gone. */
  read: () => Promise<F | null | undefined>
  /** Gets what stands now with the user's own changes over it. */
  write: (record: F) => Promise<unknown>
  /** Saves what was typed as a new one, where the record is gone. Without it there is nothing left to save to. */
  add?: (record: F) => Promise<unknown>
  /** What the user calls the fields. */
  names?: Partial<Record<keyof F, string>>
}

/**
 * Saves the user's own changes, and puts nothing back that others have changed since he opened the form. Asks only where
 * both have changed the same. Answers what stands in the form and what it knows of the record then; `saved` says whether
 * it went, or the user wants to look at what the others have written.
 */
export async function saveChanges<F extends object>(opened: F, mine: F, { read, write, add, names }: Editing<F>) {
  const now = await (add ? read().catch(bearRefusal) : read())
  if (!now) {
    if (!add) throw { code: 1, msg: '内容已被删除', status: 200, told: false } satisfies Failure
    const { confirm } = await msg.showModal({ content: '原来的内容已被删除，要另存为新的吗？', confirmText: '另存' })
    if (confirm) await add(mine)
    return { draft: mine, opened: confirm ? mine : opened, saved: confirm }
  }
  const { record, both } = merge(opened, mine, now)
  if (both.length) {
    const { confirm } = await msg.showModal({
      about: both
        .map((field) => names?.[field])
        .filter(Boolean)
        .join('、'),
      content: '这里刚刚在别处修改过，要用您填写的内容吗？',
      confirmText: '用我的',
      cancelText: '看最新的',
    })
    if (!confirm) {
      const theirs = Object.fromEntries(both.map((field) => [field, now[field]]))
      return { draft: { ...record, ...theirs }, opened: now, saved: false }
    }
  }
  await write(record)
  return { draft: record, opened: record, saved: true }
}

import { computed, ref, toRefs, type Ref } from 'vue'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { bear, inBackground } from '@/common/request'
import { pageRef } from '@/platform/pages'
import { copyOf, knownOf, merge, same } from './merge'
import { saveChanges, type Editing } from './saveChanges'
import { useDraft } from './useDraft'

/**
 * The form of a record that others change too: `onLoad(load)`, bind `draft`, and `if (await save())` it has gone. Half
 * typed it's there again after a reload, by `name`; in a sheet, without one, it goes with the sheet. `of`: which record it
 * is, where somebody writes more than a line: that's kept until it's saved, as by `useDraft()`. `secret`: all of it is.
 */
export function useEdit<F extends object>(
  name: string | undefined,
  empty: F,
  { of, secret = false, ...editing }: Editing<F> & { of?: Id; secret?: boolean },
) {
  /** `opened`: the record as the user has seen it. `sent`: what nobody has answered yet. */
  const start = { draft: copyOf(empty), opened: null as F | null, sent: null as F | null }
  const isBegun = (now: typeof start) => !same(now.draft, now.opened ?? empty)
  const kept =
    of === undefined ? undefined : useDraft(`${name} ${of}`, start, secret ? ['draft', 'opened', 'sent'] : [], isBegun)
  const { draft, opened, sent } = toRefs(
    kept?.form ?? (name ? pageRef(name, start) : (ref(start) as Ref<typeof start>)).value,
  )
  const isChanged = computed(() => !same(draft.value, opened.value ?? empty))
  const reading = latest()

  /** What stands by now comes into the form, but for what the user has changed. */
  function take(now: F) {
    const known = knownOf(opened.value ?? empty, sent.value, now)
    const { mine, seen } = merge(known, draft.value, now, { together: editing.together })
    draft.value = copyOf(mine)
    opened.value = copyOf(seen)
  }
  async function read() {
    const isLatest = reading()
    const now = await editing.read()
    if (now && isLatest()) take(now)
  }
  /** What has come into the form since it was `mine`; he may have typed on meanwhile. */
  const follow = (mine: F, now: F) => (draft.value = copyOf(merge(mine, draft.value, now).mine))
  const sending = (mine: F, call?: (record: F) => Promise<unknown>) =>
    call &&
    ((record: F) => {
      // With what others have changed: should no answer come, that isn't taken for something he wants otherwise.
      follow(mine, record)
      sent.value = copyOf(record)
      return call(record)
    })

  return {
    draft,
    take,
    opened,
    /** Whoever leaves it wants none of it: it isn't there again. */
    forget: () => kept?.forget(),
    isChanged,
    /** What is half typed stays, whatever has become of the record. */
    load: () => (opened.value ? read().catch(bear) : read()),
    /** In place of `load`: what the page before knows will do for a beginning. */
    startWith(known: F) {
      if (!opened.value) take(known)
      void inBackground(read).catch(bear)
    },
    /** False: there's something to look at first. `write`: in place of the usual one, such as a draft's. */
    async save(write = editing.write) {
      reading()
      const mine = copyOf(draft.value)
      const known = { opened: opened.value ?? empty, sent: sent.value }
      const ended = await saveChanges(known, mine, {
        ...editing,
        write: sending(mine, write),
        add: sending(mine, editing.add),
      })
      follow(mine, ended.draft)
      opened.value = copyOf(ended.opened)
      if (ended.saved) {
        sent.value = null
        // What he has written since it went is kept on.
        if (!isChanged.value) kept?.forget()
      }
      return ended.saved
    },
  }
}

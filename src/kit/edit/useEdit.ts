import { computed, toRefs } from 'vue'
import { usePageForm } from '@/platform/pages'
import { copyOf, same } from './merge'
import { saveChanges, type Editing } from './saveChanges'

/**
 * The form of a record that is there already: `onLoad(load)`, bind `draft`, and `if (await save())` it has gone. What is
 * typed outlives a reload, and so does what the record said when it was opened. `empty` is the form before that.
 */
export function useEdit<F extends object>(name: string, empty: F, editing: Editing<F>) {
  const { draft, opened } = toRefs(usePageForm(name, { draft: empty, opened: null as F | null }))
  return {
    draft,
    isChanged: computed(() => !!opened.value && !same(draft.value, opened.value)),
    /** Reads the record, once: a return to the page leaves what was typed. */
    async load() {
      if (opened.value) return
      const now = await editing.read()
      if (!now) return
      opened.value = copyOf(now)
      draft.value = now
    },
    async save() {
      const ended = await saveChanges(opened.value ?? empty, draft.value, editing)
      draft.value = ended.draft
      opened.value = copyOf(ended.opened)
      return ended.saved
    },
  }
}

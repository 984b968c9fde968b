// What was written and not sent yet: it's there again after a way back, a reload, or a change to the other kind of refund.
import { reactive, watch } from 'vue'
import type { Slot } from '@/components/upload/uploads'
import { personal, saved } from '@/store/saved'
import type { Form } from './application'

interface Draft { of: string; form: Form }
const draft = saved<Draft | null>('afterSaleDraft', null)
/** Pictures that never arrived; their files end with the app. */
const unsent = personal<{ of: string; slots: Slot<string>[] }>(() => ({ of: '', slots: [] }))

/** `of`: the order or the line that it is about. */
export function useDraft(of: string) {
  const empty: Form = { reason: '', orderStatus: '', pieces: 1, description: '', pictures: [] }
  const form = reactive<Form>({ ...empty, ...(draft.value?.of === of && draft.value.form) })
  const stop = watch(form, () => { draft.value = { of, form: { ...form } } })
  return {
    form,
    slots: unsent.value.of === of ? unsent.value.slots : [],
    keep: (slots: Slot<string>[]) => { unsent.value = { of, slots } },
    forget() {
      stop()
      draft.value = null
      unsent.value = { of: '', slots: [] }
    },
  }
}

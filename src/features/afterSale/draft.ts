// An application that was begun and not sent: its words and pictures are there again, also for another kind of refund.
import { reactive, toRefs } from 'vue'
import type { Address } from '@/api/address'
import { uploadMedia } from '@/api/posts'
import { same } from '@/kit/edit/merge'
import { useDraft } from '@/kit/edit/useDraft'
import { useDraftPictures } from '@/kit/upload/draftPictures'
import { pageRef } from '@/platform/pages'
import type { Form } from './application'
import type { ChosenExchange } from './exchange'

interface Exchange {
  choice?: ChosenExchange
  /** Out of the address book. */
  place?: Partial<Address>
}

/** `of`: the order or the line that it is about. `former`: what a closed request about it said. */
export function useApplicationDraft(of: string, former: Partial<Form> = {}) {
  const name = `after-sale ${of}`
  const { description = '', pictures = [], ...chosen } = former
  const empty: Pick<Form, 'description' | 'pictures'> = { description: '', pictures: [] }
  const { form: written, forget } = useDraft(name, empty)
  if (same(written, empty)) Object.assign(written, { description, pictures })
  const choices = pageRef<Omit<Form, keyof typeof empty>>('choices', {
    reason: '',
    orderStatus: '',
    pieces: 1,
    ...chosen,
  })
  const form: Form = reactive({ ...toRefs(written), ...toRefs(choices.value) })
  return {
    form,
    held: pageRef<Exchange>('exchange', {}).value,
    uploads: useDraftPictures(name, form, uploadMedia),
    forget,
  }
}

// An application that was begun and not sent: it's there again after a way back, a reload, or a change to the other kind of refund.
import type { Address } from '@/api/address'
import { timeFormat } from '@/common/dates'
import { same } from '@/kit/edit/merge'
import { useDraft } from '@/kit/edit/useDraft'
import { useDraftPictures } from '@/kit/upload/draftPictures'
import type { Form } from './application'
import type { ChosenExchange } from './exchange'

interface Choices {
  choice?: ChosenExchange
  /** Out of the address book. */
  place?: Partial<Address>
}

/** `of`: the order or the line that it is about. `former`: what a closed request about it said. */
export function useApplicationDraft(of: string, former?: Partial<Form>) {
  const name = `after-sale ${of}`
  const empty: Form = { reason: '', orderStatus: '', pieces: 1, description: '', pictures: [] }
  const { form, forget } = useDraft(name, empty)
  if (same(form, empty)) Object.assign(form, former)
  // What is chosen for an exchange may not hold another day.
  const choices = useDraft<Choices>(`exchange ${of} ${timeFormat()}`, {})
  return {
    form,
    held: choices.form,
    uploads: useDraftPictures(name, form, '/circle/dynamic/upload'),
    forget() {
      forget()
      choices.forget()
    },
  }
}

// An application that was begun and not sent: it's there again after a way back, a reload, or a change to the other kind of refund.
import { shallowReactive, watch } from 'vue'
import type { Address } from '@/api/address'
import { timeFormat } from '@/common/dates'
import { drafts } from '@/kit/upload/drafts'
import { saved } from '@/session/saved'
import type { Form } from './application'
import type { ChosenExchange } from './exchange'

const useForm = drafts<Form>('afterSaleDraft', '/circle/dynamic/upload')
interface Choices {
  choice?: ChosenExchange
  /** Out of the address book. */
  place?: Partial<Address>
}
/** By the line that they are for. Choices for an exchange may not hold another day. */
const choices = saved<Record<string, Choices & { day: string }>>('exchangeChoices', {})

/** `of`: the order or the line that it is about. `former`: what a closed request about it said. */
export function useDraft(of: string, former?: Partial<Form>) {
  const draft = useForm(of, { reason: '', orderStatus: '', pieces: 1, description: '', pictures: [] }, former)
  const day = timeFormat()
  const today = () => Object.entries(choices.value).filter(([key, one]) => key !== of && one.day === day)
  const kept = choices.value[of]
  const held = shallowReactive<Choices>(kept?.day === day ? { choice: kept.choice, place: kept.place } : {})
  watch(held, () => {
    choices.value = Object.fromEntries([...today(), [of, { ...held, day }]])
  })
  return {
    ...draft,
    held,
    forget() {
      draft.forget()
      choices.value = Object.fromEntries(today())
    },
  }
}

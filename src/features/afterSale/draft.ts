// An application that was begun and not sent: it's there again after a way back, or a change to the other kind of refund.
import { shallowReactive } from 'vue'
import { drafts } from '@/kit/upload/drafts'
import { personal } from '@/session/saved'
import type { ExchangeAddress, Form } from './application'
import type { ChosenExchange } from './exchange'

const useForm = drafts<Form>('afterSaleDraft', '/circle/dynamic/upload')
interface Choices {
  choice?: ChosenExchange
  address?: ExchangeAddress
}
/** Choices for an exchange may not hold another day, so they end with the app. */
const choices = personal(() => new Map<string, Choices>())

/** `of`: the order or the line that it is about. `former`: what a closed request about it said. */
export function useDraft(of: string, former?: Partial<Form>) {
  const draft = useForm(of, { reason: '', orderStatus: '', pieces: 1, description: '', pictures: [] }, former)
  if (!choices.value.has(of)) choices.value.set(of, shallowReactive<Choices>({}))
  return {
    ...draft,
    held: choices.value.get(of)!,
    forget() {
      draft.forget()
      choices.value.delete(of)
    },
  }
}

// Sign forms that were left unfinished, one for each brand. They go with the login.
import type { Id } from '@/common/endpoint'
import { personal, saved } from '@/session/saved'
import type { Entries } from './rules'

type Secrets = Pick<Entries, 'idCard' | 'payAccount'>
const stored = saved<Record<Id, Omit<Entries, keyof Secrets> | undefined>>('form_info', {})
/** These are never written to the phone. */
const secrets = personal((): Record<Id, Secrets | undefined> => ({}))

export const signDraft = (brandId: Id) => ({ ...stored.value[brandId], ...secrets.value[brandId] })

export function saveDraft(brandId: Id, { idCard, payAccount, ...rest }: Entries) {
  stored.value = { ...stored.value, [brandId]: rest }
  secrets.value[brandId] = { idCard, payAccount }
}
export function clearDraft(brandId: Id) {
  stored.value = { ...stored.value, [brandId]: undefined }
  secrets.value[brandId] = undefined
}

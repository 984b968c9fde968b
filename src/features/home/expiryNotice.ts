import { timeFormat } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { storage } from '@/common/storage'

const NAME = 'openExpiredDialogDate'

/** Whether the notice about expiring grades may open: once a day for each user. Says yes only once. It outlives the logout, so it only hints at whose it is. */
export function mayTellExpiry(id: Id | undefined, today = timeFormat()) {
  const userId = String(id).slice(-2)
  const { value } = storage.getByName<{ previousOpenDate?: string; userId?: string }>(NAME)
  if (value && value.previousOpenDate && value.userId === userId && today <= value.previousOpenDate) return false
  storage.setStore({ key: NAME, value: { previousOpenDate: today, userId }, type: 'sync' })
  return true
}

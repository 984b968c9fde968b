import { timeFormat } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { storage } from '@/common/storage'

const NAME = 'openExpiredDialogDate'

/** Whether the notice about expiring grades may open: once a day for each user. Says yes only once. */
export function mayTellExpiry(userId: Id | undefined, today = timeFormat()) {
  const { value } = storage.getByName<{ previousOpenDate?: string; userId?: Id }>(NAME)
  if (value && value.previousOpenDate && String(value.userId) === String(userId) && today <= value.previousOpenDate)
    return false
  storage.setStore({ key: NAME, value: { previousOpenDate: today, userId }, type: 'sync' })
  return true
}

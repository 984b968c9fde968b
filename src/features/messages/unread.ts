import { messageAllCount } from '@/api/home'
import { setBadge } from '@/platform/device'

/** The unread messages of all kinds. Whoever asks, the number on the app's icon follows. */
export async function countUnread() {
  const count = Number((await messageAllCount()).data.sumCount) || 0
  setBadge(count)
  return count
}

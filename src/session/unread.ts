import { messageAllCount } from '@/api/home'
import { setBadge } from '@/platform/device'

/** The unread messages of all kinds. Whoever asks, the number on the app's icon follows. */
export async function countUnread() {
  const reply = await messageAllCount()
  setBadge(Number(reply.data.sumCount) || 0)
  return reply
}

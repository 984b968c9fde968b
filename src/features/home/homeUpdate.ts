// Asks for a newer version of the app when a tab page is ready, and shows the activity of the day once.
import { generalContentV2, type AppUpdate } from '@/api/config'
import { findUpdate, offerUpdate } from '@/features/about/appUpdate'
import { emit, on } from '@/platform/pages'

interface Host {
  /** What the server said, before anything is asked. */
  update: (reply: AppUpdate) => void
  /** The user puts the update off. */
  cancel: () => void
}

export function useHomeUpdate({ update, cancel }: Host) {
  on('homeOnReady', lookForUpdate)

  async function lookForUpdate() {
    const offer = await findUpdate()
    if (!offer) return
    update(offer)
    if (!offer.needUpdate || !offer.forceUpdate) void getContent()
    if (offer.needUpdate && !(await offerUpdate(offer))) cancel()
  }
}

async function getContent() {
  const reply = await generalContentV2().catch(() => undefined)
  for (const entry of reply?.data ?? []) if (entry.component === 'velmoraIndexPopUp') emit('page-activity', entry)
}

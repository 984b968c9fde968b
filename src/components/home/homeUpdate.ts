// Asks for a newer version of the app when a tab page is ready, and shows the activity of the day once.
import { checkAppUpdate, generalContentV2, type AppUpdate } from '@/api/config'
import { msg } from '@/common/msg'
import { appVersion, openAddress, restart } from '@/platform/device'
import { emit, on } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { platform, version } from '@/store/common'

interface Host {
  /** What the server said, before anything is asked. */
  update: (reply: AppUpdate) => void
  /** The user puts the update off. */
  cancel: () => void
}

export function useHomeUpdate({ update, cancel }: Host) {
  on('homeOnReady', getAppMsg)

  async function getAppMsg() {
    const reply = await checkAppUpdate({ version: version.value, platform: platform.value, uniVersion: appVersion }).catch(() => undefined)
    if (!reply) return
    // A reload that brought nothing newer isn't asked for again.
    const offer = { ...reply.data, needUpdate: reply.data.needUpdate && getStorage('updated_to') !== reply.data.latestVersion }
    const { needUpdate, forceUpdate, updateLog, latestVersion, updateType, url } = offer
    update(offer)
    if (!needUpdate || !forceUpdate) void getContent()
    if (!needUpdate) return
    const ios = platform.value === 'ios'
    if (ios && updateType === 'hotUpdate') return install(latestVersion)

    const { confirm } = await msg.showModal({ title: '发现新版本', content: updateLog || '更新', showCancel: !forceUpdate, confirmText: '立即更新', cancelText: '稍后再说' })
    if (!confirm) return cancel()
    if (!ios || !url || !openAddress(url)) install(latestVersion)
  }
}

/** The server delivers the newest version: starting anew is all it takes. */
function install(latestVersion: string) {
  setStorage('updated_to', latestVersion)
  restart()
}

interface Shown { productId: string; activityId: string | number }
const SHOWN = 'orl-activity'

/** Announces every activity that this phone hasn't shown yet. */
async function getContent() {
  const reply = await generalContentV2().catch(() => undefined)
  for (const entry of reply?.data ?? []) {
    if (entry.component !== 'velmoraIndexPopUp') continue
    const shown = getStorage<Shown[]>(SHOWN) || []
    if (shown.some(({ productId, activityId }) => String(productId) === String(entry.tapto) && String(activityId) === String(entry.id))) continue
    setStorage(SHOWN, [...shown, { productId: entry.tapto, activityId: entry.id }])
    emit('page-activity', entry)
  }
}

// A newer version of the app: found, offered, and fetched by starting anew.
import { checkAppUpdate, type AppUpdate } from '@/api/config'
import { openAddress } from '@/platform/addresses'
import { appVersion, restart } from '@/platform/device'
import { getStorage, setStorage } from '@/platform/smallStorage'
import { platform, version } from '@/session/common'
import { orlModal } from './orlModal'

/** What the server says of the newest version; nothing when it can't be asked. */
export async function findUpdate(): Promise<AppUpdate | undefined> {
  const reply = await checkAppUpdate({
    version: version.value,
    platform: platform.value,
    uniVersion: appVersion,
  }).catch(() => undefined)
  // A reload that brought nothing newer isn't asked for again.
  return (
    reply && {
      ...reply.data,
      needUpdate: reply.data.needUpdate && getStorage('updated_to') !== reply.data.latestVersion,
    }
  )
}

let offered = false
/** For a page on which the app may start in place of the home page. */
export async function offerUpdateOnce() {
  const offer = offered ? undefined : await findUpdate()
  if (offer?.needUpdate && !offered) await offerUpdate(offer)
}

/** Asks the user, unless the update comes without a question. False when he puts it off. */
export async function offerUpdate(update: AppUpdate): Promise<boolean> {
  const { forceUpdate, updateLog, latestVersion, updateType, url } = update
  offered = true
  const ios = platform.value === 'ios'
  if (!ios || updateType !== 'hotUpdate') {
    if (
      !(await orlModal({
        content: updateLog,
        confirmText: '立即更新',
        cancelText: forceUpdate ? undefined : '稍后再说',
      }))
    )
      return false
    // The store lies beside the app: whoever comes back without the version that he must have is asked again.
    if (ios && url && openAddress(url)) return forceUpdate ? offerUpdate(update) : true
  }
  const now = new Date()
  setStorage(
    'last_update_time',
    `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()} ${now.getHours()}:${now.getMinutes()}:${now.getSeconds()}`,
  )
  setStorage('updated_to', latestVersion)
  // The server delivers the newest version.
  restart()
  return true
}

// What goes with a logout, and what stays.
import { bigKeys, removeBig } from '@/platform/bigStorage'
import { dropAllKept } from '@/platform/kept'
import { belongTo, ownerId, RAN_OUT } from '@/platform/owner'
import { getStorage, removeStorage, setStorage, storageKeys } from '@/platform/storage'
import { seeOff } from '@/platform/work'
import { emptyValues, ofWindow } from './saved'

/**
 * What stays on the phone when its user goes: what is known of the phone, of the app's settings, and of who sent the
 * user here. Everything else that is stored counts as the user's own, whoever stored it.
 */
const STAYS = new Set(
  `owner device_id oaid_key system_info firstEnterLand allConfig is_sim last_update_time updated_to adv advImag areslist
  orl-activity proxyRegisterShow proxyOrderUserShow orl-app_config orl-app_latest_version orl-cooperationConfig
  orl-joinUsConfig orl-quilloconfig orl-storeInfo orl-rebrandId orl-isRebrand orl-shareType orl-refereeType
  orl-joinBrandId orl-promotionId orl-reRefereeId`.split(/\s+/),
)

/** What he can't load anew, after a login that ran out: for a phone that throws the app away while he logs in. */
export const halfWay = ofWindow<{ of?: string; left?: (readonly [key: string, value: unknown])[] }>('halfWay', {})

/** Leaves nothing of the former user on the phone. Answers how to give it back, should the same person return, as after a login that `ranOut`. */
export function forgetPerson(ranOut = false) {
  seeOff()
  const stored = storageKeys()
    .filter((key) => !STAYS.has(key))
    .map((key) => [key, getStorage<unknown>(key)] as const)
  for (const [key] of stored) removeStorage(key)
  const restores = [dropAllKept(ranOut), emptyValues((key) => STAYS.has(key))]
  const left = stored.filter(([key]) => /^orl-(drafts|unsentTexts|unanswered|openPayments)$/.test(key))
  if (ranOut) halfWay.value = { of: ownerId(), left }
  // The pictures of the app's start lie there too, as files.
  void bigKeys().then((keys) => keys.filter((key) => !key.startsWith('file ')).forEach(removeBig))
  belongTo(ranOut ? RAN_OUT : '')
  return () => {
    for (const [key, value] of stored) setStorage(key, value)
    for (const restore of restores) restore()
  }
}

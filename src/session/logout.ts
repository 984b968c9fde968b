// What goes with a logout, and what stays.
import { bigKeys, removeBig } from '@/platform/bigStorage'
import { belongTo } from '@/platform/owner'
import { removeStorage, storageKeys } from '@/platform/smallStorage'
import { seeOff } from '@/platform/work'

/**
 * What stays on the phone when its user goes: what is known of the phone, of the app's settings, and of who sent the
 * user here. Everything else that is stored counts as the user's own, whoever stored it.
 */
const STAYS = new Set(
  `owner orl-access_token orl-refresh_token orl-expries_in orl-openExpiredDialogDate device_id oaid_key system_info firstEnterLand allConfig is_sim last_update_time updated_to adv advImag areslist
  orl-activity proxyRegisterShow proxyOrderUserShow orl-app_config orl-app_latest_version orl-cooperationConfig
  orl-joinUsConfig orl-quilloconfig orl-storeInfo orl-rebrandId orl-isRebrand orl-shareType orl-refereeType
  orl-joinBrandId orl-promotionId orl-reRefereeId`.split(/\s+/),
)

/** Leaves nothing of the former user on the phone but the tokens, which may be the next one's. */
export function forgetPerson() {
  for (const key of storageKeys()) if (!STAYS.has(key)) removeStorage(key)
  // The pictures of the app's start lie there too, as files.
  void bigKeys().then((keys) => keys.filter((key) => !key.startsWith('file ')).forEach(removeBig))
  seeOff()
  belongTo('')
}

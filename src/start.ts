// What must stand before the first page; launch.ts follows it.
import type { ConfigMap } from '@/api/config'
import { useSession } from '@/common/request'
import { appVersion, getDevice, getPlatform, lockPortrait } from '@/platform/device'
import { getNetworkType, onNetworkChange } from '@/platform/network'
import { getStorage, setStorage } from '@/platform/smallStorage'
import * as common from '@/session/common'
import * as user from '@/session/user'

/** Gives the request layer the login state, before the first call. */
export function connectSession() {
  useSession({
    flowId: () => common.flowId.value,
    token: () => user.access_token.value,
    loggedOut: () => user.stopRequestApi.value,
    networkType(type) {
      common.networkType.value = type
    },
    expired: (token) => void import('./launch').then(({ loginExpired }) => loginExpired(token)),
  })
  user.followOtherWindows()
  rememberDevice()
}

function rememberDevice() {
  if (getStorage<number>('firstEnterLand') !== 2) setStorage('firstEnterLand', 1)
  const device = getDevice()
  common.platform.value = getPlatform()
  common.version.value = appVersion
  // The menu stands as the last start has left it, until this one's settings come.
  common.DEAL_QUILLO_fARM(getStorage<ConfigMap>('allConfig', {}))
  if (!getStorage('system_info')) setStorage('system_info', device)
  if (!getStorage('oaid_key')) setStorage('oaid_key', device.deviceId)
  common.flowId.value = device.deviceId
  lockPortrait()
  onNetworkChange(({ connected }) => {
    common.netError.value = !connected
  })
  void getNetworkType().then((type) => {
    common.netError.value = type === 'none'
  })
}

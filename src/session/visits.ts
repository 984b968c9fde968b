// Which page was seen when and by whom: for the console of whoever develops, and for nobody else.
import { dateTime } from '@/common/dates'
import { top } from '@/platform/pages'
import { getStorage } from '@/platform/storage'
import { joinBrandId, rebrandId, userInfo } from './user'

type Device = Partial<Record<'deviceId' | 'deviceBrand' | 'deviceModel' | 'deviceType' | 'system' | 'platform', string>>

/** Of the query only what the page shows in its address: the rest may be a code, a phone or a card. */
export function userActionRecord() {
  const { route: url, query, window } = top.value!
  const { deviceId, deviceBrand, deviceModel, deviceType, system, platform } = getStorage<Partial<Device>>(
    'system_info',
    {},
  )
  console.debug({
    clientId: getStorage('oaid_key'),
    userId: userInfo.value.id,
    url,
    params: Object.entries(query)
      .filter(([key]) => window.link?.includes(key))
      .map((pair) => pair.join('='))
      .join(),
    origin: 'app',
    createTime: dateTime(Date.now()),
    cacheInfo: JSON.stringify({ rebrandId: rebrandId.value, joinBrandId: joinBrandId.value }),
    deviceId,
    deviceBrand,
    deviceModel,
    deviceType,
    system,
    platform,
  })
}

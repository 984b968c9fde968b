// Which page was seen when and by whom: for the console of whoever develops, and for nobody else.
import { dateTime } from '@/common/dates'
import { pick } from '@/common/util'
import { top } from '@/platform/pages'
import { getStorage } from '@/platform/smallStorage'
import { joinBrandId, rebrandId, userInfo } from './user'

const DEVICE = ['deviceId', 'deviceBrand', 'deviceModel', 'deviceType', 'system', 'platform'] as const

/** Of the query only what the page shows in its address: the rest may be a code, a phone or a card. */
export function userActionRecord() {
  const { route: url, query, window } = top.value!
  console.debug({
    clientId: getStorage('oaid_key'),
    userId: userInfo.value.id,
    url,
    params: Object.entries(query)
      .filter(([key]) => window.link?.includes(key))
      .map((pair) => pair.join('='))
      .join(),
    origin: 'app',
    createTime: dateTime(),
    cacheInfo: JSON.stringify({ rebrandId: rebrandId.value, joinBrandId: joinBrandId.value }),
    ...pick(getStorage<Record<string, string>>('system_info', {}), ...DEVICE),
  })
}

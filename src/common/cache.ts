import { storage } from './storage'

/** How long fetched data of one kind stays fresh, in ms, and when it was last fetched; `timeout` 0 is stale. */
export interface CacheEntry {
  name: string
  value: number | string
  timeout: number
}
export type CacheTable = Record<string, CacheEntry | undefined>

/** The server's settings that are kept with the time of the last refresh. */
export const cacheItem = [
  'commonConfigsValidityPeriod',
  'goodsValidityPeriod',
  'toviraValidityPeriod',
  'hotGoodsValidityPeriod',
  'hotInfoValidityPeriod',
  'orderCountValidityPeriod',
  'ordersAutoCancelTime',
  'ordersAutoFinishTime',
  'tokenValidityPeriod',
  'userFinanceValidityPeriod',
  'userInfoValidityPeriod',
  'notificationValidityPeriod',
  'organicFarmSwitch',
  'organicUserTypeSwitch',
  'nonRecommendRegisterSwitch',
] as const

/** The settings that name the newest version of the app. */
export const latestVersionItem = ['velmoraAndroidLatestVersion', 'velmoraIosLatestVersion'] as const

/** Tells whether data of one kind must be fetched again. Whoever fetches it marks it fresh, with `updateCache`. */
export function calcTimeOut(name: (typeof cacheItem)[number], onStale?: () => void, onFresh?: () => void) {
  const { value: kept } = storage.getByName<CacheTable>('app_config')
  const entry = kept && kept[name]
  const fresh = entry && entry.timeout !== 0 && Date.now() - entry.timeout <= Number(entry.value)
  if (fresh) onFresh?.()
  else onStale?.()
}

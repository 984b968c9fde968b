// App-wide values, hardly any about the user: server configuration, platform, network.
import { ref } from 'vue'
import { getConfigs, type ConfigEntry, type ConfigMap } from '@/api/config'
import type { CacheTable } from '@/common/cache'
import { bear } from '@/common/request'
import { getPlatform } from '@/platform/device'
import { getStorage, setStorage } from '@/platform/smallStorage'
import { saved } from './saved'

export const netError = ref(false)
export const networkType = ref('66')
export const cacheItem = saved<CacheTable>('app_config', {})
export const latestVersionItem = saved<ConfigMap>('app_latest_version', {})
export const platform = ref('')
export const version = ref('')
export const flowId = ref<string | number>(0)
export const requestFailedShowModalLocked = ref(false)
export const organicFarmSwitch = ref('on')
export const circleSwitch = ref('on')
export const eyeStatus = saved<string | boolean>('eyeStatus', '')

/** Marks one kind of data as fetched at `value`, or stale with 0. */
export function updateCache({ key, value }: { key: string; value: number }) {
  const entry = cacheItem.value[key]
  if (entry) cacheItem.value = { ...cacheItem.value, [key]: { ...entry, timeout: value } }
}
/** After a login or logout nothing that was fetched before counts. */
export const markAllStale = () => {
  cacheItem.value = Object.fromEntries(
    Object.entries(cacheItem.value).map(([name, entry]) => [name, entry && { ...entry, timeout: 0 }]),
  )
}

export const readConfigs = async () => setStorage('allConfig', (await getConfigs()).data)
/** The server's settings as they were last read. */
export const configEntry = (name: string): ConfigEntry | undefined => getStorage<ConfigMap>('allConfig', {})[name]

/** The same for a rule that must hold: before any settings are stored, the server is asked. */
export async function askConfigEntry(name: string) {
  if (!getStorage('allConfig')) await readConfigs()
  return configEntry(name)
}

/** While this very version is being looked at by the app store, sharing isn't offered. */
export function underReview() {
  const entry = configEntry('velmoraIosVersion')
  return entry?.value === 'off' && getPlatform() === 'ios' && entry.ext1 === version.value
}

/** The farm entry can be off for exactly one app version on Android. */
export function DEAL_QUILLO_fARM(configs: ConfigMap) {
  const farm = configs.organicFarmSwitch
  const offForThisVersion = farm?.ext1 && farm.ext1 === version.value && getPlatform() === 'android'
  organicFarmSwitch.value = offForThisVersion ? 'off' : farm?.value || 'on'
  circleSwitch.value = configs.CircleSwitch?.value || 'on'
}
export const dealQuilloFarm = async () => void getConfigs().then(({ data }) => DEAL_QUILLO_fARM(data), bear)

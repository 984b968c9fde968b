import { version } from '../../package.json'
import { getStorage, setStorage } from './smallStorage'

/** The app's version, set when it was built. */
export const appVersion = version

const agent = () => globalThis.navigator?.userAgent ?? ''

export const getPlatform = (): 'android' | 'ios' => (/iPhone|iPad|iPod|Macintosh/.test(agent()) ? 'ios' : 'android')

/** Inside WeChat's own browser, which downloads nothing. */
export const inWeChat = () => /MicroMessenger/i.test(agent())

export const inAlipay = () => /AlipayClient/i.test(agent())

/** The same at every start: made at the first one. */
export function deviceId() {
  const known = getStorage('device_id')
  if (known) return known
  const made = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) =>
    byte.toString(16).padStart(2, '0'),
  ).join('')
  setStorage('device_id', made)
  return made
}

export function getDevice() {
  const [system = ''] = /Android [\d.]+|OS [\d_]+(?= like)|Windows NT [\d.]+|Mac OS X [\d_]+/.exec(agent()) ?? []
  const [, model = ''] =
    /Android [\d.]+; ([^;)]+?)(?: Build\/[^;)]*)?[;)]|(iPhone|iPad)/.exec(agent())?.filter(Boolean) ?? []
  const platform = getPlatform()
  return {
    deviceId: deviceId(),
    deviceBrand: platform === 'ios' ? 'apple' : '',
    deviceModel: model,
    deviceType: 'phone',
    system: system.replace(/^OS/, 'iOS').replaceAll('_', '.'),
    platform,
  }
}

/** What the browser believes; `getNetworkType()` tries it. */
export const isOffline = () => !navigator.onLine

/** The app comes to the front again, after another app or a dark screen. */
export const onAppShown = (run: () => unknown) =>
  document.addEventListener('visibilitychange', () => void (document.hidden || run()))

export const restart = () => location.reload()

/** Keeps the app's files on the phone, so that it opens without a network. */
export const keepOnPhone = () => {
  navigator.serviceWorker?.register('/worker.js').catch(() => {})
}

/** The number on the app's icon, where the phone shows one. */
export const setBadge = (count: number) => {
  navigator.setAppBadge?.(count).catch(() => {})
}

/** Only an installed app may hold the screen upright. */
export const lockPortrait = () => {
  const { orientation } = screen as { orientation?: { lock?: (to: string) => Promise<void> } }
  orientation?.lock?.('portrait-primary').catch(() => {})
}

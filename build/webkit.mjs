// The other browser for the journeys, the one that all iPhones have: `ENGINE=webkit npm run journeys`.
import { existsSync, readdirSync } from 'node:fs'

/** All that Debian has for it: screen, message bus, sound and video included. */
export const webkitPackages = [
  'webkit2gtk-driver',
  'xvfb',
  'dbus',
  'locales',
  'gstreamer1.0-plugins-good',
  'gstreamer1.0-libav',
]

export function findWebKit() {
  const driver = '/usr/bin/WebKitWebDriver'
  const folders = existsSync('/usr/lib') ? readdirSync('/usr/lib').map((name) => `/usr/lib/${name}`) : []
  const browser = folders
    .flatMap((folder) => ['4.1', '4.0'].map((version) => `${folder}/webkit2gtk-${version}/MiniBrowser`))
    .find((path) => existsSync(path))
  return existsSync(driver) && browser ? { driver, browser } : undefined
}

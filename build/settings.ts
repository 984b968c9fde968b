// What .env.local says, as far as it is this build's: another brand's hosts and names stay out of it.
import type { Plugin } from 'vite'

const BRANDS = ['VELMORA', 'QUILLO']

/** The names lose "VITE_" and the brand. */
export function settingsOf(project: string, env: Record<string, string>): Record<string, string> {
  const own = BRANDS[project === 'shopping' ? 0 : 1]
  return Object.fromEntries(
    Object.entries(env).flatMap(([key, value]) => {
      const name = key.replace('VITE_', '')
      const brand = BRANDS.find((one) => name.startsWith(`${one}_`))
      return !value || (brand && brand !== own) ? [] : [[brand ? name.slice(brand.length + 1) : name, value]]
    }),
  )
}

/** Without a host of its own the build talks to the local back end, and has the providers' stand-ins. */
export const isLocal = (settings: Record<string, string>) =>
  !Object.keys(settings).some((name) => name.endsWith('_HOST'))

/** What only works with the local back end must not reach users. */
export const complete = (settings: Record<string, string>): Plugin => ({
  name: 'complete-settings',
  apply: 'build',
  buildStart() {
    const missing = ['CLIENT_CREDENTIAL', 'SIGNING_KEY'].filter((name) => !settings[name])
    if (!isLocal(settings) && missing.length)
      this.error(`A build for users needs ${missing.map((name) => `VITE_${name}`).join(' and ')}: see .env.example`)
  },
})

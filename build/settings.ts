// What .env.local says, as far as it is this build's: another brand's hosts and names stay out of it.
import { loadEnv, type ConfigEnv, type Plugin } from 'vite'

/** By `PROJECT`: whose settings its app goes by. */
const BRANDS: Record<string, string> = { shopping: 'VELMORA', quillo: 'QUILLO', halden: 'QUILLO' }

/** The brand that is built. Nothing reads it from a file, and an unknown name would give a mix of two. */
export function projectOf(
  { PROJECT = 'shopping' }: NodeJS.ProcessEnv,
  { PROJECT: found = PROJECT }: NodeJS.ProcessEnv,
) {
  if (found !== PROJECT || !Object.hasOwn(BRANDS, PROJECT))
    throw new Error(
      `PROJECT=${found}: it must be one of ${Object.keys(BRANDS).join(', ')}, and stand before the command, not in .env.local: PROJECT=halden npm run build`,
    )
  return PROJECT
}
export const project = projectOf(process.env, loadEnv('production', process.cwd(), 'PROJECT'))

/** What the local back end goes by. A build for users fails if it's found there, but for what `STAND_INS` leaves out. */
const LOCAL: Record<string, string> = {
  CLIENT_CREDENTIAL: 'bG9jYWw6bG9jYWw=',
  SIGNING_KEY: 'local-signing-16',
  FALLBACK_REFEREE_ID: '100000000',
  WECHAT_MINI_ID: 'local-mini-program',
  ...Object.fromEntries([1, 2, 3, 4].map((n) => [`WECHAT_APP_ID_${n}`, `local-wechat-${n}`])),
  SERVICE_PHONE: '400-000-0000',
  PUSH_PATH: '/push/stream',
}

/** The app of `npm start`, of the rules, of the journeys and of the bench. Every other build is for users, whatever it lacks. */
export const isLocal = ({ command, mode }: Pick<ConfigEnv, 'command' | 'mode'>) =>
  command === 'serve' || mode === 'journeys' || mode === 'bench'

/** The names lose "VITE_" and the brand. The local back end is on the app's own host. */
export function settingsOf(project: string, env: Record<string, string>, local: boolean): Record<string, string> {
  const own = BRANDS[project]
  const found = Object.entries(env).flatMap(([key, value]) => {
    const name = key.replace('VITE_', '')
    const brand = Object.values(BRANDS).find((one) => name.startsWith(`${one}_`))
    const said = /_(HOST|AGREEMENTS)$/.test(key) ? value.replace(/\/+$/, '') : value
    return !said || (brand && brand !== own) ? [] : [[brand ? name.slice(brand.length + 1) : name, said]]
  })
  return local
    ? { ...LOCAL, ...Object.fromEntries(found.filter(([name]) => !name!.endsWith('_HOST'))) }
    : Object.fromEntries(found)
}

const NEEDED = ['CLIENT_CREDENTIAL', 'SIGNING_KEY', 'FALLBACK_REFEREE_ID']
// Users' servers may well have their event stream at the same path, and ids that begin like the local one.
const STAND_INS = [
  '/dev/',
  'local-weixin',
  '本地环境',
  ...Object.values(LOCAL).filter((one) => one !== LOCAL.PUSH_PATH && one !== LOCAL.FALLBACK_REFEREE_ID),
]

/** A line's end is no part of a password. */
const isCredential = (text: string) =>
  /^[a-z\d+/]+=*$/i.test(text) && /^\P{Cc}*:\P{Cc}*$/u.test(Buffer.from(text, 'base64').toString())

/** Without these settings a build serves nobody; and nothing that only works with the local back end may reach users. */
export const forUsers = (settings: Record<string, string>): Plugin => ({
  name: 'for-users',
  apply: (_, env) => !isLocal(env),
  buildStart() {
    const missing = NEEDED.filter((name) => !settings[name])
    if (missing.length)
      this.error(`A build for users needs ${missing.map((name) => `VITE_${name}`).join(', ')}: see .env.example`)
    if (settings.SIGNING_KEY!.length !== 16) this.error('VITE_SIGNING_KEY must have 16 characters')
    if (!isCredential(settings.CLIENT_CREDENTIAL!))
      this.error('VITE_CLIENT_CREDENTIAL must be base64 of "client:password": the API refuses every guest otherwise')
    // The app's own policy lets a page call nothing else.
    const open = Object.keys(settings).filter(
      (name) => name.endsWith('_HOST') && !settings[name]!.startsWith('https://'),
    )
    if (open.length)
      this.error(
        `${open.map((name) => `VITE_${BRANDS[project]}_${name}`).join(' and ')} must start with https://: browsers block anything else`,
      )
  },
  generateBundle(_, files) {
    for (const file of Object.values(files)) {
      const text = file.type === 'chunk' ? file.code : String(file.source)
      const found = STAND_INS.filter((one) => text.includes(one))
      if (found.length) this.error(`${file.fileName} has what only the local back end knows: ${found.join(', ')}`)
    }
  },
})

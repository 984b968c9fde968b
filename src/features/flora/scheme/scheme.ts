import { relevanceUser, SEX } from '@/api/schemes'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { depth, nav } from '@/platform/pages'
import { getStorage } from '@/platform/smallStorage'
import { fastLogin, loginModel } from '@/session/login'
import { saved } from '@/session/saved'
import { hasLogin } from '@/session/user'

export const SCHEMES = 'stemCellsCloud/leanConstitution'
export const ENTRY = pageUrl(`${SCHEMES}/customizedSolutions`)

export const figureOf = (sex: number | undefined, lit = true) =>
  sex === SEX.male
    ? lit
      ? '/static/images/stemCells/boy_big_icon02.png'
      : '/static/images/stemCells/boy_big_icon01.png'
    : lit
      ? '/static/images/stemCells/girl_big_icon02.png'
      : '/static/images/stemCells/girl_big_icon01.png'

/** Made on this phone, perhaps by a guest. On a store's tablet the next one is another's: only the last guest's can be his who logs in. */
const made = saved<string[]>('madeSchemes', [])
export const schemeMade = (id: Id) => (made.value = [...(hasLogin.value ? made.value : []), String(id)])
export const isMadeHere = (id: Id) => made.value.includes(String(id))
/** A login makes them the user's. Whoever was sent somebody's scheme only sees it. */
export function claimScheme(id: Id) {
  if (hasLogin.value && isMadeHere(id)) void relevanceUser({ id })
}

/** A link opens these pages with nothing below them. */
export const leave = () => (depth.value ? nav.back() : nav.switchTab('/pages/tabBar/index'))

/** Whoever registers now is the customer of the one who shared the scheme's entry. */
export const loginToScheme = (title = '', refereeId: string = getStorage('refereeId')) =>
  loginModel(title, { login: () => fastLogin(refereeId) })

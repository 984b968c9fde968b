import { SEX } from '@/api/schemes'
import { depth, nav } from '@/platform/pages'
import { getStorage } from '@/platform/storage'
import { offerLogin } from '@/session/askLogin'

export const SCHEMES = 'stemCellsCloud/leanConstitution'
export const ENTRY = `/pages/${SCHEMES}/customizedSolutions`

export const figureOf = (sex: number | undefined, lit = true) =>
  sex === SEX.male
    ? lit
      ? '/static/images/stemCells/boy_big_icon02.png'
      : '/static/images/stemCells/boy_big_icon01.png'
    : lit
      ? '/static/images/stemCells/girl_big_icon02.png'
      : '/static/images/stemCells/girl_big_icon01.png'

/** A link opens these pages with nothing below them. */
export const leave = () => (depth.value ? nav.back() : nav.switchTab('/pages/tabBar/index'))

/** Whoever registers now is the customer of the one who shared the scheme's entry. */
export const askLogin = (title = '', refereeId: string = getStorage('refereeId')) =>
  offerLogin(undefined, { title, refereeId })

// The sections of a brand's page, and which of them it offers.
import type { BrandHome } from '@/api/brand'
import type { Id } from '@/common/endpoint'
import { brandLines } from '@/common/project'

export const HOME_SECTION = 0
export const GOODS_SECTION = 1
export const CIRCLES_SECTION = 2
export const CENTRE_SECTION = 3
export const WORKBENCH_SECTION = 4

/** Those of the tab bar. Before the brand's home content has come, it may have both of the first two. */
export const visibleSections = (homeInfo: BrandHome | undefined, brandsId: Id, chatIsOn: boolean) =>
  [
    !homeInfo || homeInfo.brandHomeFlag === 1,
    !homeInfo || homeInfo.storeClassificationFlag === 1,
    !!homeInfo && chatIsOn && brandLines.some(({ id }) => id === Number(brandsId)),
    true,
  ].flatMap((visible, section) => (visible ? [section] : []))

const LOGIN_PROMPTS: Record<number, string | undefined> = {
  [CIRCLES_SECTION]: '请先登录再查看圈子',
  [CENTRE_SECTION]: '请先登录再查看品牌会员',
  [WORKBENCH_SECTION]: '请先登录',
}
export const loginPrompt = (section: number) => LOGIN_PROMPTS[section]

/** Where the page stands when `wanted` is asked for. */
export function sectionFor(wanted: number, visible: readonly number[], loggedIn: boolean) {
  const isOpen = (section: number) => loggedIn || !loginPrompt(section)
  if ((visible.includes(wanted) || wanted === WORKBENCH_SECTION) && isOpen(wanted)) return wanted
  // A brand may have nothing for guests; they read so where its goods would be.
  return visible.find(isOpen) ?? GOODS_SECTION
}

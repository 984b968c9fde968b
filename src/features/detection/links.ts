// The ways between the pages of detection.
import { DETECTION } from '@/api/detectionApi'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { popUpShare } from '@/features/share/popUpShare'
import { currentPages, depth, nav } from '@/platform/pages'
import { wordOf } from './kinds'

type More = Record<string, Id | undefined>

/**
 * `more` is spread last, so a `type` in it would replace the word.
 */
export const cameraPage = (type: number, more: More = {}) =>
  pageUrl('detection/detection/detection', { type: wordOf(type), ...more })
/** Where a detection of this kind begins; `more` is for the camera. */
export function startPage(type: number, more?: More) {
  // The two chats have pages of their own and drop `more`; they send for the camera later.
  if (type === DETECTION.constitution) return '/pages/detection/aiTesting/aiTesting'
  return type === DETECTION.dialectical ? '/pages/detection/aiIntelligent/aiIntelligent' : cameraPage(type, more)
}
export const recordsPage = (type: number) => pageUrl('detection/detectionList/detectionList', { type })
export const purchasePage = (type: number) => pageUrl('detection/detectionPurchase/detectionPurchase', { type })
/**
 * Builds the address and goes nowhere itself: the caller hands it to `nav.push`.
 */
export const goResults = ({ id, type }: { id: Id; type: number }, more: More = {}) =>
  pageUrl('detection/handResult/handResult', { detectionId: id, type, ...more })

export const goAiIndex = () => nav.relaunch(pageUrl('stemCells/serviceEntry', { serviceTab: 1 }))

/** Back to the kind's start page, past the chat and the choice of a tester. */
export function backToStart(type: number) {
  // The last match is taken, so of two such pages in the stack the nearer one is returned to.
  const at = currentPages().findLastIndex(({ route }) => `/${route}` === startPage(type))
  // Both numbers must count from the same zero: with the start page at 1 and a depth of 3 it goes
  // back 2. When the start page isn't in the stack, `replace` gets depth + 1 as its `pages`, here
  // 4.
  return at < 0 ? nav.replace(startPage(type), { pages: depth.value + 1 }) : nav.back(depth.value - at)
}

/**
 * Resolves with nothing whether or not the user agrees, which `mayBegin` passes on as its refusal.
 */
export async function offerPurchase(type: number, title = '提示', content = '当前检测的可用次数不足，请先购买') {
  const { confirm } = await msg.showModal({ title, content, cancelText: '我再想想', confirmText: '去购买' })
  if (confirm) await nav.push(purchasePage(type))
}

export function shareReport(
  { id, type }: { id: Id; type: number },
  { shareList, ...card }: { title: string; summary: string; imageUrl?: string; shareList?: 1 },
) {
  // `shareList` travels in the link and is kept out of the card; `href` is the link without its
  // first character.
  const link = pageUrl('detection/handResult/handResult', { detectionId: id, type, shareList })
  return popUpShare.open({ ...card, type: 2, isUrl: true, href: link.slice(1) })
}

import type { Id } from '@/common/endpoint'
import { currentPages, nav } from '@/platform/pages'
import { getStorage } from '@/platform/storage'

export const isPlatformManager = () => Boolean(getStorage('isPlatformManager'))
export const circlesPage = () =>
  `/pages/pages_circle/myCircle/${isPlatformManager() ? 'authorityCircle' : 'ordinaryCircle'}`

/** `type` says where its back arrow leads: "listItem" to the list of circles, "member" one page back, none to the entry tab. */
export const chatPage = (id: Id, type = '', brandId?: Id) =>
  `/pages/pages_circle/myCircle/chatWindow?chatGroupId=${id}${type && `&type=${type}`}${brandId ? `&brandId=${brandId}` : ''}`

/** Goes back to a page that lies below; where it doesn't, it takes the place of the `over` pages on top. */
export async function returnTo(url: string, over = 1) {
  const pages = currentPages()
  const at = pages.findLastIndex(({ route }) => `/${route}` === url.split('?')[0])
  if (at >= 0) return nav.back(pages.length - 1 - at)
  if (over > 1) await nav.back(Math.min(over, pages.length) - 1)
  await nav.replace(url)
}

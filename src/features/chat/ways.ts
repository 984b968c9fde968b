import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { getStorage } from '@/platform/smallStorage'

export const isPlatformManager = () => Boolean(getStorage('isPlatformManager'))
export const circlesPage = () =>
  `/pages/pages_circle/myCircle/${isPlatformManager() ? 'authorityCircle' : 'ordinaryCircle'}` as const

/** Where one asks to be let in. */
export const circleDoor = (id: Id) => pageUrl('pages_circle/circleManagement/joinClub', { id })

/** `type` says where its back arrow leads: "listItem" to the list of circles, "member" one page back, none to the entry tab. */
export const chatPage = (id: Id, type = '', brandId?: Id) =>
  pageUrl('pages_circle/myCircle/chatWindow', { chatGroupId: id, type, brandId })

import type { GoodsDetail } from '@/api/goods'
import { dealBrandsId, fallbackRefereeId } from '@/common/project'
import { getHost } from '@/common/util'
import { share } from '@/platform/share'
import { userInfo } from '@/store/user'
import { shareQuery } from './goodsFacts'

/** Whom a purchase by a shared link is credited to. */
export const refereeId = () => userInfo.value.id ?? fallbackRefereeId

export interface Shared { title?: string; summary?: string; imageUrl?: string }

/** Sends a link to a page of the app. */
export const sharePage = (page: string, card: Shared) => share({ ...card, href: `${getHost()}${page}&time=${Date.now()}` })

/** Sends a link to the goods that remembers who sent it. */
export function shareNext(goods: Partial<GoodsDetail>) {
  const brand = Number(dealBrandsId(goods.brandsId ?? ''))
  const { grade, master } = userInfo.value.userBrandInfos?.find(({ brandId }) => Number(brandId) === brand) ?? {}
  const query = shareQuery(goods.id!, goods.oneBuyPromotionVO, { refereeId: refereeId(), brandType: grade, brandMaster: master })
  return sharePage(`pages/product/proDetails?${query}`, { title: goods.name, summary: goods.shareRemark, imageUrl: goods.sharePic || goods.thumPic })
}

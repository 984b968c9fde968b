import type { GoodsDetail } from '@/api/goods'
import { dealBrandsId, fallbackRefereeId } from '@/common/project'
import { getHost } from '@/common/util'
import { share } from '@/platform/share'
import { userInfo } from '@/store/user'
import { shareQuery } from './goodsFacts'

/** Sends a link to the goods that remembers who sent it. */
export function shareNext(goods: Partial<GoodsDetail>) {
  const brand = Number(dealBrandsId(goods.brandsId ?? ''))
  const { grade, master } = userInfo.value.userBrandInfos?.find(({ brandId }) => Number(brandId) === brand) ?? {}
  const refereeId = userInfo.value.id ?? fallbackRefereeId
  const href = shareQuery(goods.id!, goods.oneBuyPromotionVO, { refereeId, brandType: grade, brandMaster: master })
  return share({
    href: `${getHost()}pages/product/proDetails?${href}&time=${Date.now()}`,
    title: goods.name, summary: goods.shareRemark, imageUrl: goods.sharePic || goods.thumPic,
  })
}

// Where the goods page leads besides buying.
import { brandHomeContent } from '@/api/brand'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { brandsIdCloud, firstBrand } from '@/common/project'
import { bear } from '@/common/request'
import { nav } from '@/platform/pages'
import { loginModel } from '@/session/login'
import { hasLogin } from '@/session/user'

const HUB = '/pages/stemCells/serviceEntry'

const isChain = (brandsId: Id) => !firstBrand && Number(brandsId) === brandsIdCloud

/** The brand's page, on its goods when the brand has put them first. */
export async function toBrand(brandsId: Id) {
  if (isChain(brandsId)) return nav.relaunch(pageUrl(HUB, { serviceTab: 1 }))
  const home = await brandHomeContent({ brandsId }).catch(bear)
  await nav.push(pageUrl('cleanser/member', { brandsId, vip: home?.data?.storeClassificationFlag === 1 ? 1 : 0 }))
}
/** Outside the first brand's app the store chain's goods have a cart of their own; the others lie in the ordinary one. */
export const toCart = (brandsId: Id) => nav.push(isChain(brandsId) ? '/pages/stemCells/cart' : '/pages/cart/cart')
export const toMessages = () => (hasLogin.value ? nav.push('/pages/systemMessage/index') : loginModel())

const PLACES: Record<number, string | undefined> = {
  1: '/pages/score/index',
  2: '/pages/coupon/couponCenter',
  3: HUB,
  4: pageUrl(HUB, { serviceTab: 2, serviceTabOne: 1 }),
}
const TARGETS: Record<number, ((id: string) => string) | undefined> = {
  1: (brandsId) => pageUrl('cleanser/member', { brandsId }),
  2: (goodsId) => pageUrl('product/proDetails', { goodsId }),
  3: (scoresActivityId) => pageUrl('product/pointsActivityDetailsMany', { scoresActivityId }),
  4: (promotionId) => pageUrl('oneYuanActivties/entry', { promotionId }),
  5: (url) => pageUrl('join/companywebView', { url }),
}

/** The link that the seller set beside the goods: a place of the app, or something with an id or address. */
export function openSellersLink({ skipType, content }: { skipType: unknown; content: string }) {
  if ([0, '0', ''].includes(skipType as string)) {
    const place = PLACES[Number(content)]
    return place && (place.startsWith(HUB) ? nav.relaunch(place) : nav.push(place))
  }
  const target = typeof skipType === 'number' && TARGETS[skipType]
  return target && nav.push(target(content))
}

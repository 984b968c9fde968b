// Where the goods page leads besides buying.
import { brandHomeContent } from '@/api/brand'
import type { GoodsDetail } from '@/api/goods'
import type { Id } from '@/common/endpoint'
import { orlData } from '@/common/project'
import { nav } from '@/platform/pages'
import { loginModel } from '@/store/login'
import { hasLogin } from '@/store/user'

const HUB = '/pages/stemCells/serviceEntry'

/** The brand's page, on its goods when the brand has put them first. */
async function toBrand(brandsId: Id) {
  const { data } = await brandHomeContent({ brandsId })
  await nav.push(`/pages/cleanser/member?brandsId=${brandsId}&vip=${data?.storeClassificationFlag === 1 ? 1 : 0}`)
}

/** 1 cart, 2 and 7 the brand with its goods, 3 my page, 4 messages, 5 the brand, 6 the farm, 8 help. */
export async function goCart(target: 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8, brandsId: Id) {
  const first = orlData.project === 'shopping'
  if (target === 1) return nav.push(first ? '/pages/cart/cart' : '/pages/stemCells/cart')
  if (target === 2 && !first) return nav.relaunch(`${HUB}?serviceTab=1`)
  if (target === 2 || target === 7) return toBrand(brandsId)
  if (target === 3) return first ? nav.switchTab('/pages/tabBar/my') : nav.relaunch(`${HUB}?serviceTab=4`)
  if (target === 5) return nav.push(`/pages/cleanser/member?brandsId=${brandsId}`)
  if (target === 6) return nav.push('/pages/tabBar/land')
  if (!hasLogin.value) return loginModel()
  return nav.push(target === 4 ? '/pages/systemMessage/index' : '/pages/ecologyCircle/helpFeedback/submitFrom')
}

/** The link that the seller set beside the goods. */
export function tolink({ skipType, content }: NonNullable<GoodsDetail['goodsExtend']>) {
  if (Number(skipType) === 0) {
    const page = [, '/pages/score/index', '/pages/coupon/couponCenter', HUB, `${HUB}?serviceTab=2&serviceTabOne=1`][Number(content)]
    return page && (page.startsWith(HUB) ? nav.relaunch(page) : nav.push(page))
  }
  const page = [
    ,
    '/pages/cleanser/member?brandsId=', '/pages/product/proDetails?goodsId=', '/pages/product/pointsActivityDetailsMany?scoresActivityId=',
    '/pages/oneYuanActivties/entry?promotionId=', '/pages/join/companywebView?url=',
  ][skipType]
  return page && nav.push(page + encodeURIComponent(content))
}

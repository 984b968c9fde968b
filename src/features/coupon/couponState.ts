// What coupons say about where they apply, and why they can't be had any more.
import { CLAIM, COVERS, type Coupon, type Discount } from '@/api/coupon'
import { PHASE } from '@/api/goods'
import type { Id } from '@/common/endpoint'
import { sub, plain } from '@/common/money'
import { goodsMoney } from '@/features/goods/cartLines'

/** Nothing while the coupon can still be claimed. */
export function endLines(
  { status, userCouponStatus, userGradeLimitStr }: Pick<Coupon, 'status' | 'userCouponStatus' | 'userGradeLimitStr'>,
  isExpired: boolean,
) {
  return [
    (status === PHASE.over || userCouponStatus === CLAIM.closed) && '优惠券领取已结束',
    status === PHASE.running && userCouponStatus === CLAIM.noneLeft && '优惠券已领完',
    status === PHASE.running && userCouponStatus === CLAIM.notEntitled && '暂无领取权限',
    status === PHASE.running && userCouponStatus === CLAIM.notEntitled && `本优惠券仅限${userGradeLimitStr}领取使用`,
    status === PHASE.running && isExpired && '优惠券超过有效期',
  ].filter((line): line is string => !!line)
}

const off = ({ category, rebate, price }: Discount) => (category ? `${plain(rebate)}折` : `减${plain(price)}`)

export type Covering = Pick<Coupon, 'brandsId' | 'goodsType' | 'goodsIds'>
/** The lines that the coupon covers. Those of an upgrade offer lie together, of whatever brand they are. */
export function coveredLines<L extends { id: Id; brandsId: Id }>(
  { brandsId, goodsType, goodsIds }: Covering,
  lines: readonly L[],
) {
  const listed = (id: Id) => (goodsIds ?? []).some((one) => String(one) === String(id))
  return lines.filter(
    (line) =>
      String(line.brandsId) === String(brandsId) && (!goodsType || listed(line.id) === (goodsType === COVERS.listed)),
  )
}
type ChosenLine = NonNullable<Parameters<typeof goodsMoney>[0]>[number] & {
  id: Id
  brandsId: Id
  isSelect?: number | boolean
}
/** What the chosen goods in the cart cost that the coupon covers, in yuan. */
export const coveredMoney = (coupon: Covering, cart: readonly { shoppingCarVOlist: readonly ChosenLine[] }[]) =>
  goodsMoney(
    coveredLines(
      coupon,
      cart.flatMap(({ shoppingCarVOlist }) => shoppingCarVOlist),
    ).filter(({ isSelect }) => isSelect),
  )

/** How far the chosen goods are from the threshold of a coupon, or of a discount card. */
export function progressText(coupon: Discount, money: number, kind: '券' | '卡' = '券') {
  if (!money) return '快选择商品参加优惠吧~'
  const missing = coupon.usageLimitation ? sub(coupon.conditionPrice, money) : 0
  return missing > 0 ? `还差￥${missing}即可享受${off(coupon)}的优惠` : `已满足用${kind}条件`
}

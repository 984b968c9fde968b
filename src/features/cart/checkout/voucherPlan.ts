// Which coupons or discount cards an order can use, which it uses, and what they take off.
import type { CheckedGroup } from '@/api/cart'
import { COVERS, type OrderConcessionCard, type OrderCoupon } from '@/api/coupon'
import { CHANNEL } from '@/api/goods'
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { money, sub } from '@/common/money'
import { worth, worthTogether } from '@/features/coupon/vouchers'
import { goodsMoney } from '@/features/goods/cartLines'
import { allLines, hasPromotion, type OrderGroup, type OrderLine } from './orderGroups'

export const VOUCHERS = { coupon: '优惠券', card: '优惠卡' }
export type VoucherKind = keyof typeof VOUCHERS
export type Voucher = (OrderCoupon | OrderConcessionCard) & {
  brandsName: string
  /** The lines that it covers. */
  acceptGoods: OrderLine[]
  /** What it takes off by itself, in yuan. */
  discount: number
}

const same = (a: unknown, b: unknown) => String(a) === String(b)
const ruleOf = (voucher: OrderCoupon | OrderConcessionCard) =>
  'couponId' in voucher ? voucher.couponId : voucher.concessionCardId

/** Everything that covers a line of the order, the latest claimed first. */
export function usableVouchers(
  kind: VoucherKind,
  checked: readonly CheckedGroup[],
  order: readonly OrderGroup[],
): Voucher[] {
  /** A brand's may stand with each of its groups. */
  const seen = new Set<Id>()
  return checked.flatMap((group) => {
    const lines = order.flatMap(({ brandsId, shopData }) =>
      shopData.filter((line) => same(line.brandsId ?? brandsId, group.brandsId)),
    )
    const held: (OrderCoupon | OrderConcessionCard)[] =
      (kind === 'coupon' ? group.couponList : group.concessionCardList) ?? []
    return held
      .filter(({ id }) => !seen.has(id) && seen.add(id))
      .map((voucher): Voucher => {
        const { goodsType, goodsIds = [] } = voucher
        const acceptGoods =
          goodsType === COVERS.listed || goodsType === COVERS.others
            ? lines.filter(({ id }) => goodsIds.includes(id) === (goodsType === COVERS.listed))
            : lines
        return {
          ...voucher,
          // An upgrade offer's group goes by the offer's name, though a coupon is its brand's.
          brandsName: acceptGoods[0]?.brandsName || group.brandsName,
          acceptGoods,
          discount: worth(voucher, goodsMoney(acceptGoods)),
        }
      })
      .filter(({ acceptGoods }) => acceptGoods.length)
      .sort((a, b) => timeStamp(b.getTime) - timeStamp(a.getTime))
  })
}

/** The server's best choice for each brand. */
export function bestPlan(kind: VoucherKind, checked: readonly CheckedGroup[], usable: readonly Voucher[]) {
  const found = checked.map((group) => {
    const best = kind === 'coupon' ? group.maxDiscountCoupon : group.maxDiscountConcessionCard
    return best && usable.find((voucher) => same(ruleOf(voucher), best.id))
  })
  return [...new Set(found)].filter((voucher) => !!voucher)
}

/** What the chosen ones take off an order of `total` yuan. */
export const discountOf = (chosen: readonly Voucher[], total: string | number = 0) =>
  worthTogether(
    chosen.map(({ discount }) => discount),
    total,
  )

/** A tap chooses or drops; a brand has one at most. */
export const toggledVoucher = (chosen: readonly Voucher[], tapped: Voucher) => {
  const others = chosen.filter(({ brandsId }) => !same(brandsId, tapped.brandsId))
  return chosen.some(({ id }) => same(id, tapped.id)) ? others : [...others, tapped]
}

/** Whether the choice takes off as much as the best plan, brand for brand. */
export const isMaxDiscount = (chosen: readonly Voucher[], best: readonly Voucher[]) =>
  chosen.length > 0 &&
  chosen.length === best.length &&
  chosen.every((voucher) =>
    best.some(
      (other) =>
        same(other.id, voucher.id) || (same(other.brandsId, voucher.brandsId) && other.discount === voucher.discount),
    ),
  )

/** What the buyer has chosen, by the vouchers' ids. What he hasn't chosen the app chooses. */
export interface VoucherChoice {
  coupon?: readonly Id[]
  card?: readonly Id[]
  /** The kind that he has confirmed last: an order uses only one. */
  kind?: VoucherKind
}

const WITH_VOUCHERS: number[] = [CHANNEL.mall, CHANNEL.store]
/** Goods in a promotion or for points have prices of their own. */
export function takesVouchers(groups: readonly OrderGroup[]) {
  const [first] = groups
  return (
    !!first &&
    WITH_VOUCHERS.includes(Number(first.shopData[0]?.saleChannel)) &&
    !first.setMealId &&
    !hasPromotion(allLines(groups))
  )
}

interface Chargeable {
  brandOrderList: readonly OrderGroup[]
  /** What the server offers, by brand. */
  orderCouponData: readonly CheckedGroup[]
  vouchers: VoucherChoice
}
/** Which vouchers an order uses, and what it costs with them. */
export function charge({ brandOrderList: groups, orderCouponData: offered, vouchers: choice }: Chargeable) {
  const total = groups[0]?.all_subtotalPrice ?? '0.00'
  const mayUse = takesVouchers(groups)
  function plan(kind: VoucherKind) {
    const usable = mayUse ? usableVouchers(kind, offered, groups) : []
    const best = bestPlan(kind, offered, usable)
    const found = choice[kind]?.flatMap((id) => usable.find((voucher) => same(voucher.id, id)) ?? [])
    /** One that he had chosen can't be used any more: the app chooses anew. */
    const isLost = mayUse && offered.length > 0 && !!found && found.length < choice[kind]!.length
    const used = found && !isLost ? found : best
    return { usable, best, isLost, used, discount: discountOf(used, total) }
  }
  const [coupon, card] = [plan('coupon'), plan('card')]
  const kind = choice.kind ?? (coupon.discount > card.discount ? 'coupon' : 'card')
  if (coupon.discount && card.discount) Object.assign(kind === 'coupon' ? card : coupon, { used: [], discount: 0 })
  return { coupon, card, payable: money(sub(total, discountOf([...coupon.used, ...card.used], total))) }
}

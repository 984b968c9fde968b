// Carts: the user's own, a customer's in an agent's hands, a store's. Each is a list under a key of its own.
import {
  CART,
  type CartChange,
  type CartLine as CartRecord,
  type CheckedGroup,
  type CheckLine,
  type CustomerCartLine,
} from '@/api/cart'
import { brand } from '../brands/brands'
import { best, covers, usable, worth, type Held } from '../coupon/rules'
import { allVoucherRules } from '../coupon/vouchers'
import { allOffers } from '../foundationCard/cards'
import { skuByCode } from '../goods/goods'
import { cartLine } from '../goods/present'
import { available } from '../goods/prices'
import { upgradeFlag, upgradeOffers } from '../goods/upgrades'
import { refuse } from '../refusal'
import { timeText, yuan } from '../units'
import type { World } from '../world'
import type { CartLine } from './carts'
import { wantedFrom } from './wanted'

/**
 * Each line must hold a SKU code that `skuByCode` still finds, since the result is taken apart
 * unchecked. Without a brand, or with 0, the whole cart is listed; otherwise both ids are compared
 * as numbers, so '10001' matches 10001.
 */
export function cartRecords(world: World, cart: CartLine[], brandId?: string | number): CartRecord[] {
  return cart
    .map((line) => {
      const { good, sku } = skuByCode(world, line.skuCode)!
      return cartLine(world, { good, sku, count: line.amount, lettering: line.lettering }, line)
    })
    .filter(({ brandsId }) => !brandId || Number(brandsId) === Number(brandId))
}

const REMOVING: readonly number[] = [CART.drop, CART.remove, CART.clear]

/**
 * Works on the live array line by line, so a later line sees what an earlier one did: adding 2 and
 * then 3 of one SKU in a single call leaves 5.
 */
export function changeCart(
  world: World,
  cart: CartLine[],
  { addType, shoppingCarList }: Pick<CartChange, 'shoppingCarList'> & { addType: number },
) {
  const removes = REMOVING.includes(addType)
  for (const line of shoppingCarList) {
    // `wantedFrom` refuses amounts below 1, so a removal gets 1 in place of whatever was sent; the
    // number isn't used after that.
    const [wanted] = wantedFrom(world, [removes ? { ...line, amount: 1 } : line])
    if (!wanted) refuse('商品不存在')
    const { good, sku } = wanted
    const same = cart.find(({ skuCode }) => skuCode === sku.code)
    const remove = (gone: CartLine | undefined) => {
      if (gone) cart.splice(cart.indexOf(gone), 1)
    }
    if (removes) {
      remove(same)
      continue
    }
    if (addType === CART.set && !same) refuse('购物车里没有该商品')
    // The line being swapped out, or undefined when its SKU isn't in the cart; the new SKU is then
    // simply put in.
    const replaced =
      addType === CART.replace ? cart.find(({ skuCode }) => skuCode === String(line.removeSkuCode)) : undefined
    // With A×2 and B×3 in the cart, replacing A by 2 of B gives B×5. Replacing a SKU by itself
    // doesn't join, so the sent amount stands as it is.
    const joins = addType === CART.add || addType === CART.takeOver || (replaced && replaced !== same)
    const amount = Number(line.amount) + (joins && same ? same.amount : 0)
    // A missing amount passes `wantedFrom` as 1 but is NaN here. Written as a negated comparison,
    // the test catches NaN too.
    if (!(amount >= 1) || !Number.isInteger(amount)) refuse('请输入正确的数量')
    const left = available(good, sku)
    // The joined total is what counts: 3 in the cart plus 2 more is refused when 4 are left.
    // Setting an amount skips this, so a line can be lowered even while it is still above the
    // stock.
    if (addType !== CART.set && amount > left) refuse(left ? `库存不足，仅剩${left}件` : '商品已抢光')

    // Engraving and `addedAt` carry over from the SKU's present line. An empty engraving that was
    // sent does replace the old one, because only null and undefined fall through.
    const entry: CartLine = {
      goodId: good.id,
      skuCode: sku.code,
      amount,
      isSelect: line.isSelect ?? 1,
      lettering: line.letteringMsg ?? same?.lettering ?? '',
      refereeId: String(line.refereeId ?? ''),
      addedAt: same?.addedAt ?? world.now(),
    }
    // A changed line keeps its position, a swapped one takes over the position of the old SKU, and
    // a new one goes on top.
    const place = same ?? replaced
    if (place) cart.splice(cart.indexOf(place), 1, entry)
    else cart.unshift(entry)
    // Needed only when both SKUs had lines. If `replaced` was the place, it is already out of the
    // array, and `indexOf` would give -1, making `splice` delete the last line of the cart.
    if (place !== replaced) remove(replaced)
  }
}

const discount = ({ voucher, rule }: Held) => ({
  id: voucher.id,
  brandsId: rule.brandId,
  goodsType: rule.goodsType,
  goodsIds: rule.goodsIds,
  getTime: timeText(voucher.gotAt),
  category: rule.category,
  price: yuan(rule.price),
  rebate: rule.rebate,
  maxDiscount: yuan(rule.maxDiscount),
  usageLimitation: rule.from ? 1 : 0,
  conditionPrice: yuan(rule.from),
})

/** Lines as they stand now, by brand or upgrade offer, with what could be taken off. */
export function checkedGroups(world: World, sent: CheckLine[]): CheckedGroup<CustomerCartLine>[] {
  const { visitor } = world
  // Sent one at a time so that each result stays paired with its own line; unknown goods give an
  // empty list and drop out together with theirs.
  const lines = sent.flatMap((line) => wantedFrom(world, [line]).map((wanted) => ({ line, wanted })))
  const list: { offerId: number | null; brandId: number; lines: typeof lines }[] = []
  for (const entry of lines) {
    const { brandId, upgradeConfigId: offerId } = entry.wanted.good
    // Goods in an upgrade offer gather by offer, the others by brand, so one brand can have a
    // plain group and an offer group side by side.
    const group = list.find((one) => (offerId ? one.offerId === offerId : !one.offerId && one.brandId === brandId))
    if (group) group.lines.push(entry)
    else list.push({ offerId, brandId, lines: [entry] })
  }
  return list.map(({ offerId, brandId, lines: own }, i) => {
    // The ticked lines of the brand from all groups, not just this one, since a coupon is weighed
    // against everything chosen of its brand.
    const chosen = lines
      .filter(({ line, wanted }) => Number(line.isSelect) && wanted.good.brandId === brandId)
      .map(({ wanted }) => wanted)
    // A brand's coupons stand with its first group.
    const first = list.findIndex((one) => one.brandId === brandId) === i
    // Later groups of the brand get an empty list, so the same coupon isn't offered twice. Those
    // that would take nothing off the chosen lines are left out.
    const mine = first ? usable(world, visitor).filter(({ rule }) => worth(visitor, rule, chosen) > 0) : []
    const [coupons, cards] = (['coupon', 'card'] as const).map((kind) =>
      mine.filter(({ rule }) => rule.kind === kind),
    ) as [Held[], Held[]]
    const [bestCoupon, bestCard] = [best(visitor, coupons, chosen), best(visitor, cards, chosen)]
    const offer = upgradeOffers.find(({ id }) => id === offerId)
    return {
      brandsId: brandId,
      brandsName: offer?.name ?? brand(brandId).name,
      shoppingCarVOlist: own.map(({ line, wanted }) => ({
        ...cartLine(world, wanted, {
          amount: wanted.count,
          isSelect: Number(line.isSelect),
          refereeId: String(line.refereeId ?? ''),
          addedAt: world.now(),
        }),
        foundationCards: allOffers(world).some(({ goodId }) => goodId === wanted.good.id) ? 1 : 0,
      })),
      haveCoupon: allVoucherRules(world).some(
        (rule) => rule.kind === 'coupon' && own.some(({ wanted }) => covers(rule, wanted.good)),
      ),
      maxDiscountCoupon: bestCoupon ? { id: bestCoupon.rule.id } : null,
      couponList: coupons.map((one) => ({ ...discount(one), couponId: one.rule.id })),
      concessionCardList: cards.map((one) => ({ ...discount(one), concessionCardId: one.rule.id })),
      maxDiscountConcessionCard: bestCard ? { id: bestCard.rule.id } : null,
      ...(offer && {
        upgradeConfigId: offer.id,
        goodsFullReduction: yuan(offer.from),
        type: offer.type,
        targetUser: offer.targetUser,
        upgradeFlag: upgradeFlag(visitor),
      }),
      ...(i === 0 && {
        brandsRefereeList: list.map((one) => ({ brandsId: one.brandId, refereeId: visitor?.refereeId ?? '' })),
      }),
    }
  })
}

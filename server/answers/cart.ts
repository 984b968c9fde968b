/*
 * Answers the calls on the user's stored cart and the checks on lines that a page sends along.
 * Stored lines sit in world.cart, and ofCart joins good and SKU to them when they are read. The
 * checks leave that list alone: wantedFrom turns sent lines into wanted goods, and groups gathers
 * these and adds the vouchers. hindrances supplies the tips per SKU by which the last checks
 * answer or filter.
 */
import * as api from '@/api/cart'
import { answer, refuse } from '../answer'
import { hindrances } from '../shop/orders'
import { available, type Wanted } from '../shop/prices'
import { cartLine } from '../shop/present'
import { upgradeFlag, upgradeOffers } from '../shop/upgrades'
import { best, covers, usable, worth, type Held } from '../shop/vouchers'
import { linesOf, wantedFrom } from '../shop/wanted'
import { brand } from '../world/brands'
import { timeText, yuan } from '../world/units'
import type { CartLine, World } from '../world/world'

const ofCart = (world: World, line: CartLine): Wanted => {
  const { good, sku } = world.sku(line.skuCode)!
  return { good, sku, count: line.amount, lettering: line.lettering }
}
const cartRecords = (world: World) => world.cart.map(line => cartLine(world, ofCart(world, line), line))

// A missing, empty or 0 brandId keeps the whole cart.
answer(api.getCardList, (query, world) => cartRecords(world).filter(({ brandsId }) => !query.brandId || Number(brandsId) === Number(query.brandId)))

// addType picks the change: 3 and 4 remove the SKU's line, 2 sets the amount of a line that must
// exist, 1 and 5 add to what is there, 6 swaps removeSkuCode for another SKU. Lines are applied in
// turn to one array, so a second line for a SKU meets the result of the first.
answer(api.addToCart, ({ addType, shoppingCarList }, world) => {
  const cart = world.cart
  for (const line of shoppingCarList) {
    const [wanted] = wantedFrom(world, [line])
    if (!wanted) refuse('商品不存在')
    const { good, sku } = wanted
    const at = cart.findIndex(({ skuCode }) => skuCode === sku.code)
    if (addType === 3 || addType === 4) {
      if (at >= 0) cart.splice(at, 1)
      continue
    }
    // In a swap, old is the line given up and at the line that already holds the new SKU.
    // Otherwise both are equal, which keeps the removal at the end from running.
    const old = addType === 6 ? cart.findIndex(({ skuCode }) => skuCode === String(line.removeSkuCode)) : at
    const before = cart[at]
    // With 3 in the cart and 2 sent, types 1 and 5 give 5, type 2 gives 2. A swap adds only if the
    // new SKU has another line; swapping a SKU for itself sets the amount sent.
    const amount = Number(line.amount) + ((addType === 1 || addType === 5 || (addType === 6 && old !== at)) && before ? before.amount : 0)
    // The negated test also catches NaN from an unreadable amount.
    if (!(amount >= 1) || !Number.isInteger(amount)) refuse('请输入正确的数量')
    // The sum is held against the stock, not just the amount sent. Type 2 skips this, so a line
    // above the stock can still be lowered.
    if (addType !== 2 && amount > available(good, sku)) refuse(available(good, sku) ? `库存不足，仅剩${available(good, sku)}件` : '商品已抢光')
    const entry: CartLine = {
      goodId: good.id, skuCode: sku.code, amount, isSelect: line.isSelect ?? 1, lettering: line.letteringMsg ?? before?.lettering ?? '',
      refereeId: String(line.refereeId ?? ''), addedAt: before?.addedAt ?? world.now(),
    }
    if (before) cart[at] = entry
    else if (old >= 0) cart[old] = entry
    else if (addType === 2) refuse('购物车里没有该商品')
    else cart.unshift(entry)
    // This follows the write to cart[at], because removing old first could shift at by one.
    if (before && old >= 0 && old !== at) cart.splice(old, 1)
  }
  // A guest's cart that was taken over is answered as it stands now.
  return addType === 5 ? cartRecords(world) as {} : {}
})

answer(api.editShoppingCar, ({ ids }, world) => {
  const gone = ids.split(',')
  // The ids are those of goods, so one id removes the lines of all SKUs of that good.
  world.carts[world.user.id] = world.cart.filter(({ goodId }) => !gone.includes(String(goodId)))
})

const discount = ({ voucher, rule }: Held) => ({
  id: voucher.id, brandsId: rule.brandId, goodsType: rule.goodsType, goodsIds: rule.goodsIds, getTime: timeText(voucher.gotAt),
  category: rule.category, price: yuan(rule.price), rebate: rule.rebate, maxDiscount: yuan(rule.maxDiscount),
  usageLimitation: rule.from ? 1 : 0, conditionPrice: yuan(rule.from),
})

/** Lines as they stand now, by brand or upgrade offer, with what could be taken off. */
function groups(world: World, sent: api.CheckLine[]): api.CheckedGroup[] {
  // Lines go to wantedFrom one at a time so that each result stays paired with its line; a line
  // that yields nothing drops out.
  const lines = sent.flatMap(line => wantedFrom(world, [line]).map(wanted => ({ line, wanted })))
  const list: { offerId: number | null; brandId: number; lines: typeof lines }[] = []
  for (const entry of lines) {
    const { brandId, upgradeConfigId: offerId } = entry.wanted.good
    // The offer outranks the brand: goods under one offer share a group even across brands, and
    // goods without an offer never join it.
    const group = list.find(one => (offerId ? one.offerId === offerId : !one.offerId && one.brandId === brandId))
    if (group) group.lines.push(entry)
    else list.push({ offerId, brandId, lines: [entry] })
  }
  const seen = new Set<number>()
  return list.map(({ offerId, brandId, lines: own }, i) => {
    // Taken from the whole request, not from this group: if a brand has one selected line under an
    // offer and one without, its vouchers are weighed against both.
    const chosen = lines.filter(({ line, wanted }) => Number(line.isSelect) && wanted.good.brandId === brandId).map(({ wanted }) => wanted)
    // A brand's coupons stand with its first group.
    const mine = seen.has(brandId) ? [] : usable(world, world.visitor).filter(({ rule }) => worth(world.visitor, rule, chosen) > 0)
    seen.add(brandId)
    const [coupons, cards] = (['coupon', 'card'] as const).map(kind => mine.filter(({ rule }) => rule.kind === kind)) as [Held[], Held[]]
    const [bestCoupon, bestCard] = [best(world.visitor, coupons, chosen), best(world.visitor, cards, chosen)]
    const offer = upgradeOffers.find(({ id }) => id === offerId)
    return {
      brandsId: brandId, brandsName: brand(brandId).name,
      shoppingCarVOlist: own.map(({ line, wanted }) => cartLine(world, wanted, {
        amount: wanted.count, isSelect: Number(line.isSelect), refereeId: String(line.refereeId ?? ''), addedAt: world.now(),
      })),
      haveCoupon: world.voucherRules.some(rule => rule.kind === 'coupon' && own.some(({ wanted }) => covers(rule, wanted.good))),
      maxDiscountCoupon: bestCoupon ? { id: bestCoupon.rule.id } : null,
      couponList: coupons.map(one => ({ ...discount(one), couponId: one.rule.id })),
      concessionCardList: cards.map(one => ({ ...discount(one), concessionCardId: one.rule.id })),
      maxDiscountConcessionCard: bestCard ? { id: bestCard.rule.id } : null,
      ...(offer && {
        upgradeConfigId: offer.id, goodsFullReduction: yuan(offer.from), type: offer.type, targetUser: offer.targetUser, upgradeFlag: upgradeFlag(world.visitor),
      }),
      ...(i === 0 && { brandsRefereeList: list.map(one => ({ brandsId: one.brandId, refereeId: world.visitor?.refereeId ?? '' })) }),
    }
  })
}

/** The list itself, or wrapped as older pages send it. */
const checked = (lines: unknown) => (Array.isArray(lines) ? lines : linesOf((lines as { data?: string })?.data ?? '[]')) as api.CheckLine[]

answer(api.getShoppingCartStr, (lines, world) => {
  const list = checked(lines)
  return list.length ? groups(world, list) : refuse('', 2, 200, true)
})

answer(api.payCompanyCheck, (lines, world) => {
  const byCompany = new Map<number, api.CheckLine[]>()
  for (const line of checked(lines)) {
    const { payCompany } = brand(world.good(line.id).brandId)
    byCompany.set(payCompany, [...(byCompany.get(payCompany) ?? []), line])
  }
  return [...byCompany.values()].map(own => ({ shoppingCarVOlist: groups(world, own).flatMap(group => group.shoppingCarVOlist) }))
})

const asked = (world: World, { skuCodes, counts }: { skuCodes: string; counts: string }) => {
  // Codes and counts pair by position: A,B with 2,5 asks for two of A and five of B. An empty
  // skuCodes splits into one empty string, which the filter removes.
  const amounts = counts.split(',')
  return wantedFrom(world, skuCodes.split(',').filter(Boolean).map((skuCode, i) => ({ skuCode, count: amounts[i] })))
}
answer(api.shoppingCarCheck, (input, world) => {
  if (input.skuCodes !== undefined) return hindrances(world, world.user, asked(world, input))
  const lines = linesOf((input as { data?: string }).data ?? '[]')
  const refused = new Set(hindrances(world, world.user, wantedFrom(world, lines)).map(({ skuCode }) => skuCode))
  return groups(world, (lines as api.CheckLine[]).filter(({ skuCode }) => refused.has(String(skuCode)))) as never
})
// This depends on the wording of the tips: only records with a tip containing 限购 are kept.
answer(api.buyCount, (input, world) => hindrances(world, world.user, asked(world, input)).filter(({ tipList }) => tipList.some(tip => tip.includes('限购'))))
answer(api.purchaseCheck, () => true)

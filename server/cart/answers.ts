/*
 * Answers the cart pages: reading and changing a cart, checking chosen lines, splitting them by
 * paying company and reporting what hinders a purchase. Requests come in several shapes, which
 * `checked` and `asked` first turn into lines. The checks act on the world they are given, so
 * buying for a customer runs the same code on the world from `viewFor`.
 */
import * as api from '@/api/cart'
import { CART } from '@/api/cart'
import * as proxy from '@/api/proxyOrder'
import { answer, refuse } from '../answer'
import { brand } from '../brands/brands'
import { fromText } from '../fromText'
import { goodById } from '../goods/goods'
import { alreadyBought } from '../goods/prices'
import { hindrances } from '../order/steps'
import { timeText } from '../units'
import { viewFor } from '../valet/rights'
import type { World } from '../world'
import { cartRecords, changeCart, checkedGroups } from './cart'
import { ownCart } from './carts'
import { wantedFrom } from './wanted'

answer(api.getCartLines, ({ brandId }, world) => cartRecords(world, ownCart(world), brandId))
answer(api.addToCart, (change, world) => {
  changeCart(world, ownCart(world), change)
  // A guest's cart that was taken over is answered as it stands now.
  return ((change.addType as number) === CART.takeOver ? cartRecords(world, ownCart(world)) : {}) as api.CartReply
})

/** The list itself, or wrapped as older pages send it. */
const checked = (lines: unknown) =>
  Array.isArray(lines)
    ? (lines as api.CheckLine[])
    : fromText<api.CheckLine[]>((lines as { data?: string })?.data ?? '[]')
/**
 * An empty choice is refused here and never reaches `checkedGroups`.
 */
const check = (world: World, lines: unknown) =>
  checked(lines).length ? checkedGroups(world, checked(lines)) : refuse('', 2, 200, true)

answer(api.getShoppingCartStr, (lines, world) => check(world, lines))
answer(proxy.goodsProxyShoppingCar, ({ customerId, lines }, world) => check(viewFor(world, customerId), lines))

/**
 * Companies appear in the order of their first line, since a Map keeps insertion order: lines of
 * companies 1, 2, 1 give two groups, the first with two lines.
 */
function byCompany(world: World, lines: unknown) {
  const companies = new Map<number, api.CheckLine[]>()
  for (const line of checked(lines)) {
    const { brandId, storeId } = goodById(world, line.id)
    // One store good among the lines is enough to refuse the request, whatever the others are.
    if (storeId) refuse('门店商品由门店收款')
    const { payCompany } = brand(brandId)
    companies.set(payCompany, [...(companies.get(payCompany) ?? []), line])
  }
  return [...companies.values()].map((own) => ({
    shoppingCarVOlist: checkedGroups(world, own)
      .flatMap((group) => group.shoppingCarVOlist)
      .map((line) => ({ ...line, openStatus3: line.presellOn ? '预售' : '' })),
  }))
}
answer(api.payCompanyCheck, (lines, world) => byCompany(world, lines))
answer(api.proxyPayCompanyCheck, ({ subUserId, lines }, world) => byCompany(viewFor(world, subUserId), lines))

/**
 * Pairs codes and counts by position: "a,b" with "2,1" asks for two of a and one of b. Splitting
 * an empty text gives one empty code, which the filter drops.
 */
const asked = (world: World, { skuCodes, counts }: { skuCodes: string; counts: string }) => {
  const amounts = counts.split(',')
  return wantedFrom(
    world,
    skuCodes
      .split(',')
      .filter(Boolean)
      .map((skuCode, i) => ({ skuCode, count: amounts[i] })),
  )
}
/** Who may buy, and how many, is checked for the buyer: the check of stocks doesn't say who that is. */
const hindered = (world: World, input: { skuCodes: string; counts: string }, forBuyer: boolean) =>
  hindrances(world, world.user, asked(world, input)).flatMap(({ skuCode, tipList }) => {
    // Tips are sorted by their wording, so the texts from `hindrances` must keep these words. A
    // SKU with both kinds of tip appears in both answers, with different tips in each.
    const tips = tipList.filter((tip) => /限购|购买条件/.test(tip) === forBuyer)
    return tips.length ? [{ skuCode, tipList: tips }] : []
  })
// The older carts ask at the same address, with whole lines.
answer(api.shoppingCarCheck, (input, world) => {
  // Even an empty `skuCodes` picks the newer form; only a missing one falls through to whole
  // lines.
  if (input.skuCodes !== undefined) return hindered(world, input, false)
  const lines = fromText<api.CheckLine[]>((input as { data?: string }).data ?? '[]')
  const refused = new Set(hindrances(world, world.user, wantedFrom(world, lines)).map(({ skuCode }) => skuCode))
  // Hindrances name SKUs, but this form returns lines. Each line is therefore resolved again by
  // itself, and one refused SKU is enough to include it.
  return checkedGroups(
    world,
    lines.filter((line) => wantedFrom(world, [line]).some(({ sku }) => refused.has(sku.code))),
  ) as never
})
// `hindered` reads `world.user`, so the customer's view must be passed in for the limits to be
// theirs.
answer(api.buyCount, (input, world) => hindered(viewFor(world, input.userId), input, true))
answer(api.purchaseCheck, ({ goodsId }, world) => {
  const good = goodById(world, goodsId)
  const { type, rules } = good.limit
  return [
    {
      purchaseLimitType: type,
      purchaseLimitRules: rules,
      alreadyBuyGoodsNum: alreadyBought(world, world.visitor, good),
      saleTime: good.saleTime ? timeText(good.saleTime) : null,
    },
  ]
})

import { payCompanyCheck, proxyPayCompanyCheck, type PayCompanyGroup } from '@/api/cart'
import type { Id } from '@/common/endpoint'
import type { BrandLine } from '@/features/cart/cartRules'
import { linesToCheck } from '@/features/goods/cartLines'
import { specialProducts } from '@/session/common'
import { rebrandId } from '@/session/user'

/** Goods that are ordered by themselves or not at all, when they stand among others. */
async function specialAmong(lines: readonly BrandLine[]) {
  const { switch2, list2 } = await specialProducts()
  const special = switch2 ? lines.filter(({ id }) => list2.includes(String(id))) : []
  return special.length < lines.length ? special : []
}

export interface Company extends PayCompanyGroup {
  shoppingCarVOlist: BrandLine[]
}
/** The lines by the company that is paid for them. */
async function checkPaymentOriginOfGoods(lines: readonly BrandLine[], subUserId?: Id): Promise<Company[]> {
  const checked = linesToCheck(lines, { isSelect: 1, comboRefereeId: rebrandId.value })
  const { data } = await (subUserId ? proxyPayCompanyCheck({ subUserId, lines: checked }) : payCompanyCheck(checked))
  return (data ?? []).map((group) => ({
    ...group,
    shoppingCarVOlist: lines.filter((line) =>
      group.shoppingCarVOlist.some(({ id, skuCode }) => (skuCode ? skuCode === line.skuCode : id === line.id)),
    ),
  }))
}

/** What keeps lines from being one order, the user's or a customer's. */
export async function hindrances(lines: readonly BrandLine[], subUserId?: Id) {
  const [special, companies] = await Promise.all([specialAmong(lines), checkPaymentOriginOfGoods(lines, subUserId)])
  return { special, companies }
}

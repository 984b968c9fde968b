/*
 * Words the tip of an upgrade offer from its ticked lines: the amount to reach or still missing,
 * then the gain.
 */
import { IN_BRAND, TO_AGENT, UPGRADE } from '@/api/goods'
import { round, sub } from '@/common/money'
import { goodsMoney } from '@/features/goods/cartLines'
import type { CartGroup } from './cartRules'

/** What is still missing for an upgrade offer, and what it brings. Every second part stands out. */
export function upgradeZoneTips({
  goodsFullReduction,
  shoppingCarVOlist,
  type,
  targetUser,
  upgradeFlag,
}: CartGroup): string[] {
  const ticked = shoppingCarVOlist.filter(({ radio }) => radio)
  // `Number` turns '1000.00' into 1000, which is how the tip shows it.
  const reach = Number(goodsFullReduction)
  const missing = sub(reach, goodsMoney(ticked))
  // Without a tick the full amount is named, even if unticked lines lie there. Reaching it exactly
  // leaves 0 missing and takes the last case.
  const way = !ticked.length
    ? ['以下商品满', String(reach), '元']
    : missing > 0
      ? ['再凑', String(round(missing)), '的商品']
      : ['勾选商品已达', String(reach), '']
  const together = `${way[2]}一起结算，即可`
  if (type === TO_AGENT)
    return [way[0]!, way[1]!, `${together}升级至`, targetUser === IN_BRAND ? '赤岩预备总代' : '全平台预备总代']
  return [way[0]!, way[1]!, together, upgradeFlag === UPGRADE.mayRenew ? '续期全平台VIP' : '升级至全平台VIP']
}

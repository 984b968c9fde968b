// What an upgrade offer says: how the user stands to it, what reaching its amount brings, and how much is in the cart.
import { IN_BRAND, TO_AGENT, UPGRADE, type AgentUpgradeConfig } from '@/api/goods'
import type { Id } from '@/common/endpoint'
import { orDash, round, sub, type Amount } from '@/common/money'
import { goodsMoney } from '@/features/goods/cartLines'
import type { CartGroup } from './cartRules'

type Offer = Partial<Pick<AgentUpgradeConfig, 'upgradeFlag' | 'type' | 'targetUser'>>

export function upgradeState({ upgradeFlag, type }: Offer) {
  if (upgradeFlag === UPGRADE.may) return '您当前满足升级条件'
  if (upgradeFlag === UPGRADE.mayRenew) return '您当前满足续期条件'
  if (upgradeFlag === UPGRADE.needless) return '您当前无需购买升级'
  return upgradeFlag === UPGRADE.unknown && type === 0 ? '登录查看是否需要升级/续期' : '登录查看是否需要升级'
}

/** The second part stands out. */
export function upgradeGain({ type, targetUser, upgradeFlag }: Offer): [string, string] {
  if (type === TO_AGENT) return ['升级至', targetUser === IN_BRAND ? '赤岩预备总代' : '全平台预备总代']
  return ['', upgradeFlag === UPGRADE.mayRenew ? '续期全平台VIP' : '升级至全平台VIP']
}

/** What is still missing in the cart, and what it brings. Every second part stands out. */
export function upgradeZoneTips({ goodsFullReduction, shoppingCarVOlist, ...offer }: CartGroup): string[] {
  const ticked = shoppingCarVOlist.filter(({ radio }) => radio)
  const reach = Number(goodsFullReduction)
  const missing = sub(reach, goodsMoney(ticked))
  const [verb, gain] = upgradeGain(offer)
  const [before, amount, after] = !ticked.length
    ? ['以下商品满', reach, '元']
    : missing > 0
      ? ['再凑', round(missing), '的商品']
      : ['勾选商品已达', reach, '']
  return [before, String(amount), `${after}一起结算，即可${verb}`, gain]
}

interface Group {
  upgradeConfigId?: Id
  shoppingCarVOlist: readonly { price?: Amount; amount?: Amount }[]
}
export function countZoneMoney(
  cart: readonly Group[],
  { id, goodsFullReduction }: { id: Id; goodsFullReduction: Amount },
) {
  const totalMoney = goodsMoney(
    cart.find(({ upgradeConfigId }) => upgradeConfigId && String(upgradeConfigId) === String(id))?.shoppingCarVOlist,
  )
  const missing = sub(goodsFullReduction, totalMoney)
  return { totalMoney, displayAmount: missing > 0 ? `再凑￥${missing}` : `已达￥${orDash(goodsFullReduction)}` }
}

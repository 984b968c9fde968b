// How much of an upgrade offer lies in the cart already.
import type { Id } from '@/common/endpoint'
import { orDash, sub, type Amount } from '@/common/money'
import { goodsMoney } from '@/features/goods/cartLines'

interface Group {
  upgradeConfigId?: Id
  shoppingCarVOlist: readonly { price?: Amount; amount?: Amount }[]
}

export function countZoneMoney(
  cart: readonly Group[],
  { id, goodsFullReduction }: { id: Id; goodsFullReduction: Amount },
) {
  // Ids are compared as strings, so 7 finds '7'. All lines of the group count here, ticked or not.
  const totalMoney = goodsMoney(
    cart.find(({ upgradeConfigId }) => upgradeConfigId && String(upgradeConfigId) === String(id))?.shoppingCarVOlist,
  )
  // With 1000 to reach, 599.9 leaves 400.1 to add; exactly 1000 leaves 0 and counts as reached.
  const missing = sub(goodsFullReduction, totalMoney)
  return { totalMoney, displayAmount: missing > 0 ? `再凑￥${missing}` : `已达￥${orDash(goodsFullReduction)}` }
}

// What the confirmation can do with the lines of its order, which is prepared anew each time.
import { msg, whileLoading } from '@/common/msg'
import { preventRepeat } from '@/common/util'
import { allowedSets } from '@/features/cart/cartAmounts'
import { changeLine } from '@/features/cart/cartEdits'
import type { WantedLine } from '@/features/cart/cartRules'
import { isSameLine, useLineEdits, type Dialog } from '@/features/cart/useLineEdits'
import { bounded } from '@/features/goods/purchase'
import { linePoints } from './orderDraft'
import { allLines, mealPart, type OrderGroup } from './orderGroups'
import type { useOrder } from './useOrder'

export type OrderLines = ReturnType<typeof useOrderLines>

/**
 * `fromCart`: what is changed is written to the cart too; what is bought at once lies in none. `points`: those that the
 * buyer has, NaN while that isn't known.
 */
export function useOrderLines(
  confirm: Dialog,
  { order, renew }: ReturnType<typeof useOrder>,
  fromCart: boolean,
  points: () => number,
) {
  async function save(line: WantedLine, change: Partial<WantedLine>) {
    const paid = { each: linePoints({ ...line, amount: 1 }), owned: points() }
    const { quantity, tip } = bounded(change.amount ?? 0, { stock: Infinity, points: paid })
    const wanted = tip ? { ...change, amount: Math.max(1, quantity) } : change
    if (!tip || wanted.amount !== line.amount)
      await whileLoading(async () => {
        if (fromCart) await changeLine(line, wanted, order.value.owner)
        await renew({
          lines: allLines(order.value.brandOrderList).map((one) =>
            isSameLine(one, line) ? { ...one, ...wanted } : one,
          ),
        })
      })
    if (tip) msg.toast(tip)
  }

  const setCount = (group: OrderGroup, count: number) =>
    renew({
      lines: group.shopData.map((line) => ({ ...line, amount: count * (mealPart(line)?.goodsNum || 1) })),
    })

  /** Sets of a meal: stock and limits are looked at before, and again as the server then names them. */
  const changeSets = preventRepeat(async (group: OrderGroup, step: number) => {
    const count = group.comboCount ?? 1
    if (count + step < 1) return msg.toast('不能再减少了哦')
    const who = order.value.owner.subUserId ? '客户' : '您'
    const allowed = allowedSets(group.shopData[0]!.setMealInfoVO ?? {}, count, count + step, who)
    let { tip } = allowed
    if (allowed.count !== count)
      await whileLoading(async () => {
        await setCount(group, allowed.count)
        const now = order.value.brandOrderList[0]!
        const fresh = allowedSets(now.shopData[0]!.setMealInfoVO ?? {}, allowed.count, allowed.count, who)
        if (!fresh.tip) return
        tip = fresh.tip
        await setCount(now, fresh.count)
      })
    if (tip) msg.toast(tip)
  })
  const resetSets = (group: OrderGroup) => whileLoading(() => setCount(group, 1))

  return { ...useLineEdits(confirm, save), changeSets, resetSets }
}

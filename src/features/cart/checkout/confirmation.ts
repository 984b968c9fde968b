// What only the confirmation knows of an order: whether its freight and its set meal stand, and where it leads.
import { ref, watch } from 'vue'
import { ORDER_TYPE } from '@/api/orders'
import { ASKED_BY, paypalTax } from '@/api/payment'
import { SETS, setMealBuySetMealCheck } from '@/api/setMeal'
import { mul } from '@/common/money'
import { msg, whileLoading } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { bear, inBackground } from '@/common/request'
import { pick } from '@/common/util'
import { freightPlace } from '@/features/address/receiver'
import { setsHad } from '@/features/cart/cartAmounts'
import type { ConfirmOptions } from '@/kit/dialogs/confirm'
import { nav } from '@/platform/pages'
import { cashierUrl } from './cashier'
import type { Confirmed } from './orderDraft'
import { mealPart } from './orderGroups'
import type { Order } from './orderPreparation'
import { isFree, type PlacedOrder } from './placeOnce'
import type { Renew } from './useOrder'
import type { OrderLines } from './useOrderLines'

/** Whether the freight is that of the chosen address. If not, it's asked for. */
export async function freightStands({ brandOrderList, address }: Order, renew: Renew) {
  if (!address.id || brandOrderList[0]!.freightFor === freightPlace(address)) return true
  msg.toast('运费还没有算出来，请稍后再试')
  await renew()
  return false
}

/** Whether an order without a set meal, or the meal as it stands, can be had. If not, the buyer hears what he can do. */
export async function mealStands(
  { brandOrderList, owner: { subUserId } }: Order,
  renew: Renew,
  { resetSets }: Pick<OrderLines, 'resetSets'>,
  ask: (options: ConfirmOptions) => void,
) {
  const first = brandOrderList[0]!
  if (!first.setMealId) return true
  const { data } = await setMealBuySetMealCheck({
    id: first.setMealId,
    totalSetMealPrices: first.all_subtotalPrice!,
    count: first.comboCount ?? 1,
    subUserId,
    setMealSkuDTOS: first.shopData.flatMap((line) => {
      const part = mealPart(line)
      return part ? pick(part, 'setMealGoodsId', 'skuCode', 'goodsNum', 'setMealPrice') : []
    }),
  })
  const who = subUserId ? '客户' : '您'
  const { status, buyCount, purchaseLimit, setMealLimit } = data
  if (status === SETS.mayBuy) return true
  const leave = { btnSubmit: '返回上一页', submit: () => nav.back() }
  if (status === SETS.otherGrade) {
    const gradename = Object.entries(setMealLimit)
      .map(([brand, grades]) => `${brand}-${grades.join('/')}`)
      .reverse()
    ask({ type: 'gradetips', gradetips: { title: `${who}暂不符合购买条件`, gradename }, ...leave })
    return false
  }
  const [tips, act] = (
    {
      [SETS.over]: ['套餐活动已结束，敬请期待下次活动！', leave],
      [SETS.withdrawn]: ['活动商品已下架，套餐无法购买！', leave],
      [SETS.tooFew]: ['非常抱歉，套餐库存不足，请修改数量后重新下单'],
      [SETS.limitReached]: [
        purchaseLimit ? setsHad(who, buyCount ?? 0, purchaseLimit) : `${who}已达到限购数量`,
        { submit: () => resetSets(first) },
      ],
      [SETS.changed]: ['套餐商品有变化', { submit: () => whileLoading(renew) }],
      [SETS.notYourCustomer]: ['套餐中包含其他品牌商品，当前用户在该品牌不是您的客户，无法代客下单。'],
    } as Record<number, [string, ConfirmOptions?]>
  )[status] ?? ['套餐暂时无法购买，请稍后再试']
  ask({ type: 'message', title: '提示', tips, btnCancel: '', btnSubmit: '确定', ...act })
  return false
}

/** What PayPal would add, as a share of the whole. The cashier asks again, so nobody waits for it here. */
export function usePayPalShare(amount: () => string | undefined) {
  const share = ref(0)
  watch(
    amount,
    async (amount) => {
      const fee = amount && (await inBackground(() => paypalTax({ amount })).catch(bear))
      if (fee) share.value = mul(fee.data.tax || 0, 0.01)
    },
    { immediate: true },
  )
  return share
}

/** Where mall goods are paid, or what follows when nothing is left to pay. */
export function afterOrderUrl({ brandOrderList, productType, owner, storePayway }: Confirmed, placed: PlacedOrder) {
  const byPoints = productType === 'score'
  if (isFree(placed))
    return pageUrl('order/orderSuccess', { id: placed.id, paySource: byPoints ? ASKED_BY.pointsOrder : undefined })
  return cashierUrl(
    {
      id: placed.id,
      totalMoney: placed.total,
      brandsId: brandOrderList[0]!.brandsId,
      storeId: owner.storeId,
      type: byPoints ? ORDER_TYPE.points : undefined,
    },
    owner.storeId ? { storePayWay: storePayway, isStoreReplace: true } : undefined,
  )
}

// From the confirmation to the cashier, with what can be said against a set meal on the way.
import type { ComputedRef } from 'vue'
import { CHANNEL } from '@/api/goods'
import { ASKED_BY, PAY_FOR } from '@/api/payment'
import { SETS, setMealBuySetMealCheck } from '@/api/setMeal'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { brandsIdCloud } from '@/common/project'
import { inBackground } from '@/common/request'
import { setOrderCoupons, loadCart } from '@/features/cart/brandCart'
import type { Cart } from '@/features/cart/useCart'
import type { ConfirmOptions } from '@/kit/dialogs/confirm'
import { nav } from '@/platform/pages'
import { useCartStands } from './cartStands'
import { allLines, submitOrder, type Confirmed } from './orderDraft'
import { mealPart } from './orderGroups'
import { brandOrderList, orderOwner, setOrderGroups, prepareAgain, type OrderGroup } from './orderPreparation'
import type { PlacedOrder } from './placeOnce'
import { usePlacing } from './usePlacing'

/**
 * The checks and the way to the cashier read `order.value` afresh at each step, so they see the
 * order as it is then, not as it was at the tap.
 */
interface Host {
  /** The order as it stands on the screen. */
  order: ComputedRef<Confirmed>
  cart: Pick<Cart, 'resetSets' | 'prepareAgain'>
  /** What is bought at once lies in no cart. */
  fromCart: () => boolean
  /**
   * Nothing waits for the tap: a check that asks has already answered false, and whatever should
   * follow goes into `submit`.
   */
  ask: (options: ConfirmOptions) => void
  /** Where a store's own goods are paid. */
  till: (placed: PlacedOrder) => string
}

export function useSubmission({ order, cart, fromCart, ask, till }: Host) {
  const cartStands = useCartStands()

  // Answers whether the set meal may be bought. It reads only the first group, which must exist
  // and have a `setMealId`; `allowed` calls it only when the order's first group has one.
  async function validateComboDate() {
    const [first] = brandOrderList.value as [OrderGroup]
    const { data } = await setMealBuySetMealCheck({
      id: first.setMealId!,
      totalSetMealPrices: first.all_subtotalPrice!,
      count: first.comboCount ?? 1,
      subUserId: order.value.customerId,
      setMealSkuDTOS: first.shopData.flatMap((line) => {
        // A line without a set meal part yields an empty list, which flatMap drops, so it isn't
        // sent at all.
        const part = mealPart(line)
        return part
          ? [
              {
                setMealGoodsId: part.setMealGoodsId,
                skuCode: part.skuCode,
                goodsNum: part.goodsNum,
                setMealPrice: part.setMealPrice,
              },
            ]
          : []
      }),
    })
    const who = order.value.customerId ? '客户' : '您'
    const { status, buyCount: bought = 0, purchaseLimit = 0, setMealLimit = {} } = data
    if (status === SETS.mayBuy) return true
    if (status === SETS.otherGrade) {
      // With { X: ['a', 'b'], Y: ['c'] } the dialog gets ['Y-c', 'X-a/b'].
      const gradename = Object.entries(setMealLimit)
        .map(([brand, grades]) => `${brand}-${grades.join('/')}`)
        .reverse()
      ask({
        type: 'gradetips',
        gradetips: { title: `${who}暂不符合购买条件`, gradename },
        btnSubmit: '返回上一页',
        submit: () => nav.back(),
      })
      return false
    }
    const leave = { btnSubmit: '返回上一页', submit: () => nav.back() }
    // Picks text and action by status; an unlisted status gets the general text. Entries without
    // an action only close with the default button.
    const [tips, act] = (
      {
        [SETS.over]: ['套餐活动已结束，敬请期待下次活动！', leave],
        [SETS.withdrawn]: ['活动商品已下架，套餐无法购买！', leave],
        [SETS.tooFew]: ['非常抱歉，套餐库存不足，请修改数量后重新下单'],
        [SETS.limitReached]: [
          `${who}已购买${bought}件商品，最多可购买${purchaseLimit}件商品`,
          { submit: () => cart.resetSets(first) },
        ],
        [SETS.changed]: ['套餐商品有变化', { submit: () => cart.prepareAgain() }],
        [SETS.notYourCustomer]: ['套餐中包含其他品牌商品，当前用户在该品牌不是您的客户，无法代客下单。'],
      } as Record<number, [string, ConfirmOptions?]>
    )[status] ?? ['套餐暂时无法购买，请稍后再试']
    // `act` is spread last so that its button text replaces '确定'; the entries that bring only
    // `submit` keep it.
    ask({ type: 'message', title: '提示', tips, btnCancel: '', btnSubmit: '确定', ...act })
    return false
  }

  async function toCashier(placed: PlacedOrder, left: boolean) {
    // By now the order in preparation may be another one.
    if (left) return void inBackground(loadCart)
    // No reload may order it again. On the screen it stays until the cashier is there.
    brandOrderList.untilReload()
    // For a customer's or a store's order this cart isn't read again.
    if (!order.value.customerId && !order.value.storeId) void inBackground(loadCart)
    // The first line's channel decides for the whole order. The address is built from
    // `order.value`, so the groups must still be there.
    await nav.replace(
      Number(order.value.groups[0]!.shopData[0]!.saleChannel) === CHANNEL.store ? till(placed) : cashier(placed),
    )
    // Cleared only after the page change: were it to fail, the await would throw and the groups
    // would remain.
    setOrderGroups([])
    setOrderCoupons([])
  }

  function cashier({ id, total }: PlacedOrder) {
    const { groups, productType, storeId, storePayway } = order.value
    const ofChain = Number(groups[0]!.brandsId) === brandsIdCloud
    // Points come first: a points order of the chain's brand still counts as a points order.
    const paySource =
      productType === 'score' ? ASKED_BY.pointsOrder : ofChain ? ASKED_BY.chainOrder : ASKED_BY.mallOrder
    // Nothing is left to pay.
    if (!Number(total))
      return pageUrl('order/orderSuccess', { id, paySource: productType === 'score' ? paySource : undefined })
    // A total of '0.00' is 0 as a number and has gone to the success page above. The store's
    // fields are added only when there is a `storeId`.
    return pageUrl('payment/index', {
      payMoney: total,
      orderId: id,
      payBusinessType: PAY_FOR.mallOrder,
      source: ofChain ? 'halden' : 'shoppingmall',
      paySource,
      ...(storeId && { storeId, storePayWay: storePayway, isStoreReplace: true }),
    })
  }

  return usePlacing({
    order,
    send: submitOrder,
    placed: toCashier,
    // The checks run one after another and the first refusal ends them: freight, then the cart,
    // then the set meal.
    async allowed() {
      const [first] = order.value.groups
      const { id } = order.value.address
      // Compared as text, since ids may be numbers or strings. With address 12 and a group that
      // has no `addressId`, '' differs from '12', so the order is prepared again and this attempt
      // ends. Without a chosen address the check is skipped.
      if (id && String(first!.addressId ?? '') !== String(id)) {
        msg.toast('运费还没有算出来，请稍后再试')
        await prepareAgain()
        return false
      }
      if (fromCart() && !(await cartStands(allLines(order.value.groups), orderOwner.value))) return false
      // Without a set meal this is true at once; otherwise the server's answer decides.
      return !first!.setMealId || validateComboDate()
    },
    refused: (address) => prepareAgain({ address }),
  })
}

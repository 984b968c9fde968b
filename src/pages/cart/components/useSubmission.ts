// From "提交订单" to the cashier, with everything that can be said against the order on the way.
import { ref, shallowRef, type ComputedRef } from 'vue'
import { buyCount, shoppingCarCheck, type RefusedLine } from '@/api/cart'
import { setMealBuySetMealCheck } from '@/api/setMeal'
import { msg } from '@/common/msg'
import { brandsIdCloud } from '@/common/project'
import { isFailure } from '@/common/request'
import { storage } from '@/common/storage'
import { mergeGoods } from '@/common/util'
import type { ConfirmOptions } from '@/components/dialogs/confirm'
import type { Cart } from '@/components/shop/useCart'
import { nav } from '@/platform/pages'
import { GET_COUPON_LIST, getGartList } from '@/store/brandCart'
import { mealPart } from '@/store/orderGroups'
import { brandOrderList, GET_ORDER_LIST, prepareAgain, type OrderGroup, type OrderLine } from '@/store/orderPreparation'
import { placedBefore, placeOnce, type PlacedOrder } from '@/store/placeOnce'
import { submitOrder, type Confirmed } from './orderDraft'

/**
 * checkPurchase sets type 1 and validateComboDelivery type 3, whose title asks whether to go on.
 */
export interface Limit { lines: OrderLine[]; title: string; type: 1 | 2 | 3 }
interface Host {
  /** The order as it stands on the screen. */
  order: ComputedRef<Confirmed>
  /**
   * Both are offered as ways out when the set meal check objects.
   */
  cart: Pick<Cart, 'restComboCount' | 'prepareAgain'>
  ask: (options: ConfirmOptions) => void
  /** The order was refused as it stood. */
  refused: () => void
}

const allLines = () => brandOrderList.value.flatMap(({ shopData }) => shopData)

/** The order's lines by SKU, with what the server says about them. */
function handleList(refused: readonly RefusedLine[]): OrderLine[] {
  // The same SKU can stand in several groups. Number keeps amounts that come as text from being
  // joined: '2' and 1 give 3, not '21'.
  const merged = mergeGoods(allLines(), (line, next) => {
    if (line.skuCode !== next.skuCode) return false
    line.amount = Number(line.amount) + Number(next.amount)
    return true
  }, 'skuCode')
  // Lines the server did not name drop out. A set meal part shows its currentPrice in place of the
  // line's own price.
  return merged.flatMap((line) => {
    const entry = refused.find(({ skuCode }) => String(skuCode) === String(line.skuCode))
    return entry ? [{ ...line, price: mealPart(line)?.currentPrice ?? line.price, tipList: entry.tipList }] : []
  })
}

/**
 * submit runs the set meal check, then the stock check, then places the order and leaves for the
 * cashier. A check that objects fills limit or calls ask itself and answers false, which ends the
 * submission quietly; a failed request is thrown on to the caller.
 */
export function useSubmission({ order, cart, ask, refused }: Host) {
  const isSubmitting = ref(false)
  const limit = shallowRef<Limit>()

  // Two comma lists paired by position: SKUs A and B with amounts 2 and 1 become 'A,B' and '2,1'.
  // Both must come from the same lines in the same order.
  const asked = () => ({ skuCodes: allLines().map(({ skuCode }) => skuCode).join(), counts: allLines().map(({ amount }) => amount).join() })

  /** Limits that are used up can be told before anybody submits. */
  async function checkPurchase() {
    if (!allLines().length) return
    const { data } = await buyCount(asked())
    if (data?.length) limit.value = { lines: handleList(data), title: '以下商品限制购买', type: 1 }
  }

  // An objection here is not final: calling submit again with `checked` set skips this check.
  async function validateComboDelivery() {
    const { address, deliveryWay } = order.value
    const { data } = await shoppingCarCheck({ ...asked(), addressId: address.id, deliveryWay })
    if (!data?.length) return true
    limit.value = { lines: handleList(data), title: '请注意以下商品情况，是否继续下单？', type: 3 }
    return false
  }

  // Looks at the first group only and relies on its setMealId, so submit calls it only when that
  // is set.
  async function validateComboDate() {
    const [first] = brandOrderList.value as [OrderGroup]
    const { data } = await setMealBuySetMealCheck({
      id: first.setMealId!, totalSetMealPrices: first.all_subtotalPrice!, count: first.comboCount ?? 1, subUserId: order.value.customerId,
      setMealSkuDTOS: first.shopData.flatMap((line) => {
        const part = mealPart(line)
        return part ? [{ setMealGoodsId: part.setMealGoodsId, skuCode: part.skuCode, goodsNum: part.goodsNum, setMealPrice: part.setMealPrice }] : []
      }),
    })
    const { status, buyCount: bought = 0, purchaseLimit = 0, setMealLimit = {} } = data
    if (status === 0) return true
    if (status === 4) {
      // A brand with grades x and y becomes 'brand-x/y'.
      const gradename = Object.entries(setMealLimit).map(([brand, grades]) => `${brand}-${grades.join('/')}`).reverse()
      ask({ type: 'gradetips', gradetips: { title: '您暂不符合购买条件', gradename }, btnSubmit: '返回上一页', submit: () => nav.back() })
      return false
    }
    const leave = { btnSubmit: '返回上一页', submit: () => nav.back() }
    // Statuses without options of their own get a plain dialog, and a status that is not listed
    // gets the general text.
    const [tips, act] = ({
      1: ['套餐活动已结束，敬请期待下次活动！', leave],
      2: ['活动商品已下架，套餐无法购买！', leave],
      3: ['非常抱歉，套餐库存不足，请修改数量后重新下单'],
      5: [`您已购买${bought}件商品，最多可购买${purchaseLimit}件商品`, { submit: () => cart.restComboCount(first) }],
      6: ['套餐商品有变化', { submit: () => cart.prepareAgain() }],
      7: ['套餐中包含其他品牌商品，当前用户在该品牌不是您的客户，无法代客下单。'],
    } as Record<number, [string, ConfirmOptions?]>)[status] ?? ['套餐暂时无法购买，请稍后再试']
    // `act` is spread last so that its button text and action win over the defaults.
    ask({ type: 'message', title: '提示', tips, btnCancel: '', btnSubmit: '确定', ...act })
    return false
  }

  async function toCashier(placed: PlacedOrder) {
    // No reload may order it again. On the screen it stays until the cashier is there.
    storage.removeStore({ key: 'brandOrderList', type: 'sync' })
    // Only an order that is neither for a customer nor for a store reloads the cart. It is not
    // awaited, so it cannot delay the way to the cashier.
    if (!order.value.customerId && !order.value.storeId) void getGartList()
    // The path is built from order.value.groups[0], so this has to come before the lists are
    // emptied.
    await nav.replace(cashier(placed))
    GET_ORDER_LIST([])
    GET_COUPON_LIST([])
  }

  function cashier({ id, total }: PlacedOrder) {
    // The total is text, and '0.00' only counts as zero after Number.
    const { groups, productType, byCard, storeId, storePayway } = order.value
    // Nothing is left to pay.
    if (!Number(total)) return byCard ? `/pages/order/orderDetail?orderId=${id}` : `/pages/order/orderSuccess?id=${id}`
    const ofChain = Number(groups[0]!.brandsId) === brandsIdCloud
    const query = new URLSearchParams({
      payMoney: total, orderId: String(id), payBusinessType: '1', source: ofChain ? 'halden' : 'shoppingmall', paySource: productType === 'score' ? '7' : ofChain ? '5' : '6',
      ...(storeId && { storeId: String(storeId), storePayWay: String(storePayway ?? ''), isStoreReplace: 'true' }),
    })
    return `/pages/payment/index?${query}`
  }

  /** `checked`: the buyer has seen what the stock check says, and goes on. */
  async function submit(checked = false) {
    if (isSubmitting.value || !brandOrderList.value.length) return
    const { address, groups } = order.value
    if (!address.id && Number(groups[0]!.shopData[0]?.saleChannel) !== 4) return msg.toast('请选择收货地址')
    // Set before the first await, so a second tap finds it and returns.
    isSubmitting.value = true
    msg.dataLoading('提交中...')
    let sent = false
    try {
      // `checked` does not skip this one: a set meal is checked on every attempt.
      if (groups[0]!.setMealId && !(await validateComboDate())) return
      if (!checked && !(await validateComboDelivery())) return
      // From here on a refusal concerns the order itself. A failure in the checks above leaves the
      // page as it is.
      sent = true
      await toCashier(await placeOnce(allLines(), order.value.total, () => submitOrder(order.value)))
    } catch (failure) {
      // Something has changed since the page was opened: show the order as it is now. Why it was refused stays on the screen.
      if (sent && isFailure(failure) && failure.status && failure.status < 500 && failure.status !== 401) {
        // Reached with a 409, say, but not with 401, 500 or no status at all. A failure of the
        // refresh is swallowed, so the caller only gets the original one.
        prepareAgain({ subUserId: order.value.customerId }).catch(() => {})
        refused()
      }
      throw failure
    } finally {
      // Runs after the early returns in the try block too; otherwise the button would stay locked.
      isSubmitting.value = false
      msg.hideLoading()
    }
  }

  /** After a reload in mid-submission: the order may have been placed. */
  async function resume() {
    // Recognised by its lines, so brandOrderList must be filled before this is called.
    const placed = await placedBefore(allLines())
    if (!placed) return
    msg.toast('订单已提交，请付款')
    await toCashier(placed)
  }

  return { isSubmitting, limit, submit, resume, checkPurchase }
}

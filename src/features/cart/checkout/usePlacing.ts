// How goods are ordered, from the tap on "提交订单" to the cashier. The confirmation and the older checkout go this way:
//
//   submit()                  // the tap
//     placeOnce(order, …)     // has it arrived before? A lost answer or a reload may have hidden that
//       orderStands()         // if not: what speaks against it, such as too little stock, is told before anything is sent
//       submitOrder(order)    // sends it in the server's words, and answers its id
//     leadOn(placed)          // to the cashier, or past it when nothing is left to pay
//     refused()               // or the server says no: the buyer sees the order as it is now
//
import { ref, watch, type ComputedRef } from 'vue'
import type { Address } from '@/api/address'
import { buyCount, shoppingCarCheck, type RefusedLine } from '@/api/cart'
import { getGoodsDetails } from '@/api/goods'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { isFailure } from '@/common/request'
import { goesAsSeen } from '@/features/address/receiver'
import { ringOff } from '@/features/cart/tillCart'
import { promotionState } from '@/features/goods/promotion'
import { sheetFor } from '@/kit/dialogs/sheetFor'
import { nav, useLeft, onReturn } from '@/platform/pages'
import { isRefused } from '@/platform/refusal'
import { idOf } from '@/session/sendOnce'
import { submitOrder, type Confirmed } from './orderDraft'
import { allLines, atCounter, bySku, deliveryWayOf, mealPart, type OrderLine } from './orderGroups'
import { mayBeOrdered, placeOnce, wanted, type PlacedOrder } from './placeOnce'
import { addressStands, readBook, readLines, useCartStands } from './stands'

interface Checkout {
  /** The order as it stands on the screen. */
  order: ComputedRef<Confirmed>
  /** What only this checkout can say against it, such as a freight that isn't known yet. It tells the buyer itself. */
  check: () => boolean | Promise<boolean>
  /** Something has changed since the page was opened, such as the address: shows the order as it is now. */
  renew: (changes?: { address?: Partial<Address>; lines?: OrderLine[] }) => Promise<unknown>
  /** When the buyer has `left` the page, there's only to bring up to date what he sees elsewhere. */
  leadOn: (placed: PlacedOrder, left: boolean) => Promise<unknown>
}
/** Lines that can't be ordered as they stand, or only once the buyer has seen why. */
interface Limit {
  limitProduct: OrderLine[]
  title: string
  limitType: 1 | 3
}

export function usePlacing({ order, check, renew, leadOn }: Checkout) {
  const justOpened = useJustOpened(() => order.value.brandOrderList.length > 0)
  const isSubmitting = ref(false)
  const limit = sheetFor<Limit>()
  // Its goods may have been paid, or let go, on the page above.
  onReturn(limit.close)
  const left = useLeft()
  const cartStands = useCartStands()

  const lines = () => allLines(order.value.brandOrderList)

  /** `seen`: the buyer knows what the stock check says, and goes on. */
  async function submit(seen = false) {
    if (isSubmitting.value || !lines().length) return
    if (!order.value.address.id && !atCounter(lines())) return msg.toast('请选择收货地址')
    isSubmitting.value = true
    msg.dataLoading('提交中...')
    const seenOrder = order.value
    const { owner, fromCart } = seenOrder
    const ordered = lines()
    let sent = false
    let placed: PlacedOrder | undefined
    let going = seenOrder // As he has seen it, also if the page renews it while he's being asked.
    const send = async ({ total }: { total: string }) => {
      sent = true
      return { id: await idOf(submitOrder(going)), total }
    }
    const ready = async (wantedOrder: ReturnType<typeof asWanted>) => {
      if (!(await orderStands(seen)) || !isAsSeen(seenOrder)) return
      going = order.value
      return wantedOrder
    }
    try {
      placed = await placeOnce(asWanted(), send, ready)
      if (fromCart) ringOff(owner, ordered) // At a till; other carts the server has emptied.
      await leadOn(placed, left())
    } catch (failure) {
      if (sent && isFailure(failure) && isRefused(failure)) refused()
      throw failure
    } finally {
      // A page that has led on is drawn no more: the next one comes sooner.
      if (!placed) isSubmitting.value = false
      msg.hideLoading()
    }
  }

  function askWhatStands(seen = false) {
    const { owner, fromCart } = order.value
    const stocks = seen ? undefined : askStocks()
    stocks?.catch(() => {})
    return { inCart: fromCart ? readLines(owner) : undefined, book: !atCounter(lines()) && readBook(), stocks }
  }
  /** All that may speak against it is asked at once, and told one after the other. */
  async function orderStands(seen: boolean) {
    const { owner, fromCart, address } = order.value
    const isReady = check()
    const { inCart, book, stocks } = askWhatStands(seen)
    return (
      (await isReady) &&
      (!fromCart || (await cartStands(lines(), owner, (now) => renew({ lines: now }), inCart))) &&
      (!book || (await addressStands(address, (now) => renew({ address: now }), book))) &&
      (!stocks || stocksStand(await stocks))
    )
  }

  /** What comes late, such as the address book, may have changed it since the tap. */
  const isAsSeen = ({ address, total }: Confirmed) =>
    (atCounter(lines()) || goesAsSeen(address, order.value.address)) &&
    (total === order.value.total || void msg.toast('订单金额有变化，请核对后再提交'))

  /** What `submit` asks first. */
  function asks() {
    void placeOnce.look(asWanted())
    askWhatStands()
  }

  /** How the order is known again. */
  function asWanted() {
    const { productType, owner, total, address, storePayway, brandOrderList, fromCart } = order.value
    const { subUserId: customerId, storeId } = owner
    const whose = { byPoints: productType === 'score', customerId, storeId, atCounter: atCounter(lines()), fromCart }
    const how = [deliveryWayOf(brandOrderList), storePayway, ...brandOrderList.map(({ shopremarks }) => shopremarks)]
    return wanted(lines(), total, whose, atCounter(lines()) ? undefined : address, how)
  }

  // What the shop says of the goods

  const asked = () => ({
    skuCodes: lines()
      .map(({ skuCode }) => skuCode)
      .join(),
    counts: lines()
      .map(({ amount }) => amount)
      .join(),
  })
  /** The order's lines of which it says something. */
  const handleList = (named: readonly RefusedLine[] | null) =>
    bySku(lines()).flatMap((line) => {
      const entry = named?.find(({ skuCode }) => String(skuCode) === String(line.skuCode))
      return entry ? [{ ...line, price: mealPart(line)?.currentPrice ?? line.price, tipList: entry.tipList }] : []
    })

  /** Limits that are used up can be told before anybody submits. */
  async function checkPurchase() {
    const { subUserId: userId } = order.value.owner
    if (!lines().length || mayBeOrdered(lines(), userId)) return
    const named = handleList((await buyCount({ ...asked(), userId })).data)
    if (named.length) limit.open({ limitProduct: named, title: '以下商品限制购买', limitType: 1 })
  }

  const askStocks = async () => {
    const { address, brandOrderList } = order.value
    const deliveryWay = deliveryWayOf(brandOrderList)
    return (await shoppingCarCheck({ ...asked(), addressId: address.id, deliveryWay })).data
  }
  function stocksStand(named: readonly RefusedLine[] | null) {
    if (!named?.length) return true
    limit.open({ limitProduct: handleList(named), title: '请注意以下商品情况，是否继续下单？', limitType: 3 })
    return false
  }

  // When the server says no

  function refused() {
    // Why it was refused stays on the screen.
    if (!left()) void renew().then(leaveEnded, () => {})
  }

  /** A promotion that has ended can't be ordered any more: the way goes on to the same at its ordinary price. */
  async function leaveEnded() {
    const { id: goodsId, oneBuyPromotionVO: promotion } = lines()[0] ?? {}
    if (promotionState(promotion) !== 'over') return
    const linked = order.value.owner.subUserId
      ? undefined
      : await getGoodsDetails({ goodsId: goodsId!, promotionId: promotion!.id }).then(
          ({ data }) => data.oneBuyPromotionVO?.linkGoodsId,
          () => undefined,
        )
    const { confirm } = await msg.showModal({
      title: '提示',
      content: '活动已结束，如需购买将以原价购买',
      cancelText: '我再逛逛',
      confirmText: linked ? '去购买' : '好的',
      showCancel: !!linked,
    })
    await (confirm && linked ? nav.replace(pageUrl('product/proDetails', { goodsId: linked })) : nav.back())
  }

  return { justOpened, limit, asks, submit, checkPurchase }
}

/** The second half of a double tap comes within so many ms. */
const DOUBLE_TAP = 600
/** The button stands where the one stood that led here, and a double tap on that one must not order. */
function useJustOpened(isShown: () => boolean) {
  const justOpened = ref(true)
  const end = () => void (justOpened.value = false)
  watch(isShown, (shown) => shown && setTimeout(end, DOUBLE_TAP), { immediate: true })
  return justOpened
}

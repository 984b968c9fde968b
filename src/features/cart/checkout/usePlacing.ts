// What every checkout does at "提交订单": it hears what can be said against the order, and places it once.
import { ref, shallowRef, watch, type ComputedRef } from 'vue'
import type { Address } from '@/api/address'
import { buyCount, shoppingCarCheck, type RefusedLine } from '@/api/cart'
import { CHANNEL, getGoodsDetails } from '@/api/goods'
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { isFailure } from '@/common/request'
import { mergeGoods } from '@/common/util'
import { promotionState } from '@/features/goods/promotion'
import { nav, useHold, useLeft } from '@/platform/pages'
import { isRefused } from '@/platform/refusal'
import { addressStands } from './addressStands'
import { allLines, type Confirmed } from './orderDraft'
import { mealPart, type OrderLine } from './orderGroups'
import { goodsOf, placing, wanted, type PlacedOrder, type Whose } from './placeOnce'

export interface Limit {
  lines: OrderLine[]
  title: string
  type: 1 | 2 | 3
}
interface Host {
  /** The order as it stands on the screen. */
  order: ComputedRef<Confirmed>
  /** The page's own check; it tells the buyer itself why not. */
  allowed: () => boolean | Promise<boolean>
  send: (order: Confirmed) => Promise<Reply<Id>>
  /** Leads on from the page; when the buyer has `left` it, there's only to bring up to date what he sees elsewhere. */
  placed: (placed: PlacedOrder, left: boolean) => Promise<unknown>
  /** Something has changed since the page was opened, such as the address: time to show the order as it is now. */
  refused: (address?: Partial<Address>) => Promise<unknown>
}

/** The order's lines by SKU, with what the server says about them. */
function handleList(lines: OrderLine[], refused: readonly RefusedLine[]): OrderLine[] {
  const merged = mergeGoods(
    lines,
    (line, next) => {
      if (line.skuCode !== next.skuCode) return false
      line.amount = Number(line.amount) + Number(next.amount)
      return true
    },
    'skuCode',
  )
  return merged.flatMap((line) => {
    const entry = refused.find(({ skuCode }) => String(skuCode) === String(line.skuCode))
    return entry ? [{ ...line, price: mealPart(line)?.currentPrice ?? line.price, tipList: entry.tipList }] : []
  })
}

/** The second half of a double tap comes within so many ms. */
const DOUBLE_TAP = 600

export function usePlacing({ order, allowed, send, placed, refused }: Host) {
  const isSubmitting = ref(false)
  const limit = shallowRef<Limit>()
  const hold = useHold()
  let sent = false
  const left = useLeft()
  /** The button stands where the one stood that led here, and a double tap on that one must not order. */
  const justOpened = ref(true)
  watch(
    () => order.value.groups.length > 0,
    (shown) => {
      if (shown)
        setTimeout(() => {
          justOpened.value = false
        }, DOUBLE_TAP)
    },
    { immediate: true },
  )

  const lines = () => allLines(order.value.groups)
  const asked = () => ({
    skuCodes: lines()
      .map(({ skuCode }) => skuCode)
      .join(),
    counts: lines()
      .map(({ amount }) => amount)
      .join(),
    userId: order.value.customerId,
  })
  const atCounter = () => Number(lines()[0]?.saleChannel) === CHANNEL.store
  function whose(): Whose {
    const { productType, customerId, storeId } = order.value
    return { byPoints: productType === 'score', customerId, storeId, atCounter: atCounter() }
  }

  function besides() {
    const { address, deliveryWay, storePayway, groups } = order.value
    return [address.id, deliveryWay, storePayway, ...groups.map(({ shopremarks }) => shopremarks)]
  }

  /** Limits that are used up can be told before anybody submits. */
  async function checkPurchase() {
    if (!lines().length) return
    const { data } = await buyCount(asked())
    const named = data?.length ? handleList(lines(), data) : []
    if (named.length) limit.value = { lines: named, title: '以下商品限制购买', type: 1 }
  }

  /** What the stock check has said of the goods, and the buyer went on all the same. */
  let doubtful: OrderLine[] = []
  async function checkStocks() {
    const { address, deliveryWay } = order.value
    const { data } = await shoppingCarCheck({ ...asked(), addressId: address.id, deliveryWay })
    if (!data?.length) return true
    doubtful = handleList(lines(), data)
    limit.value = { lines: doubtful, title: '请注意以下商品情况，是否继续下单？', type: 3 }
    return false
  }

  /** A promotion that has ended can't be ordered any more: the way goes on to the same at its ordinary price. */
  async function leaveEnded() {
    const { id: goodsId, oneBuyPromotionVO: promotion } = lines()[0] ?? {}
    if (promotionState(promotion) !== 'over') return
    const linked = order.value.customerId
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

  /** `checked`: the buyer has seen what the stock check says, and goes on. */
  async function submit(checked = false) {
    if (isSubmitting.value || !lines().length) return
    if (!order.value.address.id && !atCounter()) return msg.toast('请选择收货地址')
    isSubmitting.value = true
    msg.dataLoading('提交中...')
    try {
      const made = await placing(whose())(
        wanted(lines(), order.value.total, whose(), besides()),
        async ({ total }) => {
          sent = true
          hold(true)
          return { id: (await send(order.value)).data, total }
        },
        async () =>
          (await allowed()) &&
          (atCounter() || (await addressStands(order.value.address, refused))) &&
          (checked || (await checkStocks())),
      )
      if (!made) return
      await placed(made, left())
    } catch (failure) {
      if (sent && isFailure(failure) && isRefused(failure)) {
        // Why it was refused stays on the screen.
        if (!left()) void refused().then(leaveEnded, () => {})
        // The server won't have them either: asking the same again would lead round in a circle.
        if (checked) limit.value = { lines: doubtful, title: failure.msg, type: 1 }
      }
      throw failure
    } finally {
      isSubmitting.value = false
      sent = false
      hold(false)
      msg.hideLoading()
    }
  }

  /** After a reload in mid-submission: the order may have been placed. */
  async function resume() {
    const goods = goodsOf(lines())
    const { customerId, storeId } = whose()
    await placing(whose()).resume(
      (sent) => sent.goods === goods && sent.customerId === customerId && sent.storeId === storeId,
      (before) => {
        msg.toast(Number(before.total) ? '订单已提交，请付款' : '订单已提交')
        return placed(before, left())
      },
    )
  }

  return { justOpened, isSubmitting, limit, submit, resume, checkPurchase }
}

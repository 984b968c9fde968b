// The quick exchange's order: one line, an address, its freight, and the question before points are spent.
import { computed, shallowRef } from 'vue'
import { checkScore, getFreight, submitExchange } from '@/api/points'
import type { Decimal, Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { money } from '@/common/money'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { bear } from '@/common/request'
import { pick } from '@/common/util'
import { chosenAddress, readChosen } from '@/features/address/address'
import { exchangeHead, linePoints, piecePrice } from '@/features/cart/checkout/orderDraft'
import { isFree, placeOnce, wanted, type PlacedOrder } from '@/features/cart/checkout/placeOnce'
import { addressStands } from '@/features/cart/checkout/stands'
import { packingOf } from '@/features/goods/packing'
import { countOrders } from '@/features/order/order'
import { nav, onLoad, onPullDownRefresh, onReturn, pageRef, takeOver, useLeft } from '@/platform/pages'
import { idOf, isUnanswered } from '@/session/sendOnce'
import { POINTS_MALL, useScores } from './goods'
import { exchangeLine, type PointsExchangeLine } from './quickBuy'

const BY_POINTS = { byPoints: true }
/** The `payWay` of an order that cost no money. */
const NOTHING_TO_PAY = 4

/**
 * An amount exists only once the freight is known. `to` is the address it was worked out for.
 */
type Freight = { step: 'asking' | 'failed' } | { step: 'known'; amount: Decimal; to?: Id }

/**
 * The line comes from the page before, and only its goods, quantity and way of paying outlast a
 * reload; terms, address, freight and points are read anew. `orders` follows from these, and
 * `submit` sends what it holds once the checks are through.
 */
export function useExchangeOrder() {
  const handed = takeOver<PointsExchangeLine>()
  const line = shallowRef(handed && { ...handed, amount: handed.count })
  const address = chosenAddress.use()
  // Read it through `freight` below, which also compares the address; this one may still hold the
  // amount for the previous address.
  const answered = shallowRef<Freight>({ step: 'asking' })
  /** That of the address before is none. */
  const freight = computed<Freight>(() =>
    answered.value.step === 'known' && answered.value.to !== address.value?.id ? { step: 'asking' } : answered.value,
  )
  const remark = pageRef('remark', '')
  const { scores, getUserScore } = useScores()

  // Until the freight is known it counts as '0.00', so the total is provisional. `freightStands`
  // keeps such a total from being submitted.
  const orders = computed(
    () =>
      line.value &&
      exchangeHead(line.value, {
        address: address.value ?? {},
        freight: freight.value.step === 'known' ? freight.value.amount : '0.00',
        remark: remark.value,
        useScores: linePoints(line.value),
      }),
  )

  const start = latest()
  async function readFreight() {
    // Each call takes its mark before asking. If the address changes meanwhile, the older reply is
    // dropped, whichever arrives last.
    const isLatest = start()
    const addressId = address.value?.id
    // Known without `to` holds only as long as there is no address: once one is chosen the ids
    // differ and `freight` is back to 'asking'.
    if (!line.value || !addressId) return void (answered.value = { step: 'known', amount: '0.00' })
    answered.value = { step: 'asking' }
    const { goodsId, name, price, count, brandsId } = line.value
    const productArr = encodeURIComponent(
      JSON.stringify([{ goodsId, name, price, count, brandsId, ...packingOf(line.value) }]),
    )
    const reply = await getFreight({ addressId, productArr }).catch(() => undefined)
    if (isLatest())
      answered.value = reply ? { step: 'known', amount: reply.data ?? '0.00', to: addressId } : { step: 'failed' }
  }

  function freightStands() {
    if (freight.value.step !== 'known') msg.toast('运费还没有算出来，请稍后再试')
    return freight.value.step === 'known'
  }

  async function findAddress() {
    // The address has to be in place first, because `readFreight` takes its id from there.
    address.value = await readChosen(() => address.value)
    await readFreight()
  }
  /** What it costs now. */
  async function renewLine() {
    // Needs a line, which `onLoad` makes sure of before its first load. A `buyCostPrice` of 0
    // means the line was an exchange, so the mode survives the renewal.
    const { goodsId, count, buyCostPrice } = line.value!
    const { data: terms } = await checkScore({ goodsId })
    line.value = { ...exchangeLine(terms, buyCostPrice ? 'buy' : 'exchange', count), amount: count }
  }
  // The three run side by side, and the failure of one rejects the whole.
  const load = () => Promise.all([renewLine(), findAddress(), getUserScore()])

  const left = useLeft()
  async function leadOn(placed: PlacedOrder) {
    // Not awaited: the new count mustn't hold up the way to payment.
    void countOrders()
    const order = { orderNum: placed.id, orderType: line.value!.orderType, goodsId: line.value!.goodsId }
    return nav.replace(
      isFree(placed)
        ? pageUrl('score/order/paySuccess', { ...order, payWay: NOTHING_TO_PAY })
        : pageUrl('score/order/pay', order),
    )
  }

  async function submit() {
    if (!address.value?.id) return msg.toast('请选择收货地址！')
    if (!line.value || !orders.value) return msg.toast('未购选商品！')
    // The freight is checked twice because `addressStands` is handed `load`, which can start a new
    // reading while it is awaited.
    if (!freightStands() || !(await addressStands(address.value, load)) || !freightStands()) return
    // Held in a constant from here on, so the points asked about, the total and the order sent
    // belong together even if `orders` changes during the question.
    const head = orders.value
    if (
      head.useScores &&
      !(await msg.showModal({ content: `是否使用${head.useScores}积分申请兑换该商品,兑换成功后无法取消!` })).confirm
    )
      return
    const goods = {
      ...pick(line.value, 'goodsId', 'name', 'count', 'thumPic', 'weight', 'deliverWeight', 'packageBoxWeight'),
      ...pick(line.value, 'buyType', 'buyCostPrice', 'orderType', 'scoreAmount', 'exchangePrice'),
      price: piecePrice(line.value),
    }
    msg.dataLoading('提交中...')
    const asked = wanted([line.value], money(head.totalMoney), BY_POINTS, address.value, [remark.value])
    // After a failure the terms are loaded again, unless the request went unanswered or the page
    // has been left.
    const order = await placeOnce(asked, async ({ total }) => ({
      id: await idOf(submitExchange({ orders: head, orderGoods: [goods] })),
      total,
    }))
      .catch((failure) => {
        // The price may be another one by now.
        if (!isUnanswered(failure) && !left()) void load().catch(bear)
        // Thrown on so that `leadOn` isn't reached without an order.
        throw failure
      })
      .finally(() => {
        msg.hideLoading()
      })
    await leadOn(order)
  }

  onLoad(async () => {
    // Without a line, as when the page is opened directly, there is nothing to load or order.
    if (!line.value) return nav.replace(POINTS_MALL)
    await load()
  })
  onReturn(load)
  onPullDownRefresh(load)

  return { line, orders, address, freight, remark, scores, readFreight, submit }
}

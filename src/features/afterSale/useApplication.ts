// One application: the goods it is about, what the customer says of them, and its way to the shop.
import { computed, shallowRef, watch } from 'vue'
import type { Address } from '@/api/address'
import {
  AFTER_SALE,
  afterSelectReasons,
  afterSubmitBatchRefund,
  getChangeGoods,
  orderGoodsInfo,
  submitAfterSaleForRefund,
  type AfterSaleGoods,
} from '@/api/afterSale'
import { orderDetails, type OrderDetail } from '@/api/orders'
import { withoutEmoji } from '@/common/emoji'
import type { Id } from '@/common/endpoint'
import { isWrong, msg } from '@/common/msg'
import { only } from '@/common/only'
import { bear, inBackground } from '@/common/request'
import { chosenAddress } from '@/features/address/address'
import { addressStands } from '@/features/cart/checkout/stands'
import { linesOf } from '@/features/order/orderModel'
import { objection } from '@/kit/upload/picking'
import { uploadProblem } from '@/kit/upload/uploads'
import { pickPictures } from '@/platform/media'
import { currentPages, depth, nav, onLoad, onReturn, takeOver, usePage } from '@/platform/pages'
import { sendOnce } from '@/session/sendOnce'
import {
  ASK,
  asksMore,
  backToCard,
  exchangeAddress,
  freightBack,
  hindrance,
  refundOf,
  leftOf,
  lineRequest,
  missing,
  orderPrice,
  orderRefund,
  piecesByCard,
  receiverOf,
  said,
  titles,
  type Form,
  type Kind,
} from './application'
import { useApplicationDraft } from './draft'
import { exchangeGoods, type ChosenExchange, type ExchangeGoods } from './exchange'

export const MOST_PICTURES = 6
/**
 * 20 MiB, that is 20,971,520 bytes.
 */
const MOST_BYTES = 20 * 1048576

/** Pieces that have come back, or are asked for: of one line or of the whole order. */
const served = (order: OrderDetail, lineId?: Id) =>
  linesOf(order)
    .filter(({ id }) => !lineId || id === lineId)
    .reduce((sum, { saleAmount, saleSuccessCount }) => sum + (saleAmount || 0) + (saleSuccessCount || 0), 0)

/**
 * Most of what is returned is computed from `order` and `line`. Both are undefined until the load
 * has answered, hence the guards below, and a refund of the whole order never sets `line`.
 */
export function useApplication() {
  const page = usePage()
  // Despite its name, `orderId` is the id of an order line for every kind but `wholeOrder`;
  // `loadLine` sends it as `orderGoodsId` and learns the real order id from the answer.
  const { index, orderId = '' } = page.query
  // An `index` that is absent, not a number or outside 1 to 4 falls back to 1, a plain refund.
  const kind = (Number(index) in titles ? Number(index) : 1) as Kind
  page.window = { ...page.window, title: titles[kind] }

  const order = shallowRef<OrderDetail>()
  const line = shallowRef<AfterSaleGoods & { byCard: number }>()
  const goods = computed(() => (line.value ? [line.value] : order.value ? linesOf(order.value) : []))
  const reasons = shallowRef<string[]>([])
  const { form, held, uploads, forget } = useApplicationDraft(
    `${kind === ASK.wholeOrder ? 'order' : 'line'} ${orderId}`,
    takeOver<Partial<Form>>(),
  )

  async function loadLine() {
    const { data } = await orderGoodsInfo({ orderGoodsId: orderId })
    const { data: whole } = await orderDetails({ orderId: data.orderId })
    // Both values are set only once both requests have answered, so a reload that fails halfway
    // leaves the old pair together.
    line.value = { ...data, byCard: piecesByCard(whole, data) }
    order.value = whole
  }
  async function loadOrder() {
    order.value = (await orderDetails({ orderId })).data
  }
  const loadGoods = kind === ASK.wholeOrder ? loadOrder : loadLine
  onLoad(async () => {
    // The reasons and the goods are fetched side by side, but the form is adjusted only after both
    // are there. `kind - 1` is the same type that `lineRequest` sends later: 0 refund, 1 return, 2
    // exchange.
    const [{ data }] = await Promise.all([
      afterSelectReasons({
        type: kind === ASK.wholeOrder ? AFTER_SALE.refund : kind - 1,
        orderGoodsId: kind === ASK.wholeOrder ? '' : orderId,
      }),
      loadGoods(),
      kind === ASK.exchange && loadExchange(),
    ])
    reasons.value = data ?? []
    // A reason out of the draft survives only if it is still offered.
    if (!reasons.value.includes(form.reason)) form.reason = only(reasons.value) ?? ''
    // A draft may ask for more than is left by now: 5 pieces with 3 left become 3. The lower bound
    // of 1 holds even when nothing is left; `hindrance` reports that case.
    if (line.value) form.pieces = Math.max(1, Math.min(form.pieces, leftOf(line.value)))
  })

  // Exchange: other goods, and where they go

  const skus = shallowRef<Awaited<ReturnType<typeof getChangeGoods>>['data']>([])
  async function loadExchange() {
    skus.value = (await getChangeGoods({ orderGoodsId: orderId })).data ?? []
  }
  const exchange = computed((): ExchangeGoods | undefined => line.value && exchangeGoods(skus.value, line.value))
  // The getter merely hides a choice whose SKU is no longer listed. `held.choice` keeps it, so it
  // shows again if a later load lists the SKU.
  const choice = computed({
    // What was chosen may have sold out meanwhile.
    get: () => (skus.value.some(({ skuCode }) => skuCode === held.choice?.skuCode) ? held.choice : undefined),
    set: (sku: ChosenExchange | undefined) => {
      held.choice = sku
    },
  })
  // An address picked from the book goes before the receiver of the order.
  const address = computed(() => (held.place ? exchangeAddress(held.place) : order.value && receiverOf(order.value)))
  const fromBook = chosenAddress.use()
  watch(
    fromBook,
    (chosen) => {
      // An empty value leaves the held address alone. Being immediate, the watcher also takes an
      // address that was chosen before this page was set up.
      if (chosen?.id) held.place = chosen
    },
    { immediate: true },
  )
  // Stocks are fetched anew after a visit to another page, which also puts the choice to the test
  // again.
  onReturn(() => (kind === ASK.exchange ? loadExchange() : undefined))

  // Words and pictures

  watch(
    () => form.description,
    (text) => {
      // Only the start is trimmed, as cutting the end would swallow the space between two words
      // while typing; `said` trims both ends for sending.
      form.description = withoutEmoji(text).trimStart()
    },
  )

  async function addPictures() {
    // With 4 slots taken, 2 more may be picked. A pick that fails yields an empty list and adds
    // nothing.
    const files = await pickPictures({
      count: MOST_PICTURES - uploads.slots.value.length,
      sizeType: ['compressed'],
      sourceType: ['album'],
    }).catch(() => [])
    const problem = objection('img', files, { imageSize: MOST_BYTES })
    if (problem) return msg.toast(problem)
    // Success is announced only if as many were added as were picked.
    if (files.length && (await uploads.add(files)).length === files.length) msg.toast('上传成功')
  }

  // Sending

  const application = computed(() => ({ kind, form, line: line.value, choice: choice.value, address: address.value }))
  const once = sendOnce('afterSale', { list: { name: '退款/售后', url: '/pages/refund/index' } })
  /** What was asked for on another phone meanwhile would count as this application; and the goods may have left. */
  async function stands<Asked>(asked: Asked) {
    // A fingerprint of the state, such as "2 true": pieces served, and whether the goods have
    // left. One more piece asked for elsewhere makes it "3 true". For a whole order the second
    // part stays false, as there is no line.
    const now = () =>
      `${served(order.value!, kind === ASK.wholeOrder ? undefined : orderId)} ${asksMore(kind, line.value)}`
    // Must be read before the reload, which overwrites `order` and `line`.
    const before = now()
    await inBackground(loadGoods).catch(bear)
    if (now() === before) return asked
    msg.toast('售后情况刚刚有变化，请核对')
  }
  function send() {
    if (kind === ASK.wholeOrder) {
      const request = { orderId, afterSale: said(form) }
      return once(request, () => afterSubmitBatchRefund(request), stands)
    }
    const request = lineRequest(orderId, { ...application.value, line: line.value! })
    return once(request, () => submitAfterSaleForRefund(request), stands)
  }

  // Without an id the held address is dropped, and `address` falls back to the receiver of the
  // order.
  async function showPlace(now: Partial<Address>) {
    held.place = now.id ? now : undefined
  }
  async function submit() {
    if (isWrong(uploadProblem() || missing(application.value))) return
    // Only an address from the book is checked; the order's own receiver goes through as it is.
    if (kind === ASK.exchange && held.place && !(await addressStands(held.place, showPlace))) return
    await send()
    // Comes after the sending, so that a failure leaves the draft in place for another try.
    forget()
    msg.toast('提交成功')
    if (!depth.value) return nav.switchTab('/pages/tabBar/index')
    // Past the choice of services or the closed request, to where the new one shows.
    const passed = /\/(?:selectService|refundDetails|exchangeDetails)$/.test(currentPages().at(-2)!.route)
    // With a passed page below, depth 1 opens the list afresh, because two steps back would be
    // more than there are. From depth 2 on it goes back by 2, and over any other page by 1.
    await (passed && depth.value === 1 ? nav.relaunch('/pages/refund/index') : nav.back(passed ? 2 : 1))
  }

  /** Nothing: all that is left. */
  const pieces = computed(() => (asksMore(kind, line.value) ? form.pieces : undefined))
  const freight = computed(() => {
    // An order whose refund comes to 0 shows no freight either.
    if (kind === ASK.wholeOrder) return order.value && Number(orderRefund(order.value)) ? order.value.expressFee : 0
    return line.value?.ifNotDeliver ? freightBack(order.value!, orderId) : 0
  })

  return {
    kind,
    form,
    order,
    goods,
    reasons,
    exchange,
    choice,
    address,
    uploads,
    addPictures,
    submit,
    hindrance: computed(() =>
      hindrance(order.value ? linesOf(order.value).filter(({ id }) => kind === ASK.wholeOrder || id === orderId) : []),
    ),
    asksMore: computed(() => asksMore(kind, line.value)),
    /** Everything is there to be sent. */
    ready: computed(() => !missing(application.value)),
    /** What comes back, in words. */
    amount: computed(() => {
      if (kind === ASK.wholeOrder) return order.value && orderPrice(order.value)
      return line.value && refundOf(line.value, pieces.value, freight.value)
    }),
    /** As much of it is freight. */
    freight,
    /** Pieces that come back onto the foundation card in place of money. */
    toCard: computed(() => {
      // Every line of the order is asked for its card pieces, and those that the card didn't pay
      // for add 0.
      if (kind === ASK.wholeOrder) return goods.value.reduce((sum, one) => sum + piecesByCard(order.value!, one), 0)
      // Of 3 pieces with 1 paid by card, returning 2 gives 0 here and returning all 3 gives 1. An
      // exchange puts nothing back.
      return line.value && kind !== ASK.exchange ? backToCard(line.value, pieces.value) : 0
    }),
    most: computed(() => (line.value ? leftOf(line.value) : 1)),
  }
}

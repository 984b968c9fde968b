// One application: the goods it is about, what the customer says of them, and its way to the shop.
import { computed, shallowRef, watch } from 'vue'
import { afterSelectReasons, afterSubmitBatchRefund, getChangeGoods, orderGoodsInfo, submitAfterSaleForRefund, type AfterSaleGoods } from '@/api/afterSale'
import { orderDetails, type OrderDetail } from '@/api/orders'
import { withoutEmoji } from '@/common/emoji'
import { add } from '@/common/money'
import { msg } from '@/common/msg'
import { cardWorth, linesOf } from '@/common/orderModel'
import { isFailure } from '@/common/request'
import { objection } from '@/components/upload/picking'
import { sendFile, useUploads } from '@/components/upload/uploads'
import { pickPictures } from '@/platform/media'
import { currentPages, depth, nav, onLoad, onReturn, onShow, onUnload, usePage } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { addressCur } from '@/store/address'
import { asksMore, exchangeAddress, infoPrice, leftOf, lineRequest, missing, orderPrice, receiverOf, said, titles, type ExchangeAddress, type Kind } from './application'
import { useDraft } from './draft'
import { exchangeGoods, type ChosenExchange, type ExchangeGoods } from './exchange'

export const MOST_PICTURES = 6
const MOST_BYTES = 20 * 1048576

export function useApplication() {
  const page = usePage()
  const { index, orderId = '' } = page.query
  const kind = (Number(index) in titles ? Number(index) : 1) as Kind
  page.window = { ...page.window, title: titles[kind] }

  const order = shallowRef<OrderDetail>()
  const line = shallowRef<AfterSaleGoods>()
  const reasons = shallowRef<string[]>([])
  const { form, slots: unsent, keep, forget } = useDraft(`${kind === 4 ? 'order' : 'line'} ${orderId}`)

  async function loadLine() {
    const { data } = await orderGoodsInfo({ orderGoodsId: orderId })
    const { data: whole } = await orderDetails({ orderId: data.orderId })
    // What a card has paid for brings no money back.
    line.value = { ...data, discountMoney: String(add(data.discountMoney || 0, cardWorth(whole.useFCardGoodsListJson, [data]))) }
    order.value = whole
  }
  onLoad(async () => {
    const [{ data }] = await Promise.all([
      afterSelectReasons({ type: kind === 4 ? 0 : kind - 1, orderGoodsId: kind === 4 ? '' : orderId }),
      kind === 4 ? orderDetails({ orderId }).then(({ data: whole }) => { order.value = whole }) : loadLine(),
      kind === 3 && loadExchange(),
    ])
    reasons.value = data
    if (!data.includes(form.reason)) form.reason = ''
    if (line.value) form.pieces = Math.max(1, Math.min(form.pieces, leftOf(line.value)))
  })

  // Exchange: other goods, and where they go

  const skus = shallowRef<Awaited<ReturnType<typeof getChangeGoods>>['data']>([])
  async function loadExchange() {
    skus.value = (await getChangeGoods({ orderGoodsId: orderId })).data ?? []
  }
  const exchange = computed((): ExchangeGoods | undefined => line.value && exchangeGoods(skus.value, line.value))
  const choice = shallowRef<ChosenExchange>()
  const picked = shallowRef<ExchangeAddress>()
  const address = computed(() => picked.value ?? (order.value && receiverOf(order.value)))
  // The address book says so when one was chosen there.
  onShow(() => {
    if (kind !== 3 || !getStorage('isAddressCur')) return
    picked.value = exchangeAddress(addressCur.value)
    setStorage('isAddressCur', false)
  })
  onReturn(() => (kind === 3 ? loadExchange() : undefined))

  // Words and pictures

  watch(() => form.description, (text) => { form.description = withoutEmoji(text).trimStart() })

  const uploads = useUploads<string>({ send: (file, onProgress) => sendFile('/circle/dynamic/upload', file, onProgress), changed: (items) => { form.pictures = items } })
  uploads.start(form.pictures)
  uploads.slots.value = [...uploads.slots.value, ...unsent]
  onUnload(() => keep(uploads.slots.value.filter(({ item }) => item === undefined)))
  async function addPictures() {
    const files = await pickPictures({ count: MOST_PICTURES - uploads.slots.value.length, sizeType: ['compressed'], sourceType: ['album'] }).catch(() => [])
    const problem = objection('img', files, { imageSize: MOST_BYTES })
    if (problem) return msg.toast(problem)
    if (files.length && (await uploads.add(files)).length === files.length) msg.toast('上传成功')
  }

  // Sending

  const application = computed(() => ({ kind, form, line: line.value, choice: choice.value, address: address.value }))
  /** The last attempt had no answer; the shop may have it all the same. */
  let unanswered = false
  async function arrived() {
    if (kind === 4) return linesOf((await orderDetails({ orderId })).data).some(({ ifAfter }) => ifAfter === 1)
    return Number((await orderGoodsInfo({ orderGoodsId: orderId })).data.saleAmount) > Number(line.value!.saleAmount)
  }
  /** Nothing is asked for twice. */
  async function send() {
    if (unanswered && await arrived()) return
    try {
      await (kind === 4 ? afterSubmitBatchRefund({ orderId, afterSale: said(form) }) : submitAfterSaleForRefund(lineRequest({ ...application.value, line: line.value! })))
    } catch (failure) {
      unanswered = isFailure(failure) && (!failure.status || failure.status >= 500)
      if (!unanswered || !(await arrived().catch(() => false))) throw failure
    }
  }

  async function submit() {
    const problem = missing(application.value)
    if (problem) return msg.toast(problem)
    if (uploads.slots.value.some(({ item }) => item === undefined)) return msg.toast('有图片没有上传成功，请重试或删除')
    await send()
    forget()
    msg.toast('提交成功')
    if (!depth.value) return nav.switchTab('/pages/tabBar/index')
    // Past the choice of services, where the way led through it.
    await nav.back(currentPages().at(-2)!.route.endsWith('/selectService') ? 2 : 1)
  }

  return {
    kind, form, order, line, reasons, exchange, choice, address, uploads, addPictures, submit,
    asksMore: computed(() => asksMore(kind, line.value)),
    /** Everything is there to be sent. */
    ready: computed(() => !missing(application.value)),
    /** What comes back, in words. */
    amount: computed(() => {
      if (kind === 4) return order.value && orderPrice(order.value)
      return line.value && infoPrice(line.value, asksMore(kind, line.value) ? form.pieces : undefined)
    }),
    most: computed(() => (line.value ? leftOf(line.value) : 1)),
  }
}

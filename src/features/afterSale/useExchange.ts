// The exchange of an order's goods, for each of its three pages.
import { shallowRef } from 'vue'
import { EXCHANGE, exchangeDeal, type ExchangeApplication } from '@/api/exchange'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { inBackground, type Failure } from '@/common/request'
import { exchangeUrl } from '@/features/order/orderModel'
import { unsay } from '@/platform/messages'
import { nav, top, usePage } from '@/platform/pages'
import { isUnanswered, NOT_SENT, sendOnce } from '@/session/sendOnce'
import { hasLogin, userInfo } from '@/session/user'

export function useExchange() {
  const page = usePage()
  const { orderId = '' } = page.query
  /** null: the order has none. */
  const exchange = shallowRef<ExchangeApplication | null>()

  async function look() {
    const { data } = await exchangeDeal({ userId: userInfo.value.id!, orderId })
    return data?.id ? data : null
  }
  /** Shows it as it stands, on the page for that. True when that is this page. */
  async function show(now: ExchangeApplication | null) {
    const url = now && exchangeUrl(orderId, now.status)
    if (!url || url.startsWith(`/${page.route}?`)) {
      exchange.value = now
      return true
    }
    if (top.value !== page) return false
    if (now.status === EXCHANGE.approved) msg.toast('商品已通过审核,请填写物流信息', 2000, true)
    await nav.replace(url)
    return false
  }
  const load = async () => show(await look())

  const once = sendOnce('exchange', {
    list: { name: '订单详情', url: pageUrl('order/orderDetail', { orderId }) },
  })
  /** One step of the customer's, with all that he says in it. It leads to the status `to`; nothing: to no exchange. */
  async function take(
    step: object,
    to: number | undefined,
    send: () => Promise<Omit<ExchangeApplication, 'status'> | null>,
    done: () => void,
    allowed = async () => true,
  ) {
    let now: ExchangeApplication | null | undefined
    try {
      const after = await once(step, send, async (it) => (await allowed()) && it)
      now = after && { ...after, status: to! }
    } catch (failure) {
      // It may have arrived all the same, or the shop has moved on meanwhile.
      now = hasLogin.value ? await inBackground(look).catch(() => exchange.value) : exchange.value
      const status = now?.status === EXCHANGE.underWay ? EXCHANGE.sentBack : now?.status
      if (failure === NOT_SENT || !isUnanswered(failure) || status !== to || status === exchange.value?.status) {
        if (now !== undefined) await show(now)
        throw failure
      }
      unsay((failure as Failure).msg)
    }
    await show(now ?? null)
    done()
  }

  return { orderId, exchange, look, load, take }
}

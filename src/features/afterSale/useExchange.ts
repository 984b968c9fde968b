// The exchange of an order's goods, for each of its three pages.
import { shallowRef } from 'vue'
import { EXCHANGE, exchangeDeal, type ExchangeApplication } from '@/api/exchange'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { exchangeUrl } from '@/features/order/orderModel'
import { nav, top, usePage } from '@/platform/pages'
import { sendOnce } from '@/session/sendOnce'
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
  /** One step of the customer's, with all that he says in it. `send` answers how the exchange stands after it. */
  async function take(
    step: object,
    send: () => Promise<ExchangeApplication | null>,
    done: () => void,
    allowed = async () => true,
  ) {
    let now: ExchangeApplication | null
    try {
      now = await once(step, send, async (it) => (await allowed()) && it)
    } catch (failure) {
      // It may have arrived all the same, or the exchange has moved on meanwhile.
      if (hasLogin.value) await load().catch(() => {})
      throw failure
    }
    await show(now)
    done()
  }

  return { orderId, exchange, look, load, take }
}

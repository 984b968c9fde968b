import { cancelOrder, type DetectionOrder } from '@/api/detectionApi'
import { ASKED_BY, PAY_FOR } from '@/api/payment'
import type { Id } from '@/common/endpoint'
import { msg, orderNumber } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { paidThrough } from '@/features/payment/payCodes'

export const ORDER_STATUS = ['待付款', '已完成', '已取消']
export const PAY_WAYS: Record<number, string> = {
  ...paidThrough,
  7: '微信支付',
  9: '微信支付',
  10: '微信支付',
}

/** `userId`: the store's customer whose order it is. */
export const orderDetails = (orderId: Id, userId?: Id) =>
  pageUrl('detection/orderDetails/orderDetails', { orderId, userId })
export const goPayment = ({ id, totalMoney }: { id: Id; totalMoney: string | number }) =>
  pageUrl('payment/index', {
    orderId: id,
    payMoney: totalMoney,
    payBusinessType: PAY_FOR.detection,
    paySource: ASKED_BY.detection,
    source: 'halden',
  })

/** Answers whether it was cancelled. A refusal reloads too: the order may have been paid or closed meanwhile. */
export async function closeOrder({ id }: DetectionOrder, reload: () => unknown) {
  const { confirm } = await msg.showModal({
    title: '取消订单',
    about: orderNumber({ id }),
    content: '订单取消后不可恢复，确认取消吗？',
    confirmText: '确认',
  })
  if (confirm)
    await cancelOrder({ id })
      .then(() => msg.toast('取消成功'))
      .finally(reload)
  return confirm
}

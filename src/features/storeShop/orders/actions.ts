// What lists and details do alike; they load the order again afterwards, however it went.
import { completedNew, storeCateringOrderCancel, type CateringOrder } from '@/api/storeOrders'
import { msg, orderNumber } from '@/common/msg'
import { namesOf } from '@/features/goods/cartLines'
import type { StoreOrderKind } from '@/features/order/storeOrderUrl'
import { takeWord } from './storeOrder'

type Order = Pick<CateringOrder, 'id' | 'orderGoodsList'> & StoreOrderKind

export async function cancelAsBuyer(order: Order) {
  const { confirm } = await msg.showModal({
    title: '取消订单',
    about: namesOf(order.orderGoodsList ?? []),
    content: '确定取消订单？(注：如有支付款项，订单取消后将原路退回)',
    confirmText: '取消订单',
    cancelText: '再考虑下',
  })
  if (!confirm) return
  await storeCateringOrderCancel({ id: order.id })
  msg.toast('取消订单成功')
}

export async function confirmPickUp(order: Order, inStaffList = false) {
  const take = takeWord(order)
  const { confirm } = await msg.showModal({
    about: inStaffList ? orderNumber(order) : namesOf(order.orderGoodsList ?? []),
    ...(inStaffList
      ? { content: `确认完成${take}吗？`, confirmText: '确认' }
      : { title: `确认${take}`, content: `是否确认${take}？`, confirmText: `确认${take}` }),
  })
  if (!confirm) return
  await completedNew({ orderId: order.id })
  msg.toast(`${take}成功`)
}

// What lists and details do alike; they load the order again afterwards, however it went.
import { completedNew, storeCateringDetails, storeCateringOrderCancel, type CateringOrder } from '@/api/storeOrders'
import { msg, orderNumber } from '@/common/msg'
import { withKnown } from '@/common/whole'
import { namesOf } from '@/features/goods/cartLines'
import type { StoreOrderKind } from '@/features/order/storeOrderUrl'
import { actAsSeen } from '@/kit/edit/saveChanges'
import { storeOrderButtons, storeOrderStatus, takeWord, type Viewer } from './storeOrder'

type Seen = Pick<CateringOrder, 'id' | 'status'> & StoreOrderKind
type Order = Seen & Pick<CateringOrder, 'orderGoodsList'>

/** It may have been paid since. False: it was let be. */
export const cancelAsSeen = (order: Seen, viewer: Viewer, write: () => Promise<unknown>) =>
  actAsSeen(
    { status: storeOrderStatus(order) },
    {
      // Loads the order again and goes by the buttons that its present status gives this viewer,
      // so the rule for cancelling stands in storeOrderButtons alone. An order completed in the
      // meantime has no buttons, and the answer is null.
      async read() {
        const now = withKnown((await storeCateringDetails({ orderId: order.id })).data, order)
        return storeOrderButtons(now, viewer).includes('cancel') ? { status: storeOrderStatus(now) } : null
      },
      write,
      names: { status: '状态：' },
    },
  )

/**
 * Nothing is written if the buyer thinks better of it. After that cancelAsSeen may still let the
 * order be, so success is announced only when it answers true.
 */
export async function cancelAsBuyer(order: Order) {
  const { confirm } = await msg.showModal({
    title: '取消订单',
    about: namesOf(order.orderGoodsList ?? []),
    content: '确定取消订单？(注：如有支付款项，订单取消后将原路退回)',
    confirmText: '取消订单',
    cancelText: '再考虑下',
  })
  if (!confirm) return
  const ended = await cancelAsSeen(order, 'buyer', () => storeCateringOrderCancel({ id: order.id }))
  if (ended) msg.toast('取消订单成功')
}

/**
 * `inStaffList` changes only the question: staff see the order's number, others the names of the
 * goods. The word follows the kind of order, so a meal ends with "取餐成功".
 */
export async function confirmPickUp(order: Order, inStaffList = false) {
  const take = takeWord(order)
  const { confirm } = await msg.showModal({
    about: inStaffList ? orderNumber(order) : namesOf(order.orderGoodsList ?? []),
    ...(inStaffList
      ? { content: `确认完成${take}吗？`, confirmText: '确认' }
      : { title: `确认${take}`, content: `是否确认${take}？`, confirmText: `确认${take}` }),
  })
  if (!confirm) return
  // A rejected call leaves here, before success is announced.
  await completedNew({ orderId: order.id })
  msg.toast(`${take}成功`)
}

import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { nav } from '@/platform/pages'

export const OWN_ORDERS = pageUrl('order/myOrder', { source: '' })

/**
 * Somebody has had as many as he may. What he has left unpaid counts too: a tap leads to his `orders`.
 * Answers whether he goes there.
 */
export async function tellUsedUp(
  content: string,
  { orders = OWN_ORDERS, title = '限购提醒', cancelText = '好的' } = {},
) {
  const { confirm } = await msg.showModal({ title, content, confirmText: '查看订单', cancelText })
  if (confirm) await nav.push(orders)
  return confirm
}

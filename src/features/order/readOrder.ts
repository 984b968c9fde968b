import { orderDetails } from '@/api/orders'
import { orderDetails as pointsOrderDetails } from '@/api/points'
import type { Id } from '@/common/endpoint'
import type { KnownOrder } from './orderDetail'

/** The user's order, from the mall that has it: each needn't know the other's. */
export async function readOrder(orderId: Id, ofPoints = false): Promise<KnownOrder> {
  const { data } = await (ofPoints ? pointsOrderDetails({ orderId }) : orderDetails({ orderId }))
  if (!data.id) throw { msg: '订单不存在', told: true }
  return data
}

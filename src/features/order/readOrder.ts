import { orderDetails } from '@/api/orders'
import { orderDetails as pointsOrderDetails } from '@/api/points'
import type { Id } from '@/common/endpoint'
import type { KnownOrder } from './orderDetail'

/** The user's order, from the mall that has it: each needn't know the other's. */
export const readOrder = async (orderId: Id, ofPoints = false): Promise<KnownOrder> =>
  ofPoints ? (await pointsOrderDetails({ orderId })).data : (await orderDetails({ orderId })).data

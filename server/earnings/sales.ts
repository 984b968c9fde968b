// What customers have paid for, as far as earnings and turnover care.
import type { SoldGoods } from '@/api/earnings'
import { worthFor } from '../foundationCard/cards'
import { lineRecord } from '../order/answers'
import { allOrders, type Order } from '../order/orders'
import type { World } from '../world'

export interface Sale {
  kind: 'order' | 'card'
  id: string
  buyerId: string
  brandId: number
  /** The state in the codes of the mall's orders. */
  status: number
  subStatus: number
  total: number
  freight: number
  discount: number
  /** What a foundation card paid on top of `total`. */
  byCard: number
  refunded: number
  at: number
  changedAt: number
  goods(): SoldGoods[]
}
export const COMPLETED = 3
const REFUNDED = 6

const refundedOf = ({ status, total, lines }: Order) =>
  status === REFUNDED
    ? total
    : lines.reduce(
        (sum, { price, count, discount, afterSale }) =>
          sum + Math.round(((price * count - discount) * afterSale.done) / count),
        0,
      )

const ofOrder = (world: World, order: Order): Sale => ({
  kind: 'order',
  id: order.id,
  buyerId: order.buyerId,
  brandId: order.brandId,
  status: order.status,
  subStatus: order.subStatus,
  total: order.total,
  freight: order.freight,
  discount: order.discount,
  byCard: order.lines.reduce((sum, line) => sum + worthFor(order, line), 0),
  refunded: refundedOf(order),
  at: order.createdAt,
  changedAt: order.updatedAt,
  goods: () =>
    order.lines.map((line) => {
      const { name, thumPic, price, count, skuProperties } = lineRecord(world, order, line)
      return { name, thumPic, price, count, skuProperties }
    }),
})

export const sales = (world: World): Sale[] =>
  allOrders(world)
    .filter(({ status }) => [1, 2, COMPLETED, REFUNDED].includes(status))
    .map((order) => ofOrder(world, order))

// What customers have paid for, as far as earnings and turnover care.
import { CARD_ORDER } from '@/api/cardOrders'
import type { SoldGoods } from '@/api/earnings'
import { brandsIdCloud } from '@/common/project'
import { cardTypeById } from '../cards/cardTypes'
import { cardOrders, type CardOrder } from '../cards/orders'
import { yuan } from '../units'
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

/** A card is there once it is paid. */
function ofCard({
  id,
  ownerId,
  status,
  total,
  discount,
  typeId,
  cards,
  cardPrice,
  units,
  unitPrice,
  paidAt,
}: CardOrder): Sale {
  const refunded = status === CARD_ORDER.refunded
  return {
    kind: 'card',
    id,
    buyerId: ownerId,
    brandId: brandsIdCloud,
    status: refunded ? REFUNDED : COMPLETED,
    subStatus: 0,
    total,
    freight: 0,
    discount,
    byCard: 0,
    refunded: refunded ? total : 0,
    at: paidAt!,
    changedAt: paidAt!,
    goods() {
      const { name, cover } = cardTypeById(typeId)
      const line = (what: string, price: number, count: number) => ({
        name: what,
        thumPic: cover,
        price: yuan(price),
        count,
        skuProperties: '[]',
      })
      return [line(name, cardPrice, cards), line(`${name}权益包`, unitPrice, units)].filter(({ count }) => count)
    },
  }
}

export const sales = (world: World): Sale[] => [
  ...allOrders(world)
    .filter(({ status }) => [1, 2, COMPLETED, REFUNDED].includes(status))
    .map((order) => ofOrder(world, order)),
  ...cardOrders(world)
    .filter(({ paidAt }) => paidAt)
    .map(ofCard),
]

// What customers have paid for, as far as earnings and turnover care.
import { CARD_ORDER } from '@/api/cardOrders'
import type { SoldGoods } from '@/api/earnings'
import { MALL_ORDER } from '@/api/orders'
import { brandsIdCloud } from '@/common/project'
import { allAfterSales } from '../afterSale/refunds'
import { cardTypeById } from '../cards/cardTypes'
import { cardOrders, type CardOrder } from '../cards/orders'
import { worthFor } from '../foundationCard/cards'
import { lineRecord } from '../order/answers'
import { allOrders, type Order } from '../order/orders'
import { yuan } from '../units'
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
  backToCard: number
  refundedAt: number
  at: number
  changedAt: number
  goods(): SoldGoods[]
}
export const PAID = 1
export const COMPLETED = 3
const REFUNDED = 6
/** Of an after-sale request: its last state, and the type that returns nothing. */
const SETTLED = 50
const EXCHANGE = 2

/** What has gone back to the buyer, in money and onto a foundation card. */
function refundsOf(world: World, order: Order) {
  const whole = order.status === REFUNDED
  const done =
    whole || order.lines.some(({ afterSale }) => afterSale.done)
      ? allAfterSales(world).filter(
          ({ orderId, status, type }) => orderId === order.id && status === SETTLED && type !== EXCHANGE,
        )
      : []
  const price = (lineId: number) => order.lines.find(({ id }) => id === lineId)!.price
  return {
    refunded: whole ? order.total : done.reduce((sum, { refund, freight }) => sum + refund + freight, 0),
    backToCard: whole ? cardWorth(order) : done.reduce((sum, { toCard, lineId }) => sum + toCard * price(lineId), 0),
    refundedAt: Math.min(world.now(), Math.max(order.createdAt, ...done.map(({ changedAt }) => changedAt))),
  }
}
const cardWorth = (order: Order) => order.lines.reduce((sum, line) => sum + worthFor(order, line), 0)

export const ofOrder = (world: World, order: Order): Sale => ({
  kind: 'order',
  id: order.id,
  buyerId: order.buyerId,
  brandId: order.brandId,
  status: order.status,
  subStatus: order.subStatus,
  total: order.total,
  freight: order.freight,
  discount: order.discount,
  byCard: cardWorth(order),
  ...refundsOf(world, order),
  at: order.createdAt,
  changedAt: order.updatedAt,
  goods: () =>
    order.lines.map((line) => {
      const { name, thumPic, price, count, skuProperties } = lineRecord(world, order, line)
      return { name, thumPic, price, count, skuProperties }
    }),
})

/** A card is there once it is paid; one that was opened for a newcomer, once it is activated. */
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
    status: refunded ? REFUNDED : status === CARD_ORDER.toActivate ? PAID : COMPLETED,
    subStatus: 0,
    total,
    freight: 0,
    discount,
    byCard: 0,
    refunded: refunded ? total : 0,
    backToCard: 0,
    refundedAt: paidAt!,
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
    .filter(({ status }) => [PAID, MALL_ORDER.shipped, COMPLETED, REFUNDED].includes(status))
    .map((order) => ofOrder(world, order)),
  ...cardOrders(world)
    .filter(({ paidAt }) => paidAt)
    .map(ofCard),
]

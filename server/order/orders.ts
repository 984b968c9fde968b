import type { Address } from '@/api/address'
import { PAID_IN } from '@/api/orders'
import { allAddresses } from '../address/addresses'
import { allGoods } from '../goods/goods'
import { refuse } from '../refusal'
import { staffStoreOf } from '../stores/stores'
import { records, occasion } from '../subject'
import type { World } from '../world'
import { makeOrders } from './seed'

export interface OrderLine {
  id: number
  goodId: number
  skuCode: string
  count: number
  /** What a piece costs this buyer, in cents. */
  price: number
  /** What coupons, discount cards and a foundation card take off the whole line. */
  discount: number
  lettering: string
  /** Ordered ahead of its arrival. */
  ahead: boolean
  afterSale: { asked: number; done: number }
}

export interface Order {
  id: string
  buyerId: string
  /** Who ordered it for the buyer. */
  proxyUserId: string | null
  /** The store whose staff placed it, or whose customer the buyer is. */
  storeId?: number
  /** Whose money paid it, where that isn't the buyer's: it goes back to them. */
  payerId?: string
  /** `MALL_ORDER` */
  status: number
  /** `SENDING` */
  subStatus: number
  brandId: number
  lines: OrderLine[]
  /** Points that were paid with; an order that spends some is one of the points mall. */
  points: number
  /** Bought in the points mall, for money alone. */
  atCashPrice?: true
  /** Grown on the buyer's own land. */
  farm?: true
  goodsMoney: number
  freight: number
  /** The same by brand. */
  freights: Record<number, number>
  discount: number
  total: number
  receiver: Pick<Address, 'name' | 'mobile' | 'province' | 'city' | 'area' | 'address' | 'postcode'>
  remark: string
  /** `DELIVERY` */
  deliveryWay: number
  createdAt: number
  updatedAt: number
  /** `PAID_BY` */
  paidBy: number | null
  paidByFriend: boolean
  /** Paying it made the buyer a VIP. */
  upgraded: boolean
  /** Coupons and cards that this order spends; they come back when it isn't paid. */
  vouchers: string[]
  /** Pieces that a foundation card has paid for. */
  byCard?: { goodId: number; pieces: number }
  setMeal: { id: number; name: string; count: number } | null
  promotionId: number | null
  parcel: { number: string; company: string } | null
  /** Changes of the address that were asked for, the latest first. */
  addressChanges: { id: number; from: Order['receiver']; to: Order['receiver']; at: number; done: boolean }[]
  /** Gone from the buyer's lists. */
  deleted: boolean
  /** Gone from the lists of the store, or of the agent who placed it. */
  deletedByProxy?: true
}

/** The newest first. */
export const allOrders = records('orders', (world): Order[] =>
  makeOrders(world.now(), allGoods(world), allAddresses(world), world.next),
)

export const isPointsOrder = ({ points, atCashPrice }: Order) => points > 0 || !!atCashPrice
export const buyTypeOf = ({ points, goodsMoney, atCashPrice }: Order) =>
  points ? (goodsMoney ? PAID_IN.both : PAID_IN.points) : atCashPrice ? PAID_IN.cash : PAID_IN.money

export const orderPaid = occasion<Order>('orderPaid')
export const orderShipped = occasion<Order>('orderShipped')
export const orderCompleted = occasion<Order>('orderCompleted')

/** Whether the user deals with it for its buyer: as its store's staff, or as the agent who placed it. */
export const handles = (world: World, { storeId, proxyUserId, deletedByProxy }: Order) =>
  !deletedByProxy && (storeId ? staffStoreOf(world, world.user)?.id === storeId : proxyUserId === world.user.id)

/** An order of the user's, or one that the user deals with for a customer. */
export function ownOrder(world: World, id: string | number): Order {
  const order = allOrders(world).find((one) => one.id === String(id))
  return order && (order.buyerId === world.user.id ? !order.deleted : handles(world, order))
    ? order
    : refuse('订单不存在')
}

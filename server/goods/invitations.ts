// What a promotion gives to those who bring friends.
import { MALL_ORDER } from '@/api/orders'
import { allOrders } from '../order/orders'
import type { World } from '../world'
import { allGoods, allPromotions } from './goods'

/** So many friends who buy something bring one more piece. */
export const FRIENDS_A_PIECE = 3

/** Who registered by the visitor's word while the promotion runs, and who of them has bought of its brand. */
export function invitation(world: World, promotionId: string | number) {
  const { visitor } = world
  const promotion = allPromotions(world).find(({ id }) => id === Number(promotionId))
  const brandId = allGoods(world).find((good) => good.promotionId === promotion?.id)?.brandId
  const within = (time = 0) => !!promotion && time >= promotion.from && time <= promotion.until
  const friends = world.users
    .filter(({ refereeId, registeredAt }) => visitor && refereeId === visitor.id && within(registeredAt))
    .map((friend) => ({
      ...friend,
      firstOrder: allOrders(world).find(
        (order) =>
          order.buyerId === friend.id &&
          order.brandId === brandId &&
          order.status > MALL_ORDER.unpaid &&
          order.status < MALL_ORDER.closed &&
          within(order.createdAt),
      ),
    }))
  const buyers = friends.filter(({ firstOrder }) => firstOrder)
  return { friends, buyers, further: Math.floor(buyers.length / FRIENDS_A_PIECE) }
}

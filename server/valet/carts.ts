// A customer's cart in somebody else's hands. It is not the customer's own, and no other agent or clerk shares it.
import { CHANNEL } from '@/api/goods'
import * as api from '@/api/proxyOrder'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { cartRecords, changeCart } from '../cart/cart'
import { cartAt } from '../cart/carts'
import { wantedFrom } from '../cart/wanted'
import type { Good } from '../goods/goods'
import type { World } from '../world'
import { buyerFor } from './rights'

type Key = string | number
interface Where {
  storeId?: Key
  replenish?: Key
}

export const valetCartsOf = (world: World, storeId: Key = '') => `valet ${world.user.id} at ${storeId} `
export const valetCart = (world: World, buyer: User, { storeId, replenish }: Where) =>
  cartAt(world, `${valetCartsOf(world, storeId)}for ${buyer.id}${Number(replenish) ? ' to make up' : ''}`)

/** The buyer of these goods: an agent must be the customer's in each of their brands, and a store sells only its own. */
export function buyerOf(world: World, customerId: Key | undefined, storeId: Key | undefined, goods: Good[]) {
  for (const { brandId, storeId: soldAt } of goods) {
    if (soldAt && soldAt !== Number(storeId)) refuse('该门店没有此商品')
    buyerFor(world, customerId, { storeId, brandId })
  }
  return buyerFor(world, customerId, { storeId })
}

// With a brand its goods of the mall; a store's own goods belong to no brand.
answer(api.goodsProxyCar, (of, world) => {
  const buyer = buyerFor(world, of.subUserId, of)
  return cartRecords(world.as(buyer.id), valetCart(world, buyer, of), of.brandId).filter(
    ({ saleChannel }) => (saleChannel === CHANNEL.store) === (!!of.storeId && !of.brandId),
  )
})
answer(api.goodsProxyCarAdd, (change, world) => {
  // Lines that go may have no amount any more.
  const goods = wantedFrom(
    world,
    change.shoppingCarList.map(({ id, skuCode }) => ({ id, skuCode })),
  ).map(({ good }) => good)
  const buyer = buyerOf(world, change.subUserId, change.storeId, goods)
  changeCart(world.as(buyer.id), valetCart(world, buyer, change), { ...change, addType: Number(change.addType) })
  return {}
})

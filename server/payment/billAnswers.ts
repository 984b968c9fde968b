// Orders of other kinds, as far as paying for them needs to know.
import * as api from '@/api/payment'
import { answer, refuse } from '../answer'
import { allOffers, holds } from '../foundationCard/cards'
import { allDonations } from '../projects/projects'
import { experienceCards } from '../treatment/cards'
import type { World } from '../world'
import { allOrders } from '../order/orders'

/** Refused until the money has come. */
function paid(world: World, orderId: string | number) {
  const offer = allOffers(world).find(({ id }) => id === Number(orderId))
  if (offer) return holds(world, world.user, offer.id) ? undefined : refuse('订单未支付')
  const donation = allDonations(world).find(({ id }) => id === String(orderId))
  if (donation) return donation.paidAt ? undefined : refuse('订单未支付')
  const card = experienceCards(world).find(({ id }) => id === String(orderId))
  if (card) return card.paidAt ? undefined : refuse('订单未支付')
  const goods = allOrders(world).find(({ id }) => id === String(orderId)) ?? refuse('订单不存在')
  if (goods.status === 0) refuse('订单未支付')
}
answer(api.wapPaymentResults, ({ orderId }, world) => paid(world, orderId))

// Whether the money for an order has come, as far as paying for it needs to know.
import * as api from '@/api/payment'
import { answer, refuse } from '../answer'
import { allOffers, holds } from '../foundationCard/cards'
import { paidOrders } from './payments'

// A foundation card is paid for by its offer's id, which stands for many cards.
answer(api.wapPaymentResults, ({ orderId }, world) => {
  const offer = allOffers(world).find(({ id }) => id === Number(orderId))
  if (!(offer ? holds(world, world.user, offer.id) : paidOrders(world).has(String(orderId)))) refuse('订单未支付')
})

// Orders of other kinds, as far as paying for them needs to know.
import * as api from '@/api/payment'
import { answer, refuse } from '../answer'
import { billOf, leftOf } from './billPayments'
import { allOffers, holds } from '../foundationCard/cards'
import { allDonations } from '../projects/projects'
import { yuan } from '../units'
import type { World } from '../world'
import { allOrders } from '../order/orders'

const total = (world: World, id: string | number) => yuan(billOf(world, id).total)

answer(api.stemCellsOrderOrderId, ({ orderId }, world) => ({ totalMoney: total(world, orderId) }))

/** Refused until the money has come. */
function paid(world: World, orderId: string | number) {
  const offer = allOffers(world).find(({ id }) => id === Number(orderId))
  if (offer) return holds(world, world.user, offer.id) ? undefined : refuse('订单未支付')
  const donation = allDonations(world).find(({ id }) => id === String(orderId))
  if (donation) return donation.paidAt ? undefined : refuse('订单未支付')
  const goods = allOrders(world).find(({ id }) => id === String(orderId))
  if (goods ? goods.status === 0 : leftOf(billOf(world, orderId))) refuse('订单未支付')
}
answer(api.wapPaymentResults, ({ orderId }, world) => paid(world, orderId))

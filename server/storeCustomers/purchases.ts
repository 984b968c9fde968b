// A first purchase makes a customer.
import { CAME_BY } from '@/api/storeCustomers'
import {
  appointmentBooked,
  appointmentCompleted,
  appointmentPaid,
  appointments,
  type Appointment,
} from '../booking/appointments'
import { cardOrderPaid, cardOrders } from '../cards/orders'
import { userCards } from '../cards/userCards'
import { stores } from '../stores/stores'
import { storeOrderPaid, storeOrders } from '../storeShop/orders'
import type { World } from '../world'
import { makeCustomer, storeCustomers } from './customers'

/** A visit makes its store's customer; a clinic has none. */
function booked(world: World, { placeId, userId, heldId, createdAt }: Appointment) {
  if (stores.some(({ id }) => id === placeId))
    makeCustomer(world, placeId, userId, heldId ? CAME_BY.booking : CAME_BY.purchase, createdAt)
}

// What staff merely book opens nobody's records to them: it counts once it is paid or has taken place.
appointmentBooked.on('storeCustomers', (world, one) => void (one.proxyStoreId || booked(world, one)))
appointmentPaid.on('storeCustomers', booked)
appointmentCompleted.on('storeCustomers', booked)
cardOrderPaid.on('storeCustomers', (world, { storeId, ownerId }) => makeCustomer(world, storeId, ownerId, CAME_BY.card))
storeOrderPaid.on('storeCustomers', (world, { storeId, buyerId }) =>
  makeCustomer(world, storeId, buyerId, CAME_BY.purchase),
)

storeCustomers.alsoSeed('purchases', (_, world) => {
  for (const one of userCards(world)) makeCustomer(world, one.storeId, one.ownerId, CAME_BY.card, one.openedAt)
  for (const one of cardOrders(world)) makeCustomer(world, one.storeId, one.ownerId, CAME_BY.card, one.createdAt)
  for (const one of appointments(world)) booked(world, one)
  for (const one of storeOrders(world)) makeCustomer(world, one.storeId, one.buyerId, CAME_BY.purchase, one.createdAt)
})

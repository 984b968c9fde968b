// What a customer has booked and bought at the stores.
import * as api from '@/api/teamCustomers'
import { answer } from '../answer'
import { appointments } from '../booking/appointments'
import { appointmentRecord, clinicRecord } from '../booking/present'
import { teamMember } from '../brands/standings'
import { cardOrders } from '../cards/orders'
import { cardOrderRecord } from '../cards/present'
import { paged } from '../paged'

answer(api.teamCardPage, ({ userId, page, limit }, world) => {
  const { id } = teamMember(world, userId)
  return paged(
    cardOrders(world)
      .filter(({ ownerId }) => ownerId === id)
      .map((order) => cardOrderRecord(world, order)),
    page,
    limit,
  )
})
answer(api.teamAppointPage, ({ userId, status, page, limit }, world) => {
  const { id } = teamMember(world, userId)
  const found = appointments(world).filter((one) => one.userId === id && [-1, one.status].includes(Number(status)))
  return paged(
    found.map((one) => ({ ...appointmentRecord(one), ...(one.kind === 'clinic' && clinicRecord(one)) })),
    page,
    limit,
  )
})
// This shop keeps no orders yet that a store's staff has placed at the counter.
answer(api.storeOrderList, ({ userId }, world) => teamMember(world, userId) && paged([]))

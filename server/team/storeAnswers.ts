// What a customer has booked and bought at the stores.
import * as api from '@/api/teamCustomers'
import { brandsIdCloud } from '@/common/project'
import { answer } from '../answer'
import { appointments } from '../booking/appointments'
import { workplaceOf } from '../booking/places'
import { appointmentRecord, clinicRecord } from '../booking/present'
import { teamMember } from '../brands/standings'
import { cardOrders, mayReadOrder } from '../cards/orders'
import { cardOrderRecord } from '../cards/present'
import { counterOrderRecord } from '../counter/answers'
import { counterOrders } from '../counter/orders'
import { paged } from '../paged'
import { isCustomerOf } from '../storeCustomers/customers'

/** Also for the staff of a store, who see what their customer has ordered there. */
answer(api.teamCardPage, ({ userId, page, limit }, world) => {
  // Store staff reach their customer without a team, so teamMember is asked only when the user is
  // no customer of the workplace. The id becomes text there because ownerId is compared strictly.
  const isCustomer = isCustomerOf(world, workplaceOf(world, world.user), userId)
  const id = isCustomer ? String(userId) : teamMember(world, userId, brandsIdCloud).id
  // Being allowed to see the customer is not enough: mayReadOrder still decides on each order.
  return paged(
    cardOrders(world)
      .filter((one) => one.ownerId === id && mayReadOrder(world, one))
      .map((order) => cardOrderRecord(world, order)),
    page,
    limit,
  )
})
answer(api.teamAppointPage, ({ userId, status, page, limit }, world) => {
  const { id } = teamMember(world, userId, brandsIdCloud)
  // A status of -1 matches every appointment, because -1 itself is in the list that is searched.
  // Number lets the status arrive as text.
  const found = appointments(world).filter((one) => one.userId === id && [-1, one.status].includes(Number(status)))
  // For other kinds the spread gets false and adds nothing. For a clinic, its fields come last and
  // win over equal names.
  return paged(
    found.map((one) => ({ ...appointmentRecord(one), ...(one.kind === 'clinic' && clinicRecord(one)) })),
    page,
    limit,
  )
})

answer(api.storeOrderList, ({ userId, page, limit }, world) => {
  const { id } = teamMember(world, userId, brandsIdCloud)
  const found = counterOrders(world).filter(({ buyerId }) => buyerId === id)
  return paged(
    found.map((order) => counterOrderRecord(world, order)),
    page,
    limit,
  )
})

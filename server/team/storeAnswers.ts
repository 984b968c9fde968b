// What a customer has booked and bought at the stores.
import * as api from '@/api/teamCustomers'
import { STORE_ORDER } from '@/api/storeOrders'
import { brandsIdCloud } from '@/common/project'
import { answer } from '../answer'
import { appointments } from '../booking/appointments'
import { appointmentRecord, clinicRecord } from '../booking/present'
import { teamMember } from '../brands/standings'
import { cardOrders } from '../cards/orders'
import { cardOrderRecord } from '../cards/present'
import { paged } from '../paged'
import { storeOrderRecord } from '../storeShop/orderAnswers'
import { storeOrders } from '../storeShop/orders'

answer(api.teamCardPage, ({ userId, page, limit }, world) => {
  const { id } = teamMember(world, userId, brandsIdCloud)
  return paged(
    cardOrders(world)
      .filter(({ ownerId }) => ownerId === id)
      .map((order) => cardOrderRecord(world, order)),
    page,
    limit,
  )
})
answer(api.teamAppointPage, ({ userId, status, page, limit }, world) => {
  const { id } = teamMember(world, userId, brandsIdCloud)
  const found = appointments(world).filter((one) => one.userId === id && [-1, one.status].includes(Number(status)))
  return paged(
    found.map((one) => ({ ...appointmentRecord(one), ...(one.kind === 'clinic' && clinicRecord(one)) })),
    page,
    limit,
  )
})

/** This list has codes of its own for the ends of an order. */
const ENDS: Record<number, number> = {
  [STORE_ORDER.done]: 3,
  [STORE_ORDER.timedOut]: 4,
  [STORE_ORDER.cancelled]: 5,
  [STORE_ORDER.refused]: 5,
}
const REFUNDED = 6
answer(api.storeOrderList, ({ userId, page, limit }, world) => {
  const buyer = teamMember(world, userId, brandsIdCloud)
  const rows = storeOrders(world)
    .filter(({ buyerId }) => buyerId === buyer.id)
    .map((order) => {
      const { id, type, storeName, proxyUserId, createTime, totalMoney, orderGoodsList } = storeOrderRecord(
        world,
        order,
      )
      return {
        id,
        type,
        storeName,
        proxyUserId,
        createTime,
        totalMoney,
        status: order.paid && order.ended ? REFUNDED : (ENDS[order.status] ?? order.status),
        storeRemark: '',
        orderGoodsList: orderGoodsList.map((line) => ({ ...line, pic: line.thumPic })),
      }
    })
  return paged(rows, page, limit)
})

// What a store's staff do with an appointment at their store.
import { APPOINTMENT as AT, BOOKED_AS } from '@/api/appointments'
import * as api from '@/api/storeManage'
import { answer, refuse } from '../answer'
import { appointmentById, endAppointment } from '../booking/appointments'
import { worksAt } from '../booking/rights'
import { cents } from '../units'
import type { World } from '../world'

/**
 * Every answer here goes through this check first. It gives the appointment itself, so the callers
 * change it directly.
 */
export function atOwnStore(world: World, id: string | number) {
  const one = appointmentById(world, id)
  return worksAt(world, one.placeId) ? one : refuse('仅本店员工可操作')
}
const PRICE_IS_FIXED = '订单状态已变更，不能改价'

answer(api.cancelAppoint, ({ id, reason }, world) =>
  endAppointment(world, atOwnStore(world, id), AT.cancelledByStore, reason),
)
answer(api.updateRemark, ({ appointId, remark }, world) => void (atOwnStore(world, appointId).serviceRemark = remark))
// Gives false while the price may still be changed, and refuses once the appointment is no longer
// unpaid.
answer(
  api.beforeServerCheckChangePrice,
  ({ orderId }, world) => atOwnStore(world, orderId).status !== AT.unpaid && refuse(PRICE_IS_FIXED, 0, 200, true),
)
answer(api.serverChangePrice, ({ orderId, afterMoney }, world) => {
  const one = atOwnStore(world, orderId)
  // Of a trial the whole price counts as deducted, whatever is paid.
  const isTrial = one.origin === BOOKED_AS.trial
  // The limit is the price before deductions, not the current one. With 200 to pay and 68 deducted
  // the original is 268; a change to 100 makes the deduction 168, and a later one may go up again
  // to just below 268.
  const [original, total] = [isTrial ? one.total : one.total + one.deducted, cents(afterMoney)]
  if (one.status !== AT.unpaid) refuse(PRICE_IS_FIXED)
  // Both ends are excluded, and written this way the test also refuses an amount that is not a
  // number.
  if (!(total > 0 && total < original)) refuse('改价金额不正确')
  Object.assign(one, { total, deducted: isTrial ? one.deducted : original - total })
})

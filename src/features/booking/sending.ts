// Sends a booking once, and says what a refusal means.
import { APPOINTMENT, getClinicOrderList, getStoreOrderList } from '@/api/appointments'
import type { BookedService, Booking } from '@/api/booking'
import { AT_STORE, SERVICE } from '@/api/services'
import type { Id, Reply } from '@/common/endpoint'
import { isUnanswered, sendOnce } from '@/common/sendOnce'
import { nav } from '@/platform/pages'
import { userInfo } from '@/session/user'
import { notice, reasonOf } from './tell'

const CHOOSE_AGAIN = 555

/** The appointment that a booking has made although its answer got lost. */
async function madeBy({ type, institutionType }: BookedService, booking: Booking, personName: string) {
  const query = { page: 1, limit: 5, status: '', userId: booking.applyUserId ?? userInfo.value.id }
  const { data } = await (institutionType === AT_STORE
    ? getStoreOrderList({ ...query, serviceType: type === SERVICE.flora ? type : SERVICE.oxygen })
    : getClinicOrderList(query))
  const skuId = String(booking.haldenServiceSkuDTOS[0]?.skuId)
  return data.records.find(
    (one) =>
      (one.appointStatus < APPOINTMENT.done || one.appointStatus > APPOINTMENT.refused) &&
      one.personName === personName &&
      one.serviceSkuJson.includes(skuId) &&
      (one.appointStartTime === booking.appointTime ||
        one.appointDate === booking.appointDate ||
        String(one.rosteringId) === String(booking.rosteringId)),
  )?.id
}

/** For one form. Its function resolves with the order that stands, or with nothing once the user has been told why not. */
export function bookingSender() {
  const once = sendOnce()
  /** What is looked for after a lost answer: the form may have changed since. */
  let sent: Parameters<typeof madeBy>
  return async <B extends Booking>(
    call: (booking: B) => Promise<Reply<Id>>,
    booking: B,
    service: BookedService,
    personName: string,
    staysWhenRefused = false,
  ) => {
    let reply: Reply<Id | undefined> = { code: 0, msg: '', data: undefined }
    try {
      await once(
        async () => {
          sent = [service, booking, personName]
          reply = await call(booking)
        },
        async () => !!(reply.data = await madeBy(...sent)),
      )
    } catch (failure) {
      const { confirm } = await notice(reasonOf(failure), '好的', '提示')
      if (confirm && !staysWhenRefused && !isUnanswered(failure)) await nav.back(2)
      return
    }
    if (reply.code !== CHOOSE_AGAIN) return reply.data ? { orderId: reply.data, payMoney: sent[1].payMoney } : undefined
    if ((await notice(reply.msg, '前去更换', '提示')).confirm) await nav.back()
  }
}

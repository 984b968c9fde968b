// Sends a booking once, and says what a refusal means.
import {
  APPOINTMENT,
  clinicOrderProcess,
  getClinicOrderList,
  getStoreOrderList,
  storeOrderProcess,
  type ClinicAppointment,
  type StoreAppointment,
} from '@/api/appointments'
import type { BookedService, Booking, RosterPlace } from '@/api/booking'
import { AT_STORE, SERVICE } from '@/api/services'
import type { Id, Page, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { reasonOf } from '@/common/request'
import { nav } from '@/platform/pages'
import { isUnanswered, sendOnce } from '@/session/sendOnce'
import { userInfo } from '@/session/user'
import { bookingsUrl } from './links'
import { bookedSkus } from './skus'

const CHOOSE_AGAIN = 555

/** Lists tell what each treatment cost, not always which it was. */
const inShort = (skus: readonly { price: string; appointNum: number }[]) =>
  skus
    .map(({ price, appointNum }) => `${Number(price)}×${appointNum}`)
    .sort()
    .join()

function wanted(
  { type, institutionType, serviceName }: BookedService,
  booking: Booking & RosterPlace,
  personName: string,
) {
  const { applyUserId, appointTime, appointDate, rosteringId, storeId, departmentId, addressId } = booking
  const atStore = institutionType === AT_STORE
  return {
    atStore,
    type,
    applyUserId,
    personName,
    treatment: [serviceName, ...booking.haldenServiceSkuDTOS.map(({ properties }) => properties)],
    skus: inShort(booking.haldenServiceSkuDTOS),
    appointTime,
    appointDate,
    rosteringId,
    placeId: atStore ? storeId : departmentId,
    besides: [booking.appointRemark, addressId, ...booking.extraServiceDTOS.map(({ skuId }) => skuId)],
  }
}
type Wanted = ReturnType<typeof wanted>
type Visit = Pick<StoreAppointment, 'id' | 'appointStatus' | 'appointStartTime' | 'serviceSkuJson'> &
  Partial<StoreAppointment & ClinicAppointment> & { createTime?: string }

const isOpen = ({ appointStatus }: Visit) => appointStatus < APPOINTMENT.done || appointStatus > APPOINTMENT.refused

/** Lists don't say when an appointment was made; its first step does. */
async function latestVisits(
  newest: { page: number; limit: number },
  { atStore, type, applyUserId, personName }: Wanted,
): Promise<Visit[]> {
  const query = { ...newest, status: '', userId: applyUserId ?? userInfo.value.id }
  const { data }: Reply<Page<Visit>> = await (atStore
    ? getStoreOrderList({ ...query, serviceType: type === SERVICE.flora ? type : SERVICE.oxygen })
    : getClinicOrderList(query))
  return Promise.all(
    data.records
      .filter((one) => isOpen(one) && (one.personName || personName) === personName)
      .map(async (one) => {
        const steps = (await (atStore ? storeOrderProcess : clinicOrderProcess)({ appointId: one.id })).data
        return { ...one, createTime: steps.map(({ createTime }) => createTime).sort()[0] }
      }),
  )
}

const booking = ({ type }: BookedService, customerId?: Id) =>
  sendOnce('booking', {
    look: latestVisits,
    madeAt: ({ createTime }) => createTime,
    facts: (sent: Wanted, one) => [
      // The clinics' list names nobody.
      [sent.atStore && sent.personName, one.personName ?? false],
      [sent.skus, inShort(bookedSkus(one))],
      [sent.appointTime, one.appointStartTime],
      [sent.appointDate, one.appointDate],
      [sent.rosteringId, one.rosteringId],
      [sent.placeId, one.storeId ?? one.departmentId],
    ],
    about: ({ treatment }) => treatment,
    answer: ({ id }): Reply<Id> => ({ code: 0, msg: '', data: id }),
    list: { name: '订单列表', url: bookingsUrl(type, customerId) },
  })

/** Resolves with the order that stands, or with nothing once the user has been told why not. */
export async function sendBooking<B extends Booking>(
  call: (booking: B) => Promise<Reply<Id>>,
  form: B,
  service: BookedService,
  personName: string,
  staysWhenRefused = false,
) {
  const { payMoney, applyUserId } = form
  let reply: Reply<Id>
  try {
    reply = await booking(service, applyUserId)(wanted(service, form, personName), () => call(form))
  } catch (failure) {
    const { confirm } = await msg.notice(reasonOf(failure), { title: '提示' })
    if (confirm && !staysWhenRefused && !isUnanswered(failure)) await nav.back(2)
    return
  }
  if (reply.code !== CHOOSE_AGAIN) return { orderId: reply.data, payMoney }
  if ((await msg.notice(reply.msg, { title: '提示', confirmText: '前去更换' })).confirm) await nav.back()
}

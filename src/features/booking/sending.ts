// Sends a booking once, and says what a refusal means.
import {
  APPOINTMENT,
  clinicOrderProcess,
  getClinicOrderList,
  getStoreOrderList,
  storeOrderProcess,
  type StoreAppointment,
} from '@/api/appointments'
import { CHOOSE_AGAIN, type BookedService, type Booking, type RosterPlace } from '@/api/booking'
import { AT_STORE, SERVICE } from '@/api/services'
import { appointOrderPage, storeServiceOrderPage, type ServedAppointment } from '@/api/serving'
import { toMinutes } from '@/common/dates'
import type { Decimal, Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { bear, inBackground, reasonOf } from '@/common/request'
import { pick } from '@/common/util'
import { tellUsedUp } from '@/features/goods/usedUp'
import { staffStore } from '@/features/stores/staffStore'
import { asOwnWork, nav, usePage } from '@/platform/pages'
import { isUnanswered, NEWEST, sendOnce, withId } from '@/session/sendOnce'
import { userInfo } from '@/session/user'
import { bookingsUrl } from './links'
import { bookedSkus } from './skus'

/** Lists tell what each treatment cost, not always which it was. */
const inShort = (skus: readonly { price: Decimal; appointNum: number }[]) =>
  skus
    .map(({ price, appointNum }) => `${Number(price)}×${appointNum}`)
    .sort()
    .join()

/** What a booking is about. */
interface Booked {
  service: BookedService
  personName: string
}
function wanted(
  { service, personName }: Booked,
  booking: Booking & RosterPlace,
  /** The store whose staff book it for a customer. */
  bookedBy?: Id,
) {
  // What is booked by the hour stands among the stores' visits, also in a clinic.
  const atStore = service.institutionType === AT_STORE || !!booking.appointTime
  return {
    ...pick(booking, 'applyUserId', 'appointTime', 'appointDate', 'rosteringId'),
    atStore,
    // A store visit's new person has another id once it's made.
    personsId: atStore ? undefined : booking.personsId,
    type: service.type,
    bookedBy,
    personName,
    treatment: [service.serviceName, ...booking.haldenServiceSkuDTOS.map(({ properties }) => properties)],
    skus: inShort(booking.haldenServiceSkuDTOS),
    // A clinic's visit may name the store that arranges it; its place in the roster tells where it is.
    placeId: atStore ? booking.storeId : undefined,
    besides: [booking.appointRemark, booking.addressId, ...booking.extraServiceDTOS.map(({ skuId }) => skuId)],
  }
}
type Wanted = ReturnType<typeof wanted>
type Visit = Pick<StoreAppointment, 'id' | 'appointStatus' | 'appointStartTime' | 'serviceSkuJson'> &
  Partial<
    Pick<StoreAppointment, 'personName' | 'appointDate' | 'rosteringId' | 'storeId'> & Pick<ServedAppointment, 'userId'>
  >

const isOpen = ({ appointStatus }: Visit) => appointStatus < APPOINTMENT.done || appointStatus > APPOINTMENT.refused

async function latestVisits({ atStore, personsId, type, bookedBy, applyUserId }: Wanted): Promise<Visit[]> {
  const query = { ...NEWEST, status: '' }
  const userId = applyUserId ?? userInfo.value.id
  if (!bookedBy)
    return (
      await (atStore
        ? getStoreOrderList({ ...query, userId, serviceType: type === SERVICE.flora ? type : SERVICE.oxygen })
        : // It names nobody.
          getClinicOrderList({ ...query, userId, personsId }))
    ).data.records
  // The customer may have booked it himself.
  const both = await Promise.all([
    appointOrderPage({ ...query, storeId: bookedBy, proxyType: 1 }),
    applyUserId && atStore ? storeServiceOrderPage({ ...query, userId: applyUserId }).catch(bear) : undefined,
  ])
  const visits: Visit[] = both.flatMap((reply) => reply?.data.records ?? [])
  return [...new Map(visits.map((one) => [one.id, one])).values()]
}

/** Staff also book for people whose own lists aren't theirs to read: their store's list has it. */
function listOf({ atStore, type, bookedBy, applyUserId }: Wanted, found?: Visit) {
  if (!bookedBy) return bookingsUrl(type, applyUserId)
  return found && atStore
    ? pageUrl('stemCellsCloud/appointmentDetails', { id: found.id })
    : pageUrl('stemCellsCloud/storeValetOrderList/index', { module: 'service' })
}

const bookOnce = sendOnce('booking', {
  // Without the person, whose name may be corrected before the next try.
  about: ({ treatment, applyUserId }: Wanted) => [treatment, applyUserId],
  list: (sent, found) => ({ name: '订单列表', url: listOf(sent, found) }),
  records: {
    read: latestVisits,
    isSame: (sent, one) =>
      isOpen(one) &&
      // The store's list is everybody's.
      (!sent.bookedBy || !one.userId || one.userId === sent.applyUserId) &&
      (one.personName === sent.personName || (!one.personName && !sent.atStore)) &&
      sent.skus === inShort(bookedSkus(one)) &&
      (!sent.appointTime || sent.appointTime === one.appointStartTime) &&
      (!sent.appointDate || sent.appointDate === one.appointDate) &&
      (!sent.rosteringId || sent.rosteringId === one.rosteringId) &&
      // What comes to his home names no place.
      (!sent.placeId || sent.placeId === one.storeId),
    // Nobody wants two at one time.
    state: ({ appointStatus }) => (appointStatus === APPOINTMENT.unpaid ? 'due' : 'done'),
    // Lists don't say it, but its first step does.
    async madeAt({ id: appointId }, { atStore }) {
      const { data } = await (atStore ? storeOrderProcess : clinicOrderProcess)({ appointId })
      return data.map(({ createTime }) => createTime).sort()[0]
    },
    nameOf: ({ appointDate, appointStartTime }, { personName, treatment: [service] }) =>
      [personName, toMinutes(appointDate || appointStartTime), service].join(' · '),
    answer: ({ id }): Reply<Id> => ({ code: 0, msg: '', data: id }),
  },
})

interface Sending {
  form: Booking
  send: () => Promise<Reply<Id>>
  about: Booked
  /** Whether the form still says what holds; each tells the user why not. All is asked side by side. */
  checks: () => (Promise<unknown> | boolean)[]
}

/** `pages`: over so many the form goes. */
export function useSendBooking(pages = 1) {
  /** Asked as the page opens: no booking for a customer waits for it. */
  const staffOf = usePage().query.customerId ? inBackground(staffStore).catch(bear) : undefined

  /** Answers the id of the order that stands, or nothing once he has been told why not, and led back to where he can mend it. */
  async function sendBooking({ form, send, about, checks }: Sending) {
    const visit = wanted(about, form, staffOf && (await asOwnWork(staffOf))?.id)
    let reply: Reply<Id>
    try {
      reply = await bookOnce(
        visit,
        () => withId(send()),
        async (it) => (await asOwnWork(Promise.all(checks()))).every(Boolean) && it,
      )
    } catch (failure) {
      // `reasonOf()` throws on what he has been told already.
      const why = reasonOf(failure)
      const isUsedUp = /次数不足|限购|购买上限/.test(why)
      const { confirm } = isUsedUp
        ? { confirm: !(await tellUsedUp(why, { title: '提示', orders: listOf(visit) })) }
        : await msg.notice(why, { title: '提示' })
      if (confirm && pages > 1 && !isUnanswered(failure)) await nav.back(pages)
      return
    }
    if (reply.code !== CHOOSE_AGAIN) return reply.data
    const { confirm } = await msg.notice(reply.msg, { title: '提示', confirmText: '前去更换' })
    if (confirm && pages > 1) await nav.back(pages - 1)
  }
  function asksAhead({ form, about, checks }: Sending) {
    // For staff it isn't known yet whose list that is.
    if (!staffOf) void bookOnce.look(wanted(about, form))
    checks()
  }
  return Object.assign(sendBooking, { asksAhead })
}

// Booking: every check, the shop's own amounts, and then the place and the uses are taken at once.
import { APPOINTMENT as AT } from '@/api/appointments'
import type { Booking, RosterPlace } from '@/api/booking'
import { CARD } from '@/api/serviceCards'
import { SERVICE } from '@/api/services'
import { account } from '../account/codes'
import type { User } from '../account/users'
import { findHeld, hasUses, isActive, statusOf, type HeldService, type UserCard } from '../cards/userCards'
import { kitForTransplant } from '../flora/kits'
import { refuse } from '../refusal'
import { addRegistrant, registrantOf } from '../registrants/registrants'
import { cents, HOUR, yuan } from '../units'
import type { World } from '../world'
import { appointmentBooked, appointments, goOn, isEnded, kindOf, type Appointment } from './appointments'
import { newCode } from './codes'
import { cityOf, homeServer, offers, workplaceOf } from './places'
import { addressesFor, maySee, orderedFor } from './rights'
import { serviceById, skuOf, skuSent, type Service } from './services'
import { freeShift, freeSlot, homeDate, SHIFT } from './times'

/** The reply's code that asks for another store or time. */
const CHOOSE_AGAIN = 555

type Booked = Booking & RosterPlace
/**
 * Number fields may arrive as numbers or as text, so compare them after Number or String: a bare
 * === would miss '12' against 12.
 */
type Sent = { [K in keyof Booked]: number extends Booked[K] ? Booked[K] | string : Booked[K] } & {
  experienceConfigId?: string | number | null
  refereeId?: string | number
}

/**
 * A shopLimit of 1 ties the service to the card's own store, and 2 to the stores of that store's
 * city. With other values the place doesn't matter.
 */
export const mayBeUsedAt = (card: UserCard, { shopLimit }: HeldService, storeId: number) =>
  shopLimit === 1 ? storeId === card.storeId : shopLimit !== 2 || cityOf(storeId) === cityOf(card.storeId)

/**
 * Counts appointments, not the items in them. Bookings by card are left out, and an ended one
 * makes room for another purchase.
 */
export const boughtTimes = (world: World, user: User | undefined, { id }: Service) =>
  appointments(world).filter((one) => one.userId === user?.id && one.serviceId === id && !one.heldId && !isEnded(one))
    .length

/** Whether the user can have it without a card; `code` is that of a service for cards only. */
export function checkWithoutCard(world: World, user: User, service: Service, code = 1) {
  if (service.withdrawn) refuse('该服务已下架啦')
  if (service.needsCard) refuse('该服务仅限持卡用户预约，请先开卡', code)
  // A limit of 0 means no limit. With a limit of 2 and two standing purchases, 2 >= 2 refuses the
  // third.
  if (service.limit && boughtTimes(world, user, service) >= service.limit)
    refuse('您的已购已达购买上限，暂无法继续预约服务')
}

export const finishedVisits = (world: World, personId: number) =>
  appointments(world).filter((one) => one.personId === personId && one.kind === 'clinic' && one.status === AT.done)
    .length
/** The persons who have used a card's service, the last one first. */
export const usersOf = (world: World, { id }: HeldService) => [
  ...new Set(
    appointments(world).flatMap((one) => (one.heldId === id && one.personId && !isEnded(one) ? [one.personId] : [])),
  ),
]

function whenAndWhere(world: World, sent: Sent, user: User, service: Service, card?: UserCard) {
  const kind = kindOf(service.type)
  // A clinic's refusals are all of one kind.
  const code = kind === 'clinic' ? 1 : CHOOSE_AGAIN
  // A nonzero flag asks for a visit at home; clinics send it as appointType, the others as
  // serviceLocation. A missing flag becomes NaN and counts as a visit to a place. Slots can't be
  // had at home.
  if (kind !== 'slot' && Number(kind === 'clinic' ? sent.appointType : sent.serviceLocation)) {
    // The address is looked up among those the user may use and copied below, so the appointment
    // has its own address object.
    const address =
      addressesFor(world, user).find(({ id }) => String(id) === String(sent.addressId)) ?? refuse('请选择收货地址')
    // A missing date becomes '', which parses to NaN and is refused by homeDate. Home visits have
    // a day but no hour, hence `until` equals `from`.
    const from = homeDate(world, sent.appointDate ?? '', code)
    return {
      placeId: homeServer(service.type, card?.storeId),
      address: { ...address },
      from,
      until: from,
      rosteringId: null,
    }
  }
  const placeId = Number(kind === 'clinic' ? sent.departmentId : sent.storeId)
  if (!offers(placeId, service.type)) refuse('该地点暂不提供此服务，请更换', code)
  if (kind === 'slot') {
    const from = freeSlot(world, placeId, service.type, sent.appointTime ?? '', code)
    return { placeId, address: null, from, until: from + HOUR, rosteringId: null }
  }
  // The time comes from the roster by its id; a missing id becomes 0, matches no slot and is
  // refused.
  const from = freeShift(world, placeId, sent.rosteringId ?? '', code)
  return { placeId, address: null, from, until: from + SHIFT, rosteringId: Number(sent.rosteringId) }
}

/** `wantedId`: a service of a card, or of a store. */
export function bookService(world: World, wantedId: string | number, sent: Sent) {
  const user = orderedFor(world, sent.applyUserId)
  // An id that belongs to no held service is taken as a service id, and the booking goes on
  // without a card.
  const { card, held } = findHeld(world, wantedId) ?? {}
  const service = serviceById(held?.serviceId ?? wantedId)
  const kind = kindOf(service.type)

  const items = sent.haldenServiceSkuDTOS.map(({ properties, appointNum }) => ({
    skuId: skuSent(service, properties).id,
    count: Number(appointNum),
  }))
  // An empty list gives 0 and an unreadable count gives NaN; both are refused by !uses. The counts
  // are also checked singly, since 3 and -1 would add up to a harmless-looking 2.
  const uses = items.reduce((sum, { count }) => sum + count, 0)
  if (!uses || items.some(({ count }) => !Number.isInteger(count) || count < 1) || (kind === 'slot' && uses > 1))
    refuse('预约次数有误')

  // This comes before the card checks because they need the place that was settled here.
  const place = whenAndWhere(world, sent, user, service, card)
  // Without a person's id the booking needs at least a name; `known` then stays undefined.
  const known = Number(sent.personsId) ? registrantOf(world, user, sent.personsId) : undefined
  const personName = known?.realName ?? (sent.applyUserName?.trim() || refuse('请选择预约人'))

  if (card && held) {
    if (card.ownerId !== user.id) refuse('卡片不存在')
    // A store spends the cards of other stores only on visits to itself.
    if (
      !maySee(world, card.ownerId, card.ownerId, card.storeId) &&
      (place.address || workplaceOf(world, world.user) !== place.placeId)
    )
      refuse('其他门店的卡片只能代约本店的服务，请更换门店', kind === 'clinic' ? 1 : CHOOSE_AGAIN)
    if (statusOf(world, card) !== CARD.inUse) refuse('卡片已失效')
    if (!isActive(card, held)) refuse('请先激活权益包，再预约')
    if (!hasUses(held, uses)) refuse('服务剩余次数不足')
    // Clinic services are exempt from the card's shopLimit.
    if (kind !== 'clinic' && !mayBeUsedAt(card, held, place.placeId))
      refuse('该卡片不能在此门店使用，请更换门店', CHOOSE_AGAIN)
    // useLimit counts persons, not visits. With a limit of 2 and two users, either of them may
    // book again but a third is refused. Somebody who is only named counts as 0, which usersOf
    // doesn't return, and so as a new person.
    const before = usersOf(world, held)
    if (held.useLimit && before.length >= held.useLimit && !before.includes(known?.id ?? 0))
      refuse(`该服务最多可供${held.useLimit}人使用`)
  } else checkWithoutCard(world, user, service)
  if (kind === 'flora') kitForTransplant(world, user, sent.imeiCode ?? '', true)
  // A clinic's home visit needs an earlier finished clinic appointment of the same person, so
  // somebody without a registered id is refused.
  if (kind === 'clinic' && place.address && !finishedVisits(world, known?.id ?? 0))
    refuse('预约人首次预约必须是合作门诊')

  // Extras can't be combined with a home visit, and each must be listed by the service that is
  // booked.
  const extras = sent.extraServiceDTOS.map(({ serviceId, skuId }) => {
    if (place.address || !service.extraIds.includes(Number(serviceId))) refuse('增值服务不存在')
    return { serviceId: Number(serviceId), sku: skuOf(serviceById(serviceId), skuId) }
  })
  const serviceMoney = items.reduce((sum, { skuId, count }) => sum + skuOf(service, skuId).price * count, 0)
  const trial = held?.experience
  if (trial && Number(sent.experienceConfigId) !== trial.id) refuse('新客体验请从体验入口预约')
  // A card covers the service itself, but freight and extras are still paid. Two items at 30000
  // with an extra at 5000 make 65000 without a card and 5000 with one; a trial puts its own price
  // in place of the 60000.
  const total =
    (held ? (trial?.price ?? 0) : serviceMoney) +
    (place.address || service.type === SERVICE.flora ? service.freight : 0) +
    extras.reduce((sum, { sku }) => sum + sku.price, 0)
  // The sent amount is only compared, and what is stored is the total worked out here. Both sides
  // must be in cents.
  if (cents(sent.payMoney) !== total) {
    world.complain(`A booking of ${yuan(total)} came with ${sent.payMoney}`)
    refuse('价格已发生变化，请重新预约')
  }

  const phone = sent.applyPhone.includes('-') ? sent.applyPhone : account(sent.applyPhone, sent.countryCode)
  // Whoever is served by a card is bound to it, also when only named.
  const person = known ?? (card && addRegistrant(world, user, { realName: personName, phone }))
  // The card is changed from here on, after the refusals above. A check added further down would
  // leave uses spent on a booking that failed.
  if (card && person && !card.personIds.includes(person.id)) card.personIds.push(person.id)
  if (held?.uses) held.left -= uses

  // `origin` is 1 for a trial, 0 for another card service and 2 without a card. proxyStoreId is
  // set when the booker acts for another user and has a workplace. A free booking starts without
  // an unpaid step.
  const one: Appointment = {
    ...place,
    id: String(world.next('appointment', 47001001)),
    kind,
    serviceId: service.id,
    status: AT.unpaid,
    userId: user.id,
    bookerId: world.user.id,
    proxyStoreId: (user !== world.user && workplaceOf(world, world.user)) || null,
    refereeId: String(sent.refereeId ?? ''),
    personId: person?.id ?? null,
    personName,
    phone,
    remark: sent.appointRemark ?? '',
    confirmedFor: null,
    imeiCode: kind === 'flora' ? sent.imeiCode! : '',
    items,
    extras: extras.map(({ serviceId, sku }) => ({ serviceId, skuId: sku.id })),
    origin: trial ? 1 : held ? 0 : 2,
    userCardId: card?.id ?? null,
    heldId: held?.id ?? null,
    serviceMoney,
    deducted: trial ? serviceMoney : 0,
    total,
    paid: null,
    storeCode: kind === 'slot' ? newCode() : '',
    writeOffWay: null,
    createdAt: world.now(),
    steps: total ? [{ status: AT.unpaid, at: world.now(), remark: '' }] : [],
    deleted: false,
  }
  // New ones go to the front, and usersOf relies on this order to give the last user first.
  appointments(world).unshift(one)
  appointmentBooked(world, one)
  // Nothing will be paid for a free booking, so it is moved on at once; others stay unpaid for
  // now.
  if (!total) goOn(world, one)
  return one
}

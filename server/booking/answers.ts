// From the offer to the booking.
import * as api from '@/api/booking'
import { addressProxyPage } from '@/api/customers'
import * as offer from '@/api/services'
import { useUpCode } from '../account/codes'
import { answer, refuse } from '../answer'
import { cardTypeById } from '../cards/cardTypes'
import { findHeld } from '../cards/userCards'
import { paged } from '../paged'
import { knowsPerson, personRecord, personRecords } from '../registrants/present'
import { registrants, registrantsOf } from '../registrants/registrants'
import { madeOnce } from '../repeats'
import { records } from '../subject'
import { yuan } from '../units'
import { appointmentById } from './appointments'
import { cityOf, listsService, offers, placeRecord } from './places'
import { summaryOf } from './present'
import { addressesFor, orderedFor } from './rights'
import { extrasOf, serviceById, serviceRecord, services } from './services'
import { bookService, boughtTimes, checkWithoutCard, finishedVisits, usersOf } from './submit'
import { freeSlot, homeDates, roster, serviceDays } from './times'

const { SERVICE } = offer
/**
 * The order here is the order of the groups in the answer.
 */
const GROUPS = [
  [SERVICE.oxygen, '微压氧'],
  [SERVICE.beauty, '美容护理'],
  [SERVICE.graphene, '石墨烯'],
  [SERVICE.clinic, '健康定制'],
  [SERVICE.flora, '菌群移植'],
] as const

// Withdrawn services are left out, but a group that the store lists stays even if its services are
// all withdrawn.
answer(offer.getStoreServiceList, ({ storeId }) =>
  GROUPS.filter(([type]) => listsService(Number(storeId), type)).map(([type, name]) => ({
    name,
    serviceVOList: services.filter((one) => one.type === type && !one.withdrawn).map((one) => serviceRecord(one)),
  })),
)
// A withdrawn service is still answered here, with putawayStatus 0. A limit of 0 means no limit,
// so isLimit is 0 as well.
answer(offer.getStoreServiceDetail, ({ id, userId }, world) => {
  const service = serviceById(id)
  return {
    ...serviceRecord(service),
    putawayStatus: Number(!service.withdrawn),
    isLimit: Number(service.limit > 0),
    limitAmount: service.limit,
    appointNum: boughtTimes(world, world.userById(userId), service),
    storeId: null,
    serviceDateil: `<p>${service.brief}。由受过培训的顾问一对一服务，用品一客一换。</p><p>孕期、发热或正在接受治疗的客人，请先咨询医生。</p><img src="${service.picture}">`,
  }
})

/** Rules that somebody doesn't want to see again, as "user type". */
const known = records('knownBookingRules', () => new Set<string>())
// The text is empty for slot services, and for others once this user has switched it off for that
// type.
answer(offer.haldenAppointRuleDescription, ({ serverType }, world) =>
  offer.isSlotService(serverType) || known(world).has(`${world.user.id} ${serverType}`)
    ? ''
    : '<p>1. 提交申请后，工作人员会在一个工作日内致电确认时间与地点。</p><p>2. 请预约人本人携带有效证件前往；首次预约须在合作门诊完成。</p><p>3. 确认之前可以随时取消，卡内次数与已付费用原路退回。</p>',
)
answer(
  offer.haldenAppointRuleDescriptionswitch,
  ({ serverType }, world) => void known(world).add(`${world.user.id} ${serverType}`),
)

// Sorted before paging, so the default address is on the first page; the others keep their order
// among themselves.
answer(addressProxyPage, ({ proxyUserId, page, limit }, world) =>
  paged(
    addressesFor(world, orderedFor(world, proxyUserId)).sort((a, b) => b.isDefault - a.isDefault),
    page,
    limit,
  ),
)

// serviceId names the service held on a card, not the one in the catalogue, which is found through
// held.serviceId. An unknown id and a card of another owner get the same refusal, because a
// missing card has no ownerId to match.
answer(api.haldenUserCardService, ({ serviceId, applyUserId }, world) => {
  const user = orderedFor(world, applyUserId)
  const found = findHeld(world, serviceId)
  if (found?.card.ownerId !== user.id) refuse('卡片服务不存在')
  const { card, held } = found
  const service = serviceById(held.serviceId)
  // The persons who have used this held service. Once they reach useLimit, only they can be
  // chosen: with a limit of 2 and two users so far, the card's other persons are no longer listed.
  // Without a limit all persons of the card are.
  const before = usersOf(world, held)
  return {
    userCardId: card.id,
    serviceId: service.id,
    amountType: Number(!held.uses),
    amount: held.total,
    lastAmount: held.left,
    useLimit: held.useLimit,
    shopLimit: held.shopLimit,
    storeCityId: cityOf(card.storeId),
    latestPersonsId: before[0] ?? null,
    appointPersonList: personRecords(world, held.useLimit && before.length >= held.useLimit ? before : card.personIds),
    reinfusionPersonsList: registrantsOf(world, user).map((one) => personRecord(world, one)),
    extraServices: extrasOf(service),
    experiencePrice: held.experience ? yuan(held.experience.price) : null,
    experienceConfigId: held.experience?.id ?? null,
    cardSnapshot: JSON.stringify({ name: cardTypeById(card.typeId).name }),
    haldenStore: offers(card.storeId, service.type) ? placeRecord(card.storeId) : undefined,
    haldenServiceSnapshot: serviceRecord(service),
  }
})
// The check runs before the answer is built, so a customer who may not book without a card gets
// its refusal. A place that doesn't offer the service gives a null store, not a refusal.
answer(api.haldenIndependentService, ({ serviceId, storeId, applyUserId }, world) => {
  const service = serviceById(serviceId)
  checkWithoutCard(world, orderedFor(world, applyUserId), service)
  return {
    haldenServiceVO: serviceRecord(service),
    haldenStore: offers(Number(storeId), service.type) ? placeRecord(storeId) : null,
    userCardId: null,
    serviceId: service.id,
    type: service.type,
  }
})
answer(api.getExtraServiceList, ({ serviceId }) => extrasOf(serviceById(serviceId)))
// The store is checked first, so a store that doesn't list the service is reported before any rule
// about the customer.
answer(api.checkServiceSku, ({ userId, serviceId, storeId }, world) => {
  const service = serviceById(serviceId)
  if (!listsService(Number(storeId), service.type)) refuse('当前门店暂不提供此服务，请更换门店')
  checkWithoutCard(world, orderedFor(world, userId), service, 666)
})

answer(api.getAvailableServiceTime, ({ storeId, appointServiceType, endTime }, world) =>
  serviceDays(world, Number(storeId), Number(appointServiceType), endTime),
)
// The slot that freeSlot finds is thrown away; the caller learns only whether the call went
// through.
answer(
  api.checkAppointment,
  ({ storeId, serviceType, appointTime }, world) =>
    void (world.user && freeSlot(world, Number(storeId), Number(serviceType), appointTime)),
)
// A non-zero serviceLocation answers the home dates without looking at the store. Otherwise a
// store that doesn't offer the service gets an empty list, not a refusal.
answer(api.storeRosteringGetRosteringList, ({ storeId, serviceType, serviceLocation }, world) =>
  Number(serviceLocation)
    ? homeDates(world)
    : offers(Number(storeId), Number(serviceType))
      ? roster(world, Number(storeId))
      : [],
)
// Same choice for a department, but always tested against the clinic service, as no service type
// is sent.
answer(api.departmentRosteringGetRosteringList, ({ appointType, departmentId }, world) =>
  Number(appointType)
    ? homeDates(world)
    : offers(Number(departmentId), SERVICE.clinic)
      ? roster(world, Number(departmentId))
      : [],
)
// An unknown person and one who isn't the caller's customer are refused with different texts; the
// visits are counted only after both tests.
answer(api.getFinishedAppointNum, ({ personId }, world) => {
  const { id, userIds } = registrants(world).find((one) => one.id === Number(personId)) ?? refuse('预约人不存在')
  return knowsPerson(world, userIds) ? finishedVisits(world, id) : refuse('该用户不是您的客户')
})
answer(
  api.haldenSaveValidPhone,
  ({ phone, countryCode, code }, world) =>
    world.user && useUpCode(world, { mobile: phone, countryCode, code, type: api.BOOKING_CODE }),
)

// Store and department bookings share one path. The booking is handed over as a function, so
// madeOnce decides whether it runs for a repeated request.
for (const call of [api.haldenStoreAppoint, api.haldenDepartmentAppoint])
  answer(call, (sent, world) => madeOnce(world, sent, () => bookService(world, sent.userServiceId, sent)))
// Without a card the first argument is the id of a catalogue service, where the calls above pass
// the one held on a card. serviceById resolves the id that was sent before booking.
answer(api.haldenStoreAppointNoCard, (sent, world) =>
  madeOnce(world, sent, () => bookService(world, serviceById(sent.serviceId).id, sent)),
)
// appointmentById refuses deleted bookings and readers who are neither involved nor staff of the
// place, so the summary needs no check of its own.
for (const call of [api.getHaldenStoreAppointShort, api.getHaldenDepartmentAppointShort])
  answer(call, ({ orderId }, world) => summaryOf(appointmentById(world, orderId)))

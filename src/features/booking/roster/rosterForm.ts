// A booking by roster: how many uses may be chosen, what it costs, what is missing, and what is sent.
import type { BookedExtra, BookedSku, CardBooking, ExtraService, NamedSku } from '@/api/booking'
import { AT_STORE, SERVICE } from '@/api/services'
import type { Id } from '@/common/endpoint'
import { add, AMOUNT_UNKNOWN, mul } from '@/common/money'
import type { RosterForm, ServiceAppointment } from '../draft'
import type { Offer } from '../offer'
import { propertiesOf, serviceSkuText } from '../skus'

/**
 * This is both a limit and a mark: countProblem recognises by it that no card sets the bound, and
 * words its message accordingly.
 */
const MOST = 999
export const isOfClinic = ({ service }: Offer) => service.institutionType !== AT_STORE
export const isFlora = ({ service }: Offer) => service.type === SERVICE.flora
export const placeWord = (offer: Offer) => (isOfClinic(offer) ? '门诊' : '门店')
// What is booked by the hour comes here only from other teams' pages.
const trialOf = ({ service, trial }: Offer) =>
  service.type === SERVICE.oxygen || service.type === SERVICE.graphene ? trial : undefined
/** One SKU, once. */
export const isSingle = (offer: Offer) => offer.service.type === SERVICE.graphene || !!trialOf(offer)

const chosenOf = (skus: readonly BookedSku[]) => skus.filter(({ select }) => select)
/**
 * A chosen SKU without a number counts as 0, so a form with nothing but such SKUs is reported as
 * having no uses chosen.
 */
const timesBooked = (skus: readonly BookedSku[]) =>
  chosenOf(skus).reduce((sum, { appointNum }) => sum + (appointNum ?? 0), 0)
/** How often that SKU can be booked beside the others, of which a single choice takes the place. */
export function mostTimes(offer: Offer, skus: readonly BookedSku[], sku: BookedSku) {
  const { held } = offer
  // Without a card, or with one whose amountType isn't 0 or empty, what is left on it sets no
  // bound.
  if (!held || held.amountType) return MOST
  // The SKU is left out by identity, so it must be the very object in the list; a copy would be
  // counted against itself. With 3 uses left and 2 and 1 chosen, the first may go up to 3 - 1 = 2.
  return held.lastAmount - (isSingle(offer) ? 0 : timesBooked(skus.filter((other) => other !== sku)))
}

export function countProblem(typed: string, offer: Offer, skus: readonly BookedSku[], sku: BookedSku) {
  // Empty input lands here too, since Number('') is 0. The order matters: 1.5 gets its own message
  // below, and 1e1, which Number would read as 10, is stopped by the test for digits.
  if (Number(typed) === 0) return '次数只能为正整数哦~'
  if (typed.includes('.')) return '次数只能为整数'
  if (!/^\d+$/.test(typed.trim())) return '请输入正确的数量'
  // Once is always allowed, though the card may have been used elsewhere since.
  const most = Math.max(1, mostTimes(offer, skus, sku))
  if (Number(typed) <= most) return ''
  return most === MOST ? '次数不能在增加了哦' : `最多可输入${most}次`
}

/** What can be added: a value-added service by its first SKU, a pick-up by each of its places. */
export const extraChoices = (list: readonly ExtraService[]): BookedExtra[] =>
  list.flatMap(({ type, serviceId, serviceName, pickAirAddress, haldenServiceSkus }) =>
    (type === SERVICE.pickUp ? haldenServiceSkus : haldenServiceSkus.slice(0, 1)).map((sku) => {
      // A pick-up's place is the first property of its SKU, and its name and price go before those
      // of the SKU and the service.
      const place = type === SERVICE.pickUp ? propertiesOf(sku)[0] : undefined
      return {
        type,
        serviceId: (type !== SERVICE.pickUp && sku.serviceId) || serviceId,
        serviceName,
        skuId: sku.skuId,
        price: place?.price ?? sku.price,
        pickAirAddress: place?.name ?? pickAirAddress,
      }
    }),
  )

export function costOf(offer: Offer, { skus, atHome, extras }: RosterForm) {
  // All chosen SKUs are summed even if a card covers them: 99.90 × 2 + 99.90 × 1 = 299.7. Whether
  // that has to be paid is decided below.
  const serviceMoney = chosenOf(skus).reduce((sum, { price, appointNum }) => add(sum, mul(price, appointNum)), 0)
  // Flora is charged freight at the store as well. A missing or empty freight counts as 0.
  const freight = atHome || isFlora(offer) ? offer.service.freight || 0 : 0
  const extraMoney = atHome ? 0 : extras.reduce((sum, { price }) => add(sum, price), 0)
  const trial = serviceMoney ? trialOf(offer) : undefined
  // With a card the service itself costs nothing, unless a trial applies, which then costs its own
  // price. Without a card the full sum is due: 299.7 and a freight of 25 at home make 324.7.
  const forService = offer.held ? (trial?.price ?? 0) : serviceMoney
  return {
    serviceMoney,
    freight,
    extraMoney,
    deductMoney: trial ? serviceMoney : 0,
    payMoney: add(forService, add(freight, extraMoney)),
  }
}

export function rosterProblem(offer: Offer, form: RosterForm, draft: ServiceAppointment) {
  // The first gap found is the one that is told, so the order of these lines is the order in which
  // the user is led through the form.
  if (!timesBooked(form.skus)) return '请选择预约次数'
  if (isFlora(offer) && !draft.imeiCode) return '请选择菌群检测单'
  if (!draft.person?.id) return '请选择预约人'
  if (form.atHome && !form.address?.id) return '请选择收货地址'
  if (!form.atHome && !draft.appointmentLocation) return `请选择预约${placeWord(offer)}`
  if (!(form.atHome ? form.date : form.shift)) return '请选择服务时间'
  // An amount that can't be reckoned comes out as NaN and blocks the booking, rather than being
  // sent as a price.
  return Number.isNaN(costOf(offer, form).payMoney) ? AMOUNT_UNKNOWN : ''
}

function named(sku: BookedSku): NamedSku {
  const proper = propertiesOf(sku)
  return proper.length ? { ...sku, proper, name: serviceSkuText(sku) } : sku
}

/**
 * It relies on a person being in the draft, so call it only after rosterProblem has returned an
 * empty string.
 */
export function bookingOf(offer: Offer, form: RosterForm, draft: ServiceAppointment, applyUserId?: Id): CardBooking {
  const { atHome } = form
  const place = draft.appointmentLocation
  const when = atHome
    ? { appointDate: form.date, addressId: form.address?.id }
    : { rosteringId: form.shift?.id, departmentId: place?.id }
  const where = isOfClinic(offer)
    ? { appointType: Number(atHome), appointDepartmentName: atHome ? (place?.name ?? '') : undefined }
    : {
        storeId: atHome ? undefined : place?.id,
        ...(isFlora(offer) && { serviceLocation: Number(atHome), imeiCode: draft.imeiCode, addressId: '' }),
      }
  // The order of the spreads matters: for flora the empty addressId in where is replaced by the
  // chosen one in when at home, and stays empty at the store.
  return {
    ...costOf(offer, form),
    ...where,
    ...when,
    userServiceId: offer.id,
    applyUserId,
    personsId: draft.person!.id,
    applyPhone: draft.phone ?? '',
    countryCode: draft.countryCode ?? '86',
    code: '',
    appointRemark: draft.remarks ?? '',
    experienceConfigId: trialOf(offer)?.id ?? null,
    haldenServiceSkuDTOS: chosenOf(form.skus).map(named),
    extraServiceDTOS: atHome ? [] : form.extras,
  }
}

// The state of a booking by roster. Times and extras follow the place, the mode and the flora test by themselves.
import { computed, reactive, shallowRef, watch } from 'vue'
import type { Address } from '@/api/address'
import * as api from '@/api/booking'
import { addressProxyPage, type StoreCustomer } from '@/api/customers'
import { ASKED_BY, PAY_FOR } from '@/api/payment'
import { isSlotService, SERVICE } from '@/api/services'
import { timeFormat } from '@/common/dates'
import { latest } from '@/common/latest'
import { money } from '@/common/money'
import { isWrong, msg } from '@/common/msg'
import { only } from '@/common/only'
import { pageUrl } from '@/common/pageUrl'
import { splitPhone } from '@/common/phone'
import { bear, inBackground } from '@/common/request'
import { chosenAddress, readChosen, usualAddress } from '@/features/address/address'
import { goesAsSeen } from '@/features/address/receiver'
import { same } from '@/kit/edit/merge'
import { readAll } from '@/kit/lists/paged'
import { leadsTo, nav, onLoad, onReturn, usePage } from '@/platform/pages'
import { userInfo } from '@/session/user'
import { readCustomer } from '../customer'
import { bookedPerson, locationOf, useServiceAppointment, type RosterForm, type ServiceAppointment } from '../draft'
import { placesFor, readOffer, type Offer } from '../offer'
import { isBound, isPersonAsSeen, readPersons, usualPerson } from '../persons'
import { useSendBooking } from '../sending'
import { canBeHad } from '../times/slots'
import { bookingOf, extraChoices, isOfClinic, isFlora, rosterProblem } from './rosterForm'

/**
 * The clinic is asked for first; what is neither clinic nor booked by slot counts as coming from
 * the service list.
 */
const askedBy = (type: number) =>
  type === SERVICE.clinic ? ASKED_BY.clinicList : isSlotService(type) ? ASKED_BY.slotBooking : ASKED_BY.serviceList

/**
 * Loading fills the offer, the form and the gaps in the draft. Watchers on these then read the
 * roster and the extras, and submit checks, sends and leaves the page. Each slow read takes a
 * token first, so an answer that has been overtaken is dropped.
 */
export function useRosterBooking(withCard: boolean) {
  const { query } = usePage()
  const offer = shallowRef<Offer>()
  const customer = shallowRef<StoreCustomer>()
  const { draft: chosen, change, fillEmpty } = useServiceAppointment()
  const onlyTest = shallowRef<api.FloraTest>()
  /** Where no flora test has been chosen, the only one is meant, if it's of whoever is booked. */
  const draft = computed((): ServiceAppointment => {
    // The test found is merged in here and not written to the stored draft, so it drops out by
    // itself once a person with another name is chosen.
    const { person, imeiCode } = chosen.value
    const test = onlyTest.value
    if (imeiCode || !test || (person && person.name !== test.userName)) return chosen.value
    return { ...chosen.value, imeiCode: test.imeiCode, testedPerson: test.userName }
  })
  const sendBooking = useSendBooking()
  // What the draft kept of an earlier form is spread last and replaces the defaults.
  const form = reactive<RosterForm>({ skus: [], atHome: false, date: '', extras: [], ...draft.value.roster })
  // A watcher on a reactive object is deep, so a change of one SKU's number also reaches the
  // draft.
  watch(form, () => change({ roster: { ...form } }))
  /** Nothing until it has been loaded. */
  const rosterDays = shallowRef<api.RosterDay[]>()
  const extras = shallowRef<api.BookedExtra[]>([])
  const addressList = shallowRef<Address[]>([])
  const placeId = computed(() => draft.value.appointmentLocation?.id)

  /** What is chosen of it stays. */
  function take(read: Offer) {
    // Keeping the old object when nothing differs spares the watchers: otherwise each return to
    // the page would read roster and extras anew.
    if (same(read, offer.value)) return
    const skus = read.service.haldenServiceSkus
    // Earlier choices are found again by the properties text; price and the rest come from the new
    // reading. A SKU not seen before starts with one use, and is selected if it is the only one
    // or, without a card, the first. Of three new SKUs a card thus selects none.
    form.skus = skus.map((sku, i) => {
      const { select = skus.length === 1 || (!withCard && !i), appointNum = 1 } =
        form.skus.find(({ properties }) => properties === sku.properties) ?? {}
      return { ...sku, select, appointNum }
    })
    offer.value = read
  }
  onLoad(async () => {
    // Both are read side by side, and nothing below runs if either fails.
    const [read, who] = await Promise.all([readOffer(query, withCard), readCustomer(query.customerId)])
    const usual = read.held && (usualPerson(read.held, query) ?? only(read.held.appointPersonList))
    // No SKUs means that no form was restored, so only then is the mode preset. This has to come
    // before take, which fills the SKUs.
    if (!form.skus.length) form.atHome = isFlora(read)
    const person = usual && bookedPerson(usual)
    const appointmentLocation = read.store && locationOf(read.store)
    fillEmpty({ ...splitPhone((who ?? userInfo.value).phone), appointmentLocation, person })
    // A bound card decides who is booked, so its person is written even over one chosen earlier,
    // which fillEmpty would leave alone.
    if (read.held && isBound(read.held)) change({ person })
    customer.value = who
    take(read)
    // These lookups aren't awaited: the page can be used meanwhile, and their results reach the
    // form through the draft and the watchers.
    if (!placeId.value) void takeOnlyPlace(read)
    // A card would be bound to whom it's booked for.
    if (!read.held && !draft.value.person) void takeOnlyPerson()
    if (isFlora(read)) void takeOnlyTest()
    if (form.atHome) await loadAddress()
  })
  async function takeOnlyPlace(read: Offer) {
    const place = only((await inBackground(() => placesFor(read)).catch(bear))?.data ?? [])
    // The place is checked again after the wait, because the user may have chosen one himself in
    // the meantime; his choice stands.
    if (place && !placeId.value) change({ appointmentLocation: locationOf(place) })
  }
  async function takeOnlyPerson() {
    const { customerId: applyUserId = '' } = query
    const person = only((await inBackground(() => readPersons({ applyUserId })).catch(bear))?.others ?? [])
    // As with the place, somebody chosen during the reading isn't replaced.
    if (person && !draft.value.person) change({ person: bookedPerson(person) })
  }
  async function takeOnlyTest() {
    const { customerId: userId = '' } = query
    // No second check is needed here, since draft prefers a test that was chosen to this one.
    onlyTest.value = only((await inBackground(() => api.getFloraList({ userId })).catch(bear))?.data ?? [])
  }

  const fromBook = chosenAddress.use()
  watch(
    fromBook,
    (picked) => {
      // Clearing the value below runs the watcher once more with undefined, which ends here. The
      // clearing lets the same address be picked again later and still be noticed.
      if (!picked?.id) return
      form.address = picked
      fromBook.value = undefined
    },
    { immediate: true },
  )
  async function loadAddress() {
    if (customer.value) {
      const proxyUserId = customer.value.id
      // For a customer the list is read by his id. The chosen address is looked up again in it, so
      // corrections show; if it is gone, the first takes its place, or none if the list is empty.
      addressList.value = await readAll((page) => addressProxyPage({ proxyUserId, ...page }), 100)
      form.address = addressList.value.find(({ id }) => id === form.address?.id) ?? addressList.value[0]
    } else {
      // A user's own address is read anew through the getter, and if that fails the usual one is
      // taken.
      form.address = await readChosen(() => form.address).catch(usualAddress)
    }
  }
  // Meanwhile the card may have been used elsewhere, and the address in the form changed or deleted.
  onReturn(() => readOffer(query, withCard).then(take).catch(bear))
  onReturn(() => (form.atHome ? loadAddress() : undefined))

  /** What is chosen so far. A time counts only once the roster says that it can be had. */
  const filled = computed(() => (rosterDays.value ? form : { ...form, shift: undefined, date: '' }))
  const startRoster = latest()
  /** The days that can be had; nothing while it's read once more, or something that it needs isn't chosen. */
  async function readRoster() {
    const isLatest = startRoster()
    const { atHome } = form
    const { imeiCode } = draft.value
    const storeId = placeId.value ?? ''
    // Clearing the days also hides the shift and the date in filled, so nothing can be submitted
    // on a roster that is being replaced. The form itself keeps them, to be matched against the
    // new days.
    rosterDays.value = undefined
    // The token is taken before this return, so an earlier reading still under way can't fill in
    // days after the place or the test has been cleared.
    if (!offer.value || (!atHome && !storeId) || (isFlora(offer.value) && !imeiCode)) return
    const { data } = await (isOfClinic(offer.value)
      ? api.departmentRosteringGetRosteringList({ departmentId: storeId, appointType: atHome ? 1 : 0 })
      : api.storeRosteringGetRosteringList({
          storeId: atHome ? 0 : storeId,
          serviceType: offer.value.service.type,
          serviceLocation: Number(atHome),
          imeiCode,
        }))
    if (!isLatest()) return
    const days = data ?? []
    // At home: the first and the last date, or only the first.
    const [first = '', last] = days.map(({ rosteringDate }) => rosteringDate)
    const slots = days.flatMap(({ rosteringVOList }) => rosteringVOList ?? [])
    // The shift is kept if the new roster still has its id and it can be had, and it becomes the
    // new object, not the old one.
    form.shift = atHome ? undefined : slots.find((slot) => slot.id === form.shift?.id && canBeHad(slot))
    // Dates are compared as text, which needs them as year-month-day. With 2026-05-02 and
    // 2026-05-09 as bounds, 2026-05-01 moves to the first and 2026-05-05 stays. Without a last
    // date only the lower bound holds, and without days the date becomes empty.
    if (!atHome) form.date = ''
    else if (!first || form.date < first || (last && form.date > last)) form.date = first
    // The days are set last, when shift and date already fit them, because filled shows both as
    // soon as the days are there.
    return (rosterDays.value = days)
  }
  // By getters: with a shallow ref among its sources a watcher runs at every change of the draft.
  watch([() => offer.value, placeId, () => form.atHome, () => draft.value.imeiCode, () => timeFormat()], readRoster)
  // It may have been left while it was read.
  onReturn(() => (rosterDays.value ? undefined : readRoster()))

  const startExtras = latest()
  watch([() => offer.value, placeId], async ([read, storeId], [, before]) => {
    const isLatest = startExtras()
    // Extras belong to a place, so a change of place drops them. When the first place is set there
    // is none before it, and extras restored from the draft survive.
    if (before && storeId !== before) form.extras = []
    extras.value = []
    if (!read || !storeId || (read.held && !read.held.haldenServiceSnapshot.isExtraService)) return
    // For the store that came with the card the extras are already in it and need no request; for
    // another place they are asked for.
    const list =
      read.held && read.store?.id === storeId
        ? read.held.extraServices
        : (
            await api.getExtraServiceList({
              userCardId: read.userCardId ?? '',
              serviceId: read.serviceId,
              institutionType: read.service.institutionType,
              storeId,
            })
          ).data
    if (!isLatest()) return
    extras.value = extraChoices(list ?? [])
    // Chosen extras are replaced by their new counterparts, so their prices are current, and those
    // no longer offered fall away. Both SKU and pick-up address have to agree.
    form.extras = extras.value.filter((extra) =>
      form.extras.some((one) => one.skuId === extra.skuId && one.pickAirAddress === extra.pickAirAddress),
    )
  })

  /** A clinic comes to the home only of somebody who has been there. */
  async function mayBeAtHome() {
    if (offer.value!.service.type !== SERVICE.clinic) return true
    const personId = draft.value.person?.id
    if (!personId) return !isWrong('请选择预约人')
    // A count of 0 or none means no finished visit yet, and home is refused.
    return !isWrong((await api.getFinishedAppointNum({ personId })).data ? '' : '预约人首次预约必须是合作门诊')
  }
  const startSwitch = latest()
  async function setAtHome(atHome: boolean) {
    const isLatest = startSwitch()
    // The token was taken even when the mode is unchanged. If home is tapped at the store and
    // store again while the check runs, the second tap ends here but makes the first one's answer
    // stale, so the form stays at the store.
    if (atHome === form.atHome || (atHome && !(await mayBeAtHome())) || !isLatest()) return
    form.atHome = atHome
    if (atHome) await loadAddress()
  }
  watch(
    () => draft.value.person?.id,
    async (id) => {
      // A newly chosen person is held to the same rule: the mode falls back, and the watcher above
      // then reads the roster for the place.
      if (id && offer.value && form.atHome && !(await mayBeAtHome())) form.atHome = false
    },
  )

  /** Who shares the address book may have corrected or deleted it: he sees where it goes before it does. */
  async function addressHolds() {
    // It is remembered before the reload, which replaces form.address. If the reload fails, the
    // address in the form is compared as it stands.
    const seen = form.address!
    await inBackground(loadAddress).catch(bear)
    return goesAsSeen(seen, form.address)
  }
  leadsTo(withCard ? '/pages/stemCellsCloud/submittedSuccessfully' : '/pages/payment/index')
  const problem = () => rosterProblem(offer.value!, filled.value, draft.value)
  function booking() {
    const read = offer.value!
    // The body is built once, so what is sent is what was checked, even if the form changes while
    // the checks run. It needs a person, so problem must have found nothing before.
    const booked = bookingOf(read, filled.value, draft.value, customer.value?.id)
    return {
      form: booked,
      send: () => (isOfClinic(read) ? api.haldenDepartmentAppoint : api.haldenStoreAppoint)(booked),
      about: { service: read.service, personName: draft.value.person!.name },
      checks: () => [isPersonAsSeen({ draft: chosen, change }, customer.value?.id), !form.atHome || addressHolds()],
    }
  }
  // It returns what is missing, or starts the checks ahead of the tap, so that sending may have
  // less to wait for.
  const asks = () => problem() || sendBooking.asksAhead(booking())
  /** A transplant is made to measure. */
  async function isForPerson() {
    const { testedPerson, person } = draft.value
    // Without a name on the test there is nothing to compare; otherwise names that differ need the
    // user's consent.
    if (!testedPerson || testedPerson === person!.name) return true
    const content = `菌群检测单是${testedPerson}的，确定为${person!.name}预约吗？`
    return (await msg.showModal({ title: '提示', content })).confirm
  }
  async function submit() {
    const read = offer.value!
    const why = problem()
    if (why) return msg.toast(why)
    if (!(await isForPerson())) return
    const sending = booking()
    // No id means that the booking wasn't made, or not certainly, and that the user has been told.
    const orderId = await sendBooking(sending)
    // He is still here, and the slot may be the reason.
    if (!orderId) return readRoster()
    const { payMoney } = sending.form
    // The page is replaced, so going back doesn't lead to a form already sent. An amount of 0,
    // such as a card's use without freight or extras, skips the payment.
    await nav.replace(
      Number(payMoney)
        ? pageUrl('payment/index', {
            payMoney: money(payMoney),
            orderId,
            payBusinessType: isOfClinic(read) ? PAY_FOR.clinicVisit : PAY_FOR.storeVisit,
            source: 'halden',
            paySource: askedBy(read.service.type),
          })
        : pageUrl('stemCellsCloud/submittedSuccessfully', {
            institutionType: read.service.institutionType,
            orderId,
            customerId: query.customerId,
          }),
    )
  }

  return { draft, offer, customer, form, filled, rosterDays, extras, addressList, readRoster, setAtHome, asks, submit }
}

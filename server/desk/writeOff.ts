// Uses of a card taken at the counter: chosen, checked, and entered once.
import { APPOINTMENT as AT } from '@/api/appointments'
import { CARD_ORDER } from '@/api/cardOrders'
import { CARD } from '@/api/serviceCards'
import { isSlotService } from '@/api/services'
import { CAME_BY } from '@/api/storeCustomers'
import * as api from '@/api/writeOff'
import { CHECK } from '@/api/writeOff'
import { splitPhone } from '@/common/phone'
import { account } from '../account/codes'
import { answer, refuse } from '../answer'
import { appointments, isEnded, type Appointment } from '../booking/appointments'
import { newCode } from '../booking/codes'
import { hoursOf } from '../booking/places'
import { mayServe, servedBy, worksAt } from '../booking/rights'
import { serviceById, skuOf, skuRecord, type Sku } from '../booking/services'
import { mayBeUsedAt, usersOf } from '../booking/submit'
import { cardTypeById } from '../cards/cardTypes'
import { heldServiceRecord } from '../cards/present'
import { cardById, hasUses, isActive, statusOf, userCards, type HeldService, type UserCard } from '../cards/userCards'
import { NEWS, STORE_SERVICE, tell } from '../messages/tell'
import { addRegistrant, registrantOf, registrantsOf } from '../registrants/registrants'
import { madeOnce } from '../repeats'
import { makeCustomer, ownStore } from '../storeCustomers/customers'
import { storeById } from '../stores/stores'
import { control, records } from '../subject'
import { cents, dayText, yuan } from '../units'
import type { World } from '../world'

/**
 * Counts the uses of all lines together: 3 + 2 passes, 3 + 3 is refused.
 */
const MOST_USES = 5

const typeOf = ({ serviceId }: HeldService) => serviceById(serviceId).type
/** A newcomer's trial is paid for when it is booked, so it can't be taken here. */
const servesHere = (card: UserCard, held: HeldService, storeId: number) =>
  isActive(card, held) && isSlotService(typeOf(held)) && !held.experience && mayBeUsedAt(card, held, storeId)
/**
 * A card that isn't in use yields no services at all, whatever its counts say.
 */
const writable = (world: World, card: UserCard, storeId: number) =>
  statusOf(world, card) === CARD.inUse
    ? card.services.filter((held) => servesHere(card, held, storeId) && hasUses(held))
    : []
const visitsOf = (world: World, card: UserCard) =>
  appointments(world).filter((one) => one.userCardId === card.id && !isEnded(one))

/**
 * Sorts the card's writable services into the four groups the page expects. appointNum is the
 * number of visits still open for a service, so staff can see that some of its remaining uses are
 * already booked.
 */
function writableServices(world: World, card: UserCard, storeId: number) {
  const [services, visits] = [writable(world, card, storeId), visitsOf(world, card)]
  const group = (number: number) =>
    services
      .filter((held) => held.group === number)
      .map((held) => ({
        ...heldServiceRecord(card, held),
        appointNum: visits.filter(({ heldId }) => heldId === held.id).length,
      }))
  return {
    userCardId: card.id,
    bookingUserHaldenCardServiceVOS1: group(1),
    bookingUserHaldenCardServiceVOS2: group(2),
    bookingUserHaldenCardServiceVOS3: group(3),
    bookingUserHaldenCardServiceVOS4: group(4),
  }
}
// A card that isn't in use comes back with four empty groups, and status and orderStatus go along
// to tell why.
answer(api.cardWriteOffInfo, ({ userCardId, storeId }, world) => {
  const card = cardAtCounter(world, userCardId)
  return {
    ...writableServices(world, card, ownStore(world, storeId).id),
    status: statusOf(world, card),
    orderStatus: card.refunded ? CARD_ORDER.refunded : CARD_ORDER.done,
  }
})
// servedBy comes before any card is read, as it decides whether this store may see the customer.
answer(api.VIPWriteOffInfo, ({ userId, storeId }, world) => {
  const [id, member] = [ownStore(world, storeId).id, servedBy(world, userId)]
  // Cards with nothing to take at this store are left out. isRefund is 1 while every service
  // outside groups 1 and 2 is untouched; a group 3 service with 9 of 10 left makes it 0.
  return userCards(world)
    .filter((card) => card.ownerId === member.id && writable(world, card, id).length)
    .map((card) => ({
      ...writableServices(world, card, id),
      displayPic: cardTypeById(card.typeId).cover,
      isRefund: Number(card.services.every(({ group, left, total }) => group < 3 || left === total)),
      purchasesNum: card.packages,
    }))
})

/** Of whichever store, if its holder is this store's customer or stands at its counter. */
function cardAtCounter(world: World, id: string | number) {
  // The id may arrive as text, so it is compared as a number. If the card is missing or its holder
  // may not be served here, cardById has the last word.
  const card = userCards(world).find((one) => one.id === Number(id))
  return card && mayServe(world, world.userById(card.ownerId)!) ? card : cardById(world, id)
}

/**
 * A selection that passed chosen: at least one line, no service twice, all from one card and of
 * one type. The functions below rely on this, for instance when they read lines[0] without a test.
 */
interface Choice {
  card: UserCard
  storeId: number
  lines: { held: HeldService; sku: Sku; uses: number }[]
}
/**
 * Runs for the pre-submission and again for the check and the entry, so whatever changed in
 * between is judged anew. Whether enough uses are left isn't asked here: check does that, and can
 * then answer tooMany with the lines concerned.
 */
function chosen(
  world: World,
  storeId: number,
  userId: string | number,
  asked: api.PreSubmission['submitInfoList'],
): Choice {
  // The first line decides the card and an empty list is refused. A line from another card fails
  // below, where its service isn't found among this card's.
  const card = cardAtCounter(world, asked[0]?.userCardId ?? refuse('请勾选需要核销的权益'))
  if (card.ownerId !== String(userId)) refuse('卡片不存在')
  const lines = asked.map(({ id, submitNum, skuId }) => {
    const held = card.services.find((one) => one.id === Number(id)) ?? refuse('只能核销一种卡')
    if (!servesHere(card, held, storeId)) refuse('该权益不能在本店核销')
    // Besides 0 and fractions this turns away numbers sent as text, which would otherwise be
    // joined instead of added in the sum below.
    if (!Number.isInteger(submitNum) || submitNum < 1) refuse('核销次数有误')
    const service = serviceById(held.serviceId)
    // An empty skuId is accepted for a service without levels, whose first SKU is then taken.
    if (skuId === '' && service.levels.length) refuse('请选择规格')
    return { held, uses: submitNum, sku: skuId ? skuOf(service, skuId) : service.skus[0]! }
  })
  // The same id finds the same object, so a service named twice shrinks the set.
  if (new Set(lines.map(({ held }) => held)).size < lines.length) refuse('权益重复')
  // check looks up opening hours for the type of the first line, which holds for the rest because
  // of this rule.
  if (new Set(lines.map(({ held }) => typeOf(held))).size > 1) refuse('每张卡一次只能核销一种权益')
  if (lines.reduce((sum, { uses }) => sum + uses, 0) > MOST_USES) refuse(`每张卡一次性最多核销${MOST_USES}次权益`)
  return { card, storeId, lines }
}
/**
 * Rebuilds the choice from an entry. An entry carries its SKU in haldenServiceSkuDTOS, so the id
 * is copied to skuId, where chosen looks for it; the ticket key then comes out as it did at the
 * pre-submission.
 */
function entered(
  world: World,
  { storeId, userId, cardInfos }: Pick<api.WriteOffEntry, 'storeId' | 'userId' | 'cardInfos'>,
) {
  const lines = cardInfos.flatMap(({ submitInfoList }) => submitInfoList)
  return chosen(
    world,
    ownStore(world, storeId).id,
    userId,
    lines.map((line) => ({ ...line, skuId: line.haldenServiceSkuDTOS[0]?.skuId })),
  )
}

/**
 * Describes a choice for the counter's page without changing anything, so lastAmount is the count
 * before the write-off. check uses it too, with just the lines that ask for too many uses.
 */
function preparedCard(world: World, { card, lines }: Choice): api.PreparedCard {
  const owner = world.userById(card.ownerId)!
  // A limit of 0 means none, so it is dropped before sorting: of 0, 3 and 1 the strictest is 1,
  // not 0.
  const strictest = (limit: 'useLimit' | 'shopLimit') =>
    lines
      .map(({ held }) => held)
      .filter((held) => held[limit])
      .sort((a, b) => a[limit] - b[limit])[0]
  const limited = strictest('useLimit')
  const bound = registrantsOf(world, owner).filter(({ id }) => card.personIds.includes(id))
  // Candidates in order of preference: who used the most limited service, who has an open visit on
  // the card, then the first person bound to it. latestPersonsId takes the first one that is bound
  // to the card, or null.
  const lately = [
    ...(limited ? usersOf(world, limited) : []),
    ...visitsOf(world, card).map(({ personId }) => personId),
    bound[0]?.id,
  ]
  return {
    cardName: cardTypeById(card.typeId).name,
    userCardId: card.id,
    endTime: dayText(card.until),
    useLimit: limited?.useLimit ?? 0,
    shopLimit: strictest('shopLimit')?.shopLimit ?? 0,
    name: owner.realName,
    ...splitPhone(owner.phone),
    appointPersonList: bound.map(({ id, realName, phone }) => ({
      id,
      realName,
      userCardId: card.id,
      ...splitPhone(phone),
    })),
    latestPersonsId: lately.find((id) => bound.some((one) => one.id === id)) ?? null,
    submitWriteOffReturnSonDtos: lines.map(({ held, sku, uses }) => {
      const service = serviceById(held.serviceId)
      return {
        id: held.id,
        userCardId: card.id,
        serviceName: service.name,
        servicePic: service.picture,
        price: yuan(sku.price),
        serviceNum: uses,
        serviceType: service.type,
        lastAmount: held.left,
        useLimit: held.useLimit,
        haldenServiceSkuDTOS: [skuRecord(service, sku)],
      }
    }),
  }
}

/** Each pre-submission allows one entry. */
const tickets = records('writeOffTickets', () => new Map<string, { number: number; used: boolean }>())
/**
 * Built from the member of staff and each line's service, SKU and uses, in order. An entry with
 * another count, SKU or order of lines finds no ticket.
 */
const ticketKey = (world: World, { lines }: Choice) =>
  [world.user.id, ...lines.flatMap(({ held, sku, uses }) => [held.id, sku.id, uses])].join()

answer(api.cardWriteOffSubmit, ({ storeId, userId, submitInfoList }, world) => {
  const choice = chosen(world, ownStore(world, storeId).id, userId, submitInfoList)
  // Submitting the same choice again replaces its ticket with a new, unused one. That is what
  // allows a second, equal write-off.
  tickets(world).set(ticketKey(world, choice), { number: world.next('writeOff'), used: false })
  return { data: [preparedCard(world, choice)] }
})

/** As "store type day". */
const closed = records('closedServices', () => new Set<string>())
// The day is part of the key, so a closure lapses by itself when the date changes.
control('close-service', ({ storeId, type }: { storeId: number; type: number }, world) => {
  closed(world).add(`${storeId} ${type} ${dayText(world.now())}`)
  return {}
})

/**
 * Returns the first hindrance it meets, so the order decides what staff are told: a card with too
 * few uses and no phone number answers tooMany. It changes nothing, and the entry calls it again.
 */
function check(
  world: World,
  choice: Choice,
  { applyPhone, userName }: api.WriteOffEntry['cardInfos'][number],
): api.WriteOffCheck {
  const { card, storeId, lines } = choice
  if (statusOf(world, card) !== CARD.inUse) return { status: CHECK.cardEnded }
  const short = lines.filter(({ held, uses }) => !hasUses(held, uses))
  if (short.length) return { status: CHECK.tooMany, data: [preparedCard(world, { ...choice, lines: short })] }
  if (!applyPhone) return { status: CHECK.noPhone }
  if (!userName?.trim()) return { status: CHECK.noName }
  // It comes last: staff may go on in spite of it.
  const type = typeOf(lines[0]!.held)
  // Open means that the store keeps hours for this type and that the type wasn't closed for today.
  const open = hoursOf(storeId, type).length && !closed(world).has(`${storeId} ${type} ${dayText(world.now())}`)
  return open ? { status: CHECK.passed } : { status: CHECK.notOpenToday, serviceType: [type] }
}
/**
 * Refuses with a message instead of returning a status. Somebody who already uses the service may
 * go on when the limit is reached: with a limit of 1 and person 5132 as its user, 5132 passes and
 * 5131 is refused. A useLimit of 0 lets anybody through.
 */
function checkPersons(world: World, { lines }: Choice, personsId: string | number) {
  for (const { held } of lines) {
    const before = usersOf(world, held)
    if (held.useLimit && before.length >= held.useLimit && !before.includes(Number(personsId)))
      refuse(`该服务最多可供${held.useLimit}人使用`)
  }
}

answer(api.enterWriteOffCheck, ({ enterWriteOffDto: entry }, world) => {
  // Asked before entered, so that staff of another store get a status instead of a refusal.
  if (!worksAt(world, Number(entry.storeId))) return { status: CHECK.notStaff }
  const choice = entered(world, entry)
  checkPersons(world, choice, entry.cardInfos[0]!.personsId)
  return check(world, choice, entry.cardInfos[0]!)
})

/**
 * Carries the write-off out and expects every check to be done, since it tests neither amount,
 * count nor limit itself. It makes one appointment per use, already arrived, with the same moment
 * as start and end.
 */
function take(world: World, choice: Choice, info: api.WriteOffEntry['cardInfos'][number], writeOffWay: 0 | 1) {
  const { card, storeId, lines } = choice
  const owner = { id: card.ownerId }
  const phone = account(info.applyPhone, String(info.countryCode))
  // A personsId of 0 stands for somebody new, who is registered under the card's holder with the
  // name and phone sent.
  const person = Number(info.personsId)
    ? registrantOf(world, owner, info.personsId)
    : addRegistrant(world, owner, { realName: info.userName, phone })
  // Binds the person to the card once, which later offers them in appointPersonList.
  if (!card.personIds.includes(person.id)) card.personIds.push(person.id)
  const now = world.now()
  const made = lines.flatMap(({ held, sku, uses }) => {
    // A service whose uses is 0 isn't counted down. Otherwise two uses take left from 10 to 8 and
    // give two appointments.
    if (held.uses) held.left -= uses
    return Array.from({ length: uses }, (): Appointment => ({
      id: String(world.next('appointment', 47001001)),
      kind: 'slot',
      serviceId: held.serviceId,
      status: AT.arrived,
      userId: owner.id,
      bookerId: owner.id,
      proxyStoreId: null,
      refereeId: '',
      personId: person.id,
      personName: person.realName,
      phone,
      remark: '',
      serviceRemark: info.remark,
      placeId: storeId,
      address: null,
      from: now,
      until: now,
      rosteringId: null,
      confirmedFor: null,
      imeiCode: '',
      items: [{ skuId: sku.id, count: 1 }],
      extras: [],
      origin: 0,
      userCardId: card.id,
      heldId: held.id,
      serviceMoney: sku.price,
      deducted: 0,
      total: 0,
      paid: null,
      storeCode: newCode(),
      writeOffWay,
      createdAt: now,
      steps: [{ status: AT.arrived, at: now, remark: '' }],
      deleted: false,
    }))
  })
  appointments(world).unshift(...made)
  makeCustomer(world, storeId, owner.id, CAME_BY.booking)
  tell(world, owner, STORE_SERVICE, NEWS.card, {
    title: '权益已核销',
    content: `您的${cardTypeById(card.typeId).name}在${storeById(storeId).name}核销了${made.length}次权益。`,
    about: { jsonContent: JSON.stringify({ cardId: card.id }) },
  })
  return made
}

// Takes the uses for good. The choice is rebuilt first, because its key leads to the ticket, and
// the checks run inside madeOnce, so a repeat it recognises gets the first result instead of a
// refusal for a used ticket.
answer(api.enterWriteOff, (entry, world) => {
  const choice = entered(world, entry)
  const ticket = tickets(world).get(ticketKey(world, choice)) ?? refuse('请重新选择需要核销的权益')
  // With the ticket's number in the key, an equal entry after a new pre-submission counts as new
  // and not as a repeat.
  const ids = madeOnce(world, { entry, ticket: ticket.number }, () => {
    const info = entry.cardInfos[0]!
    // In cents, while payMoney comes in yuan: two uses at 19900 cents are due 39800, so 398 must
    // be sent.
    const due = choice.lines.reduce((sum, { sku, uses }) => sum + sku.price * uses, 0)
    const wrong = ticket.used ? 'was entered twice' : cents(entry.payMoney) !== due && `came with ${entry.payMoney}`
    if (wrong) {
      world.complain(`A write-off of ${yuan(due)} ${wrong}`)
      refuse('核销信息已变化，请重新选择')
    }
    // The card may have changed since staff last checked it. A service not open today is let
    // through, as staff may decide to go on.
    const { status } = check(world, choice, info)
    if (status !== CHECK.passed && status !== CHECK.notOpenToday) refuse('卡片状态已变化，无法核销')
    checkPersons(world, choice, info.personsId)
    const made = take(world, choice, info, Number(entry.writerType) ? 1 : 0)
    // Set last, so an entry refused above leaves its ticket open for a corrected one.
    ticket.used = true
    return { id: made.map(({ id }) => id).join(), status: AT.arrived }
  })
  return ids.split(',')
})

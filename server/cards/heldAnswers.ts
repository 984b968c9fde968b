// The cards that people hold: lists, persons, log, code, packages.
import { stemCellsCardId } from '@/api/cardTypes'
import { getValetUserServiceList } from '@/api/customers'
import * as api from '@/api/serviceCards'
import { USER } from '../account/users'
import { answer, refuse } from '../answer'
import { appointments } from '../booking/appointments'
import { renewCode } from '../booking/codes'
import { placeRecord, workplaceOf } from '../booking/places'
import { servedBy } from '../booking/rights'
import { serviceById, serviceRecord } from '../booking/services'
import { leads } from '../brands/standings'
import { paged } from '../paged'
import { registrantOf } from '../registrants/registrants'
import { doneOnce } from '../repeats'
import { records } from '../subject'
import { heldBy } from '../treatment/cards'
import { DAY, dayText, timeText, yuan } from '../units'
import type { World } from '../world'
import { cardTypeById, cardTypes, listedAs, packageOf, priceOf, renewalOptions } from './cardTypes'
import { cardTypeRecord, heldServiceRecord, userCardRecord } from './present'
import { cardById, hasUses, isActive, statusOf, userCards, type UserCard } from './userCards'

const inUse = (world: World, card: UserCard) => statusOf(world, card) === api.CARD.inUse
/**
 * The gate for binding persons, showing the code and renewing: each goes on only with a card that
 * is in use.
 */
function usableCard(world: World, id: string | number) {
  const card = cardById(world, id)
  return inUse(world, card) ? card : refuse('卡片已失效')
}
const kindOf = (card: UserCard) => listedAs(cardTypeById(card.typeId))
/**
 * The Set compares by identity, so kinds are merged only when `listedAs` returns the same object
 * for them.
 */
const kindsOf = (cards: UserCard[]) => [...new Set(cards.map(kindOf))].map(({ id, name }) => ({ id, name }))
/**
 * Needs no more than an id, so it serves the user, the visitor and a customer alike.
 */
const cardsOf = (world: World, { id }: { id: string }) => userCards(world).filter(({ ownerId }) => ownerId === id)
/**
 * One's own cards are ruled out first, so no card counts both as own and as a customer's. Having
 * opened the card is enough, even for an owner whom the user doesn't lead.
 */
const ofCustomers = (world: World) =>
  userCards(world).filter(
    ({ ownerId, openerId }) =>
      ownerId !== world.user.id && (openerId === world.user.id || leads(world, world.user, world.userById(ownerId))),
  )
/** What a store has opened for customers; only for its staff. */
const ofStore = (world: World, storeId?: string | number) =>
  workplaceOf(world, world.user) === Number(storeId)
    ? userCards(world).filter((card) => card.storeId === Number(storeId) && card.openerId !== card.ownerId)
    : refuse('您不是该门店的员工')

// Both counts are sent whichever list is asked for. A nonzero `isMyCard` picks the customers'
// cards and 0 one's own, the same reading as in `cardList`.
answer(api.cardClass, ({ isMyCard }, world) => {
  const [own, theirs] = [cardsOf(world, world.user), ofCustomers(world)]
  return {
    cardClassifyList: kindsOf(Number(isMyCard) ? theirs : own),
    myCardNum: own.length,
    userCardNum: theirs.length,
    oldCardNum: heldBy(world).length,
  }
})
answer(api.storeCardClass, ({ storeId }, world) => ({ cardClassifyList: kindsOf(ofStore(world, storeId)) }))

/**
 * The group number is split into two flags: groups 1 and 2 give `type` 0 and higher ones 1, while
 * an even group gives `serviceType` 1, so group 3 becomes 1 and 0. `isActive` goes out inverted, 0
 * for an active service. A service with counted uses reports total minus left, so 12 with 9 left
 * gives 3; one without a count reports the number of its appointments.
 */
const storeServices = (world: World, card: UserCard): api.StoreCardService[] =>
  card.services.map((held) => ({
    ...heldServiceRecord(card, held),
    type: Number(held.group > 2),
    serviceType: Number(held.group % 2 === 0),
    isActive: Number(!isActive(card, held)),
    alreadyAppointNum: held.uses
      ? held.total - held.left
      : appointments(world).filter((one) => one.heldId === held.id).length,
    cardChildCardLimit: cardTypeById(card.typeId).packageLimit,
    useLimit: held.useLimit,
    shopLimit: held.shopLimit,
  }))

/**
 * Values may arrive as text from the query, hence the `Number` around them wherever they are
 * compared.
 */
type Wanted = Record<'page' | 'limit', string | number> &
  Partial<Record<'status' | 'createTimeSort' | 'cardClassifyId', string | number>>
/**
 * An empty, missing or numeric 0 status or class filters nothing. Status only separates cards in
 * use from the rest, so every other status asks for the same set. Cards opened last come first
 * unless `createTimeSort` is nonzero.
 */
function pageOf(world: World, cards: UserCard[], { page, limit, status, createTimeSort, cardClassifyId }: Wanted) {
  // `filter` makes a new array, so the sort below can't disturb the order of the world's own list.
  const found = cards
    .filter((card) => !status || inUse(world, card) === (Number(status) === api.CARD.inUse))
    .filter((card) => !cardClassifyId || kindOf(card).id === Number(cardClassifyId))
    .sort((a, b) => (b.openedAt - a.openedAt) * (Number(createTimeSort) ? -1 : 1))
  return paged(found, page, limit)
}
/** Both lists have one address; `proxyType` asks for a store's. */
answer(api.cardList, (query, world) => {
  // The two client functions behind this address send different queries, so the cast allows for
  // the fields of both.
  const { isMyCard, storeId, proxyType } = query as { isMyCard?: string; storeId?: string; proxyType?: string }
  // `proxyType` is looked at first, so a store's list ignores `isMyCard` and goes through the
  // staff check in `ofStore`.
  const cards = proxyType ? ofStore(world, storeId) : Number(isMyCard) ? ofCustomers(world) : cardsOf(world, world.user)
  const found = pageOf(world, cards, query)
  // Records are built after paging, only for the cards on the page; the service list is added for
  // a store's list alone.
  return {
    ...found,
    records: found.records.map((card) => ({
      ...userCardRecord(world, card),
      ...(proxyType && { cardServiceList: storeServices(world, card) }),
    })),
  }
})

answer(getValetUserServiceList, ({ page, limit, userId, type, timeType }, world) => {
  // 1 sorts by end date ascending and 2 descending, 3 by opening date ascending and 4 descending.
  // A missing value or 0 counts as 1.
  const order = Number(timeType) || 1
  const time = (card: UserCard) => (order > 2 ? card.openedAt : card.until) * (order % 2 ? 1 : -1)
  // The cards are sorted before they are spread into services, so the services of one card stay
  // together. Services that are inactive or used up are left out.
  const services = cardsOf(world, servedBy(world, userId))
    .filter((card) => inUse(world, card))
    .sort((a, b) => time(a) - time(b))
    .flatMap((card) =>
      card.services
        .filter((held) => isActive(card, held) && hasUses(held))
        .map((held) => ({
          ...heldServiceRecord(card, held),
          amount: held.total,
          endTime: dayText(card.until),
        })),
    )
  // 0 is a type of its own, so only a missing or empty value means all types; a plain truth test
  // would lose that filter.
  return paged(
    services.filter(({ haldenServiceType }) => String(type ?? '') === '' || haldenServiceType === Number(type)),
    page,
    limit,
  )
})

answer(api.dateilsBind, ({ userCardId, personIdList, bindType }, world) => {
  const card = usableCard(world, userCardId)
  // The card keeps its persons as numbers, and `includes` wouldn't match ids sent as text.
  const ids = personIdList.map(Number)
  // A nonzero `bindType` unbinds, and ids that aren't on the card are passed over. Binding looks
  // each person up under the card's owner, not under whoever asks, and the Set drops those already
  // bound. The new list is assigned only after all lookups, so one refusal leaves the card as it
  // was.
  if (Number(bindType)) card.personIds = card.personIds.filter((id) => !ids.includes(id))
  else
    card.personIds = [
      ...new Set([...card.personIds, ...ids.map((id) => registrantOf(world, { id: card.ownerId }, id).id)]),
    ]
})

answer(api.cardVerificationCode, ({ userCardId }, world) => {
  const card = usableCard(world, userCardId)
  // The card's state is checked before this, so even a stranger to a lapsed card hears that it has
  // lapsed.
  if (card.ownerId !== world.user.id) refuse('只有卡主可以出示核销码')
  if (card.dormant) refuse('卡片尚未激活')
  // A new code is made only after all three checks, so a refused request leaves the present one
  // alone.
  return renewCode(world, 'card', String(card.id))
})

/**
 * The eleven sample entries below take these in turn, so the fifth uses the first text again. They
 * lie 2, 7 and so on up to 52 days back and the system's entry 60, which keeps the list newest
 * first.
 */
const NOTES = [
  '完成微压氧舱 60 分钟，状态良好',
  '面部护理后皮肤略有泛红，下次改用舒缓方案',
  '睡眠有所改善，建议每周到店一次',
  '偏好靠窗的舱位，室温 26 度',
]
/** The newest first. Without a writer it is the system's. */
const cardLogs = records('cardLogs', (world): { cardId: number; at: number; remark: string; writerId?: string }[] => [
  ...Array.from({ length: 11 }, (_, i) => ({
    cardId: 650001,
    at: world.now() - (i * 5 + 2) * DAY,
    remark: NOTES[i % NOTES.length]!,
    writerId: USER.agent,
  })),
  { cardId: 650001, at: world.now() - 60 * DAY, remark: '开卡成功，已激活 1 份年度权益包' },
])
answer(api.getLogsPage, ({ userCardId, page, limit }, world) => {
  const card = cardById(world, userCardId)
  // Compares with the id from the card and not the one from the query, which may be text.
  const logs = cardLogs(world).filter(({ cardId }) => cardId === card.id)
  return paged(
    logs.map(({ at, remark, writerId }) => ({
      createTime: timeText(at),
      operationJson: JSON.stringify({ remark }),
      source: Number(!!writerId),
      operationUser: writerId ?? '系统',
      nickName: (writerId && world.userById(writerId)?.nickName) ?? '',
    })),
    page,
    limit,
  )
})
answer(api.addLogs, ({ userCardId, operationJson }, world) => {
  // Trimmed before it is cut to 300 characters, so leading blanks don't use up the length; a
  // remark of blanks only is refused.
  const remark = operationJson.trim().slice(0, 300) || refuse('内容不可为空')
  const { id: cardId } = cardById(world, userCardId)
  // The repeat is told by card and trimmed remark, so extra blanks around the text don't make it a
  // new one. `unshift` keeps the newest first.
  doneOnce(world, { cardId, remark }, () =>
    cardLogs(world).unshift({ cardId, at: world.now(), remark, writerId: world.user.id }),
  )
})

/**
 * With a limit of 10 and 3 packages on the card, 7 can still be added.
 */
const unitsLeft = (card: UserCard) => cardTypeById(card.typeId).packageLimit - card.packages
/**
 * The visitor's cards in use whose type takes this package. Without a visitor the list is empty
 * instead of refused, so a package's details don't depend on a login here.
 */
const takersOf = (world: World, packageId: string | number) =>
  world.visitor
    ? cardsOf(world, world.visitor).filter(
        (card) => inUse(world, card) && cardTypeById(card.typeId).packageId === Number(packageId),
      )
    : []

answer(
  api.getUserCardsByExtCardId,
  ({ extCardId }, world) => world.user && takersOf(world, extCardId).map((card) => userCardRecord(world, card)),
)
answer(stemCellsCardId, ({ id }, world) => {
  const type = cardTypeById(id)
  // The type's own id is used as a package id here, so a type that no card names as its package
  // simply gets an empty list.
  const cards = takersOf(world, id)
  // The card and its store are filled in only when there is exactly one to choose; with none or
  // several, both stay null.
  const only = cards.length === 1 ? userCardRecord(world, cards[0]!) : null
  // `lastAmount` adds up what all the fitting cards can still take: 3 on one and 4 on another make
  // 7.
  return {
    ...cardTypeRecord(world, type),
    showPrice: yuan(type.prices.member),
    mainCardList: cardTypes
      .filter((main) => main.packageId === type.id && main.className)
      .map(({ id, packageLimit }) => ({ id, childCardLimit: packageLimit })),
    havingMainCardCount: cards.length,
    lastAmount: cards.reduce((sum, card) => sum + unitsLeft(card), 0),
    onlyUserCard: only && {
      cardId: only.cardId,
      cardName: only.cardName,
      cardCover: only.cardCover,
      userCardId: only.userCardId,
    },
    haldenStore: only && { id: only.storeId, name: only.storeName, storePic: only.storePic },
  }
})
answer(api.cardrenew, ({ userCardId }, world) => {
  const card = usableCard(world, userCardId)
  const type = cardTypeById(card.typeId)
  // A renewal is bought as units of the type's package, so a type without one can't be renewed.
  const extra = packageOf(type) ?? refuse('该卡片不支持续期')
  const { city, name } = placeRecord(card.storeId)
  // The package price follows the card's owner, as in `priced`, so that the sum shown agrees with
  // the sum checked later. `lastRenewYear` is the number of units still free on the card.
  return {
    id: card.id,
    cardId: type.id,
    endTime: dayText(card.until),
    lastRenewYear: unitsLeft(card),
    storeCity: city,
    storeName: name,
    haldenCard: { name: type.name, cardBackdrop: type.backdrop, childCardLimit: type.packageLimit },
    haldenChildCard: { price: yuan(priceOf(extra, world.userById(card.ownerId))), validityDate: extra.years },
    haldenChildCardItemSetList: renewalOptions(type),
    haldenServiceList: [...extra.services, ...extra.gifts].map(({ serviceId, uses, useLimit, shopLimit }) => {
      const { serviceName, servicePic, briefDescription, haldenServiceSkus } = serviceRecord(serviceById(serviceId))
      // Turned into numbers for the lowest and highest price. Each service needs at least one sku,
      // as `Math.min` of nothing is Infinity.
      const prices = haldenServiceSkus.map(({ price }) => Number(price))
      return {
        serviceName,
        servicePic,
        briefDescription,
        amount: uses,
        useLimit,
        shopLimit,
        minPrice: String(Math.min(...prices)),
        maxPrice: String(Math.max(...prices)),
      }
    }),
  }
})

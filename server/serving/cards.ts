// The cards that a store sells to customers, and those that its customers hold.
import { proxySubmitCheck } from '@/api/cardOrders'
import { CARD, valetCardList } from '@/api/serviceCards'
import * as api from '@/api/serving'
import { BUSINESS, getStoreOpenType, goodsGoodsGroupStore } from '@/api/storeMall'
import { SCOPE } from '@/api/stores'
import { answer } from '../answer'
import { maySee, orderedFor } from '../booking/rights'
import { cardTypeById, cardTypes, listedAs } from '../cards/cardTypes'
import { soldAt } from '../cards/orders'
import { cardTypeRecord, userCardRecord } from '../cards/present'
import { statusOf, userCards, type UserCard } from '../cards/userCards'
import { paged } from '../paged'
import { inTeamOf } from '../storeCustomers/answers'
import { ownStore } from '../storeCustomers/customers'
import { hasScope } from '../stores/stores'
import { viewFor } from '../valet/rights'
import type { World } from '../world'
import { isFoundBy } from './customers'

type Key = string | number
const SERVICES = [SCOPE.oxygen, SCOPE.beauty, SCOPE.graphene]
/**
 * Each row has the name shown, the type sent and the scopes behind it. One scope is enough, so a
 * store with nothing but oxygen is open for both 卡项预约 and 购买服务.
 */
const BUSINESSES = [
  ['门店开卡', BUSINESS.card, [SCOPE.cards]],
  ['卡项预约', BUSINESS.booking, SERVICES],
  ['购买服务', BUSINESS.service, SERVICES],
  ['购买餐食', BUSINESS.meals, [SCOPE.meals]],
  ['购买产品', BUSINESS.products, [SCOPE.goods]],
] as const
answer(getStoreOpenType, ({ storeId }, world) => {
  const { id } = ownStore(world, storeId)
  const open = BUSINESSES.filter(([, , scopes]) => scopes.some((scope) => hasScope(id, scope)))
  return { storeType: Object.fromEntries(open.map(([name, type]) => [name, type])) }
})

answer(goodsGoodsGroupStore, ({ storeId, subUserId, q = '' }, world) => {
  const { id } = ownStore(world, storeId)
  const { user } = viewFor(world, subUserId, { storeId: id })
  // Types without a class are left out because the answer is grouped by class. An empty `q` is
  // contained in every name and so filters nothing; a card's number has to match as a whole.
  const sold = cardTypes.filter(
    (type) => type.className && !type.withdrawn && soldAt(type, id) && (type.name.includes(q) || String(type.id) === q),
  )
  // The set keeps the order in which classes first appear. A group's id is only its place in this
  // answer and changes with `q`, so nothing may be stored under it.
  return [...new Set(sold.map(({ className }) => className))].map((groupName, i) => ({
    id: i + 1,
    groupName,
    cardVOList: sold.filter((type) => type.className === groupName).map((type) => cardTypeRecord(world, type, user)),
  }))
})

const inUse = (world: World) => (card: UserCard) => statusOf(world, card) === CARD.inUse
/**
 * Takes the whole filtered list and turns only the cards of the wanted page into records.
 */
function pageOf(world: World, cards: UserCard[], page: Key, limit: Key) {
  const found = paged(cards, page, limit)
  return { ...found, records: found.records.map((card) => userCardRecord(world, card)) }
}

// `orderedFor` is called for its check alone; `void` drops the user it returns, so the answer
// carries no data.
answer(proxySubmitCheck, ({ belongUserId }, world) => void orderedFor(world, belongUserId))
answer(valetCardList, ({ userId, page, limit }, world) => {
  const { id } = orderedFor(world, userId)
  return pageOf(
    world,
    userCards(world)
      .filter(({ ownerId }) => ownerId === id)
      .filter(inUse(world)),
    page,
    limit,
  )
})

/**
 * `Number('')` is 0 as well, so an empty or absent `validityType` means the same as "by years".
 * Any other value finds no cards.
 */
const BY_YEARS = 0
/**
 * Several card types can be listed as one. The statistics compare the results with `===` and in a
 * set, so they rely on getting the same object for the same listing each time.
 */
const classOf = (card: UserCard) => listedAs(cardTypeById(card.typeId))
/** The store's own cards; with its team also what those people hold elsewhere. */
function heldAt(world: World, { storeId, type, validityType }: Record<'storeId' | 'type' | 'validityType', Key>) {
  const { id } = ownStore(world, storeId)
  // The inner `storeId` is the card's and hides the one from the query. A team member's card from
  // elsewhere needs both: its owner in this store's team, and the caller's right to see that card.
  const ofTeam = ({ ownerId, openerId, storeId }: UserCard) =>
    Number(type) === api.PEOPLE.team &&
    inTeamOf(world, id, world.userById(ownerId)!) &&
    maySee(world, ownerId, openerId, storeId)
  // Every card of this shop lasts whole years.
  return Number(validityType ?? '') === BY_YEARS
    ? userCards(world).filter((card) => card.storeId === id || ofTeam(card))
    : []
}
/**
 * Three cards of two owners, one of them no longer in use, give 2 in use, 3 in all and 2 users.
 */
const counts = (world: World, cards: UserCard[]): api.CardCounts => ({
  useCardNums: cards.filter(inUse(world)).length,
  allCardNums: cards.length,
  userCardNums: new Set(cards.map(({ ownerId }) => ownerId)).size,
})

answer(api.storeCardStatistics, (query, world) => {
  const cards = heldAt(world, query)
  const classes = [...new Set(cards.map(classOf))]
    .filter(({ name }) => name.includes(query.keyWord ?? ''))
    .map((type) => {
      // Never empty, since the classes were taken from these same cards; `own[0]!` below relies on
      // that. The years of this first card's type stand for the whole class.
      const own = cards.filter((card) => classOf(card) === type)
      return {
        id: type.id,
        cardName: type.name,
        cardCover: type.cover,
        validityDate: cardTypeById(own[0]!.typeId).years,
        validityType: BY_YEARS,
        ...counts(world, own),
      }
    })
  // The totals on top leave out both the validity filter and the search word, so they stay the
  // same while the list under them is narrowed.
  return {
    cardStatistics: counts(world, heldAt(world, { ...query, validityType: '' })),
    cardStatisticsPage: paged(classes, query.page, query.limit),
  }
})

answer(api.cardList, (query, world) => {
  const { status, cardId, keyWord = '', createTimeSort, endTimeSort } = query
  // The time of expiry is used as soon as `endTimeSort` is given, even when it is 0; otherwise the
  // time of opening counts.
  const time = (card: UserCard) => (endTimeSort === undefined ? card.openedAt : card.until)
  // A 1 sorts upwards. A 0 sorts downwards, and so does a missing value, because
  // `Number(undefined)` is NaN; without any choice the newest card comes first.
  const direction = Number(endTimeSort ?? createTimeSort) ? 1 : -1
  // The filters make a new array, so sorting it leaves the world's own list of cards in its order.
  // The search word matches the owner, the card's whole number or part of the class name.
  const cards = heldAt(world, query)
    .filter(
      (card) =>
        (!status || statusOf(world, card) === Number(status)) && (!cardId || classOf(card).id === Number(cardId)),
    )
    .filter(
      (card) =>
        isFoundBy(world.userById(card.ownerId)!, keyWord) ||
        String(card.id) === keyWord ||
        classOf(card).name.includes(keyWord),
    )
    .sort((a, b) => (time(a) - time(b)) * direction)
  return pageOf(world, cards, query.page, query.limit)
})

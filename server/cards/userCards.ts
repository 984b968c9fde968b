// The cards that people hold.
import { CARD } from '@/api/serviceCards'
import { isAtCounter } from '../booking/codes'
import { workplaceOf } from '../booking/places'
import { maySee } from '../booking/rights'
import { refuse } from '../refusal'
import { records } from '../subject'
import { DAY } from '../units'
import type { World } from '../world'
import { cardTypeById, packageOf, type CardType, type Grant } from './cardTypes'

export interface HeldService extends Grant {
  /** The `serviceId` of the booking pages; no store's service has it. */
  id: number
  /** 1 the card's own, 2 gifts of its opening, 3 the package's, 4 gifts of the package. */
  group: 1 | 2 | 3 | 4
  /** Granted, and left; both 0 where `uses` is 0. */
  total: number
  left: number
  /** A new customer's trial, paid for when it is booked. */
  experience?: { id: number; price: number }
}
export interface UserCard {
  id: number
  typeId: number
  ownerId: string
  openerId: string
  storeId: number
  orderId: string
  openedAt: number
  until: number
  refunded: boolean
  /** Opened for a newcomer, who hasn't proven a phone yet. */
  dormant?: boolean
  /** Units of its package bought so far. */
  packages: number
  services: HeldService[]
  personIds: number[]
}

export const YEAR = 365 * DAY

/** Its services have the card's id and two more digits. */
export function newCard(
  id: number,
  type: CardType,
  facts: Pick<UserCard, 'ownerId' | 'storeId' | 'openedAt'> & Partial<UserCard>,
): UserCard {
  const extra = packageOf(type)
  const groups = [
    [1, type.services],
    [2, type.gifts],
    [3, extra?.services ?? []],
    [4, extra?.gifts ?? []],
  ] as const
  const services = groups
    .flatMap(([group, grants]) => grants.map((one) => ({ ...one, group })))
    .map((one, i) => {
      const total = one.group < 3 ? one.uses : 0
      return { ...one, id: id * 100 + i + 1, total, left: total }
    })
  return {
    id,
    typeId: type.id,
    openerId: facts.ownerId,
    orderId: '',
    until: facts.openedAt + type.years * YEAR,
    refunded: false,
    packages: 0,
    services,
    personIds: [],
    ...facts,
  }
}

export function addPackages(card: UserCard, units: number) {
  card.packages += units
  card.until += units * packageOf(cardTypeById(card.typeId))!.years * YEAR
  for (const service of card.services.filter(({ group }) => group > 2)) {
    service.total += service.uses * units
    service.left = Math.max(0, service.left + service.uses * units)
  }
}

/** The newest first. */
export const userCards = records('userCards', (): UserCard[] => [])

export const statusOf = (world: World, { refunded, until }: UserCard) =>
  refunded ? CARD.refunded : until < world.now() ? CARD.expired : CARD.inUse
export const isActive = (card: UserCard, { group }: HeldService) => !card.dormant && (group < 3 || card.packages > 0)
export const hasUses = ({ uses, left }: HeldService, wanted = 1) => !uses || left >= wanted

/** Only for its owner, its opener, the owner's agent the staff of its store, and those to whom the owner has just shown a code. */
export function cardById(world: World, id: string | number) {
  const card = userCards(world).find((one) => one.id === Number(id))
  return card &&
    (maySee(world, card.ownerId, card.openerId, card.storeId) ||
      isAtCounter(world, workplaceOf(world, world.user), card.ownerId))
    ? card
    : refuse('卡片不存在')
}

export function findHeld(world: World, id: string | number) {
  const card = userCards(world).find(({ services }) => services.some((one) => one.id === Number(id)))
  return card && { card, held: card.services.find((one) => one.id === Number(id))! }
}

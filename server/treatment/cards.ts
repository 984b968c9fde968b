// Experience cards: a number of treatments at a lower price. Nobody orders new ones any more.
import { PAY_FOR } from '@/api/payment'
import { CARD_STATUS } from '@/api/treatment'
import { payable } from '../payment/payments'
import { refuse } from '../refusal'
import { records } from '../subject'
import { cents, DAY, picture } from '../units'
import type { World } from '../world'

/**
 * Prices are written in yuan and kept in cents, so 980.5 can be added and compared as a whole
 * number.
 */
const project = (id: number, name: string, spec: string, price: number, discounted: number) => ({
  id,
  name,
  spec,
  price: cents(price),
  discounted: cents(discounted),
})
const BASIC = project(1, '健康定制基础方案', '1 份', 1280, 680)
/**
 * Shares id 1 with BASIC, and the `immune` card offers both, so only id and spec together name a
 * project.
 */
const DOUBLE = project(1, '健康定制基础方案', '2 份', 2360, 1260)
const IMMUNE = project(2, '免疫力健康定制', '2 份', 1980, 980.5)
const JOINTS = project(3, '关节养护方案', '1 份', 880, 450)

export const CLASSES = [
  { id: 1, name: '个人卡' },
  { id: 2, name: '家庭卡' },
]
/**
 * `uses` is one stock for the whole card, shared by its projects and people. `userLimit` is how
 * many registrants can be bound, and `years` runs from the payment.
 */
export const TYPES = {
  trial: {
    id: 81,
    name: '健康定制体验卡',
    classId: 1,
    backdrop: picture('card', 1, '-back'),
    price: cents(299),
    uses: 3,
    years: 1,
    userLimit: 1,
    projects: [BASIC, JOINTS],
  },
  family: {
    id: 82,
    name: '家庭健康尊享卡',
    classId: 2,
    backdrop: picture('card', 2, '-back'),
    price: cents(1999),
    uses: 20,
    years: 2,
    userLimit: 3,
    projects: [BASIC, IMMUNE, JOINTS],
  },
  immune: {
    id: 83,
    name: '免疫力体验卡',
    classId: 1,
    backdrop: picture('card', 5, '-back'),
    price: cents(499),
    uses: 4,
    years: 1,
    userLimit: 2,
    projects: [IMMUNE, BASIC, DOUBLE],
  },
}

export interface ExperienceCard {
  /** Its order's. */
  id: string
  /** Empty until it is paid. */
  cardNo: string
  /**
   * All types have to keep the shape of `trial`; a field added to one is needed there too.
   */
  type: typeof TYPES.trial
  ownerId: string
  /**
   * The opener can see the card and its order, but can't use it unless they are also the owner.
   */
  openerId: string
  orderedAt: number
  /**
   * Missing until the payment, and the sign by which the other functions tell a paid card from an
   * order.
   */
  paidAt?: number
  /** Uses that no appointment holds. */
  left: number
  /** It has ended before its time. */
  ended?: number
  /**
   * Registrants bound to the card, without duplicates. Only they can be booked for.
   */
  personIds: number[]
}

export const experienceCards = records('experienceCards', (): ExperienceCard[] => [])
/**
 * Derived from the order's id, so order 12 gets 8800012 and paying needs no counter of its own.
 */
export const numberOf = (orderId: string) => `88000${orderId}`
/**
 * A year is 365 days here. An unpaid card counts from 0 and would seem to have ended long ago, so
 * check paidAt before using the result.
 */
export const endOf = ({ paidAt = 0, type }: ExperienceCard) => paidAt + type.years * 365 * DAY
/**
 * Null for an unpaid card. A status in `ended` goes before the date, so a card stopped early stays
 * stopped. At the exact moment of its end a card is still in effect.
 */
export const statusOf = (world: World, card: ExperienceCard) =>
  !card.paidAt ? null : (card.ended ?? (endOf(card) < world.now() ? CARD_STATUS.expired : CARD_STATUS.inEffect))

/** What the user owns or has opened. */
export function heldBy(world: World) {
  const { id } = world.user
  return experienceCards(world).filter(({ ownerId, openerId }) => ownerId === id || openerId === id)
}
/**
 * Finds unpaid orders as well, unlike heldCard, which passes over them.
 */
export const cardOrder = (world: World, id: string | number) =>
  heldBy(world).find((card) => card.id === String(id)) ?? refuse('订单不存在')
/** By its number or its id. */
export const heldCard = (world: World, name: string | number) =>
  heldBy(world).find((card) => card.paidAt && [card.cardNo, card.id].includes(String(name))) ?? refuse('体验卡不存在')

/** Only its owner acts on a card, and only while it is in effect. */
export function usableCard(world: World, cardNo: string | number) {
  // The lookup comes first, so a stranger is told that the card doesn't exist, while its opener is
  // told that only the owner can use it.
  const card = heldCard(world, cardNo)
  if (card.ownerId !== world.user.id) refuse('只有卡主可以使用此卡')
  return statusOf(world, card) === CARD_STATUS.inEffect ? card : refuse('体验卡已失效')
}
/** Somebody who isn't registered yet has no id. */
export function cardWithRoom(world: World, cardNo: string | number, personIds: (number | undefined)[]) {
  const card = usableCard(world, cardNo)
  const { userLimit } = card.type
  // People already bound aren't counted twice. With a limit of 3 and [1, 2] bound, asking for [2,
  // 3] fits, while [3, 4] makes four and is refused. A missing id takes a place too.
  return new Set([...card.personIds, ...personIds]).size > userLimit ? refuse(`此卡最多绑定${userLimit}位挂号人`) : card
}

/**
 * Looks through the cards of all users; that the order is the user's own is checked by `admit`
 * below.
 */
const orderById = (world: World, id: string) =>
  experienceCards(world).find((card) => card.id === id) ?? refuse('订单不存在')
payable(PAY_FOR.experienceCard, {
  admit: cardOrder,
  // The price comes from the type of the card, and a paid order is refused here so that it isn't
  // charged again.
  due(world, orderId) {
    const card = orderById(world, orderId)
    return card.paidAt ? refuse('订单已支付，请勿重复支付') : card.type.price
  },
  // Sets the time and the number together: from then on statusOf counts the term and heldCard
  // finds the card.
  settle: (world, { orderId }) =>
    void Object.assign(orderById(world, orderId), { paidAt: world.now(), cardNo: numberOf(orderId) }),
})

// Who is whose customer. A store's staff know and serve only these people.
import { CAME_BY } from '@/api/storeCustomers'
import { GRADE, VIP_GRADE } from '@/api/user'
import { allUsers, everywhere, person, personId, USER, type User } from '../account/users'
import { refuse } from '../refusal'
import { defaultBuyerId, staffStoreOf } from '../stores/stores'
import { records } from '../subject'
import { DAY, HOUR } from '../units'
import type { World } from '../world'

/**
 * One person may have a record at several stores, each with its own remark and join time.
 * `makeCustomer` adds no second one for the same store.
 */
export interface Customer {
  id: number
  storeId: number
  userId: string
  joinedAt: number
  sourceType: number
  remark: string
}

// 1501 stands below `USER.agent` and 1502 below 1501, which gives a chain of more than one step.
// 1504 has no real name, and 1512 has no standing in any brand.
allUsers.alsoSeed('store customers', (users) =>
  users.push(
    person(1501, { standings: everywhere(GRADE.agent), refereeId: USER.agent, weixin: 'xinyi_hz' }),
    person(1502, { standings: everywhere(GRADE.vip, VIP_GRADE.prospect), refereeId: personId(1501) }),
    person(1503, { standings: everywhere(GRADE.vip, VIP_GRADE.customer), refereeId: USER.staff, weixin: 'shihan0315' }),
    person(1504, { refereeId: USER.staff, realName: '' }),
    person(1505, { refereeId: USER.otherStaff }),
    // Nobody's customers yet.
    person(1511),
    person(1512, { standings: [] }),
  ),
)

const REMARKS: Record<string, string> = {
  [USER.member]: '肩颈容易酸，喜欢安静的房间，一般周六上午来。',
  [personId(1503)]: '对薰衣草精油过敏',
}

/** The newest first. */
export const storeCustomers = records('storeCustomers', (world): Customer[] => {
  // Store 3001 gets 6 + 30 people and store 3004 four; person 30 is at both. The index runs on
  // across the stores, so ids go from 8801 to 8840 and stay below 9001, where `makeCustomer`
  // starts. Each step lies about six days further back, which keeps the newest first.
  const people = (...numbers: number[]) => numbers.map(personId)
  const first = [USER.member, ...people(1501, 1502, 1503, 1504), USER.vip]
  const crowd = people(...Array.from({ length: 30 }, (_, i) => i + 1))
  return [
    ...[...first, ...crowd].map((userId) => ({ storeId: 3001, userId })),
    ...people(1505, 30, 31, 32).map((userId) => ({ storeId: 3004, userId })),
  ].map((one, i) => ({
    ...one,
    id: 8801 + i,
    joinedAt: world.now() - (40 + i * 6) * DAY - (i % 5) * HOUR,
    sourceType: [CAME_BY.card, CAME_BY.enrolment, CAME_BY.booking, CAME_BY.purchase][i % 4]!,
    remark: REMARKS[one.userId] ?? '',
  }))
})

/**
 * The person's id may be a number or a string, but `storeId` is compared strictly and must be a
 * number.
 */
export const customerRecord = (world: World, storeId: number | undefined, userId: string | number) =>
  storeCustomers(world).find((one) => one.storeId === storeId && one.userId === String(userId))

/** A store's default buyer counts too, though no list shows that account. */
export const isCustomerOf = (world: World, storeId: number | undefined, userId: string | number) =>
  !!storeId && (String(userId) === defaultBuyerId(storeId) || !!customerRecord(world, storeId, userId))

/**
 * Sorting is needed because `makeCustomer` puts a record in front even when `at` lies in the past.
 * The filter has made a new array, so the stored order is untouched.
 */
export const customersOf = (world: World, storeId: number) =>
  storeCustomers(world)
    .filter((one) => one.storeId === storeId)
    .sort((a, b) => b.joinedAt - a.joinedAt)

/** Whoever is the store's customer already stays as they came. Also for seeds, with `at`. */
export function makeCustomer(world: World, storeId: number, userId: string, sourceType: number, at = world.now()) {
  // An unknown user is passed over silently, as is the default buyer, who counts as a customer
  // without a record.
  if (!world.userById(userId) || isCustomerOf(world, storeId, userId)) return
  const id = world.next('storeCustomer', 9001)
  storeCustomers(world).unshift({ id, storeId, userId, joinedAt: at, sourceType, remark: '' })
}

/** The caller's store; a `storeId` that the call names must be that one. */
export function ownStore(world: World, storeId?: string | number | null) {
  const store = staffStoreOf(world, world.user) ?? refuse('您不是门店工作人员')
  // A missing, empty, zero or non-numeric `storeId` counts as not named and gives the caller's own
  // store. Only a real number that differs is refused.
  return !Number(storeId) || Number(storeId) === store.id ? store : refuse('您不是该门店的工作人员')
}

/** A customer of the caller's store. */
export function ownCustomer(world: World, userId: string | number, storeId?: string | number | null): User {
  const user = world.userById(userId)
  // `ownStore` runs even if the user is unknown, so a caller who is not staff hears that first.
  return isCustomerOf(world, ownStore(world, storeId).id, userId) && user ? user : refuse('该用户不是本店顾客')
}

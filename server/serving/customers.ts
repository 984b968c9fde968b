// Whom a store's staff, or an agent, can choose to order and book for.
import { queryValetMyTeam, type ListedCustomer } from '@/api/customers'
import { haldenStoreCustomer, haldenStoreOtherCustomer, haldenStoreTeamCustomer } from '@/api/proxyOrder'
import { checkUserStoreAuthority, customerCardStatistics, PEOPLE } from '@/api/serving'
import { plainMobile } from '@/common/phone'
import { brandsIdCloud } from '@/common/project'
import type { User } from '../account/users'
import { answer } from '../answer'
import { mayServe, phoneFor } from '../booking/rights'
import { brand } from '../brands/brands'
import { isActive, leads, refereeOf } from '../brands/standings'
import { paged } from '../paged'
import { gradeIn, inTeamOf } from '../storeCustomers/answers'
import { customersOf, ownStore } from '../storeCustomers/customers'
import { isDefaultBuyer, isStoreAccount, mayOrderAt } from '../valet/rights'
import type { World } from '../world'

type Key = string | number

/**
 * The person as such, under the user's own id. `recordAt` builds on it for the lists that a store
 * sees.
 */
function row(user: User): ListedCustomer {
  const { id, avatar, nickName, phone } = user
  const { grade, vipGrade, gradeName } = gradeIn(user)
  return { id, avatar, nickName, phone, gradeName, userGrade: grade, vipGrade }
}
/** A store's own record of somebody has an id of its own. */
function recordAt(user: User): ListedCustomer {
  // The names shift here: the user's id becomes `userId`, and `userGrade` becomes `gradeId`.
  const { id: userId, userGrade: gradeId, ...person } = row(user)
  // User 140000001 becomes 7700001. These ids differ only as long as the last five digits of the
  // users' ids do.
  return { ...person, id: `77${user.id.slice(-5)}`, userId, gradeId }
}

/**
 * The store is settled before the type is looked at, so a request for the team passes the same
 * check as one for the customers. `type` may come as text from an address, hence the `Number`.
 */
export function peopleOf(world: World, storeId: Key | undefined, type: Key) {
  const { id } = ownStore(world, storeId)
  return Number(type) === PEOPLE.team
    ? world.users.filter((user) => inTeamOf(world, id, user))
    : customersOf(world, id).map(({ userId }) => world.userById(userId)!)
}

/**
 * Finds the text anywhere in the id, the phone or the nickname, with spaces around it ignored. An
 * empty text finds everybody.
 */
export const isFoundBy = ({ id, phone, nickName }: User, text = '') =>
  [id, phone, nickName].some((one) => one.includes(text.trim()))
/**
 * Locked users and the accounts of stores are taken out before paging, so that they neither fill a
 * page nor count in its total.
 */
const found = (world: World, people: User[], text: string | undefined, page: Key, limit: Key, as = recordAt) =>
  paged(
    people.filter((user) => !user.locked && !isStoreAccount(world, user) && isFoundBy(user, text)).map(as),
    page,
    limit,
  )

answer(checkUserStoreAuthority, ({ storeId }, world) => mayOrderAt(world, storeId))
// Both calls take the same query and differ only in whom they search; the card statistics below
// get the type from the query instead.
for (const [call, type] of [
  [haldenStoreCustomer, PEOPLE.customers],
  [haldenStoreTeamCustomer, PEOPLE.team],
] as const)
  answer(call, ({ storeId, content, page, limit }, world) =>
    found(world, peopleOf(world, storeId, type), content, page, limit),
  )
answer(customerCardStatistics, ({ storeId, type, keyWord, page, limit }, world) =>
  found(world, peopleOf(world, storeId, type), keyWord, page, limit),
)
// `queryUserId` is used as a search text like the others, so part of a phone or nickname works
// too. `row` keeps the user's own id in the answer.
answer(queryValetMyTeam, ({ queryUserId, pageNum, pageSize }, world) =>
  found(
    world,
    world.users.filter((user) => leads(world, world.user, user)),
    queryUserId,
    pageNum,
    pageSize,
    row,
  ),
)

// Looks somebody up by the whole id or the whole phone number, never by a part. The default buyer
// is answered like a number that nobody has.
answer(haldenStoreOtherCustomer, ({ storeId, keyWord }, world) => {
  const store = ownStore(world, storeId)
  const text = plainMobile(String(keyWord))
  const user = world.userById(text) ?? world.userByPhone(text)
  if (!user || isDefaultBuyer(user)) return null
  // Somebody unknown to the store is still shown, but with `isProxyable` 0 and the phone as
  // `phoneFor` allows it: the tests see it whole for staff and masked for a clerk.
  const known = mayServe(world, user) || inTeamOf(world, store.id, user)
  const referee = refereeOf(world, user, brandsIdCloud)
  const { id, avatar, nickName } = user
  return {
    id,
    avatar,
    nickName,
    gradeName: gradeIn(user).gradeName,
    phone: known ? user.phone : phoneFor(world, user, text),
    isProxyable: Number(known),
    isStoreAppUser: Number(isStoreAccount(world, user)),
    memberStatus: Number(isActive(user, brandsIdCloud)),
    refereeUserLogo: brand(brandsIdCloud).logo,
    refereeUserAvatar: referee?.avatar ?? '',
    refereeUserName: referee?.nickName ?? '无',
  }
})

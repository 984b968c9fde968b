// The older pages of a team: by the alphabet, one member at a time.
import * as api from '@/api/team'
import { GRADE } from '@/api/user'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { brand, brands } from '../brands/brands'
import {
  directOf,
  gradeOf,
  isActive,
  joinedAt,
  leads,
  standing,
  superiorOf,
  teamMember,
  teamOf,
} from '../brands/standings'
import { visitOf } from '../brands/visits'
import { goodById } from '../goods/goods'
import { teamOrder } from '../order/teamOrderAnswers'
import { paged } from '../paged'
import { timeText } from '../units'
import type { World } from '../world'
import { browsed, isFollowed, matches, notes, ordersOf, prospects } from './people'

/**
 * Used where a query names no brand, and throughout getTeam.
 */
const firstBrandId = brands[0]!.id

/** The first character of each letter, in the order of pinyin. */
const LETTERS = [...'ABCDEFGHJKLMNOPQRSTWXYZ']
/**
 * Must line up with LETTERS index by index. I, U and V are absent from both, since no pinyin
 * syllable begins with them.
 */
const BOUNDS = [...'阿八嚓哒妸发旮哈讥咔垃妈拿噢妑七呥仨它穵夕丫帀']
const pinyin = new Intl.Collator('zh')
/**
 * A Latin name gives its own first letter in upper case. A Chinese one takes the last bound that
 * doesn't sort after it: 王 comes after 穵 but before 夕, so W. Digits, symbols and anything sorting
 * before the first bound fall under #.
 */
const initial = (name: string) =>
  /^[a-z]/i.test(name)
    ? name[0]!.toUpperCase()
    : (/^\p{Script=Han}/u.test(name) && LETTERS[BOUNDS.findLastIndex((bound) => pinyin.compare(bound, name) <= 0)]) ||
      '#'

/**
 * Within a letter people keep the order they came in, and letters without anybody are left out.
 */
function byLetter(world: World, people: User[], brandId: number | string): api.TeamList {
  // Somebody without a standing in the brand is dated by their visit, if there is one; everybody
  // else by when they joined.
  const member = (user: User): api.TeamMember => ({
    userId: user.id,
    name: user.nickName,
    avatar: user.avatar,
    userType: gradeOf(user, brandId),
    createTime: timeText((!standing(user, brandId) && visitOf(world, user, brandId)?.at) || joinedAt(user, brandId)),
    teamMember: teamOf(world, user, brandId).length,
  })
  return {
    userTeamVOList: [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#']
      .map((initials) => ({
        initials,
        userTeamVOList: people.filter(({ nickName }) => initial(nickName) === initials).map(member),
      }))
      .filter(({ userTeamVOList }) => userTeamVOList.length),
  }
}

/** `type` 3: ordinary members; 2: those above them. */
function team(
  world: World,
  { type, userId, brandId, name }: Partial<Record<'type' | 'userId' | 'brandId', number | string>> & { name?: string },
) {
  const id = brandId || firstBrandId
  // Type 2 takes everybody whose grade number is below a member's, not vips alone. Any other type
  // matches nobody.
  const wanted = (user: User) =>
    Number(type) === GRADE.member
      ? gradeOf(user, id) === GRADE.member
      : Number(type) === GRADE.vip && gradeOf(user, id) < GRADE.member
  // With a userId this is that member's team, otherwise the caller's own.
  const all = teamOf(world, userId ? teamMember(world, userId) : world.user, id)
  return byLetter(
    world,
    all.filter((user) => wanted(user) && matches(user, name)),
    id,
  )
}
answer(api.getTeamList, (query, world) => team(world, query))
answer(api.getTeamListV3, (query, world) => team(world, query))
answer(api.getPotential, ({ brandid }, world) =>
  byLetter(
    world,
    prospects(world, brandid).map(({ user }) => user),
    brandid,
  ),
)

answer(api.getTeam, (_, world) => {
  const superior = superiorOf(world, world.user, firstBrandId)
  // Without a superior the fields fall back to these defaults, so the reply keeps its shape and
  // superAccount becomes true.
  const { id = '100000000', realName = '', nickName = '', phone = '', weixin = '' } = superior ?? {}
  // In status a lock outranks activity: 2 for locked, else 1 for active and 0 for inactive.
  return {
    superAccount: !superior,
    superior: { id, realName, nickName, phone, weixin },
    myTeam: directOf(world, world.user, firstBrandId).map((user) => ({
      id: user.id,
      realName: user.realName,
      nickName: user.nickName,
      phone: user.phone,
      userType: gradeOf(user, firstBrandId),
      status: user.locked ? 2 : Number(isActive(user, firstBrandId)),
    })),
  }
})
// Lists the brands in which the caller stands above an ordinary member.
answer(api.userAgentJoin, (_, { user }) =>
  user.standings
    .filter(({ grade }) => grade < GRADE.member)
    .map(({ brandId }) => {
      const { id, name, logo } = brand(brandId)
      return { id, brandsId: id, brandsName: name, brandsLogo: logo, agentBrandsName: name }
    }),
)

/**
 * Turns an id into a user, or refuses; an unknown id and a stranger get the same message.
 */
function followed(world: World, id: number | string) {
  const user = world.userById(id)
  return user && isFollowed(world, user) ? user : refuse('该用户不在您的团队中')
}
answer(api.addRemarks, ({ subUserId, remarks, pic }, world) => {
  // The same "writer member" key that noteOn() reads, so each leader keeps separate notes on a
  // person.
  const key = `${world.user.id} ${followed(world, subUserId).id}`
  // Exactly 200 characters still pass.
  if (remarks.length > 200) refuse('备注不能超过200字')
  // Leaving out pic keeps the earlier picture, while an empty string removes it.
  notes(world).set(key, { remarks, pic: pic ?? notes(world).get(key)?.pic ?? '' })
})
// Being followed is not enough to show an order: the caller must also lead the buyer in that
// order's brand. Orders with points are left out.
answer(api.getSubOrderList, ({ userId, page, limit }, world) =>
  paged(
    ordersOf(world, [followed(world, userId)])
      .filter(({ points, buyerId, brandId }) => !points && leads(world, world.user, world.userById(buyerId), brandId))
      .map((order) => teamOrder(world, order)),
    page,
    limit,
  ),
)
answer(api.getSubBrowseList, ({ userId, page, limit }, world) => {
  const user = followed(world, userId)
  // A person followed merely as a prospect passes the check above but yields an empty list here.
  const seen = browsed(world)
    .filter((one) => one.userId === user.id && leads(world, world.user, user))
    .map(({ goodId, at }) => {
      const { name, picture } = goodById(world, goodId)
      return { name, thumPic: picture, createTime: timeText(at), userType: gradeOf(user, firstBrandId) }
    })
  return paged(seen, page, limit)
})

// The food encyclopedia. Groups count from 1 and from 101, foods from 1001; all but the likes can be read by guests.
import * as api from '@/api/organic'
import { foodGroups } from '../../build/pictures/foods'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { records } from '../subject'
import type { World } from '../world'

const { FOOD_KIND } = api
/**
 * Query values arrive as text or numbers, or not at all.
 */
type Sent = string | number | undefined

/**
 * Ids come from the position in the list, so a group put in the middle shifts the ids of all after
 * it.
 */
const firstGroups = foodGroups.map(({ name, groups }, i) => ({ id: i + 1, name, groups }))
/**
 * Numbered after flattening, so the count runs on across first groups: if the first one holds
 * three, they are 101 to 103 and the next one starts at 104.
 */
const secondGroups = firstGroups
  .flatMap(({ id, name: firstGroupName, groups }) =>
    Object.entries(groups).map(([name, listed]) => ({ firstGroupId: id, firstGroupName, name, listed })),
  )
  .map((group, i) => ({ ...group, id: 101 + i }))
/**
 * A food with no `as` is both organic and ordinary, with 1 in both fields. One marked 'ordinary'
 * gets organicType 0 and commonType 1, one marked 'organic' the reverse.
 */
const foods = secondGroups
  .flatMap(({ id, name: secondGroupName, firstGroupId, firstGroupName, listed }) =>
    listed.map(([name, glyph, remark, as]) => ({
      name,
      remark,
      url: `/static/images/foods/${glyph}.png`,
      urlList: [glyph, `${glyph}-2`].map((file) => ({ url: `/static/images/foods/${file}.png` })),
      organicType: Number(as !== 'ordinary'),
      commonType: Number(as !== 'organic'),
      firstGroupId,
      firstGroupName,
      secondGroupId: id,
      secondGroupName,
    })),
  )
  .map((one, i) => ({ ...one, id: 1001 + i }))

/**
 * A missing value, an empty string or the number 0 lets every id through.
 */
const isOrAny = (wanted: Sent, id: number) => !wanted || Number(wanted) === id
/**
 * A type that is neither organic nor ordinary, or is missing, keeps all foods of the group.
 */
const foodsOf = (type: Sent, secondGroupId: Sent) =>
  foods.filter(
    (one) =>
      isOrAny(secondGroupId, one.secondGroupId) &&
      (Number(type) === FOOD_KIND.organic ? one.organicType : Number(type) !== FOOD_KIND.ordinary || one.commonType),
  )
/** Those that hold food of the kind. */
const groupsOf = (type: Sent, firstGroupId: Sent) =>
  secondGroups.flatMap(({ id, name, firstGroupName, ...group }) => {
    // The group's picture is that of its first food of this kind, so it can change with the type.
    // A group with no such food drops out.
    const held = foodsOf(type, id)
    return held[0] && isOrAny(firstGroupId, group.firstGroupId)
      ? [{ id, name, firstGroupName, url: held[0].url, foodCount: held.length }]
      : []
  })
const find = (id: Sent) => foods.find((one) => one.id === Number(id)) ?? refuse('该食品不存在')

const allLikes = records('foodLikes', (): Record<number, Set<string>> => ({}))
/**
 * Makes the set on first use, so even reading a food's likes writes an empty set.
 */
const likers = (world: World, id: number) => (allLikes(world)[id] ??= new Set())
/**
 * A fixed start between 12 and 251 made from the id, plus the real likes. Food 1001 gives 1001 *
 * 53 = 53053, which leaves 13 over 240, so it starts at 25.
 */
const likeNum = (world: World, id: number) => 12 + ((id * 53) % 240) + likers(world, id).size
function setLike(world: World, foodId: Sent, change: 'add' | 'delete') {
  // An unknown food is refused here, before a set is made for it. Because likes are a set of user
  // ids, liking twice counts once.
  const { id } = find(foodId)
  likers(world, id)[change](world.user.id)
  return { count: likeNum(world, id) }
}

answer(api.getList, ({ type }) =>
  firstGroups.map(({ id, name }) => ({ id, name, secondFoodGroups: groupsOf(type, id) })),
)
answer(api.getSecondList, ({ rootId, type, page, limit }) => paged(groupsOf(type, rootId), page, limit))
answer(api.getFoodList, ({ secondGroupId, type, page, limit }) => paged(foodsOf(type, secondGroupId), page, limit))
answer(api.food, ({ id }, world) => {
  const one = find(id)
  // A guest has no visitor id and is looked up as '' instead of failing.
  return { ...one, hasLike: likers(world, one.id).has(world.visitor?.id ?? ''), likeNum: likeNum(world, one.id) }
})
answer(api.like, ({ foodId }, world) => setLike(world, foodId, 'add'))
answer(api.dislike, ({ foodId }, world) => setLike(world, foodId, 'delete'))

answer(api.getHotWordsList, () => ['番茄', '蓝莓', '西兰花', '瓜', '鸡蛋', '糙米'].map((name, id) => ({ id, name })))
// An empty `q` is contained in every name and so filters nothing out.
answer(api.foodGroupList, ({ q, firstGroupId, page, limit }) =>
  paged(
    groupsOf(FOOD_KIND.all, firstGroupId).filter(({ name }) => name.includes(q)),
    page,
    limit,
  ),
)
// The second group and the kind are narrowed in foodsOf; the name and the first group are left to
// do here.
answer(api.foodList, ({ q, firstGroupId, secondGroupId, foodType, page, limit }) =>
  paged(
    foodsOf(foodType, secondGroupId).filter((one) => one.name.includes(q) && isOrAny(firstGroupId, one.firstGroupId)),
    page,
    limit,
  ),
)

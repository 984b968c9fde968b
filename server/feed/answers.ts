/*
 * Answers the feed of posts and the likes, collections and follows made on it. Each reply about a
 * post goes through record, which works out counts and the reader's own marks from sets at the
 * time of asking. Likes and collections lie on the post itself, while follows share one set of
 * "reader author" pairs. The changing calls all pass through put, so what they store shows in the
 * next list.
 */
import * as api from '@/api/posts'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { goodsRecord } from '../goods/present'
import { people } from '../../build/pictures/shop'
import { allPosts, allFollows, type Post } from './posts'
import { DAY, HOUR, picture, timeText } from '../units'
import type { World } from '../world'
import { goodById } from '../goods/goods'

/**
 * Turns an author's number into a user id: author 3 is 600010003.
 */
const authorId = ({ author }: Post) => String(600010000 + author)
/**
 * Everyone who isn't signed in shares the one name 'guest', and so shares its likes.
 */
const reader = (world: World) => world.visitor?.id ?? 'guest'

/**
 * Less than an hour still reads as 1 hour, 50 hours read as 2 days, and from seven days on the
 * month and day are cut from the full time.
 */
function ago(ms: number, moment: number) {
  if (ms < DAY) return `${Math.max(1, Math.floor(ms / HOUR))}小时前`
  return ms < 7 * DAY ? `${Math.floor(ms / DAY)}天前` : timeText(moment).slice(5, 10)
}

/**
 * Author numbers start at 1, hence the - 1 into people.
 */
const record = (world: World, post: Post): api.Post => ({
  id: post.id,
  type: 1,
  title: post.title,
  content: post.content,
  circleId: 1,
  circleName: '好物分享',
  circleLogoPic: picture('news', 1),
  topicId: null,
  topicName: '',
  userId: authorId(post),
  userNickName: people[post.author - 1]!.name,
  userAvatar: picture('people', post.author),
  timeStr: ago(world.now() - post.at, post.at),
  hasLike: post.likes.has(reader(world)),
  likeNum: post.likes.size,
  hasAttention: post.collected.has(reader(world)),
  attentionNum: post.collected.size,
  attentionUser: allFollows(world).has(`${reader(world)} ${authorId(post)}`),
  commentNum: post.comments,
  dynamicResourcesList: post.pictures.map((url) => ({ url })),
  goodsInfo: post.goods.map((id) => {
    const { name, thumPic, discountPrice, oneBuyPromotionVO } = goodsRecord(world, goodById(world, id))
    return { id, name, thumPic, price: discountPrice, oneBuyPromotionVO }
  }),
})
const find = (world: World, id: string | number) =>
  allPosts(world).find((post) => post.id === Number(id)) ?? refuse('动态不存在')

/**
 * Repeating a call changes nothing, since a set holds each reader once. The count is taken after
 * the change.
 */
function put(set: Set<string>, who: string, status: boolean) {
  if (status) set.add(who)
  else set.delete(who)
  return { status, count: set.size }
}

answer(api.circleDynamicList, ({ page, limit, goodsId }, world) =>
  paged(
    allPosts(world)
      .filter(({ goods }) => !goodsId || goods.includes(Number(goodsId)))
      .map((post) => record(world, post)),
    page,
    limit,
  ),
)
answer(api.circleDynamicGoodsDynamicRead, () => {})
answer(api.zanDynamic, ({ dynamicId }, world) => put(find(world, dynamicId).likes, reader(world), true))
answer(api.cancelZanDynamic, ({ id }, world) => put(find(world, id).likes, reader(world), false))
answer(api.addToCollection, ({ dynamicId }, world) => put(find(world, dynamicId).collected, world.user.id, true))
answer(api.removeFromCollection, ({ dynamicId }, world) => put(find(world, dynamicId).collected, world.user.id, false))
// Only the status goes out: the set holds everybody's follows, so its size says nothing about this
// author.
answer(api.followUser, ({ attentionUserId }, world) => ({
  status: put(allFollows(world), `${world.user.id} ${attentionUserId}`, true).status,
}))
answer(api.leaveUser, ({ attentionUserId }, world) => ({
  status: put(allFollows(world), `${world.user.id} ${attentionUserId}`, false).status,
}))

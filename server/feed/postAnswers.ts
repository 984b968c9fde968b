/*
 * Answers the requests that read, like, collect, write and delete posts, and those that keep
 * drafts. Lists go through listed, which filters and orders the feed, and then through postRecord.
 * Writing goes through written, which builds a post from the form, and publish, which checks it
 * before storing. A refusal ends the request where it stands, so checks come ahead of changes.
 */
import * as api from '@/api/posts'
import { bareText } from '@/common/bareText'
import type { Id } from '@/common/endpoint'
import { answer, refuse } from '../answer'
import { goodById } from '../goods/goods'
import { shelfRecord } from '../goods/present'
import type { World } from '../world'
import { allTopics, mayPostIn } from './circles'
import { commentById, pageOf, setLike } from './comments'
import {
  allDrafts,
  allPosts,
  circleOf,
  feedPosts,
  follows,
  isGone,
  livePost,
  mark,
  newPost,
  postById,
  postRecord,
  type Post,
} from './posts'

const MOST_TITLE = 40
const MOST_PICTURES = 9

type Filter = Partial<Record<'circleId' | 'dynamicType' | 'followed' | 'topicId' | 'goodsId' | 'homePageUserId', Id>>

/** Pinned posts first, then the newest: for the lists and for the step to the next post alike. */
function orderOf({ circleId, topicId, goodsId, homePageUserId }: Filter) {
  // One kind of pin counts per list: a topic outranks its circle, neither of them means the
  // square, and lists by goods or home page ignore pins.
  const list = goodsId || homePageUserId ? undefined : topicId ? 'topic' : circleId ? 'circle' : 'square'
  const pinned = (post: Post) => Number(Boolean(list && post.pinned?.includes(list)))
  // Distinct ids settle equal times, so two different posts do not compare as 0 and stepping on
  // loses none of them.
  return (a: Post, b: Post) => pinned(b) - pinned(a) || b.at - a.at || b.id - a.id
}
/**
 * Notices come only when dynamicType asks for them. Number(followed) lets '0' and a missing value
 * both mean no restriction.
 */
export function listed(world: World, filter: Filter) {
  const { circleId, dynamicType, followed, topicId, goodsId, homePageUserId } = filter
  return feedPosts(world)
    .filter(
      (post) =>
        (dynamicType ? post.dynamicType === Number(dynamicType) : post.dynamicType !== api.NOTICE) &&
        (!circleId || post.circleId === Number(circleId)) &&
        (!topicId || post.topicId === Number(topicId)) &&
        (!goodsId || post.goods.includes(Number(goodsId))) &&
        (!homePageUserId || post.userId === String(homePageUserId)) &&
        (!Number(followed) || follows(world, post.userId)),
    )
    .sort(orderOf(filter))
}

answer(api.circleDynamicList, (input, world) => pageOf(world, listed(world, input), input, postRecord))
answer(api.circleDynamicList2, (input, world) => {
  const found = listed(world, {}).filter(({ title, content }) =>
    `${title} ${bareText(content)}`.includes(input.q ?? ''),
  )
  return pageOf(world, found, input, postRecord)
})
answer(api.circleHomeSearch, () => ({
  searchKeywords: ['回购', '早餐', '茶', '益生菌', '打卡', '护肤'].map((content) => ({ content })),
  defalutSearchKeyword: { content: '换季' },
}))
answer(api.circleDynamicDetail, ({ id }, world) => {
  const post = postById(world, id)
  return post && !isGone(post) ? postRecord(world, post) : null
})
answer(api.nextDynamic, ({ id, limit, typeStr, dynamicTypeStr, ...list }, world) => {
  // Looked up even if deleted or banned, so a reader can step on from a post that has just gone.
  const shown = postById(world, id) ?? refuse('动态不存在')
  const filter = { ...list, dynamicType: dynamicTypeStr }
  const types = String(typeStr).split(',').map(Number)
  // A positive comparison means that the post sorts after the shown one. A missing typeStr or
  // limit turns into NaN and gives an empty list.
  return listed(world, filter)
    .filter((post) => types.includes(post.type) && orderOf(filter)(post, shown) > 0)
    .slice(0, Number(limit))
    .map((post) => postRecord(world, post))
})
answer(api.circleDynamicgetGoodsList, ({ id }, world) =>
  livePost(world, id).goods.map((goodsId) => shelfRecord(world, goodById(world, goodsId))),
)
answer(api.circleDynamicGoodsDynamicRead, () => {})

answer(api.zanDynamic, ({ dynamicId, commentId }, world) =>
  setLike(world, commentId ? commentById(world, commentId) : livePost(world, dynamicId), true),
)
answer(api.cancelZanDynamic, ({ id }, world) => setLike(world, livePost(world, id), false))
answer(api.addToCollection, ({ dynamicId }, world) =>
  mark(world, livePost(world, dynamicId).collected, world.user.id, true),
)
// Unlike adding, removal accepts a deleted or banned post, so a reader can still clear it out of
// the collection.
answer(api.removeFromCollection, ({ dynamicId }, world) =>
  mark(world, (postById(world, dynamicId) ?? refuse('动态不存在')).collected, world.user.id, false),
)

/**
 * Takes over only the fields named here, so an author or dynamicType in the form has no effect.
 * Drafts pass the check on pictures and video alone; the other checks wait for publish. A missing
 * circle becomes 0.
 */
function written(world: World, id: number, form: api.WrittenPost) {
  const type = Number(form.type) === api.VIDEO ? api.VIDEO : api.PICTURES
  const urls = (form.dynamicUrls ?? '').split(',').filter(Boolean)
  if (type === api.VIDEO ? urls.length !== 1 : urls.length > MOST_PICTURES) refuse('最多9张图片或1个视频')
  return newPost({
    id,
    type,
    urls,
    userId: world.user.id,
    at: world.now(),
    title: form.title ?? '',
    content: form.content ?? '',
    circleId: Number(form.circleId) || 0,
    topicId: Number(form.topicId) || undefined,
  })
}

function publish(world: World, form: api.WrittenPost) {
  const post = written(world, world.next('post', 5001), form)
  // Circle 0, as in a draft without a circle, finds nothing and is refused here before the other
  // checks.
  if (!mayPostIn(world.user, circleOf(world, post) ?? refuse('请选择圈子'))) refuse('您没有发布动态的权限')
  if (post.topicId && !allTopics(world).some(({ id, circleId }) => id === post.topicId && circleId === post.circleId))
    refuse('话题不属于该圈子')
  if (post.title.length > MOST_TITLE) refuse(`标题不能超过${MOST_TITLE}个字`)
  if (!(post.title + post.content).trim() && !post.urls.length) refuse('请填写内容')
  allPosts(world).push(post)
  return 1
}
answer(api.circlePublish, (form, world) => publish(world, form))
answer(api.delCircleitem, ({ id }, world) => {
  const post = livePost(world, id)
  if (post.userId !== world.user.id) return false
  // Only flagged: the post stays stored, postById still finds it, and a second delete is refused
  // by livePost.
  post.deleted = true
  return 1
})

/**
 * Gives the index within everybody's drafts, so it must be used before that list changes. Another
 * user's draft is reported as not existing.
 */
function draftAt(world: World, id?: Id) {
  const at = allDrafts(world).findIndex((draft) => draft.id === Number(id) && draft.userId === world.user.id)
  return at < 0 ? refuse('草稿不存在') : at
}
answer(api.circleDraftBoxList, (input, world) => {
  const { id } = world.user
  return pageOf(
    world,
    allDrafts(world)
      .filter(({ userId }) => userId === id)
      .sort((a, b) => b.at - a.at),
    input,
    postRecord,
  )
})
answer(api.addDraft, (form, world) => {
  allDrafts(world).push(written(world, world.next('postDraft', 9101), form))
  return 1
})
// Replaces the whole draft and stamps it with the present time, which moves it to the top of the
// draft list.
answer(api.changeDraft, (form, world) => {
  allDrafts(world)[draftAt(world, form.id)] = written(world, Number(form.id), form)
  return 1
})
// The order matters: a missing draft is refused before anything is published, and a refused post
// leaves the draft in place. The post gets an id of its own, not the draft's.
answer(api.circlePublishPut, (form, world) => {
  const at = draftAt(world, form.id)
  publish(world, form)
  allDrafts(world).splice(at, 1)
  return 1
})
answer(api.delCircle, ({ id }, world) => void allDrafts(world).splice(draftAt(world, id), 1))

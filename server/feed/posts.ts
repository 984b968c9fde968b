/*
 * Holds the posts, drafts, comments and follows of a world, and turns a stored post into the
 * record that the feed sends. Seeds and answers build posts with newPost and push them into
 * allPosts. Lists read them back through feedPosts and single actions mostly through livePost,
 * both of which leave out what is deleted or banned. postRecord then joins a post with its author,
 * circle, topic, goods and comments as they stand at that moment, seen by the current reader.
 */
import * as api from '@/api/posts'
import type { Id } from '@/common/endpoint'
import { refuse } from '../answer'
import { coverOf } from '../clips/clips'
import { goodById } from '../goods/goods'
import { goodsRecord } from '../goods/present'
import { records } from '../subject'
import { DAY, HOUR, MINUTE, timeText } from '../units'
import type { World } from '../world'
import { allCircles, allTopics } from './circles'

/** Who did it, and when. Guests share the name "guest". */
export type Marks = Map<string, number>

/** What somebody wrote in a circle, or about a testing project. */
export interface Post {
  id: number
  userId: string
  type: number
  dynamicType: number
  /** 0 in a draft that has no circle yet. */
  circleId: number
  topicId?: number
  /** A project's posts stand in no list of the feed. */
  projectId?: number
  title: string
  content: string
  /** Its pictures, or its video. */
  urls: string[]
  /** The goods that it speaks of. */
  goods: number[]
  links?: api.PostLink[]
  files?: api.PostFile[]
  pinned?: ('square' | 'circle' | 'topic')[]
  at: number
  likes: Marks
  collected: Marks
  deleted?: boolean
  banned?: boolean
}

/** Under a post (`dynamicId`) or under a testing project (`projectId`). */
export interface Comment {
  id: number
  userId: string
  dynamicId?: number
  projectId?: number
  /** Of a reply: the comment under which it stands, and the comment or reply that it answers. */
  commentId?: number
  replyId?: number
  content: string
  at: number
  likes: Marks
  reports: Map<string, { reason: number; text: string }>
  deleted?: boolean
  banned?: boolean
}

export const allPosts = records('posts', (): Post[] => [])
export const allDrafts = records('postDrafts', (): Post[] => [])
/** The oldest first. */
export const allComments = records('comments', (): Comment[] => [])
/** Who follows whom, as "reader author". */
export const allFollows = records('follows', () => new Set<string>())

/**
 * The given fields come last and win, even one given as undefined. The default maps and arrays are
 * made anew on each call, so posts do not share them.
 */
export const newPost = (given: Pick<Post, 'id' | 'userId' | 'at'> & Partial<Post>): Post => ({
  type: api.PICTURES,
  dynamicType: api.ORDINARY,
  circleId: 1,
  title: '',
  content: '',
  urls: [],
  goods: [],
  likes: new Map(),
  collected: new Map(),
  ...given,
})

export const isGone = ({ deleted, banned }: Post | Comment) => Boolean(deleted || banned)
/**
 * Number(undefined) is NaN, which equals no id, so a missing id finds nothing.
 */
export const postById = (world: World, id?: Id) => allPosts(world).find((post) => post.id === Number(id))
export function livePost(world: World, id?: Id) {
  const post = postById(world, id)
  return post && !isGone(post) ? post : refuse('动态不存在')
}
/** What the feed's lists are made of, the newest first. */
export const feedPosts = (world: World) =>
  allPosts(world)
    .filter((post) => !isGone(post) && !post.projectId)
    .sort((a, b) => b.at - a.at)

export const reader = (world: World) => world.visitor?.id ?? 'guest'
export const follows = (world: World, userId: Id) => allFollows(world).has(`${reader(world)} ${userId}`)

/**
 * Changes the given map in place. Marking twice keeps the first time and the same count, and
 * unmarking somebody who is absent does nothing.
 */
export function mark(world: World, marks: Marks, who: string, status: boolean): api.Counted {
  if (!status) marks.delete(who)
  else if (!marks.has(who)) marks.set(who, world.now())
  return { status, count: marks.size }
}

/**
 * Rounds down: 90 minutes ago reads 1小时前. A moment in the future reads 刚刚, as the difference is
 * negative.
 */
export function ago(world: World, moment: number) {
  const ms = world.now() - moment
  if (ms < MINUTE) return '刚刚'
  if (ms < HOUR) return `${Math.floor(ms / MINUTE)}分钟前`
  if (ms < DAY) return `${Math.floor(ms / HOUR)}小时前`
  return ms < 7 * DAY ? `${Math.floor(ms / DAY)}天前` : timeText(moment).slice(5, 10)
}

export const postCover = ({ type, urls: [first] }: Post) => (first && type === api.VIDEO ? coverOf(first) : first)
/**
 * Takes anything with a circleId, a topic as well as a post. The result is undefined for a draft
 * that has no circle yet.
 */
export const circleOf = (world: World, { circleId }: { circleId: number }) =>
  allCircles(world).find(({ id }) => id === circleId)

const LIKERS_SHOWN = 5
function likers(world: World, { likes }: Post) {
  const found = []
  // Ids without an account are skipped and use up no place. A map keeps insertion order, so the
  // earliest marks come first; push returns the new length, which ends the loop at the fifth.
  for (const id of likes.keys()) {
    const user = world.userById(id)
    if (user && found.push({ id, avatar: user.avatar }) === LIKERS_SHOWN) break
  }
  return found
}

export function postRecord(world: World, post: Post): api.Post {
  const { id, type, dynamicType, title, content, userId, urls, pinned = [] } = post
  const author = world.userById(userId)
  const circle = circleOf(world, post)
  // hasAttention and attentionNum speak of collecting the post, attentionUser of following its
  // author. commentNum takes in replies and banned comments but not deleted ones. A video lists
  // its clip and then the cover. A missing author gets a placeholder name, and a missing circle or
  // topic an empty one.
  return {
    id,
    type,
    dynamicType,
    title: title || undefined,
    content,
    userId,
    circleId: circle?.id ?? '',
    circleName: circle?.name ?? '',
    circleLogoPic: circle?.logoPic,
    topicId: post.topicId ?? null,
    topicName: allTopics(world).find((topic) => topic.id === post.topicId)?.name ?? '',
    userNickName: author?.nickName ?? '已注销用户',
    userAvatar: author?.avatar,
    timeStr: ago(world, post.at),
    hasLike: post.likes.has(reader(world)),
    likeNum: post.likes.size,
    likeUserList: likers(world, post),
    hasAttention: post.collected.has(reader(world)),
    attentionNum: post.collected.size,
    attentionUser: follows(world, userId),
    commentNum: allComments(world).filter((comment) => comment.dynamicId === id && !comment.deleted).length,
    dynamicResourcesList: (type === api.VIDEO && urls[0] ? [urls[0], coverOf(urls[0])] : urls).map((url) => ({ url })),
    dynamicLinkList: post.links,
    dynamicAnnexResourcesList: post.files,
    goodsInfo: post.goods.map((goodsId) => {
      const { name, thumPic, discountPrice, oneBuyPromotionVO } = goodsRecord(world, goodById(world, goodsId))
      return { id: goodsId, name, thumPic, price: discountPrice, oneBuyPromotionVO }
    }),
    indexTop: pinned.includes('square') ? '1' : '0',
    circleTop: pinned.includes('circle') ? '1' : '0',
    topicTop: pinned.includes('topic') ? '1' : '0',
  }
}

/*
 * Answers what the app shows about an author: profile, posts, followers, collected posts and the
 * search for users. Follows are stored as "follower followed" pairs in one shared collection, and
 * counts and lists are derived from it by walking all users. Posts come from the shared list and
 * are shaped by postRecord, then renamed to the fields each screen expects. Lists pass through
 * pageOf, which calls the shaping function only for the page asked for.
 */
import * as api from '@/api/authors'
import { followUser, leaveUser } from '@/api/posts'
import { bareText } from '@/common/bareText'
import type { Id } from '@/common/endpoint'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import type { World } from '../world'
import { isOfficial, topicFollows } from './circles'
import { pageOf } from './comments'
import { listed } from './postAnswers'
import { allFollows, allPosts, follows, postCover, postRecord, type Post } from './posts'

const userById = (world: World, id: Id) => world.userById(id) ?? refuse('用户不存在')
/**
 * Picks the public fields by name, so that nothing else on a user leaves with the answer.
 */
const author = ({ id, avatar, nickName, summary }: User): api.Author => ({ id, avatar, nickName, summary })
/**
 * The order inside the pair carries the meaning: here id stands second, as the one followed, and
 * in followedBy it stands first.
 */
const fansOf = (world: World, id: Id) => world.users.filter((fan) => allFollows(world).has(`${fan.id} ${id}`))
const followedBy = (world: World, id: Id) => world.users.filter((other) => allFollows(world).has(`${id} ${other.id}`))
const postsOf = (world: World, userId: Id) => listed(world, { homePageUserId: userId })

// The pair is written with the id of the user found, not with the text sent. Unknown users and
// oneself are refused before anything is stored.
answer(followUser, ({ attentionUserId }, world) => {
  const { id } = userById(world, attentionUserId)
  if (id === world.user.id) refuse('不能关注自己')
  allFollows(world).add(`${world.user.id} ${id}`)
  return { status: true }
})
// The user isn't looked up, so a follow can be taken back even if that account can't be found.
answer(leaveUser, ({ attentionUserId }, world) => {
  allFollows(world).delete(`${world.user.id} ${attentionUserId}`)
  return { status: false }
})

// Counts are worked out anew at each call. The space after userId in the prefix matters: without
// it, user 12 would also count the topics of user 123.
answer(api.userProfile, ({ userId }, world) => {
  const user = userById(world, userId)
  return {
    ...author(user),
    official: isOfficial(user),
    isAttentionUser: follows(world, userId),
    fansCount: fansOf(world, userId).length,
    attentionCount: followedBy(world, userId).length,
    topicCount: [...topicFollows(world)].filter((pair) => pair.startsWith(`${userId} `)).length,
    likeCount: postsOf(world, userId).reduce((sum, { likes }) => sum + likes.size, 0),
  }
})
/** Here the author's name stands in the other field. */
function ownRecord(world: World, own: Post) {
  // Destructuring takes userNickName out of the record, so the name isn't sent twice.
  const { userNickName: nickName, ...post } = postRecord(world, own)
  return { ...post, nickName }
}
answer(api.userOwnDynamic, (input, world) => pageOf(world, postsOf(world, input.userId), input, ownRecord))

function officialRecord(world: World, post: Post): api.OfficialPost {
  // A post without a title is shown by its bare text, so the list has no nameless entries.
  const { id, userId, timeStr, userAvatar, userNickName = '', hasLike, likeNum, commentNum } = postRecord(world, post)
  return {
    id,
    userId,
    timeStr,
    avatar: userAvatar,
    nickName: userNickName,
    coverUrl: postCover(post),
    title: post.title || bareText(post.content),
    isOwnLike: hasLike,
    likeNums: likeNum,
    commentCount: commentNum,
  }
}
answer(api.adminOwnDynamic, (input, world) => pageOf(world, postsOf(world, input.userId), input, officialRecord))

/** The words and pictures of a post that is gone, too: the app doesn't show them. */
function collectedRecord(world: World, post: Post): api.CollectedPost {
  const { id, type, userId, userNickName, userAvatar, timeStr, topicName, commentNum } = postRecord(world, post)
  return {
    id,
    type,
    userId,
    userNickName,
    userAvatar,
    timeStr,
    topicName,
    commentNum,
    title: post.title || bareText(post.content),
    coverUrl: postCover(post),
    delFlag: Number(Boolean(post.deleted)),
    isBan: Number(Boolean(post.banned)),
  }
}
// filter gives a new array, so sorting leaves the shared list of posts in place. collected maps a
// user to the moment of collecting, and the latest comes first. Deleted and banned posts stay in
// the list and are marked by delFlag and isBan.
answer(api.collectedDynamics, (input, world) => {
  const { id } = world.user
  const own = allPosts(world).filter(({ collected }) => collected.has(id))
  return pageOf(
    world,
    own.sort((a, b) => b.collected.get(id)! - a.collected.get(id)!),
    input,
    collectedRecord,
  )
})

/**
 * attention tells whether the reader follows this user, whoever's list is being looked at.
 */
const entry = (world: World, { id, avatar, nickName, summary }: User) => ({
  userAvatar: avatar,
  userName: nickName,
  summary,
  attention: follows(world, id),
})
/**
 * Takes the list owner's id first and returns the two-argument function that pageOf calls.
 */
const followedEntry =
  (userId: Id) =>
  (world: World, user: User): api.Follow => ({ ...entry(world, user), userId, attentionUserId: user.id })
// The two ids swap roles. In a list of fans the fan is userId and the profile's owner
// attentionUserId; in a list of followed users the owner is userId.
answer(api.myAttention, ({ userId, type, ...page }, world) =>
  Number(type) === api.FANS
    ? pageOf(world, fansOf(world, userId), page, (_, fan) => ({
        ...entry(world, fan),
        userId: fan.id,
        attentionUserId: userId,
      }))
    : pageOf(world, followedBy(world, userId), page, followedEntry(userId)),
)
// Users whom both the given user and the reader follow.
answer(api.commonfans, ({ userId, ...page }, world) =>
  pageOf(
    world,
    followedBy(world, userId).filter(({ id }) => follows(world, id)),
    page,
    followedEntry(userId),
  ),
)
// Nickname and summary are searched as one text, and case matters.
answer(api.getUsers, (input, world) =>
  pageOf(
    world,
    world.users.filter(({ nickName, summary }) => `${nickName} ${summary}`.includes(input.q ?? '')),
    input,
    (_, user) => ({
      ...author(user),
      followedCount: fansOf(world, user.id).length,
      attentionStatus: follows(world, user.id),
    }),
  ),
)

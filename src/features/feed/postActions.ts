// What a reader can do with a post, alike on every card.
import * as posts from '@/api/posts'
import type { Post } from '@/api/posts'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { preventRepeat } from '@/common/util'
import { commonShare } from '@/features/share/commonShare'
import { fastLogin } from '@/session/login'
import { personal } from '@/session/saved'
import { hasLogin, userInfo } from '@/session/user'

/** Whom the reader has followed or left since the posts were loaded: all posts of an author follow suit. */
const follows = personal<Record<string, boolean>>(() => ({}))
export const isFollowed = ({ userId, attentionUser }: Post) => follows.value[userId] ?? attentionUser

async function askLogin(content: string) {
  const { confirm } = await msg.showModal({ title: '温馨提示', content, cancelText: '取消', confirmText: '立即登录' })
  if (confirm) await fastLogin()
}

/** A finger that trembles doesn't take back what it has just done. */
const moment = () => new Promise((done) => setTimeout(done, 200))

/** Guests may like as well; how many others do is counted on here. */
export const switchZan = preventRepeat(async (post: Post) => {
  const { id, circleId, topicId, hasLike, likeNum } = post
  const { data } = await (hasLike
    ? posts.cancelZanDynamic({ id })
    : posts.zanDynamic({ circleId, dynamicId: id, topicId }))
  Object.assign(
    post,
    hasLogin.value
      ? { hasLike: data.status, likeNum: data.count }
      : { hasLike: !hasLike, likeNum: likeNum + (hasLike ? -1 : 1) },
  )
  await moment()
})

const collect = preventRepeat(async (post: Post) => {
  const { data } = await posts.collectDynamic({ userId: userInfo.value.id!, dynamicId: post.id }, !post.hasAttention)
  msg.toast(post.hasAttention ? '已取消收藏' : '收藏成功')
  Object.assign(post, { hasAttention: data.status, attentionNum: data.count })
  await moment()
})
export const switchCollect = (post: Post) => (hasLogin.value ? collect(post) : askLogin('登录后即可收藏动态'))

export async function focusAction(post: Post) {
  if (!hasLogin.value) return askLogin('登录后即可关注用户')
  const follow = !isFollowed(post)
  const { data } = await posts.circleFocusUser({ attentionUserId: post.userId }, follow)
  follows.value = { ...follows.value, [post.userId]: data.status }
  msg.toast(follow ? '关注成功' : '已取消关注')
}

export function openSharePop(post: Post) {
  if (!hasLogin.value) return askLogin('登录后即可分享喜欢的内容')
  const isMaterial = post.dynamicResourcesList.length > 0 && Number(post.type) !== 2
  return commonShare.open({
    ...post,
    goodsInfo: post.goodsInfo ?? [],
    isMaterial,
    fullPath: `pages/ecologyCircle/dynamicDetail/index?id=${post.id}&share=true&${isMaterial}`,
  })
}

/** Where a tap on a post leads. `list`: the list that it stood in, for the way to the next one. */
export function postUrl({ id, type }: Post, list: { sourceType?: number; activeIndex?: number; goodsId?: Id } = {}) {
  if (Number(type) === 3) return `/pages/ecologyCircle/circles/videoDetail?id=${id}`
  const query = Object.entries({ id, ...list }).flatMap(([name, value]) =>
    value === undefined ? [] : [`${name}=${encodeURIComponent(value)}`],
  )
  return `/pages/ecologyCircle/dynamicDetail/index?${query.join('&')}`
}

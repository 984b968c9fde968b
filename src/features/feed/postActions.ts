// What a reader can do with a post, alike wherever it stands.
import * as posts from '@/api/posts'
import { ARTICLE, VIDEO, type Post } from '@/api/posts'
import type { Id } from '@/common/endpoint'
import { failingWith, msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { pick, preventRepeat } from '@/common/util'
import { circleOf, commentsUnder, type Commented, type CommentSource } from '@/features/comments/source'
import { commonShare } from '@/features/share/commonShare'
import { landShare, type SharedPage } from '@/features/share/landShare'
import { nav } from '@/platform/pages'
import { askLogin } from '@/session/login'
import { hasLogin, userInfo } from '@/session/user'
import { changePost, keepNewer, postDeleted } from './changes'
import { authorsOf, hearUsers } from './follows'
import { postUrl, type ListPlace } from './links'
import { firstFrame } from './video/videos'
import { wordsOf, writerOf } from './words'

/** A finger that trembles doesn't take back what it has just done. */
const moment = () => new Promise((done) => setTimeout(done, 200))
const failed = failingWith('请求失败，请重试。')

export const isVideo = ({ type }: Pick<Post, 'type'>) => Number(type) === VIDEO
/** A post's pictures, or its video's cover. */
export function postPictures(post: Pick<Post, 'type' | 'dynamicResourcesList'>) {
  const urls = post.dynamicResourcesList.map(({ url }) => url)
  return isVideo(post) && urls[0] ? [urls[1] || firstFrame(urls[0])] : urls
}

/** Guests may like as well; how many others do is counted on here. */
export const toggleLike = preventRepeat(
  async ({ hasLike, likeNum, ...post }: Commented & Pick<Post, 'hasLike' | 'likeNum'>) => {
    const { id } = post
    const { data } = await (
      hasLike
        ? posts.cancelZanDynamic({ id })
        : circleOf(post).then((place) => posts.zanDynamic({ ...place, dynamicId: id }))
    ).catch(failed)
    changePost(
      id,
      hasLogin.value
        ? { hasLike: data.status, likeNum: data.count }
        : { hasLike: !hasLike, likeNum: likeNum + (hasLike ? -1 : 1) },
    )
    await moment()
  },
  ({ id }) => id,
)

/** Not every place knows whether the reader has collected it. */
type Collectable = Pick<Post, 'id'> & Partial<Pick<Post, 'hasAttention'>>
const collect = preventRepeat(
  async ({ id, hasAttention }: Collectable) => {
    const { data } = await posts
      .collectDynamic({ userId: userInfo.value.id!, dynamicId: id }, !hasAttention)
      .catch(failed)
    msg.toast(hasAttention ? '已取消收藏' : '收藏成功')
    changePost(id, { hasAttention: data.status, attentionNum: data.count })
    await moment()
  },
  ({ id }) => id,
)
export const switchCollect = (post: Collectable) => (hasLogin.value ? collect(post) : askLogin('登录后即可收藏动态'))

export function openSharePop(post: Pick<Post, 'id'> & Partial<Post>) {
  if (!hasLogin.value) return askLogin('登录后即可分享喜欢的内容')
  const isMaterial = Boolean(post.dynamicResourcesList?.length) && Number(post.type) !== ARTICLE
  return commonShare.open({
    ...post,
    userNickName: writerOf(post),
    goodsInfo: post.goodsInfo ?? [],
    isMaterial,
    fullPath: `${pageUrl('ecologyCircle/dynamicDetail/index', { id: post.id, share: true })}&${isMaterial}`,
  })
}

/** Its page starts with what the list knows. */
export function openPost(post: Post, place: ListPlace = {}) {
  return nav.push(postUrl(post, place), { hand: post })
}

/** Asks first; true when the post is gone. */
export async function deletePost(post: Pick<Post, 'id' | 'title' | 'content'>) {
  const { id } = post
  const { confirm } = await msg.showModal({
    title: '删除动态',
    about: wordsOf(post),
    content: '删除动态将无法恢复，确认删除？',
    cancelText: '否',
    confirmText: '是',
  })
  if (!confirm) return false
  const { data } = await posts.delCircleitem({ id })
  msg.toast(data ? '删除成功' : '删除失败')
  if (data) postDeleted(id)
  return Boolean(data)
}

/** A post's comments; their number follows in every list. Make it anew from the post as it is now. */
export const postComments = (post: Commented & Pick<Post, 'commentNum'>, under = commentsUnder): CommentSource => ({
  ...under(post),
  counted: (by) => changePost(post.id, { commentNum: Math.max(0, post.commentNum + by) }),
})

/** A circle, a topic or a notice. */
export const sharePage = (page: SharedPage) => (hasLogin.value ? landShare.open(page) : askLogin('登录后即可分享'))

/** Asks how a post stands now, and lets every list know; nothing for one that is gone. */
export async function refreshPost(id: Id) {
  const newer = keepNewer()
  const { data } = await hearUsers(posts.circleDynamicDetail({ id }), (post) => authorsOf([post]))
  if (!data) return void postDeleted(id)
  const post = newer(data)
  changePost(id, pick(post, 'hasLike', 'likeNum', 'hasAttention', 'attentionNum', 'commentNum'))
  return post
}

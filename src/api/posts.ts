// Posts of the circles, and what readers do with them.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { OneBuyPromotion } from './goods'

/** Goods that a post speaks of. */
export interface PostGoods {
  id: Id
  name: string
  thumPic?: string
  detailPic?: string
  price: string
  oneBuyPromotionVO?: Pick<OneBuyPromotion, 'id' | 'price'> | null
}

export interface Post {
  id: number
  /** 1 pictures and text, 3 a video: it stands first among the resources, and its cover second. */
  type: number
  title?: string
  /** May hold markup. */
  content: string
  circleId: Id
  circleName: string
  circleLogoPic?: string
  topicId?: Id | null
  topicName?: string
  userId: Id
  userNickName: string
  userAvatar?: string
  timeStr: string
  hasLike: boolean
  likeNum: number
  /** Collected by this user. */
  hasAttention: boolean
  attentionNum: number
  /** This user follows the author. */
  attentionUser: boolean
  commentNum: number
  dynamicResourcesList: { url: string }[]
  goodsInfo?: PostGoods[] | null
}
/** How something stands after a tap. */
export interface Counted {
  status: boolean
  count: number
}

export const circleDynamicList = endpoint<
  { page: number; limit: number; circleId?: Id; dynamicType?: Id; followed?: Id; topicId?: Id; goodsId?: Id },
  Page<Post>
>('GET /circle/dynamic/page')
/** The user has seen what is said about some goods. */
export const circleDynamicGoodsDynamicRead = endpoint<{ id: Id }, void>('GET /circle/dynamic/goodsDynamicRead/:id', {
  quiet: true,
})

export const zanDynamic = endpoint<{ circleId: Id; dynamicId: Id; topicId?: Id | null; commentId?: Id }, Counted>(
  'POST /circle/like',
)
export const cancelZanDynamic = endpoint<{ id: Id }, Counted>('PUT /circle/like/dynamic/:id')
export const addToCollection = endpoint<{ userId: Id; dynamicId: Id }, Counted>('POST /circle/collect-dynamic')
export const removeFromCollection = endpoint<{ dynamicId: Id }, Counted>('PUT /circle/collect-dynamic')
export const collectDynamic = (post: { userId: Id; dynamicId: Id }, collect: boolean) =>
  collect ? addToCollection(post) : removeFromCollection({ dynamicId: post.dynamicId })
export const followUser = endpoint<{ attentionUserId: Id }, { status: boolean }>('POST /circle/attention-user')
export const leaveUser = endpoint<{ attentionUserId: Id }, { status: boolean }>('PUT /circle/attention-user')
export const circleFocusUser = (author: { attentionUserId: Id }, follow: boolean) =>
  (follow ? followUser : leaveUser)(author)

// Posts of the circles, and what readers do with them.
import { endpoint, fileEndpoint, type Id, type Page, type Decimal } from '@/common/endpoint'
import type { OneBuyPromotion, ShelfGoods } from './goods'

/** Goods that a post speaks of. */
export interface PostGoods {
  id: Id
  name: string
  thumPic?: string
  detailPic?: string
  price: Decimal
  oneBuyPromotionVO?: Pick<OneBuyPromotion, 'id' | 'price'> | null
}

export interface PostFile {
  url: string
  fileName: string
  /** In kilobytes. */
  fileSize: number
  format: string
  /** A picture, to be listed with `type` 1 only. Without it the format tells. */
  Img?: boolean
  type?: number
}
export interface PostLink {
  /** 1 a web page, 2 another post. */
  type: number
  url?: string
  linkDynamicId?: Id
  linkName: string
}

/** A post's `type`. */
export const PICTURES = 1
export const ARTICLE = 2
export const VIDEO = 3
/** A post's `dynamicType`. */
export const ORDINARY = 1
export const ESSENCE = 2
export const NOTICE = 3

export interface Post {
  id: Id
  /** 1 pictures and text, 3 a video: it stands first among the resources, and its cover second. */
  type: number
  dynamicType?: number
  title?: string
  /** Exactly as a member has sent it, never escaped, like `title`. The shop's own may hold markup. */
  content: string
  circleId: Id
  circleName: string
  circleLogoPic?: string
  topicId?: Id | null
  topicName?: string
  userId: Id
  /** Some lists name the author by the second. */
  userNickName?: string
  nickName?: string
  userAvatar?: string
  timeStr: string
  hasLike: boolean
  likeNum: number
  /** Collected by this user. */
  hasAttention: boolean
  attentionNum: number
  /** This user follows the author. */
  attentionUser: boolean
  /** With replies, without what was withdrawn. */
  commentNum: number
  dynamicResourcesList: { url: string }[]
  goodsInfo?: PostGoods[] | null
  likeUserList?: { avatar: string }[]
  dynamicAnnexResourcesList?: PostFile[] | null
  dynamicLinkList?: PostLink[] | null
  /** "1": pinned in the square, in its circle, in its topic. */
  indexTop?: string
  circleTop?: string
  topicTop?: string
}
/** What its author has kept of one that isn't published yet. */
export type Draft = Pick<
  Post,
  'id' | 'type' | 'title' | 'content' | 'circleId' | 'circleName' | 'topicId' | 'topicName' | 'dynamicResourcesList'
> &
  Partial<Pick<Post, 'timeStr'>>
/** A post or a draft as its author sends it. */
export interface WrittenPost extends Pick<Post, 'content'> {
  id?: Id
  title: string
  circleId: Id
  topicId?: Id
  type: string
  dynamicType: string
  releaseId: Id
  /** The pictures joined by ",", or the video. */
  dynamicUrls?: string
}
export interface Paging {
  page: number
  limit: number
}
/** The list in which the next posts are looked for. */
export interface NextQuery {
  id: Id
  limit: number
  /** The wanted `type`s, joined by ",". */
  typeStr: Id
  circleId?: Id
  /** 2: essence alone. */
  dynamicTypeStr?: Id
  /** 1: of authors whom the user follows. */
  followed?: Id
  topicId?: Id
  /** That author's; `follwed` comes with it, and says nothing. */
  homePageUserId?: Id
  follwed?: Id
  goodsId?: Id
  topStatus?: boolean
}
/** How something stands after a tap. */
export interface Counted {
  status: boolean
  count: number
}

export const circleDynamicList = endpoint<
  Pick<NextQuery, 'circleId' | 'followed' | 'topicId' | 'goodsId'> & {
    page: number
    limit: number
    /** `ESSENCE` or `NOTICE` alone. */
    dynamicType?: Id
  },
  Page<Post>
>('GET /circle/dynamic/page')
/** `keywordType`: 0 typed, 1 the default keyword, 2 a keyword that was offered. */
export const circleDynamicList2 = endpoint<Paging & { q: string; keywordType?: number }, Page<Post>>(
  'GET /circle/circle/search/dynamic',
)
/** The keywords that are offered may be plain texts, too. */
export const circleHomeSearch = endpoint<
  void,
  { searchKeywords?: (string | { content: string })[]; defalutSearchKeyword: { content: string } | null }
>('GET /circle/search-keyword', { quiet: true })
/** Nothing for a post that is gone. */
export const circleDynamicDetail = endpoint<{ id: Id }, Post | null>('GET /circle/dynamic/:id')
/** What follows that post in the list that the query names; nothing after the last. */
export const nextDynamic = endpoint<NextQuery, Post[]>('GET /circle/dynamic/:id/next')
export const delCircleitem = endpoint<{ id: Id }, boolean | number>('DELETE /circle/dynamic/:id')
export const circlePublish = endpoint<WrittenPost, boolean | number>('POST /circle/dynamic')
/** Pictures, videos and documents of posts, and the pictures of a refund. Answers the address. */
export const uploadMedia = fileEndpoint<void, string | string[]>('POST /circle/dynamic/upload')
export const circleDynamicgetGoodsList = endpoint<{ id: Id }, ShelfGoods[]>('GET /circle/dynamic/getGoodsList/:id')

export const addDraft = endpoint<WrittenPost, boolean | number>('POST /circle/draft')
export const changeDraft = endpoint<WrittenPost, boolean | number>('PUT /circle/draft')
export const circleDraftBox = (draft: WrittenPost, method: 'POST' | 'PUT') =>
  (method === 'POST' ? addDraft : changeDraft)(draft)
export const circleDraftBoxList = endpoint<Paging, Page<Draft>>('GET /circle/draft')
/** Publishes the draft with what is sent: it's a post then, and no draft. */
export const circlePublishPut = endpoint<WrittenPost, boolean | number>('PUT /circle/draft/:id*', { quiet: true })
export const delCircle = endpoint<{ id: Id }, void>('DELETE /circle/draft/:id')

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

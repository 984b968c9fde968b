// The message centre: its rows and counts, and the list of each class.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import { firstBrand } from '@/common/project'

export interface Conversation {
  fromUserId: Id
  fromUserName: string
  avatar: string
  content: string
  timeStr: string
  unReadCount: number
  topStatus: number
}
interface OfClass {
  /** `OPERATION` to `STORE_SERVICE` of `messageClasses`. */
  rootClass: number
}
/** A class of messages, or (class 9) one private chat. */
export interface CentreRow extends OfClass {
  title: string
  content: string
  timeStr?: string
  unReadCount?: number
  /** 1: pinned. */
  topStatus: number
  /** Of class 9: name, words, count and pin are these; without it a tap opens nothing. */
  privateMsgListVO?: Conversation
}
export interface MessageHit extends OfClass {
  id: Id
  /** HTML: what people wrote escaped, then the keyword in `<em>`, which alone colours it. */
  content: string
  createTimeStr: string
  otherUserId?: Id
  userAvatar?: string
  userNickName?: string
}

export interface SystemAbout {
  /** 0 a circle, 1 or 2 the testing community, else a brand. */
  origin?: Id
  circleId?: Id
  circleName?: string
  circleLogoPic?: string
  brandId?: Id
  brandName?: string
  brandLogo?: string
  /** 1 a violation, 2 a failed review, 3 something to look at, 5 a reason to call. */
  contentType?: number
  /** Of the appeal: 0 none, 1 being looked at, 2 decided. */
  processType?: number
  /** With `secondClass` 6003 and 6005: the reasons in words, joined by "，". */
  reportTypes?: string
  /** With `contentType` 2. */
  reason?: string
  /** 0: there is something to look at. */
  type?: Id
  commentId?: Id
  projectId?: Id
  dynamicId?: Id
  configId?: Id
}
/** Each class fills what is its own. */
export interface ClassMessage {
  id: Id
  title: string
  content: string
  createTime: string
  /** `NEWS` of `messageClasses`. */
  secondClass: Id
  orderId?: Id
  dynamicId?: Id
  phone?: string
  /**
   * The JSON text of a record that says what a tap opens:
   * - `card`, `packageActivated`, `cardInStore`, `cardOrOrder`: `cardId`; the last one may have `redirectType` 13 and the
   *   `orderId` of a card order instead
   * - `cardOrder`: `cardOrderId`
   * - `ownVisit`: `id`
   * - `storeOrder`: `id`, `type` and `source`, as in a notification
   */
  jsonContent?: string
  ticketMessageVO?: { ticketId: Id; description: string; latestComment?: string }
  sign?: {
    signUserName: string
    signNumber: string
    reason?: string
    brandsId: Id
    brandName: string
    brandsLogo: string
  }
  teamNewsVO?: {
    /** The application to change a referrer, for `referrer_applyDetail`: without it a tap on such news opens nothing. */
    id?: Id
    brandId: Id
    brandName: string
    brandLogo: string
  }
  quilloJsonVO?: { id: Id; deleteMark?: number | boolean }
  /** `origin` 2: an order of the points mall. */
  orderJsonVO?: { origin: Id; goodBrandsId?: Id; brandsName?: string; brandsLogo?: string; thumPic?: string }
  systemJsonVO?: SystemAbout
  assetNewsVO?: { rejectReason?: string }
  cardOpenAppointmentVO?: {
    id?: Id
    delFlag?: Id | boolean
    /** `VISIT_TO` of `messageClasses`. Without it a tap on `booked`, `bookingEnded` or `ownVisit` opens nothing; nor does 12 with `ownVisit`. */
    redirectType?: Id
  }
}
export interface MessageSwitch extends OfClass {
  switch: boolean
}
export type Paging = { page: number; limit: number }
/** The messages of one class: what all have, and what is its own. */
type Told<K extends keyof ClassMessage> = Page<
  Pick<ClassMessage, 'id' | 'title' | 'content' | 'createTime' | 'secondClass' | K>
>

/** `news`: what others did with the user's posts and comments. */
export const messageTopCount = endpoint<
  void,
  { news: number; workOrderCount: number; signingMessageCount: number; teamNewsCount: number }
>(firstBrand ? 'GET /user/app-all-message/top-count' : 'GET /user/app-all-message/halden/top-count', { aside: true })
/** Shown in this order: what is pinned comes first. Classes 1 to 3 aren't among them, since they stand above the list. */
export const messageAllList = endpoint<void, CentreRow[]>('GET /user/app-all-message/all-list')
export const messageAllListConfirmAll = endpoint<void, boolean>('PUT /mall/user/app-all-message/confirm-all')
export const messageAllListConfirmType = endpoint<OfClass, void>('PUT /mall/user/app-all-message/confirm/:rootClass', {
  aside: true,
})
export const messageSetTopType = endpoint<OfClass, void>('POST /mall/user/app-all-message/set-top/:rootClass')
export const messageCancelTop = endpoint<OfClass, void>('PUT /mall/user/app-all-message/cancel-top/:rootClass')
/** Deletes the class's row. */
export const messageType = endpoint<OfClass, void>('DELETE /mall/user/app-all-message/all/:rootClass')
/** Deletes one message. */
export const appAllMessage = endpoint<{ id: Id }, void>('DELETE /user/app-all-message/:id')
export const searchMessages = endpoint<Paging & { q: string }, Page<MessageHit>>(
  'GET /mall/user/app-all-message/search/messages',
)

/** What the shop tells all; it's read now. */
export const getMessagePushNew = endpoint<void, { sendingTime: string; content: string }[]>(
  'GET /content/message-push-new/getMessagePushNew',
)
export const getWorkOrderFeedback = endpoint<Paging, Told<'ticketMessageVO'>>(
  'GET /user/app-all-message/getWorkOrderFeedback',
)
export const getSignNotice = endpoint<Paging, Told<'sign'>>('GET /user/app-all-message/getSignNotice')
export const getTeamNews = endpoint<Paging, Told<'teamNewsVO'>>('GET /user/app-all-message/getTeamNews')
export const getQuilloCommune = endpoint<Paging, Told<'quilloJsonVO' | 'dynamicId'>>(
  'GET /user/app-all-message/getQuilloCommune',
)
export const getOrderLogistics = endpoint<Paging, Told<'orderJsonVO' | 'orderId'>>(
  'GET /mall/user/app-all-message/getOrderLogistics',
)
export const getSystemInformation = endpoint<Paging, Told<'systemJsonVO' | 'phone'>>(
  'GET /user/app-all-message/getSystemInformation',
)
/** `type` "0" all, "1" balance, "3" stored value. */
export const getAssetNews = endpoint<Paging & { type: string }, Told<'assetNewsVO' | 'orderId'>>(
  'GET /user/app-all-message/getAssetNews',
)
export const getCardOpenAppointment = endpoint<Paging, Told<'cardOpenAppointmentVO' | 'jsonContent' | 'orderId'>>(
  'GET /user/app-all-message/getCardOpenAppointment',
)

/** `isShow`: remind the user to turn notifications on. */
export const setMessageSwitchInfo = endpoint<void, { isShow: boolean }>('POST /user/v2/set-message-switch-info', {
  aside: true,
})
export const getMessageSwitch = endpoint<void, Partial<MessageSwitch>[]>('GET /user/v2/get-message-switch')
export const changeMessageSwitch = endpoint<OfClass & { on: 0 | 1 }, void>(
  'PUT /mall/user/v2/change-message-switch/:rootClass/:on',
)
/** `isFollowed`: the account is bound to WeChat. */
export const userFollowWeixinOfficial = endpoint<void, { isFollowed: boolean }>(
  'GET /mall/user/follow-weixin-official',
  { aside: true },
)

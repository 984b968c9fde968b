// The lists of the brands' chat circles, and the way into one.
import { bareEndpoint, endpoint, type Id, type Page } from '@/common/endpoint'

/** `groupType` of a circle that the brand itself keeps. */
export const OFFICIAL = 0
/** `joinType` of a list. */
export const JOINED = 0
export const JOINABLE = 1
/** `data.code` of a request to join. */
export const FULL = '400001'

export interface LastMessage {
  /** Plain words, shown as they are; of `READDEL` never the text. */
  sendContext: string
  sendTime: string
}
interface Shown {
  id: Id
  groupLogoPic: string
  groupName: string
  groupType: number
  owner: boolean
  introduction: string
}
/** In a brand's card; `join` says whether the user is in it. */
export type BrandCircle = Shown & { join: boolean }
/** In a list, which holds those that the user has joined, or those that can be joined. */
export interface Circle extends Shown {
  brandId: Id
  brandName: string
  groupMemberCount: number | null
  notReadMsg: number | null
  /** 1: no notifications. */
  disturbFlag: number
  /** Set when the user manages it. */
  isMaster?: number
  chatGroupChatMsgInfoResp: LastMessage | null
}
export interface CircleRole {
  /** Whether the way to the user's circles shows at all. */
  showGroupRole: boolean
  notReadMsg: number
  qbNotReadMsg: number
  orlNotReadMsg: number
  /** His list holds every circle, and he comes into their chats without having joined. */
  isPlatformManager: boolean
}

export const isShowGroupRole = endpoint<void, CircleRole>('GET /chat/chat/user/clinetId/isShowGroupRole', {
  quiet: true,
})
/** By brand id; `brandIds` is always `[]`, every brand. */
export const getBrandListGroup = bareEndpoint<{ brandIds: Id[] }, Record<string, BrandCircle[]>>(
  'GET /chat/chat/brand/group/getBrandListGroup',
  { quiet: true },
)
/** As `getBrandListGroup`. */
export const getNotReadMsg = bareEndpoint<{ brandIds: Id[] }, Record<string, number>>(
  'GET /chat/chat/brand/group/getNotReadMsg',
  { quiet: true },
)
/** `brandId` "0" means every brand; without `joinType`, the platform manager's list of all circles. */
export const circleList = endpoint<
  { page: number; limit: number; joinType?: number; brandId?: Id; groupName?: string },
  Page<Circle>
>('GET /chat/chat/brand/group/getCurrentBrandGroup')
/** `data.code` 0: joined; any other but `FULL`: not yet. Either way the user reads `data.msg`; after joining it may be empty. */
export const joinCircle = endpoint<{ chatGroupId: Id }, { code: string; msg: string }>('GET /chat/app/chat/joinGroup', {
  changes: true,
})

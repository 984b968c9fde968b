// What the tabs show of the brands' chat circles.
import { bareEndpoint, endpoint, type Id } from '@/common/endpoint'

export interface Circle {
  id: Id
  groupLogoPic: string
  groupName: string
  /** 0: an official one. */
  groupType: number
  owner: boolean
  introduction: string
  join: boolean
}
export interface CircleRole {
  showGroupRole: boolean
  notReadMsg: number
  qbNotReadMsg: number
  orlNotReadMsg: number
  isPlatformManager: boolean
}

export const isShowGroupRole = endpoint<void, CircleRole>('GET /chat/chat/user/clinetId/isShowGroupRole', {
  quiet: true,
})
/** By brand id; no `brandIds` means every brand. */
export const getBrandListGroup = bareEndpoint<{ brandIds: Id[] }, Record<string, Circle[]>>(
  'GET /chat/chat/brand/group/getBrandListGroup',
  { quiet: true },
)
export const getNotReadMsg = bareEndpoint<{ brandIds: Id[] }, Record<string, number>>(
  'GET /chat/chat/brand/group/getNotReadMsg',
  { quiet: true },
)
/** `data.code` 0: joined; 400001: the circle is full. */
export const joinCircle = endpoint<{ chatGroupId: Id }, { code: number; msg: string }>('GET /chat/app/chat/joinGroup')

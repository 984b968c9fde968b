// A store's customers, as its staff see them.
import { endpoint, type Id, type Page } from '@/common/endpoint'

/** `sourceType`: how somebody became the store's customer. */
export const CAME_BY = { card: 0, enrolment: 1, booking: 2, purchase: 3, weightScheme: 4 } as const

export interface CustomerRow {
  id: Id
  userId: Id
  avatar: string
  nickName: string
  gradeName: string
  phone: string
}
/** @own */
export const storeCustomer = endpoint<
  { page: number; limit: number; gradeId?: Id; content?: string; keyWord?: string },
  Page<CustomerRow>
>('GET /mall/halden/store-customer/manage/page')
/** @own */
export const getGrande = endpoint<{ brandId: Id }, { id: Id; gradeName: string }[]>(
  'GET /mall/halden/store-customer/grades',
  { quiet: true },
)
/** @own */
export const getStoreUserInfo = endpoint<
  { userId: Id },
  {
    userInfo: Omit<CustomerRow, 'id'> & {
      /** Since when he's the store's customer: `joinTime` of `CustomerInfo`. */
      activeTime: string | null
    }
    userOpenCard: number
  }
>('GET /mall/halden/store-customer/getStoreUserInfo')

export interface CustomerInfo {
  /** Of the store's record of this customer. */
  id: Id
  storeId: Id
  userId: Id
  avatar: string
  nickName: string
  realName: string
  phone: string
  weixin: string
  /** `GRADE` of `user`. */
  gradeId: Id
  gradeName: string
  vipGrade: number
  remark: string | null
  refereeId: Id
  refereeNickName: string
  refereeAvatar: string
  superiorId: Id | null
  superiorNickName: string
  superiorAvatar: string
  /** When his account was activated. */
  activeTime: string | null
  /** Since when he's the store's customer. */
  joinTime: string | null
  sourceType: number | null
  teamJoinTime: string | null
  prepareAgentTime: string | null
  agentTime: string | null
  expireDate: string | null
}
/** `type` 1: a customer of the store, 2: somebody of its team. */
export const customerInfo = endpoint<{ userId: Id; type: Id; storeId: Id }, CustomerInfo>(
  'GET /mall/halden/my/customerCard/customerInfo',
)
export const editeRemark = endpoint<{ remark: string; id: Id; storeId: Id; userId: Id }, void>(
  'GET /mall/halden/my/customerCard/editeRemark',
  { changes: true },
)
export const userInfoCardList = endpoint<Record<string, unknown>, unknown>(
  'GET /mall/halden/my/customerCard/userInfoCardList',
)

// The customers in somebody's team: who they are, what they spend, whom they have brought.
import { bareEndpoint, endpoint, type Id, type Page } from '@/common/endpoint'
import type { Prospect } from './brand'
import type { CardOrder, ListedCardOrder } from './cardOrders'
import type { OrderGoods } from './orders'
import type { CounterLine, StoreOrder } from './storeOrders'
import type { Store } from './stores'

export interface TeamCustomer {
  id: Id
  brandsId: Id
  nickName: string
  avatar: string
  phone: string
  /** The viewer's note. */
  userRemark: string
  directlyRefereeId?: Id
  directlyRefereeNackName?: string
  counselorNackName?: string
  ordersMoney: string
  orderCount: number
}
/** One grade of a team, and of VIPs one `vipGrade`. `teams` is the page that was asked for, of both VIPs by `grade2Page`. */
export interface TeamGroup {
  grade: number
  vipGrade: number
  /** Its tab: so the two VIPs' differ, as 预备总代 (0) and VIP客户 (1). */
  gradeName: string
  brandsId: Id
  count: number
  teams: TeamCustomer[]
}
export type TeamQuery = {
  brandId: Id
  /** Whose team; without it the caller's. */
  userId?: Id
  /**
   * Of one's own team by activation: 0 the latest first, 1 the earliest. Of a member's by amount (1 the least first, 2 the most) or
   * by number of purchases (3 the fewest first, 4 the most).
   */
  sortType?: number
  /** "" all, 1 direct, 0 indirect. */
  isDirectlyReferee?: '' | 0 | 1
  q?: string
} & Partial<Record<`grade${1 | 2 | 3}${'Page' | 'Limit'}`, number>>

export interface CustomerProfile {
  id: Id
  avatar: string
  realName: string
  nickName: string
  phone: string
  weixin: string
  province: string
  city: string
  area: string
  /** 0 woman, 1 man. */
  sex: number
  birthday: string
  summary: string
  /** The viewer's note. */
  remarks: string
  grade: number
  vipGrade?: number
  gradeName: string
  gradeId: number
  /** When he joined the team. */
  createTime: string
  memberCount: number
  superiorId: Id
  superiorNickName: string
  /** 0 each: not activated yet, and not in the viewer's team. */
  memberStatus?: number
  isMyTeam?: number
}
export interface Consumption {
  consumeMoney: string
  consumeCount: number
  income: string
  consumeTime: string
}
export type Referrals = Partial<Record<`referee_${1 | 2 | 3}`, number>>
export interface Referral {
  id: Id
  avatar: string
  nickName: string
  money: string
  count: number
}
export interface InvitedPerson extends Pick<
  CustomerProfile,
  'id' | 'avatar' | 'nickName' | 'realName' | 'phone' | 'weixin' | 'gradeName'
> {
  userGrade: number
  /** 0: holds the commission right. */
  brandsDivideCommission: number
  activeTime: string
  directlyRefereeNackName: string
  counselorNackName?: string
}
/** What an order was: its goods, and what they cost. */
export interface CustomerExpense {
  id: Id
  buyerId: Id
  brandsName: string
  brandsLogo: string
  createTime: string
  newStatus: number
  orderGoods: Pick<OrderGoods, 'thumPic' | 'name' | 'skuProperties' | 'count'>[]
  totalCount: number
  totalMoney: string
}
/** How an order stands, and when its goods are sent. */
export interface CustomerOrder {
  id: Id
  buyerId: Id
  newStatus: number
  subStatus: number
  oneBuyPromotionId: Id | null
  orderGoods: {
    count: number
    spotDeliveryTypeMsg?: string
    saleType: number
    stocks: number
    prepareStocks: number
    presellOn: number
    prepareDeliveryTime: string
    deliveryMsg: string
    /** `SENT` of `goods`. */
    deliveryTimeType: number
  }[]
}

/** Of a store, of a clinic, or for a test kit. */
export interface TeamAppointment {
  id: Id
  orderId: Id
  serviceType: number
  appointStatus: number
  createTime: string
  /** 1: an agent booked it for the customer. */
  appointWay: number
  /** 0 by a card's code, 1 by a member's. */
  writeOffWay: number | null
  writeOffStoreTime: string | null
  personName: string
  servicePic: string
  serviceName: string
  /** JSON text of the booked SKUs. */
  serviceSkuJson: string
  appointRemark: string
  payMoney: string
  appointDate: string | null
  appointStartTime: string
  appointEndTime: string
  reAppointTime: string | null
  storeVO: Pick<Store, 'name'> | null
  /** Of a clinic: 0 a slot there, 1 a date. */
  appointType?: number
  department?: { name: string } | null
  /** Where the clinic comes to the customer, a plain name. */
  reDepartment?: { name: string } | string | null
  departmentName?: string
  appointDepartmentName?: string
  /** Of a test kit: 1 at the customer's. */
  serviceLocation: number
  imeiCode: string | null
  receiverProvince: string | null
  receiverCity: string | null
  receiverArea: string | null
}

/** What a package costs the customer's grade isn't told everywhere. */
export type TeamCardOrder = ListedCardOrder &
  Pick<CardOrder, 'userCardId' | 'extendAmount'> &
  Partial<Pick<CardOrder, 'agentPrice' | 'vipPrice' | 'prepareAgentPrice' | 'userGradeSnapshot' | 'vipGrade'>>

export type FoundProspect = Omit<Prospect, 'updateTime'>

type Paging = { page: number; limit: number }
type Member = { userId: Id; brandId: Id }

export const userV7MyTeam = endpoint<TeamQuery, { teams: TeamGroup[] }>('GET /user/v7/my_team')
export const queryPotentialUser = endpoint<
  { brandId: Id; pageNum: number; pageSize: number; searchStr: string },
  Page<FoundProspect>
>('GET /user/user-potential/queryPotentialUser/:brandId?pageNum&pageSize&searchStr')
export const getPotentialUsers = endpoint<Paging & { brandId: Id; content: string }, Page<FoundProspect>>(
  'GET /user/getPotentialUsers',
)
export const getCommonConfigTeam = bareEndpoint<void, { name: string; value: string }[]>(
  'GET /content/backend-configs/getCommonConfig?name=velmora.user.config.teamExplainConfig',
)

/** A store's staff ask, too, for a customer who has just arrived there. */
export const userUserInfo = endpoint<Member, CustomerProfile>('GET /user/userInfo')
export const teamUserInfo = userUserInfo
export const orderConsumeRecord = endpoint<Member, Consumption>('GET /order/consumeRecord')
/** How many somebody has brought himself, by `GRADE` of `user`: without them 直推记录 is empty. */
export const getReferrerTabs = endpoint<{ userId: Id; brandsId: Id }, Referrals>(
  'GET /user/referrer/statistics/:userId*/:brandsId*',
)
export const getReferrer = endpoint<Paging & Member & { grade: number }, Page<Referral>>('GET /user/referrer/page')
export const referrerListTeam = endpoint<
  Member & { grade: number; vipGrade: number; pageNum: number; pageSize: number },
  Page<InvitedPerson>
>('GET /user/referrerList')

/** All orders of `recordList`, unpaid ones too, with their goods in the same order: the app joins both lists. */
export const expensesRecord = endpoint<Paging & { userId: Id; brandsId: Id }, Page<CustomerExpense>>(
  'GET /mall/order/v3/my_team/page',
)
/** `status`: 0 to 3 of `MALL_ORDER`, -1 all. */
export const recordList = endpoint<Paging & Member & { status: number }, Page<CustomerOrder>>(
  'GET /mall/order/team/recordList',
)
/** A store's staff ask, too, for what their customer has ordered at that store. */
export const teamCardPage = endpoint<Paging & { userId: Id }, Page<TeamCardOrder>>(
  'GET /mall/halden/card-order/teamCardPage',
)
/** `status`: `APPOINTMENT` of `appointments`, -1 all. */
export const teamAppointPage = endpoint<Paging & { userId: Id; status: number }, Page<TeamAppointment>>(
  'GET /mall/halden/store-appoint/teamAppointPage',
)
export const storeOrderList = endpoint<
  Paging & { userId: Id },
  Page<
    Pick<StoreOrder, 'id' | 'storeName' | 'proxyUserId' | 'status' | 'createTime' | 'storeRemark' | 'totalMoney'> & {
      orderGoodsList: Omit<CounterLine, 'thumPic'>[]
    }
  >
>('GET /mall/order/team/storeOrderList')

// The server has these as well; no page asks them.
export const referrerStatistics = endpoint<Member, Referrals>('GET /user/referrer/statistics/:userId/:brandId')
export const consumeRecord = endpoint<Member, unknown>('GET /order/v2/consumeRecord')
export const consumeRecordList = endpoint<{ brandsId: Id; userId: Id; pageNum: number; pageSize: number }, unknown>(
  'GET /order/v2/consumeRecordList',
)
export const consumeTotal = endpoint<Member, unknown>('GET /order/team/consumeTotal')
export const getSearch = endpoint<Record<string, Id>, unknown>('GET /user/v5/my_team')
export const userOwnInfo = endpoint<{ id: Id }, unknown>('GET /user/own-info/V2/:id')

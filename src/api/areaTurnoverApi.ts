// The turnover of sales districts, for those who manage them. A level is 0 large, 1 middle or 2 small.
import { bareEndpoint, endpoint, type Id, type Page } from '@/common/endpoint'

export interface Area {
  id: Id
  districtId: Id
  districtName: string
  districtLevel: number
}
export interface ManagedArea extends Area {
  brandsId: Id
  monthTurnover: string
  monthNetSales: string
  quarterTurnover: string
  quarterNetSales: string
  yearsTurnover: string
  yearsNetSales: string
  /** General agents and VIP customers. */
  provincialAgentNum: number
  cityAgentNum: number
}
export interface PastArea extends Area {
  startTime: string
  endTime: string
  totalTurnover: string
  totalNetSales: string
}

/** Not every server tells all of these figures. */
export interface Turnover {
  turnover?: string
  netTurnover?: string
}
export interface DistrictTurnover extends Turnover {
  districtId?: Id
  districtName?: string
}
export interface RevenueInfo extends Turnover {
  centralDistrictList?: DistrictTurnover[]
  smallDistrictList?: DistrictTurnover[]
}
export interface RevenueInfoQuery {
  /** Empty: the turnover of the user's own team. */
  districtId: Id
  startTime: string
  endTime: string
  /** The user's own `isRegionalManager`. */
  type: number
  /** 0 for a district that the user managed in the past. */
  historyManageMark: 0 | 1
}

const quiet = { quiet: true } as const
export const getAllOfRevenue = endpoint<RevenueInfoQuery, RevenueInfo>('GET /finance/taking/turnoverSummary', quiet)
export const getRevenuOfMyManagingArea = endpoint<{ userId: Id }, ManagedArea[]>(
  'GET /user/user-area-manager-snapshot/:userId',
  quiet,
)
export const getRevenuOfMyHistoryManagingArea = endpoint<void, PastArea[]>(
  'GET /user/user-area-manager-snapshot/historicDistrict',
  quiet,
)
export interface MonthTurnover extends Turnover {
  month?: number
}
/** The months of this year so far. */
export const getYearOfManagingArea = endpoint<{ districtId: Id }, MonthTurnover[]>(
  'GET /goods/district-taking/new/:districtId',
  quiet,
)
export const judgeWhetherDistrictIdOfMyManageArea = endpoint<{ districtId: Id }, boolean>(
  'GET /user/user-area-manager-snapshot/isRegionalManager/:districtId',
  quiet,
)

export interface TurnoverRow {
  exchangeType: string
  createTime: string
  districtName: string
  mountView: string
  netTurnover: string
  province: string
  city: string
  area: string
  smallRegionalManager: string
  mediumRegionalManager: string
  bigRegionalManager: string
  orderId: Id
  /** 0 the app, 1 微信好友, 2 QQ好友, 3 抖音, 4 朋友圈, 5 微博. */
  sourceType: number
  remark: string
}
export type TurnoverQuery = Record<'brandsId' | 'districtId' | 'incomeType' | 'typeId' | 'sourceType', Id> & {
  page: number
  limit: number
  startTime: string
  endTime: string
}
/** `startTime` and `endTime` are months, as "2026-12"; `incomeType` 1 income, 2 expense. */
export const getDistrictList = endpoint<TurnoverQuery, Page<TurnoverRow>>('GET /finance/taking/districtDetail')
export const getMyTakingList = endpoint<Record<string, unknown>, unknown>('GET /finance/taking/myList')
/** The kinds of business. */
export const getTakingType = endpoint<void, { id: Id; name?: string }[]>('GET /goods/taking-type/list', quiet)
export const turnoverDescription = bareEndpoint<void, { value: string }>(
  'GET /content/backend-configs/turnoverDescription',
)

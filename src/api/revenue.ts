// What a store earns, and its balance.
import { endpoint, type Id, type Page } from '@/common/endpoint'

/** A record's `status`. */
export const INCOME = { credited: 0, waiting: 1, void: 2, partly: 3, lapsed: 5 } as const
/** The list's `type`, which counts otherwise. */
export const INCOME_FILTER = { all: 0, waiting: 2, credited: 1, void: 3 } as const

type Texts<Names extends string> = Partial<Record<Names, string>>
type Ids<Names extends string> = Partial<Record<Names, Id>>

/** Each group of kinds names the same things by its own prefix. */
export interface IncomeRecord
  extends
    Texts<
      | `order${'UserName' | 'DiscountMoney'}`
      | `card${'UserName' | 'Name' | 'Price' | 'Cover' | 'DiscountMoney'}`
      | `${'cardService' | 'cardServiceReferre'}${'UserName' | 'Name' | 'ServicePrice' | 'Pic'}`
      | `appointService${'UserName' | 'Name' | 'ServiceMoney' | 'Pic'}`
    >,
    Ids<
      | `order${'Id' | 'BuyerId'}`
      | `${'card' | 'cardService' | 'cardServiceReferre'}${'OrderId' | 'BelongUserId'}`
      | `appointService${'OrderId' | 'PersonsId' | 'Num'}`
      | 'cardAppointServiceReferreAmount'
      | 'cardServiceReferreAmount'
      | 'businessType'
      | 'businessId'
    > {
  id: Id
  type: number
  status: number
  /** The store's share. */
  amount?: string
  createTime?: string
}

export interface BalanceEntry {
  type: number
  businessType: number
  amount: string
  createTime: string
  /** What came and went in its month. */
  income: string
  expand: string
  orderId: Id
  remark: string
}

/** @own */
export const storeAllAccountIncome = endpoint<
  { storeId: Id },
  { performanceMoney: string; performanceWaitMoney: string }
>('GET /mall/halden/store-income/total/:storeId')
/** @own */
export const storeRecordsList = endpoint<{ type: Id; storeId: Id; page?: 1 }, IncomeRecord[]>(
  'GET /mall/halden/store-income/list',
)
/** @own */
export const storeIncomeDetail = endpoint<{ id: Id; storeId: Id }, IncomeRecord>('GET /mall/halden/store-income/detail')
/** @own */
export const storeFund = endpoint<void, { performance: string; awaitPerformance: string }>(
  'GET /mall/halden/store-fund',
)
/** @own */
export const balanceList = endpoint<{ page: number; limit: number }, Page<BalanceEntry>>(
  'GET /mall/halden/store-fund/page',
)

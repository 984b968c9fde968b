// What a store earns, and its balance.
import { endpoint, type Id, type Page } from '@/common/endpoint'

/** A record's `status`. */
export const INCOME = { credited: 0, waiting: 1, void: 2, partly: 3, lapsed: 5 } as const
/** The list's `type`, which counts otherwise. */
export const INCOME_FILTER = { all: 0, waiting: 2, credited: 1, void: 3 } as const

type Texts<Names extends string> = Partial<Record<Names, string>>
type Ids<Names extends string> = Partial<Record<Names, Id>>

/** Each group of kinds names the same things by its own prefix: see `type`. */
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
  /**
   * What the app shows of it. 1 an order in the mall, 16 one in the store: `order…`. 9 a service: `cardService…`, and how many by
   * `cardAppointServiceReferreAmount`. 11 likewise: `appointService…`. 10 a card, 18 one sold in the store: `card…`. 15 a service that
   * the store has recommended, 24 one elsewhere by its card: `cardServiceReferre…`, with the number in `businessId` unless
   * `businessType` is 1. 25, 26 and 27 are extras to 16, 18 and 24, and named like these. Any other shows none of these.
   */
  type: number
  /** `INCOME` */
  status: number
  /** The store's share. */
  amount?: string
  createTime?: string
}

export interface BalanceEntry {
  /**
   * As in `IncomeRecord`, and 2 to stored value, 3 withdrawn, 5 a customer's refund, 6 by hand, 7 failed withdrawal, 8 transfer; 13, 20,
   * 22, 28, 29 and 30 take back 10, 16, 18, 25, 26 and 27. Any other has no name.
   */
  type: number
  /** With `type` 15 and 24: 0 for a service that the store has done itself. */
  businessType: number
  amount: string
  createTime: string
  /** What came in its month. */
  income: string
  /** What went in its month. */
  expand: string
  orderId: Id
  remark: string
}

/** @own */
export const storeAllAccountIncome = endpoint<
  { storeId: Id },
  { performanceMoney: string; performanceWaitMoney: string }
>('GET /mall/halden/store-income/total/:storeId')
/** The whole list at once. @own */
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

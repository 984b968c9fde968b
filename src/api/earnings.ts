// What an agent earns: the movements of the account, the bills, and the shares of the customers' orders.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import { getBrandsIncome, type AccountIncome, type WithdrawDetail } from './finance'

/** `type` of a movement of the earnings. */
export const EARNINGS = {
  order: 1,
  toStoredValue: 2,
  withdrawn: 3,
  recommendation: 4,
  orderRefunded: 5,
  byHand: 6,
  withdrawalFailed: 7,
  transfer: 8,
  card: 10,
  cardRefunded: 13,
  service: 15,
  reward: 16,
  rewardRefunded: 20,
  serviceReferral: 24,
} as const

type Paging = { page: number; limit: number }
/** Both "YYYY-MM-DD", both "YYYY-MM", or both empty. */
type Between = { startTime: string; endTime: string }

export interface SoldGoods {
  name: string
  thumPic: string
  price: string
  count: number
  skuProperties: string
}

export interface CommissionRecord {
  id: Id
  /** `EARNINGS` up to `byHand`. */
  type: number
  status: number
  amount: string
  createTime: string
  remark: string
  /** From here on only of a customer's order. */
  orderId?: Id
  totalMoney?: string
  userType?: number
  subordinateUserName?: string
  mobile?: string
  lowerUserId?: Id
  useFCardGoodsMoney?: string
  orderGoods?: SoldGoods[]
  /** From here on only of a withdrawal. */
  receiverBankName?: string
  receiverBankAccount?: string
  receiverName?: string
  transferDate?: string | null
  rejectReason?: string
}
export interface Transfer {
  amount: string
  status: number
  createTime: string
  remark: string
}

export interface BillRecord {
  id: Id
  type: number
  businessType: number
  amount: string
  status: number
  createTime: string
  updateTime: string
  /** What came in and went out in this record's month, or in the period that was asked for. */
  income: string
  expand: string
  /** 1: the withdrawal's application says more. */
  ifBack: number
  withdrawApplyId: Id | null
}
export interface BillDetail {
  userId: Id
  orderId: Id | null
  withdrawApplyId: Id | null
  receiverBankAccount: string
  type?: number
  amount?: string
  createTime?: string
  totalMoney?: string
}
export interface BillRequest extends Between {
  type: Id
  timeType: number
  email: string
  payPwd: string
}

/** What a share may tell of itself and of its order. */
interface ShareFacts {
  businessType?: number
  /** 0 booked, 1 waiting, 2 void, 3 booked in part, 7 frozen. */
  status?: number
  buyerName?: string
  avatar?: string
  createTime?: string
  totalMoney?: string
  orderGoods?: SoldGoods[]
}
interface ListedShare extends ShareFacts {
  type: number
  newStatus?: number
  brandsName?: string
  performanceMoney?: string
}
/** Of an order. */
export interface RevenueRecord extends ListedShare {
  orderId: Id
  /** Who earns. */
  userId: Id
}
/** Of a card that was activated. */
export interface CardRevenue extends ListedShare {
  id: Id
}
export type AnyRevenue = ListedShare & { id?: Id; orderId?: Id; userId?: Id }
export interface RevenueDetail extends ShareFacts {
  orderId: Id
  buyerId: Id
  /** The order's state. */
  newStatus: number
  ordersSubStatus: number
  performanceMoney: string
  shareMoney?: string
  brandsId: Id
  brandsName: string
  upBrandId?: Id
  upBrandName?: string
  expressFee?: string
  reduceMoney?: string
  useFCardGoodsMoney?: string
}
/** `type`: 1 booked, 2 waiting, 3 void, 4 frozen, empty for all. */
export type RevenueQuery = Paging & { type: Id }
/** `buyerName` is also found by id and phone. */
export type RevenueSearch = { buyerName: string; goodsName: string; orderId: string }

/** @own */
export const fetchCommisionList = endpoint<
  Paging & { type: number },
  Page<Pick<CommissionRecord, 'id' | 'type' | 'status' | 'amount' | 'createTime'>>
>('GET /finance/performance/records')
/** @own */
export const getCommissionDetail = endpoint<{ id: Id }, CommissionRecord>('GET /finance/performance/records/:id')
/** Not yet credited. @own */
export const getIncome = endpoint<void, string>('GET /finance/performance/pending')
/** @own */
export const getWithdrawal = endpoint<void, { performance: string; completePerformance: string }>(
  'GET /finance/performance/withdrawable',
)
/** An application, as the bill shows it. */
export type PaidOut = Omit<WithdrawDetail, 'handleTime'> & { receiverName: string }
/** `type` 1 a withdrawal, 2 a transfer to stored value. @own */
export const getWithdrawaldetailsInfo = endpoint<{ id: Id; type: Id }, PaidOut | Transfer>(
  'GET /finance/performance/outgoings/:type/:id',
)

/** @own */
export const financePerformance = endpoint<Paging & Between & { type: Id }, Page<BillRecord>>(
  'GET /finance/performance/bills',
)
/** @own */
export const newPageCount = endpoint<void, number>('GET /finance/performance/bill-count')
/** @own */
export const getPerformanceDetail = endpoint<{ id: Id }, BillDetail>('GET /finance/performance/bills/:id')
/** @own */
export const sendBill = endpoint<BillRequest, void>('POST /finance/performance/bills/mail')

export const incomeByBrandId = getBrandsIncome
/** Of the card activations. @own */
export const allAccountIncome = endpoint<{ userId: Id }, AccountIncome>('GET /finance/revenue/cards/income/:userId')
/** @own */
export const userBrands = endpoint<void, { brandId: Id; brandsName: string }[]>('GET /finance/revenue/brands')
/** @own */
export const financerecordsList = endpoint<
  RevenueQuery & Partial<Between & RevenueSearch & { brandsId: Id }>,
  Page<RevenueRecord>
>('GET /finance/revenue/orders')
/** @own */
export const cardRecordsList = endpoint<RevenueQuery & { userId: Id }, Page<CardRevenue>>('GET /finance/revenue/cards')
/** @own */
export const recordsInfo = endpoint<{ orderId: Id; userId: Id; type: Id }, RevenueDetail>(
  'GET /finance/revenue/orders/:orderId',
)

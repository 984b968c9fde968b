// What an agent earns: the movements of the account, the bills, and the shares of the customers' orders.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import { getBrandsIncome, type AccountIncome, type WithdrawDetail } from './finance'

/**
 * `type` of a movement of the earnings. Also 9 and 11 服务奖励, 12 and 14 服务奖励退款, 18 开卡奖励, 22 开卡奖励退款, 25 订单奖励补贴,
 * 26 开卡奖励补贴, 27 服务推荐奖励补贴, 28 to 30 the refunds of these three. Any other reads 其他.
 */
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
type Between = {
  /** As `endTime` a day, a month ("2026-12"), or empty. */
  startTime: string
  endTime: string
}

export interface SoldGoods {
  name: string
  thumPic: string
  price: string
  count: number
  skuProperties: string
}

export interface CommissionRecord {
  id: Id
  /** `EARNINGS` up to `byHand`; any other reads 其他. */
  type: number
  /**
   * Of `order` and `recommendation` 1: the order isn't finished; of `order` 2: taken back, since the stored value stayed too low; of
   * `withdrawn` 3 waiting, 4 refused. Any other: done.
   */
  status: number
  /** Below 0 for what went out. */
  amount: string
  createTime: string
  remark: string
  /** From here on only of a customer's order. */
  orderId?: Id
  totalMoney?: string
  /** The buyer's `GRADE` of `user`. */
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
  /** 0 done; any other reads 失败. */
  status: number
  createTime: string
  remark: string
}

export interface BillRecord {
  id: Id
  type: number
  /** Unless it's 1, `service` and `serviceReferral` read 服务奖励. */
  businessType: number
  /** Below 0 for what went out. */
  amount: string
  status: number
  createTime: string
  /** Stands in place of `createTime` for `service` and `serviceReferral` with `status` 0. */
  updateTime: string
  /** What came in in this record's month, or in the period that was asked for. */
  income: string
  /** What went out then. */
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
  /** As in `financePerformance`. */
  type: Id
  /** 0 a month, 1 three months, 2 dates of his own: `startTime` and `endTime` hold in each case. */
  timeType: number
  email: string
  payPwd: string
}

/** What a share may tell of itself and of its order. */
interface ShareFacts {
  /** Unless it's 1, `service` and `serviceReferral` read 服务奖励. */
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
  /** `MALL_ORDER` of `orders`. */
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
  /** `MALL_ORDER` of `orders`. */
  newStatus: number
  /** `SENDING` of `orders`. */
  ordersSubStatus: number
  performanceMoney: string
  /** On top of `performanceMoney`. */
  shareMoney?: string
  brandsId: Id
  brandsName: string
  upBrandId?: Id
  upBrandName?: string
  expressFee?: string
  reduceMoney?: string
  useFCardGoodsMoney?: string
}
export type RevenueQuery = Paging & {
  /** 1 booked, 2 waiting, 3 void, 4 frozen, empty for all: other codes than a record's `status`. */
  type: Id
}
export type RevenueSearch = {
  /** A name, an id or a phone. */
  buyerName: string
  goodsName: string
  orderId: string
}

/** `type` 0: all. @own */
export const fetchCommisionList = endpoint<
  Paging & { type: number },
  Page<Pick<CommissionRecord, 'id' | 'type' | 'status' | 'amount' | 'createTime'>>
>('GET /finance/performance/records')
/** @own */
export const getCommissionDetail = endpoint<{ id: Id }, CommissionRecord>('GET /finance/performance/records/:id')
/** Not yet credited. @own */
export const getIncome = endpoint<void, string>('GET /finance/performance/pending')
/** @own */
export const getWithdrawal = endpoint<
  void,
  {
    /** What can be withdrawn now. */
    performance: string
    /** What has been paid out to bank cards. */
    completePerformance: string
  }
>('GET /finance/performance/withdrawable')
/** An application, as the bill shows it. */
export type PaidOut = Omit<WithdrawDetail, 'handleTime'> & { receiverName: string }
/** `type` 1 a withdrawal, 2 a transfer to stored value. @own */
export const getWithdrawaldetailsInfo = endpoint<{ id: Id; type: Id }, PaidOut | Transfer>(
  'GET /finance/performance/outgoings/:type/:id',
)

/** `type` empty: all. 9 finds 11, too, and 12 finds 14: these have no filter of their own. @own */
export const financePerformance = endpoint<Paging & Between & { type: Id }, Page<BillRecord>>(
  'GET /finance/performance/bills',
)
/** How many movements there are: with 0 no bill can be sent. @own */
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

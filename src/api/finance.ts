import { endpoint, type Id, type Page } from '@/common/endpoint'

/** Money as text with two decimals: `points` is the stored value, `performance` what was earned. */
export interface Finance {
  scores: string
  points: string
  /** Shows as 铺货款 below the stored value, unless it's 0. */
  storePointsNoPfc: string
  /** What can be withdrawn now: what is applied for leaves it at once, and is back with `tradeStatus` 3 and 4. */
  performance: string
  /** What is frozen, and what waits. */
  performanceFrozen: string
  accumulatedIncome: string
  couponNum: number
  concessionCardNum: number
}

/** What the user has in one brand: grade, team, income. */
export interface BrandSummary {
  brandId: Id
  brandsName: string
  brandsLogo: string
  proxyBrandsName?: string
  grade: number
  gradeName: string
  accumulatedIncome: string
  /** As many as `team_getTeamListV3` lists with `type` 2 and 3. */
  communityPeopleNumber: number
  /** As many as `teamOrders_partnerOrders` lists. */
  communityOrderNumber: number
}
export interface AccountIncome {
  /** Until the order is completed. */
  performanceWaitMoney: string
  /** From sales while the right to sell was taken back. */
  performanceFreezeMoney: string
  /** Booked. */
  performanceMoney: string
}
export interface ConsumeSummary {
  addUpConsumeAmount: string
  addUpOrderCount: number
  consumeConstituteList: { id: Id; brandName: string; payMinusRefund: string }[]
}

/** An application to have earnings paid to a bank card. */
export interface Withdrawal {
  amount: number
  receiverName: string
  receiverBankName: string
  receiverBankAccount: string
  branchName: string
  userId: Id
  payPwd: string
}
/** `tradeStatus` of a withdrawal. */
export const WITHDRAWAL = { waiting: 0, approved: 1, transferred: 2, failed: 3, refused: 4 } as const
export interface WithdrawApply {
  id: Id
  amount: string
  receiverBankName: string
  receiverBankAccount: string
  createTime: string
  tradeStatus: number
}
export interface WithdrawDetail extends WithdrawApply {
  handleTime: string | null
  rejectReason: string
}

export const getUserFinance = endpoint<void, Finance>('GET /user/finance/v2')
export const haldengetUserFinance = endpoint<void, unknown>('GET /mall/user/finance/halden/v2')
export const userPropertySummary = endpoint<{ brandsId?: Id } | undefined, BrandSummary[]>(
  'GET /user/finance/userPropertySummary',
)
export const searchMoney = endpoint<{ Id: Id }, ConsumeSummary>('GET /mall/user/ballV2')
/** `type` 1: what goods have earned, 0: cards, too. */
export const getBrandsIncome = endpoint<{ type: Id; brandId?: Id }, AccountIncome>('GET /order/all/getAllAccountIncome')
export const orderAllGetAllAccountIncome = getBrandsIncome
/** Orders that earn the user something, and those of them that were placed today. */
export const financePerformanceRecordsCount = endpoint<void, { orderCount: number; todayOrderCount: number }>(
  'GET /mall/finance/performance/recordsCount',
  { aside: true },
)

/** Turns earnings into stored value. */
export const recharge_money = endpoint<{ userId: Id; amount: string; payPwd: string }, void>(
  'POST /finance/performance/:userId/:amount/:payPwd',
)
export const withdrawEarnings = endpoint<Withdrawal, void>('POST /finance/performance/applies')
export const getWithdrawals = endpoint<{ page: number; limit: number }, Page<WithdrawApply>>(
  'GET /finance/performance-withdraw-applies/pages',
)
export const withdrawDetails = endpoint<{ id: Id }, WithdrawDetail>(
  'GET /finance/performance-withdraw-applies/info/:id',
)

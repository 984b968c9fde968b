import { endpoint, type Id, type Page } from '@/common/endpoint'
import { storeChain } from '@/common/project'

/** `payBusinessType`: what is paid for. As a number: in addresses it travels as text. */
export const PAY_FOR = {
  mallOrder: 1,
  topUp: 2,
  foundationCard: 3,
  proposal: 5,
  donation: 7,
  experienceCard: 8,
  examination: 9,
  card: 10,
  /** Whatever an order with `orderType` 1 buys. */
  renewal: 12,
  clinicVisit: 14,
  storeVisit: 16,
  staffOrder: 20,
  device: 22,
  detection: 24,
  storeGoods: 25,
} as const

/** `paySource`: which pages ask for the money. */
export const ASKED_BY = {
  cardPurchase: 1,
  cardRenewal: 2,
  examination: 4,
  chainOrder: 5,
  mallOrder: 6,
  pointsOrder: 7,
  storeCard: 10,
  renewedCard: 11,
  clinicList: 12,
  slotBooking: 13,
  serviceList: 14,
  storeList: 15,
  storeGoods: 16,
  detection: 17,
  onlineMall: 18,
  catering: 19,
} as const

/**
 * `payWay`: how a payment is to be made; the provider's own screen does the rest in the fused channels. A company may
 * name other channels.
 */
export const PAY_WAY = {
  wechat: 1,
  alipay: 2,
  storedValue: 3,
  payPal: 5,
  quickPay: 6,
  miniProgram: 8,
  fusedWeChat: 12,
  fusedAlipay: 13,
  friend: 99,
} as const
/**
 * `storePaySource`: how a customer's order is paid in the store. 2: he pays the clerk in cash, and it stays unpaid until
 * the clerk pays it at the cashier. Stored value is then the clerk's, never the customer's.
 */
export const STORE_PAY = { collects: '2', customerScans: '0' } as const
export type StorePay = (typeof STORE_PAY)[keyof typeof STORE_PAY]
/** The way that was taken, as orders and payments remember it: `paymentType`. */
export const PAID_BY = {
  storedValue: 0,
  wechat: 1,
  alipay: 2,
  foundationCard: 3,
  points: 4,
  payPal: 5,
  quickPay: 6,
  miniProgram: 8,
  fusedWeChat: 12,
  fusedAlipay: 13,
} as const
/** `payType`: the same by the codes of the points mall and the store chain. */
export const PAY_TYPE = {
  points: 0,
  storedValue: 1,
  wechat: 2,
  alipay: 3,
  nothing: 4,
  payPal: 5,
  quickPay: 6,
} as const

/** `goodsPayCompany`: who is paid. Stores have companies of their own; a payment to `special` is marked as such. */
export const COMPANY = { mall: 1, chain: 2, special: 3 } as const
/** The answer of `checkOrderOrigin`: the order is paid through the fused channels. */
export const FUSED_ORIGIN = 1

/** `type` of a movement of the stored value; the app's list of them knows the words for more. */
export const BALANCE = {
  topUp: 1,
  purchase: 2,
  customerPurchase: 3,
  fromEarnings: 4,
  carriedOver: 5,
  refund: 6,
  customerRefund: 7,
  foundationCard: 9,
  card: 12,
  examination: 14,
  clinicVisit: 22,
  /** Visits, too. */
  storeOrder: 24,
  detection: 26,
} as const

/** One payment: what it is for, how and how much. Money as text with two decimals. */
export interface Payment {
  payBusinessType: Id
  /** `PAY_WAY`, or a company's own channel. */
  payWay: Id
  payMoney: string
  payType: 'app' | 'wap' | 'jsapi'
  orderId: Id
  payPwd?: string
  payCompany?: Id
  /** 1: a part of the order's money. */
  mix?: 1
  openid?: string
  /** Only `payStore` takes it. */
  isNotPayForAnother?: Id
  source?: string
}
/**
 * What a payment provider needs next, by `payWay` and `payType`:
 * - Alipay (2, or a company's own channel) and quick pay (6) by `wap`: a text of your own, with which the app opens the payment's page on your server
 * - PayPal (5), fused WeChat (12), fused Alipay (13): the whole address of a page
 * - WeChat (1) by `jsapi`: a record of `appid`, `timestamp`, `noncestr`, `package`, `signType` and `paySign`
 */
export type PaymentStart = string | Record<string, unknown> | null

/** "on" or "off"; `ext1` is Android's where the systems differ. */
export interface PaySwitch {
  value: 'on' | 'off'
  ext1?: 'on' | 'off'
}
export type PaySwitches = Record<
  | 'aliPaySwitch'
  | 'pointsPaySwitch'
  | 'paypalSwitch'
  | 'llpaySwitch'
  | 'wxPaySwitch'
  | 'haldenAppWeixinPay'
  | 'dfPaySwitch',
  PaySwitch
>

export interface WeixinOpenid {
  openid: string
  refresh_token: string
}

/** An order that is paid in several payments; `businessType` 1 is a renewal, else a card is bought. */
export interface PartPayments {
  businessType: number
  orderInfo: {
    totalMoney: string
    /** `CARD_ORDER` of `cardOrders`. */
    status: number
  }
  /** `amount` is what is still due. */
  multipartPayment: { totalAmount: string; amount: string }
  /** The oldest first: else the app takes what has just been paid for unpaid. */
  multipartPaymentRecords: {
    /** `PAID_BY` */
    payType: number
    amount: string
    payTime: string
  }[]
}

/** A movement of the stored value. */
export interface PointRecord {
  id: Id
  /** `BALANCE` */
  type: number
  /** Below 0 for what was spent. */
  amount: string
  createTime: string
  orderId?: Id
  /** What was left after it. */
  balance?: string
}

type Sent<Key extends string> = Record<
  Key | 'payBusinessType' | 'payWay' | 'payMoney' | 'payType' | 'orderId' | 'payPwd' | 'payCompany' | 'openid',
  Id
>

/**
 * `orderId` is that of what is paid for. A foundation card has none yet: it's the `cardDefinitionId`.
 *
 * With `mix` 1 the money may be a part of what is still due; else it's all of that, also once parts have been paid.
 */
export const pay = endpoint<Sent<'mix'>, PaymentStart>(
  'POST /finance/v2/payment/:payBusinessType/:payWay/:payMoney?payType&orderId&payPwd&payCompany&mix&openid',
)
/**
 * Pays as `payment_pay` does: each `payBusinessType` may come by either.
 *
 * The app takes this one for what a store sells, but for a visit that is paid later; for a friend's order; and in a browser for
 * every mall order and every device's run that is paid by Alipay.
 *
 * `isNotPayForAnother` tells who pays, and not who may: 0 the buyer or a friend, 1 whoever has a link, or whom Alipay's page leads back, 2
 * the store's staff.
 *
 * For a store's own sale, a visit too, `payCompany` says nothing here (by `payment_pay` it holds): the company of `payment_getStoreIdAppid` is paid, and `openid` is the
 * payer's there.
 */
export const payStore = endpoint<Sent<'isNotPayForAnother'> & { source?: string }, PaymentStart>(
  'POST /finance/v2/payment/payForAnother/:payBusinessType/:payWay/:payMoney?payType&orderId&payPwd&payCompany&openid&isNotPayForAnother&source' +
    (storeChain ? '&appType=1' : ''),
)

/** Pays the mall or the store chain. */
export const financePaymentApi = ({
  payBusinessType,
  payWay,
  payMoney,
  payType,
  orderId,
  payPwd = '',
  payCompany = '',
  mix,
  openid = '',
}: Payment) => pay({ payBusinessType, payWay, payMoney, payType, orderId, payPwd, payCompany, mix: mix ?? '', openid })
/** Pays by `payStore`, which says what comes that way. */
export const financePayForAnotherApi = ({
  payBusinessType,
  payWay,
  payMoney,
  payType,
  orderId,
  payPwd = '',
  payCompany = 1,
  openid = '',
  isNotPayForAnother = 0,
  source,
}: Payment) =>
  payStore({
    payBusinessType,
    payWay,
    payMoney,
    payType,
    orderId,
    payPwd,
    payCompany,
    openid,
    isNotPayForAnother,
    source,
  })
export const publicPaymentApi = financePaymentApi
export const publicPaymentApi2 = financePayForAnotherApi
export const publicPaymentApi3 = financePaymentApi

/** `tax`: the percentage that PayPal adds; `payMoney` doesn't hold it. `feeDesUrl`: a picture that explains it. */
export const paypalTax = endpoint<{ amount: Id }, { tax?: number; feeDesUrl: string }>(
  'GET /finance/v2/payment/paypal/tax/:amount',
)
/**
 * Which ways of paying are offered.
 *
 * The cashier goes by the user's grade for stored value, where he has one (1 and 2 may), and not by `wxPaySwitch` for WeChat, nor by `dfPaySwitch` for a friend. Where
 * the payment has a company, WeChat and Alipay also need a channel of `getPayWay`. The older pay pages go by these switches alone.
 * Refuse what you don't want when it's paid.
 * @own
 */
export const getPayMethod = endpoint<void, PaySwitches>('GET /finance/v2/payment-methods')
/**
 * The channels of a paying company for WeChat and Alipay.
 *
 * They are named by `PAY_WAY` or codes of your own, as ["8"] and ["2"]. Without any the cashier leaves that way out. For a card
 * (`payBusinessType` 10) Alipay comes as 13 all the same.
 * @own
 */
export const getPayWay = endpoint<{ company: Id }, { wx: string[]; zfb: string[] }>(
  'GET /finance/v2/company-pay-ways/:company',
)
/** @own */
export const validatePayPwd = endpoint<{ pwd: string }, void>('POST /finance/v2/payment-password/check', {
  changes: false,
})
/** `FUSED_ORIGIN` or another. @own */
export const checkOrderOrigin = endpoint<{ orderId: Id }, number>('GET /order/origin/:orderId')
/** The company that is paid for a store's sales. @own */
export const getStoreIdAppid = endpoint<{ storeId: Id }, number>('GET /finance/v2/store-pay-company/:storeId')
/** Until the first part has been paid it may be refused, or empty. @own */
export const getMultipartPayRecords = endpoint<{ orderId: Id }, PartPayments | null>(
  'GET /finance/v2/part-payments/:orderId',
  { quiet: true },
)
/**
 * Refused until the money has come, from whomever.
 *
 * The `orderId` of a foundation card is its `cardDefinitionId`, under which many pay: there it's refused until the user who asks
 * has one that can still be used.
 * @own
 */
export const wapPaymentResults = endpoint<{ orderId: Id }, void>('GET /finance/v2/payment/wap/result/:orderId', {
  quiet: true,
})
export const proposalPaymentResults = endpoint<{ orderId: Id }, void>('GET /zq/proposal/paymentInfo/:orderId', {
  quiet: true,
})

// Orders of their own kind, of which a pay page needs nothing but the amount.
export const stemCellsPhysicalsOrderOrderId = endpoint<
  { orderId: Id },
  { stemCellsPhysicalsOrder: { totalMoney: string } }[]
>('GET /mall/stem-cells/physicals-order/:orderId')
export const stemCellsOrderOrderId = endpoint<{ orderId: Id }, { totalMoney: string }>(
  'GET /mall/stemCells/order/:orderId',
)
export const projectOrderDetail = endpoint<{ orderId: Id }, { payMoney: string }>(
  'GET /zq/project/project_donate_order_detail/:orderId',
)
export const proposalDetail = endpoint<{ orderId: Id }, { payMoney: string }>('GET /zq/proposal/:orderId')

/** @own */
export const getWeixinOpenid = endpoint<{ code: string; company: Id }, WeixinOpenid>(
  'GET /finance/v2/wechat-openid/:company',
)
/** @own */
export const refreshWxToken = endpoint<{ refreshToken: string }, WeixinOpenid>(
  'POST /finance/v2/wechat-openid/refresh',
  { changes: false },
)

/** What a friend is asked to pay: `totalMoney`. `userId` has sent him the link: the buyer, or who has placed the order for him. */
export const payForAnother = endpoint<{ orderId: Id; userId: Id }, { totalMoney: string; type: number }>(
  'GET /order/payForAnother/:orderId/:userId',
)
/** `status`: the order can't be paid any more. Until then it may be missing. */
export const checkOrderStatus = endpoint<{ orderId: Id }, { status?: boolean }>('GET /order/checkOrderStatus/:orderId')

/** `type` 0: every kind of movement. @own */
export const getPointRecords = endpoint<{ type: Id; page: number; limit: number }, Page<PointRecord>>(
  'GET /finance/v2/point-records',
)
/** @own */
export const getPointRecord = endpoint<{ id: Id }, PointRecord>('GET /finance/v2/point-records/:id')
/** Buys stored value. The answer is a text of your own, with which a browser opens `besides_alipayPage`. @own */
export const rechargePoints = endpoint<{ amount: string; payWay: Id }, PaymentStart>('POST /finance/v2/point-recharges')

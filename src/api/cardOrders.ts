import { endpoint, fileEndpoint, type Id, type Page, type Decimal } from '@/common/endpoint'
import type { GradeGain } from './orders'
import type { CardServices, ServiceInShort } from './serviceCards'
import type { Store } from './stores'

/** A card order's `status`. */
export const CARD_ORDER = {
  unpaid: 0,
  /** Bought for somebody else, who hasn't activated it yet. */
  toActivate: 1,
  done: 2,
  timedOut: 3,
  refunded: 4,
  cancelled: 5,
  refunding: 6,
  inReview: 7,
} as const
/** Its `payType` when the money is transferred to the chain's account. */
export const BY_TRANSFER = 13
/** Its `payType` when it is paid in parts. */
export const IN_PARTS = 7
/** Its `payType` when a coupon pays all of it. */
export const BY_COUPON = 10
/** Its `orderType`: it opens cards, activates packages on a card, or both. */
export const ORDER_OF = { card: 0, package: 1, both: 2 } as const

export interface CardOrder {
  orderId: Id
  orderType: number
  status: number
  /** `PAY_TYPE` of `payment`, `BY_TRANSFER`, `IN_PARTS` or `BY_COUPON`. */
  payType: number
  createTime: string
  /** 1: placed for a customer. */
  replacePay: number
  /**
   * 1: a part has been paid. An unpaid order times out a day after `createTime`, with 1 after two, and the parts go back. One whose
   * transfer was refused stays: its buyer may have paid.
   */
  multipartPayment: number
  totalMoney: string
  /** Of an order paid in parts: the whole. */
  totalAmount: string
  /** What is still due of it. */
  amount: string
  /** Who has placed it. It can be paid and cancelled in his list, and in its store's. */
  buyerId: Id
  /** For whom it is. */
  userId: Id
  userAvatar: string
  userNickName: string
  userPhone: string
  /** The `name` of the ordered card or spec, without `itemName`: by it the app finds an order whose answer got lost. */
  cardName: string
  cardCover: string
  cardBackdrop: string
  /** In years, whatever the card's `validityType`: six months are 0.5. */
  validityDate: number
  userCardId: Id | null
  /** All its cards before discounts; `price` is the list price of one. */
  originalMoney: string
  /** How many cards. */
  openAmount: number
  price: Decimal
  /** How many units of a package: with `orderType` 1 they alone count. */
  extendAmount: number
  showPrice: Decimal
  agentPrice: Decimal
  vipPrice: Decimal
  prepareAgentPrice: Decimal
  userGradeSnapshot: number
  vipGrade: number
  /** With `orderType` 2 the package's part, whatever its name says: `orderType` 1 and its `extendAmount`. */
  mainOrder: Pick<CardOrder, 'cardCover' | 'orderType' | 'extendAmount' | 'openAmount'> | null
  /**
   * The coupons that come with the cards. `category` 0 is worth `price`, else `maxDiscount`. `couponNum` counts while the order is
   * unpaid; later each is an entry of its own.
   */
  couponList: { category: number; price: string; maxDiscount: string; couponNum: number }[]
  openStoreName: string
  upgradeCard: number
}
/** What every list tells of an order. */
export type ListedCardOrder = Pick<
  CardOrder,
  | 'orderId'
  | 'orderType'
  | 'status'
  | 'createTime'
  | 'replacePay'
  | 'multipartPayment'
  | 'totalMoney'
  | 'totalAmount'
  | 'amount'
  | 'cardCover'
  | 'cardName'
  | 'originalMoney'
  | 'openAmount'
  | 'price'
  | 'couponList'
  | 'mainOrder'
>
export interface CardOrderDetail extends CardOrder {
  belongUserId: Id
  /** Cards that nobody activates go to the account of `buyerId` a day later. */
  payTime: string | null
  /** Why a transfer's proof was refused. */
  refuseRemark: string
  /** Why it is refunded. */
  refuseReason: string
  scoresTotal: number
  openMainOrderId: Id
  combinationCardId: Id | null
  isBindStore: number
  isStoreUser: number
  isTeamUser: number
  haldenStore: Pick<Store, 'name' | 'storePic'> | null
}

export interface CardOrderQuery {
  page: number
  limit: number
  status: Id
  /** 1: what the user, or the staff of `storeId`, have ordered for customers, in place of his own. */
  proxyType?: Id
  storeId?: Id
  openStoreId?: Id
}
export interface CardOrderDraft {
  /** The card or spec; the package where only that is bought, for `userCardId`. */
  cardId: Id
  userCardId?: Id
  combinationId?: Id
  /** How many cards. */
  mainAmount: number
  /** How many units of the package: counts with `isBuyExt` 1 or a `userCardId`. */
  amount: number
  isBuyExt: 0 | 1
  /** What is to be paid, with `discountMoney` taken off. */
  totalMoney: number
  discountMoney: number
  /** Both by the `couponId` of `getAvailableCouponList`. The card's coupon counts on one card, however many are bought. */
  cardCouponId: Id
  /** The package's counts on all its units. */
  childCardCouponId: Id
  /** 1: for the customer `belongUserId`. */
  type: 0 | 1
  belongUserId: Id
  storeId: Id
  /** 1: `shareId`, who has shared the card, is a store's own account; else a person. */
  shareType: Id
  shareId: Id
  isStore: 1 | ''
  payType: typeof BY_TRANSFER | ''
  /** The card's offer, whatever the sum. */
  upgradeConfigId?: Id
}

/**
 * `amount` copies of the option `cardItemId` for one's own card; `cardId` is the card's type. Each stands for
 * `itemAmount` units of `haldenChildCard`: it costs so many times its `price`, and adds so many times its years and uses.
 */
export interface RenewalDraft {
  cardId: Id
  totalMoney: number
  type: 0
  userCardId: Id
  amount: number
  cardItemId: Id
}

/** What anybody with an order's link may read. */
export interface SharedCardOrder
  extends
    Pick<CardOrderDetail, 'buyerId' | 'belongUserId'>,
    Partial<
      Pick<
        CardOrderDetail,
        'status' | 'userPhone' | 'cardName' | 'cardBackdrop' | 'validityDate' | 'openAmount' | 'openStoreName'
      >
    > {
  /** Must be there while the cards wait for their owner, of several the first one's: by it all of them are activated. */
  userCardId: Id | null
  /** HTML. */
  details: string
}

/** The account that an order's money is transferred to. */
export interface TransferAccount {
  totalMoney: string
  transferMoney: string
  account: string
  accountNumber: string
  bank: string
  remarks: string
}
/** `type` 0 the first proof, 1 a corrected one; pictures joined by ",". */
export interface TransferProof {
  paymentAccount: string
  paymentTime: string
  paymentRemark: string
  orderId: Id
  imgUrls: string
  type: 0 | 1
}
export interface TransferProofRecord {
  type: number
  createTime: string
  paymentAccount: string
  paymentTime: string
  paymentScreenshot: string
  paymentRemarks: string
}

interface Person {
  id: Id
  avatar: string
  nickName: string
  phone: string
}
export interface OpenedCards {
  /** `type` 1: a store's account, whose id isn't shown. */
  refereeUser: Person & { type: number }
  belongUser: Person
  belongId: Id
  buyerId: Id
  userCardList: (CardServices<ServiceInShort> & {
    userCardId: Id
    cardName: string
    cardBackdrop: string
    endTime: string
  })[]
}

/** Resolves when the agent may order for that customer. */
export const proxySubmitCheck = endpoint<{ belongUserId: Id }, void>('POST /mall/halden/card-order/proxySubmitCheck', {
  changes: false,
})
/**
 * After a `msg` such as 优惠券不可用 the app chooses other coupons.
 *
 * It always offers 线下转账 (`payType` 13), too: where you take no transfers, refuse that here.
 */
export const submitBeforeCheck = endpoint<CardOrderDraft | RenewalDraft, void>(
  'POST /mall/halden/card-order/submitBeforeCheck',
  {
    changes: false,
    quiet: true,
  },
)
/** Answers the new order's id. */
export const cardOrderSubmit = endpoint<CardOrderDraft | RenewalDraft, Id>('POST /mall/halden/card-order/submit')
export const haldenCardOrderSubmit = cardOrderSubmit
export const getCardOrderList = endpoint<CardOrderQuery, Page<CardOrder>>('GET /mall/halden/card-order/page')
export const getCardOrderPage = endpoint<
  { page: number; limit: number; status: Id; userCardId: Id; storeManagerCheck?: boolean },
  Page<CardOrder>
>('GET /mall/halden/card-order/cardOrderPage')
/**
 * An order of a card.
 *
 * Whoever has the link to pay it asks, too, without a login: he reads what is to be paid, and nothing of whose it is.
 */
export const getCardOrderDetail = endpoint<{ orderId: Id }, CardOrderDetail>('GET /mall/halden/card-order/:orderId')
export const noLoginOrderDetail = endpoint<{ orderId: Id }, SharedCardOrder>(
  'GET /mall/halden/card-order/share/:orderId',
)
export const cancelCardOrder = endpoint<{ orderId: Id }, void>('GET /mall/halden/card-order/cancel/:orderId', {
  changes: true,
})
export const upgradePopUp = endpoint<{ orderId: Id }, GradeGain[]>('GET /mall/halden/card-order/upgradePopUp/:orderId')
export const returnOpenCard = endpoint<{ orderId: Id }, OpenedCards>(
  'GET /mall/halden/user-halden-cards/returnOpenCard/:orderId',
)

export const getBankAccountOfCard = endpoint<{ id: Id }, TransferAccount>('GET /mall/halden/card-order/appoint/:id')
export const getPayOffLineInfo = getBankAccountOfCard
/** The latest first. */
export const getBargainDetailOfCard = endpoint<{ id: Id }, TransferProofRecord[]>(
  'GET /mall/halden/card-order/getPaymentInformation/:id',
)
export const uploadBargainInfoOfCard = endpoint<TransferProof, void>('POST /mall/halden/card-order/uploadPayImgs', {
  quiet: true,
})
export const uploadProof = fileEndpoint<void, string>('POST /mall/halden/card-order/upload')

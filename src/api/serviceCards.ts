import { endpoint, type Id, type Page, type Decimal } from '@/common/endpoint'
import type { UserBrandInfo } from './user'

/** A service that a card gives. */
export interface CardService {
  id: Id
  userCardId: Id
  serviceName: string
  servicePic: string
  briefDescription: string
  /** 0 health customisation at a clinic, 1 oxygen, 2 beauty, 5 flora, 6 graphene. */
  haldenServiceType: number
  haldenServiceSkus: { skuId: Id; price: Decimal; properties: string }[]
  /** 1: any number of uses, else `lastAmount` of `totalAmount` are left. */
  amountType: number
  totalAmount: number
  lastAmount: number
  /** 1: activated, also once its uses are gone. Otherwise it can't be booked. */
  isActivation: number
  /** The uses that the card, or one unit of its package, grants. */
  amount?: number
}
/** What a row says of it. */
export type ServiceInShort = Pick<CardService, 'id' | 'serviceName' | 'servicePic' | 'amountType' | 'lastAmount'>

export interface ServiceLimits {
  /** How many persons may use it; 0: any number. */
  useLimit: number
  /** 1 in the card's store alone, 2 in its city, 0 anywhere. */
  shopLimit: number
}
/** A card's service in a store's list: `type` 1 belongs to the package, `serviceType` 1 is a gift, `isActive` 1 isn't activated yet. */
export interface StoreCardService extends ServiceInShort, ServiceLimits {
  type: number
  serviceType: number
  isActive: number
  alreadyAppointNum: number
  cardChildCardLimit: number
}

/** The services in four groups. */
export interface CardServices<S = CardService> {
  /** The card's own. */
  bookingUserHaldenCardServiceVOS1?: S[]
  /** Gifts of its opening. */
  bookingUserHaldenCardServiceVOS2?: S[]
  /** The benefit package's. */
  bookingUserHaldenCardServiceVOS3?: S[]
  /** Gifts of the package. */
  bookingUserHaldenCardServiceVOS4?: S[]
}

/** A card's `status`. */
export const CARD = { inUse: 1, refunded: 2, expired: 3 } as const

/** A service card that somebody holds. The `c…` fields are its benefit package. */
export interface UserCard extends CardServices {
  userCardId: Id
  cardId: Id
  cardName: string
  cardCover: string
  cardCackdrop: string
  status: number
  endTime: string
  storeId: Id
  storeName: string
  storePic: string
  storeCity: string
  storePhoneCode: string
  storePhone: string
  belongUserId: Id
  belongUser: { id: Id }
  belongUserName: string
  belongUserAvatar: string
  belongPhone: string
  /** The price goes by this word: 总代, 预备总代 or VIP…; any other is an ordinary member. */
  belongUserBrandGradeName: string
  /** 1: the benefit package is active; it can be `cardChildCardLimit` times and was `renewYear` times. */
  isRefund: number
  cardChildCardLimit: number
  renewYear: number
  cid: Id
  cname: string
  ccardCover: string
  /** Of one unit, for the card's owner. */
  cprice: Decimal
  cshowPrice: Decimal
  cagentPrice: Decimal
  cvipPrice: Decimal
}
/** The package that comes next. */
export interface UserCardDetail extends UserCard {
  childCard?: { cardCover: string; name: string; price: string; showPrice: string } | null
}

/** A card that a store has opened for a customer. */
export type StoreCard = Pick<
  UserCard,
  | 'userCardId'
  | 'cardName'
  | 'cardCover'
  | 'cardCackdrop'
  | 'status'
  | 'endTime'
  | 'storeId'
  | 'storeName'
  | 'storePic'
  | 'storeCity'
  | 'belongUserId'
  | 'belongUserName'
  | 'belongUserAvatar'
  | 'belongPhone'
  | 'isRefund'
  | 'cardChildCardLimit'
  | 'renewYear'
  | 'cid'
  | 'cname'
  | 'ccardCover'
  | 'cprice'
  | 'cshowPrice'
> & { cardServiceList: StoreCardService[] }

type CardInShort = Pick<UserCard, 'userCardId' | 'cardName' | 'storePic' | 'storeName' | 'endTime'>
/** A card of one store, or one that a kind of service can be booked with. */
export type FittingCard = CardInShort &
  Pick<UserCard, 'cardId' | 'status'> & { cardBackdrop: string } & CardServices<
    ServiceInShort & Pick<CardService, 'isActivation'>
  >
/** A customer's card, for whoever books for them. */
export type ValetCard = CardInShort & Pick<UserCard, 'cardCackdrop' | 'status' | 'belongUserId'> & CardServices
/** A card that a benefit package can extend. */
export type ExtensibleCard = CardInShort &
  Pick<UserCard, 'cardCackdrop' | 'storeId' | 'cardChildCardLimit' | 'renewYear'>

export interface CardClasses {
  cardClassifyList: { id: Id; name: string }[]
  myCardNum: number
  userCardNum: number
  oldCardNum: number
}

interface Paging {
  page: number
  limit: number
}
export interface CardQuery extends Paging {
  /** 1 in use, 4 the others; in a store's list (`proxyType` 1) the others are 2. Empty: all. */
  status?: Id
  /** 0: the user's own, 1: their customers'. */
  isMyCard: Id
  useTimeSort: Id
  /** 0 starts with the latest, 1 with the first. */
  createTimeSort?: Id
  cardClassifyId?: Id
}

export interface CardRenewal {
  id: Id
  cardId: Id
  endTime: string
  /** How many units of the package can still be bought. */
  lastRenewYear: number
  storeCity: string
  storeName: string
  haldenCard: { name: string; cardBackdrop: string; childCardLimit: number }
  /** One unit: what it costs the card's owner, and by how many years it prolongs the card. */
  haldenChildCard: { price: string; validityDate: number }
  haldenChildCardItemSetList: { id: Id; itemName: string; itemAmount: number }[]
  haldenServiceList: (ServiceLimits & {
    serviceName: string
    briefDescription: string
    servicePic: string
    amount: number
    minPrice: string
    maxPrice: string
  })[]
}

/** Somebody who may use cards. */
export interface CardPerson {
  id: Id
  realName: string
  phone: string
  /** Masked: it's shown as it comes, also to whoever books for that person. */
  idCard: string
  /** `REGISTRANT` of `registrants`; -1 where that isn't told. */
  status: number
}
/** Bound to a card already. */
export interface BoundPerson extends CardPerson {
  userId: Id
  storeAppointNum: number
  departmentAppointNum: number
}
/** To be chosen, with the cards that they are bound to. */
export interface OfferedPerson extends CardPerson {
  /** What stands before `idCard`, such as 中国大陆. */
  area: string
  personsCardList: { userCardId: Id }[]
}

/** An entry of a card's log; `operationJson` holds {`remark`}. With `source` 0 `operationUser` is a name, else a user's id. */
export interface CardLog {
  createTime: string
  operationJson: string
  source: number
  operationUser: string
  nickName: string
}

/**
 * How many appointments the user's cards have in each state (`appointStatus`).
 *
 * `oxygen1` 60, `oxygen2` 10, `oxygen3` 20; `cell1` 60, `cell2` 10, `cell3` 12, `cell5` 20; `flora1` 60, `flora2` 10, `flora3` 12,
 * `flora5` 14, `flora4` 20. `isOldCard` 1, in the same answer, shows the treatments, too: `cellOld1` 10, `cellOld2` 20, `cellOld3` 80, `cellOld4` 30.
 */
export type AppointCounts = Record<string, number>

export const cardClass = endpoint<Pick<CardQuery, 'isMyCard'>, CardClasses>(
  'GET /mall/halden/user-halden-cards/index',
  { quiet: true },
)
export const cardList = endpoint<CardQuery, Page<UserCard>>('GET /mall/halden/user-halden-cards/page')
export const storeDaikeCardList = endpoint<
  Paging &
    Required<Pick<CardQuery, 'status' | 'createTimeSort' | 'cardClassifyId'>> & {
      storeId: Id
      proxyType: 1
      cardWay: 1
    },
  Page<StoreCard>
>('GET /mall/halden/user-halden-cards/page')
export const cardDetails = endpoint<{ userCardId: Id }, UserCardDetail>(
  'GET /mall/halden/user-halden-cards/:userCardId',
)
export const cardrenew = endpoint<{ userCardId: Id }, CardRenewal>(
  'GET /mall/halden/user-halden-cards/renew/:userCardId',
)
export const getLogsPage = endpoint<Paging & { userCardId: Id }, Page<CardLog>>(
  'GET /mall/halden/user-halden-cards/getLogsPage',
)
/** `operationJson` is the bare text, which `getLogsPage` answers as JSON. */
export const addLogs = endpoint<{ userCardId: Id; operationJson: string }, void>(
  'POST /mall/halden/user-halden-cards/addLogs',
)
export const getUserCardsByExtCardId = endpoint<{ extCardId: Id }, ExtensibleCard[]>(
  'GET /mall/halden/user-halden-cards/getUserCardsByExtCardId',
)
/** Resolves when the user may open cards for others. */
export const getRightToStemCellsCard = endpoint<void, void>('GET /user/brand-grade/getRightToStemCellsCard/v2', {
  quiet: true,
})
export const storeCardClass = endpoint<{ storeId: Id; proxyType: 1 }, Pick<CardClasses, 'cardClassifyList'>>(
  'GET /mall/halden/user-halden-cards/store/index',
  { quiet: true },
)
export const storeCardList = endpoint<Paging & { status: Id; storeId: Id }, unknown>(
  'GET /mall/halden/user-halden-cards/store/page',
)
/** The cards of the customer `userId`. */
export const valetCardList = endpoint<Paging & { isMyCard: 0; userId: Id }, Page<ValetCard>>(
  'GET /mall/halden/user-halden-cards/valet/page',
)
export const getAppointmentProcess = endpoint<void, AppointCounts>(
  'GET /mall/halden/user-halden-cards/getUserCardAppoint',
  { quiet: true },
)
/** `type`: the kind of service that is to be booked. */
export const getUserStoreCardByType = endpoint<{ storeId: Id; userId: Id; type: Id }, FittingCard[]>(
  'GET /mall/halden/user-halden-cards/getUserStoreCardByType',
)
export const getUserStoreCard = endpoint<Record<string, unknown>, unknown>(
  'GET /mall/halden/user-halden-cards/getUserStoreCard',
)
export const getAppointmentList = endpoint<Record<string, unknown>, unknown>(
  'GET /mall/halden/user-halden-cards/bookingGetCardList',
)

export const getCardBindPersonList = endpoint<{ userCardId: Id }, BoundPerson[]>(
  'GET /mall/halden/reinfusion-persons-card/getCardBindPersonList?userCardId',
)
/** Of the customer `proxyUserId`; without it the user's own. */
export const getAppointPersonPage = endpoint<Paging & { proxyUserId?: Id }, Page<OfferedPerson>>(
  'GET /mall/halden/reinfusion-persons-card/getAppointPersonPage',
)
/** `bindType` 0 binds, 1 unbinds. */
export const dateilsBind = endpoint<{ userCardId: Id; personIdList: Id[]; bindType: 0 | 1 }, void>(
  'PUT /mall/halden/reinfusion-persons-card/:userCardId/bind',
)

/**
 * A new code to show at the counter; it replaces the old one.
 *
 * It holds for three and a half minutes: the app renews it every three.
 */
export const cardVerificationCode = endpoint<{ oldCode: string; userCardId: Id }, string>(
  'GET /user/cardVerificationCodeV2',
)
export const ACTIVATION_CODE = 'ACTIVE_HALDEN_CARD'
/** "false": the phone's owner opens cards himself (`getRightToStemCellsCard`), and gets no activation code. After any other answer the app has one sent to him. */
export const userHaldenCardsActive = endpoint<{ phone: string; countryCode: string; cardId: Id }, string>(
  'GET /mall/halden/user-halden-cards/active',
)
/**
 * Gives the cards of an order to the account of `phone`, which `code` (`ACTIVE_HALDEN_CARD`) proves; an unknown number is registered.
 *
 * `userId` is the order's `buyerId`, `cardId` its `userCardId`. It comes without a login, too. Refused with 卡片已激活，请刷新页面,
 * the app shows the open card.
 */
export const haldenUserHaldenCardsActive = endpoint<
  { userId: Id; cardId: Id; code: string; phone: string; countryCode: string },
  void
>('PUT /mall/halden/user-halden-cards/active/:userId/:cardId?code&phone&countryCode', { quiet: true })

export const getFindUserById = endpoint<
  { userId: Id },
  {
    id: Id
    /** Masked, but for whoever may order for him. */
    phone: string
    userBrandInfos: Pick<UserBrandInfo, 'brandId' | 'brandName' | 'grade' | 'vipGrade' | 'gradeName'>[]
  }
>('GET /mall/user/findUserById/:userId')

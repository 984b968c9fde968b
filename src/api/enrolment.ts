// How somebody becomes a store's customer, and the trials that a new customer gets.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { AppointmentForStaff } from './appointments'

export interface StoreFront {
  id: Id
  name: string
  storePic: string
}
/** `remark`: the store's introduction, with markup. */
export type StoreToVisit = StoreFront & { address: string; remark?: string }
/** @own */
export const getStoreInfo = endpoint<{ storeId: Id }, StoreToVisit>('GET /mall/halden/new-customer/store')
/** @own */
export const storePromotion = endpoint<
  void,
  {
    storeInfo: StoreFront & {
      /** The store's own account. */
      appUserId: Id
    }
  }
>('GET /mall/halden/new-customer/storePromotion')

export interface FoundUser {
  id: Id
  avatar: string
  nickName: string
  /** Masked, unless he is the store's customer already or was found by it. */
  phone: string
  grade: number
  vipGrade: number
  /** Of the store that asks. */
  myCustomer: boolean
}
export interface Enrollee extends FoundUser {
  myCustomerTime: string | null
  /** One for each store whose customer this is. */
  haldenStoreCustomerVOList: unknown[]
}
/** `keyWord`: a user's id or phone. @own */
export const storeEnrollSearch = endpoint<{ keyWord: string; storeId: Id }, FoundUser | null>(
  'GET /mall/halden/new-customer/user',
)
/** @own */
export const findStoreUser = endpoint<{ keyWord: string; storeId: Id }, Enrollee | null>(
  'GET /mall/halden/new-customer/customer',
)
/** @own */
export const storeEnrollSubmit = endpoint<{ userId: Id; storeId: Id }, void>('POST /mall/halden/new-customer/enroll')
/**
 * Enrols a proven phone, and registers it where it has no account.
 *
 * "LOGIN": by its owner, who then logs in with the same code, and reads the answer's `msg` as a headline, such as 您已是本店顾客.
 * His `phone` has its dial code, "86-", too, which staff leave out.
 * @own
 */
export const newCustomerSubmit = endpoint<
  { smsType: 'HALDEN_STORE_NEW_CUSTOMER' | 'LOGIN'; phone: string; validCode: string; storeId: Id },
  void
>('POST /mall/halden/new-customer/submit')

export interface Experience {
  cardId: Id
  /** `SERVICE` of `services`. */
  serviceType: number
  servicePic: string
  serviceName: string
  experiencePrice: string
  minPrice: string
  maxPrice: string
  canExperienceFlag: number
  experienceTime: string | null
  experienceStoreName: string | null
  experienceStoreAppointId: Id | null
}
export interface Experiences {
  customerExperienceList: Experience[]
}
/** The reply's code where a store offers no trials. */
export const NO_EXPERIENCES = 2
/**
 * What the store offers, as it stands for that user; nobody has the id ''. Staff ask this of a stranger, too, before they enrol him and right
 * after: tell them what he can still try, and nothing of his visits.
 *
 * @own
 */
export const newCustomerSearch = endpoint<{ storeId: Id; userId: Id }, Experiences | null>(
  'GET /mall/halden/new-customer/experiences',
  { accept: [NO_EXPERIENCES] },
)
export const getUserExperience = newCustomerSearch

export interface ExperienceStart {
  cardId: Id
  shareType: 0
  shareId: Id
  /** 0 by the customer, 1 by the staff for `belongUserId`. */
  type: 0 | 1
  belongUserId?: Id
  storeId: Id
  totalMoney: 0
  cardOriginalMoney: 0
  cardDiscountMoney: 0
  mainAmount: 1
  isBuyExt: 0
  experienceCardType: 1
}
/** Answers the trial's card and its service; asked again, the same ones. @own */
export const newCustomerSure = endpoint<ExperienceStart, { userCardId: Id; id: Id }>(
  'POST /mall/halden/new-customer/sure',
)

/** What was tried, by whom. Not every server tells the kind of its service, or which appointment it is. */
export type ExperienceRecord = Pick<
  AppointmentForStaff,
  | 'personName'
  | 'appointStatus'
  | 'appointStartTime'
  | 'appointWay'
  | 'applyUserId'
  | 'applyPhone'
  | 'appointRemark'
  | 'servicePic'
  | 'serviceName'
  | 'serviceSkuJson'
> & { id?: Id; applyUserName: string; applyUserAvatar: string }
/** @own */
export const experienceDetailList = endpoint<{ storeId: Id; page: number; limit: number }, Page<ExperienceRecord>>(
  'GET /mall/halden/new-customer/records',
)

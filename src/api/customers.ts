// People whom an agent or a store serves.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Address } from './address'
import type { CardService, ServiceInShort } from './serviceCards'
import type { Store } from './stores'

/**
 * A row of the lists to choose from. Some name the user by `userId` and the grade by `gradeId`; `id` is then the row's
 * own.
 */
export interface ListedCustomer {
  id?: Id
  userId?: Id
  avatar: string
  nickName: string
  phone: string
  gradeName: string
  gradeId?: number
  userGrade?: number
  vipGrade: number
}

export type SchemeStore = Pick<Store, 'id' | 'name' | 'storePic' | 'province' | 'city' | 'area' | 'address'>
/** Whether a weight scheme can be made: `status` 0 yes, 1 not for this group. */
export interface ConstitutionVerdict {
  /** `SEX` of `schemes`. */
  sex: number
  bmi: number
  fatGradeName: string
  status: number
  startWeight: number
  endWeight: number
}

/** Somebody for whom a card is bought or a service booked. */
export interface StoreCustomer {
  id: Id
  avatar?: string
  nickName: string
  phone: string
  grade?: Id
  userGrade?: Id
  vipGrade?: Id
  gradeName?: string
  /** 2: the grade is frozen, and he pays an ordinary member's price. */
  freezeStatus?: Id
}
/** How somebody who was looked up stands to the searcher. */
export interface Found {
  id: Id
  avatar: string
  nickName: string
  /** Masked, but for whoever may order for him or has searched for the number. */
  phone: string
  /** 0: not of the searcher's team. */
  isProxyable: number
  /** 1: a store's own account, for which nobody can order or book. */
  isStoreAppUser: number
  /** 0: not yet activated in the store chain, so staff can't book for him. */
  memberStatus: number
}
export interface FoundCustomer extends Found {
  grade: number
  userGrade: number
  vipGrade: number
  /** 2: the grade is frozen, and he pays an ordinary member's price. */
  freezeStatus?: number
  haldenLogo: string
  haldenName: string
  refereeAvatar: string
  refereeNickName: string
}
/** The reply's code for a phone that nobody has. */
export const UNREGISTERED = 2
/** `value`: a user's id or phone. */
export const chooseUser = endpoint<{ value: Id }, FoundCustomer>('GET /mall/halden/user/:value', {
  accept: [UNREGISTERED],
})

/**
 * Customers to choose from for a booking. Others are found by `chooseUser`.
 *
 * Pages by other names than elsewhere; `storeId` -1 asks for the agent's own customers. Whom he orders goods for he finds by
 * `teamCustomers_userV7MyTeam` and `teamCustomers_queryPotentialUser`.
 */
export const queryValetMyTeam = endpoint<
  { pageNum: number; pageSize: number; queryUserId: string; storeId: Id },
  Page<ListedCustomer>
>('GET /mall/halden/user/queryValetMyTeam')
export const getValetUserServiceList = endpoint<
  {
    page: number
    limit: number
    userId: Id
    /** `SERVICE` of `services`, empty for all. */
    type: Id
    /** 1 by `endTime`, the soonest first, 2 the latest first; 3 and 4 likewise by the day when they were got. */
    timeType: Id
  },
  Page<ServiceInShort & Pick<CardService, 'userCardId'> & { amount: number; endTime: string }>
>('GET /mall/halden/user-card-service/getValetUserServiceList')
/** Whom the brand doesn't know has `grade` 3: without one he would keep that of the brand before. */
export const getCustomerBrandInfo = endpoint<
  { brandId: Id; userId: Id },
  { userId: Id; grade: number; vipGrade: number }
>('GET /user/userBrandSuperior/getByBrandIdAndUserId', { aside: true })
/** Addresses of the customer `proxyUserId`. */
export const addressProxyPage = endpoint<{ proxyUserId: Id; page: number; limit: number }, Page<Address>>(
  'GET /mall/user/v2/address/proxy/page',
)

/**
 * Lists the user as the store's customer (`CAME_BY` 4 of `storeCustomers`).
 *
 * Nobody asks him: the app sends it once he opens a store's link to the schemes, one of its schemes, or the goods of any. So he
 * stays a stranger to the store.
 */
export const saveHaldenStoreCustomer = endpoint<{ storeId: Id }, void>(
  'POST /mall/halden/halden-constitution-user-scheme/saveHaldenStoreCustomer/:storeId',
  { aside: true },
)
/** `sex`: `SEX` of `schemes`. */
export const getConstitutionDetail = endpoint<{ sex: Id; height: Id; weight: Id }, ConstitutionVerdict>(
  'GET /mall/halden/halden-constitution-scheme/getConstitutionDetail',
)
/** Only groups that can't have a scheme: whoever chooses one gets no further. 以上都没有 the app adds itself. */
export const getConstitutionSpecialCrowdConfig = endpoint<void, { id: Id; name: string }[]>(
  'GET /mall/halden/halden-constitution-special-crowd-config/getConstitutionSpecialCrowdConfig',
)
/** Stores with the scheme: `type` 0 in a city, 1 a district, 2 a special region; `city` is its name. */
export const getHaldenEffectiveStores = endpoint<{ type: 0 | 1 | 2; city: string }, SchemeStore[]>(
  'GET /mall/halden/halden-constitution-scheme/getHaldenEffectiveStores',
)

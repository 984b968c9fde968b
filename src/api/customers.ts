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
  /** 2: the grade is frozen. */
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
  isStoreAppUser: number
  /** 0: not yet activated in the store chain. */
  memberStatus: number
}
export interface FoundCustomer extends Found {
  grade: number
  userGrade: number
  vipGrade: number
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

/** Pages by other names than elsewhere; `storeId` -1 asks for the agent's own customers. */
export const queryValetMyTeam = endpoint<
  { pageNum: number; pageSize: number; queryUserId: string; storeId: Id },
  Page<ListedCustomer>
>('GET /mall/halden/user/queryValetMyTeam')
export const getValetUserServiceList = endpoint<
  { page: number; limit: number; userId: Id; type: Id; timeType: Id },
  Page<ServiceInShort & Pick<CardService, 'userCardId'> & { amount: number; endTime: string }>
>('GET /mall/halden/user-card-service/getValetUserServiceList')
export const getCustomerBrandInfo = endpoint<
  { brandId: Id; userId: Id },
  { userId: Id; grade: number; vipGrade: number }
>('GET /user/userBrandSuperior/getByBrandIdAndUserId', { aside: true })
export const addressProxyPage = endpoint<{ proxyUserId: Id; page: number; limit: number }, Page<Address>>(
  'GET /mall/user/v2/address/proxy/page',
)

/** Makes the user a customer of the store whose scheme he follows. */
export const saveHaldenStoreCustomer = endpoint<{ storeId: Id }, void>(
  'POST /mall/halden/halden-constitution-user-scheme/saveHaldenStoreCustomer/:storeId',
  { aside: true },
)
export const getConstitutionDetail = endpoint<{ sex: Id; height: Id; weight: Id }, ConstitutionVerdict>(
  'GET /mall/halden/halden-constitution-scheme/getConstitutionDetail',
)
export const getConstitutionSpecialCrowdConfig = endpoint<void, { id: Id; name: string }[]>(
  'GET /mall/halden/halden-constitution-special-crowd-config/getConstitutionSpecialCrowdConfig',
)
/** Stores with the scheme: `type` 0 in a city, 1 a district, 2 a special region; `city` is its name. */
export const getHaldenEffectiveStores = endpoint<{ type: 0 | 1 | 2; city: string }, SchemeStore[]>(
  'GET /mall/halden/halden-constitution-scheme/getHaldenEffectiveStores',
)

// A store's staff serving customers: whom they may choose, and what the store has booked and opened for them.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { ClinicAppointment, StoreAppointment } from './appointments'
import type { ListedCustomer } from './customers'
import type { UserCard } from './serviceCards'

/** Whether the user may order, and make up orders, for the store's customers. @own */
export const checkUserStoreAuthority = endpoint<{ storeId: Id }, boolean>(
  'GET /mall/halden/store/checkUserStoreAuthority',
)

/** `type`: whose people, or whose people's cards. */
export const PEOPLE = { customers: 1, team: 2 } as const
export const customerCardStatistics = endpoint<
  { page: number; limit: number; keyWord: string; storeId: Id; type: Id },
  Page<ListedCustomer>
>('GET /mall/halden/my/customerCard/customerCardStatistics')

/** Of any kind; a clinic's are told by their `serviceType` 0. */
export interface ServedAppointment
  extends
    Omit<StoreAppointment, 'serviceOrigin'>,
    Pick<ClinicAppointment, 'appointType' | 'appointDepartmentName' | 'departmentName'> {
  department: { name: string } | null
  /** For a date, some servers give only its name. */
  reDepartment: { name: string } | string | null
  userId: Id | null
  userNickName: string
  userAvatar: string
  userPhone: string
  /** 1: somebody else paid it for the customer. */
  replacePay: number
  appointRemark: string
}
export type CustomerAppointment = Omit<
  ServedAppointment,
  'storeId' | 'rosteringId' | 'updateAppointSwitchButtonHidden' | 'cancelAppointSwitchButtonHidden'
> & { createTime: string }
export interface ServedFilter {
  /** 1 today, 2 tomorrow, 3 the next seven days. */
  dateType: Id
  /** Days; both count. */
  appointStartTime: string
  appointEndTime: string
  serviceType: Id
}
export type ServedQuery = {
  page: number
  limit: number
  /** `APPOINTMENT` of `appointments`; empty: all. */
  status: Id
} & Partial<ServedFilter>
/** What the store has booked for customers. */
export const appointOrderPage = endpoint<ServedQuery & { storeId: Id; proxyType: 1 }, Page<ServedAppointment>>(
  'GET /mall/halden/store-appoint/appointOrderPage',
)
/** One customer's visits for oxygen, beauty and graphene. */
export const storeServiceOrderPage = endpoint<ServedQuery & { userId: Id }, Page<ServedAppointment>>(
  'GET /mall/halden/my/customerCard/storeServiceOrderPage',
)
/** One customer's appointments, all kinds together. */
export const apointOrderPage = endpoint<
  { page: number; limit: number; status: Id; userId: Id; storeId: Id; callEntry: 1 },
  Page<CustomerAppointment>
>('GET /mall/halden/my/customerCard/appointOrderPage')

export interface CardCounts {
  useCardNums: number
  allCardNums: number
  /** People who hold one. */ userCardNums: number
}
export interface CardClass extends CardCounts {
  id: Id
  cardName: string
  cardCover: string
  validityDate: number
  /** 0 years, 1 months, 2 days. */
  validityType: number
}
/** A card that a customer of the store holds. */
export type CustomerCard = Omit<UserCard, 'isRefund' | 'storeCity' | 'storePhoneCode' | 'storePhone' | 'belongUser'>
export interface StoreCardQuery {
  page: number
  limit: number
  storeId: Id
  type: Id
  validityType: Id
  /** Part of a card's name; for `cardList` its owner's id or phone, or its number. */
  keyWord: string
  cardId: Id
}
/** @own */
export const storeCardStatistics = endpoint<
  StoreCardQuery,
  { cardStatistics: CardCounts; cardStatisticsPage: Page<CardClass> }
>('GET /mall/halden/store-card/statistics')
/** A `…Sort` of 0 starts with the latest. @own */
export const cardList = endpoint<
  StoreCardQuery & {
    /** `CARD` of `serviceCards`; empty: all. */
    status: Id
    createTimeSort?: number
    endTimeSort?: number
  },
  Page<CustomerCard>
>('GET /mall/halden/store-card/page')

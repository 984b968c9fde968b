// A store's appointments and card orders, as its staff work through them.
import { endpoint, type Decimal, type Id, type Page } from '@/common/endpoint'
import type { AppointmentForStaff } from './appointments'
import type { CardOrder } from './cardOrders'

export interface AppointmentCounters {
  addAppointNum: number
  toBeConfirmedNum: number
  toBeCompletedNum: number
}
export interface BookingFilter {
  /** Days; both count. */
  appointStartTime: string
  appointEndTime: string
  /** 1 today, 2 tomorrow, 3 the seven days from today. */
  dateType: Id
  /** Oxygen stands for graphene, too, but not for beauty. */
  serviceType: Id
}
export type BookingQuery = { page: number; limit: number; storeId: Id } & Partial<
  BookingFilter & {
    /** `APPOINTMENT` of `appointments`: that one alone. */
    status: Id
    submitSort: 2
    serviceSort: ''
    /** Number, service or name. */ content: string
  }
>
/** Whom and what it is for, and the order by which the store sold its card, not every server tells in the list. */
export type ManagedAppointment = Pick<
  AppointmentForStaff,
  | 'id'
  | 'appointStatus'
  | 'serviceType'
  | 'appointType'
  | 'serviceLocation'
  | 'appointDate'
  | 'appointStartTime'
  | 'appointEndTime'
  | 'reAppointTime'
  | 'displayPic'
  | 'remark'
  | 'storeId'
  | 'payMoney'
  | 'deductMoney'
  | 'express'
  | 'expressNum'
  | 'receiverMobile'
> &
  Partial<Pick<AppointmentForStaff, 'personName' | 'serviceName' | 'writeOffWay'>> & { cardOrderId?: Id | null }
export interface StoreContact {
  id: Id
  name: string
  phone: string
}

/** @own */
export const departmentAppoint = endpoint<{ storeId: Id }, AppointmentCounters>(
  'GET /mall/halden/store-appoint/statistics/:storeId',
  { quiet: true },
)
/** Clinics' visits, too, at the store that arranges them: no other page confirms them (10). @own */
export const storeAppointList = endpoint<BookingQuery, Page<ManagedAppointment>>(
  'GET /mall/halden/store-appoint/manage/page',
)
/** @own */
export const storeContacts = endpoint<{ storeId: Id }, StoreContact[]>('GET /mall/halden/store/contacts/:storeId')
/** @own */
export const confirmAppoint = endpoint<{ id: Id; contactId: Id; appointTime: string; remark: string }, void>(
  'PUT /mall/halden/store-appoint/confirmAppoint',
)
/** What was sent for an appointment has come to the store. @own */
export const confirmReceive = endpoint<{ id: Id }, void>('PUT /mall/halden/store-appoint/confirmReceive/:id')
/** In 20, 70 or 80: staff may also end a visit whose arrival nobody has confirmed. @own */
export const appointConfirmCompletion = endpoint<{ id: Id }, void>(
  'PUT /mall/halden/store-appoint/confirmCompletion/:id/2',
)
/** All of them, or none. @own */
export const confirmCompletions = endpoint<{ ids: Id[]; type: 2 }, void>(
  'PUT /mall/halden/store-appoint/confirmCompletions',
)
/** A time that the store has agreed on, outside the published slots. @own */
export const updateAppointTime = endpoint<
  { appointId: Id; appointStatus: number; appointDate: string; storeManagerCheck?: true },
  void
>('PUT /mall/halden/store-appoint/agreedTime')

/** A card order among its store's. It names the package, and what is paid in parts, in words of its own. */
export type StoreCardOrder = Pick<
  CardOrder,
  | 'orderId'
  | 'status'
  | 'payType'
  | 'createTime'
  | 'buyerId'
  | 'cardCover'
  | 'cardName'
  | 'couponList'
  | 'totalMoney'
  | 'multipartPayment'
> &
  Partial<Pick<CardOrder, 'cardBackdrop' | 'validityDate'>> & {
    orderType?: number
    /** What one costs this customer. */
    price: Decimal
    /** Its list price. */
    showPrice: Decimal
    /** How many cards; with `orderType` 1 the units of the package. */
    openAmount: number
    openStoreName?: string
    belongUserId: Id
    /** What is still due. */
    multipartAmount: string
    /** The whole. */
    multipartTotalAmount: string
    equityCardName: string
    equityCardCover: string
    equityAmount: number
  }
/** @own */
export const storeCardList = endpoint<{ page: number; limit: number; status: Id; storeId: Id }, Page<StoreCardOrder>>(
  'GET /mall/halden/card-order/manage/page',
)

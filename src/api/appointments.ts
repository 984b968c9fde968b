// Appointments at stores and clinics, their progress, and the arrival.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { ExtraService } from './booking'
import type { Store } from './stores'

/** Where something is, as far as a detail tells. */
type Place = Pick<Store, 'name' | 'province' | 'city' | 'area' | 'address' | 'latitudeLongitude'>
/** By which the place can be called. */
type Phone = Partial<Pick<Store, 'phoneCode' | 'phone'>>

/** `appointStatus`. */
export const APPOINTMENT = {
  toConfirm: 10,
  toShip: 12,
  shipped: 14,
  toComplete: 20,
  /** Graphene alone, after `arrived`: he reads how long the device still runs. */
  running: 21,
  done: 30,
  cancelled: 40,
  unpaidInTime: 42,
  cancelledByStore: 43,
  missed: 44,
  refused: 50,
  unpaid: 60,
  toArrive: 70,
  arrived: 80,
} as const

/** `serviceOrigin`: by a card, as a new customer's trial, or paid for by itself. */
export const BOOKED_AS = { card: 0, trial: 1, single: 2 } as const

/** What every call says of an appointment. */
interface AnyAppointment {
  id: Id
  appointStatus: number
  appointStartTime: string
  appointEndTime: string
  /** The time that it was moved to, where that doesn't stand in `appointStartTime`; it shows in its place. */
  reAppointTime: string | null
  /** JSON text of the booked SKUs: [{`skuId`, `price`, `properties`, `appointNum`}]. `properties` is a text in it, too; the last says how many times. */
  serviceSkuJson: string
  payMoney: string
  /** Pictures of the service, joined by ",". The staff's lists show the first. */
  displayPic: string
  applyUserId: Id
}
/** Which place in the roster, or which day, and by which card. */
interface Booked {
  appointDate: string | null
  rosteringId: Id | null
  userCardId: Id | null
  cardServiceId: Id | null
}
/** Of a sampling kit: its number, and how it travels. */
interface Sent {
  /** 0 at the store, 1 at the customer's. */
  serviceLocation: number
  imeiCode: string | null
  receiverProvince: string | null
  receiverCity: string | null
  receiverArea: string | null
  receiverMobile: string | null
  express: string | null
  expressNum: string | null
}
interface WhatAndWhom {
  personName: string
  serviceName: string
  servicePic: string
  serviceType: number
  storeId: Id
  /** 1: a store or an agent booked it for the customer; 2 and 3: a clinic saw him when it was made. */
  appointWay: number
}

/** A user's own appointment, among those at one store. */
export interface VisitOfStore extends AnyAppointment, WhatAndWhom {
  orderId: Id
  storeVO: Pick<Store, 'name'>
  /** 0 by a card's code, 1 by a member's. */
  writeOffWay: number | null
  writeOffStoreTime: string | null
  completionTime: string | null
  /** 1: the button is shown, whatever its name says. */
  updateAppointSwitchButtonHidden: number
  /** 1: the button is shown, whatever its name says. */
  cancelAppointSwitchButtonHidden: number
}
export interface StoreAppointment extends VisitOfStore, Booked, Sent {
  serviceOrigin: number
}

/** What is to be known before, during and after the use. */
interface Notes {
  /** HTML. */
  attentionBefore: string
  /** HTML. */
  attentionAfter: string
}
/** How a device's service runs. */
interface Run {
  startTime: string | null
  /** How long it was to run from `startTime` on. */
  deviceDefMinute: number | null
}
export interface StoreAppointmentDetail extends Omit<StoreAppointment, 'orderId' | 'storeVO'>, Notes, Run {
  storeVO: Place & Phone
  reStoreVO: (Place & Phone & Pick<Store, 'storePic'>) | null
  /** HTML. */
  attention: string
  endTime: string | null
  serviceTime: number | null
  /** Until when it can be paid, such as half an hour after it was booked. Then it ends as 42, and its place is free. */
  deadlineTime: string | null
  expirationTime: string | null
  /** What was taken off the price; of a newcomer's trial all of it. What a card pays isn't in it. */
  deductMoney: string
  /** `PAY_TYPE` of `payment`. */
  payType: number | null
  createTime: string
  /** The store's, as in `AppointmentForStaff`. */
  remark: string
  extraServiceVOS: ExtraService[]
}

/** An appointment of any kind, as those who run the store see it; `appointType` as for a clinic's. */
export interface AppointmentForStaff
  extends
    AnyAppointment,
    WhatAndWhom,
    Notes,
    Run,
    Pick<Booked, 'appointDate' | 'userCardId'>,
    Pick<StoreAppointment, 'serviceOrigin'>,
    Pick<Sent, 'serviceLocation'> {
  appointType?: number
  receiverMobile: string | null
  express: string | null
  expressNum: string | null
  storeVO: Place
  reStoreVO: Place | null
  /** HTML. */
  attention: string
  /** Of a device's run: 0 going on, 1 paused, 2 over. */
  useStatus: number | null
  deviceId: Id | null
  /** 0 by a card's code, 1 by a member's. */
  writeOffWay?: number | null
  applyPhone: string
  /** The customer's. */
  appointRemark: string
  /** The store's, which he reads, too: from `storeManage_updateRemark`, `workbench_confirmAppoint` or a write-off. */
  remark: string
  serviceMoney: string
  /** What was taken off the price; of a newcomer's trial all of it. What a card pays isn't in it. */
  deductMoney: string
  /** `PAY_TYPE` of `payment`. */
  payType: number | null
  extraServiceVOS: ExtraService[]
  /** What the customer shows on arrival. */
  storeCode: string | null
  /** The store whose staff booked it for the customer. */
  proxyStoreId: Id | null
}

/** Whom the counter expects. */
export interface Arrival
  extends
    Pick<AnyAppointment, 'id' | 'appointStatus' | 'appointStartTime' | 'appointEndTime' | 'reAppointTime'>,
    Notes {
  serviceType: number
  appointUserVO: { id: Id }
  storeVO: Place
  reStoreVO: Place | null
}

type Clinic = Place & { contactsPhone: string; contactsUser: string }
/** An appointment at a clinic. Neither the service nor the person has a name here. */
export interface ClinicAppointment extends AnyAppointment, Booked {
  /** 0 a slot at the clinic, 1 a date. */
  appointType: number
  departmentId: Id
  departmentName: string
  appointDepartmentName: string
  department: Clinic | null
  /** For a date, some servers give only its name. */
  reDepartment: Clinic | string | null
}
export interface ClinicAppointmentDetail extends ClinicAppointment, Notes {
  deadlineTime: string | null
  extraServiceJson: string
  /** `PAY_TYPE` of `payment`. */
  payType: number | null
  address: string
  confirmProvince: string
  confirmCity: string
  confirmArea: string
}

export interface AppointmentStep {
  appointStatus: number
  /** Read with 50 alone: why it was refused. */
  remark: string
  createTime: string
}

export interface AppointmentQuery {
  page: number
  limit: number
  status: Id
  userId?: Id
  proxyType?: Id
  storeId?: Id
  userCardId?: Id
  personsId?: Id
}

type NewTime = { appointId: Id; appointStatus: number } & (
  | {
      /** The `serviceDateTime` of a store's slot; a day alone only for what is booked by the day. */
      appointDate: string
    }
  | {
      /** One of the roster's slots, in place of `appointDate`. */
      rosteringId: Id
    }
)
/** 1, or why not: anything else stops the user without a word. */
type Maybe = 1 | { msg: string }

export interface PickUp {
  receiveAdress: string
  /** Of the place. */
  receivePhone: string
  waybillNumber: string
  estimatedTime: string
  trainNumber: string
  receiveUser: string
  /** The receiver's identity number. */
  cardNumber: string
  /** The receiver's. */
  phone: string
}

/**
 * A record says why not, with `code` 0 all the same: `type` 1 not staff of this store, 2 wrong state (`status` is its word, such
 * as 已完成), 3 not today. After 3 the app asks whether to go on; it then sends `confirmStatus` 1, and any day is right.
 */
export type CounterAnswer = string | { type: 1 | 2 | 3; status?: string } | null

export interface KindAsked {
  /** 5: flora. 1: all slots in a store: oxygen, beauty and graphene. */
  serviceType: Id
}
/** A customer's visits. */
export const getStoreOrderList = endpoint<
  AppointmentQuery & Partial<KindAsked> & { callEntry?: Id },
  Page<StoreAppointment>
>('GET /mall/halden/store-appoint/page')
export const getTeamPageOrderList = endpoint<AppointmentQuery, unknown>('GET /mall/halden/store-appoint/teamPage')
/** The caller's own appointments at that store. */
export const getAppoinementRecardOfStore = endpoint<
  KindAsked & { page: number; limit: number; storeId: Id; status: Id },
  Page<VisitOfStore>
>('GET /mall/halden/store-appoint/storePage')
/**
 * An appointment.
 *
 * A clinic's, too: the ids of both kinds are one series. What staff's lists tell of a clinic (`serviceType` 0) is read, cancelled,
 * ended and deleted by the stores' calls, and from a customer's file paid as a store's.
 *
 * Whoever has the link to pay it asks, too, without a login: he reads what is to be paid, and nothing of whose it is.
 */
export const storeOrderDetail = endpoint<{ id: Id }, StoreAppointmentDetail>('GET /mall/halden/store-appoint/:id')
/** @own */
export const appoinDetails = endpoint<{ id: Id }, AppointmentForStaff>('GET /mall/halden/store-appoint/details/:id')
/** The latest first. */
export const storeOrderProcess = endpoint<{ appointId: Id }, AppointmentStep[]>(
  'GET /mall/halden/store-appoint-progress/list',
)
/** `userType` 0: the customer, or staff acting for one. */
export const cancelCheck = endpoint<{ id: Id; userType: number }, Maybe>('PUT /mall/halden/store-appoint/cancelCheck', {
  changes: false,
  quiet: true,
})
/**
 * The card gets back its uses, and whoever has paid for it his money.
 *
 * `userType` as in `cancelCheck`. The customer, everybody above him and whoever has booked it for him, of a store's staff any of
 * them, can cancel until he has arrived (10, 60, 70); the staff of the store that he visits then, too (80).
 */
export const cancelStoreOrder = endpoint<{ id: Id; userType: number; reason?: string }, void>(
  'PUT /mall/halden/store-appoint/cancel',
)
/** Whoever has booked it ends it in 20, or in 14 where it was sent to his home; the store's staff in 70 and 80, too. */
export const confirmStoreOrder = endpoint<{ id: Id }, void>('PUT /mall/halden/store-appoint/confirmCompletion/:id/1')
export const deleteStoreOrder = endpoint<{ id: Id }, void>('DELETE /mall/halden/store-appoint/:id')
export const updateAppointTimeCheck = endpoint<{ appointId: Id; appointStatus: number }, Maybe>(
  'GET /mall/halden/store-appoint/updateAppointTimeCheck',
  { quiet: true },
)
/** `true`: the time can be had; 1: the appointment has changed meanwhile. Else refuse it, and say why. */
export const updateAppointTimeSubmitCheck = endpoint<
  { appointId: Id; appointStatus: number; appointDate: string },
  true | 1
>('GET /mall/halden/store-appoint/updateAppointTimeSubmitCheck', { quiet: true })
export const updateStoreAppointTimeSubmitCheck = endpoint<
  { appointId: Id; appointStatus: number; appointDate: string; storeManagerCheck: boolean },
  true | 1
>('GET /mall/halden/store-appoint/updateAppointTimeSubmitCheck')
export const modifyAppointmentTime = endpoint<NewTime & { storeManagerCheck?: boolean }, void>(
  'GET /mall/halden/store-appoint/updateAppointTime',
  { changes: true },
)

export const getClinicOrderList = endpoint<AppointmentQuery, Page<ClinicAppointment>>(
  'GET /mall/halden/department-appoint/page',
)
export const getDepartmentAppoint = endpoint<AppointmentQuery, unknown>('GET /mall/halden/department-appoint/teamPage')
export const clinicOrderDetail = endpoint<{ id: Id }, ClinicAppointmentDetail>(
  'GET /mall/halden/department-appoint/:id',
)
/** The latest first. */
export const clinicOrderProcess = endpoint<{ appointId: Id }, AppointmentStep[]>(
  'GET /mall/halden/department-appoint-progress/list',
)
export const cancelClinicOrder = endpoint<{ id: Id }, void>('PUT /mall/halden/department-appoint/cancel/:id')
export const confirmClinicOrder = endpoint<{ id: Id }, void>('PUT /mall/halden/department-appoint/complete/:id')
export const deleteClinicOrder = endpoint<{ id: Id }, void>('DELETE /mall/halden/department-appoint/:id')
export const modifyDepartmentAppointmentTime = endpoint<NewTime, void>(
  'GET /mall/halden/department-appoint/updateAppointTime',
  { changes: true },
)

/**
 * The customer has fetched his package, which ends the appointment.
 *
 * With `appointType` 1 a clinic's goes 10, 12, 20, and by this 30. In 14 he can neither read where the package lies nor confirm it.
 */
export const confirmPackage = endpoint<{ appointId: Id }, void>(
  'GET /mall/halden/halden-appoint-logistics/confirmPackage',
  { changes: true },
)
export const getDetailByAppointId = endpoint<{ appointId: Id }, PickUp>(
  'GET /mall/halden/halden-appoint-logistics/getDetailByAppointId',
)

/**
 * How many of the user's orders are in which state, as `cardOrderNum_0` for unpaid cards.
 *
 * - `cardOrderNum` 0, 7
 * - `storeOrderNum` 60, 70, 80 and `oxygenOrderNum` 70, 80: both of slots in a store
 * - `cellOrderNum` 10, 12, 20, 60: visits to a clinic
 * - `floraOrderNum` 10, 12, 14, 20, 60
 * - `foodNum` 0, 20: meals; `storeGoodOrderNum` 0, 20: goods of a store
 * - `oldAppointOrderNum` 10, 20, 30, 80: treatments, which `isHavingOldCard` 0 hides
 */
export const getOrderCountList = endpoint<void, Record<string, number>>(
  'GET /mall/halden/personal-center/ordercenter',
  { quiet: true },
)
export const stemCellHome = endpoint<void, unknown>('GET /mall/halden/personal-center/index')
export const getStoreNum = endpoint<void, { nonPaymentCount: number }>('GET /mall/order/getStoreOrderNum', {
  quiet: true,
})

export const getAppointmentDetail = endpoint<{ storeId: Id; appointOrderId: Id }, Arrival>(
  'GET /mall/halden/store-appoint/toStoreDetail/:storeId/:appointOrderId',
  { quiet: true },
)
/** Answers the code to use the service with, or why not. */
export const confirmArrivedStore = endpoint<
  {
    /** 1: any day is right. */
    confirmStatus: 0 | 1
    id: Id
    /** Who confirms it. */
    userId: Id
    storeId: Id
  },
  CounterAnswer
>('POST /mall/halden/store-appoint/confirmAtStore')
/**
 * Staff cancel it on the page of a scanned arrival code.
 *
 * Elsewhere they do so by `storeManage_cancelAppoint`, or, where they have booked it for him, by `cancelStoreOrder`. No page shows either `reason`: tell the customer by a message.
 */
export const cancelAppointment = endpoint<
  {
    reason: string
    id: Id
    /** Who cancels it. */
    userId: Id
    storeId: Id
  },
  CounterAnswer
>('PUT /mall/halden/store-appoint/storeCancel', { quiet: true })
/**
 * A new code to show at the counter; `oldCode` "0" at first.
 *
 * Digits alone, since staff may type it. It holds for three and a half minutes: the app renews it every three.
 */
export const memberCodeGenerate = endpoint<{ oldCode: string }, string>('GET /user/memberCodeGenerateV2/:oldCode')
/**
 * An appointment's arrival code; it ends the one before.
 *
 * Digits alone, since staff may type it. It holds for three and a half minutes: the app renews it every three.
 */
export const goToStoreCode = endpoint<{ appointOrderId: Id; oldCode: string }, string>('GET /user/goToStoreCode')

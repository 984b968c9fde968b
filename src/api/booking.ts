// Booking a service at a store or a clinic, with a card or without one.
import { endpoint, type Decimal, type Id } from '@/common/endpoint'
import type { CardPerson } from './serviceCards'
import type { BookingPlace } from './stores'

export interface ServiceSku {
  skuId?: Id
  price: Decimal
  /** JSON text, a list of {`key`, `value`}, or of {`name`, `price`}; `key` is the heading over the choice. */
  properties: string
}
/** `type` 3 value-added, 4 pick-up at the airport. */
export interface ExtraService {
  type: number
  serviceId: Id
  serviceName: string
  pickAirAddress: string
  haldenServiceSkus: (ServiceSku & { skuId: Id; serviceId: Id })[]
}

export interface BookedService {
  /** `SERVICE` of `services`. */
  type: number
  /** 1 a store, else a clinic. */
  institutionType: number
  serviceName: string
  servicePic: string
  freight: Decimal
  /** All of them, with their `skuId`s: by these the app finds the one that was asked for. Without them it books the first. */
  haldenServiceSkus: ServiceSku[]
}

/** Somebody who may use a card. */
export interface BookablePerson extends CardPerson {
  area: string
}

/** A service of a card, as it can be booked. */
export interface UserCardService {
  userCardId: Id
  /** Of the service itself, not of the `CardService`. */
  serviceId: Id
  /** 1: any number of uses; else `lastAmount` are left. */
  amountType: number
  amount: number
  lastAmount: number
  /** How many persons may use the card; 0: any number. */
  useLimit: number
  /** Who of `appointPersonList` was booked last; told of every card. With `useLimit` 1 nobody else can be. */
  latestPersonsId: Id | null
  /** Who is bound to the card. */
  appointPersonList: BookablePerson[]
  /** Whom its holder has registered. */
  reinfusionPersonsList: { id: Id }[]
  extraServices: ExtraService[]
  experiencePrice: Decimal | null
  experienceConfigId: Id | null
  /** 1 only the card's store, 2 only stores of its city, else any. */
  shopLimit: number
  storeCityId: Id
  /** Any text; with an empty one the service can't be booked. */
  cardSnapshot: string
  /** Of a store's service the card's own; of a clinic's as in `ServicePreview`. */
  haldenStore?: BookingPlace
  haldenServiceSnapshot: BookedService & { isExtraService: number }
}

export interface ServicePreview {
  haldenServiceVO: BookedService
  /**
   * The store of `storeId`. Without one a service by the hour is booked at the store that this phone has seen last, by staff at their
   * own. Of a clinic's service a clinic of `stores_haldenDepartment`, or none.
   */
  haldenStore: BookingPlace | null
  userCardId: Id | null
  serviceId: Id
  type: number
}

/** A day's bookable times; `week` 7 is Sunday. */
export interface ServiceDay {
  serviceDate: string
  week: number
  /** 0 bookable, 1 full, 2 closed; of each time, too. */
  serviceStatus: number
  suspendAppointFlag: number
  serviceTimeVOS: { timeSpot: string; serviceStatus: number; serviceDateTime: string }[]
}
export interface RosterSlot {
  id: Id
  rosteringDate: string
  /** An hour alone, as is `endTimeStr`: "09:00". */
  startTimeStr: string
  endTimeStr: string
  /** With its day, else nobody can book it. */
  endTime: string
  /** How many of `limitTotal` places are taken. */
  appointNum: number
  limitTotal: number
}
export interface RosterDay {
  rosteringDate: string
  rosteringVOList: RosterSlot[]
}

export interface BookedSku extends ServiceSku {
  select: boolean
  appointNum: number
}
/** With its `properties` as a list, and their values as one text; a SKU without any has neither. */
export interface NamedSku extends BookedSku {
  proper?: Record<string, Decimal | string | undefined>[]
  name?: string
}
export interface BookedExtra {
  /** As in `ExtraService`. */
  type: number
  serviceId: Id
  serviceName: string
  skuId: Id
  price: Decimal
  pickAirAddress: string
}

export interface Booking {
  /** "0": the person is only named, by `applyUserName`. */
  personsId: Id
  applyUserName?: string
  applyPhone: string
  countryCode: string
  code: string
  appointRemark: string
  serviceMoney: Decimal
  extraMoney: number
  payMoney: number
  freight: Decimal
  haldenServiceSkuDTOS: BookedSku[]
  extraServiceDTOS: BookedExtra[]
  /** The customer, where somebody books for one. */
  applyUserId?: Id
  storeId?: Id
  departmentId?: Id
  appointTime?: string
}
/** A place in a roster, or a date at home. */
export interface RosterPlace {
  rosteringId?: Id
  appointDate?: string
  addressId?: Id
  /** Of a clinic's service, and of a flora transplant: 0 at the place, 1 at home. */
  appointType?: number
  serviceLocation?: number
  appointDepartmentName?: string
  imeiCode?: string
}
export interface CardBooking extends Booking, RosterPlace {
  /** `id` of a `CardService`, or a store's service where there is no card. */
  userServiceId: Id
  haldenServiceSkuDTOS: NamedSku[]
  experienceConfigId: Id | null
  deductMoney: Decimal
}
export interface ServiceBooking extends Booking {
  serviceId: Id
  serviceType: number
  refereeId?: Id
  /** 1: for a customer. */
  type?: 1
}

export interface BookingSummary {
  serviceName: string
  serviceType: number
  appointWay: number
  appointType: number
  appointDate: string
  /** With its day. */
  startTime: string
  /** The hour alone. */
  endTime: string
  serviceLocation: number
}

export const haldenUserCardService = endpoint<
  {
    /** `id` of a `CardService`. */
    serviceId: Id
    applyUserId?: Id
    storeId?: Id
    skuId?: Id
    /** 1: a newcomer's trial. */
    serviceOrigin?: 0 | 1
  },
  UserCardService
>('GET /mall/halden/user-card-service/getUserCardService/:serviceId')
export const getHaldenAppointPersonList = endpoint<{ userCardId: Id; applyUserId?: Id }, BookablePerson[]>(
  'GET /mall/stem-cells/reinfusion-persons/getHaldenAppointPersonList/:userCardId',
)
export const userCardServicegetHaldenAppointPersonList = endpoint<{ userCardId: Id }, unknown>(
  'GET /mall/halden/user-card-service/getHaldenAppointPersonList/:userCardId',
)
export const getExtraServiceList = endpoint<
  { userCardId: Id; serviceId: Id; institutionType: Id; storeId: Id },
  ExtraService[]
>('GET /mall/halden/service/getExtraServiceList')
export const haldenIndependentService = endpoint<
  {
    serviceId: Id
    serviceSkuId?: Id
    skuId?: Id
    storeId: Id
    userId: Id
    applyUserId?: Id
    /** 1: a newcomer's trial. */
    serviceOrigin?: 0 | 1
  },
  ServicePreview
>('GET /mall/halden/store-appoint/confirmServiceAppointPreview')

/** Dates as "YYYY-MM-DD"; empty when the store has no schedule. Close what is over: the app hides no times. */
export const getAvailableServiceTime = endpoint<
  { startTime: string; endTime: string; storeId: Id; appointServiceType: Id },
  ServiceDay[]
>('GET /mall/halden/storeAppointConfig/getServiceTime')
/** `storeId` 0: at the customer's; the answer then holds the first and the last bookable date. */
export const storeRosteringGetRosteringList = endpoint<
  { storeId: Id; serviceType: Id; serviceLocation: Id; imeiCode?: string },
  RosterDay[]
>('GET /mall/halden/store-rostering/getRosteringList/v2/:storeId')
/** `appointType` 0 slots at the clinic, 1 the first and the last bookable date. */
export const departmentRosteringGetRosteringList = endpoint<{ appointType: 0 | 1; departmentId: Id }, RosterDay[]>(
  'GET /mall/halden/department-rostering/getRosteringList/v2/:appointType',
)

/** Code 666: the user can't book the service this way; `msg` says why. */
export const checkServiceSku = endpoint<{ userId: Id; serviceId: Id; storeId: Id }, void>(
  'GET /mall/halden/store-appoint/serviceAppointCheck',
  { quiet: true, accept: [666] },
)
export const checkCardInfoAboutUser = endpoint<Record<string, unknown>, unknown>(
  'GET /mall/halden/store-appoint/chooseServiceAppointMethod',
  { quiet: true },
)
/**
 * Whether somebody can come then.
 *
 * `type` 1: no card pays, and `userId` is whom it's for. Else it's whoever books, also for customers: two of them may come at the
 * same time.
 */
export const checkAppointment = endpoint<
  { storeId: Id; serviceType: Id; userId: Id; appointTime: string; serviceId?: Id; type?: 1 },
  void
>('POST /mall/halden/store-appoint/storeAppoint/check', { changes: false, quiet: true })
/** 0: no clinic comes to his home. */
export const getFinishedAppointNum = endpoint<{ personId: Id }, number>(
  'GET /mall/halden/department-appoint/getFinishedDepartmentAppointNum/:personId',
)

/** The `code` that asks for another store or time; `msg` says why. */
export const CHOOSE_AGAIN = 555
/** Answers the new appointment's id, or `CHOOSE_AGAIN`. A `msg` with 次数不足, 限购 or 购买上限 leads on to what the user has booked, and perhaps not paid. */
export const haldenStoreAppoint = endpoint<CardBooking, Id>('POST /mall/halden/store-appoint/submitAppoint/v3', {
  quiet: true,
  accept: [CHOOSE_AGAIN],
})
/** Answers the new appointment's id, or `CHOOSE_AGAIN`. */
export const haldenStoreAppointNoCard = endpoint<ServiceBooking, Id>(
  'POST /mall/halden/store-appoint/submitServiceAppoint',
  { quiet: true, accept: [CHOOSE_AGAIN] },
)
/** Answers the new appointment's id. With `appointType` 1 the request names no clinic: you find one. */
export const haldenDepartmentAppoint = endpoint<CardBooking, Id>(
  'POST /mall/halden/department-appoint/submitAppoint/v3',
  { quiet: true },
)
export const getHaldenStoreAppointShort = endpoint<{ orderId: Id }, BookingSummary>(
  'GET /mall/halden/store-appoint/getHaldenStoreAppointShort/:orderId',
)
export const getHaldenDepartmentAppointShort = endpoint<{ orderId: Id }, BookingSummary>(
  'GET /mall/halden/department-appoint/getHaldenDepartmentAppointShort/:orderId',
)

/** The kind of code that proves a booking's phone. */
export const BOOKING_CODE = 'halden_appoint_user_authentication'
/** Proves a phone by the code sent to it. The phone itself comes with what is sent next. */
export const haldenSaveValidPhone = endpoint<{ code: string; phone: string; countryCode: string }, void>(
  'POST /mall/halden/store-appoint/saveValidPhone',
)
/** Registers a person by name and phone, once the code sent to it is right: of the customer `proxyUserId`, where one is named. */
export const reinfusionPersonsVaveAndValidPhone = endpoint<
  { realName: string; phone: string; countryCode: string; code: string; proxyUserId?: Id },
  unknown
>('POST /mall/stem-cells/reinfusion-persons/saveAndValidPhone')

export interface FloraTest {
  imeiCode: string
  userName: string
  createTime: string
}
/** The user's sampling kits that can be booked. */
export const getFloraList = endpoint<{ userId: Id }, FloraTest[]>('GET /mall/halden/TR/listForAppoint')
/** Code 210: no such kit; 220 and 230: refused, and `msg` says why. */
export const searchGetFlora = endpoint<{ userId: Id; imeiCode: string }, void>(
  'POST /mall/halden/TR/beforeCheck?userId&imeiCode',
  { changes: false, accept: [210, 220, 230] },
)

// The write-off desk: what a code stands for, and taking uses off a card in three steps.
import { endpoint, type Decimal, type Id, type Page } from '@/common/endpoint'
import type { KindAsked, StoreAppointment } from './appointments'
import type { CardService, CardServices } from './serviceCards'

/** Any other kind is a code for goods too. */
export const CODE = { arrival: 1, card: 2, member: 3, meal: 4, goods: 5 } as const
export interface ResolvedCode {
  type: Id
  appointOrderId?: Id
  userCardId?: Id
  userId?: Id
  orderId?: Id
}

export type WritableService = Pick<
  CardService,
  | 'id'
  | 'userCardId'
  | 'haldenServiceType'
  | 'serviceName'
  | 'servicePic'
  | 'amountType'
  | 'lastAmount'
  | 'haldenServiceSkus'
> & {
  /** How often it has been booked, and each write-off counts: so the app notices that a colleague was quicker. */
  appointNum: number
}
type WritableServices = CardServices<WritableService> & { userCardId: Id }
/**
 * The card whose code was shown.
 *
 * Its page shows `cardName`, `startTime`, `endTime` and `displayPic`, too, and warns by `isRefund` and `purchasesNum`: all as in
 * `MemberCard`.
 */
export interface ScannedCard extends WritableServices {
  /** `CARD` of `serviceCards`. */
  status: number
  /** `CARD_ORDER` of `cardOrders`. */
  orderStatus: number
}
/** One of a member's. What it's called and how long it holds, not every server tells. */
export interface MemberCard extends WritableServices {
  cardName?: string
  startTime?: string
  endTime?: string
  /** Pictures joined by ",". */
  displayPic: string
  /** 1 with `purchasesNum` above 0: using its package ends the right to a refund. */
  isRefund: number
  purchasesNum: number
}
export type WritableCard = WritableServices & Partial<ScannedCard & MemberCard>

export interface WriteOffLine {
  id: Id
  userCardId: Id
  submitNum: number
  serviceType: number
}
export interface PreSubmission {
  storeId: Id
  /** The customer. */
  userId: Id
  submitInfoList: (WriteOffLine & { skuId?: Id })[]
}

export interface PreparedLine {
  id: Id
  userCardId: Id
  serviceName: string
  servicePic: string
  price: Decimal
  serviceNum: number
  serviceType: number
  lastAmount: number
  /** How many persons may use it; 0: any number. 1 binds the card to whoever is named first. */
  useLimit: number
  haldenServiceSkuDTOS: CardService['haldenServiceSkus']
}
export interface PreparedCard {
  cardName: string
  userCardId: Id
  endTime: string
  /** How many persons may use it; 0: any number. */
  useLimit: number
  /** 0 any store, 1 the one that opened it, else those of its city. */
  shopLimit: number
  /** Its holder. */
  name: string
  phone: string
  countryCode: Id
  appointPersonList: { id: Id; realName: string; userCardId: Id; phone: string; countryCode: Id }[]
  /** Who of `appointPersonList` was served last. With null staff type a name: `userName`, with `personsId` 0. */
  latestPersonsId: Id | null
  submitWriteOffReturnSonDtos: PreparedLine[]
}

export interface WriteOffEntry {
  storeId: Id
  /** The customer. */
  userId: Id
  /** "0" by a card's code, "1" by a member's. */
  writerType: string
  /** What the services are worth. The card pays for them: nothing is due. */
  payMoney: number
  cardInfos: {
    personsId: Id
    userName: string
    userCardId: Id
    remark: string
    applyPhone: string
    countryCode: Id
    submitInfoList: (WriteOffLine & {
      serviceMoney: Decimal
      haldenServiceSkuDTOS: PreparedLine['haldenServiceSkuDTOS']
      extraServiceDTOS: object[]
    })[]
  }[]
}
export const CHECK = {
  passed: 0,
  notStaff: 1,
  cardEnded: 2,
  notOpenToday: 3,
  tooMany: 4,
  noPhone: 5,
  noName: 6,
} as const
export interface WriteOffCheck {
  status: number
  /** Not open today. */ serviceType?: number[]
  /** With the lines that ask for too much. */ data?: PreparedCard[]
}

/**
 * Refused with 二维码已过期, the staff are told to have the customer renew the code.
 *
 * By a member's code or a card's the store that asks may use that customer's cards for the next two hours.
 */
export const checkCode = endpoint<{ code: string }, ResolvedCode>('GET /user/checkCode/:code', { quiet: true })
export const cardWriteOffInfo = endpoint<{ userCardId: Id; storeId: Id }, ScannedCard | null>(
  'GET /mall/halden/card-order/getCardWriteOffInfo/:userCardId/:storeId',
)
export const VIPWriteOffInfo = endpoint<{ userId: Id; storeId: Id }, MemberCard[]>(
  'GET /mall/halden/card-order/getVIPWriteOffInfo/:userId/:storeId',
)
export const cardWriteOffSubmit = endpoint<PreSubmission, { data: PreparedCard[] }>(
  'POST /mall/halden/card-order/writeOffSubmit',
  { changes: false },
)
export const enterWriteOffCheck = endpoint<
  { submitWriteOffDto: PreSubmission; enterWriteOffDto: WriteOffEntry },
  WriteOffCheck
>('POST /mall/halden/card-order/enterWriteOffCheck', { changes: false })
/** Makes an appointment for each use, in `appointStatus` 80 and with `payMoney` 0, and answers their ids. */
export const enterWriteOff = endpoint<WriteOffEntry, Id[]>('POST /mall/halden/card-order/enterWriteOff', {
  quiet: true,
})
/** What was written off, as the customer's visits; `appointmentCode` starts a graphene cabin. */
export type WrittenOffVisit = Pick<
  StoreAppointment,
  'id' | 'personName' | 'appointStartTime' | 'serviceType' | 'servicePic' | 'serviceName' | 'serviceSkuJson'
> & { appointmentCode: string | null }
/** With `ids`, joined by ",", the store's staff ask for their customers' visits: those that they have just written off. */
export const getStoreAppointList = endpoint<
  KindAsked & { page: number; limit: number; ids: string },
  Page<WrittenOffVisit>
>('GET /mall/halden/store-appoint/page')

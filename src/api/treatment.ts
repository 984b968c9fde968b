// Experience cards, and the treatments that are booked with them and paid by bank transfer. The app no longer sells these cards.
import { endpoint, fileEndpoint, type Decimal, type Id, type Page } from '@/common/endpoint'
import type { CardBinding, Registrant } from './registrants'

interface Paging {
  page: number
  limit: number
}

export const CARD_STATUS = { inEffect: 0, usedUp: 1, expired: 2, refunded: 3, void: 4 } as const
export const CARD_TAB = { unpaid: 0, inEffect: 1, usedUp: 2, ended: 3 } as const

/** A card in the list of those that somebody owns or has opened; `id` is its order's. */
export interface CardEntry {
  id: Id
  cardNo?: string | null
  cardConfigId: Id
  name: string
  cardBackdrop: string
  amount: number
  lastAmount: number
  /** In years. */
  validityDate: number
  activeTime?: string | null
  endTime?: string | null
  totalMoney: string
  belongUserId: Id
  belongPhone: string
  buyerId: Id
  buyerPhone: string
  personCount: number
  userLimit: number
  /** 0: the owner has no registrant yet. */
  needAdd: number
  cardStatus: number | null
}
/** A registrant on a card, with how many appointments that card has for them. */
export type CardPerson = Registrant & { appointCount: number }
export interface OpenedCard {
  cardNo: string
  cardName: string
  cardBackdrop: string
  amount: number
  lastAmount: number
  cardStatus: number | null
  cardUserPhone: string
  buyerPhone: string
  activeTime?: string | null
  endTime?: string | null
  stemCellsReinfusionPersonsList: CardPerson[]
}
export interface CardDetail {
  stemCellsCardOrder: { id: Id; belongUserId: Id }
  userAppointStemcellsCardVO: OpenedCard
}
/** A project comes in several sizes, each at its own price. */
export interface Project {
  projectId: Id
  projectName: string
  specValue: string
  price: Decimal
  /** Of one use. */ discountPrice: Decimal
}
/** A card to book with. Persons are bound to its number; `userCardId` of its projects is what an appointment names. */
export interface BookingCard {
  id: Id
  cardNo: string
  cardName: string
  cardBackdrop: string
  amount: number
  lastAmount: number
  cardUserPhone: string
  strActiveTime: string
  strEndTime: string
  reinfusionPersonsCardList?: CardBinding[] | null
  cardProjectSpecVOList: (Project & { userCardId: Id })[]
}

export const classify = endpoint<void, { id: Id; name: string }[]>('GET /mall/stemCells/classify/list', { aside: true })
/** `isMyCard` 1: the user's own, 0: customers'. `createTimeSort` 1: the newest first. */
export const orderPage = endpoint<
  Paging & { status: number; isMyCard: Id; createTimeSort: number; classifyId: Id },
  Page<CardEntry>
>('GET /mall/stemCells/order/page')
/** All but owner and opener get the card's face alone, with masked phones. */
export const stemCellsDateils = endpoint<{ orderId: Id; cardNo?: string }, CardDetail>(
  'GET /mall/stemCells/order/orderAndCrad/:orderId',
)
export const stemCellsDel = endpoint<{ orderId: Id }, void>('DELETE /mall/stemCells/order/:orderId')
// No page calls these three.
export const stemCellsOrderSubmit = endpoint<Record<string, unknown>, unknown>('POST /mall/stemCells/order/submit', {
  quiet: true,
})
export const stemCellsOrderSubmitCheck = endpoint<Record<string, unknown>, unknown>(
  'POST /mall/stemCells/order/submit/check',
  { changes: false, quiet: true },
)
export const stemCellHome = endpoint<{ id: Id }, unknown>('GET /mall/user/stemcells-cards/home/:id')

export const BIND = { bind: 0, unbind: 1 } as const
export const dateilsBind = endpoint<{ cardNo: string; personIdList: Id[]; bindType: 0 | 1 }, void>(
  'PUT /mall/user/stemcells-cards/:cardNo/bind',
)
export const exeCardListApi = endpoint<Paging & { userId: Id }, Page<BookingCard>>(
  'GET /user/stemcells-cards/getUserStemcellsCardsPage',
)
export const exeCardDetailApi = endpoint<{ userCardId: Id }, BookingCard>(
  'GET /user/stemcells-cards/getUserStemcellsCards',
)

/** HTML. */
export const orderRuleDesApi = endpoint<void, string>('GET /mall/stem-cells/stem-cells-config/appointRuleDescription')
export interface Department {
  id: Id
  name: string
  province: string
  city: string
  area: string
  address: string
}
export const outpatientDepartmentList = endpoint<void, Department[]>('GET /mall/stem-cells/outpatient-department/list')
/** `isOpen` "0": it takes appointments. `address` is the whole one. */
export interface OtherClinic {
  id: Id
  name: string
  address: string
  isOpen: string
}
export const getClinicListByAppointmentId = endpoint<{ id: Id }, OtherClinic[]>(
  'GET /mall/stem-cells/outpatient-department/getListDeptAndTab/:id',
)
/** `status` 0: it takes appointments. */
export interface RosteringDay {
  startTime: string
  endTime: string
  status: number
  appointLimitTotal: number
  appointNum: number
}
export const getRosteringList = endpoint<{ departmentId: Id }, RosteringDay[]>(
  'GET /mall/stem-cells/appoint-rostering/getRosteringList',
)
/** `airportPickup` 0: offered. `costAndPlaceJson` holds a list of {`cost`, `place`}. */
export const appointAirportPickup = endpoint<void, { airportPickup: number; costAndPlaceJson: string }>(
  'GET /mall/stem-cells/stem-cells-config/appointAirportPickup',
)
/** Answers a text where the place or its charge has changed. */
export const checkAppointAirportPickup = endpoint<{ pickAirAddress: string; pickAirMoney: Id }, string | null>(
  'GET /mall/stem-cells/stem-cells-config/checkAppointAirportPickup',
)
export interface CollectionAccount {
  account: string
  accountNumber: string
  bank: string
  /** 预约: the page for the proof asks for that word, whatever stands here. */
  remarks: string
}
export const appointAccountNumber = endpoint<void, CollectionAccount>(
  'GET /mall/stem-cells/stem-cells-config/appointAccountNumber',
)

/** A proof leads to 20, from there to 80, or refused to 70; the clinic's yes to 30, and another day from there to 35. */
export const APPOINT = {
  toPay: 10,
  inReview: 20,
  toComplete: 30,
  timeInReview: 35,
  completed: 40,
  cancelled: 50,
  failed: 60,
  toPayAgain: 70,
  toConfirm: 80,
} as const
export const awaitsTransfer = (status: number) => status === APPOINT.toPay || status === APPOINT.toPayAgain

export type BookedProject = Project & { count: number }
export interface NewAppointment {
  userCardId: Id
  personsId: Id
  appointTime: string
  appointRemark: string
  departmentId: Id
  isPickAir: 0 | 1
  pickAirAddress: string
  pickAirMoney: Decimal | ''
  totalMoney: string
  appointProjectDTOList: BookedProject[]
}
export interface Appointment {
  id: Id
  appointStatus: number
  /** A list of `BookedProject`, as it was booked. */
  projectJson?: string | null
  /** The projects, and a pick-up. */
  totalMoney: string
  /** How many uses of the card it takes. */
  stitchesAmount: number
  /** Until when a proof of the transfer is due. */
  deadlineTime?: string | null
  /**
   * Of the treatment, and where it takes place: from the booking on, first as they were asked for. By the day the app finds a
   * booking whose answer got lost.
   */
  reAppointTime: string
  reDepartmentId: Id
  appointReOutpatientName: string
  appointUserName: string
  personsId: Id
  userCardId: Id
  cardInfo?: { cardName?: string }
  refuseReason: string
}

export const stemCellsAppointSubmit = endpoint<NewAppointment, void>(
  'POST /mall/stem-cells/stem-cells-appoint/submit',
  {
    quiet: true,
  },
)
/** With `cardNo` those of one card, also for whoever opened it. `status` 10 finds 70, too, and 20 finds 35. */
export const getMyAppointmentList = endpoint<
  Paging & { status?: Id; personsId?: Id; cardNo?: string },
  Page<Appointment>
>('GET /mall/stem-cells/stem-cells-appoint/page')
export const appointPage = getMyAppointmentList
export const getAppointmentDetail = endpoint<{ id: Id }, Appointment>('GET /mall/stem-cells/stem-cells-appoint/:id')
export const cancelAppointment = endpoint<{ id: Id }, void>('GET /mall/stem-cells/stem-cells-appoint/cancel/:id*', {
  changes: true,
})
export const confirmCompletion = endpoint<{ id: Id }, void>(
  'GET /mall/stem-cells/stem-cells-appoint/confirmCompletion/:id',
  { changes: true, quiet: true },
)
export const deleteAppointment = endpoint<{ id: Id }, void>('DELETE /mall/stem-cells/stem-cells-appoint/:id')
export const modifyAppointmentTime = endpoint<{ id: Id; departmentId: Id; appointTime: string }, void>(
  'PUT /mall/stem-cells/stem-cells-appoint/update',
  { quiet: true },
)
/** Refuses, with the reason, where the confirmed day can't be changed any more. */
export const validateClinicAppointment = endpoint<{ appointId: Id }, void>(
  'GET /mall/stem-cells/stem-cells-appoint/verifyReAppointTime',
  { quiet: true },
)
export const modifyInjectionTime = endpoint<{ id: Id; reAppointTime: string }, void>(
  'POST /mall/stem-cells/stem-cells-appoint/updateReAppointTime',
  { quiet: true },
)

export interface Transfer {
  moneyAccount: string
  moneyTime: string
  remark: string
}
export const uploadTransfer = fileEndpoint<void, string>('POST /mall/stemCells/stem-cells-appoint-progress/upload')
/** `type` 1 corrects the proof in review. Pictures are joined by ",". */
export const uploadPaidImgs = endpoint<Transfer & { appointId: Id; imgUrls: string; type: 0 | 1 }, void>(
  'POST /mall/stemCells/stem-cells-appoint-progress/uploadPayImgs',
  { quiet: true },
)
export const getBargainAppointmentDetail = endpoint<{ appointId: Id }, (Transfer & { img: string }) | null>(
  'GET /mall/stemCells/stem-cells-appoint-progress/getPayImgs',
)

export const PROGRESS = {
  submitted: 10,
  proof: 20,
  completed: 40,
  cancelled: 60,
  overdue: 70,
  confirmed: 80,
  failed: 90,
  proofRefused: 100,
  proofAccepted: 110,
  proofCorrected: 120,
  newTime: 140,
  proofAgain: 150,
} as const
export interface ProgressStep extends Partial<Transfer> {
  /** The state that this step has led to. */
  appointStatus: number
  progressStatus: number
  createTime: string
  appointTime?: string
  img?: string
}
/** The latest first. */
export const queryProgress = endpoint<{ appointId: Id }, ProgressStep[]>(
  'GET /mall/stemCells/stem-cells-appoint-progress/queryProgress',
)

// Physical examinations: packages, the places that offer them, the people examined, and their orders.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import { mobileCode } from './login'

export interface Region {
  province: string
  city: string
  area: string
  address: string
}
export interface PhysicalStore extends Region {
  id: Id
  name: string
}
interface Institution {
  institutionsLogo: string
  institutionsName: string
}

/** Prices are for one person; the "actual" ones are charged. */
export interface PhysicalPackage extends Institution {
  name: string
  picList: string[]
  price: string
  actualPrice: string
  provideVip: number
  vipPrice: string
  actualVipPrice: string
  /** How many examiners the user has. */
  physicalsUserCount: number
}
export type PackageInShort = { id: Id } & Pick<PhysicalPackage, 'name'> &
  Partial<Pick<PhysicalPackage, 'picList' | 'actualPrice'>>
/** As it was when it was ordered: `version` names the places that it had. */
export type BoughtPackage = PhysicalPackage & { version?: Id }

/** `idCardType` 0: a mainland identity card. */
export interface Identity {
  idCardType: number
  country: string
  realName: string
  idCard: string
  idCardPhoto: string
}
export interface ExaminerDetails extends Region {
  /** 0 female, 1 male. */
  sex: number | ''
  age: number | ''
  /** 0 未婚, 1 已婚, 2 丧偶, 3 离婚. */
  maritalStatus: number | ''
  /** In an answer with its dial code, unless that is 86. */
  phone: string
  telephone: string
  email: string
  emergencyContact: string
  emergencyContactPhone: string
  /** 0 本人, 1 家人, 2 朋友, 3 同事, 4 其它. */
  emergencyContactRelation: number | ''
}
export interface Examiner extends Identity, ExaminerDetails {
  id: Id
}
type Written = Identity & ExaminerDetails & { countryCode: string }
export interface Report {
  medicalReportUrl: string
}
/** An account that holds an examiner. */
export interface Binding {
  id: Id
  userAvatar: string
  userNickName: string
  userId: Id
  createTime: string
  physicalsUserId: Id
  /**
   * With a "*" for each digit that the user has to type: 3 digits stand before them and 4 behind, with a dial code 2 and 2
   * ("852-12****78").
   */
  physicalsUserPhone: string
}

/** `status` of the purchase, `orderStatus`. */
export const ORDER = { unpaid: 0, paid: 1, cancelled: 2 } as const
/** `status` of one person's share in it, `userOrderStatus`. */
export const EXAMINATION = {
  unpaid: 0,
  toBook: 1,
  booked: 2,
  examined: 3,
  reported: 4,
  cancelled: 5,
  refunded: 6,
} as const
/** `reportWay`: in orders joined by ",". */
export const REPORT_WAY = { paper: 1, email: 2, app: 3 } as const

export interface PhysicalOrderRow extends Institution {
  orderId: Id
  userOrderId: Id
  physicalsId: Id
  orderStatus: number
  userOrderStatus: number
  createTime: string
  closeTime: string
  displayPic: string
  packageName: string
  /** The package for one person, without the VIP lane. */
  userTotalMoney: string
  /** With the VIP lane, for this person; of an unpaid order for all: just that is paid. */
  totalMoney: string
  /** How many the whole order is for: by it the app notices that the same is ordered twice. */
  physicalsUserCount: number
  physicalsUserName: string
  /** A day, without an hour. */
  physicalsDate: string | null
}
interface Purchase {
  id: Id
  physicalsId: Id
  status: number
}
interface PurchasePrices {
  /** Of one person, charged and listed; the lane's come on top. */
  userTotalMoney: string
  userOriginalMoney: string
  userVipMoney: string
  vipOriginalMoney: string
}
interface Share {
  vip: number
  reportWay?: string
}
type Reachable = Pick<Examiner, 'realName' | 'phone' | 'email'>
/** Pictures are joined by ",". */
type OrderedPackage = Pick<PhysicalPackage, 'name' | keyof Institution> & { displayPic: string }

export interface UnpaidExamination {
  /** Some servers say it here, others with the share. */
  reportWay?: string
  stemCellsPhysicalsOrder: PurchasePrices & { closeTime: string; totalMoney: string }
  stemCellsPhysicalsOrderUser: Share
  stemCellsPhysicalsUser: Reachable & Region
  stemCellsPhysicalsStore: Omit<PhysicalStore, 'id'>
  stemCellsPhysicalsPackageDetailVO: OrderedPackage
}
export interface PhysicalOrderDetail {
  stemCellsPhysicalsOrder: Purchase &
    Partial<Pick<PurchasePrices, 'userTotalMoney' | 'userVipMoney'>> & {
      /** `PAY_TYPE` of `payment`. */
      payType: number | null
      createTime?: string
    }
  stemCellsPhysicalsOrderUser: Partial<Share> & {
    id: Id
    status: number
    /** HTML. */
    physicalsAttention: string
    physicalsDate?: string | null
  }
  stemCellsPhysicalsUser: Region & Pick<Examiner, 'idCardType' | 'country'> & Partial<Reachable>
  stemCellsPhysicalsStore: Region & { name?: string; phone?: string }
  stemCellsPhysicalsPackageDetailVO: Pick<OrderedPackage, 'displayPic'> & Partial<OrderedPackage>
  stemCellsPhysicalsUserUpdateHistoryList: Report[]
}
export interface PhysicalOrderBody {
  /** For all persons, with the VIP lane. */
  totalMoney: string
  /** The lane's part of it. */
  totalVipMoney: string
  physicalsId: Id
  stemCellsPhysicalsOrderUserSubmitDTOS: { physicalsUserId: Id; vip: number; reportWay: string; storesId: Id }[]
}
/** What an order knows of a person who can be chosen for it. */
export type Candidate = Region & Pick<Examiner, 'id'> & Reachable
/** Who is taken over may bring the place and the ways of the report that were chosen for them before. */
export interface SharedExaminer extends Candidate, Pick<Examiner, 'idCard'> {
  storesId?: Id
  medicalXxaminationName?: string
  medicalXxaminationNameAddress?: string
  sendingMethodList?: { reportWay: number; select: boolean }[]
}
export interface RefusedExaminer {
  stemCellsPhysicalsUser: Candidate
  tips: string[]
}

type Paging = { page: number; limit: number }
type StoreQuery = Paging & {
  packageId: Id
  /** A part of the place's name or address. */
  name: string
}

/** Servers have other names for the list of packages: `namedList()` finds it by what it holds. */
export const physicalsClassifyList = endpoint<{ userId: Id }, { physicalsPackageList?: PackageInShort[] }[]>(
  'GET /mall/stem-cells/physicals-classify/physicalsClassifyList',
)
export const physicalMealDetailApi = endpoint<{ id: Id }, PhysicalPackage>('GET /mall/stem-cells/physicals-package/:id')
/** HTML. */
export const physicalsPackageNote = endpoint<{ id: Id }, string>('GET /mall/stem-cells/physicals-package/:id/note', {
  aside: true,
})
export const physicalCanUseStoreApi = endpoint<StoreQuery, Page<PhysicalStore>>(
  'GET /mall/stem-cells/physicals-store/page',
)
export const physicalOrderKuaizhaoStoreApi = endpoint<StoreQuery & { version: Id }, Page<PhysicalStore>>(
  'GET /mall/stem-cells/physicals-store/snapshotPage',
)

export const stemCellsPhysicalsOrderSubmitCheck = endpoint<PhysicalOrderBody, RefusedExaminer[]>(
  'POST /mall/stem-cells/physicals-order/submitCheck',
  { changes: false, quiet: true },
)
export const stemCellsPhysicalsOrderSubmit = endpoint<PhysicalOrderBody, Id>(
  'POST /mall/stem-cells/physicals-order/submit',
  { quiet: true },
)
/** A row for each person, of an unpaid order a single one. */
export const getPhysicalOrderList = endpoint<
  Paging & {
    /** The person's, `EXAMINATION`, and not the purchase's; "" or "-1": all. */
    status: Id
    /** The customer for whom a store's staff ask. */
    userId?: Id
    proxyType?: string
    storeId?: Id
  },
  Page<PhysicalOrderRow>
>('GET /mall/stem-cells/physicals-order/page')
/** One entry for each examiner. Whether it is still to be paid, `physicalsOrderDetail` knows. */
export const unpaidPhysicalsOrderDetail = endpoint<{ id: Id }, UnpaidExamination[]>(
  'GET /mall/stem-cells/physicals-order/:id',
)
/** HTML. */
export const physicalsDetailPackageNote = endpoint<{ id: Id }, string>(
  'GET /mall/stem-cells/physicals-order/:id/note',
  { quiet: true },
)
export const cancelPhysicalOrder = endpoint<{ id: Id }, void>('DELETE /mall/stem-cells/physicals-order/cancel/:id', {
  removes: false,
})
/** By the id of one person's share. */
export const physicalsOrderDetail = endpoint<{ id: Id }, PhysicalOrderDetail>(
  'GET /mall/stem-cells/physicals-order-user/:id',
)
/** By the id of one person's share. */
export const deletePhysicalOrder = endpoint<{ id: Id }, void>('DELETE /mall/stem-cells/physicals-order-user/:id')
/** By the id of one person's share. */
export const physicalMealDetailSnapshotApi = endpoint<{ id: Id }, BoughtPackage>(
  'GET /mall/stem-cells/physicals-order-user/:id/physicals/snapshot',
)

export const stemCellsPhysicalsUserPage = endpoint<Paging, Page<Examiner>>('GET /mall/stem-cells/physicals-user/page')
export const physicalsUserDetail = endpoint<{ id: Id }, Examiner & { medicalReportList?: Report[] }>(
  'GET /mall/stem-cells/physicals-user/:id',
)
export const getPhysicalsUser = endpoint<{ id: Id }, Examiner>('GET /mall/stem-cells/physicals-user/detail/:id')
export const deletePhysicalsUser = endpoint<{ id: Id }, void>('DELETE /mall/stem-cells/physicals-user/:id')
/** Answers the other accounts that hold this person already. */
export const saveValidData = endpoint<Identity, Binding[]>('POST /mall/stem-cells/physicals-user/saveValidData', {
  changes: false,
})
export const saveAdd = endpoint<Written, Id>('POST /mall/stem-cells/physicals-user/save')
export const saveCompleteInfo = endpoint<Written & { id: Id }, void>(
  'PUT /mall/stem-cells/physicals-user/saveCompleteInfo',
)
/**
 * Shares an examiner with whoever knows the phone.
 *
 * That opens a medical record: five wrong phones a day for each login and person, and no more.
 */
export const physicalsUserSharePhysicalsUser = endpoint<
  { physicalsUserId: Id; phone: string; countryCode: string },
  SharedExaminer
>('POST /mall/stem-cells/physicals-user/sharePhysicalsUser')

/** The kind of code that proves an examiner's phone. */
export const EXAMINER_CODE = 'physicals_user_authentication'
export const replaceMobileCode = (mobile: string, countryCode: string) =>
  mobileCode({ mobile, countryCode, type: EXAMINER_CODE })
export const replaceMobile = endpoint<{ phone: string; countryCode: string; code: string }, void>(
  'POST /mall/stem-cells/physicals-user/saveValidPhone',
)
export const replaceEmailCode = endpoint<{ email: string }, void>('POST /mall/stem-cells/physicals-user/sendEmailCode')
export const replaceEmail = endpoint<{ email: string; code: string }, void>(
  'POST /mall/stem-cells/physicals-user/saveValidEmail',
)

// Applying to the company: as a brand, as a supplier, for a job. The two configurations stand in `brand`.
import { endpoint, type Id, type Page } from '@/common/endpoint'

export interface CooperationType {
  id: Id
  name: string
  /** 0 brand entry, 1 supplier. */
  type: number
  /** 0: shown. */
  appShow: number
  /** HTML. */
  cooperateNotice: string
}
export interface Job {
  id: Id
  name: string
  salary: string
  officeHours: string
  workType: string
  workPlace: string
  /** 0: shown. */
  appShow: number
}

interface Contact {
  userName: string
  phone: string
}
interface Place {
  province: string
  city: string
  area: string
  address: string
}
interface BrandEntry extends Contact {
  brandName: string
  emailAddress: string
  link: string
  brandIntroduce: string
}
interface Supply extends Contact, Place {
  productName: string
  /** 0 each: yes. */
  organic: number
  organicCertification: number
  productOrigin: string
  productIntroduction: string
}
interface JobRequest extends Contact, Place {
  /** Always with its country code, "86-" too. */
  phone: string
  jobRecruitId: Id
  jobTitle: string
  /** Province, city and area, joined by "-". */
  location: string
  selfIntroduction: string
  photoUrl: string
  resumeUrl: string
  resumeName: string
}
interface Head {
  id: Id
  /** 0 pending, 1 handled: then `dealStatus` is 1 followed up, 2 rejected. */
  status: number
  dealStatus: number | null
  refuseExplain: string
  createTime: string
}
/** What the forms of all kinds know. */
export type Written = Partial<BrandEntry & Supply & JobRequest>
/** Of any kind. */
export type Application = Head & Written

/** The `type` of a write. */
export const SAVE = 0
export const SUBMIT = 1
export type Write<Form> = Partial<Form> & {
  /** 0 saves it, 1 submits it. */
  type: typeof SAVE | typeof SUBMIT
  /** The saved application that this one replaces. */
  id?: Id
}
type Row<Form, About extends keyof Form> = Head & Contact & Pick<Form, About>
type Paging = { page: number; limit: number }
type One = { id: Id }

export const getCooperationType = endpoint<void, Page<CooperationType>>('GET /mall/cooperation/cooperation-type/page')
export const getRecruitType = endpoint<Paging, Page<Job>>('GET /mall/user/job-recruit/page')
export const getPositionView = endpoint<One, Job>('GET /mall/user/job-recruit/:id')

/** Above 0: the user has applied within the last 24 hours. */
export const searchBrandFormIn24Hours = endpoint<void, number>('GET /mall/cooperation/brand-cooperation/isSubmit')
/** Above 0: the user has applied within the last 24 hours. */
export const searchProviderFormIn24Hours = endpoint<void, number>('GET /mall/cooperation/supplier-cooperation/isSubmit')
/** Above 0: the user has applied for this job within the last 24 hours. */
export const searchRecruitFormIn24Hours = endpoint<One, number>('GET /mall/user/job-recruit-record/isSubmit/:id')

/** The id of what the user has saved and not sent. */
export const searchBrandForm = endpoint<void, Id | null>('GET /mall/cooperation/brand-cooperation/isSave')
/** The id of what the user has saved and not sent. */
export const searchProviderForm = endpoint<void, Id | null>('GET /mall/cooperation/supplier-cooperation/isSave')
/** The id of what the user has saved and not sent. */
export const searchRecruitForm = endpoint<void, Id | null>('GET /mall/user/job-recruit-record/isSave')

export const createBrandForm = endpoint<Write<BrandEntry>, void>('POST /mall/cooperation/brand-cooperation')
export const createProviderForm = endpoint<Write<Supply>, void>('POST /mall/cooperation/supplier-cooperation')
export const createRecruitForm = endpoint<Write<JobRequest>, void>('POST /mall/user/job-recruit-record')

/** Without what is only saved. */
export const getBrandFormList = endpoint<Paging, Page<Row<BrandEntry, 'brandName'>>>(
  'GET /mall/cooperation/brand-cooperation/page',
)
/** Without what is only saved. */
export const getProviderFormList = endpoint<Paging, Page<Row<Supply, 'productName'>>>(
  'GET /mall/cooperation/supplier-cooperation/page',
)
/** Without what is only saved. */
export const getRecruitFormList = endpoint<Paging, Page<Row<JobRequest, 'jobTitle'>>>(
  'GET /user/job-recruit-record/page',
)

export const getBrandFormView = endpoint<One, Head & BrandEntry>('GET /mall/cooperation/brand-cooperation/:id')
export const getProviderFormView = endpoint<One, Head & Supply>('GET /mall/cooperation/supplier-cooperation/:id')
export const getRecruitFormView = endpoint<One, Head & JobRequest>('GET /mall/user/job-recruit-record/:id')

export const deleteBrandFormView = endpoint<One, void>('DELETE /mall/cooperation/brand-cooperation/:id')
export const deleteProviderFormView = endpoint<One, void>('DELETE /mall/cooperation/supplier-cooperation/:id')
export const deleteRecruitFormView = endpoint<One, void>('DELETE /mall/user/job-recruit-record/:id')

// The people whom an account registers for services, cards and the experts' advice.
import { endpoint, fileEndpoint, type Id, type Page } from '@/common/endpoint'

export const REGISTRANT = { incomplete: 0, waiting: 1, toBeExamined: 2, advised: 3 } as const

export interface CardBinding {
  /** The experience card's number. */ userCardId: Id
  personsId: Id
}
export interface Registrant {
  id: Id
  realName: string
  phone: string
  area: string
  idCard: string
  status: number
}
/** Without a binding it can't be treated with any experience card. */
export type BookablePerson = Registrant & { reinfusionPersonsCardList?: CardBinding[] | null }

export type Habit =
  | 'psychologicalPressure'
  | 'sleepQuality'
  | 'eatingHabits'
  | 'drinkingHabits'
  | 'smokingHistory'
  | 'exerciseHabit'
  | 'exerciseTime'
export type ProfileText =
  | 'physicalHealthThreeMonths'
  | 'ownMedicalHistory'
  | 'familyMedicalHistory'
  | 'stemCellHistoryFactory'
  | 'stemCellHistoryDesc'
  | 'ownAllergyDesc'
  | 'drugAllergyDesc'
/** "1" yes, "0" no. */
export type ProfileSwitch = 'ownAllergy' | 'drugAllergy' | 'isStemCellHistory'
export type ProfileCode =
  | Habit
  | ProfileSwitch
  | 'sex'
  | 'age'
  | 'occupation'
  | 'ownConstitution'
  | 'stemCellHistoryType'
/** The health profile as it is sent. Pictures are joined by ","; `contactJson` holds a list of {`name`, `phone`, `relation`}. */
export type Profile = Record<ProfileCode | ProfileText | 'email' | 'ownMedicalHistoryImgs' | 'contactJson', string> & {
  questionsIds: Id[]
}
/** As it comes back: anything may be missing, and a code may be a number. */
export type KeptProfile = { [K in keyof Profile]?: (K extends ProfileCode ? string | number : Profile[K]) | null }
export type RegistrantRecord = Registrant & KeptProfile

export interface Identity {
  realName: string
  idCard: string
  /** Binds the person to that card: a service card with `userCardType` 1, else an experience card. */
  userCardId?: Id
  userCardType?: Id
  /** The customer whose person it is. */
  proxyUserId?: Id
}
export type NewRegistrant = Identity & { phone: string; countryCode: string }
/** A registrant whom other accounts have already. Of the phone only two digits at each end are told. */
export interface BindingUserInfo {
  personsId: Id
  personsPhone: string
  countryCode: string
  bindUsers: { id: Id; avatar: string; nickName: string; bindTime: string }[]
}
/** Answers nothing for somebody new. */
export const addBackLoseTalentCheckApi = endpoint<Identity, BindingUserInfo | null>(
  'POST /mall/stem-cells/reinfusion-persons/saveValidData',
  { changes: false, quiet: true },
)
/** Answers the new registrant's id. */
export const addBackLoseTalentApi = endpoint<NewRegistrant, Id>('POST /mall/stem-cells/reinfusion-persons/save', {
  quiet: true,
})
/**
 * Shares a registrant with whoever knows the phone; answers its id.
 *
 * That opens a medical record: five wrong phones a day for each login and person, and no more.
 */
export const backLoseTalentCheckPhoneApi = endpoint<Omit<NewRegistrant, 'userCardType'>, Id>(
  'POST /mall/stem-cells/reinfusion-persons/saveValidPhone',
  { changes: true, quiet: true },
)

interface Paging {
  page: number
  limit: number
}
export const backLoseTalentListApi = endpoint<
  Paging & { userId: Id },
  /** With the number of the appointments in stores. */
  Page<Registrant & { haldenAppointNum: number }>
>('GET /mall/stem-cells/reinfusion-persons/page')
export const orderUserListApi = endpoint<Paging, Page<BookablePerson>>(
  'GET /mall/stem-cells/reinfusion-persons/getAppointPersonPage',
)
export const getAppointPersonPage = orderUserListApi
export const orderUserDetailApi = endpoint<{ personId: Id }, BookablePerson>(
  'GET /mall/stem-cells/reinfusion-persons/getAppointPerson',
)
export const reinFusionPersons = endpoint<{ id: Id }, RegistrantRecord>('GET /mall/stem-cells/reinfusion-persons/:id')
export const deleteReinFusionPersons = endpoint<{ id: Id }, void>('DELETE /mall/stem-cells/reinfusion-persons/:id')

export interface Intent {
  content: string
  child: { id: Id; content: string }[]
}
export const intentList = endpoint<void, Intent[]>('GET /mall/stemCells/stem-cells-submit-intent-config/list')
export const saveCompleteInfo = endpoint<Profile & { personsId: Id; phone: string }, void>(
  'POST /mall/stem-cells/reinfusion-persons/saveCompleteInfo',
)
export const reinfusionPersonsDraft = endpoint<{ id: Id }, { draft?: KeptProfile | null } | null>(
  'GET /mall/stem-cells/reinfusion-persons-draft/:id',
)
export const reinfusionPersonsDraftSave = endpoint<Profile & { personsId: Id }, void>(
  'POST /mall/stem-cells/reinfusion-persons-draft/save',
)
export const delReinfusionPersonsDraft = endpoint<{ id: Id }, void>(
  'DELETE /mall/stem-cells/reinfusion-persons-draft/:id',
)

export const uploadCaseNotes = fileEndpoint<{ type: 0 }, string>('POST /mall/stem-cells/reinfusion-persons/upload')
export const uploadMedicalReport = fileEndpoint<void, string>('POST /mall/stem-cells/physicals-user/upload')
export const medicalReportSave = endpoint<{ personsId: Id; type: 0; stemCellsMedicalReports: { url: string }[] }, void>(
  'POST /mall/stem-cells/medical-report/save',
)

export const EVENT = { added: 0, completed: 1, examinationAdvice: 2, reported: 3, bookingAdvice: 4 } as const
export interface HistoryEvent {
  id: Id
  personsId: Id
  status: number
  createTime: string
  avatar?: string
  nickName?: string
  expertName?: string
  opinion?: string
  opinionId?: Id
  stemCellsMedicalReports: { url: string }[]
}
export const updateHistoryList = endpoint<Paging & { personsId: Id }, Page<HistoryEvent>>(
  'GET /mall/stem-cells/update-history/page',
)
/** The registrant as of the event that completed the profile. */
export type Snapshot = RegistrantRecord & { idCardImgs?: string | null }
export const historyInfo = endpoint<{ id: Id }, Snapshot>(
  'GET /mall/stem-cells/reinfusion-persons-history/historyInfo/:id',
)

export interface Opinion {
  id: Id
  personsId: Id
  expertName: string
  createTime: string
  opinion: string
}
export const expertOpinion = endpoint<Paging & { personsId: Id; id?: Id }, Page<Opinion>>(
  'GET /mall/stem-cells/expert-opinion/page',
)

/** `isDescription` 1: the region has a page of its own. */
export interface Region {
  id: Id
  regionIntroduce: string
  isDescription: number
}
export const stemCellsPhysicalsRegionConfig = endpoint<void, Page<Region>>(
  'GET /mall/stem-cells/physicals-region-config/page',
)
export const stemCellsPhysicalsRegionConfigId = endpoint<{ id: Id }, { title: string; regionDescription: string }>(
  'GET /mall/stem-cells/physicals-region-config/:id',
)
export const getRegisterIntroduceConfig = endpoint<
  void,
  Partial<Record<`velmora.stem-cells.config.register.${'title' | 'description' | 'image'}`, string>>
>('GET /mall/stem-cells/stem-cells-config/getRegisterIntroduceConfig')

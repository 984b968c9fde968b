// The people whom an account registers for services, cards and the experts' advice.
import { endpoint, fileEndpoint, type Id, type Page } from '@/common/endpoint'

/**
 * `status` of a registrant: `waiting` as soon as the experts have something to read, after `saveCompleteInfo`, also of an `advised` one,
 * and after `medicalReportSave`.
 */
export const REGISTRANT = { incomplete: 0, waiting: 1, toBeExamined: 2, advised: 3 } as const

export interface CardBinding {
  /** The experience card's number. */ userCardId: Id
  personsId: Id
}
export interface Registrant {
  id: Id
  realName: string
  /** With its dial code, "852-61230000", unless that is 86. */
  phone: string
  /** Stands before the identity number: 中国大陆. */
  area: string
  /** Masked: the app shows it as it comes. */
  idCard: string
  /** `REGISTRANT` */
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
/** The health profile as it is sent. */
export interface Profile extends Record<ProfileCode | ProfileText | 'email', string> {
  /** 0 女, 1 男. */
  sex: string
  /**
   * 0 其它, 1 高级管理者, 2 管理人员, 3 营销人员, 4 传媒业者, 5 教育业者, 6 科研人员, 7 IT业者, 8 文艺业者, 9 司机, 10 零售/服务业者, 11 体力工作者,
   * 12 离退休人员, 13 自由职业.
   */
  occupation: string
  /** 0 平和质, 1 气虚质, 2 阳虚质, 3 阴虚质, 4 痰湿质, 5 湿热质, 6 血瘀质, 7 气郁质, 8 特禀质, 9 体质不清楚. */
  ownConstitution: string
  /** 0 大, 1 一般, 2 小. */
  psychologicalPressure: string
  /** 0 很差, 1 差, 2 一般, 3 良好. */
  sleepQuality: string
  /** 0 素食者, 1 肉食者, 2 其他. */
  eatingHabits: string
  /** 0 不饮, 1 适量, 2 过度. */
  drinkingHabits: string
  /** 0 不吸, 1 偶尔吸, 2 经常吸, 3 已戒烟, 4 被动吸. */
  smokingHistory: string
  /** A week: 0 ≤2次, 1 3~4次, 2 ≥5次, 3 从没锻炼过. */
  exerciseHabit: string
  /** 0 ≤20分钟, 1 21-40分钟, 2 41-60分钟, 3 ＞60分钟. */
  exerciseTime: string
  /** 0 健康定制, 1 免疫力健康定制. */
  stemCellHistoryType: string
  /** Joined by ",". */
  ownMedicalHistoryImgs: string
  /** JSON text [{`name`, `phone`, `relation`}]; `relation` 0 家人, 1 朋友, 2 同事, 3 其它. */
  contactJson: string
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
/** A registrant whom other accounts have already. */
export interface BindingUserInfo {
  personsId: Id
  /** Without the dial code, which is `countryCode`: two digits at each end, and "*" for each between them, "13*******78": the user types just as many. */
  personsPhone: string
  countryCode: string
  bindUsers: { id: Id; avatar: string; nickName: string; bindTime: string }[]
}
/**
 * Answers nothing for somebody new.
 *
 * Refuse whom the user, or the customer `proxyUserId`, has already, and a name that doesn't fit the identity number: else that alone tells who has this person, and
 * digits of the phone.
 */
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
/** A new `phone` has been proved just before, by `booking_haldenSaveValidPhone`. */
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

/** `status` of an event in somebody's history. */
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
/** With `id` that opinion alone. */
export const expertOpinion = endpoint<Paging & { personsId: Id; id?: Id }, Page<Opinion>>(
  'GET /mall/stem-cells/expert-opinion/page',
)

/** `isDescription` 1: the region has a page of its own. */
export interface Region {
  id: Id
  /** HTML. */
  regionIntroduce: string
  isDescription: number
}
export const stemCellsPhysicalsRegionConfig = endpoint<void, Page<Region>>(
  'GET /mall/stem-cells/physicals-region-config/page',
)
export const stemCellsPhysicalsRegionConfigId = endpoint<
  { id: Id },
  {
    title: string
    /** HTML. */
    regionDescription: string
  }
>('GET /mall/stem-cells/physicals-region-config/:id')
export const getRegisterIntroduceConfig = endpoint<
  void,
  Partial<Record<`velmora.stem-cells.config.register.${'title' | 'description' | 'image'}`, string>>
>('GET /mall/stem-cells/stem-cells-config/getRegisterIntroduceConfig')

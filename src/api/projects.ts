// Testing projects: members raise the fee together, and follow the test to its report.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Comment, ReplyFields } from './comments'
import type { Counted, Paging, Post } from './posts'
import type { NewestDynamic, TestPackage } from './proposals'

/** `status` of a project. */
export const RAISING = 0
export const TESTING = 1
export const TESTED = 2

export interface Raised {
  charge: string
  userSupport: string
  /** 1: the raising has ended, also with `status` 0. */
  endCash: number
}
export interface ProjectRow extends Omit<Raised, 'endCash'>, NewestDynamic {
  id: Id
  name: string
  status: number
  /** Joined by ",". */
  mainPicture: string
  mainImageCover: string
  /** Of the proposer. */
  avatar: string
  nickName: string
  sampleName: string
  detectServiceName: string
}
/** In the list of all projects; not every server says there who proposed it, and what is tested. */
export type ListedProject = Partial<ProjectRow> &
  Pick<ProjectRow, 'id' | 'name' | 'status' | 'mainPicture' | 'charge' | 'userSupport'>
export type SupportedProject = ProjectRow & { donateTime: string; amount: string }
export interface Support {
  nickName: string
  avatar: string
  gradeIcon: string
  amount: string
  createTime?: string
}
/** Its number stands in the address that leads to it. */
export interface Project extends Raised, Pick<ProjectRow, 'name' | 'status' | 'mainPicture' | 'mainImageCover'> {
  proposalId: Id
  shareDescribe: string
  /** The amounts that are offered, and the proposal's pictures; joined by ",". */
  raiseGear: string
  upload: string
  raiseEndTime: string
  /** HTML: what it's about. */
  zqComment: string
  reportDynamicIds: Id[] | null
  donateRecordList: Support[]
  detectServiceEntity: TestPackage | null
}
export interface Footprint {
  /** 0 goods bought, 1 a deposit, 2 a deposit that went into a project, 3 a donation. */
  type: number
  amount: string
  createTime: string
  orderId?: Id
  proposalId?: Id
  proposalTitle?: string
  projectId?: Id
  projectTitle?: string
}

/** The fourth `type` of a post. */
export const REPORT = 4
interface Judged {
  /** 0 safe, 1 to be watched, 2 not safe. */
  safeDegree: number
}
export interface Report extends Judged {
  reportTitle: string
  allReportComment: string
  /** 0 safe, 1 to be watched, 2 not safe: the whole report, not `oneResult` alone. */
  oneSafeDegree: number
  oneResultItem: string
  oneResult: string
  /** 1: shown is `oneResult`, else `oneResultIcon`. */
  oneResultDisplayType: number
  oneResultIcon: string
  twoResultItem: string
  twoResult: string
  /** 1: shown is `twoResult`, else `twoResultIcon`. */
  twoResultDisplayType: number
  twoResultIcon: string
  serviceItemInfoVO: (Judged & { serviceItemProjectName: string; result: string })[]
  /** JSON text of [{`video`}]. */
  reportVideoInfos: string
  /** Joined by ",". */
  resultComplementImg: string
}
interface ProjectPost
  extends
    Pick<
      Post,
      | 'id'
      | 'type'
      | 'circleId'
      | 'topicId'
      | 'topicName'
      | 'title'
      | 'content'
      | 'userAvatar'
      | 'userNickName'
      | 'hasLike'
      | 'likeNum'
      | 'dynamicResourcesList'
    >,
    Partial<Omit<Report, 'safeDegree' | 'serviceItemInfoVO' | 'reportVideoInfos' | 'resultComplementImg'>> {
  createTime: string
  dynamicCoverUrl: string
  projectTitle: string
  projectCoverUrl: string
  /** Of a report: its cover, and what was tested. */
  mainImageCover?: string
  sampleName?: string
}
/** A project's post in its list. */
export interface DynamicRow extends ProjectPost {
  commentCount: number
}
/** A project's post on its own page. */
export interface Dynamic
  extends
    ProjectPost,
    Partial<Report>,
    Pick<Post, 'commentNum' | 'goodsInfo' | 'dynamicLinkList' | 'dynamicAnnexResourcesList'>,
    Partial<Collected> {
  projectId: Id
}
type Collected = Pick<Post, 'hasAttention' | 'attentionNum'>

type OfProject = Paging & { projectId: Id }
export const zqProjectv3List = endpoint<Paging, Page<ListedProject>>('GET /zq/project/v3/list')
export const zqProjectv3Info = endpoint<{ id: Id }, Project>('GET /zq/project/v3/info/:id')
export const zqProjectdonateRecord = endpoint<OfProject, Page<Support>>('GET /zq/project/v3/donate-record')
/** What the reader hasn't been told yet: the app asks whenever he opens the project. */
export const zqProjectzqDynamicPopup = endpoint<{ id: Id }, { id: Id } | null>('GET /zq/project/zq_dynamic_popup/:id', {
  aside: true,
})
/** The report, while the reader hasn't been told of it. */
export const zqProjectzqReportPopup = endpoint<{ id: Id }, (Judged & { dynamicId: Id | null }) | null>(
  'GET /zq/project/zq_report_popup/:id',
  { aside: true },
)
/** What each person has given this week, the most first. */
export const leaderBoard = endpoint<Paging, Page<Support>>('GET /zq/project/leader_board/:page/:limit')

export const beforePaymentCheck = endpoint<{ id: Id }, Raised>('GET /zq/project/before-payment-check/:id')
/** Answers the order's number. */
export const saveProjectDonateOrder = endpoint<{ payMoney: string; proposalId: Id; projectId: Id }, Id | null>(
  'GET /zq/project/saveProjectDonateOrder',
  { changes: true, quiet: true },
)

export const myquillo = endpoint<
  void,
  {
    avatar: string
    nickName: string
    gradeName: string
    donateProjectCount: number
    /** The sum of `projects_donateRecord`. */
    donateTotalAmount: string
  }
>('GET /zq/donate-record/v3/mine')
export const mine_donate_project = endpoint<Paging, Page<SupportedProject>>(
  'GET /zq/donate-record/v3/mine_donate_project',
)
export const donateRecord = endpoint<Paging, Page<Footprint>>('GET /zq/donate-record/v2/list')

/** The latest first. */
export const zqQuillodynamicPage = endpoint<OfProject, Page<DynamicRow>>('GET /zq/quillo-dynamic-ext/projectPage')
export const circleDynamicAll = endpoint<{ id: Id }, Dynamic & Collected>('GET /circle/dynamic/v3/all/:id')
/** A comment on a project's post. */
export const circleDeleteProjectComment = endpoint<{ id: Id }, boolean>('PUT /circle/comment/zq-withdraw/:id', {
  removes: true,
})

export const zqCommentProject = endpoint<Paging & { id: Id }, Page<Comment>>('GET /zq/comment/project/:id')
export const reply = endpoint<{ id: Id }, Comment[]>('GET /zq/comment/reply/:id')
export const comment = endpoint<{ projectId: Id; content: string; projectComment: true } & ReplyFields, void>(
  'POST /zq/comment/v2',
)
export const like = endpoint<{ commentId: Id; origin: 1 }, Counted>('POST /zq/like/v2')
export const cancleLike = endpoint<{ id: Id }, Counted>('PUT /zq/like/comment/:id')
/** A comment on the project itself. */
export const deleteProjectComment = endpoint<{ id: Id }, boolean>('PUT /zq/comment/withdraw/:id', { removes: true })

export const messageZqPage = endpoint<Paging, Page<{ title: string; content: string; createTime: string }>>(
  'GET /user/app-push-message/zq/page',
)
export const userConfirmZq = endpoint<void, void>('PUT /user/app-push-message/confirmZq', { aside: true })

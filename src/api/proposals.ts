// What members want tested: the packages on offer, and the proposals from draft to project.
import { endpoint, fileEndpoint, type Id, type Page } from '@/common/endpoint'
import type { Paging } from './posts'

export interface TestItem {
  projectName: string
  projectDes?: string
  projectAql?: string
}
export interface TestPackage {
  id: Id
  name: string
  charge: string
  /** Joined by ",". */
  mainPicture: string
  mainImageCover: string
  mainImageVideo: string
  specialInstructions: string
  detail: string
  /** `OFF_SHELF`, or on offer. */
  status: number
  itemList: TestItem[]
}
/** As the list shows it. */
export type ListedPackage = Pick<
  TestPackage,
  'id' | 'name' | 'charge' | 'mainPicture' | 'mainImageCover' | 'specialInstructions'
>
/** As a proposal chooses it. */
export type OfferedPackage = Pick<TestPackage, 'id' | 'name' | 'charge'> & { serviceItems: TestItem[] }
/** `status` of a package; any other is on offer. */
export const OFF_SHELF = 1

/** `status` of a proposal. Once it's `rejected`, its deposit has been paid back. */
export const PROPOSAL = { draft: 0, unpaid: 1, voting: 2, inReview: 3, accepted: 4, rejected: 5, project: 6 } as const

export interface Sample {
  sampleName: string
  /** Empty for a brand that the user typed. */
  sampleBrandsId: Id
  sampleBrandsName: string
  sampleScNumber: string
  sampleProduceTime: string
}
export interface ProposalDraft extends Sample {
  detectServiceId: Id
  contactName: string
  contactPhone: string
  proposalReason: string
  /** Joined by ",". */
  upload: string
  status: number
  imageVideo: string
}
export interface NewestDynamic {
  /** Like `content` and `topicName`: of the latest that the project has published. */
  title?: string
  content?: string
  topicName?: string
}
/** One's own proposal, as its form is filled again. */
export interface SavedProposal extends ProposalDraft {
  proposalTitle: string
  imageCover: string
  detectService: Pick<TestPackage, 'id' | 'mainPicture'>
}
/** One's own, in the list and by itself. `id` is also the number of its deposit's order. */
export interface Proposal
  extends Omit<SavedProposal, 'detectService' | 'sampleBrandsName' | 'sampleProduceTime'>, NewestDynamic {
  id: Id
  submitTime: string
  detectService: TestPackage
  detectServiceName: string
  charge: string
  frontMoney: string
  /** Why it was rejected. */
  summary: string
  projectId: Id | null
  raiseStartTime: string | null
}
/** One on the same sample. */
export type SimilarProposal = Pick<
  Proposal,
  'id' | 'proposalTitle' | 'sampleName' | 'sampleScNumber' | 'detectServiceName' | 'proposalReason' | 'status'
> & { avatar: string; nickName: string; supportCount: number; sampleBrandsName: string; voteEndTime: string }
/**
 * To whoever votes on it, some servers say more; the proposer alone reads `contactName` and `contactPhone`. `opinion`, the
 * user's vote: 1 for, 0 against.
 */
export type ProposalToVote = SavedProposal &
  Partial<Omit<Proposal, 'detectService'> & SimilarProposal & { opinion: number | null }>

export interface ProjectConfig {
  /** HTML. */
  zqPlanText: string
  /** A picture. */
  proposalNotice: string
  icon: string
}
export const getzqconfig = endpoint<void, Partial<ProjectConfig>>('GET /zq/config/info', { quiet: true })
/** True while the user has to read the notice before proposing. */
export const shownoticepopups = endpoint<void, boolean>('GET /zq/config/proposal_notice_popups')
export const hidenoticepopups = endpoint<void, void>('POST /zq/config/hide_proposal_notice_popups', { aside: true })

export const InitiateDetection = endpoint<void, OfferedPackage[]>('GET /zq/detect-service/v2/page')
export const packageList = endpoint<Paging, Page<ListedPackage>>('GET /zq/detect-service/v3/page')
export const infodetails = endpoint<{ id: Id }, TestPackage>('GET /zq/detect-service/v3/info/:id')
/** The `status` of a package: with `OFF_SHELF` the deposit for it can't be paid. @own */
export const detectService = endpoint<{ id: Id }, number>('GET /zq/detect-service/info/:id/status')

/** Answers the proposal's id. */
export const submitproposal = endpoint<ProposalDraft, Id>('PUT /zq/proposal/submit')
/** Answers the proposal's id. */
export const updateproposal = endpoint<ProposalDraft & { id: Id }, Id>('PUT /zq/proposal/update')
export const uploadProposalMedia = fileEndpoint<void, string>('POST /zq/proposal/uploadImage')
export const getproposaldetail = endpoint<{ id: Id }, ProposalToVote | null>('GET /zq/proposal/info/:id')
/**
 * All that are paid and not rejected, the asker's own too.
 *
 * A proposal's page, which guests open, learns here who has proposed it, `supportCount` and `voteEndTime`.
 */
export const getSimilarproposal = endpoint<
  { sampleScNumber: string; detectServiceId: Id },
  { similarProposalList: SimilarProposal[] }
>('GET /zq/proposal/similar_proposal')
export const paymentSendmessage = endpoint<{ orderId: Id }, void>('POST /zq/proposal/payment/send_message/:orderId', {
  aside: true,
})
export const getBrand = endpoint<{ search: string }, { id: Id; name: string }[]>('GET /zq/proposal/getBrand')
export const mine_proposal_list = endpoint<Paging, Page<Proposal>>('GET /zq/proposal/v3/mine_proposal_list')
export const itemdetails = endpoint<{ id: Id }, Proposal>('GET /zq/proposal/mine_proposal/:id')
export const mine_del = endpoint<{ id: Id }, void>('POST /zq/proposal/del/:id', { removes: true })
export const vote = endpoint<{ proposalId: Id; opinion: number }, void>('PUT /zq/proposal/vote/:proposalId/:opinion')

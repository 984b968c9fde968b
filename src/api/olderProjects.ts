// The community's earlier calls, which its server still takes. No page makes them.
// Whoever does gives the answer its type.
import { endpoint, type Id } from '@/common/endpoint'

/**
 * The field has to bear the name of the placeholder in the path: with `id` 12,
 * `/zq/project/info/:id` becomes `/zq/project/info/12`.
 */
type One = { id: Id }
/**
 * Takes any field names, so the compiler reports neither a misspelled filter nor a missing one; an
 * empty object passes, too.
 */
type Query = Record<string, Id>

export const showindexPopUps = endpoint<void, unknown>('GET /zq/config/indexPopUps')
export const getcarousel = endpoint<void, unknown>('GET /zq/proposal/carousel')
export const getquillofunds = endpoint<void, unknown>('GET /zq/proposal/quillo_funds')
export const getindexhotmotion = endpoint<void, unknown>('GET /zq/proposal/hot')
export const getindexservice = endpoint<void, unknown>('GET /zq/detect-service/recommend')
/**
 * `void` leaves no room for a page number or a limit, unlike the `Query` of `zqdynamicList`.
 */
export const getdetectservice = endpoint<void, unknown>('GET /zq/detect-service/page')
export const detectService = endpoint<One, unknown>('GET /zq/detect-service/info/:id')
export const getquilloTopic = endpoint<void, unknown>('GET /circle/topic/quilloTopic')
export const zqdynamicList = endpoint<Query, unknown>('GET /zq/quillo-dynamic-ext/page')
/**
 * The placeholder is `dynamicId` here, so `One` wouldn't fill it.
 */
export const getprodetail = endpoint<{ dynamicId: Id }, unknown>('GET /circle/dynamic/all/:dynamicId*')
export const zqMessage = endpoint<void, unknown>('GET /user/app-push-message/zqMessage')

export const getproposalList = endpoint<Query, unknown>('GET /zq/proposal/list')
export const getproposalv2List = endpoint<Query, unknown>('GET /zq/proposal/v2/list')
export const mine_proposal_list = endpoint<Query, unknown>('GET /zq/proposal/mine_proposal_list')
export const next = endpoint<One, unknown>('GET /zq/proposal/next_proposal/:id')
export const userInterests = endpoint<One, unknown>('GET /zq/proposal/user_interests/:id')
/**
 * `Query` alone would let a call without `proposalId` compile; the intersection makes that field
 * required and leaves the others free.
 */
export const commentList = endpoint<Query & { proposalId: Id }, unknown>('GET /zq/comment/proposal/:proposalId*')
export const vote_proposal_list = endpoint<Query, unknown>('GET /zq/proposal/vote_proposal_list')
export const voterecord = endpoint<Query, unknown>('GET /zq/vote-record/list')
export const closingVote = endpoint<void, unknown>('GET /zq/proposal/vote_proposal_popups')
export const proposalAttention = endpoint<One, unknown>('PUT /zq/proposal/attention/:id')
/**
 * Acts on a proposal, while `cancelAttention` acts on a project. Both take `One`, so the compiler
 * doesn't notice when the wrong one is imported.
 */
export const cancel_attention = endpoint<One, unknown>('PUT /zq/proposal/cancel_attention/:id')
export const attention_proposal_list = endpoint<Query, unknown>('GET /zq/proposal/attention_proposal_list')

/**
 * `info` and `list` ask for projects, `next` for a proposal: the path tells which, not the name.
 */
export const info = endpoint<One, unknown>('GET /zq/project/info/:id')
export const list = endpoint<Query, unknown>('GET /zq/project/list')
export const getallList = endpoint<Query, unknown>('GET /zq/project/total-list')
/**
 * `month` is part of the path and therefore required; further filters may stand beside it.
 */
export const getmonthList = endpoint<Query & { month: Id }, unknown>('GET /zq/project/month-list/:month*')
export const myitemlist = endpoint<Query, unknown>('GET /zq/project/mine_project')
export const zqProjectCarousel = endpoint<One, unknown>('GET /zq/project/carousel/:id')
export const getReport = endpoint<One, unknown>('GET /zq/project/detect-report/:id')
export const attention = endpoint<One, unknown>('PUT /zq/project/attention/:id')
export const cancelAttention = endpoint<One, unknown>('PUT /zq/project/cancel_attention/:id')
export const record_list = endpoint<Query, unknown>('GET /zq/project-attention-record/record')

/**
 * Both ids have the same type, so swapping them still compiles: `first` 7 and `second` 3 make
 * `/zq/project/give/7/3`.
 */
export const give = endpoint<{ first: Id; second: Id }, unknown>('PUT /zq/project/give/:first/:second')
export const giveLoveInit = endpoint<One, unknown>('GET /zq/project/give-love-init/:id')
export const getuserlove = endpoint<void, unknown>('GET /zq/project/user_love_bullet_frame')
export const love_list = endpoint<Query, unknown>('GET /zq/love-record/love-list')
/**
 * Lies under `/zq/project`, unlike the two calls below, whose paths begin with
 * `/zq/donate-record`.
 */
export const donateRecord = endpoint<Query, unknown>('GET /zq/project/donate-record')
export const myzqinfo = endpoint<void, unknown>('GET /zq/donate-record/v2/mine')
export const mine_donate_project = endpoint<Query, unknown>('GET /zq/donate-record/mine_donate_project')

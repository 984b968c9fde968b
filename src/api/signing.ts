// Signing for a higher grade, the wish to become a franchisee, the founder's mailbox, and who is an agent.
import { endpoint, fileEndpoint, type Id, type Page } from '@/common/endpoint'

export interface SignType {
  id: Id
  /** 1 general agent, 2 VIP customer; of these, `vipGrade` 0 is about to become an agent. */
  grade: number
  vipGrade: number | null
  gradeName: string
  brandName: string
}
export interface SignPayment {
  payModeName: string
  payerName: string
  payMoney: string
  payAccount: string
  payTime: string
  /** Pictures joined by ",". */
  payImage: string
}
export interface SignForm extends Partial<SignPayment> {
  brandId: Id
  submitUserId: Id
  signUserId: Id
  /** The type's id. */
  signType: Id
  phone: string
  realName: string
  idCard: string
  weixin: string
  mail: string
  upGradeName: string
  /** 1: `payModeName` and all else of the payment comes, too. */
  isPay: number
  emergencyContact: string
  emergencyContactPhone: string
  province: string
  city: string
  area: string
  /** The signer's own words. Why he was refused says `infoProgress`. */
  remark: string
  agentDistrictId?: Id
  /** From the top down, joined by ",". */
  agentDistrictIds: string
}

/** A signing's `status`. */
export const SIGN = { inReview: 0, signed: 1, failed: 2 } as const
export interface SignRecord {
  signId: Id
  /** Its name. */
  signType: string
  status: number
  brandId: Id
  brandName: string
  signUserName: string
  signUserId: Id
  upGradeName: string
  payModeName: string
}
export interface SignDetail extends Omit<SignForm, 'submitUserId'> {
  id: Id
  signTypeName: string
  signNumber: string
  createTime: string
  status: number
  grade: number
  brandName: string
  /** With the districts above it, joined by "-". */
  agentDistrictName: string
}
export interface SignProgress extends Pick<SignDetail, 'signTypeName' | 'signNumber' | 'createTime'> {
  /** The latest first: 0 submitted, 1 waiting, 2 passed, 3 failed, 4 never shown. */
  signScheduleList: { status: number; reason: string; createTime: string }[]
}
/** What a brand doesn't say of its ways, the signer does. */
export interface SignWays {
  upGradeList: { name: string; isPay?: number }[]
  payModeList: { name: string }[]
  /** 1: the brand's agents have no districts. */
  isAgentDistrict?: number
}

/** A franchise application's `status`. */
export const JOIN = { pending: 0, toSign: 1, signing: 2, done: 3, closed: 4 } as const
export interface JoinRecord {
  joinId: Id
  /** Its name. */
  joinType: string
  status: number
  brandId: Id
  brandName: string
  joinUserName: string
  city: string
  /** Why it was closed. */
  remark: string
  /** With `status` 2: his signing in that brand, since `signSave` names no application. */
  signId: Id | null
}

export interface Letter {
  feedbackTypeId: Id
  feedbackTypeName: string
  realName: string
  phone: string
  email: string
  feedbackContent: string
  /** Pictures joined by ",". */
  image: string
}
export interface Authorization {
  agentRealName: string
  agentNickName: string
  agentCount: number
  agentBrandList: {
    brandId: Id
    brandLogo: string
    brandName: string
    gradeName: string
    /** The certificate's picture. */
    template: string
    realName: string
    nickName: string
    agentUserId: Id
  }[]
}

type ByStatus = {
  page: number
  limit: number
  /** Without it: all. */
  status?: number
}

export const gradeList = endpoint<{ brandId: Id }, SignType[]>('GET /goods/sign/gradeList/:brandId')
/** HTML. */
export const agentRule = endpoint<{ grade: Id; brandId: Id }, string>('GET /goods/sign/agent_rule/:grade/:brandId')
/**
 * Whom the user may sign for: himself, and his team.
 *
 * Refuse all others, since phone and name come whole into his form; and whoever has that `grade` and `vipGrade` already, or is in
 * review for the brand. `vipGrade` is -1 for every grade but 2.
 */
export const checkUserid = endpoint<
  { userId: Id; grade: number; vipGrade: number; brandId: Id },
  { id: Id; phone: string; realName: string }
>('GET /goods/sign/check_userid/:userId/:grade/:vipGrade/:brandId', { quiet: true })
export const upGradePayMode = endpoint<{ brandId: Id }, SignWays>('GET /goods/sign/upGrade_payMode/:brandId')
export const signSave = endpoint<SignForm, void>('PUT /goods/sign/save')
/** Pictures for signing and for the founder's mailbox. Answers the address. */
export const uploadImage = fileEndpoint<void, string>('POST /goods/sign/uploadImage', { guests: true })
/** Also what the user has submitted for others. */
export const signPage = endpoint<ByStatus & { userId: Id }, Page<SignRecord>>('GET /goods/sign/page')
export const signInfo = endpoint<{ signId: Id }, SignDetail>('GET /goods/sign/info/:signId')
export const deleteSign = endpoint<{ signId: Id }, void>('DELETE /goods/sign/:signId')
export const infoProgress = endpoint<{ signId: Id }, SignProgress>('GET /goods/sign-schedule/info/:signId')

/** `joinType`: an `id` of `gradeList`. `city`: province, city and area, joined by "-". */
export const submitjoin = endpoint<
  { brandId: Id; joinType: Id; joinUserName: string; phone: string; city: string },
  void
>('PUT /goods/join/save')
export const joinPage = endpoint<ByStatus & { userId: Id }, Page<JoinRecord>>('GET /goods/join/page')
export const deteteJoin = endpoint<{ joinId: Id }, void>('DELETE /goods/join/:joinId')

/** What a letter can be about: its `feedbackTypeId`. */
export const feedBack = endpoint<void, { id: Id; name: string }[]>('GET /user/founder_email/feed_back')
/** The `data` of a refusal to somebody who has written too often. */
export const TOO_MANY_LETTERS = 100
export const founderEmailSubmit = endpoint<Letter, void>('PUT /user/founder_email/submit', { quiet: true })
/** `status` 0 waiting, 1 answered. A guest names the phone that has just been proved. */
export const selectResult = endpoint<
  ByStatus & { userid?: Id; phone?: string },
  Page<{ id: Id; status: number; feedbackContent: string }>
>('GET /user/founder_email/select_result')
/** Guests ask, too, for letters from the phone that they have just proved. */
export const founderInfo = endpoint<
  { id: Id },
  Letter & { createTime: string; replyContent: string; replyTime: string }
>('GET /user/founder_email/info/:id')

export const agentInquiry = endpoint<{ text: string }, Authorization>('GET /user/agent_inquiry/:text', { quiet: true })

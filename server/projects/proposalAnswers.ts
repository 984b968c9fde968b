/*
 * Takes a proposal from draft to project. The owner saves and submits it, and the paid deposit
 * opens the vote; the control at the end then moves it on to review, acceptance, rejection or a
 * project. Submitting and updating share one check of the draft, and each proposal sent out passes
 * through one record that hides the contact data from others. Payment and each control step also
 * leave the owner a message.
 */
import { BALANCE, PAID_BY, PAY_FOR, proposalDetail, proposalPaymentResults } from '@/api/payment'
import * as api from '@/api/proposals'
import { hasProved } from '../account/codes'
import { answer, refuse } from '../answer'
import { coverOf } from '../clips/clips'
import { pageOf } from '../feed/comments'
import { takesUploads } from '../files'
import { centreMessages, NEWS, PROJECT, tell } from '../messages/tell'
import { payable } from '../payment/payments'
import { control } from '../subject'
import { DAY, timeText, yuan } from '../units'
import { book } from '../wallet/ledger'
import type { World } from '../world'
import { depositFor, packageById } from './packages'
import {
  allProjects,
  allProposals,
  isOpen,
  newestOf,
  projectOf,
  proposalById,
  titleOf,
  type Proposal,
} from './projects'

const { PROPOSAL } = api
const BRANDS = ['禾木农场', '山涧', '小橡果', '一叶青', '沐光', '南谷粮仓', '云朵宝贝', '海盐日记'].map((name, i) => ({
  id: 301 + i,
  name,
}))

/**
 * Works with or without a visitor. Contact data go out only when the visitor is the proposer, and
 * opinion is null for a person who has not voted, while a vote of 0 survives the ??.
 */
function record(world: World, proposal: Proposal) {
  const {
    id,
    userId,
    status,
    sampleName,
    sampleBrandsId,
    sampleBrandsName,
    sampleScNumber,
    sampleProduceTime,
    video,
    summary,
    votes,
    at,
    paid,
  } = proposal
  const detectService = packageById(world, proposal.packageId)
  const project = projectOf(world, proposal)
  const { avatar = '', nickName = '' } = world.userById(userId) ?? {}
  const mine = userId === world.visitor?.id
  const supportCount = [...votes.values()].filter(Boolean).length
  return {
    id,
    status,
    sampleName,
    sampleBrandsId,
    sampleBrandsName,
    sampleScNumber,
    sampleProduceTime,
    summary,
    avatar,
    nickName,
    detectService,
    proposalTitle: titleOf(world, proposal),
    submitTime: timeText(at),
    detectServiceId: detectService.id,
    detectServiceName: detectService.name,
    charge: detectService.charge,
    frontMoney: yuan(proposal.deposit),
    contactName: mine ? proposal.contactName : '',
    contactPhone: mine ? proposal.contactPhone : '',
    proposalReason: proposal.reason,
    upload: proposal.pictures.join(),
    imageVideo: video,
    imageCover: video && coverOf(video),
    projectId: project?.id ?? null,
    raiseStartTime: project ? timeText(project.from) : null,
    ...newestOf(world, project),
    voteEndTime: timeText((paid?.at ?? at) + 7 * DAY),
    supportCount,
    opinion: votes.get(world.visitor?.id ?? '') ?? null,
  }
}

/**
 * Another user's proposal is refused with the same words as a missing one, so the answer does not
 * tell that it exists.
 */
function own(world: World, id: string | number) {
  const proposal = proposalById(world, id)
  return proposal.userId === world.user.id ? proposal : refuse('检测需求不存在')
}
/**
 * The id inside `about` is what deletion later searches for to mark these messages.
 */
const tellStep = (world: World, { id, userId }: Proposal, title: string, content: string) =>
  tell(world, { id: userId }, PROJECT, NEWS.proposalStep, {
    title,
    content,
    about: { quilloJsonVO: { id, deleteMark: 0 } },
  })

/**
 * Checks a draft and turns it into the stored form. The result leaves out id, userId, votes,
 * summary and paid, so an update through Object.assign keeps them.
 */
function written(world: World, draft: Omit<api.ProposalDraft, 'status'> & { status: number | string }) {
  const { sampleName, sampleBrandsId, sampleBrandsName, sampleScNumber, sampleProduceTime, contactName, contactPhone } =
    draft
  const offer = packageById(world, draft.detectServiceId)
  const status = Number(draft.status)
  // The client may only save or submit; the vote is opened by settling the payment.
  if (status !== PROPOSAL.draft && status !== PROPOSAL.unpaid) refuse('提案状态有误')
  // A draft may have gaps. A submission must be complete, with a package on sale and a proven
  // phone.
  if (status === PROPOSAL.unpaid) {
    if (offer.status === api.OFF_SHELF) refuse('检测套餐已下架')
    if (!sampleName || !sampleScNumber || !contactName) refuse('请填写完整的提案信息')
    if (!hasProved(world, 'QUILLO_PROPOSAL_SUBMIT', contactPhone)) refuse('请先验证手机号')
  }
  // The deposit is fixed here from the chosen package, so a change of package changes what is due.
  // An upload without text splits into one empty piece, which the filter drops.
  return {
    sampleName,
    sampleBrandsId,
    sampleBrandsName,
    sampleScNumber,
    sampleProduceTime,
    contactName,
    contactPhone,
    status,
    packageId: Number(offer.id),
    deposit: depositFor(offer),
    reason: draft.proposalReason,
    pictures: draft.upload.split(',').filter(Boolean),
    video: draft.imageVideo,
    at: world.now(),
  }
}

takesUploads(api.uploadProposalMedia)
answer(api.getBrand, ({ search = '' }) => BRANDS.filter(({ name }) => name.includes(search)))
answer(api.submitproposal, (draft, world) => {
  // `written` runs before world.next, so a refused draft uses up no id.
  const proposal = {
    userId: world.user.id,
    ...written(world, draft),
    id: String(world.next('proposal', 5201)),
    summary: '',
    votes: new Map(),
  }
  allProposals(world).push(proposal)
  return proposal.id
})
answer(api.updateproposal, (draft, world) => {
  const proposal = own(world, draft.id)
  return isOpen(proposal) ? Object.assign(proposal, written(world, draft)).id : refuse('已支付的需求不能修改')
})
// Draft, unpaid and rejected proposals can go; none of them has a project that would lose its
// proposal. Messages about the proposal stay in the centre and only change their deleteMark to 1.
answer(api.mine_del, ({ id }, world) => {
  const proposal = own(world, id)
  if (!isOpen(proposal) && proposal.status !== PROPOSAL.rejected) refuse('当前状态不能删除')
  allProposals(world).splice(allProposals(world).indexOf(proposal), 1)
  for (const { about } of centreMessages(world))
    if ((about.quilloJsonVO as { id: string } | undefined)?.id === proposal.id)
      about.quilloJsonVO = { id, deleteMark: 1 }
})

answer(api.itemdetails, ({ id }, world) => record(world, own(world, id)))
// Before payment a proposal is visible to its owner alone, afterwards to others as well.
answer(api.getproposaldetail, ({ id }, world) =>
  record(world, isOpen(proposalById(world, id)) ? own(world, id) : proposalById(world, id)),
)
answer(api.mine_proposal_list, (paging, world) =>
  pageOf(
    world,
    allProposals(world)
      .filter(({ userId }) => userId === world.user.id)
      .sort((a, b) => b.at - a.at),
    paging,
    record,
  ),
)
// Only paid proposals that were not rejected count as similar. The numbers are compared without
// regard to case, so sc123 finds SC123.
answer(api.getSimilarproposal, ({ sampleScNumber, detectServiceId }, world) => ({
  similarProposalList: allProposals(world)
    .filter(
      (one) =>
        !isOpen(one) &&
        one.status !== PROPOSAL.rejected &&
        one.packageId === Number(detectServiceId) &&
        one.sampleScNumber.toUpperCase() === sampleScNumber.toUpperCase(),
    )
    .map((one) => record(world, one)),
}))
answer(api.vote, ({ proposalId, opinion }, world) => {
  const { status, votes } = proposalById(world, proposalId)
  if (status !== PROPOSAL.voting) refuse('意见征集已结束')
  // Uses has rather than the stored value, because a vote against is a 0.
  if (votes.has(world.user.id)) refuse('您已投过票了')
  votes.set(world.user.id, Number(opinion) ? 1 : 0)
})

answer(api.paymentSendmessage, ({ orderId }, world) => {
  const proposal = own(world, orderId)
  tellStep(world, proposal, '检测需求待支付', `“${proposal.sampleName}”的检测需求已保存，支付诚意金后开始征集意见`)
})
answer(proposalDetail, ({ orderId }, world) => ({ payMoney: yuan(own(world, orderId).deposit) }))
answer(proposalPaymentResults, ({ orderId }, world) => void (own(world, orderId).paid ?? refuse('订单未支付')))
payable(PAY_FOR.proposal, {
  due(world, id) {
    // The provider's word comes without a login.
    const { status, packageId, deposit } = world.visitor ? own(world, id) : proposalById(world, id)
    // A status past unpaid means that the deposit was paid before; only a draft has to be
    // submitted first.
    if (status !== PROPOSAL.unpaid) refuse(status === PROPOSAL.draft ? '请先提交检测需求' : '订单已支付，请勿重复支付')
    return packageById(world, packageId).status === api.OFF_SHELF ? refuse('检测套餐已下架') : deposit
  },
  settle(world, { orderId, way, amount }) {
    // Another package may have been chosen since the payment began.
    if (amount !== proposalById(world, orderId).deposit) refuse('诚意金已变动，请重新支付')
    // `way` is kept because a rejection books back only what came from stored value.
    const proposal = Object.assign(proposalById(world, orderId), {
      status: PROPOSAL.voting,
      paid: { at: world.now(), way },
    })
    tellStep(world, proposal, '检测需求已提交', `“${proposal.sampleName}”的检测需求开始征集意见`)
  },
})

const STEPS = {
  inReview: '已进入审核',
  accepted: '已通过审核，即将立项',
  rejected: '未通过审核，诚意金已退回',
  project: '已立项，快邀请朋友一起支持吧',
}
control(
  'proposal',
  ({ id, to, why = '同类样品近期已检测' }: { id?: string; to: keyof typeof STEPS; why?: string }, world) => {
    const proposal = id ? proposalById(world, id) : allProposals(world).at(-1)!
    // Steps go forward and may be skipped. The minimum makes rejected and project both final: with
    // 5 and 6, as the seeds number them, a rejected proposal gets no project, since 5 >= min(6,
    // 5).
    if (!(to in STEPS) || isOpen(proposal) || proposal.status >= Math.min(PROPOSAL[to], PROPOSAL.rejected))
      refuse('not at this point')
    proposal.status = PROPOSAL[to]
    if (to === 'rejected') {
      proposal.summary = why
      // The check above refuses a second rejection, so the refund is booked once.
      if (proposal.paid?.way === PAID_BY.storedValue)
        book(world, world.userById(proposal.userId)!, 'balance', proposal.deposit, BALANCE.refund, proposal.id)
    }
    // Starting a second early keeps the deposit, dated at `from`, behind a gift made at this very
    // moment when the supports are sorted newest first.
    if (to === 'project')
      allProjects(world).push({
        id: world.next('project', 6201),
        proposal,
        status: 0,
        video: proposal.video,
        from: world.now() - 1000,
        until: world.now() + 30 * DAY,
        seen: new Set(),
      })
    tellStep(world, proposal, '检测需求进度', `“${proposal.sampleName}”的检测需求${STEPS[to]}`)
    return { projectId: projectOf(world, proposal)?.id }
  },
)

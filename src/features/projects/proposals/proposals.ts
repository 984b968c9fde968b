// What a proposal's state is called, and what its owner can do in it.
import { PAY_FOR } from '@/api/payment'
import { detectService, itemdetails, mine_del, OFF_SHELF, PROPOSAL, type Proposal } from '@/api/proposals'
import { timeStamp } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { actAsSeen } from '@/kit/edit/saveChanges'
import { presentMoment } from '@/platform/clock'
import { nav } from '@/platform/pages'
import { saved } from '@/session/saved'

/**
 * The empty entry at 5 is falsy, so 5 gets the same label as a status outside the list.
 */
export const stateLabel = (status: number) =>
  ['草稿', '待支付', '意见征集中', '审核中', '即将立项', '', '已立项'][status] || '不予检测'

const REVIEWING = { tip: '感谢您的关注，我们正在努力审核中', picture: '/static/images/quillo/underReview.png' }
/**
 * `tip` has to follow the spread where a state has its own, or the one in `REVIEWING` would win.
 */
export const PROPOSAL_STATES = [
  { name: '', tip: '', picture: '/static/images/quillo/ToBePaid.png' },
  { name: '待支付', tip: '感谢您的关注，请完成付款进入下一步', picture: '/static/images/quillo/ToBePaid.png' },
  { name: '意见征集中', ...REVIEWING },
  { name: '蔻朵审核中', ...REVIEWING },
  { name: '即将立项', ...REVIEWING, tip: '您的需求已审核通过，即将立项' },
  { name: '不予检测', tip: '检测需求未通过，相关款项已退还到您的账户中。', picture: '/static/images/quillo/fail.png' },
  {
    name: '已立项',
    tip: '恭喜您，您的检测需求已审核通过并立项',
    picture: '/static/images/quillo/Initiationetails.png',
  },
]

/** How the user has voted, by proposal: not every server tells, and none takes a second vote. */
export const ownVotes = saved<Record<string, number>>('proposalVotes', {})

/**
 * Relies on the statuses being ordered, with those that can still be edited up to `unpaid`. The
 * proposal form sends any later one to its own page.
 */
export const mayModify = ({ status }: Pick<Proposal, 'status'>) => status <= PROPOSAL.unpaid
/**
 * Without a start time the status alone decides, as the present is then compared with 0.
 */
export const isRaising = ({ status, raiseStartTime }: Partial<Pick<Proposal, 'status' | 'raiseStartTime'>>) =>
  status === PROPOSAL.project && presentMoment() > (raiseStartTime ? timeStamp(raiseStartTime) : 0)

export const ownProposalUrl = (id: Id) => pageUrl('poppetTest/myitem/launchDetails', { id })
export const depositUrl = (id: Id) =>
  pageUrl('payment/confirmPaymentzq', { orderNum: id, payBusinessType: PAY_FOR.proposal })
export const isOffShelf = async (id: Id) => (await detectService({ id })).data === OFF_SHELF

/**
 * The package is asked for anew at each attempt, and the deposit page opens only if it's still
 * offered.
 */
export const payDeposit = async ({ id, detectServiceId }: Proposal) =>
  (await isOffShelf(detectServiceId)) ? msg.toast('检测套餐已下架') : nav.push(depositUrl(id))

/** `then` follows when it is gone, `show` when it reads otherwise by now, and stays. */
export async function deleteProposal(proposal: Proposal, then: () => unknown, show = then) {
  const { id, proposalTitle } = proposal
  // Only the title and the reason are compared, so a change in another field doesn't count as
  // reading otherwise.
  const words = (one: Proposal) => ({ title: one.proposalTitle, reason: one.proposalReason })
  const { confirm } = await msg.showModal({
    about: proposalTitle,
    content: '确定要取消并删除此需求吗？',
    cancelText: '再考虑下',
  })
  // Whoever thinks better of it stays where he is: neither `then` nor `show` is called.
  if (!confirm) return
  const gone = await actAsSeen(words(proposal), {
    read: async () => words((await itemdetails({ id })).data),
    write: () => mine_del({ id }),
    names: { title: '标题：', reason: '提案理由：' },
  })
  // Without a `show` of its own, a caller gets `then` in both cases.
  await (gone ? then : show)()
}

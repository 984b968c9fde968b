/*
 * Answers the client's calls about projects: lists, details, donations, posts, comments, messages
 * and what the user has given. Sums are worked out in cents and turned into yuan text on the way
 * out. An ordered donation is stored unpaid, is checked again when its payment asks what is due,
 * and counts towards the project once settling stamps paidAt. Totals are added up from the shared
 * lists at each call, so no running sum has to be kept in step. The two controls at the end give
 * money or advance a project directly.
 */
import { MALL_ORDER } from '@/api/orders'
import { PAY_FOR, projectOrderDetail } from '@/api/payment'
import * as api from '@/api/projects'
import { PROPOSAL } from '@/api/proposals'
import { answer, refuse } from '../answer'
import { gradeName } from '../brands/brands'
import {
  commentById,
  commentRecord,
  commentsAt,
  pageOf,
  repliesTo,
  setLike,
  withdrawComment,
  writeComment,
} from '../feed/comments'
import { allPosts, livePost, reader } from '../feed/posts'
import { markRead, messagesOf, NEWS, PROJECT, tell } from '../messages/tell'
import { allOrders } from '../order/orders'
import { paged } from '../paged'
import { payable } from '../payment/payments'
import { control } from '../subject'
import { cents, DAY, timeText, yuan } from '../units'
import type { World } from '../world'
import { packageById } from './packages'
import {
  allDonations,
  allProjects,
  allProposals,
  allReports,
  chargeOf,
  dynamicRecord,
  leftOf,
  nameOf,
  newestOf,
  picturesOf,
  postsOf,
  projectById,
  projectOf,
  sum,
  supportsOf,
  titleOf,
  type Project,
} from './projects'
import { projectPost, reportOn, reportPost } from './reports'

/**
 * endCash turns 1 as soon as leftOf gives nothing: the charge is covered, the time is up or the
 * project is no longer raising.
 */
const raised = (world: World, project: Project): api.Raised => ({
  charge: yuan(chargeOf(world, project)),
  userSupport: yuan(sum(supportsOf(world, project))),
  endCash: leftOf(world, project) > 0 ? 0 : 1,
})

function row(world: World, project: Project): api.ProjectRow {
  const { id, status, proposal } = project
  const { avatar = '', nickName = '' } = world.userById(proposal.userId) ?? {}
  const pictures = picturesOf(world, project)
  return {
    id,
    status,
    avatar,
    nickName,
    name: nameOf(project),
    mainPicture: pictures.join(),
    mainImageCover: pictures[0]!,
    sampleName: proposal.sampleName,
    detectServiceName: packageById(world, proposal.packageId).name,
    ...raised(world, project),
    ...newestOf(world, project),
  }
}

/**
 * The lowest grade number among the user's standings, capped at 3: grades 2 and 3 give 2. A user
 * without standings, or an unknown one, gets 3, since the spread then adds nothing to Math.min.
 */
const gradeOf = (world: World, userId: string) =>
  Math.min(3, ...(world.userById(userId)?.standings.map(({ grade }) => grade) ?? []))
/**
 * Serves single payments and leaderboard totals alike; the totals carry no `at`, so their
 * createTime stays undefined.
 */
function support(world: World, { userId, amount, at }: { userId: string; amount: number; at?: number }): api.Support {
  const { avatar = '', nickName = '已注销用户' } = world.userById(userId) ?? {}
  // Grades start at 1 and the list at 0, so grade 2 picks 'vip20'.
  const gradeIcon = `/static/images/grand/${['vip1', 'vip20', 'vip3'][gradeOf(world, userId) - 1]}.png`
  return { avatar, nickName, gradeIcon, amount: yuan(amount), createTime: at ? timeText(at) : undefined }
}
const reportsOf = (world: World, project: Project) => postsOf(world, project).filter(({ type }) => type === api.REPORT)

// toSorted works on a copy and leaves the stored order alone. The lowest status comes first, and
// within one status the latest start.
answer(api.zqProjectv3List, (paging, world) =>
  pageOf(
    world,
    allProjects(world).toSorted((a, b) => a.status - b.status || b.from - a.from),
    paging,
    row,
  ),
)
answer(api.zqProjectv3Info, ({ id }, world) => {
  const project = projectById(world, id)
  const { proposal, until } = project
  return {
    ...row(world, project),
    ...raised(world, project),
    proposalId: proposal.id,
    shareDescribe: `一起看看${proposal.sampleName}到底安不安全`,
    raiseGear: '5,10,20,50,100,200',
    upload: proposal.pictures.join(),
    raiseEndTime: timeText(until),
    zqComment: proposal.reason,
    reportDynamicIds: reportsOf(world, project).map((post) => post.id),
    donateRecordList: supportsOf(world, project)
      .slice(0, 3)
      .map((one) => support(world, one)),
    detectServiceEntity: packageById(world, proposal.packageId),
  }
})
answer(api.zqProjectdonateRecord, (input, world) =>
  pageOf(world, supportsOf(world, projectById(world, input.projectId)), input, support),
)
answer(api.leaderBoard, (paging, world) => {
  const week = allDonations(world).filter(({ paidAt }) => paidAt && world.now() - paidAt < 7 * DAY)
  const totals = [...new Set(week.map(({ userId }) => userId))].map((userId) => ({
    id: userId,
    userId,
    amount: sum(week.filter((one) => one.userId === userId)),
  }))
  return pageOf(
    world,
    totals.sort((a, b) => b.amount - a.amount),
    paging,
    support,
  )
})

/** Each post is news once for each reader. */
const isNews = (world: World, { seen }: Project, id: number) => seen.size < seen.add(`${reader(world)} ${id}`).size
// isNews compares the size of `seen` before and after the add, so asking is also what marks the
// post as shown. A project without posts answers null before isNews is reached.
answer(api.zqProjectzqDynamicPopup, ({ id }, world) => {
  const project = projectById(world, id)
  const [post] = postsOf(world, project)
  return post && isNews(world, project, post.id) ? { id: post.id } : null
})
// Both popups mark posts in the same set, so a report already shown to this reader by the other
// one gives null here.
answer(api.zqProjectzqReportPopup, ({ id }, world) => {
  const project = projectById(world, id)
  const [post] = reportsOf(world, project)
  return post && isNews(world, project, post.id)
    ? { dynamicId: post.id, safeDegree: allReports(world).get(post.id)!.safeDegree }
    : null
})

/**
 * Gives the amount back, in cents, if the project can still take it. With 1200 left, 12.00 passes
 * and 12.01, being 1201, is refused; zero, negative and NaN amounts fail the first comparison.
 */
function takes(world: World, projectId: number | string, amount: number) {
  const left = leftOf(world, projectById(world, projectId))
  if (left <= 0) refuse('项目已经募集结束')
  return amount > 0 && amount <= left ? amount : refuse('支持金额超出可支持金额')
}
/**
 * An order reserves nothing: while paidAt is null supportsOf skips it, so the room in the project
 * stays open to others. Passing paidAt makes a paid donation at once.
 */
function donate(
  world: World,
  userId: string,
  projectId: number | string,
  payMoney: string,
  paidAt: number | null = null,
) {
  // `takes` runs first, so a refused amount uses up no id. projectId is made a number because
  // supportsOf compares it with ===.
  const donation = {
    amount: takes(world, projectId, cents(payMoney)),
    id: String(world.next('donation', 8800001)),
    userId,
    projectId: Number(projectId),
    paidAt,
  }
  allDonations(world).push(donation)
  return donation.id
}
const donationById = (world: World, id: number | string) =>
  allDonations(world).find((one) => one.id === String(id)) ?? refuse('订单不存在')

answer(api.beforePaymentCheck, ({ id }, world) => raised(world, projectById(world, id)))
answer(api.saveProjectDonateOrder, ({ projectId, payMoney }, world) =>
  donate(world, world.user.id, projectId, payMoney),
)
answer(projectOrderDetail, ({ orderId }, world) => {
  const { userId, amount } = donationById(world, orderId)
  return userId === world.user.id ? { payMoney: yuan(amount) } : refuse('订单不存在')
})
payable(PAY_FOR.donation, {
  due(world, id) {
    const { paidAt, projectId, amount, userId } = donationById(world, id)
    // The provider's word comes without a login.
    if (world.visitor && world.visitor.id !== userId) refuse('订单不存在')
    // The room is measured again because other donations may have been paid since this order was
    // made.
    return paidAt ? refuse('订单已支付，请勿重复支付') : takes(world, projectId, amount)
  },
  settle: (world, { orderId }) => void (donationById(world, orderId).paidAt = world.now()),
})

/** All that the user has given, the newest first. */
function footprint(world: World) {
  const mine = ({ userId }: { userId: string }) => userId === world.user.id
  const about = (project?: Project) => ({ projectId: project?.id, projectTitle: project && nameOf(project) })
  // goodsMoney is divided by 100 to reach the cents that the other entries use: 129900 becomes
  // 1299, which is 12.99 yuan.
  const bought = allOrders(world)
    .filter(
      ({ buyerId, status }) => buyerId === world.user.id && status > MALL_ORDER.unpaid && status < MALL_ORDER.closed,
    )
    .map(({ id, goodsMoney, createdAt }) => ({
      type: 0,
      amount: Math.round(goodsMoney / 100),
      at: createdAt,
      orderId: id,
      ...about(),
    }))
  // A paid deposit is type 1 while its proposal has no project and type 2 once it has one. A
  // rejected proposal drops out even though its `paid` record stays.
  const deposits = allProposals(world)
    .filter(mine)
    .flatMap((proposal) => {
      const project = projectOf(world, proposal)
      if (!proposal.paid || proposal.status === PROPOSAL.rejected) return []
      return {
        type: project ? 2 : 1,
        amount: proposal.deposit,
        at: proposal.paid.at,
        proposalId: proposal.id,
        proposalTitle: titleOf(world, proposal),
        ...about(project),
      }
    })
  const donated = allDonations(world)
    .filter(mine)
    .flatMap(({ paidAt, amount, projectId }) =>
      paidAt ? { type: 3, amount, at: paidAt, ...about(projectById(world, projectId)) } : [],
    )
  return [...bought, ...deposits, ...donated].filter(({ amount }) => amount).sort((a, b) => b.at - a.at)
}
/**
 * Entries without a project, such as purchases, vanish because flatMap spreads the empty list. The
 * Set keeps the projects in the order of their latest gift.
 */
const supported = (world: World) => [...new Set(footprint(world).flatMap(({ projectId }) => projectId ?? []))]

answer(api.donateRecord, ({ page, limit }, world) =>
  paged(
    footprint(world).map(({ at, amount, ...rest }) => ({ ...rest, amount: yuan(amount), createTime: timeText(at) })),
    page,
    limit,
  ),
)
// The total covers purchases and deposits as well as donations, while the count takes in only
// entries tied to a project.
answer(api.myquillo, (_, world) => {
  const { id, avatar, nickName } = world.user
  return {
    avatar,
    nickName,
    gradeName: gradeName(gradeOf(world, id)),
    donateProjectCount: supported(world).length,
    donateTotalAmount: yuan(sum(footprint(world))),
  }
})
answer(api.mine_donate_project, (paging, world) =>
  pageOf(world, supported(world), paging, (_, id) => {
    // The id came from the same footprint, so at least one entry matches, and given[0] is the
    // latest.
    const given = footprint(world).filter(({ projectId }) => projectId === id)
    return { ...row(world, projectById(world, id)), amount: yuan(sum(given)), donateTime: timeText(given[0]!.at) }
  }),
)

answer(api.zqQuillodynamicPage, (input, world) =>
  pageOf(world, postsOf(world, projectById(world, input.projectId)), input, dynamicRecord),
)
answer(api.circleDynamicAll, ({ id }, world) => dynamicRecord(world, livePost(world, id)))

answer(api.zqCommentProject, (input, world) =>
  pageOf(world, commentsAt(world, { projectId: Number(input.id) }), input, commentRecord),
)
answer(api.reply, ({ id }, world) => repliesTo(world, id).map((one) => commentRecord(world, one)))
// Looking the project up first refuses an unknown id and yields the id as a number, the form in
// which commentsAt is asked for it above.
answer(
  api.comment,
  (input, world) => void writeComment(world, world.user, { projectId: projectById(world, input.projectId).id }, input),
)
answer(api.like, ({ commentId }, world) => setLike(world, commentById(world, commentId), true))
answer(api.cancleLike, ({ id }, world) => setLike(world, commentById(world, id), false))
for (const call of [api.deleteProjectComment, api.circleDeleteProjectComment])
  answer(call, ({ id }, world) => withdrawComment(world, id))

answer(api.messageZqPage, (paging, world) =>
  pageOf(world, messagesOf(world, PROJECT), paging, (_, { title, content, at }) => ({
    title,
    content,
    createTime: timeText(at),
  })),
)
answer(api.userConfirmZq, (_, world) => markRead(messagesOf(world, PROJECT)))

// Finds the giver by role and passes the present time as paidAt, so the gift skips the payment
// steps but not the limit in `takes`.
control('donate', ({ user, projectId, amount }: { user: string; projectId: number; amount: string }, world) => {
  donate(
    world,
    (world.users.find(({ role }) => role === user) ?? refuse('no such user')).id,
    projectId,
    amount,
    world.now(),
  )
})
// Moves a project one step per call, from raising to testing and then to tested. Money still
// missing does not hold it back, and leftOf is 0 once it stops raising.
control('project', ({ id, safeDegree = 0 }: { id: number; safeDegree?: number }, world) => {
  const project = projectById(world, id)
  if (project.status === api.TESTED) refuse('it has its report')
  const dynamicId = world.next('project post', 4501)
  if (++project.status === api.TESTING)
    allPosts(world).push(
      projectPost(project, { id: dynamicId, at: world.now(), content: '样品已买好，今天寄往实验室。' }),
    )
  else {
    // The report is stored under the id of its post, because dynamicRecord and the report popup
    // look it up by that id.
    allReports(world).set(dynamicId, reportOn(world, project, Number(safeDegree)))
    allPosts(world).push(reportPost(project, dynamicId, world.now()))
    // The Set sends one message to a person who gave several times. The proposer gets one too, as
    // the deposit is among the supports.
    for (const userId of new Set(supportsOf(world, project).map((one) => one.userId)))
      tell(world, { id: userId }, PROJECT, NEWS.projectReported, {
        title: '项目进度更新',
        content: `你支持的“${nameOf(project)}”出报告了`,
        about: { dynamicId },
      })
  }
  return { status: project.status, dynamicId }
})

// An application to change the referrer, on its way through the platform and the two superiors.
import type { ChangeRequest } from '@/api/referrer'
import { GRADE } from '@/api/user'
import { personId, USER, type User } from '../account/users'
import { brand } from '../brands/brands'
import { tellTeam } from '../brands/cards'
import { gradeOf, leads, refereeIdOf, standing, superiorOf } from '../brands/standings'
import { centreMessages, NEWS } from '../messages/tell'
import { refuse } from '../refusal'
import { asTimePasses, control, records } from '../subject'
import { DAY, HOUR } from '../units'
import type { World } from '../world'

/**
 * The order of these numbers carries meaning: below CHANGED an application is open, above it has
 * failed or been withdrawn, and up to NEW_SUPERIOR it can be withdrawn. A new status must fit into
 * that order.
 */
export const FIRST_REVIEW = 10
export const OLD_SUPERIOR = 20
export const NEW_SUPERIOR = 30
const FINAL_REVIEW = 40
export const CHANGED = 70
const REFUSED_BY_PLATFORM = 80
const REFUSED_BY_SUPERIOR = 90
export const WITHDRAWN = 100
/**
 * The texts for customers and superiors are built from this number as well as the deadline.
 */
export const AUTO_AUDIT_DAYS = 3

export const statusNames: Record<number, string> = {
  10: '平台初审中',
  20: '原上级审核中',
  30: '新上级审核中',
  40: '平台终审中',
  70: '修改成功',
  80: '修改失败',
  90: '修改失败',
  100: '已撤销',
}
/**
 * These are codes of steps and not statuses, though the numbers overlap: 40 is the final review as
 * a status, but the old superior's consent as a step.
 */
export const stepNames: Record<number, string> = {
  10: '提交修改申请',
  20: '平台初审通过',
  30: '平台初审未通过',
  40: '原上级同意修改',
  50: '原上级超时未审核，自动通过',
  60: '原上级不同意修改',
  70: '新上级同意修改',
  80: '新上级超时未审核，自动通过',
  90: '新上级不同意修改',
  100: '平台终审通过',
  110: '平台终审未通过',
  120: '申请已撤销',
  130: '推荐人修改成功',
}
/** For each review: the codes of its steps, and what comes after it. */
const reviews: Record<number, { passed: number; overdue: number; refused: number; next: number }> = {
  [FIRST_REVIEW]: { passed: 20, overdue: 20, refused: 30, next: OLD_SUPERIOR },
  [OLD_SUPERIOR]: { passed: 40, overdue: 50, refused: 60, next: NEW_SUPERIOR },
  [NEW_SUPERIOR]: { passed: 70, overdue: 80, refused: 90, next: FINAL_REVIEW },
  [FINAL_REVIEW]: { passed: 100, overdue: 100, refused: 110, next: CHANGED },
}

/** Without `by` it was the platform. */
export interface Step {
  code: number
  /**
   * The latest step's time starts the clock for the review that follows.
   */
  at: number
  /**
   * A superior's step that ran out of time has none either, so progressList shows it like one of
   * the platform's.
   */
  by?: string
  remark?: string
  img?: string
}
type Words = Pick<ChangeRequest, 'fixedModifyReason' | 'customModifyReason' | 'detail' | 'detailImgVideo'>
export interface Application {
  id: number
  brandId: number
  userId: string
  /**
   * Differs from userId when somebody else asked on the applicant's behalf.
   */
  submitterId: string
  oldRefereeId: string
  newRefereeId: string
  /**
   * Both superiors are settled at submission and empty when there is none. Later moves in the
   * teams don't hand the review to somebody else.
   */
  oldSuperiorId: string
  newSuperiorId: string
  words: Words
  status: number
  /** The latest first. */
  steps: Step[]
}

export const reasons = [
  '推荐人长期联系不上',
  '推荐人已不再从事该品牌',
  '注册时填错了推荐人',
  '希望由同城的推荐人提供服务',
].map((reason, i) => ({ reason, sort: i + 1 }))

function draft(
  world: World,
  id: number,
  brandId: number,
  user: User,
  newReferee: User,
  submitter: User,
  words: Words,
): Application {
  // A new referrer graded below member is himself the superior to ask; otherwise it is the
  // superior above him.
  const newSuperior = gradeOf(newReferee, brandId) < GRADE.member ? newReferee : superiorOf(world, newReferee, brandId)
  return {
    id,
    brandId,
    words,
    userId: user.id,
    submitterId: submitter.id,
    oldRefereeId: refereeIdOf(user, brandId),
    newRefereeId: newReferee.id,
    oldSuperiorId: superiorOf(world, user, brandId)?.id ?? '',
    newSuperiorId: newSuperior?.id ?? '',
    status: FIRST_REVIEW,
    steps: [{ code: 10, at: world.now(), by: submitter.id }],
  }
}

/** The newest first. */
export const applications = records('referrerApplications', (world): Application[] => {
  const [agent, second] = [USER.agent, personId(601)]
  const words = {
    fixedModifyReason: JSON.stringify([reasons[3]]),
    customModifyReason: '',
    detail: '已经搬到新的城市，希望由身边的朋友继续提供服务。',
  }
  // Builds an application as if it had been made some hours ago, with its steps two hours apart.
  // With 200 hours and two further steps they fall 200, 198 and 196 hours back, then are reversed
  // to put the latest first.
  const past = (
    id: number,
    member: number,
    to: string,
    hoursAgo: number,
    status: number,
    steps: Omit<Step, 'at'>[],
    more: Partial<Application> = {},
  ): Application => {
    const user = world.userById(personId(member))!
    // What is given in more has to be merged before the first step is built, as that step names
    // the submitter.
    const made = { ...draft(world, id, brand(10001).id, user, world.userById(to)!, user, words), status, ...more }
    const all = [{ code: 10, by: made.submitterId }, ...steps]
    return {
      ...made,
      steps: all.map((step, i) => ({ ...step, at: world.now() - (hoursAgo - i * 2) * HOUR })).reverse(),
    }
  }
  const byAgent = { submitterId: agent }
  // Written newest first, like the entries submit adds later; whoever takes the first match as the
  // latest depends on it. The open ones are recent enough to be within their deadlines: 8105 had
  // its last step 26 hours ago and has three days. A finished change names its old referrer and
  // superior by hand, as draft would read the present ones.
  return [
    past(8107, 611, agent, 1, FIRST_REVIEW, [], byAgent),
    past(8106, 5, second, 20, OLD_SUPERIOR, [{ code: 20 }]),
    past(8105, 612, agent, 30, NEW_SUPERIOR, [{ code: 20 }, { code: 40, by: second }]),
    past(
      8104,
      614,
      agent,
      200,
      REFUSED_BY_SUPERIOR,
      [{ code: 20 }, { code: 60, by: second, remark: '已与客户沟通，客户愿意继续由我服务' }],
      byAgent,
    ),
    past(8103, 603, second, 300, REFUSED_BY_PLATFORM, [{ code: 30, remark: '请补充与原推荐人的沟通记录' }]),
    past(8102, 603, second, 500, WITHDRAWN, [{ code: 120, by: personId(603) }]),
    past(
      8101,
      6,
      agent,
      900,
      CHANGED,
      [{ code: 20 }, { code: 40, by: second }, { code: 100 }, { code: 130, remark: '已加入新的团队' }],
      { ...byAgent, oldRefereeId: second, oldSuperiorId: second },
    ),
  ]
})

export const isOpen = ({ status }: Application) => status < CHANGED
/**
 * Includes withdrawn applications, not just refused ones.
 */
export const hasFailed = ({ status }: Application) => status > CHANGED
/** The superior whose turn it is. */
export const reviewerOf = ({ status, oldSuperiorId, newSuperiorId }: Application) =>
  status === OLD_SUPERIOR ? oldSuperiorId : status === NEW_SUPERIOR ? newSuperiorId : ''
/**
 * Keeps the newest first, and looks for the applicant, not the submitter.
 */
export const applicationsOf = (world: World, user: User, brandId: number | string) =>
  applications(world).filter((one) => one.userId === user.id && one.brandId === brand(brandId).id)

/** What the applicant is told, by the status reached. */
const TOLD: Record<number, number> = {
  [OLD_SUPERIOR]: NEWS.atOldSuperior,
  [NEW_SUPERIOR]: NEWS.atNewSuperior,
  [FINAL_REVIEW]: NEWS.inFinalReview,
  [CHANGED]: NEWS.referrerChanged,
  [REFUSED_BY_PLATFORM]: NEWS.refusedByPlatform,
  [REFUSED_BY_SUPERIOR]: NEWS.refusedBySuperior,
}

/**
 * The time is passed for seeded messages, so that they date from the step that led to the review;
 * reach leaves it out.
 */
function askReviewer(world: World, one: Application, at?: number) {
  const name = world.userById(one.userId)!.nickName
  const leaving = one.status === OLD_SUPERIOR
  tellTeam(
    world,
    world.userById(reviewerOf(one)),
    leaving ? NEWS.memberWantsToLeave : NEWS.memberWantsToJoin,
    one.brandId,
    {
      id: one.id,
      title: '推荐人修改待审核',
      ...(at && { at }),
      content: `${name}申请${leaving ? '更换推荐人' : '加入您的团队'}，请在${AUTO_AUDIT_DAYS}天内审核。`,
    },
  )
}
// Seeded applications haven't gone through reach, so their reviewers are asked here.
centreMessages.alsoSeed('referrer', (_, world) => {
  for (const one of applications(world)) askReviewer(world, one, one.steps[0]!.at)
})

/**
 * Each change of status after submission goes through here. The status is settled first, with
 * skipped reviews and the circle check, then the referrer is replaced, and the messages come last
 * because they name the final outcome.
 */
function reach(world: World, one: Application, status: number, step: Step) {
  one.steps.unshift(step)
  one.status = status
  // A step without a superior is left out, and so is that of an agent who has asked for the change himself.
  if (one.status === OLD_SUPERIOR && !one.oldSuperiorId) one.status = NEW_SUPERIOR
  // Comes after the old superior's check so that both reviews can drop out at once: without an old
  // superior, and with the new one as submitter, 20 becomes 30 and then 40.
  if (one.status === NEW_SUPERIOR && ['', one.submitterId].includes(one.newSuperiorId)) one.status = FINAL_REVIEW

  const user = world.userById(one.userId)!
  // Another change may have put the new referrer below the applicant meanwhile.
  if (one.status === CHANGED && leads(world, user, world.userById(one.newRefereeId), one.brandId)) {
    one.status = REFUSED_BY_PLATFORM
    // Replaces the step of consent just added, so the history shows a refusal and no approval
    // before it.
    one.steps[0] = { code: reviews[FINAL_REVIEW]!.refused, at: step.at, remark: '新推荐人已是申请人团队中的成员' }
  }
  // The status is read again, since the check above may have turned the change into a refusal.
  if (one.status === CHANGED) {
    // Touches the standing in this one brand; the applicant's other brands keep their referrers.
    standing(user, one.brandId)!.refereeId = one.newRefereeId
    // A second step at the same moment, put on top, so the message below speaks of the finished
    // change and not of the final review.
    one.steps.unshift({ code: 130, at: step.at, remark: '已加入新的团队' })
    tellTeam(world, world.userById(one.newRefereeId), NEWS.memberJoined, one.brandId, {
      id: one.id,
      title: '新成员加入',
      content: `${user.nickName}已加入您的团队。`,
    })
  }
  askReviewer(world, one)
  const code = TOLD[one.status]
  const content = `${user.nickName}的推荐人修改申请：${stepNames[one.steps[0]!.code]}。`
  // A withdrawal has no code and tells nobody. The set keeps somebody who asked for himself from
  // being told twice.
  for (const id of code ? new Set([one.userId, one.submitterId]) : [])
    tellTeam(world, world.userById(id), code!, one.brandId, { id: one.id, title: statusNames[one.status]!, content })
}

/**
 * Checks the words and nothing else: whether the change is allowed must be settled by the caller.
 */
export function submit(
  world: World,
  brandId: number | string,
  user: User,
  newReferee: User,
  { fixedModifyReason, customModifyReason, detail, detailImgVideo }: Words,
) {
  if (!detail?.trim() || !(fixedModifyReason || customModifyReason?.trim())) refuse('请填写修改理由和补充描述')
  // Picks the four fields, because callers pass all that was sent and record later spreads these
  // words into its answer.
  const words = { fixedModifyReason, customModifyReason, detail, detailImgVideo }
  applications(world).unshift(
    draft(world, world.next('referrerApplication', 8201), brand(brandId).id, user, newReferee, world.user, words),
  )
}
/**
 * The status must be one of the four reviews, or the lookup finds nothing and throws. At 20,
 * consent leads to status 30 with step 40, and a refusal to status 90 with step 60.
 */
export function decide(world: World, one: Application, agreed: boolean, step: Omit<Step, 'code' | 'at'>) {
  const { passed, refused, next } = reviews[one.status]!
  // A refusal counts as the superior's if the step names a person, so the platform must leave `by`
  // out.
  const failed = step.by ? REFUSED_BY_SUPERIOR : REFUSED_BY_PLATFORM
  reach(world, one, agreed ? next : failed, { ...step, code: agreed ? passed : refused, at: world.now() })
}
/**
 * Doesn't check who withdraws or when; the caller has to.
 */
export const withdraw = (world: World, one: Application) =>
  reach(world, one, WITHDRAWN, { code: 120, at: world.now(), by: world.user.id })

asTimePasses('referrerApplications', (world) => {
  // A superior has three days, the platform one. Both are read afresh on each turn of the loop,
  // since reach changes the reviewer and the latest step.
  const deadline = (one: Application) => one.steps[0]!.at + (reviewerOf(one) ? AUTO_AUDIT_DAYS : 1) * DAY
  for (const one of applications(world))
    while (isOpen(one) && deadline(one) <= world.now()) {
      const { overdue, next } = reviews[one.status]!
      // The step is dated at its deadline and not now, so a long jump of the clock goes through
      // the reviews as if watched. With both superiors silent they end after 1, 4, 7 and 8 days.
      reach(world, one, next, { code: overdue, at: deadline(one) })
    }
})

control(
  'referrer',
  ({ id, to, why = '资料不完整' }: { id?: number; to: 'passed' | 'refused'; why?: string }, world) => {
    // Without an id it takes the newest application of all, whatever its status, and the next line
    // may then refuse it.
    const one = applications(world).find((other) => !id || other.id === Number(id))
    if (!one || !isOpen(one) || reviewerOf(one)) refuse("it isn't the platform's turn")
    decide(world, one, to === 'passed', to === 'passed' ? {} : { remark: why })
    return { id: one.id, status: one.status }
  },
)

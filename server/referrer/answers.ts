/*
 * Answers the requests about changing a referrer: who may ask, what has been asked, and what the
 * superiors decide. A new request passes hindrance (is this person free to change?) and unfit (may
 * that one become the referrer?) before submit stores it; later requests look the application up
 * through application, toReview or submitted, which refuse whoever has no part in it. The stored
 * list is shared by these handlers and kept newest first, and record turns an entry into what the
 * pages show. Refusals are thrown, so the lines after a check can rely on it.
 */
import { getBrandSuperior, getFixBrandSuperior } from '@/api/brand'
import * as api from '@/api/referrer'
import { memberInquiry } from '@/api/team'
import { GRADE } from '@/api/user'
import { plainMobile } from '@/common/phone'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { phoneFor } from '../booking/rights'
import { brand, gradeName } from '../brands/brands'
import { personCard } from '../brands/cards'
import { activeAt, certificateOf, gradeOf, isActive, leads, refereeOf, standing, superiorOf } from '../brands/standings'
import { paged } from '../paged'
import { DAY, timeText } from '../units'
import type { World } from '../world'
import {
  applications,
  applicationsOf,
  AUTO_AUDIT_DAYS,
  CHANGED,
  decide,
  hasFailed,
  isOpen,
  NEW_SUPERIOR,
  reasons,
  reviewerOf,
  statusNames,
  stepNames,
  submit,
  withdraw,
  WITHDRAWN,
  type Application,
} from './applications'

type Id = number | string
const STORE_BRAND = 10046

/** Why somebody's referrer can't be changed now, by the codes that the agent's pages know. */
function hindrance(world: World, user: User, brandId: Id) {
  // Nothing is returned when the change may go ahead. Somebody outside the brand is refused
  // outright instead of getting a status, so callers that only want to know must look at standing
  // first.
  const own = applicationsOf(world, user, brandId)
  if (!standing(user, brandId)) refuse('尚未加入该品牌')
  if (gradeOf(user, brandId) === GRADE.agent) return { status: 1, why: '总代不能修改推荐人' }
  if (own.some(isOpen)) return { status: 3, why: '您已有审核中的推荐人修改申请' }
  // The year runs from the latest step, which for a finished change is the moment it took effect.
  // A change 364 days old still blocks, one of 365 days doesn't.
  if (own.some(({ status, steps }) => status === CHANGED && world.now() - steps[0]!.at < 365 * DAY))
    return { status: 5, why: '距离上次修改推荐人未满一年，暂不能修改' }
}
/** Why this one can't become the referrer. */
function unfit(world: World, user: User, referee: User | undefined, brandId: Id) {
  // People are compared as objects here, not by id, so both must come from the same world.
  if (referee === user) return '不能选择自己作为推荐人'
  // checked takes the referee as present once no reason is left, so this line has to turn away an
  // undefined one.
  if (!isActive(referee, brandId)) return '该用户暂无推荐权限，请更换推荐人'
  if (referee === refereeOf(world, user, brandId)) return '新推荐人不能与原推荐人相同'
  if (leads(world, user, referee, brandId)) return '不能选择自己团队中的成员作为推荐人'
}
function checked(world: World, brandId: Id, refereeId: Id) {
  const referee = world.userById(refereeId)
  // The applicant's own hindrance is named before anything about the chosen referrer; unfit isn't
  // even asked when there is one.
  const why = hindrance(world, world.user, brandId)?.why ?? unfit(world, world.user, referee, brandId)
  return why ? refuse(why) : referee!
}

function record(world: World, one: Application): api.Application {
  // The old referrer may be missing and is then shown as 无; the other three are taken to exist.
  const [user, before, after, submitter] = [one.userId, one.oldRefereeId, one.newRefereeId, one.submitterId].map((id) =>
    world.userById(id),
  )
  const step = one.steps[0]!
  // The words come first so that no field of theirs can replace one set below. submitWay is 0 for
  // somebody who asked for himself and 1 when another did. isShow marks a failed or withdrawn
  // application whose applicant could ask again now, and isShowBtn a finished change seen by the
  // new referrer or new superior.
  return {
    ...one.words,
    id: one.id,
    brandsId: one.brandId,
    brandName: brand(one.brandId).name,
    brandLogo: brand(one.brandId).logo,
    applyUserId: one.userId,
    userNickName: user!.nickName,
    userAvatar: user!.avatar,
    oldRefereeId: one.oldRefereeId,
    oldRefereeNickName: before?.nickName ?? '无',
    oldRefereeAvatar: before?.avatar ?? '',
    newRefereeId: one.newRefereeId,
    newRefereeNickName: after!.nickName,
    newRefereeAvatar: after!.avatar,
    oldSuperiorId: one.oldSuperiorId,
    newSuperiorId: one.newSuperiorId,
    submitWay: user === submitter ? 0 : 1,
    submitUserId: one.submitterId,
    submitUserNickName: submitter!.nickName,
    applyStatus: one.status,
    applyStatusNameStr: statusNames[one.status]!,
    progressStatus: step.code,
    applyProgressStatusNameStr: stepNames[step.code]!,
    progressCreateTime: timeText(step.at),
    remark: step.remark ?? '',
    modifyRefereeAutoAuditDays: AUTO_AUDIT_DAYS,
    isShow: hasFailed(one) && !hindrance(world, user!, one.brandId),
    isShowBtn: Number(one.status === CHANGED && [one.newRefereeId, one.newSuperiorId].includes(world.user.id)),
  }
}
/**
 * The brand is filtered before paging, so pages and totals count that brand alone; an empty or
 * zero brandsId keeps all brands.
 */
const listed = (
  world: World,
  list: Application[],
  { brandsId, page, limit }: Record<'brandsId' | 'page' | 'limit', Id>,
) =>
  paged(
    list.filter(({ brandId }) => !brandsId || brandId === brand(brandsId).id).map((one) => record(world, one)),
    page,
    limit,
  )

/** Only for those whom it concerns. */
function application(world: World, id: Id) {
  const one = applications(world).find((other) => other.id === Number(id))
  const concerned = one && [
    one.userId,
    one.submitterId,
    one.oldRefereeId,
    one.newRefereeId,
    one.oldSuperiorId,
    one.newSuperiorId,
  ]
  // A missing application and one that doesn't concern the user get the same words, so the answer
  // doesn't tell which ids exist.
  return one && concerned?.includes(world.user.id) ? one : refuse('申请记录不存在')
}
/**
 * While the platform has its turn, and once the application is closed, reviewerOf gives an empty
 * id that matches no superior. A second decision on the same step is therefore refused too, unless
 * the same person is also the next reviewer.
 */
function toReview(world: World, id: Id) {
  const one = application(world, id)
  return reviewerOf(one) === world.user.id ? one : refuse('该申请的状态已变更，无需您审核')
}
function submitted(world: World, id: Id) {
  const one = application(world, id)
  return one.submitterId === world.user.id ? one : refuse('只有提交人可以操作')
}

/**
 * Numbers come from the position in the list, so a rule can be inserted without renumbering. The
 * year without another change is written out here and counted as 365 days in hindrance: change
 * both together.
 */
const rules = (who: string) =>
  [
    `推荐人关系到${who}在该品牌获得的服务，请在确有需要时再申请修改。`,
    '每个品牌的推荐人相互独立，本次申请只修改当前品牌的推荐人。',
    '申请需经平台初审、上级审核和平台终审，任何一步未通过，申请即告结束。',
    `上级应在${AUTO_AUDIT_DAYS}天内完成审核，超时未审核的，视为同意。`,
    '平台终审开始之前，提交人可以随时撤销申请。',
    '新推荐人必须是该品牌已激活的会员，且不能是本人或本人团队中的成员。',
    `修改成功后，${who}的团队成员将一同转入新的团队；此前订单产生的收益不作调整。`,
    '修改成功后一年内不能再次修改。',
    '请如实填写理由，并尽量提供沟通记录等图片或视频作为凭证。',
    '以利益诱导他人修改推荐人的，平台有权驳回申请并追究责任。',
  ]
    .map((text, i) => `<p>${i + 1}. ${text}</p>`)
    .join('')
answer(getFixBrandSuperior, () => rules('您'))
answer(api.proxyModifyRefereeNotice, () => ({ proxyModifyRefereeExplain: rules('客户') }))
answer(api.getUpdateRefereeReason, () => reasons)
answer(api.proxyModifyRefereeReason, () => reasons)

answer(getBrandSuperior, ({ brandsId }, world) => {
  const { user } = world
  const adviser = (one?: User) =>
    one
      ? {
          ...personCard(one, brandsId),
          realName: one.realName,
          phone: one.phone,
          weixin: one.weixin,
          certificate: certificateOf(one, brandsId),
          certificateSwitch: 0,
        }
      : null
  // What somebody else has asked for and withdrawn is no news to him.
  const latest = applicationsOf(world, user, brandsId).find(
    ({ status, submitterId }) => status !== WITHDRAWN || submitterId === user.id,
  )
  // standing is asked before hindrance, which would otherwise refuse the whole answer to somebody
  // outside the brand instead of giving 0.
  return {
    refereeUser: adviser(refereeOf(world, user, brandsId)),
    superiorUser: adviser(superiorOf(world, user, brandsId)),
    applyStatus: latest?.status ?? null,
    remark: latest?.steps[0]!.remark ?? '',
    canChangeReferee: standing(user, brandsId) && !hindrance(world, user, brandsId) ? 1 : 0,
  }
})

// checked returns the referrer or throws, so this is true or a refusal, never false.
answer(api.checkNewReferee, ({ brandsId, newRefereeId }, world) => !!checked(world, brandsId, newRefereeId))
answer(api.saveUpdateRefereeApply, (sent, world) => {
  // The checks run again here, as the argument is worked out before submit is entered; an earlier
  // checkNewReferee may be out of date.
  submit(world, sent.brandsId, world.user, checked(world, sent.brandsId, sent.newRefereeId), sent)
  return true
})
// Chosen by applicant, so it includes what somebody else has submitted for the user.
answer(api.changeRefereeHis, (query, world) =>
  listed(
    world,
    applications(world).filter(({ userId }) => userId === world.user.id),
    query,
  ),
)
answer(api.applyDetail, ({ applyId }, world) => record(world, application(world, applyId)))
answer(api.progressList, ({ applyId, page, limit }, world) => {
  // A step without a person finds nobody, which leaves name and avatar empty and sets operatorType
  // to 1.
  const steps = application(world, applyId).steps.map(({ code, at, by = '', remark = '', img = '' }) => {
    const { avatar = '', nickName = '' } = world.userById(by) ?? {}
    return {
      progressStatus: code,
      applyProgressStatusNameStr: stepNames[code]!,
      operatorType: by ? 0 : 1,
      userAvatar: avatar,
      userNickName: nickName,
      createTime: timeText(at),
      remark,
      img,
    }
  })
  return paged(steps, page, limit)
})
answer(api.applyRevocation, ({ applyId }, world) => {
  const one = submitted(world, applyId)
  // Statuses rise along the way: 10, 20 and 30 can still be withdrawn, 40 and above can't.
  if (one.status > NEW_SUPERIOR) refuse('该申请的状态已变更，无法撤销')
  withdraw(world, one)
  return true
})
answer(api.delRecord, ({ applyId }, world) => {
  const one = submitted(world, applyId)
  // Withdrawn applications count as failed here and can go. A finished change must stay, because
  // hindrance finds the year's wait in it.
  if (!hasFailed(one)) refuse('该申请不能删除')
  // Removes from the stored list itself; application found the entry in that same list, so indexOf
  // can't miss.
  applications(world).splice(applications(world).indexOf(one), 1)
})

answer(api.auditPage, (query, world) => {
  // Holds applications from the moment they are submitted, also before this superior's turn and
  // after it.
  const mine = applications(world).filter((one) => [one.oldSuperiorId, one.newSuperiorId].includes(world.user.id))
  const waiting = mine.filter((one) => reviewerOf(one) === world.user.id)
  const found = listed(world, Number(query.type) ? mine : waiting, query)
  // Counted with the same brand filter as the page, and from the waiting ones even when the page
  // shows the others. The total then goes onto each record of the page.
  const toAuditCount = listed(world, waiting, query).total
  return { ...found, records: found.records.map((one) => ({ ...one, toAuditCount })) }
})
answer(api.applyCheck, ({ applyId }, world) => !!toReview(world, applyId))
answer(api.applyAudit, ({ applyId, auditType, remark, img }, world) => {
  const one = toReview(world, applyId)
  // Zero agrees and other numbers refuse; a refusal needs a reason that isn't blank.
  const agreed = Number(auditType) === 0
  if (!agreed && !remark.trim()) refuse('请填写原因')
  decide(world, one, agreed, { by: world.user.id, remark, img })
  return true
})
answer(api.getNewUserCheck, ({ applyId }, world) => {
  const { userId, brandId } = application(world, applyId)
  if (!leads(world, world.user, world.userById(userId), brandId)) refuse('该成员已不在您的团队中')
})

answer(memberInquiry, ({ params, brandId }, world) => {
  // A grade below member in one brand is enough, whichever brand is being asked about.
  if (!world.user.standings.some(({ grade }) => grade < GRADE.member)) refuse('仅总代和VIP客户可以查询会员')
  // The entry is tried as a user id first and as a phone number after that.
  const user = world.userById(params) ?? world.userByPhone(plainMobile(params))
  const own = user?.standings.filter((one) => !brandId || one.brandId === brand(brandId).id) ?? []
  // Somebody known but not in the chosen brand gets the same answer as a stranger.
  if (!user || !own.length) refuse('未查询到该会员')
  // One row for each brand the person belongs to, so the row's id joins user and brand.
  // changeRefereeStatus says whether the asking user would do as the new referrer; it leaves out
  // the member's own hindrances, which eligibility looks at later.
  return own.map(({ brandId: id, grade, vipGrade, noCommission }) => {
    const [referee, superior, at] = [refereeOf(world, user, id), superiorOf(world, user, id), activeAt(user, id)]
    return {
      id: `${user.id}-${id}`,
      userId: user.id,
      nickName: user.nickName,
      realName: user.realName,
      avatar: user.avatar,
      phone: phoneFor(world, user, plainMobile(params)),
      brandId: id,
      brandName: brand(id).name,
      brandLogo: brand(id).logo,
      grade,
      vipGrade,
      gradeName: gradeName(grade, vipGrade),
      brandsDivideCommission: noCommission ? 1 : 0,
      memberStatus: at ? 1 : 0,
      activeTime: at ? timeText(at) : '',
      refereeId: referee?.id ?? '',
      recommenderName: referee?.nickName ?? '',
      recommenderAvatar: referee?.avatar ?? '',
      superiorName: superior?.nickName ?? '',
      superiorAvatar: superior?.avatar ?? '',
      changeRefereeStatus: unfit(world, user, world.user, id) ? 0 : 1,
      certificateSwitch: 0,
      certificate: certificateOf(user, id),
    }
  })
})

/**
 * Asks whether the logged-in user may become this customer's referrer. Status 0 means yes. 4 and 2
 * are decided here, while 1, 3 and 5 come from hindrance: a customer with an open application
 * gives 3. What unfit objects to is a refusal, not a status.
 */
function eligibility(world: World, customer: User, brandId: Id): api.Eligibility {
  if (gradeOf(world.user, brandId) === GRADE.member) return { status: 4, limitStr: gradeName(GRADE.member) }
  // The id may arrive as text, so it is made a number before comparing.
  if (Number(brandId) === STORE_BRAND) return { status: 2, limitStr: '' }
  const why = unfit(world, customer, world.user, brandId)
  return why
    ? refuse(why)
    : { status: hindrance(world, customer, brandId)?.status ?? 0, limitStr: gradeName(GRADE.agent) }
}
const customerOf = (world: World, id: Id) => world.userById(id) ?? refuse('客户不存在')
answer(api.checkModifyReferer, ({ brandId, userId }, world) => eligibility(world, customerOf(world, userId), brandId))
answer(api.proxySaveUpdateRefereeApply, (sent, world) => {
  const customer = customerOf(world, sent.applyUserId)
  // Any status but 0 stops the request, so the page's earlier check needn't be relied on.
  if (eligibility(world, customer, sent.brandsId).status) refuse('当前不能为该客户修改推荐人')
  // The user is the new referrer here, and submit also notes him as submitter. That is why reach
  // can leave out his own review.
  submit(world, sent.brandsId, customer, world.user, sent)
})
// Leaves out what the user asked for himself; changeRefereeHis lists that.
answer(api.proxyApplyRecord, (query, world) =>
  listed(
    world,
    applications(world).filter(({ submitterId, userId }) => submitterId === world.user.id && userId !== submitterId),
    query,
  ),
)

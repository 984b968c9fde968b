/*
 * Answers what promoters and receivers ask about discount cards: which there are, how they are
 * doing, and whether and to whom one can be given. Reading starts from a promotion, joins its
 * claims with their vouchers and orders, and condenses them into figures or lists. Lookups through
 * `own` demand a quota for the card, those through `byId` are open to others. Giving first checks
 * stock, quota and the receiver's limit, and only then writes vouchers and claims, from which the
 * next figures are counted afresh.
 */
import * as api from '@/api/concessionCards'
import { maskPhone } from '@/common/phone'
import type { User } from '../account/users'
import { answer, refuse } from '../answer'
import { mayServe, phoneFor, servedBy } from '../booking/rights'
import { brand } from '../brands/brands'
import { counterOrders } from '../counter/orders'
import { coveredGroups, discount } from '../coupon/answers'
import { NEWS, STORE_SERVICE, tell } from '../messages/tell'
import { allOrders } from '../order/orders'
import { paged } from '../paged'
import { madeOnce } from '../repeats'
import { staffStoreOf } from '../stores/stores'
import { timeText, yuan } from '../units'
import type { World } from '../world'
import { give, givenBy, heldBy, promotions, quotaLeft, ruleOf, type Promotion } from './promotions'

type Text = string | number
const byId = (world: World, id: Text) =>
  promotions(world).find(({ ruleId }) => ruleId === String(id)) ?? refuse('优惠卡不存在')
/**
 * Having an entry in `quotas` is what counts, even when that quota is used up: a promoter keeps
 * seeing a card they have given away entirely.
 */
function own(world: World, id: Text) {
  const promotion = byId(world, id)
  return world.user.id in promotion.quotas ? promotion : refuse('您没有该优惠卡的推广权限')
}
/**
 * At the very moment of `claimUntil` the card can still be given; it has ended just after.
 */
const hasEnded = (world: World, promotion: Promotion) => ruleOf(world, promotion).claimUntil < world.now()
const who = ({ id, avatar, nickName, phone }: User) => ({ id, avatar, nickName, phone })

/** Whose figures the caller sees: of a store's card all who work there, else only their own. */
function colleagues(world: World, { publishWay, quotas }: Promotion) {
  // False for cards that aren't given by stores, and then only the caller's own id passes the
  // filter. Colleagues appear only if they have a quota for this card themselves.
  const store = publishWay === api.BY_STORES && staffStoreOf(world, world.user)
  return Object.keys(quotas).filter(
    (id) => id === world.user.id || (store && staffStoreOf(world, world.userById(id)!) === store),
  )
}

/**
 * Joins each claim with the order its voucher was spent on, adding `usedAt` and, once paid,
 * `deal`. Figures and the list of receivers both build on this, so they agree.
 */
const withOrders = (world: World, promotion: Promotion, promoterIds: string[]) =>
  givenBy(world, promotion, promoterIds).map((claim) => {
    const { orderId } = claim.voucher
    const named = ({ id }: { id: string }) => id === orderId
    // The voucher doesn't say which kind of order took it, so both books are searched. If neither
    // has it, `past` stands in and counts as paid, since a missing status isn't 0.
    const placed = allOrders(world).find(named) ?? counterOrders(world).find(named)
    const order = placed ? { total: placed.total, at: placed.createdAt } : claim.past
    // An order counts once it is paid; the card is taken from the moment that it's placed.
    return {
      ...claim,
      usedAt: order?.at,
      deal: order && placed?.status !== 0 ? { id: orderId!, total: order.total } : undefined,
    }
  })

/**
 * `useAmount` counts cards with any order, `orderAmount` only paid ones, so the second may lag
 * behind the first. The seeded claims of USER.staff on 8221 give 3 sent, 2 used, 2 deals and 23840
 * + 12050 = 35890 cents.
 */
function figures(world: World, promotion: Promotion, promoterIds: string[]) {
  const given = withOrders(world, promotion, promoterIds)
  const deals = given.flatMap(({ deal }) => deal ?? [])
  return {
    sendAmount: given.length,
    useAmount: given.filter(({ voucher }) => voucher.orderId).length,
    orderAmount: deals.length,
    orderTotalMoney: yuan(deals.reduce((sum, { total }) => sum + total, 0)),
  }
}

/**
 * `promoterId` decides whose quota is shown, `receiverId` whose cards are counted; without a
 * receiver `userGetAmount` is 0.
 */
function cardRecord(world: World, promotion: Promotion, promoterId: string, receiverId?: string): api.PromotedCard {
  const rule = ruleOf(world, promotion)
  const { name, logo } = brand(rule.brandId)
  // The discount's fields come first, so the ones below win where names coincide. A rule with a
  // fixed end has expiration type 0; otherwise the hours count from receipt. A rule of 50 / 24
  // days gives 50 hours, rounded because the division leaves a fraction.
  return {
    ...discount(rule),
    id: rule.id,
    brandsId: rule.brandId,
    brandsName: name,
    brandsLogo: logo,
    concessionCardName: rule.name,
    remark: rule.remark,
    expirationType: rule.until ? 0 : 1,
    effectiveHours: Math.round(rule.days * 24),
    endTime: rule.until ? timeText(rule.until) : '',
    activityStartTime: timeText(rule.claimFrom),
    activityEndTime: timeText(rule.claimUntil),
    status: hasEnded(world, promotion) ? api.PROMOTION.ended : api.PROMOTION.running,
    publishWay: promotion.publishWay,
    publishRemark: promotion.remark,
    publishTotal: promotion.quotas[promoterId] ?? 0,
    remainingPublishTotal: quotaLeft(world, promotion, promoterId),
    stock: rule.left,
    userLimitAmount: rule.perUser,
    userGetAmount: heldBy(world, promotion, receiverId),
  }
}
/**
 * The quota shown is the caller's own, while the figures cover all their colleagues on a store's
 * card.
 */
const withFigures = (world: World, promotion: Promotion) => ({
  ...cardRecord(world, promotion, world.user.id),
  ...figures(world, promotion, colleagues(world, promotion)),
})

answer(api.getconcessionCards, ({ type, page, limit }, world) => {
  const { id } = world.user
  // Ended promotions are listed only for type 2; any other type shows those still open.
  const listed = promotions(world).filter((one) => id in one.quotas && (Number(type) === 2 || !hasEnded(world, one)))
  return paged(
    listed.map((one) => withFigures(world, one)),
    page,
    limit,
  )
})
// Type 1 is the card as seen for one receiver, with the number they already hold; any other type
// brings the figures instead.
answer(api.getConcessionCardsDetail, ({ id, type, userId }, world) =>
  Number(type) === 1
    ? cardRecord(world, own(world, id), world.user.id, servedBy(world, userId).id)
    : withFigures(world, own(world, id)),
)
answer(api.getConcessionCardGoods, ({ concessionCardId }, world) =>
  coveredGroups(world, ruleOf(world, byId(world, concessionCardId))),
)

answer(api.getConcessionDetail, ({ concessionCardId, page, limit }, world) => {
  const promotion = own(world, concessionCardId)
  const given = withOrders(world, promotion, colleagues(world, promotion))
  return paged(
    given.map(({ voucher, promoterId, byHand, usedAt, deal }) => {
      // Both people must still exist, since their fields are read without a check.
      const [user, origin] = [world.userById(voucher.userId)!, world.userById(promoterId)!]
      // The receiver's number is masked for callers who may not serve them. `status` turns 1 as
      // soon as an order takes the card, but `orderList` stays empty until that order is paid.
      return {
        id: voucher.id,
        userId: user.id,
        userAvatar: user.avatar,
        userNickName: user.nickName,
        userPhone: mayServe(world, user) ? user.phone : maskPhone(user.phone),
        originType: Number(byHand),
        originUserId: origin.id,
        originUserAvatar: origin.avatar,
        originUserNickName: origin.nickName,
        originUserPhone: origin.phone,
        getTime: timeText(voucher.gotAt),
        status: Number(!!voucher.orderId),
        useTime: usedAt ? timeText(usedAt) : null,
        orderList: deal ? [{ id: deal.id, totalMoney: yuan(deal.total) }] : [],
        orderTotalMoney: yuan(deal?.total ?? 0),
      }
    }),
    page,
    limit,
  )
})
answer(api.getPublishPage, ({ concessionCardId, page, limit }, world) => {
  const promotion = own(world, concessionCardId)
  return paged(
    colleagues(world, promotion).map((id) => {
      const { avatar, nickName, phone } = world.userById(id)!
      // The figures are taken for one promoter at a time, so somebody who has given nothing still
      // gets a row of zeros.
      const { sendAmount, useAmount, orderAmount, orderTotalMoney } = figures(world, promotion, [id])
      return {
        publishId: id,
        avatar,
        name: nickName,
        phone,
        receiveNum: sendAmount,
        applyNum: useAmount,
        orderDealCount: orderAmount,
        dealTotalAmount: orderTotalMoney,
      }
    }),
    page,
    limit,
  )
})

answer(api.queryCardInfo, ({ id }, world) => {
  const promotion = byId(world, id)
  const left = (promoterId: string) => quotaLeft(world, promotion, promoterId)
  // The card is shown with the quota of whoever has most left. For 8221 as seeded that is
  // USER.staff with 50 - 3 = 47, against 20 - 1 = 19 for USER.clerk.
  const [promoterId = ''] = Object.keys(promotion.quotas).sort((one, other) => left(other) - left(one))
  return cardRecord(world, promotion, promoterId, world.visitor?.id)
})

answer(api.queryMyTeamForConcession, ({ concessionCardId, q = '', page, limit }, world) => {
  // Called only for its refusal: without a quota for the card nobody gets the list.
  own(world, concessionCardId)
  const team = world.users.filter(
    (user) => user !== world.user && !user.locked && user.id.includes(q) && mayServe(world, user),
  )
  return paged(team.map(who), page, limit)
})
const promotes = (world: World, { id }: User) => promotions(world).some(({ quotas }) => id in quotas)
/** Whoever promotes cards is known to those who get one. */
answer(api.queryUserOrStore, ({ id }, world) => {
  const asked = world.userById(id)
  // A promoter can be looked up by anybody; everyone else has to pass servedBy.
  const user = asked && promotes(world, asked) ? asked : servedBy(world, id)
  return {
    ...who(user),
    phone: phoneFor(world, user),
    userBrandInfos: user.standings.map(({ brandId, grade, vipGrade }) => ({ brandId, grade, vipGrade })),
  }
})

/**
 * Stock is shared by all promoters and the quota belongs to one, so either can run out first and
 * both are tested. Every refusal carries NOT_TO_GIVE, which sets it apart from the receiver's
 * limits.
 */
function checkGiver(world: World, promotion: Promotion, promoterId: string, amount = 1) {
  if (!(promoterId in promotion.quotas)) refuse('没有该优惠卡的推广权限', api.NOT_TO_GIVE)
  if (hasEnded(world, promotion)) refuse('该优惠卡的推广已结束', api.NOT_TO_GIVE)
  if (ruleOf(world, promotion).left < amount) refuse('该优惠卡库存不足', api.NOT_TO_GIVE)
  if (quotaLeft(world, promotion, promoterId) < amount) refuse('该优惠卡的剩余推广张数不足', api.NOT_TO_GIVE)
}
answer(api.sendPermissionsCheck, ({ concessionCardId }, world) =>
  checkGiver(world, byId(world, concessionCardId), world.user.id),
)

/** A promoter hands cards to somebody they serve; anybody else takes one for themselves. */
answer(api.getConcessionCard, (sent, world) => {
  const promotion = byId(world, sent.concessionCardId)
  const claiming = String(sent.userId) === world.user.id
  // Somebody claiming from a link uses up the quota of the link's promoter. Somebody handing out
  // always uses their own, and a sent `originUserId` is ignored.
  const promoterId = claiming ? String(sent.originUserId) : world.user.id
  const receiver = servedBy(world, sent.userId)
  const amount = Number(sent.amount)
  // A missing amount becomes NaN and fails here. A link gives one card at a time.
  if (!Number.isInteger(amount) || amount < 1 || (claiming && amount > 1)) refuse('发放张数有误')
  madeOnce(world, sent, () => {
    // All checks come before the first card is written, so a refused request for several leaves
    // none behind.
    checkGiver(world, promotion, promoterId, amount)
    const { perUser, name } = ruleOf(world, promotion)
    const held = heldBy(world, promotion, receiver.id)
    if (receiver.id === promoterId) refuse('不能领取自己推广的优惠卡', api.NOT_TO_GET)
    // The whole amount has to fit: with a limit of 3 and 2 already held, asking for 2 more is
    // refused, not cut down to 1.
    if (held + amount > perUser) refuse(`每人限领${perUser}张，已领取${held}张`, api.NOT_TO_GET)
    // One call for each card, as every voucher has its own id and claim.
    for (let given = 0; given < amount; given++) give(world, promotion, promoterId, receiver.id)
    // Who takes a card themselves needs no message about it.
    if (!claiming)
      tell(world, receiver, STORE_SERVICE, NEWS.silent, {
        title: '优惠卡到账通知',
        content: `${world.user.nickName}送给您${amount}张${name}，可在个人中心【优惠卡】查看。`,
      })
    return { id: receiver.id, status: 0 }
  })
})

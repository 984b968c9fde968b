/*
 * Answers the requests about coupons and discount cards: browsing what is on offer, claiming it,
 * and listing what a user holds with the goods it covers. Two kinds of record run through it: a
 * `VoucherRule` says what is given, a `Voucher` is one user's copy, and `held` joins them.
 * Claiming adds a voucher and lowers the rule's `left`, and later lists are worked out from those
 * two. Whether a voucher is unused, used or void is not stored but derived from its order, its end
 * and its rule at the time of asking.
 */
import * as api from '@/api/coupon'
import { CLAIM, COVERS, DISCOUNT_CARD } from '@/api/coupon'
import { PHASE, SALE } from '@/api/goods'
import { answer, refuse } from '../answer'
import { brand, gradeName } from '../brands/brands'
import { cardTypes } from '../cards/cardTypes'
import { cardTypeRecord } from '../cards/present'
import { allGoods, goodById, groups } from '../goods/goods'
import { goodsRecord } from '../goods/present'
import { standing } from '../goods/prices'
import { paged } from '../paged'
import { dayText, DAY, timeText, yuan } from '../units'
import type { World } from '../world'
import { covers, held, type Held } from './rules'
import { allVoucherRules, allVouchers, type VoucherRule } from './vouchers'

/**
 * Rules keep money in cents and the client gets yuan. `rebate` is a rate and passes through
 * unconverted.
 */
export const discount = ({ category, price, rebate, maxDiscount, from }: VoucherRule): api.Discount => ({
  category,
  price: yuan(price),
  rebate,
  maxDiscount: yuan(maxDiscount),
  usageLimitation: from ? 1 : 0,
  conditionPrice: yuan(from),
})

/** 0 not claimed, 1 claimed and more to be had, 2 the limit is reached, 3 none left, 4 not entitled. */
function claimState(world: World, rule: VoucherRule) {
  // Used and expired vouchers count too, so spending a coupon does not free its place: with
  // `perUser` 1, one claim gives 2 for good. This check comes first, so a user at the limit sees 2
  // even when none are left.
  const own = held(world, world.visitor).filter((one) => one.rule === rule).length
  if (own >= rule.perUser) return 2
  if (!rule.left) return 3
  // Someone without a standing at the brand counts as grade 3. For a rule with grades '1' that
  // yields 4, while empty grades let everybody through.
  if (rule.grades && !rule.grades.split(',').includes(String(standing(world.visitor, rule.brandId)?.grade ?? 3)))
    return 4
  return own ? 1 : 0
}

function couponRecord(world: World, rule: VoucherRule): api.Coupon {
  const now = world.now()
  // Unlike the count in `claimState`, this looks for a copy that is neither used nor expired, and
  // its id is what the record hands out.
  const own = held(world, world.visitor).find(
    ({ rule: { id }, voucher }) => id === rule.id && !voucher.orderId && voucher.until > now,
  )
  // A rule ends either on a fixed day or some days after the claim, and only one set of fields is
  // filled. With `days` 30 and no `until`, the dates stay empty and the duration reads '30天'.
  return {
    ...discount(rule),
    id: rule.id,
    couponName: rule.name,
    brandsId: rule.brandId,
    brandsName: brand(rule.brandId).name,
    brandsLogo: brand(rule.brandId).logo,
    goodsType: rule.goodsType,
    goodsIds: rule.goodsIds,
    expirationType: rule.until ? 0 : 1,
    startTimeStr: rule.until ? dayText(rule.claimFrom) : '',
    endTimeStr: rule.until ? dayText(rule.until) : '',
    endTime: rule.until ? timeText(rule.until) : '',
    effectiveHoursStr: rule.until ? '' : `${rule.days}天`,
    status: now < rule.claimFrom ? PHASE.toCome : now <= rule.claimUntil ? PHASE.running : PHASE.over,
    activityStartTime: timeText(rule.claimFrom),
    userCouponStatus: claimState(world, rule),
    userGradeLimitStr: rule.grades
      .split(',')
      .filter(Boolean)
      .map((grade) => gradeName(Number(grade)))
      .join('、'),
    userLimitAmount: rule.perUser,
    getCouponRecordsId: own?.voucher.id ?? null,
    remark: rule.remark,
    delFlag: rule.withdrawn ? 1 : 0,
  }
}

/**
 * `left` is not looked at, so a coupon that has run out stays listed and shows state 3.
 */
const offered = (world: World) =>
  allVoucherRules(world).filter(
    ({ kind, claimFrom, claimUntil }) => kind === 'coupon' && claimFrom <= world.now() && claimUntil > world.now(),
  )
const rule = (world: World, id: string | number) =>
  allVoucherRules(world).find((one) => one.id === String(id)) ?? refuse('优惠券不存在')

answer(api.couponPage, ({ brandId, page, limit }, world) =>
  paged(
    offered(world)
      .filter((one) => !brandId || one.brandId === Number(brandId))
      .map((one) => couponRecord(world, one)),
    page,
    limit,
  ),
)
// The rule is looked up among all rules, not just those on offer, so a coupon whose claim period
// is over still opens.
answer(api.couponDetail, ({ id }, world) => couponRecord(world, rule(world, id)))
answer(api.couponGetGoodsCoupon, ({ goodsId }, world) =>
  offered(world)
    .filter((one) => covers(one, goodById(world, goodsId)))
    .map((one) => couponRecord(world, one)),
)

// Success is the bare number 1. A closed claim period or a state above `CLAIM.more` comes back as
// an object with a status, and the other obstacles are refusals.
answer(api.couponGetCoupon, ({ couponId }, world) => {
  const { user } = world
  const wanted = rule(world, couponId)
  // A discount card comes only from a promoter's quota.
  if (wanted.kind === 'card') refuse('优惠券不存在')
  const record = couponRecord(world, wanted)
  if (record.status === PHASE.toCome) refuse('领取还未开始')
  if (record.status === PHASE.over) return { status: 1, explain: '' }
  if (record.userCouponStatus > CLAIM.more)
    return { status: record.userCouponStatus, explain: record.userGradeLimitStr }
  const now = world.now()
  // The end is fixed at the claim: the rule's own day if it has one, otherwise now plus its days.
  // New vouchers go to the front.
  allVouchers(world).unshift({
    id: String(world.next('voucher', 8401)),
    ruleId: wanted.id,
    userId: user.id,
    gotAt: now,
    until: wanted.until ?? now + wanted.days * DAY,
    orderId: null,
  })
  // `claimState` has already turned away a rule with nothing left, so this does not go below 0.
  wanted.left -= 1
  return 1
})

/**
 * The type picks one of three tests: 0 can still be used, 1 used, 2 withdrawn or expired without
 * being used. Exactly one holds for a voucher, so a used one stays in 1 even after its rule is
 * withdrawn. Any other type matches nothing.
 */
const isType =
  (world: World, type: string | number) =>
  ({ voucher, rule: { withdrawn } }: Held) =>
    [
      !voucher.orderId && !withdrawn && voucher.until > world.now(),
      !!voucher.orderId,
      !voucher.orderId && (withdrawn || voucher.until <= world.now()),
    ][Number(type)]
const heldRecord = ({ voucher, rule: own }: Held): api.CouponRecord => ({
  ...discount(own),
  id: voucher.id,
  couponName: own.name,
  effectiveHoursStr: '',
  startTimeStr: dayText(voucher.gotAt),
  endTimeStr: dayText(voucher.until),
  remark: own.remark,
  invalidStatus: own.withdrawn ? 1 : 0,
})
function myCoupons(world: World, type: string | number, ids: string[] = []) {
  // Splitting an empty text gives one empty id. Dropping it leaves no ids, which means no
  // restriction rather than no match.
  const wanted = ids.filter(Boolean)
  const mine = held(world, world.user)
    .filter(isType(world, type))
    .filter((one) => one.rule.kind === 'coupon' && (!wanted.length || wanted.includes(one.voucher.id)))
  // One entry per brand, in the order in which the brands first turn up among the vouchers.
  return [...new Set(mine.map((one) => one.rule.brandId))].map((id) => ({
    brandsName: brand(id).name,
    brandsLogo: brand(id).logo,
    data: mine.filter((one) => one.rule.brandId === id).map(heldRecord),
  }))
}
answer(api.couponMyCouponPage, ({ type, couponIds }, world) => myCoupons(world, type, couponIds))
answer(api.haldenCouponPage, ({ type, couponIds = '' }, world) => myCoupons(world, type, couponIds.split(',')))
answer(api.couponGetCouponFeedbackId, () => ({ couponFeedbackId: 100040 }))

/**
 * Only the user's own vouchers are searched, so somebody else's id is refused like an unknown one.
 */
const mineById = (world: World, id: string | number) =>
  held(world, world.user).find(({ voucher }) => voucher.id === String(id)) ?? refuse('优惠券不存在')
answer(api.couponCheckCouponStatus, ({ recordId }, world) => ({
  isValid: !isType(world, 0)(mineById(world, recordId)),
}))

/**
 * A good that is in two groups appears under both. Groups without a covered good are dropped.
 */
export function coveredGroups(world: World, own: VoucherRule) {
  const covered = allGoods(world).filter(
    (good) => good.status !== SALE.ended && good.groups.length && covers(own, good),
  )
  return groups
    .map(({ id, name }) => ({
      id,
      groupName: name,
      data: covered.filter((good) => good.groups.includes(id)).map((good) => goodsRecord(world, good)),
    }))
    .filter(({ data }) => data.length)
}

function goodsOf(world: World, one: Held): api.CouponGoods {
  const { rule: own, voucher } = one
  // For a listed rule, `goodsIds` is matched against card types as well as goods. Other rules show
  // no card types, and `businessType` is then 0.
  const cards = own.goodsType === COVERS.listed ? cardTypes.filter(({ id }) => own.goodsIds.includes(id)) : []
  return {
    couponRecords: {
      ...heldRecord(one),
      startTime: timeText(voucher.gotAt),
      businessType: cards.length && (cards[0]!.className ? 1 : 2),
      brandsId: own.brandId,
      goodsType: own.goodsType,
      goodsIds: own.goodsIds,
    },
    haldenCardList: cards.map((type) => cardTypeRecord(world, type)),
    goodsGroupAndGoodsVOS: coveredGroups(world, own),
  }
}
answer(api.couponBrandsGoods, ({ recordId }, world) => goodsOf(world, mineById(world, recordId)))

/**
 * The order of the tests matters: used wins over withdrawn, and withdrawn over expired. Type 2 of
 * `isType` covers the last two together.
 */
const cardRecord = ({ voucher, rule: own }: Held, now: number): api.ConcessionCard => ({
  ...discount(own),
  id: voucher.id,
  concessionCardName: own.name,
  brandsId: own.brandId,
  brandsName: brand(own.brandId).name,
  brandsLogo: brand(own.brandId).logo,
  status: voucher.orderId
    ? DISCOUNT_CARD.used
    : own.withdrawn
      ? DISCOUNT_CARD.withdrawn
      : voucher.until <= now
        ? DISCOUNT_CARD.expired
        : DISCOUNT_CARD.toUse,
  goodsType: own.goodsType,
  goodsIds: own.goodsIds,
  endTime: timeText(voucher.until),
  remark: own.remark,
})
answer(api.concessionCardGoodsBrandsGoods, ({ recordId }, world) => {
  const card = mineById(world, recordId)
  if (!isType(world, 0)(card)) return refuse('该优惠卡已使用或已过期')
  return {
    concessionCardRecords: cardRecord(card, world.now()),
    goodsGroupAndGoodsVOS: goodsOf(world, card).goodsGroupAndGoodsVOS,
  }
})
// `status` is read as the type of `isType`, so 2 brings withdrawn and expired cards in one list.
answer(api.myConcessionCardPage, ({ page, limit, status }, world) =>
  paged(
    held(world, world.user)
      .filter((one) => one.rule.kind === 'card' && isType(world, status)(one))
      .map((one) => cardRecord(one, world.now())),
    page,
    limit,
  ),
)

/*
 * Keeps the growth records of buyers and answers what the app asks about level, records and
 * interests. A completed order puts a positive record at the head of the buyer's `growth`, and a
 * later refund puts a negative one there. The answers work out the level at each call from these
 * records and the gift that `growthOf` adds.
 */
import * as api from '@/api/gradeApi'
import { GRADE } from '@/api/user'
import { allUsers } from '../account/users'
import { allAfterSales, paidBack } from '../afterSale/refunds'
import { answer, refuse } from '../answer'
import { gradeName } from '../brands/brands'
import { brandRights } from '../brands/rights'
import { orderCompleted, type Order } from '../order/orders'
import { paged } from '../paged'
import { DAY, dayText, HOUR, timeText } from '../units'
import type { World } from '../world'
import { appGradeOf, growthOf, growthValue, LEVELS } from './levels'

const { GROWTH, INTERESTS_OF } = api

allUsers.alsoSeed('growth', (users, world) => {
  users.find(({ role }) => role === 'member')!.growth = Array.from({ length: 39 }, (_, i) => {
    // Starts 3 days back and goes 6 days and an hour further with each record, so the list is
    // newest first, as `grow` keeps it.
    const at = world.now() - (3 + 6 * i) * DAY - i * HOUR
    const refund = i % 9 === 2
    const amount = 29 + ((i * 37) % 70)
    return {
      type: refund ? GROWTH.refund : GROWTH.order,
      buyOrderId: `${dayText(at).slice(2).replaceAll('-', '')}${9100 + i}`,
      remark: '',
      createTime: timeText(at),
      amount: refund ? -amount : amount,
    }
  })
})

/** One for each whole yuan. */
function grow(world: World, order: Order, type: number, money: number) {
  const buyer = world.userById(order.buyerId)
  // Cuts towards zero both ways: 17920 cents bring 179, a refund of 8960 takes 89. Less than a
  // yuan gives 0 and leaves no record.
  const amount = Math.trunc(money / 100)
  if (buyer && amount)
    buyer.growth = [
      { type, buyOrderId: order.id, remark: '', createTime: timeText(world.now()), amount },
      ...(buyer.growth ?? []),
    ]
}
const REFUNDED = 50
/** Without the freight, and without what was refunded before the order was completed. */
const paidForGoods = (world: World, { id, total, freight }: Order) =>
  allAfterSales(world)
    .filter(({ orderId, status }) => orderId === id && status === REFUNDED)
    .reduce((left, { refund }) => left - refund, total - freight)
orderCompleted.on('growth', (world, order) => grow(world, order, GROWTH.order, paidForGoods(world, order)))
paidBack.on('growth', (world, { order, refund }) => {
  // Refunds before completion are already left out by `paidForGoods`, so taking them off here too
  // would count them twice. A record with the order's id shows that it has earned something.
  if (world.userById(order.buyerId)?.growth?.some(({ buyOrderId }) => buyOrderId === order.id))
    grow(world, order, GROWTH.refund, -refund)
})

answer(api.userGrade, (_, { user }) => {
  const [grade, gradeNum] = [appGradeOf(user), growthValue(user)]
  // The top level has no next one: its own threshold is given, with 0 to go. A value of 1200 is
  // level 1, with 5000 as the next threshold and 3800 to go.
  const [now, next] = [LEVELS[grade]!, LEVELS[grade + 1]]
  return {
    grade,
    gradeNum,
    gradeName: now.name,
    nextGradeName: next?.name ?? '',
    nextGradeNum: (next ?? now).from,
    subGradeNum: next ? next.from - gradeNum : 0,
    explainPic: '',
    growupPic: '',
  }
})
answer(api.growupRecords, ({ page, limit }, { user }) => paged(growthOf(user), page, limit))

const ofLevels = (type: string | number) => Number(type) === INTERESTS_OF.level
const interestsOf = (type: string | number) =>
  ofLevels(type) ? brandRights.filter(({ from }) => from === GRADE.member) : brandRights
answer(api.userInterest, ({ type }) => interestsOf(type).map(({ id, icon, showName }) => ({ id, icon, showName })))
answer(api.interestsId, ({ id, type }) => {
  const { content, from, showName } = interestsOf(type).find((one) => one.id === Number(id)) ?? refuse('权益不存在')
  // A smaller number is a better grade, so a right belongs to its own grade and the better ones.
  // By level, the lowest one is left out.
  const holders = ofLevels(type)
    ? LEVELS.slice(1).map(({ name }) => name)
    : [GRADE.member, GRADE.vip, GRADE.agent].filter((grade) => grade <= from).map((grade) => gradeName(grade))
  return {
    content,
    gradeInterests: holders.map((name) => ({ gradeName: name, rule: showName === '生日礼遇' ? '2' : '' })),
  }
})

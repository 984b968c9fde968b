// An order buys one package for one to five people; each has a share that goes its own way.
import { Hono } from 'hono'
import * as api from '@/api/examinations'
import { BALANCE, PAID_BY, PAY_FOR } from '@/api/payment'
import { dealPhone } from '@/common/phone'
import { USER } from '../account/users'
import { answer, refuse } from '../answer'
import { servedBy } from '../booking/rights'
import { paged } from '../paged'
import { payable } from '../payment/payments'
import { payTypeOf } from '../payment/payTypes'
import { sendPdf } from '../pdf'
import { asTimePasses, control, records } from '../subject'
import { cents, DAY, dayText, MINUTE, timeText, yuan } from '../units'
import { book } from '../wallet/ledger'
import type { World } from '../world'
import { examiners, ownExaminer } from './examiners'
import { NOTE, packageById, packageRecord, placeById, type Package } from './packages'

/**
 * AT numbers the states of one share and ORDER those of the whole purchase, so the two must not be
 * mixed. Several checks below compare AT values with < and >=, which makes their numeric order
 * part of the rules.
 */
const { ORDER, EXAMINATION: AT, REPORT_WAY } = api
/**
 * One person's part of an order. A deleted share stays in its order and is only hidden, so the
 * order's total still counts it; date is set when an examination day is booked.
 */
interface Share {
  id: string
  person: api.Examiner
  placeId: number
  vip: boolean
  reportWay: string
  status: number
  date?: number
  deleted?: true
}
/**
 * payerId is kept apart from userId so that a refund can go back to whoever paid. The bought
 * package lies in the order itself, so prices are read from there and not looked up again by id.
 */
interface Order {
  id: string
  userId: string
  bought: Package
  status: number
  createdAt: number
  payWay?: number
  payerId?: string
  shares: Share[]
}

/**
 * Serves both the cancelling of late orders and the closeTime shown to the app, so the deadline on
 * screen is the one that is applied.
 */
const PAY_WITHIN = DAY
const MOST_PEOPLE = 5

/** The newest first. */
export const examinationOrders = records('examinationOrders', (world): Order[] => {
  // Builds a sample order with a single share, and the share's status decides the rest. The extra
  // ten minutes put the unpaid order, with days 0, a little in the past and well inside
  // PAY_WITHIN. The share's id is made from its status, so two sample orders with the same status
  // would collide. who picks the examiner and the place alike: 1 gives the second examiner and
  // place 6202.
  const order = (id: string, packageId: number, who: number, status: number, days: number): Order => {
    const createdAt = world.now() - days * DAY - 10 * MINUTE
    // A refunded share still belongs to a paid order; refunding changes the share and leaves
    // order.status alone.
    const paid = status !== AT.unpaid && status !== AT.cancelled
    return {
      id,
      userId: USER.member,
      bought: packageById(packageId),
      createdAt,
      status: paid ? ORDER.paid : status === AT.unpaid ? ORDER.unpaid : ORDER.cancelled,
      payWay: paid ? 1 : undefined,
      shares: [
        {
          id: String(64000000 + status),
          person: examiners(world)[who]!.person,
          placeId: 6201 + who,
          vip: status === AT.booked,
          reportWay: who ? '3' : '2,3',
          status,
          date: status >= AT.booked && status <= AT.reported ? createdAt + 7 * DAY : undefined,
        },
      ],
    }
  }
  // Listed from the youngest to the oldest, because readers rely on the stored order and do not
  // sort.
  return [
    order('909', 6101, 0, AT.unpaid, 0),
    order('63000001', 6103, 2, AT.toBook, 1),
    order('63000002', 6104, 1, AT.booked, 3),
    order('63000003', 6101, 1, AT.examined, 9),
    order('63000004', 6101, 0, AT.reported, 40),
    order('63000005', 6102, 0, AT.cancelled, 52),
    order('63000006', 6103, 0, AT.refunded, 60),
  ]
})

/**
 * Index 1 is the charged price, index 0 the listed one. VIP comes on top: package 6104 with VIP
 * costs 2380 + 199 = 2579 yuan, held as 257900 cents. The vip! holds because checked refuses VIP
 * where the package has none.
 */
const shareTotal = ({ price, vip }: Package, share: Pick<Share, 'vip'>) => price[1] + (share.vip ? vip![1] : 0)
/**
 * Asks only for a package and the vip flags, so checked can add up a purchase before an order
 * exists. It reads shares directly, and deleted ones therefore count.
 */
const totalOf = ({ bought, shares }: { bought: Package; shares: Pick<Share, 'vip'>[] }) =>
  shares.reduce((sum, share) => sum + shareTotal(bought, share), 0)
/**
 * Flattens orders to pairs, since most answers need a share along with its order. Deleted shares
 * drop out here, which also makes them unknown to anyShare.
 */
const sharesOf = (orders: Order[]) =>
  orders.flatMap((order) => order.shares.filter((share) => !share.deleted).map((share) => ({ order, share })))
const anyOrder = (world: World, id: string | number) =>
  examinationOrders(world).find((one) => one.id === String(id)) ?? refuse('订单不存在')
const anyShare = (world: World, id: string | number) =>
  sharesOf(examinationOrders(world)).find(({ share }) => share.id === String(id)) ?? refuse('订单不存在')
/**
 * For reading: servedBy gets the buyer's id before the order is handed on, so an agent or staff
 * may look. Changes go through own instead.
 */
const seen = (world: World, order: Order) => servedBy(world, order.userId) && order
/**
 * Someone else's order gets the same words as an unknown id, so the reply doesn't reveal that it
 * exists.
 */
const own = (world: World, order: Order) => (order.userId === world.user.id ? order : refuse('订单不存在'))
/**
 * Guards both payment and cancelling, and tells a paid order from a cancelled one in its refusal.
 */
const unpaid = (order: Order) =>
  order.status === ORDER.unpaid ? order : refuse(order.status === ORDER.paid ? '订单已支付' : '订单已取消')

/**
 * Before and at payment an order and its shares move as one. After that each share is moved alone,
 * by the control below.
 */
function moveAll(order: Order, status: number, shareStatus: number) {
  order.status = status
  for (const share of order.shares) share.status = shareStatus
}
// due refuses an order that is paid or cancelled, so no amount is named for it. settle notes the
// way and the payer, both needed for a later refund, and opens every share for booking.
payable(PAY_FOR.examination, {
  due: (world, id) => totalOf(unpaid(anyOrder(world, id))),
  settle(world, { orderId, way, userId }) {
    const order = anyOrder(world, orderId)
    order.payWay = way
    order.payerId = userId
    moveAll(order, ORDER.paid, AT.toBook)
  },
})
// An order exactly one day old is already cancelled. The sample order 909 starts ten minutes old
// and so has 23 hours 50 minutes left.
asTimePasses('examinations', (world) => {
  for (const one of examinationOrders(world))
    if (one.status === ORDER.unpaid && world.now() - one.createdAt >= PAY_WITHIN)
      moveAll(one, ORDER.cancelled, AT.cancelled)
})
// Moves one share a step on, or refunds it, without touching the others in the order.
control('examination', ({ id, to = 'next' }: { id: string; to?: string }, world) => {
  const { order, share } = anyShare(world, id)
  // Only a share from toBook up to, but not including, reported can move. The + 1 below leans on
  // the AT numbers following one another in that range.
  if (share.status < AT.toBook || share.status >= AT.reported) refuse('not at this point')
  share.status = to === 'refunded' ? AT.refunded : share.status + 1
  if (share.status === AT.booked) share.date = world.now() + 3 * DAY
  // Only stored value is booked back to a balance, and only this share's part. With two people on
  // package 6103, refunding the one with VIP returns 899.5 + 99 = 998.5 yuan to the payer and
  // leaves the other share as it is.
  if (share.status === AT.refunded && order.payWay === PAID_BY.storedValue)
    book(world, world.userById(order.payerId!)!, 'balance', shareTotal(order.bought, share), BALANCE.refund, order.id)
  return { status: share.status }
})

/** Refuses what no sound order is; answers the shares, each with why it can't be had. */
function checked(world: World, sent: api.PhysicalOrderBody) {
  // Two kinds of objection come from here. A malformed order is refused at once, which ends the
  // call; a person who doesn't fit the package is collected with tips, so the app can show all of
  // them together.
  const bought = packageById(sent.physicalsId)
  const rows = sent.stemCellsPhysicalsOrderUserSubmitDTOS
  if (!rows.length) refuse('请添加体检人')
  if (rows.length > MOST_PEOPLE) refuse('一个订单最多5个体检人')
  // Ids are compared as numbers, so "7" and 7 count as the same person.
  if (new Set(rows.map((row) => Number(row.physicalsUserId))).size < rows.length) refuse('体检人不能重复')
  // Each row is rebuilt from the stored person and place, so what the app sends serves only as ids
  // and choices.
  const shares = rows.map(({ physicalsUserId, storesId, vip, reportWay }) => {
    // One to three ways from 1 to 3, parted by commas: "2,3" passes, while "4" or "1,2,3,1" is
    // refused.
    if (!/^[123](,[123]){0,2}$/.test(reportWay)) refuse('请选择报告送达方式')
    if (vip && !bought.vip) refuse('该套餐不提供VIP服务')
    return {
      person: ownExaminer(world, physicalsUserId).person,
      placeId: placeById(storesId).id,
      vip: !!vip,
      reportWay,
    }
  })
  // The app sends the total it showed, and a differing price stops the order. Two people on
  // package 6101, one of them with VIP, must come to 1280 + 1280 + 199 = 2759 yuan. Comparing in
  // cents keeps sums such as 899.5 exact.
  if (totalOf({ bought, shares }) !== cents(sent.totalMoney)) refuse('套餐价格已变更，请重新下单')
  // Each line of tips gives false or a text, and the false ones are filtered out. sex is compared
  // with undefined because 0, for women only, is a real limit. For package 6104 someone of 39 gets
  // a tip and someone of 40 doesn't. Address and email are asked for only if the chosen report way
  // needs them.
  const refused = shares
    .map(({ person, reportWay }) => ({
      stemCellsPhysicalsUser: person,
      tips: [
        bought.sex !== undefined && person.sex !== bought.sex && `该套餐仅限${bought.sex ? '男' : '女'}性`,
        Number(person.age) < (bought.fromAge ?? 0) && `该套餐仅限${bought.fromAge}岁及以上人群`,
        reportWay.includes(String(REPORT_WAY.paper)) && !person.address && '未完善收件地址',
        reportWay.includes(String(REPORT_WAY.email)) && !person.email && '未完善邮箱',
      ].filter((tip) => tip !== false),
    }))
    .filter(({ tips }) => tips.length)
  return { bought, shares, refused }
}
// Gives the list of people who don't fit, empty when the order can go ahead.
answer(api.stemCellsPhysicalsOrderSubmitCheck, (sent, world) => checked(world, sent).refused)
// Runs the same checks again, since nothing ties a submission to an earlier check. A refusal
// carries one text, so the first tip of the first person stands for all.
answer(api.stemCellsPhysicalsOrderSubmit, (sent, world) => {
  const { bought, shares, refused } = checked(world, sent)
  if (refused[0]) refuse(refused[0].tips[0]!)
  const id = String(world.next('examinationOrder', 63000101))
  // Put in front to keep the newest first. The package is cloned so that a later change to the
  // package table can't alter what was bought.
  examinationOrders(world).unshift({
    id,
    userId: world.user.id,
    bought: structuredClone(bought),
    status: ORDER.unpaid,
    createdAt: world.now(),
    shares: shares.map((share) => ({ ...share, id: String(world.next('examination', 64000101)), status: AT.unpaid })),
  })
  return id
})

/**
 * A share has a report only in the reported state; refunded or cancelled ones give an empty list.
 */
const reportsOf = ({ status }: Share): api.Report[] =>
  status === AT.reported ? [{ medicalReportUrl: '/dev/examinations/report.pdf' }] : []
export const routes = new Hono()
// Must keep the same path as the medicalReportUrl in reportsOf.
routes.get('/dev/examinations/report.pdf', (c) => sendPdf(c, '体检报告', '本地示例，不是检查结果。'))

/** No order shows the document; the buyer's agent and staff learn who is examined, and not how to reach them. */
function personIn(world: World, order: Order, { person }: Share): api.Examiner {
  // Spreading makes a new object, so blanking fields here leaves the stored person whole. The
  // buyer gets this version; others lose the contact details as well.
  const shown = { ...person, idCard: '', idCardPhoto: '', emergencyContact: '', emergencyContactPhone: '' }
  if (order.userId === world.user.id) return shown
  return {
    ...shown,
    phone: dealPhone(person.phone) ?? '',
    telephone: '',
    email: '',
    province: '',
    city: '',
    area: '',
    address: '',
  }
}

function detailOf(world: World, order: Order, share: Share) {
  // Built from the package kept in the order, so the detail shows the prices at purchase.
  // totalMoney covers all shares, while the user and vip amounts are for one person. Report links
  // go to the buyer alone, even where servedBy lets others see the order.
  const bought = packageRecord(world, order.bought)
  return {
    stemCellsPhysicalsOrder: {
      id: order.id,
      physicalsId: bought.id,
      status: order.status,
      payType: payTypeOf(order.payWay),
      createTime: timeText(order.createdAt),
      closeTime: timeText(order.createdAt + PAY_WITHIN),
      totalMoney: yuan(totalOf(order)),
      userTotalMoney: bought.actualPrice,
      userOriginalMoney: bought.price,
      userVipMoney: bought.actualVipPrice,
      vipOriginalMoney: bought.vipPrice,
    },
    stemCellsPhysicalsOrderUser: {
      id: share.id,
      status: share.status,
      vip: Number(share.vip),
      reportWay: share.reportWay,
      physicalsDate: share.date ? dayText(share.date) : null,
      physicalsAttention: share.status === AT.booked ? '<p>请于 7:30 至 9:30 之间到前台报到。</p>' : '',
    },
    stemCellsPhysicalsUser: personIn(world, order, share),
    stemCellsPhysicalsStore: placeById(share.placeId),
    stemCellsPhysicalsPackageDetailVO: bought,
    stemCellsPhysicalsUserUpdateHistoryList: order.userId === world.user.id ? reportsOf(share) : [],
  }
}

// An unpaid order is one row; every other has a row for each person.
answer(api.getPhysicalOrderList, ({ userId, status, page, limit }, world) => {
  const { id } = servedBy(world, userId)
  // No status, or -1, asks for shares in every state.
  const all = !status || Number(status) === -1
  // An unpaid order is paid as a whole, so only its first share is kept and the row shows the full
  // total. Three people on package 6101 without VIP give one row of 3840 yuan; once paid, three
  // rows of 1280 each.
  const rows = sharesOf(examinationOrders(world).filter((one) => one.userId === id))
    .filter(
      ({ order, share }) =>
        (order.status !== ORDER.unpaid || share === order.shares[0]) && (all || share.status === Number(status)),
    )
    .map(({ order, share }) => {
      const { institutionsLogo, institutionsName, displayPic, name, actualPrice } = packageRecord(world, order.bought)
      return {
        orderId: order.id,
        userOrderId: share.id,
        physicalsId: order.bought.id,
        orderStatus: order.status,
        userOrderStatus: share.status,
        institutionsLogo,
        institutionsName,
        displayPic,
        packageName: name,
        userTotalMoney: actualPrice,
        totalMoney: yuan(order.status === ORDER.unpaid ? totalOf(order) : shareTotal(order.bought, share)),
        createTime: timeText(order.createdAt),
        closeTime: timeText(order.createdAt + PAY_WITHIN),
        physicalsUserCount: order.shares.length,
        physicalsUserName: share.person.realName,
        physicalsDate: share.date ? dayText(share.date) : null,
      }
    })
  // Rows are paged, not orders, so the people of one order can fall on two pages.
  return paged(rows, page, limit)
})
// Takes an order's id and answers one detail per person; physicalsOrderDetail takes a share's id
// and answers one.
answer(api.unpaidPhysicalsOrderDetail, ({ id }, world) =>
  sharesOf([seen(world, anyOrder(world, id))]).map(({ order, share }) => detailOf(world, order, share)),
)
answer(api.physicalsOrderDetail, ({ id }, world) => {
  const { order, share } = anyShare(world, id)
  return detailOf(world, seen(world, order), share)
})
// Shows the package as it was bought, found through a share's id, where physicalMealDetailApi
// reads the current table.
answer(api.physicalMealDetailSnapshotApi, ({ id }, world) =>
  packageRecord(world, seen(world, anyShare(world, id).order).bought),
)
answer(api.physicalsDetailPackageNote, ({ id }, world) => seen(world, anyOrder(world, id)) && NOTE)
// Ownership is tested before the status, so a stranger isn't told whether the order was paid.
answer(api.cancelPhysicalOrder, ({ id }, world) =>
  moveAll(unpaid(own(world, anyOrder(world, id))), ORDER.cancelled, AT.cancelled),
)
// Hides one share and leaves the rest of the order listed. own refuses strangers before the status
// is looked at; anything below reported is still under way and stays.
answer(api.deletePhysicalOrder, ({ id }, world) => {
  const { order, share } = anyShare(world, id)
  if (own(world, order) && share.status < AT.reported) refuse('订单还未结束，不能删除')
  share.deleted = true
})
answer(api.physicalsUserDetail, ({ id }, world) => {
  const { person } = ownExaminer(world, id)
  // Matches by the person's id within the reader's own orders. Because sharesOf skips deleted
  // shares, deleting one also takes its report off this list.
  const examined = sharesOf(examinationOrders(world)).filter(
    ({ order, share }) => order.userId === world.user.id && share.person.id === person.id,
  )
  return { ...person, medicalReportList: examined.flatMap(({ share }) => reportsOf(share)) }
})

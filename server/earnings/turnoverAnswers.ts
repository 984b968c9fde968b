/*
 * Answers what is asked about turnover: single rows, sums by day, month and district, and the
 * districts a user manages or used to manage. Rows for a district named in the request come from
 * `rowsFor`, which refuses those the user may not see; they are then narrowed by time and added up
 * by `totalOf`. The answers about managed areas start from `turnoverRows` instead, since the
 * user's own terms set their limits. A refund is a row below 0, so plain sums already take it off.
 */
import * as api from '@/api/areaTurnoverApi'
import { getDistrictTurnover, getMyTurnover } from '@/api/brand'
import { GRADE } from '@/api/user'
import { answer } from '../answer'
import {
  district,
  districtPath,
  districts,
  liesIn,
  managedBy,
  managements,
  manages,
  type Management,
} from '../brands/districts'
import { standing } from '../brands/standings'
import { paged } from '../paged'
import { dayText, timeText, within, yuan } from '../units'
import type { World } from '../world'
import { inDistrict, netOf, rowsFor, totalOf, turnoverRows, type Row } from './turnover'

/**
 * For the answers below that take no brand from the request.
 */
const BRAND = 10035
/**
 * `kindOf` picks by position, so the order of the two matters as well as their ids.
 */
const KINDS = [
  { id: 1, name: '商品订单' },
  { id: 2, name: '订单退款' },
]
/** Also the code of the filter for income and expense. */
const kindOf = ({ amount }: Row) => KINDS[amount > 0 ? 0 : 1]!
/** Orders here don't know by which channel they came: the number decides. */
const sourceOf = ({ orderId }: Row) => [0, 1, 0, 4, 0, 1, 3, 0, 2, 5][Number(orderId.at(-1))]!

const fullName = (id?: number) =>
  districtPath(id)
    .map(({ name }) => name)
    .join('-')
/**
 * A single text is both start and end, which is how one day or one whole month is asked for.
 */
const between = (rows: Row[], start: string, end = start) => rows.filter(({ at }) => within(at, start, end))

function rowRecord(world: World, row: Row): api.TurnoverRow {
  const path = districtPath(row.districtId)
  // The path runs from the big district down to the small one. A shorter path, or a district
  // nobody managed at the time, ends in an empty name through the defaults.
  const [big = '', medium = '', small = ''] = path.map(({ id }) => {
    // The manager is the one of the row's own time, not of today; a term without an end is still
    // running and reaches to infinity.
    const term = managements(world).find(
      ({ districtId, from, until }) => districtId === id && row.at >= from && row.at <= (until ?? Infinity),
    )
    return term && world.userById(term.userId)?.realName
  })
  return {
    exchangeType: kindOf(row).name,
    createTime: timeText(row.at),
    districtName: fullName(row.districtId),
    mountView: yuan(row.amount),
    netTurnover: yuan(netOf(row)),
    province: path[1]?.name ?? '',
    city: path[2]?.name ?? '',
    area: '',
    bigRegionalManager: big,
    mediumRegionalManager: medium,
    smallRegionalManager: small,
    orderId: row.orderId,
    sourceType: sourceOf(row),
    remark: row.amount < 0 ? '客户退款，扣回营业额' : '',
  }
}

type Filter = Partial<Record<'districtId' | 'incomeType' | 'typeId' | 'sourceType', number | string>>
function listed(
  input: Filter & Record<'brandsId' | 'page' | 'limit', number | string> & { startTime: string; endTime: string },
  world: World,
) {
  // Only undefined and the empty text mean no filter. 0 must not be treated like them, as it is a
  // real code of `sourceOf`.
  const fits = (asked: number | string | undefined, code: number) =>
    asked === undefined || asked === '' || Number(asked) === code
  const rows = between(rowsFor(world, input.brandsId, input.districtId), input.startTime, input.endTime).filter(
    (row) =>
      fits(input.incomeType, kindOf(row).id) &&
      fits(input.typeId, kindOf(row).id) &&
      fits(input.sourceType, sourceOf(row)),
  )
  const found = paged(rows, input.page, input.limit)
  return { ...found, records: found.records.map((row) => rowRecord(world, row)) }
}
answer(api.getDistrictList, listed)
answer(api.getTakingType, () => KINDS)

/**
 * The rows are fetched and the right to see them checked once; day and month are cut out of the
 * same list. The first seven characters of the day's text are its year and month.
 */
function soFar({ brandsId, districtId }: Record<'brandsId' | 'districtId', number | string>, world: World) {
  const rows = rowsFor(world, brandsId, districtId)
  const today = dayText(world.now())
  return {
    today: totalOf(between(rows, today)).turnover,
    month: totalOf(between(rows, today.slice(0, 7))).turnover,
    total: totalOf(rows).turnover,
  }
}
answer(getMyTurnover, soFar)
answer(getDistrictTurnover, soFar)

answer(api.getAllOfRevenue, ({ districtId, startTime, endTime }, world) => {
  const rows = between(rowsFor(world, BRAND, districtId), startTime, endTime)
  // Asking where the parent lies takes in districts at any depth and keeps the asked one out of
  // its own list. A small district's rows also count in the medium one above it, so the two lists
  // must not be added together.
  const below = (level: number) =>
    districts
      .filter((one) => one.level === level && liesIn(one.parentId, districtId))
      .map(({ id }) => ({ districtId: id, districtName: fullName(id), ...totalOf(inDistrict(rows, id)) }))
  return {
    ...totalOf(rows),
    centralDistrictList: below(2),
    smallDistrictList: below(3),
  }
})

const today = (world: World) =>
  dayText(world.now()).split('-').map(Number) as [year: number, month: number, day: number]
/**
 * Without the padding the text for month 3 wouldn't match the form that `dayText` gives.
 */
const monthText = (year: number, month: number) => `${year}-${String(month).padStart(2, '0')}`

answer(api.getYearOfManagingArea, ({ districtId }, world) => {
  const rows = rowsFor(world, BRAND, districtId)
  const [year, months] = today(world)
  // The list ends with the current month: in the third month there are three entries, and a month
  // without rows still has one.
  return Array.from({ length: months }, (_, i) => ({ month: i + 1, ...totalOf(between(rows, monthText(year, i + 1))) }))
})
answer(api.judgeWhetherDistrictIdOfMyManageArea, ({ districtId }, world) => manages(world, world.user, districtId))

/**
 * The start is part of the id because the same district can be managed in more than one term.
 */
const area = ({ districtId, from }: Management) => ({
  id: `${districtId}-${from}`,
  districtId,
  districtName: fullName(districtId),
  districtLevel: district(districtId)!.level - 1,
})

answer(api.getRevenuOfMyManagingArea, (_, world) =>
  managedBy(world, world.user).map((term) => {
    const rows = inDistrict(turnoverRows(world, term.brandId), term.districtId)
    const [year, now] = today(world)
    // Each period runs from its first month through the current one, within this year.
    const since = (first: number) => totalOf(between(rows, monthText(year, first), monthText(year, now)))
    // The quarter's first month: for month 8, 7 % 3 is 1, which gives 7; for month 12, 11 % 3 is
    // 2, which gives 10.
    const [month, quarter, years] = [since(now), since(now - ((now - 1) % 3)), since(1)]
    // Users without a standing in the brand come out as undefined and match no grade.
    const agents = (grade: number) =>
      world.users
        .map((user) => standing(user, term.brandId))
        .filter((own) => own?.grade === grade && liesIn(own.districtId, term.districtId)).length
    return {
      ...area(term),
      brandsId: term.brandId,
      monthTurnover: month.turnover,
      monthNetSales: month.netTurnover,
      quarterTurnover: quarter.turnover,
      quarterNetSales: quarter.netTurnover,
      yearsTurnover: years.turnover,
      yearsNetSales: years.netTurnover,
      provincialAgentNum: agents(GRADE.agent),
      cityAgentNum: agents(GRADE.vip),
    }
  }),
)
answer(api.getRevenuOfMyHistoryManagingArea, (_, world) =>
  managements(world).flatMap((term) => {
    const { userId, brandId, districtId, from, until } = term
    // The empty list drops a term in `flatMap`: those of others, and those still running.
    if (userId !== world.user.id || until === null) return []
    // Both ends of the term are included. A refund made after it doesn't lower the total, even
    // when the order fell within it.
    const { turnover, netTurnover } = totalOf(
      inDistrict(turnoverRows(world, brandId), districtId).filter(({ at }) => at >= from && at <= until),
    )
    return {
      ...area(term),
      startTime: timeText(from),
      endTime: timeText(until),
      totalTurnover: turnover,
      totalNetSales: netTurnover,
    }
  }),
)

answer(api.turnoverDescription, () => ({
  value: [
    ['营业额', '区域内客户已付款订单的实付金额，按付款时间计入；发生退款时，在退款当日扣回。'],
    ['净营业额', '营业额扣除代理分佣后的金额。'],
    [
      '归属区域',
      '订单归属于下单人的代理区域；下单人没有代理区域时，归属于其最近一位上级代理的区域。小区的营业额同时计入所在的中区和大区。',
    ],
    ['历史管理区域', '不再管理的区域，仍可查看管理期间的营业额。'],
  ]
    .map(([title, text]) => `<p><strong>${title}</strong></p><p>${text}</p>`)
    .join('<br>'),
}))

/*
 * These tests pin down the rules of booking that work without a page or a server: dates, the
 * choice of SKUs, limits, costs, gaps in the form and the body that is sent. Small builders make
 * an offer, a form and its SKUs, and each case overrides just what it is about. The default form
 * has two chosen SKUs with 2 and 1 uses and a third that isn't chosen, so a sum that wrongly
 * includes the third shows at once. The last test replaces the clock and restores it at its end.
 */
import { expect, test, vi } from 'vitest'
import type { BookedSku, ServiceDay, UserCardService } from '@/api/booking'
import { timeFormat } from '@/common/dates'
import type { Decimal } from '@/common/endpoint'
import type { RosterForm } from './draft'
import type { Offer } from './offer'
import { bookingOf, costOf, countProblem, rosterProblem } from './roster/rosterForm'
import { skuRows } from './skus'
import { threeDaysFrom, monthsOn } from './times/slots'

// A day that the target month lacks becomes its last one: 31 July leads to 28 February, or to the
// 29th in a leap year.
test.each([
  ['2026-07-31', '2027-02-28'],
  ['2027-07-31', '2028-02-29'],
  ['2026-01-15', '2026-08-15'],
])('seven months after %s', (from, to) => {
  // Noon keeps the date clear of midnight, where a shift of an hour could change it.
  expect(timeFormat(monthsOn(new Date(`${from}T12:00`), 7))).toBe(to)
})

test('an option that two branches share leads to the SKU of its own branch', () => {
  const skus = ['红 大 棉', '红 小 棉', '红 小 麻', '蓝 小 棉'].map((path) => ({
    skuId: path,
    price: 1,
    properties: JSON.stringify(path.split(' ').map((value, key) => ({ key, value }))),
  }))
  const leadsTo = (chosen: number) => skuRows(skus, skus[chosen]!).map(({ list }) => list.map(({ sku }) => sku.skuId))
  // From 红 小 麻 the other colour can't keep 麻, so it leads to 蓝 小 棉. 小 and 麻 lead to the chosen SKU
  // itself.
  expect(leadsTo(2)).toEqual([
    ['红 小 麻', '蓝 小 棉'],
    ['红 大 棉', '红 小 麻'],
    ['红 小 棉', '红 小 麻'],
  ])
  // Red leads to its first SKU, although 红 小 棉 would keep more of the choice. Blue has one SKU, so
  // its other rows offer one option each.
  expect(leadsTo(3)).toEqual([['红 大 棉', '蓝 小 棉'], ['蓝 小 棉'], ['蓝 小 棉']])
})

const sku = (value: number, appointNum: number, select = true): BookedSku => ({
  price: '99.90',
  properties: JSON.stringify([{ key: '', value: String(value) }]),
  appointNum,
  select,
})
/**
 * Type 0 gets the institution type that the cases below expect to be called 门诊; other types get
 * that of a store.
 */
const offer = (type: number, held?: Partial<UserCardService>): Offer => ({
  id: 65,
  serviceId: 1,
  held: held as UserCardService | undefined,
  service: {
    type,
    institutionType: type ? 1 : 2,
    serviceName: '',
    servicePic: '',
    freight: '25.00',
    haldenServiceSkus: [],
  },
})
const extra = (price: Decimal) => ({ type: 3, serviceId: 2, serviceName: '', skuId: price, price, pickAirAddress: '' })
const form = (more: Partial<RosterForm> = {}): RosterForm => ({
  skus: [sku(1, 2), sku(2, 1), sku(3, 5, false)],
  atHome: false,
  date: '',
  extras: [extra('80'), extra('50')],
  ...more,
})

test.each([
  ['', '次数只能为正整数哦~'],
  ['0', '次数只能为正整数哦~'],
  ['1.5', '次数只能为整数'],
  ['-1', '请输入正确的数量'],
  ['1e1', '请输入正确的数量'],
  ['3', '最多可输入2次'],
  ['2', ''],
])('with three uses left and one of them taken, typing "%s"', (typed, problem) => {
  const { skus } = form()
  // The SKU is passed as the same object that stands in the list, because the others are told
  // apart by identity. The second one takes 1 of 3, which leaves 2.
  expect(countProblem(typed, offer(0, { amountType: 0, lastAmount: 3 }), skus, skus[0]!)).toBe(problem)
})

// The extras make 80 + 50 = 130 and the freight is 25, so flora at the store comes to 155. Three
// uses at 99.90 are 299.7, with freight 324.7.
test.each([
  ['a card at the clinic pays the extras', offer(0, {}), false, 130],
  ['at home the freight, and no extras', offer(0, {}), true, 25],
  ['flora has freight at the store too', offer(5, {}), false, 155],
  ['without a card the service is paid', offer(0), true, 324.7],
])('%s', (_, what, atHome, payMoney) => {
  expect(costOf(what, form({ atHome }))).toMatchObject({ serviceMoney: 299.7, payMoney })
})

const person = { id: 5, name: '', phone: '' }
const appointmentLocation = { id: 9, name: '', pic: '', address: '', province: '', city: '' }
// Each case lacks one thing that is asked for before the rest. A date alone doesn't do at the
// clinic, where a shift is needed, and an address without an id counts as none.
test.each([
  [0, { skus: [] }, {}, '请选择预约次数'],
  [5, {}, { person }, '请选择菌群检测单'],
  [0, {}, {}, '请选择预约人'],
  [0, {}, { person }, '请选择预约门诊'],
  [0, { date: '2026-05-01' }, { person, appointmentLocation }, '请选择服务时间'],
  [0, { atHome: true, address: {} }, { person }, '请选择收货地址'],
  [0, { atHome: true, address: { id: 1 }, date: '2026-05-01' }, { person }, ''],
])('what is missing: type %i, %o, %o', (type, chosen, draft, problem) => {
  expect(rosterProblem(offer(type), form(chosen), draft)).toBe(problem)
})

test('a transplant that is sent home names no store, no extras and only the chosen SKUs', () => {
  const sent = bookingOf(offer(5, {}), form({ atHome: true, address: { id: 4 }, date: '2026-05-01' }), {
    person,
    appointmentLocation,
    imeiCode: '88',
  })
  // The address id has to win over the empty one that flora sets first. The SKU with 5 uses isn't
  // chosen and must be absent.
  expect(sent).toMatchObject({
    serviceLocation: 1,
    addressId: 4,
    imeiCode: '88',
    storeId: undefined,
    extraServiceDTOS: [],
    haldenServiceSkuDTOS: [{ appointNum: 2 }, { appointNum: 1, name: '2' }],
  })
})

test('the words for days go by the date: a list from yesterday calls no day today', () => {
  // Months count from 0, so this is 1 May 2024, 04:00 UTC, which is noon in UTC+8.
  vi.useFakeTimers({ now: Date.UTC(2024, 4, 1, 4) })
  const list = [1, 2, 3, 4].map((day) => ({ serviceDate: `2024-05-0${day}`, week: day + 2 }) as ServiceDay)
  const words = (first: number) => threeDaysFrom(list, first).map(({ weeks }) => weeks)
  expect([words(0), words(1)]).toEqual([
    ['今天', '明天', '后天'],
    ['星期四', '星期五', '星期六'],
  ])
  // At 17:00 UTC it is already 2 May in UTC+8, so the same list now starts yesterday. From its
  // first day it gets plain weekdays throughout, and from its second day the words for today and
  // after.
  vi.setSystemTime(Date.UTC(2024, 4, 1, 17))
  expect([words(0), words(1)]).toEqual([
    ['星期三', '星期四', '星期五'],
    ['今天', '明天', '后天'],
  ])
  vi.useRealTimers()
})

/*
 * Checks how an order is grouped, priced and annotated, with plain objects and no server or mock.
 * Three builders make the lines, freight entries and split orders that the tests vary by a field
 * or two. The pricing tests follow the path of real use: freight is put on lines, lines become
 * groups, and groups get their totals. The others stop at the step they are about, so a failure
 * there points to grouping, freight matching or remarks alone.
 */
import { expect, test } from 'vitest'
import type { Freight } from '@/api/address'
import {
  groupLines,
  remarkOn,
  remarksOf,
  withFreight,
  withTotals,
  writeRemark,
  type OrderGroup,
  type OrderLine,
} from './orderGroups'

/**
 * The id is the first three characters of the SKU, so 50101 and 50102 are the same goods, while
 * 50201 is another. Grouping by id depends on this. By default a line is in stock and not
 * engraved.
 */
const line = (skuCode: string, price: string, amount: number, more: Partial<OrderLine> = {}) =>
  ({
    id: skuCode.slice(0, 3),
    skuCode,
    price,
    amount,
    brandsId: 10001,
    saleType: 1,
    stocks: 9,
    prepareStocks: 0,
    isLettering: 0,
    letteringMsg: '',
    ...more,
  }) as OrderLine
/**
 * The brand is text here and a number in the lines, since matching has to compare both as text.
 */
const freight = (skuList: string[], freights: string, more: Partial<Freight> = {}): Freight => ({
  brandsId: '10001',
  goodsId: 1,
  skuList,
  freights,
  originalFreight: '8.00',
  presellOn: 0,
  isLettering: 0,
  ...more,
})
/**
 * A split entry's own values replace those of the line, and its count becomes the amount that is
 * charged.
 */
const order = (brandsId: number, ...goods: [skuCode: string, count: number][]) => ({
  brandsId,
  brandsName: `品牌${brandsId}`,
  brandsLogo: '',
  orderGoodsDTOS: goods.map(([skuCode, count]) => ({ goodsId: 1, skuCode, count, brandsId })),
})

test('an order of two sellers: each with its goods and freight, the sum with the first', () => {
  const freights = [freight(['50101', '50201'], '8.00'), freight(['53501'], '6.50', { brandsId: 10035 })]
  // Freight must be on the lines before they are grouped, because a group adds up what its lines
  // carry: 8.00 stands on 50101 and 0.00 on 50201.
  const lines = [
    line('50101', '19.90', 3),
    line('50201', '0.10', 1),
    line('53501', '33.335', 1, { brandsId: 10035 }),
  ].map((one) => withFreight(one, freights))
  const groups = withTotals(
    groupLines(lines, [order(10001, ['50101', 3], ['50201', 1]), order(10035, ['53501', 1])]),
    freights,
  )
  expect(
    groups.map(({ brandsName, price, freightPrice, subtotalPrice, shopData }) => [
      brandsName,
      price,
      freightPrice,
      subtotalPrice,
      shopData.length,
    ]),
  ).toEqual([
    ['品牌10001', '59.80', '8.00', '67.80', 2],
    ['品牌10035', '33.34', '6.50', '39.84', 1],
  ])
  expect(groups[0]).toMatchObject({ all_price: '93.14', all_freightprice: '14.50', all_subtotalPrice: '107.64' })
  expect(groups[1]).not.toHaveProperty('all_price')
})

test.each([
  ['names none of them', [], [['50101', '50201'], ['53501']]],
  ['leaves one out', [order(10035, ['53501', 1]), order(10001, ['50201', 1])], [['53501'], ['50201'], ['50101']]],
])('all that was chosen is ordered, though the split %s', (_, orders, groups) => {
  // 50101 comes last in the second case, since goods that no order names are grouped after the
  // server's own groups.
  const lines = [line('50101', '1', 1), line('50201', '1', 1), line('53501', '1', 1, { brandsId: 10035 })]
  expect(groupLines(lines, orders).map(({ shopData }) => shopData.map(({ skuCode }) => skuCode))).toEqual(groups)
})

test.each<[string, Partial<OrderLine>, Partial<Freight>, string]>([
  ['from stock', {}, {}, '8.00'],
  ['ahead, while the freight is for stock', { saleType: 3 }, {}, '0.00'],
  ['ahead', { stocks: 0, prepareStocks: 5 }, { presellOn: 1 }, '8.00'],
  ['engraved', { isLettering: 1, letteringMsg: '平安' }, { isLettering: 1 }, '8.00'],
  ['engravable, without a text', { isLettering: 1 }, { isLettering: 1 }, '0.00'],
  ['another brand', {}, { brandsId: 10035 }, '0.00'],
  ['not the first of its parcel', {}, { skuList: ['50201', '50101'] }, '0.00'],
])('freight of goods %s', (_, goods, entry, freights) => {
  expect(withFreight(line('50101', '1', 1, goods), [freight(['50101'], '8.00', entry)]).freights).toBe(freights)
})

test('a set meal is one group at the price of its sets', () => {
  const meal = {
    id: 91,
    appName: '套餐',
    setMealSkuList: [
      ['50101', 2, '9.95'],
      ['50201', 1, '0.10'],
    ].map(([skuCode, goodsNum, currentPrice]) => ({
      skuCode,
      goodsNum,
      currentPrice,
      setMealGoodsId: 1,
      setMealPrice: 0,
    })),
  } as OrderLine['setMealInfoVO']
  // One set costs 2 × 9.95 + 0.10 = 20.00. Five pieces at two a set round up to three sets, hence
  // 60.00; the lines' own prices, 20 and 3, don't count.
  const [group, ...others] = withTotals(
    groupLines([line('50101', '20', 5, { setMealInfoVO: meal }), line('50201', '3', 3, { setMealInfoVO: meal })], []),
    [],
  )
  expect(group).toMatchObject({
    comboCount: 3,
    comboName: '套餐',
    setMealId: 91,
    price: '60.00',
    all_subtotalPrice: '60.00',
  })
  expect(others).toEqual([])
})

test('newcomers’ goods: what is engraved or comes later goes by itself', () => {
  const promotion = { oneBuyPromotionVO: { id: 71 } as OrderLine['oneBuyPromotionVO'] }
  const lettered = { isLettering: 1, letteringMsg: '安' }
  // 50102 and 50103 share the id 501, so both engraved lines go together, apart from the plain
  // 50101 with that same id.
  const lines = [
    line('50101', '1', 1, promotion),
    line('50201', '1', 1),
    line('50102', '1', 1, lettered),
    line('50103', '1', 1, lettered),
    line('50301', '1', 1, { saleType: 3 }),
  ]
  expect(groupLines(lines, []).map((group) => group.shopData.map((one) => one.skuCode))).toEqual([
    ['50101', '50201'],
    ['50102', '50103'],
    ['50301'],
  ])
})

test('a remark stays with its goods when the order is split anew', () => {
  const parcel = (...codes: string[]) => ({ shopData: codes.map((code) => line(code, '1', 1)) })
  const on = (...parcels: ReturnType<typeof parcel>[]) => parcels.map((one) => remarkOn(one, remarks))
  const engraved = parcel('54001')
  const remarks = writeRemark(writeRemark({}, parcel('50101', '50201'), '放门口'), engraved, '刻端正些')
  expect(on(engraved, parcel('50201'), parcel('50101'), parcel('53501'))).toEqual(['刻端正些', '放门口', '放门口', ''])
  // Each different remark appears once, in the order of the goods: 50101 and 50201 share theirs.
  expect(on(parcel('50101', '50201', '54001'), parcel('53501'))).toEqual(['放门口；刻端正些', ''])
  const written = { ...engraved, shopremarks: '刻端正些' } as OrderGroup
  // A group without a remark adds no key, so 53501 is absent rather than empty.
  expect(remarksOf([{ ...parcel('53501'), shopremarks: '' } as OrderGroup, written])).toEqual({ 54001: '刻端正些' })
})

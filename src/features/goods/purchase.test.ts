/*
 * Exercises the rules behind choosing a variant and a quantity, with no screen involved. One set
 * of four SKUs feeds a single `specifications` result, which the tests in the block only read, so
 * they can run in any order. Rows come out in the order in which the SKUs first name them, so a
 * choice such as ['红', 'M'] is colour, then size.
 */
import { describe, expect, it } from 'vitest'
import type { Sku } from '@/api/goods'
import { bounded, countedSkus, preferredSku, specifications } from './purchase'

/**
 * `stocks` is what the store has, `prepareStocks` what can be ordered ahead. The properties are
 * JSON text because `specifications` parses them.
 */
const sku = (
  id: string,
  values: Record<string, string>,
  stocks: number,
  prepareStocks = 0,
  firstPurchaseFlag = 0,
): Sku => ({
  id,
  stocks,
  prepareStocks,
  firstPurchaseFlag,
  pic: '',
  weight: '0.1',
  volume: '0',
  properties: JSON.stringify(Object.entries(values).map(([key, value]) => ({ key, value }))),
})

describe('choosing a variant', () => {
  const skus = [
    sku('1', { 颜色: '红', 尺码: 'S' }, 0),
    sku('2', { 颜色: '红', 尺码: 'M' }, 3),
    sku('3', { 颜色: '蓝', 尺码: 'S' }, 0, 5),
    sku('4', { 颜色: '绿', 尺码: 'S' }, 0),
  ]
  const sheet = specifications(skus)
  // Turns each value's flags into words, so that a whole sheet compares as short strings: "绿 no
  // out" can't be chosen and is sold out.
  const marks = (chosen: string[]) =>
    sheet
      .marked(chosen)
      .map(({ list }) =>
        list.map(
          ({ name, selectable, isPreSale, outOfStock }) =>
            `${name}${selectable ? '' : ' no'}${isPreSale ? ' ahead' : ''}${outOfStock ? ' out' : ''}`,
        ),
      )

  it.each([
    // Red in S is gone, but red in M is there: red stays open.
    [
      ['', ''],
      [
        ['红', '蓝 ahead', '绿 no out'],
        ['S ahead', 'M'],
      ],
    ],
    [
      ['红', ''],
      [
        ['红', '蓝 ahead', '绿 no out'],
        ['S no out', 'M'],
      ],
    ],
    // Blue isn't made in M: neither open nor sold out.
    [
      ['', 'M'],
      [
        ['红', '蓝 no', '绿 no'],
        ['S ahead', 'M'],
      ],
    ],
  ])('%j marks the rows', (chosen, expected) => expect(marks(chosen)).toEqual(expected))

  it('answers an SKU only for a whole choice', () => {
    expect(sheet.sku(['蓝', 'S'])?.id).toBe('3')
    expect(sheet.sku(['蓝', ''])).toBeUndefined()
    expect(sheet.sku(['蓝', 'M'])).toBeUndefined()
  })

  // A tap is found by comparing the new choice with the one before. Red in S has no stock, so
  // tapping S from red and M keeps S and moves to blue, the first SKU in S to be had. Clearing a
  // row counts as no tap, and the earlier choice stays.
  it.each([
    [
      ['红', 'M'],
      ['蓝', 'M'],
      ['蓝', 'S'],
    ],
    [
      ['红', 'M'],
      ['红', 'S'],
      ['蓝', 'S'],
    ],
    [
      ['蓝', 'S'],
      ['红', 'S'],
      ['红', 'M'],
    ],
    [
      ['红', 'M'],
      ['', 'M'],
      ['红', 'M'],
    ],
  ])('from %j, a tap for %j leads to what can be had: %j', (before, chosen, led) =>
    expect(sheet.led(before, chosen)).toEqual(led),
  )

  it('keeps a value that stands under two names', () => {
    const twice = specifications([
      sku('1', { 颜色: '标准', 尺码: '标准' }, 2),
      sku('2', { 颜色: '标准', 尺码: '大' }, 2),
    ])
    expect(twice.rows.map(({ values }) => values)).toEqual([['标准'], ['标准', '大']])
    expect(twice.sku(['标准', '标准'])?.id).toBe('1')
  })

  it('starts with the recommended SKU, while there is one to have', () => {
    expect(preferredSku([...skus, sku('5', { 颜色: '黑', 尺码: 'M' }, 1, 0, 1)])?.id).toBe('5')
    expect(preferredSku([...skus, sku('5', { 颜色: '黑', 尺码: 'M' }, 0, 0, 1)])?.id).toBe('2')
    expect(preferredSku(countedSkus(1, skus.slice(2)))?.id).toBe('3')
  })
})

// 250 points at 100 each pay for 2 pieces. With NaN the comparison is false, so nothing is
// lowered.
it.each([
  [5, { stock: 3 }, 3, '最多只能购买3件'],
  [3, { stock: 9, points: { each: 100, owned: 250 } }, 2, '积分不足，最多可兑换2件'],
  // Nobody says how many points there are.
  [3, { stock: 9, points: { each: 100, owned: NaN } }, 3, undefined],
  [4, { stock: 9, limit: { purchaseLimitType: 1, purchaseLimitRules: '7,3', alreadyBuyNum: 1 } }, 2, '最多可购买2件'],
  [
    1,
    { stock: 9, limit: { purchaseLimitType: 2, purchaseLimitRules: '3', alreadyBuyNum: 3 } },
    0,
    '已达到限购件数，不能购买',
  ],
  [2, { stock: 9, limit: { purchaseLimitType: 0 } }, 2, undefined],
])('%d pieces within %j', (asked, bounds, quantity, tip) => expect(bounded(asked, bounds)).toEqual({ quantity, tip }))

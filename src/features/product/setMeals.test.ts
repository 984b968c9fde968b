/*
 * Checks the wording, the remaining number and the order of set meals against one running meal,
 * from which each case changes only the fields it is about.
 */
import { describe, expect, it } from 'vitest'
import type { SetMeal } from '@/api/setMeal'
import { buyText, getTime, setMealLines, setsLeft, setsMoney } from './setMeals'

const meal = {
  id: 91,
  appName: '套餐',
  status: 1,
  buyStatus: 0,
  startTime: '2023-05-01 10:00:00',
  endTime: '2023-06-30 23:59:59',
  totalSetMealPrices: '29.90',
  saveMoney: '12.50',
  isSaveMoney: 1,
  purchaseLimit: 3,
  buyCount: 2,
  residueStocks: 9,
  setMealSkuList: [
    { skuCode: '1', goodsNum: 2 },
    { skuCode: '2', goodsNum: 1 },
  ],
} as SetMeal

describe('a set meal', () => {
  // `buyStatus` matters only while the meal is running: with `status` 2 the button reads as
  // withdrawn although `buyStatus` is still 0.
  it.each([
    [{ status: 0 }, '05/01 10:00 开始', '即将开售'],
    [{}, '06/30 23:59 结束', '立即购买'],
    [{ buyStatus: 1 }, '06/30 23:59 结束', '已售罄'],
    [{ buyStatus: 2 }, '06/30 23:59 结束', '已下架'],
    [{ status: 2 }, '活动已结束', '已下架'],
  ])('%j reads', (change, time, button) =>
    expect([getTime({ ...meal, ...change }), buyText({ ...meal, ...change })]).toEqual([time, button]),
  )

  it('can be had as often as stock and limit allow', () => {
    // The smaller bound wins: 9 in stock, but 3 - 2 = 1 left of the limit. A limit of 0 means
    // none, 3 - 5 is raised to 0, and null stock doesn't bound.
    expect(setsLeft(meal)).toBe(1)
    expect(setsLeft({ ...meal, purchaseLimit: 0 })).toBe(9)
    expect(setsLeft({ ...meal, buyCount: 5 })).toBe(0)
    expect(setsLeft({ ...meal, residueStocks: null })).toBe(1)
  })

  it('costs and orders as many pieces as there are sets', () => {
    expect(setsMoney(meal, 3)).toEqual({ price: 89.7, saved: 37.5 })
    expect(setMealLines(meal, 3).map(({ skuCode, amount }) => [skuCode, amount])).toEqual([
      ['1', 6],
      ['2', 3],
    ])
  })
})

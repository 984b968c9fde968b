/*
 * Pins the rules of the quick purchase by their exact texts: typed quantities, stock and limits,
 * newcomers' promotions and the names of those who may buy. The cases start from one plain item
 * with five in stock and change only what matters, and the time is passed in so that promotions
 * don't depend on the day of the run.
 */
import { describe, expect, it } from 'vitest'
import {
  allowedPieces,
  askFirst,
  buyButton,
  levelsText,
  overLimit,
  purchaseRefusal,
  typedQuantity,
  type QuickGoods,
} from './cartPop'

/**
 * Lies between the start and end that `promoted` sets, so a promotion is running unless a case
 * changes it.
 */
const now = Date.parse('2024-05-02T00:00:00+08:00')
const goods: QuickGoods = { id: 1, name: '', price: 29.9, repertoryAmount: 5 }
const promoted = (change = {}): QuickGoods => ({
  ...goods,
  oneBuyPromotionVO: {
    id: 7,
    status: 1,
    startTime: '2024-05-01 10:00:00',
    endTime: '2024-05-03 10:00:00',
    price: '1.00',
    ...change,
  },
})

// Stock of 350 still gives 200, since one purchase has a ceiling of its own. Empty text and zero
// both become 1, each with its own tip.
it.each([
  ['260', 350, 200, '最多只能购买 200 件'],
  ['9', 5, 5, '最多只能购买5件'],
  ['', 5, 1, '件数只能为正整数哦~'],
  ['0', 5, 1, '最低购买一件'],
  ['3', 5, 3, undefined],
])('"%s" of %d in stock', (text, stock, quantity, tip) => expect(typedQuantity(text, stock)).toEqual({ quantity, tip }))

// An end time in the past outweighs status 1. Types '3,1' are named in ascending order, and an
// unpaid order is reported before a past purchase.
describe("newcomers' goods", () => {
  it.each([
    ['are bought at once', {}, { userType: 3 }, undefined],
    ['not begun', { status: 0 }, undefined, '活动未开始，如需购买将以商品原价支付'],
    [
      'over, though the server is late',
      { endTime: '2024-05-01 12:00:00' },
      undefined,
      '本次活动已结束，如需购买将以商品原价支付',
    ],
    [
      'for others',
      { userTypeList: '3,1' },
      { userType: 2 },
      '活动仅对【总代、普通会员】开放，如需购买将以商品原价支付',
    ],
    ['had already', { isBuy: 1, isPay: 0 }, { userType: 3 }, '您已参与过活动，再次购买将以商品原价支付'],
    [
      'ordered and not paid',
      { isBuy: 1, isPay: 1 },
      { userType: 3 },
      '您有未支付的活动订单，不能重复参与，请先完成支付',
    ],
  ])('%s', (_, change, user, text) => expect(askFirst(promoted(change), user, now)?.text).toBe(text))
  it('say so on the button', () =>
    expect(buyButton(promoted({ endTime: '2024-05-01 12:00:00' }), now)).toBe('活动已结束'))
})

// Taking exactly the whole stock is allowed.
it('refuses what fell out of stock meanwhile', () => {
  expect(purchaseRefusal(goods, 5)).toBeUndefined()
  expect(purchaseRefusal({ ...goods, repertoryAmount: 4 }, 5)).toBe('库存不足,请减少数量试试!')
  expect(purchaseRefusal({ ...goods, repertoryStatus: 2 }, 1)).toContain('已售罄')
})

it('keeps to a limit, but never below one piece', () => {
  const weekly = { purchaseLimitType: 1, purchaseLimitRules: '7,3', saleTime: null }
  // Three of three are used up, so the tip says 0 while the quantity stays 1. In the next line the
  // stock of 2 is tighter than the limit, and the tip names it instead.
  expect(allowedPieces({ ...weekly, alreadyBuyNum: 3 }, 2)).toEqual({ quantity: 1, tip: '最多可购买0件' })
  expect(allowedPieces({ ...weekly, repertoryAmount: 2 }, 3)).toEqual({ quantity: 2, tip: '最多只能购买2件' })
  expect(overLimit({ ...weekly, alreadyBuyGoodsNum: 2 }, 1)).toBeUndefined()
  expect(overLimit({ ...weekly, alreadyBuyGoodsNum: 2 }, 2)).toBe('该商品每周限购3件,您已购买2件已超出最大可购买数量')
})

// Ranks 1 and 2 are listed but not 0, so '总代' disappears and the two rank names follow the others.
it('names general agents by the ranks that may buy', () =>
  expect(
    levelsText({ purchaseUserLevels: '1,2', purchaseUserLevelsStr: '总代,VIP客户', purchaseMasterLevels: '1,2' }),
  ).toBe('VIP客户 , 导师 , 预备导师'))

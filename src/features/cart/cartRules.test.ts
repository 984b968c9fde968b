/*
 * Exercises how cart lines are marked, ticked, sorted and totalled. Each case overrides a few
 * fields of a line that could be bought as it stands, so the outcome follows from those fields
 * alone. Marking comes before sorting, because sorting reads the reason that marking has written
 * into the line. Ticks are set in a step of their own, and both the groups and the totals rely on
 * them.
 */
import { expect, test } from 'vitest'
import type { CartLine } from '@/api/cart'
import { cartTotals, markCartLine, sortCart, withTick, type BrandLine } from './cartRules'

const line = (more: Partial<BrandLine> = {}): BrandLine =>
  ({
    id: 1,
    price: '19.90',
    amount: 2,
    brandsId: 10001,
    brandsName: '碧泠',
    status: 1,
    stocks: 5,
    prepareStocks: 0,
    saleType: 1,
    delFlag: 0,
    skuStatus: 1,
    skuDelFlag: 0,
    isSelect: 1,
    isBuy: false,
    isLimit: 0,
    purchaseLimitType: 0,
    purchaseLimitRules: '',
    alreadyBuyNum: 0,
    oneBuyPromotionVO: null,
    ...more,
  }) as CartLine
/**
 * The promotion's mere presence makes an ordinary line invalid, whether or not it is running, so
 * these dates don't decide the cases below.
 */
const oneBuyPromotionVO: BrandLine['oneBuyPromotionVO'] = {
  id: 71,
  price: '1.00',
  status: 1,
  startTime: '2020-01-01 00:00:00',
  endTime: '2099-01-01 00:00:00',
}
const mark = (more: Partial<BrandLine>) => markCartLine(line(more), () => '普通会员')

// The first reason found wins: a deleted line with status 2 reports the missing specification, not
// the withdrawal. Stock counts as gone only when both numbers are 0. Under '7,2', two pieces
// bought leave nothing, while '1,3' with one bought still leaves some. `isLimit: 1` switches that
// rule off, and a store line then compares its own `limitAmount` instead, where 2 <= 2 is reached.
test.each<[Partial<BrandLine>, string | undefined]>([
  [{}, undefined],
  [{ delFlag: 1, status: 2 }, '规格不存在'],
  [{ status: 2 }, '商品已下架'],
  [{ stocks: 0 }, '商品已抢光'],
  [{ stocks: 0, prepareStocks: 3 }, undefined],
  [{ skuDelFlag: 1 }, '规格不存在'],
  [{ isBuy: true, isLimit: null }, '暂不支持普通会员购买'],
  [{ purchaseLimitType: 1, purchaseLimitRules: '7,2', alreadyBuyNum: 2 }, '已购数量已达限购上限'],
  [{ purchaseLimitType: 1, purchaseLimitRules: '7,2', alreadyBuyNum: 2, isLimit: 1 }, undefined],
  [{ purchaseLimitType: 1, purchaseLimitRules: '1,3', alreadyBuyNum: 1 }, undefined],
  [{ isHaldenStore: true, isLimit: 1, limitAmount: 2, alreadyBuyNum: 2 }, '已购数量已达限购上限'],
  [{ oneBuyPromotionVO }, '价格已失效'],
  [{ isHaldenStore: true, oneBuyPromotionVO }, undefined],
])('%o: %s', (more, reason) => {
  const marked = mark(more)
  expect(marked.invalidIntro).toBe(reason)
  expect(sortCart([marked]).brandInvalidList).toHaveLength(reason ? 1 : 0)
})

test('goods whose sale has begun are for sale, whatever the server last said', () => {
  // A whole hour either way keeps the result independent of the test's running time and of the
  // milliseconds cut from the text.
  const hour = 3600_000
  // The server's clock stands at UTC+8.
  const at = (moment: number) => new Date(moment + 8 * hour).toISOString().slice(0, 19).replace('T', ' ')
  expect(sortCart([mark({ status: 0, saleTime: at(Date.now() - hour) })]).brandCartList).toHaveLength(1)
  // This line has no `invalidIntro`; its status alone keeps it out of the cart groups and puts it
  // among the goods to come.
  const later = sortCart([mark({ status: 0, saleTime: at(Date.now() + hour) })])
  expect(later.brandSaleList[0]).toMatchObject({ openStatus2: '即将开售', disabled: true })
})

test('lines stand together by brand, and by upgrade offer whatever their brand', () => {
  const offer = { upgradeConfigId: 31, goodsFullReduction: '680.00', type: 0, upgradeFlag: 1, targetUser: 0 }
  const lines = [
    line({ id: 1, ...offer }),
    line({ id: 2 }),
    line({ id: 3, brandsName: '赤岩', ...offer }),
    line({ id: 4, brandsName: '赤岩', isSelect: 0 }),
  ]
  const { brandCartList } = sortCart(lines.map(withTick))
  expect(
    brandCartList.map(({ radio, upgradeConfigId, shoppingCarVOlist }) => [
      upgradeConfigId,
      radio,
      shoppingCarVOlist.map(({ id }) => id),
    ]),
  ).toEqual([
    [31, true, [1, 3]],
    [undefined, true, [2]],
    [undefined, false, [4]],
  ])
})

// Two pieces share the discount: 3.33 / 2 = 1.665, and 19.90 - 1.665 rounds to 18.24. A discount
// of 39.80 equals the whole 2 × 19.90.
test.each([
  [{ discountMoney: '3.33' }, '18.24'],
  [{ discountMoney: undefined }, '19.90'],
  [{ discountMoney: '39.80' }, '0.00'],
  [{ discountMoney: '3.33', isSelect: 0 }, '0.00'],
])('a piece after the discount: %o %s', (more, price) => {
  expect(withTick(line(more as Partial<BrandLine>)).discountPrice).toBe(price)
})

test('the total counts ticked lines, to the cent', () => {
  // `radio` decides here, not `isSelect`, which is 1 on all three. The goods cost 3 × 19.90 + 0.10
  // = 59.80, less 0.05 is 59.75, for 3 + 1 pieces.
  const lines = [
    line({ price: '19.90', amount: 3, radio: true, discountMoney: undefined }),
    line({ price: '0.10', amount: 1, radio: true, discountMoney: '0.05' }),
    line({ price: '888', amount: 1, radio: false }),
  ]
  expect(cartTotals(lines)).toEqual({
    productMoney: '59.75',
    discountMoney: '0.05',
    productNum: 4,
  })
  expect(cartTotals([])).toEqual({ productMoney: '0.00', discountMoney: '0.00', productNum: 0 })
})

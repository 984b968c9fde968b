/*
 * Checks the rules for applying for a refund, a return or an exchange: which kinds a line admits,
 * what bars it, how much money, points and card pieces come back, and what is sent in the end. The
 * sums are checked for single lines first and then for whole orders. Each table starts from one
 * plain record and overrides only the fields its case is about.
 */
import { expect, test } from 'vitest'
import type { AfterSaleGoods } from '@/api/afterSale'
import type { OrderDetail } from '@/api/orders'
import {
  backToCard,
  exchangeAddress,
  hindrance,
  freightBack,
  refundOf,
  lineRequest,
  missing,
  offeredKinds,
  orderPrice,
  orderRefund,
  type Form,
} from './application'
import type { ChosenExchange } from './exchange'

const served = { ifAfterSale: '1,1,1', ifNotDeliver: false, promotionId: null, setMealId: null }
// Kind 3 is in none of the expected lists, even where ifAfterSale ends in 1. The status comes as a
// number or as a string, and '1' must work like 1.
test.each([
  ['received goods', served, 3, [1, 2]],
  ['only an exchange', { ...served, ifAfterSale: '0,0,1' }, 3, []],
  ['nothing', { ...served, ifAfterSale: '' }, 3, []],
  ['not sent yet', { ...served, ifNotDeliver: true }, 1, [1]],
  ['from a promotion', { ...served, promotionId: 71 }, 3, [1]],
  ['of a set meal that is to be sent', { ...served, setMealId: 9 }, '1', [1]],
  ['of a set meal that has come', { ...served, setMealId: 9 }, 3, [1, 2]],
])('what a line admits: %s', (_, line, status, kinds) => expect(offeredKinds(line, status)).toEqual(kinds))

const one = { price: '12.50', count: 1 }
const three = { price: '33.35', count: 3, discountMoney: '10.00' }
// The paid total is 33.35 × 3 − 10.00 = 90.05. One piece gives 33.35 − 3.33 = 30.02, and so does
// the second; the last gets what is left, 90.05 − 60.04 = 30.01. However the pieces are split, the
// parts must add up to the total. saleSuccessCount says how many went back before, and no number
// of pieces means all that are left.
test.each([
  ['one piece', one, undefined, '¥12.50'],
  ['several pieces, all of them', { price: '0.10', count: 3 }, undefined, '¥0.30'],
  // 3.333… a piece: what the rounding leaves comes with the last ones.
  ['one of three with a discount', three, 1, '¥30.02'],
  ['the other two, one by one', { ...three, saleSuccessCount: 1 }, 1, '¥30.02'],
  ['the last of them', { ...three, saleSuccessCount: 2 }, 1, '¥30.01'],
  ['the last two together', { ...three, saleSuccessCount: 1 }, 2, '¥60.03'],
  ['all three at once', three, undefined, '¥90.05'],
  ['points alone', { price: '0.00', count: 2, scoreAmount: 600 }, undefined, '1200积分'],
  ['points and money', { price: '9.90', count: 3, scoreAmount: 900 }, 2, '1800积分 + ¥ 19.80'],
])('what comes back: %s', (_, line, pieces, text) => expect(refundOf(line, pieces)).toBe(text))

// Four pieces, three of them from the card.
const carded = { price: '138.60', count: 4, byCard: 3 }
// Paid pieces go back before those from the card. In the last row 5 − 2 = 3 pieces were paid and
// two of them are back already, so the next two are the last paid one, with the remaining 30.01,
// and one for the card.
test.each([
  ['the paid piece goes first', carded, 1, '¥138.60', 0],
  ['the paid piece and two more', carded, 3, '¥138.60', 2],
  ['all at once', carded, undefined, '¥138.60', 3],
  ['after the paid one', { ...carded, saleSuccessCount: 1 }, 2, '¥0.00', 2],
  ['nothing was paid', { ...carded, count: 3 }, 1, '¥0.00', 1],
  ['a discount lies on the paid pieces alone', { ...three, count: 5, byCard: 2, saleSuccessCount: 2 }, 2, '¥30.01', 1],
])('with a foundation card: %s', (_, line, pieces, text, toCard) =>
  expect([refundOf(line, pieces), backToCard(line, pieces)]).toEqual([text, toCard]),
)

// The first line is always free of hindrances, so the text must come from the second, which has
// three pieces. Two of them gone bars nothing; all three gone does.
test.each([
  [{ canAfterSale: 1, saleSuccessCount: 2 }, ''],
  [{}, ''],
  [{ canAfterSale: 0, ifAfter: 1 }, '该商品已在售后中'],
  [{ saleSuccessCount: 3 }, '该商品不能再申请售后'],
])('a line with %o is barred: "%s"', (more, text) => expect(hindrance([one, { ...three, ...more }])).toBe(text))

const brand = (...orderGoods: object[]) => ({ orderGoods })
const order = {
  expressFee: '8.00',
  discountMoney: '0.00',
  useFCardGoodsListJson: '',
  orderGoodsBrandsVO: [brand({ goodsId: 501, price: '19.90', count: 3 })],
}
const brands = [
  ...order.orderGoodsBrandsVO,
  brand({ goodsId: 502, price: '0.10', count: 3 }, { goodsId: 503, price: '5.00', count: 1 }),
]
test('the freight of goods that stay comes back with the last line of their brand', () => {
  const line = (id: string, saleSuccessCount = 0, saleAmount = 0) => ({ id, count: 2, saleSuccessCount, saleAmount })
  const groups = [
    { expressFee: '8.00', orderGoods: [line('1'), line('2', 1, 1)] },
    { expressFee: '6.00', orderGoods: [line('3'), line('4', 1)] },
  ]
  const back = (id: string) => freightBack({ orderGoodsBrandsVO: groups } as unknown as OrderDetail, id)
  expect([back('1'), back('3')]).toEqual(['8.00', 0])
  expect(refundOf({ price: '28.35', count: 1 }, undefined, back('1'))).toBe('¥36.35')
})

// 19.90 × 3 + 8.00 = 67.70; the second brand adds 0.30 and 5.00, which makes 73.00. The card paid
// for two pieces at 19.90, leaving 33.20. Its JSON has the goodsId as a string where the order has
// a number, and they must still match.
test.each([
  ['one brand and freight', {}, '67.70'],
  ['several brands', { orderGoodsBrandsVO: brands }, '73.00'],
  ['less what coupons took off', { orderGoodsBrandsVO: brands, discountMoney: '10.05' }, '62.95'],
  [
    'less what a foundation card paid for',
    { orderGoodsBrandsVO: brands, useFCardGoodsListJson: '{"usedGoods":{"goodsId":"501","usedAmount":2}}' },
    '33.20',
  ],
])('a whole order: %s', (_, more, sum) =>
  expect(orderRefund({ ...order, ...more } as unknown as OrderDetail)).toBe(sum),
)

const exchanged = (price: string) => [brand({ goodsId: 801, price, count: 2, scoreAmount: 300 })]
// Points count per piece, 300 × 2 = 600, and the freight joins the money: 9.90 × 2 + 8.00 = 27.80.
// Where the card paid for all three pieces and there is no freight, the text is ¥0.00 and not
// empty.
test.each([
  [{ orderGoodsBrandsVO: exchanged('0.00'), expressFee: '0.00' }, '600积分'],
  [{ orderGoodsBrandsVO: exchanged('0.00') }, '600积分 + ¥8.00'],
  [{ orderGoodsBrandsVO: exchanged('9.90') }, '600积分 + ¥27.80'],
  [{ expressFee: '0.00', useFCardGoodsListJson: '{"usedGoods":{"goodsId":"501","usedAmount":3}}' }, '¥0.00'],
])('a whole order that cost points: %o gives back %s', (more, text) =>
  expect(orderPrice({ ...order, ...more } as unknown as OrderDetail)).toBe(text),
)

const home = {
  name: '林晓月',
  mobile: '86-13800000001',
  country: '',
  province: '浙江省',
  city: '杭州市',
  area: '西湖区',
  address: '文三路 100 号',
  postcode: '310012',
}
const second = {
  id: 8,
  userId: 1,
  name: '转运仓',
  mobile: '86-13900000002',
  province: '广东省',
  city: '深圳市',
  area: '南山区',
  address: '一号仓',
}
// With neither province nor country the fixed region 湖北省 武汉市 is sent, and the address's own city
// and district are dropped. Abroad, the customer fields name the second address, and afterAddress
// carries the final receiver with the country as its province.
test.each([
  [
    'at home',
    home,
    {
      customerProvince: '浙江省',
      customerCity: '杭州市',
      customerArea: '西湖区',
      customerLinkman: '林晓月',
      customerPostcode: '310012',
    },
  ],
  [
    'without province and country',
    { ...home, province: '' },
    { customerProvince: '湖北省', customerCity: '武汉市', customerArea: '' },
  ],
  [
    'abroad, by way of one at home',
    { ...home, country: '新加坡', userAddress: second },
    {
      customerProvince: '广东省',
      customerLinkman: '转运仓',
      customerAddress: '一号仓',
      afterAddress: { name: '林晓月', mobile: '86-13800000001', province: '新加坡', address: '文三路 100 号' },
    },
  ],
])('exchange goods go to an address %s', (_, place, sent) => expect(exchangeAddress(place)).toMatchObject(sent))

const form: Form = {
  reason: '不想要了',
  orderStatus: '',
  pieces: 2,
  description: ' 颜色不对 ',
  pictures: ['a.png', 'b.png'],
}
const line = {
  goodsId: '501',
  count: 3,
  saleSuccessCount: 0,
  ifNotDeliver: false,
  letteringMsg: '',
} as unknown as AfterSaleGoods
const choice = { skuCode: '54002', inputValue: 1, letteringMsg: '平安' } as ChosenExchange
// The order of the checks is part of the rule: the reason comes first, then the shipping status
// for kind 1, which goods not yet sent don't need, and for an exchange the goods before the
// address.
test('an application says first what it lacks, then everything that was filled in', () => {
  expect(missing({ kind: 3, form: { ...form, reason: '' }, line })).toBe('请选择换货原因')
  expect(missing({ kind: 1, form, line })).toBe('请选择发货状态')
  expect(missing({ kind: 1, form, line: { ...line, ifNotDeliver: true } })).toBe('')
  expect(missing({ kind: 3, form, line })).toBe('请选择换货商品')
  expect(missing({ kind: 3, form, line, choice })).toBe('请选择换货地址')

  // Kinds count from 1 but the sent type from 0, so kind 2 goes out as type 1. The description is
  // trimmed and the pictures are joined by commas.
  expect(lineRequest('9001', { kind: 2, form: { ...form, orderStatus: '2' }, line })).toEqual({
    afterSaleGoodsDTO: { orderGoodsId: '9001', num: 2, skuCode: undefined },
    afterSale: { type: 1, reason: '不想要了', description: '颜色不对', resourcePic: 'a.png,b.png', orderStatus: '2' },
  })
  // What hasn't left comes back whole.
  expect(lineRequest('9001', { kind: 1, form, line: { ...line, ifNotDeliver: true } }).afterSaleGoodsDTO.num).toBe(3)
  // An exchange takes its number from the choice, inputValue 1, and not from the 2 pieces in the
  // form.
  expect(lineRequest('9001', { kind: 3, form, line, choice, address: exchangeAddress(home) })).toMatchObject({
    afterSaleGoodsDTO: { num: 1, skuCode: '54002' },
    afterSale: { type: 2, letteringMsg: '平安', customerAddress: '文三路 100 号' },
  })
})

/*
 * Runs two goods of an order through the rows, the draft, the check for missing answers and the
 * quantity limit.
 */
import { expect, test } from 'vitest'
import type { ExchangeGoods } from '@/api/exchange'
import { draftOf, exchangeRows, missing, mostExchanged, piecesExchanged } from './exchangeGoods'

const goods = [
  { goodsId: 501, count: 3, repertoryAmount: 500 },
  { goodsId: 502, count: 1, repertoryAmount: 3 },
] as ExchangeGoods[]
const form = { reason: '质量问题', description: '瓶口漏', pictures: ['a.png'] }

test('an application is changed from where it stands, a new one starts with nothing chosen', () => {
  // The id comes as a string here and as a number in the goods; they match because both are
  // compared as strings.
  const rows = exchangeRows(goods, [{ goodsId: '501' as never, count: 2 }])
  expect(rows.map(({ isShow, selectedCount }) => [isShow, selectedCount])).toEqual([
    [true, 2],
    [false, 1],
  ])
  expect(piecesExchanged(rows)).toBe(2)
  expect(draftOf(rows, form, '1', '2')).toMatchObject({
    proofPhoto1: 'a.png',
    proofPhoto2: '',
    goodsList: [{ goodsId: 501, count: 2, selectedCount: 2 }],
  })
  expect(missing(exchangeRows(goods), form)).toBe('请选择换货产品')
})
// Passing the goods as their own application chooses every row, so only the form can be lacking.
test.each([
  [{ ...form, reason: '' }, '请选择换货原因'],
  [{ ...form, description: ' ' }, '请填写换货描述'],
  [form, ''],
])('%o lacks %s', (given, text) => expect(missing(exchangeRows(goods, goods), given)).toBe(text))

// 500 in store is cut to 200, while 3 stays 3.
test('no more than there are, and never above the box', () => expect(goods.map(mostExchanged)).toEqual([200, 3]))

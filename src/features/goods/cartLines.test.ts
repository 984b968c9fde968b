/*
 * Pins down how a cart line's price is written, which record a line becomes for the server's
 * check, and how a SKU's stored properties read. Tests that set no `userInfo` pass `buyer`
 * themselves, so the shared user doesn't affect them.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { userInfo } from '@/session/user'
import { linePriceText, linesToCheck } from './cartLines'
import { skuText } from './sku'

const setMealInfoVO = { id: 7, setMealSkuList: [{ skuCode: 'A', currentPrice: '9.5' }] }

// The last column is the `plain` form. An exchange price of "0.00" is a non-empty text but counts
// as no money, so only the points remain. SKU B isn't in the set meal and costs zero, yet is still
// written, because the test for a price looks at the line's own 12.5.
test.each([
  [{ price: '12.5' }, '￥12.50', '￥12.5'],
  [{ price: '12.5', scoreAmount: 200, exchangePrice: '0.00' }, '200积分', '200积分'],
  [{ price: '12.5', scoreAmount: 200, exchangePrice: '5.00' }, '200积分+￥5.00', '200积分+￥5'],
  [{ price: '12.5', skuCode: 'A', setMealInfoVO }, '￥9.50', '￥9.5'],
  [{ price: '12.5', skuCode: 'B', setMealInfoVO }, '￥0.00', '￥0'],
  [{ price: 0 }, '', ''],
])('%o costs %s', (line, text, plain) => {
  expect(linePriceText(line)).toBe(text)
  expect(linePriceText(line, true)).toBe(plain)
})

const line = {
  id: 1,
  amount: 2,
  addTime: '2024-03-05 08:07:06',
  isLettering: 0,
  letteringMsg: '',
  skuCode: 'A',
  isSelect: 0,
  refereeId: 'friend',
}
const buyer = { id: 'buyer', userType: 3 }
afterEach(() => {
  vi.useRealTimers()
})

test('a line as the server checks it', () => {
  expect(linesToCheck([line], {}, buyer)).toEqual([
    {
      type: 3,
      userId: 'buyer',
      id: 1,
      amount: 2,
      addTime: '2024-03-05T08:07:06.000',
      isLettering: 0,
      letteringMsg: '',
      skuCode: 'A',
      isSelect: 0,
      refereeId: 'friend',
    },
  ])
})

test('who referred an order for a customer, and a set meal', () => {
  // Set before the calls: the default buyer and the referee of an order for a customer are both
  // read from here.
  userInfo.value = { id: 'agent' }
  const meal = { ...line, setMealInfoVO, upgradeConfigId: 9 }
  const records = linesToCheck([line, meal, { ...line, upgradeConfigId: 0 }], {
    subUserId: 'customer',
    isSelect: 1,
    comboRefereeId: 'chef',
  })
  expect(records.map((record) => record.refereeId)).toEqual(['agent', 'chef', 'agent'])
  expect(records[1]).toMatchObject({ setMealId: 7, subUserId: 'customer', isSelect: 1, upgradeConfigId: 9 })
  // An id of 0 leaves the key out altogether instead of sending it.
  expect(records[2]).not.toHaveProperty('upgradeConfigId')
  // A set meal without its own referee gets an empty one; it doesn't fall back to "agent".
  expect(linesToCheck([meal], { subUserId: 'customer' })[0]!.refereeId).toBe('')
})

test('a line without a time, or with an unreadable one, was added now', () => {
  // 20:00 UTC on 1 January is expected as 04:00 on the 2nd, so the time is written at UTC+8.
  vi.useFakeTimers({ now: Date.UTC(2024, 0, 1, 20) })
  const times = linesToCheck(
    [
      { ...line, addTime: null },
      { ...line, addTime: '昨天' },
    ],
    {},
    buyer,
  ).map(({ addTime }) => addTime)
  expect(times).toEqual(['2024-01-02T04:00:00.000', '2024-01-02T04:00:00.000'])
})

test.each([
  ['[{"key":"颜色","value":"红"},{"key":"尺码","value":"L"}]', '红;L'],
  ['[]', '默认规格'],
  ['', '默认规格'],
  [null, '默认规格'],
  ['{broken', '默认规格'],
])('the SKU %s reads %s', (properties, text) => {
  expect(skuText(properties, ';', '默认规格')).toBe(text)
})

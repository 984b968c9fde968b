/*
 * Checks what a counter order shows in each list, where its payment leads, and who counts as its
 * seller. The first table joins status, total label and buttons into one row, so a change to any
 * of the three shows up there.
 */
import { expect, test } from 'vitest'
import { BY_STORE_CODE } from '@/api/storeOrders'
import {
  counterButtons,
  counterPaymentUrl,
  counterStatus,
  counterTotalLabel,
  sellerOf,
  type Look,
} from './counterOrder'

// Buttons are joined by commas; a row ending in a space has none.
test.each<[Look, number, string]>([
  ['workbench', 0, '待付款 待付 cancel,pay'],
  ['workbench', 8, '待补单 实付 remark,makeUp'],
  ['workbench', 3, '已完成 合计 '],
  ['valet', 8, '待补单 实付 makeUp'],
  ['valet', 3, '已成功 实付 '],
  ['valet', 4, '已关闭 合计 '],
  ['valet', 5, '已关闭 合计 '],
  ['workbench', 5, '已关闭 合计 '],
  ['own', 0, '待付款 应付 '],
  ['own', 5, '已取消 合计 '],
  ['team', 8, '待补单 实付 '],
])('in the %s list status %i reads "%s"', (look, status, row) => {
  expect(`${counterStatus(status, look)} ${counterTotalLabel(status, look)} ${counterButtons(status, look)}`).toBe(row)
})

test('only the store paying for a customer goes to the cashier', () => {
  const order = { id: 7, totalMoney: '9.90', storeId: 3001 }
  expect(counterPaymentUrl(order, '2', 16)).toMatch(/payment\/index\?.*paySource=16&storePayWay=2&storeId=3001$/)
  // Without a third argument `paySource` falls back to 15.
  expect(counterPaymentUrl(order, '0')).toMatch(/haldenPayment\?.*paySource=15&storeId=3001$/)
})

test('whoever made an order up stands in for a seller that it lacks', () => {
  const madeUp = {
    proxyUserId: 0,
    proxyNickName: '',
    replenishUserId: '9',
    replenishUserNickName: '小周',
    replenishStoreAddress: '江南大道',
  }
  // An id of 0 and an empty name count as missing, so the replenishing person's fields take over.
  expect(sellerOf(madeUp)).toMatchObject({ staff: { id: '9', name: '小周' }, store: { address: '江南大道' } })
  // In the buyer's own view a store-code payment discards the proxy fields, even filled ones.
  const paidByCode = { ...madeUp, storePaySource: BY_STORE_CODE, proxyUserId: '5', proxyNickName: '买家' }
  expect(sellerOf(paidByCode, true).staff).toMatchObject({ id: '9', name: '小周' })
})

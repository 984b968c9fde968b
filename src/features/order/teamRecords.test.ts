/*
 * Checks what prepareTeamOrders() adds to raw team orders: the buyer's name under the user's
 * privacy setting, and the texts, counts and marks that lists show.
 */
import { expect, test } from 'vitest'
import type { UserVo } from '@/api/user'
import { userInfo } from '@/session/user'
import { prepareTeamOrders, type TeamOrder } from './teamRecords'

const order: TeamOrder = {
  status: 1,
  userType: 2,
  orderGoods: [
    { goodsId: 5, count: 2 },
    { goodsId: 6, count: 1 },
  ],
  performanceMoney: '8.00',
}

test.each([
  ['0', { realName: '张三', userName: '852-1234567' }, '123****'],
  ['0', { userName: '13812345678' }, '138****5678'],
  ['0', { userName: 'wx-guest' }, undefined],
  ['1', { realName: '张三', nickName: '三儿' }, '张三'],
  ['1', { nickName: '三儿' }, '三儿'],
  [undefined, { nickName: '三儿' }, undefined],
])('privacy %s, buyer %o', (privacyType, names, buyer) => {
  // The setting is read from the shared session state, so it has to be set before the orders are
  // prepared.
  userInfo.value = { privacyType: privacyType as UserVo['privacyType'] }
  expect(prepareTeamOrders([{ ...order, ...names }])[0]!.buyerName).toBe(buyer)
})

test('what an order shows', () => {
  // The spread copies share one `orderGoods` array; cloning each order keeps changes to one from
  // showing in another.
  const [sent, refunded, unknown] = prepareTeamOrders(
    [
      { ...order, useFCardGoodsListJson: '{"usedGoods":{"goodsId":"6"}}' },
      { ...order, status: 6, userType: 9 },
      { ...order, status: 8 },
    ].map((one) => structuredClone(one)),
  )
  // The count is 2 + 1, as text. The card's goodsId "6" marks the line whose goodsId is the number
  // 6.
  expect(sent).toMatchObject({
    allProductNum: '3',
    userType: 'VIP客户',
    statusText: '待发货',
    signUrl: '/static/images/order-status-fk.png',
    performanceMoney: '8.00',
    orderGoods: [{ zhuji: '' }, { zhuji: 'zuji' }],
  })
  expect(refunded).toMatchObject({ userType: 9, statusText: '已退款', isCancel: true, performanceMoney: '0.00' })
  expect(unknown).not.toHaveProperty('statusText')
})

/*
 * Checks which rows about the buyer partnerDetail() builds for viewers of different grades, and
 * how it copes with an order that carries fewer fields. Rows are compared by key and userId, since
 * the userId shows whose page a row leads to.
 */
import { expect, test } from 'vitest'
import { partnerDetail, type ShownTeamOrder } from './partnerDetail'

const order = {
  id: 1,
  buyerId: 7,
  userGradeName: 'VIP客户',
  buyerName: '王雨桐',
  phone: '138',
  weixin: '',
  orderGoods: [],
} as unknown as ShownTeamOrder
const agent = { id: 9, gradeName: '总代', userName: '李建国' }

// The empty `weixin` of the sample still yields its row for "anybody else", because only undefined
// leaves that row out.
test.each([
  [
    'a general agent, over another agent',
    1,
    agent,
    [
      ['下单人', undefined],
      ['直属代理', 9],
    ],
  ],
  ['a general agent, directly', 1, null, [['下单人', 7]]],
  ['a VIP customer', 2, agent, [['下单人', 7]]],
  [
    'anybody else',
    undefined,
    agent,
    [
      ['用户信息', undefined],
      ['用户手机号', undefined],
      ['微信号', undefined],
      ['用户ID', undefined],
    ],
  ],
])('whom %s sees', (_, grade, superiorUserVO, rows) => {
  expect(partnerDetail({ ...order, superiorUserVO }, grade).userInfo!.map(({ key, userId }) => [key, userId])).toEqual(
    rows,
  )
})

// With `phone`, `weixin` and `expressFee` absent, their rows vanish: two rows remain of the buyer
// and one of the sum.
test('an order behind the earnings says of its buyer and its sum what its list has told', () => {
  const { id, buyerId, buyerName, orderGoods } = order
  const known = { id, buyerId, buyerName, orderGoods, userType: 'VIP客户', totalMoney: '88.00' } as ShownTeamOrder
  const { userInfo, botInfo } = partnerDetail(known)
  expect(userInfo!.map(({ value }) => value)).toEqual(['VIP客户-王雨桐', '7'])
  expect(botInfo).toEqual([{ key: '实付￥', value: '88.00' }])
  expect(partnerDetail({ ...known, status: 0 }).botInfo).toEqual([{ key: '需付￥', value: '88.00' }])
})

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

import { expect, test } from 'vitest'
import { toneOf } from './stateTone'

test.for([
  ['yours', '待付款 待支付 待打款 等待重新打款 待激活 待预约 待提货 待取餐 请寄回商品'],
  ['running', '待发货 部分发货 待收货 排单中 退款中 待审核 待到店 已体检 已立项 等待商家收货'],
  ['over', '已完成 已取消 已关闭 已退款 报告已出 退款成功 换货完成 退款已关闭 修改成功'],
  ['refused', '预约失败 修改失败 不予检测 不符合招聘要求 已冻结'],
])('%s: %s', ([tone, words]) => {
  expect(words!.split(' ').filter((word) => toneOf(word) !== tone)).toEqual([])
})

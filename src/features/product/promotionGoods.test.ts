/*
 * Checks that goods ids are found by the shape of the records, not by the list's name.
 */
import { expect, it } from 'vitest'
import { goodsIdsOf } from './promotionGoods'

it("finds a promotion's goods whatever their list is called", () => {
  const friends = [{ avatar: '', nickName: '小林' }]
  // The friends' list is an array too, but its records have no `goodsId` and add nothing.
  expect(goodsIdsOf({ title: '新人一元购', inviteUserInfoList: friends, ...{ goodsVOS: [{ goodsId: 5 }] } })).toEqual([
    5,
  ])
  expect(goodsIdsOf({ inviteUserInfoList: friends })).toEqual([])
})

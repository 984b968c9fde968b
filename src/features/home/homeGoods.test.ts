/*
 * Checks how the home page's blocks are put together from the server's groups and upgrade offers,
 * with the requests replaced by mocks. Each test sets the replies it needs before it calls the
 * code.
 */
import { expect, test, vi } from 'vitest'
import { agentUpgradeConfigList } from '@/api/goods'
import { getProductListOfGroup, recommandClassificationListOfHome } from '@/api/home'
import { getOtherRecommendations, getUpgradeGoodsList, moreOf } from './homeGoods'

// Only the one request is replaced; the module's other exports stay real.
vi.mock('@/api/goods', async (original) => ({ ...(await original<object>()), agentUpgradeConfigList: vi.fn() }))
vi.mock('@/api/home', () => ({ getProductListOfGroup: vi.fn(), recommandClassificationListOfHome: vi.fn() }))
const reply = (data: unknown) => ({ code: 0, msg: '', data }) as never

test('groups keep their order; the empty one and the one that fails leave no gap', async () => {
  // The first group gets `showType` 0, which the code turns into 1.
  vi.mocked(recommandClassificationListOfHome).mockResolvedValue(
    reply([1, 2, 3, 4].map((groupId) => ({ groupId, goodsShowNum: 6, showType: groupId - 1 }))),
  )
  vi.mocked(getProductListOfGroup).mockImplementation(async ({ groupId }) => {
    if (groupId === 2) return Promise.reject({ code: 1, msg: '' })
    // Group 1 answers last and must still come first: the order is that of the groups, not of the
    // replies.
    if (groupId === 1) await new Promise((resolve) => setTimeout(resolve, 5))
    return reply({ records: groupId === 3 ? [] : [{ id: groupId, groupId }] })
  })
  const { data } = await getOtherRecommendations()
  expect(data.map(({ list, showType }) => [list[0]!.id, showType])).toEqual([
    [1, 1],
    [4, 3],
  ])
})

test('an upgrade offer shows 15 of its goods and leads to its zone; one without goods shows nothing', async () => {
  // 20 goods are more than the 15 that a block takes.
  const goods = Array.from({ length: 20 }, (_, id) => ({ id }))
  vi.mocked(agentUpgradeConfigList).mockResolvedValue(
    reply([
      { id: 30, name: '空', upgradeGoodsVOList: null },
      { id: 31, name: '升级', upgradeGoodsVOList: goods },
    ]),
  )
  const {
    data: [block, ...others],
  } = await getUpgradeGoodsList()
  expect([others.length, block!.list.length, block!.list[0]!.groupName, moreOf(block!.list)]).toEqual([
    0,
    15,
    '升级',
    '/pages/product/upgradeZone?id=31',
  ])
})

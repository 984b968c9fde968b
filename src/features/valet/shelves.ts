// Where a valet shop's goods come from. Each source answers groups for one buyer, or what a search has found.
import type { SoldCard } from '@/api/cardTypes'
import { searchGoodsList, type GoodsSearch } from '@/api/goods'
import { brandsGoods } from '@/api/proxyOrder'
import { getHalDenRecommendGoods as chainGoods } from '@/api/storeMall'
import { getHalDenRecommendGoods as chainGoodsAndCards, getStoreGoodsList } from '@/api/storeOrders'
import type { Id } from '@/common/endpoint'
import type { ListedGoods } from '@/features/storeShop/PhysicalGoods.vue'
import { readAll } from '@/kit/lists/paged'

export interface Shelf {
  groupName: string
  data: ListedGoods[]
  cardList?: SoldCard[]
}

/** The `type` of a benefit package, which isn't sold by itself. */
const PACKAGE = 1

async function found(search: Pick<GoodsSearch, 'q' | 'userId' | 'brandsId' | 'storeId'>): Promise<Shelf[]> {
  const data = await readAll((page) => searchGoodsList({ ...search, ...page, orderType: '0' }), 999)
  return [{ groupName: '搜索结果', data }]
}

export const ofBrand = async (brandsId: Id, userId: Id, q = ''): Promise<Shelf[]> =>
  q ? found({ q, brandsId, userId }) : ((await brandsGoods({ brandsId, userId })).data ?? [])

export const ofStore = async (storeId: Id, userId: Id, q = ''): Promise<Shelf[]> =>
  q
    ? found({ q, storeId, userId })
    : [{ groupName: '全部商品', data: (await getStoreGoodsList({ storeId, userId })).data.flatMap(({ data }) => data) }]

/** The store chain's own brand, as the store has arranged it. Not every list names its groups. */
export async function ofChain(storeId: Id, subUserId: Id, query: string, withCards: boolean): Promise<Shelf[]> {
  const { data } = await (withCards ? chainGoodsAndCards : chainGoods)({
    storeId,
    subUserId,
    query: query || undefined,
  })
  const groups = data.map(({ groupName = '', data, cardList }) => ({
    groupName,
    data,
    cardList: withCards ? cardList.filter(({ type }) => type !== PACKAGE) : [],
  }))
  if (groups.every(({ groupName }) => groupName)) return groups
  return [
    { groupName: '商品', data: groups.flatMap((group) => group.data) },
    { groupName: '服务卡', data: [], cardList: groups.flatMap((group) => group.cardList) },
  ]
}

// The goods that the home page shows in blocks, one block a group.
import { agentUpgradeConfigList } from '@/api/goods'
import { getProductListOfGroup, recommandClassificationListOfHome, type HomeGroup } from '@/api/home'
import type { Id, Reply } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import type { TileGoods } from '@/features/goods/GoodsTile.vue'

interface BlockGoods extends TileGoods {
  groupId: Id
  groupName: string
  isUpgrade?: boolean
}
export interface Block {
  list: BlockGoods[]
  /** What the server says of the look; nothing for goods of an upgrade offer. */
  showType?: number
  advertisingMap?: string
  description?: string
}

/** Where the group doesn't say how many it shows. */
const MOST = 15

export async function getUpgradeGoodsList(): Promise<Reply<Block[]>> {
  const { data, ...reply } = await agentUpgradeConfigList()
  const offers = (data ?? []).filter(({ upgradeGoodsVOList }) => upgradeGoodsVOList?.length)
  return {
    ...reply,
    data: offers.map(({ id, name, upgradeGoodsVOList }) => ({
      list: upgradeGoodsVOList
        .slice(0, MOST)
        .map((goods) => ({ ...goods, groupId: id, groupName: name, isUpgrade: true })),
    })),
  }
}

/** Groups without goods, and those that couldn't be read, are left out; the others keep their order. */
export async function getOtherRecommendations(): Promise<Reply<Block[]>> {
  const { data, ...reply } = await recommandClassificationListOfHome()
  const blocks = await Promise.all((data ?? []).map(getRecommendedGoods))
  return { ...reply, data: blocks.filter(({ list }) => list.length) }
}
async function getRecommendedGoods({ groupId, goodsShowNum, showType, goodsGroup }: HomeGroup): Promise<Block> {
  const list = await getProductListOfGroup({ page: 1, limit: goodsShowNum || MOST, groupId }).then(
    ({ data }) => data?.records ?? [],
    () => [],
  )
  return {
    list,
    showType: showType || 1,
    advertisingMap: goodsGroup?.advertisingMap,
    description: goodsGroup?.classRemark,
  }
}

export interface Design {
  look: 'tall' | 'big' | 'row' | 'picture'
  shown?: number
  /** How much of the neighbours shows at the sides, in rpx. */
  before?: number
  after: number
  dots?: true
  /** No line about the group, and the way to more stands back. */
  frame?: true
  /** Stands on the group's advertising picture. */
  poster?: true
}
const homeProductWithPoster: Design = { look: 'tall', shown: 2, after: 130, poster: true }
const homeProductBigger: Design = { look: 'big', before: 170, after: 170, dots: true }
const homeProductHorizontal: Design = { look: 'row', before: 60, after: 60, dots: true }
const tallDesign: Design = { look: 'tall', shown: 2, after: 40, dots: true, frame: true }
const homeProductNoWord: Design = { look: 'picture', shown: 2, after: 220 }
export const homeProductUpgrade: Design = { look: 'row', after: 0, dots: true }

/** By the server's `showType`. */
export const blockDesigns: Record<number, Design | undefined> = {
  1: homeProductWithPoster,
  2: homeProductBigger,
  3: homeProductHorizontal,
  4: tallDesign,
  5: homeProductNoWord,
}

/** Where a block leads for more: what its first goods say. */
export const moreOf = ([first]: readonly BlockGoods[]) =>
  pageUrl(first?.isUpgrade ? 'product/upgradeZone' : 'cleanser/classification', { id: first?.groupId })

// Goods in groups: those of a brand, and those with points on top.
import { endpoint, type Id } from '@/common/endpoint'
import type { Goods, GoodsState } from './goods'

/** `activityScope`. */
export const FOR_ALL = 0
/** Goods with points on top, by brand: `status` 0 not started, 1 running, 2 ended. */
export interface ScoresActivity {
  appName: string
  startTimeStr: string
  endTimeStr: string
  status: number
  activityScope: number
  brandsName: string
  activityObject: string
  shareDescription: string
}
type ActivityGoods = Pick<
  Goods,
  'id' | 'name' | 'thumPic' | 'skuPrice' | 'goodsStatus' | 'oneBuyPromotionVO' | 'scoresActivityVO'
>
export interface ScoresActivityGoods {
  /** Nothing for an activity that is gone. */
  scoresActivityVO: ScoresActivity | null
  brandsGoodsGroup: { groupBrandsId: Id; groupBrandsName: string; data: ActivityGoods[] }[]
}

export const getGoodListGroupBrands = endpoint<{ scoresActivityId: Id; userId: Id }, ScoresActivityGoods>(
  'GET /goods/goods-group/getGoodListGroupBrands/:scoresActivityId',
)
/** Goods in a brand's groups. */
export type BrandGoods = GoodsState &
  Pick<Goods, 'id' | 'name' | 'mainPicture' | 'skuPrice' | 'oneBuyPromotionVO'> & {
    brandIds: Id
    agentUpgradeConfig: { name: string } | null
  }
/** With the prices of `userId`, or of a guest when it is empty. */
export const brandsGoods = endpoint<{ brandsId: Id; userId: Id }, { id: Id; groupName: string; data: BrandGoods[] }[]>(
  'GET /goods/goods-group/brandsGoods/:brandsId?userId',
  { quiet: true },
)

export const getGroupList = endpoint<Record<string, unknown>, unknown>('GET /goods/goods-group/getGoodList')
export const getGroupListType = endpoint<{ id: Id }, unknown>('GET /goods/goods-group/getGroupList/:id')
export const getGroupDisplay = endpoint<{ id: Id }, unknown>('GET /goods/goods-group/getGroupDisplay/:id')
export const getGroupIdGoodList = endpoint<
  { orderType: Id; groupId: Id; page: number; limit: number; type: Id; brandId: Id },
  unknown
>('GET /goods/goods-group/v2/getGroupIdGoodList')
export const checkBrandHomeContent = endpoint<{ id: Id }, void>('GET /goods/goods-group/checkBrandHomeContent/:id')

// What the home page shows.
// It keeps what it had when a load fails, and says nothing.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import { firstBrand } from '@/common/project'
import type { Goods, GoodsState, ListedPromotion } from './goods'

export interface MenuEntry {
  title: string
  icon: string
  /**
   * Where a tap leads: "module" to what `value` names (`halden` the stores, `circle`, `intergral`, `getCouponCenter`, `authorized`,
   * `upgrade`, `organicfarm`, `zq`), "goods", "brand", "activity" (with points) and "oneYuan" (the newcomers' promotion) to the one
   * with that id, "link" to that whole address, with `https`.
   */
  jumpType: string
  value: string
  /** 0: it shows. 1: it doesn't. Whether `organicfarm` and `zq` show is said by the setting `organicFarmSwitch`. */
  isShow: number
}
export interface Notice {
  id: Id
  title: string
}

/** Goods as the home page's tiles show them. */
export type TileGoods = GoodsState &
  Pick<Goods, 'id' | 'brandsId' | 'name' | 'thumPic' | 'discountPrice'> & {
    oneBuyPromotionVO: Pick<ListedPromotion, 'id'> | null
  }
export type GroupGoods = TileGoods & {
  /** Of the group that was asked for, whatever others the goods are in; so is `groupName`, its heading. */
  groupId: Id
  groupName: string
}
/** A group that the home page recommends. */
export interface HomeGroup {
  groupId: Id
  goodsShowNum: number
  /** Its goods as 1 tiles on `advertisingMap`, 2 large ones, 3 wide rows, 4 tiles without a line about the group, 5 pictures alone. */
  showType: number
  goodsGroup: { advertisingMap: string; classRemark: string }
}

/** The home page shows the menu (`place` 1) only where it has four entries or more to show. */
export const getMenuList = endpoint<{ place: number }, MenuEntry[]>('GET /content/navigate/list/:place', {
  quiet: true,
})
export const noticeOfHome = endpoint<void, Notice[]>('GET /mall/content/proclamation/getProclamationList', {
  quiet: true,
})
/** `type` 0 notices of the checkout, 1 of the address form. */
export const orderProclamation = endpoint<{ type: 0 | 1 }, { content: string }[]>(
  'GET /content/runProclamation/orderProclamation',
  { quiet: true },
)
export const recommandClassificationListOfHome = endpoint<void, HomeGroup[]>(
  'GET /mall/goods/goods-group/v2/getHomePageOtherClass',
  { quiet: true },
)
export const getHomeCouponEntranceBG = endpoint<void, { value: string }>(
  'GET /mall/content/backend-configs/getHomePageReceiveCouponPic',
  { quiet: true },
)
export const getHomeRewardPointsEntranceBG = endpoint<void, { value: string }>(
  'GET /mall/content/backend-configs/getHomePagePointsMallPic',
  { quiet: true },
)

export const getProductListOfGroup = endpoint<{ page: number; limit: number; groupId: Id }, Page<GroupGoods>>(
  'GET /mall/goods/goods-group/getGoodList',
  { quiet: true },
)
export const recommandGoodsOfHome = endpoint<Record<string, unknown>, unknown>(
  'GET /mall/goods/goods-group/getHomePageClass',
)
export const rewardsProductOfHome = endpoint<void, unknown>('GET /mall/goods/integralGoods/recommendVELMORAHomePage')
export const recommendIndex = endpoint<void, unknown>('GET /zq/project/v3/recommend/index')
export const adoptDynamic = endpoint<void, unknown>('GET /organic/organicadoptorder/adoptDynamic')
/** All that is unread, of every kind. */
export const messageAllCount = endpoint<void, { sumCount: number }>(
  firstBrand ? 'GET /user/app-all-message/all-count' : 'GET /user/app-all-message/halden/all-count',
  { aside: true },
)

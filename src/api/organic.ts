// The food encyclopedia: groups on two levels, foods, likes and the search.
import { endpoint, type Id, type Page } from '@/common/endpoint'

/** `all` only where foods are listed. */
export const FOOD_KIND = { all: 0, ordinary: 1, organic: 2 } as const

export interface SecondGroup {
  id: Id
  name: string
  url: string
  foodCount: number
}
export interface FirstGroup {
  id: Id
  name: string
  /**
   * Lacks `foodCount`: the count comes only with the pages of `getSecondList` and `foodGroupList`.
   */
  secondFoodGroups: Omit<SecondGroup, 'foodCount'>[]
}
export interface FoodItem {
  id: Id
  name: string
  url: string
  /** 1: organic. */
  organicType: number
  /** 1: ordinary. Both may be 1. */
  commonType: number
  /**
   * An item carries the names of its groups but not their ids, so it can't supply the
   * `secondGroupId` that `getFoodList` needs.
   */
  firstGroupName: string
  secondGroupName: string
}
/** Its number stands in the address that leads to it. */
export interface Food {
  name: string
  remark: string
  urlList: { url: string }[]
  /**
   * `like` and `dislike` answer only a count, so a page that keeps this record has to set the flag
   * itself.
   */
  hasLike: boolean
  likeNum: number
}
interface Paging {
  page: number
  limit: number
}

/**
 * Answers both levels at once and unpaged, as a plain array.
 */
export const getList = endpoint<{ type: number }, FirstGroup[]>('GET /mall/community/food-group/getList/:type')
export const getSecondList = endpoint<{ rootId: Id; type: Id } & Paging, Page<SecondGroup>>(
  'GET /mall/community/food-group/getSecondList?rootId&type&page&limit',
)
export const getFoodList = endpoint<{ secondGroupId: Id; type: Id } & Paging, Page<FoodItem>>(
  'GET /mall/community/food/getFoodList?secondGroupId&type&page&limit',
)
export const food = endpoint<{ id: Id }, Food>('GET /mall/community/food/:id')
export const like = endpoint<{ foodId: Id }, { count: number }>('POST /mall/community/like')
/**
 * Unlike `like`, names the food in the address itself.
 */
export const dislike = endpoint<{ foodId: Id }, { count: number }>('PUT /mall/community/like/food/:foodId')

/** Words, or records of them. */
export const getHotWordsList = endpoint<void, (string | { name: string })[]>(
  'GET /mall/community/hot-words/getHotWordsList',
  { aside: true },
)
/**
 * Takes no kind of food, so it can't be narrowed to organic ones as `foodList` can.
 */
export const foodGroupList = endpoint<{ q: string; firstGroupId?: Id } & Paging, Page<SecondGroup>>(
  'GET /mall/community/food-group/search/foodGroupList?q&firstGroupId&limit&page',
)
/**
 * The kind is called `foodType` here but `type` in `getFoodList`. It's required even without a
 * filter: `foodType: 0` with both group ids left out searches foods of every kind.
 */
export const foodList = endpoint<
  { q: string; firstGroupId?: Id; secondGroupId?: Id; foodType: Id } & Paging,
  Page<FoodItem>
>('GET /mall/community/food/search/foodList?q&firstGroupId&secondGroupId&limit&page&foodType')

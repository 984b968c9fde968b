// The farm's land: districts, adoption orders, tracks and dynamics. No page shows them, so most shapes aren't settled.
import { endpoint, type Id, type Page } from '@/common/endpoint'

export interface LandDistrict {
  id: number
  fullName: string
  specialInstructions: string
  /** Of one ridge, in fertilizer. */
  landUnitPrice: number
  /** Joined by ",". */
  mainPicture: string
  mainImageCover: string
  /** 1 open for exchange, 3 about to start. */
  status: number
}
type Fields = Record<string, unknown>
/**
 * Differs from `Key` only in the field's name, which has to fit the placeholder in the path: `:id`
 * here, `:key` there.
 */
type One = { id: Id }
type Key = { key: Id }
type Paging = { page: number; limit: number }

/** A call that exists twice: for the user's own farm, and for whoever strolls through another's. */
function twice<I extends object>(own: string, strolling: string) {
  // Both endpoints are built once, when `twice` is called, and not again for each request. They
  // take any object; it's the returned function that holds callers to `I`.
  const [ofOwner, ofStroller] = [endpoint<object, unknown>(own), endpoint<object, unknown>(strolling)]
  // The input goes on unchanged to whichever side is chosen, so it has to suit both paths.
  // `getbasedetail({ id: 5 }, false)` asks for `/organic/organicStroll/base/5`.
  return (input: I, isOwn: boolean) => (isOwn ? ofOwner : ofStroller)(input)
}

/** An empty record where there is nothing. */
export const getbrandDistrict = endpoint<{ brandId: Id; urls: string } & Paging, Partial<Page<LandDistrict>>>(
  'GET /organic/organicdistrict/:urls*',
)
export const getorganicdistrict = endpoint<Fields, unknown>('GET /organic/organicdistrict/v1')
export const organicdistrictdetail = twice<One>(
  'GET /organic/organicdistrict/v2/:id',
  'GET /organic/organicStroll/getLandDistrictDetailV2/:id',
)
export const organicgetDistrictPrice = endpoint<One, unknown>('GET /organic/organicdistrict/getDistrictPriceV2/:id')
export const getareadistrict = twice<One & Paging>(
  'GET /organic/organicdistrict/district/:id',
  'GET /organic/organicStroll/district/:id',
)
export const getbasedetail = twice<One>('GET /organic/organicbase/base/:id', 'GET /organic/organicStroll/base/:id')

export const submitorganicadoptorder = endpoint<Fields, unknown>('POST /organic/organicadoptorder/submit')
export const submitorganicdetail = endpoint<Fields, unknown>('POST /organic/organic-order/v2/submit-iterate')
export const getorderverify = endpoint<Key & Fields, unknown>('POST /organic/organicadoptorder/order-verify/:key')
export const organicadoptorder = endpoint<Fields, Page<unknown>>('GET /organic/organic-order/v2/page')
export const orderDetail = endpoint<One, unknown>('GET /organic/organicadoptorder/:id')
/**
 * Shares its path with `orderDetail`: the method alone decides whether the order is read or
 * cancelled.
 */
export const cancelOrder = endpoint<One, unknown>('PUT /organic/organicadoptorder/:id')
export const track = endpoint<Key, unknown>('GET /organic/organicadopttrack/:key')
export const updataCertify = endpoint<Fields, unknown>('POST /organic/organicadopttrack')
export const addclaimpeople = endpoint<Fields, unknown>('POST /organic/organicclaimpeople')
export const getbankName = endpoint<Key, unknown>('GET /organic/organicclaimpeople/bank-name/:key')

export const getgoodsType = endpoint<Fields, unknown>('GET /goods/goodsType')
export const myPlantFood = endpoint<Paging, unknown>('GET /organic/plant_food/my-plant-food')
export const farmerfood = endpoint<void, unknown>('GET /organic/organic_farm/food')

/**
 * `userId` is optional because only the stroller's path has a place for it; `farmerLevel` sees to
 * it that it's passed just then.
 */
const level = twice<{ userId?: Id }>(
  'GET /organic/organic_farm/farmer_level',
  'GET /organic/organicStroll/farmer_level/:userId',
)
/** Its switch is the other way round. */
export const farmerLevel = ({ userId }: { userId?: Id }, strolling: boolean) =>
  level(strolling ? { userId } : {}, !strolling)
const navigation = twice<{ userId?: Id } & Paging>(
  'GET /organic/organic_farm/farm_navigation',
  'GET /organic/organicStroll/farm_navigation/:userId',
)
/**
 * `lookLand` is taken out and never sent; it only picks the side, and left out it means the user's
 * own farm. With `lookLand` true, `userId` 9, `page` 1 and `limit` 10, the stroller's path gets 9
 * and the paging; without `lookLand`, `userId` is dropped and only the paging goes out.
 */
export const farmerNav = ({ lookLand, userId, ...paging }: { lookLand?: boolean; userId?: Id } & Paging) =>
  navigation(lookLand ? { userId, ...paging } : paging, !lookLand)

export const getDynamicsList = twice<One & Paging>(
  'GET /organic/organic_farm_dynamics/selectDynamicsByDistrictId/:id',
  'GET /organic/organicStroll/selectDynamicsByDistrictId/:id',
)
/**
 * Neither path has a placeholder for `id`, unlike those of `getDynamicsList`.
 */
export const getdynamicDetails = twice<One>(
  'GET /organic/organic_farm_dynamics/v2/dynamic_details',
  'GET /organic/organicStroll/v2/dynamic_details',
)
const next = twice<Fields>('GET /organic/organic_farm_dynamics/nextDynamic', 'GET /organic/organicStroll/nextDynamic')
/**
 * Strolling outweighs ownership: only `isOwn` true with `strolling` false reaches the owner's
 * call, and true with true still goes to the stroller's.
 */
export const nextDynamic = (query: Fields, isOwn: boolean, strolling: boolean) => next(query, isOwn && !strolling)
export const detailslikeOrCancel = endpoint<{ postId: Id }, unknown>(
  'POST /organic/organic_farm_dynamics/likeOrCancel?postId',
)

// A store's cart of meals or of goods, and the order that is prepared from it.
import type { BrandReferee, StoreCartLine } from '@/api/cart'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { checkStoreLines, type BrandLine } from '@/features/cart/brandCart'
import { requireBuyer, type CartOwner } from '@/features/cart/cartOwner'
import { ofWindow } from '@/session/saved'
import { rebrandId } from '@/session/user'
import { firstPicture } from './storeGoods'

export interface StoreCart extends CartOwner {
  storeId: Id
  goodsType: number
}
/** `subUserId`: the customer for whom the store's staff order. */
export const storeCart = (storeId: Id, goodsType: number, subUserId?: Id): StoreCart => ({
  isHaldenStore: true,
  storeId,
  goodsType,
  subUserId,
})

export interface PreparedStoreOrder {
  owner?: StoreCart
  lines: StoreCartLine[]
  brandsRefereeList?: BrandReferee[]
}
export const preparedOrder = ofWindow<PreparedStoreOrder>('storeOrder', { lines: [] })

/** Has the lines checked and priced for the cart's buyer, and keeps them as the order to confirm. */
export async function updateStoreProduct(lines: readonly (BrandLine | StoreCartLine)[], owner: StoreCart) {
  requireBuyer(owner)
  const { subUserId } = owner
  const groups = await checkStoreLines(lines, {
    isSelect: 1,
    comboRefereeId: rebrandId.value,
    subUserId,
    buyer: subUserId ? { id: subUserId } : undefined,
  })
  preparedOrder.value = {
    owner,
    lines: groups.flatMap((group) => group.shoppingCarVOlist),
    brandsRefereeList: groups[0]?.brandsRefereeList,
  }
}

export const checkoutUrl = ({ goodsType, storeId, subUserId }: StoreCart) =>
  pageUrl('independentStores/confirmOrder', { isProxyCustomer: subUserId ? true : undefined, goodsType, storeId })

export const getSkuPic = ({ goodsSkuStockList, skuCode, displayPic, thumPic }: Partial<StoreCartLine>) =>
  goodsSkuStockList?.find(({ id }) => id === skuCode)?.pic || firstPicture(displayPic) || thumPic

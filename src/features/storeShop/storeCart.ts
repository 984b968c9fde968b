// A store's cart of meals or of goods, and the order that is prepared from it.
import type { BrandReferee, StoreCartLine } from '@/api/cart'
import type { Id } from '@/common/endpoint'
import { requireBuyer, type CartOwner } from '@/features/cart/cartOwner'
import type { BrandLine } from '@/features/cart/cartRules'
import { checkStoreLines } from '@/features/cart/shownCart'
import { rebrandId } from '@/session/user'
import { firstPicture } from './storeGoods'

export interface StoreOwner extends CartOwner {
  storeId: Id
  goodsType: number
}
/** `subUserId`: the customer for whom the store's staff order. */
export const storeOwner = (storeId: Id, goodsType: number, subUserId?: Id): StoreOwner => ({
  isHaldenStore: true,
  storeId,
  goodsType,
  subUserId,
})

export interface PreparedStoreOrder {
  owner: StoreOwner
  lines: StoreCartLine[]
  brandsRefereeList?: BrandReferee[]
}

/** Has the lines checked and priced for the cart's buyer: an order of them, for the confirmation. */
export async function updateStoreProduct(
  lines: readonly (BrandLine | StoreCartLine)[],
  owner: StoreOwner,
): Promise<PreparedStoreOrder> {
  requireBuyer(owner)
  const { subUserId } = owner
  const groups = await checkStoreLines(lines, {
    isSelect: 1,
    comboRefereeId: rebrandId.value,
    subUserId,
  })
  return {
    owner,
    lines: groups.flatMap((group) => group.shoppingCarVOlist),
    brandsRefereeList: groups[0]?.brandsRefereeList,
  }
}

export const getSkuPic = ({ goodsSkuStockList, skuCode, displayPic, thumPic }: Partial<StoreCartLine>) =>
  goodsSkuStockList?.find(({ id }) => id === skuCode)?.pic || firstPicture(displayPic) || thumPic

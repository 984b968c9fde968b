/*
 * Keeps a chosen SKU, its quantity and its price in step with goods that may be loaded or replaced
 * at any time. The selected values are the source: the SKU, its stock and the selling price are
 * derived from them. One watcher picks or restores a selection when the SKUs change, the other
 * refits the quantity and asks for the price when the SKU does. Callers await `isComplete()`
 * before they build a line or add it to the cart.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { CART } from '@/api/cart'
import type { SkuPrice } from '@/api/goods'
import type { ProxyStoreGoods } from '@/api/storeMall'
import type { StoreGoodsDetail, StoreSku } from '@/api/storeOrders'
import { firstKnown } from '@/common/money'
import { msg } from '@/common/msg'
import { cartSaved } from '@/features/cart/cartEdits'
import { writeCart } from '@/features/cart/serverCart'
import { halfChosen } from '@/features/goods/halfChosen'
import { bounded, countedSkus, selectionText, specifications, stockOf, valuesOf } from '@/features/goods/purchase'
import { sellingPrice } from '@/features/product/purchaseSheet'
import { useQuantity } from '@/features/product/quantity'
import type { StoreOwner } from './storeCart'
import { boundsOf } from './storeGoods'

type Kind = Omit<StoreSku, 'saleType'> & Partial<Pick<StoreSku, 'saleType'>>
/** What the choice is made of. Only the shop's own detail sells for points too. */
export type ChoiceOf = Omit<ProxyStoreGoods, 'name' | 'saleType' | 'goodsSkuStockList'> &
  Partial<Pick<StoreGoodsDetail, 'buyType' | 'integral' | 'scores'>> & { saleType?: number; goodsSkuStockList: Kind[] }

/** The choice of an SKU and a quantity of a store's goods. Where they are read anew, what was chosen stays, as many as can still be had. `promoted`: a promotion's price stands, and not the one that is asked for. `of`, `isOpen`: see `halfChosen()`. */
export function useChoice(
  goods: () => ChoiceOf | undefined,
  askPrice: (sku: Kind) => Promise<Partial<SkuPrice>>,
  { promoted = false, of = [] as unknown[], isOpen = (): boolean => true } = {},
) {
  const skus = computed(() => countedSkus(goods()?.saleType, goods()?.goodsSkuStockList))
  const specs = computed(() => specifications(skus.value))
  const selectArr = ref<string[]>([])
  const chosenSku = computed(() => specs.value.sku(selectArr.value))
  // Until an SKU is chosen this is the largest stock of them all: 2 and 5 give 5. The leading 0
  // keeps an empty list from yielding -Infinity.
  const stock = computed(() => Math.max(0, ...(chosenSku.value ? [chosenSku.value] : skus.value).map(stockOf)))

  /** Only ever that of the SKU chosen now. */
  const priced = shallowRef<Partial<SkuPrice>>()
  async function readPrice() {
    const sku = chosenSku.value
    // Cleared before the request, so that the former SKU's price is never shown for the new one.
    priced.value = undefined
    const price = sku && (await askPrice(sku))
    // A reply that arrives after another SKU was chosen is dropped; that SKU's own call fills in
    // the price.
    if (sku === chosenSku.value) priced.value = price
  }
  const selling = computed(() => {
    const { oneBuyPromotionVO, buyType, integral } = goods() ?? {}
    const price = (chosenSku.value ?? skus.value[0])?.price
    return sellingPrice(
      {
        oneBuyPromotionVO: promoted ? oneBuyPromotionVO : undefined,
        buyType,
        price,
        integral: integral === 3 || integral === 4 ? integral : undefined,
      },
      priced.value,
    )
  })

  // Needs loaded goods because of `goods()!`; the watchers below touch the quantity only behind
  // their SKU checks. Points limit it only where `integral` is 3.
  const quantity = useQuantity((asked) =>
    bounded(asked, {
      ...boundsOf(goods()!, stock.value),
      points:
        goods()!.integral === 3
          ? { each: selling.value.points, owned: Number(firstKnown(goods()!.scores)) }
          : undefined,
    }),
  )
  const { count } = quantity
  const half = halfChosen(of, isOpen, () => ({ values: selectArr.value, count: count.value }))

  watch(
    skus,
    (all) => {
      // Stands before `half.take()`, so that a kept choice is asked for only when there are SKUs
      // to match it with.
      if (!all.length) return
      const left = half.take()
      const before = left && specs.value.sku(left.values)
      // A kept choice comes first, then the present one if it still matches. Otherwise the first
      // SKU in stock is taken: stocks 0 and 4 select the second, 0 and 0 the first.
      if (before || !chosenSku.value)
        selectArr.value = valuesOf(before ?? all.find((sku) => stockOf(sku) > 0) ?? all[0]!)
      // Has to follow the selection, as the bounds are those of the SKU just chosen.
      if (left) quantity.set(left.count)
    },
    { immediate: true },
  )
  watch(
    chosenSku,
    (sku) => {
      if (sku && stockOf(sku)) quantity.refit()
      // Returned so that Vue's error handling receives a failed request.
      return readPrice()
    },
    { immediate: true },
  )

  /** Whether the choice can be added; says why not. */
  async function isComplete() {
    // The first problem wins: stock is tested before the count, so a sold-out SKU isn't reported
    // as too small a quantity.
    const problem = !chosenSku.value ? '请选择规格' : !stock.value ? '该商品已售罄' : count.value < 1 && '最低购买一件'
    if (problem) msg.toast(problem)
    else if (!priced.value) await readPrice()
    // Still false, without a toast, if the price was asked for again and nothing came.
    return !problem && !!priced.value
  }
  /** What would go into the cart now. */
  function lineNow() {
    const { id, isLettering, letteringMsg, skuCode: removeSkuCode } = goods()!
    return { id, isLettering, letteringMsg, removeSkuCode, skuCode: chosenSku.value!.id, amount: count.value }
  }
  // The default line is built at the call, before any waiting, so a choice changed meanwhile
  // doesn't alter what is added.
  async function addShopCart(owner: StoreOwner, line = lineNow()) {
    await cartSaved()
    await writeCart(CART.add, [line], owner)
    msg.toast('加入购物车成功！')
  }

  return {
    specs,
    selectArr,
    chosenSku,
    stock,
    selling,
    readPrice,
    quantity,
    lineNow,
    isComplete,
    addShopCart,
    rows: computed(() => (skus.value.length > 1 ? specs.value.marked(selectArr.value) : [])),
    chosenText: computed(() => chosenSku.value && (selectionText(chosenSku.value) || '默认规格')),
  }
}

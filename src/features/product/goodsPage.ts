// The goods page's data: the record, the chosen SKU with its price, and whether this user may buy.
import { computed, ref, shallowRef } from 'vue'
import { getGoodsDetails, goodsDetailPrice, type Goods, type GoodsDetail, type SkuPrice } from '@/api/goods'
import { CASH_GOODS, getUserGrade } from '@/api/points'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { firstKnown } from '@/common/money'
import { bear, type Failure } from '@/common/request'
import { allowedLevels, appGradesFor, mayBuy, usedUpLimit } from '@/features/goods/eligibility'
import { isToCome } from '@/features/goods/goodsMarks'
import { preferredSku, countedSkus, selectionText, valuesOf } from '@/features/goods/purchase'
import { pageRef } from '@/platform/pages'
import { hasLogin, userInfo } from '@/session/user'
import { goodsState, type ChosenSku } from './purchaseSheet'

/** What a list knew of the goods, before the server has answered. */
export type KnownGoods = Partial<GoodsDetail> &
  Partial<Pick<Goods, 'mainPicture' | 'discountPrice' | 'skuPrice' | 'scoresActivityVO'>>

/** Newcomers have their price in the mall, not for points: there a promotion changes nothing. */
export function useGoods(known: KnownGoods = {}, { forPoints = false } = {}) {
  const goodsInfo = shallowRef<KnownGoods>({
    ...known,
    thumPic: known.thumPic || known.mainPicture,
    price: firstKnown(known.skuPrice, known.discountPrice, known.price),
  })
  const loaded = ref(false)
  const chosenSku = shallowRef<ChosenSku | ReturnType<typeof preferredSku>>()
  const skuPrice = shallowRef<SkuPrice>()
  /** The user's grade in the app, where the goods go by that. */
  const appGrade = ref<number>()
  /** Its code outlasts a reload. */
  const chosen = pageRef<string>('sku')
  const startLoad = latest()
  const startPrice = latest()

  /** Of goods with several SKUs a chosen one stays chosen for as long as it exists. */
  async function load(goodsId: Id, promotionId?: Id, buyType: Id = CASH_GOODS) {
    const isLatest = startLoad()
    const { data } = await getGoodsDetails({ goodsId, buyType, promotionId })
    const own = appGradesFor(data) && hasLogin.value ? (await getUserGrade()).data.grade : undefined
    if (!isLatest()) return
    if (!data.id) throw { code: 1, msg: '商品不存在', status: 200, told: false } satisfies Failure
    appGrade.value = own
    const skus = countedSkus(data.saleType, data.goodsSkuStockList)
    // Only the lists tell of a points activity.
    goodsInfo.value = { scoresActivityVO: known.scoresActivityVO, ...data, goodsSkuStockList: skus }
    loaded.value = true
    choose(skus.find(({ id }) => id === chosen.value) ?? preferredSku(skus))
    return data
  }

  function choose(sku: typeof chosenSku.value) {
    if (sku?.id !== chosenSku.value?.id) skuPrice.value = undefined
    chosenSku.value = sku
    chosen.value = sku?.id
    if (sku) void readPrice(sku.id).catch(bear)
  }
  async function readPrice(skuCode: string) {
    const isLatest = startPrice()
    const { data } = await goodsDetailPrice({ goodsId: goodsInfo.value.id!, skuCode })
    if (isLatest() && data) skuPrice.value = data
  }

  const restricted = computed(() => (loaded.value ? (goodsInfo.value as GoodsDetail) : undefined))
  const tipsmsg = computed(() =>
    goodsInfo.value.oneBuyPromotionVO && !forPoints ? undefined : usedUpLimit(goodsInfo.value),
  )
  /** Why this user can't buy: not with his grade, or no more than he has had. */
  const condition = computed(() => {
    if (!restricted.value) return
    const appGrades = appGradesFor(restricted.value)
    const may = appGrades
      ? !restricted.value.isBuy || appGrades.includes(String(appGrade.value))
      : mayBuy(restricted.value, userInfo.value.userBrandInfos)
    if (!may) return 'grade'
    return tipsmsg.value ? 'limit' : undefined
  })
  /** Why nobody can buy now. */
  const unavailable = computed(() => {
    const state = goodsState(goodsInfo.value)
    if (state) return `已${state}` as const
    if (isToCome(goodsInfo.value)) return '即将开售'
    return restricted.value?.goodsSkuStockList.length === 0 ? '已售罄' : undefined
  })
  return {
    goodsInfo,
    loaded,
    chosenSku,
    skuPrice,
    load,
    choose,
    tipsmsg,
    sku: computed(() => (chosenSku.value ? valuesOf(chosenSku.value) : [])),
    chosenText: computed(() => {
      const text = chosenSku.value ? selectionText(chosenSku.value) || '默认规格' : '请选择规格'
      return chosenSku.value && goodsInfo.value.ifSkus === 1 ? `已选: ${text}` : text
    }),
    priceMoney: computed(
      () => skuPrice.value?.price ?? (chosenSku.value as ChosenSku | undefined)?.price ?? goodsInfo.value.price ?? '',
    ),
    costPrice: computed(() => skuPrice.value?.costPrice ?? goodsInfo.value.costPrice),
    purchaseLimitStr: computed(() => {
      if (!restricted.value) return ''
      return appGradesFor(restricted.value)
        ? (restricted.value.purchaseVelmoraGradeStr ?? '')
        : allowedLevels(restricted.value)
    }),
    condition,
    unavailable,
    /** Whoever can't have the goods has nothing to choose; a guest may be somebody who can. */
    canChoose: computed(() => !unavailable.value && !(hasLogin.value && condition.value)),
  }
}

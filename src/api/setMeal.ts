import { endpoint, type Decimal, type Id, type Page } from '@/common/endpoint'

export interface SetMealSku {
  skuCode: string
  setMealGoodsId: Id
  goodsName: string
  pic: string
  /** JSON text [{`key`, `value`}]. */
  properties: string
  /** Pieces in one set. */
  goodsNum: number
  /** Of one piece, within the set. */
  setMealPrice: Decimal
  /** The same as `setMealPrice`: the checkout charges this one. */
  currentPrice: Decimal
  singleSaveMoney: string | null
  /** 1: sold ahead of its arrival. */
  skuStatus: number
  stocks: number
}

export interface SetMeal {
  id: Id
  appName: string
  /** 0 not started, 1 running, 2 ended. */
  status: number
  /** While running: 0 on sale, 1 sold out, else withdrawn. */
  buyStatus: number
  startTime: string
  endTime: string
  mainImage: string
  setMealSkuList: SetMealSku[]
  /** Of one set, without freight. */
  totalSetMealPrices: string
  totalPrices: string
  isSaveMoney: number
  saveMoney: string
  /** Sets a user may buy, 0 for any number. */
  purchaseLimit: number
  buyCount: number
  residueStocks?: number | null
}

export interface SetMealOrder {
  id: Id
  /** Of all `count` sets together, with freight. */
  totalSetMealPrices: string
  count: number
  setMealSkuDTOS: Pick<SetMealSku, 'setMealGoodsId' | 'skuCode' | 'goodsNum' | 'setMealPrice'>[]
  subUserId?: Id
}

export const getMealListApi = endpoint<{ page: number; limit: number; goodsId?: Id; userId?: Id }, Page<SetMeal>>(
  'GET /mall/goods/set-meal/page',
)
export const getMealListBouncedApi = endpoint<{ id: Id; userId?: Id }, SetMeal>(
  'GET /mall/goods/set-meal/setMealDetail/:id',
)
export const getSetMealInfo = endpoint<{ id: Id }, SetMeal>('GET /mall/goods/set-meal/setMealInfo/:id')
export const goodsSetMeal = endpoint<{ id: Id }, unknown>('GET /mall/goods/set-meal/:id')
/** `status`: what stands against buying so many sets. */
export const SETS = {
  mayBuy: 0,
  over: 1,
  withdrawn: 2,
  tooFew: 3,
  otherGrade: 4,
  limitReached: 5,
  changed: 6,
  notYourCustomer: 7,
} as const
export const setMealBuySetMealCheck = endpoint<
  SetMealOrder,
  { status: number; buyCount: number | null; purchaseLimit: number | null; setMealLimit: Record<string, string[]> }
>('POST /mall/goods/set-meal/buySetMealCheck', { changes: false })
/** Notes that the user came to the set meal through this referee. */
export const saveOrUpdateSetMealPotential = endpoint<{ setMealId: Id; refereeId: Id }, void>(
  'PUT /user/user-potential/saveOrUpdateSetMealPotential/:setMealId/:refereeId',
  { quiet: true },
)

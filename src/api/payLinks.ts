// Paying a store from a link or a code. None of this needs a login.
import { endpoint, type Id } from '@/common/endpoint'
import type { OrderGoodsOfBrand } from './orders'

export { getStoreInfo as getById } from './enrolment'

export interface LinkedLine extends Partial<
  Pick<OrderGoodsOfBrand['orderGoods'][number], 'saleType' | 'stocks' | 'prepareStocks' | 'presellOn'>
> {
  thumPic: string
  name: string
  skuProperties: string
  price: string
  count: number
}
export interface GoodsToPay {
  ordersDetails: {
    /** Of a meal, or goods to pick up, by `STORE_ORDER` of `storeOrders`; of the counter by `COUNTER_ORDER` there; else `MALL_ORDER` of `orders`. */
    newStatus: number
    createTime: string
    /** `COMPANY` of `payment`. */
    goodsPayCompany: number | null
    /** What is due. Not every server says it, and the lines may cost something else: the price can have been lowered. */
    totalMoney?: string
    /** Without one the shop's usual period holds. */
    deadlineTime?: string | null
    orderGoodsBrandsVO: { orderGoods: LinkedLine[] }[]
  }
  /** Whose sale it is; the mall's has none. */
  storeId?: Id
  storeName?: string
  storePic?: string
}
// Quiet, since the staff's page asks again and again.
const quiet = { quiet: true } as const
/** An order of the counter or of the mall. A visit has no `ordersDetails`: its own call tells it. @own */
export const getStoreOrderDetail = endpoint<{ orderId: Id }, Partial<GoodsToPay>>(
  'GET /mall/halden/store-pay/order/:orderId',
  quiet,
)
/** A meal, or goods to pick up. @own */
export const haldenGetStoreOrderDetail = endpoint<{ orderId: Id }, GoodsToPay>(
  'GET /mall/halden/store-pay/store-order/:orderId',
  quiet,
)
/** An amount that a customer has typed; answers the order's id. Staff read his `remark` as the order's `storeRemark`. @own */
export const submit = endpoint<
  {
    orders: {
      /** As he has typed it: "88.5". */
      totalMoney: string
      /** 0: a guest. */
      buyerId: Id
      storeId: Id
      remark: string
      storePaySource: 1
      /** The counter's, though `origin` is the mall's. */
      type: 3
      origin: 1
      orderSourceType: 3
      /** 1 Android, 2 iOS. */
      phoneType: 1 | 2
    }
    orderGoods: []
    brandsRefereeList: []
    sourceType: 0
  },
  Id
>('POST /mall/halden/store-pay/submit')

/** Empty unless a payment has just renewed the user's grade. @own */
export const checkUserRenewal = endpoint<
  { userId: Id },
  {
    brands?: {
      brandName: string
      /** 1 general agent, 20 prospective agent, 21 VIP customer, else an ordinary member. */
      userLevel: Id
    }[]
    expireDateNew?: string
  }
>('GET /mall/halden/store-pay/checkUserRenewal', { quiet: true })

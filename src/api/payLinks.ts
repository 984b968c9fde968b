// Paying a store from a link or a code. None of this needs a login.
import { endpoint, type Id } from '@/common/endpoint'

export { getStoreInfo as getById } from './enrolment'

export interface LinkedLine {
  thumPic: string
  name: string
  skuProperties: string
  price: string
  count: number
  saleType?: number
  stocks?: number
  prepareStocks?: number
  presellOn?: number
}
/** An order of any kind, with no more than its payer is shown. */
export interface LinkedOrder {
  orderId: Id
  payBusinessType: number
  /** In the codes of its own kind. */
  status: number
  /** While it is unpaid: what is still due. */
  totalMoney: string
  deadlineTime: string
  storeId: Id
  storeName: string
  storePic: string
  goodsPayCompany: number | null
  orderList: LinkedLine[]
}
type Named = { payBusinessType: Id; orderId: Id }
const ORDER = 'GET /mall/halden/store-pay/order/:payBusinessType/:orderId'
export const haldenGetStoreOrderDetail = endpoint<Named, LinkedOrder>(ORDER)
export const watchLinkedOrder = endpoint<Named, LinkedOrder>(ORDER, { quiet: true })

/** An amount that a customer has typed; answers the order's id. */
export const submit = endpoint<
  {
    orders: {
      totalMoney: string
      buyerId: Id
      storeId: Id
      remark: string
      storePaySource: 1
      type: 3
      origin: 1
      orderSourceType: 3
      phoneType: 1 | 2
    }
    orderGoods: []
    brandsRefereeList: []
    sourceType: 0
  },
  Id
>('POST /mall/halden/store-pay/submit')

/** Empty unless a payment has just renewed the user's grade. */
export const checkUserRenewal = endpoint<
  { userId: Id },
  { brands?: { brandName: string; userLevel: Id }[]; expireDateNew?: string }
>('GET /mall/halden/store-pay/checkUserRenewal', { quiet: true })

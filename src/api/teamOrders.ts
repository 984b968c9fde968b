// Orders of the people whom the user has brought. The whole query travels as one JSON text.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { OrderGoods } from './orders'

type Line = Pick<OrderGoods, 'goodsId' | 'thumPic' | 'count'> &
  Partial<Pick<OrderGoods, 'name' | 'price' | 'skuProperties'>>
/** What every list tells of an order; not all of them say what its goods are called. */
export interface TeamOrder {
  id: Id
  /**
   * `MALL_ORDER` of `orders`, but never 7. With 1 and 2 the commission reads as frozen, with 3 as booked; from 4 on it reads 0.00,
   * whatever `performanceMoney` says.
   */
  status: number
  createTime: string
  buyerId: Id
  avatar: string
  realName: string
  nickName: string
  userName: string
  orderGoods: Line[]
  totalMoney: string
  /** What the order earned the user. */
  performanceMoney: string
  useFCardGoodsListJson: string
}
/** Of the user's community in one brand. */
export interface PartnerOrder extends TeamOrder {
  phone: string
  weixin: string
  userGradeName: string
  superiorUserVO: { id: Id; gradeName: string; userName: string } | null
  orderGoods: (Line & { usedAmount: number | null })[]
  expressFee: string
  reduceMoney: string
  useFCardGoodsMoney: string
  usedAmount: number | null
}
/** Behind the user's earnings. */
export interface EarningOrder extends TeamOrder {
  userType: number
  ownerGrade: number
}
export interface TeamOrderQuery {
  page: number
  limit: number
  /** 1 what is still to come, 2 what is booked. */
  type?: Id
  /** 3 orders of ordinary members, 2 all others. */
  userType?: Id
  brandId?: Id
}

interface InOneText {
  /** JSON text of `TeamOrderQuery`. */
  jsonStrParam: string
}
/** Also what the user has ordered for others: while they aren't in his team, no other page lists it. */
export const partnerOrders = endpoint<InOneText & { brandId: Id }, Page<PartnerOrder>>(
  'GET /order/v2/my-partner/page/:brandId',
)
export const getPartnerOrderList = (query: TeamOrderQuery & { brandId: Id }) =>
  partnerOrders({ brandId: query.brandId, jsonStrParam: JSON.stringify(query) })
export const financeOrders = endpoint<InOneText, Page<EarningOrder>>('GET /order/userFinanceData/orderInfo/v2')
export const orderInfoV2 = (query: TeamOrderQuery) => financeOrders({ jsonStrParam: JSON.stringify(query) })
export const commissionOrders = endpoint<{ kind: Id; jsonStrParam: string }, unknown>(
  'GET /order/userFinanceData/orderInfo/:kind',
)
export const getCommisionOrderInfo = (query: TeamOrderQuery, kind: Id) =>
  commissionOrders({ kind, jsonStrParam: JSON.stringify(query) })

// Orders of the people whom the user has brought. The whole query travels as one JSON text.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { OrderGoods } from './orders'

export interface TeamOrder {
  id: Id
  status: number
  createTime: string
  buyerId: Id
  avatar: string
  realName: string
  nickName: string
  userName: string
  phone: string
  weixin: string
  userType: number
  userGradeName: string
  ownerGrade: number
  superiorUserVO: { id: Id; gradeName: string; userName: string } | null
  orderGoods: (Pick<OrderGoods, 'goodsId' | 'name' | 'thumPic' | 'price' | 'count' | 'skuProperties'> & {
    usedAmount: number | null
  })[]
  expressFee: string
  reduceMoney: string
  totalMoney: string
  /** What the order earned the user. */
  performanceMoney: string
  useFCardGoodsListJson: string
  useFCardGoodsMoney: string
  usedAmount: number | null
}
export interface TeamOrderQuery {
  page: number
  limit: number
  type?: Id
  userType?: Id
  brandId?: Id
}

export const partnerOrders = endpoint<{ brandId: Id; jsonStrParam: string }, Page<TeamOrder>>(
  'GET /order/v2/my-partner/page/:brandId',
)
export const getPartnerOrderList = (query: TeamOrderQuery & { brandId: Id }) =>
  partnerOrders({ brandId: query.brandId, jsonStrParam: JSON.stringify(query) })
export const financeOrders = endpoint<{ jsonStrParam: string }, Page<TeamOrder>>(
  'GET /order/userFinanceData/orderInfo/v2',
)
export const orderInfoV2 = (query: TeamOrderQuery) => financeOrders({ jsonStrParam: JSON.stringify(query) })
export const commissionOrders = endpoint<{ kind: Id; jsonStrParam: string }, Page<TeamOrder>>(
  'GET /order/userFinanceData/orderInfo/:kind',
)
export const getCommisionOrderInfo = (query: TeamOrderQuery, kind: Id) =>
  commissionOrders({ kind, jsonStrParam: JSON.stringify(query) })

import { MALL_ORDER, SENDING } from '@/api/orders'

/** One tab of the order list: the state that it asks for, and how it is divided. */
interface OrderTab {
  name: string
  status: number
  children?: readonly { name: string; subStatus: number }[]
}

export const order_list: readonly OrderTab[] = [
  { name: '全部', status: -1 },
  { name: '待付款', status: MALL_ORDER.unpaid },
  {
    name: '待发货',
    status: MALL_ORDER.paid,
    children: [
      { name: '待提货', subStatus: SENDING.held },
      { name: '排单中', subStatus: SENDING.queued },
      { name: '待发货', subStatus: SENDING.toShip },
    ],
  },
  { name: '待收货', status: MALL_ORDER.shipped },
  { name: '已完成', status: MALL_ORDER.completed },
]
/** Gifts had for points. */
export const integral_list: readonly OrderTab[] = [
  { name: '全部', status: -1 },
  { name: '待发货', status: MALL_ORDER.paid },
  { name: '待收货', status: MALL_ORDER.shipped },
  { name: '已完成', status: MALL_ORDER.completed },
]

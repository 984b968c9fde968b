/** One tab of the order list: the state that it asks for, and how it is divided. */
export interface OrderTab {
  name: string
  status: number
  children?: readonly { name: string; subStatus: number }[]
}

export const order_list: readonly OrderTab[] = [
  { name: '全部', status: -1 },
  { name: '待付款', status: 0 },
  {
    name: '待发货',
    status: 1,
    children: [
      { name: '待提货', subStatus: 20 },
      { name: '排单中', subStatus: 30 },
      { name: '待发货', subStatus: 10 },
    ],
  },
  { name: '待收货', status: 2 },
  { name: '已完成', status: 3 },
]
/** Gifts had for points. */
export const integral_list: readonly OrderTab[] = [
  { name: '全部', status: -1 },
  { name: '待发货', status: 1 },
  { name: '待收货', status: 2 },
  { name: '已完成', status: 3 },
]

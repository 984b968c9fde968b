// The customer's orders with the store chain, by kind and by the states that wait for something.
import type { IconName } from '@/kit/icons/icons'

interface Group {
  title: string
  /** The list's address, up to the value of the state. */
  list: string
  /** The counts are named by this and the state. */
  counted: string
  states: [statusId: number, name: string, icon: IconName][]
}
const RECORDS = '/pages/stemCellsCloud/collectiveOrderList/index?module='
const STORE_ORDERS = '/pages/stemCells/storeOrders/storeOrders?type='

export const orderGroups: Group[] = [
  {
    title: '卡片',
    list: `${RECORDS}cardOrder&type=`,
    counted: 'cardOrderNum',
    states: [
      [0, '待付款', 'wait-payment'],
      [7, '待审核', 'count-down-w'],
    ],
  },
  {
    title: '服务',
    list: `${RECORDS}storeAppointment&type=`,
    counted: 'storeOrderNum',
    states: [
      [60, '待付款', 'wait-payment'],
      [70, '待到店', 'store'],
      [80, '待服务', 'satisfied'],
    ],
  },
  {
    title: '餐饮',
    list: `${STORE_ORDERS}catering&statusId=`,
    counted: 'foodNum',
    states: [
      [0, '待付款', 'wait-payment'],
      [20, '待取餐', 'meal'],
    ],
  },
  {
    title: '产品',
    list: `${STORE_ORDERS}product&statusId=`,
    counted: 'storeGoodOrderNum',
    states: [
      [0, '待付款', 'wait-payment'],
      [20, '待提货', 'ok-w'],
    ],
  },
]

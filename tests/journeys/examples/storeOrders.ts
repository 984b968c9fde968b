import type { Examples } from '../examples'

export default {
  'stemCellsCloud/storeOrders': { sees: '滨江旗舰店' },
  'stemCellsCloud/storeOrdersDetails': { query: 'id=52000005', sees: '补单人' },
  'stemCellsCloud/storeValetOrderList/storeOrdersDetails': { user: 'staff', query: 'id=920', sees: '超时订单将取消' },
} satisfies Examples

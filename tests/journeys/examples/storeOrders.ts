/*
 * Opens six store order pages, four of them as `staff`. storeOrders and storeOrders/index are
 * different keys, and storeOrdersDetails occurs under two paths, so compare whole paths when
 * changing one.
 */
import type { Examples } from '../examples'

export default {
  'stemCellsCloud/storeOrders': { sees: '滨江旗舰店' },
  'stemCellsCloud/storeOrdersDetails': { query: 'id=52000005', sees: '补单人' },
  'stemCellsCloud/storeValetOrderList/storeOrdersDetails': { user: 'staff', query: 'id=920', sees: '超时订单将取消' },
  'stemCellsCloud/storeOrders/index': { user: 'staff', query: 'type=4', sees: '确认取餐' },
  'stemCellsCloud/agencyOrders/index': { user: 'staff', query: 'currentModuleId=onlineShopping', sees: '确认收货' },
  'stemCellsCloud/storeValetOrderList/index': { user: 'staff', query: 'module=store', sees: '立即补单' },
} satisfies Examples

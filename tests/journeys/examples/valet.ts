/*
 * Lists the pages for ordering on a customer's behalf. Three run as `agent` and five as `staff`;
 * the last refers to the `valet` journey. Mind the query names: selectCustomer takes `brandId`,
 * whereas valetPlaceAnOrder and onlineShoppingMall take `brandsId`.
 */
import type { Examples } from '../examples'

export default {
  'replace/ValetBrand': { user: 'agent', sees: '选TA' },
  'replace/selectCustomer': { user: 'agent', query: 'brandId=10001', sees: '手机号：' },
  'replace/valetPlaceAnOrder': { user: 'agent', query: 'brandsId=10001', sees: '焕新护肤' },
  'independentStores/onlineShoppingMall': { user: 'staff', query: 'storeId=3001&brandsId=10001', sees: '焕新护肤' },
  'stemCells/representCustomer': { user: 'staff', query: 'storeId=3001', sees: '我要购卡' },
  'stemCells/storeSuccess': { user: 'staff', query: 'orderId=52000004', sees: '您已成功在' },
  'stemCellsCloud/storeValetOrderList/addProduct': { user: 'staff', query: 'id=52000002', sees: '消费明细' },
  'stemCellsCloud/storeValetOrderList/selectProduct': { user: 'staff', sees: '术后舒缓面膜' },
  'stemCellsCloud/storeValetOrderList/addProductSuccess': { journey: 'valet' },
} satisfies Examples

/*
 * Gives queries and texts for finding a store, its products and the orders placed there.
 * serviceEntry is wanted with two tabs, but an object holds a key once, so the second entry
 * carries ?serviceTab=1 in the key itself.
 */
import type { Examples } from '../examples'

export default {
  'stemCells/serviceEntry': { query: 'serviceTab=2', sees: '我要开卡' },
  'stemCells/serviceEntry?serviceTab=1': { sees: '线上商城' },
  'stemCells/storeDetail': { query: 'storeId=3005', sees: '黎黄陂路' },
  'stemCells/productDetail': { query: 'id=3005101', sees: '蓝莓味' },
  'stemCellsCloud/map/map': { sees: '23 家门店' },
  'independentStores/confirmOrder': { journey: 'storeShop' },
  'stemCells/storeProductPaymentSuccess': { query: 'orderId=48000003', sees: '提货码' },
  'stemCells/storeOrders/storeOrders': { query: 'type=catering', sees: '查看取餐码' },
  'stemCells/storeOrders/storeProductDetails': { query: 'id=48000001', sees: '内完成支付' },
} satisfies Examples

/*
 * Opens six pages on which staff look up or serve a customer, all as `staff`. Three of them need
 * store 3001 in the query. Both customer pickers expect 选TA, so that text doesn't tell them apart.
 */
import type { Examples } from '../examples'

export default {
  'stemCells/selectCustomer': { query: 'storeId=3001', user: 'staff', sees: '选TA' },
  'stemCells/storeCenter/customerCard': { user: 'staff', sees: '持卡顾客数' },
  'independentStores/invoiceAndCashier': { query: 'storeId=3001', user: 'staff', sees: '购买餐食' },
  'independentStores/proxyCustomer': { query: 'storeId=3001&type=4', user: 'staff', sees: '杂粮饭套餐' },
  'stemCellsCloud/valetAppointment/selectCustomersValet': { query: 'source=1', user: 'staff', sees: '选TA' },
  'stemCellsCloud/valetAppointment/appointmentServiceValet': {
    query: 'customerId=140000922',
    user: 'staff',
    sees: '卡项权益',
  },
} satisfies Examples

/*
 * Opens the device pages from both sides: the customer who pays for and runs a device, and the
 * staff who look after it.
 */
import type { Examples } from '../examples'

/**
 * Device 7302 shows up under its number NLC-3001-02. The success page after paying is left to the
 * devices journey.
 */
export default {
  'device/graphene/payment': { query: 'deviceId=7301', sees: '体验时长：30分钟' },
  'device/graphene/graphenePaySuccess': { journey: 'devices' },
  'device/graphene/ordersDetails': { query: 'id=74000003', sees: '服务进行中' },
  'device/graphene/storeDeviceDetails': { query: 'id=74000007', user: 'staff', sees: '服务已结束' },
  'device/graphene/runningState': { query: 'id=7302', sees: 'NLC-3001-02' },
  'device/graphene/changeTemperature': { query: 'deviceNo=NLC-3001-01&useLogsId=74000001', sees: '多余部分请滑动查看' },
  'device/graphene/serviceInformation': { query: 'orderId=47000032', sees: '石墨烯能量舱' },
  'device/addInfo/addCustomer': { query: 'storeId=3001&orderId=74000006', user: 'staff', sees: '客户信息待补充' },
  'device/addInfo/selectCustomer': { query: 'storeId=3001', user: 'staff', sees: '选TA' },
} satisfies Examples

/*
 * Opens the pages about appointments, from the list through details, changes and cancelling to the
 * parcels. Some texts hang on the id in the query: appointment 47000034 is expected to show
 * TH47000034 as its shipping number.
 */
import type { Examples } from '../examples'

/**
 * The same appointment is moved on two pages, one of them as `staff`, and both have to offer 明天.
 */
const MOVE = 'storeId=3001&serviceType=1&appointId=47000009'
export default {
  'stemCellsCloud/collectiveOrderList/index': { query: 'module=storeAppointment', sees: '查看到店码' },
  'stemCellsCloud/storeAppointmentDetail': { query: 'id=47000001', sees: '请提前15分钟到达' },
  'stemCellsCloud/clinicAppointmentDetail': { query: 'id=47000034', sees: '确认取货' },
  'stemCellsCloud/floratDetail': { query: 'id=47000022', sees: '查看物流' },
  'stemCellsCloud/storeAppointmentProcess': { query: 'id=47000006', sees: '您取消了预约申请' },
  'stemCellsCloud/clinicAppointmentProcess': { query: 'id=47000013', sees: '完成预约确认' },
  'stemCellsCloud/appointmentCancel': { query: 'id=47000001', sees: '47000001' },
  'stemCellsCloud/changeAppointmentTime': { query: MOVE, sees: '明天' },
  'stemCellsCloud/appointmentDetailsAppointmentTimeChange': { query: MOVE, user: 'staff', sees: '明天' },
  'stemCellsCloud/logisticsInformation': { query: 'express=SF&expressNum=SF130047000022', sees: '冷链包裹已揽收' },
  'stemCellsCloud/cardDetails/shippingInfo': { query: 'appointId=47000034', sees: 'TH47000034' },
} satisfies Examples

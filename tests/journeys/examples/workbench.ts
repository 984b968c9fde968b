/*
 * Pairs the pages of a store's daily work with query and text, mostly through a small helper that
 * fills in the account. Two points pages run as `agent` and one refers to a journey, so these
 * three are written out.
 */
import type { Examples } from '../examples'

/**
 * A page without parameters passes '' as its query. `sees` may be a pattern where the exact text
 * isn't fixed, as with the amount on useBalance.
 */
const staff = (query: string, sees: string | RegExp) => ({ user: 'staff', query, sees })
export default {
  'stemCellsCloud/storeHomePage': staff('', '滨江旗舰店'),
  'stemCellsCloud/bookingManagement': staff('type=0&tabNum=2', '47000701'),
  'stemCellsCloud/appointmentSearch': staff('', '搜索'),
  'stemCellsCloud/appointmentDetails': staff('id=47000711', '确认收货'),
  'stemCellsCloud/appointmentConfirm': staff('id=47000709', '下午比较方便'),
  'stemCellsCloud/serviceRemarks': staff('remarks=空腹', '2/200字'),
  'stemCellsCloud/storeRevenueManagement': staff('', '服务奖励'),
  'stemCellsCloud/storeRevenueDetails': staff('id=1846651301', '臻享年卡'),
  'stemCellsCloud/storeManage/useBalance': staff('', /￥\d+\.\d\d/),
  'stemCellsCloud/storeManage/balanceList': staff('', '服务奖励'),
  'stemCellsCloud/storeManage/detailBalance': { journey: 'workbench' },
  'stemCellsCloud/storePoints/upgradeQuery': { user: 'agent', sees: '开店积分构成' },
  'stemCellsCloud/storePoints/selectQueryPerson': { user: 'agent', sees: '选TA' },
} satisfies Examples

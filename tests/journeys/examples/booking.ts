/*
 * Gives the booking pages the query they need to open without the steps that normally lead there,
 * and a text that shows their data has arrived. The pages lean on the same seeded records, so
 * changing one record can affect several lines.
 */
import type { Examples } from '../examples'

/**
 * Card 650001 serves the pages that book with a card, and person 5101 both person pages. The two
 * serviceAppointmentType pages have no query, since only the booking journey can reach them.
 */
export default {
  'stemCells/serviceDetail': { query: 'id=4103', sees: '功效' },
  'stemCells/addBackLosetalent': { sees: '新增挂号人时需填写真实身份信息' },
  'stemCells/bacterium': { query: 'serviceTabOne=3', sees: '激活成功（在途）' },
  'stemCellsCloud/selectTime': {
    query: 'cardId=650001&serviceId=65000101&customerId=600010001',
    user: 'agent',
    sees: '明天',
  },
  'stemCellsCloud/selectTimeNoCard': { query: 'serviceId=4103&serviceSkuId=410304&storeId=3005', sees: '净透;75 分钟' },
  'stemCellsCloud/selectStore': { query: 'institutionType=1', sees: '滨江旗舰店' },
  'stemCellsCloud/serviceAppointmentType': { journey: 'booking' },
  'stemCellsCloud/serviceAppointmentTypeNoCard': { journey: 'booking' },
  'stemCellsCloud/serviceAppointmentCard': {
    query: 'storeId=3005&userId=600010001&type=1&userCardId=650001',
    sees: '已选',
  },
  'stemCellsCloud/serviceAppointment': { query: 'cardId=650001&serviceId=65000104', sees: '全面方案' },
  'stemCellsCloud/serviceAppointmentNoCard': { query: 'serviceId=4110&storeId=3005&serverType=5', sees: '菌群检测单' },
  'stemCellsCloud/selectAppointmentPerson': { query: 'userCardId=650001&personsId=5101', sees: '周玉兰' },
  'stemCellsCloud/selectAppointmentPersonType': { query: 'userCardId=650001&personsId=5101', sees: '林建平' },
  'stemCellsCloud/floraTest/floraTest': { sees: 'NO.ORL880000000003' },
  'stemCellsCloud/submittedSuccessfully': { query: 'institutionType=2&orderId=47000011', sees: '健康定制' },
  'stemCellsCloud/submittedSuccessfullyType': { query: 'institutionType=1&orderId=47000001', sees: '777747000001' },
} satisfies Examples

import { expect, test } from 'vitest'
import { placeOf, visitStatus, type KnownVisit } from '@/features/booking/records/appointment'
import { detailButtons, listButtons } from './buttons'
import { residuaryText } from './deadline'

const visit = (appointStatus: number, more = {}) =>
  ({
    appointStatus,
    applyUserId: 1,
    serviceType: 1,
    serviceOrigin: 2,
    serviceLocation: 0,
    userCardId: 9,
    updateAppointSwitchButtonHidden: 1,
    cancelAppointSwitchButtonHidden: 1,
    ...more,
  }) as KnownVisit

test.each([
  [70, 0, 'cancel modifyTime arrivalCode'],
  [70, 2, 'cancel modifyTime'],
  [60, 3, 'pay'],
  [60, 1, 'changePrice staffCancel staffTime remark'],
  [80, 5, 'cancel staffTime remark staffConfirm'],
  [43, 1, ''],
  [40, 0, 'remove anew'],
])('a store appointment in %i offers source %i "%s"', (status, source, buttons) => {
  expect(detailButtons(visit(status), source, 1).join(' ')).toBe(buttons)
})

test.each([
  [14, { serviceLocation: 1 }, '待完成 logistics'],
  [14, {}, '已发货 logistics'],
  [20, {}, '待完成 confirm'],
  [60, { updateAppointSwitchButtonHidden: 0, cancelAppointSwitchButtonHidden: 0 }, '待付款 pay'],
  [50, { userCardId: null }, '预约失败'],
])('flora in %i with %j reads "%s"', (status, more, row) => {
  const one = visit(status, { serviceType: 5, ...more })
  expect([visitStatus(one), ...listButtons(one, 1)].join(' ')).toBe(row)
})

test.each([
  [10, { name: '乙' }, '甲'],
  [20, { name: '乙' }, '乙'],
  [40, null, '甲'],
  [40, '丙', '丙'],
])('a clinic booked by date, in %i and assigned %j, is %s', (status, reDepartment, name) => {
  expect(placeOf(visit(status, { appointType: 1, appointDepartmentName: '甲', reDepartment })).name).toBe(name)
})

test.each([
  [93_784, '1天02:03:04'],
  [86_400, '1天00:00:00'],
  [7384, '02:03:04'],
  [184, '03:04'],
  [0, '00:00'],
])('%i seconds read %s', (seconds, text) => {
  expect(residuaryText(seconds * 1000)).toBe(text)
})

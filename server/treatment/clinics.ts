// Where and when treatments are given, and what holds for all of them.
import * as api from '@/api/treatment'
import { answer, refuse } from '../answer'
import { clinics } from '../stores/stores'
import { cents, DAY, dayText, yuan } from '../units'
import type { World } from '../world'
import { cameToNothing, treatments } from './treatments'

const PLACES_A_DAY = 4
/** `others`: the places of a day, counted from today, that people outside this shop have taken. Without it there is no roster. */
type Clinic = api.Department & { id: number; others?: (day: number) => number }
export const departments: Clinic[] = [
  ...clinics.map(({ id, name, province, city, area, address }) => ({
    id,
    name,
    province,
    city,
    area,
    address,
    // Days 4, 13 and 22 from today are full; the rest have 0 to 2 places taken, for example none
    // on day 3 and two on day 5.
    others: (day: number) => (day % 9 === 4 ? PLACES_A_DAY : day % 3),
  })),
  {
    id: 3191,
    name: '泓屿成都门诊部',
    province: '四川省',
    city: '成都市',
    area: '锦江区',
    address: '东大街 99 号 8 层',
    others: () => PLACES_A_DAY,
  },
  {
    id: 3192,
    name: '泓屿深圳门诊部',
    province: '广东省',
    city: '深圳市',
    area: '南山区',
    address: '文心五路 33 号 12 层',
  },
]
export const departmentById = (id: string | number) =>
  departments.find((one) => one.id === Number(id)) ?? refuse('门诊不存在')
export const addressOf = ({ province, city, area, address }: Clinic) => province + city + area + address

/** Thirty days from tomorrow; every seventh is paused. */
function roster(world: World, { id, others }: Clinic): api.RosteringDay[] {
  // `openDay` finds nothing in an empty roster and so refuses any day here as not open.
  if (!others) return []
  return Array.from({ length: 30 }, (_, i) => {
    const day = dayText(world.now() + (i + 1) * DAY)
    // While a new day is in review the confirmed one is kept too: a refusal falls back on it.
    const booked = treatments(world).filter(
      (one) => one.clinicId === id && [one.day, one.confirmedDay].includes(day) && !cameToNothing(one),
    )
    // `i` counts from tomorrow, `others` from today. With `i` at 6 the day is the seventh from
    // today: it is paused, and `others` is asked for day 7.
    return {
      startTime: `${day} 00:00:00`,
      endTime: `${day} 23:59:59`,
      status: Number(i % 7 === 6),
      appointLimitTotal: PLACES_A_DAY,
      appointNum: others(i + 1) + booked.length,
    }
  })
}
/**
 * Takes the date from a longer text and gives it back alone. The space behind it in the comparison
 * keeps a cut-off date such as "2025-01" from matching.
 */
export function openDay(world: World, clinicId: string | number, time: string) {
  const day = String(time).slice(0, 10)
  const found = roster(world, departmentById(clinicId)).find(({ startTime }) => startTime.startsWith(`${day} `))
  // Today, the past and days beyond the thirtieth are not in the roster, so they end here along
  // with the paused ones.
  if (!found || found.status) refuse('该日期未开放预约，请更换')
  return found.appointNum < found.appointLimitTotal ? day : refuse('该日期已约满，请更换')
}

const PICK_UPS = [
  { place: '机场 T2 到达厅', cost: cents(200) },
  { place: '机场 T3 到达厅', cost: cents(220) },
  { place: '高铁站东出口', cost: cents(120) },
]
export const PICK_UP_CHANGED = '接机地点或费用已变更，请重新选择'
/**
 * Both must match, with the cost sent in yuan: "200.00" becomes 20000 and fits the first place,
 * "1" becomes 100 and fits none.
 */
export const pickUpAt = (place: string, cost: string | number) =>
  PICK_UPS.find((one) => one.place === place && one.cost === cents(cost))

answer(api.outpatientDepartmentList, () =>
  departments.map(({ id, name, province, city, area, address }) => ({ id, name, province, city, area, address })),
)
answer(api.getRosteringList, ({ departmentId }, world) => roster(world, departmentById(departmentId)))
answer(api.appointAirportPickup, () => ({
  airportPickup: 0,
  costAndPlaceJson: JSON.stringify(PICK_UPS.map(({ place, cost }) => ({ place, cost: yuan(cost) }))),
}))
// A mismatch is returned as the answer's data, not refused.
answer(api.checkAppointAirportPickup, ({ pickAirAddress, pickAirMoney }) =>
  pickUpAt(pickAirAddress, pickAirMoney) ? null : PICK_UP_CHANGED,
)
answer(api.appointAccountNumber, () => ({
  account: '泓屿健康管理（本地测试）',
  accountNumber: '0000123456789012',
  bank: '本地测试银行滨江支行',
  remarks: '预约',
}))
// The two days of the second rule are `TIME_TO_PAY`, and `move` does what the fifth says; these
// texts must change along with them.
answer(api.orderRuleDesApi, () =>
  [
    '一、体验卡限绑定的挂号人本人使用，到诊时请携带本人证件。',
    '二、提交预约后，请在两天内转账并上传打款截图，超期预约自动取消。',
    '三、打款审核通过、门诊确认后，预约方为成功。',
    '四、已确认的预约如需改期，请至少提前两天申请。',
    '五、预约取消或失败的，次数退回体验卡。',
  ]
    .map((rule) => `<p>${rule}</p>`)
    .join(''),
)

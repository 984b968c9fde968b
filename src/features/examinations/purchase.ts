// The order that is being put together. It is personal, so it lives in memory only.
import {
  REPORT_WAY,
  type Examiner,
  type PhysicalOrderBody,
  type PhysicalPackage,
  type PhysicalStore,
  type Region,
} from '@/api/examinations'
import type { Id } from '@/common/endpoint'
import { add, money, mul, sub } from '@/common/money'
import { personal } from '@/session/saved'

export const MOST_EXAMINERS = 5
export const REPORT_WAYS = [
  { reportWay: REPORT_WAY.paper, name: '纸质版', explain: '快递寄送', img: '/static/images/stemCells/zhizhi.png' },
  { reportWay: REPORT_WAY.email, name: '电子版', explain: '发送到邮箱', img: '/static/images/stemCells/dianzi.png' },
  {
    reportWay: REPORT_WAY.app,
    name: '同步到泓屿',
    explain: '泓屿系统登录查看',
    img: '/static/images/stemCells/physicalhalden.png',
  },
]
export const reportWayNames = (ways: string) =>
  REPORT_WAYS.filter(({ reportWay }) => ways.includes(String(reportWay)))
    .map(({ name }) => name)
    .join('、')
export const fullAddress = ({ province, city, area, address }: Region) => [province, city, area, address].join('')

export interface Chosen extends Pick<Examiner, 'id' | 'realName' | 'phone' | 'email'> {
  /** The whole of it. */
  address: string
  vip: boolean
  /** The ticked report ways. */
  sendingMethodList: number[]
  storesId: Id
  medicalXxaminationName: string
  medicalXxaminationNameAddress: string
}

export const physicalExaminer = personal((): Chosen[] => [])
export const setPhysicalExaminer = (list: Chosen[]) => void (physicalExaminer.value = list)
/** The place that was just chosen, until its row has taken it. */
export const physicalStoreMsg = personal((): PhysicalStore | undefined => undefined)

export const chosenRow = (id: Id) => physicalExaminer.value.find((row) => String(row.id) === String(id))
/** Somebody who is in the order already keeps their choices. */
export function rowOf(examiner: Examiner): Chosen {
  const { id, realName, phone, email } = examiner
  return {
    vip: false,
    sendingMethodList: [],
    storesId: '',
    medicalXxaminationName: '',
    medicalXxaminationNameAddress: '',
    ...chosenRow(id),
    id,
    realName,
    phone,
    email,
    address: fullAddress(examiner),
  }
}
export const changeRow = (id: Id, change: Partial<Chosen>) =>
  setPhysicalExaminer(
    physicalExaminer.value.map((row) => (String(row.id) === String(id) ? { ...row, ...change } : row)),
  )
/** Brings the examiner's row up to date, or adds one while there is room. */
export function keepChosen(examiner: Examiner) {
  if (chosenRow(examiner.id)) changeRow(examiner.id, rowOf(examiner))
  else if (physicalExaminer.value.length < MOST_EXAMINERS)
    setPhysicalExaminer([...physicalExaminer.value, rowOf(examiner)])
}

type Prices = Pick<PhysicalPackage, 'price' | 'actualPrice' | 'provideVip' | 'vipPrice' | 'actualVipPrice'>
/** Without anybody it is the price for one. */
export function calculationPrice(
  { price, actualPrice, provideVip, vipPrice, actualVipPrice }: Prices,
  rows: readonly { vip: boolean | number }[],
) {
  const count = rows.length || 1
  const vips = provideVip ? rows.filter(({ vip }) => vip).length : 0
  const totalVipMoney = vips && mul(actualVipPrice, vips)
  return {
    totalVipMoney: money(totalVipMoney),
    totalMoney: money(add(mul(actualPrice, count), totalVipMoney)),
    discountAmount: money(add(mul(sub(price, actualPrice), count), vips && mul(sub(vipPrice, actualVipPrice), vips))),
  }
}

export function orderBody(meal: Prices & { id: Id }, rows: readonly Chosen[]): PhysicalOrderBody {
  const { totalMoney, totalVipMoney } = calculationPrice(meal, rows)
  return {
    totalMoney,
    totalVipMoney,
    physicalsId: meal.id,
    stemCellsPhysicalsOrderUserSubmitDTOS: rows.map(({ id, vip, sendingMethodList, storesId }) => ({
      physicalsUserId: id,
      vip: Number(vip && !!meal.provideVip),
      reportWay: sendingMethodList.toSorted((a, b) => a - b).join(),
      storesId,
    })),
  }
}

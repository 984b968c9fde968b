// The order that is being put together.
import {
  REPORT_WAY,
  type Candidate,
  type PhysicalOrderBody,
  type PhysicalPackage,
  type PhysicalStore,
  type Region,
  type SharedExaminer,
} from '@/api/examinations'
import type { Id } from '@/common/endpoint'
import { add, money, mul, sub } from '@/common/money'
import { msg } from '@/common/msg'
import { pageValue } from '@/platform/pages'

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

export interface Chosen extends Pick<Candidate, 'id' | 'realName' | 'phone' | 'email'> {
  /** The whole of it. */
  address: string
  vip: boolean
  /** The ticked report ways. */
  sendingMethodList: number[]
  storesId: Id
  medicalXxaminationName: string
  medicalXxaminationNameAddress: string
}

/** The persons of the order that is being put together. */
export const examiners = pageValue<Chosen[]>('examiners', [])

const rowIn = (rows: readonly Chosen[], id: Id) => rows.find((row) => row.id === id)
/** Somebody who is in the order already keeps their choices. */
export function rowOf(examiner: Candidate & Partial<SharedExaminer>, rows: readonly Chosen[]): Chosen {
  const { id, realName, phone, email, medicalXxaminationName, sendingMethodList } = examiner
  return {
    vip: false,
    sendingMethodList: sendingMethodList?.filter(({ select }) => select).map(({ reportWay }) => reportWay) ?? [],
    storesId: (medicalXxaminationName && examiner.storesId) || '',
    medicalXxaminationName: medicalXxaminationName ?? '',
    medicalXxaminationNameAddress: examiner.medicalXxaminationNameAddress ?? '',
    ...rowIn(rows, id),
    id,
    realName,
    phone,
    email,
    address: fullAddress(examiner),
  }
}
export const atPlace = (store: PhysicalStore) => ({
  storesId: store.id,
  medicalXxaminationName: store.name,
  medicalXxaminationNameAddress: fullAddress(store),
})
export const changeRow = (rows: readonly Chosen[], id: Id, change: Partial<Chosen>) =>
  rows.map((row) => (row.id === id ? { ...row, ...change } : row))
/** For a page above the order: brings the examiner's row up to date, or adds one while there is room. */
export function keepChosen(examiner: Candidate & Partial<SharedExaminer>) {
  const rows = examiners.given()
  const row = rowOf(examiner, rows)
  if (rowIn(rows, examiner.id)) examiners.give(changeRow(rows, examiner.id, row))
  else if (rows.length < MOST_EXAMINERS) examiners.give([...rows, row])
}

type Reached = Pick<Chosen, 'phone' | 'email' | 'address'>
const reach = ({ phone, email, address }: Reached) => [phone, email, address].join()
/**
 * An order names its people only by their ids, and their reports go where their records say: whoever pays hears first
 * what another phone has changed there.
 */
export const reachedAsSeen = (seen: readonly Reached[], now: readonly Reached[]) =>
  seen.map(reach).join() === now.map(reach).join() || void msg.toast('体检人的联系方式有变化，请核对后再支付')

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

export function examinationOrderBody(physicalsId: Id, meal: Prices, rows: readonly Chosen[]): PhysicalOrderBody {
  const { totalMoney, totalVipMoney } = calculationPrice(meal, rows)
  return {
    totalMoney,
    totalVipMoney,
    physicalsId,
    stemCellsPhysicalsOrderUserSubmitDTOS: rows.map(({ id, vip, sendingMethodList, storesId }) => ({
      physicalsUserId: id,
      vip: Number(vip && !!meal.provideVip),
      reportWay: sendingMethodList.toSorted((a, b) => a - b).join(),
      storesId,
    })),
  }
}

// What only an appointment's detail says.
import { APPOINTMENT as AT, BOOKED_AS } from '@/api/appointments'
import type { ExtraService } from '@/api/booking'
import { RUN } from '@/api/devices'
import { timeStamp } from '@/common/dates'
import { add, mul, plain, sub, type Amount } from '@/common/money'
import { bookedSkus } from '@/features/booking/skus'
import { paidThrough } from '@/features/payment/payCodes'
import type { Fact } from '@/kit/lists/FactList.vue'
import { isByDate, isOver, visitKind, type Visit, type VisitKind } from './appointment'

const PAY_TYPES: Record<number, string> = {
  ...paidThrough,
  7: '微信支付',
  9: '微信支付',
  10: '微信支付',
  14: '微信支付',
  15: '支付宝支付',
}
export const payTypeName = (code?: number | null) => PAY_TYPES[Number(code)] ?? ''

export const VISIT_STAGES = ['使用前', '使用中', '使用后'] as const
const IN_USE: Record<VisitKind, number[]> = {
  slot: [AT.arrived, AT.running],
  flora: [AT.arrived, AT.shipped, AT.toComplete],
  clinic: [AT.arrived],
}
/** Where it stands among `VISIT_STAGES`, and the service's note for that stage; nothing where it has no notes at all. */
export function stageOf(one: Visit, chosen?: number) {
  const stage =
    chosen ?? (one.appointStatus === AT.done ? 2 : IN_USE[visitKind(one)].includes(one.appointStatus) ? 1 : 0)
  const notes = [one.attentionBefore, one.attention, one.attentionAfter]
  return notes.some(Boolean) ? { stage, note: notes[stage] } : undefined
}

/** When its device stops. Staff learn of the device itself, which may run while the appointment says otherwise. */
export function runEndOf({ appointStatus, useStatus = null, startTime, deviceDefMinute }: Visit) {
  const isRunning = useStatus === null ? appointStatus === AT.running : useStatus !== RUN.ended
  return startTime && isRunning ? timeStamp(startTime) + Number(deviceDefMinute) * 60_000 : undefined
}

const TIPS: Record<number, string> = {
  [AT.toConfirm]: '工作人员将尽快与您确认，请保持通讯畅通',
  [AT.toShip]: '正在为您准备，发货后可在此查看',
  [AT.shipped]: '包裹已寄出，请留意物流信息',
  [AT.toComplete]: '服务结束后，请确认完成',
  [AT.toArrive]: '请按预约时间到店，并出示到店码',
  [AT.arrived]: '您已到店，工作人员将为您安排服务',
  [AT.done]: '感谢您的信任，期待再次为您服务',
  [AT.unpaidInTime]: '超时未支付，预约已自动取消',
  [AT.refused]: '失败原因可在预约进度中查看',
}
export function tipsOf(one: Visit) {
  if (one.appointStatus === AT.toComplete && visitKind(one) === 'clinic' && isByDate(one))
    return '货物已发出，请按取货信息前往领取'
  return TIPS[one.appointStatus] ?? (isOver(one.appointStatus) ? '如有支付，款项将原路退回' : '')
}

/** How long a graphene service ran. */
export function timeServed({
  serviceTime,
  deviceDefMinute,
  startTime,
  endTime,
}: Pick<Visit, 'serviceTime' | 'deviceDefMinute' | 'startTime' | 'endTime'>) {
  if (!deviceDefMinute || !startTime || !endTime) return ''
  if (Number(serviceTime) >= Number(deviceDefMinute)) return `${deviceDefMinute}分钟`
  const seconds = Math.floor((timeStamp(endTime) - timeStamp(startTime)) / 1000)
  return `${Math.floor(seconds / 60)}分钟${seconds % 60}秒`
}
export const minutesAndSeconds = (left: number) =>
  [Math.floor(left / 60_000), (left / 1000) % 60].map((part) => String(part).padStart(2, '0')).join(':')

const extrasOf = (one: Visit): ExtraService[] =>
  one.extraServiceJson ? JSON.parse(one.extraServiceJson) : (one.extraServiceVOS ?? [])
const sumOf = (amounts: Amount[]) => amounts.reduce((sum: number, amount) => add(sum, amount), 0)

/**
 * From what staff lower its price, and what it costs now. A trial starts from what the customer owes: its `deductMoney` is the
 * whole price of the service, although something is paid.
 */
export const pricesOf = ({ payMoney, deductMoney, serviceOrigin }: Visit) => ({
  original: add(payMoney ?? 0, serviceOrigin === BOOKED_AS.trial ? 0 : (deductMoney ?? 0)),
  current: Number(payMoney),
})

/** What leads from the price of its services to what is paid. Nobody tells the freight of what is sent: it's the rest. */
export function chargesOf(one: Visit): Fact[] {
  const services = sumOf(bookedSkus(one).map(({ price, appointNum }) => mul(price, appointNum)))
  const byCard = one.userCardId && one.serviceOrigin !== BOOKED_AS.trial ? services : 0
  const extras = extrasOf(one).map((extra) => [extra.serviceName, extra.haldenServiceSkus?.[0]?.price] as const)
  const due = sub(sumOf([services, ...extras.map(([, price]) => price ?? 0)]), byCard)
  const deducted = Number(one.deductMoney) || 0
  const isSent = visitKind(one) !== 'slot' && one.serviceOrigin !== BOOKED_AS.trial
  // A trial's is the whole price.
  const reduced = isSent ? deducted : Math.min(deducted, sub(due, one.payMoney))
  const freight = isSent ? sub(one.payMoney, sub(due, reduced)) : 0
  return [
    ...extras.map(([name, price]): Fact => [name, `¥${plain(price)}`]),
    ['卡片抵扣', byCard > 0 && `-¥${plain(byCard)}`],
    ['优惠抵扣', reduced > 0 && `-¥${plain(reduced)}`],
    ['运费', freight > 0 && `¥${plain(freight)}`],
  ]
}

export const validUntil = (one: Visit) =>
  one.serviceOrigin === BOOKED_AS.single ? one.expirationTime : one.expirationTime?.slice(0, 10).replaceAll('-', '/')

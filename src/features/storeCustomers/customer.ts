/*
 * Turns a customer's record into named rows of dates, by listing every candidate with its
 * condition and keeping those that hold, in the listed order.
 */
import type { CustomerInfo } from '@/api/storeCustomers'
import { GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'

export const NO_FACE = '/static/images/personPic.png'

/**
 * The position is the sourceType, from 0. A missing or unknown one gives an empty text.
 */
const SOURCES = ['开卡消费', '新客登记', '服务预约', '服务购买', '易瘦体质']

/** The days that tie a customer to the store and to their grade. */
export function datesOf(info: CustomerInfo, ownStoreId: Id) {
  const ours = !!info.joinTime && String(info.storeId) === String(ownStoreId)
  const agent = Number(info.gradeId) === GRADE.agent
  const prepared = Number(info.gradeId) === GRADE.vip && info.vipGrade === 0
  const rows: [shown: unknown, name: string, value: string | null | undefined][] = [
    [true, '激活时间', info.activeTime],
    [ours, '成为本店顾客时间', info.joinTime],
    [ours, '顾客来源：', SOURCES[info.sourceType ?? -1] ?? ''],
    [info.teamJoinTime, '成为本店团队时间', info.teamJoinTime],
    [prepared || (agent && info.prepareAgentTime), '成为预备总代时间', info.prepareAgentTime],
    [agent, '成为总代时间', info.agentTime],
    [agent || prepared, `${prepared ? '预备' : ''}总代失效时间`, info.expireDate],
  ]
  // Only null and undefined become "--", so an unknown source stays blank while a missing date
  // shows the dashes.
  return rows.filter(([shown]) => shown).map(([, name, value]) => ({ name, value: value ?? '--' }))
}

/** Both days, both months ("2024-05"), or both empty for all time. */
export interface Period {
  startTime: string
  endTime: string
}
export const ALL_TIME: Period = { startTime: '', endTime: '' }
export const periodText = ({ startTime, endTime }: Period) => (startTime ? `${startTime} 至 ${endTime}` : '全部时间')

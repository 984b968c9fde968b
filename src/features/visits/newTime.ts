/** All are texts that begin "2024-03-05 07:08". */
export function timeProblem(chosen: string, now: string, before: string) {
  if (chosen < now) return '预约时间不能小于当前时间'
  return before.startsWith(chosen) ? '预约时间未修改' : ''
}

// The days on which a clinic takes appointments, and the one that is chosen.
import { ref, shallowRef } from 'vue'
import { getRosteringList, type RosteringDay } from '@/api/treatment'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'

export const dayOf = (time: string) => time.slice(0, 10)
/** Why nobody can book it; empty for an open day. */
export const dayObstacle = ({ status, appointLimitTotal, appointNum }: RosteringDay) =>
  Number(status) ? '暂停预约' : appointLimitTotal > appointNum ? '' : '已满'

/** The day of `wanted` while that is open, else the first open one. */
export function startingDay(days: RosteringDay[], wanted?: string | null) {
  const open = days.filter((day) => !dayObstacle(day))
  return (open.find(({ startTime }) => dayOf(startTime) === dayOf(wanted ?? '')) ?? open[0])?.startTime ?? ''
}

export function useRoster() {
  /** Nothing while they are on their way. */
  const days = shallowRef<RosteringDay[]>()
  /** The `startTime` of the chosen day. */
  const chosen = ref('')
  const start = latest()
  async function load(departmentId: Id, wanted?: string | null) {
    const isLatest = start()
    days.value = undefined
    chosen.value = ''
    let found: RosteringDay[] = []
    try {
      found = (await getRosteringList({ departmentId })).data ?? []
    } finally {
      if (isLatest()) [days.value, chosen.value] = [found, startingDay(found, wanted)]
    }
  }
  return { days, chosen, load }
}

// The days on which a clinic takes appointments, and the one that is chosen.
import { ref, shallowRef } from 'vue'
import { getRosteringList, type RosteringDay } from '@/api/treatment'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { saysItself, type Lost } from '@/platform/refusal'

export const dayOf = (time: string) => time.slice(0, 10)
/** Why nobody can book it; empty for an open day. */
export const dayObstacle = ({ status, appointLimitTotal, appointNum }: RosteringDay) =>
  Number(status) ? '暂停预约' : appointLimitTotal > appointNum ? '' : '已满'

/** The day of `wanted` while that is open, else the first open one. */
export function startingDay(days: RosteringDay[], wanted?: string | null) {
  const open = days.filter((day) => !dayObstacle(day))
  return (open.find(({ startTime }) => dayOf(startTime) === dayOf(wanted ?? '')) ?? open[0])?.startTime ?? ''
}

export interface LostRoster extends Lost {
  /** For the same clinic and day. */
  again: () => Promise<void>
}
export function useRoster() {
  /** Nothing while they are on their way, or `lost`. */
  const days = shallowRef<RosteringDay[]>()
  const lost = shallowRef<LostRoster>()
  /** The `startTime` of the chosen day. */
  const chosen = ref('')
  const start = latest()
  /** The day that was looked for last: it may not have been found, or read. */
  let former: string | null | undefined
  async function load(departmentId: Id, wanted = chosen.value || former) {
    const isLatest = start()
    former = wanted
    days.value = lost.value = undefined
    chosen.value = ''
    try {
      const found = (await getRosteringList({ departmentId })).data ?? []
      if (isLatest()) [days.value, chosen.value] = [found, startingDay(found, wanted)]
    } catch (failure) {
      if (isLatest()) lost.value = { ...saysItself(failure), again: () => load(departmentId, wanted) }
      throw failure
    }
  }
  return { days, lost, chosen, load }
}

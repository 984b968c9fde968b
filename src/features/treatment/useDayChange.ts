import { shallowRef, watch } from 'vue'
import { getAppointmentDetail, type Appointment, type OtherClinic } from '@/api/treatment'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { reasonOf } from '@/common/request'
import { same } from '@/kit/edit/merge'
import { saveChoice } from '@/kit/edit/saveChanges'
import { pageRef } from '@/platform/pages'
import { dayOf, useRoster } from './roster'

/** When and where it is. */
export const setFor = ({ reAppointTime, appointReOutpatientName }: Appointment) => ({
  day: dayOf(reAppointTime),
  clinic: appointReOutpatientName,
})
export const FACT_NAMES = { day: '预约时间：', clinic: '预约门诊：' }

interface Change {
  /** Chooses what the appointment says: at first, and where it was changed on another phone. */
  show: (record: Appointment) => unknown
  send: (day: string) => Promise<unknown>
  /** Says so, and leaves the page. */
  done: () => unknown
  /** The chosen clinic, where another can be had. */
  clinic?: () => OtherClinic | undefined
}
/** An appointment, and the roster whose chosen day is sent as its new one. */
export function useDayChange(id: Id, { show, send, done, clinic }: Change) {
  const roster = useRoster()
  const record = shallowRef<Appointment>()
  /** What is chosen, and what the appointment said then: a reload finds it, unless somebody has moved that meanwhile. */
  const kept = pageRef<{ seen?: object; reAppointTime?: string; reDepartmentId?: Id }>('day', {})
  watch(roster.chosen, (reAppointTime) => {
    if (!reAppointTime) return
    const reDepartmentId = clinic?.()?.id ?? record.value!.reDepartmentId
    kept.value = { seen: setFor(record.value!), reAppointTime, reDepartmentId }
  })
  async function read() {
    record.value = (await getAppointmentDetail({ id })).data
    return setFor(record.value)
  }
  async function submit() {
    const { chosen } = roster
    if (!chosen.value) return msg.toast('请选择新预约时间')
    const opened = setFor(record.value!)
    const wanted = { day: dayOf(chosen.value), clinic: clinic?.()?.name ?? opened.clinic }
    try {
      const { saved, draft } = await saveChoice(opened, wanted, {
        read,
        write: () => send(chosen.value),
        names: FACT_NAMES,
      })
      if (!saved) return void (same(draft, wanted) || show(record.value!))
    } catch (failure) {
      return msg.notice(reasonOf(failure), { title: '提示' })
    }
    await done()
  }
  /** `beside`: what the page needs, too, before it can show the appointment. */
  async function start(beside?: Promise<unknown>) {
    await Promise.all([read(), beside])
    const { seen, ...chosen } = kept.value
    await show({ ...record.value!, ...(same(seen, setFor(record.value!)) && chosen) })
  }
  return { ...roster, record, start, submit }
}

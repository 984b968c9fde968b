import { msg } from '@/common/msg'
import { reasonOf } from '@/common/request'
import { useLater } from '@/kit/later'
import { nav } from '@/platform/pages'
import { useRoster } from './roster'

/** A roster whose chosen day is sent as an appointment's new one; after `done` has been said the page goes back. */
export function useDayChange(send: (day: string) => Promise<unknown>, done: string) {
  const roster = useRoster()
  const later = useLater()
  async function submit() {
    if (!roster.chosen.value) return msg.toast('请选择新预约时间')
    try {
      await send(roster.chosen.value)
    } catch (failure) {
      return msg.notice(reasonOf(failure), { title: '提示' })
    }
    msg.toast(done, 2000, true)
    await later(nav.back, 2000)
  }
  return { ...roster, submit }
}

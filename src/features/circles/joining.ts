import { FULL, joinCircle, OFFICIAL } from '@/api/circle'
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { servicePhone } from '@/common/project'
import { useLater } from '@/kit/later'
import { dial } from '@/platform/addresses'

const TO_READ_THE_ANSWER = 1000

interface Joinable {
  id: Id
  /** Not known at its door. */
  groupType?: number
}

async function sayFull(groupType: number | undefined, phone: string) {
  if (groupType !== OFFICIAL || !phone)
    return void (await msg.notice('您要加入的圈子已满员', { title: '提示', confirmText: '确认' }))
  const content = `您要加入的圈子已满员，如需帮助请拨打客服电话：${phone}？`
  if ((await msg.showModal({ title: '提示', content, confirmText: '立即拨打' })).confirm) dial(phone)
}

/** Asks to join, and tells the user what came of it. */
export async function askToJoin({ id, groupType }: Joinable) {
  const { data, phoneNumber }: Reply<{ code: string; msg: string }> & { phoneNumber?: string } = await joinCircle({
    chatGroupId: id,
  })
  if (data.code === FULL) {
    await sayFull(groupType, phoneNumber || servicePhone)
    return 'full'
  }
  const joined = data.code === '0'
  msg.toast(data.msg || (joined ? '加入成功' : ''))
  return joined ? 'joined' : 'waiting'
}

/** The "加入" of a list: a moment after the answer the list is loaded anew, and a new member enters the chat. */
export function useJoining<T extends Joinable>({
  answered,
  enter,
}: {
  answered: () => unknown
  enter: (circle: T) => unknown
}) {
  const later = useLater()
  return async (circle: T) => {
    const outcome = await askToJoin(circle)
    if (outcome === 'full') return
    await later(() => {
      answered()
      if (outcome === 'joined') enter(circle)
    }, TO_READ_THE_ANSWER)
  }
}

import { msg } from '@/common/msg'
import { nav, onBackPress } from '@/platform/pages'

/** `about`: on what it acts. */
export const confirmed = async (content: string, confirmText = '确认', about?: string) =>
  (await msg.showModal({ title: '提示', about, content, confirmText })).confirm

/** Any way back asks first while something is unsaved, and drops it. Returns such a way, for a bar of the page's own. */
export function useLeaveQuestion(unsaved: () => unknown, drop?: () => void) {
  const question = {
    title: '提示',
    content: '修改内容尚未保存，是否直接退出？',
    confirmText: '确认',
    wanted: 'cancel',
  } as const
  async function leave() {
    if (unsaved()) {
      if (!(await msg.showModal(question)).confirm) return
      drop?.()
    }
    await nav.back()
  }
  onBackPress(() => {
    if (unsaved()) void leave()
    return Boolean(unsaved())
  })
  return leave
}

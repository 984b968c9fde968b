import { deleteNotice, updateNoticeTop, type Notice } from '@/api/circleAdmin'
import { bareText } from '@/common/bareText'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { choose } from '@/platform/choose'
import { nav } from '@/platform/pages'
import { confirmed } from '../asking'

/** What owner and administrators can do with a notice; resolves with what has changed, if anything has. */
export async function noticeMenu({ id, chatGroupId, isTop, noticeContext }: Notice, { asks }: { asks: boolean }) {
  const about = bareText(noticeContext).trim()
  const chosen = await choose(['修改群公告', isTop ? '取消置顶' : '设为置顶', '删除公告'])
  if (chosen === 0) await nav.push(pageUrl('pages_circle/circleManagement/announce/index', { chatGroupId, id, ind: 1 }))
  if (chosen === 1) {
    await updateNoticeTop({ id, isTop: isTop ? 0 : 1 })
    msg.toast(isTop ? '取消成功' : '设置成功')
    return 'pinned'
  }
  if (chosen === 2 && (!asks || (await confirmed('确认要删除此条公告吗？', '确认', about)))) {
    await deleteNotice({ id })
    msg.toast('删除成功')
    return 'deleted'
  }
}

/** The editor of a platform notice. */
export const noticeEditor = (id: Id) =>
  pageUrl('pages_circle/myCircle/editAnnouncement', { item: JSON.stringify({ id }) })

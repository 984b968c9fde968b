/*
 * Carries out what a manager does to an existing notice: a circle's notice through a menu, a
 * platform notice through its removal or the address of its editor. Both deletions hand
 * `actAsSeen` the words the user saw, a way to read the present ones and the write, so that a
 * notice changed meanwhile isn't deleted.
 */
import { delAnnouncement, getPlatformNoticeById, type NoticeForm } from '@/api/chatPlatform'
import { deleteNotice, getNoticeDetail, updateNoticeTop, type Notice } from '@/api/circleAdmin'
import { bareText } from '@/common/bareText'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { actAsSeen } from '@/kit/edit/saveChanges'
import { choose } from '@/platform/choose'
import { nav } from '@/platform/pages'
import { confirmed } from '../asking'

const textOf = ({ noticeContext }: Notice) => bareText(noticeContext).trim()

/** What owner and administrators can do with a notice; resolves with what has changed, if anything has. */
export async function noticeMenu(notice: Notice, { asks }: { asks: boolean }) {
  const { id, chatGroupId, isTop } = notice
  const about = textOf(notice)
  const chosen = await choose(['修改群公告', isTop ? '取消置顶' : '设为置顶', '删除公告'])
  // Resolves with undefined, as leaving the menu does: opening the editor has changed nothing yet.
  if (chosen === 0) await nav.push(pageUrl('pages_circle/circleManagement/announce/index', { chatGroupId, id, ind: 1 }))
  if (chosen === 1) {
    await updateNoticeTop({ id, isTop: isTop ? 0 : 1 })
    msg.toast(isTop ? '取消成功' : '设置成功')
    return 'changed'
  }
  // With `asks` false the deletion goes on without a question.
  if (chosen === 2 && (!asks || (await confirmed('确认要删除此条公告吗？', '确认', about)))) {
    const gone = await actAsSeen(
      { text: about },
      {
        async read() {
          const { data } = await getNoticeDetail({ id })
          // Missing data is passed on as it is, since `textOf` would throw on it.
          return data && { text: textOf(data) }
        },
        write: () => deleteNotice({ id }),
        names: { text: '公告：' },
      },
    )
    if (gone) msg.toast('删除成功')
    // 'changed' when the deletion was held back, because the notice is then no longer as the
    // caller shows it.
    return gone ? 'deleted' : 'changed'
  }
}

type Words = Pick<NoticeForm, 'noticeTitle' | 'noticeContext'>
const wordsOf = ({ noticeTitle, noticeContext }: Words) => ({ title: noticeTitle, text: bareText(noticeContext) })
/** False: another manager has changed the platform notice meanwhile, and it stays. */
export const removePlatformNotice = (id: Id, seen: Words) =>
  actAsSeen(wordsOf(seen), {
    async read() {
      const { data } = await getPlatformNoticeById({ noticeId: id })
      return data && wordsOf(data)
    },
    write: () => delAnnouncement({ id }),
    names: { title: '标题：', text: '公告：' },
  })

/** The editor of a platform notice. */
export const noticeEditor = (id: Id) =>
  pageUrl('pages_circle/myCircle/editAnnouncement', { item: JSON.stringify({ id }) })

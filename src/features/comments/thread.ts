import { shallowRef } from 'vue'
import type { Id } from '@/common/endpoint'
import { failingWith, msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { preventRepeat } from '@/common/util'
import { readAll, usePaged } from '@/kit/lists/paged'
import { nav } from '@/platform/pages'
import { askLogin } from '@/session/login'
import { hasLogin } from '@/session/user'
import { isGone, type CommentLook } from './looks'
import { commentSend } from './sending'
import type { Comment, CommentSource } from './source'

const REPLIES_A_PAGE = 20
/** A finger that trembles doesn't take back what it has just done. */
const AFTER_LIKE = 500

/** The comments of one place, and all that a reader does with them. Whoever shows them calls `load()`. */
export function useThread(source: () => CommentSource, look: CommentLook, limit = look.limit) {
  const list = usePaged((page) => source().list(page), limit)
  /** The comment whose replies have a view of their own. */
  const head = shallowRef<Comment>()
  const replies = usePaged((page) => source().replies(head.value!, page), REPLIES_A_PAGE)
  /** Replies that were unfolded in the list, by their comment. */
  const unfolded = shallowRef<Record<Id, Comment[]>>({})
  /** What is being answered. */
  const target = shallowRef<Comment>()
  const menuFor = shallowRef<Comment>()

  function change(id: Id, fields: Partial<Comment>) {
    const one = (comment: Comment): Comment =>
      comment.id === id
        ? { ...comment, ...fields }
        : comment.subComments?.length
          ? { ...comment, subComments: comment.subComments.map(one) }
          : comment
    list.items.value = list.items.value.map(one)
    replies.items.value = replies.items.value.map(one)
    unfolded.value = Object.fromEntries(Object.entries(unfolded.value).map(([top, all]) => [top, all.map(one)]))
    head.value &&= one(head.value)
  }

  async function unfold(comment: Comment) {
    const all = await readAll((page) => source().replies(comment, page), REPLIES_A_PAGE)
    unfolded.value = { ...unfolded.value, [comment.id]: all }
  }

  async function showSent(topId: Id | undefined, more: number) {
    // What wasn't taken moves nothing under the reader's eyes.
    if (!topId) return more ? list.reload() : list.refresh()
    const top = head.value ?? list.items.value.find(({ id }) => id === topId)
    if (!top) return
    change(top.id, { replyCount: top.replyCount + more })
    await Promise.all([
      head.value && replies.refresh(),
      (!head.value || unfolded.value[top.id]) && unfold(top),
      head.value && list.items.value.length && list.refresh(),
    ])
  }

  return {
    look,
    list,
    head,
    replies,
    unfolded,
    target,
    menuFor,
    unfold,

    /** From the beginning, for the source as it is now. */
    load() {
      head.value = target.value = undefined
      unfolded.value = {}
      list.items.value = []
      list.first.value = true
      return list.reload()
    },
    openReplies(comment?: Comment) {
      head.value = comment
      target.value = undefined
      replies.items.value = []
      return comment && replies.reload()
    },
    answer(comment: Comment) {
      if (!isGone(comment)) target.value = comment
    },
    /** Rejects only when the text wasn't taken. In the view of one comment's replies, every text is a reply. */
    send: (content: string) => commentSend(source(), content, target.value ?? head.value, showSent),
    like: preventRepeat(
      async (comment: Comment) => {
        const { data } = await source()
          [comment.like ? 'unlike' : 'like'](comment)
          .catch(failingWith('请求失败，请重试。'))
        change(comment.id, { like: data.status, likeCount: data.count })
        await new Promise((done) => setTimeout(done, AFTER_LIKE))
      },
      ({ id }) => id,
    ),
    async openMenu(comment: Comment) {
      if (hasLogin.value) menuFor.value = comment
      else await askLogin(look.menuLoginText)
    },
    async withdraw(comment: Comment) {
      const { withdraw, counted } = source()
      const gone = await withdraw(comment).catch(failingWith('网络错误，请稍后重试'))
      if (!gone) return msg.toast('删除失败')
      if (Number(comment.delFlag) !== 1) counted?.(-1)
      change(comment.id, { delFlag: 1, content: '' })
      msg.toast(look.deletedNotice)
      // Some places show nothing of it any more.
      if (list.items.value.length) void list.refresh()
      if (head.value) void replies.refresh()
    },
    report({ id, userId }: Comment) {
      const { origin, originId } = source()
      return nav.push(
        pageUrl('ecologyCircle/dynamicDetail/reportDetail', {
          commentId: id,
          commentUserId: userId,
          origin,
          originId,
          appPushMessageId: id,
        }),
      )
    },
  }
}
export type Thread = ReturnType<typeof useThread>

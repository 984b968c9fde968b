import type { Id } from '@/common/endpoint'
import { hideLoading, showLoading, showModal, toast } from '@/platform/messages'
import { refusalOf } from '@/platform/refusal'

/** What the app tells and asks the user. */
export const msg = {
  toast,
  dataLoading: (text = '加载中...') => showLoading(text),
  hideLoading,
  showModal,
  /** Something that must be read. */
  notice: (content: string, { title = '温馨提示', confirmText = '好的' } = {}) =>
    showModal({ title, content, confirmText, showCancel: false }),
}

/** For whoever leaves something half written: to keep it, to drop it, or neither, and he stays. */
export const askToKeep = (title: string, content: string, confirmText = '保存草稿') =>
  showModal({ title, content, confirmText, cancelText: '不保存', isChoice: true })

/** Shows that the page is at work, and holds it until that has ended. */
export async function whileLoading<T>(work: () => Promise<T>, text?: string) {
  msg.dataLoading(text)
  try {
    return await work()
  } finally {
    msg.hideLoading()
  }
}

/** Which order it is, for a question or a sheet that changes it. */
export const orderNumber = ({ id }: { id: Id }) => `订单号：${id}`

/** Says what is wrong with an input. True when something is. */
export function isWrong(problem: string) {
  toast(problem)
  return problem !== ''
}

/**
 * For `.catch()`: the failure goes on, in these words in place of the request layer's. Where another try would bring the same,
 * he reads why, and nobody asks him to try.
 */
export const failingWith =
  (text: string) =>
  (failure: unknown): never => {
    const why = refusalOf(failure)
    toast(why && /[重再]试/.test(text) ? why : `${text}\n${why}`.trim())
    throw failure
  }

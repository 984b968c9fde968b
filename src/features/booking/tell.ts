import { msg } from '@/common/msg'
import { isFailure } from '@/common/request'

export const notice = (content: string, confirmText = '好的', title = '温馨提示') =>
  msg.showModal({ title, content, confirmText, showCancel: false })

/** The words of a quiet call's failure. What has been told already, and every fault, goes on. */
export function reasonOf(failure: unknown) {
  if (!isFailure(failure) || failure.told) throw failure
  return failure.msg
}

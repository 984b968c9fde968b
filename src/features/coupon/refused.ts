import { msg } from '@/common/msg'
import { isFailure } from '@/common/request'
import { isRefused } from '@/platform/refusal'

/** The server says why a card can't be used now. */
export function cannotBeUsed(failure: unknown): Promise<undefined> {
  // Only a refusal speaks of the card; without an answer the page offers another try.
  if (!isFailure(failure) || !isRefused(failure)) throw failure
  return msg.notice(failure.msg || '请稍后再试', { title: '该优惠卡不可用' }).then(() => undefined)
}

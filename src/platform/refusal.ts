import { unsay } from './messages'

/** Under these the server has answered, and won't. */
const REFUSING = [200, 400, 406, 422, 428]
export const isRefused = ({ status }: { status: number }) => REFUSING.includes(status)
/** What the call is about isn't there any more. */
export const isGone = ({ status, msg }: { status: number; msg: string }) =>
  isRefused({ status }) && /不存在|已不在|已被?(删除|移除)/.test(msg)

/** It may well say yes a moment later. */
export const isBusy = ({ msg }: { msg: string }) => /稍[后候等]|繁忙/.test(msg)

/** The words of a failure for good: the server has answered, and neither asks for patience nor speaks of a fault. Another try would bring the same. */
export function refusalOf(failure: unknown) {
  const { status = 200, msg = '' } = (failure ?? {}) as { status?: number; msg?: string }
  return isRefused({ status }) && !isBusy({ msg }) && !/[重再]试|刷新|失败|异常/.test(msg) ? msg : ''
}
/** Catches what is gone for good, and the page goes on without it. What may still come is thrown on. */
export function bearRefusal(failure: unknown) {
  if (!refusalOf(failure)) throw failure
}

export interface Lost {
  /** The server's words, where it has refused for good. */
  refusal: string
  why: string
}
/** Why something couldn't be had: for `<Failed>`, which says it in its place. Nothing else needs to, unless that's out of sight. */
export function saysItself(failure: unknown, isSeen = true): Lost {
  const { status, msg = '' } = Object(failure) as { status?: number; msg?: string }
  if (isSeen) unsay(msg)
  return { refusal: refusalOf(failure), why: status === 401 ? '登录后即可查看' : msg }
}

import { AGREED, APPLICATION, INVITATION, LAPSED, LEFT, OUTCOME, REFUSED } from '@/api/circleNotify'

/** By `handlerStatus`; an open one has none. */
export const DECIDED: Record<number, string | undefined> = {
  [AGREED]: '已同意',
  [REFUSED]: '已拒绝',
  [LAPSED]: '已失效',
}

export const asksForAnswer = ({ handlerType }: { handlerType: number }) =>
  handlerType === APPLICATION || handlerType === INVITATION

/** What it says of the one who applied, invited or decided. */
export function byLine(handlerType: number, name?: string) {
  if (handlerType === APPLICATION) return `你好，${name ? `我是${name}，` : ''}我要入群，谢谢！`
  if (handlerType === INVITATION) return `邀请人：${name || '-'}`
  return (handlerType === LEFT || handlerType === OUTCOME) && name ? `处理人：${name}` : ''
}

import { hideLoading, showLoading, showModal, toast } from '@/platform/messages'

/** What the app tells and asks the user. */
export const msg = {
  toast,
  dataLoading: (text = '加载中...') => showLoading(text),
  hideLoading,
  showModal,
}

/** Says what is wrong with an input. True when something is. */
export function isWrong(problem: string) {
  toast(problem)
  return problem !== ''
}

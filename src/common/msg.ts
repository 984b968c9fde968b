import { hideLoading, showLoading, showModal, toast } from '@/platform/messages'

/** What the app tells and asks the user. */
export const msg = {
  toast,
  dataLoading: (text = '加载中...') => showLoading(text),
  hideLoading,
  showModal,
}

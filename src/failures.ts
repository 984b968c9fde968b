import type { App } from 'vue'
import { isFailure } from '@/common/request'
import { markBrokenPictures } from '@/platform/brokenPictures'
import { isMissingCode, reopen, serverAnswers, watchCode } from '@/platform/code'
import { showModal, toast } from '@/platform/messages'

/** What nobody caught: silent for what the user has been told, a short apology and the console for a real fault. */
function tell(failure: unknown) {
  if (isFailure(failure)) {
    if (!failure.told) toast(failure.msg)
    return
  }
  if (isMissingCode(failure)) return void offerReopening()
  console.error(failure)
  if (failure instanceof Error) toast('出了点问题，请稍后再试')
}

/** Something beside the pages could not be fetched: a newer build has taken its place, or the network was gone. */
async function offerReopening() {
  if (!(await serverAnswers())) return toast('网络不太顺畅，请稍后再试')
  const { confirm } = await showModal({ content: '这项功能没有加载出来，重新打开应用后再试', confirmText: '重新打开' })
  if (confirm) await reopen()
}

export function catchFailures(app: App) {
  watchCode()
  markBrokenPictures()
  app.config.errorHandler = tell
  addEventListener('unhandledrejection', (event) => {
    event.preventDefault()
    tell(event.reason)
  })
}

import type { App } from 'vue'
import { isFailure } from '@/common/request'
import { toast } from '@/platform/messages'

/** What nobody caught: silent for what the user has been told, a short apology and the console for a real fault. */
function tell(failure: unknown) {
  if (isFailure(failure)) {
    if (!failure.told) toast(failure.msg)
    return
  }
  console.error(failure)
  if (failure instanceof Error) toast('出了点问题，请稍后再试')
}

export function catchFailures(app: App) {
  app.config.errorHandler = tell
  addEventListener('unhandledrejection', (event) => { event.preventDefault(); tell(event.reason) })
}

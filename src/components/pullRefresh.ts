import { msg } from '@/common/msg'
import { onPullDownRefresh } from '@/platform/pages'

const PAUSE = 20_000

/** Pulling a tab page down reloads it, and again 20 seconds after that reload has ended. One that failed doesn't count. */
export function usePullRefresh(reload: () => Promise<unknown>) {
  let next = 0
  onPullDownRefresh(async () => {
    if (Date.now() < next) return msg.toast('请勿频繁刷新页面哦!')
    next = Infinity
    next = await reload().then(() => Date.now() + PAUSE, () => 0)
  })
}

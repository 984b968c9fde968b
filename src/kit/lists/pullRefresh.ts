import { msg } from '@/common/msg'
import { failures } from '@/common/request'
import { onPullDownRefresh } from '@/platform/pages'

/** Pulling the page down reloads it, and again when that reload has ended `pause` ms ago. One that failed doesn't count. */
export function usePullRefresh(reload: () => Promise<unknown>, pause = 20_000) {
  let next = 0
  onPullDownRefresh(async () => {
    if (Date.now() < next) return msg.toast('请勿频繁刷新页面哦!')
    next = Infinity
    const before = failures
    try {
      await reload()
    } finally {
      next = failures === before ? Date.now() + pause : 0
    }
  })
}

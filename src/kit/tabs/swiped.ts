import { rpx } from '@/platform/pages'

let start: Touch | undefined

/** For `v-bind` on the list under a row of `count` tabs: a swipe across it shows the next one, or the one before. */
export const swiped = (tab: number, count: number, show: (tab: number) => unknown) => ({
  // A thumb also swipes below a short list: so it fills the page between the bars, and no more.
  style: { minHeight: `calc(100dvh - ${rpx(316)} - var(--safe-bottom))` },
  onTouchstartPassive: ({ touches }: TouchEvent) => {
    // Two fingers enlarge.
    start = touches.length === 1 ? touches[0] : undefined
  },
  onTouchendPassive: ({ changedTouches: [end] }: TouchEvent) => {
    if (!start || !end) return
    const [x, y] = [end.clientX - start.clientX, end.clientY - start.clientY]
    const next = tab - Math.sign(x)
    if (Math.abs(x) > 80 && Math.abs(x) > 3 * Math.abs(y) && next >= 0 && next < count) show(next)
  },
})

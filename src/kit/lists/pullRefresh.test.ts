/*
 * Calls the handler that `usePullRefresh` registers, on a faked clock, and counts the reloads that
 * it lets through.
 */
import { expect, test, vi } from 'vitest'
import { bear, send } from '@/common/request'
import { notice } from '@/platform/messages'
import { onPullDownRefresh } from '@/platform/pages'
import { usePullRefresh } from './pullRefresh'

vi.mock('@/platform/pages', () => ({ onPullDownRefresh: vi.fn() }))

test('a pull counts again 20 seconds after the last reload has ended, and at once after one that failed', async () => {
  vi.useFakeTimers()
  const reload = vi.fn(
    () =>
      new Promise<void>((resolve) => {
        setTimeout(resolve, 3000)
      }),
  )
  usePullRefresh(reload)
  const pull = vi.mocked(onPullDownRefresh).mock.calls[0]![0] as () => Promise<void>

  void pull()
  // The reload ends at 3000 ms and blocks pulls until 23,000. This stops at 22,999, so the next
  // pull gets only the notice.
  await vi.advanceTimersByTimeAsync(3000 + 19_999)
  await pull()
  expect([reload.mock.calls.length, notice.value?.text]).toEqual([1, '请勿频繁刷新页面哦!'])

  await vi.advanceTimersByTimeAsync(1)
  vi.stubGlobal('fetch', async () => new Response('', { status: 502 }))
  reload.mockImplementationOnce(() => send({ method: 'GET', path: '/list', service: 'acc' }, {}).then(() => {}, bear))
  await pull()
  // Not awaited, as this reload waits for 3000 ms on a clock that nobody moves any more.
  void pull()
  expect(reload).toHaveBeenCalledTimes(3)
})

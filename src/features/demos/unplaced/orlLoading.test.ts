// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import OrlLoading from './OrlLoading.vue'

test('never keeps the user behind the loading layer for more than ten seconds', async () => {
  vi.useFakeTimers()
  const layer = mount(OrlLoading).vm
  layer.show = true
  vi.advanceTimersByTime(900)
  layer.show = false
  layer.show = true
  // By now 900 + 9500 = 10400 ms have passed since the first showing, so the second one must count
  // its own ten seconds.
  vi.advanceTimersByTime(9500)
  expect(layer.show).toBe(true)
  vi.advanceTimersByTime(500)
  expect(layer.show).toBe(false)
})

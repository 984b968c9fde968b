import { beforeEach, expect, it, vi } from 'vitest'
import { backPressed } from './back'
import { hideLoading, notice, showLoading, showModal, showProgress, toast, toastOtherwise } from './messages'

beforeEach(() => {
  vi.useFakeTimers()
})

it('hides the loading indicator and never a toast', () => {
  showLoading('提交中')
  hideLoading()
  expect(notice.value).toBe(undefined)

  showLoading()
  toast('库存不足', 5000)
  showProgress('上传中 40%')
  hideLoading()
  expect(notice.value?.text).toBe('库存不足')
  vi.advanceTimersByTime(5000)
  expect(notice.value).toBe(undefined)
  showProgress('上传中 80%')
  expect(notice.value?.text).toBe('上传中 80%')
})

it('gives each toast its own time', () => {
  toast('first', 1000)
  vi.advanceTimersByTime(900)
  toast('second', 1000)
  vi.advanceTimersByTime(900)
  expect(notice.value?.text).toBe('second')
  showLoading()
  vi.advanceTimersByTime(9000)
  expect(notice.value?.icon).toBe('loading')
})

it('tells an answer once, by the words of whoever goes on with it', () => {
  const told = (goOn: () => unknown) => {
    showLoading()
    toastOtherwise('已提交', 3000)
    goOn()
    vi.advanceTimersByTime(1)
    return notice.value?.text
  }
  expect(told(hideLoading)).toBe('已提交')
  expect(told(() => toast('券已被领完啦'))).toBe('券已被领完啦')
  expect(told(() => (hideLoading(), showModal({ content: '领取已结束' })))).toBe(undefined)
  backPressed()
})

it('asks one question after the other, and the back key answers the one that is seen', async () => {
  const first = showModal({ content: '确认取消订单？' })
  const second = showModal({ content: '请重新登录', showCancel: false })
  expect(backPressed()).toBe(true)
  expect(await first).toEqual({ confirm: false, cancel: true })
  expect(backPressed()).toBe(true)
  expect(await second).toEqual({ confirm: true, cancel: false })
  const choice = showModal({ content: '用哪一个？', isChoice: true })
  expect(backPressed()).toBe(true)
  expect(await choice).toEqual({ confirm: false, cancel: false })
  expect(backPressed()).toBe(false)
  expect(await showModal({ content: ' ' })).toEqual({ confirm: false, cancel: false })
})

// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { backPressed } from '@/platform/back'
import Confirm from './Confirm.vue'

// The dialog tells its answer some time after the tap, so the tests pass that time by hand.
beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

function place() {
  const wrapper = mount(Confirm, { slots: { content: '<p>自己的内容</p>' }, attachTo: document.body })
  // Waits a tick first, so that the labels of an opening made just before are drawn. A missing or
  // hidden button throws, or a test that expects nothing to happen would pass without a tap.
  const tap = async (label: string) => {
    await nextTick()
    const button = wrapper.findAll('button').find((one) => one.text() === label && one.isVisible())
    if (!button) throw new Error(`no button ${label}`)
    await button.trigger('click')
  }
  return { dialog: wrapper.vm, wrapper, tap }
}

it('tells the submit button from every other way of closing', async () => {
  const { dialog, tap } = place()
  const told: string[] = []
  const ask = () =>
    dialog.confirm({
      tips: '删除？',
      btnCancel: '取消',
      btnSubmit: '删除',
      submit: (value) => told.push(`submit ${value}`),
      cancel: (value) => told.push(`cancel ${value}`),
    })
  ask()
  await tap('删除')
  vi.advanceTimersByTime(300)
  expect(told).toEqual(['submit true'])

  for (const leave of [() => tap('取消'), () => dialog.close(), () => backPressed()]) {
    // Emptied in place, as the callbacks of each opening push into this very array.
    told.length = 0
    ask()
    await nextTick()
    await leave()
    // Right after leaving nothing may be told yet: `cancel` comes with the end of the closing,
    // within 300 ms.
    expect(told).toEqual([])
    vi.advanceTimersByTime(300)
    expect(told).toEqual(['cancel true'])
    expect(dialog.show).toBe(false)
  }
})

it('never runs an action of an earlier opening, and keeps the title', async () => {
  const { dialog, tap, wrapper } = place()
  const first = vi.fn()
  dialog.confirm({ title: '温馨提示', tips: '一', btnCancel: '取消', btnSubmit: '好', submit: first, cancel: first })
  await tap('好')
  vi.advanceTimersByTime(300)
  // The first opening has rightly called it once. Forgetting that leaves just the calls that the
  // second opening would cause.
  first.mockClear()

  // Leaves out the title, the cancel label and both callbacks. The title has to stay, while the
  // old label and callbacks must be gone.
  dialog.confirm({ tips: '二', btnSubmit: '知道了' })
  await nextTick()
  expect(wrapper.find('[role=dialog]').text()).toBe('温馨提示二知道了')
  await tap('知道了')
  vi.advanceTimersByTime(300)
  expect(first).not.toHaveBeenCalled()
})

it('shows the next dialog, whether submit, cancel or a tap during the closing opens it', async () => {
  const { dialog, tap } = place()
  const next = () => dialog.confirm({ tips: '第二个', btnSubmit: '好' })

  dialog.confirm({ tips: '第一个', btnSubmit: '继续', submit: next })
  await tap('继续')
  // Far longer than the closing takes, so a late end of the first dialog that hid the second would
  // show here.
  vi.advanceTimersByTime(1000)
  expect(dialog).toMatchObject({ show: true, tips: '第二个' })

  dialog.confirm({ tips: '第一个', btnCancel: '取消', cancel: next })
  await tap('取消')
  vi.advanceTimersByTime(1000)
  expect(dialog).toMatchObject({ show: true, tips: '第二个' })

  const cancel = vi.fn()
  dialog.confirm({ tips: '第一个', btnCancel: '取消', cancel })
  await tap('取消')
  // Stops in the middle of the closing. The next opening must neither swallow the first dialog's
  // `cancel` nor be closed by what is left of that closing.
  vi.advanceTimersByTime(100)
  next()
  vi.advanceTimersByTime(1000)
  expect(cancel).toHaveBeenCalledOnce()
  expect(dialog).toMatchObject({ show: true, tips: '第二个' })
})

it('holds an input dialog open until the page closes it, and sends nothing twice', async () => {
  const { dialog, tap, wrapper } = place()
  let settle = () => {}
  const submit = vi.fn(
    () =>
      new Promise<void>((resolve) => {
        // Kept outside, so that the test decides when the page has finished sending; it belongs to
        // the latest call.
        settle = resolve
      }),
  )
  dialog.confirm({ type: 'input', input: '2', btnSubmit: '确定', submit })
  await nextTick()
  await wrapper.find('input').setValue('12')
  await tap('确定')
  // The promise of the first tap is still pending, so this one must not send '12' again.
  await tap('确定')
  expect(submit.mock.calls).toEqual([['12']])
  settle()
  // The async variant lets the promise's followers run, which frees the button though no time
  // passes.
  await vi.advanceTimersByTimeAsync(0)
  expect(dialog.show).toBe(true)
  await tap('确定')
  expect(submit).toHaveBeenCalledTimes(2)

  dialog.close()
  vi.advanceTimersByTime(300)
  expect(dialog).toMatchObject({ show: false, type: 'message', input: '' })
})

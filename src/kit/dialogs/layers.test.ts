// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import PasswordPad, { type PadInput } from '@/kit/fields/PasswordPad.vue'
import { backPressed } from '@/platform/back'
import { notice } from '@/platform/messages'
import PopUp from './PopUp.vue'
import SimplePopup from './SimplePopup.vue'
import VrPopup from './VrPopup.vue'

// The popups take time to move, and the tests decide when it passes.
beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

it('lays what opens later on top, and the back key closes it first', async () => {
  const sheet = ref(false)
  const question = ref(false)
  const page = mount(
    defineComponent({
      // The question stands before the sheet here though it opens after it, and the table puts a
      // `simplePopup` (920) below a `popUp` (999). Neither order may decide, just that of opening.
      render: () => [
        h(SimplePopup, {
          show: question.value,
          label: '问题',
          onHidePopup: () => {
            question.value = false
          },
        }),
        h(PopUp, {
          showPop: sheet.value,
          label: '表',
          onClose: () => {
            sheet.value = false
          },
        }),
      ],
    }),
    { attachTo: document.body },
  )
  // The label is on the popup itself, while its level is set on the element around it.
  const level = (label: string) =>
    Number((page.find(`[aria-label=${label}]`).element.parentElement as HTMLElement).style.zIndex)

  sheet.value = true
  await nextTick()
  question.value = true
  await nextTick()
  expect(level('问题')).toBeGreaterThan(level('表'))

  // True means that the press has closed something. One press takes one layer, so the sheet must
  // still be open.
  expect(backPressed()).toBe(true)
  expect([question.value, sheet.value]).toEqual([false, true])
  // The popup learns through its prop that it is closed, so the page has to be drawn again before
  // the next press.
  await nextTick()
  expect(backPressed()).toBe(true)
  await nextTick()
  expect(sheet.value).toBe(false)
  // With nothing open the press isn't used up, and is left to whoever else handles it.
  expect(backPressed()).toBe(false)
})

it('drops calls of the kit popup while it moves', () => {
  const popup = mount(VrPopup).vm
  popup.open({ mode: 'bottom' })
  // Comes while the popup is still opening, so it is dropped and `show` stays true.
  popup.close()
  expect(popup.show).toBe(true)
  vi.advanceTimersByTime(400)
  popup.close()
  // Dropped in turn, because the `close` just before has set the popup moving again.
  popup.open()
  expect(popup.show).toBe(false)
})

it('takes six digits for a payment password, hands them over once and forgets them when that has settled', async () => {
  // The promise stays pending until `settle` is called, which stands for a payment under way.
  let settle = () => {}
  const onConfirm = vi.fn(() => new Promise<void>((done) => (settle = done)))
  const pad = mount(PasswordPad, { props: { defaultPassword: '12345', onConfirm } })
  const press = (label: string) =>
    pad
      .findAll('button')
      .find((key) => key.text() === label)!
      .trigger('click')
  const dots = () => pad.findAll('.full').length

  for (const digit of '01234') await press(digit)
  // Five digits are too few: the pad says so, keeps them and calls nobody.
  await press('确定')
  expect(notice.value?.text).toBe('请输入支付密码！')
  expect(dots()).toBe(5)
  expect(onConfirm).not.toHaveBeenCalled()

  await press('5')
  await press('6')
  expect(dots()).toBe(6)
  // While the payment is pending neither a second confirmation nor clearing has an effect, so the
  // six digits stay.
  for (const key of ['确定', '清空', '确定']) await press(key)
  expect(onConfirm.mock.calls).toEqual([[{ value: '012345' }]])
  expect(dots()).toBe(6)
  settle()
  // The digits go after the promise has settled and the pad is drawn anew, hence the waiting.
  await vi.waitFor(() => expect(dots()).toBe(0))

  await press('7')
  await press('8')
  await pad.find('[aria-label=删除]').trigger('click')
  expect(dots()).toBe(1)
  await press('清空')
  expect(dots()).toBe(0)
})

it('lets the page refuse a digit', async () => {
  const pad = mount(PasswordPad, {
    props: {
      onInput: (event: PadInput) => {
        // Set while the handler runs, which is how the pad learns that it must not take the digit.
        // Of 4, 5, 4 just the 5 remains.
        event.cancel = event.data === 4
      },
    },
  })
  for (const digit of [4, 5, 4]) pad.vm.input(digit)
  await nextTick()
  expect(pad.findAll('.full')).toHaveLength(1)
})

// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { computed, createApp, defineComponent, getCurrentInstance, h, nextTick, onErrorCaptured, ref, watch } from 'vue'
import { dropUnbuilt } from './drawing'

test('a page that falls in the middle of an update can be left', async () => {
  const text = ref<string | null>('a')
  const open = ref(true)
  const Text = defineComponent({
    props: ['text'],
    setup(props) {
      // Throws once the text is null, and being watched it is computed outside the render function
      // too.
      const long = computed(() => props.text.length > 3)
      watch(long, () => {})
      return () => h('p', String(long.value))
    },
  })
  const Page = defineComponent(() => () => [
    h(Text, { text: text.value }),
    h('div', text.value ? [] : [h(Text, { text: 'new' })]),
  ])
  const Frame = defineComponent(() => {
    const own = getCurrentInstance()!
    onErrorCaptured(() => {
      // Turns the second Text, drawn but never built, into an empty comment, so that the frame can
      // be taken down below.
      dropUnbuilt(own.subTree)
      return false
    })
    return () => h('section', [h(Page)])
  })
  const box = document.createElement('div')
  createApp(() => (open.value ? h(Frame) : h('b', 'next'))).mount(box)
  // One change does both: the first Text gets a value that it can't compute, and a second Text is
  // drawn in the same update.
  text.value = null
  await nextTick()
  open.value = false
  await nextTick()
  expect(box.innerHTML).toBe('<b>next</b>')
})

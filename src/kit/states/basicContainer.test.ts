// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import { netError } from '@/session/common'
import BasicContainer from './BasicContainer.vue'

it('shows one of waiting, no network and the page, and keeps what was typed through a lost connection', async () => {
  const page = mount(BasicContainer, {
    props: { pageLoad: true },
    slots: { default: '<input class="own">' },
    attachTo: document.body,
  })
  // A part that is there but hidden counts as not seen, which needs the page attached to the
  // document.
  const seen = () =>
    ['.circle-loading', '.no-network', '.own'].filter((part) => page.find(part).exists() && page.find(part).isVisible())
  expect(seen()).toEqual(['.circle-loading'])

  netError.value = true
  await nextTick()
  expect(seen()).toEqual(['.no-network'])
  await page.setProps({ pageLoad: false })
  // Until the page can first be shown, its content isn't drawn at all, not merely hidden.
  expect(page.find('.own').exists()).toBe(false)

  // The test's own connection is there, so trying again clears the flag.
  await page.find('button').trigger('click')
  expect(page.emitted('refresh')).toHaveLength(1)
  await nextTick()
  await nextTick()
  expect(seen()).toEqual(['.own'])

  // From here on the content has been drawn. A lost connection may only hide it: an input that was
  // drawn anew would come back empty.
  await page.find('input').setValue('收货人')
  netError.value = true
  await nextTick()
  expect(seen()).toEqual(['.no-network'])
  netError.value = false
  await nextTick()
  expect((page.find('input').element as HTMLInputElement).value).toBe('收货人')
})

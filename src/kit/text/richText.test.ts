// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import RichText from './RichText.vue'

test.each([
  ['plain', '第一条<br>第二条', '第一条\n第二条'],
  ['with markup', '<p>第一条</p>', '第一条'],
  ['none', '', ''],
  ['none behind its markup', '<!-- 待补充 -->', ''],
])('a text says when it is there: %s', async (_, html, text) => {
  const page = mount(RichText, { props: { html } })
  await vi.waitFor(() => expect(page.emitted('ready')).toBeTruthy())
  expect(page.element.textContent).toBe(text)
})

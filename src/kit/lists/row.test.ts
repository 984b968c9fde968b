// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { Row, useRows } from './row'

test('a row that breaks takes only itself along, whether it or a part of it does', () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  const Price = defineComponent({ props: ['of'], setup: (props) => () => h('b', props.of.price) })
  const List = defineComponent(() => {
    useRows()
    // The second row breaks in its own slot, the third inside `Price`, whose `<b>` alone is lost.
    // So the text is 0 and 1, nothing, 2, then 3 and 2, with one logged error for each break.
    const rows = [{ goods: { price: 1 } }, {}, { goods: null }, { goods: { price: 2 } }]
    return () =>
      rows.map((row, i) => h(Row, () => [h('i', i === 1 ? row.goods!.price : i), h(Price, { of: row.goods })]))
  })
  expect(mount(List).text()).toBe('01232')
  expect(logged).toHaveBeenCalledTimes(2)
})

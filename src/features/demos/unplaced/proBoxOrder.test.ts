// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nav } from '@/platform/pages'
import ProBoxOrder from './ProBoxOrder.vue'

// Vitest hoists this above the imports, so the component gets the fake push as well.
vi.mock('@/platform/pages', () => ({ nav: { push: vi.fn() } }))
const goods = { goodsId: 802, name: '香薰蜡烛', price: '9.90', scoreAmount: 100 }

// The price beside the points is for one piece, while the plain form shows the order's total.
// Outside the points form a purchase of way 2 shows no money at all.
test.each([
  [true, 'score', 2, '100积分x 2'],
  [true, 'score', 3, '100积分+￥9.9x 2'],
  [true, 'score', 4, '￥9.9x 2'],
  [true, 'product', 2, '￥19.80共2件'],
  [false, 'score', 2, '￥0共2件'],
])('points form %s on a %s page, bought the way %s: %s', (points, pageType, buyType, text) => {
  const box = mount(ProBoxOrder, {
    props: { points, pageType, showData: { orderGoods: [goods], buyType, totalMoney: '19.80', orderTotal: 2 } },
  })
  expect(box.find('.sum').text()).toBe(text)
})

test.each([
  ['opens goods for points', true, undefined, [['/pages/score/goods/detail?goodsId=802']], 0],
  ['opens nothing for goods of a special order', true, 1, [], 0],
  ['is a tap on the order in the plain form', false, undefined, [], 1],
])('a tap on a picture %s', async (_, points, orderType, opened, rowTaps) => {
  // The mock is shared by the cases, so calls left from an earlier one would be counted here.
  vi.mocked(nav.push).mockClear()
  const onClick = vi.fn()
  await mount(ProBoxOrder, {
    props: { points, showData: { orderGoods: [{ ...goods, orderType }] } },
    attrs: { onClick },
  })
    .find('img')
    .trigger('click')
  expect(vi.mocked(nav.push).mock.calls).toEqual(opened)
  // In the points form the tap must not reach the listener of the whole order, even where nothing
  // opens.
  expect(onClick).toHaveBeenCalledTimes(rowTaps)
})

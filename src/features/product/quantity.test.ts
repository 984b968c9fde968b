/*
 * Drives `useQuantity` with the real `bounded` as its judge, to show which quantity outlives a
 * change of stock and how often a lowered entry is told.
 */
import { expect, test, vi } from 'vitest'
import { msg } from '@/common/msg'
import { bounded } from '@/features/goods/purchase'
import { useQuantity } from './quantity'

// `bounded` reads `stock` anew at each call, so `refit` judges the wanted 5 again: 2 pieces show
// 2, 7 pieces show 5.
test('a kind that has fewer lowers the quantity only for as long as it is chosen', () => {
  let stock = 9
  const { count, set, refit } = useQuantity((asked) => bounded(asked, { stock }))
  const ofKind = (pieces: number) => {
    stock = pieces
    refit()
    return count.value
  }
  set(5)
  expect([ofKind(2), ofKind(7)]).toEqual([2, 5])
  // What somebody has seen lowered as he asked for it is what he goes on with.
  set(99)
  expect(ofKind(20)).toBe(7)
})

test.each([true, false])(
  'a typed number that is too high is lowered with a word, judged while typing: %s',
  (whileTyping) => {
    const toast = vi.spyOn(msg, 'toast').mockReturnValue()
    const { count, field } = useQuantity(
      (asked) => bounded(asked, { stock: 9 }),
      undefined,
      () => whileTyping,
    )
    // Judged while typing, 50 becomes 9 here and leaving refits silently; otherwise leaving judges
    // it. Either way there is one toast.
    field.value.onTyped('50')
    field.value.onLeave()
    expect(count.value).toBe(9)
    expect(toast.mock.calls).toEqual([['最多只能购买9件']])
    toast.mockRestore()
  },
)

import { expect, test } from 'vitest'
import { bounded } from '@/features/goods/purchase'
import { useQuantity } from './quantity'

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

import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { deepClone, mergeGoods, preventRepeat } from './util'

test('a copy shares nothing but dates and functions', () => {
  const original = { when: new Date(), lines: [{ amount: 1 }] }
  const copy = deepClone(original)
  copy.lines[0]!.amount = 2
  expect(original.lines[0]!.amount).toBe(1)
  expect(copy.when).toBe(original.when)
})

test('joins lines of one SKU and leaves the list alone', () => {
  const lines = [
    { sku: 2, amount: 1 },
    { sku: 1, amount: 5 },
    { sku: 2, amount: 3 },
    { sku: 2, amount: 4 },
  ]
  const joined = mergeGoods(lines, (kept, next) => kept.sku === next.sku && (kept.amount += next.amount), 'sku')
  expect(joined).toEqual([
    { sku: 1, amount: 5 },
    { sku: 2, amount: 8 },
  ])
  expect(lines[0]!.amount).toBe(1)
  expect(mergeGoods([3, 1, 3], () => false)).toEqual([1, 3])
})

describe('timing', () => {
  beforeEach(() => {
    vi.useFakeTimers()
  })
  afterEach(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
  })

  test('a guarded action runs again after the former one has failed', async () => {
    const send = vi.fn(() => Promise.reject({ code: 1, msg: '库存不足' }))
    const guarded = preventRepeat(send)
    const [first] = await Promise.allSettled([guarded(), guarded()])
    expect(first).toEqual({ status: 'rejected', reason: { code: 1, msg: '库存不足' } })
    expect(send).toHaveBeenCalledTimes(1)
    await guarded().catch(() => {})
    expect(send).toHaveBeenCalledTimes(2)
  })

  test('a row at work holds itself, and no other', async () => {
    const liked: number[] = []
    const like = preventRepeat(
      async ({ id }: { id: number }) => void liked.push(id),
      ({ id }) => id,
    )
    await Promise.all([like({ id: 1 }), like({ id: 2 }), like({ id: 1 })])
    expect(liked).toEqual([1, 2])
  })
})

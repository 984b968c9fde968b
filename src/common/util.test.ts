import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import * as pages from '@/platform/pages'
import {
  createInterval,
  debounce,
  deepClone,
  findStringIndex,
  fnThrottle,
  getArrDiff,
  getObjType,
  immediateThrottle,
  isNull,
  mergeGoods,
  preventRepeat,
  spliceById,
} from './util'

test('only a record without keys is empty', () => {
  expect([{}, { 0: '' }, [], null, undefined, ''].map(isNull)).toEqual([true, false, false, false, false, false])
  expect([/a/, new Date(), new Map(), null].map(getObjType)).toEqual(['regExp', 'date', undefined, 'null'])
})

test('a copy shares nothing but dates and functions', () => {
  const original = { when: new Date(), lines: [{ amount: 1 }] }
  const copy = deepClone(original)
  copy.lines[0]!.amount = 2
  expect(original.lines[0]!.amount).toBe(1)
  expect(copy.when).toBe(original.when)
})

test('lists', () => {
  const lines = [{ id: 1 }, { id: '1' }, { id: 2 }]
  spliceById(lines, '1')
  expect(lines).toEqual([{ id: 2 }])
  expect(getArrDiff([3, 1, 3], [2, 1])).toEqual([3, 1, 2])
  expect(findStringIndex('a-b-c', '-')).toEqual([2, 4])
  expect(findStringIndex('aaa', 'aa')).toEqual([2])
  expect(findStringIndex('abc', '')).toEqual([])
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

  test('which calls get through, and when', () => {
    const runs: Record<string, string[]> = { debounce: [], immediateThrottle: [], fnThrottle: [] }
    const started = Date.now()
    const note = (name: string) => (call: string) => {
      runs[name]!.push(`${call}@${Date.now() - started}`)
    }
    const wrapped = [
      debounce(note('debounce'), 500),
      immediateThrottle(note('immediateThrottle'), 500),
      fnThrottle(note('fnThrottle'), 500),
    ]
    for (const [call, pause] of [
      ['a', 100],
      ['b', 1100],
      ['c', 900],
    ] as const) {
      for (const one of wrapped) one(call)
      vi.advanceTimersByTime(pause)
    }
    expect(runs).toEqual({
      debounce: ['b@600', 'c@1700'],
      immediateThrottle: ['a@0', 'c@1200'],
      fnThrottle: ['b@600', 'c@1200'],
    })
  })

  test('a count-down ends by itself or with its page', () => {
    const [own, other] = [{}, {}] as pages.Page[]
    const open = vi.spyOn(pages, 'currentPages').mockReturnValue([own!])
    const [endless, short] = [vi.fn(), vi.fn(() => true)]
    createInterval(endless)
    createInterval(short)
    vi.advanceTimersByTime(2000)
    open.mockReturnValue([own!, other!])
    vi.advanceTimersByTime(5000)
    expect(endless).toHaveBeenCalledTimes(3)
    expect(short).toHaveBeenCalledTimes(1)
  })
})

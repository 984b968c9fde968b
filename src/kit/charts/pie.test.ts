/*
 * Checks how values become parts of a whole, and how heights are pushed apart.
 */
import { expect, test } from 'vitest'
import { keptApart, pieSlices } from './pie'

test('slices follow each other and fill the whole', () => {
  expect(pieSlices([{ value: '1' }, { value: 3 }]).map(({ start, share }) => [start, share])).toEqual([
    [0, 0.25],
    [0.25, 0.75],
  ])
  expect(pieSlices([{ value: 0 }])[0]!.share).toBe(0)
})

test('labels that would cover each other move apart, upwards at the lower edge', () => {
  expect(keptApart([50, 52, 10], 20, 200)).toEqual([50, 70, 10])
  // Going down gives 190 and 210; 210 is then cut to 200, which pushes 190 up to 180.
  expect(keptApart([190, 195], 20, 200)).toEqual([180, 200])
})

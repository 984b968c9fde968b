export interface Slice {
  name?: string
  value: number | string
  color?: string
}

const COLORS = ['#33c2b4', '#ff8b3d', '#5b8ff9', '#f6bd16', '#e8684a', '#9270ca', '#6dc8ec', '#ff9d4d']

/** The slices in order, each with where it begins and how much of the whole it takes, 0 to 1. */
export function pieSlices(list: readonly Slice[]) {
  const whole = list.reduce((sum, { value }) => sum + Number(value), 0)
  let start = 0
  return list.map((slice, index) => {
    const share = whole ? Number(slice.value) / whole : 0
    start += share
    return {
      ...slice,
      share,
      start: start - share,
      color: slice.color ?? COLORS[index % COLORS.length]!,
    }
  })
}

/** Heights near the wanted ones, at least `gap` apart, and none below `lowest` while there is room above. */
export function keptApart(wanted: readonly number[], gap: number, lowest: number) {
  const order = wanted.map((_, index) => index).sort((a, b) => wanted[a]! - wanted[b]!)
  const heights = [...wanted]
  order.forEach((index, at) => {
    if (at) heights[index] = Math.max(heights[index]!, heights[order[at - 1]!]! + gap)
  })
  order.reverse().forEach((index, at) => {
    heights[index] = Math.min(heights[index]!, at ? heights[order[at - 1]!]! - gap : lowest)
  })
  return heights
}

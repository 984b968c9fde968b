import type { Temperature } from '@/api/devices'

/** So many points are seen at a time. */
export const IN_VIEW = 7
const MARGIN = 10
const TICKS = 5

/** The log as a line: `x` and `y` run from 0 to 100, from the left and from the top. */
export function chartOf(log: readonly Temperature[]) {
  const temps = log.map(({ temp }) => Number(temp))
  const [min, max] = [Math.min(...temps) - MARGIN, Math.max(...temps) + MARGIN]
  return {
    ticks: Array.from({ length: TICKS + 1 }, (_, i) => Math.round(max - ((max - min) * i) / TICKS)),
    points: log.map(({ time, temp }, i) => ({
      label: time.slice(-5),
      temp,
      x: ((i + 0.5) / log.length) * 100,
      y: ((max - Number(temp)) / (max - min)) * 100,
    })),
  }
}

import { add, sub } from '@/common/money'

/** The quantity after a tap on "+" (1) or "-" (-1), without a decimal tail: 0.2 and a step of 0.1 are 0.3. */
export const stepped = (quantity: number | string, step: number, direction: 1 | -1) =>
  direction === 1 ? add(quantity, step) : sub(quantity, step)

/** What a field holds once the user leaves it. */
export const settled = (typed: number | string, min: number, max: number) =>
  typed === '' ? 1 : Math.max(min, Math.min(max, Number(typed)))

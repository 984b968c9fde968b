// The shop's own promotions: money off a big order, without a coupon. An order names them when it wants them.
import { cents } from '../units'

const REDUCTIONS = [
  { name: '满300减15', from: cents(300), off: cents(15) },
  { name: '满500再减10.5', from: cents(500), off: cents(10.5) },
]

/** What goods for so many cents get. */
export const reductionsFor = (money: number) => REDUCTIONS.filter(({ from }) => money >= from)

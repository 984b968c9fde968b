/** The store chain's orders name the way of payment by other numbers than the cashier does. */
const PAY_TYPES: Record<number, number> = { 0: 1, 1: 2, 12: 2, 2: 3, 13: 3 }
export const payTypeOf = (way?: number) => (way === undefined ? null : (PAY_TYPES[way] ?? way))

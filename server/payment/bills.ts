import { records } from '../subject'

/** What is paid for besides goods: a card, a visit, an examination. */
export interface Bill {
  id: string
  /** `payBusinessType`. */
  kind: number
  /** In cents. */
  total: number
  parts: { way: number; amount: number; at: number }[]
}

/** By business kind: what it costs, and how paying it by stored value is written down. */
const offered: [kind: number, total: number, entry: number][] = [[8, 29900, 12]]
/** The same for kinds that have orders of their own. */
const entries: Record<number, number> = { 3: 9, 9: 14, 24: 26, 10: 12, 12: 12, 14: 22, 16: 24, 20: 24, 25: 24 }
export const entryOf = (kind: number) => entries[kind] ?? offered.find(([one]) => one === kind)?.[2] ?? 2

/** One of each kind, unpaid: 908 is an experience card. */
export const makeBills = (): Bill[] =>
  offered.map(([kind, total]) => ({ id: String(900 + kind), kind, total, parts: [] }))

export const allBills = records('bills', makeBills)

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
const offered: [kind: number, total: number, entry: number][] = [
  [3, 98000, 9],
  [5, 50000, 2],
  [7, 2000, 2],
  [8, 29900, 12],
  [9, 128000, 14],
  [10, 680000, 12],
  [12, 598000, 12],
  [14, 3000, 22],
  [16, 26800, 24],
  [20, 15900, 24],
  [24, 19900, 26],
  [25, 8800, 24],
]
export const entryOf = (kind: number) => offered.find(([one]) => one === kind)?.[2] ?? 2

/** One of each kind, unpaid: 910 is a card, 909 an examination. */
export const makeBills = (): Bill[] =>
  offered.map(([kind, total]) => ({ id: String(900 + kind), kind, total, parts: [] }))

export const allBills = records('bills', makeBills)

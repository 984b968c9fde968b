/** By business kind: how paying it by stored value is written down. */
const entries: Record<number, number> = { 3: 9, 8: 12, 9: 14, 24: 26, 10: 12, 12: 12, 14: 22, 16: 24, 20: 24, 25: 24 }
export const entryOf = (kind: number) => entries[kind] ?? 2

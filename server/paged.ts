/** So many rows at once, whoever asks for more; only whole books, such as all addresses, come in one piece. */
const MOST = 20
const BOOK = 50

/** One page of a list, counted from 1. */
export function paged<T>(list: T[], page: number | string = 1, limit: number | string = 10) {
  const rows = Number(limit) < BOOK ? Math.min(Number(limit), MOST) : Number(limit)
  const from = (Number(page) - 1) * rows
  return { records: list.slice(from, from + rows), total: list.length, pages: Math.ceil(list.length / rows) }
}

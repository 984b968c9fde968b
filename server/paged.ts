/** So many rows at once, whoever asks for more. */
const MOST = 20

/** One page of a list, counted from 1. */
export function paged<T>(list: T[], page: number | string = 1, limit: number | string = 10) {
  const rows = Math.min(Number(limit), MOST)
  const from = (Number(page) - 1) * rows
  return { records: list.slice(from, from + rows), total: list.length, pages: Math.ceil(list.length / rows) }
}

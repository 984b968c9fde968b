/** One page of a list, counted from 1. */
export function paged<T>(list: T[], page: number | string = 1, limit: number | string = 10) {
  const from = (Number(page) - 1) * Number(limit)
  return {
    records: list.slice(from, from + Number(limit)),
    total: list.length,
    pages: Math.ceil(list.length / Number(limit)),
  }
}

import type { Page, Reply } from '@/common/endpoint'
import { pageReader } from './paged'

type Paging = { page: number; limit: number }

const AT_ONCE = 100

/**
 * A paged call for a list that needs only some of its records, where the server doesn't pick them out itself. `isDone` tells
 * from the latest records that none can follow.
 */
export function sifted<I extends object, T>(
  from: (input: I & Paging) => Promise<Reply<Page<T>>>,
  keeps: (record: T) => boolean,
  isDone: (records: T[]) => boolean = () => false,
) {
  const start = () => ({ found: [] as T[], read: pageReader<T>(), page: 1, ended: false })
  let latest = start()
  return async ({ page, limit, ...input }: I & Paging): Promise<Reply<Page<T>>> => {
    const run = page === 1 ? (latest = start()) : latest
    while (!run.ended && run.found.length <= page * limit) {
      const { data } = await from({ ...input, page: run.page, limit: AT_ONCE } as I & Paging)
      run.page++
      const { fresh, ended } = run.read(data)
      run.found.push(...fresh.filter(keeps))
      run.ended = ended || isDone(data.records)
    }
    const records = run.found.slice((page - 1) * limit, page * limit)
    return { code: 0, msg: '', data: { records, total: run.found.length + Number(!run.ended) } }
  }
}

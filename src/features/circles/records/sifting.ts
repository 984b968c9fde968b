// The records of one member, or of one day: the server looks for words and files only, so the app picks them out.
import { getChatMsgHistory, type ChatUser, type MessageRecord } from '@/api/circleAdmin'
import type { Id } from '@/common/endpoint'

const AT_ONCE = 100

export const dayOf = ({ sendTime }: MessageRecord) => sendTime.slice(0, 10)

/** Where a record doesn't say who sent it, name and picture do. */
export const isFrom =
  ({ userId, nickName, avatar }: ChatUser) =>
  (record: MessageRecord) =>
    record.pushUserId === undefined
      ? record.nickName === nickName && record.avatar === avatar
      : record.pushUserId === userId

/** Whether all that follows lies beyond the day, be the newest first or last. */
export const isBeyond = (day: string) => (records: MessageRecord[]) => {
  const [first, last] = [records[0]!, records.at(-1)!]
  return first.sendTime >= last.sendTime ? dayOf(last) < day : dayOf(last) > day
}

/** Gives them page by page, as a list asks for them. */
export function sifted(
  receiveUserId: Id,
  keeps: (record: MessageRecord) => boolean,
  isDone: (records: MessageRecord[]) => boolean = () => false,
  history: (input: {
    receiveUserId: Id
    page: number
    limit: number
  }) => ReturnType<typeof getChatMsgHistory> = getChatMsgHistory,
) {
  const start = () => ({ found: [] as MessageRecord[], read: 0, page: 1, ended: false })
  let latest = start()
  return async ({ page, limit }: { page: number; limit: number }) => {
    const run = page === 1 ? (latest = start()) : latest
    while (!run.ended && run.found.length <= page * limit) {
      const { records, total } = (await history({ receiveUserId, page: run.page, limit: AT_ONCE })).data
      run.page++
      run.read += records.length
      run.found.push(...records.filter(keeps))
      run.ended = !records.length || run.read >= total || isDone(records)
    }
    const records = run.found.slice((page - 1) * limit, page * limit)
    return { code: 0, msg: '', data: { records, total: run.found.length + Number(!run.ended) } }
  }
}

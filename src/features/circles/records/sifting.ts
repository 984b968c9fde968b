// The records of one member, or of one day: the server looks for words and files only, so the app picks them out.
import type { ChatUser, MessageRecord } from '@/api/circleAdmin'

export const dayOf = ({ sendTime }: MessageRecord) => sendTime.slice(0, 10)

/** Where a record doesn't say who sent it, name and picture do. */
export const isFrom =
  ({ userId, nickName, avatar }: ChatUser) =>
  (record: MessageRecord) =>
    record.pushUserId ? record.pushUserId === userId : record.nickName === nickName && record.avatar === avatar

/** Whether all that follows lies beyond the day, be the newest first or last. */
export const isBeyond = (day: string) => (records: MessageRecord[]) => {
  const [first, last] = [records[0]!, records.at(-1)!]
  return first.sendTime >= last.sendTime ? dayOf(last) < day : dayOf(last) > day
}

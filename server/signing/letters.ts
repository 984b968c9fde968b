// The founder's mailbox. A guest writes and reads only for a phone whose code this very device has passed.
import * as api from '@/api/signing'
import { hasProved } from '../account/codes'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { control, records } from '../subject'
import { DAY, timeText } from '../units'
import type { World } from '../world'
import { having } from './answers'
import { waiting } from './signings'

/**
 * A guest's letter carries no `userId`. That absence is what later lets a member with the same
 * phone read it, as `mayRead` shows.
 */
export interface SentLetter {
  id: number
  userId?: string
  letter: api.Letter
  /** 0 waiting, 1 answered. */
  status: number
  at: number
  reply?: { text: string; at: number }
}
export const letters = records('letters', (): SentLetter[] => [])

/**
 * Ids follow position, 1 to 5, so inserting a name in the middle would shift the ids after it.
 */
const TYPES = ['产品建议', '服务投诉', '合作意向', '表扬鼓励', '其他'].map((name, i) => ({ id: i + 1, name }))
const A_DAY = 3

answer(api.feedBack, () => TYPES)
answer(api.founderEmailSubmit, (letter, world) => {
  const userId = world.visitor?.id
  if (!userId && !hasProved(world, 'SUBMIT_FOUNDER_EMAIL', letter.phone)) refuse('请先验证手机号')
  const type = TYPES.find(({ id }) => id === Number(letter.feedbackTypeId)) ?? refuse('请选择反馈类型')
  // The window rolls back from this moment and does not start at midnight. A letter counts if
  // either the phone or the account matches, so a member who gives another phone does not start
  // again at zero. The fourth letter within a day is refused.
  const today = letters(world).filter(
    (one) => world.now() - one.at < DAY && (one.letter.phone === letter.phone || (userId && one.userId === userId)),
  )
  if (today.length >= A_DAY)
    refuse(`每天最多可提交${A_DAY}次反馈，如有紧急问题请联系客服`, 1, 200, api.TOO_MANY_LETTERS)
  letters(world).unshift({
    id: world.next('letter', 3501),
    userId,
    letter: { ...letter, feedbackTypeName: type.name },
    status: 0,
    at: world.now(),
  })
})

/**
 * A member reads what the account sent, plus guest letters with the member's phone. A letter that
 * belongs to another account stays closed even if the phone is the same.
 */
const mayRead = (world: World, { userId, letter }: SentLetter) =>
  world.visitor
    ? userId === world.visitor.id || (!userId && letter.phone === world.visitor.phone)
    : hasProved(world, 'SELECT_FOUNDER_EMAIL', letter.phone)

answer(api.selectResult, ({ phone = '', status, page, limit }, world) => {
  if (!world.visitor && !hasProved(world, 'SELECT_FOUNDER_EMAIL', phone)) refuse('请先验证手机号')
  // A guest may have proved several phones, so the list is narrowed to the one asked for. A member
  // gets every letter `mayRead` allows, whatever phone the call names.
  const found = letters(world)
    .filter((one) => mayRead(world, one) && (world.visitor || one.letter.phone === phone))
    .filter(having(status))
  return paged(
    found.map(({ id, status, letter }) => ({ id, status, feedbackContent: letter.feedbackContent })),
    page,
    limit,
  )
})
answer(api.founderInfo, ({ id }, world) => {
  // Somebody else's letter gets the same refusal as an id that does not exist.
  const { letter, at, reply } =
    letters(world).find((one) => one.id === Number(id) && mayRead(world, one)) ?? refuse('反馈记录不存在')
  return {
    ...letter,
    createTime: timeText(at),
    replyContent: reply?.text ?? '',
    replyTime: reply ? timeText(reply.at) : '',
  }
})

control('letter', ({ id, reply }: { id?: string; reply: string }, world) => {
  const letter = Object.assign(waiting(letters(world), id), { status: 1, reply: { text: reply, at: world.now() } })
  return { id: letter.id }
})

// Members writing to each other. Each side deletes, pins and hides for itself.
import * as api from '@/api/privateMessages'
import { USER } from '../account/users'
import { answer, refuse } from '../answer'
import { allFollows } from '../feed/posts'
import { control, records } from '../subject'
import { DAY, HOUR, MINUTE, timeText } from '../units'
import type { World } from '../world'
import { named } from './push'
import { notifyOf } from './switches'
import { markRead, PRIVATE } from './tell'

/**
 * One record serves both sides: read speaks of the recipient, and deletedBy holds the ids of those
 * who no longer see it.
 */
export interface Letter {
  id: number
  from: string
  to: string
  content: string
  at: number
  read: boolean
  deletedBy: string[]
}
/**
 * What one user has set about one other. The opposite direction has a record of its own.
 */
interface Side {
  pinned: boolean
  /** The conversation stays out of the list until a later message. */
  hiddenUpTo: number
  blocks: boolean
}

/**
 * Counted as string length, so an emoji such as 🍵 takes two.
 */
const LONGEST = 1000
/**
 * Keep the oldest at the top: ids are handed out in this order, and later code takes a higher id
 * for a later letter. With the one-hour limit below, only the letter from 40 minutes ago starts
 * unread.
 */
const past: [from: string, to: string, ago: number, content: string][] = [
  [USER.vip, USER.member, 3 * DAY, '你上次说的那款白茶，是哪一年的？'],
  [USER.member, USER.vip, 3 * DAY - 2 * MINUTE, '2021 年的寿眉，煮着喝更甜 🍵'],
  [USER.vip, USER.member, 3 * DAY - 4 * MINUTE, '好嘞，这就去下单'],
  [USER.agent, USER.member, 30 * HOUR, '晓月，精华用得还习惯吗？'],
  [USER.member, USER.agent, 30 * HOUR - MINUTE, '挺好的，就是最近天气干，两颊有点紧绷'],
  [USER.agent, USER.member, 30 * HOUR - 3 * MINUTE, '洁面后先拍两遍水，精华之后再薄涂一层面霜试试'],
  [USER.agent, USER.member, 40 * MINUTE, '这周六门店有护肤沙龙，要不要给你留个位置？'],
]

/** The oldest first. */
const allLetters = records('privateMessages', (world): Letter[] =>
  past.map(([from, to, ago, content]) => ({
    id: world.next('letter'),
    from,
    to,
    content,
    at: world.now() - ago,
    read: ago > HOUR,
    deletedBy: [],
  })),
)
const sides = records('chatSides', (): Record<string, Side> => ({}))
/**
 * The first look stores the defaults, and the stored object is returned, so callers change a
 * setting by assigning to it.
 */
export const sideOf = (world: World, own: string, other: string) =>
  (sides(world)[`${own} ${other}`] ??= { pinned: false, hiddenUpTo: 0, blocks: false })
export const blocks = (world: World, own: string, other: string) => sideOf(world, own, other).blocks

export function ownLetters(world: World) {
  const { id } = world.user
  return allLetters(world).filter(({ from, to, deletedBy }) => (from === id || to === id) && !deletedBy.includes(id))
}
/**
 * Can be undefined when the user is not found, which the callers allow for.
 */
export const partnerIn = (world: World, { from, to }: Letter) => world.userById(from === world.user.id ? to : from)
export const received = (world: World, letters: Letter[]) => letters.filter(({ to }) => to === world.user.id)

const other = (world: World, id: string | number) => (world.user && world.userById(id)) ?? refuse('用户不存在')
const lettersWith = (world: World, { id }: { id: string }) =>
  ownLetters(world).filter((one) => partnerIn(world, one)?.id === id)
/**
 * Leaves out deletedBy, so the answer does not show that the other side has deleted a letter.
 */
const shown = ({ id, from, to, content, at }: Letter) => ({
  id,
  content,
  createTime: timeText(at),
  fromUserId: from,
  toUserId: to,
  type: 0,
})

/** The conversations in the user's list. */
export function conversations(world: World) {
  // The Set compares objects, so one entry per partner depends on userById giving the same object
  // each time. Letters whose partner is not found drop out.
  const partners = new Set(ownLetters(world).flatMap((one) => partnerIn(world, one) ?? []))
  // Each partner came from at least one visible letter, so the last letter exists. A conversation
  // hidden up to letter 7 returns with letter 8.
  return [...partners]
    .map((partner) => ({
      partner,
      letters: lettersWith(world, partner),
      side: sideOf(world, world.user.id, partner.id),
    }))
    .filter(({ letters, side }) => letters.at(-1)!.id > side.hiddenUpTo)
}

answer(api.chatInfo, ({ otherId }, world) => {
  const [own, { id, nickName, avatar }] = [world.user.id, other(world, otherId)]
  return {
    toUserId: id,
    toUserName: nickName,
    toUserAvatar: avatar,
    attention: allFollows(world).has(`${own} ${id}`),
    screen: blocks(world, own, id),
    otherScreen: blocks(world, id, own),
  }
})

/**
 * Marks everything received from this partner as read, even letters at or below lastId. With
 * lastId 5, letters 6 and 7 are returned.
 */
function fetchAfter(world: World, otherId: string | number, lastId: number) {
  const letters = lettersWith(world, other(world, otherId))
  markRead(received(world, letters))
  return letters.filter(({ id }) => id > lastId).map(shown)
}
answer(api.getMsg, ({ otherId }, world) => fetchAfter(world, otherId, 0))
answer(api.getNewMsg, ({ otherId, lastId }, world) => fetchAfter(world, otherId, Number(lastId)))

/**
 * The sender is the world's current user. All checks come before the letter is stored, so a
 * refused one leaves no trace and notifies nobody.
 */
function write(world: World, toId: string | number, content: string) {
  const [from, to] = [world.user, other(world, toId)]
  // Compares the user objects themselves, not their ids.
  if (from === to) refuse('不能给自己发消息')
  // The two directions are asked separately because each has its own message; the sender's own
  // block is reported first.
  if (blocks(world, from.id, to.id)) refuse('请先将对方移出黑名单后才能聊天！')
  if (blocks(world, to.id, from.id)) refuse('对方已将你屏蔽！')
  if (!content || content.length > LONGEST) refuse(`消息应为1至${LONGEST}个字`)
  const letters = allLetters(world)
  const letter = {
    id: world.next('letter'),
    from: from.id,
    to: to.id,
    content,
    at: world.now(),
    read: false,
    deletedBy: [],
  }
  // Appending keeps the oldest first, which the last-letter lookups in conversations and setMsg
  // depend on.
  letters.push(letter)
  // The recipient's switch for private messages can stop this notification, but the letter is
  // already stored.
  notifyOf(world, to, PRIVATE, { title: from.nickName, content, payload: { fromUserId: from.id } })
  return shown(letter)
}
answer(api.sendMsg, ({ toUserId, content }, world) => {
  write(world, toUserId, content)
  return null
})

answer(api.messageDelMessage, ({ id }, world) => {
  // A letter the user has deleted is no longer among their own, so deleting it again is refused
  // and the id is added just once.
  const letter = ownLetters(world).find((one) => one.id === Number(id)) ?? refuse('消息不存在')
  letter.deletedBy.push(world.user.id)
})
// The field topStatus pins or unpins. Any other field takes the conversation off the user's list
// without deleting letters.
answer(api.setMsg, ({ otherId, field, value }, world) => {
  const partner = other(world, otherId)
  const side = sideOf(world, world.user.id, partner.id)
  // Stands before the field check, so taking a conversation off the list also unpins it.
  side.pinned = field === 'topStatus' && Number(value) === 1
  if (field === 'topStatus') return
  const letters = lettersWith(world, partner)
  // Without this, unread letters of a hidden conversation would still count in the bell.
  markRead(received(world, letters))
  side.hiddenUpTo = letters.at(-1)?.id ?? 0
})
answer(api.msgNoShow, ({ blackUserId, delFlag }, world) => {
  // A delFlag of 0 blocks and any other number lifts the block.
  sideOf(world, world.user.id, other(world, blackUserId).id).blocks = Number(delFlag) === 0
})

// Logs the sender in and writes as that user, so blocks and length limits hold here as they do for
// sendMsg.
control('private-message', ({ from, to, content }: { from: string; to: string; content: string }, world) =>
  write(world.visit(world.logIn(named(world, from)).access_token), named(world, to).id, content),
)

// The circles, who is in them, and what each may do.
import type { MessageBody } from '@/api/chat'
import { ADMIN, ORDINARY, OWNER, type CircleProfile, type CircleRules } from '@/api/circleAdmin'
import type { Id } from '@/common/endpoint'
import type { User } from '../account/users'
import { refuse } from '../refusal'
import { records } from '../subject'
import type { World } from '../world'

export interface Member {
  id: number
  userId: string
  isMaster: number
  joinedAt: number
  /** Ids of messages: what came after the first is theirs to read, what came after the second is unread. */
  readsAfter: number
  readUpTo: number
  entered: boolean
  disturbFlag: number
  mutedUntil: number
  /** The platform's manager looks after every circle without being counted in it. */
  unlisted?: true
}
export interface Message extends MessageBody {
  id: number
  senderId: string
  at: number
  /** As the sender's phone stated it. */
  sendTime?: string
  recalledAt?: number
  pinned?: boolean
  /** Of a read-once message. */
  readBy?: string[]
}
export interface Notice {
  id: number
  authorId: string
  html: string
  isTop: number
  at: number
  changedAt: number
}
export interface Circle extends CircleProfile, CircleRules {
  id: number
  brandId: number
  groupType: number
  capacity: number
  adminCount: number
  prohibited: string[]
  readOnce: string[]
  members: Member[]
  /** Oldest first. */
  messages: Message[]
  notices: Notice[]
  /** By user: a mute that somebody took along, and finds again on coming back. */
  mutesOfLeavers?: Record<string, number>
  dissolved?: true
}

export const allCircles = records('chatCircles', (): Circle[] => [])
export const circles = (world: World) => allCircles(world).filter(({ dissolved }) => !dissolved)
export const circleById = (world: World, id: Id) =>
  circles(world).find((one) => one.id === Number(id)) ?? refuse('圈子不存在或已解散')

export const isPlatformManager = (user?: User) => user?.role === 'manager'
export const listed = ({ members }: Circle) => members.filter(({ unlisted }) => !unlisted)
export const memberOf = ({ members }: Circle, userId?: Id) => members.find((one) => one.userId === String(userId))
export const ownerOf = ({ members }: Circle) => members.find(({ isMaster }) => isMaster === OWNER)!
export const keepers = (circle: Circle) => listed(circle).filter(({ isMaster }) => isMaster >= ADMIN)
export const isFull = (circle: Circle) => listed(circle).length >= circle.capacity
export const isMuted = (world: World, { mutedUntil }: Member) => mutedUntil > world.now()

export function addMember(world: World, circle: Circle, userId: string, more: Partial<Member> = {}) {
  const last = circle.messages.at(-1)?.id ?? 0
  circle.members.push({
    id: world.next('circleMember', 50001),
    userId,
    isMaster: ORDINARY,
    joinedAt: world.now(),
    readsAfter: last,
    readUpTo: last,
    entered: false,
    disturbFlag: 0,
    mutedUntil: 0,
    ...more,
  })
}

/** The circle and the caller's place in it, which must be at least `role`. */
export function inCircle(world: World, id: Id, role = ORDINARY) {
  const { user } = world
  const circle = circleById(world, id)
  const me = memberOf(circle, user.id) ?? refuse('您已不在该圈子中')
  if (me.isMaster < role) refuse(role === OWNER ? '只有圈主可以进行此操作' : '只有圈主和管理员可以进行此操作')
  return { circle, me }
}

export function chatUser(world: World, userId: string) {
  const { nickName = '已注销用户', avatar = '' } = world.userById(userId) ?? {}
  return { userId, nickName, avatar }
}
export const profileOf = ({ groupName, groupLogoPic, introduction }: Circle) => ({
  groupName,
  groupLogoPic,
  introduction,
})

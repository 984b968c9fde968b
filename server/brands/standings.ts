// What somebody is in a brand, and who stands above and below them there.
import { GRADE, VIP_GRADE } from '@/api/user'
import type { Standing, User } from '../account/users'
import { standing } from '../goods/prices'
import { refuse } from '../refusal'
import { DAY } from '../units'
import type { World } from '../world'
import { dealBrand } from './brands'

export { standing }
type BrandId = number | string

export const gradeOf = (user: User | undefined, brandId: BrandId) => standing(user, brandId)?.grade ?? GRADE.member

/** People who were there before the books began joined on a day of their own in 2024. */
const longAgo = ({ id }: User) => Date.UTC(2024, 0, 8, 2, 26) + ((Number(id) * 37) % 340) * DAY
export const joinedAt = (user: User, brandId: BrandId) => standing(user, brandId)?.joinedAt ?? longAgo(user)
/** The time of the first paid order; null for somebody who has none, or isn't in the brand. */
export function activeAt(user: User | undefined, brandId: BrandId) {
  const own = standing(user, brandId)
  if (!user || !own) return null
  return own.activeAt === undefined ? joinedAt(user, brandId) : own.activeAt
}
export const isActive = (user: User | undefined, brandId: BrandId) => activeAt(user, brandId) !== null

/** General agents and those about to become one hold a certificate. */
export function certificateOf(user: User, brandId: BrandId) {
  const own = standing(user, brandId)
  return own && (own.grade === GRADE.agent || (own.grade === GRADE.vip && own.vipGrade === VIP_GRADE.prospect))
    ? '/static/images/brand/certificate.png'
    : ''
}

/** Empty for somebody who isn't in the brand. */
export function refereeIdOf(user: User, brandId: BrandId) {
  const own = standing(user, brandId)
  return own ? (own.refereeId ?? user.refereeId) : ''
}
export const refereeOf = (world: World, user: User, brandId: BrandId) => world.userById(refereeIdOf(user, brandId))

/** The referrer, the referrer's referrer, and so on. */
export function above(world: World, user: User, brandId: BrandId) {
  const line: User[] = []
  for (let next = refereeOf(world, user, brandId); next && !line.includes(next); next = refereeOf(world, next, brandId))
    line.push(next)
  return line
}
/** The nearest general agent or VIP upwards. */
export const superiorOf = (world: World, user: User, brandId: BrandId) =>
  above(world, user, brandId).find((one) => gradeOf(one, brandId) < GRADE.member)

export const directOf = (world: World, user: User, brandId: BrandId) =>
  world.users.filter((one) => refereeIdOf(one, brandId) === user.id)
/** Everybody below, the nearest first. */
export function teamOf(world: World, user: User, brandId: BrandId) {
  const team = new Set(directOf(world, user, brandId))
  for (const one of team) for (const next of directOf(world, one, brandId)) team.add(next)
  return [...team]
}

/** Whether `user` stands above `member`: in that brand, or without one in any. */
export const leads = (world: World, user: User, member: User | undefined, brandId?: BrandId) =>
  !!member &&
  (brandId ? [brandId] : member.standings.map((one) => one.brandId)).some((id) =>
    above(world, member, id).includes(user),
  )

/** The person whom a call names, when that is the caller or somebody in the caller's team. */
export function teamMember(world: World, userId: BrandId, brandId?: BrandId) {
  const member = world.userById(userId)
  return member && (member === world.user || leads(world, world.user, member, brandId))
    ? member
    : refuse('该用户不在您的团队中')
}

/** Takes somebody into a brand, not yet activated; who is in it already stays as they are. */
export function joinBrand(world: World, user: User, brandId: BrandId, refereeId = user.refereeId): Standing {
  const known = standing(user, brandId)
  if (known) return known
  const joined = {
    brandId: dealBrand(brandId),
    grade: GRADE.member,
    vipGrade: VIP_GRADE.prospect,
    master: 0,
    refereeId,
    joinedAt: world.now(),
    activeAt: null,
  }
  user.standings.push(joined)
  return joined
}

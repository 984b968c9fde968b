// Whose link somebody has come by, until they join the brand.
import { personId, USER, type User } from '../account/users'
import { records } from '../subject'
import { HOUR } from '../units'
import type { World } from '../world'
import { brands, dealBrand } from './brands'
import { isActive, leads, standing } from './standings'

type BrandId = number | string

/** Who came to a brand through whose link, and when last. One for each visitor and brand. */
export const visits = records('prospects', ({ now }) =>
  [641, 642, 643, 605].flatMap((n, i) =>
    brands.map(({ id }) => ({
      userId: personId(n),
      brandId: id,
      refereeId: USER.agent,
      at: now() - (3 + i * 17) * HOUR,
    })),
  ),
)
export const visitOf = (world: World, user: User, brandId: BrandId) =>
  visits(world).find((one) => one.userId === user.id && one.brandId === dealBrand(brandId))
export function noteVisit(world: World, user: User, brandId: BrandId, refereeId: string) {
  const known = visitOf(world, user, brandId)
  if (known) Object.assign(known, { refereeId, at: world.now() })
  else visits(world).push({ userId: user.id, brandId: dealBrand(brandId), refereeId, at: world.now() })
}
/** The link that somebody has come by. Who has joined has a referrer, and another's link doesn't change that. */
export function noteSharer(world: World, user: User, brandId: BrandId, sharerId: BrandId | undefined) {
  const sharer = world.userById(sharerId ?? '')
  if (sharer && sharer !== user && !standing(user, brandId)) noteVisit(world, user, brandId, sharer.id)
}

/** An activated member who doesn't stand below the one who joins. */
export function mayRefer(world: World, user: User, refereeId: string | undefined, brandId: BrandId) {
  const referee = world.userById(refereeId ?? '')
  return referee !== user && isActive(referee, brandId) && !leads(world, user, referee, brandId)
}

/** Under whom a buyer joins: whom the order names, whose link they came by, or who registered them. */
export const sharerOf = (world: World, buyer: User, brandId: BrandId, named?: string) =>
  [named, visitOf(world, buyer, brandId)?.refereeId, buyer.refereeId].find((id) =>
    mayRefer(world, buyer, id, brandId),
  ) ?? ''

// How people and news of a brand are shown to others.
import type { PersonCard } from '@/api/brand'
import { GRADE } from '@/api/user'
import type { User } from '../account/users'
import { TEAM, tell, type Told } from '../messages/tell'
import type { World } from '../world'
import { brand, gradeName } from './brands'
import { districtPath } from './districts'
import { standing } from './standings'

/**
 * Somebody without a standing in the brand is shown as an ordinary member without a district. With
 * one, the district's names run from the region down.
 */
export function personCard(user: User, brandId: number | string): PersonCard {
  const { grade = GRADE.member, vipGrade = 0, master = 0, districtId } = standing(user, brandId) ?? {}
  return {
    id: user.id,
    nickName: user.nickName,
    avatar: user.avatar,
    gradeName: gradeName(grade, vipGrade),
    master,
    agentDistrictName: districtId ? districtPath(districtId).map(({ name }) => name) : null,
  }
}

/** `id` is the application that the message is about. */
export function tellTeam(
  world: World,
  user: User | undefined,
  code: number,
  brandId: number,
  { id, ...what }: Told & { id?: number },
) {
  const { name, logo } = brand(brandId)
  // Without a user nothing is sent, so callers may pass a referee who may not exist. The id was
  // split off from the message above because it belongs inside teamNewsVO.
  if (user)
    tell(world, user, TEAM, code, { ...what, about: { teamNewsVO: { id, brandId, brandName: name, brandLogo: logo } } })
}

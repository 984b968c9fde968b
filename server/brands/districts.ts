// The districts of the agents: regions (level 1), provinces (2) and cities (3), and who manages them.
import { personId, type User } from '../account/users'
import { records } from '../subject'
import { DAY } from '../units'
import type { World } from '../world'
import { above, standing } from './standings'

export interface District {
  id: number
  name: string
  /** 0 at the top. */
  parentId: number
  level: number
}

const tree: Record<string, Record<string, string[]>> = {
  华东大区: { 浙江: ['杭州', '宁波', '温州'], 江苏: ['南京', '苏州'], 上海: ['浦东', '浦西'] },
  华南大区: { 广东: ['广州', '深圳'], 福建: ['福州', '厦门'] },
  华北大区: { 北京: ['朝阳', '海淀'], 山东: ['济南', '青岛'] },
}
/** An id spells its way: 100 华东大区, 110 浙江, 111 杭州. */
export const districts: District[] = Object.entries(tree).flatMap(([region, provinces], r) => {
  const top = (r + 1) * 100
  return [
    { id: top, name: region, parentId: 0, level: 1 },
    ...Object.entries(provinces).flatMap(([province, cities], p) => {
      const middle = top + (p + 1) * 10
      return [
        { id: middle, name: province, parentId: top, level: 2 },
        ...cities.map((name, c) => ({ id: middle + c + 1, name, parentId: middle, level: 3 })),
      ]
    }),
  ]
})

type DistrictId = number | string | undefined
export const district = (id: DistrictId) => districts.find((one) => one.id === Number(id))
/** From the top down to this one. */
export function districtPath(id: DistrictId): District[] {
  const found = district(id)
  return found ? [...districtPath(found.parentId), found] : []
}
export const liesIn = (id: DistrictId, outerId: DistrictId) =>
  districtPath(id).some((one) => one.id === Number(outerId))

/** An agent's own district; a customer counts to that of the nearest agent above. */
export const districtOf = (world: World, user: User, brandId: number | string) =>
  district([user, ...above(world, user, brandId)].map((one) => standing(one, brandId)?.districtId).find(Boolean))

export interface Management {
  userId: string
  brandId: number
  districtId: number
  from: number
  /** Null while it lasts. */
  until: number | null
}
export const managements = records('managements', ({ now }): Management[] => {
  const manager = { userId: personId(606), brandId: 10035 }
  return [
    { ...manager, districtId: 110, from: now() - 400 * DAY, until: null },
    { ...manager, districtId: 120, from: now() - 200 * DAY, until: null },
    { ...manager, districtId: 210, from: now() - 400 * DAY, until: now() - 150 * DAY },
  ]
})
export const managedBy = (world: World, user: User) =>
  managements(world).filter(({ userId, until }) => userId === user.id && until === null)
/** Manages that district now, or one that holds it. */
export const manages = (world: World, user: User, districtId: DistrictId) =>
  managedBy(world, user).some((one) => liesIn(districtId, one.districtId))

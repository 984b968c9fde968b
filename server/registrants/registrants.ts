// The people who are served. One record for bookings, cards and registration, shared by the accounts bound to it.
import { USER } from '../account/users'
import { refuse } from '../refusal'
import { occasion, records } from '../subject'
import type { World } from '../world'

export interface Registrant {
  id: number
  /** The accounts that it is bound to; the first one registered it. */
  userIds: string[]
  realName: string
  phone: string
  area: string
  /** Empty for somebody known only by name and phone. */
  idCard: string
  /** 0 to 3: how far the health profile has come. */
  status: number
}

const seeded = (
  id: number,
  userId: string,
  realName: string,
  phone: string,
  idCard: string,
  status: number,
): Registrant => ({ id, userIds: [userId], realName, phone, area: '中国大陆', idCard, status })

export const registrants = records('registrants', (): Registrant[] => [
  seeded(5101, USER.member, '林晓月', '13800000001', '990101199205180021', 3),
  seeded(5102, USER.member, '林建平', '13600000102', '990101196403020018', 1),
  seeded(5103, USER.member, '周玉兰', '13600000103', '990101196611090046', 0),
  seeded(5104, USER.vip, '王雨桐', '13800000003', '990101199508230064', 0),
  {
    ...seeded(5105, USER.vip, '王淑芬', '13600000105', '990101196807150082', 2),
    userIds: [USER.vip, USER.member],
  },
])

export const registrantsOf = (world: World, user: { id: string }) =>
  registrants(world).filter(({ userIds }) => userIds.includes(user.id))
export const registrantOf = (world: World, user: { id: string }, id: string | number) =>
  registrantsOf(world, user).find((one) => one.id === Number(id)) ?? refuse('预约人不存在')

/** An account has got a registrant, a new one or one that others have. */
export const registrantBound = occasion<{ registrant: Registrant; userId: string }>('registrantBound')

export function addRegistrant(
  world: World,
  user: { id: string },
  { realName, phone, idCard = '' }: { realName: string; phone: string; idCard?: string },
) {
  if (!realName?.trim()) refuse('请输入姓名')
  // Sent again after a lost answer, it is the same person.
  const same = registrantsOf(world, user).find(
    (one) => one.realName === realName.trim() && (idCard ? one.idCard === idCard : one.phone === phone),
  )
  if (same) return same
  if (idCard && registrants(world).some((one) => one.idCard === idCard)) refuse('该证件号已登记过挂号人')
  const added = seeded(world.next('registrant', 5501), user.id, realName.trim(), phone, idCard, 0)
  registrants(world).push(added)
  registrantBound(world, { registrant: added, userId: user.id })
  return added
}

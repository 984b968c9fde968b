import { cents } from '../world/units'
import type { User } from '../world/users'

/** Who buys for that much out of such an offer becomes a VIP. */
export const upgradeOffers = [
  { id: 31, name: '焕新升级专区', illustrate: '专区商品一次购满 680 元，即可升级全平台 VIP，享受会员价。', type: 0, targetUser: 0, from: cents(680) },
]

/** 0 nobody logged in, 1 may upgrade, 2 may renew, 3 needn't buy. */
export function upgradeFlag(user: User | undefined) {
  if (!user) return 0
  const grade = Math.min(...user.standings.map(one => one.grade))
  return grade === 3 ? 1 : grade === 2 ? 2 : 3
}

import { UPGRADE } from '@/api/goods'
import { GRADE, VIP_GRADE } from '@/api/user'
import type { User } from '../account/users'
import { brands } from '../brands/brands'
import { joinBrand } from '../brands/standings'
import { sharerOf } from '../brands/visits'
import type { Order } from '../order/orders'
import { cents } from '../units'
import type { World } from '../world'
import { goodById } from './goods'

/** Who buys for that much out of such an offer becomes a VIP. */
export const upgradeOffers = [
  {
    id: 31,
    name: '焕新升级专区',
    illustrate: '专区商品一次购满 680 元，即可升级全平台 VIP，享受会员价。',
    type: 0,
    targetUser: 0,
    from: cents(680),
  },
]

export function upgradeFlag(user: User | undefined) {
  if (!user) return 0
  const grade = Math.min(3, ...user.standings.map((one) => one.grade))
  return grade === GRADE.member ? UPGRADE.may : grade === GRADE.vip ? UPGRADE.mayRenew : UPGRADE.needless
}

/** In every brand; those that are new to the user are joined under the sharer, where that one may refer. */
export function becomeVip(world: World, user: User, sharerId: string) {
  for (const { id } of brands)
    Object.assign(joinBrand(world, user, id, sharerOf(world, user, id, sharerId)), {
      grade: GRADE.vip,
      vipGrade: VIP_GRADE.customer,
    })
}

/** Makes the buyer a VIP of every brand when the order holds enough of an offer's goods. */
export function upgrade(world: World, { buyerId, brandId, lines }: Order) {
  const buyer = world.userById(buyerId)
  const spent = (offerId: number) =>
    lines.reduce(
      (sum, { goodId, price, count }) =>
        sum + (goodById(world, goodId).upgradeConfigId === offerId ? price * count : 0),
      0,
    )
  if (!buyer || upgradeFlag(buyer) !== UPGRADE.may || !upgradeOffers.some(({ id, from }) => spent(id) >= from))
    return false
  becomeVip(world, buyer, sharerOf(world, buyer, brandId))
  return true
}

// Turnover is a row for each paid order and each refund, in the district of the buyer.
import type { User } from '../account/users'
import { districtOf, liesIn, managements, manages } from '../brands/districts'
import { leads, standing } from '../brands/standings'
import { refuse } from '../refusal'
import { yuan } from '../units'
import type { World } from '../world'
import { sales } from './sales'
import { tenth } from './shares'

export interface Row {
  orderId: string
  buyer: User
  districtId?: number
  /** Below 0 for a refund. */
  amount: number
  at: number
}
type Id = number | string

/** The newest first. */
export const turnoverRows = (world: World, brandId: Id): Row[] =>
  sales(world)
    .flatMap(({ id, buyerId, brandId: sold, total, refunded, at, refundedAt }) => {
      const buyer = sold === Number(brandId) && world.userById(buyerId)
      if (!buyer) return []
      const row = { orderId: id, buyer, districtId: districtOf(world, buyer, brandId)?.id }
      return [
        { ...row, amount: total, at },
        { ...row, amount: -refunded, at: refundedAt },
      ]
    })
    .filter(({ amount }) => amount)
    .sort((a, b) => b.at - a.at)

export const inDistrict = (rows: Row[], districtId: Id) => rows.filter((row) => liesIn(row.districtId, districtId))

/** What the user may see of a district; without one, what the user and the team have bought. */
export function rowsFor(world: World, brandId: Id, districtId?: Id) {
  const { user } = world
  const all = turnoverRows(world, brandId)
  if (!Number(districtId)) return all.filter(({ buyer }) => buyer === user || leads(world, user, buyer, brandId))
  const rows = inDistrict(all, districtId!)
  if (manages(world, user, districtId) || liesIn(districtId, standing(user, brandId)?.districtId)) return rows
  const terms = managements(world).filter((one) => one.userId === user.id && liesIn(districtId, one.districtId))
  if (!terms.length) refuse('暂无权限查看该区域的营业额')
  return rows.filter(({ at }) => terms.some(({ from, until }) => at >= from && at <= until!))
}

/** Net is what stays after the agents' shares. */
export const netOf = ({ amount }: Row) => amount - Math.sign(amount) * tenth(Math.abs(amount))
export const totalOf = (rows: Row[]) => ({
  turnover: yuan(rows.reduce((sum, { amount }) => sum + amount, 0)),
  netTurnover: yuan(rows.reduce((sum, row) => sum + netOf(row), 0)),
})

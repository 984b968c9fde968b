// How an order is split, and what sending it costs.
import { cents } from '../world/units'
import type { User } from '../world/users'
import { isAhead, priceFor, type Wanted } from './prices'

export interface Parcel { brandId: number; ahead: boolean; lettered: boolean; wanted: Wanted[]; freight: number; originalFreight: number }

const FREIGHT = cents(8)
const FREE_FROM = cents(99)

/** Goods of one brand travel together, unless they arrive later or are engraved first. */
export function parcels(user: User | undefined, wanted: Wanted[], held = false): Parcel[] {
  const list: Parcel[] = []
  for (const one of wanted) {
    const ahead = isAhead(one.good, one.sku)
    const lettered = !ahead && !!one.lettering
    const brandId = one.good.brandId
    const parcel = list.find(other => other.brandId === brandId && other.ahead === ahead && other.lettered === lettered)
    if (parcel) parcel.wanted.push(one)
    else list.push({ brandId, ahead, lettered, wanted: [one], freight: 0, originalFreight: 0 })
  }
  for (const parcel of list) {
    // What is held in the warehouse isn't sent yet.
    if (held) continue
    parcel.originalFreight = FREIGHT
    parcel.freight = goodsMoney(user, parcel.wanted) >= FREE_FROM ? 0 : FREIGHT
  }
  return list
}

export const goodsMoney = (user: User | undefined, wanted: Wanted[]) =>
  wanted.reduce((sum, { good, sku, count }) => sum + priceFor(user, good, sku) * count, 0)
export const freightOf = (list: Parcel[]) => list.reduce((sum, { freight }) => sum + freight, 0)

// How an order is split, and what sending it costs.
import { isAhead, type Wanted } from '../goods/prices'
import { cents } from '../units'

export interface Parcel {
  brandId: number
  ahead: boolean
  lettered: boolean
  wanted: Wanted[]
  freight: number
  originalFreight: number
}

const FREIGHT = cents(8)
const FREE_FROM = cents(99)

/** The farm's goods, and what can be had for points alone. */
export const travelsFree = ({ exchange, fromFarm }: Wanted['good']) =>
  !!fromFarm || (!!exchange?.points && !exchange.money)

/** Goods of one brand travel together, unless they arrive later or are engraved first. */
export function parcels(wanted: Wanted[], held: boolean, price: (one: Wanted) => number): Parcel[] {
  const list: Parcel[] = []
  for (const one of wanted) {
    const ahead = isAhead(one.good, one.sku)
    const lettered = !ahead && !!one.lettering
    const brandId = one.good.brandId
    const parcel = list.find(
      (other) => other.brandId === brandId && other.ahead === ahead && other.lettered === lettered,
    )
    if (parcel) parcel.wanted.push(one)
    else list.push({ brandId, ahead, lettered, wanted: [one], freight: 0, originalFreight: 0 })
  }
  for (const parcel of list) {
    // What is held in the warehouse isn't sent yet.
    if (held) continue
    parcel.originalFreight = FREIGHT
    const free = parcel.wanted.every(({ good }) => travelsFree(good))
    // Points goods count with their cash price, however they are paid.
    const worth = moneyFor(parcel.wanted, (one) => (one.good.exchange ? one.sku.price : price(one)))
    parcel.freight = free || worth >= FREE_FROM ? 0 : FREIGHT
  }
  return list
}

export const moneyFor = (wanted: Wanted[], price: (one: Wanted) => number) =>
  wanted.reduce((sum, one) => sum + price(one) * one.count, 0)
export const freightOf = (list: Parcel[]) => list.reduce((sum, { freight }) => sum + freight, 0)

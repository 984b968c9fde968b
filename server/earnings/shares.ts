// A customer's payment makes a share for the superior, receipt books it, a refund takes it back.
import { EARNINGS } from '@/api/earnings'
import type { AccountIncome } from '@/api/finance'
import type { User } from '../account/users'
import { standing, superiorOf } from '../brands/standings'
import { ASSETS, NEWS, tell } from '../messages/tell'
import { orderCompleted, type Order } from '../order/orders'
import { asTimePasses, records } from '../subject'
import { yuan } from '../units'
import { allEntries, book } from '../wallet/ledger'
import type { World } from '../world'
import { COMPLETED, ofOrder, PAID, sales, type Sale } from './sales'

export interface Share {
  id: string
  userId: string
  sale: Sale
  amount: number
  /** What refunds have taken. */
  lost: number
  bookedAt: number | null
  /** Made while the right to sell had lapsed: it is never booked. */
  frozen: boolean
}

export const BOOKED = 0
export const WAITING = 1
export const VOID = 2
export const PARTLY = 3
export const FROZEN = 7
export function stateOf({ amount, lost, frozen, bookedAt }: Share) {
  if (lost >= amount) return VOID
  if (frozen) return FROZEN
  if (bookedAt === null) return WAITING
  return lost ? PARTLY : BOOKED
}

/** The ledger's types for a share, and for taking it back. */
export const TYPES: Record<'order' | 'card', { earned: number; refunded: number }> = {
  order: { earned: EARNINGS.order, refunded: EARNINGS.orderRefunded },
  card: { earned: EARNINGS.card, refunded: EARNINGS.cardRefunded },
}

export const tenth = (amount: number) => Math.round(amount / 10)
const idOf = ({ kind, id }: Sale) => (kind === 'card' ? `C${id}` : id)

function shareOf(world: World, sale: Sale): Share | null {
  const buyer = world.userById(sale.buyerId)
  const superior = buyer && superiorOf(world, buyer, sale.brandId)
  const own = standing(superior, sale.brandId)
  const amount = tenth(sale.total + sale.byCard)
  if (!superior || own?.noCommission || !amount) return null
  return { id: idOf(sale), userId: superior.id, sale, amount, lost: 0, bookedAt: null, frozen: !!own?.lapsed }
}
const lossOf = ({ sale, amount }: Share) => Math.min(amount, tenth(sale.refunded + sale.backToCard))
/** Whose customer gets a card is known only when it is activated. */
const undecided = ({ kind, status }: Sale) => kind === 'card' && status === PAID

function assign(world: World, shares: Map<string, Share | null>, sale: Sale) {
  const known = shares.get(idOf(sale))
  if (known === null || (known && !undecided(known.sale))) return known
  const share = shareOf(world, sale)
  if (share || !undecided(sale)) shares.set(idOf(sale), share)
  else shares.delete(idOf(sale))
  return share
}

/** By sale; null where nobody earns. */
export const allShares = records('shares', (world) => {
  const shares = new Map<string, Share | null>()
  for (const sale of sales(world)) assign(world, shares, sale)
  for (const share of shares.values()) {
    if (!share) continue
    share.lost = lossOf(share)
    if (share.sale.status === COMPLETED && !share.frozen) share.bookedAt = share.sale.changedAt
  }
  return shares
})

function follow(world: World, share: Share) {
  const { sale } = share
  const loss = lossOf(share) - share.lost
  const due = sale.status === COMPLETED && stateOf(share) === WAITING
  if (loss <= 0 && !due) return
  const user = world.userById(share.userId)
  if (!user) return
  if (loss > 0) {
    share.lost += loss
    if (share.bookedAt !== null) book(world, user, 'earnings', -loss, TYPES[sale.kind].refunded, sale.id)
  }
  if (!due) return
  share.bookedAt = world.now()
  book(world, user, 'earnings', share.amount - share.lost, TYPES[sale.kind].earned, sale.id)
  tell(world, user, ASSETS, sale.kind === 'card' ? NEWS.storeEarnings : NEWS.orderEarnings, {
    title: '收益到账通知',
    content: `订单${sale.id}已完成，收益¥${yuan(share.amount - share.lost)}已到账`,
    about: { orderId: sale.id },
  })
}

function settle(world: World) {
  // The ledger's seed explains the shares as they began, so it must be there before one of them moves.
  allEntries(world)
  const shares = allShares(world)
  for (const sale of sales(world)) {
    const share = assign(world, shares, sale)
    if (share) follow(world, Object.assign(share, { sale }))
  }
}
asTimePasses('shares', settle)
orderCompleted.on('shares', settle)

/** The newest first. */
export const sharesOf = (
  world: World,
  user: User,
  { brandId, buyerId, kind }: { brandId?: number | string; buyerId?: number | string; kind?: Sale['kind'] } = {},
) =>
  [...allShares(world).values()]
    .filter((share): share is Share => share?.userId === user.id)
    .filter(
      ({ sale }) =>
        (!Number(brandId) || sale.brandId === Number(brandId)) &&
        (!buyerId || sale.buyerId === String(buyerId)) &&
        (!kind || sale.kind === kind),
    )
    .sort((a, b) => b.sale.at - a.sale.at)

/** What a share is worth; of a void one, what it would have been. */
export const worthOf = (share: Share) => share.amount - (stateOf(share) === VOID ? 0 : share.lost)

/** What the user earns by an order, or would once it is paid. */
export function earnedBy(world: World, user: User, order: Order) {
  const known = allShares(world).get(order.id)
  const share = known === undefined ? shareOf(world, ofOrder(world, order)) : known
  return share?.userId === user.id ? worthOf(share) : 0
}

/** In cents. */
export const sumOf = (shares: Share[], ...states: number[]) =>
  shares.reduce((sum, share) => sum + (states.includes(stateOf(share)) ? share.amount - share.lost : 0), 0)

export const incomeOf = (shares: Share[]): AccountIncome => ({
  performanceWaitMoney: yuan(sumOf(shares, WAITING)),
  performanceFreezeMoney: yuan(sumOf(shares, FROZEN)),
  performanceMoney: yuan(sumOf(shares, BOOKED, PARTLY)),
})

// How the order of a card or a package is known again when its answer got lost.
import {
  CARD_ORDER,
  getCardOrderList,
  getCardOrderPage,
  type CardOrderDraft,
  type RenewalDraft,
} from '@/api/cardOrders'
import { toMinutes } from '@/common/dates'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { bear, inBackground } from '@/common/request'
import { nav } from '@/platform/pages'
import { sendOnce } from '@/session/sendOnce'
import { isMe, userInfo } from '@/session/user'
import { ownStoreId } from '../held/ownStore'
import { cardOrderUrl } from './cardOrder'

interface Wanted {
  /** For whom it is. */
  ownerId: Id
  units?: number
  /** The card's, or its package's where only that is bought. */
  name?: string
  draft: Partial<CardOrderDraft | RenewalDraft>
  /** An agent or a store orders it. */
  forCustomer?: boolean
  /** Also what somebody else has ordered, such as the store for its customer. */
  byAnybody?: boolean
}
export const OWN_CARD_ORDERS = pageUrl('stemCells/storeOrders/storeOrders', { type: 'card' })
/** Servers may name a card by its kind or its pack, too: another name leaves it open whether it's the same. */
const unlessOther = (sent?: string, found?: string | null) => (!found || found === sent ? sent : undefined)
const ENDED: number[] = [CARD_ORDER.cancelled, CARD_ORDER.refunded]

/** What may have been ordered elsewhere meanwhile. Packages count for their card, however many they are. */
const alike = ({ ownerId, name, draft }: Wanted): Wanted => ({
  ownerId,
  byAnybody: true,
  ...(draft.userCardId ? { draft: { userCardId: draft.userCardId } } : { name, draft }),
})

const once = sendOnce('cardOrder', {
  look: async (newest, { ownerId, byAnybody, draft: { userCardId } }: Wanted) => {
    const query = { ...newest, status: '' }
    if (byAnybody && userCardId)
      return (await getCardOrderPage({ ...query, userCardId, storeManagerCheck: true })).data.records
    const forAnother = !isMe(ownerId) && { proxyType: 1, storeId: await ownStoreId() }
    return (await getCardOrderList({ ...query, ...forAnother })).data.records
  },
  madeAt: ({ createTime }) => createTime,
  facts: ({ ownerId, units, name, draft, byAnybody }, order) => [
    [false, ENDED.includes(order.status)],
    [draft.totalMoney, order.totalMoney],
    [ownerId, order.userId],
    [byAnybody ? undefined : userInfo.value.id, order.buyerId],
    [units, order.extendAmount],
    [name, unlessOther(name, order.cardName)],
    [draft.userCardId, order.userCardId || draft.userCardId],
  ],
  about: ({ ownerId, draft }) => [ownerId, draft.cardId, draft.userCardId],
  answer: ({ orderId }) => orderId,
  list: ({ forCustomer }, found) =>
    found
      ? { name: '订单详情', url: cardOrderUrl(found.orderId, forCustomer) }
      : forCustomer
        ? // Agents have no store whose orders they could see.
          {
            name: '订单列表',
            url: pageUrl('stemCellsCloud/collectiveOrderList/index', { module: 'cardOrder', proxyType: 1 }),
          }
        : { name: '门店订单', url: OWN_CARD_ORDERS },
  elsewhere: {
    nameOf: ({ cardName, createTime }) => `${cardName} · ${toMinutes(createTime)}`,
    like: alike,
    waits: ({ status }) => status === CARD_ORDER.unpaid,
  },
})

/** Packages may be refused since some were ordered and not paid: then a tap leads to their order. */
export async function tellUnpaid(refusal: string, userCardId?: Id, forCustomer?: boolean) {
  if (!userCardId) return false
  const query = { userCardId, storeManagerCheck: true, status: CARD_ORDER.unpaid, page: 1, limit: 1 }
  const [order] = (await inBackground(() => getCardOrderPage(query)).catch(bear))?.data.records ?? []
  if (!order) return false
  const { confirm } = await msg.showModal({ title: '温馨提示', content: refusal, confirmText: '查看订单' })
  if (confirm) await nav.push(cardOrderUrl(order.orderId, forCustomer))
  return true
}

/**
 * Orders a card and answers the order's id, once `allowed` says yes. Where the same was ordered elsewhere meanwhile, the buyer
 * decides.
 */
export const orderCard = (wanted: Wanted, send: () => Promise<Id>, allowed: () => Promise<unknown>) =>
  once(wanted, send, async (it) => Boolean(await allowed()) && it)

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
import { NEWEST, sendOnce } from '@/session/sendOnce'
import { isMe } from '@/session/user'
import { ownStoreId } from '../held/ownStore'
import { cardOrderUrl } from './cardOrder'

interface Wanted {
  /** For whom it is. */
  ownerId: Id
  /** Of the card, as lists name it. Packages are known by the card that they are for. */
  name?: string
  draft: Partial<CardOrderDraft | RenewalDraft>
  /** An agent or a store orders it. */
  forCustomer?: boolean
}
export const OWN_CARD_ORDERS = pageUrl('stemCells/storeOrders/storeOrders', { type: 'card' })
const ENDED: number[] = [CARD_ORDER.cancelled, CARD_ORDER.timedOut, CARD_ORDER.refunded]

const once = sendOnce('cardOrder', {
  about: ({ ownerId, draft }: Wanted) => [ownerId, draft.cardId, draft.userCardId],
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
  records: {
    async read({ ownerId, draft: { userCardId } }: Wanted) {
      const query = { ...NEWEST, status: '' }
      // The card's own list also has what somebody else has ordered for it, such as the store for its customer.
      const asking = userCardId
        ? getCardOrderPage({ ...query, userCardId, storeManagerCheck: true })
        : isMe(ownerId)
          ? getCardOrderList(query)
          : ownStoreId().then((storeId) => inBackground(() => getCardOrderList({ ...query, proxyType: 1, storeId })))
      return (await asking).data.records.map((order) => ({ ...order, id: order.orderId }))
    },
    isSame: ({ ownerId, name, draft: { userCardId, totalMoney } }, order) =>
      !ENDED.includes(order.status) &&
      ownerId === order.userId &&
      Number(totalMoney) === Number(order.totalMoney) &&
      (userCardId ? userCardId === order.userCardId : name === order.cardName),
    // With nothing left to pay it has opened the card by itself.
    state: ({ status, totalMoney }) => (status === CARD_ORDER.unpaid ? 'due' : Number(totalMoney) ? undefined : 'done'),
    madeAt: ({ createTime }) => createTime,
    nameOf: ({ cardName, createTime }) => `${cardName} · ${toMinutes(createTime)}`,
    answer: ({ orderId }) => orderId,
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

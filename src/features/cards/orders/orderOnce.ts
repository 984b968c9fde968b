// How the order of a card or a package is known again when its answer got lost.
import { CARD_ORDER, getCardOrderList, type CardOrderDraft, type RenewalDraft } from '@/api/cardOrders'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { sendOnce } from '@/session/sendOnce'
import { isMe, userInfo } from '@/session/user'
import { ownStoreId } from '../held/ownStore'

interface Wanted {
  /** For whom it is. */
  ownerId: Id
  units?: number
  /** The card's, or its package's where only that is bought. */
  name?: string
  draft: Partial<CardOrderDraft | RenewalDraft> & { totalMoney: number }
}
/** Servers may name a card by its kind or its pack, too: another name leaves it open whether it's the same. */
const unlessOther = (sent?: string, found?: string | null) => (!found || found === sent ? sent : undefined)
const ENDED: number[] = [CARD_ORDER.cancelled, CARD_ORDER.refunded]

/** Orders a card and answers the order's id. */
export const orderingCard = (forCustomer = false) =>
  sendOnce('cardOrder', {
    look: async (newest, { ownerId }: Wanted) => {
      const forAnother = !isMe(ownerId) && { proxyType: 1, storeId: await ownStoreId() }
      return (await getCardOrderList({ ...newest, status: '', ...forAnother })).data.records
    },
    madeAt: ({ createTime }) => createTime,
    facts: ({ ownerId, units, name, draft }, order) => [
      [false, ENDED.includes(order.status)],
      [draft.totalMoney, order.totalMoney],
      [ownerId, order.userId],
      [userInfo.value.id, order.buyerId],
      [units, order.extendAmount],
      [name, unlessOther(name, order.cardName)],
      [draft.userCardId, order.userCardId || draft.userCardId],
    ],
    about: ({ ownerId, draft }) => [ownerId, draft.cardId, draft.userCardId],
    answer: ({ orderId }) => orderId,
    list: forCustomer
      ? // Agents have no store whose orders they could see.
        {
          name: '订单列表',
          url: pageUrl('stemCellsCloud/collectiveOrderList/index', { module: 'cardOrder', proxyType: 1 }),
        }
      : { name: '门店订单', url: pageUrl('stemCells/storeOrders/storeOrders', { type: 'card' }) },
  })

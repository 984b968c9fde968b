// How the order of a card or a package is known again when its answer got lost.
import { CARD_ORDER, getCardOrderList } from '@/api/cardOrders'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import { sendOnce } from '@/session/sendOnce'
import { userInfo } from '@/session/user'

interface Wanted {
  cardId: Id
  ownerId: Id
  totalMoney: string
  units?: number
}
const ENDED: number[] = [CARD_ORDER.cancelled, CARD_ORDER.refunded]

/** Orders a card and answers the order's id. */
export const orderingCard = (forCustomer = false) =>
  sendOnce('cardOrder', {
    look: async () =>
      (await getCardOrderList({ page: 1, limit: 5, status: '' })).data.records.filter(
        ({ status }) => !ENDED.includes(status),
      ),
    madeAt: ({ createTime }) => createTime,
    facts: ({ ownerId, totalMoney, units }: Wanted, order) => [
      [Number(totalMoney), Number(order.totalMoney)],
      [ownerId, order.belongUserId],
      [userInfo.value.id, order.buyerId],
      [units, order.extendAmount],
    ],
    answer: ({ orderId }) => orderId,
    list: forCustomer
      ? { name: '代客订单', url: pageUrl('stemCellsCloud/agencyOrders/index') }
      : { name: '门店订单', url: pageUrl('stemCells/storeOrders/storeOrders', { type: 'card' }) },
  })

// An order that is paid by a link: what the link names, and how the order stands.
import { CARD_ORDER } from '@/api/cardOrders'
import { MALL_ORDER } from '@/api/orders'
import { PAY_FOR } from '@/api/payment'
import { STORE_ORDER } from '@/api/storeOrders'
import type { Id } from '@/common/endpoint'
import { isTaken } from '@/features/payment/payOutcome'

/** What its link says of an order. What is to be paid it doesn't decide: the order does. */
export interface LinkNames {
  orderId: Id
  payBusinessType: number
  storeId: Id
  /** What its staff have asked for. It counts where the order says nothing of what it costs. */
  totalMoney?: string
}
/** An order of any kind, as its payer is shown it. */
export interface LinkedOrder extends LinkNames {
  /** What is still due, while it is unpaid; "" where the server doesn't tell. */
  totalMoney: string
  /** In the codes of its own kind. */
  status: number
  isVisit?: boolean
  createTime: string
  /** Without one the shop's usual period holds. */
  deadline?: number
  storeName: string
  storePic: string
  goodsPayCompany?: number | null
  orderList: { picture: string; name: string; about: string; sum: number | string; count: number; presale?: boolean }[]
}

export const isCard = (kind: number) => kind === PAY_FOR.card || kind === PAY_FOR.renewal

export const namedBy = ({
  orderId = '',
  payBusinessType,
  buyCard,
  storeId = '',
  payMoney,
  totalMoney = payMoney,
}: Record<string, string | undefined>): LinkNames => ({
  orderId,
  storeId,
  totalMoney,
  payBusinessType:
    buyCard === '1' && !isCard(Number(payBusinessType)) ? PAY_FOR.card : Number(payBusinessType ?? PAY_FOR.staffOrder),
})

interface States {
  unpaid: number
  closed: number[]
}
const OTHERS: States = {
  unpaid: MALL_ORDER.unpaid,
  closed: [MALL_ORDER.closed, MALL_ORDER.cancelled, MALL_ORDER.refunded],
}
const VISIT: States = { unpaid: 60, closed: [40, 41, 42, 43, 44, 50] }
const STATES: Record<number, States | undefined> = {
  [PAY_FOR.storeGoods]: {
    unpaid: STORE_ORDER.unpaid,
    closed: [STORE_ORDER.cancelled, STORE_ORDER.timedOut, STORE_ORDER.refused],
  },
}
/** Paid and waiting for its activation, or done. */
const PAID_CARD: number[] = [CARD_ORDER.toActivate, CARD_ORDER.done]

export function linkedOrderState({
  payBusinessType: kind,
  status,
  isVisit,
  orderId,
}: Pick<LinkedOrder, 'payBusinessType' | 'status' | 'isVisit'> & Partial<LinkedOrder>) {
  const { unpaid, closed } = isVisit ? VISIT : (STATES[kind] ?? OTHERS)
  // A state that isn't known is never "paid".
  if ((status ?? unpaid) === unpaid) return isTaken(kind, orderId) ? 'paid' : 'unpaid'
  return (isCard(kind) ? !PAID_CARD.includes(status) : closed.includes(status)) ? 'closed' : 'paid'
}

export function amountProblem(amount: string) {
  if (!amount) return '请输入付款金额'
  if (Number(amount) > 999999.99) return '最大限制999999.99'
  return Number(amount) >= 0.01 ? '' : '最低0.01'
}

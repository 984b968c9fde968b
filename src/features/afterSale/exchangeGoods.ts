// Goods of an order that are to be exchanged.
import type { ExchangeDraft, ExchangeGoods } from '@/api/exchange'
import type { Id } from '@/common/endpoint'

/** Goods with what the customer wants to exchange of them. */
export interface ExchangeRow extends ExchangeGoods {
  isShow: boolean
  selectedCount: number
}

type Wanted = Pick<ExchangeGoods, 'goodsId' | 'count'>

/** The order's goods; those of the application are chosen, with its quantities. */
export const exchangeRows = (goods: readonly ExchangeGoods[], applied: readonly Wanted[] = []): ExchangeRow[] =>
  goods.map((one) => {
    const found = applied.find(({ goodsId }) => String(goodsId) === String(one.goodsId))
    return { ...one, isShow: !!found, selectedCount: Number((found ?? one).count) || 0 }
  })
export const chosen = (rows: readonly ExchangeRow[]) => rows.filter(({ isShow }) => isShow)
export const piecesExchanged = (rows: readonly ExchangeRow[]) =>
  chosen(rows).reduce((sum, { selectedCount }) => sum + selectedCount, 0)
/** As many as lie in the store, and never more than the box takes. */
export const mostExchanged = ({ repertoryAmount }: Pick<ExchangeGoods, 'repertoryAmount'>) =>
  Math.min(Number(repertoryAmount ?? Infinity), 200)

interface ExchangeForm {
  reason: string
  description: string
  pictures: string[]
}

type Said = Omit<ExchangeDraft, 'orderId' | 'buyerId' | 'goodsList'> & { goodsList: readonly Wanted[] }
/** What an application says, as the form holds it. */
export const formOf = (said?: Said | null): ExchangeForm & { goods: Wanted[] } => ({
  reason: said?.reason ?? '',
  description: said?.description ?? '',
  pictures: said ? [said.proofPhoto1, said.proofPhoto2, said.proofPhoto3].filter(Boolean) : [],
  goods: (said?.goodsList ?? []).map(({ goodsId, count }) => ({ goodsId, count })),
})

/** What is still missing, in words for the customer. */
export const missing = (rows: readonly ExchangeRow[], { reason, description }: ExchangeForm) =>
  !chosen(rows).length ? '请选择换货产品' : !reason ? '请选择换货原因' : description.trim() ? '' : '请填写换货描述'

export const draftOf = (
  rows: readonly ExchangeRow[],
  { reason, description, pictures }: ExchangeForm,
  orderId: Id,
  buyerId: Id,
): ExchangeDraft => ({
  reason,
  description,
  orderId,
  buyerId,
  proofPhoto1: pictures[0] ?? '',
  proofPhoto2: pictures[1] ?? '',
  proofPhoto3: pictures[2] ?? '',
  goodsList: chosen(rows).map(({ goodsId, name, thumPic, price, weight, selectedCount }) => ({
    goodsId,
    name,
    thumPic,
    price,
    weight,
    count: selectedCount,
    selectedCount,
  })),
})

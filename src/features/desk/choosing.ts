// Which services of a card are written off, and how often.
import { CARD_ORDER } from '@/api/cardOrders'
import { CARD } from '@/api/serviceCards'
import {
  cardWriteOffInfo,
  VIPWriteOffInfo,
  type PreSubmission,
  type WritableCard,
  type WritableService,
} from '@/api/writeOff'
import type { Id } from '@/common/endpoint'
import { orDash } from '@/common/money'
import { only } from '@/common/only'
import { cardService, GROUP } from '@/features/booking/cardServices'
import { propertiesOf, type Sku } from '@/features/booking/skus'

/**
 * Holds for one row while stepping and for the sum of a card's rows when the choice is checked.
 */
const MOST_USES = 5

export interface Row extends WritableService {
  _serviceType: number
  /** The times to write off. */
  amount: number
  radio: boolean
  /**
   * True only where skus are wanted and at least one has properties to choose from; only then can
   * a missing sku block the choice.
   */
  isSelectSku: boolean
  sku?: Sku
  showTips: boolean
}

/** The card whose code was shown, or all cards of the member. */
export async function readCards(by: 'card' | 'member', of: { cardId: Id; userId: Id; storeId: Id }) {
  const { cardId: userCardId, userId, storeId } = of
  // The two calls differ in what they look up: one card by its id, or whatever the member holds,
  // both for the given store.
  const { data } = await (by === 'card'
    ? cardWriteOffInfo({ userCardId, storeId })
    : VIPWriteOffInfo({ userId, storeId }))
  // The answer may be a single card, a list or nothing. Wrapping and flattening makes a list of
  // each, and the second pass drops empty entries, so callers get an empty list rather than null.
  return [data].flat().flatMap((card): WritableCard[] => (card ? [card] : []))
}
/** Each write-off changes it, also where the uses have no limit. */
export const countText = ({ appointNum, amountType, lastAmount }: WritableService) =>
  `已约${orDash(appointNum)} | ${amountType === 1 ? '剩余无限次' : `剩余次数${orDash(lastAmount)}`}`

export const serviceRows = (card: WritableCard, withSkus: boolean): Row[] =>
  cardService(card).map((service) => {
    const skus = service.haldenServiceSkus ?? []
    const isSelectSku = withSkus && skus.some((sku) => propertiesOf(sku).length)
    return {
      ...service,
      amount: 1,
      radio: false,
      isSelectSku,
      sku: isSelectSku ? only(skus) : undefined,
      showTips: service._serviceType >= GROUP.package && card.isRefund === 1 && !!card.purchasesNum,
    }
  })
/**
 * Rows without selectable skus pass, although their sku is undefined too.
 */
export const lacksSku = ({ isSelectSku, sku }: Row) => isSelectSku && !sku

export function emptyTip(card?: WritableCard) {
  // A refund is told before an expiry when both hold, and may show in the order's status or in the
  // card's own.
  if (card?.orderStatus === CARD_ORDER.refunded || card?.status === CARD.refunded) return '卡片已退款，无法核销'
  return card?.status === CARD.expired ? '卡片已过期，无法核销' : '卡片无本店可以核销的权益'
}

/**
 * An empty string means that the step may be taken.
 */
export function stepProblem({ amount, lastAmount }: Pick<Row, 'amount' | 'lastAmount'>, direction: 1 | -1) {
  if (direction < 0) return amount === 1 ? '不可再减少了' : ''
  // The remaining count is compared for equality, so a lastAmount of 0 sets no limit here: 4 may
  // still become 5, and then the general maximum stops it.
  return amount >= MOST_USES || amount === lastAmount ? '次数达到上限' : ''
}

/** `groups`: the ticked rows of each card that has any. With a note it takes a dialog. */
export function choiceProblem(groups: Row[][]): { text: string; note?: string } | undefined {
  // The first problem found is the one told, so the order matters. Looking at the first card's
  // rows is enough, since a second card is refused before types and sums are compared.
  const [rows] = groups
  if (!rows) return { text: '请勾选需要核销的权益' }
  if (rows.some(lacksSku)) return { text: '请选择规格' }
  if (groups.length > 1)
    return {
      text: '请调整核销权益卡片数',
      note: groups.length > 2 ? '注：一次性最多核销2张卡的权益' : '注：只能核销一种卡',
    }
  if (rows.some((row) => row.haldenServiceType !== rows[0]!.haldenServiceType))
    return { text: '请调整核销权益类型', note: '注：每张卡一次只能核销一种权益' }
  // The limit is for all rows together: 3 + 3 is refused although each row alone is within it, 2 +
  // 3 passes.
  if (usesOf(rows) > MOST_USES) return { text: '请调整核销权益次数', note: '注：每张卡一次性最多核销5次权益' }
}
export const usesOf = (rows: Row[]) => rows.reduce((sum, { amount }) => sum + (amount ?? 0), 0)

/**
 * Where skus are in play each row carries a skuId, empty if it has none; otherwise the key is left
 * out altogether.
 */
export const submitInfoList = (rows: Row[], withSkus: boolean): PreSubmission['submitInfoList'] =>
  rows.map(({ id, userCardId, amount, haldenServiceType, sku }) => ({
    id,
    userCardId,
    submitNum: amount,
    serviceType: haldenServiceType,
    ...(withSkus && { skuId: sku?.skuId ?? '' }),
  }))

// Foundation cards: how one stands, whether it can be bought, and what an order took from it.
import type { CardUse, FoundationCard } from '@/api/foundationCard'
import { PAID_IN } from '@/api/orders'
import { money, mul } from '@/common/money'
import { orlCommon } from '@/common/names'

export const OFFER = 1
export const HELD = 2
export const SOLD_OUT = '已售罄，敬请期待'

/** Empty for an offer and for a card that can be used. */
export const spentText = ({ buyStatus, status }: FoundationCard) =>
  buyStatus === OFFER || status === 0 ? '' : status === 1 ? '已过期' : '已用完'

const day = (time: string | null) => (time ?? '').slice(0, 10).replaceAll('-', '.')
export const validDate = ({ activeTime, endTime }: FoundationCard) => `${day(activeTime)}-${day(endTime)}`

/** Why this user can't buy the card. A held card says first that it isn't issued any more. */
export function cardObjection(card: FoundationCard, userType: number | string | undefined) {
  const stopped = card.cardDefinitionStatus !== 1 && '筑基卡已停止发行！'
  const stranger =
    String(card.userType) !== String(userType) && `该筑基卡只适用于${orlCommon.useName(Number(card.userType))}！`
  const first = card.buyStatus === HELD ? stopped || stranger : stranger || stopped
  if (first) return { content: first, confirmText: first === stranger && card.buyStatus !== HELD ? '知道了' : '确定' }
  if (card.canBuy === 1) return { content: '购买的筑基卡的订单未完成或已购买相同的卡，无法购买！' }
  if (card.limitFlag === 1) return card.leftAmount ? undefined : { content: '来晚一步，卡已被抢光啦！' }
  return card.limitFlag === 0 ? undefined : { content: '卡信息未知，不可购买！' }
}

export function cardUse({ id, createTime, status, orderGoods, cardsGoods }: CardUse) {
  const { usedAmount = 0, leftAmount = 0 } = cardsGoods.usedGoods[0] ?? {}
  const returned = status === 4 || status === 5
  const lines = orderGoods.map((line, at) => ({
    ...line,
    orderBuyType: PAID_IN.money,
    saleType: undefined,
    ...(at === 0 && { count: usedAmount, zhuji: 'zhuji' }),
  }))
  return {
    id,
    createTime,
    returned,
    usedAmount,
    lines,
    statusText: orlCommon.orderStatus(status).orderName,
    amount: money(mul(lines[0]?.price || 0, usedAmount)),
    balance: Number(leftAmount) + (returned ? Number(usedAmount) : 0),
  }
}
export type ShownUse = ReturnType<typeof cardUse>

// What a card costs whom.
import { COMBINATION, type CardCoupon, type ChildCard, type GradePrices, type ListedCard } from '@/api/cardTypes'
import type { StoreCustomer } from '@/api/customers'
import { GRADE } from '@/api/user'
import { add, mul, round, sub, type Amount, plain } from '@/common/money'
import { worth } from '@/features/coupon/vouchers'

type Graded = Pick<StoreCustomer, 'grade' | 'vipGrade' | 'freezeStatus'>
const FROZEN = 2
const GRADE_NAMES = { agentPrice: '总代', prepareAgentPrice: '预备总代', vipPrice: 'VIP用户', price: '普通会员' }

function priceField({ grade, vipGrade, freezeStatus }: Graded): keyof GradePrices {
  if (Number(freezeStatus) === FROZEN) return 'price'
  if (Number(grade) === GRADE.agent) return 'agentPrice'
  if (Number(grade) !== GRADE.vip) return 'price'
  return String(vipGrade) === '0' ? 'prepareAgentPrice' : 'vipPrice'
}
export const gradeNameOf = (customer: Graded) => GRADE_NAMES[priceField(customer)]
export const identityPriceUser = (card: Partial<GradePrices>, customer: Graded) =>
  card[priceField(customer)] ?? card.price ?? 0
export const packagePrice = (child: ChildCard, customer: Graded) =>
  (Number(customer.grade) === GRADE.member ? child.showPrice : undefined) ?? identityPriceUser(child, customer)

export const countPrice = (coupon: CardCoupon | null | undefined, amount: Amount) =>
  coupon ? worth(coupon, amount) : 0

/** A main card's coupon counts on one card, however many are bought. */
export function calculationServiceCharge(order: {
  cardPrice: Amount
  cards: number
  unitPrice: Amount
  units: number
  cardCoupon?: CardCoupon | null
  childCardCoupon?: CardCoupon | null
}) {
  const packages = round(mul(order.unitPrice, order.units))
  const whole = add(mul(order.cardPrice, order.cards), packages)
  const discount = Math.min(
    whole,
    add(countPrice(order.cardCoupon, order.cards && order.cardPrice), countPrice(order.childCardCoupon, packages)),
  )
  return { discountMoney: round(discount), totalMoney: round(sub(whole, discount)) }
}

/** A count of the address, as a whole number from 1 to `most`. */
export const countFrom = (text: string | undefined, most: number) =>
  Math.max(1, Math.min(Math.floor(Number(text)) || 1, most))

interface CouponChoice {
  best: CardCoupon | null
  chosen: CardCoupon | null
  /** What the coupon is for. */
  amount: Amount
}
/** What the sheet says of the choices in its lists; where nothing is chosen, what the best would save. */
export function countDiscountMoney(lists: readonly CouponChoice[]) {
  const offered = lists.filter(({ best }) => best)
  const none = offered.every(({ chosen }) => !chosen)
  const savings = offered.map(({ best, chosen, amount }) => countPrice(none ? best : chosen, amount))
  return {
    state: none ? 'none' : offered.every(({ best, chosen }) => best?.id === chosen?.id) ? 'best' : 'other',
    totalCoupon: none ? 0 : savings.filter(Boolean).length,
    couponPrice: round(savings.reduce(add, 0)),
  } as const
}

/** A card type that is sold in several combinations has a range. */
export function cardPriceText({
  type,
  cardOriginalMoney,
  lowestPrice,
  maximumPrice,
}: Pick<ListedCard, 'type' | 'cardOriginalMoney' | 'lowestPrice' | 'maximumPrice'>) {
  const prices = Number(type) === COMBINATION ? [lowestPrice, maximumPrice] : [cardOriginalMoney]
  return [...new Set(prices.map((price) => `¥${plain(price)}`))].join('~')
}

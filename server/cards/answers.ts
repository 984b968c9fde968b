/*
 * Answers questions about cards: what is sold where, which coupons fit, how much of an order is
 * paid and which held cards can be used. The choice on sale is worked out once from the fixed
 * catalogue, whereas people, orders and held cards are read from the world at each call. Where a
 * user id is given, `cardCustomer` or `orderedFor` settles whom it means. Amounts are reckoned in
 * cents and become yuan in the reply.
 */
import * as orders from '@/api/cardOrders'
import * as types from '@/api/cardTypes'
import { getMultipartPayRecords } from '@/api/payment'
import * as cards from '@/api/serviceCards'
import { getCardStoreList } from '@/api/stores'
import { answer, refuse } from '../answer'
import { storeRecords } from '../booking/places'
import { orderedFor } from '../booking/rights'
import { serviceById } from '../booking/services'
import { mayBeUsedAt } from '../booking/submit'
import { usable } from '../coupon/rules'
import { picture, timeText, yuan } from '../units'
import type { World } from '../world'
import { cardTypeById, cardTypes, priceOf, type CardType } from './cardTypes'
import { couponsFor, heldRecord } from './coupons'
import { cardCustomer } from './customers'
import { boughtCount, cardOrderById, leftOf, soldAt } from './orders'
import { cardTypeRecord, userCardRecord } from './present'
import { cardById, userCards } from './userCards'

/**
 * Leaves 4201 to 4205: specs and packages have no class name, and 4206 is withdrawn.
 */
const onSale = cardTypes.filter(({ className, withdrawn }) => className && !withdrawn)
/**
 * A combination card has no services of its own, so its specs are searched too: 4203 holds service
 * 4105 through 4211's gifts. Specs must not refer back to their combination, or this would never
 * end.
 */
const holds = (type: CardType, serviceId: number): boolean =>
  [...type.services, ...type.gifts].some((one) => one.serviceId === serviceId) ||
  type.specIds.some((id) => holds(cardTypeById(id), serviceId))

answer(types.haldenCardPage, (_, world) => onSale.map((type) => cardTypeRecord(world, type)))
answer(types.getStoreCardList, ({ id, serviceId }, world) => {
  const first = (type: CardType) => Number(holds(type, Number(serviceId)))
  // Cards with the wanted service come first; the sort is stable, so the rest keep the catalogue's
  // order. The classes follow their first card: asking for 4103 puts 年卡 ahead of 次卡. Without a
  // service nothing matches and the order stays.
  const sold = onSale.filter((type) => soldAt(type, id)).sort((a, b) => first(b) - first(a))
  return [...new Set(sold.map(({ className }) => className))].map((className) => ({
    className,
    haldenCardList: sold.filter((type) => type.className === className).map((type) => cardTypeRecord(world, type)),
  }))
})
answer(types.getStemCellsCardId, ({ id, userId }, world) =>
  cardTypeRecord(world, cardTypeById(id), world.visitor && orderedFor(world, userId)),
)
// 0 means sold at this store, 1 not sold there, 2 withdrawn. Withdrawal is tested first, so it
// wins wherever the store is.
answer(types.checkCardRange, ({ cardId, storeId }) =>
  cardTypeById(cardId).withdrawn ? 2 : Number(!soldAt(cardTypeById(cardId), storeId)),
)
answer(getCardStoreList, ({ cardId }) => storeRecords().filter(({ id }) => soldAt(cardTypeById(cardId), id)))
answer(types.getPurchasedCount, ({ userId, cardId }, world) =>
  boughtCount(world, cardCustomer(world, userId), Number(cardId)),
)

function offered(
  world: World,
  {
    cardId,
    businessType,
    belongUserId,
    couponCalcDTO,
  }: Omit<types.CouponQuery, 'businessType'> & { businessType: number },
) {
  const owner = cardCustomer(world, belongUserId)
  const type = cardTypeById(cardId)
  // The price is that of the owner's grade, not the caller's. Only business type 2 multiplies by
  // the count: three of 4201 for a plain member make 3 × 198000 = 594000 cents.
  return couponsFor(world, owner, type, priceOf(type, owner) * (businessType === 2 ? couponCalcDTO.count : 1))
}
answer(types.getAvailableCouponList, (query, world) => {
  const list = offered(world, query).map(heldRecord)
  // The first coupon is given as the best, so this depends on the order in which `couponsFor`
  // returns them.
  return { couponList: list.map((one) => ({ ...one, couponId: one.id })), maxDiscountCoupon: list[0] ?? null }
})
answer(types.checkCouponCanUse, (query, world) => {
  // Worked out anew from the same `offered` as the list, so a coupon that no longer fits is
  // refused even if it was shown before.
  if (!offered(world, query).some(({ voucher }) => voucher.id === String(query.selectedCouponId)))
    refuse('优惠券不可用')
})
answer(types.getPrepareFailureCoupon, ({ userId }, world) => {
  // Only coupons meant for grade 3 alone; a rule that names other grades as well doesn't count.
  // With none, the reply is null and not an empty list.
  const lost = usable(world, cardCustomer(world, userId)).filter(({ rule }) => rule.grades === '3')
  return lost.length ? { couponVOList: lost.map(heldRecord) } : null
})

answer(orders.upgradePopUp, ({ orderId }, world) => cardOrderById(world, orderId).gains)
answer(orders.getBankAccountOfCard, ({ id }, world) => {
  const order = cardOrderById(world, id)
  // `totalMoney` is the whole price and `transferMoney` what is still open, so they differ once a
  // part has been paid.
  return {
    totalMoney: yuan(order.total),
    transferMoney: yuan(leftOf(order)),
    account: '泓屿健康管理（本地测试）',
    accountNumber: '0000 1234 5678 9012',
    bank: '本地测试银行滨江支行',
    remarks: `开卡${order.id}`,
  }
})
answer(getMultipartPayRecords, ({ orderId }, world) => {
  const order = cardOrderById(world, orderId)
  if (!order.parts.length) return null
  // `businessType` is 0 for an order that opens cards and 1 for one that opens none.
  return {
    businessType: Number(!order.cards),
    orderInfo: { totalMoney: yuan(order.total), status: order.status },
    multipartPayment: { totalAmount: yuan(order.total), amount: yuan(leftOf(order)) },
    multipartPaymentRecords: order.parts.map(({ way, amount, at }) => ({
      payType: way,
      amount: yuan(amount),
      payTime: timeText(at),
    })),
  }
})

answer(cards.cardDetails, ({ userCardId }, world) => userCardRecord(world, cardById(world, userCardId)))
answer(cards.getUserStoreCardByType, ({ storeId, userId, type }, world) => {
  const owner = orderedFor(world, userId)
  // One and the same service must be of the wanted type and usable at the store; two services that
  // each meet half don't qualify a card. Sorting comes last because the status is taken from the
  // finished record.
  return userCards(world)
    .filter(({ ownerId }) => ownerId === owner.id)
    .filter((card) =>
      card.services.some(
        (held) => serviceById(held.serviceId).type === Number(type) && mayBeUsedAt(card, held, Number(storeId)),
      ),
    )
    .map((card) => userCardRecord(world, card))
    .sort((a, b) => a.status - b.status)
})

const experience = (id: number, name: string, description: string, pictured: number, price: number) => ({
  id,
  name,
  description,
  cardCover: picture('card', pictured),
  price,
})
// A fixed list apart from `cardTypes`: `cardTypeById` refuses these ids, and the prices go out as
// written, without a conversion to cents.
answer(types.stemCellsCard, () => [
  {
    className: '体验卡',
    stemCellsExperienceCardConfigVOList: [
      experience(4281, '焕活体验卡', '一次专家解读与一次门诊调理的优惠资格', 1, 299),
      experience(4282, '双人体验卡', '可绑定两位挂号人，各享一次优惠', 3, 499),
    ],
  },
  {
    className: '家庭卡',
    stemCellsExperienceCardConfigVOList: [experience(4283, '家庭调理卡', '最多绑定四位家人，两年内六次优惠', 5, 1299)],
  },
])

// Card types, cards and their orders in the app's words.
import { CARD_ORDER, type CardOrderDetail } from '@/api/cardOrders'
import { COMBINATION, type CardSpec, type CardType as CardTypeRecord, type ListedCard } from '@/api/cardTypes'
import type { CardService, UserCardDetail } from '@/api/serviceCards'
import { maskPhone } from '@/common/phone'
import { brandsIdCloud } from '@/common/project'
import type { User } from '../account/users'
import { placeRecord, workplaceOf } from '../booking/places'
import { mayServe } from '../booking/rights'
import { serviceById, serviceRecord } from '../booking/services'
import { gradeName } from '../brands/brands'
import { leads } from '../brands/standings'
import { standing } from '../goods/prices'
import { upgradeFlag, upgradeOffers } from '../goods/upgrades'
import { DAY, dayText, timeText, yuan } from '../units'
import type { World } from '../world'
import { cardTypeById, listedAs, packageOf, pointsFor, priceOf, type CardType, type Grant } from './cardTypes'
import { ruleById, ruleRecord } from './coupons'
import { leftOf, type CardOrder } from './orders'
import { isActive, statusOf, type HeldService, type UserCard } from './userCards'

/**
 * Callers spread this first and write their own keys after it, so a later `price` wins. That is
 * how the package in `offerRecord` and the order in `cardOrderRecord` replace the member price
 * while keeping the other three.
 */
const gradePrices = ({ prices }: CardType) => ({
  price: yuan(prices.member),
  vipPrice: yuan(prices.vip),
  prepareAgentPrice: yuan(prices.prepareAgent),
  agentPrice: yuan(prices.agent),
})
/**
 * The description comes from the type that `listedAs` gives, which can be another one, while the
 * years and the picture are the type's own. The template adds the closing "。" itself, so a
 * description that already ends in one would show two.
 */
export const details = (type: CardType) =>
  `<p>${listedAs(type).description}。</p><p>开卡之日起 ${type.years} 年内有效。到店前请先在应用内预约，凭到店码核销；临时有事可在服务开始前取消，次数原样退回。</p><img src="${type.cover}">`

/**
 * Describes one type without its specs, so `cardTypeRecord` can use it both for the type itself
 * and for the entries of `joinCardList` without recursion. `user` may be undefined and is handed
 * on like that to `priceOf` and `upgradeFlag`. A missing package, coupon list or upgrade offer
 * becomes null.
 */
function offerRecord(world: World, type: CardType, user: User | undefined): CardSpec {
  const extra = packageOf(type)
  const upgrade = upgradeOffers.find(({ id }) => id === type.upgradeOfferId)
  // Own services get 0 and gifts 1. Both end up in the one `haldenCardServiceVOList`, where this
  // number is what tells them apart.
  const offered =
    (cardType: number) =>
    ({ serviceId }: Grant) => {
      const { name, picture } = serviceById(serviceId)
      return { cardType, serviceName: name, servicePic: picture }
    }
  // Only `cardOriginalMoney` and the package's `price` depend on the user; the grade prices and
  // the points are the same for everyone. The gift period is reckoned from `world.now()`, 10 days
  // back to 50 days ahead, so it is open whenever the record is made.
  return {
    ...gradePrices(type),
    id: type.id,
    name: type.name,
    itemName: type.itemName,
    cardCover: type.cover,
    details: details(type),
    quota: type.quota,
    cardOriginalMoney: yuan(priceOf(type, user)),
    validityDate: type.years,
    validityType: 0,
    childCardLimit: type.packageLimit,
    childHaldenCard: extra
      ? {
          ...gradePrices(extra),
          id: extra.id,
          name: extra.name,
          cardCover: extra.cover,
          price: yuan(priceOf(extra, user)),
          showPrice: yuan(extra.prices.member),
        }
      : null,
    haldenCardServiceVOList: [...type.services.map(offered(0)), ...type.gifts.map(offered(1))],
    giftVO: type.coupons.length
      ? {
          name: '开卡有礼',
          startDate: `${dayText(world.now() - 10 * DAY)} 00:00:00`,
          endDate: `${dayText(world.now() + 50 * DAY)} 23:59:59`,
          remarks: '活动期间开卡，优惠券自动放入卡包',
          giftCouponList: type.coupons.map(([id, giftCouponNumber]) => ({
            ...ruleRecord(ruleById(world, id)),
            giftCouponNumber,
          })),
        }
      : null,
    agentUpgradeConfig: upgrade
      ? {
          id: upgrade.id,
          name: upgrade.name,
          type: upgrade.type,
          targetUser: upgrade.targetUser,
          cardsFullReduction: yuan(upgrade.from),
        }
      : null,
    upgradeFlag: upgradeFlag(user),
    upgradeCard: Number(!!upgrade),
    integralMember: pointsFor(type.prices.member),
    integralVip: pointsFor(type.prices.vip),
    integralPrepareAgent: pointsFor(type.prices.prepareAgent),
    integralAgent: pointsFor(type.prices.agent),
  }
}

/**
 * Leaving out `user` prices the card for the visitor, and so does passing undefined, because the
 * default then applies too. The fields of the offer describe the type itself; just the price range
 * and `joinCardList` look at its specs.
 */
export function cardTypeRecord(world: World, type: CardType, user = world.visitor): CardTypeRecord & ListedCard {
  const specs = type.specIds.map(cardTypeById)
  // A type without specs stands in for its own list. Otherwise `Math.min` and `Math.max` would get
  // no arguments and give Infinity and -Infinity. With specs at 800 and 2000 the range is 800 to
  // 2000, whatever the type itself costs.
  const prices = (specs.length ? specs : [type]).map((one) => priceOf(one, user))
  return {
    ...offerRecord(world, type, user),
    type: specs.length ? COMBINATION : 0,
    description: type.description,
    putawayStatus: Number(!type.withdrawn),
    salesStoreScope: Number(!!type.storeIds),
    lowestPrice: yuan(Math.min(...prices)),
    maximumPrice: yuan(Math.max(...prices)),
    joinCardList: specs.map((spec) => offerRecord(world, spec, user)),
  }
}

/**
 * Names and pictures are read from the service's record, the counts from what the card holds.
 * Where `uses` is 0 the service is unlimited: `amountType` is 1 and both amounts are 0, so a
 * `lastAmount` of 0 means used up only when `amountType` is 0.
 */
export function heldServiceRecord(card: UserCard, held: HeldService): CardService {
  const { serviceName, servicePic, briefDescription, type, haldenServiceSkus } = serviceRecord(
    serviceById(held.serviceId),
  )
  // `isActivation` is 0 on a dormant card, and also for groups 3 and 4 until a package is bought,
  // so those services are listed before they can be used.
  return {
    id: held.id,
    userCardId: card.id,
    serviceName,
    servicePic,
    briefDescription,
    haldenServiceType: type,
    haldenServiceSkus,
    amountType: Number(!held.uses),
    totalAmount: held.total,
    lastAmount: held.left,
    isActivation: Number(isActive(card, held)),
    amount: held.uses,
  }
}

export function serviceGroups(card: UserCard) {
  // Keeps the order of `card.services` and gives an empty list, not a missing field, for a group
  // without services.
  const group = (number: number) =>
    card.services.filter((one) => one.group === number).map((one) => heldServiceRecord(card, one))
  return {
    bookingUserHaldenCardServiceVOS1: group(1),
    bookingUserHaldenCardServiceVOS2: group(2),
    bookingUserHaldenCardServiceVOS3: group(3),
    bookingUserHaldenCardServiceVOS4: group(4),
  }
}

export function userCardRecord(world: World, card: UserCard): UserCardDetail & { cardBackdrop: string } {
  // The card stores only its type's id, so name, cover and package prices follow the type as it
  // stands now, not as it was on opening.
  const type = cardTypeById(card.typeId)
  const extra = packageOf(type)
  // The owner must exist, as the fields below are read without a check.
  const owner = world.userById(card.ownerId)!
  // An owner without a standing in this brand counts as grade 3, with `vipGrade` left undefined.
  const { grade = 3, vipGrade } = standing(owner, brandsIdCloud) ?? {}
  const store = placeRecord(card.storeId)
  // `storePic` can hold several pictures joined by commas, of which the first is taken. `endTime`
  // shows a day only, while `statusOf` compares the exact moment and lets a refund outrank expiry.
  // Without a package the flat package fields fall back to empty text or a zero amount, so pages
  // needn't test `childCard` for them.
  return {
    userCardId: card.id,
    cardId: type.id,
    cardName: type.name,
    cardCover: type.cover,
    cardCackdrop: type.backdrop,
    cardBackdrop: type.backdrop,
    status: statusOf(world, card),
    endTime: dayText(card.until),
    storeId: store.id,
    storeName: store.name,
    storePic: store.storePic.split(',')[0]!,
    storeCity: store.city,
    storePhoneCode: store.phoneCode,
    storePhone: store.phone,
    belongUserId: owner.id,
    belongUser: { id: owner.id },
    belongUserName: owner.nickName,
    belongUserAvatar: owner.avatar,
    belongPhone: owner.phone,
    belongUserBrandGradeName: gradeName(grade, vipGrade),
    isRefund: Number(card.packages > 0),
    cardChildCardLimit: type.packageLimit,
    renewYear: card.packages,
    cid: extra?.id ?? '',
    cname: extra?.name ?? '',
    ccardCover: extra?.cover ?? '',
    cprice: yuan(extra ? priceOf(extra, owner) : 0),
    cshowPrice: yuan(extra?.prices.member ?? 0),
    cagentPrice: yuan(extra?.prices.agent ?? 0),
    cvipPrice: yuan(extra?.prices.vip ?? 0),
    childCard: extra && {
      cardCover: extra.cover,
      name: extra.name,
      price: yuan(priceOf(extra, owner)),
      showPrice: yuan(extra.prices.member),
    },
    ...serviceGroups(card),
  }
}

/**
 * An order opens cards, buys package units, or does both. `orderType` follows from the two counts:
 * cards alone give 0, units alone 1, both 2. Amounts such as `totalMoney` and `originalMoney` come
 * from the figures stored in the order, while the grade prices are read from the type at the time
 * of the call.
 */
export function cardOrderRecord(world: World, order: CardOrder): CardOrderDetail {
  const type = cardTypeById(order.typeId)
  // With `cards` at 0 the order is about the package, so the package's name, cover and years are
  // shown. Such an order needs a type that has a package.
  const shown = order.cards ? type : packageOf(type)!
  const owner = world.userById(order.ownerId)!
  const store = placeRecord(order.storeId)
  const buyer = world.userById(order.buyerId)!
  // Compares the buyer's workplace with the store of the order; the owner's workplace plays no
  // part.
  const fromStore = workplaceOf(world, buyer) === order.storeId
  // `multipartPayment` turns 1 as soon as one part is smaller than the total: 500 paid on an order
  // of 2000 sets it, one payment of 2000 doesn't. `userCardId` is filled only when the order has
  // exactly one card, since the field can't name several.
  return {
    ...gradePrices(packageOf(type) ?? type),
    orderId: order.id,
    orderType: order.cards ? (order.units ? 2 : 0) : 1,
    status: order.status,
    payType: order.payType ?? -1,
    createTime: timeText(order.createdAt),
    payTime: order.paidAt ? timeText(order.paidAt) : null,
    replacePay: Number(order.buyerId !== order.ownerId),
    multipartPayment: Number(order.parts.some(({ amount }) => amount < order.total)),
    totalMoney: yuan(order.total),
    totalAmount: yuan(order.total),
    amount: yuan(leftOf(order)),
    buyerId: order.buyerId,
    belongUserId: owner.id,
    userId: owner.id,
    userAvatar: owner.avatar,
    userNickName: owner.nickName,
    // Merely ordering for a stranger doesn't tell their phone.
    userPhone:
      world.visitor && ((order.paidAt && order.buyerId === world.visitor.id) || mayServe(world, owner))
        ? owner.phone
        : maskPhone(owner.phone),
    cardName: shown.name,
    cardCover: shown.cover,
    cardBackdrop: shown.backdrop,
    validityDate: shown.years,
    userCardId: order.userCardIds.length === 1 ? order.userCardIds[0]! : null,
    originalMoney: yuan(order.cardPrice * order.cards),
    openAmount: order.cards,
    price: yuan(shown.prices.member),
    extendAmount: order.units,
    showPrice: yuan(packageOf(type)?.prices.member ?? 0),
    userGradeSnapshot: order.grade,
    vipGrade: order.vipGrade,
    mainOrder:
      order.cards && order.units
        ? {
            cardCover: packageOf(type)!.cover,
            orderType: 1,
            extendAmount: order.units,
            openAmount: 0,
          }
        : null,
    // Once they are given, each stands by itself.
    couponList: (order.cards ? type.coupons : []).flatMap(([id, times]) => {
      const coupon = ruleRecord(ruleById(world, id))
      // With two coupons per card and three cards the count is 6: one entry with `couponNum` 6
      // while unpaid, six entries with `couponNum` 1 in any other status. An order of units alone
      // lists none.
      const count = times * order.cards
      return order.status === CARD_ORDER.unpaid
        ? [{ ...coupon, couponNum: count }]
        : Array.from({ length: count }, () => ({ ...coupon, couponNum: 1 }))
    }),
    openStoreName: store.name,
    upgradeCard: Number(!!type.upgradeOfferId),
    refuseRemark: order.refuseRemark ?? '',
    refuseReason: order.refuseReason ?? '',
    openMainOrderId: order.id,
    scoresTotal: pointsFor(order.total),
    combinationCardId: listedAs(type) === type ? null : listedAs(type).id,
    isBindStore: Number(fromStore),
    isStoreUser: Number(fromStore),
    isTeamUser: Number(leads(world, buyer, owner)),
    haldenStore: store,
  }
}

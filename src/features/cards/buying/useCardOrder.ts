// A card's order: who buys what and where, what it costs, and the way from the order to its payment.
import { computed, ref, shallowRef, toRefs, watch } from 'vue'
import {
  BY_TRANSFER,
  getCardOrderDetail,
  haldenCardOrderSubmit,
  submitBeforeCheck,
  type CardOrderDraft,
} from '@/api/cardOrders'
import { getPrepareFailureCoupon, getPurchasedCount, stemCellsCardId, type CouponQuery } from '@/api/cardTypes'
import type { StoreCustomer } from '@/api/customers'
import { UPGRADE } from '@/api/goods'
import { ASKED_BY, PAY_FOR, STORE_PAY, type StorePay } from '@/api/payment'
import { getFindUserById } from '@/api/serviceCards'
import { getStoreInfoById, type Store } from '@/api/stores'
import type { Id, Decimal } from '@/common/endpoint'
import { money, mul } from '@/common/money'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { brandsIdCloud } from '@/common/project'
import { reasonOf } from '@/common/request'
import { pageStore, storeInfo } from '@/features/stores/stemCells'
import { nav, onLoad, onReturn, pageRef, takeOver, usePage } from '@/platform/pages'
import { bearRefusal } from '@/platform/refusal'
import { idOf } from '@/session/sendOnce'
import { hasLogin, rebrandId, shareType, userInfo } from '@/session/user'
import { cardMessage, MODE, readRenewal, withPackage, type CardMessage } from '../cardMessage'
import { calculationServiceCharge, countFrom, identityPriceUser, packagePrice } from '../cardPrice'
import { orderCard, tellUnpaid } from '../orders/orderOnce'
import { isUpgradeCandidate, tellQuota } from './cardFacts'
import { readCard } from './useCardDetail'
import { useCoupons } from './useCoupons'

/**
 * Caps the number of cards in a combination, and the number of packages as long as the card names
 * no limit.
 */
const MOST = 99

const PRICES = ['cardOriginalMoney', 'price', 'agentPrice', 'prepareAgentPrice', 'vipPrice', 'showPrice'] as const
type Prices = { [key in (typeof PRICES)[number]]?: Decimal }
/**
 * Changes `known` in place. A price that the new answer leaves undefined keeps its earlier figure,
 * so a partial answer can't blank one.
 */
function takePrices(known: Prices, now: Prices) {
  for (const name of PRICES) if (now[name] !== undefined) known[name] = now[name]
}

export function useCardOrder() {
  const { query } = usePage()
  const card = pageRef('card', cardMessage.value).value
  const child = card.childHaldenCard
  /** A ready-made pack names no limit: the card itself does, once it's read. */
  const mostUnits = computed(() => card.childCardLimit ?? MOST)
  const mode = Number(query.score ?? MODE.own)
  const isRenewal = mode === MODE.renewal
  const isCombination = mode === MODE.combination || mode === MODE.combinationForCustomer
  const isStoreReplace = query.isStoreReplace === 'true'
  const mayChangeStore = !isRenewal && !isStoreReplace && query.disableStoreChange !== 'true'
  const customer = takeOver<StoreCustomer>()
  const own = pageRef('choices', {
    byTransfer: false,
    coupon: '' as Id,
    childCoupon: '' as Id,
    num: countFrom(query.num, mostUnits.value),
  })
  // Separate refs let useCoupons write a confirmed choice straight back into `own`.
  const { byTransfer, coupon, childCoupon, num } = toRefs(own.value)
  /** A sale to a customer never becomes an own purchase. */
  const isWhole =
    !!card.id &&
    (!!customer ||
      !(mode === MODE.storeSale || mode === MODE.combinationForCustomer || query.valetEquity || query.isFlag))
  // A function, because the user may log in while the page is open; each call reads the id afresh.
  const buyerId = () => customer?.id ?? userInfo.value.id ?? ''

  // In a renewal the card is already held, so 0 keeps its price out of the charge and stops the
  // query for card coupons.
  const cards = isRenewal ? 0 : isCombination ? countFrom(query.quantity, MOST) : 1
  const cardPrice = computed(() => (customer ? identityPriceUser(card, customer) : (card.cardOriginalMoney ?? 0)))
  const equitySelect = !!child && (isRenewal || !!query.equitySelect || Number(query.isActive) === 1)
  // A renewal takes `child.price` even for a customer: readRenewal has already picked it by the
  // owner's grade, and packagePrice would give a member `showPrice` instead.
  const unitPrice = computed(() => (!child ? 0 : customer && !isRenewal ? packagePrice(child, customer) : child.price))
  const ownStore = pageStore.use()
  const storeData = shallowRef<Partial<Store>>()

  const couponQuery = (cardId: Id, businessType: 1 | 2, price: Decimal, count: number): CouponQuery => ({
    couponCalcDTO: { goodsId: cardId, brandsId: brandsIdCloud, price, count },
    cardId,
    businessType,
    belongUserId: customer?.id ?? '',
  })
  // The query is undefined when no card is bought or the card carries a named gift; useCoupons
  // then sends no request and fills in no choice.
  const cardCoupons = useCoupons('卡片可用券', coupon, (forCheck) =>
    cards && !card.giftVO?.name
      ? couponQuery(card.id!, 1, cardPrice.value, isCombination && !forCheck ? cards : num.value)
      : undefined,
  )
  const childCoupons = useCoupons('权益包可用券', childCoupon, () =>
    equitySelect && child.id ? couponQuery(child.id, 2, unitPrice.value, num.value) : undefined,
  )
  // A card's coupon is measured against one card, a package's against all packages together: 3 at
  // 33.30 make 99.90.
  const couponLists = computed(() => [
    { coupons: cardCoupons, amount: cardPrice.value },
    { coupons: childCoupons, amount: mul(unitPrice.value, num.value) },
  ])
  const loadCoupons = () => Promise.all([cardCoupons.load(), childCoupons.load()])
  // The package coupons are asked for by count, so a new count needs a new list. When the count
  // changes quickly, useCoupons drops the answers to the older ones.
  watch(num, childCoupons.load)

  // `num` is at least 1 from the start, even where no package is taken, so the units must be set
  // to 0 here or the package would be charged.
  const charge = computed(() =>
    calculationServiceCharge({
      cardPrice: cardPrice.value,
      cards,
      unitPrice: unitPrice.value,
      units: equitySelect ? num.value : 0,
      cardCoupon: cardCoupons.chosen,
      childCardCoupon: childCoupons.chosen,
    }),
  )

  // Stays 0 for a card without a quota, and is refreshed by load, so submit compares against the
  // count of the last load.
  let getUserBuyCount = 0
  async function countBought() {
    if (card.quota) getUserBuyCount = (await getPurchasedCount({ userId: buyerId(), cardId: card.id! })).data
  }
  /** Where the store is gone, the buyer chooses another. */
  const readStore = async (storeId: Id) => {
    // Where the store is fixed, a failure is passed on: load rejects and `ready` isn't set.
    const asked = getStoreInfoById({ storeId })
    return (await (mayChangeStore ? asked.catch(bearRefusal) : asked))?.data ?? undefined
  }
  async function loadStore() {
    // A replacement store from the address is used without being noted as the page's own.
    // Otherwise the first load notes the current store in `ownStore`, and later loads keep to it.
    const storeId = (isStoreReplace && query.storeId) || (ownStore.value ||= storeInfo.value.id ?? '')
    storeData.value = isRenewal ? card.storeData : storeId ? await readStore(storeId) : undefined
  }
  // A package chosen on its own page needs nothing more of the held card, hence the empty object.
  // In a combination the answer is the whole card type, so the chosen card is looked up among its
  // `joinCardList`.
  async function readCardAlone(): Promise<CardMessage> {
    if (isRenewal) return card.byPackage ? {} : (await readRenewal(card.userCardId!)).card
    const offered = isStoreReplace ? { upgradeConfigId: card.agentUpgradeConfig?.id } : undefined
    // An undefined customer id or `offered` brings in readCard's defaults: the user's own id, and
    // the flag that asks for the upgrade.
    const { data } = await readCard(query.combinationId ?? card.id!, customer?.id, offered)
    return data.joinCardList.find(({ id }) => id === card.id) ?? data
  }
  // Both requests run side by side. `more` is spread last, so the package chosen on its own page
  // wins over the one that comes with the card.
  async function readOffer() {
    const extension = card.byPackage && stemCellsCardId({ id: child!.id! }).then(({ data }) => withPackage(data))
    const [offer, more] = await Promise.all([readCardAlone(), extension])
    return { ...offer, ...more }
  }
  /** What it costs this buyer by now, what upgrade it brings, and which coupons it takes. */
  async function readPrices() {
    const now = await readOffer().catch(bearRefusal)
    if (now) {
      // What the page already knows wins here and the answer only fills gaps. Prices are the
      // exception and are overwritten next; the upgrade is assigned even when undefined, so one
      // that is no longer offered disappears.
      Object.assign(card, { ...now, ...card })
      takePrices(card, now)
      card.agentUpgradeConfig = now.agentUpgradeConfig
      card.upgradeFlag = now.upgradeFlag
    }
    if (child && now?.childHaldenCard) {
      takePrices(child, now.childHaldenCard)
      // A scheme's pack names none.
      child.id ??= now.childHaldenCard.id
    }
    // Comes after the prices, because the coupon queries send them.
    if (hasLogin.value) await loadCoupons()
  }
  const ready = ref(false)
  // Runs again on each return to the page and after a refused check. `ready` isn't reset
  // meanwhile, so it stays true once the first load has succeeded.
  async function load() {
    if (!isWhole) return nav.back()
    await Promise.all([loadStore(), readPrices(), hasLogin.value && countBought()])
    ready.value = true
  }
  onLoad(load)
  onReturn(load)

  /** The coupons that the buyer would lose by the upgrade that this card brings. */
  async function handleCheckCoupon() {
    // Without an upgrade on this card nothing can be lost, so no request is made. A customer's
    // grades are read anew, while the user's own come from the session.
    if (!card.agentUpgradeConfig || card.upgradeFlag !== UPGRADE.may) return []
    const { userBrandInfos } = customer ? (await getFindUserById({ userId: customer.id })).data : userInfo.value
    return (
      (isUpgradeCandidate(userBrandInfos) &&
        (await getPrepareFailureCoupon({ userId: buyerId() })).data?.couponVOList) ||
      []
    )
  }

  // In a renewal `cardId` is the package's id and the held card goes in `userCardId`; `mainAmount`
  // is then 1, although `cards` is 0, and `isBuyExt` is 0 because the package is itself what is
  // bought.
  const draft = (): CardOrderDraft => ({
    ...charge.value,
    cardId: isRenewal ? child!.id! : card.id!,
    userCardId: isRenewal ? card.userCardId : undefined,
    combinationId: isCombination ? query.combinationId : undefined,
    mainAmount: cards || 1,
    amount: num.value,
    isBuyExt: equitySelect && !isRenewal ? 1 : 0,
    cardCouponId: cardCoupons.chosen?.id ?? '',
    childCardCouponId: childCoupons.chosen?.id ?? '',
    type: customer ? 1 : 0,
    belongUserId: customer?.id ?? '',
    storeId: storeData.value?.id ?? '',
    shareType: shareType.value || 0,
    shareId: rebrandId.value,
    isStore: Number(query.urlType) === 1 ? 1 : '',
    payType: byTransfer.value ? BY_TRANSFER : '',
    upgradeConfigId: card.agentUpgradeConfig?.id,
  })

  async function nextPage(orderId: Id, { totalMoney, storeId, payType }: CardOrderDraft, storePayway?: StorePay) {
    const { upgradeCard } = card
    // A coupon can cover the whole sum, as 50 off a 33.30 package does. There is nothing to pay
    // then, so the way leads straight to success, whatever way of paying was picked.
    if (!totalMoney)
      return isRenewal
        ? pageUrl('stemCellsCloud/renewalSucceeded', { orderId, upgradeCard })
        : pageUrl('stemCellsCloud/cardPaymentSucceeded', { orderId, cardType: mode, upgradeCard })
    const payment = {
      payMoney: money(totalMoney),
      orderId,
      payBusinessType: isRenewal ? PAY_FOR.renewal : PAY_FOR.card,
      source: 'halden',
      paySource: isRenewal ? ASKED_BY.cardRenewal : ASKED_BY.cardPurchase,
      storeId,
      upgradeCard,
    }
    // Tested before the transfer, so a customer who scans gets the payment page even if
    // `byTransfer` is set.
    if (storePayway === STORE_PAY.customerScans)
      return pageUrl('stemCellsCloud/storeManage/customerReg/haldenPayment', { buyCard: 1, ...payment })
    if (payType) return pageUrl('stemCells/payOffSuccess', { orderId })
    // The order stands, so the way goes on without its detail too.
    const { amount = 0, totalAmount = 0 } = (await getCardOrderDetail({ orderId }).catch(() => undefined))?.data ?? {}
    return pageUrl('payment/index', {
      ...payment,
      cardType: mode,
      amount,
      totalAmount,
      isOpenCard: query.isOpenCard,
      isStoreReplace,
    })
  }

  async function submit(storePayway?: StorePay) {
    if (card.quota && getUserBuyCount >= card.quota)
      return (await tellQuota(card, getUserBuyCount, customer, '返回')) || nav.back()
    // Taken once, so that the check, the order and the payment page share the same sums even if
    // the page's choices change meanwhile.
    const body = draft()
    // Gives true when the check passes and undefined after a refusal, when the buyer has been told
    // and the page has been read again.
    async function allowed() {
      const refused = await submitBeforeCheck(body).then(() => undefined, reasonOf)
      if (refused === undefined) return true
      if (!(await tellUnpaid(refused, card.userCardId, !!customer))) await msg.notice(refused, { confirmText: '确定' })
      // The best ones take the place of a coupon that can't be used.
      if (/券.*不可用/.test(refused)) coupon.value = childCoupon.value = ''
      // Must follow the emptied choices: an empty one makes useCoupons take the best coupon of the
      // fresh list.
      await load()
    }
    const orderId = await orderCard(
      { forCustomer: !!customer, ownerId: buyerId(), name: card.name, draft: body },
      () => idOf(haldenCardOrderSubmit(body)),
      allowed,
    )
    await nav.replace(await nextPage(orderId, body, storePayway))
  }

  return {
    ready,
    card,
    customer,
    isRenewal,
    isStoreReplace,
    mayChangeStore,
    cards,
    cardPrice,
    equitySelect,
    unitPrice,
    mostUnits,
    num,
    storeData,
    byTransfer,
    couponLists,
    charge,
    handleCheckCoupon,
    submit,
  }
}

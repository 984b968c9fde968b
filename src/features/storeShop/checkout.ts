// Checking and sending the prepared order of a store's meals or goods.
import { storeProductBuyCount, storeProductshoppingCarCheck, type RefusedLine } from '@/api/cart'
import { storeProductOrderSubmit, submitStoreProductOrderCheck, type StoreOrderDraft } from '@/api/orderSubmit'
import { haldenOrdeProxyrSubmitByStore } from '@/api/proxyOrder'
import { MEALS, ORDER_TYPE, STORE_ORDER, storeOrderList } from '@/api/storeOrders'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'
import type { PayWay } from '@/features/booking/StorePayWay.vue'
import type { BrandLine } from '@/features/cart/brandCart'
import { goodsMoney } from '@/features/goods/cartLines'
import { ASKED_BY, PAY_FOR } from '@/features/payment/payCodes'
import { getPlatform } from '@/platform/device'
import { rebrandId, refereeType, userInfo } from '@/session/user'
import { preparedOrder, type PreparedStoreOrder, type StoreCart } from './storeCart'

export function orderBody(
  { lines, brandsRefereeList }: PreparedStoreOrder,
  { storeId, goodsType, subUserId }: StoreCart,
  { deliveryPhone, remark, payWay }: { deliveryPhone: string; remark: string; payWay?: PayWay },
): StoreOrderDraft {
  const total = String(goodsMoney(lines))
  const userId = userInfo.value.id ?? ''
  return {
    orders: {
      buyerId: subUserId ?? userId,
      ...(subUserId && { proxyUserId: userId, storePaySource: payWay ?? '' }),
      goodsMoney: total,
      totalMoney: total,
      buyType: 1,
      invoiceType: 0,
      useFCardGoodsListJson: '',
      useFoundationCardList: '',
      type: goodsType === MEALS ? ORDER_TYPE.meal : ORDER_TYPE.product,
      jumpExpressFee: 1,
      deliveryPhone,
      storeId,
      reduceMoney: 0,
      remark,
      orderSourceType: 2,
      phoneType: { ios: 2, android: 1 }[getPlatform()],
    },
    orderGoods: lines.map((line) => ({ ...line, goodsId: line.id, count: line.amount, detailRichText: '' })),
    promoterId: rebrandId.value,
    sourceType: refereeType.value,
    brandsRefereeList,
  }
}

export interface Hindrance {
  title: string
  /** 1 can't be ordered, 2 too many, 3 a warning. */
  limitType: 1 | 2 | 3
  limitProduct: (BrandLine & { tipList: string[] })[]
}

/** The first of the three checks that names a line. */
export async function proIntercept(body: StoreOrderDraft, lines: readonly BrandLine[]): Promise<Hindrance | undefined> {
  const counted = {
    skuCodes: lines.map(({ skuCode }) => skuCode).join(),
    counts: lines.map(({ amount }) => amount).join(),
    storeId: body.orders.storeId,
    userId: body.orders.buyerId,
  }
  const [order, count, stock] = await Promise.all([
    submitStoreProductOrderCheck(body),
    storeProductBuyCount(counted),
    storeProductshoppingCarCheck(counted),
  ])
  const named = (refused: readonly RefusedLine[] | null) =>
    lines.flatMap((line) => {
      const own = refused?.filter(({ skuCode }) => String(skuCode) === String(line.skuCode)) ?? []
      return own.length ? [{ ...line, tipList: own.flatMap(({ tipList }) => tipList) }] : []
    })
  const unorderable = named(order.data)
  const tooMany = count.code ? lines.map((line) => ({ ...line, tipList: [count.msg] })) : named(count.data)
  const found: Hindrance[] = [
    { limitType: 1, title: `抱歉，以下商品（${unorderable.length}件）无法下单购买`, limitProduct: unorderable },
    { limitType: 2, title: '请调整商品的购买数量', limitProduct: tooMany },
    { limitType: 3, title: '请注意以下商品情况，是否继续下单？', limitProduct: named(stock.data) },
  ]
  return found.find(({ limitProduct }) => limitProduct.length)
}

const goodsOf = (lines: readonly { skuCode: string; count: number }[]) =>
  lines
    .map(({ skuCode, count }) => `${skuCode}×${count}`)
    .sort()
    .join()

const unpaid = async ({ orders }: StoreOrderDraft) =>
  (await storeOrderList({ page: 1, limit: 10, type: orders.type, status: STORE_ORDER.unpaid })).data.records

/** The order that an unanswered attempt has placed after all, also before a reload. */
export async function placedBefore(body: StoreOrderDraft) {
  const { former } = preparedOrder.value
  if (!former) return
  return (await unpaid(body)).find(
    ({ id, buyerId, orderGoodsList }) =>
      !former.includes(id) &&
      String(buyerId) === String(body.orders.buyerId) &&
      goodsOf(orderGoodsList) === goodsOf(body.orderGoods),
  )?.id
}

/** Sends the prepared order and answers its id. */
export async function place(body: StoreOrderDraft) {
  const former = preparedOrder.value.former ?? (await unpaid(body)).map(({ id }) => id)
  preparedOrder.value = { ...preparedOrder.value, former }
  try {
    return (await (body.orders.proxyUserId ? haldenOrdeProxyrSubmitByStore : storeProductOrderSubmit)(body)).data
  } catch (failure) {
    // A browser repeats a request by itself when the line breaks, so even a refusal may follow an order.
    const id = await placedBefore(body).catch(() => undefined)
    if (id === undefined) throw failure
    return id
  }
}

/** Where a store's order is paid: at the cashier, or by the customer at the store's code. */
export function paymentUrl(
  { id, totalMoney, storeId }: { id: Id; totalMoney: string | number; storeId: Id },
  paySource: number = ASKED_BY.catering,
  payWay?: PayWay,
) {
  const keys = {
    payMoney: totalMoney,
    orderId: id,
    payBusinessType: PAY_FOR.storeGoods,
    source: 'storemall',
    paySource,
  }
  if (payWay === '0') return pageUrl('stemCellsCloud/storeManage/customerReg/haldenPayment', { ...keys, storeId })
  return pageUrl('payment/index', { ...keys, storePayWay: payWay, storeId, isStoreReplace: payWay && 'true' })
}

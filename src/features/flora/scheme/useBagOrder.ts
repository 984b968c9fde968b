// A bag's way to the checkout: what can't be had is left out, and goods of different companies are ordered apart.
import { shallowRef } from 'vue'
import { payCompanyCheck, type PayCompanyGroup } from '@/api/cart'
import { PAID_IN } from '@/api/orders'
import { checkMallOrder, type OrderToCheck, type RefusedGoods } from '@/api/orderSubmit'
import type { BagGoods } from '@/api/schemes'
import type { Id } from '@/common/endpoint'
import { round } from '@/common/money'
import { whileLoading } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { pick } from '@/common/util'
import { usualAddress } from '@/features/address/address'
import { receiver } from '@/features/address/receiver'
import { source } from '@/features/cart/checkout/orderDraft'
import { prepareCheckout } from '@/features/cart/checkout/orderPreparation'
import { checkCartLines } from '@/features/cart/shownCart'
import { linesToCheck } from '@/features/goods/cartLines'
import { sheetFor } from '@/kit/dialogs/sheetFor'
import { leadsTo, nav } from '@/platform/pages'
import { userInfo } from '@/session/user'
import { totalPrice } from './bags'

const CHECKOUT = '/pages/cart/confirmOrder'

/**
 * `amount` already covers all portions: 2 pieces in a bag taken 3 times make 6. Goods without a
 * skuCode need at least one stock entry, since the first one's id stands in.
 */
const lineOf = (goods: BagGoods, portions: number) => ({
  id: goods.id,
  name: goods.name || goods.goodsName || '',
  thumPic: goods.thumPic,
  price: goods.goodsDetailPriceVO.price,
  amount: goods.bagGoodsAmount * portions,
  skuCode: goods.skuCode || goods.goodsSkuStockList[0]!.id,
  isLettering: goods.isLettering && goods.letteringMsg ? 1 : 0,
  letteringMsg: goods.letteringMsg ?? '',
  addTime: goods.addTime,
})

/**
 * The order that is sent for checking only. Both sums are the price of the goods, with no freight
 * or reduction.
 */
function draftOf(bag: readonly BagGoods[], portions: number): OrderToCheck {
  const total = round(totalPrice(bag, portions))
  return {
    orders: {
      buyerId: userInfo.value.id ?? '',
      ...receiver(usualAddress()),
      goodsMoney: total,
      totalMoney: total,
      expressFee: '0.00',
      buyType: PAID_IN.money,
      useScores: 0,
      reduceMoney: '0.00',
      promotionList: '',
      remark: '',
      invoiceType: 0,
      useFoundationCardList: '',
      useFCardGoodsListJson: '',
      ...source(),
    },
    orderGoods: bag.map((goods) => {
      // The same lineOf serves the later checks in `go`, so that all of them see equal amounts and
      // sku codes.
      const line = lineOf(goods, portions)
      return {
        goodsId: line.id,
        count: line.amount,
        ...pick(line, 'name', 'price', 'thumPic', 'skuCode', 'isLettering', 'letteringMsg'),
        ...pick(goods, 'deliverWeight', 'deliverVolume', 'packageBoxWeight', 'weight'),
        ...pick(goods, 'buyType', 'buyCostPrice', 'orderType', 'scoreAmount', 'exchangePrice'),
        ...source(),
      }
    }),
    promoterId: '',
    sourceType: 0,
    brandsRefereeList: [],
  }
}

/**
 * Ids are compared as strings, since an Id may come as a number or as text.
 */
const among = (ids: Id[], { id }: BagGoods) => ids.some((one) => String(one) === String(id))

/** `mayOrder` is asked before each try. */
export function useBagOrder(mayOrder: () => boolean) {
  /** Without `orderRest` nothing of the bag can be had. */
  const refused = shallowRef<{ goods: RefusedGoods[]; orderRest?: () => Promise<void> }>()
  const split = sheetFor<{ groups: PayCompanyGroup[]; order: (group: PayCompanyGroup) => Promise<void> }>()
  leadsTo(CHECKOUT)

  // Two questions stand before the checkout: which goods are refused, and whether several
  // companies are to be paid. Either can end this run and leave the next step to the user, whose
  // choice starts again at `order` with a smaller bag.
  async function go(bag: readonly BagGoods[], portions: number) {
    const lines = bag.map((goods) => lineOf(goods, portions))
    const goods = (await checkMallOrder(draftOf(bag, portions))).data ?? []
    if (goods.length) {
      const rest = bag.filter(
        (one) =>
          !among(
            goods.map(({ goodsId }) => goodsId),
            one,
          ),
      )
      // The rest passes through every check again. If all goods were refused, `orderRest` is
      // undefined.
      refused.value = { goods, orderRest: rest.length ? () => order(rest, portions) : undefined }
      return
    }
    const groups = (await payCompanyCheck(linesToCheck(lines, { isSelect: 1 }))).data ?? []
    // One group, or none, needs no choice and goes straight on to the checkout.
    if (groups.length > 1) {
      return split.open({
        groups,
        // The group's lines only tell which goods belong to it. The order is made from the bag's
        // own goods, because lineOf multiplies by the portions itself.
        order: ({ shoppingCarVOlist }) =>
          order(
            bag.filter((one) =>
              among(
                shoppingCarVOlist.map((line) => line.id),
                one,
              ),
            ),
            portions,
          ),
      })
    }
    // The checkout gets the prepared lines handed over with the navigation, so preparing must be
    // finished before the page opens.
    const prepared = await prepareCheckout((await checkCartLines(lines)).flatMap((group) => group.shoppingCarVOlist))
    await nav.push(pageUrl(CHECKOUT, { atOnce: true }), { hand: prepared })
  }

  // The former refusal is cleared first, so it disappears even when `mayOrder` then says no.
  async function order(bag: readonly BagGoods[], portions: number) {
    refused.value = undefined
    if (!mayOrder()) return
    await whileLoading(() => go(bag, portions))
  }
  return { refused, split, order }
}

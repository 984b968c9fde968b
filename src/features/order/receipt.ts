// An order shown to a friend: a card with a link to it, or a receipt with a code.
import { getShareOrderInfo, MALL_ORDER, PAID_IN, type SharedOrder, type SharedOrderGoods } from '@/api/orders'
import type { Id } from '@/common/endpoint'
import { orDash, piecesText } from '@/common/money'
import { orlCommon } from '@/common/names'
import { pageUrl } from '@/common/pageUrl'
import { orlData } from '@/common/project'
import { skuText } from '@/features/goods/sku'
import { centred, column, line, ON_GREEN, on, picture, qr, roundPicture, row, SOFT, text } from '@/features/share/board'
import { popUpShare } from '@/features/share/popUpShare'
import { poster } from '@/features/share/poster'
import type { Board } from '@/platform/painter'
import { underReview } from '@/session/common'
import { userInfo } from '@/session/user'
import { buyerName } from './teamRecords'

/** "2503100001" → "250****001"; what isn't digits and small letters stays readable. */
export const encipherOrderId = (id: unknown) => {
  // A numeric id gives an empty text too, not a masked number.
  if (typeof id !== 'string') return ''
  // Seven characters are the least that leave one to hide between the three kept at either end.
  // The length is preserved: ten characters give 3 + 4 stars + 3. A capital letter or a hyphen
  // anywhere leaves the whole id as it is.
  return /^[\da-z]{7,}$/.test(id) ? id.slice(0, 3) + '*'.repeat(id.length - 6) + id.slice(-3) : id
}

/**
 * `??` falls back to `status` just for null or undefined, so a `newStatus` of 0 still counts.
 */
export const sharedStatus = ({ newStatus, status, subStatus }: SharedOrder) =>
  orlCommon.orderStatus(newStatus ?? status, subStatus).orderName

/**
 * A tuple for rest parameters: both price functions take the same order and line, and
 * sharedPrice() passes its own straight on to sharedMoney().
 */
type Priced = [
  order: Pick<SharedOrder, 'oneBuyPromotionId' | 'buyType' | 'setMealId'>,
  line: Pick<SharedOrderGoods, 'price' | 'goodsSkuStock'>,
]

/** What a piece has cost that was paid in money alone. */
export function sharedMoney(...[{ oneBuyPromotionId, buyType, setMealId }, { price, goodsSkuStock: sku }]: Priced) {
  // Undefined means that no price in money alone is known, and sharedPrice() goes on to points by
  // it.
  if (!sku) return
  // This comes before the look at `buyType`: a newcomers' order shows the line's own price even
  // when its `buyType` says points.
  if (oneBuyPromotionId) return price
  // A set meal takes the line's price, 50.00 in the tests, and other orders the SKU's, 60.00.
  // Without a positive SKU price neither is given, not even for a set meal.
  if ((buyType === PAID_IN.money || buyType === PAID_IN.cash) && Number(sku.price) > 0)
    return setMealId ? price : sku.price
}

/** What a piece has cost, in money, points or both. */
export function sharedPrice(...[order, goods]: Priced) {
  const [{ buyType }, sku, paid] = [order, goods.goodsSkuStock, sharedMoney(order, goods)]
  if (paid !== undefined) return `￥${orDash(paid)}`
  if (!sku || (buyType !== PAID_IN.points && buyType !== PAID_IN.both)) return ''
  // The amount is compared as a number because the text "0.00" is truthy and would otherwise add
  // "+￥0.00".
  const money = buyType === PAID_IN.both && Number(sku.exchangePrice) > 0 ? `￥${sku.exchangePrice}` : ''
  // Empty parts are filtered out, so the plus sign stands only between two real ones:
  // "300积分+￥9.90", but "300积分" when no money is added.
  return [sku.integralAmount && `${sku.integralAmount}积分`, money].filter(Boolean).join('+')
}

/**
 * Any state other than paid and completed falls back to the "transmitted" picture, unpaid and
 * closed ones included.
 */
const statePicture = (status: number) =>
  `/static/images/${{ [MALL_ORDER.paid]: 'notTransmit', [MALL_ORDER.completed]: 'select' }[status] ?? 'transmitted'}.png`

/**
 * Describes the receipt as nested rows and columns without fetching anything. It draws at most
 * three lines of goods; with more, a total follows that is counted over all of them, not just
 * those drawn.
 */
const orderReceipt = (order: SharedOrder, link: string): Board => {
  const { nickName, avatar } = userInfo.value
  const lines = order.orderGoodsList ?? []
  const fact = (name: string, value: unknown) =>
    row({ justifyContent: 'space-between', gap: 20, marginTop: 12 }, text(name, 24, { color: SOFT }), text(value, 24))
  // The count of split orders is added from two up: 3 gives "套餐订单：已拆3单", 1 just "套餐订单". Without a
  // `setMealId` the value is falsy, and the row below then depends on the brand's name.
  const setMeal =
    order.setMealId && `套餐订单${order.setMealOrderCount > 1 ? `：已拆${order.setMealOrderCount}单` : ''}`
  return column(
    { width: 630, padding: 32, ...on('/static/images/detail-bg-youhua.png') },
    row(
      { gap: 20, paddingBottom: 28, color: ON_GREEN },
      roundPicture(avatar, 80),
      line(`${buyerName(userInfo.value) ?? nickName ?? ''}分享的订单回执`, 30, { flex: 1, fontWeight: 600 }),
    ),
    column(
      { padding: 28, borderRadius: 24, background: '#fff' },
      fact('订单号', encipherOrderId(order.id)),
      fact('下单时间', order.createTime),
      row(
        { justifyContent: 'space-between', marginTop: 28 },
        text('订单商品', 28, { fontWeight: 600 }),
        row({ gap: 8 }, picture(statePicture(order.status), 32, 32), text(sharedStatus(order), 26)),
      ),
      ...(lines.length && (order.brandsName || setMeal)
        ? [row({ gap: 16, marginTop: 16 }, text(order.brandsName, 26), text(setMeal, 22, { color: '#117d73' }))]
        : []),
      ...lines
        .slice(0, 3)
        .map((goods) =>
          row(
            { gap: 20, marginTop: 20 },
            picture(goods.thumPic, 112, 112, { borderRadius: 12, flex: 'none' }),
            column(
              { flex: 1, minWidth: 0 },
              line(goods.name, 26),
              line(skuText(goods.goodsSkuStock?.properties), 22, { color: SOFT }),
              row(
                { justifyContent: 'space-between' },
                text(sharedPrice(order, goods), 26),
                text(`x ${goods.count ?? ''}`, 22, { color: SOFT }),
              ),
            ),
          ),
        ),
      ...(lines.length > 3
        ? [
            text(`共${piecesText(lines)}件商品`, 24, {
              marginTop: 20,
              color: SOFT,
              textAlign: 'center',
            }),
          ]
        : []),
      centred({ marginTop: 32 }, qr(link, 200), text('扫描二维码看订单详情', 24, { marginTop: 12, color: SOFT })),
    ),
    row(
      {
        alignSelf: 'center',
        gap: 12,
        marginTop: 28,
        padding: '8px 28px',
        borderRadius: 40,
        background: '#117d73',
        color: '#fff',
      },
      picture('/static/images/logo_white.png', 120, 40, { objectFit: 'contain' }),
      text(`${orlData.projectName}  商城`, 24),
    ),
  )
}

/** Offers the ways to show somebody an order. */
export function shareOrder(id: Id, imageUrl?: string) {
  // The same address serves the shared link and the poster.
  const href = pageUrl('order/shareOrderDetail', { orderId: id })
  const isReviewed = underReview()
  return popUpShare.open({
    type: 2,
    isUrl: true,
    href,
    imageUrl,
    poptitle: '分享至',
    title: `好友${userInfo.value.nickName ?? ''}分享的订单`,
    summary: '点击查看订单详情',
    isReviewed,
    // The order's details are requested when a poster is asked for, not when the popup opens. The
    // poster waits for them, so it doesn't open if the request fails. The link for the QR code
    // comes from the poster's callback, not directly from `href`.
    async toPoster() {
      const { data } = await getShareOrderInfo({ orderId: id, userId: userInfo.value.id! })
      await poster.open({ isUrl: true, href, isReviewed, board: ({ link }) => orderReceipt(data, link) })
    },
  })
}

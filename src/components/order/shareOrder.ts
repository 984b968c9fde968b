// An order as others see it: its link, and a receipt whose code leads to the same page.
import { getShareOrderInfo, type SharedOrder, type SharedOrderGoods } from '@/api/orders'
import type { Id } from '@/common/endpoint'
import { orlCommon } from '@/common/names'
import { orlData } from '@/common/project'
import { skuText } from '@/common/sku'
import { centred, column, GREEN, line, on, picture, qr, round, row, SOFT, text } from '@/components/share/board'
import { refereeId } from '@/components/share/links'
import { popUpShare } from '@/components/share/popUpShare'
import { poster } from '@/components/share/poster'
import { userInfo } from '@/store/user'

/** An order number that others may see: its ends. */
export function encipherOrderId(id: unknown) {
  if (typeof id !== 'string') return ''
  return /^[0-9a-z]{7,}$/.test(id) ? id.slice(0, 3) + '*'.repeat(id.length - 6) + id.slice(-3) : id
}

type Paid = Pick<SharedOrder, 'buyType' | 'setMealId' | 'oneBuyPromotionId'>
/** Money, points or both, by what the order was paid with. */
export function receiptPrice({ buyType, setMealId, oneBuyPromotionId }: Paid, { price, goodsSkuStock: sku }: Pick<SharedOrderGoods, 'price' | 'goodsSkuStock'>) {
  if (!sku) return ''
  if (Number(oneBuyPromotionId) > 0) return `￥${price}`
  if (buyType === 1 || buyType === 4) return Number(sku.price) > 0 ? `￥${setMealId ? price : sku.price}` : ''
  const money = buyType === 3 && Number(sku.exchangePrice) > 0 && `￥${sku.exchangePrice}`
  return [sku.integralAmount && `${sku.integralAmount}积分`, money].filter(Boolean).join('+')
}

function orderReceipt(order: SharedOrder, link: string) {
  const { avatar, realName, nickName } = userInfo.value
  const lines = order.orderGoodsList ?? []
  const count = lines.reduce((sum, one) => sum + Number(one.count), 0)
  const { orderName } = orlCommon.orderStatus(order.newStatus ?? order.status, order.subStatus)
  const statePicture = { 1: 'notTransmit', 3: 'select' }[order.status] ?? 'transmitted'
  const split = order.setMealOrderCount > 1 ? `：已拆${order.setMealOrderCount}单` : ''
  return column({ width: 630, padding: 32, ...on('/static/images/detail-bg-youhua.png') },
    row({ gap: 20 }, round(avatar, 88), column({ flex: 1, minWidth: 0 }, line(`${realName || nickName || ''}分享的订单回执`, 30, { fontWeight: 600 }),
      text(`订单号 ${encipherOrderId(String(order.id))}\n下单时间 ${order.createTime}`, 22, { color: SOFT }))),
    column({ margin: '32px 0', padding: 28, borderRadius: 24, background: '#fff' },
      row({ gap: 10 }, text('订单商品', 28, { flex: 1, fontWeight: 600 }), picture(`/static/images/${statePicture}.png`, 36, 36), text(orderName, 26, { color: GREEN })),
      row({ gap: 16, marginTop: 12 }, text(order.brandsName, 24, { color: SOFT }), ...(order.setMealId ? [text(`套餐订单${split}`, 22, { padding: '2px 16px', borderRadius: 20, background: '#fff3ea', color: '#ff8b3d' })] : [])),
      ...lines.slice(0, 3).map(one => row({ gap: 20, marginTop: 20 }, picture(one.thumPic, 120, 120, { borderRadius: 12 }),
        column({ flex: 1, minWidth: 0 }, line(one.name, 26), line(skuText(one.goodsSkuStock?.properties), 22, { color: SOFT }),
          row({ justifyContent: 'space-between' }, text(receiptPrice(order, one), 26, { fontWeight: 600 }), text(`x ${one.count}`, 24, { color: SOFT }))))),
      ...(lines.length > 3 ? [text(`共${count}件商品`, 24, { marginTop: 20, color: SOFT, textAlign: 'center' })] : [])),
    centred({}, qr(link, 180), text('扫描二维码看订单详情', 24, { margin: '12px 0 24px', color: SOFT })),
    row({ justifyContent: 'center', gap: 16 }, picture('/static/images/logo.png', 40, 40, { borderRadius: 10 }), text(`${orlData.projectName}  商城`, 24)))
}

/** Also called popupShare. */
export function shareOrder({ id, thumPic }: { id: Id; thumPic?: string }) {
  const link = { isUrl: true, href: `pages/order/shareOrderDetail?orderId=${id}&refereeId=${refereeId()}` }
  async function toPoster() {
    const { data } = await getShareOrderInfo({ orderId: id, userId: userInfo.value.id! })
    await poster.open({ ...link, board: (code) => orderReceipt(data, code.link) })
  }
  return popUpShare.open({ ...link, type: 2, poptitle: '分享至', title: `好友${userInfo.value.nickName ?? ''}分享的订单`, summary: '点击查看订单详情', imageUrl: thumPic, toPoster })
}

// What a cashier says that the money is for.
import { PAY_FOR } from '@/api/payment'
import type { Id } from '@/common/endpoint'
import type { KnownOrder } from '@/features/order/orderDetail'
import type { PaymentQuery } from './payWays'

const KINDS: Record<number, string> = {
  [PAY_FOR.foundationCard]: '筑基卡',
  [PAY_FOR.proposal]: '检测提案',
  [PAY_FOR.donation]: '公益支持',
  [PAY_FOR.experienceCard]: '体验卡',
  [PAY_FOR.examination]: '体检套餐',
  [PAY_FOR.card]: '开卡',
  [PAY_FOR.renewal]: '激活权益包',
  [PAY_FOR.clinicVisit]: '预约服务',
  [PAY_FOR.storeVisit]: '预约服务',
  [PAY_FOR.device]: '设备体验',
  [PAY_FOR.detection]: 'AI检测',
  [PAY_FOR.storeGoods]: '门店商品',
}

/** What a cashier takes the money for; of somebody else's order it says who gets it: the order itself doesn't know the buyer's name. */
export function paidFor({ payBusinessType, orderId }: PaymentQuery, order: KnownOrder | undefined, me: Id | undefined) {
  const goods = order?.orderGoodsBrandsVO?.flatMap(({ orderGoods }) => orderGoods) ?? []
  if (!order || !goods[0]) return `${KINDS[Number(payBusinessType)] ?? '订单'} ${orderId}`
  const what = goods.length > 1 ? `${goods[0].name} 等${goods.length}种商品` : goods[0].name
  return !order.buyerId || String(order.buyerId) === String(me) ? what : `${what}，收货人：${order.receiverName}`
}

// Only the older pages': where PayPal leads back to.
import { PAY_FOR } from '@/api/payment'
import { pageUrl } from '@/common/pageUrl'

const BY_KIND: Record<number, string> = {
  [PAY_FOR.examination]: pageUrl('stemCells/physical/physicalOrderList', { type: -1, isPhysicalSuccess: true }),
  [PAY_FOR.experienceCard]: pageUrl('stemCells/experienceCardManagement', { act: 0 }),
}
const BY_GOODS: Record<string, string> = {
  0: pageUrl('order/myOrder', { status: 1, source: 'order' }),
  1: pageUrl('score/order/order', { status: 1, source: 'score' }),
  2: pageUrl('order/newOrder', { status: 1, source: 'product' }),
  3: pageUrl('poppetTest/my', { tib: 1 }),
  6: '/pages/poppetTest/index',
}

/** Where somebody wants to go who comes back from PayPal's page. */
export function afterPaypal({ payBusinessType, goodstype = '' }: { payBusinessType?: string; goodstype?: string }) {
  return BY_KIND[Number(payBusinessType)] ?? BY_GOODS[goodstype] ?? '/pages/tabBar/index'
}

// The ways of paying, as pages offer them and orders name them.
import { PAY_TYPE, PAY_WAY } from '@/api/payment'

export interface PayWay {
  name: string
  logo: string
  /** `PAY_WAY`, unless a channel takes its place in the request. */
  payType: number
  /** Stands above this way and those that follow. */
  title?: string
}

export const payList = {
  storeValue: {
    name: '储值支付',
    logo: '/static/images/storedValue.png',
    payType: PAY_WAY.storedValue,
    title: '国内在线支付',
  },
  wxPay: { name: '微信支付', logo: '/static/images/weixin.png', payType: PAY_WAY.wechat },
  aliPayOff: { name: '支付宝', logo: '/static/images/alipay.png', payType: PAY_WAY.alipay },
  friendPay: { name: '好友代付', logo: '/static/images/daifutubiao.png', payType: PAY_WAY.friend },
  quickPay: { name: '快捷支付', logo: '/static/images/llpay-icon.jpg', payType: PAY_WAY.quickPay },
  paypayFu: { name: 'PayPal支付', logo: '/static/images/payPal.png', payType: PAY_WAY.payPal, title: '国外在线支付' },
} satisfies Record<string, PayWay>
export type PayWayKey = keyof typeof payList

/** How an order was paid, by `PAY_TYPE`. From 7 on a code means something else from one kind of order to the next. */
export const paidThrough: Record<number, string> = {
  [PAY_TYPE.storedValue]: '储值支付',
  [PAY_TYPE.wechat]: '微信支付',
  [PAY_TYPE.alipay]: '支付宝支付',
  [PAY_TYPE.nothing]: '无需支付(筑基卡)',
  [PAY_TYPE.payPal]: 'paypal支付',
  [PAY_TYPE.quickPay]: '连连支付',
}

// The codes by which a page asks for money. They travel as text in addresses: compare them as numbers.

/** `paySource`: which pages ask for the money. */
export const ASKED_BY = {
  cardPurchase: 1,
  cardRenewal: 2,
  examination: 4,
  chainOrder: 5,
  mallOrder: 6,
  pointsOrder: 7,
  storeCard: 10,
  renewedCard: 11,
  clinicList: 12,
  booking: 13,
  serviceList: 14,
  storeList: 15,
  storeGoods: 16,
  detection: 17,
  onlineMall: 18,
  catering: 19,
} as const

export interface PayWay {
  name: string
  logo: string
  /** The code in the payment request, unless a channel takes its place. */
  payType: string
  /** Stands above this way and those that follow. */
  title?: string
}

export const payList = {
  storeValue: { name: '储值支付', logo: '/static/images/storedValue.png', payType: '3', title: '国内在线支付' },
  wxPay: { name: '微信支付', logo: '/static/images/weixin.png', payType: '1' },
  aliPayOff: { name: '支付宝', logo: '/static/images/alipay.png', payType: '2' },
  friendPay: { name: '好友代付', logo: '/static/images/daifutubiao.png', payType: '99' },
  quickPay: { name: '快捷支付', logo: '/static/images/llpay-icon.jpg', payType: '6' },
  paypayFu: { name: 'PayPal支付', logo: '/static/images/payPal.png', payType: '5', title: '国外在线支付' },
} satisfies Record<string, PayWay>
export type PayWayKey = keyof typeof payList

/** The fused channels, in which the provider's own screen does the rest. */
export const FUSED = { wx: 12, zfb: 13 } as const

// The ways of paying: what each sends, and whom it hands the payment to. What came of it is payment.ts's matter.
import { ASKED_BY, COMPANY, getStoreIdAppid, getWeixinOpenid, PAY_FOR, PAY_WAY, type PaymentStart } from '@/api/payment'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { appId, orlData } from '@/common/project'
import type { Failure } from '@/common/request'
import { inWeChat } from '@/platform/device'
import { nav } from '@/platform/pages'
import {
  hasProvider,
  openMiniProgram,
  paymentProviders,
  payOutside,
  payWith,
  type PaymentProvider,
} from '@/platform/payments'
import { askIdentity, payInWeChat, takeIdentity, type SignedPayment } from '@/platform/wechat'
import { userInfo } from '@/session/user'
import { getWechatPayWay, initPayWay, isFused, namedCompany, notBegun } from './payChannels'
import type { PayWayKey } from './payCodes'
import type { Payment } from './payment'
import { isOfPoints, ofItsMall } from './payRoutes'
import { forPlugin, miniProgramPath, quickPayPage } from './payTargets'
import { alipayPage } from './webAlipay'

/** What a cashier is opened with, all of it text. */
export interface PaymentQuery {
  payMoney: string
  orderId: string
  payBusinessType: string
  paySource?: string
  source?: string
  cardType?: string
  physicalsId?: string
  /** Of a card order: what is still due, and the whole. */
  amount?: string
  totalAmount?: string
  /** Anything: the order is paid in parts. */
  TimesPay?: string
  storePayWay?: string
  storeId?: string
  /** Of a store's order: meals or goods, by `ORDER_TYPE`. */
  type?: string
  isStoreReplace?: string
  /** Who has asked for it, where somebody pays an order that isn't theirs. */
  forFriend?: string
}

export interface PayArguments {
  keyName: PayWayKey
  /** It has been found right. */
  payPwd?: string
  /** The part that is paid now, and whether it's the rest. */
  customAmount?: string
  isLastPart?: boolean
}

/** Who pays in WeChat's browser, for each paying company. */
const openids = new Map<number, string>()

/** Mall orders have a page of their own that leads to Alipay, and says how to get out of WeChat. */
const hasOwnPage = ({ payBusinessType, forFriend }: PaymentQuery) =>
  Number(payBusinessType) === PAY_FOR.mallOrder && !forFriend

/** Why a way of paying can't work in this browser; "" when it can. */
export function whyNotHere(way: PayWayKey, query: PaymentQuery) {
  const has = (provider: PaymentProvider) => paymentProviders().includes(provider)
  if (way === 'wxPay' && !inWeChat() && !has('wxpay')) return '请在微信中打开后使用'
  // WeChat opens no page of Alipay's.
  return way === 'aliPayOff' && inWeChat() && !has('alipay') && !hasOwnPage(query) ? '请在浏览器中打开订单付款' : ''
}

/** The wallet was to take the money, and never said whether it has. */
export const UNHEARD: Failure = { code: 1, msg: '', status: 0, told: true }

/** A window that has lost its connection is an answer that got lost. */
const heard = async (word: Promise<boolean | undefined>) => (await word) ?? Promise.reject(UNHEARD)
/** The phone's own payment window says whether the money has gone. */
function askProvider(provider: PaymentProvider, order: PaymentStart) {
  msg.hideLoading()
  return heard(payWith(provider, order))
}
/** Not the chain's goods, which go to the company of their order. */
const isChainService = ({ source, paySource }: PaymentQuery) =>
  source === 'halden' && Number(paySource) !== ASKED_BY.chainOrder

/** In WeChat's own browser, which first has to say who pays. */
async function payInBrowser(payment: Payment, args: PayArguments) {
  const { source, storeId, payBusinessType } = payment.query
  // A store's sales go to a company that only the server knows.
  const ofStore = source === 'storemall' && storeId ? (await getStoreIdAppid({ storeId })).data : undefined
  const named = isChainService(payment.query) && (await namedCompany(payBusinessType))
  const company = ofStore ?? (named || payment.goodsPayCompany || (source === 'halden' ? COMPANY.chain : COMPANY.mall))
  if (!openids.has(company)) {
    const code = takeIdentity()
    if (!code) {
      askIdentity(appId[company]!)
      return
    }
    openids.set(company, (await getWeixinOpenid({ code, company })).data.openid)
  }
  const { data } = await payment.send(args, {
    payType: 'jsapi',
    openid: openids.get(company),
    payCompany: ofStore ? undefined : company,
  })
  msg.hideLoading()
  return heard(payInWeChat(data as SignedPayment))
}

/** Each tells whether the money has gone; nothing when the user stays, or pays elsewhere and comes back. */
export const payBy: Record<PayWayKey, (payment: Payment, args: PayArguments) => Promise<boolean | undefined>> = {
  async storeValue(payment, args) {
    await payment.send(args, { payPwd: args.payPwd })
    return true
  },

  async aliPayOff(payment, args) {
    // A browser has no window of Alipay's own: there a page leads to it.
    const inBrowser = !paymentProviders().includes('alipay')
    if (inBrowser && hasOwnPage(payment.query)) {
      msg.hideLoading()
      const { orderId, payMoney } = payment.query
      await nav.replace(pageUrl('pay/pay', { orderId, payMoney, ...ofItsMall(payment.query) }), { secret: true })
      return
    }
    const company = payment.goodsPayCompany
    const payWay = (await isFused(payment.kind, payment.query.orderId))
      ? PAY_WAY.fusedAlipay
      : company
        ? await initPayWay(company, 'zfb')
        : PAY_WAY.alipay
    const payCompany = (await namedCompany(payment.query.payBusinessType)) || company || undefined
    const { data } = await payment.send(args, { payWay, payCompany, payType: inBrowser ? 'wap' : 'app' })
    if (inBrowser) return payment.openWebPage(alipayPage(data, payWay))
    return Number(payWay) === PAY_WAY.fusedAlipay
      ? payment.leaveFor(() => payOutside('alipay', forPlugin(data)))
      : askProvider('alipay', data)
  },

  async wxPay(payment, args) {
    if (inWeChat()) return payInBrowser(payment, args)
    if (!hasProvider('wxpay')) return
    const { source, payBusinessType, payMoney, forFriend } = payment.query
    const inMiniProgram = (channel: Id) =>
      payment.leaveFor(() =>
        openMiniProgram({
          id: orlData.smallId,
          type: orlData.smallType,
          path: miniProgramPath(payment.query, channel, args.customAmount),
        }),
      )
    if (isOfPoints(payment.query)) return inMiniProgram((await getWechatPayWay()).payway)
    let company = payment.goodsPayCompany
    let channel: Id = ''
    if (await isFused(payment.kind, payment.query.orderId)) {
      channel = PAY_WAY.fusedWeChat
      company = (isChainService(payment.query) && (await namedCompany(payBusinessType))) || company
    } else if (isChainService(payment.query)) {
      const { payway, paycompany } = await getWechatPayWay(payBusinessType)
      channel = payway
      company = paycompany || company
    } else if (company) channel = await initPayWay(company, 'wx')

    if (Number(channel) === PAY_WAY.fusedWeChat) {
      if (Number(args.customAmount ?? payMoney) < 1)
        throw notBegun('微信支付不能少于一块钱，请选择其他支付方式进行支付!')
      const { data } = await payment.send(args, { payWay: channel, payCompany: company || undefined })
      return payment.leaveFor(() => payOutside('wxpay', forPlugin(data)))
    }
    if (source === 'storemall' || forFriend || payment.kind === PAY_FOR.proposal) {
      const { data } = await payment.send(args, {
        payWay: channel || PAY_WAY.wechat,
        payCompany: company || undefined,
      })
      return askProvider('wxpay', data)
    }
    return inMiniProgram(channel)
  },

  async paypayFu(payment, args) {
    const { data } = await payment.send(args, { payType: 'wap' })
    return payment.openPayPal(String(data))
  },

  async quickPay(payment, args) {
    const { data } = await payment.send(args, { payType: 'wap' })
    return payment.openWebPage(quickPayPage(data, 'wap'))
  },

  async friendPay(payment) {
    await nav.push(
      pageUrl('replace/subPayment/index', {
        orderId: payment.query.orderId,
        sourceUrl: 'order',
        userId: userInfo.value.id,
        isSpecial: payment.goodsPayCompany === COMPANY.special,
      }),
    )
    return undefined
  },
}

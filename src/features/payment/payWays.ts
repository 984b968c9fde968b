// The ways of paying: what each sends, and whom it hands the payment to. payment.ts chooses one, and finds out what came of it.
import { shallowReactive } from 'vue'
import {
  ASKED_BY,
  COMPANY,
  financePayForAnotherApi,
  financePaymentApi,
  getStoreIdAppid,
  getWeixinOpenid,
  PAY_FOR,
  PAY_WAY,
  type Payment as Sent,
  type PaymentStart,
} from '@/api/payment'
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
import { WAIT } from '@/platform/started'
import { askIdentity, payInWeChat, takeIdentity, type SignedPayment } from '@/platform/wechat'
import { userInfo } from '@/session/user'
import { getWechatPayWay, initPayWay, isFused, namedCompany, notBegun } from './payChannels'
import { payList, type PayWayKey } from './payCodes'
import { openPayment, SETTLING, wordLost, type ownMark } from './payOutcome'
import { isOfPoints, ofItsMall } from './payRoutes'
import { forPlugin, miniProgramPath, quickPayPage } from './payTargets'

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

/** Why a way of paying can't work in this browser; "" when it can. */
export function whyNotHere(way: PayWayKey, { payBusinessType, forFriend }: PaymentQuery) {
  const has = (provider: PaymentProvider) => paymentProviders().includes(provider)
  if (way === 'wxPay' && !inWeChat() && !has('wxpay')) return '请在微信中打开后使用'
  // Mall orders have a web page that leads to Alipay.
  const isLedThere = Number(payBusinessType) === PAY_FOR.mallOrder && !forFriend
  return way === 'aliPayOff' && !isLedThere && !has('alipay') ? '当前浏览器不支持' : ''
}

/** The wallet was to take the money, and never said whether it has. */
export const UNHEARD: Failure = { code: 1, msg: '', status: 0, told: true }

export abstract class PayWays {
  goodsPayCompany: number | '' = ''
  /**
   * `paying`: from the tap until the money has gone, or surely won't. `elsewhere`: in another app or on a web page; when this
   * page shows again, it has to find out what came of it. `done`: the way has led on.
   */
  step: 'choosing' | 'paying' | 'elsewhere' | 'done' = 'choosing'
  /** How long the server may be at work on what was sent and got no answer; 0 before that. */
  protected patience = 0
  /** How this payment is told from others under the same number. */
  protected own: Awaited<ReturnType<typeof ownMark>>

  readonly query: PaymentQuery
  constructor(query: PaymentQuery) {
    this.query = shallowReactive(query)
  }

  protected get kind() {
    return Number(this.query.payBusinessType)
  }

  private send({ customAmount = this.query.payMoney, keyName }: PayArguments, more: Partial<Sent> = {}) {
    const { payBusinessType, orderId, source, storePayWay, TimesPay, forFriend } = this.query
    const request = source === 'storemall' || forFriend ? financePayForAnotherApi : financePaymentApi
    this.patience = keyName === 'storeValue' ? WAIT : SETTLING
    openPayment(this.query, this.patience, this.own)
    return request({
      payBusinessType,
      payWay: payList[keyName].payType,
      payMoney: customAmount,
      payType: 'app',
      orderId,
      mix: TimesPay ? 1 : undefined,
      isNotPayForAnother: storePayWay,
      ...more,
    })
  }

  // The ways, by their keys. Each tells whether the money has gone; nothing when the user stays, or pays elsewhere and comes back.

  async storeValue(args: PayArguments) {
    await this.send(args, { payPwd: args.payPwd })
    return true
  }

  async aliPayOff(args: PayArguments) {
    // A browser has no window of Alipay's own: there a page of ours leads to it.
    if (!paymentProviders().includes('alipay') && this.kind === PAY_FOR.mallOrder && !this.query.forFriend) {
      msg.hideLoading()
      const { orderId, payMoney } = this.query
      await nav.replace(pageUrl('pay/pay', { orderId, payMoney, ...ofItsMall(this.query) }))
      return
    }
    if (!hasProvider('alipay')) return
    const company = this.goodsPayCompany
    const payWay = (await isFused(this.kind, this.query.orderId))
      ? PAY_WAY.fusedAlipay
      : company
        ? await initPayWay(company, 'zfb')
        : PAY_WAY.alipay
    const payCompany = (await namedCompany(this.query.payBusinessType)) || company || undefined
    const { data } = await this.send(args, { payWay, payCompany })
    return Number(payWay) === PAY_WAY.fusedAlipay
      ? this.leaveFor(() => payOutside('alipay', forPlugin(data)))
      : this.askProvider('alipay', data)
  }

  async wxPay(args: PayArguments) {
    if (inWeChat()) return this.payInBrowser(args)
    if (!hasProvider('wxpay')) return
    const { source, paySource, payBusinessType, payMoney, forFriend } = this.query
    let company = this.goodsPayCompany
    let channel: Id = ''
    if (isOfPoints(this.query)) channel = (await getWechatPayWay()).payway
    else if (source === 'halden' && Number(paySource) !== ASKED_BY.chainOrder) {
      const { payway, paycompany } = await getWechatPayWay(payBusinessType)
      channel = payway
      company = paycompany || company
    }
    if (await isFused(this.kind, this.query.orderId)) channel = PAY_WAY.fusedWeChat
    else if (!channel && company) channel = await initPayWay(company, 'wx')

    if (Number(channel) === PAY_WAY.fusedWeChat) {
      if (Number(args.customAmount ?? payMoney) < 1)
        throw notBegun('微信支付不能少于一块钱，请选择其他支付方式进行支付!')
      const { data } = await this.send(args, { payWay: channel, payCompany: company || undefined })
      return this.leaveFor(() => payOutside('wxpay', forPlugin(data)))
    }
    if (source === 'storemall' || forFriend || this.kind === PAY_FOR.proposal) {
      const { data } = await this.send(args, {
        payWay: channel || PAY_WAY.wechat,
        payCompany: company || undefined,
      })
      return this.askProvider('wxpay', data)
    }
    return this.leaveFor(() =>
      openMiniProgram({
        id: orlData.smallId,
        type: orlData.smallType,
        path: miniProgramPath(this.query, channel, args.customAmount),
      }),
    )
  }

  /** In WeChat's own browser, which first has to say who pays. */
  private async payInBrowser(args: PayArguments) {
    const { source, storeId } = this.query
    // A store's sales go to a company that only the server knows.
    const ofStore = source === 'storemall' && storeId ? (await getStoreIdAppid({ storeId })).data : undefined
    const company = ofStore ?? (this.goodsPayCompany || (source === 'halden' ? COMPANY.chain : COMPANY.mall))
    if (!openids.has(company)) {
      const code = takeIdentity()
      if (!code) {
        askIdentity(appId[company]!)
        return
      }
      openids.set(company, (await getWeixinOpenid({ code, company })).data.openid)
    }
    const { data } = await this.send(args, {
      payType: 'jsapi',
      openid: openids.get(company),
      payCompany: ofStore ? undefined : company,
    })
    msg.hideLoading()
    return this.heard(payInWeChat(data as SignedPayment))
  }

  /** The phone's own payment window says whether the money has gone. */
  private askProvider(provider: PaymentProvider, order: PaymentStart) {
    msg.hideLoading()
    return this.heard(payWith(provider, order))
  }
  /** A window that has lost its connection is an answer that got lost. */
  private async heard(word: Promise<boolean | undefined>) {
    return (await word) ?? Promise.reject(UNHEARD)
  }

  private async leaveFor(open: () => Promise<unknown>) {
    msg.hideLoading()
    this.step = 'elsewhere'
    // The phone may throw this page away meanwhile.
    wordLost(this.query, this.own)
    await open()
    return undefined
  }

  async paypayFu(args: PayArguments) {
    const { data } = await this.send(args, { payType: 'wap' })
    return this.openPayPal(String(data))
  }

  async quickPay(args: PayArguments) {
    const { data } = await this.send(args, { payType: 'wap' })
    return this.openWebPage(quickPayPage(data, 'wap'))
  }

  protected openPayPal(url: string) {
    return this.openWebPage(url)
  }

  private async openWebPage(url: string) {
    return this.leaveFor(() => nav.push(pageUrl('payment/web-pay', { url })))
  }

  async friendPay() {
    await nav.push(
      pageUrl('replace/subPayment/index', {
        orderId: this.query.orderId,
        sourceUrl: 'order',
        userId: userInfo.value.id,
        isSpecial: this.goodsPayCompany === COMPANY.special,
      }),
    )
    return undefined
  }
}

// Paying in the browser of WeChat or Alipay. The amount is always the loaded order's.
import {
  COMPANY,
  getStoreIdAppid,
  getWeixinOpenid,
  PAY_FOR,
  PAY_WAY,
  publicPaymentApi,
  publicPaymentApi2,
  publicPaymentApi3,
  type Payment,
} from '@/api/payment'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { appId } from '@/common/project'
import { getWechatPayWay, initPayWay, isFused, namedCompany, notBegun } from '@/features/payment/payChannels'
import { AWAY, note, paysAgain, closePayment, UNKNOWN } from '@/features/payment/payOutcome'
import { alipayPage } from '@/features/payment/webAlipay'
import { leaveForAddress } from '@/platform/addresses'
import { inAlipay, inWeChat } from '@/platform/device'
import { asOwnWork, nav } from '@/platform/pages'
import { askIdentity, payInWeChat, takeIdentity } from '@/platform/wechat'
import { isCard, type LinkedOrder } from './linkedOrder'
import { signedForWeChat, type WeChatStart } from './signed'

export type Receipt = Pick<LinkedOrder, 'totalMoney' | 'storeName'>
type OrderToPay = Receipt & Pick<LinkedOrder, 'orderId' | 'payBusinessType' | 'storeId' | 'goodsPayCompany'>

const STORE_MALL = 'storemall'
/** The wallet that can pay here; without one the user has been told. */
export function walletFor(source?: string) {
  if (inAlipay()) return 'zfb'
  if (inWeChat() && source !== STORE_MALL) return 'wx'
  msg.toast(source === STORE_MALL ? '请使用支付宝扫码打开此页面' : '请使用支付宝/微信扫码打开此页面')
}
type Wallet = 'wx' | 'zfb'
const FUSED = { wx: PAY_WAY.fusedWeChat, zfb: PAY_WAY.fusedAlipay }

interface Channel {
  payWay: Id
  /** Whose WeChat account asks who pays. */
  company: Id
  payCompany?: Id
  request: typeof publicPaymentApi
}

/**
 * Chooses the pay way, the companies and the call to send with. The order of the branches counts:
 * a store's own sale and the store mall are settled before the kind is looked at, and cards before
 * the bookings and goods that are left.
 */
async function channelOf(
  { orderId, payBusinessType: kind, goodsPayCompany, storeId }: OrderToPay,
  wallet: Wallet,
  source?: string,
): Promise<Channel> {
  const plain = wallet === 'wx' ? PAY_WAY.wechat : PAY_WAY.alipay
  // A store's own sale goes to the store's company, which the server knows.
  if (source !== STORE_MALL && kind === PAY_FOR.staffOrder && !goodsPayCompany)
    return {
      payWay: plain,
      company: wallet === 'wx' ? (await getStoreIdAppid({ storeId })).data : '',
      request: source === 'shoppingmall' && wallet === 'zfb' ? publicPaymentApi : publicPaymentApi2,
    }
  const paycompany = await namedCompany(String(kind))
  // The company named for the kind goes before the order's own; '' when there is neither.
  const payCompany = paycompany || goodsPayCompany || ''
  if (source === STORE_MALL) return { payWay: plain, company: '', payCompany, request: publicPaymentApi2 }
  if (isCard(kind)) {
    // Of the cards, a renewal paid in WeChat has its pay way asked for; a first purchase uses the
    // fused one, and a renewal in Alipay the plain one.
    const isDrawn = kind !== PAY_FOR.card && wallet === 'wx'
    const payWay = isDrawn
      ? (await getWechatPayWay(String(kind))).payway
      : kind === PAY_FOR.card
        ? FUSED[wallet]
        : plain
    return { payWay, company: payCompany || COMPANY.chain, payCompany, request: publicPaymentApi3 }
  }
  // A booking names no company: it is the chain's.
  const own = goodsPayCompany || COMPANY.chain
  const fused = await isFused(kind, orderId)
  return {
    payWay: fused ? FUSED[wallet] : wallet === 'wx' ? await initPayWay(own, 'wx') : plain,
    company: paycompany || own,
    payCompany: paycompany || own,
    request: own === COMPANY.chain ? publicPaymentApi3 : publicPaymentApi2,
  }
}

/** Resolves when the browser has left for the wallet, or WeChat's window has closed. */
export async function payInWallet(order: OrderToPay, wallet: Wallet, source?: string) {
  const { orderId, payBusinessType, totalMoney, storeId, storeName } = order
  const payment = { payBusinessType: String(payBusinessType), orderId: String(orderId), payMoney: totalMoney }
  /** There the money may go; whoever comes back can be here before the server has heard of it. */
  async function leaveFor(address: string) {
    // The leaving is begun before anything is noted: if the address can't be opened, the error
    // says so and no payment is left on record as under way.
    const leaving = leaveForAddress(address)
    if (!leaving) throw notBegun('支付页面打不开，没有扣款')
    note(payment, 'lost', undefined, AWAY)
    await asOwnWork(leaving)
  }
  // Taken before the question below, so that an attempt that is given up doesn't leave its code to
  // a later one: WeChat accepts a code once.
  const code = takeIdentity()
  if (!(await paysAgain(payment))) return
  msg.dataLoading('支付中...')
  try {
    const { payWay, company, payCompany, request } = await channelOf(order, wallet, source)
    // The pay way may come as text, hence the Number.
    const fused = Number(payWay) === FUSED[wallet]
    const send = async (more: Pick<Payment, 'payType' | 'openid'>) =>
      (
        await request({
          ...more,
          payBusinessType,
          payWay,
          payMoney: totalMoney,
          orderId,
          payCompany,
          isNotPayForAnother: 1,
          source: source === STORE_MALL ? source : undefined,
        })
      ).data

    // Alipay needs no openid, so it leaves before the steps for WeChat. Without the await,
    // `finally` would hide the loading sign while the browser is still on its way.
    if (wallet === 'zfb') return await leaveFor(alipayPage(await send({ payType: 'wap' }), payWay))
    // Stands before the identity is asked for, to spare the buyer that detour: 0.99 is refused
    // here, 1.00 goes on. Cards are exempt.
    if (fused && !isCard(payBusinessType) && Number(totalMoney) < 1) throw notBegun('微信支付不能少于一块钱!')
    // Without a code this call ends by going to WeChat for one, and a later call that finds the
    // code makes the payment.
    if (!code) return askIdentity(appId[company] ?? appId[COMPANY.mall]!)
    // An openid belongs to one WeChat account, so the company here is the one whose app id the
    // code was asked with.
    const { openid } = (await getWeixinOpenid({ code, company })).data
    const start = await send({ payType: 'jsapi', openid })
    if (fused) return await leaveFor(String(start))
    msg.hideLoading()
    const signed = await signedForWeChat(start as WeChatStart)
    // Noted before the window opens, so that a page that dies meanwhile leaves a payment of
    // unknown outcome and not an untouched order. A plain false closes the note, true turns it
    // into 'taken', and undefined leaves it as 'lost'.
    note(payment, 'lost')
    const paid = await payInWeChat(signed)
    if (paid === false) closePayment(payment, false)
    if (!paid) return msg.toast(paid === undefined ? UNKNOWN : '支付未完成，可以再试一次')
    note(payment, 'taken')
    // Paid is paid: nothing can be tapped until the next page is there.
    msg.dataLoading('支付成功')
    // The receipt is handed over from the loaded order. Awaiting the move keeps the loading sign
    // up until the next page is there, as `finally` takes it away.
    await nav.replace(pageUrl('stemCellsCloud/storeManage/customerReg/paymentSuccesed', { storeId }), {
      hand: { totalMoney, storeName } satisfies Receipt,
    })
  } finally {
    msg.hideLoading()
  }
}

// WeChat's own browser: who the user is there, and its payment window.
import { leaveAsking, takeAnswer } from './history'

interface Bridge {
  invoke: (name: string, values: object, answer: (reply: { err_msg: string }) => void) => void
}
const bridge = () => (globalThis as { WeixinJSBridge?: Bridge }).WeixinJSBridge

/** What the server has signed for one payment. */
export type SignedPayment = {
  appid: string
  timestamp: string
  noncestr: string
  package: string
  signType: string
  paySign: string
}

/** Leaves for WeChat, which leads back to this page with a code that says who the user is. */
export function askIdentity(appid: string) {
  const state = crypto.randomUUID()
  const asked = new URLSearchParams({
    appid,
    redirect_uri: `https://${location.host}${location.pathname}${location.search}`,
    response_type: 'code',
    scope: 'snsapi_base',
    state,
  })
  void leaveAsking(state, `https://open.weixin.qq.com/connect/oauth2/authorize?${asked}#wechat_redirect`)
}

let identity: string | undefined
/** Whether this page was opened by WeChat's answer. True once. */
export function cameWithIdentity() {
  identity = takeAnswer()?.get('code') ?? undefined
  return Boolean(identity)
}

/** The code is good for one use. */
export function takeIdentity() {
  const code = identity
  identity = undefined
  return code
}

const WORD = 'get_brand_wcpay_request:'
/** True when the money has gone, false when it hasn't, and nothing where nobody says. */
export function payInWeChat({ appid, timestamp, noncestr, package: prepared, signType, paySign }: SignedPayment) {
  return new Promise<boolean | undefined>((resolve) => {
    const pay = () =>
      bridge()!.invoke(
        'getBrandWCPayRequest',
        {
          appId: appid,
          timeStamp: timestamp,
          nonceStr: noncestr,
          package: prepared,
          signType,
          paySign,
        },
        ({ err_msg: outcome }) => resolve(String(outcome).startsWith(WORD) ? outcome === `${WORD}ok` : undefined),
      )
    if (bridge()) pay()
    else document.addEventListener('WeixinJSBridgeReady', pay, { once: true })
  })
}

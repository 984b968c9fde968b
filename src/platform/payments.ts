import { choose } from './choose'
import { request } from './http'
import { toast } from './messages'
import { fire, top } from './openPages'

export type PaymentProvider = 'wxpay' | 'alipay'

const NAMES: Record<PaymentProvider, string> = { wxpay: '微信', alipay: '支付宝' }

/** Who can take money on this phone. The local back end has stand-ins. */
export const paymentProviders = () => (__LOCAL__ ? (Object.keys(NAMES) as PaymentProvider[]) : [])

/** Whether this phone has the provider; says so when it hasn't. */
export function hasProvider(provider: PaymentProvider) {
  const there = paymentProviders().includes(provider)
  if (!there) toast(`当前环境不支持${NAMES[provider]}操作!`)
  return there
}

/** Pays with what the server prepared for this provider; true when the money has gone, nothing when its word got lost. */
export async function payWith(provider: PaymentProvider, order: unknown): Promise<boolean | undefined> {
  if (!hasProvider(provider) || !__LOCAL__) return false
  const chosen = await choose(['确认支付', '支付失败'], {
    title: `${NAMES[provider]}支付`,
    note: '本地环境，不会真的扣款',
  })
  const result = chosen === undefined ? 'cancelled' : (['paid', 'failed'] as const)[chosen]
  const { status, body } = await request({ url: '/dev/pay', method: 'POST', data: { order, result } }).catch(() => ({
    status: 0,
    body: {},
  }))
  if (result === 'paid' && (!status || status >= 500)) return
  if (status !== 200) toast((body as { error?: string }).error ?? '支付失败')
  return status === 200 && result === 'paid'
}

/**
 * Pays in the provider's own app or mini program. What came of it isn't told: the user comes back, the page shows again,
 * and the order knows. False when there is no such app.
 */
export async function payOutside(provider: PaymentProvider, order: unknown): Promise<boolean> {
  if (!paymentProviders().includes(provider)) return !!(await payWith(provider, order))
  fire(top.value, 'hide')
  await payWith(provider, order)
  fire(top.value, 'show')
  return true
}

/** Opens a WeChat mini program at a path; used to pay there. */
export const openMiniProgram = (program: { id: string; path: string; type?: number }) =>
  payOutside('wxpay', program.path)

// Which company receives the money, and by which of its channels.
import { getConfigs, type ConfigMap } from '@/api/config'
import { ASKED_BY, checkOrderOrigin, COMPANY, FUSED_ORIGIN, getPayWay, PAY_FOR, PAY_WAY } from '@/api/payment'
import type { Id } from '@/common/endpoint'
import type { Failure } from '@/common/request'
import type { KnownOrder } from '@/features/order/orderDetail'

/** Points orders always pay the mall. Nothing but mall orders has a company of its own. */
export function initCompany(paySource: Id | undefined, order?: Pick<KnownOrder, 'goodsPayCompany'>): number | '' {
  const family = Number(paySource)
  if (family === ASKED_BY.pointsOrder) return COMPANY.mall
  return family === ASKED_BY.mallOrder || family === ASKED_BY.chainOrder ? (order?.goodsPayCompany ?? '') : ''
}

/** A payment that isn't begun; the app says why, and the user can choose another way. */
export const notBegun = (msg: string): Failure => ({ code: 1, msg, status: 0, told: false })

const draw = (codes: readonly string[]) =>
  codes[Math.floor(Math.random() * codes.length)] ?? Promise.reject(notBegun('该支付方式暂不可用，请选择其他支付方式'))

/** One of the company's channels for WeChat or Alipay, another one each time. */
export async function initPayWay(company: Id, kind: 'wx' | 'zfb' = 'wx') {
  const { data } = await getPayWay({ company })
  return draw(data[kind])
}

function companyIn({ openCardPayCompanySwitch: company }: ConfigMap, payBusinessType: Id): number | '' {
  const named = payBusinessType !== '' && (company?.ext1 ?? '').split(',').some((kind) => kind === payBusinessType)
  return company?.value === 'on' && named ? Number(company.ext2) : ''
}
/** The company to which the settings have some business kinds paid, by whichever way. */
export const namedCompany = async (payBusinessType: Id) => companyIn((await getConfigs()).data, payBusinessType)

/** The channel for WeChat payments of the store chain and the points mall. What goes to a company of the settings takes the fused one. */
export async function getWechatPayWay(payBusinessType: Id = ''): Promise<{ payway: Id; paycompany: number | '' }> {
  const settings = (await getConfigs()).data
  const { 'wx-random-pay': channels, openCardPayCompanySwitch } = settings
  if (!channels || !openCardPayCompanySwitch) throw notBegun('该支付方式暂不可用，请选择其他支付方式')
  const paycompany = companyIn(settings, payBusinessType)
  if (paycompany !== '') return { payway: PAY_WAY.fusedWeChat, paycompany }
  return { payway: await draw((channels.ext1 ?? '').split(',').filter(Boolean)), paycompany }
}

/** The provider's own screen takes the money for cards, and for orders that come from elsewhere. */
export const isFused = async (kind: number, orderId: Id) =>
  kind === PAY_FOR.card || (kind === PAY_FOR.mallOrder && (await checkOrderOrigin({ orderId })).data === FUSED_ORIGIN)

// Which ways of paying a cashier offers.
import { ASKED_BY, PAY_FOR, type PaySwitches } from '@/api/payment'
import { GRADE } from '@/api/user'
import type { KnownOrder } from '@/features/order/orderDetail'
import type { PayWayKey } from './payCodes'

export interface Facts {
  /** `payBusinessType`, `paySource` and `source` of the payment. */
  kind: number
  family: number
  seller: string
  /** What is still due of a card order. */
  amount: number
  isStoreReplace: boolean
  switches: PaySwitches
  /** The paying company's channels, where the payment has a company. */
  channels?: { wx: readonly string[]; zfb: readonly string[] }
  /** The user's grades in the brands: 1 general agent, 2 VIP, 3 member. */
  grades: readonly number[]
  platform: 'android' | 'ios'
  /** Where a mall order is paid. */
  order?: Pick<KnownOrder, 'orderGoodsBrandsVO'>
}

export interface Rules {
  /** The last row that applies holds, in its order. */
  ways: readonly (readonly [when: (facts: Facts) => boolean, ways: readonly PayWayKey[]])[]
  /** A way without a rule shows. */
  shows: Partial<Record<PayWayKey, (facts: Facts) => boolean>>
}

/** What there is for such a payment; not each way shows to everybody. */
export const listedWays = ({ ways }: Rules, facts: Facts) => ways.findLast(([when]) => when(facts))![1]
export const offeredWays = (rules: Rules, facts: Facts) =>
  listedWays(rules, facts).filter((way) => rules.shows[way]?.(facts) ?? true)

const { cardPurchase, examination, mallOrder, pointsOrder, storeList, detection } = ASKED_BY
const askedBy =
  (...families: number[]) =>
  ({ family }: Facts) =>
    families.includes(family)
const payFor =
  (...kinds: number[]) =>
  ({ kind }: Pick<Facts, 'kind'>) =>
    kinds.includes(kind)
const always = () => true
/** More than WeChat takes at once. */
const bigCard = ({ family, amount }: Facts) => family === cardPurchase && amount > 5000
const inStore = payFor(PAY_FOR.storeGoods, PAY_FOR.storeVisit)
const refusedByChain = ({ seller, switches }: Facts) =>
  seller === 'halden' && switches.haldenAppWeixinPay?.value === 'off'

/** Whoever has a grade is offered stored value by the grade alone, whatever the switch says. */
export const mayPayStored = ({ grades, switches, kind }: Pick<Facts, 'grades' | 'switches' | 'kind'>) =>
  grades.length
    ? grades.some((grade) => grade === GRADE.agent || grade === GRADE.vip)
    : switches.pointsPaySwitch?.value === 'on' && !inStore({ kind })

export const cashierRules: Rules = {
  ways: [
    [always, ['storeValue', 'wxPay', 'aliPayOff', 'quickPay']],
    [bigCard, ['storeValue', 'aliPayOff', 'quickPay']],
    [askedBy(storeList), ['wxPay', 'aliPayOff']],
    [askedBy(examination, detection), ['storeValue', 'wxPay', 'aliPayOff']],
    [askedBy(mallOrder, pointsOrder), ['storeValue', 'wxPay', 'aliPayOff', 'friendPay', 'paypayFu']],
    [({ isStoreReplace }) => isStoreReplace, ['wxPay', 'aliPayOff']],
    [payFor(PAY_FOR.staffOrder, PAY_FOR.storeGoods, PAY_FOR.storeVisit), ['storeValue', 'aliPayOff', 'wxPay']],
  ],
  shows: {
    storeValue: mayPayStored,
    wxPay: (facts) =>
      !refusedByChain(facts) &&
      facts.channels?.wx.length !== 0 &&
      !payFor(PAY_FOR.detection)(facts) &&
      !askedBy(pointsOrder)(facts) &&
      !inStore(facts),
    aliPayOff: ({ switches, channels }) => switches.aliPaySwitch?.value === 'on' && channels?.zfb.length !== 0,
    quickPay: ({ switches }) => switches.llpaySwitch?.value === 'on',
    paypayFu: ({ switches }) => switches.paypalSwitch?.value === 'on',
  },
}

export const partPaymentRules: Rules = {
  ways: [
    [always, ['storeValue', 'wxPay', 'aliPayOff', 'quickPay']],
    [bigCard, ['storeValue', 'aliPayOff', 'quickPay']],
    [askedBy(examination), ['storeValue', 'wxPay', 'aliPayOff']],
  ],
  shows: {
    storeValue: ({ switches }) => switches.pointsPaySwitch?.value === 'on',
    wxPay: (facts) =>
      !refusedByChain(facts) && facts.switches.wxPaySwitch?.[facts.platform === 'ios' ? 'value' : 'ext1'] === 'on',
    aliPayOff: ({ switches }) => switches.aliPaySwitch?.value === 'on',
    quickPay: ({ switches }) => switches.llpaySwitch?.value === 'on',
  },
}

/** Only mall orders, and nobody pays with somebody else's points. */
function friendMayPay({ order }: Facts) {
  const line = order?.orderGoodsBrandsVO?.[0]?.orderGoods[0]
  return Boolean(line) && line!.type !== 1 && !line!.scoreAmount
}

/** The older pay pages go by the switches alone. */
export const olderRules: Rules = {
  ways: [[always, ['storeValue', 'wxPay', 'aliPayOff', 'friendPay', 'quickPay', 'paypayFu']]],
  shows: {
    ...partPaymentRules.shows,
    friendPay: (facts) => facts.switches.dfPaySwitch?.value === 'on' && friendMayPay(facts),
    paypayFu: ({ switches }) => switches.paypalSwitch?.value === 'on',
  },
}

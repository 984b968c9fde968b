// What every pay page shows and asks, up to the payment itself (payment.ts):
//
//   load()      which ways there are, if it's still to be paid
//   submit()    the tap: what speaks against it, the money, and the payment password
//   confirm()    asks the server once more, pays and leads on
import { computed, ref, shallowRef } from 'vue'
import { getUserFinance } from '@/api/finance'
import { ASKED_BY, getPayMethod, getPayWay, paypalTax } from '@/api/payment'
import { AMOUNT_UNKNOWN, money, mul } from '@/common/money'
import { isWrong, msg } from '@/common/msg'
import { only } from '@/common/only'
import { isFailure } from '@/common/request'
import { getPlatform } from '@/platform/device'
import { leadsTo, nav, onBackPress, onLoad, onReturn, pageRef, useHold, usePage } from '@/platform/pages'
import { cameWithIdentity } from '@/platform/wechat'
import { askConfigEntry } from '@/session/common'
import { hasPaymentPassword } from '@/session/login'
import { userInfo } from '@/session/user'
import { cashierRules, listedWays, offeredWays, olderRules, type Facts, type Rules } from './offeredWays'
import { paidFor } from './paidFor'
import { payList, type PayWayKey } from './payCodes'
import { Payment } from './payment'
import { AMOUNT_CHANGED, payUntil } from './payOutcome'
import { payRoute } from './payRoutes'
import { whyNotHere, type PayArguments, type PaymentQuery } from './payWays'

interface Options {
  rules: Rules
  /** Where the page's query doesn't describe it. */
  payment?: Payment
  /** What is paid now, as text, where that is only a part. */
  amount?: () => string
  /** What a part payment says of itself. */
  part?: () => Partial<PayArguments>
  /** Why it can't be paid like this, if something is wrong. */
  refuse?: (way: PayWayKey | undefined) => string | undefined
  /** Whoever can't pay is sent for money first, and for a payment password afterwards. */
  moneyFirst?: boolean
  /** WeChat's limit isn't looked at. */
  unlimited?: boolean
}
/** What the frame around a pay page draws and calls. */
export type Desk = ReturnType<typeof useCashier>

export function useCashier({
  rules,
  payment = new Payment({ payMoney: '', orderId: '', payBusinessType: '', ...usePage().query }),
  amount = () => payment.query.payMoney,
  part,
  refuse,
  moneyFirst,
  unlimited,
}: Options) {
  const page = usePage()
  const query: PaymentQuery = payment.query
  /** The way that was chosen on the page before. No address can say it. */
  const { payway: chosen } = page.query
  const hold = useHold()

  // The ways

  /** Nothing while they are loaded. */
  const ways = shallowRef<PayWayKey[]>()
  const keyName = pageRef<PayWayKey>('way')
  const failed = ref(false)
  const createTime = ref('')
  const what = ref('')
  const until = computed(() => (createTime.value ? payUntil(createTime.value) : 0))
  /** Why a way can't be chosen here; it says so in its row. */
  const barred = (way: PayWayKey) => whyNotHere(way, query)

  /** Empty until it's known: nobody is poor before that. */
  const balance = ref('')
  const isShort = computed(() => balance.value !== '' && Number(balance.value) < Number(amount()))
  /** In percent, and the picture that explains it. PayPal takes it; it isn't part of our payment. */
  const taxContent = shallowRef<{ tax?: number; feeDesUrl: string }>()
  const fee = computed(() => (taxContent.value ? money(mul(amount(), taxContent.value.tax || 0) / 100) : ''))

  async function load() {
    failed.value = false
    try {
      const [{ data: switches }] = await Promise.all([getPayMethod(), payment.readBill()])
      if (!(await payment.checkDue())) return
      createTime.value = payment.order?.createTime ?? ''
      what.value = paidFor(query, payment.order, userInfo.value.id)
      const company = payment.goodsPayCompany
      const facts: Facts = {
        kind: Number(query.payBusinessType),
        family: Number(query.paySource),
        seller: query.source ?? '',
        amount: Number(query.amount),
        isStoreReplace: query.isStoreReplace === 'true',
        switches,
        channels: company && rules === cashierRules ? (await getPayWay({ company })).data : undefined,
        grades: (userInfo.value.userBrandInfos ?? []).map(({ grade }) => Number(grade)),
        platform: getPlatform(),
        order: payment.order,
      }
      void offer(offeredWays(rules, facts))
      return listedWays(rules, facts)
    } catch (failure) {
      // What he can choose from stays: at the tap it's asked anew what is due.
      failed.value = !ways.value
      if (!isFailure(failure)) throw failure
    }
  }
  async function offer(offered: PayWayKey[]) {
    ways.value = offered
    const open = offered.filter((way) => !barred(way))
    if (!open.includes(keyName.value!)) keyName.value = only(open)
    void refreshBalance()
    // WeChat has said who the user is: on with the payment.
    if (cameWithIdentity() && offered.includes('wxPay')) {
      keyName.value = 'wxPay'
      void submit()
    }
    if (offered.includes('paypayFu')) taxContent.value = (await paypalTax({ amount: amount() })).data
  }
  async function choose(way: PayWayKey) {
    keyName.value = way
    // The older pages say it at once.
    if (rules === olderRules) await isTooMuch(way)
  }
  async function refreshBalance() {
    if (keyName.value === 'storeValue' || ways.value?.includes('storeValue'))
      balance.value = money((await getUserFinance()).data.points || 0)
  }

  // The payment

  const asksPassword = ref(false)
  const refusal = (way: PayWayKey | undefined) => refuse?.(way) ?? (amount() ? undefined : AMOUNT_UNKNOWN)

  async function submit() {
    if (payment.step === 'done') return
    const way = ways.value && keyName.value
    const why = refusal(way)
    if (why || !way) return msg.toast(why || '请选择支付方式')
    if (barred(way)) return msg.toast(barred(way))
    if (way === 'storeValue') {
      // It may have been topped up on another phone.
      if (!balance.value || isShort.value) await refreshBalance()
      const hasPassword = await hasPaymentPassword()
      if (isShort.value && (moneyFirst || hasPassword))
        return offerPage('剩余储值不足，是否去充值储值?', '去充值', '/pages/pointCount/recharge')
      if (!hasPassword)
        return offerPage('未设置支付密码,立即去设置?', '去设置', '/pages/setting/payPassWord/set/validateMob')
      asksPassword.value = true
      return
    }
    if (!(await isTooMuch(way))) await confirm(way)
  }
  async function isTooMuch(way: PayWayKey) {
    const limit = way === 'wxPay' && !unlimited && (await askConfigEntry('wxLimitPay'))?.ext1
    return isWrong(limit && Number(amount()) > Number(limit) ? '受支付限额影响，无法使用微信支付' : '')
  }
  async function offerPage(content: string, confirmText: string, to: string) {
    if ((await msg.showModal({ content, confirmText })).confirm) await nav.push(to)
  }
  const onConfirm = ({ value }: { value: string }) => confirm('storeValue', value)

  async function confirm(way: PayWayKey, payPwd?: string) {
    if (payment.step === 'paying') return
    const tapped = amount()
    hold(true)
    try {
      const mayPay = await payment.mayPay(payPwd)
      // Meanwhile less may have become due, and the user may have typed on.
      const why = mayPay && (amount() === tapped ? refuse?.(way) : AMOUNT_CHANGED)
      if (why) msg.toast(why)
      if (mayPay && !why) await payment.pay({ keyName: way, payPwd, ...part?.() })
      else asksPassword.value = false
    } finally {
      hold(false)
    }
  }

  // Ways out without one

  function closePassword() {
    if (hold.lasts()) return
    asksPassword.value = false
    // Whoever came to pay in one go has given up.
    if (chosen) void payment.finish()
  }
  async function abandon() {
    if (hold.lasts()) return
    const { confirm } = await msg.showModal({
      content: '是否放弃本次付款',
      confirmText: '放弃',
      cancelText: '继续付款',
      wanted: 'cancel',
    })
    if (confirm) await payment.finish(undefined, { gaveUp: true })
  }
  /** By the phone's clock the time is over. The server's counts. */
  async function expire() {
    if (payment.step === 'paying') return
    await payment.readBill()
    await payment.checkDue()
  }
  // Where the form that ordered is gone, no page below knows of the order: the back key leads to it.
  onBackPress(() => {
    if (!page.inPlace || payment.step === 'paying' || payment.step === 'done') return false
    void payment.finish()
    return true
  })

  leadsTo(payRoute(query, true))
  onLoad(async () => {
    const listed = await load()
    if (listed && payment.isBack()) return payment.comeBack()
    if (!chosen || Number(query.paySource) !== ASKED_BY.chainOrder || !listed) return
    // It counts although it may not be offered here.
    keyName.value = listed.find((way) => payList[way].payType === Number(chosen))
    await submit()
  })
  onReturn(() => {
    if (payment.isBack()) return payment.comeBack()
    // In the meantime stored value may have been bought, or a friend may have paid.
    if (payment.step === 'choosing') return load()
  })

  return {
    amount,
    ways,
    keyName,
    balance,
    isShort,
    asksPassword,
    taxContent,
    fee,
    what,
    failed,
    /** Until when it can be paid; 0 where nobody knows. */
    until,
    barred,
    load,
    choose,
    submit,
    onConfirm,
    closePassword,
    abandon,
    expire,
  }
}

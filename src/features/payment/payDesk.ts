// What every pay page has: a choice of ways, the balance, PayPal's fee, and a question for the payment password.
import { computed, ref, shallowRef, type Ref } from 'vue'
import { getUserFinance } from '@/api/finance'
import { paypalTax } from '@/api/payment'
import { money, mul } from '@/common/money'
import { msg } from '@/common/msg'
import { only } from '@/common/only'
import { nav } from '@/platform/pages'
import { cameWithIdentity } from '@/platform/wechat'
import { askConfigEntry } from '@/session/common'
import { hasPaymentPassword } from '@/session/login'
import type { PayWayKey } from './payCodes'

export interface DeskOptions {
  /** What is paid now, as text. */
  amount: () => string
  pay: (way: PayWayKey, payPwd?: string) => unknown
  /** Why it can't be paid like this, if something is wrong. */
  refuse?: (way: PayWayKey | undefined) => string | undefined
  /** Whoever can't pay is sent for money first, and for a payment password afterwards. */
  moneyFirst?: boolean
  /** WeChat's limit isn't looked at. */
  unlimited?: boolean
  /** Why a way can't be chosen here; it says so in its row. */
  barred?: (way: PayWayKey) => string
}

export function usePayDesk({ amount, pay, refuse, moneyFirst, unlimited, barred = () => '' }: DeskOptions) {
  /** Nothing while they are loaded. */
  const ways = shallowRef<PayWayKey[]>()
  const keyName = ref<PayWayKey>()
  /** Empty until it's known: nobody is poor before that. */
  const balance = ref('')
  const isShort = computed(() => balance.value !== '' && Number(balance.value) < Number(amount()))
  const asksPassword = ref(false)

  /** In percent, and the picture that explains it. PayPal takes it; it isn't part of our payment. */
  const taxContent = shallowRef<{ tax?: number; feeDesUrl: string }>()
  const fee = computed(() => (taxContent.value ? money(mul(amount(), taxContent.value.tax || 0) / 100) : ''))

  async function refreshBalance() {
    if (keyName.value === 'storeValue' || ways.value?.includes('storeValue'))
      balance.value = money((await getUserFinance()).data.points || 0)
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

  async function ask(content: string, confirmText: string, page: string) {
    if ((await msg.showModal({ content, confirmText })).confirm) await nav.push(page)
  }
  const askMoney = () => ask('剩余储值不足，是否去充值储值?', '去充值', '/pages/pointCount/recharge')
  const askPassword = () => ask('未设置支付密码,立即去设置?', '去设置', '/pages/setting/payPassWord/set/validateMob')

  async function submit() {
    const way = keyName.value
    const refusal = refuse?.(way)
    if (refusal || !way) return msg.toast(refusal || '请选择支付方式')
    if (barred(way)) return msg.toast(barred(way))
    if (way === 'storeValue') {
      // It may have been topped up on another phone.
      if (!balance.value || isShort.value) await refreshBalance()
      const hasPassword = await hasPaymentPassword()
      if (isShort.value && (moneyFirst || hasPassword)) return askMoney()
      if (!hasPassword) return askPassword()
      asksPassword.value = true
      return
    }
    const limit = way === 'wxPay' && !unlimited && (await askConfigEntry('wxLimitPay'))?.ext1
    if (limit && Number(amount()) > Number(limit)) return msg.toast('受支付限额影响，无法使用微信支付')
    await pay(way)
  }
  const onConfirm = ({ value }: { value: string }) => pay('storeValue', value)

  return { amount, ways, keyName, balance, isShort, asksPassword, taxContent, fee, offer, submit, onConfirm, barred }
}

/** What the frame around a pay page draws and calls. */
export interface Desk extends ReturnType<typeof usePayDesk> {
  what: Ref<string>
  failed: Ref<boolean>
  load: () => unknown
  closePassword: () => unknown
  abandon: () => unknown
  /** Until when it can be paid; 0 where nobody knows. */
  until: Ref<number>
  expire: () => unknown
}

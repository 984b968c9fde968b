// What both cashiers do: offer the ways, ask for the payment password, pay once and be left.
import { computed, ref, shallowRef } from 'vue'
import { getUserFinance } from '@/api/finance'
import { getPayMethod, getPayWay } from '@/api/payment'
import { timeStamp } from '@/common/dates'
import { money } from '@/common/money'
import { msg } from '@/common/msg'
import { ASKED_BY, payList, type PayWayKey } from '@/common/payCodes'
import { isFailure } from '@/common/request'
import { getPlatform } from '@/platform/device'
import { nav, on, onBackPress, onLoad, onShow, usePage } from '@/platform/pages'
import { cacheItem, configEntry } from '@/store/common'
import { Payment } from '@/store/payment'
import type { PayArguments, PaymentQuery } from '@/store/payWays'
import { userInfo } from '@/store/user'
import { cashierRules, offeredWays, type Rules } from './offeredWays'

interface Options {
  rules: Rules
  /** What is paid now, as text. */
  amount: () => string
  /** Why it can't be paid like this, if something is wrong. */
  refuse?: (way: PayWayKey | undefined) => string | undefined
  /** What a part payment says of itself. */
  part?: () => Partial<PayArguments>
  /** The ways are known. */
  loaded?: (ways: readonly PayWayKey[]) => void
}

export function useCashier({ rules, amount, refuse, part, loaded }: Options) {
  const query = usePage().query as unknown as PaymentQuery & { payway?: string }
  const payment = new Payment(query)

  const ways = shallowRef<PayWayKey[]>()
  const failed = ref(false)
  const keyName = ref<PayWayKey>()
  const balance = ref('0.00')
  const isShort = computed(() => Number(balance.value) < Number(amount()))
  const asksPassword = ref(false)

  const createdAt = ref(0)
  const until = computed(() => {
    const period = Number(cacheItem.value.ordersAutoCancelTime?.value ?? configEntry('ordersAutoCancelTime')?.value)
    return createdAt.value && period ? createdAt.value + period : 0
  })

  async function refreshBalance() {
    if (ways.value?.includes('storeValue')) balance.value = money((await getUserFinance()).data.points || 0)
  }

  async function load() {
    failed.value = false
    try {
      const [{ data: switches }] = await Promise.all([getPayMethod(), payment.initDate()])
      if (!await payment.isDue()) return
      const company = payment.goodsPayCompany
      ways.value = offeredWays(rules, {
        kind: Number(query.payBusinessType), family: Number(query.paySource), seller: query.source ?? '', amount: Number(query.amount),
        isStoreReplace: query.isStoreReplace === 'true', switches, channels: company && rules === cashierRules ? (await getPayWay({ company })).data : undefined,
        grades: (userInfo.value.userBrandInfos ?? []).map(({ grade }) => Number(grade)), platform: getPlatform(),
      })
      createdAt.value = payment.order ? timeStamp(payment.order.createTime) : 0
    } catch (failure) {
      failed.value = true
      if (isFailure(failure)) return
      throw failure
    }
    loaded?.(ways.value)
    void refreshBalance()
  }

  /** By the phone's clock the time is over. The server's counts. */
  async function expire() {
    if (payment.busy) return
    await payment.initDate()
    await payment.isDue()
  }

  async function ask(content: string, confirmText: string, page: string) {
    if ((await msg.showModal({ content, confirmText })).confirm) await nav.push(page)
  }

  async function submit() {
    const way = keyName.value
    const refusal = refuse?.(way)
    if (refusal || !way) return msg.toast(refusal || '请选择支付方式')
    if (way === 'storeValue') {
      if (!userInfo.value.paymentPassword) return ask('未设置支付密码,立即去设置?', '去设置', '/pages/setting/payPassWord/set/validateMob')
      if (isShort.value) return ask('剩余储值不足，是否去充值储值?', '去充值', '/pages/pointCount/recharge')
      asksPassword.value = true
      return
    }
    const limit = configEntry('wxLimitPay')?.ext1
    if (way === 'wxPay' && limit && Number(amount()) > Number(limit)) return msg.toast('受支付限额影响，无法使用微信支付')
    await payment.pay({ keyName: way, ...part?.() })
  }

  const onConfirm = ({ value }: { value: string }) => payment.pay({ keyName: 'storeValue', payPwd: value, ...part?.() })

  function closePassword() {
    if (payment.busy) return
    asksPassword.value = false
    // Whoever came to pay in one go has given up.
    if (query.payway) void payment.urlTo(false)
  }

  async function abandon() {
    if (payment.busy) return
    const { confirm } = await msg.showModal({ content: '是否放弃本次付款', confirmText: '放弃', cancelText: '继续付款' })
    if (confirm) await payment.urlTo(false)
  }

  onLoad(async () => {
    await load()
    // Chosen on the page before.
    if (!query.payway || Number(query.paySource) !== ASKED_BY.chainOrder) return
    keyName.value = ways.value?.find(way => payList[way].payType === query.payway)
    if (ways.value) await submit()
  })
  onShow(() => {
    if (payment.weChatApplet) return payment.comeBack()
    return refreshBalance()
  })
  on('webPayBackFun', () => { if (payment.weChatApplet) void payment.comeBack() })
  onBackPress(() => payment.busy)

  return { query, amount, ways, failed, keyName, balance, isShort, asksPassword, until, load, expire, submit, onConfirm, closePassword, abandon }
}
export type Cashier = ReturnType<typeof useCashier>

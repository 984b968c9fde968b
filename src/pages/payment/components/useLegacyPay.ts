// The older pay pages: they ask for the amount themselves, and end on the result page.
import { ref } from 'vue'
import { getPayMethod, validatePayPwd } from '@/api/payment'
import { msg } from '@/common/msg'
import { payList, type PayWayKey } from '@/common/payCodes'
import { isFailure } from '@/common/request'
import { getPlatform } from '@/platform/device'
import { handOver, nav, on, onBackPress, onShow, usePage } from '@/platform/pages'
import { openPayment, outcome, SETTLING } from '@/store/payOutcome'
import { PayWays } from '@/store/payWays'
import { leave, listPage, readDue, resultPage, type Due } from './olderPayments'
import { offeredWays, olderRules } from './offeredWays'
import { usePayDesk, type Desk } from './payDesk'

export function useLegacyPay(): Desk {
  const { query } = usePage()
  const { orderNum = '', payBusinessType = '', isSpecial } = query
  const kind = Number(payBusinessType)

  const due = ref<Due>({ needPay: undefined })
  const amount = () => due.value.needPay ?? ''
  const failed = ref(false)

  const payment = () => {
    const made = new PayWays({ orderId: orderNum, payBusinessType, payMoney: amount() })
    if (isSpecial === 'true') made.goodsPayCompany = 3
    return made
  }
  let current = payment()

  /** The result page pays, with a password that is right. */
  async function payByStoredValue(payPwd: string) {
    if (current.busy) return
    current.busy = true
    msg.dataLoading('支付中...')
    try {
      await validatePayPwd({ pwd: payPwd }).finally(msg.hideLoading)
      handOver(payPwd)
      await nav.replace(resultPage(query, payList.storeValue.payType, amount()))
    } finally {
      current.busy = false
    }
  }

  async function pay(way: PayWayKey, payPwd?: string) {
    if (payPwd) return payByStoredValue(payPwd)
    current = payment()
    const paid = await current.run({ keyName: way })
    if (paid) await nav.replace(resultPage(query, payList[way].payType))
    else if (paid === false) msg.toast(current.why, 3000)
  }

  const desk = usePayDesk({
    amount, pay, moneyFirst: true,
    // Nothing is paid before its amount is known.
    refuse: () => (Number(amount()) > 0 ? undefined : '应付金额还没有加载出来，请稍后再试'),
  })

  async function load() {
    failed.value = false
    try {
      const [{ data: switches }, read] = await Promise.all([getPayMethod(), readDue(kind, orderNum)])
      due.value = read
      void desk.offer(offeredWays(olderRules, { kind, family: 0, seller: '', amount: 0, isStoreReplace: false, switches, grades: [], platform: getPlatform() })
        .filter(way => way !== 'friendPay' || read.dfisShow))
    } catch (failure) {
      failed.value = true
      if (!isFailure(failure)) throw failure
    }
  }

  /** From another app or a web page. */
  async function comeBack() {
    const { query: paid } = current
    current.weChatApplet = false
    openPayment(paid, SETTLING)
    const way = desk.keyName.value ?? 'wxPay'
    await nav.replace(await outcome(paid) === 'paid' ? resultPage(query, payList[way].payType) : listPage(kind, due.value.type))
  }

  onShow(() => (current.weChatApplet ? comeBack() : load()))
  on('webPayBackFun', () => { if (current.weChatApplet) void nav.back() })
  onBackPress(() => current.busy)

  async function abandon() {
    if (current.busy) return
    const { confirm } = await msg.showModal({ content: '是否放弃本次付款', confirmText: '放弃', cancelText: '继续付款' })
    if (confirm) await leave(query)
  }

  return { ...desk, failed, load, abandon, closePassword: () => { desk.asksPassword.value = false }, until: ref(0), expire: () => {} }
}

// What every pay page does: offer ways by their rules, pay once and be left.
import { computed, ref } from 'vue'
import { ASKED_BY, getPayMethod, getPayWay, validatePayPwd } from '@/api/payment'
import { msg } from '@/common/msg'
import { isFailure } from '@/common/request'
import { getPlatform } from '@/platform/device'
import { leadsTo, on, onBackPress, onLoad, onReturn, useHold, usePage } from '@/platform/pages'
import { userInfo } from '@/session/user'
import { cashierRules, listedWays, offeredWays, type Facts, type Rules } from './offeredWays'
import { paidFor } from './paidFor'
import { payList, type PayWayKey } from './payCodes'
import { usePayDesk, type Desk, type DeskOptions } from './payDesk'
import { Payment } from './payment'
import { AMOUNT_CHANGED, AMOUNT_UNKNOWN, paysAgain, payUntil, stateBefore } from './payOutcome'
import { payRoute } from './payRoutes'
import { whyNotHere, type PayArguments, type PaymentQuery } from './payWays'

interface Options extends Omit<DeskOptions, 'pay' | 'amount'> {
  /** Where only a part is paid. */
  amount?: () => string
  rules: Rules
  /** Where the page's query doesn't describe it. */
  payment?: Payment
  /** What a part payment says of itself. */
  part?: () => Partial<PayArguments>
}

export function useCashier({
  rules,
  part,
  payment = new Payment({ payMoney: '', orderId: '', payBusinessType: '', ...usePage().query }),
  amount = () => payment.query.payMoney,
  refuse,
  ...options
}: Options): Desk {
  const query: PaymentQuery = payment.query
  const page = usePage()
  /** The way that was chosen on the page before. No address can say it. */
  const { payway: chosen } = page.query
  const hold = useHold()
  const desk = usePayDesk({
    ...options,
    amount,
    barred: (way) => whyNotHere(way, query),
    // Nothing is paid before its amount is known.
    refuse: (way) => refuse?.(way) ?? (amount() ? undefined : AMOUNT_UNKNOWN),
    async pay(keyName, payPwd) {
      if (payment.busy) return
      const tapped = amount()
      hold(true)
      try {
        // Since the page was opened somebody else may have paid it, or changed its price. All is asked side by side.
        const [state, price] = await Promise.all([
          stateBefore(query),
          payment.readPrice(),
          payPwd === undefined || validatePayPwd({ pwd: payPwd }),
        ])
        const mayPay = (await payment.isDue(state)) && payment.amountStands(price) && (await paysAgain(payment.query))
        if (mayPay && stillStands(keyName, tapped)) await payment.pay({ keyName, payPwd, checked: true, ...part?.() })
        else asksPassword.value = false
      } finally {
        hold(false)
      }
    },
  })
  const { keyName, asksPassword } = desk

  /** While the server was asked, less may have become due, and the user may have typed on. */
  function stillStands(way: PayWayKey, tapped: string) {
    const why = refuse?.(way) ?? (amount() === tapped ? undefined : AMOUNT_CHANGED)
    if (why) msg.toast(why)
    return !why
  }

  const failed = ref(false)
  const createTime = ref('')
  const what = ref('')
  const until = computed(() => (createTime.value ? payUntil(createTime.value) : 0))

  async function load() {
    failed.value = false
    try {
      const [{ data: switches }] = await Promise.all([getPayMethod(), payment.readBill()])
      if (!(await payment.isDue())) return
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
      void desk.offer(offeredWays(rules, facts))
      return listedWays(rules, facts)
    } catch (failure) {
      failed.value = true
      if (!isFailure(failure)) throw failure
    }
  }

  /** By the phone's clock the time is over. The server's counts. */
  async function expire() {
    if (payment.busy) return
    await payment.readBill()
    await payment.isDue()
  }

  function closePassword() {
    if (hold.lasts()) return
    asksPassword.value = false
    // Whoever came to pay in one go has given up.
    if (chosen) void payment.finish(false)
  }

  async function abandon() {
    if (hold.lasts()) return
    const { confirm } = await msg.showModal({
      content: '是否放弃本次付款',
      confirmText: '放弃',
      cancelText: '继续付款',
      wanted: 'cancel',
    })
    if (confirm) await payment.giveUp()
  }

  // Where the form that ordered is gone, no page below knows of the order: the back key leads to it.
  onBackPress(() => page.inPlace && !payment.busy && !hold.lasts() && !!payment.finish(false))
  leadsTo(payRoute(query, true))
  onLoad(async () => {
    const listed = await load()
    if (!chosen || Number(query.paySource) !== ASKED_BY.chainOrder || !listed) return
    // It counts although it may not be offered here.
    keyName.value = listed.find((way) => payList[way].payType === Number(chosen))
    await desk.submit()
  })
  onReturn(() => {
    if (payment.paysElsewhere) return payment.comeBack()
    // In the meantime stored value may have been bought, or a friend may have paid.
    if (!payment.busy) return load()
  })
  on('webPayBackFun', () => {
    if (payment.paysElsewhere) void payment.comeBack()
  })

  return { ...desk, what, failed, until, load, expire, closePassword, abandon }
}

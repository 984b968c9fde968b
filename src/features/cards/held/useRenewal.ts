// The renewal of one's own card by copies of an option, from the price to the cashier.
import { computed } from 'vue'
import { cardOrderSubmit, getCardOrderDetail, ORDER_OF, submitBeforeCheck, type RenewalDraft } from '@/api/cardOrders'
import { cardrenew } from '@/api/serviceCards'
import type { Id } from '@/common/endpoint'
import { money, mul } from '@/common/money'
import { msg } from '@/common/msg'
import { reasonOf } from '@/common/request'
import { changeServiceTab, HUB, TAB } from '@/features/stores/tabCloud'
import { useRecord } from '@/kit/useRecord'
import { nav, pageRef, usePage } from '@/platform/pages'
import { loginModel } from '@/session/login'
import { idOf, isUnanswered } from '@/session/sendOnce'
import { hasLogin, userInfo } from '@/session/user'
import { cardPaymentUrl } from '../orders/cardOrder'
import { orderCard, tellUnpaid } from '../orders/orderOnce'

/**
 * What follows when the check before an order fails. An unanswered request only gets a toast, and
 * an unpaid order found by tellUnpaid ends the matter there; only a refusal without such an order
 * offers the way to the hub, whose tab is set before the switch.
 */
async function tellRefusal(userCardId: Id, failure: unknown) {
  const content = reasonOf(failure)
  if (isUnanswered(failure)) return msg.toast(content)
  if (await tellUnpaid(content, userCardId)) return
  if (!(await msg.showModal({ title: '温馨提示', content, confirmText: '前去开全国卡' })).confirm) return
  changeServiceTab(TAB.home)
  await nav.switchTab(HUB)
}

export function useRenewal() {
  const { cardId: userCardId = '' } = usePage().query
  const info = useRecord(() => cardrenew({ userCardId }))
  const active = pageRef<Id>('active', '')
  const amount = pageRef('amount', 1)
  // Falls back to the first option while `active` matches none, as at the start, when it is ''. So
  // it is undefined only before `info` is read or with an empty list.
  const option = computed(() => {
    const options = info.value?.haldenChildCardItemSetList
    return options?.find(({ id }) => id === active.value) ?? options?.[0]
  })
  // Null or undefined means no limit, but 0 stays 0, and changeAmount then holds the amount at 1.
  const amountMax = computed(() => info.value?.haldenCard.childCardLimit ?? Infinity)
  // 2 copies of an option with itemAmount 10 make 20 units; the price and isWithinLimit both count
  // these, not the copies.
  const units = computed(() => (option.value?.itemAmount ?? 0) * amount.value)
  const totalMoney = computed(() => money(mul(info.value?.haldenChildCard.price, units.value)))

  const changeAmount = (by: number) => (amount.value = Math.max(1, Math.min(amount.value + by, amountMax.value)))

  function isWithinLimit(asked: number) {
    const { lastRenewYear, haldenCard } = info.value!
    const { childCardLimit: most } = haldenCard
    // The negated form also lets a missing lastRenewYear pass, since 3 > undefined is false.
    if (!(asked > lastRenewYear)) return true
    const ever = most ? `此卡最大可购买${most}份，` : ''
    void msg.notice(`请调整购买数量，${ever}您此次最多购买${lastRenewYear}份`, { title: '提示' })
  }
  async function payRenewal() {
    if (!hasLogin.value) return loginModel('提示')
    // Taken before anything is awaited, so the check judges the same quantity that the draft
    // holds.
    const asked = units.value
    const draft: RenewalDraft = {
      cardId: info.value!.cardId,
      totalMoney: Number(totalMoney.value),
      type: 0,
      userCardId,
      amount: amount.value,
      cardItemId: option.value!.id,
    }
    const orderId = await orderCard(
      { ownerId: userInfo.value.id ?? '', draft },
      () => idOf(cardOrderSubmit(draft)),
      // Its price may have changed, or how many can still be had.
      () =>
        submitBeforeCheck(draft).then(
          () => isWithinLimit(asked),
          (failure) => tellRefusal(userCardId, failure).then(info.read),
        ),
    )
    // The order stands, so the way goes on without its detail too.
    const order = (await getCardOrderDetail({ orderId }).catch(() => undefined))?.data
    // Stands in where the detail could not be read: the whole price is then both the total and the
    // amount due, and multipartPayment 0 leads to the cashier for a single payment.
    const whole = totalMoney.value
    // The phone's back key leads from there to the order.
    await nav.replace(
      cardPaymentUrl(
        order ?? {
          orderId,
          orderType: ORDER_OF.package,
          totalMoney: whole,
          amount: whole,
          totalAmount: whole,
          replacePay: 0,
          multipartPayment: 0,
        },
      ),
    )
  }

  return { info, active, option, amount, amountMax, totalMoney, changeAmount, payRenewal }
}

// Coupons and discount cards of the order: one kind at a time.
import { computed, reactive, ref, type Ref } from 'vue'
import { CHANNEL } from '@/api/goods'
import { money, sub } from '@/common/money'
import { allLines, hasPromotion } from './orderGroups'
import type { OrderGroup } from './orderGroups'
import type { VoucherChoice } from './VoucherPicker.vue'
import { discountOf, type VoucherKind } from './voucherPlan'

const nothing = (): VoucherChoice => ({ selectedList: [], usableCount: 0, discount: '0.00' })

const WITH_VOUCHERS: number[] = [CHANNEL.mall, CHANNEL.store]

/** `preferred`: what the buyer confirmed last; a picker's own reports, whenever the order changes, don't take it back. */
export function useVouchers(order: () => readonly OrderGroup[], preferred: Ref<VoucherKind | undefined> = ref()) {
  const chosen = reactive<Record<VoucherKind, VoucherChoice>>({ coupon: nothing(), card: nothing() })
  const reported: Record<VoucherKind, VoucherChoice> = { coupon: nothing(), card: nothing() }

  /** Goods in a promotion or for points have prices of their own. */
  const canUse = computed(() => {
    const [first] = order()
    return (
      !!first &&
      WITH_VOUCHERS.includes(Number(first.shopData[0]?.saleChannel)) &&
      !first.setMealId &&
      !hasPromotion(allLines(order()))
    )
  })
  const total = computed(() => order()[0]?.all_subtotalPrice ?? '0.00')
  const discount = computed(() =>
    canUse.value ? discountOf([...chosen.coupon.selectedList, ...chosen.card.selectedList], total.value) : 0,
  )
  const payable = computed(() => money(sub(total.value, discount.value)))

  /** What a picker reports. Of two choices of the app the better one counts; when that's gone, the other is there again. */
  function report(kind: VoucherKind, choice: VoucherChoice) {
    const other: VoucherKind = kind === 'coupon' ? 'card' : 'coupon'
    reported[kind] = choice
    if (choice.isInit === undefined) preferred.value = kind
    const [own, others] = [Number(choice.discount), Number(reported[other].discount)]
    const counts = preferred.value ?? (own >= others ? kind : other)
    for (const one of [kind, other])
      chosen[one] =
        own && others && one !== counts ? { ...reported[one], selectedList: [], discount: '0.00' } : reported[one]
  }
  return { chosen, canUse, discount, payable, report }
}

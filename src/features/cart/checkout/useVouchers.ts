// The coupons and discount cards of a confirmation: the buyer's choice lasts as long as they can be used.
import { watch, type Ref } from 'vue'
import { msg } from '@/common/msg'
import { bear } from '@/common/request'
import { onReturn } from '@/platform/pages'
import { allLines } from './orderGroups'
import { checkOrderLines } from './orderPreparation'
import { mayBeOrdered } from './placeOnce'
import type { useOrder } from './useOrder'
import { takesVouchers, VOUCHERS, type charge, type Voucher, type VoucherChoice, type VoucherKind } from './voucherPlan'

export function useVouchers({ order, change }: ReturnType<typeof useOrder>, charged: Ref<ReturnType<typeof charge>>) {
  const choose = (kind: VoucherKind, vouchers: readonly Voucher[], more: VoucherChoice = { kind }) =>
    change({ vouchers: { ...order.value.vouchers, ...more, [kind]: vouchers.map(({ id }) => id) } })

  // Whoever has cancelled an order meanwhile has its coupon back.
  onReturn(async () => {
    const { brandOrderList, owner } = order.value
    const lines = allLines(brandOrderList)
    const now = takesVouchers(brandOrderList) && (await checkOrderLines(lines, owner.subUserId).catch(bear))
    // Prepared anew meanwhile, the order has newer ones.
    const isSame = allLines(order.value.brandOrderList)[0] === lines[0]
    if (now && isSame && !mayBeOrdered(lines, owner.subUserId)) change({ orderCouponData: now.checkedGroups })
  })

  const lost = () => (Object.keys(VOUCHERS) as VoucherKind[]).find((kind) => charged.value[kind].isLost)
  watch(
    lost,
    (kind) => {
      if (!kind) return
      const { best, usable } = charged.value[kind]
      choose(kind, best, {})
      msg.toast(usable.length ? '有券不可用，已为您重新选择了最佳优惠的券！' : '选择的券都已不可用，当前无可用的券')
    },
    { immediate: true },
  )
  return choose
}

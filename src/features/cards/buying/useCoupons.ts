// The coupons of a card or of its package: what is offered, which is best, and which the order takes.
import { shallowReactive, type Ref } from 'vue'
import { checkCouponCanUse, getAvailableCouponList, type CardCoupon, type CouponQuery } from '@/api/cardTypes'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { msg } from '@/common/msg'
import { reasonOf } from '@/common/request'

export type Coupons = ReturnType<typeof useCoupons>

const NONE = 'none'
/** `query` is nothing where no coupon is offered. */
export function useCoupons(
  title: string,
  /** What the buyer has confirmed in place of the best: another one, or NONE. It stays as long as it's offered. */
  own: Ref<Id>,
  query: (forCheck?: boolean) => CouponQuery | undefined,
) {
  const start = latest()
  const coupons = shallowReactive({
    title,
    list: [] as CardCoupon[],
    best: null as CardCoupon | null,
    chosen: null as CardCoupon | null,
    loading: Promise.resolve(),
    load,
    confirm,
  })

  async function read() {
    const isLatest = start()
    const asked = query()
    const data = asked && (await getAvailableCouponList(asked).catch(() => undefined))?.data
    if (!isLatest() || !data) return
    const list = (data.couponList ?? []).map((one) => ({ ...one, id: one.couponId }))
    const listed = (wanted?: Id) => list.find(({ id }) => String(id) === String(wanted)) ?? null
    const best = listed(data.maxDiscountCoupon?.id)
    Object.assign(coupons, { list, best, chosen: own.value === NONE ? null : (listed(own.value) ?? best) })
  }
  function load(): Promise<void> {
    return (coupons.loading = read())
  }
  async function confirm(choice: CardCoupon | null): Promise<void> {
    try {
      if (choice) await checkCouponCanUse({ ...query(true)!, selectedCouponId: choice.id })
      coupons.chosen = choice
      own.value = choice?.id === coupons.best?.id ? '' : (choice?.id ?? NONE)
    } catch (failure) {
      msg.toast(reasonOf(failure))
      await load()
    }
  }
  return coupons
}

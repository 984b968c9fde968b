// The coupons of a card or of its package: what is offered, which is best, and which the order takes.
import { shallowReactive } from 'vue'
import { checkCouponCanUse, getAvailableCouponList, type CardCoupon, type CouponQuery } from '@/api/cardTypes'
import { latest } from '@/common/latest'
import { msg } from '@/common/msg'
import { reasonOf } from '@/features/booking/tell'

export type Coupons = ReturnType<typeof useCoupons>

/** `query` is nothing where no coupon is offered. `keepsChoice`: one that isn't the best survives a new list that has it. */
export function useCoupons(title: string, query: (forCheck?: boolean) => CouponQuery | undefined, keepsChoice = false) {
  const start = latest()
  /** None is to be used: a new list doesn't bring one back. */
  let declined = false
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
    const listed = (coupon: CardCoupon | null) => list.find(({ id }) => String(id) === String(coupon?.id)) ?? null
    const kept = keepsChoice && coupons.chosen?.id !== coupons.best?.id ? listed(coupons.chosen) : null
    const best = listed(data.maxDiscountCoupon)
    Object.assign(coupons, { list, best, chosen: declined ? null : (kept ?? best) })
  }
  function load(): Promise<void> {
    return (coupons.loading = read())
  }
  async function confirm(choice: CardCoupon | null): Promise<void> {
    try {
      if (choice) await checkCouponCanUse({ ...query(true)!, selectedCouponId: choice.id })
      coupons.chosen = choice
      declined = !choice
    } catch (failure) {
      msg.toast(reasonOf(failure))
      await load()
    }
  }
  return coupons
}

import { couponGetCouponFeedbackId } from '@/api/coupon'
import { storeChain } from '@/common/project'
import { nav } from '@/platform/pages'

/** The help page "优惠券显示规则"; the store chain has one of its own. */
export async function openCouponRules() {
  const id = storeChain ? 100040 : (await couponGetCouponFeedbackId()).data.couponFeedbackId
  await nav.push(
    `/pages/ecologyCircle/helpFeedback/helpDocument?id=${id}&title=${encodeURIComponent('优惠券显示规则')}`,
  )
}
export const useUrl = (recordId: string | number) =>
  `/pages/coupon/clipCoupons?couponRecordsId=${encodeURIComponent(recordId)}`

import { couponGetCouponFeedbackId } from '@/api/coupon'
import { pageUrl } from '@/common/pageUrl'
import { storeChain } from '@/common/project'
import { nav } from '@/platform/pages'

/** The help page "优惠券显示规则"; the store chain has one of its own. */
export async function openCouponRules() {
  const id = storeChain ? 100040 : (await couponGetCouponFeedbackId()).data.couponFeedbackId
  await nav.push(pageUrl('ecologyCircle/helpFeedback/helpDocument', { id, title: '优惠券显示规则' }))
}
export const useUrl = (recordId: string | number) => pageUrl('coupon/clipCoupons', { couponRecordsId: recordId })

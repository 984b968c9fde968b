/*
 * Turns an activity into what a page shows of it: its state, button pictures keyed by state, and a
 * prompt for when the special price can't be had. promptOf goes by the state first and looks at
 * the order flags only after that.
 */
import type { Activity } from '@/api/promotion'
import { pageUrl } from '@/common/pageUrl'
import { promotionState } from '@/features/goods/promotion'

export const activityState = (activity: Activity) => promotionState(activity) ?? 'over'

export const ACTIVITY_BUTTONS = {
  before: { src: '/static/images/score/notBegin.png', alt: '即将开始' },
  running: { src: '/static/images/score/buyNow.png', alt: '立即抢购' },
  over: { src: '/static/images/score/hasEnd.png', alt: '活动已结束' },
}

/** Why the activity's price can't be had now, and what can be done instead; nothing when it can. */
export function promptOf(activity: Activity): { text: string; action?: string; to?: string } | undefined {
  const instead = activity.goodsId
    ? { action: '去购买', to: pageUrl('product/proDetails', { goodsId: activity.goodsId }) }
    : {}
  const state = activityState(activity)
  if (state === 'before') return { text: '活动未开始，如需购买将以商品原价支付', ...instead }
  if (state === 'over') return { text: '本次活动已结束，如需购买将以商品原价支付', ...instead }
  // Looked at before isBuy: with both flags at 1 the user is sent to pay, and isn't offered the
  // goods at full price.
  if (activity.isPay === 1)
    return {
      text: '您有未支付的活动订单，不能重复参与，请先完成支付',
      action: '去支付',
      to: pageUrl('order/myOrder', { status: 2, source: 'order' }),
    }
  if (activity.isBuy === 1) return { text: '您已参与过活动，再次购买将以商品原价支付', ...instead }
}

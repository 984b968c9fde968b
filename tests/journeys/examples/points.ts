/*
 * Covers the points shop, the cards and the activities: under which account and query a page opens
 * and what it is to show. Four entries name a journey instead, and three give a query without any
 * text to look for.
 */
import type { Examples } from '../examples'

/**
 * Entries with the shorthand `user` take this account, so a change here moves them together; the
 * others stay as they are.
 */
const user = 'collector'

/**
 * The order pages use separate orders: pay opens 8800001, paySuccess 8800002 and orderDetail
 * 8800003. paypalsuccess shares 8800001 with pay.
 */
export default {
  'score/index': { user, sees: '纯积分兑换' },
  'score/scoreMall': { user, sees: '礼品订单' },
  'score/scoreList': { user, sees: '积分兑换扣除' },
  'score/detail/detail': { user, sees: '积分兑换扣除' },
  'score/scoreDetail': { user, query: 'id=880003', sees: '交易时间' },
  'score/earn-score/earn-score': { user, sees: '静待生日' },
  'score/earn-score/rules': { sees: '如何获得积分' },
  'score/goods/detail': { user, query: 'goodsId=808', sees: '原价购买' },
  'score/goods/goods': { sees: '积分加价购' },
  'score/goods/list': { user, query: 'groupId=10203&groupName=积分加价购', sees: '只看我能兑换的' },
  'score/goods/poster': { journey: 'points' },
  'score/order/firmOrder': { journey: 'points' },
  'score/order/order': { user, sees: '待收货' },
  'score/order/orderDetail': { user, query: 'orderId=8800003', sees: '积分+微信支付' },
  'score/order/pay': { user, query: 'orderNum=8800001', sees: '支付方式' },
  'score/order/paySuccess': { user, query: 'orderNum=8800002', sees: '购买成功' },
  'score/order/paypalwebView/paypalsuccess': { query: 'result=1&orderId=8800001&money=17.90' },
  'card/card': { user, sees: '已过期' },
  'card/buy-card': { user, query: 'cardId=7302', sees: '特权说明' },
  'card/details-card': { user, query: 'cardId=7300003', sees: '再次购买' },
  'card/record-list-card': { user, query: 'id=7300002', sees: '件购买量' },
  'card/card-poster': { query: 'cardId=7302' },
  'card/explain': { journey: 'foundationCard' },
  'card/record-detail-card': { journey: 'foundationCard' },
  'activity/activity': { query: 'activityId=71', sees: '一元带走' },
  'activity/activity-poster': { query: 'activityId=71' },
} satisfies Examples

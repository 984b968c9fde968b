/*
 * Pairs four grade pages with the text each is recognised by; gradedetail alone names a user.
 */
import type { Examples } from '../examples'

export default {
  'organic/grade': { sees: '成长值升级为二级大使' },
  'organic/gradedetail': { user: 'agent', sees: '太棒了，您已达到最高等级' },
  'organic/gradelist': { sees: '订单退款' },
  'organic/gradeexplain': { query: 'id=204&index=3&type=2&brandid=10001', sees: '七折会员价' },
} satisfies Examples

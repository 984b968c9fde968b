/*
 * Opens the detection pages, from choosing a person and buying uses to the result, with the kind
 * of detection given by type where a page needs it.
 */
import type { Examples } from '../examples'

/**
 * Keys are routes letter for letter, oderList included. The entrance opens for a guest, and
 * photographTips names no text to wait for.
 */
export default {
  'detection/detection': { user: '', sees: '查看历史检测记录' },
  'detection/detection/detection': { query: 'type=face', sees: '可用次数：2' },
  'detection/photographTips/photographTips': { query: 'type=4' },
  'detection/handResult/handResult': { query: 'detectionId=5eed0000-7c1e-4b5a-9d20-6f3a8e41c7b9&type=0', sees: '舌色' },
  'detection/detectionList/detectionList': { query: 'type=3', sees: '林晓月 | 女/32' },
  'detection/detectionPurchase/detectionPurchase': { query: 'type=3', sees: '共1次' },
  'detection/purchaseSuccess/purchaseSuccess': { query: 'orderId=71000001', sees: '成功付款' },
  'detection/orderDetails/orderDetails': { query: 'orderId=924', sees: '自动关闭' },
  'detection/orderList/oderList': { sees: '订单号：71000002' },
  'detection/aiTesting/aiTesting': { sees: '可用次数' },
  'detection/aiIntelligent/aiIntelligent': { sees: '可用次数' },
  'detection/selectTester/selectTester': { sees: '林建国' },
  'detection/addChecker/addChecker': { query: 'type=1', sees: '保存' },
  'detection/intelligentTesting/intelligentTesting': { query: 'personId=7201', sees: '开始舌诊' },
} satisfies Examples

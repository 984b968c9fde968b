/*
 * Opens the examination pages on the same seeded package, orders and examiners that the
 * examinations journey works with.
 */
import type { Examples } from '../examples'

/**
 * Package 6101 is passed as id, packageId or cardId, depending on the page. Its price of 1280.00
 * is expected both when buying and on the unpaid order 909. The last two pages depend on what the
 * purchase hands over, so they name their journey.
 */
export default {
  'stemCells/healthOrders/healthOrders': { query: 'type=4', sees: '报告已出' },
  'stemCells/physical/physicalExaminerMealDetail': { query: 'id=6101', sees: '不要饮酒' },
  'stemCells/physical/purchaseyhysicalsPackage': { query: 'id=6101', sees: '¥1280.00' },
  'stemCells/physical/payPhysicalOrder': { query: 'id=909', sees: '需付款￥1280.00' },
  'stemCells/physical/physicalSuccess': { query: 'cardId=6101', sees: '检前注意事项' },
  'stemCells/physical/physicalOrderList': { sees: '报告已出' },
  'stemCells/physical/physicalOrderDetail': { query: 'id=64000004', sees: '查看报告' },
  'stemCells/physical/physicalExaminerPlace': { query: 'packageId=6101', sees: '杭州滨江1院' },
  'stemCells/physical/canUseStore': { query: 'packageId=6101', sees: '杭州滨江1院' },
  'stemCells/physical/selectPhysicalExaminer': { sees: '周玉兰' },
  'stemCells/physical/physicalExaminerList': { sees: '周玉兰' },
  'stemCells/physical/physicalExaminerDetails': { query: 'id=6301', sees: '体检报告1' },
  'stemCells/physical/addPhysical': { query: 'id=6301&urlType=3', sees: 'xiaoyue@example.com' },
  'stemCells/physical/repeatedPhysicalExaminers': { journey: 'examinations' },
  'stemCells/physical/securityCheck': { journey: 'examinations' },
} satisfies Examples

/*
 * Describes, page by page, with which query to open the health-plan and sampling screens and which
 * text to look for there. Where a page shows a value from its query, the two sides have to change
 * together: imeiCode=880000000101 is looked for as 880000000101, and sf=SF880000000001 comes back
 * behind 快递单号：.
 */
import type { Examples } from '../examples'

/**
 * Scheme 7502 goes under two names, `id` for schemeGeneration and `userSchemeId` for purchasePlan.
 */
export default {
  'stemCellsCloud/leanConstitution/customizedSolutions': {
    query: 'storeId=3001&isScanCode=1',
    user: '',
    sees: '滨江旗舰店',
  },
  'stemCellsCloud/leanConstitution/schemeCustomization/schemeCustomization': { user: '', sees: '请选择您的性别' },
  'stemCellsCloud/leanConstitution/schemeGeneration': { query: 'id=7502&type=1', sees: '晓月专属方案报告' },
  'stemCellsCloud/leanConstitution/purchasePlan': { query: 'userSchemeId=7502&stageId=2', sees: '高纤早餐包' },
  'stemCellsCloud/leanConstitution/schemeRecord': { sees: 'BMI:24.3' },
  'stemCellsCloud/leanConstitution/promotionCode': { sees: '保存二维码' },
  'stemCellsCloud/tessam/tessamAgreement': { sees: '查看报告' },
  'stemCellsCloud/tessam/tessimMall': { query: 'imeiCode=880000000101', sees: '880000000101' },
  'stemCellsCloud/tessam/activationSuccessful': { query: 'imeiCode=880000000001', sees: '寄样提醒' },
  'stemCellsCloud/tessam/fillInTheAddress': { query: 'imeiCode=880000000001', sees: '请填写寄件人信息' },
  'stemCellsCloud/tessam/appointmentSuccessful': { query: 'sf=SF880000000001', sees: '快递单号：SF880000000001' },
  'stemCellsCloud/tessam/samplingSheet': { sees: '不合格' },
  'stemCellsCloud/tessam/lookExpress': { query: 'expressNum=SF880000000002', sees: '快件已由检测实验室签收' },
  'stemCellsCloud/tessam/colonyTransplantation': { query: 'imeiCode=880000000003', sees: '菌群定制胶囊' },
} satisfies Examples

/*
 * Covers the experience cards and the appointments made with them, from choosing a person to the
 * finished visit. Card 2601 is passed as `id`, as `orderNum` and, in a longer form, as
 * userCardId=880002601.
 */
import type { Examples } from '../examples'

/**
 * Appointments differ by their state: 26000001 still waits for its proof of payment and 26000008
 * is expected as completed. Exchanging their ids would break the expected texts.
 */
export default {
  'stemCells/experienceCardManagement': { query: 'act=1', sees: '家庭健康尊享卡' },
  'stemCells/experienceCardDetails': { query: 'id=2601', sees: '林建平' },
  'stemCells/serviceSuccess': { query: 'orderNum=2601&cardId=82' },
  'stemCells/serviceShareBack': { query: 'orderNum=2601&refereeId=600010004', user: '', sees: '138****0001' },
  'stemCells/stemCellsOrder': { query: 'userCardId=880002601', sees: '请认真阅读以下规则' },
  'stemCells/selectOrderUser': { query: 'userCardId=880002601', sees: '该预约人未关联体验卡' },
  'stemCells/selectExperienceCard': { query: 'personId=5101', sees: '该体验卡未绑定挂号人' },
  'stemCells/makeAnAppointment': { journey: 'treatment' },
  'stemCells/appointmentSucceeded': { query: 'money=880.00', sees: '本地测试银行' },
  'stemCells/myAppointment': { sees: '前上传打款凭证' },
  'stemCells/detailsOfAppointment': { query: 'id=26000001', sees: '内上传打款凭证' },
  'stemCells/progress': { query: 'id=26000008', sees: '预约已完成' },
  'stemCells/modifyInjectionTime': { query: 'id=26000004', sees: '已选择新预约时间' },
  'stemCells/modifyAppointmentTime': { query: 'id=26000001', sees: '展开更多门诊' },
  'stemCells/uploadBargainInfo': { query: 'id=26000002&isModification=1', sees: '项目总额' },
} satisfies Examples

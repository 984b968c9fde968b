/*
 * Gives queries and expected texts for pages about registered persons, their reports and the
 * experts' opinions. Four entries merely point to the `registrants` journey. Person 5101 serves
 * four pages, once as `personsId`, and 5105 two, so a change to either record touches several
 * entries.
 */
import type { Examples } from '../examples'

export default {
  'stemCells/backLosetalentManament': { sees: '专家的意见已发表' },
  'stemCells/backLosetalentManamentIntroDetail': { query: 'id=3101', user: '', sees: '挂号流程' },
  'stemCells/talentRepeat': { journey: 'registrants' },
  'stemCells/talentSafeCheck': { journey: 'registrants' },
  'stemCells/completeMobile': { journey: 'registrants' },
  'stemCells/changeMobile': { journey: 'registrants' },
  'stemCells/addBackLosetalentSuccess': { query: 'id=5103&pagesFlag=3' },
  'stemCells/ImproveInformation': { query: 'id=5101', sees: '教育业者' },
  'stemCells/personalInfoDetails': { query: 'id=5105', sees: '上传体检报告' },
  'stemCells/personalInfoDetailsRenew': { query: 'id=5101', sees: '用户上传体检报告' },
  'stemCells/personalInfoDetailsLook': { query: 'id=51011', sees: '气虚质' },
  'stemCells/uploadMedicalExaminationReport': { query: 'id=5105', sees: '王淑芬' },
  'stemCells/expertOpinion': { query: 'id=5101', sees: '查看详情' },
  'stemCells/expertOpinionDetailsl': { query: 'personsId=5101&id=51014', sees: '顾清和' },
} satisfies Examples

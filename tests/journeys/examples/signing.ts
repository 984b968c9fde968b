/*
 * Tells how to open the signing, joining, cooperation and job pages and what to expect there.
 * Entries about somebody's own applications run as the shared `user`, while pages that inform or
 * start something mostly leave the user out. One result page refers to the `signing` journey.
 */
import type { Examples } from '../examples'

/**
 * The ids in entries with this `user` have to fit this account.
 */
const user = 'applicant'

/**
 * signForm and signDetail open the same signing, 3202, once as a form and once with the reason for
 * its refusal; signProgress needs 3203, which is expected as approved.
 */
export default {
  'cleanser/signed/upgradeSign': { query: 'brandsId=10035', sees: '预备总代' },
  'cleanser/signed/signForm': { user, query: 'signId=3202', sees: '为本人签约' },
  'cleanser/signed/succeed': { query: 'gradeName=总代' },
  'cleanser/signed/mySigned': { user, sees: '重新提交' },
  'cleanser/signed/apply': { user, sees: '去签约' },
  'cleanser/signed/signDetail': { user, query: 'signId=3202', sees: '打款截图不清晰' },
  'cleanser/signed/signProgress': { user, query: 'signId=3203', sees: '审核通过' },
  'cleanser/signed/result': { journey: 'signing' },
  'cleanser/signed/letterBox': { user: '', sees: '产品建议' },
  'cleanser/signed/queryResult': { user, sees: '旅行装' },
  'cleanser/signed/feedbackSearch': { user, query: 'id=3222', sees: '回复内容' },
  'join/intention': { query: 'brandsId=10001', sees: '加盟支持' },
  'join/submit': { query: 'brandsId=10001', sees: '请选择加盟类型' },
  'cooperation/cooperation': { sees: '供应商合作' },
  'cooperation/applicationView': { user, query: 'id=3236&type=provider', sees: '不符合合作要求' },
  'cooperation/submitSuccess': { query: 'serviceType=brand' },
  'joinUs/joinUs': { sees: '健康管理顾问' },
  'joinUs/positionForm': { query: 'id=3602', sees: '门店店长' },
  'joinUs/applicationView': { user, query: 'id=3238', sees: '线下回访' },
} satisfies Examples

// What the company says of itself, and whom it is looking for.
import type { CooperationType, Job } from '@/api/applications'

const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')
/**
 * Numbers the texts from 1: two texts a and b become the paragraphs "1. a" and "2. b".
 */
const steps = (...texts: string[]) => paragraphs(...texts.map((text, i) => `${i + 1}. ${text}`))

const aboutUs = paragraphs(
  '我们是一家从社区里长出来的健康生活公司，为会员提供经过第三方检测的日用品、食材和门店调理服务。',
  '成立以来，我们坚持把成分、产地和检测报告公开给每一位顾客，和两百多家品牌与农场建立了长期合作，门店遍布华东、华南和华北。',
  '我们相信慢一点、真一点的生意才走得远，也期待和同样认真的你同行。',
)
/**
 * The answer adds the live cooperateSwitch to these texts, so whether applications are open isn't
 * kept here.
 */
export const cooperationTexts = {
  aboutUs,
  process: steps('在线提交合作申请', '招商专员在5个工作日内回访', '寄送样品，完成第三方检测', '签订合同，商品上架'),
  tips: paragraphs('招商专员会在5个工作日内与您联系，请保持电话畅通。合作不收取任何入驻费用。'),
}
export const recruitTexts = {
  aboutUs,
  process: steps('在线投递简历', '电话沟通', '到店或到公司面试', '发放录用通知'),
  tips: paragraphs('简历通过初筛后，我们会在7个工作日内电话联系您。招聘全程不收取任何费用。'),
}

/**
 * The notices are built once, when the module loads, and then stay fixed.
 */
export const cooperationTypes: CooperationType[] = [
  {
    id: 3591,
    name: '品牌入驻',
    type: 0,
    appShow: 0,
    cooperateNotice: steps(
      '品牌须持有有效的商标注册证或授权书。',
      '商品须通过我们指定机构的检测，报告向会员公开。',
      '请如实填写资料，我们仅将其用于合作评估。',
    ),
  },
  {
    id: 3592,
    name: '供应商合作',
    type: 1,
    appShow: 0,
    cooperateNotice: steps(
      '供应商须具备相应的生产或经营许可。',
      '有机产品请在回访时提供认证证书。',
      '请如实填写资料，我们仅将其用于合作评估。',
    ),
  },
  { id: 3593, name: '渠道合作', type: 0, appShow: 1, cooperateNotice: '' },
]

/**
 * Ids follow the position, from 3601 for the first to 3612 for the last. A job put in the middle
 * would shift the ids after it, and stored applications refer to jobs by id, so new ones belong at
 * the end. The first three also get shop hours by position, while the weekend job and the hidden
 * one are found by name.
 */
export const jobs: Job[] = (
  [
    ['健康管理顾问', '8-12K', '杭州'],
    ['门店店长', '10-15K', '上海'],
    ['理疗师', '7-11K', '杭州'],
    ['注册营养师', '9-14K', '杭州'],
    ['会员客服', '6-8K', '武汉'],
    ['品控专员', '8-12K', '杭州'],
    ['食材采购', '9-13K', '宁波'],
    ['内容编辑', '8-12K', '杭州'],
    ['仓储主管', '8-11K', '武汉'],
    ['前端工程师', '18-30K', '杭州'],
    ['周末导购', '200元/天', '南京'],
    ['视觉设计师', '12-18K', '杭州'],
  ] as const
).map(([name, salary, workPlace], i) => ({
  id: 3601 + i,
  name,
  salary,
  workPlace,
  officeHours: i < 3 ? '10:00-19:00，做五休二' : name === '周末导购' ? '周六、周日' : '9:00-18:00，周末双休',
  workType: name === '周末导购' ? '兼职' : '全职',
  appShow: name === '仓储主管' ? 1 : 0,
}))

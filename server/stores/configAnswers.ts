/*
 * Serves fixed settings for the client: notices as HTML, picture paths, share texts and switches.
 * The texts are built once when the module loads, and a small helper spreads grouped settings into
 * one flat list of full names with their values. Neither answer looks at the query or the world.
 */
import * as api from '@/api/stores'
import { answer } from '../answer'

/**
 * Texts are inserted unescaped, so bold tags inside them take effect; a literal angle bracket
 * would have to be escaped by whoever writes the text.
 */
const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')
/**
 * Shared by both answers below, so an edit here shows in each of them.
 */
const notice = paragraphs(
  '一、服务卡自开卡之日起生效，有效期以卡片详情为准，过期后未使用的次数作废。',
  '二、服务卡限绑定的使用人本人使用，到店时请携带本人证件，并出示到店码。',
  '三、每次服务均需提前预约。如不能按时到店，请在预约时间两小时前取消或改期。',
  '四、卡片可使用的门店以各项服务的说明为准，部分服务仅限开卡门店使用。',
  '五、孕期、哺乳期、急性病发作期及医生认为不宜的人群，请先咨询健康顾问。',
  '六、权益包须在主卡有效期内激活，激活后不可转让。赠送的服务与优惠券不折现。',
  '七、开卡七日内且未使用任何服务的，可向开卡门店申请全额退款。',
  '八、已使用部分服务的，按单次原价扣除后退还余额，赠品须一并退回。',
  '九、通过对公转账付款的，请上传转账凭证，审核通过后卡片生效。',
  '十、本店服务用于日常保健，不能代替医疗诊断和治疗。',
  '十一、我们只为提供服务而使用您的个人信息，不会提供给无关的第三方。',
  '十二、如有疑问，请联系开卡门店或在线客服。',
)
const logo = '/static/images/stemCells/defaultStorePic.png'
/**
 * The key 'tr.logo' under the prefix 'stem-cells.config' becomes the name
 * 'velmora.stem-cells.config.tr.logo'. Values are strings throughout, which is why switches are
 * written '0' and not as a number or a boolean.
 */
const under = (prefix: string, values: Record<string, string>) =>
  Object.entries(values).map(([name, value]) => ({ name: `velmora.${prefix}.${name}`, value }))

answer(api.stemCellsConfig, () => ({ notice, homeBanner: '/static/images/stemCells/schemeBanner.png' }))
// The client receives one array, not groups: the three prefixes survive only inside the names, so
// a key must be unique within its prefix.
answer(api.stemCellsGetListConfig, () => [
  ...under('stem-cells.config', {
    logo,
    notice,
    name: '泓屿门店',
    description: '家门口的健康管理',
    shareTitle: '泓屿门店，家门口的健康管理',
    shareDescribe: '开卡、预约、点餐，到店就能享受',
    shareMap: logo,
    bindingNotice: paragraphs('使用人绑定后不可随意更换，请核对姓名和手机号。'),
    'tongue.switch': '0',
    'tongue.logo': '/static/images/stemCells/entry-detection.png',
    'tr.switch': '0',
    'tr.logo': '/static/images/stemCells/entry-flora.png',
    'vsh.switch': '0',
    'vsh.logo': '/static/images/stemCells/entry-doctor.png',
  }),
  ...under('stem-cells.appoint', {
    'rule.halden.description': paragraphs(
      '请提前一天预约，并比预约时间早十分钟到店。',
      '如不能到店，请提前两小时取消。',
    ),
  }),
  ...under('halden', {
    'rt.flora.check.configuration': `<img src="/static/images/stemCells/entry-flora.png"><h3>在家采样，四步读懂自己的肠道</h3>${paragraphs(
      '<b>激活</b>　扫描采样盒上的条形码，填写健康问卷',
      '<b>采样</b>　按说明取样，拧紧采样管后摇匀',
      '<b>寄回</b>　预约快递上门，运费由我们承担',
      '<b>报告</b>　约十个工作日后，在“采样进程”中查看',
    )}`,
    'rt.microflora.share.config.title': '肠道菌群检测',
    'rt.microflora.share.config.describe': '在家采样，读懂自己的肠道',
    'rt.microflora.share.config.shareImage': logo,
    'rt.microflora.share.config.content': paragraphs('根据检测报告，由医生为您制定菌群调理方案。'),
    'constitution.questionnaire.description': `<img src="/static/images/stemCells/schemeBanner.png"><h3>不节食，也能慢慢变轻</h3>${paragraphs(
      '吃下去的东西怎样被身体利用，和肠道里的菌群有很大关系。回答八个小问题，我们为您安排一份分三个阶段的饮食方案。',
      '<b>清理期</b>　给肠道减负，戒掉含糖饮料和夜宵',
      '<b>调理期</b>　补足膳食纤维，养好有益菌',
      '<b>巩固期</b>　把新的吃法变成习惯',
    )}<h3>开始之前</h3>${paragraphs(
      '请根据最近三个月的情况作答，大约需要两分钟。您填写的身高、体重和检测报告只用于生成方案。',
      '方案是日常饮食建议，不能代替医生的诊断和治疗。',
    )}`,
  }),
])

// The help centre's documents. Guests may read them.
import { Hono } from 'hono'
import * as api from '@/api/feedback'
import { bareText } from '@/common/bareText'
import { answer, refuse } from '../answer'
import { sendFile } from '../files'
import { paged } from '../paged'
import { picture } from '../units'

/**
 * A document's classId points at an id in here: 11 to 13 are children, 2 to 4 stand at the top.
 * The entries without an id hold no documents themselves.
 */
const classes: api.HelpClass[] = [
  {
    name: '购物与订单',
    children: [
      { id: 11, name: '下单支付' },
      { id: 12, name: '物流配送' },
      { id: 13, name: '退换售后' },
    ],
  },
  { id: 2, name: '优惠与积分', children: [] },
  { id: 3, name: '账号与安全', children: [] },
  { id: 4, name: '门店服务', children: [] },
  { name: '其他问题', children: [] },
]

/**
 * Both the download and the fileSize shown in document 100021 come from this text, so they agree
 * when it changes.
 */
const CHECKLIST = '退货寄回清单\n\n1. 商品及全部配件、赠品\n2. 商品原包装\n3. 写有订单号的纸条\n'
/**
 * The Blob has no type, so sendFile sends it as an attachment to be downloaded rather than shown.
 */
export const routes = new Hono().get('/dev/help/checklist.txt', (c) => sendFile(c, new Blob([CHECKLIST])))

/**
 * Paragraphs are HTML and go into the page unescaped, so <b> works and a literal '<' must be
 * written as an entity. The optional last part adds resources and links.
 */
const written: [id: number, classId: number, title: string, paragraphs: string[], more?: Partial<api.HelpDocument>][] =
  [
    [
      100001,
      11,
      '支持哪些支付方式？',
      ['可以使用储值、微信和支付宝付款，也可以请好友代付。', '使用储值前，请先在“设置 - 账号与安全”中设置支付密码。'],
    ],
    [
      100002,
      11,
      '订单为什么被自动取消了？',
      ['下单后请在订单详情显示的时间内付款，超时的订单会自动取消，所用的优惠券将退回卡包。'],
    ],
    [
      100003,
      11,
      '已经扣款，订单却显示待付款怎么办？',
      ['支付结果偶尔会晚到几分钟，请稍后刷新订单列表，<b>不要重复付款</b>。', '如果仍未更新，请附上扣款截图提交工单。'],
    ],
    [100011, 12, '下单后多久发货？', ['现货商品通常在付款后 48 小时内发出；预售商品以商品页标注的时间为准。']],
    [100012, 12, '如何查看物流进度？', ['在“我的 - 待收货”中找到订单，点击“查看物流”。发货时，消息中心也会通知您。']],
    [100013, 12, '下单后如何修改收货地址？', ['订单发货前，可以在订单详情中申请修改地址。已发货的订单请联系客服。']],
    [
      100021,
      13,
      '如何申请退款或退货？',
      ['打开订单详情，在商品旁点击售后按钮，选择原因并提交。', '商家同意退货后，请在 7 天内寄回商品并填写物流单号。'],
      {
        documentResources: [
          {
            fileName: '退货寄回清单.txt',
            fileSize: new Blob([CHECKLIST]).size,
            format: 'txt',
            url: '/dev/help/checklist.txt',
          },
          { fileName: '包装示例.png', fileSize: 48_200, format: 'png', url: picture('news', 1), Img: true },
        ],
        documentLinks: [{ id: 1, linkName: '查看我的工单', url: '/pages/ecologyCircle/helpFeedback/myWorksheet' }],
      },
    ],
    [100022, 13, '退款多久到账？', ['退款按原路退回：储值即时到账，微信和支付宝一般需要 1 至 3 个工作日。']],
    [
      100040,
      2,
      '优惠券显示规则',
      [
        '<b>未使用</b>：已领取且仍在有效期内的优惠券。',
        '<b>已使用</b>：已用于订单的优惠券；订单取消后，它会回到“未使用”。',
        '<b>已过期</b>：超过有效期的优惠券，不能再使用，也不予补发。',
      ],
    ],
    [100041, 2, '优惠券为什么不能使用？', ['请确认订单金额已达到使用门槛，商品在适用范围内，且优惠券仍在有效期。']],
    [100042, 2, '积分如何获得和使用？', ['订单确认收货后，积分会自动到账。积分可以在积分商城兑换商品。']],
    [100051, 3, '忘记登录密码怎么办？', ['请使用短信验证码登录，再到“设置 - 账号与安全”中重新设置密码。']],
    [100052, 3, '如何更换绑定的手机号？', ['在“设置 - 账号与安全”中点击手机号，验证身份后即可更换。']],
    [100053, 3, '收不到短信验证码怎么办？', ['请检查手机号是否正确、短信是否被拦截。仍收不到时，可以改用语音验证码。']],
    [
      100061,
      4,
      '如何预约或取消门店服务？',
      ['在门店页选择服务项目和到店时间即可预约；行程有变时，请在预约详情中提前取消。'],
    ],
  ]
/**
 * Two paragraphs become '<p>…</p><p>…</p>' in one string. `more` is spread last, so a field in it
 * would replace one built here.
 */
const documents = written.map(([id, classId, title, paragraphs, more]) => ({
  id,
  classId,
  title,
  content: paragraphs.map((text) => `<p>${text}</p>`).join(''),
  ...more,
}))

/**
 * Lists carry only the id and the title; the content is fetched with gethHelpDetail.
 */
const titles = (found: typeof documents) => found.map(({ id, title }) => ({ id, title }))
/**
 * The id may arrive as text, so it is converted before the strict comparison. Text that isn't a
 * number becomes NaN, which equals no id, and is refused like an unknown id.
 */
const documentOf = (id: string | number) => documents.find((one) => one.id === Number(id)) ?? refuse('文档不存在')

answer(api.contentGetClassifyList, () => classes)
answer(api.contentGetHotWordsList, () =>
  ['退款', '发货', '优惠券', '积分', '验证码', '收货地址'].map((name, id) => ({ id, name })),
)
// A class that is unknown or has no documents gives an empty page, not a refusal.
answer(api.contentPage, ({ classifyId, page, limit }) =>
  paged(titles(documents.filter(({ classId }) => classId === Number(classifyId))), page, limit),
)
answer(api.gethHelpDetail, ({ id }) => documentOf(id))
// The other documents of the same class: 100001 gives 100002 and 100003, while 100061, alone in
// its class, gives an empty list. Comparing by identity works because documentOf returns the very
// object from `documents`.
answer(api.contentGetFaqList, ({ id }) => {
  const own = documentOf(id)
  return titles(documents.filter((one) => one.classId === own.classId && one !== own))
})
// Every title includes the empty string, so an empty q lists all documents.
answer(api.contentSearchTitle, ({ q, page, limit }) =>
  paged(titles(documents.filter(({ title }) => title.includes(q))), page, limit),
)
// Looks in the title followed by bareText of the content, not in the stored HTML. A hit in the
// title alone therefore counts here too.
answer(api.contentSearchContent, ({ q, page, limit }) =>
  paged(titles(documents.filter(({ title, content }) => (title + bareText(content)).includes(q))), page, limit),
)

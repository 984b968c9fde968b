// The tests on offer, and what the community says of itself.
import { Hono } from 'hono'
import * as api from '@/api/proposals'
import { answer, refuse } from '../answer'
import { clip } from '../clips/clips'
import { paged } from '../paged'
import { control, records } from '../subject'
import { cents, picture } from '../units'
import type { World } from '../world'

/**
 * `offer` finds these by name, the first text being what is covered and the second the standard.
 */
const ITEMS: Record<string, [covers: string, standard: string]> = {
  农药残留: ['有机磷、菊酯类等 68 种常见农药', '均不得超过国家限量'],
  重金属: ['铅、镉、总砷、总汞', '铅≤0.2mg/kg，镉≤0.2mg/kg'],
  微生物: ['菌落总数、大肠菌群、沙门氏菌', '致病菌不得检出'],
  食品添加剂: ['防腐剂、甜味剂、合成色素', '不得超范围、超限量使用'],
  黄曲霉毒素: ['B1、B2、G1、G2', 'B1≤5.0μg/kg'],
  塑化剂: ['16 种邻苯二甲酸酯', '不得检出'],
  荧光增白剂: ['', '不得检出'],
  激素: ['41 种糖皮质激素', '不得检出'],
}

/**
 * Takes the charge in yuan and keeps it as text with two decimals. `items` are names from `ITEMS`
 * with single spaces between them; a name that isn't there throws as soon as the packages are
 * made. The text in `about` serves twice, as the instructions and as the start of the detail.
 */
function offer(id: number, name: string, charge: number, about: string, cover: string, items: string): api.TestPackage {
  return {
    id,
    name,
    charge: charge.toFixed(2),
    specialInstructions: about,
    status: 0,
    mainImageCover: cover,
    mainImageVideo: '',
    mainPicture: [cover, picture('service', 11)].join(),
    detail: `<p>${about}。样品由公社工作人员以普通消费者身份购买，送具备资质的第三方实验室检测，约 15 个工作日出具报告，结果向所有人公开。</p><img src="${cover}">`,
    itemList: items
      .split(' ')
      .map((projectName) => ({ projectName, projectDes: ITEMS[projectName]![0], projectAql: ITEMS[projectName]![1] })),
  }
}

/**
 * Spreading an offer first lets a package differ in single fields, such as a video, an empty
 * detail or being off the shelf.
 */
export const allPackages = records('testPackages', (): api.TestPackage[] => [
  {
    ...offer(
      61,
      '食品安全基础检测',
      5000,
      '粮油、零食、茶饮的五项常见风险',
      picture('news', 6),
      '农药残留 重金属 微生物 食品添加剂 黄曲霉毒素',
    ),
    mainImageVideo: clip(6).url,
  },
  offer(
    62,
    '母婴用品安全检测',
    3600,
    '宝宝入口、贴身的东西，多一道把关',
    picture('goods', 46),
    '塑化剂 荧光增白剂 重金属 微生物',
  ),
  {
    ...offer(
      63,
      '护肤品违禁成分检测',
      2800,
      '看看见效快的背后有没有不该有的成分',
      picture('news', 1),
      '激素 重金属 荧光增白剂',
    ),
    detail: '',
  },
  {
    ...offer(64, '茶叶农残专项检测', 1800, '春茶季的限时专项', picture('news', 2), '农药残留 重金属'),
    status: api.OFF_SHELF,
  },
])
/**
 * Finds withdrawn packages too, so their details and status can still be asked for; only the lists
 * leave them out.
 */
export const packageById = (world: World, id: string | number) =>
  allPackages(world).find((one) => one.id === Number(id)) ?? refuse('检测套餐不存在')
/**
 * A tenth of the charge, in cents: 3600.00 is 360000 cents, which makes 36000, or 360.00.
 */
export const depositFor = ({ charge }: api.TestPackage) => Math.round(cents(charge) / 10)
const onSale = (world: World) => allPackages(world).filter(({ status }) => status !== api.OFF_SHELF)

answer(api.InitiateDetection, (_, world) => onSale(world).map((one) => ({ ...one, serviceItems: one.itemList })))
answer(api.packageList, ({ page, limit }, world) => paged(onSale(world), page, limit))
answer(api.infodetails, ({ id }, world) => packageById(world, id))
answer(api.detectService, ({ id }, world) => packageById(world, id).status)
// Changes the world's own record, so the package is gone from the lists with the next call. `void`
// keeps the assigned status from being returned as the answer.
control('withdraw-package', ({ id }: { id: number }, world) => void (packageById(world, id).status = api.OFF_SHELF))

const PLAN = [
  [
    '为什么要做',
    '每天吃的、用的东西到底安不安全？一个人送检太贵，大家一起来就不难。每售出一件商品，品牌方也捐出一部分，用于公益检测。',
  ],
  ['怎样发起', '选择检测套餐，填写样品信息并支付诚意金。提案经过意见征集和审核后立项；未通过的，诚意金全额退回。'],
  ['怎样支持', '立项后人人都可以支持，金额不限。费用筹满即购样送检，过程和报告全部公开。'],
]
// The notice is a picture drawn by the route at the end, so its path here and there must agree.
answer(api.getzqconfig, () => ({
  zqPlanText: PLAN.map(([title, text]) => `<p><strong>${title}</strong></p><p>${text}</p>`).join('<br>'),
  proposalNotice: '/dev/projects/notice.svg',
  icon: '/static/images/poppetTest/quillo.png',
}))

/**
 * Users who have dismissed the notice, by id. Everyone else is told to show it, and dismissing it
 * twice changes nothing.
 */
const knowNotice = records('knowProposalNotice', () => new Set<string>())
answer(api.shownoticepopups, (_, world) => !knowNotice(world).has(world.user.id))
answer(api.hidenoticepopups, (_, world) => void knowNotice(world).add(world.user.id))

/**
 * Goes in threes, a heading and two lines, because the drawing makes every third line bold. A
 * single line added or removed would shift all headings after it.
 */
const NOTICE = [
  '一、样品',
  '须为市面在售、标有生产许可证号的商品。',
  '样品由公社匿名购买，不接受寄送。',
  '二、诚意金',
  '为检测费用的十分之一，立项后计入支持。',
  '提案未通过时，诚意金原路全额退回。',
  '三、审核',
  '意见征集为期七天，随后进入审核。',
  '同一样品、同一套餐不重复检测。',
  '四、结果',
  '报告仅对所检样品负责，并向所有人公开。',
  '请勿将报告用于商业宣传。',
  '五、费用',
  '筹满即停止，不会多收。',
  '每一笔支持都可在支持记录中查看。',
  '六、联系',
  '请保持手机通畅，我们可能与您核实。',
  '联系方式不会向其他人公开。',
]
export const routes = new Hono()
routes.get('/dev/projects/notice.svg', (c) => {
  // Lines stand 62 apart from 36 on, so the eighteenth is at 1090, just inside the height of 1130;
  // more lines need a taller picture. SVG doesn't wrap text: at size 27, twenty Chinese characters
  // fill the width of 540. The lines go in as markup, so they can't hold a bare & or <.
  const lines = NOTICE.map(
    (line, i) => `<text y="${36 + i * 62}" ${i % 3 ? 'fill="#5c6370"' : 'font-weight="bold"'}>${line}</text>`,
  )
  return c.body(
    `<svg xmlns="http://www.w3.org/2000/svg" width="540" height="1130" viewBox="0 0 540 1130" font-size="27" font-family="sans-serif">${lines.join('')}</svg>`,
    200,
    { 'content-type': 'image/svg+xml' },
  )
})

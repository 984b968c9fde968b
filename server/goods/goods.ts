import { LIMIT, SALE, SOLD } from '@/api/goods'
import { goods as shown } from '../../build/pictures/shop'
import { brand } from '../brands/brands'
import { refuse } from '../refusal'
import { records } from '../subject'
import { cents, DAY, picture } from '../units'
import type { World } from '../world'

export interface Sku {
  /** Digits only: carts sort by it. */
  code: string
  values: { key: string; value: string }[]
  price: number
  stocks: number
  /** What can be ordered ahead of its arrival. */
  prepareStocks: number
}

export interface Good {
  id: number
  brandId: number
  name: string
  remark: string
  groups: number[]
  picture: string
  details: string[]
  skus: Sku[]
  /** 0 not yet on sale, 1 on sale, 2 taken off the shelf. */
  status: number
  saleTime: number | null
  /** 1 from stock, 2 from stock or ahead, 3 only ahead. */
  saleType: number
  /** When what is ordered ahead arrives. */
  arrival: number | null
  /** Type 1: that many in so many days, "7,2"; type 2: that many ever. */
  limit: { type: (typeof LIMIT)[keyof typeof LIMIT]; rules: string }
  /** Grades that may buy; empty means everybody. */
  grades: string
  lettering: { lanType: number; num: number }[]
  weight: number
  /** Points that a piece earns. */
  points: number
  /** What the points mall wants for a piece: points, and cents on top. Without points it sells at its price. */
  exchange: {
    points: number
    money: number
    groups: number[]
    /** It can be bought at its price as well. */
    orCash?: true
    /** Grades of the app that may have it. */
    appGrades?: string
  } | null
  upgradeConfigId: number | null
  promotionId: number | null
  sold: number
  /** Sold over the counter of this store alone, and never sent. */
  storeId?: number
  /** Sent by the farm, for nothing. */
  fromFarm?: true
}

export const groups = [
  { id: 11, name: '焕新护肤', remark: '温和成分，一年四季都用得上', showType: 1, banner: 1 },
  { id: 12, name: '一盏好茶', remark: '当季新茶，产地直发', showType: 2, banner: 3 },
  { id: 13, name: '肠道与营养', remark: '每天一点，慢慢变好', showType: 3, banner: 2 },
  { id: 14, name: '安心食材', remark: '厨房里的健康底子', showType: 4, banner: 4 },
  { id: 15, name: '洁净居家', remark: '家里干净，心里舒服', showType: 5, banner: 6 },
  { id: 16, name: '宝贝日常', remark: '给孩子的，挑最温和的', showType: 3, banner: 5 },
]

type Row = [price: number, remark: string, group: number, brandId?: number, more?: [value: string, price: number][]]

// In the order of the pictures.
const rows: Row[] = [
  [128, '清爽补水，晒后舒缓', 11, 10001, [['2瓶装', 236]]],
  [199, '提亮肤色，淡化暗沉', 11],
  [168, '锁水一整天，不油不腻', 11],
  [79, '细腻留香，洗后肌肤不紧绷', 11, 10035],
  [139, '淡化细纹，滋润眼周', 11],
  [98, '轻薄不泛白，日常通勤足够', 11],
  [69, '氨基酸配方，敏感肌也能用', 11, 10001, [['3支装', 189]]],
  [89, '眼唇脸三合一，一擦即净', 11],
  [75, '燕麦温和打底，全家可用', 15, 10035],
  [88, '强韧发根，告别头屑', 15],
  [59, '干枯发丝的日常养护', 15],
  [99, '蜂蜜滋养，换季救急', 11, 10001, [['3盒装', 269]]],
  [119, '一片补足一天的水分', 11],
  [85, '吸走多余油脂，每周一次', 11],
  [109, '睡前薄敷，醒来透亮', 11],
  [128, '陈皮配老白茶，越泡越甜', 12],
  [68, '当年春茶，茉莉窨制', 12],
  [45, '清亮润喉，办公室常备', 12],
  [39, '一杯暖到胃里', 12, 10035],
  [198, '高山手采，兰花香气', 12, 10001, [['礼盒2罐', 388]]],
  [129, '六种坚果果干，一天一包', 14],
  [36, '整粒压片，三分钟煮好', 14],
  [78, '百花蜜源，不添加一滴糖浆', 14],
  [32, '整颗冻干，酸甜酥脆', 14],
  [109, '谷物现磨，早餐好搭档', 14],
  [118, '初榨冷压，凉拌热炒都香', 14, 10035],
  [59.9, '东北黑土地，新米现碾', 14],
  [158, '深海来源，护心明目', 13],
  [
    168,
    '六种活性菌，常温存放',
    13,
    10001,
    [
      ['蓝莓味', 168],
      ['原味', 158],
    ],
  ],
  [198, '每日两粒，肠道更轻松', 13],
  [99, '膳食纤维满满，聚餐后来一瓶', 13],
  [49, '酸甜咀嚼片，全家都爱吃', 13],
  [239, '小分子好吸收，蜜桃风味', 13],
  [188, '高钙低脂，早晚一杯', 13, 10035],
  [25.9, '去油不伤手，果蔬也能洗', 15],
  [49.9, '低泡易漂，衣物留淡香', 15],
  [39.9, '竹浆原色，不漂白', 15],
  [88, '大豆蜡，燃烧四十小时', 15],
  [45, '喷一喷，睡个安心觉', 15],
  [
    129,
    '316不锈钢，保温十二小时，可刻字',
    14,
    10001,
    [
      ['墨绿色', 129],
      ['珍珠白', 129],
    ],
  ],
  [169, '少油不粘，明火电磁炉通用', 14],
  [59, '三格分装，微波炉可用', 14],
  [65, '零香精零色素，新生儿可用', 16],
  [19.9, '加厚棉柔，不含酒精', 16],
  [29.9, '低氟防蛀，可吞咽配方', 16],
  [89, '高硼硅玻璃，耐冷热，可刻字', 16],
  [79, '可机洗，陪伴入睡', 16],
  [49.9, '高钙低钠，随身小零食', 16],
]

/** What differs from an ordinary article that lies in the store. */
const special: Record<number, (now: number) => Partial<Good>> = {
  // Sold out; the next delivery isn't planned.
  524: () => ({ skus: [sku(524, 1, '1包', 32, 0)] }),
  // Only ordered ahead.
  533: (now) => ({ saleType: SOLD.ahead, arrival: now + 12 * DAY, skus: [sku(533, 1, '1箱', 239, 0, 200)] }),
  // Stock is gone, orders ahead are taken.
  520: (now) => ({
    saleType: SOLD.both,
    arrival: now + 20 * DAY,
    skus: [sku(520, 1, '1罐', 198, 0, 60), sku(520, 2, '礼盒2罐', 388, 12, 60)],
  }),
  // Opens tomorrow.
  515: (now) => ({ status: SALE.toCome, saleTime: now + DAY }),
  547: () => ({ status: SALE.ended }),
  521: () => ({ limit: { type: LIMIT.inDays, rules: '7,2' } }),
  527: () => ({ limit: { type: LIMIT.forEver, rules: '3' } }),
  530: () => ({ grades: '1,2' }),
  540: () => ({
    lettering: [
      { lanType: 1, num: 6 },
      { lanType: 2, num: 6 },
    ],
  }),
  546: () => ({ lettering: [{ lanType: 1, num: 4 }] }),
  502: () => ({ upgradeConfigId: 31 }),
  503: () => ({ upgradeConfigId: 31 }),
  505: () => ({ upgradeConfigId: 31 }),
  528: () => ({ upgradeConfigId: 31 }),
}

function sku(goodId: number, number: number, value: string, price: number, stocks: number, prepareStocks = 0): Sku {
  return {
    code: `${goodId}${String(number).padStart(2, '0')}`,
    values: [{ key: '规格', value }],
    price: cents(price),
    stocks,
    prepareStocks,
  }
}

const standard = (name: string) => / (\S+)$/.exec(name)?.[1] ?? '标准'

export function makeGoods(now: number): Good[] {
  const goods = shown.map(({ name }, i): Good => {
    const [price, remark, group, brandId = 10001, more = []] = rows[i] ?? [99, '', 15]
    const id = 501 + i
    // Where every choice has its own name and price, the plain one isn't among them.
    const choices = more.length > 1 ? more : [[standard(name), price] as [string, number], ...more]
    return {
      id,
      brandId: brand(brandId).id,
      name,
      remark,
      groups: [group],
      picture: picture('goods', i + 1),
      details: ['-a', '-b', '-c'].map((part) => picture('goods', i + 1, part)),
      skus: choices.map(([value, amount], n) => sku(id, n + 1, value, amount, 40 + ((i * 7) % 60))),
      status: SALE.open,
      saleTime: null,
      saleType: SOLD.fromStock,
      arrival: null,
      limit: { type: LIMIT.none, rules: '' },
      grades: '',
      lettering: [],
      weight: 300 + ((i * 130) % 1700),
      points: Math.floor(price / 10),
      exchange: null,
      upgradeConfigId: null,
      promotionId: null,
      sold: (i * 37) % 400,
      ...special[id]?.(now),
    }
  })
  const cleanser = goods[6]!
  // A promotion's goods are an article of its own; whoever may not have it is led to the ordinary one.
  goods.push({
    ...cleanser,
    id: 601,
    name: '氨基酸温和洁面乳 体验装 30g',
    remark: '新人专享，一元带走',
    groups: [],
    skus: [sku(601, 1, '30g', 29.9, 100)],
    promotionId: 71,
  })
  goods.push({
    ...goods[21]!,
    id: 604,
    name: '农场直供 有机燕麦片 2kg',
    groups: [],
    skus: [sku(604, 1, '2kg', 49.9, 40)],
    fromFarm: true,
  })
  // The store chain's own shelf.
  goods.push(
    {
      ...goods[37]!,
      id: 602,
      brandId: 10046,
      name: '门店同款香薰蜡烛 180g',
      groups: [15],
      skus: [sku(602, 1, '180g', 88, 30)],
    },
    {
      ...goods[17]!,
      id: 603,
      brandId: 10046,
      name: '门店特调菊花枸杞茶 30包',
      groups: [12],
      skus: [sku(603, 1, '30包', 49, 50)],
    },
  )
  for (const [i, [at, points, money]] of (
    [
      [41, 1200, 0],
      [46, 900, 9.9],
      [37, 600, 0],
      [43, 200, 0],
      [17, 400, 0],
      [39, 800, 39],
    ] as const
  ).entries()) {
    const good = goods[at]!
    goods.push({
      ...good,
      id: 801 + i,
      status: SALE.open,
      groups: [],
      lettering: [],
      points: 0,
      exchange: { points, money: cents(money), groups: [money ? 10203 : 10202] },
      skus: [sku(801 + i, 1, good.skus[0]!.values[0]!.value, good.skus[0]!.price / 100, 60)],
    })
  }
  return goods
}

export const allGoods = records('goods', (world): Good[] => makeGoods(world.now()))
interface Promotion {
  id: number
  from: number
  until: number
  /** The ordinary article, for whoever may not take part. */
  insteadId: number
  /** Only its link leads to it. */
  unlisted?: true
}
export const allPromotions = records('promotions', ({ now }): Promotion[] => [
  { id: 71, from: now() - 2 * DAY, until: now() + 5 * DAY, insteadId: 507 },
])

export const goodById = (world: World, id: string | number): Good =>
  allGoods(world).find((good) => good.id === Number(id)) ?? refuse('商品不存在')

export function skuByCode(world: World, code: string | number): { good: Good; sku: Sku } | undefined {
  for (const good of allGoods(world)) {
    const sku = good.skus.find((one) => one.code === String(code))
    if (sku) return { good, sku }
  }
}

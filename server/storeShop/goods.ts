// The meals and goods that stores sell over their counter. Each store has its own, with its own stock.
import { SALE, SOLD } from '@/api/goods'
import { MEALS, PRODUCTS } from '@/api/storeOrders'
import { SCOPE } from '@/api/stores'
import { brandsIdCloud } from '@/common/project'
import { goods as articles, meals } from '../../build/pictures/shop'
import type { Good, Sku } from '../goods/goods'
import { refuse } from '../refusal'
import { hasScope, stores } from '../stores/stores'
import { records } from '../subject'
import { cents, picture } from '../units'
import type { World } from '../world'

export interface StoreGood extends Good {
  storeId: number
  goodsType: number
  groupName: string
  /** Pieces that one person may ever buy; 0: any number. */
  perPerson: number
}

/**
 * The price is in whole currency units with decimals, such as 12.5, and becomes cents in `make`.
 * The values follow the order of the row's `keys`.
 */
type Choice = [price: number, stock: number, ...values: string[]]
/**
 * `pictured` counts from 1 and selects both the picture and the name.
 */
type Row = [pictured: number, group: string, about: string, keys: string[], choices: Choice[], perPerson?: number]

/**
 * Position in the list becomes part of each id, so a row put in between would renumber those after
 * it. The same dish has the same ending at every store that sells meals.
 */
const menu: Row[] = [
  [
    3,
    '轻食主食',
    '五种杂粮，配当日时蔬和例汤',
    ['份量', '口味'],
    [
      [32, 0, '标准', '原味'],
      [32, 40, '标准', '微辣'],
      [38, 40, '大份', '原味'],
      [38, 7, '大份', '微辣'],
    ],
  ],
  [
    1,
    '轻食主食',
    '当日时蔬，油醋汁另放',
    ['份量'],
    [
      [28, 50, '标准'],
      [35, 50, '大份'],
    ],
  ],
  [8, '轻食主食', '全麦吐司，鸡蛋和牛油果', ['份量'], [[22, 50, '一份']]],
  [
    5,
    '热菜汤品',
    '现包现蒸，一笼八只',
    ['馅料'],
    [
      [24, 30, '素三鲜'],
      [26, 30, '玉米鲜肉'],
    ],
  ],
  [4, '热菜汤品', '少油清炒，配西兰花', ['份量'], [[46, 0, '一份']]],
  [2, '热菜汤品', '五种菌菇，慢炖三小时', ['份量'], [[18, 60, '一盅']]],
  [6, '茶饮甜品', '无糖酸奶，当季鲜果', ['份量'], [[12.5, 60, '一杯']], 2],
  [
    7,
    '茶饮甜品',
    '红枣桂圆现煮，不加糖',
    ['温度'],
    [
      [15, 80, '热'],
      [15, 80, '常温'],
    ],
  ],
]
const shelf: Row[] = [
  [
    29,
    '肠道营养',
    '六种活性菌，常温存放',
    ['口味'],
    [
      [168, 20, '蓝莓味'],
      [158, 20, '原味'],
    ],
  ],
  [31, '肠道营养', '膳食纤维满满，聚餐后来一瓶', ['规格'], [[99, 30, '1盒']], 2],
  [33, '肠道营养', '小分子好吸收，蜜桃风味', ['规格'], [[239, 0, '1箱']]],
  [16, '门店茶饮', '休息区同款，越泡越甜', ['规格'], [[128, 30, '1罐']]],
  [18, '门店茶饮', '清亮润喉，办公室常备', ['规格'], [[45, 6, '1盒']]],
  [
    38,
    '香氛护理',
    '服务间同款香气',
    ['香型'],
    [
      [88, 20, '白茶'],
      [88, 20, '雪松'],
    ],
  ],
  [13, '香氛护理', '护理后在家继续补水', ['规格'], [[119, 25, '1盒']]],
]

/**
 * Turns one row into a sellable item of one store. The name is taken from the picture data at
 * `pictured - 1`, so a number beyond that list fails at once. Goods get two detail pictures, meals
 * none.
 */
function make(
  storeId: number,
  goodsType: number,
  [pictured, groupName, remark, keys, choices, perPerson = 0]: Row,
  at: number,
): StoreGood {
  // Store 3005, goods type 1 and position 0 give 3005000 + 100 + 0 + 1 = 3005101. There is room
  // for 99 rows before the ids run into the next type.
  const id = storeId * 1000 + goodsType * 100 + at + 1
  const kind = goodsType === MEALS ? 'meal' : 'goods'
  // An SKU's code adds `n + 1` to the id. It must stay a single digit, at most nine choices,
  // because `storeSku` cuts off exactly one character to find the good.
  return {
    id,
    storeId,
    goodsType,
    groupName,
    remark,
    perPerson,
    name: (goodsType === MEALS ? meals : articles)[pictured - 1]!.name,
    picture: picture(kind, pictured),
    details: goodsType === MEALS ? [] : ['-a', '-b'].map((part) => picture(kind, pictured, part)),
    skus: choices.map(([price, stocks, ...values], n) => ({
      code: `${id}${n + 1}`,
      values: values.map((value, row) => ({ key: keys[row]!, value })),
      price: cents(price),
      stocks,
      prepareStocks: 0,
    })),
    brandId: brandsIdCloud,
    groups: [],
    status: SALE.open,
    saleTime: null,
    saleType: SOLD.fromStock,
    arrival: null,
    limit: { type: 0, rules: '' },
    grades: '',
    lettering: [],
    weight: 0,
    points: 0,
    exchange: null,
    upgradeConfigId: null,
    promotionId: null,
    sold: 0,
  }
}

/** Store 3005's meals are 3005001 …, its goods 3005101 …; an SKU's code is that with one more digit. */
export const storeGoods = records('storeGoods', (): StoreGood[] =>
  stores.flatMap(({ id }) => [
    ...(hasScope(id, SCOPE.meals) ? menu.map((row, at) => make(id, MEALS, row, at)) : []),
    ...(hasScope(id, SCOPE.goods) ? shelf.map((row, at) => make(id, PRODUCTS, row, at)) : []),
  ]),
)

export const storeGoodById = (world: World, id: string | number) =>
  storeGoods(world).find((one) => one.id === Number(id)) ?? refuse('商品不存在')

export function storeSku(world: World, code: string | number | undefined): { good: StoreGood; sku: Sku } {
  // The code 30051012 is split into good 3005101 and its second choice. An undefined code becomes
  // text that is no number, matches no good and is refused like an unknown one.
  const good = storeGoodById(world, String(code).slice(0, -1))
  return { good, sku: good.skus.find((one) => one.code === String(code)) ?? refuse('规格不存在') }
}

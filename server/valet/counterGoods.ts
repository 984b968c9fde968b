// What stores 3001 and 3004 sell at their tills.
import { SALE, SOLD } from '@/api/goods'
import { brandsIdCloud } from '@/common/project'
import { personId } from '../account/users'
import { allVoucherRules, allVouchers } from '../coupon/vouchers'
import { allGoods, type Good } from '../goods/goods'
import { cents, DAY } from '../units'

/**
 * `like` is the id of a good to copy, prices are in yuan, and `more` has the last word over the
 * copied and the common values.
 */
type Row = [
  like: number,
  shelf: string,
  name: string,
  skus: [value: string, price: number, stocks: number][],
  more?: Partial<Good>,
]
/**
 * A row's position makes its ids and finds its shelf again, so a row put in between changes the
 * ids of those behind it.
 */
const rows: Row[] = [
  [
    513,
    '护理带回家',
    '术后舒缓面膜',
    [
      ['5片装', 68, 40],
      ['10片装', 128, 25],
    ],
  ],
  [502, '护理带回家', '院线修护精华 30ml', [['30ml', 360, 18]]],
  [503, '护理带回家', '会员定制面霜 50g', [['50g', 268, 12]], { grades: '1,21' }],
  [505, '护理带回家', '热敷眼部精油', [['15ml', 96, 0]]],
  [518, '茶饮小食', '到店养生茶 7包', [['7包', 19.9, 80]], { limit: { type: 1, rules: '7,2' } }],
  [516, '茶饮小食', '休息区同款茶礼', [['1罐', 158, 16]]],
  [
    529,
    '茶饮小食',
    '益生菌随身装',
    [
      ['蓝莓味', 39, 50],
      ['原味', 36, 50],
    ],
  ],
  [
    538,
    '香氛好物',
    '理疗间香薰',
    [
      ['白茶', 78, 20],
      ['雪松', 78, 3],
    ],
  ],
]
/**
 * Both leave 1 when divided by 50, which `shelfOf` counts on; a store has room for 49 rows.
 */
const FIRST_IDS = { 3001: 1601, 3004: 1651 }

/**
 * Works for counter goods alone: 1604 and 1654 both leave 4 and so read the row at index 3.
 */
export const shelfOf = ({ id }: Good) => rows[(id % 50) - 1]![1]

allGoods.alsoSeed('counter goods', (goods) => {
  for (const [storeId, first] of Object.entries(FIRST_IDS))
    for (const [at, [like, , name, skus, more]] of rows.entries()) {
      const id = first + at
      // The copy comes first, then what counter goods have in common, then the row's own values.
      // That is how the third row ends with the grades "1,21". The copied good must be in the list
      // already, or its remaining fields would be absent.
      goods.push({
        ...goods.find((good) => good.id === like)!,
        id,
        name,
        storeId: Number(storeId),
        brandId: brandsIdCloud,
        skus: skus.map(([value, price, stocks], n) => ({
          code: `${id}0${n + 1}`,
          values: [{ key: '规格', value }],
          price: cents(price),
          stocks,
          prepareStocks: 0,
        })),
        groups: [],
        status: SALE.open,
        saleTime: null,
        saleType: SOLD.fromStock,
        arrival: null,
        limit: { type: 0, rules: '' },
        grades: '',
        lettering: [],
        upgradeConfigId: null,
        ...more,
      })
    }
})

// Claiming ended a day ago, and the voucher below was got a day before that. The rule covers the
// rows of both stores.
allVoucherRules.alsoSeed('counter goods', (rules, world) =>
  rules.push({
    ...rules.find(({ id }) => id === '8102')!,
    id: '8161',
    name: '到店满减券',
    brandId: brandsIdCloud,
    price: cents(20),
    from: cents(100),
    goodsIds: Object.values(FIRST_IDS).flatMap((first) => rows.map((_, at) => first + at)),
    claimUntil: world.now() - DAY,
  }),
)
allVouchers.alsoSeed('counter goods', (vouchers, { now }) =>
  vouchers.push({
    id: '8361',
    ruleId: '8161',
    userId: personId(7),
    gotAt: now() - 2 * DAY,
    until: now() + 28 * DAY,
    orderId: null,
  }),
)

/*
 * Checks the flora rules with tables of input and expected result, from the region of a store
 * search and the activation form to the report that is sent and the limits and price of a bag. The
 * fixtures are complete by themselves, and a case changes only the fields it is about.
 */
import { expect, test } from 'vitest'
import type { Activation } from '@/api/flora'
import type { BagGoods } from '@/api/schemes'
import { activationProblem, birthProblem, emptyAnswers, toggledAnswer } from './kit/activation'
import { answersOf, sizeText } from './questionnaire/wizard'
import { mostPortions, totalPrice } from './scheme/bags'
import { regionOf } from './scheme/region'

// A province without a city falls back to the district, as type 1; with no place at all there is
// no region.
test.each([
  ['北京市', '', '朝阳区', { type: 0, city: '北京市' }],
  ['香港特别行政区', '', '湾仔区', { type: 2, city: '香港特别行政区' }],
  ['台湾省', '台北市', '', { type: 2, city: '台湾' }],
  ['浙江省', '杭州市', '滨江区', { type: 0, city: '杭州市' }],
  ['湖北省', '', '仙桃市', { type: 1, city: '仙桃市' }],
  ['', '', '', undefined],
] as const)('stores are looked for around %s %s %s', (province, city, district, region) => {
  expect(regionOf({ province, city, district })).toEqual(region)
})

/**
 * Height 60 and weight 150 lie right on their limits, so the unchanged case also shows that limits
 * are included.
 */
const filled: Omit<Activation, 'imeiCode'> = {
  ...emptyAnswers(),
  name: '林',
  xb: 1,
  1578: '002X',
  1025: '60',
  1026: '150',
  chusheng: '19900101',
  jk: '一般',
  1027: '否',
  515: '正常',
  518: '无',
  1034: '无',
  1581: '否',
}
// A missing answer is named before a wrong one, whatever its place: the empty 518 wins over a
// height of 1. Text that is no number becomes NaN and fails the range.
test.each<[Partial<Activation>, string]>([
  [{}, ''],
  [{ name: '', 515: '' }, '请填写姓名'],
  [{ 518: '', 1025: '1' }, '请选择是否有不适症状'],
  [{ 1025: '241' }, '请填写正确的身高'],
  [{ 1025: '一米七' }, '请填写正确的身高'],
  [{ 1026: '19.9' }, '请填写正确的体重'],
])('an activation with %j', (change, said) => expect(activationProblem({ ...filled, ...change })).toBe(said))

// Dates are compared as text: "1903-01-01" is longer than "1903" and so not below it, while
// "1902-12-31" is.
test.each([
  ['2024-03-05', ''],
  ['2024-03-06', '所选日期不能大于当前时间'],
  ['1903-01-01', ''],
  ['1902-12-31', '请选择正确的出生年份'],
])('born on %s', (date, said) => expect(birthProblem(date, '2024-03-05')).toBe(said))

test('ticks stand in the order of their list', () => {
  expect(toggledAnswer(['甲', '乙', '丙'], '丙', '甲')).toBe('甲,丙')
  expect(toggledAnswer(['甲', '乙', '丙'], '丙', '丙')).toBe('')
  expect(toggledAnswer(['甲', '无'], '甲', '无')).toBe('无')
  expect(toggledAnswer(['甲', '无'], '无', '甲')).toBe('甲')
})

const file = { from: 'file', file: 'https://a/b.pdf', name: 'b.pdf', size: 1 } as const
const record = { from: 'list', imeiCode: '88', createTime: '', nickName: '' } as const
// Strict equality also fails on a key that is present but undefined, so the unused report must be
// absent altogether.
test.each([
  [
    { checkFlag: '0', reportInfo: file },
    { checkFlag: '0', report: file.file, trDate: '' },
  ],
  [
    { checkFlag: '0', reportInfo: record },
    { checkFlag: '0', imeiCode: '88', trDate: '' },
  ],
  [
    { checkFlag: '1', reportInfo: record, trFlag: '1', trDate: '2024-01-01' },
    { checkFlag: '1', trFlag: '1', trDate: '' },
  ],
])('only the report that counts is sent: %j', (info, sent) =>
  expect(answersOf(info, '')).toStrictEqual({ ...sent, storeId: '' }),
)

test('sizes of files', () => expect([0, 1024, 1536, 1048576].map(sizeText)).toEqual(['', '1KB', '1.5KB', '1MB']))

/**
 * Two pieces go into a portion, and one prepared piece is added to the given stock.
 */
const goods = (stocks: number, more: Partial<BagGoods> = {}): BagGoods => ({
  id: 1,
  thumPic: '',
  goodsStatus: 1,
  bagGoodsAmount: 2,
  goodsDetailPriceVO: { price: '0.10' },
  purchaseLimitType: 0,
  purchaseLimitRules: '',
  goodsSkuStockList: [{ id: '1', stocks, prepareStocks: 1, properties: '' }],
  ...more,
})
// In the first case 6 + 1 pieces make 3 portions of 2, with one left over. In the second, goods
// with a single piece bring the whole bag to 0.
test.each([
  [[goods(6)], 3],
  [[goods(99), goods(0)], 0],
  [[goods(99, { purchaseLimitType: 1, purchaseLimitRules: '7,9', alreadyBuyNum: 4 })], 2],
  [[goods(3, { purchaseLimitType: 2, purchaseLimitRules: '50' })], 2],
])('the scarcest goods limit a bag: case %#', (bag, most) => expect(mostPortions(bag)).toBe(most))
// 0.10 × 2 + 0.10 × 1 is 0.30 for a portion, and 0.90 for three.
test('a bag is summed to the cent', () => expect(totalPrice([goods(9), goods(9, { bagGoodsAmount: 1 })], 3)).toBe(0.9))

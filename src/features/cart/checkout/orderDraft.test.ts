/*
 * Checks the drafts that are sent for mall goods, promotions and points, built from one confirmed
 * order whose lines, address and product type vary. The drafts also read the signed-in user and
 * the referrer from shared session state, so that state is set anew before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { rebrandId, userInfo } from '@/session/user'
import { mallDraft, pointsDraft, type Confirmed } from './orderDraft'
import type { OrderGroup, OrderLine } from './orderGroups'

const line = (skuCode: string, more: Partial<OrderLine> = {}) =>
  ({
    id: skuCode.slice(0, 3),
    skuCode,
    name: skuCode,
    price: '10.00',
    amount: 1,
    saleChannel: 0,
    saleType: 1,
    stocks: 9,
    isLettering: 0,
    letteringMsg: '',
    ...more,
  }) as OrderLine
/**
 * The group starts as a copy of its first line, as the points draft reads price, amount and
 * exchange terms from the group itself. What `more` gives comes last and wins.
 */
const group = (shopremarks: string, shopData: OrderLine[], more: Partial<OrderGroup> = {}) =>
  ({
    ...shopData[0],
    shopData,
    shopremarks,
    all_price: '40.00',
    all_freightprice: '8.00',
    freightPrice: '8.00',
    brandsRefereeList: [],
    ...more,
  }) as unknown as OrderGroup
const address = {
  id: 7,
  name: '林晓月',
  mobile: '86-13800000001',
  isInternal: 0,
  province: '浙江省',
  city: '杭州市',
  area: '西湖区',
  country: '中国',
  address: '文三路 100 号',
}
const order = (brandOrderList: OrderGroup[], more: Partial<Confirmed> = {}): Confirmed => ({
  brandOrderList,
  owner: {},
  productType: 'product',
  address,
  total: '48.00',
  fromCart: true,
  ...more,
})

// One test below sets a referrer, which would otherwise carry over into the tests after it.
beforeEach(() => {
  userInfo.value = { id: '600010001' }
  rebrandId.value = ''
})

test('each remark goes with its goods, by how they are sent; one SKU is one entry', () => {
  const groups = [
    group('放门口', [line('50101'), line('50201', { saleType: 3 })]),
    group('刻端正些', [line('54001', { isLettering: 1, letteringMsg: '平安' }), line('50101', { amount: 2 })]),
  ]
  // SKU 50101 stands in both groups: its amounts add up to 1 + 2 = 3, but it can hold just one
  // remark, so the later group's replaces the first. `saleType: 3` puts 50201 in the list sent
  // ahead of delivery, and engraving puts 54001 in the third.
  const { orders, orderGoods } = mallDraft(order(groups))
  expect(JSON.parse(orders.remark!)).toEqual([
    { presellOn: 1, remark: { 50201: '放门口' } },
    { presellOn: 0, remark: { 50101: '刻端正些' } },
    { isLettering: 1, remark: { 54001: '刻端正些' } },
  ])
  expect((orderGoods as { skuCode: string; count: number }[]).map(({ skuCode, count }) => [skuCode, count])).toEqual([
    ['50101', 3],
    ['50201', 1],
    ['54001', 1],
  ])
})

// Only an address abroad sends its id. Its country takes the province's place, and city and area
// go out empty.
test.each([
  ['at home', address, { receiverProvince: '浙江省', receiverCity: '杭州市', receiverArea: '西湖区', addressId: '' }],
  [
    'at home, as the app saves it',
    { ...address, userAddress: {} as never },
    { receiverProvince: '浙江省', receiverCity: '杭州市' },
  ],
  [
    'abroad',
    { ...address, isInternal: 1, country: '新加坡' },
    { receiverProvince: '新加坡', receiverCity: '', receiverArea: '', addressId: 7 },
  ],
])('an address %s', (_, to, sent) => {
  expect(mallDraft(order([group('', [line('50101')])], { address: to })).orders).toMatchObject(sent)
})

test('a newcomers’ order is one entry, and names whoever brought the buyer', () => {
  rebrandId.value = '600010004'
  const promoted = line('60101', {
    price: '1.00',
    oneBuyPromotionVO: { id: 71 } as OrderLine['oneBuyPromotionVO'],
    spotDeliveryTimeType: 0,
    spotDeliveryMsg: '15:00,1',
  })
  // A product type other than 'product' or 'farm' sends `all_price` as points, hence 40. The
  // remark stays plain text instead of three lists, and the delivery text is '0' followed by
  // '15:00,1'.
  const draft = mallDraft(order([group('快些', [promoted])], { productType: 'oneYuan' }))
  expect(draft).toMatchObject({
    orders: { oneBuyPromotionId: 71, buyType: 2, useScores: 40, remark: '快些' },
    orderGoods: { skuCode: '60101', spotDeliveryTypeMsg: '015:00,1' },
    brandsRefereeList: [{ brandsId: 10001, refereeId: '600010004' }],
  })
})

// Two pieces at 200 points make 400, and 2 × 9.95 + 8 freight makes 27.9. A `buyCostPrice`, or
// `buyType: 1`, turns to the price in money: 2 × 10 + 8 = 28, with no points taken.
test.each<[string, Partial<OrderLine>, object]>([
  [
    'points alone',
    { buyType: 2, scoreAmount: 200, exchangePrice: '0.00' },
    { buyType: 2, useScores: 400, goodsMoney: 0, totalMoney: 8 },
  ],
  [
    'points and money',
    { buyType: 2, scoreAmount: 200, exchangePrice: '9.95' },
    { buyType: 3, useScores: 400, goodsMoney: 19.9, totalMoney: 27.9 },
  ],
  [
    'its price in money',
    { buyType: 2, scoreAmount: 200, exchangePrice: '9.95', buyCostPrice: 1 },
    { buyType: 4, useScores: 0, goodsMoney: 20, totalMoney: 28 },
  ],
  ['money goods', { buyType: 1 }, { buyType: 4, useScores: 0, goodsMoney: 20, totalMoney: 28 }],
])('goods for %s', (_, goods, head) => {
  expect(
    pointsDraft(
      order([group('', [line('70101', { amount: 2, ...goods })], { price: '10.00' })], { productType: 'score' }),
    ).orders,
  ).toMatchObject(head)
})

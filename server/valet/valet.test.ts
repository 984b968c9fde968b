/*
 * Exercises ordering on behalf of a customer through requests to a shop set up anew in each test.
 * The first tests settle who may fill whose cart and whose prices the shelves show. The later ones
 * run several requests against one shop, so their order matters: carts are filled before they are
 * compared, and a purchase limit is used up before it is tested.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { shop } from '../testShop'

/**
 * The agent may fill a cart for the first but not for the second, who is accepted only when staff
 * ask for store 3001.
 */
const [PROSPECT, STRANGER] = ['140000641', '140001511']
/**
 * Staff of store 3001 may serve the first guest and are refused the second.
 */
const [GUEST, OTHER_GUEST] = ['140000101', '140000104']
const CART = '/api/goods/proxy/car'
/**
 * The extra fields are spread last, so a test can add to the body or override it, as the make-up
 * line does with replenish.
 */
const add = (subUserId: string, skuCode: string, storeId?: number, more = {}) => ({
  subUserId,
  storeId,
  addType: 1,
  shoppingCarList: [{ skuCode, amount: 1 }],
  ...more,
})

// Each row holds the role that asks, the customer, the store if there is one, and the refusal
// expected. An empty refusal means that the cart accepts the line.
test.each([
  ['agent', USER.member, undefined, ''],
  ['agent', PROSPECT, undefined, ''],
  ['agent', STRANGER, undefined, '该用户不是您的客户'],
  ['agent', USER.agent, undefined, '不能为自己代客下单'],
  ['agent', USER.member, 3001, '您没有代客下单的权限'],
  ['agent', GUEST, undefined, '该用户不是您的客户'],
  ['member', USER.vip, undefined, '该用户不是您的客户'],
  ['staff', STRANGER, 3001, ''],
  ['staff', GUEST, 3001, ''],
  ['staff', OTHER_GUEST, 3001, '该用户不是您的客户'],
  ['staff', USER.clerk, 3001, '不能为门店账号代客下单'],
  ['staff', USER.member, undefined, '该用户不是您的客户'],
  ['clerk', USER.member, 3001, '您没有代客下单的权限'],
  ['otherStaff', USER.member, 3001, '您没有代客下单的权限'],
])('%s fills a cart for %s at %s: "%s"', async (role, customer, storeId, refusal) => {
  const ask = await (await shop())(role)
  const { code, msg } = await ask(`POST ${CART}`, add(customer, '50201', storeId))
  // The message is compared only when the code is not 0, so the wording of a success does not
  // matter.
  expect(code ? msg : '').toBe(refusal)
})

// Until a customer is chosen the agent's own id stands in the customer's place.
test.each([
  [USER.agent, 128, '358.00'],
  [USER.member, 128, '358.00'],
  [USER.vip, 89.6, '250.60'],
])('the shelves for %s: goods at %s, a set meal at %s', async (userId, goods, meal) => {
  const agent = await (await shop())('agent')
  const { data: shelves } = await agent(`GET /api/goods/goods-group/proxy/brandsGoods/10001?userId=${userId}`)
  const { data: meals } = await agent(`GET /api/mall/goods/set-meal/page?page=1&limit=10&userId=${userId}`)
  // The vip's figures are 0.7 of the others: 128 becomes 89.6 and 358.00 becomes 250.60.
  expect([shelves[0].data[0].skuPrice, meals.records[0].totalSetMealPrices]).toEqual([goods, meal])
  expect(meals.records).toMatchObject(meals.records.map(() => ({ isSaveMoney: 1 })))
})

test('the carts of an agent, of a store and of a make-up hold their own lines', async () => {
  const as = await shop()
  const [agent, staff] = [await as('agent'), await as('staff')]
  await agent(`POST ${CART}`, add(USER.member, '50201'))
  await staff(`POST ${CART}`, add(USER.member, '50101', 3001))
  await staff(`POST ${CART}`, add(USER.member, '160101', 3001))
  await staff(`POST ${CART}`, add(USER.member, '160201', 3001, { replenish: 1 }))
  const held = async (ask: typeof agent, query: string) =>
    (await ask(`GET ${CART}?subUserId=${USER.member}&${query}`)).data.map(({ skuCode }: { skuCode: string }) => skuCode)
  // Staff added both 50101 and 160101 for store 3001, yet a query with the brand finds only the
  // first and one without it only the second.
  expect(await held(staff, 'storeId=3001&brandId=10001')).toEqual(['50101'])
  expect(await held(staff, 'storeId=3001')).toEqual(['160101'])
  expect(await held(staff, 'storeId=3001&replenish=1')).toEqual(['160201'])
  // Clearing the store's cart must not reach the agent's cart for the same member, which the last
  // line checks.
  await staff('GET /api/goods/clearAll/store/car?storeId=3001')
  expect(await held(staff, 'storeId=3001')).toEqual([])
  expect(await held(agent, 'brandId=10001')).toEqual(['50201'])
})

test('at the counter a limit is the buyer’s, a guest has none, and a repeated request makes one order', async () => {
  const staff = await (await shop())('staff')
  const order = (
    buyerId: string,
    count: number,
    totalMoney: string,
    ask: (...sent: [string, object]) => Promise<any> = staff,
  ) =>
    ask('POST /api/order/proxy/store/submit', {
      orders: { buyerId, storeId: 3001, type: 3, totalMoney },
      orderGoods: [{ skuCode: '160501', count }],
    })
  // Sent twice, this must still count as one purchase of two. The member has then reached the
  // limit, and one more piece is refused.
  expect((await order(USER.member, 2, '39.80', staff.twice)).code).toBe(0)
  expect((await order(USER.member, 1, '19.90')).msg).toBe('已购数量已达限购上限')
  // The member's price is refused for a vip, who pays 0.7 of it: 19.90 becomes 13.93.
  expect((await order(USER.vip, 1, '19.90')).msg).toBe('订单金额有变化，请重新确认订单')
  expect((await order(USER.vip, 1, '13.93')).code).toBe(0)
  // Three pieces are more than the member could have. Two separate requests with equal content
  // must give two different order ids.
  const guests = [await order(GUEST, 3, '59.70'), await order(GUEST, 3, '59.70')]
  expect(new Set(guests.map(({ data }) => data)).size).toBe(2)
})

/*
 * Plays purchases, visits and refusals through the shop's own HTTP routes, to pin down when a
 * shared link ties somebody to a sharer. In each test one `shop()` gives a client per role, and
 * the calls are awaited in turn because every step builds on what the one before has stored.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { shop } from '../testShop'

const SHARER = '140000601'
const receiver = { receiverName: '朱宇航', receiverMobile: '86-13700000604', receiverAddress: '文三路 1 号' }
const MALL = {
  path: '/order/v2/submit',
  kind: 1,
  brandId: 10001,
  orders: { ...receiver, totalMoney: '128.00', deliveryWay: 0 },
  line: { goodsId: 501, skuCode: '50101' },
}
const STORE = {
  path: '/mall/halden-store/order/V2021/v3/submit',
  kind: 25,
  brandId: 10046,
  orders: { totalMoney: '22.00', storeId: 3005, type: 5, remark: '' },
  line: { skuCode: '30050031' },
}

test.each([MALL, STORE])(
  'who buys by a link in $brandId without joining becomes a customer of the sharer',
  async (way) => {
    // Both entries go through the same steps, so a third kind of order needs only another entry
    // with these five fields.
    const { path, kind, brandId, orders, line } = way
    const as = await shop()
    const [buyer, sharer] = await Promise.all([as('outsider'), as('secondAgent')])
    const placed = await buyer(`POST /api${path}`, { orders, orderGoods: [{ ...line, count: 1 }], promoterId: SHARER })
    // The order must be paid before the checks: joining and the sharer's figures are expected
    // after payment, and the amount in the path repeats the order's total.
    await buyer(
      `POST /api/finance/v2/payment/${kind}/3/${orders.totalMoney}?payType=app&orderId=${placed.data}&payPwd=123456`,
    )
    expect((await buyer(`GET /api/user/brand-grade/checkBrandsMemberStatus/${brandId}`)).data.memberStatus).toBe(1)
    expect(await sharer(`GET /api/order/consumeRecord?userId=140000604&brandId=${brandId}`)).toMatchObject({
      data: { consumeCount: 1, consumeMoney: orders.totalMoney },
    })
  },
)

// The refusal expected at the end is the one that `teamMember` gives.
test('a visit by a link shows the visitor only until they have another referrer', async () => {
  const as = await shop()
  const [visitor, sharer] = await Promise.all([as('outsider'), as('secondAgent')])
  const profile = async () => (await sharer('GET /api/user/userInfo?userId=140000604&brandId=10001')).code
  await visitor(`PUT /api/user/user-potential/saveOrUpdatePotential/10001/${SHARER}`)
  expect(await profile()).toBe(0)
  await visitor('PUT /api/user/authorize/10001?refereeId=140000601&origin=app')
  await visitor('POST /api/user/saveUpdateRefereeApply', {
    brandsId: 10001,
    newRefereeId: USER.agent,
    customModifyReason: '搬家',
    detail: '搬家',
  })
  // Nine days are 12960 minutes.
  await visitor('POST /dev/clock', { minutes: 9 * 24 * 60 })
  expect(await (await as('secondAgent'))('GET /api/user/userInfo?userId=140000604&brandId=10001')).toMatchObject({
    msg: '该用户不在您的团队中',
  })
})

// The buyer reads the order first, which proves that it exists; the superior's two failures are
// therefore about who asks.
test("a customer's meal order is neither shown to the superior nor in the superior's hands", async () => {
  const as = await shop()
  const [superior, buyer] = await Promise.all([as('agent'), as('member')])
  const detail = 'GET /api/mall/halden-store/order/v2/48000002'
  expect((await buyer(detail)).code).toBe(0)
  expect((await superior(detail)).code).toBe(1)
  expect((await superior('POST /api/mall/halden-store/order/completedNew/48000002')).code).toBe(1)
})

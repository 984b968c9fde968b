/*
 * Sends requests to the app in process and checks what the card routes refuse, how persons are
 * bound, how a refund ends a card and who may list a store's orders. Each test enters a world of
 * its own through `POST /dev/world`, and the `ask` it gets back puts that world's cookie and the
 * user's token on later requests. Expectations look at the JSON body, mostly its `code` and `msg`,
 * and not at the HTTP status.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { app } from '../main'

const CARDS = '/api/mall/halden/user-halden-cards'
const ORDERS = '/api/mall/halden/card-order'
/**
 * Counts up with each `enter`, so no two calls here share a world name and a refund in one test
 * can't reach the next.
 */
let worlds = 0

async function enter(user?: string) {
  const name = `cards-${worlds++}`
  let token = ''
  async function ask(address: string, body?: unknown) {
    const [method, path] = address.split(' ') as [string, string]
    // While `token` is still empty the spread adds nothing, so the first request goes out without
    // an authorization header.
    const headers = {
      cookie: `world=${name}`,
      'content-type': 'application/json',
      ...(token && { authorization: `Bearer ${token}` }),
    }
    // `JSON.stringify(undefined)` is undefined, so a GET is sent without a body.
    return (await app.request(path, { method, headers, body: JSON.stringify(body) })).json()
  }
  // If the answer holds no token, as for an undefined user, `token` stays empty and later requests
  // are anonymous.
  token = (await ask('POST /dev/world', { name, user })).tokens?.access_token ?? ''
  return ask
}

test.each([
  ['vip', `GET ${CARDS}/getLogsPage?userCardId=650001`, '卡片不存在'],
  ['vip', `GET ${ORDERS}/cardOrderPage?userCardId=650001`, '卡片不存在'],
  ['agent', `GET ${ORDERS}/cancel/46000101`, '只有下单人可以操作该订单'],
  ['member', `GET ${ORDERS}/cancel/46000102`, '订单状态已变更，请刷新后重试'],
  ['agent', 'GET /api/user/cardVerificationCodeV2?userCardId=650001&oldCode=0', '只有卡主可以出示核销码'],
  ['member', 'GET /api/user/cardVerificationCodeV2?userCardId=650004&oldCode=0', '卡片已失效'],
  ['person921', 'GET /api/user/cardVerificationCodeV2?userCardId=650010&oldCode=0', '卡片尚未激活'],
  ['otherStaff', `GET ${CARDS}/page?proxyType=1&storeId=3001`, '您不是该门店的员工'],
  ['member', `GET /api/mall/halden/user/${USER.vip}`, '该用户不是您的客户'],
  [undefined, `GET ${ORDERS}/share/46000101`, '订单不存在'],
  [undefined, `PUT ${CARDS}/active/${USER.agent}/650010?code=000000&phone=13900000001&countryCode=86`, '验证码错误'],
  [
    undefined,
    `PUT ${CARDS}/active/${USER.agent}/650006?code=000000&phone=13900000001&countryCode=86`,
    '卡片已激活，请刷新页面',
  ],
])('%s may not %s', async (user, address, msg) => {
  expect(await (await enter(user))(address)).toMatchObject({ code: 1, msg })
})

test("only the owner's persons are bound to a card", async () => {
  const ask = await enter('member')
  expect(
    await ask('PUT /api/mall/halden/reinfusion-persons-card/650002/bind', { personIdList: [5104], bindType: 0 }),
  ).toMatchObject({ msg: '预约人不存在' })
})

test('a refund takes two steps and ends the card', async () => {
  const ask = await enter('member')
  // Moves the refund on first and reads the card afterwards, giving a pair of order status and
  // card status.
  const step = async () => [
    (await ask('POST /dev/card-refund', { id: '46650002' })).status,
    (await ask(`GET ${CARDS}/650002`)).data.status,
  ]
  // The two awaits run one after the other: the first leaves the order at 6 with the card still at
  // 1, the second brings 4 and 2.
  expect([await step(), await step()]).toEqual([
    [6, 1],
    [4, 2],
  ])
})

test("staff list their store's goods orders, and nobody else does", async () => {
  const address = 'GET /api/mall/halden-store/order/store/page?type=6&status=&userId=&page=1&limit=20'
  const { records } = (await (await enter('staff'))(address)).data
  expect(records.length).toBeGreaterThan(0)
  expect(await (await enter('member'))(address)).toMatchObject({ code: 1 })
})

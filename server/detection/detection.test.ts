/*
 * Checks who may see, pay for and change AI detections and their orders, by sending requests to a
 * test shop under different roles. Most of it turns on seeded data: order 924 and the reports
 * belong to the member, whom staff can serve while the agent and the fresh user can't reach them.
 * The last test moves the shop's clock to see an unpaid order expire.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { shop } from '../testShop'

const API = '/api/mall/tongue'

test.each([
  ['staff', 0],
  ['agent', 1],
  ['fresh', 1],
])("%s asks for the member's orders and reports: code %s", async (role, code) => {
  const ask = await (await shop())(role)
  // The cancel stands last, because it ends the order that the requests before it read.
  for (const address of [
    `GET ${API}/ai-tongue-order/page?status=-1&userId=${USER.member}`,
    `GET ${API}/ai-tongue-records/page?type=3&userId=${USER.member}`,
    `GET ${API}/ai-tongue-order/924`,
    `POST ${API}/ai-tongue-order/cancel/924`,
  ]) {
    const reply = await ask(address)
    expect(reply.code, address).toBe(code)
    // Holds for the successful replies too: staff may read the records, but without the tester's
    // name or the plain photo address.
    expect(JSON.stringify(reply), address).not.toMatch(/林晓月|detection\/sample/)
  }
})

test("what staff pay for a customer is the customer's, and nobody else can pay it from stored value", async () => {
  const as = await shop()
  const [member, staff, vip] = [await as('member'), await as('staff'), await as('vip')]
  const left = async (ask: typeof member) => (await ask(`GET ${API}/getPhotographData?type=0`)).data.total
  const PAY = 'POST /api/finance/v2/payment/24/3/199.00?payType=app&orderId=924&payPwd=123456'
  // The order matters: the stranger is refused while the order is still unpaid, and the member
  // afterwards because staff have paid it.
  expect((await vip(PAY)).code).toBe(1)
  expect(await staff(PAY)).toMatchObject({ code: 0 })
  expect((await member(PAY)).code).toBe(1)
  // The detections bought are credited to the member, and the staff account that paid stays at 0.
  expect([await left(member), await left(staff)]).toEqual([13, 0])
})

test('staff get nothing of somebody who is not their customer', async () => {
  const ask = await (await shop())('staff')
  expect(await ask(`GET ${API}/ai-tongue-records/page?type=0&userId=${USER.fresh}`)).toMatchObject({
    code: 1,
    data: null,
  })
})

test("nobody changes another's tester, or submits a photo that isn't their own upload", async () => {
  const ask = await (await shop())('vip')
  expect(await ask(`DELETE ${API}/ai-tongue-user/7201`)).toMatchObject({ code: 1, msg: '检测人不存在' })
  expect(await ask(`POST ${API}/submit`, { type: 0, file: '/static/images/detection/sample/face.png' })).toMatchObject({
    code: 1,
    msg: '照片不存在，请重新拍摄',
  })
})

test('an order sent twice is one, and when its day is over it can no longer be paid', async () => {
  const ask = await (await shop())('member')
  const order = { totalMoney: 39.8, orderGoodDTOS: [{ detectService: 1, goodsId: 7102, price: 19.9, count: 2 }] }
  const { data: id } = await ask.twice(`POST ${API}/ai-tongue-order/submitOrder`, order)
  // The next number in line proves that the doubled request used up a single id; a later equal
  // order is a new one.
  expect((await ask(`POST ${API}/ai-tongue-order/submitOrder`, order)).data).toBe(String(Number(id) + 1))
  await ask('POST /dev/clock', { minutes: 24 * 60 })
  expect((await ask(`GET ${API}/ai-tongue-order/${id}`)).data).toMatchObject({ status: 2, cancelType: 1 })
  expect((await ask(`POST /api/finance/v2/payment/24/3/39.80?payType=app&orderId=${id}&payPwd=123456`)).msg).toBe(
    '订单状态已变更，请刷新后重试',
  )
})

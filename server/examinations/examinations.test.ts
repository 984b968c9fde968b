/*
 * Checks examination orders, their payment and refund, and who may read or share an examined
 * person's data. Each test calls `shop` for itself and asks it for a role, which gives a function
 * that sends a request as that user. Orders are put together with `row` and `order`, and refusals
 * are told apart by their `msg`. Within a test the order of requests matters, since later ones
 * build on what earlier ones changed.
 */
import { expect, test } from 'vitest'
import { shop } from '../testShop'

const AT = '/api/mall/stem-cells/physicals'
/**
 * `more` is spread last, so a case overrides just the field it is about.
 */
const row = (physicalsUserId: number | string, more = {}) => ({
  physicalsUserId,
  vip: 0,
  reportWay: '3',
  storesId: 6201,
  ...more,
})
/**
 * The total is given by hand and not added up from the rows, so a case can send one that does not
 * fit.
 */
const order = (physicalsId: number, totalMoney: string, ...rows: object[]) => ({
  physicalsId,
  totalMoney,
  totalVipMoney: '0.00',
  stemCellsPhysicalsOrderUserSubmitDTOS: rows,
})

// Each body breaks one rule. Examiner 6304 is held by another user, 6303 has no address, and
// '06301' is 6301 again once read as a number, so comparing the ids as text would miss it.
test.each([
  [order(6101, '1280.00', row(6301, { vip: 1 })), '套餐价格已变更'],
  [order(6102, '168.00', row(6301, { vip: 1 })), '不提供VIP'],
  [order(6101, '1280.00', row(6304)), '体检人不存在'],
  [order(6101, '2560.00', row(6301), row('06301')), '不能重复'],
  [order(6101, '1280.00', row(6303, { reportWay: '1' })), '未完善收件地址'],
  [order(6104, '2380.00', row(6301)), '40岁及以上'],
])('order %# is refused', async (body, said) => {
  const member = await (await shop())('member')
  expect((await member(`POST ${AT}-order/submit`, body)).msg).toContain(said)
})

test('stored value goes back to whoever paid, for one person and once', async () => {
  const as = await shop()
  const [member, vip] = [await as('member'), await as('vip')]
  const { data: id } = await vip(`POST ${AT}-order/submit`, order(6102, '168.00', row(6304)))
  // The member pays here, also for the order that `vip` placed; that is what shows where the
  // refund goes.
  const pay = (orderId: string) =>
    member(`POST /api/finance/v2/payment/9/3/168.00?payType=app&orderId=${orderId}&payPwd=123456`)
  expect((await pay(id)).code).toBe(0)
  expect((await vip(`DELETE ${AT}-order/cancel/${id}`)).msg).toBe('订单已支付')

  // Of 300, the member has too little left for a second one until the first is refunded.
  const { data: second } = await member(`POST ${AT}-order/submit`, order(6102, '168.00', row(6301)))
  // 300 - 168 leaves 132, less than the 168 asked.
  expect((await pay(second)).msg).toBe('储值余额不足')
  // The id is fixed, so the order to be refunded has to be the first one placed in this shop.
  const refund = () => member('POST /dev/examination', { id: '64000101', to: 'refunded' })
  expect(await refund()).toEqual({ status: 6 })
  // A second refund must fail, or the payer would get 168 twice.
  expect(await refund()).not.toEqual({ status: 6 })
  // 132 + 168 is 300 again, enough for the second order.
  expect((await pay(second)).code).toBe(0)
})

test.each([
  ['member', /13800000001.*report\.pdf/],
  ['agent', /138\*{4}0001/],
  ['staff', /138\*{4}0001/],
  ['vip', /不是您的客户/],
])('what %s reads of an examination', async (role, shown) => {
  const ask = await (await shop())(role)
  const text = JSON.stringify(await ask(`GET ${AT}-order-user/64000004`))
  expect(text).toMatch(shown)
  // The full document number is kept from every role, even from the member who holds the person.
  expect(text).not.toContain('330106199403120025')
  // The rest is for outsiders, who must not be able to delete, cancel or look up what the member
  // owns.
  if (role === 'member') return
  expect(text).not.toMatch(/13800000001|xiaoyue@|文三路 90|report\.pdf/)
  expect((await ask(`DELETE ${AT}-order-user/64000004`)).msg).toBe('订单不存在')
  expect((await ask(`DELETE ${AT}-order/cancel/909`)).msg).toBe('订单不存在')
  expect((await ask(`GET ${AT}-user/detail/6301`)).msg).toBe('体检人不存在')
})

test('sharing needs name and number first, and five wrong phones end it for a day', async () => {
  const fresh = await (await shop())('fresh')
  const guess = async (phone: string) =>
    (await fresh(`POST ${AT}-user/sharePhysicalsUser`, { physicalsUserId: 6304, phone, countryCode: '86' })).msg
  const name = () =>
    fresh(`POST ${AT}-user/saveValidData`, {
      idCardType: 0,
      country: '中国内地',
      realName: '陈志远',
      idCard: '330106198803150034',
    })
  // The right phone, but no name and number given yet, so the person seems not to exist.
  expect(await guess('13600006304')).toBe('体检人不存在')
  expect((await name()).data[0].physicalsUserPhone).toBe('136****6304')
  // The guesses run from 13600016304 to 13600056304: all fit the masked phone shown above and are
  // still wrong.
  for (let n = 1; n <= 5; n++) expect(await guess(`136000${n}6304`)).toContain('手机号不正确')
  // Giving the name again must not reset the count: even the right phone is refused afterwards.
  await name()
  expect(await guess('13600006304')).toContain('错误次数过多')
})

/*
 * Drives the answers for proposals and projects through their addresses and checks refusals,
 * privacy and the flow of money. Each test opens its own shop and asks as one role, starting from
 * the seeded proposals and projects. The /dev addresses take the steps that lie outside the
 * client, such as a rejection or the word that a payment went through.
 */
import { expect, test } from 'vitest'
import { shop } from '../testShop'

const draft = {
  sampleName: '燕麦片',
  sampleBrandsId: '',
  sampleBrandsName: '',
  sampleScNumber: 'SC123',
  sampleProduceTime: '',
  detectServiceId: 61,
  contactName: '林晓月',
  contactPhone: '13800000001',
  proposalReason: '',
  upload: '',
  imageVideo: '',
  status: 0,
}

// The row for package 64 has no proven phone either, which shows that the package is checked
// before the phone. 12.01 is one cent above the 1200 cents seeded as left for 6101.
test.each([
  ['member', 'PUT /api/zq/proposal/submit', { ...draft, status: 1 }, '请先验证手机号'],
  ['member', 'PUT /api/zq/proposal/submit', { ...draft, status: 1, detectServiceId: 64 }, '检测套餐已下架'],
  ['member', 'PUT /api/zq/proposal/submit', { ...draft, status: 6 }, '提案状态有误'],
  ['member', 'PUT /api/zq/proposal/update', { ...draft, id: 5102 }, '已支付的需求不能修改'],
  ['member', 'POST /api/zq/proposal/del/5102', undefined, '当前状态不能删除'],
  ['vip', 'POST /api/zq/proposal/del/5101', undefined, '检测需求不存在'],
  ['vip', 'GET /api/zq/proposal/info/5100', undefined, '检测需求不存在'],
  [
    'vip',
    'POST /api/finance/v2/payment/5/3/360.00?payType=app&orderId=5101&payPwd=123456',
    undefined,
    '检测需求不存在',
  ],
  [
    'vip',
    'GET /api/zq/project/saveProjectDonateOrder?projectId=6101&payMoney=12.01',
    undefined,
    '支持金额超出可支持金额',
  ],
  ['vip', 'GET /api/zq/project/saveProjectDonateOrder?projectId=6103&payMoney=1', undefined, '项目已经募集结束'],
])('%s is refused %s', async (role, address, body, msg) => {
  const ask = await (await shop())(role)
  expect(await ask(address, body)).toMatchObject({ code: 1, msg })
})

// 5102 is past payment, so others may read it, but with the contact fields blanked.
test('contact data are for the proposer alone', async () => {
  const ask = await (await shop())('vip')
  expect((await ask('GET /api/zq/proposal/info/5102')).data).toMatchObject({
    sampleName: '燕麦片',
    contactName: '',
    contactPhone: '',
  })
})

test('a rejected deposit comes back once, and leaves the footprint', async () => {
  const ask = await (await shop())('vip')
  const figures = async () => [
    (await ask('GET /api/user/finance/v2')).data.points,
    Number((await ask('GET /api/zq/donate-record/v3/mine')).data.donateTotalAmount),
  ]
  const [balance, given] = await figures()
  await ask('POST /api/finance/v2/payment/5/3/500.00?payType=app&orderId=905&payPwd=123456')
  expect(await figures()).toEqual(['1000.00', expect.closeTo(given + 500)])
  await ask('POST /dev/proposal', { id: '905', to: 'rejected' })
  // The second rejection is meant to be refused; the catch lets the test go on to see that no
  // second refund was booked.
  await ask('POST /dev/proposal', { id: '905', to: 'rejected' }).catch(() => {})
  expect(await figures()).toEqual([balance, given])
})

// 5101 starts with package 62 at 360.00, and the draft carries package 61 at 500.00. The update
// submits with status 1, which needs a proven phone, hence the code calls before it.
test('a payment begun for a cheaper package is not taken for the dearer one', async () => {
  const ask = await (await shop())('member')
  const { data: order } = await ask('POST /api/finance/v2/payment/5/2/360.00?payType=app&orderId=5101')
  const phone = 'mobile=13800000001&type=QUILLO_PROPOSAL_SUBMIT&countryCode=86'
  await ask(`GET /api/mobile/code?${phone}`)
  await ask(`GET /api/check/mobile/code?${phone}&code=${(await ask('GET /dev/sms?mobile=13800000001')).code}`)
  await ask('PUT /api/zq/proposal/update', { ...draft, id: 5101, status: 1 })
  await ask('POST /dev/pay', { order }).catch(() => {})
  expect((await ask('GET /api/zq/proposal/mine_proposal/5101')).data).toMatchObject({ status: 1, frontMoney: '500.00' })
})

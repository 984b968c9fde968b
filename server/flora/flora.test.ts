/*
 * Drives the flora service through the shop's own calls, written as a method and a path, in the
 * role of a signed-in user. The tests cover what is refused, what a second user can see of the
 * first one's scheme, report and parcel, and how a kit moves as the clock is put forward. They
 * lean on the sample kits: 880000000001 to 880000000003 belong to the member, not to the vip.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { shop } from '../testShop'

const SCHEME = '/api/mall/halden/halden-constitution-user-scheme'
/**
 * A full set of answers; the refused cases spread it and replace just the fields that matter to
 * them.
 */
const answers = {
  sex: 0,
  birthday: '1990-01-01',
  specialId: -1,
  height: 165,
  weight: 60,
  checkFlag: '1',
  trFlag: '1',
  trDate: '',
  name: '小林',
  storeId: '',
}
const sender = { name: '小林', areaNum: '86', phone: '13800000001', province: '浙江省', address: '江南大道 1 号' }

// Each row is a role, a call, its body and a part of the expected message. The last two name the
// member's kit: activating it again fails because the code is taken, while booking its courier
// fails as not found, because that lookup includes the owner.
test.each([
  ['member', `POST ${SCHEME}/save`, { ...answers, weight: 45 }, '暂不为这类人群'],
  ['member', `POST ${SCHEME}/save`, { ...answers, specialId: 1 }, '暂不为这类人群'],
  ['member', `POST ${SCHEME}/save`, { ...answers, checkFlag: '0', imeiCode: '880000000002' }, '未找到菌群检测报告'],
  ['member', 'POST /api/mall/halden/TR/active/123', { msgData: {} }, '不存在'],
  ['vip', 'POST /api/mall/halden/TR/active/880000000001', { msgData: {} }, '已激活'],
  ['vip', 'PUT /api/mall/halden/TR/880000000001/express', sender, '不存在'],
])('%s is refused %s %j', async (role, address, body, said) => {
  const ask = await (await shop())(role)
  expect((await ask(address, body)).msg).toContain(said)
})

test('a stranger with the link neither takes a scheme nor learns of the body, the report or the parcel', async () => {
  const as = await shop()
  const [member, vip] = [await as('member'), await as('vip')]
  // The vip follows the link first, so the checks below hold for someone who has already opened
  // it.
  await vip(`PUT ${SCHEME}/relevanceUser/7502`)
  const { data: seen } = await vip(`GET ${SCHEME}/7502`)
  // The whole list of keys is compared, so a field added to the stranger's view fails the test.
  // Sorting makes their order irrelevant.
  expect(Object.keys(seen).sort()).toEqual([
    'constitutionStages',
    'createTime',
    'id',
    'name',
    'schemeIntroduction',
    'storeId',
  ])
  expect((await vip(`GET ${SCHEME}/queryPage?current=1&size=20&userId=${USER.member}`)).data.total).toBe(0)
  // The owner still gets the figure, so its absence above depends on who asks.
  expect((await member(`GET ${SCHEME}/7502`)).data.bmi).toBe(24.3)
  const { data: found } = await vip(`GET ${SCHEME}/getHaldenTrRecords?imeiCode=880000000003`)
  expect(Object.keys(found).sort()).toEqual(['createTime', 'imeiCodeStr', 'nickName'])
  expect((await vip('GET /api/order/logistics_details/SF880000000002/SF/')).data).toBeNull()
})

test('a kit gets one waybill, and its report by the clock', async () => {
  const member = await (await shop())('member')
  const book = async () => (await member('PUT /api/mall/halden/TR/880000000001/express', sender)).data
  const waybill = await book()
  // Three days cover two steps: the kit is received after two days and tested one day later. The
  // report would take eight more, so it is still empty.
  await member('POST /dev/clock', { minutes: 3 * 24 * 60 })
  expect(await book()).toBe(waybill)
  expect((await member('GET /api/mall/halden/TR/list?status=')).data[0]).toMatchObject({ status: 1004, report: '' })
})

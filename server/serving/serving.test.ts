/*
 * Asks for the same things as people of different standing and compares what each is told, so that
 * the rights of a store's staff, its clerks, an agent and the customers stay apart. A reply's code
 * 0 means it was answered and 1 that it was refused. The tests begin with a shop from the helper
 * and log in by role, and the ids they name come from the seeded bookings and users.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { shop } from '../testShop'

const AT = 'GET /api/mall/halden'
const PAGE = 'page=1&limit=50'
const STRANGER = '140001511'
const BOOKED = `${AT}/store-appoint/appointOrderPage?storeId=3001&proxyType=1&${PAGE}`
/**
 * Keeps the order of the reply; a test for which order doesn't matter has to sort.
 */
const ids = (reply: { data: { records: { id: string }[] } }) => reply.data.records.map(({ id }) => id)

test.each([
  `${AT}/store-customer/page?storeId=3001&${PAGE}`,
  `${AT}/store-customer/findStoreUser?storeId=3001&keyWord=140000001`,
  `${AT}/my/customerCard/customerCardStatistics?storeId=3001&type=2&${PAGE}`,
  `${AT}/my/customerCard/storeServiceOrderPage?userId=140000001&${PAGE}`,
  `${AT}/card-order/teamCardPage?userId=140000922&${PAGE}`,
  `${AT}/store-card/page?storeId=3001&type=1&${PAGE}`,
  BOOKED,
])('only the store’s own staff get %s', async (address) => {
  const as = await shop()
  const codes = []
  // The codes are collected in the order of the roles: the clerk of the store is answered, while
  // another store's staff and a plain member are refused.
  for (const user of ['clerk', 'otherStaff', 'member']) codes.push((await (await as(user))(address)).code)
  expect(codes).toEqual([0, 1, 1])
})

test('a stranger’s phone and cards are for staff who may order', async () => {
  const as = await shop()
  const [staff, clerk, agent] = [await as('staff'), await as('clerk'), await as('agent')]
  const find = `${AT}/store-customer/findStoreUser?storeId=3001&keyWord=${STRANGER}`
  // The two facts are separate: staff see the stranger's whole number although they may not order
  // for them yet.
  expect((await staff(find)).data).toMatchObject({ phone: '13700001511', isProxyable: 0 })
  expect((await clerk(find)).data.phone).toBe('137****1511')
  // A card that brings an upgrade asks for its owner's grades.
  const grades = `GET /api/mall/user/findUserById/${STRANGER}`
  expect([(await staff(grades)).code, (await clerk(grades)).code]).toEqual([0, 1])
  const cards = `${AT}/user-halden-cards/valet/page?userId=${STRANGER}&${PAGE}`
  // The agent is refused too: being able to order for one's own team gives no view of a stranger's
  // cards.
  expect([(await staff(cards)).code, (await clerk(cards)).code, (await agent(cards)).code]).toEqual([0, 1, 1])
})

test('what the store deletes stays in the customer’s records', async () => {
  const as = await shop()
  const [clerk, customer] = [await as('clerk'), await as('person2')]
  // The second seeded booking is still unpaid, so it can't be deleted. The seventh is cancelled,
  // and deleting it only hides it from the store, as the customer's own list shows.
  expect((await clerk('DELETE /api/mall/halden/store-appoint/47017002')).msg).toBe('预约还未结束，不能删除')
  await clerk('DELETE /api/mall/halden/store-appoint/47017007')
  expect(ids(await clerk(BOOKED))).not.toContain('47017007')
  expect(ids(await customer(`${AT}/store-appoint/page?${PAGE}`))).toContain('47017007')
})

test('a clinic’s bookings are told from all others, although their kind is 0', async () => {
  const staff = await (await shop())('staff')
  // The third and fourth seeded bookings share this status, and only the third is at the clinic.
  // The next line sends the type empty: read as the number 0 it would lose the fourth.
  expect(ids(await staff(`${BOOKED}&serviceType=0&status=10`))).toEqual(['47017003'])
  expect(ids(await staff(`${BOOKED}&serviceType=&status=10`)).sort()).toEqual(['47017003', '47017004'])
})

// For each role: how the identity card and its status are told, and the code of a second question
// about the same matter. Staff get a masked number, another store's staff an empty one and -1.
test.each([
  ['staff', { idCard: '9901**********0064', status: 0 }, 0],
  ['otherStaff', { idCard: '', status: -1 }, 1],
])('of a stranger’s persons only name and phone are told: %s', async (role, told, code) => {
  const ask = await (await shop())(role)
  const { data } = await ask(`${AT}/reinfusion-persons-card/getAppointPersonPage?proxyUserId=${USER.vip}&${PAGE}`)
  expect(data.records[0]).toMatchObject({ realName: '王雨桐', phone: '13800000003', ...told })
  expect((await ask(`${AT}/department-appoint/getFinishedDepartmentAppointNum/5104`)).code).toBe(code)
})

test('another store’s card names its persons to those who book with it', async () => {
  const as = await shop()
  const persons = 'GET /api/mall/stem-cells/reinfusion-persons/getHaldenAppointPersonList/650001'
  const [staff, other] = [await as('staff'), await as('person1')]
  // The same staff, card and address: only `applyUserId` decides. The member is given both
  // persons, while another customer is refused, and so is somebody outside the staff who names the
  // member.
  expect((await staff(`${persons}?applyUserId=${USER.member}`)).data).toHaveLength(2)
  expect((await staff(`${persons}?applyUserId=140000001`)).code).toBe(1)
  expect((await other(`${persons}?applyUserId=${USER.member}`)).code).toBe(1)
})

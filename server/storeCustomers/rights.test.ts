/*
 * Calls the shop in different roles and checks who may see or change customer records. Staff reach
 * their own store's customers, while strangers, other stores and callers who are not staff get
 * code 1. Two longer tests follow an enrolment and a trial through several calls.
 */
import { expect, test } from 'vitest'
import { shop } from '../testShop'

const HALDEN = '/api/mall/halden'
const info = (userId: number, storeId = 3001) =>
  `GET ${HALDEN}/my/customerCard/customerInfo?userId=${userId}&type=1&storeId=${storeId}`
/**
 * Seeded as nobody's customer, so a refusal here is about the missing record and not about a
 * missing account.
 */
const STRANGER = 140001511

// `otherStaff` fails twice for different reasons: 3001 is not their store, and at 3004, which is,
// this person is no customer.
test.each([
  ['clerk', info(140001501), 0],
  ['staff', info(STRANGER), 1],
  ['otherStaff', info(140001501), 1],
  ['otherStaff', info(140001501, 3004), 1],
  ['agent', info(140001501), 1],
  ['member', `GET ${HALDEN}/store-customer/manage/page?page=1&limit=5`, 1],
  ['member', `GET ${HALDEN}/new-customer/user?keyWord=13700001501&storeId=3001`, 1],
  ['member', `GET ${HALDEN}/new-customer/experiences?storeId=3001&userId=140001504`, 1],
  ['otherStaff', `GET ${HALDEN}/my/customerCard/editeRemark?userId=140001501&storeId=3001&remark=x`, 1],
])('%s asks %s: code %i', async (role, address, code) => {
  const ask = await (await shop())(role)
  expect((await ask(address)).code).toBe(code)
})

test('staff act for somebody once they are enrolled, and only at that store', async () => {
  const as = await shop()
  const [staff, other] = [await as('staff'), await as('otherStaff')]
  expect((await staff(info(STRANGER))).code).toBe(1)
  await staff(`POST ${HALDEN}/new-customer/enroll`, { userId: STRANGER, storeId: 3001 })
  expect((await staff(info(STRANGER))).data).toMatchObject({ sourceType: 1 })
  expect((await other(info(STRANGER, 3004))).code).toBe(1)
})

test('a trial is had once: asked again it is the same card, and after the visit there is none', async () => {
  const as = await shop()
  const start = { cardId: 4301, type: 0, storeId: 3001 }
  const fresh = await as('fresh')
  const { data } = await fresh(`POST ${HALDEN}/new-customer/sure`, start)
  // Naming another store the second time must not yield another card.
  expect((await fresh(`POST ${HALDEN}/new-customer/sure`, { ...start, storeId: 3004 })).data).toEqual(data)
  expect((await (await as('person1504'))(`POST ${HALDEN}/new-customer/sure`, start)).msg).toContain('已体验过')
})

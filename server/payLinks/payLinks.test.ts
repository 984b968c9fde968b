/*
 * Opens four kinds of order link as an unrelated member of staff and expects an answer without
 * personal fields, then expects the renewal check to refuse the same person.
 */
import { expect, test } from 'vitest'
import { shop } from '../testShop'

const AT = 'GET /api/mall/halden'

test.each([
  `${AT}/store-appoint/47000031`,
  `${AT}/card-order/912`,
  `${AT}/store-pay/order/920`,
  `${AT}/store-pay/store-order/925`,
])('%s tells a stranger the order and nothing of its buyer', async (address) => {
  // The code is tested too, since a refusal would also be free of buyer details.
  const { code, data } = await (await (await shop())('otherStaff'))(address)
  expect(code).toBe(0)
  // What the app adds is empty.
  expect(JSON.stringify(data, (_, value) => value || undefined)).not.toMatch(
    /phone|user|person|buyer|remark|"(600|140)\d{6}"/i,
  )
})

test("whose grade was renewed is not a stranger's to know", async () =>
  expect((await (await (await shop())('otherStaff'))(`${AT}/store-pay/checkUserRenewal?userId=140001501`)).code).toBe(
    1,
  ))

// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import type { CartLine } from '@/api/cart'
import * as proxy from '@/api/proxyOrder'
import { userInfo } from '@/session/user'
import type { BrandLine } from './cartRules'
import { CUSTOMER, enterBrand } from './chosenCustomer'
import { readCart } from './serverCart'
import { checkStoreLines, loadCart } from './shownCart'

// Empty groups will do: the test looks at what these calls are asked, not at what they answer.
vi.mock('@/api/proxyOrder', async (original) => ({
  ...(await original<object>()),
  goodsProxyShoppingCar: vi.fn(async () => ({ data: [] })),
  goodsProxyShoppingCarHalden: vi.fn(async () => ({ data: [] })),
}))
const vip = { userId: 'customer', grade: 2, vipGrade: 1 }
vi.mock('@/api/customers', async (original) => ({
  ...(await original<object>()),
  // The answer takes 20 ms, so a load that didn't wait for the entered brand would ask without
  // these grades.
  getCustomerBrandInfo: () => new Promise((answer) => setTimeout(answer, 20, { data: vip })),
}))
vi.mock('./serverCart', async (original) => ({ ...(await original<object>()), readCart: vi.fn() }))

const line = { id: 1, skuCode: 'A', amount: 1 } as CartLine & BrandLine
const storeId = 8

test.each([
  ['the customer', 'customer', 2],
  ["a store's default buyer, of whom only the id is known,", 'guest', 3],
])(
  "%s is asked for by their own prices and limits in the brand that was just entered, never the staff's",
  async (_, subUserId, type) => {
    // The staff need an id, or `loadCart` would take the cart for empty and check nothing.
    userInfo.value = { id: 'staff', userType: 1 }
    CUSTOMER({ id: 'customer', grade: 3 })
    // Not awaited on purpose: the first `loadCart` has to wait by itself, through `brandEntered`.
    void enterBrand(1)
    vi.mocked(readCart).mockResolvedValue([line])

    await loadCart({ subUserId, storeId })
    await loadCart({ subUserId, brandId: 1 })
    // `isHaldenStore` leads to the other endpoint, as does calling `checkStoreLines` directly
    // below.
    await loadCart({ subUserId, storeId, isHaldenStore: true, goodsType: 0 })
    await checkStoreLines([line], { subUserId })

    // `splice(0)` also empties the record of calls, so the second row doesn't count those of the
    // first.
    const asked = [proxy.goodsProxyShoppingCar, proxy.goodsProxyShoppingCarHalden].flatMap((call) =>
      vi
        .mocked(call)
        .mock.calls.splice(0)
        .map(([{ customerId, lines }]) => [customerId, lines]),
    )
    // Two calls for each endpoint. The guest isn't the chosen customer, so the customer's grades
    // mustn't reach the guest's lines.
    expect(asked).toEqual(Array(4).fill([subUserId, [expect.objectContaining({ userId: subUserId, type })]]))
  },
)

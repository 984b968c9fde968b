// @vitest-environment happy-dom
// The app's own stores against this shop: what one sends, the other must understand.
import { beforeEach, expect, test, vi } from 'vitest'
import { CART } from '@/api/cart'
import { getGoodsDetails } from '@/api/goods'
import { orderDetails } from '@/api/orders'
import { getSummary } from '@/api/user'
import { encipher } from '@/common/cipher'
import { useSession } from '@/common/request'
import { getAddress } from '@/features/address/address'
import { cartOf } from '@/features/cart/cartOf'
import { submitOrder } from '@/features/cart/checkout/orderDraft'
import { prepareCheckout, type Order } from '@/features/cart/checkout/orderPreparation'
import { writeCart } from '@/features/cart/serverCart'
import { loadCart } from '@/features/cart/shownCart'
import { access_token, pswLogin, setUserInfo } from '@/session/user'
import { TEST_PASSWORD } from './account/users'
import { app } from './main'

beforeEach(async () => {
  // The app's requests end in the shop's own handler, so no port is opened and nothing goes over a
  // network.
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => app.request(String(url), init))
  // `token` reads `access_token` when it is called and not when the session is set up, so a login
  // made later in a test counts without setting the session up again.
  useSession({
    flowId: () => 1,
    token: () => access_token.value,
    loggedOut: () => false,
    networkType() {},
    expired() {},
  })
  // `app` is imported once for the whole run, so a world is asked for before each test and what an
  // earlier test bought or put in a cart is not built upon.
  await app.request('/dev/world', { method: 'POST', body: '{}' })
})

/**
 * `prepareCheckout` is given nothing but goods, so the user and the addresses must be in the app's
 * stores before it runs. That is why the login is followed by both.
 */
async function logIn(mobile: string) {
  await pswLogin({ countryCode: '86', mobile, passwd: encipher(TEST_PASSWORD) })
  await setUserInfo((await getSummary()).data.userVo)
  await getAddress()
}

/**
 * Adds what the buyer settles on the checkout page. Only 'product' orders count as coming from the
 * cart; the promotion and the points goods are bought without it.
 */
const confirmed = (productType: string, order: Order, total: string) => ({
  ...order,
  productType,
  total,
  fromCart: productType === 'product',
})

/**
 * The totals can be reckoned by hand: two at 128.00, one at 79.00 and 8.00 of freight make 343.00.
 * For the VIP the goods cost seven tenths, 179.20 + 55.30, and the same freight makes 242.50.
 */
type Line = [skuCode: string, amount: number, letteringMsg?: string]
test.each<[string, string, string, Line[]]>([
  [
    'two brands',
    '13800000001',
    '343.00',
    [
      ['50101', 2],
      ['50401', 1],
    ],
  ],
  [
    'the same as a VIP',
    '13800000003',
    '242.50',
    [
      ['50101', 2],
      ['50401', 1],
    ],
  ],
  [
    'one that arrives later, one from stock',
    '13800000001',
    '292.00',
    [
      ['53301', 1],
      ['51801', 1],
    ],
  ],
  [
    'one engraved, one not',
    '13800000001',
    '182.00',
    [
      ['54001', 1, '晓月'],
      ['51801', 1],
    ],
  ],
])('%s: the shop takes the order as the app prepared it', async (_, mobile, total, wanted) => {
  await logIn(mobile)
  const lines = wanted.map(([skuCode, amount, letteringMsg = '']) => ({
    id: Number(skuCode.slice(0, 3)),
    skuCode,
    amount,
    letteringMsg,
    isLettering: letteringMsg ? 1 : 0,
    radio: true,
  }))
  await writeCart(CART.add, lines)
  await loadCart()
  // A line that the shop's answer made unusable would drop out here, and the total below would
  // then fail for a less obvious reason.
  expect(cartOf().brandInvalidList.value).toEqual([])
  const order = await prepareCheckout(cartOf().lines.value)
  expect(order.brandOrderList[0]!.all_subtotalPrice).toBe(total)

  // The cart must be empty afterwards, which shows that the shop matched the ordered lines,
  // engraving included, with those in the cart.
  const { data: id } = await submitOrder(confirmed('product', order, total))
  expect(id).toMatch(/^\d+$/)
  expect(await loadCart()).toEqual([])
})

test.each([
  ['a promotion', 'oneYuan', '13800000001', 601, {}, '9.00', { oneBuyPromotionId: '71', type: 0 }],
  [
    'points goods',
    'score',
    '13800000003',
    802,
    { scoreAmount: 900, exchangePrice: '9.90', buyCostPrice: 0 },
    '17.90',
    { type: 2 },
  ],
])('%s, bought at once', async (_, productType, mobile, goodsId, more, total, order) => {
  await logIn(mobile)
  const { data: detail } = await getGoodsDetails({ goodsId })
  // `more` is spread last so that a row can replace what the goods' details say, such as the price
  // of points goods. The SKU code is the goods' number with 01 behind it: 802 gives 80201.
  const prepared = await prepareCheckout([
    { ...detail, goodsId, skuCode: `${goodsId}01`, amount: 1, count: 1, ...more } as never,
  ])
  // The total comes from the table and not from `prepared`, so the order's `totalMoney` is held
  // against a figure that neither side worked out. For the points goods it is 8.00 above the
  // exchange price of 9.90.
  const { data: id } = await submitOrder(confirmed(productType, prepared, total))
  expect((await orderDetails({ orderId: id })).data).toMatchObject({ ...order, totalMoney: total })
})

/*
 * Follows prepaid cards through the shop: paying with a foundation card at the checkout, buying a
 * card from a shared offer, and reading a card's terms and history. The first test prepares the
 * checkout by hand, through sessionStorage and an address, and makes two calls fail on the way.
 * The other two start on the page of a card and go on by taps.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('a foundation card pays for its pieces when the buyer wants it to; what was bought at once stays in the cart', async () => {
  const app = await openApp({
    path: '/pages/tabBar/cart',
    user: 'vip',
    cart: [{ skuCode: '53001', amount: 2 }],
    failing: {
      'POST /order/v2/order-confirm': { status: 500, times: 1 },
      'POST /order/V2021/v3/submit': { drop: true, late: true, times: 1 },
    },
  })
  // Resolves the path against the current address, so the session's storage stays in reach.
  const open = (path: string) => app.page.goto(new URL(path, app.page.url()).href)
  const total = (text: string) => expect.poll(() => app.page.locator('.bar .price').last().textContent()).toBe(text)
  // Has to be stored before the checkout opens, which takes its goods from here. Two pieces at
  // 138.6 make the 277.20 expected when the card is switched off.
  await app.page.evaluate(() =>
    sessionStorage.setItem(
      'page-window submitProduct',
      JSON.stringify({ value: [{ id: 530, skuCode: '53001', amount: 2, price: 138.6 }] }),
    ),
  )
  await open('/pages/order/firmOrder?productData=product&isRemoveProduct=1')
  // Nobody pays for what is on the card because the card couldn't be asked for.
  await app.tap('重新加载')
  await app.see('筑基卡抵扣（2件）')
  await total('￥0.00')
  await app.tap('使用筑基卡')
  await app.miss(/筑基卡抵扣/)
  await total('￥277.20')
  await app.tap('使用筑基卡')
  await total('￥0.00')
  // The total must still be zero after a reload.
  await app.page.reload()
  await total('￥0.00')
  // The answer gets lost. The card is drawn on once all the same.
  await app.tap('提交订单')
  await app.see('订单详情')
  await app.see('筑基卡兑换')
  // The cart held the same SKU in the same amount, yet the purchase didn't come from it, so it
  // must be left alone.
  await open('/pages/tabBar/cart')
  await app.see('复合益生菌胶囊 60粒')
})

test('a shared offer is bought and lies in the wallet; the same card is not sold twice', async () => {
  const app = await openApp({ user: 'vip', path: '/pages/card/buy-card?cardId=7302' })
  await app.tap('立即购买')
  await app.see('¥ 580.00')
  await app.screen.getByRole('radio', { name: /储值/ }).tap()
  await app.screen.getByRole('button', { name: '确认支付' }).tap()
  // The password is entered on keys of the page, one tap a digit.
  for (const digit of '123456') await app.tap(digit)
  await app.tap('确定')
  await app.see('剩余购买数量6')
  await app.back()
  await app.see('特权说明')
  // The page must have learnt of the purchase before the second attempt.
  await app.settled()
  await app.tap('立即购买')
  await app.see('已购买相同的卡')
})

test('a card tells its terms, and what each order took or gave back', async () => {
  const app = await openApp({ user: 'collector', path: '/pages/card/details-card?cardId=7300002' })
  await app.tap('使用说明')
  await app.see('特权说明')
  await app.page.reload()
  await app.see('特权说明')
  await app.tap('返回')
  await app.tap('消费记录')
  await app.tap('￥396.00')
  // The pattern allows for white space between a label and its number, which may stand in separate
  // elements.
  await app.see(/退还件数\s*2件/)
  await app.see(/账户余量\s*2件/)
})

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
  const open = (path: string) => app.page.goto(new URL(path, app.page.url()).href)
  const total = (text: string) => expect.poll(() => app.page.locator('.bar .price').last().textContent()).toBe(text)
  await app.page.evaluate(() =>
    localStorage.setItem('submitProduct', JSON.stringify([{ id: 530, skuCode: '53001', amount: 2, price: '138.60' }])),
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
  await app.page.reload()
  await total('￥0.00')
  // The answer gets lost. The card is drawn on once all the same.
  await app.tap('提交订单')
  await app.see('订单详情')
  await app.see('筑基卡兑换')
  await open('/pages/tabBar/cart')
  await app.see('复合益生菌胶囊 60粒')
})

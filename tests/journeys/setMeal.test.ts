/*
 * Buys a set meal through the app, from the limit that stops a second set to the order that is
 * sent.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('a set meal is bought whole, with an engraving: where some of its goods are limited, fewer sets are ordered and no part of one', async () => {
  // Two of the nuts may be had in a week, and this member has had one.
  const app = await openApp({ user: 'member', path: '/pages/setMeal/detail?id=92' })
  await app.tap('立即购买')
  await app.see('库存')
  await app.tap('增加')
  await app.see('￥584')
  await app.tap('立即购买')
  await app.see('超出限购数量，最多还可购买1件')
  await app.miss('其他商品下单')
  await app.tap('关闭')
  await app.tap('减少')
  await app.see('合计：￥292.00')
  await app.tap('去定制')
  await app.type('请输入中文或英文', '晓月')
  await app.tap('确定')
  await app.see('晓月')
  await app.tap('提交订单')
  await app.see('支付方式')
  // One set is 2 × 39 + 115 + 99 = 292, and two had shown 584. The total goes out as text with two
  // decimals, and the engraving sits on the one line it belongs to.
  const [sent] = await app.requests('/order/V2021/set_meal_goods/submit')
  expect(sent!.body).toMatchObject({
    orders: { setMealId: '92', setMealAmount: 1, totalMoney: '292.00' },
    orderGoods: [
      { skuCode: '51801', count: 2, price: 39 },
      { skuCode: '52101', count: 1, price: 115 },
      { skuCode: '54001', count: 1, price: 99, letteringMsg: '晓月' },
    ],
  })
})

/*
 * Follows an agent through the team's customers: lists with filters and search, a customer's
 * details with notes, and the orders at the stores. The brand in the address decides what a
 * customer's page offers; 卡片预约 is missing for 10001 and there for 10046. Besides the screen, the
 * tests check that certain calls are not made too often or without need.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('the team loads tab by tab, and a new note shows in the list', async () => {
  const app = await openApp({
    user: 'agent',
    path: '/pages/teamCustomer/index?brandId=10001',
    failing: { 'GET /user/finance/userPropertySummary': { delay: 1000 } },
  })
  await app.see(/共\d+人/)
  // While a list isn't drawn yet, its end is near all the time.
  expect(await app.requests('/user/v7/my_team')).toHaveLength(1)
  await app.tap('VIP客户')
  await app.tap('高诗涵')
  await app.tap('偏爱茶饮，每月月初回访')
  // The & makes this note unacceptable; it's refused with a hint and the field stays open for the
  // next try.
  await app.type('输入备注内容', '茶&点心')
  await app.tap('保存')
  await app.see('含有特殊字符&!')
  await app.type('输入备注内容', '改在月中回访')
  await app.tap('保存')
  await app.see('改在月中回访')
  await app.see('客户概况')
  await app.tap('返回')
  await app.see('备注：改在月中回访')
  expect(await app.requests('/user/user-potential')).toEqual([])

  await app.tap('普通会员')
  await app.tap('全部')
  await app.tap('间接')
  await app.see('共15人')
  await app.tap('搜索')
  await app.type('输入用户ID/手机号/姓名/昵称', '140000635')
  await app.page.keyboard.press('Enter')
  await app.see('共1人')
  // After the reload the chosen tab, 间接 and the search must all be back. Emptying the search then
  // gives 15 people again, the number under 间接, so the filter itself is still at work.
  await app.comeBack()
  await app.see('共1人')
  await app.see('间接')
  await expect.poll(() => app.screen.getByRole('tab', { selected: true }).innerText()).toBe('普通会员')
  await app.type('输入用户ID/手机号/姓名/昵称', '')
  await app.see('共15人')
})

test("a customer's orders, shares and invitations, and at the stores the cards and appointments", async () => {
  const app = await openApp({ user: 'agent', path: '/pages/teamCustomer/memberDetails?brandId=10001&userId=140000603' })
  await app.tap('邀请客户')
  await app.see('共13人')
  await app.tap('贡献收益')
  await app.see('贡献收益统计')
  await app.settled()
  await app.screen.getByRole('tab', { name: '消费记录' }).tap()
  await app.miss('卡片预约')
  await app.tap(/件商品，/)
  await app.see('订单编号')

  const stores = await app.another({
    user: 'agent',
    path: '/pages/teamCustomer/memberDetails?brandId=10046&userId=600010001',
  })
  await stores.screen.getByRole('tab', { name: '消费记录' }).tap()
  await stores.tap('卡片预约')
  await stores.see('开卡')
  await stores.tap('预约订单')
  await stores.screen.getByRole('tab', { name: '待到店' }).tap()
  await stores.see('预约备注：想要靠窗的舱位')
  await stores.miss('需付')
})

test("a customer's orders at the stores open for the superior, who can't change them", async () => {
  const app = await openApp({ user: 'agent', path: '/pages/teamCustomer/memberDetails?brandId=10046&userId=600010001' })
  // Opens the first article with the given text and comes back. The pattern is anchored at both
  // ends, so it matches a button's whole text and not a longer one that contains it. The last
  // check makes sure that the customer's page is there before the next row is looked for.
  async function look(row: string, detail: string) {
    await app.settled()
    await app.screen.locator('article', { hasText: row }).first().tap()
    await app.see(detail)
    await app.miss(/^(取消订单|取消预约|改价)$/)
    await app.back()
    await app.see('当前累计消费情况')
  }
  await app.screen.getByRole('tab', { name: '消费记录' }).tap()
  await app.tap('卡片预约')
  await look('当前已支付', '订单编号')
  await app.tap('预约订单')
  await look('待付款', '订单信息')
  await look('面部深层清洁护理', '订单信息')
  await app.tap('门店订单')
  await look('待付款', '商品总额')
  // Each list has its own name for a picture: none of the goods stands without.
  expect(await app.screen.locator('article img[src*="indexPro"]').count()).toBe(0)
})

test('somebody who is not activated has no tabs, and no figures are asked for', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/teamCustomer/memberDetails?brandId=10001&userId=140000605' })
  await app.see('未激活')
  await app.miss('贡献收益')
  expect(await app.requests('/order/consumeRecord')).toEqual([])
})

/*
 * Follows discount cards from the one who hands them out to the wallet of the one who gets them.
 * Staff give cards to a chosen user, while an agent shares a link that is claimed by whoever opens
 * it. In both journeys a second phone is opened from the first, so that the receiver sees what the
 * giver did.
 */
import { test } from 'vitest'
import { openApp, type App } from './phone'

const CARDS = '/pages/stemCellsCloud/expandCustomerCards'
/**
 * Several cards carry the same buttons, so taps are confined to the region named after one card.
 */
const card = (app: App, name: string) => app.screen.getByRole('region', { name })

test('cards whose answer is lost are handed out again only on purpose, and reach the wallet and the figures', async () => {
  const app = await openApp({ user: 'staff', path: `${CARDS}/index?storeId=3001` })
  await card(app, '限量尝鲜卡').getByText('指定推广').tap()
  await app.see('该优惠卡库存不足')
  await app.tap('好的')
  await app.see('剩余推广张数：47张')
  await card(app, '新客八折卡').getByText('指定推广').tap()
  await app.type('请输入用户ID', '140001505')
  await app.tap('搜索')
  await app.see('此用户不符合领取权限')
  // The ID is typed with a space inside and must still find the user.
  await app.type('请输入用户ID', '14000 1501')
  await app.tap('搜索')
  await app.tap('选TA')
  await app.see('最多还可发放2张')
  await app.tap('增加')
  await app.tap('增加')
  // The first attempt gets a 502, and a repeat needs its own confirmation. Two cards go out in the
  // end: 47 left before, 45 after.
  await app.fail('POST /mall/coupon/concession-card-records/getConcessionCard', { status: 502, times: 1 })
  await app.tap('确认发放')
  await app.see('没有收到答复，请在「领取记录」查看')
  await app.tap('确认发放')
  await app.tap('再次提交')
  await app.tap('通知TA')
  await app.see('我已发放了2张优惠卡')
  await app.tap('复制消息')
  await app.see('复制成功，请前往粘贴通知用户吧')
  await app.screen.locator('.foot-bar').getByText('返回').tap()
  await app.see('剩余推广张数：45张')
  await app.tap('新客八折卡')
  await app.tap('领取记录')
  await app.tap(/订单总额：¥ 120.5/)
  await app.see('优惠卡使用记录')

  const customer = await app.another({
    user: 'person1501',
    path: '/pages/stemCellsCloud/concessionCard/myConcessionCard',
  })
  // `nth` counts from zero, so this waits for the second copy of the card.
  await customer.screen.getByText('新客八折卡').nth(1).waitFor()
})

test("an agent's link is claimed up to the limit", async () => {
  const agent = await openApp({ user: 'agent', path: `${CARDS}/index` })
  await card(agent, '老友立减卡').getByText('分享推广').tap()
  await agent.tap('复制链接')
  await agent.see('链接复制成功')
  const link = new URL(await agent.page.evaluate(() => navigator.clipboard.readText()))
  await agent.tap('分享海报')
  await agent.screen.getByAltText(/海报/).waitFor()

  // Only path and query of the copied link are used, without its origin.
  const app = await agent.another({ user: 'fresh', path: link.pathname + link.search })
  await app.see('下单立享20元优惠')
  await app.tap('立即领取')
  await app.see('您已领取1张')
  await app.tap('继续领取')
  await app.see('您已领取2张')
  await app.miss('继续领取')
  await app.tap('去使用')
  await app.see('无门槛使用')
})

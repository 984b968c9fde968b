/*
 * Takes the staff through the store's customers: filter, search, a customer's page, a remark and
 * the orders. The first test is one long path in which each step starts where the last one ended;
 * the second has the back end answer tersely and checks what the lists then show.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

const MANAGE = '/pages/stemCellsCloud/storeManage'

test('the staff find a customer, read their page and note something', async () => {
  const app = await openApp({ user: 'staff', path: `${MANAGE}/manageCustomer` })
  await app.see('普通会员 |')
  await app.tap('全部')
  await app.tap('总代')
  await app.miss('普通会员 |')
  await app.see('总代 | 13700001501')

  await app.tap('搜索')
  await app.type('输入客户姓名/昵称/手机号/ID', '13700001505')
  await app.tap('搜索')
  await app.see('未查询到记录')
  // The spaces are part of the test: the number has to be found as 13800000001.
  await app.type('输入客户姓名/昵称/手机号/ID', '138 0000 0001')
  await app.tap('搜索')
  await app.tap('普通会员 | 13800000001')
  await app.tap('概况、卡片与订单')
  await app.see('肩颈容易酸')

  await app.tap('编辑')
  await app.type('备注', '茶&咖啡')
  await app.tap('保存')
  // The `&` is refused and the form stays open, so the next text can be typed at once; a space and
  // `#` are accepted.
  await app.see('含有特殊字符&!')
  await app.type('备注', '只喝温水 #1')
  await app.tap('保存')
  await app.see('备注：只喝温水 #1')

  await app.tap('卡片')
  await app.see('焕颜美容卡')
  await app.see('代客预约')
  await app.tap('订单')
  for (const group of ['门店订单', '商城订单', '健康订单']) {
    await app.tap(group)
    await app.miss('没有加载出来')
  }
  // Saving was tapped twice, but the refused text must not have reached the server.
  expect(await app.requests('/mall/halden/my/customerCard/editeRemark')).toHaveLength(1)
})

test('orders of which a server tells little are told apart by their numbers, and no amount is made up', async () => {
  const app = await openApp({
    user: 'staff',
    path: `${MANAGE}/detailCustomer?userId=140001401`,
    failing: {
      'GET /mall/halden/my/customerCard/newPage': { terse: true },
      'GET /mall/halden/store-income/list': { terse: true },
    },
  })
  await app.tap('概况、卡片与订单')
  await app.tap('订单')
  await app.tap('商城订单')
  // Anchored at both ends: the line holds the number and nothing else. Seeing it first also means
  // that the list has come before `--` is looked for.
  await app.see(/^订单号：\d+$/)
  await app.miss('--')
  await app.page.goto(new URL('/pages/stemCellsCloud/storeRevenueManagement', app.page.url()).href)
  await app.see(/^订单号：\d+$/)
  await app.miss('--')
})

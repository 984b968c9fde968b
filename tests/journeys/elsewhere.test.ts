// The same person has a second phone, and other people are at work: what one page knows is no longer so.
import { setTimeout as after } from 'node:timers/promises'
import { expect, test } from 'vitest'
import { orderNumber } from './examples'
import { nameContact, tellHabits } from './healthProfile'
import { openApp, type App } from './phone'
import { fillInProof, prove } from './proof'
import { fillInRoster } from './roster'

/**
 * Opens order 910 to be paid in parts, with 6800.00 still owed. Several tests count from that sum,
 * so a changed amount changes what they expect: 500 paid leaves 6300.00. The flag for parts stands
 * last in the query, which lets another test cut it off as plain text and still have a valid path.
 */
const IN_PARTS =
  '/pages/payment/indexTimesPay?orderId=910&payMoney=6800.00&amount=6800.00&totalAmount=6800.00&payBusinessType=10&source=halden&paySource=1&cardType=0&TimesPay=true'
/**
 * Pays 500 of the 6800 to the very end. The phone must stand at IN_PARTS with nothing paid yet.
 * The last line waits for 6800 - 500 = 6300.00 to be shown, so a caller may rely on the back end
 * having the payment before it turns to its own phone.
 */
async function payPart(phone: App) {
  await phone.type('本次付款金额', '500')
  await phone.tap('支付宝')
  await phone.tap('立即支付')
  await phone.tap('确认支付')
  await phone.see('还需付款￥6300.00')
}

// What is owed falls from 6800 to 6300 while this phone's own attempt at 1000 is still open. A
// page that merely noticed the sum going down would take that for its own success; here it has to
// say that no payment has come in, and go back to the order.
test("a part of the money that the other phone has paid isn't this one's payment", async () => {
  const here = await openApp({ user: 'vip', path: IN_PARTS })
  const there = await here.another({ user: 'vip', path: IN_PARTS })
  // Both phones are brought as far as the wallet before either confirms or cancels, so that the
  // two payments really overlap. The different amounts, 1000 and 500, tell which of them the
  // 6300.00 further down belongs to: 6800 - 500, not 6800 - 1000.
  for (const [phone, amount] of [
    [here, '1000'],
    [there, '500'],
  ] as const) {
    await phone.type('本次付款金额', amount)
    await phone.tap('支付宝')
    await phone.tap('立即支付')
    await phone.see('本地环境，不会真的扣款')
  }
  await there.tap('确认支付')
  await there.see('还需付款￥6300.00')
  await here.tap('取消')
  await here.see(/^暂未收到付款/)
  await here.page.waitForURL('**/cardOrderDetail*')
})

// The whole 6800 is typed while it is still allowed, and the other phone's 500 comes between the
// typing and the tap. The limit must therefore be judged afresh at the tap: 6800 is more than the
// 6300.00 that are left, and the page names the new limit.
test('no part goes that is more than the other phone has left to pay', async () => {
  const here = await openApp({ user: 'vip', path: IN_PARTS })
  await here.type('本次付款金额', '6800')
  await here.tap('支付宝')
  const there = await here.another({ user: 'vip', path: IN_PARTS })
  await payPart(there)
  await here.tap('立即支付')
  await here.see('最高付款金额6300.00')
})

test('whoever pays a card in one go pays what is left, once a part has been paid', async () => {
  // The path for paying in one go is made from the one in parts by two replacements: another page
  // name, and no flag at the end. Order and amount stay the same, so this page too begins with
  // 6800.00 although 500 of it is about to be paid elsewhere.
  const whole = IN_PARTS.replace('indexTimesPay', 'index').replace('&TimesPay=true', '')
  const here = await openApp({ user: 'vip', path: whole })
  await here.tap('支付宝')
  const there = await here.another({ user: 'vip', path: IN_PARTS })
  await payPart(there)
  // The first tap doesn't lead to the wallet: it shows the changed sum, 6800 - 500 = 6300.00, and
  // stops. The second tap is the consent to that sum and goes through. Both halves matter, for a
  // page that kept on warning could never be paid.
  await here.tap('确认支付')
  await here.see('应付金额有变化，请核对后再支付')
  await here.see('¥ 6300.00')
  await here.tap('确认支付')
  await here.see('本地环境，不会真的扣款')
})

// The address changes at two moments. The first time the order page is open, so the tap on its
// button has to tell of the change. The second time it has been left for the cart, so opening it
// again must show the new address, and the order goes at once.
test('goods go to the address as the other phone has corrected it', async () => {
  const here = await openApp({ path: '/pages/cart/tabcart', user: 'member', cart: [{ skuCode: '50101', amount: 2 }] })
  await here.tap(/^去结算/)
  await here.see(/文三路 100 号/)
  const there = await here.another({ user: 'member', path: '/pages/setting/address/addressManage?setting=setting' })
  // Runs on the other phone, which is back at its list after each call, so it can be called again.
  // The address goes unescaped into a regular expression, which is fine for a street and a number;
  // a text with brackets or dots would need escaping.
  async function correct(address: string) {
    await there.tap('编辑林晓月的地址')
    await there.see('保存')
    await there.settled()
    await there.type('详细地址', address)
    await there.tap('保存')
    await there.see(new RegExp(address))
  }
  await correct('新家路 77 号')
  await here.tap('提交订单')
  await here.see('收货地址有变化，请核对后再提交')
  await here.see(/新家路 77 号/)
  // Leaving the order page before the second correction is what sets this half apart: the warning
  // isn't expected again, because the page that opens next already shows number 78. With the page
  // left open, this would be the first half once more.
  await here.back()
  await correct('新家路 78 号')
  await here.tap(/^去结算/)
  await here.see(/新家路 78 号/)
  await here.tap('提交订单')
  await here.see('支付方式')
})

// The withdrawal page has shown the card before it is removed elsewhere, so what it knows is out
// of date when the 20 are asked for. It must say that the card has changed and then want a new
// one, rather than send the money to the card it still remembers.
test('money is withdrawn to no bank card that the other phone has removed', async () => {
  const here = await openApp({ user: 'agent', path: '/pages/commission/cashApply' })
  await here.see(/0123/)
  const there = await here.another({ user: 'agent', path: '/pages/setting/bankCard/bankCard' })
  await there.tap('解绑')
  // Looping over a string gives one character at a time, so this is six taps on the keys, in
  // order. Waiting afterwards until the card's digits are gone makes sure that the removal is done
  // before the first phone asks for its money.
  for (const digit of '123456') await there.tap(digit)
  await there.tap('确定')
  await there.miss(/0123/)
  await here.type('提现金额', '20')
  await here.tap('申请提现')
  await here.see('银行卡有变化，请核对后再提交')
  await here.see('添加银行卡后才可提现')
})

// Before it sends, the page compares how many cards the customer has; after a failure, a higher
// number might mean that the lost request got through after all. Here the number has risen through
// the colleague's gift, so the page must admit that no answer came instead of reporting success.
test("cards that a colleague has handed out meanwhile aren't those that got lost on the way", async () => {
  const GIVE = 'POST /mall/coupon/concession-card-records/getConcessionCard'
  const path = '/pages/stemCellsCloud/expandCustomerCards/index?storeId=3001'
  const staff = await openApp({ user: 'staff', path })
  const clerk = await staff.another({ user: 'clerk', path })
  // Both have chosen the same customer and stand before the last button before either gives
  // anything. That leaves the first phone with a count from before the colleague's gift, which is
  // what the later notice about two cards held is measured against.
  for (const phone of [staff, clerk]) {
    await phone.screen.getByRole('region', { name: '新客八折卡' }).getByText('指定推广').tap()
    await phone.type('请输入用户ID', '140001501')
    await phone.tap('搜索')
    await phone.settled()
    await phone.tap('选TA')
    await phone.see('确认发放')
  }
  await clerk.tap('确认发放')
  await clerk.see('您的优惠卡已发放成功')
  // The failure is arranged after the colleague's gift has succeeded and lasts for one request, so
  // it hits the first phone's own attempt and nothing earlier. Arranged at the start, it would
  // have been used up by the other gift.
  await staff.fail(GIVE, { status: 502, times: 1 })
  await staff.tap('确认发放')
  // The question about the two cards comes before anything is sent. Going on in spite of it sends
  // the request that gets the 502, and the button to hand out must still be there afterwards, so
  // that the user can try again once the records have been looked at.
  await staff.see('已领张数：2')
  await staff.tap('仍要继续')
  await staff.see('没有收到答复，请在「领取记录」查看')
  await staff.see('确认发放')
})

test('the same goods that the other phone has put into the cart are not those that got lost on the way', async () => {
  const goods = { user: 'member', path: '/pages/product/proDetails?goodsId=501' }
  const here = await openApp({ ...goods, failing: { 'POST /goods/car': { drop: true } } })
  const there = await here.another(goods)
  for (const phone of [here, there]) await phone.tap('加入购物车')
  // The page and its dialog both have a button of this name: the loop above taps the one on the
  // page, which opens the dialog. Searching inside the dialog is what makes this tap put the goods
  // into the cart instead of meeting two buttons.
  const put = ({ page }: Pick<typeof there, 'page'>) =>
    page.getByRole('dialog').getByRole('button', { name: '加入购物车' }).tap()
  await put(here)
  await here.see('没有收到答复，请在「购物车」查看')
  // It may still be on its way.
  await here.screen.locator('[aria-busy=true]').waitFor({ state: 'detached' })
  // Called without a way to fail, this ends the failure set when the phone was opened: the puts
  // that follow succeed, on the other phone and at last on this one. It comes after the busy sign
  // has gone, so the first attempt has surely met its failure.
  await here.fail('POST /goods/car')
  await put(there)
  await there.see('加入购物车成功！')
  // This phone's first attempt has an unknown fate, and the cart now holds the same goods, put
  // there by the other phone. Success mustn't be read from that. The page asks, since a second
  // attempt might double the goods, and sends when the user insists.
  await put(here)
  await here.see(/再次提交可能会重复/)
  await here.tap('再次提交')
  await here.see('加入购物车成功！')
})

// Both phones show the open order, and the second cancels what is cancelled already. It hears so,
// and its page has to follow: the new state appears and the button to pay goes, since otherwise a
// dead order could still be taken to the cashier.
test('an order that the other phone has cancelled is offered for nothing more, here neither', async () => {
  const path = '/pages/order/myOrder?status=1&source=order'
  const here = await openApp({ user: 'member', path })
  const there = await here.another({ user: 'member', path })
  for (const phone of [here, there]) {
    await phone.tap('氨基酸温和洁面乳 120g')
    await phone.see('联系客服')
  }
  await there.tap('取消订单')
  await there.tap('确定')
  await there.see('已取消')
  await here.tap('取消订单')
  await here.tap('确定')
  await here.see('订单已取消')
  await here.see('已取消')
  await here.miss('付款')
})

// The clerk's sheet is opened before the colleague's remark is saved, so it starts from the older
// text. The first attempt to submit is held back with a notice; the second sends both remarks, the
// colleague's first and the clerk's own after it, with white space between them.
test('a remark that a colleague has written while the sheet was open is not overwritten unseen', async () => {
  const path = '/pages/stemCellsCloud/storeAppointmentDetail?id=47000009&source=1'
  const staff = await openApp({ user: 'staff', path })
  const clerk = await staff.another({ user: 'clerk', path })
  await clerk.tap('服务备注')
  await clerk.type('输入服务备注', '带毛巾')
  await staff.tap('服务备注')
  await staff.type('输入服务备注', '客户对精油过敏')
  await staff.tap('提交')
  await staff.see('服务备注成功')
  await clerk.tap('提交')
  await clerk.see('内容刚刚在别处修改过，请核对后再提交')
  await clerk.tap('提交')
  await clerk.see(/客户对精油过敏\s+带毛巾/)
})

// Both phones show two pieces before either orders. When the second orders, the goods have left
// the cart, and it must hear that instead of making a second order or taking the first for its
// own. Looking back then shows the empty cart.
test('of two who buy the same cart, the second hears that it has been ordered, and decides', async () => {
  const path = '/pages/cart/tabcart'
  const here = await openApp({ path, user: 'member', cart: [{ skuCode: '50101', amount: 2 }] })
  const there = await here.another({ user: 'member', path })
  await here.see('去结算(2)')
  await there.tap('去结算(2)')
  await there.tap('提交订单')
  await there.see('支付方式')
  await here.tap('去结算(2)')
  await here.tap('提交订单')
  await here.see(/已不在购物车中/)
  await here.tap('返回查看')
  await here.see('购物车还是空的~')
  // Reads back every notice that the page has put into window.said, joined into one text, so a
  // notice that has vanished from the screen counts too. The single submit is the other phone's:
  // the count covers both phones, although it is asked of this one.
  expect(await here.page.evaluate(() => window.said.map(({ text }) => text).join())).not.toContain('已提交')
  expect(await here.requests('/order/v2/submit')).toHaveLength(1)
})

test('what the other phone has corrected in a shared cart is shown before it is ordered', async () => {
  const path = '/pages/cart/tabcart'
  const here = await openApp({ path, user: 'member', cart: [{ skuCode: '54001', amount: 3 }] })
  // Writes the text to be engraved on either page. The button depends on the line: it has one name
  // while nothing is engraved and another once there is a text to change, so the second caller
  // passes a different one. It ends when the text is shown and the page is at rest.
  const engrave = async (phone: Pick<App, 'tap' | 'type' | 'see' | 'settled'>, button: string, text: string) => {
    await phone.tap(button)
    await phone.type(/请输入您想刻字的内容/, text)
    await phone.tap('确定')
    await phone.see(text)
    await phone.settled()
  }
  await here.tap(/^去结算/)
  await here.see('提交订单')
  await engrave(here, '去定制', '生日快乐小明')
  const there = await here.another({ path, user: 'member' })
  await engrave(there, '修改', '生日快乐小敏')
  await there.tap('减少')
  await there.see('去结算(2)')
  // Takes the latest write to the cart, from whichever phone. The pattern wants the amount 2 and
  // the new text in one and the same body, in either order, because the order of keys in the JSON
  // doesn't matter. Only then has the back end what the order page doesn't know yet.
  const written = async () => JSON.stringify((await here.requests('/goods/car')).at(-1)?.body)
  await expect.poll(written).toMatch(/"amount":2.*小敏|小敏.*"amount":2/)
  await here.tap('提交订单')
  await here.see('购物车中的商品有变化，请核对后再提交')
  await here.see('生日快乐小敏')
  // The order page was opened with three pieces and its own text. The first tap shows the
  // corrected line and sends nothing, as the empty list proves; the second sends one order with
  // two pieces and the other phone's text. Being an array, the expectation also fixes the number
  // of orders.
  expect(await here.requests('/order/v2/submit')).toEqual([])
  await here.tap('提交订单')
  await expect
    .poll(async () => (await here.requests('/order/v2/submit')).map(({ body }) => body))
    .toMatchObject([{ orderGoods: [{ count: 2, letteringMsg: '生日快乐小敏' }] }])
})

// This phone still counts two pieces when it unticks the line. Were the whole line written as this
// page knows it, the other phone's third piece would be lost; the write must carry amount 3
// together with the changed tick.
test('a tick in a shared cart leaves the amount as the other phone has set it', async () => {
  const shared = { path: '/pages/cart/tabcart', user: 'member' }
  const here = await openApp({ ...shared, cart: [{ skuCode: '50101', amount: 2 }] })
  const there = await here.another(shared)
  await here.see('去结算(2)')
  await there.tap('增加')
  await there.see('去结算(3)')
  const written = async () => (await here.requests('/goods/car')).map(({ body }) => body)
  await expect.poll(written).toHaveLength(1)
  await here.tap('全选')
  // The empty object lets the other phone's write pass unchecked, while the length of the array
  // demands exactly two writes. The second is the untick: isSelect is 0 and the amount is the 3
  // set elsewhere. Ticking it again must then show three pieces at the checkout.
  await expect.poll(written).toMatchObject([{}, { shoppingCarList: [{ amount: 3, isSelect: 0 }] }])
  await here.tap('全选')
  await here.see('去结算(3)')
})

// Changing the specification replaces the line by another one, so the line that the second phone's
// open dialog belongs to is gone by the time it is confirmed. The change can't be applied to
// anything; the user hears that, and sees what the cart holds instead.
test('whoever changes a line that has left the shared cart hears so', async () => {
  const shared = { path: '/pages/cart/tabcart', user: 'member' }
  const here = await openApp({ ...shared, cart: [{ skuCode: '50101', amount: 2 }] })
  const there = await here.another(shared)
  for (const phone of [here, there]) {
    await phone.tap(/^修改规格/)
    await phone.see('2瓶装')
  }
  await there.tap('2瓶装')
  await there.tap('确定')
  await there.settled()
  // The cart behind the dialog has a button of the same name for its line, so the search is
  // confined to the dialog. Tapping the one behind would change the amount in the cart and leave
  // the dialog's own change, the one that has to fail, unmade.
  await here.tap(here.screen.getByRole('dialog').getByRole('button', { name: '增加' }))
  await here.tap('确定')
  await here.see('商品已不在购物车中，可能刚刚在别处改过')
  await here.see('2瓶装')
})

// Amount and engraving are changed in turn from two different pages, each time by the phone that
// hasn't seen the last change. Four writes result: amount 2; 2 with the first text; 3 with the
// first text; 3 with the second text. Nothing falls back to an earlier value.
test('one line is changed in the order on one phone and in the older cart on the other, and has both changes', async () => {
  const here = await openApp({ path: '/pages/cart/tabcart', user: 'member', cart: [{ skuCode: '54001', amount: 1 }] })
  const there = await here.another({ path: '/pages/tabBar/cart', user: 'member' })
  // Takes the first line of each write, which is enough because the cart has one line. The
  // expectations below grow by one entry per step, with empty objects for the writes checked
  // before, so an extra write makes them fail just as a wrong value does.
  const written = async () =>
    (await here.requests('/goods/car')).map(
      ({ body }) => (body as { shoppingCarList: { amount: number; letteringMsg?: string }[] }).shoppingCarList[0],
    )
  async function engrave(phone: Pick<typeof here, 'tap' | 'type'>, text: string) {
    await phone.tap('去定制')
    await phone.type(/请输入您想刻字的内容/, text)
    await phone.tap('确定')
  }
  await here.tap(/^去结算/)
  await here.see('提交订单')
  await there.tap('增加')
  await expect.poll(written).toMatchObject([{ amount: 2 }])
  await engrave(here, '喜乐')
  await expect.poll(written).toMatchObject([{}, { amount: 2, letteringMsg: '喜乐' }])
  await here.see('喜乐')
  await here.back()
  await here.see('去结算(2)')
  await here.tap('增加')
  await expect.poll(written).toMatchObject([{}, {}, { amount: 3, letteringMsg: '喜乐' }])
  await engrave(there, '平安')
  await expect.poll(written).toMatchObject([{}, {}, {}, { amount: 3, letteringMsg: '平安' }])
})

// Four rounds on one address. Different fields are joined without a question; the same field
// changed twice is asked about; name and number are treated as belonging together; and an address
// deleted meanwhile can be saved as a new one. Each round starts from what the one before has
// left.
test('an address has the changes of both phones, and what was typed for one that is gone is a new one', async () => {
  const book = { user: 'member', path: '/pages/setting/address/addressManage?setting=setting' }
  const here = await openApp(book)
  const there = await here.another(book)
  // Both forms are opened before either is saved, so that both start from the same address. The
  // button's name contains the receiver's name, which ties each call to the list as that phone
  // shows it at the moment.
  const open = async (phone: typeof there) => {
    await phone.tap('编辑林晓月的地址')
    await phone.see('设为默认地址')
    await phone.settled()
  }
  for (const phone of [here, there]) await open(phone)
  await there.type('详细地址', '新家路 77 号')
  await there.tap('保存')
  await there.see('新家路 77 号')
  // One phone has changed the street, this one changes the number. Nothing collides, so saving
  // asks nothing and the address ends up with both. The list hides the middle of a number, which
  // is why the pattern looks for 139, four stars and 0009.
  await here.type('请填写收货人手机号', '13900000009')
  await here.tap('保存')
  await here.see('新家路 77 号')
  await here.see(/139\*{4}0009/)

  for (const phone of [here, there]) await open(phone)
  await there.type('详细地址', '新家路 78 号')
  await there.tap('保存')
  await there.see('新家路 78 号')
  // Now both have changed the same field, to 78 and to 79. Neither can be kept silently: the page
  // shows the saved 78 next to the choice, and taking one's own replaces it by 79.
  await here.type('详细地址', '新家路 79 号')
  await here.tap('保存')
  await here.see('详细地址：新家路 78 号')
  await here.tap('用我的')
  await here.see('新家路 79 号')

  for (const phone of [here, there]) await open(phone)
  await there.type('请填写收货人姓名', '周玉兰')
  await there.type('请填写收货人手机号', '13900002602')
  await there.tap('保存')
  await there.see('周玉兰')
  // This phone changes the number alone, yet the other has saved a new name with its number. A
  // number without its owner would reach the wrong person, so the question shows name and number
  // together, and taking one's own brings back the old name along with 2601.
  await here.type('请填写收货人手机号', '13900002601')
  await here.tap('保存')
  await here.see(/收货人：周玉兰.*13900002602/)
  await here.tap('用我的')
  await here.see(/139\*{4}2601/)
  await here.see('林晓月')

  // The form must be opened before the deletion, as there is nothing to open afterwards. The other
  // phone's list still shows the name it saved in the round before, so its edit button is looked
  // up by that name and not by the one this phone has since put back.
  await open(here)
  await there.tap('编辑周玉兰的地址')
  await there.tap('删除')
  await there.see('确定要删除这个地址吗')
  await there.tap('删除')
  await there.see('添加地址')
  await here.type('详细地址', '新家路 80 号')
  await here.tap('保存')
  await here.tap('另存')
  await here.see('新家路 80 号')
})

// Both have the price form open for the same order, and the clerk's change is saved first. The
// second change, meant for the old price, is held back with the present one, ¥128. Taking the
// newest drops it: the one request counted at the end is the clerk's.
test('a price that a colleague has lowered is not put back unasked', async () => {
  const path = '/pages/stemCellsCloud/bookingManagement'
  const staff = await openApp({ user: 'staff', path })
  const clerk = await staff.another({ user: 'clerk', path })
  const lower = async (phone: typeof clerk, amount: string) => {
    await phone.type('输入金额', amount)
    await phone.type('输入改价原因', '老客户')
    await phone.tap('确认')
  }
  for (const phone of [staff, clerk])
    await phone.tap(
      phone.screen.getByRole('article').filter({ hasText: '47000708' }).getByRole('button', { name: '改价' }),
    )
  await lower(clerk, '30')
  await clerk.see('修改成功')
  await lower(staff, '5')
  await staff.see('订单当前价：¥128')
  await staff.tap('看最新的')
  // The anchors want a text that is the price and nothing else. Without them the question just
  // answered, which has the same figure behind some words, would satisfy the check even if the
  // list hadn't been brought up to date.
  await staff.see(/^¥128$/)
  expect(await staff.requests('/mall/halden/store-appoint/changePrice')).toHaveLength(1)
})

/** Wants the money back for goods that haven't come; 提交申请 is still to be tapped. */
async function fillInRefund(phone: App) {
  await phone.tap('燕麦舒缓沐浴露 500ml')
  await phone.tap('申请售后')
  await phone.tap('我要退款(无需退货)')
  // Reason and state of the goods are each picked in a sheet of their own, closed by the same
  // button. The second choice is the one that makes it a refund for goods that haven't arrived.
  for (const [row, option] of [
    ['退款原因', '拍错了'],
    ['货物状态', '未收到货'],
  ] as const) {
    await phone.tap(row)
    await phone.tap(option)
    await phone.tap('确认')
    // The next turn of the loop taps a row on the page, so this waits until the sheet is gone
    // together with its button. Without the wait, the tap for the next row could fall while the
    // old sheet still covers it.
    await phone.miss('确认')
  }
}

/** The same goods are to be sent back, on two phones; neither has sent it yet. */
async function returnOnBoth() {
  const path = '/pages/order/myOrder?status=4&source=order'
  const here = await openApp({ user: 'member', path })
  const there = await here.another({ user: 'member', path })
  // Fills in both forms and submits neither, which gives the callers two equal applications for
  // one and the same thing. Each test then decides who goes first, and whether the other one is
  // late or gets lost.
  for (const phone of [here, there]) await fillInRefund(phone)
  return { here, there }
}

// An application for the very same goods exists when this phone sends its own, so finding one
// there is no proof that its own has arrived. The page tells that things have changed and offers
// the way to the existing application; just one submit is made by both phones together.
test('goods that the other phone has asked to send back are not told as this one’s application', async () => {
  const { here, there } = await returnOnBoth()
  await there.tap('提交申请')
  await there.see('提交成功')
  await here.tap('提交申请')
  await here.see('售后情况刚刚有变化，请核对')
  await here.see('该商品已在售后中')
  expect(await here.requests('/mall/after_sale/submit')).toHaveLength(1)
  await here.tap('查看售后')
  await here.see('等待商家处理')
})

test('a draft that the other phone has published is not published again unasked', async () => {
  const path = '/pages/ecologyCircle/circles/DraftBox'
  const here = await openApp({ user: 'member', path })
  const there = await here.another({ user: 'member', path })
  // The list may hold several drafts with buttons of the same names. The draft is found by its
  // words first and the button inside it second, and since a locator is looked up anew at each
  // use, it fits whatever the list shows at the tap.
  const draft = ({ screen }: typeof there, button: string) =>
    screen.getByRole('article').filter({ hasText: '我的办公室茶单' }).getByRole('button', { name: button })
  await here.tap(draft(here, '编辑'))
  await here.see('更多话题')
  await there.tap(draft(there, '发布'))
  await there.see('发布成功')
  await here.tap('发布')
  await here.see('这篇草稿已在别处发布或删除，仍要发布吗？')
  await here.tap('取消')
  await here.see('更多话题')
  // The path is given in part and reads are left out, so that saving and publishing below it count
  // while loading doesn't. The one write is the other phone's publication: asking whether to
  // publish again, and being told no, has sent nothing.
  expect((await here.requests('/circle/d')).filter(({ method }) => method !== 'GET')).toHaveLength(1)
})

test('a time that a colleague or the customer has set since is not overruled unheard', async () => {
  const path = '/pages/stemCellsCloud/appointmentSearch'
  const staff = await openApp({ user: 'staff', path })
  const clerk = await staff.another({ user: 'clerk', path })
  // Both open the dialog for the same booking before either has moved it, so the second choice of
  // 15 o'clock is made against a time that no longer holds. It is answered with 17:00, and
  // accepting that leaves the clerk's request as the only one.
  for (const phone of [staff, clerk]) {
    await phone.type('输入单号', '47000712')
    await phone.tap('搜索')
    await phone.tap(phone.screen.getByRole('article').getByRole('button', { name: '修改时间' }))
  }
  await clerk.tap('17时')
  await clerk.tap('确定')
  await clerk.tap('确认')
  await clerk.see(/17:00/)
  await staff.tap('15时')
  await staff.tap('确定')
  await staff.tap('确认')
  await staff.see(/预约时间：.* 17:00/)
  await staff.tap('看最新的')
  await staff.see(/17:00/)
  expect(await staff.requests('/mall/halden/store-appoint/agreedTime')).toHaveLength(1)
})

// The columns are the title, the page, the time taken by each phone, and the button that ends the
// choice. The first page offers places in a roster, the second hours of a day, and both must ask
// the later phone before its choice replaces the earlier one.
test.each([
  ['another place in the roster', 'clinicAppointmentDetail?id=47000011', /09:00-10:30/, /16:00-17:30/, '选好了'],
  ['another slot', 'storeAppointmentDetail?id=47000001', '10:00', '11:00', '确定'],
])('two phones move an appointment: %s', async (_, route, first, second, button) => {
  const path = `/pages/stemCellsCloud/${route}`
  const here = await openApp({ user: 'member', path })
  const there = await here.another({ user: 'member', path })
  for (const phone of [here, there]) {
    await phone.tap('修改时间')
    // The name of the closing button also tells the two pages apart: where it is this one, a day
    // has to be picked before there are hours to choose from. A further row in the table with the
    // same button would get the day picked as well.
    if (button === '确定') await phone.tap('后天')
  }
  await there.tap(first)
  await there.tap(button)
  await there.tap('确认')
  await there.see('修改成功')
  await here.tap(second)
  await here.tap(button)
  await here.tap('确认')
  await here.see(/^预约时间：/)
  // Unlike the tests that take the newest state, this one insists. Having been shown the time set
  // by the other phone, the user may still replace it, and the change must go through instead of
  // ending in a second question.
  await here.tap('用我的')
  await here.see('修改成功')
})

// The second phone changes nothing itself and just confirms the form as it found it. That mustn't
// carry the treatment back to the old clinic, so it is shown the new one and accepts it before it
// sends.
test('a treatment that the other phone has moved to another clinic stays there unless the user wants it otherwise', async () => {
  const change = { user: 'member', path: '/pages/stemCells/modifyAppointmentTime?id=26000001' }
  const here = await openApp(change)
  const there = await here.another(change)
  for (const phone of [here, there]) await phone.see(/^已选$/)
  await there.tap('泓屿杭州门诊部')
  await there.see(/^已选$/)
  // The choice of the clinic hasn't been sent yet when the page is loaded anew. The request
  // compared at the end is made after this reload, so the form has to be ready for submission
  // again by then, with a time marked as chosen.
  await there.page.reload()
  await there.see(/^已选$/)
  await there.tap('确认修改')
  await there.see('修改成功')
  await here.tap('确认修改')
  await here.see(/预约门诊：泓屿杭州门诊部/)
  await here.tap('看最新的')
  await here.see(/^已选$/)
  await here.tap('确认修改')
  await here.see('修改成功')
  const sent = (await here.requests('/mall/stem-cells/stem-cells-appoint/update')).map(({ body }) => body)
  // The whole bodies are compared, not a field or two. After taking the newest state, the second
  // phone must send exactly what the first one sent, so a clinic or a time left over from its
  // older form would show up here.
  expect(sent[1]).toEqual(sent[0])
})

// The staff's form is open and partly filled when the customer moves the booking. Contact and
// remark, entered afterwards, don't make the old time valid: the first confirmation points to the
// change, and the second confirms the booking with the new time in view.
test('the store confirms no time that the customer has given up', async () => {
  const staff = await openApp({ user: 'staff', path: '/pages/stemCellsCloud/appointmentDetails?id=47000709' })
  await staff.tap('确认预约')
  await staff.settled()
  const customer = await staff.another({ user: 'person1304', path: '/pages/stemCellsCloud/floratDetail?id=47000709' })
  await customer.tap('修改时间')
  await customer.tap(/09:00-10:30/)
  await customer.tap('选好了')
  await customer.tap('确认')
  await customer.see('修改成功')
  await staff.tap('选择门店联系人')
  await staff.tap('13800000010')
  await staff.tap('确定')
  await staff.tap('输入服务备注')
  await staff.type('请描述服务前注意事项', '前一晚清淡饮食')
  await staff.tap('保存')
  await staff.see('确认服务信息')
  await staff.tap('确认预约')
  await staff.see('预约时间刚刚有变化，请核对')
  await staff.tap('确认预约')
  await staff.see('确认成功')
})

// Two deletions are tried, of a draft and of an address. The second phone wants what has already
// happened, so it should end up as if it had done it itself: the thing is gone and no error is
// told.
test('what the other phone has deleted already is gone here too, as wished', async () => {
  const draft = { user: 'member', path: '/pages/ecologyCircle/circles/DraftBox' }
  const address = { user: 'member', path: '/pages/setting/address/addressManage?setting=setting' }
  const words = /我的办公室茶单/
  const here = await openApp(draft)
  const there = await here.another(draft)
  for (const phone of [here, there]) await phone.see(words)
  for (const phone of [there, here]) {
    await phone.tap(phone.screen.getByRole('article').filter({ hasText: words }).getByRole('button', { name: '删除' }))
    await phone.tap('确定')
    await phone.miss(words)
  }
  const [book, tablet] = [await here.another(address), await here.another(address)]
  for (const phone of [book, tablet]) {
    await phone.tap('编辑林晓月的地址')
    await phone.see('设为默认地址')
  }
  // The order is reversed against the loop that opened the forms, so the tablet deletes first and
  // the other one comes too late. The button is tapped twice because the question that follows has
  // one of the same name.
  for (const phone of [tablet, book]) {
    await phone.tap('删除')
    await phone.see('确定要删除这个地址吗？')
    await phone.tap('删除')
    await phone.see('添加地址')
  }
  // These are the two phones that came second, one for the draft and one for the address. Apart
  // from the notice that a deletion is running, they must have said nothing at all, neither an
  // error nor a remark that somebody else was faster.
  for (const { page } of [here, book])
    expect((await page.evaluate(() => window.said)).filter(({ text }) => text !== '删除中...')).toEqual([])
})

test('points that the other phone has spent are not shown any more, once they are too few', async () => {
  const goods = { user: 'member', path: '/pages/score/goods/detail?goodsId=803' }
  const here = await openApp(goods)
  const there = await here.another(goods)
  // Brings both as far as the order page with 860 points shown on each. One purchase leaves 260,
  // so it costs 600, and 860 is enough for one but not for two.
  for (const phone of [here, there]) {
    await phone.see('配送')
    await phone.tap('立即兑换')
    await phone.see('购买数量')
    await phone.tap('立即兑换')
    await phone.see('提交订单')
    await phone.see(/^可用积分860$/)
  }
  await there.tap('提交订单')
  await there.see('支付成功')
  // Orders name the second in which they were made: in the same one it could be this phone's.
  await after(1500)
  await here.tap('提交订单')
  // The same goods have just been ordered, so the page first asks whether to send again. Only
  // after that does the order fail for want of points: 260 are left of the 600 needed. The page
  // must then replace the 860 it has been showing.
  await here.tap('再次提交')
  await here.see('积分不足')
  await here.see(/^可用积分260$/)
})

test('a draft whose circle and title the other phone has chosen goes with them', async () => {
  const drafts = { user: 'member', path: '/pages/ecologyCircle/circles/DraftBox' }
  const words = '还没想好发到哪里'
  const here = await openApp(drafts)
  // Three phones have the same draft: one with the editor open, one that completes the draft, and
  // one that merely shows the list. The last two lines of defence are tried separately, publishing
  // from the outdated list and publishing from the outdated editor.
  const [there, list] = [await here.another(drafts), await here.another(drafts)]
  const draft = ({ screen }: typeof there, button: string) =>
    screen.getByRole('article').filter({ hasText: words }).getByRole('button', { name: button })
  for (const phone of [here, there]) {
    await phone.tap(draft(phone, '编辑'))
    await phone.see('添加图片')
  }
  await list.see(new RegExp(words))
  await there.tap(/^发布到/)
  await there.tap('健康饮食')
  await there.see('更多话题')
  await there.type('填写标题（选填）', '周末去哪儿')
  await there.tap('返回')
  await there.tap('保存草稿')
  await there.see('草稿已保存')
  // The list was loaded when the draft had neither circle nor title. Publishing from there is held
  // back until the user has seen what would go out, and the circle chosen on the other phone has
  // to appear.
  await list.tap(draft(list, '发布'))
  await list.see('草稿有变化，请核对后再发布')
  await list.see('健康饮食')
  // One saving of the draft is answered with 502, and publishing must succeed all the same. This
  // phone has picked no circle in its own editor, so the one chosen elsewhere has to be taken over
  // for the draft to go out.
  await here.fail('PUT /circle/draft/:id', { status: 502, late: true, times: 1 })
  await here.tap('发布')
  await here.see('发布成功')
})

test('an application that got lost isn’t the one that the other phone has sent meanwhile', async () => {
  const { here, there } = await returnOnBoth()
  // The wait for the file chooser has to be running before the tap that opens it, or the event
  // could pass unheard; starting both in one Promise.all sees to that. The screenshot used as the
  // file is a real PNG, and the photo makes this application differ from the other phone's.
  const [chooser] = await Promise.all([here.page.waitForEvent('filechooser'), here.tap('添加')])
  await chooser.setFiles({ name: 'photo.png', mimeType: 'image/png', buffer: await here.page.screenshot() })
  await here.see('上传成功')
  // The resolver is taken out of the promise so that the test can decide when the request dies.
  // The empty function gives the variable a value that the compiler accepts until the promise,
  // whose callback runs at once, has replaced it.
  let lose = () => {}
  const lost = new Promise<void>((resolve) => (lose = resolve))
  // Holds the submit of this page until the test calls lose, then breaks the connection, so the
  // back end doesn't get it. The route belongs to this page alone; the other phone's application
  // passes freely in the meantime.
  await here.page.route('**/after_sale/submit', async (route) => {
    await lost
    await route.abort()
  })
  // The other phone may start only when this request is under way, so the test waits for the
  // request as well as for the tap. When the connection then breaks, an application for the same
  // goods exists, but without the photo, and mustn't be reported as this one's.
  await Promise.all([here.page.waitForRequest('**/after_sale/submit'), here.tap('提交申请')])
  await there.tap('提交申请')
  await there.see('提交成功')
  lose()
  await here.see(/没有收到答复，请在「退款\/售后」查看/)
  await here.tap('提交申请')
  await here.see('售后情况刚刚有变化，请核对')
})

test('a parcel that the other phone has told is not told as this one’s', async () => {
  const path = '/pages/order/myOrder?status=5&source=order'
  const here = await openApp({ user: 'member', path })
  await here.tap('胶原蛋白补水面膜 10片')
  await here.tap('申请换货')
  await here.see('选择换货商品')
  await here.tap('胶原蛋白补水面膜 10片')
  await here.tap('换货原因')
  await here.tap('质量问题')
  await here.type(/换货描述/, '瓶口漏了')
  await here.tap('提交')
  await here.see('平台正在审核换货申请，请等待处理结果！')
  // So far the page has merely asked to wait for a decision. The back end is made to agree, and
  // the list is loaded anew, because the parcel can be told only for an exchange that has been
  // agreed to. The second phone is opened afterwards and finds it in that state.
  await here.backEnd('exchange', { to: 'agreed' })
  await here.page.goto(new URL(path, here.page.url()).href)
  const there = await here.another({ user: 'member', path })
  // Two different numbers are typed for the same parcel and neither is sent yet. The other phone's
  // 456 goes first. This phone's 123 must not be told as accepted just because the exchange now
  // has a parcel; one request is counted for both.
  for (const [phone, number] of [
    [here, '123'],
    [there, '456'],
  ] as const) {
    await phone.tap('换货中')
    await phone.tap('我已寄出，点击填写物流单')
    await phone.type('填写物流公司', '云达')
    await phone.type('填写物流单号', number)
  }
  await there.tap('提交')
  await there.see('提交成功')
  await here.tap('提交')
  await here.see('换货情况刚刚有变化，请核对')
  await here.see('发货的小姐姐，正在努力发货中，请稍待哦~')
  expect(await here.requests('/mall/order/exchange/logistics')).toHaveLength(1)
})

// The address picked for the exchange changes twice under the open form: it is corrected first and
// deleted later. Each time the tap on submit has to show where the goods would go now, and after
// both taps no application has been sent.
test('exchanged goods go to no address that the tablet has corrected or deleted', async () => {
  const here = await openApp({ user: 'member', path: '/pages/refund/service/refundAndReturn?index=3&orderId=9010' })
  await here.tap('换货原因')
  await here.tap('规格选错了')
  await here.tap('确认')
  await here.tap('换货商品')
  await here.tap(/^珍珠白/)
  await here.tap(/刻字服务/)
  await here.tap('确定')
  await here.tap('收货地址')
  await here.tap(/江南大道 88 号/)
  await here.see('提交申请')
  const tablet = await here.another({ user: 'member', path: '/pages/setting/address/addressManage?setting=setting' })
  // The book holds several addresses, so the card is found by its street and the edit button
  // inside it. The caller must pass the street as it reads by then: the second call looks for the
  // corrected one, as the old one is gone.
  const edit = async (address: RegExp) => {
    await tablet.tap(
      tablet.screen.getByRole('article').filter({ hasText: address }).getByRole('button', { name: /编辑/ }),
    )
    await tablet.see('设为默认地址')
    await tablet.settled()
  }
  await edit(/江南大道 88 号/)
  await tablet.type('详细地址', '新街 5 号')
  await tablet.tap('保存')
  await tablet.see(/新街 5 号/)
  await here.tap('提交申请')
  await here.see('收货地址有变化，请核对后再提交')
  await here.see(/新街 5 号/)
  await edit(/新街 5 号/)
  await tablet.tap('删除')
  await tablet.see('确定要删除这个地址吗？')
  await tablet.tap('删除')
  await tablet.see('添加地址')
  // The picked address no longer exists, and the form falls back to another one from the book.
  // That is a destination the user hasn't chosen, so it is shown and not used at once: the list of
  // submits stays empty.
  await here.tap('提交申请')
  await here.see(/文三路 100 号/)
  expect(await here.requests('/mall/after_sale/submit')).toEqual([])
})

// Two orders for the same goods differ in where they go. This phone's order, for the office,
// either breaks off or is turned down after the other's, for home, has been taken. In both cases
// the existing order mustn't be mistaken for the one that failed.
test.each(['gets lost', 'is refused'])(
  'an order to the office that %s isn’t the one that the other phone has sent home',
  async (fate) => {
    const path = '/pages/product/proDetails?goodsId=501'
    const here = await openApp({ user: 'member', path })
    const there = await here.another({ user: 'member', path })
    for (const phone of [here, there]) {
      await phone.tap('立即购买')
      await phone.tap(phone.screen.getByRole('dialog').getByRole('button', { name: '立即购买' }))
      await phone.see('提交订单')
      await phone.settled()
    }
    await here.tap(/文三路 100 号/)
    await here.tap(/江南大道 88 号/)
    await here.see('提交订单')
    await here.see(/江南大道 88 号/)
    await here.settled()
    // Reads the receiver's address out of each order that has arrived at the back end, in the
    // order of arrival. It serves twice: to hold this phone's order back until the other one is
    // in, and to prove at the end that the first is the one for home.
    const sent = async () =>
      (await here.requests('/order/v2/submit')).map(
        ({ body }) => (body as { orders: { receiverAddress: string } }).orders.receiverAddress,
      )
    // This phone taps first, but its request waits here until the other phone's order has arrived.
    // Then it is either let through, to be refused because the coupon is used up, or broken off.
    // Without the wait it could be first, and succeed.
    await here.page.route('**/order/v2/submit', async (route) => {
      await expect.poll(sent).toHaveLength(1)
      await (fate === 'is refused' ? route.continue() : route.abort())
    })
    await here.tap('提交订单')
    await there.tap('提交订单')
    await there.see('支付方式')
    await here.see(fate === 'is refused' ? /优惠券/ : /没有收到答复/)
    await here.settled()
    // Staying on the page where orders are confirmed shows that the failure wasn't taken for
    // success: a successful order leads on to the payment, as on the other phone.
    expect(here.page.url()).toContain('cart/confirmOrder')
    expect((await sent())[0]).toMatch(/文三路 100 号/)
  },
)

// The same order of 137.00 is open at the till and on the guest's phone. The guest pays while the
// till has its payment ready, and the till's confirmation must then find the order paid and return
// to its details, not claim a payment of its own.
test('the till isn’t told that it has paid what the customer has paid by the code', async () => {
  const staff = await openApp({
    user: 'staff',
    path: '/pages/stemCellsCloud/storeValetOrderList/storeOrdersDetails?id=920',
  })
  await staff.tap('去付款')
  await staff.see('门店代付')
  await staff.tap('确定')
  await staff.tap('支付宝')
  const guest = await staff.another({
    context: { userAgent: 'Mozilla/5.0 (Linux; Android 13) Mobile AlipayClient/10.5' },
    path: '/pages/stemCellsCloud/storeManage/customerReg/haldenPayOrder?orderId=920&payBusinessType=20&source=storemall&storeId=3001&totalMoney=137.00',
  })
  // The lookahead refuses a countdown that reads exactly 00:00, so this waits until some time is
  // really left to pay. A page that hasn't got its deadline yet, or one whose time is up, doesn't
  // pass.
  await guest.see(/剩余支付时间 (?!00:00$)/)
  await guest.tap('确认支付')
  await guest.page.getByText('本地环境').waitFor()
  await guest.page.getByRole('button', { name: '确认支付' }).tap()
  await guest.page.getByText('支付成功').waitFor()
  await staff.tap('确认支付')
  await staff.see('订单已付款')
  await staff.page.waitForURL('**/storeOrdersDetails*')
  // Counts the calls of both phones together. One is what the whole course may produce: a second
  // would mean that the till's tap had started another payment for an order that the guest has
  // already settled.
  expect(await staff.requests('/finance/v2/payment/payForAnother')).toHaveLength(1)
})

// Closing the wallet makes the page look at the order, which is paid by then, though not by this
// phone. It has to say just that, without claiming a payment of the user's own, and show the order
// as waiting to be sent.
test('of two who pay the same order, the one who closes the wallet again isn’t told that he has paid', async () => {
  const opening = { user: 'vip', path: '/pages/order/myOrder?status=1&source=order' }
  const here = await openApp(opening)
  const there = await here.another(opening)
  for (const phone of [here, there]) {
    await phone.tap('维C焕亮眼霜 20g')
    await phone.see('订单编号')
    await phone.tap('付款')
    await phone.tap('支付宝')
    await phone.tap('确认支付')
    await phone.see('本地环境，不会真的扣款')
  }
  await there.tap('确认支付')
  await there.see('查看订单')
  await here.tap('取消')
  await here.see('订单已付款')
  await here.see('待发货')
})

test('whoever stands at the cashier while the store lowers the price pays the new one', async () => {
  const path = '/pages/stemCells/storeOrders/storeOrders?type=catering&statusId=60'
  const member = await openApp({ user: 'member', path })
  await member.tap('去支付')
  await member.see('¥ 46.00')
  const staff = await member.another({ user: 'staff', path: '/pages/stemCellsCloud/storeOrders/index?type=4' })
  // Names are matched in part unless told otherwise, so exact keeps other buttons whose names
  // contain these two characters out of it. The amount typed afterwards is what comes off the
  // price: 46 - 6 = 40, as the list then says.
  await staff.tap(
    staff.screen
      .getByRole('article')
      .filter({ hasText: '48000001' })
      .getByRole('button', { name: '改价', exact: true }),
  )
  await staff.type('输入金额', '6')
  await staff.type('输入改价原因', '老顾客')
  await staff.tap('确认')
  await staff.see('待付：¥40')
  await member.tap('支付宝')
  // The member's page was opened at 46.00. The first tap stops at the new sum of 40.00, the second
  // goes on to the wallet with it. A lower price is told just as a higher one would be, since the
  // sum on the screen is what was agreed to.
  await member.tap('确认支付')
  await member.see('应付金额有变化，请核对后再支付')
  await member.see('¥ 40.00')
  await member.tap('确认支付')
  await member.see('本地环境，不会真的扣款')
})

test('an order goes where it said at the tap, though an address book that comes late has another default', async () => {
  const book = '/pages/setting/address/addressManage?setting=setting'
  const here = await openApp({ user: 'member', path: book })
  // The address book is opened first so that this phone knows the old default. The order page can
  // then show that address at once, before a fresh answer arrives, and this is what makes it
  // possible to tap too early.
  await here.see('添加地址')
  await here.page.goto(new URL('/pages/product/proDetails?goodsId=501', here.page.url()).href)
  await here.settled()
  const there = await here.another({ user: 'member', path: book })
  await there.tap('编辑林晓月（公司）的地址')
  await there.tap('设为默认地址')
  await there.tap('保存')
  await there.see('添加地址')
  // From here on the answer with the addresses is kept back until the returned function is called.
  // The order page shows the old default in the meantime and is submitted with it; the answer let
  // go right after that names another default, so nothing may be sent without a word.
  const answer = await here.hold('GET /user/v2/address/page')
  await here.tap('立即购买')
  await here.tap(here.screen.getByRole('dialog').getByRole('button', { name: '立即购买' }))
  await here.see(/文三路 100 号/)
  await here.tap('提交订单')
  answer()
  await here.see('收货地址有变化，请核对后再提交')
  await here.see(/江南大道 88 号/)
  expect(await here.requests('/order/v2/submit')).toEqual([])
})

// A tap has two ends. The address is right when the finger goes down and has been changed when it
// comes up, so the page can't simply take the address as it stands at the click: what the user saw
// on pressing is what counts.
test('an address that is corrected while the finger lies on the button is told', async () => {
  const here = await openApp({ path: '/pages/cart/tabcart', user: 'member', cart: [{ skuCode: '50101', amount: 2 }] })
  await here.tap(/^去结算/)
  await here.see(/文三路 100 号/)
  await here.settled()
  const button = here.screen.getByRole('button', { name: '提交订单' })
  // The events are sent one by one because an ordinary tap leaves no room in between. The
  // correction is written straight to the back end, without a second phone, and a quarter of a
  // second passes before the click completes the tap.
  await button.dispatchEvent('pointerdown')
  const corrected = { id: 401, name: '林晓月', mobile: '86-13800000001', address: '新家路 77 号' }
  await here.call('PUT /user/v2/address', corrected)
  await after(250)
  await button.dispatchEvent('click')
  await here.see('收货地址有变化，请核对后再提交')
  expect(await here.requests('/order/v2/submit')).toEqual([])
})

// The city changes as well as the street, while the cart is already open. The order page must then
// show the moved address and arrive at a total again, instead of remaining without a sum because
// the freight was known for the old place.
test('the freight follows an address that the other phone has moved', async () => {
  const here = await openApp({ path: '/pages/cart/tabcart', user: 'member', cart: [{ skuCode: '50101', amount: 2 }] })
  await here.see(/^去结算/)
  await here.settled()
  const moved = { id: 401, name: '林晓月', mobile: '86-13800000001', city: '宁波市', address: '新家路 77 号' }
  await here.call('PUT /user/v2/address', moved)
  await here.tap(/^去结算/)
  await here.see(/新家路 77 号/)
  await here.see(/合计：￥/)
})

test('an order that the other phone has sent elsewhere is not redirected unheard', async () => {
  const order = { user: 'member', path: '/pages/order/myOrder?status=1&source=order' }
  const here = await openApp(order)
  const there = await here.another(order)
  // Takes the second address of the book as a pattern for a third one, leaving out the postcode.
  // The fields written after the spread win over the copied ones, so the new entry has its own
  // street and isn't the default. The order can thus be sent to a place that neither phone has
  // shown before.
  const { postcode: _, ...office } = (await there.call('GET /user/v2/address/page?page=1&limit=9')).records[1]
  await there.call('POST /user/v2/address', {
    ...office,
    id: '',
    isInternal: 0,
    isDefault: 0,
    address: '新家路 77 号',
  })
  for (const phone of [here, there]) {
    await phone.tap('氨基酸温和洁面乳 120g')
    await phone.tap('修改地址')
  }
  await there.tap('新家路 77 号')
  await there.tap('提交修改')
  await there.see('地址已成功修改至')
  await here.tap(/江南大道 88 号/)
  await here.tap('提交修改')
  await here.see(/收货地址：.*新家路 77 号/)
  // Accepting the newest address gives up this phone's own choice. The single request is therefore
  // the other phone's; a second one would mean that the order had been redirected although the
  // user had just agreed to leave it.
  await here.tap('看最新的')
  expect(await here.requests('/mall/order/updateOrderAddress/')).toHaveLength(1)
})

// Here both want the same, so there is nothing to ask. The second phone finds the order already
// going to the office and reports success without sending the change again, which is why both see
// the same message but one request is counted.
test('where both phones send an order to the same new address, it is changed once', async () => {
  const order = { user: 'member', path: '/pages/order/myOrder?status=1&source=order' }
  const here = await openApp(order)
  const there = await here.another(order)
  for (const phone of [here, there]) {
    await phone.tap('氨基酸温和洁面乳 120g')
    await phone.tap('修改地址')
    await phone.tap(/江南大道 88 号/)
  }
  for (const phone of [there, here]) {
    await phone.tap('提交修改')
    await phone.see('地址已成功修改至')
  }
  expect(await here.requests('/mall/order/updateOrderAddress/')).toHaveLength(1)
})

// The address picked for the order is corrected in the book before the choice is submitted. What
// the user picked was a street, not an entry, so the first tap shows the new one and sends
// nothing; the second tap accepts it and goes through.
test('an order is sent to no other address than the one that was picked, though the other phone corrects it', async () => {
  const here = await openApp({ user: 'member', path: '/pages/order/myOrder?status=1&source=order' })
  await here.tap('氨基酸温和洁面乳 120g')
  await here.tap('修改地址')
  await here.tap(/江南大道 88 号/)
  const there = await here.another({ user: 'member', path: '/pages/setting/address/addressManage?setting=setting' })
  await there.tap('编辑林晓月（公司）的地址')
  await there.see('保存')
  await there.settled()
  await there.type('详细地址', '新家路 77 号')
  await there.tap('保存')
  await there.see(/新家路 77 号/)
  await here.tap('提交修改')
  await here.see('收货地址有变化，请核对后再提交')
  await here.see(/新家路 77 号/)
  expect(await here.requests('/mall/order/updateOrderAddress/')).toEqual([])
  await here.tap('提交修改')
  await here.see('地址已成功修改至')
})

/**
 * Each entry gives the kind of visit and the page that books it. The kind is also part of the path
 * that the booking is sent to, and it decides how the form is filled in, so a third entry would
 * need a branch of its own there.
 */
const VISITS = [
  ['store', 'selectTime?cardId=650001&serviceId=65000101'],
  ['department', 'serviceAppointment?cardId=650001&serviceId=65000104'],
] as const
/**
 * Fills in the form up to the last button, without tapping it. A store wants a day, an hour and a
 * step on; a visit to a department goes by the roster helper. The type comes from the table, so a
 * kind that isn't listed there doesn't compile.
 */
async function fillInVisit(phone: App, kind: (typeof VISITS)[number][0]) {
  if (kind === 'store') {
    await phone.tap('后天')
    await phone.tap('10:00')
    await phone.tap('下一步')
    return phone.see('提交预约')
  }
  await fillInRoster(phone)
}

test.each(VISITS)(
  'what the other phone has booked at a %s meanwhile is booked again only by whoever wants that',
  async (kind, page) => {
    const phone = { user: 'member', path: `/pages/stemCellsCloud/${page}` }
    const here = await openApp(phone)
    const there = await here.another(phone)
    for (const app of [here, there]) await fillInVisit(app, kind)
    await there.tap('提交预约')
    await there.see(/到店码|预约申请已提交/)
    await here.tap('提交预约')
    await here.see('刚刚已经提交成功，要再提交一次吗？')
    await here.tap('去查看')
    await here.see(/待到店|待确认/)
    // Having looked at the existing booking, the user goes back to a form that is still filled in
    // and submits it again. The question returns, since looking isn't consent. After the second
    // yes two bookings have been sent, one per phone.
    await here.back()
    await here.tap('提交预约')
    await here.tap('再次提交')
    await here.see(/到店码|预约申请已提交/)
    expect(await here.requests(`/mall/halden/${kind}-appoint/submitAppoint`)).toHaveLength(2)
  },
)

// The same service is booked twice from one account, yet for two people. The second booking goes
// through with no question in between, so being the same visit must include being for the same
// person. Otherwise a family could hardly come together.
test('the mother goes to the clinic with her daughter, unasked', async () => {
  const phone = { user: 'member', path: `/pages/stemCellsCloud/${VISITS[1][1]}` }
  const here = await openApp(phone)
  const there = await here.another(phone)
  await fillInRoster(there)
  await there.tap('提交预约')
  await there.see('预约申请已提交')
  await fillInRoster(here)
  await here.tap('预约人')
  await here.tap('周玉兰')
  await here.tap('提交预约')
  await here.see('预约申请已提交')
})

test.each(VISITS)('a visit at a %s tells the number that the person has by now', async (kind, page) => {
  const here = await openApp({ user: 'member', path: `/pages/stemCellsCloud/${page}` })
  await fillInVisit(here, kind)
  await here.see(/13800000001/)
  const there = await here.another({ user: 'member', path: '/pages/stemCells/ImproveInformation?id=5101' })
  await proveNumber(there, '13900002601')
  await there.tap('下一步')
  await there.tap('提交')
  await there.see('您的个人资料已经成功提交')
  // The form was filled in with the old number in view. The first tap shows the new number instead
  // of sending either; the second sends it. The expectation is a list of one, so it also proves
  // that the first tap has booked nothing.
  await here.tap('提交预约')
  await here.see('预约人信息有变化，请核对后再提交')
  await here.see('+86 | 13900002601')
  await here.tap('提交预约')
  await here.see(/到店码|预约申请已提交/)
  expect(await here.requests(`/mall/halden/${kind}-appoint/submitAppoint`)).toMatchObject([
    { body: { applyPhone: '13900002601' } },
  ])
})

test('what the customer has booked himself, the store books for him again only on purpose', async () => {
  const path = '/pages/stemCellsCloud/selectTime?cardId=650001&serviceId=65000101'
  const member = await openApp({ user: 'member', path })
  // The member picks the store that the staff's form will offer by itself. Store, day and hour
  // then agree on both phones, and the two bookings differ in nothing but who makes them, which is
  // the case the question is meant for.
  await member.tap('服务门店')
  await member.type('输入地址或门店名称', '滨江旗舰')
  await member.tap('搜索')
  await member.tap('滨江旗舰店')
  // The store where they work is known by then.
  const staff = await member.another({ user: 'staff', path: '/pages/stemCellsCloud/appointmentDetails?id=47000009' })
  await staff.see('确认完成')
  // The same form with a customer's number added books for that customer instead of for the person
  // using it. The address is resolved against the current page, so the phone stays on the server
  // it was opened with and remains signed in as staff.
  await staff.page.goto(new URL(`${path}&customerId=600010001`, staff.page.url()).href)
  await staff.see('滨江旗舰店')
  for (const phone of [member, staff]) {
    await phone.tap('后天')
    await phone.tap('10:00')
    await phone.tap('下一步')
    await phone.see('提交预约')
  }
  await member.tap('提交预约')
  await member.see(/到店码/)
  await staff.tap('提交预约')
  await staff.see('刚刚已经提交成功，要再提交一次吗？')
  await staff.tap('去查看')
  await staff.see(/待到店/)
  await staff.back()
  await staff.tap('提交预约')
  await staff.tap('再次提交')
  await staff.see('代客预约成功')
  expect(await staff.requests('/mall/halden/store-appoint/submitAppoint')).toHaveLength(2)
})

// The same card gets a package from three places: two phones of the customer and the store's till.
// The customer's first order stands, still unpaid, and both the other phone and the till are asked
// before they add a second one to it.
test('a package that the customer has bought himself the store buys for the same card only on purpose', async () => {
  const staff = await openApp({ user: 'staff', path: '/pages/stemCells/storeCenter/customerCard' })
  await staff.screen
    .getByRole('article', { name: '微压氧十次卡' })
    .getByRole('button', { name: /卡片总数/ })
    .tap()
  await staff.tap('卡片列表')
  await staff.screen
    .getByRole('article', { name: /NO\.650012/ })
    .getByRole('button', { name: '续权益包' })
    .tap()
  await staff.see('提交订单')
  const own = { user: 'person922', path: '/pages/stemCellsCloud/renewalCard?cardId=650012' }
  const [here, there] = [await staff.another(own), await staff.another(own)]
  for (const phone of [here, there]) await phone.see('确认付款')
  await there.tap('确认付款')
  await there.see('支付宝')
  // The two pages have different names for the button that orders, but the same question follows.
  // Looking at the existing order leads both to the one that still has to be paid, within the time
  // it says.
  for (const [phone, button] of [
    [here, '确认付款'],
    [staff, '提交订单'],
  ] as const) {
    await phone.tap(button)
    await phone.see('刚刚已经提交成功，要再提交一次吗？')
    await phone.tap('去查看')
    await phone.see(/请在.*内支付/)
  }
  // Asking by path also brings requests whose path merely begins like this, so those that end in
  // submit are picked out before counting. One remains, the customer's first order; the two
  // attempts after it got no further than the question.
  const sent = (await staff.requests('/mall/halden/card-order/submit')).map(({ path }) => path)
  expect(sent.filter((path) => path.endsWith('/submit'))).toHaveLength(1)
})

type Phone = Pick<Awaited<ReturnType<typeof openApp>>, 'tap' | 'see'>
/**
 * Moves a visit to 11:00 on the given day, starting from its details. It waits for the message of
 * success, so the new time is in force when it returns and the other phone's next tap meets it. It
 * needs no more than tapping and seeing, hence the narrow type.
 */
async function moveVisit(phone: Phone, day: string) {
  await phone.tap('修改时间')
  await phone.tap(day)
  await phone.tap('11:00')
  await phone.tap('确定')
  await phone.tap('确认')
  await phone.see('修改成功')
}

// The question whether to cancel is already open when the visit moves, so the yes was meant for
// the old time. It is answered with the new one and cancels nothing. Asked again with 11:00 on the
// page, the yes holds, and one cancellation is sent.
test('whoever cancels a visit that his partner has moved hears its new time, and decides', async () => {
  const visit = { user: 'member', path: '/pages/stemCellsCloud/storeAppointmentDetail?id=47000001' }
  const here = await openApp(visit)
  await here.tap('取消预约')
  await here.see('确定要取消吗？')
  await moveVisit(await here.another(visit), '后天')
  await here.tap('确认')
  await here.see(/^林晓月：.* 11:00/)
  await here.tap('返回查看')
  await here.see(/11:00/)
  await here.tap('取消预约')
  await here.tap('确认')
  await here.see('取消预约成功')
  const sent = (await here.requests('/mall/halden/store-appoint/cancel')).map(({ path }) => path)
  expect(sent.filter((path) => path.endsWith('/cancel'))).toHaveLength(1)
})

// Staff meet the same danger twice: when they cancel a single visit, and when they complete
// several at once. In both cases a customer has moved the visit after it was picked, and nothing
// may be sent for the day that no longer holds.
test('staff end no visit for the day that the customer has given up', async () => {
  const staff = await openApp({ user: 'staff', path: '/pages/stemCellsCloud/bookingManagement' })
  await staff.tap(
    staff.screen.getByRole('article').filter({ hasText: '47000009' }).getByRole('button', { name: '取消预约' }),
  )
  await staff.type('最多200字', '31日下午设备检修')
  const visit = { user: 'member', path: '/pages/stemCellsCloud/storeAppointmentDetail?id=47000009' }
  await moveVisit(await staff.another(visit), '明天')
  await staff.tap('确定')
  await staff.see(/11:00~12:00 · 待到店/)
  await staff.tap('返回查看')

  await staff.tap('批量完成')
  // Two bookings are ticked and one of them is then moved by its customer. The whole batch is held
  // back, not just the moved one: the last check finds no request to complete anything, although
  // the other booking hasn't changed.
  for (const id of [47000701, 47000702]) await staff.tap(staff.screen.getByRole('checkbox', { name: `预约单${id}` }))
  const other = { user: 'person1301', path: '/pages/stemCellsCloud/storeAppointmentDetail?id=47000701' }
  await moveVisit(await staff.another(other), '后天')
  await staff.tap('批量确认完成')
  await staff.tap('确认')
  await staff.see(/^\S+：.* 11:00/)
  await staff.tap('返回查看')
  for (const call of ['staffCancel', 'confirmCompletions'])
    expect(await staff.requests(`/mall/halden/store-appoint/${call}`)).toEqual([])
})

// The reason typed says that the customer hasn't come, and the colleague receives the customer
// before it is sent. The cancellation would now be untrue, so the page names the new state and
// sends nothing.
test('a customer whom a colleague has just received is not cancelled as one who never came', async () => {
  const path = '/pages/stemCellsCloud/verification/confirmArrivedStore?appointOrderId=47000009'
  const here = await openApp({ user: 'staff', path })
  const there = await here.another({ user: 'clerk', path })
  await here.tap('取消预约')
  await here.type('输入取消原因', '客户未到店')
  await there.tap('确认到店')
  await there.tap('确定核销到店')
  await there.see('请尽快为用户服务')
  await here.tap('确定')
  await here.see(/ · 待服务$/)
  await here.tap('返回查看')
  await here.see('待服务')
  expect(await here.requests('/mall/halden/store-appoint/storeCancel')).toEqual([])
})

// Here the user goes through with it after hearing of the other clinic. The notice mustn't be a
// dead end: whoever wants the treatment cancelled wherever it takes place gets it cancelled by
// that one further tap.
test('a treatment that the other phone has moved to another clinic is not cancelled unheard', async () => {
  const here = await openApp({ user: 'member', path: '/pages/stemCells/detailsOfAppointment?id=26000001' })
  await here.see('取消预约')
  const there = await here.another({ user: 'member', path: '/pages/stemCells/modifyAppointmentTime?id=26000001' })
  await there.see(/^已选$/)
  await there.tap('泓屿杭州门诊部')
  await there.see(/^已选$/)
  await there.tap('确认修改')
  await there.see('修改成功')
  await here.tap('取消预约')
  await here.tap('确定')
  await here.see('预约门诊：泓屿杭州门诊部')
  await here.tap('仍要继续')
  await here.see('取消预约成功')
})

test('a card of which the other phone has just paid a part is not cancelled unheard', async () => {
  const here = await openApp({ user: 'vip', path: '/pages/stemCellsCloud/cardOrderDetail?id=910' })
  await here.tap('取消订单')
  await here.see('订单还未付款完毕，确定要取消吗？')
  const there = await here.another({ user: 'vip', path: IN_PARTS })
  await payPart(there)
  // The button in the question has the same name as the one that opened it, so this tap is the
  // confirmation. The question was asked when nothing had been paid; with 500 of the 6800 paid,
  // the answer needs asking again, and looking back shows an order to go on paying.
  await here.tap('取消订单')
  await here.see('当前已支付：￥500.00')
  await here.tap('返回查看')
  await here.see('继续付款')
  expect(await here.requests('/mall/halden/card-order/cancel/')).toEqual([])
})

test.each([
  ['a card', 'stemCellsCloud/cardOrderDetail?id=913', '取消订单', '取消订单', '订单状态：待审核'],
  ['a treatment', 'stemCells/detailsOfAppointment?id=26000001', '取消预约', '确定', '预约状态：待审核'],
])(
  '%s whose transfer the other phone has just proved is not cancelled unheard',
  async (_, page, cancel, sure, state) => {
    const phone = { user: 'member', path: `/pages/${page}` }
    const here = await openApp(phone)
    await here.tap(cancel)
    // The two pages word the question a little differently, with or without one character, which
    // the pattern makes optional. Waiting for it makes sure that the question is open before the
    // other phone sends its proof.
    await here.see(/确定要?取消吗？/)
    const there = await here.another(phone)
    await prove(there)
    await there.see('打款信息已提交成功')
    await here.tap(sure)
    await here.see(state)
    await here.tap('返回查看')
    await here.see(/修改打款/)
  },
)

// Two occasions on which an outdated form must notice the other phone's proof: when it is
// submitted, and when the app has been put away and is looked at again. The second happens without
// any tap on the form.
test.each([
  ['comes back from the bank', 'stemCellsCloud/cardOrderDetail?id=913'],
  ['sends a proof', 'stemCells/detailsOfAppointment?id=26000001'],
])('whoever %s sees that the other phone has proved the transfer', async (when, page) => {
  const phone = { user: 'member', path: `/pages/${page}` }
  const here = await openApp(phone)
  await fillInProof(here)
  await here.type('请输入打款银行账号', '6200000099998888')
  const there = await here.another(phone)
  await prove(there)
  await there.see('打款信息已提交成功')
  if (when === 'sends a proof') await here.tap('提交')
  else await here.putAway()
  await here.see('打款截图已上传，请等待审核')
  await here.tap('好的')
  // The account number typed here, ending in 8888, gives way to the one from the proof that has
  // been sent. The field is read repeatedly until it has changed. From there a note can be added
  // and submitted, as a correction of the existing proof.
  await expect.poll(() => here.screen.getByLabel('打款帐号').inputValue()).toBe('6200000011112222')
  await here.type('请输入备注', '已转账')
  await here.tap('提交')
  await here.see('打款信息已提交成功')
})

// The confirmation carries a remark of its own, and the clerk writes another one before it is
// sent. The first tap shows the two joined, the second sends them: the clerk's line first, then a
// line break and the one typed here. Sending just one's own would wipe out the allergy.
test('a remark that a colleague has written survives the confirmation of the booking', async () => {
  const staff = await openApp({ user: 'staff', path: '/pages/stemCellsCloud/appointmentConfirm?id=47000709' })
  await staff.tap('选择门店联系人')
  await staff.tap('13800000010')
  await staff.tap('确定')
  await staff.tap('输入服务备注')
  await staff.type('请描述服务前注意事项', '前一晚清淡饮食')
  await staff.tap('保存')
  await staff.see('确认服务信息')
  const clerk = await staff.another({ user: 'clerk', path: '/pages/stemCellsCloud/appointmentDetails?id=47000709' })
  await clerk.tap('服务备注')
  await clerk.type(/备注|200/, '客户对花生过敏')
  await clerk.tap('提交')
  await clerk.see('服务备注成功')
  await staff.tap('确认预约')
  await staff.see('服务备注刚刚在别处修改过，请核对后再提交')
  await staff.see(/客户对花生过敏\s+前一晚清淡饮食/)
  await staff.tap('确认预约')
  await staff.see('确认成功')
  expect((await staff.requests('/mall/halden/store-appoint/confirmAppoint')).map(({ body }) => body)).toMatchObject([
    { remark: '客户对花生过敏\n前一晚清淡饮食' },
  ])
})

test('of two administrators who mute the same member, the second hears of the first', async () => {
  const path = '/pages/pages_circle/circleManagement/addGag?id=100012'
  const owner = await openApp({ user: 'agent', path })
  const admin = await owner.another({ user: 'vip', path })
  for (const phone of [owner, admin]) await phone.tap('刘欣怡')
  await admin.tap('确认')
  await admin.tap('30天')
  // The first phone's page shows nothing of the colleague's action, so the test waits until the
  // request has reached the back end. Tapping earlier could let the shorter time of five minutes
  // arrive first, and the roles would be reversed.
  await expect.poll(() => owner.requests('/chat/chat/chat-group-user/updateChatUser')).toHaveLength(1)
  await owner.tap('确认')
  await owner.tap('5分钟')
  await owner.see(/^刘欣怡禁言至：/)
  await owner.tap('返回查看')
  expect(await owner.requests('/chat/chat/chat-group-user/updateChatUser')).toHaveLength(1)
  // Looking back removes the muted member from the page, and the tap that follows proves that the
  // selection has been emptied too: the page asks for members. A selection kept in secret would
  // mute somebody who can no longer be seen there.
  await owner.miss('刘欣怡')
  await owner.tap('确认')
  await owner.see('请添加成员')
})

test('a prohibited word that another manager has put in place of the old one is not deleted unseen', async () => {
  const here = await openApp({ user: 'manager', path: '/pages/pages_circle/myCircle/violateSpeech' })
  const there = await here.another({ user: 'manager', path: '/pages/pages_circle/myCircle/violateSpeech' })
  // Finds the button by the word it stands next to. On this phone the old word is still listed
  // when its delete button is tapped, although the entry behind it has a new word by then; that
  // difference is what the question has to bring to light.
  const button = ({ screen }: typeof there, name: string) =>
    screen.getByRole('article').filter({ hasText: '代开发票' }).getByRole('button', { name })
  await here.see('代开发票')
  await there.tap(button(there, '编辑'))
  await there.type('请输入违禁词', '代办证件')
  await there.tap('保存')
  await there.see('代办证件')
  await here.tap(button(here, '删除'))
  await here.tap('删除')
  await here.see('现在是：代办证件')
  await here.tap('返回查看')
  await here.see('代办证件')
})

test('a draft that the other phone has rewritten is not deleted unseen', async () => {
  const path = '/pages/ecologyCircle/circles/DraftBox'
  const here = await openApp({ user: 'member', path })
  const there = await here.another({ user: 'member', path })
  const button = ({ screen }: typeof there, name: string) =>
    screen.getByRole('article').filter({ hasText: '我的办公室茶单' }).getByRole('button', { name })
  await here.see(/我的办公室茶单/)
  await there.tap(button(there, '编辑'))
  await there.see('更多话题')
  await there.settled()
  // The last text field of the editor is the body of the draft, and fill replaces what is in it.
  // The other phone's list goes on showing the old words, so deleting there would throw away a
  // text that its user has never seen.
  await there.screen.getByRole('textbox').last().fill('重新写了两百字，晚上再发。')
  await there.tap('返回')
  await there.tap('保存草稿')
  await there.see('草稿已保存')
  await here.tap(button(here, '删除'))
  await here.tap('确定')
  await here.see('正文：重新写了两百字，晚上再发。')
  await here.tap('返回查看')
  await here.see('重新写了两百字，晚上再发。')
  expect((await here.requests('/circle/draft')).filter(({ method }) => method === 'DELETE')).toEqual([])
})

// One phone has ticked an allergy and described nothing yet, while the other completes and submits
// the whole profile. Keeping the first as a draft makes no sense any more; its answers are joined
// to the submitted ones, completed and submitted again.
test('what one phone would keep as a draft of a health profile is submitted with the one that the other has completed', async () => {
  const form = { user: 'member', path: '/pages/stemCells/ImproveInformation?id=5103' }
  const here = await openApp({ user: 'member', path: '/pages/stemCells/backLosetalentManament' })
  await here.tap(here.screen.getByRole('article').filter({ hasText: '周玉兰' }).getByText('去完善'))
  const write = async (phone: typeof there, about: string, text: string) => {
    await phone.tap(about)
    await phone.screen.locator('textarea').fill(text)
    await phone.tap('保存')
    // The pattern fits a slash followed by a round thousand, such as /1000, which is on the screen
    // while the text is being written. Waiting until it has gone means that the sheet is closed
    // and the next row can be tapped.
    await phone.miss(/\/\d000/)
  }
  const there = await here.another(form)
  await here.tap('有药物过敏史')
  await nameContact(there, '61', '林建平', '13600000102')
  await write(there, '近3个月的身体健康状况', '常常失眠')
  await tellHabits(there)
  await there.tap('下一步')
  await there.tap('睡眠质量')
  await there.tap('提交')
  await there.see('您的个人资料已经成功提交')
  await here.tap('返回')
  await here.tap('保留')
  await here.see('资料已在别处提交，请核对后再提交')
  await write(here, '药物过敏史', '青霉素过敏，曾休克')
  await here.tap('下一步')
  await here.tap('提交')
  await here.see('您的个人资料已经成功提交')
  // A third phone opens the profile afresh, so it shows what the back end has stored and not what
  // one of the two pages still remembers. Both contributions must be there: the allergy from one
  // and the sleeplessness from the other.
  const later = await here.another(form)
  await later.see('青霉素过敏，曾休克')
  await later.see('常常失眠')
})

/**
 * Proves a new number as far as the form goes, without submitting the form. The code is fetched
 * from the back end and exists only once it has been sent, hence the wait before it. The number
 * must be new to the phone's page, or the last check says nothing.
 */
async function proveNumber(phone: App, mobile: string) {
  await phone.tap('手机号')
  await phone.type('手机号', mobile)
  await phone.tap('获取验证码')
  await phone.see('验证码发送成功')
  await phone.type('验证码', (await phone.backEnd(`sms?mobile=${mobile}`)).code)
  await phone.tap('确认更换')
  await phone.see(mobile)
}

test('of two who prove another number for the same person, the second is asked which one holds', async () => {
  const form = { user: 'member', path: '/pages/stemCells/ImproveInformation?id=5101' }
  const here = await openApp(form)
  const there = await here.another(form)
  for (const [phone, mobile] of [
    [here, '13900002601'],
    [there, '13900002602'],
  ] as const)
    await proveNumber(phone, mobile)
  // The order is turned round: the phone that proved its number last submits first. What is saved
  // decides, not who got the code earlier, so the other phone, whose number was proved before, is
  // the one to be asked about 13900002602.
  for (const phone of [there, here]) {
    await phone.tap('下一步')
    await phone.tap('提交')
    await phone.see(phone === there ? '您的个人资料已经成功提交' : '手机号：13900002602')
  }
})

test('an address that the other phone has corrected is not deleted unheard', async () => {
  const here = await openApp({ user: 'member', path: '/pages/setting/address/addressEdit?adrid=401' })
  await here.see('设置默认地址')
  const there = await here.another({ user: 'member', path: '/pages/setting/address/addressManage?setting=setting' })
  await there.tap('编辑林晓月的地址')
  await there.type('详细地址', '新家路 77 号')
  await there.tap('保存')
  await there.see('新家路 77 号')
  await here.tap('删除地址')
  await here.see('确定要删除这个地址吗？')
  await here.tap('删除')
  await here.see(/^地址：.*新家路 77 号/)
  await here.tap('返回查看')
  // After the notice the form itself has to be filled with the corrected street, so that the user
  // judges by what is saved now. The value of a field isn't part of the page's text, which is why
  // it is read from the input, repeatedly until it fits.
  await expect.poll(() => here.screen.getByLabel('详细地址').inputValue()).toBe('新家路 77 号')
  expect((await here.requests('/user/v2/address')).filter(({ method }) => method === 'DELETE')).toEqual([])
})

test.each(['开始辩证', '删除'])('%s isn’t for somebody whom the other phone has put in his place', async (button) => {
  const testers = { user: 'member', path: '/pages/detection/selectTester/selectTester' }
  const here = await openApp(testers)
  await here.see('林建国')
  const there = await here.another(testers)
  await there.tap(there.screen.getByRole('link', { name: '编辑' }).nth(1))
  await there.type('姓名', '周小雨')
  await there.tap('保存')
  await there.see('周小雨')
  await here.tap(here.screen.getByRole('button', { name: button }).nth(1))
  // Deleting asks for a confirmation first and starting an examination doesn't. In both cases the
  // entry in the second place has kept its position but names another person by now, so acting on
  // the place alone would hit the wrong one.
  if (button === '删除') await here.tap('确定')
  await here.see('检测人：周小雨')
  await here.tap('返回查看')
  await here.see('周小雨')
  await here.miss('林建国')
})

// The two phones give different addresses for one kit, and a kit can be fetched once. The second
// phone isn't told that its booking worked but gets the number of the parcel already on its way,
// from where it can follow the courier; one request is counted.
test('of two who order the courier for one kit, the second hears that he comes already', async () => {
  const form = { user: 'member', path: '/pages/stemCellsCloud/tessam/fillInTheAddress?imeiCode=880000000001' }
  const here = await openApp(form)
  const there = await here.another(form)
  for (const [phone, address] of [
    [there, '滨江区江南大道188号'],
    [here, '西湖区文三路100号'],
  ] as const) {
    await phone.type('粘贴地址', `林晓月，13800000001，浙江省杭州市${address}`)
    await phone.tap('识别')
    await phone.see('信息识别完毕')
    await phone.tap('预约快递上门')
    await phone.see(phone === there ? '预约成功' : '快递单号：SF880000000001')
  }
  await here.tap('查看物流')
  await here.see('快递员已接单')
  expect(await here.requests('/mall/halden/TR/880000000001/express')).toHaveLength(1)
})

test('a transplant for the home isn’t sent unheard once the other phone has changed the address', async () => {
  const here = await openApp({
    user: 'member',
    path: '/pages/stemCellsCloud/serviceAppointment?cardId=650001&serviceId=65000105',
  })
  await here.screen.locator('.yes:not(.idle)').tap()
  await here.tap('菌群检测单')
  await here.tap('自填检测单')
  await here.type('输入检测单号', '880000000003')
  await here.tap('确定')
  await here.see(/文三路 100 号/)
  await here.settled()
  const there = await here.another({ user: 'member', path: '/pages/setting/address/addressManage?setting=setting' })
  await there.tap('编辑林晓月的地址')
  await there.see('保存')
  await there.settled()
  await there.tap('浙江省杭州市西湖区')
  await there.tap('余杭区')
  await there.type('详细地址', '新家路 77 号')
  await there.tap('保存')
  await there.see(/新家路 77 号/)
  await here.tap('提交预约')
  await here.see('收货地址有变化，请核对后再提交')
  await here.see(/新家路 77 号/)
})

// The list on the first phone was loaded before the refund was asked for, so it still offers to
// confirm the receipt. The confirmation is refused, the button goes away, and no request for
// completion has been sent by then.
test('goods that the other phone is sending back are not confirmed as received from an older list', async () => {
  const orders = { user: 'member', path: '/pages/order/myOrder?status=4&source=order' }
  const here = await openApp(orders)
  await here.see('确认收货')
  const there = await here.another(orders)
  await fillInRefund(there)
  await there.tap('提交申请')
  await there.see('提交成功')
  await here.tap('确认收货')
  await here.tap('确定')
  await here.see('商品正在售后中，暂不能确认收货')
  await here.miss('确认收货')
  expect(await here.requests('/order/completed')).toEqual([])
})

test('a meal that has been paid for on the other phone is not cancelled as an unpaid one', async () => {
  const path = '/pages/stemCells/storeOrders/storeOrders?type=catering&statusId=60'
  const here = await openApp({ user: 'member', path })
  // Opens the question and leaves it open. The staff's form for cancelling is made ready as well,
  // and then a third phone pays. Both cancellations were begun for an unpaid meal and must be
  // stopped when they are confirmed.
  await here.tap('取消订单')
  const staff = await here.another({
    user: 'staff',
    path: '/pages/stemCells/storeOrders/storeCateringDetails?id=48000001&source=1',
  })
  await staff.tap('取消订单')
  await staff.type('请输入取消原因', '提前打烊')
  const there = await here.another({ user: 'member', path })
  await there.tap('去支付')
  await there.tap('支付宝')
  await there.tap('确认支付')
  await there.see('本地环境，不会真的扣款')
  await there.tap('确认支付')
  await there.see('取餐码')
  await here.tap('取消订单')
  await here.see('状态：待取餐')
  await here.tap('返回查看')
  await here.miss('需付：¥46')
  expect(await here.requests('/mall/halden-store/order/v2/iterat/cancel')).toEqual([])

  await staff.tap('提交')
  await staff.see('状态：待取餐')
  await staff.tap('返回查看')
  await staff.miss('提交')
  await staff.tap('取消订单')
  // The reason typed by the staff belongs to a cancellation that was stopped, not given up.
  // Looking at the new state has closed the form, and opening it again must bring the text back,
  // so that whoever still wants to cancel needn't write it anew.
  await expect.poll(() => staff.screen.getByPlaceholder('请输入取消原因').inputValue()).toBe('提前打烊')
})

test('a refund of goods that have left meanwhile is not asked for as if they had not', async () => {
  const app = await openApp({ user: 'member', path: '/pages/refund/service/refundAndReturn?index=1&orderId=9003' })
  await app.tap('退款原因')
  await app.tap('拍错了')
  await app.tap('确认')
  await app.miss('货物状态')
  // The order is moved on at the back end while the form is open. An order that hadn't left had no
  // row for the state of the goods, so the user couldn't have filled it in; now the row appears,
  // and the second tap insists on an answer before anything is sent.
  await app.backEnd('order', { id: orderNumber(1002, 5 * 60), to: 'shipped' })
  await app.tap('提交申请')
  await app.see('售后情况刚刚有变化，请核对')
  await app.see('货物状态')
  await app.tap('提交申请')
  await app.see('请选择发货状态')
  expect(await app.requests('/mall/after_sale/submit')).toEqual([])
})

test('whoever has held goods sent sees where they go by now', async () => {
  const list = { user: 'member', path: '/pages/order/myOrder?status=3&source=order' }
  const here = await openApp(list)
  await here.see('提货')
  const there = await here.another(list)
  await there.tap('长粒香米 5kg')
  await there.tap('修改地址')
  await there.tap(/江南大道 88 号/)
  await there.tap('提交修改')
  await there.see('地址已成功修改至')
  await here.tap('提货')
  await here.see(/^收货人：.*江南大道 88 号/)
})

test('of two who buy the same without a cart, the second hears of the first order, and decides', async () => {
  const goods = { user: 'member', path: '/pages/product/proDetails?goodsId=501' }
  const here = await openApp(goods)
  const there = await here.another(goods)
  for (const phone of [here, there]) {
    await phone.tap('立即购买')
    await phone.tap(phone.screen.getByRole('dialog').getByRole('button', { name: '立即购买' }))
    await phone.see('提交订单')
    await phone.settled()
  }
  await there.tap('提交订单')
  await there.see('支付方式')
  await here.tap('提交订单')
  await here.see('刚刚已经提交成功，要再提交一次吗？')
  // Insisting really sends the second order, and it meets the next change: the coupon it counted
  // on went with the first one. So consent to a second order isn't consent to another price, and
  // the page speaks of the coupon.
  await here.tap('再次提交')
  // Her order has taken the coupon.
  await here.see(/优惠券/)

  const gifts = { user: 'collector', path: '/pages/score/index' }
  const mine = await openApp(gifts)
  const hers = await mine.another(gifts)
  for (const phone of [mine, hers]) {
    // The button carries no name of its own here, so the tile is found by its link, whose address
    // ends in the number of the goods, and the button directly inside that tile is tapped.
    await phone.tap(phone.screen.locator('.goods-tile:has(a[href$="=803"]) > button'))
    await phone.tap('积分兑换')
    await phone.see('提交订单')
    await phone.settled()
  }
  // The other phone exchanges its points first and waits for success before this one begins. Both
  // confirm in the same way, but this one is asked instead of served, and looking at the gift
  // orders ends it with a single exchange made.
  for (const phone of [hers, mine]) {
    await phone.tap('提交订单')
    await phone.tap('确定')
    if (phone === hers) await phone.see('购买成功')
  }
  await mine.see('刚刚已经提交成功，要再提交一次吗？')
  await mine.tap('去查看')
  await mine.see('礼品订单')
  expect(await mine.requests('/order/integralOrder/v2/scoresExchange')).toHaveLength(1)
})

test('what a customer has picked in his profile is not replaced unheard by the agent who completes it', async () => {
  const agent = await openApp({ user: 'agent', path: '/pages/login/replaceRegister/personalData?userId=600010001' })
  // The row's name begins with the label and goes on with the value, so the pattern fixes the
  // beginning alone and finds the row before and after a choice. The parameter's type may refer to
  // a constant declared further down, because a type is gone when the code runs.
  const row = ({ screen }: typeof member) => screen.getByRole('button', { name: /^性别/ })
  const member = await agent.another({ user: 'member', path: '/pages/personalData/personalData' })
  await agent.see('林晓月')
  // The agent's page was loaded before the member's choice and still knows nothing of it. The
  // member's choice is saved at once, the agent's is met with the value now in place, and
  // accepting that leaves no write of the agent's behind.
  for (const [phone, sex] of [
    [member, '男'],
    [agent, '其它'],
  ] as const) {
    await phone.tap(row(phone))
    await phone.tap(sex)
    await phone.see(phone === member ? '保存成功！' : '性别：男')
  }
  await agent.tap('看最新的')
  await agent.see('男')
  expect(await agent.requests('/user/agent/join/info')).toEqual([])
})

test.each([
  ['a circle', 'pages_circle/circleManagement/setting?id=100012', '退出圈子', '确认', '已退出圈子'],
  ['a proposal', 'poppetTest/myitem/launchDetails?id=5101', '删除', '确定', '我的发起'],
])('%s that he has left by the other phone is left here too, as wished', async (_, path, button, yes, then) => {
  const page = { user: 'member', path: `/pages/${path}` }
  const here = await openApp(page)
  const there = await here.another(page)
  for (const phone of [here, there]) await phone.see(button)
  // Both pages offer the button, and the second phone uses it after the first has already done so.
  // The same final text is expected of both, so what is already left counts as a success and not
  // as an error.
  for (const phone of [there, here]) {
    await phone.tap(button)
    await phone.tap(yes)
    await phone.see(then)
  }
})

test.each([
  ['addMember', '陈志远', 'fresh', ['joinClub', '加入圈子', '进入圈子'], '邀请', '邀请成功'],
  ['addAdmin', '林晓月', 'member', ['setting', '退出圈子', '确认'], /^确认/, '设置成功'],
] as const)(
  '%s: whoever has joined or left meanwhile holds up nobody else',
  async (route, name, user, [own, ...steps], button, done) => {
    const page = (name: string) => `/pages/pages_circle/circleManagement/${name}?id=100012`
    const owner = await openApp({ user: 'agent', path: page(route) })
    const people = owner.screen.getByRole('checkbox')
    await owner.tap(name)
    // A second person is ticked besides the named one, so that somebody remains when the named one
    // drops out. Without that, the test couldn't tell a selection that was corrected from one that
    // was thrown away as a whole.
    await owner.tap(people.nth(3))
    const other = await owner.another({ user, path: page(own) })
    for (const step of steps) await other.tap(step)
    await other.settled()
    await owner.tap(button)
    await owner.miss(name)
    // Counts the boxes that are ticked at the moment. Two were ticked, and one must be left: the
    // person whose membership has changed is gone, the other stays chosen. The same button then
    // finishes the task without picking anybody again.
    await expect.poll(() => people.and(owner.screen.locator('[aria-checked=true]')).count()).toBe(1)
    await owner.tap(button)
    await owner.see(done)
  },
)

test.each([
  ['somebody', '陈志远', '陈志'],
  ['a topic', '换季护肤', '换季护'],
])('%s whom the other phone has stopped following is followed no more here either', async (_, name, start) => {
  const search = { user: 'vip', path: '/pages/ecologyCircle/homeSearch' }
  const here = await openApp(search)
  const there = await here.another(search)
  // The pattern covers both names of the button, followed or not, so the same locator finds it
  // before and after the tap. Which of the two it shows is then read from its text.
  const follow = ({ screen }: typeof there) => screen.getByRole('button', { name: /^(已)?关注$/ })
  const find = async ({ screen, page }: typeof there, words: string) => {
    await screen.getByRole('searchbox').fill(words)
    await page.keyboard.press('Enter')
  }
  // Both phones share one account. The first tap follows, and the second, on the other phone,
  // finds that in force and undoes it. The first phone's older result still says followed; a
  // search with fewer letters, which brings up the same entry, must show the truth.
  for (const [phone, then] of [
    [here, '已关注'],
    [there, '关注'],
  ] as const) {
    await find(phone, name)
    await phone.tap(follow(phone))
    await expect.poll(() => follow(phone).innerText()).toBe(then)
  }
  await find(here, start)
  await expect.poll(() => follow(here).innerText()).toBe('关注')
})

// Three rounds on one saved form: two savings of different fields are joined, leaving without
// saving takes nothing from what the other has saved, and a submission makes the other phone ask
// before it submits too. The pages are loaded anew in between, so that both start from the saved
// state.
test('a saved application has the words of both phones, and goes once', async () => {
  const apply = { user: 'member', path: '/pages/cooperation/brandForm' }
  const here = await openApp(apply)
  const there = await here.another(apply)
  const again = (phone: Pick<App, 'page'>) => phone.page.goto(new URL(apply.path, phone.page.url()).href)
  const field = (phone: Pick<App, 'screen'>, name: string) => phone.screen.getByLabel(name).inputValue()
  async function leave(phone: Pick<App, 'tap'>, answer: string) {
    await phone.tap('返回')
    await phone.tap(answer)
  }
  await here.see('提交申请')
  await there.type('品牌介绍', '四十多户农家的好米')
  await leave(there, '保存')
  await there.see('保存成功')
  // This phone was opened before the other's text was saved and doesn't have it in its form.
  // Saving the brand's name mustn't store an empty description along with it; after the reload the
  // description is still expected there.
  await here.type('品牌名称', '青禾')
  await leave(here, '保存')
  await here.see('保存成功')

  await Promise.all([again(here), again(there)])
  await expect.poll(() => field(there, '品牌介绍')).toBe('四十多户农家的好米')
  await here.type('联系人', '林')
  await there.type('联系人', '林晓月')
  await there.type('邮箱地址', 'a@example.com')
  await leave(there, '保存')
  await there.see('保存成功')
  // Declining to save concerns what was typed on this phone, here a single character. It mustn't
  // remove the saved form, which by now has the other's longer entry in the same field. The wait
  // for another address makes sure that leaving is complete.
  await leave(here, '不保存')
  await here.page.waitForURL((url) => !url.pathname.includes('brandForm'))

  await Promise.all([again(here), again(there)])
  await expect.poll(() => field(here, '联系人')).toBe('林晓月')
  await there.tap('提交申请')
  await there.see('合作申请提交成功')
  await here.tap('提交申请')
  await here.see('这份申请已在别处提交或删除，仍要提交吗？')
})

test('whoever sends a report after his partner’s has been answered hears why it is not taken', async () => {
  const path = '/pages/stemCells/uploadMedicalExaminationReport?id=5105'
  const here = await openApp({ user: 'member', path })
  const there = await here.another({ user: 'vip', path })
  for (const phone of [here, there]) {
    // A corner of 40 by 40 pixels of the phone's own screen makes a real and small image for the
    // upload. It is taken before the chooser is opened, since the picture must be at hand when the
    // chooser asks for it.
    const buffer = await phone.page.screenshot({ clip: { x: 0, y: 0, width: 40, height: 40 } })
    const [chooser] = await Promise.all([phone.page.waitForEvent('filechooser'), phone.tap('上传图片')])
    await chooser.setFiles({ name: 'report.png', mimeType: 'image/png', buffer })
    await phone.screen.getByRole('button', { name: '删除' }).first().waitFor()
  }
  await there.tap('提交')
  await there.see('请耐心等待专家给出意见')
  // The back end lets the expert answer after the first report. The second phone's form is still
  // open with its picture chosen, and the refusal must give the reason, that no report is needed
  // at present, and not just say that the upload failed.
  await there.backEnd('expert', { id: 5105 })
  await here.tap('提交')
  await here.see(/上传失败\s+当前无需上传体检报告/)
})

// The rating closes the work order while a message is being written on the other phone. The
// message can't be sent any more, but the words must stay in the field, because the notice invites
// the user to use them for a new order.
test('what was typed for a work order that the other phone has rated is still there', async () => {
  const orders = { user: 'member', path: '/pages/ecologyCircle/helpFeedback/myWorksheet' }
  const here = await openApp(orders)
  const there = await here.another(orders)
  for (const phone of [here, there]) await phone.tap(/工单号：82002/)
  await here.type('请输入内容', '还是想换一瓶，瓶口有裂纹')
  await there.tap('满意')
  await there.see('感谢您的评价')
  await here.tap('发送')
  await here.see('工单已评价，如有问题请重新提交')
  await here.see('感谢您的评价')
  expect(await here.screen.getByPlaceholder('请输入内容').inputValue()).toBe('还是想换一瓶，瓶口有裂纹')
})

test('a booking form tells how often the card can still be used, once the other phone has used it up', async () => {
  const path = '/pages/stemCellsCloud/serviceAppointment?cardId=650001&serviceId=65000104'
  const here = await openApp({ user: 'member', path })
  const there = await here.another({ user: 'member', path })
  // The two phones take different times, so that the second can't fail for want of a free place.
  // What it runs out of is the card: both see three uses at the start, and the page must come down
  // to none.
  for (const [phone, time] of [
    [here, '14:00-15:30'],
    [there, '09:00-10:30'],
  ] as const) {
    await phone.see(/剩3次/)
    await phone.screen.locator('.yes:not(.idle)').tap()
    await phone.tap('基础方案 (¥680)')
    await phone.tap('预约门诊')
    await phone.screen.getByRole('radio').first().tap()
    await phone.tap('服务时间')
    await phone.tap(time)
    await phone.tap('选好了')
  }
  // The form starts at one use, so the loop taps twice and reaches three, which is everything the
  // card has: 3 - 3 = 0. The first phone then wants one use of a card that has none left.
  for (let uses = 1; uses < 3; uses++) await there.screen.getByLabel('增加').first().tap()
  await there.tap('提交预约')
  await there.see('预约申请已提交')
  await here.tap('提交预约')
  await here.see(/剩0次/)
})

// The staff's page with the card lies behind the booking form while the clerk writes off a use.
// Coming back must not show the counts from before: nine uses are waited for, and the next
// write-off starts from them.
test('staff who come back from booking for a customer write off what the card has by then', async () => {
  const path = '/pages/stemCellsCloud/verification/cardVerification?cardId=651302&userId=140001301'
  const staff = await openApp({ user: 'staff', path })
  const clerk = await staff.another({ user: 'clerk', path })
  const row = ({ screen }: Pick<App, 'screen'>) => screen.getByRole('listitem', { name: '微压氧舱' }).first()
  for (const phone of [staff, clerk]) await row(phone).waitFor()
  await staff.tap('代客预约')
  await staff.page.waitForURL(/appointmentServiceValet/)
  await clerk.tap('去核销')
  await clerk.tap('确认核销')
  await clerk.see('核销记录如下')
  await staff.back()
  await row(staff).getByText('已约1 | 剩余次数9').waitFor()
  await staff.tap('去核销')
  await staff.tap('确认核销')
  await staff.see('核销记录如下')
})

test('a WeChat that the other phone has tied to the shared account is neither replaced nor taken off unheard', async () => {
  const safe = { user: 'member', path: '/pages/setting/passWord/passWordSafe' }
  const here = await openApp(safe)
  // Both pages stand on the same account with nothing tied to it. The test then has two rounds,
  // tying where something is tied already and untying what has been replaced, and in each the
  // first phone must be shown the name that is in force.
  const there = await here.another(safe)
  /** Each phone has its own WeChat. */
  let name = '建国'
  // Rewrites the request of this one phone, so that its binding arrives with an identity and a
  // nickname of its own. The name is read each time a request passes, so giving the variable
  // another value further down makes the next binding a different account.
  await there.page.route('**/user/v2/change-binding*', (route) =>
    route.continue({ postData: JSON.stringify({ ...route.request().postDataJSON(), openId: name, nikeName: name }) }),
  )
  await here.see('点击绑定')
  await there.tap('微信')
  await there.tap('同意')
  await there.see('建国')
  await here.tap('微信')
  await here.tap('同意')
  await here.see('微信：建国')
  await here.tap('返回查看')
  await here.see('建国')

  await here.tap('微信')
  // The sheet is open with the old name when the other phone replaces the account. Untying was
  // thus meant for an account that is no longer tied, and confirming it has to bring up the new
  // name instead of taking that one off.
  await here.see('已绑定 微信 账号：建国')
  name = '建国的新号'
  await there.tap('微信')
  await there.tap('更换绑定')
  await there.tap('同意')
  await there.see('建国的新号')
  await here.tap('解除绑定')
  await here.tap('解绑')
  await here.see('微信：建国的新号')
  await here.tap('返回查看')
  await here.see('已绑定 微信 账号：建国的新号')
  // Both bindings counted are the other phone's, the first and its replacement; this phone's
  // attempt to bind and its attempt to untie were stopped before sending. After the new name has
  // been shown, untying is allowed and goes through.
  expect(await here.requests('/user/v2/change-binding')).toHaveLength(2)
  expect(await here.requests('/user/v2/unBinding')).toEqual([])
  await here.tap('解除绑定')
  await here.tap('解绑')
  await here.see('点击绑定')
})

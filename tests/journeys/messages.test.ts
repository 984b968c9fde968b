/*
 * Follows messages from the message centre through private chat to the notices, often with two
 * members open at once. `backEnd` makes things happen from outside, and pages with an open stream
 * must show them without a reload. `fail` and `hold` spoil or delay chosen requests, after which
 * the tests compare what was sent, what the field holds and what the chat shows. Tests on live
 * counts wait for `listening` first and take their starting number before they raise an event.
 */
import { expect, test } from 'vitest'
import { orderNumber } from './examples'
import { logsIn } from './logsIn'
import { openApp, type App } from './phone'

const CENTRE = '/pages/systemMessage/index'
const row = (app: App, name: string) => app.screen.getByRole('listitem').filter({ hasText: name })
async function act(app: App, name: string, action: string) {
  // What comes late would move the rows under the finger.
  await app.settled()
  // Without `exact`, 置顶 would also match a button called 取消置顶.
  await row(app, name).getByRole('button', { name: action, exact: true }).tap()
}
/**
 * Takes the first run of digits in the heading, so 消息(12) gives 12. A heading without digits
 * counts as 0, which is how "all read" is recognised.
 */
const total = async (app: App) =>
  Number(/\d+/.exec(await app.screen.getByRole('heading', { name: /^消息/ }).innerText())?.[0] ?? 0)
/**
 * Waits until the back end counts exactly one open stream for the user. An event raised earlier
 * could miss the page.
 */
const listening = (app: App, user: string) =>
  expect.poll(async () => (await app.backEnd(`streams?user=${user}`)).open).toBe(1)

/**
 * The question must appear while the button is still down, not upon release. It is left open for
 * the caller to confirm.
 */
async function hold(app: App, text: string | RegExp) {
  await app.screen.getByText(text).first().hover()
  await app.page.mouse.down()
  await app.see('确定要删除这条消息吗？')
  await app.page.mouse.up()
}

test('a shipped order raises the counts at once, leads to the order, and is read then', async () => {
  const app = await openApp({ user: 'member', path: CENTRE })
  await listening(app, 'member')
  await app.see('订单物流')
  await app.settled()
  const before = await total(app)
  const badges = await app.screen.getByLabel(/条未读/).allInnerTexts()
  // The heading must equal the sum of the row badges. A badge with anything but a number in it
  // would give NaN and fail here.
  expect(badges.reduce((sum, count) => sum + Number(count), 0)).toBe(before)

  const id = orderNumber(1002, 5 * 60)
  await app.backEnd('order', { id, to: 'shipped' })
  await expect.poll(() => total(app)).toBe(before + 1)
  await app.settled()
  // Read after the new message has come and the page has settled, so it includes that message.
  const unread = Number(
    await row(app, '订单物流')
      .getByLabel(/条未读/)
      .innerText(),
  )
  await app.tap('订单物流')
  await app.see('没有更多了哦~')
  await app.tap(new RegExp(`YD${id}`))
  await app.page.waitForURL(`**/order/orderDetail?orderId=${id}`)
  await app.back()
  await app.see('没有更多了哦~')
  await app.back()
  // Opening the list reads the whole row, not just the new message. With 12 before and 4 on the
  // row, 12 + 1 - 4 leaves 9.
  await expect.poll(() => total(app)).toBe(before + 1 - unread)

  await app.tap('全部已读')
  await app.tap('确认')
  await expect.poll(() => total(app)).toBe(0)
  await expect.poll(() => app.screen.getByLabel(/条未读/).count()).toBe(0)
})

test('who runs a circle finds its notifications, though their number is not known', async () => {
  const app = await openApp({
    user: 'agent',
    path: CENTRE,
    failing: { 'GET /chat/chat/chat-group-notify/getMyNotifyNum': { status: 502 } },
  })
  await app.tap('圈子通知')
  await app.page.waitForURL('**/circleMessage')
})

test('rows are pinned and deleted, but for the operation notices; a long press deletes one message', async () => {
  const app = await openApp({ user: 'member', path: CENTRE })
  await act(app, '系统消息', '置顶')
  // Pinning shows in two ways: the row is first, and its button now offers the reverse. `[^]` also
  // matches the line breaks between the two texts.
  await expect.poll(() => app.screen.getByRole('listitem').first().innerText()).toMatch(/系统消息[^]*取消置顶/)
  await act(app, '运营消息', '删除')
  await app.see('运营消息不可删除！')
  await act(app, '王雨桐', '删除')
  await app.miss('王雨桐')
  await app.backEnd('private-message', { from: 'vip', to: 'member', content: '茶到啦' })
  await app.see('茶到啦')

  await app.tap('资产消息')
  await hold(app, '优惠券到账')
  // Set while the question is open, so the first 确认 meets the error. The second succeeds, which
  // needs the question to be still there after the failure.
  await app.fail('DELETE /user/app-all-message/:id', { status: 500, times: 1 })
  await app.tap('确认')
  await app.see(/开小差/)
  await app.tap('确认')
  await app.miss('优惠券到账')
  await app.see('储值充值成功')
})

test("the search shows a member's markup as words, and opens the chat", async () => {
  const app = await openApp({ user: 'member', path: '/pages/systemMessage/search' })
  await app.backEnd('private-message', { from: 'vip', to: 'member', content: '<img src=x onerror=alert(1)>暗号' })
  await app.type('请输入搜索关键词', '没有的词')
  await app.tap('搜索')
  await app.see('没有找到相关结果')
  await app.type('请输入搜索关键词', '暗号')
  await app.tap('搜索')
  // The tags can only be found as text if they were printed as characters; a real image element
  // would have no such words.
  await app.tap('<img src=x onerror=alert(1)>暗号')
  await app.see(/寿眉/)
})

test('two members chat; a lost answer sends nothing twice; a blacklist stops both', async () => {
  // Each opens the chat with the other's ID, and by a different path; both paths must lead to the
  // same conversation.
  const member = await openApp({ user: 'member', path: '/pages/systemMessage/chatToOther?fromUserId=600010003' })
  const vip = await member.another({
    user: 'vip',
    path: '/pages/ecologyCircle/chat/chatToOther/chatToOther?fromUserId=600010001',
  })
  await member.see(/寿眉/)
  await member.tap('发送')
  await member.see('请输入内容！')
  // The sender gets a 502, yet the message is expected to reach the other member after one tap.
  // His field must then empty itself, and the message must stand in his chat once.
  await member.fail('POST /circle/message', { status: 502, late: true, times: 1 })
  await member.type('请输入内容', '周末来喝茶')
  await member.tap('表情')
  await member.tap('😀')
  await member.tap('发送')
  await vip.see('周末来喝茶😀')
  await expect.poll(() => member.screen.getByPlaceholder('请输入内容').inputValue()).toBe('')
  await vip.type('请输入内容', '一定到')
  // The first tap empties the field. The second must not complain that there is nothing to send.
  await vip.tapTwice('发送')
  expect(await vip.page.getByText('请输入内容！').count()).toBe(0)
  await member.see('一定到')
  expect(await member.screen.getByText('周末来喝茶😀').count()).toBe(1)

  await member.screen.getByText('周末来喝茶😀').click({ button: 'right' })
  await member.tap('删除')
  await member.tap('确认')
  await member.miss('周末来喝茶😀')

  await member.tap('聊天设置')
  await member.tap('加入黑名单')
  // The blacklist has to be stored before the other member sends, or his message could still get
  // through.
  await member.settled()
  await vip.type('请输入内容', '在吗')
  await vip.tap('发送')
  await vip.see('对方已将你屏蔽！')
  await member.back()
  await member.see('一定到')
  await member.settled()
  // The field is empty here, so the blacklist must be checked before the empty text; otherwise
  // 请输入内容！ would come instead.
  await member.tap('发送')
  await member.see('请先将对方移出黑名单后才能聊天！')

  await member.tap('聊天设置')
  await member.tap('加入黑名单')
  await member.settled()
  // Nothing is typed again: the refused 在吗 must still be in his field, and goes out now that the
  // second tap on 加入黑名单 has lifted the block.
  await vip.tap('发送')
  await member.back()
  await member.see('在吗')
})

test('on a slow line what is said goes in turn; what fails comes back with all behind it, and none of it goes twice', async () => {
  const app = await openApp({ user: 'member', path: '/pages/systemMessage/chatToOther?fromUserId=600010003' })
  const field = app.screen.getByPlaceholder('请输入内容')
  const say = async (text: string) => {
    await app.type('请输入内容', text)
    await app.tap('发送')
  }
  // Lists the contents of all messages posted so far, in order and with failed attempts included.
  // Other methods on the same address are dropped.
  const sent = async () =>
    (await app.requests('/circle/message')).flatMap(({ method, body }) =>
      method === 'POST' ? [(body as { content: string }).content] : [],
    )
  await app.see(/寿眉/)
  const release = await app.hold('POST /circle/message')
  await say('在吗')
  await say('周末来喝茶')
  await app.see('周末来喝茶')
  // The second message is already on the screen, but its request must wait until the first is
  // answered.
  await expect.poll(sent).toEqual(['在吗'])
  release()
  await expect.poll(sent).toEqual(['在吗', '周末来喝茶'])

  await app.settled()
  // The delay leaves time to say the second message before the first fails. Both must then return
  // to the field, one a line, in the order they were said.
  await app.fail('POST /circle/message', { status: 500, delay: 2000 })
  await say('带上茶杯')
  await say('还有茶点')
  await expect.poll(() => field.inputValue()).toBe('带上茶杯\n还有茶点')

  // The phone throws the page away while the first is on its way.
  await app.fail('POST /circle/message', { delay: 1500 })
  await app.tap('发送')
  // Four are two delivered, 带上茶杯 failed, and 带上茶杯 on its second attempt. 还有茶点 is still waiting its
  // turn when the page goes.
  await expect.poll(sent).toHaveLength(4)
  await app.comeBack()
  expect(await field.inputValue()).toBe('带上茶杯\n还有茶点')
  // The first line arrived while the page was away, though the restored field still holds it.
  await app.screen.getByRole('article').filter({ hasText: '带上茶杯' }).waitFor()
  await app.tap('发送')
  // Skipping the first three leaves the second attempt at 带上茶杯 and then 还有茶点. A third attempt at
  // the first line would show up here.
  await expect.poll(async () => (await sent()).slice(3)).toEqual(['带上茶杯', '还有茶点'])
  await app.settled()
  expect((await app.screen.getByRole('article').allInnerTexts()).slice(-2)).toEqual(['带上茶杯', '还有茶点'])
})

test('words that came back, have arrived all the same and were deleted can be said again', async () => {
  const app = await openApp({ user: 'member', path: '/pages/systemMessage/chatToOther?fromUserId=600010003' })
  const field = app.screen.getByPlaceholder('请输入内容')
  const said = app.screen.getByRole('article').filter({ hasText: '在吗' })
  await app.see(/寿眉/)
  await app.settled()
  await app.fail('POST /circle/message', { status: 502, late: true, times: 1 })
  // With the list failing too, the app can't learn that the message arrived, so the words come
  // back to the field.
  await app.fail('GET /circle/message/list/:otherId/0', { status: 502 })
  await app.type('请输入内容', '在吗')
  await app.tap('发送')
  await expect.poll(() => field.inputValue()).toBe('在吗')
  await app.fail('GET /circle/message/list/:otherId/0')
  await said.waitFor()
  // Emptying the field gives up the returned words. Saying the same again is then a new message,
  // so two must stand in the chat and not be merged into one.
  await field.fill('')
  await app.type('请输入内容', '在吗')
  await app.tap('发送')
  await expect.poll(() => said.count()).toBe(2)
})

test('what was on its way when the login ran out is in the field after the next one, and goes once', async () => {
  const app = await openApp({ user: 'member', path: '/pages/systemMessage/chatToOther?fromUserId=600010003' })
  await app.see(/寿眉/)
  await app.settled()
  // The release function is not kept: the first message stays unanswered and the second waits
  // behind it when the login runs out.
  await app.hold('POST /circle/message')
  for (const text of ['在吗', '周末来喝茶']) {
    await app.type('请输入内容', text)
    await app.tap('发送')
  }
  await app.fail('GET /circle/message/list/:otherId/0', { status: 401, times: 1 })
  await app.tap('确定')
  await logsIn(app, '13800000001')
  await app.see(/寿眉/)
  await expect.poll(() => app.screen.getByPlaceholder('请输入内容').inputValue()).toBe('在吗\n周末来喝茶')
  // Removes the hold so that messages can go out again. Errors are ignored because the held
  // request's handler is still pending.
  await app.page.unrouteAll({ behavior: 'ignoreErrors' })
  await app.tap('发送')
  const vip = await app.another({ user: 'vip', path: '/pages/systemMessage/chatToOther?fromUserId=600010001' })
  await vip.see('周末来喝茶')
  // Seen from the receiver, where a message delivered twice would show as two.
  expect(await vip.screen.getByText('在吗').count()).toBe(1)
})

test('a violation is appealed once, and both lists say so', async () => {
  const app = await openApp({ user: 'member', path: '/pages/systemMessage/systemNotice' })
  await app.see('违规原因：垃圾广告信息/站外引流')
  await app.tap('申诉')
  await app.type('请填写申诉说明', '   ')
  await app.tap('提交')
  await app.see('空格不能提交哦~')
  // A % followed by a space is no valid URL escape, so the text would break if it were decoded as
  // one.
  await app.type('请填写申诉说明', '100% 只是想找人拼单')
  await app.tap('提交')
  await app.see('申诉处理中')
  const other = await app.another({
    user: 'member',
    path: '/pages/ecologyCircle/messageNotice/systemNotice/systemNotice',
  })
  await other.see('申诉处理中')
})

test('a reply is liked and answered, and the answer deleted again', async () => {
  const app = await openApp({ user: 'member', path: '/pages/systemMessage/interactiveMessage' })
  await app.tap('回复我的')
  const reply = app.screen.getByRole('article').filter({ hasText: '回复我：一起打卡呀。' })
  await reply.getByRole('button', { name: '点赞' }).tap()
  await reply.getByRole('button', { name: '点赞', pressed: true }).waitFor()
  // The name may carry a count, as in 回复 3, but the anchors keep out longer names such as 回复我的.
  await reply.getByRole('button', { name: /^回复 ?\d*$/ }).tap()
  await app.type(/^回复 .+:$/, '明早七点见')
  await app.tap('发送')
  await app.see('评论成功!')

  const later = await app.another({ user: 'member', path: '/pages/ecologyCircle/messageNotice/replyMe/replyMe' })
  await later.tap('我的评论')
  await later.screen
    .getByRole('article')
    .filter({ hasText: '：明早七点见。' })
    .getByRole('button', { name: '更多' })
    .tap()
  await later.tap('删除评论')
  await later.tap('确定')
  await later.see('删除成功')
  await later.miss(/明早七点见/)
})

test('in the circles’ notices a reply raises the number at 回复我的 until he has looked, and a like doesn’t', async () => {
  const app = await openApp({ user: 'member', path: '/pages/ecologyCircle/messageNotice/messageNotice' })
  // The name is anchored at its start. With an empty `unread`, a button that still begins with
  // 1条未读 doesn't match, so the tap itself proves that there is no number.
  const replies = (unread: string) =>
    app.tap(app.screen.getByRole('button', { name: new RegExp(`^${unread}回复我的`) }))
  // Lets the replies load and settle before leaving, so that they count as looked at.
  const back = async () => {
    await app.see('回复类型')
    await app.settled()
    await app.back()
    await app.see('工单反馈')
    await app.settled()
  }
  await replies('\\d条未读 ?')
  await back()
  const other = await app.another({ user: 'vip' })
  // A like from somebody else must leave the number at 回复我的 absent after the reload; the comment
  // further down must raise it to exactly 1.
  await other.call('POST /circle/like', { dynamicId: 3203 })
  await app.page.reload()
  await app.see('工单反馈')
  await app.settled()
  await replies('')
  await back()
  await app.backEnd('comment', { user: 'vip', dynamicId: 3203, content: '好主意' })
  await app.page.reload()
  await replies('1条未读 ?')
})

test("the home page's bell follows a message that comes while it is shown", async () => {
  const app = await openApp({ user: 'fresh' })
  await listening(app, 'fresh')
  await app.settled()
  // An empty text becomes 0, so a bell without a number counts as nothing unread.
  const bell = async () =>
    Number(
      await app.screen
        .getByRole('button', { name: /^消息 ?\d*$/ })
        .first()
        .textContent(),
    )
  const before = await bell()
  await app.backEnd('tell', { user: 'fresh', rootClass: 7, secondClass: 7011, title: '优惠券到账', content: '新人礼' })
  await expect.poll(bell).toBe(before + 1)
})

/*
 * Lets several people, and several devices of one person, talk in the same circle and checks what
 * reaches whom. The first phone is opened with `openApp`, further ones come from its `another` and
 * share the same back end, so what one does shows on the others. Before a test relies on a message
 * arriving by itself, it waits until the history is there and, where it matters, until the stream
 * is open. Lost answers, expired logins, muting and removal are then brought about in mid-talk,
 * through faults or by a second phone.
 */
import { readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import { needs } from './browser'
import { logsIn } from './logsIn'
import { openApp, type App } from './phone'

const CHAT = '/pages/pages_circle/myCircle/chatWindow?chatGroupId=100012'
/**
 * A message that is already in the circle. Seeing it tells that the history has loaded, so the
 * tests wait for it before they type.
 */
const LAST = '还剩最后三个名额，想来的抓紧哦'
const FIELD = '说点什么…'
/**
 * The default content for `pick`. It is also sent under the name of a spreadsheet, so those tests
 * go by name and type, not by what is inside.
 */
const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

/**
 * The helpers need no `another`, so they accept the first phone as well as those opened from it.
 */
type Phone = Omit<App, 'another'>
/** A text that follows another too closely stays in the field. */
async function say({ type, screen }: Phone, text: string) {
  // Enter is pressed again until the field is empty. That tells that the app took the text, not
  // that the server did: a refused message also leaves the field and is marked as failed in the
  // log.
  await type(FIELD, text)
  const field = screen.getByPlaceholder(FIELD)
  await expect
    .poll(async () => {
      await field.press('Enter')
      return field.inputValue()
    })
    .toBe('')
}
/**
 * Looks for the whole text and only within the log, so neither the field nor a longer message
 * counts. Markup in a message is found only if it's shown as plain text.
 */
const bubble = ({ screen }: Phone, text: string) => screen.getByRole('log').getByText(text, { exact: true })
const hold = (phone: Phone, text: string) => bubble(phone, text).click({ button: 'right' })
/**
 * Waits until the server counts this many open streams for the user. Without it, something said
 * too early might reach a phone by loading and not by the stream.
 */
const listening = (app: App, user: string, open = 1) =>
  expect.poll(() => app.backEnd('streams', { user })).toEqual({ open })
async function pick({ page, tap }: Phone, entry: string, name: string, mimeType: string, buffer = PIXEL) {
  // Waiting for the chooser has to begin before the tap, or its event could be over before anyone
  // listens.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap(entry)])
  await chooser.setFiles({ name, mimeType, buffer })
}

test('two people chat; the owner pins a text, and its sender takes another back', async () => {
  const app = await openApp({ user: 'member', path: CHAT })
  const owner = await app.another({ user: 'agent', path: CHAT })
  await Promise.all([app.see(LAST), owner.see(LAST), listening(app, 'member'), listening(app, 'agent')])

  // The same person on a second device, hence two streams for one user.
  const tablet = await app.another({ user: 'member', path: CHAT })
  await Promise.all([tablet.see(LAST), listening(app, 'member', 2)])
  await say(app, '<b>"周六见"</b>')
  await owner.see('<b>"周六见"</b>')
  // What comes back to its sender stands there once, and on all that are his.
  for (const own of [tablet, app]) {
    await own.see('<b>"周六见"</b>')
    // The sender gets his message both as an answer and over the stream. Only when all is quiet
    // does a count of 1 show that the two were recognised as one.
    await own.settled()
    expect(await bubble(own, '<b>"周六见"</b>').count()).toBe(1)
  }
  await say(app, '发错了')
  await owner.see('发错了')
  await say(owner, '好的')
  await app.see(/^好的$/)
  await hold(app, '发错了')
  await app.tap('撤回')
  await app.see('你已经撤回一条消息')
  await owner.see("'林晓月'已经撤回一条消息")
  await owner.miss('发错了')

  await hold(owner, '<b>"周六见"</b>')
  await owner.tap('置顶')
  await owner.see('操作成功')
  await app.tap('公告')
  // A locator is looked up anew at each use, so the one that opens the pinned message here can
  // show at the end that none is left.
  const pinned = app.screen.getByRole('button', { name: /置顶消息\s*<b>/ })
  await pinned.tap()
  await app.see('发布于：')
  await hold(owner, '<b>"周六见"</b>')
  await owner.tap('取消置顶')
  await owner.see('操作成功')
  await app.tap('返回')
  await app.tap('公告')
  await app.tap('公告')
  await expect.poll(() => pinned.count()).toBe(0)
})

test('a text that a second manager has just pinned is not taken down by pinning it', async () => {
  const app = await openApp({ user: 'agent', path: CHAT })
  const second = await app.another({ user: 'agent', path: CHAT })
  await Promise.all([app.see(LAST), second.see(LAST), app.settled(), second.settled()])
  // Both phones loaded the chat before anything was pinned, so the second still offers 置顶 for a
  // text the first has just pinned. If pinning simply switched to the opposite, this second tap
  // would take it down.
  for (const phone of [app, second]) {
    await hold(phone, LAST)
    await phone.tap('置顶')
    await phone.see('操作成功')
  }
  await hold(second, LAST)
  await second.see('取消置顶')
})

test("a row follows what is said, and the chat's way back finds it read", async () => {
  const app = await openApp({ user: 'member', path: '/pages/pages_circle/myCircle/ordinaryCircle' })
  await app.screen.getByLabel('2条未读').waitFor()
  await listening(app, 'member')
  await app.backEnd('say', { user: 'vip', circle: 100012, words: '门禁密码换成 1357 了' })
  // The row names the sender and the kind of message but not its words, which may be read only
  // once inside.
  await app.see('王雨桐 [阅后即焚]')
  // 2 unread before, and one more said since.
  await app.screen.getByLabel('3条未读').tap()
  await app.tap('阅后即焚，点击查看')
  await app.see('门禁密码换成 1357 了')
  await app.tap(/^关闭\(\d+\)s$/)
  await app.settled()
  await app.page.reload()
  await app.see(LAST)
  await app.settled()
  expect(await app.screen.getByText('阅后即焚，点击查看').count()).toBe(1)
  await app.tap('返回')
  await app.see('碧泠官方圈')
  expect(await app.screen.getByLabel(/条未读/).count()).toBe(0)
  // The server must have been told that the window was left; how often doesn't matter.
  expect(await app.requests('/chat/app/chat/userExitGroupWindow')).not.toEqual([])
})

test('messages whose answers got lost arrive once, whatever is tapped; a prohibited one goes back into the field', async () => {
  // The stream would bring them back.
  const app = await openApp({ user: 'member', path: CHAT, failing: { 'GET /push/stream': { status: 503 } } })
  await app.see(LAST)
  await app.settled()
  const field = app.screen.getByPlaceholder(FIELD)
  // In each round the message arrives but its answer is lost. In the first the app can look it up
  // itself; in the others that lookup fails once too, so the failure is shown and a button tapped.
  // Even 重新编辑 must then leave the field empty, since the text has already arrived and would
  // otherwise be sent twice.
  for (const [text, button] of [['听得到吗'], ['还在吗', '发送失败，重新发送'], ['喂喂', '重新编辑']] as const) {
    await app.fail('POST /chat/app/chat/userSendMsg', { status: 502, late: true, times: 1 })
    if (button) await app.fail('GET /chat/app/chat/userGetMsg', { status: 502, times: 1 })
    await say(app, text)
    if (button) await app.tap(button)
    await app.miss('发送失败')
    expect(await field.inputValue()).toBe('')
  }
  await say(app, '加微信聊')
  await app.see('发送失败')
  await app.tap('重新编辑')
  await expect.poll(() => field.inputValue()).toBe('加微信聊')

  const other = await app.another({ user: 'vip', path: CHAT })
  await other.see('听得到吗')
  const seen = ['听得到吗', '还在吗', '喂喂', '加微信聊'].map((text) => bubble(other, text).count())
  // Counted on somebody else's phone: 1 for each of the three that arrived, where a repeated
  // sending would give 2, and 0 for the prohibited one.
  expect(await Promise.all(seen)).toEqual([1, 1, 1, 0])
})

test.each(['ran out meanwhile', 'had run out'])(
  'a text whose login %s can be sent again after the next one',
  async (how) => {
    const app = await openApp({ user: 'member', path: CHAT })
    await app.see(LAST)
    await app.settled()
    // Decides which request meets the expired login first. If it had run out, the send is refused
    // at once and the lookup a second later; otherwise the send is held while the lookup is
    // refused as the phone is put away and taken out again.
    const isBefore = how === 'had run out'
    await app.fail('POST /chat/app/chat/userSendMsg', { status: 401 })
    const answer = isBefore ? undefined : await app.hold('POST /chat/app/chat/userSendMsg')
    await app.fail('GET /chat/app/chat/userGetMsg', { status: 401, delay: isBefore ? 1000 : 0 })
    await say(app, '我也报名')
    const seenAgain = isBefore ? undefined : app.putAway()
    await app.see('令牌已失效，请重新登录')
    // The held send gets its refusal only now, when the login dialog is already open.
    answer?.()
    await seenAgain
    // Both faults must be lifted before the login, or the new session would be refused like the
    // old one.
    await app.fail('POST /chat/app/chat/userSendMsg')
    await app.fail('GET /chat/app/chat/userGetMsg')
    await app.tap('确定')
    await logsIn(app, '13800000001')
    await app.tap('发送失败，重新发送')
    await app.miss('发送失败')
    const other = await app.another({ user: 'vip', path: CHAT })
    await other.see('我也报名')
  },
)

test('what was missed comes when the stream is back, and the history opens without the server', async () => {
  const app = await openApp({ user: 'member', path: CHAT, failing: { 'GET /push/stream': { status: 503 } } })
  await app.see(LAST)
  await app.backEnd('say', { user: 'vip', circle: 100012, words: '隧道里错过的' })
  // Sent after the missed message, on purpose: a phone that asked only for what is newer than its
  // own last text would never get the earlier one.
  await say(app, '后说的')
  await app.fail('GET /push/stream')
  await app.see('隧道里错过的')
  // From here on the chat's requests fail, so what the reload shows must have been kept on the
  // phone.
  await app.fail('/chat', { status: 502 })
  await app.tap('公告')
  await app.settled()
  await app.page.reload()
  await app.see('新消息没有加载出来')
  await app.see('隧道里错过的')
})

test('a picture is sent at the second try without wiping a half-typed text, and a document can be fetched', async () => {
  const app = await openApp({
    user: 'member',
    path: CHAT,
    failing: { 'POST /chat/app/chat/uploadReturnData': { status: 500, times: 1 } },
  })
  await app.see(LAST)
  await app.tap('更多功能')
  await app.tap('相册')
  await pick(app, '图片', 'a.png', 'image/png')
  await app.see('上传失败')
  // A picture whose upload failed must not go out as a message.
  expect(await app.requests('/chat/app/chat/userSendMsg')).toEqual([])
  await app.type(FIELD, '写到一半')
  await app.tap('发送失败，重新发送')
  await expect.poll(() => app.requests('/chat/app/chat/userSendMsg')).toMatchObject([{ body: { sendMsgType: 1 } }])
  expect(await app.screen.getByPlaceholder(FIELD).inputValue()).toBe('写到一半')

  await app.type(FIELD, '')
  await app.tap('更多功能')
  await pick(app, '文件上传', '名单&备注.xlsx', 'application/vnd.ms-excel')
  await expect.poll(() => app.requests('/chat/app/chat/userSendMsg')).toHaveLength(2)
  const other = await app.another({ user: 'vip', path: CHAT })
  await other.tap('名单&备注.xlsx')
  // As with the file chooser, the download is awaited before the tap that starts it. The name must
  // come through with its `&` and its Chinese characters.
  const [saved] = await Promise.all([other.page.waitForEvent('download'), other.tap('下载文件')])
  expect(saved.suggestedFilename()).toBe('名单&备注.xlsx')
})

test('a video reaches the other with its length and plays; an address that is not ours is refused', async () => {
  const app = await openApp({ user: 'member', path: CHAT })
  await app.see(LAST)
  await app.tap('更多功能')
  await app.tap('相册')
  await pick(app, '视频', '沙龙.mp4', 'video/mp4', await readFile('server/clips/6.mp4'))
  await expect
    .poll(() => app.requests('/chat/app/chat/userSendMsg'))
    .toMatchObject([{ body: { sendMsgType: 3, videoTime: 5 } }])
  const { body } = (await app.requests('/chat/app/chat/userSendMsg'))[0] as { body: { msgPropertyUrl: string } }
  const other = await app.another({ user: 'vip', path: CHAT })
  await other.see(LAST)
  await other.settled()
  // Compares only the start of the address, so anything appended to it doesn't matter.
  await other.screen.locator(`video[src^="${body.msgPropertyUrl}"]`).waitFor()
  await other.tap('播放视频')
  await other.see('保存视频')

  const { tokens } = await app.backEnd('login', { user: 'member' })
  // Goes to the server directly, as the app offers no way to send such an address. The path stays
  // the same and only the host differs; the changed `uploadUUID` keeps it from being the first
  // message once more.
  const reply = await app.page.request.post(new URL('/api/chat/app/chat/userSendMsg', app.page.url()).href, {
    data: {
      ...body,
      uploadUUID: 'another',
      msgPropertyUrl: `https://example.com${new URL(body.msgPropertyUrl).pathname}`,
    },
    headers: { authorization: `Bearer ${tokens.access_token}` },
  })
  expect(await reply.json()).toMatchObject({ code: 1 })
})

test('a voice is recorded while the button is held; a short one is not sent', async () => {
  await needs('a recorder')
  const app = await openApp({
    user: 'member',
    path: CHAT,
    prepare: (context) =>
      context.addInitScript(() => {
        // Replaces the microphone before the page's code runs. The tone gives the recorder
        // something to record without a device or a question for permission.
        MediaDevices.prototype.getUserMedia = async () => {
          const audio = new AudioContext()
          const [tone, microphone] = [audio.createOscillator(), audio.createMediaStreamDestination()]
          tone.connect(microphone)
          tone.start()
          return microphone.stream
        }
      }),
  })
  await app.see(LAST)
  await app.type(FIELD, '写到一半')
  await app.tap('语音')
  await app.miss('发送')
  await app.screen.getByText('按住 说话').hover()
  await app.page.mouse.down()
  await app.see('手指放松完成录制')
  // Let go as soon as the hint appears, which is too short to be sent.
  await app.page.mouse.up()
  await app.see('说话时间太短了')
  await app.page.mouse.down()
  // Waits until the display shows between 2 and 9 seconds, so the recording is surely long enough
  // when the button is released. The pointer still rests on it, so pressing again needs no new
  // hover.
  await app.screen
    .getByRole('status')
    .getByText(/^[2-9]″$/)
    .waitFor()
  await app.page.mouse.up()
  await expect
    .poll(() => app.requests('/chat/app/chat/userSendMsg'))
    .toMatchObject([{ body: { sendMsgType: 4, msgPropertyType: 'radio' } }])
})

test('a member who is muted in mid-talk is told so, and speaks again when it is lifted', async () => {
  const app = await openApp({ user: 'member', path: CHAT })
  await app.see(LAST)
  const admin = await app.another({ user: 'vip', path: '/pages/pages_circle/circleManagement/gagList?id=100012' })
  await admin.tap('+ 添加禁言用户')
  await admin.tap('林晓月')
  await admin.tap('确认')
  await admin.tap('5分钟')
  await admin.see('+ 添加禁言用户')
  await app.type(FIELD, '还在吗')
  await app.tap('发送')
  await app.see(/您已被禁言，.*解禁/)
  // Moves the server's clock, not the page's: 6 minutes are past the 5 of the muting, and the
  // message that failed can be sent again.
  await app.backEnd('clock', { minutes: 6 })
  await app.page.reload()
  await app.tap('发送失败，重新发送')
  await app.miss('您已被禁言')
})

test('once a circle isn’t muted any more, what its owner says there opens the field of whoever reads along', async () => {
  const owner = await openApp({ user: 'agent', path: '/pages/pages_circle/circleManagement/stopTalk?id=100012' })
  await owner.tap('全员禁言')
  await owner.settled()
  const member = await owner.another({ user: 'member', path: CHAT })
  await member.see('全员禁言中')
  await owner.tap('全员禁言')
  await owner.settled()
  // The member's phone isn't reloaded. The owner's words arriving there are what must open the
  // field again.
  await owner.backEnd('say', { user: 'agent', circle: 100012, words: '讲完了，大家可以提问了' })
  await member.see('讲完了，大家可以提问了')
  await say(member, '周六几点开始？')
})

test('whoever was removed in mid-talk and comes in again writes once somebody has spoken', async () => {
  const circle = '/pages/pages_circle/circleManagement'
  const member = await openApp({ user: 'member', path: CHAT })
  await member.see(LAST)
  const owner = await member.another({ user: 'agent', path: `${circle}/member?id=100012` })
  await owner.type('搜索成员', '林晓月')
  await owner.page.keyboard.press('Enter')
  // Waits until the search has left one row, so that the button in the next line is that member's
  // and no one else's.
  await owner.see('成员(1)')
  await owner.tap(owner.screen.locator('.person-row button'))
  await owner.tap('移出圈子')
  await owner.tap('确认')
  await owner.see('移除成功')
  await member.type(FIELD, '在吗')
  await member.tap('发送')
  await member.see('您已不在该圈子中')
  // He comes in again on a second phone. The first still believes he's out, and learns otherwise
  // from the message said in the circle, without a reload.
  const door = await member.another({ user: 'member', path: `${circle}/joinClub?id=100012` })
  await door.tap('加入圈子')
  await door.see('进入圈子')
  await owner.backEnd('say', { user: 'agent', circle: 100012, words: '欢迎回来' })
  await member.see('欢迎回来')
  await say(member, '谢谢')
})

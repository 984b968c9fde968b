/*
 * Plays through the life of a circle: joining and leaving it, reviewing requests, inviting,
 * appointing administrators, prohibiting words, writing notices and searching the history. Where
 * two sides are involved, one acts on the first phone and the other, opened with `another`, has to
 * see the result. Tests about drafts load the page anew to see what the phone has kept. The last
 * ones call the server directly, to show that it refuses by itself what a role may not do.
 */
import { expect, inject, test } from 'vitest'
import { openApp } from './phone'

const MINE = '/pages/pages_circle/myCircle'
const MANAGE = '/pages/pages_circle/circleManagement'

test('a full circle says so, an open one lets a newcomer in, and one can leave again', async () => {
  const app = await openApp({ user: 'fresh', path: `${MINE}/ordinaryCircle` })
  // The button is looked for inside the card that has this name, as other cards have the same
  // button.
  const join = (name: string) => app.screen.getByRole('article').filter({ hasText: name }).getByRole('button').tap()
  await app.see('暂无已加入的圈子')
  await app.tap('可加入')
  await join('碧泠新品体验官')
  await app.see('您要加入的圈子已满员，如需帮助请拨打客服电话')
  await app.tap('取消')
  await join('碧泠同城好友')
  await app.see('还没有消息')
  await app.tap('圈子设置')
  await app.see('共31人')
  await app.miss('管理圈子')
  await app.tap('退出圈子')
  await app.see('确认要退出圈子吗？')
  await app.tap('确认')
  // 31 with the newcomer, so 30 again after leaving.
  await app.see('30人已加入')
  await app.back()
  // Back must not lead into the circle that was just left.
  await expect.poll(() => app.page.url()).toContain('/pages/tabBar/my')
})

test("a link leads to a request, which the owner's review lets in", async () => {
  const app = await openApp({ user: 'member', path: `${MANAGE}/joinClub?id=100352&refereeId=600010004` })
  await app.tap('加入圈子')
  await app.see('申请已提交')
  const owner = await app.another({ user: 'agent', path: `${MANAGE}/audit?id=100352` })
  await owner.screen.getByRole('article').filter({ hasText: '林晓月' }).getByText('同意').tap()
  await owner.see('已同意')
  // The same button as before, now with another answer: the phone that asked has to learn of the
  // consent when it is tapped, without a reload.
  await app.tap('加入圈子')
  await app.see('您已在圈子中')
  await app.tap('进入圈子')
  await app.see('11人已经加入')
})

test('a guest logs in at the door and comes in; when the owner has dissolved the circle, it takes no more words', async () => {
  const app = await openApp({ path: `${MANAGE}/joinClub?id=100012&refereeId=600010004` })
  await app.tap('加入圈子')
  await app.tap('去登录')
  await app.tap('我已阅读并同意')
  await app.type('手机号', '13800000002')
  await app.tap('获取验证码')
  await app.tap('短信验证码')
  await app.see(/\d+s后重新获取/)
  // The code is fetched from the back end once the page counts down, which shows that it has been
  // sent.
  await app.type('验证码', (await app.backEnd('sms?mobile=13800000002')).code)
  await app.tap('登录')
  await app.see('碧泠同城好友')
  await app.settled()
  await app.tap('加入圈子')
  await app.tap('进入圈子')
  await app.see('31人已经加入')

  const owner = await app.another({ user: 'agent', path: `${MINE}/chatWindow?chatGroupId=100012` })
  await owner.tap('圈子设置')
  await owner.tap('退出圈子')
  await owner.see('退出后将解散圈子')
  // Remembers how often the chat was entered before it is dissolved. The number must be the same
  // afterwards: the way back to the list may not pass through a chat that no longer exists.
  const entries = (await owner.requests('/chat/app/chat/getIntoChat')).length
  await owner.tap('确认')
  await owner.see('解散成功')
  await owner.see('碧泠官方圈')
  await owner.miss('碧泠同城好友')
  expect(await owner.requests('/chat/app/chat/getIntoChat')).toHaveLength(entries)

  await app.type('说点什么…', '还有人吗')
  await app.tap('发送')
  await app.see('圈子不存在或已解散')
  // It's not enough that the message is refused; the field itself has to go.
  await app.screen.getByPlaceholder('说点什么…').waitFor({ state: 'detached' })
})

test('an invitation is accepted among the notifications', async () => {
  const app = await openApp({ user: 'agent', path: `${MANAGE}/member?id=100012` })
  await app.tap('添加成员')
  await app.tap('邀请')
  await app.see('请选择成员')
  await app.tap('陈志远')
  await app.see('已选择1人')
  await app.tap('邀请')
  await app.see('邀请成功')
  await app.see('添加成员')
  const guest = await app.another({ user: 'fresh', path: '/pages/systemMessage/circleMessage' })
  await guest.see('待处理(1)')
  await guest.tap('邀请你加入碧泠同城好友')
  await guest.see('拒绝')
  await guest.tap('同意')
  await guest.see('已同意')
  // The list is still the one from before the consent, so it is loaded again to count the new
  // member.
  await app.page.reload()
  await app.see('成员(29)')
})

test('the owner appoints administrators up to the limit, and a refused switch goes back', async () => {
  const app = await openApp({ user: 'agent', path: `${MANAGE}/manageClub?id=100012` })
  await app.fail('POST /chat/chat/chat-group-info/updateInfo', { status: 500 })
  await app.tap('入圈审核自动通过')
  await app.see('服务器开小差了')
  // The switch had moved with the tap. After the refusal it must stand at `checked` again, as the
  // server still has it.
  await app.screen.getByRole('switch', { name: '入圈审核自动通过', checked: true }).waitFor()
  await app.tap('设置管理员')
  await app.tap('+ 添加管理员')
  await app.see('确认(1/3)')
  await app.tap('杨俊杰')
  await app.see('确认(2/3)')
  await app.back()
  // Whom he had ticked and left isn't appointed with the next ones.
  await app.tap('+ 添加管理员')
  await app.see('确认(1/3)')
  await app.tap('林晓月')
  await app.tap('刘欣怡')
  // One administrator there already and two ticked make 3 of 3, so the others can't be ticked any
  // more. It is polled because the boxes change only after the tap has been taken in.
  await expect.poll(() => app.screen.getByRole('checkbox', { name: '杨俊杰' }).isDisabled()).toBe(true)
  await app.tap('确认(3/3)')
  await app.see('管理员(3人)')
})

test('a word is added without its blanks and then stops a message', async () => {
  const app = await openApp({ user: 'vip', path: `${MANAGE}/contraband?id=100012` })
  await app.tap('添加')
  await app.settled()
  await app.type('请输入违禁词', '代购')
  await app.tap('保存')
  await app.see('不能重复添加')
  // The blank in the middle is dropped, the comma stays: `团 购,群` is kept as `团购,群`. The message
  // sent at the end contains exactly that and is refused.
  await app.type('请输入违禁词', '团 购,群')
  await app.back()
  await app.see('修改内容尚未保存')
  await app.tap('取消')
  await app.tap('保存')
  await app.see('用户的消息内容中包含以下词汇')
  await app.see('团购,群')
  expect(await app.backEnd('say', { user: 'member', circle: 100012, words: '来团购,群里见' })).toMatchObject({
    code: '30007',
  })
})

test('a notice is written, pinned, and opened from the chat', async () => {
  const app = await openApp({ user: 'agent', path: `${MANAGE}/announcement?id=100012` })
  await app.tap('发布公告')
  await app.tap('下一步')
  await app.see('请输入公告')
  await app.screen.getByRole('textbox').pressSequentially('周日 A&B 休息')
  // From here to the publishing, the text and then the choice to pin must survive both a reload
  // and the way back.
  await app.comeBack()
  await app.tap('下一步')
  await app.tap('发布到群聊并置顶')
  await app.back()
  await app.tap('下一步')
  await app.comeBack()
  // The answer is lost although the notice may have been taken, so the app can't say that it
  // failed; it sends the writer to look. Only the first try is disturbed, the second gets through.
  await app.fail('POST /chat/chat/chat-group-notice/createNotice', { status: 502, late: true, times: 1 })
  await app.tap('发布')
  await app.see('没有收到答复，请在「公告」查看')
  await app.tap('发布')
  await app.tap('去查看')
  await app.screen
    .getByRole('article')
    .first()
    .filter({ hasText: /置顶.*周日 A&B 休息/ })
    .waitFor()
  const member = await app.another({ user: 'member', path: `${MINE}/chatWindow?chatGroupId=100012` })
  await member.tap('周日 A&B 休息')
  await member.see('更新于：')
  await member.settled()
  // The button for changes is for those who manage the circle. It's counted only after all has
  // loaded, as it might appear late.
  expect(await member.screen.getByRole('button', { name: '更多' }).count()).toBe(0)
})

test('a notice outlives the phone that ends the app, until it is published or he wants none of it', async () => {
  const path = `${MANAGE}/announcement?id=100012`
  const app = await openApp({ user: 'agent', path })
  const paper = app.screen.getByRole('textbox')
  async function openAnew() {
    // Leaving for an empty page ends the app as the phone would; a new load then starts from
    // nothing but what was stored. `settled` gives a stored draft time to be put back before the
    // paper is read.
    await app.page.goto('about:blank')
    await app.page.goto(`${inject('app')}${path}`)
    await app.tap('发布公告')
    await paper.waitFor()
    await app.settled()
  }
  await openAnew()
  await paper.pressSequentially('周日休息')
  await openAnew()
  expect(await paper.textContent()).toBe('周日休息')
  await app.back()
  // Confirming that he leaves throws the draft away, so the next opening finds an empty paper.
  // Publishing must do the same, as the last part shows.
  await app.tap('确认')
  await app.see('没有更多数据了')
  await openAnew()
  expect(await paper.textContent()).toBe('')
  await paper.pressSequentially('周一开会')
  await app.tap('下一步')
  await app.tap('发布')
  await app.see('发布成功')
  await openAnew()
  expect(await paper.textContent()).toBe('')
})

test('a notice that somebody else has deleted is published anew, and the half-written next one stays', async () => {
  const app = await openApp({ user: 'agent', path: `${MANAGE}/announcement?id=100012` })
  const paper = app.screen.getByRole('textbox')
  await app.tap('发布公告')
  // This draft belongs to a new notice. It has to stay apart from the change to the existing one
  // that follows, and is looked for again at the end.
  await paper.pressSequentially('周日休息')
  await app.page.goto('about:blank')
  await app.page.goto(`${inject('app')}${MANAGE}/announcement?id=100012`)
  await app.tap('更多')
  await app.tap(/修改/)
  await paper.getByText('14:30 开始').tap()
  await app.page.keyboard.type('别迟到')
  // An answer without data stands for a notice that is gone. The fault is set after the editor has
  // opened, so the loss is noticed only on saving, when the text can still be published as a new
  // notice.
  await app.fail('GET /chat/chat/chat-group-notice/getNoticeDetail', { body: { code: 0, msg: '', data: null } })
  await app.tap('保存')
  await app.tap('另存')
  await app.tap('发布')
  await app.see('发布成功')
  await app.tap('发布公告')
  await expect.poll(() => paper.textContent()).toBe('周日休息')
})

test('an introduction that outlived the phone changes nothing else of the circle', async () => {
  const path = `${MANAGE}/change?id=100012&index=2`
  const app = await openApp({ user: 'agent', path })
  await app.type('圈子介绍', '早上的露水')
  await app.page.goto('about:blank')
  await app.page.goto(`${inject('app')}${path}`)
  await app.tap('完成')
  await app.see('保存成功')
  const [sent] = await app.requests('/chat/chat/chat-group-info/updateInfo')
  // Only the changed field goes along, with the id and the name. Sending the whole circle as it
  // was known before would overwrite what others have changed since. The order of the keys is
  // compared too.
  expect(Object.keys(sent!.body as object)).toEqual(['id', 'groupName', 'introduction'])
})

test('correcting a word in a notice keeps its heading, its colour and the size of its picture', async () => {
  const app = await openApp({ user: 'agent', path: `${MANAGE}/announce/index?chatGroupId=100012&id=602&ind=1` })
  await app.screen.getByRole('textbox').getByText('14:30 开始').tap()
  // Puts the cursor at the end of the line, so that the words are added after 开始。 and not where
  // the tap happened to land.
  await app.page.keyboard.press('End')
  await app.page.keyboard.type('别迟到')
  await app.tap('保存')
  await expect
    .poll(() => app.requests('/chat/chat/chat-group-notice/updateNotice'))
    .toMatchObject([
      {
        body: {
          noticeContext: expect.stringMatching(/<h2 style="color.*<p>14:00.*开始。别迟到.*<img[^>]* width="240"/),
        },
      },
    ])
})

test('a notice that another administrator has deleted offers nothing more', async () => {
  const app = await openApp({ user: 'agent', path: `${MANAGE}/announcementDetail?id=602` })
  await app.see('14:00 签到')
  const gone = { body: { code: 0, msg: '', data: null } }
  // The notice was on the screen before it disappeared. The attempt to pin it is what has to find
  // out, and then the menu must go as well.
  await app.fail('GET /chat/chat/chat-group-notice/getNoticeDetail', gone)
  await app.tap('更多')
  await app.tap(/置顶/)
  await app.see('暂无公告')
  await app.settled()
  expect(await app.screen.getByRole('button', { name: '更多' }).count()).toBe(0)
})

test('a pinned message is taken down from the list of all', async () => {
  const app = await openApp({ user: 'agent', path: `${MANAGE}/topMessage?id=100012` })
  await app.tap('更多')
  await app.tap('取消置顶')
  await app.see('取消成功')
  await app.see('暂无置顶消息')
})

test('each search asks anew, also for the same words', async () => {
  const app = await openApp({ user: 'manager', path: `${MINE}/authorityCircle` })
  await app.type('搜索圈子', '早起')
  const found = async () =>
    (await app.requests('/chat/chat/brand/group/getCurrentBrandGroup')).filter(({ query }) => query.groupName).length
  // The same word twice, deliberately: the second tap changes nothing in the field, and an app
  // that asked only on a change would send nothing. `found` counts just the requests that carry a
  // name, and the number has to rise each time.
  for (const word of ['搜索', '搜索']) {
    const before = await found()
    await app.tap(word)
    await expect.poll(found).toBeGreaterThan(before)
  }
})

test("the platform's manager publishes a notice to one brand's circles", async () => {
  const app = await openApp({ user: 'manager', path: `${MINE}/authorityCircle` })
  await app.tap('管理')
  await app.tap('平台公告')
  await app.tap('发布公告')
  await app.tap('下一步')
  await app.see('请填公告内容')
  await app.type('请输入公告标题', '春节安排')
  await app.screen.getByRole('textbox', { name: '公告内容' }).pressSequentially('初七恢复发货')
  await app.tap('立即发布')
  await app.screen.getByRole('button', { name: '请选择公告结束时间' }).tap()
  // Two years ahead of the day of the run, so the end lies in the future whenever the test is run.
  await app.tap(new RegExp(`^${new Date().getFullYear() + 2}年?$`))
  await app.tap(/^确[定认]$/)
  await app.tap('下一步')
  await app.tap('赤岩')
  await app.back()
  await app.type('请输入公告标题', '春节期间安排')
  await app.tap('下一步')
  // The brand was ticked before going back to correct the title, and the tick must still be there.
  await app.screen.getByRole('checkbox', { name: '赤岩', exact: true, checked: true }).waitFor()
  await app.comeBack()
  await app.fail('POST /chat/app/platform/notice/addPlatformNotice', { status: 502, times: 1 })
  await app.tap('发布')
  await app.see('没有收到答复，请在「系统公告」查看')
  // After an unanswered try the app can't know whether the notice exists, so publishing again
  // first asks and needs 再次提交.
  await app.tap('发布')
  await app.tap('再次提交')
  await app.see('发布圈子：赤岩官方圈子、赤岩团队圈子')
  await app.tap('返回')
  await app.see('违禁词语设置')
  const member = await app.another({ user: 'member', path: `${MINE}/chatWindow?chatGroupId=100351` })
  await member.tap('公告')
  await member.tap('初七恢复发货')
  await member.see('春节期间安排')
})

test('the history is searched, but never for what is read once', async () => {
  const app = await openApp({ user: 'member', path: `${MANAGE}/record?id=100012` })
  // The first two words must find nothing, although they occur in messages that are read once. The
  // third does find something, which shows that the search works at all and the empty results mean
  // what they say.
  for (const [keyword, found] of [
    ['门禁', '没有找到与 “门禁”相关的聊天记录'],
    // As somebody has written it there.
    ['138 0013 8000 林', '没有找到与 “138 0013 8000 林”相关的聊天记录'],
    ['沙龙', '沙龙活动流程.pdf'],
  ] as const) {
    await app.type('请输入搜索关键词', keyword)
    await app.page.keyboard.press('Enter')
    await app.see(found)
  }
})

test.each([
  ['member', 'POST', '/chat/chat/chat-group-info/updateInfo', { id: 100012, groupName: '我的了' }, '只有圈主和管理员'],
  [
    'vip',
    'POST',
    '/chat/chat/chat-group-user/updateChatUser',
    [{ chatGroupId: 100012, id: 1, isMaster: 1 }],
    '只有圈主可以',
  ],
  ['fresh', 'GET', '/chat/app/chat/userGetMsg?chatGroupId=100012&startTime=', undefined, '不在该圈子'],
  ['member', 'POST', '/chat/chat/chat-group-notify/agreeOrRefuseJoin', { id: 9003, handlerStatus: 1 }, '通知不存在'],
  ['agent', 'GET', '/chat/app/platform/notice/delPlatformNotice?id=702', undefined, '只有平台管理员'],
])('the server refuses %s a %s to %s', async (user, method, path, data, why) => {
  // Any page would do here: it only supplies the address of the server and a way to log in. The
  // request bypasses the app's buttons, which wouldn't offer these actions.
  const app = await openApp({ path: `${MINE}/error` })
  const { tokens } = await app.backEnd('login', { user })
  const reply = await app.page.request.fetch(new URL(`/api${path}`, app.page.url()).href, {
    method,
    data,
    headers: { authorization: `Bearer ${tokens.access_token}` },
  })
  // The reason is compared as well. `code: 1` alone would also pass for a request refused because
  // of something else, and the rule meant here would go untested.
  expect(await reply.json()).toMatchObject({ code: 1, msg: expect.stringContaining(why) })
})

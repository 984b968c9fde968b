/*
 * Plays the community pages through a real browser: posts, comments, likes, follows, videos,
 * drafts and search, as a member, a second member or a guest. Each test opens its own app, acts by
 * visible text, and judges by what the screen shows and often by the request bodies that went out.
 * Many tests break, hold back or lose one answer, to prove that nothing is sent twice, lost or
 * wrongly reported. The small helpers at the top find a card, scroll the feed, choose files and
 * send a comment, so the tests read as a list of steps.
 */
import { expect, inject, test } from 'vitest'
import { needs } from './browser'
import { logsIn } from './logsIn'
import { openApp, type App } from './phone'

const PAGES = '/pages/ecologyCircle'
const SQUARE = `${PAGES}/circles/index`
const GUIDE = `${PAGES}/dynamicDetail/index?id=3101`
const DOT = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

/** The innermost card or comment that says so. */
const holding = (app: App, text: string) => app.screen.locator('article').filter({ hasText: text }).last()
/** Its count may follow the name. */
const named = (name: string) => ({ name: new RegExp(`^${name}[ \\d.wk+]*$`) })
/**
 * Looks only inside the card or comment that contains the text, as many cards carry a button of
 * the same name. The name may be followed by a count, so '点赞' also finds a button named '点赞 12'.
 */
const button = (app: App, text: string, name: string) => holding(app, text).getByRole('button', named(name)).first()
const field = (app: App) => app.screen.getByLabel('评论内容')
/**
 * Keeps the bodies of writing requests to exactly this path. GETs are left out, and so are longer
 * paths such as those with an id at the end, which makes the length of the result a count of how
 * often something was sent.
 */
const bodies = async (app: App, path: string) =>
  (await app.requests(path)).filter((one) => one.path === path && one.method !== 'GET').map(({ body }) => body)
const scrolled = (app: App) => app.screen.locator('.scroll').evaluate((page) => page.scrollTop)

/**
 * Each poll looks for the text and, if it isn't there yet, scrolls 600 pixels further, which gives
 * the list a reason to load more. Once found, the text is moved to the middle of the screen, so
 * that a later tap or a check of its position starts from a known place.
 */
async function scrollUntil(app: App, text: string) {
  await expect
    .poll(
      async () => {
        const found = await app.screen.getByText(text).count()
        if (!found) await app.screen.locator('.scroll').evaluate((page) => page.scrollBy(0, 600))
        return found
      },
      { interval: 50, timeout: 30_000 },
    )
    .toBeGreaterThan(0)
  await app.screen
    .getByText(text)
    .first()
    .evaluate((found) => found.scrollIntoView({ block: 'center' }))
}
/**
 * The wait for the file chooser starts together with the tap; begun after it, the event could
 * already be over. Names ending in png are sent as pictures and all others as QuickTime videos,
 * but the bytes are those of the same tiny picture, so a chosen "video" can't really be played.
 */
async function pick(app: App, entry: string, ...names: string[]) {
  const [window] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap(entry)])
  await window.setFiles(
    names.map((name) => ({ name, mimeType: name.endsWith('png') ? 'image/png' : 'video/quicktime', buffer: DOT })),
  )
}
async function logIn(app: App) {
  await app.tap('立即登录')
  await logsIn(app, '13800000001')
}
async function say(app: App, text: string) {
  await app.type('评论内容', text)
  await app.tap('发布')
}

test('a post goes the whole way: draft, published, found, answered, deleted', async () => {
  // The angle brackets would vanish or break the text if it were put on a page as markup, so
  // finding the post by this text later also proves that it is shown as written.
  const TEXT = '雨前龙井<80度，水温>别太高'
  const author = await openApp({ path: SQUARE, user: 'member' })
  await author.tap('发布动态')
  // Publishing is tried twice too early on purpose: the empty post is refused for its content, and
  // the filled one, further down, for its missing circle.
  await author.tap('发布')
  await author.see('请填写内容')
  await author.type(/分享你的真实体验/, TEXT)
  await pick(author, '添加图片', 'a.png', 'b.png')
  await author.see('上传成功')
  await author.tap('发布')
  await author.see('请选择圈子')
  await author.tap(/^发布到/)
  await author.tap('健康饮食')
  await author.tap('更多话题')
  await author.tap(/^节气食养/)
  await author.see('# 节气食养')
  await author.tap('返回')
  await author.tap('保存草稿')
  await author.see('草稿已保存')

  await author.tap('我的主页')
  await author.tap('草稿箱')
  await author.tap(TEXT)
  await author.see('更多话题')
  await author.tap('发布')
  await author.see('我的办公室茶单')
  await author.miss(TEXT)
  // Publishing a saved draft goes out as a PUT on that draft. The first one is checked for its
  // content and the rest must be an empty list, so a second PUT fails the test. The pattern for
  // dynamicUrls wants exactly one comma, which means two uploaded pictures.
  const [sent, ...others] = (await author.requests('/circle/draft/')).filter(({ method }) => method === 'PUT')
  expect([sent!.body, others]).toMatchObject([
    { content: TEXT, type: '1', topicId: '111', dynamicUrls: expect.stringMatching(/^[^,]+,[^,]+$/) },
    [],
  ])

  const reader = await author.another({ path: `${PAGES}/homeSearch`, user: 'vip' })
  await reader.screen.getByRole('searchbox').fill('龙井')
  await reader.page.keyboard.press('Enter')
  await reader.tap(TEXT)
  await reader.see('还没有评论哦')
  await reader.tap('关注')
  await reader.tap('收藏')
  await reader.see('收藏成功')
  await say(reader, ' 学到了 ')
  await reader.see('全部评论 1')
  await reader.tap('返回')
  // The card in the results must have caught up with what was done on the post's own page. [^]
  // also matches line breaks, which innerText puts between the parts of a card. The two ones fit
  // the collecting and the comment just made, the zero a post that nobody has liked.
  await expect.poll(() => holding(reader, TEXT).innerText()).toMatch(/已关注[^]*分享\s+1\s+1\s+0/)

  await author.tap('返回')
  await author.see('获赞')
  await author.tap(TEXT)
  await author.tap('学到了')
  await say(author, '不客气')
  await author.see('回复王雨桐:不客气')
  await author.tap('更多')
  await author.tap('删除动态')
  await author.tap('是')
  await author.see('获赞')
  await author.miss(TEXT)

  // The reader's list still shows the post that the author has just deleted, so opening it has to
  // end in a message rather than in an empty page.
  await reader.tap(TEXT)
  await reader.see('该动态已删除或不存在')
})

test('a like far down the feed shows on its card, and the list keeps its place', async () => {
  const TEXT = '第6次回购，泡沫细腻，洗完脸不紧绷。'
  const app = await openApp({ path: SQUARE, user: 'member' })
  await app.see('敏感肌换季指南，照着做就行')
  await scrollUntil(app, TEXT)
  // The count is read only once the page has come to rest, since it is the base for the sums
  // below: with 12 likes here, the post's page must say 13 and so must the card after the return.
  await app.settled()
  expect(await app.screen.locator('video').count()).toBe(0)
  const likes = Number(await button(app, TEXT, '点赞').innerText())
  await app.tap(TEXT)
  await app.see('动态详情')
  await app.tap('点赞')
  await app.see(`${likes + 1}人觉得很赞`)
  await app.tap('返回')
  await expect.poll(() => button(app, TEXT, '点赞').innerText()).toBe(String(likes + 1))
  // A list that was built anew would start near the top. The feed must still be more than 5000
  // pixels down, and the card must lie between 120 and 720 pixels from the top of the screen, as
  // scrollUntil had centred it.
  expect(await scrolled(app)).toBeGreaterThan(5000)
  const { y } = (await app.screen.getByText(TEXT).boundingBox())!
  expect(Math.abs(y - 420)).toBeLessThan(300)
})

test('the step to the next post stays in its list, and a failed one is asked again as it was', async () => {
  const app = await openApp({ path: `${GUIDE}&sourceType=3`, user: 'member' })
  // Only the first request fails. The second tap must repeat it for the same post and with the
  // same query, which is why topStatus is expected as 'true' twice below; a failed step that had
  // already moved on would ask differently.
  await app.fail('GET /circle/dynamic/:id/next', { status: 500, times: 1 })
  await app.tap('下一篇')
  await app.see('服务器开小差')
  await app.tap('下一篇')
  await app.see('晒后回来厚厚敷一层')
  await app.see('全部评论 12')
  expect(app.page.url()).toContain('id=3001')
  expect((await app.requests('/circle/dynamic/3101/next')).map(({ query }) => query.topStatus)).toEqual([
    'true',
    'true',
  ])
  await app.tap('下一篇')
  await app.see('早晚都用')
  await app.tap('下一篇')
  await app.see('已经到底了')
})

test('a reply survives a failed send; a closed bar forgets whom it answered', async () => {
  const app = await openApp({ path: GUIDE, user: 'member' })
  await app.see('该评论已删除')
  await app.see('该评论已被管理员封禁，无法查看')
  await app.tap('展开3条回复')
  await app.tap(/建议先问问医生$/)
  await app.fail('POST /circle/comment', { status: 500, times: 1 })
  await app.type('评论内容', '<b>问过了</b>')
  await app.tap('表情')
  // The emoji is added to what has been typed, so the reply ends in it. After the failed send the
  // field must still hold both, because the second tap on '发布' follows without typing anything.
  await app.tap('😀')
  await app.tap('发布')
  await app.see('服务器开小差')
  await app.settled()
  await app.tap('发布')
  await app.see(/^回复.+:<b>问过了<\/b>😀$/)
  expect(await field(app).inputValue()).toBe('')

  await app.tap(/我也想问这个$/)
  await expect.poll(() => field(app).getAttribute('placeholder')).toMatch(/^回复 /)
  await app.type('评论内容', '只给这一位')
  // A tap beside the bar closes it. That must clear the text and also the person answered, or the
  // next comment would go out as a reply to somebody it wasn't meant for.
  await app.page.touchscreen.tap(200, 200)
  await expect.poll(() => field(app).inputValue()).toBe('')
  await say(app, '另起一条')
  await app.see('全部评论 30')
  // Three sends were made: the reply that failed, the same reply again, and the new comment. The
  // first is skipped here.
  const [, reply, comment] = await bodies(app, '/circle/comment')
  // The third reply was answered, and the comment above the three is named.
  const { commentId, replyId } = reply as { commentId: number; replyId: number }
  // The ids run on from a comment to its replies: with the comment at n, the third reply is n + 3.
  expect(replyId - commentId).toBe(3)
  // toEqual allows no further fields, so a commentId or replyId left over from the closed bar
  // would fail here.
  expect(comment).toEqual({ circleId: '1', dynamicId: '3101', topicId: '101', content: '另起一条' })

  await button(app, '另起一条', '评论操作').tap()
  await app.tap('删除回复')
  await app.see('全部评论 29')
  await app.miss('另起一条')
})

test('who is answered next stays so when the reply before has arrived', async () => {
  const app = await openApp({ path: GUIDE, user: 'member' })
  await app.tap('展开3条回复')
  await app.tap(/建议先问问医生$/)
  // The first reply is kept waiting while the bar is closed and another person is picked. Only
  // then is it let through, and its arrival must not clear the choice made in the meantime.
  const sent = await app.hold('POST /circle/comment')
  await say(app, '问过了')
  await app.page.touchscreen.tap(200, 200)
  await app.tap(/我也想问这个$/)
  sent()
  await app.see(/:问过了$/)
  await say(app, '我也是')
  await app.see(/:我也是$/)
  const [first, second] = (await bodies(app, '/circle/comment')) as { replyId?: number }[]
  // The second send must still be a reply, and to somebody else than the first. Without this line
  // a missing replyId would pass the next check, as undefined differs from any id too.
  expect(second!.replyId).toBeTruthy()
  expect(second!.replyId).not.toBe(first!.replyId)
})

test('a comment goes once, however late its answer, and is seen though that gets lost', async () => {
  const app = await openApp({ path: GUIDE, user: 'member' })
  await app.tap('展开3条回复')
  await app.tap(/建议先问问医生$/)
  const sent = await app.hold('POST /circle/comment')
  await say(app, '问过了')
  await app.page.touchscreen.tap(200, 200)
  // Coming back to the same person while the reply is still under way, and publishing once more,
  // must not send it again. The single body counted below proves it.
  await app.tap(/建议先问问医生$/)
  await app.tap('发布')
  sent()
  await app.see(/:问过了$/)
  await app.see('全部评论 29')
  await app.settled()
  expect(await bodies(app, '/circle/comment')).toHaveLength(1)
  for (const text of ['再问一句', '另起一条']) {
    // With late, the comment reaches the back end and only its answer is an error. The page has to
    // show the comment all the same, first as a reply and in the second round as a comment of its
    // own.
    await app.fail('POST /circle/comment', { status: 504, late: true, times: 1 })
    if (text === '再问一句') await app.tap(/建议先问问医生$/)
    await say(app, text)
    await holding(app, text).waitFor()
    await app.page.touchscreen.tap(200, 200)
  }
})

test("somebody else's comment is reported once; a shared post's report becomes a work order", async () => {
  const app = await openApp({ path: GUIDE, user: 'vip' })
  const menu = app.screen.getByRole('button', { name: '评论操作' }).first()
  await menu.tap()
  await app.tap('举报')
  await app.tap('垃圾广告信息')
  await app.type(/请详细说明原因/, '像是广告')
  await app.tap('举报')
  await app.see('举报成功')
  await menu.tap()
  await app.see('已举报')
  // toMatchObject lets single bodies carry more fields but still compares the length of the list,
  // so this also proves that only one report was sent. The second look into the menu offers '已举报'
  // instead of another try.
  expect(await bodies(app, '/circle/appeal/v2/doAppeal')).toMatchObject([
    { reportType: 0, type: 1, origin: 0, originId: '3101', appealDescription: '像是广告' },
  ])

  await app.tap('取消')
  await app.tap('更多')
  await app.tap('举报')
  await app.tap('不实信息')
  await app.type(/请详细说明原因/, '夸大效果')
  await app.tap('举报')
  await app.see('举报成功')
  // This report takes another path than the one on a comment: the id of the post and the chosen
  // reason go into the subject, and only the typed words into the content.
  expect(await bodies(app, '/user/new-work-order')).toMatchObject([
    { subject: '举报动态3101：不实信息', content: '夸大效果' },
  ])
})

test("a guest's follow is sent once, after the login that it began", async () => {
  const app = await openApp({ path: `${PAGES}/circles/topicDetail?id=101` })
  const follow = app.screen.getByRole('heading', { name: /换季护肤/ }).getByRole('button')
  await follow.tap()
  await app.see('登录后即可关注话题')
  await logIn(app)
  await expect.poll(() => follow.innerText()).toBe('已关注')
  // Leaving for the search and coming back gives the page a chance to repeat the follow that was
  // waiting for the login. One body in the list below means that it was done with after the first
  // time.
  await app.tap('搜索')
  await app.tap('取消')
  await app.see('话题详情')
  expect(await bodies(app, '/circle/attention-topic')).toEqual([{ topicId: '101' }])
})

test("a guest's comment waits for the login, and a follow whose prompt was closed is dropped", async () => {
  const app = await openApp({ path: GUIDE })
  await app.tap('关注')
  await app.tap('取消')
  // The follow was given up by closing its prompt, so the login that the comment asks for must not
  // set it off. The comment itself stays in the field and goes with the second tap on '发布'.
  await say(app, '先登录再说')
  await app.see('登录后即可发表评论')
  await logIn(app)
  await app.see('动态详情')
  await app.tap('发布')
  await app.see('全部评论 29')
  expect(await app.requests('/circle/attention-user')).toEqual([])
})

test('a comment goes though he leaves at once and the browser says wrongly that there is no network', async () => {
  const app = await openApp({ path: GUIDE, user: 'member' })
  await app.page.evaluate(() => Object.defineProperty(navigator, 'onLine', { value: false }))
  // The function given to a Promise runs at once, so answer is the real one before anything can
  // call it. Until then requests for the bare path / get no reply, which makes sure that the user
  // has left the page first.
  let answer = () => {}
  const answered = new Promise<void>((done) => (answer = done))
  await app.page.route(
    ({ pathname }) => pathname === '/',
    (route) => answered.then(() => route.continue()),
  )
  await say(app, '写完就走')
  await app.page.touchscreen.tap(200, 200)
  await app.tap('返回')
  await app.see('我的')
  answer()
  await expect.poll(() => bodies(app, '/circle/comment')).toHaveLength(1)
})

test('a comment that finds no network leaves the page as it stood', async () => {
  const app = await openApp({ path: `${PAGES}/dynamicDetail/index?id=3401`, user: 'member' })
  await app.see('还没有评论哦')
  // The whole browser context is cut off here, unlike in the test before, where only
  // navigator.onLine says so. The comment mustn't stay on the page as if it had been sent.
  await app.page.context().setOffline(true)
  await say(app, '等有信号了再说')
  await app.see(/无法链接到网络/)
  await app.settled()
  await app.see('还没有评论哦')
})

test('a circle has its tabs, and a closed one takes no posts', async () => {
  const app = await openApp({ path: `${PAGES}/circles/allCircles`, user: 'member' })
  await app.tap(/^健康饮食/)
  await app.screen.getByRole('heading', { level: 1, name: '健康饮食' }).waitFor()
  await app.tap('精华')
  await app.see('肠胃小记')
  await app.miss('全麦三明治')
  await app.tap('返回')
  await app.tap(/^运动打卡/)
  await app.see('晨跑五公里')
  expect(await app.screen.getByRole('tab').allInnerTexts()).toEqual(['动态', '精华'])
  await app.tap('返回')
  await app.tap(/^官方资讯/)
  await app.tap('发布动态')
  await app.see('您没有发布动态的权限')
})

test('videos play one at a time, with three players at most, to the end of the list', async () => {
  const app = await openApp({
    path: `${PAGES}/circles/videoDetail?id=3201`,
    user: 'member',
    // A touch asks for the next ones again: a single video can't be scrolled.
    failing: { 'GET /circle/dynamic/:id/next': { status: 500, times: 1 } },
  })
  // Names the files that are really running: not paused, and with enough data to go on, which is a
  // readyState above 2. As it returns a list, comparing it with one name also proves that no
  // second video plays.
  const playing = () =>
    app.page
      .locator('video')
      .evaluateAll((all: HTMLVideoElement[]) =>
        all.filter((one) => !one.paused && one.readyState > 2).map(({ src }) => src.split('/').pop()),
      )
  const inView = app.screen.locator('.pager > :not([inert])')
  // Moves on by exactly one screen, after the page has come to rest so that the next video is in
  // place. It then waits until that one alone plays and checks that no more than three video
  // elements exist.
  async function swipeTo(number: number) {
    await app.settled()
    await app.screen.locator('.pager').evaluate((pager) => pager.scrollBy(0, pager.clientHeight))
    await expect.poll(playing).toEqual([`${number}.mp4`])
    expect(await app.page.locator('video').count()).toBeLessThanOrEqual(3)
  }
  await expect.poll(playing).toEqual(['1.mp4'])

  await inView.getByText('写下你的评论').tap()
  await app.fail('POST /circle/comment', { status: 500, times: 1 })
  await say(app, '真好看')
  await app.see('服务器开小差')
  const count = inView.getByRole('button', named('评论'))
  // The count may move only with a comment that arrived: 2 after the failed send, 3 after the
  // repeated one, and 4 after another from the opened list.
  expect(await count.innerText()).toBe('2')
  await app.tap('发布')
  await expect.poll(() => count.innerText()).toBe('3')
  await count.tap()
  await app.see('真好看')
  await say(app, '再说一句')
  await app.see('再说一句')
  await app.tap('关闭')
  await expect.poll(() => count.innerText()).toBe('4')

  await app.tap(inView.getByText('相关内容'))
  await app.tap(/^玻尿酸补水面霜/)
  await app.see('加入购物车')
  // The product page lies over the video, which must fall silent meanwhile and play again once
  // both the page and the list of goods are closed.
  expect(await playing()).toEqual([])
  await app.back()
  await app.tap('关闭')
  await expect.poll(playing).toEqual(['1.mp4'])

  await swipeTo(2)
  await swipeTo(3)
  await app.see('血糖<6.1，心率>60')
  await app.tap('更多')
  await app.tap('删除动态')
  await app.tap('是')
  // No swipe here: deleting the third video must bring the fourth into its place and start it.
  await expect.poll(playing).toEqual(['4.mp4'])
  await swipeTo(5)
  await swipeTo(6)
  await app.see('没有视频了')
})

test('an uploaded video stands alone, and one that the browser cannot play says so', async () => {
  await needs('a player that tells what it cannot play')
  const app = await openApp({ path: `${PAGES}/circles/publish?circleId=3&circleName=运动打卡`, user: 'member' })
  await app.type(/分享你的真实体验/, '跳绳一千下')
  await pick(app, '添加视频', 'rope.mov')
  await app.see('上传成功')
  // A post takes either pictures or one video, so once the video is uploaded no button for adding
  // is left.
  expect(await app.screen.getByRole('button', { name: /^添加/ }).count()).toBe(0)
  await app.tap('发布')
  await app.see('敏感肌换季指南，照着做就行')
  await app.tap('跳绳一千下')
  await app.see('这个视频无法在这里播放')
  expect(await bodies(app, '/circle/dynamic')).toMatchObject([
    { type: '3', dynamicUrls: expect.stringMatching(/^[^,]+\.mov$/) },
  ])
})

test('attachments say how they opened, and a link shows its host', async () => {
  const app = await openApp({
    path: GUIDE,
    user: 'member',
    // The linked site is answered with an empty page by the test itself, so nothing depends on the
    // network outside. The address in the iframe is still compared in full, as its query with the
    // & must come through unchanged.
    prepare: (page) => page.route('https://example.com/**', (route) => route.fulfill({ body: '' })),
  })
  await app.tap(/^七天记录表/)
  await app.see('无法打开的文件，已下载到手机内存中')
  await app.tap(/^手法演示/)
  await app.tap('保存视频')
  await app.see('保存成功')
  await app.tap('关闭')
  await app.tap('皮肤科医生的换季建议')
  await app.see('网页由 example.com 提供')
  expect(await app.screen.locator('iframe').getAttribute('src')).toBe(
    'https://example.com/skin-care?season=spring&part=1',
  )
})

test('the own page: comments with their replies, the collection, fans', async () => {
  const app = await openApp({ path: `${PAGES}/myHome/index`, user: 'member' })
  const said = { user: 'member', dynamicId: 3101, content: '加我领内部价' }
  // The inner call writes a comment straight into the back end and returns its id, and the outer
  // one bans it. Even its own author must then see only the notice, not the words.
  await app.backEnd('ban-comment', { id: ((await app.backEnd('comment', said)) as { id: number }).id })
  await app.screen.getByRole('tab', { name: '评论' }).tap()
  await app.see('该评论已被管理员封禁，无法查看')
  await app.miss(said.content)
  await app.tap('收藏了，周末试试')
  await app.see('评论详情')
  await app.tap('一起打卡呀')
  await say(app, '好呀')
  await app.see(/：\s+一起打卡呀/)
  await app.tap('关闭')

  await app.screen.getByRole('tab', { name: '收藏' }).tap()
  await button(app, '冷泡一壶陈皮白茶', '更多').tap()
  await app.tap('取消收藏')
  await app.miss('冷泡一壶陈皮白茶')
  await app.see('肠胃小记')
  await app.see('该评论已被删除，无法查看')
  await app.see('该评论已被封禁，无法查看')
  await app.miss(/出一箱临期坚果|加我领内部价/)
  // A banned post in the collection may show neither its words nor a picture that leads to it. Its
  // menu still lets the member take it out of the collection but no longer offers to share it.
  expect(await holding(app, '该评论已被封禁').locator('a img').count()).toBe(0)
  await button(app, '该评论已被封禁', '更多').tap()
  await app.see('取消收藏')
  await app.miss('分享')
  await app.tap('取消')

  await app.tap(/^25\s*粉丝$/)
  await app.see('共25个粉丝')
  await app.screen.getByRole('button', { name: '已关注' }).first().tap()
  await app.see('是否取消关注？')
  await app.tap('确定')
  await app.see('已取消关注')
  await app.tap('返回')
  await app.see(/^4\s*关注$/)
})

test("an official account's articles are liked and commented in place", async () => {
  const TITLE = '滨江旗舰店周末开放日'
  const app = await openApp({ path: `${PAGES}/myHome/index?userId=140000300`, user: 'member' })
  await button(app, TITLE, '点赞').tap()
  await expect.poll(() => button(app, TITLE, '点赞').getAttribute('aria-pressed')).toBe('true')
  await button(app, TITLE, '评论').tap()
  await app.screen.getByRole('button', { name: '赞这条评论' }).first().tap()
  await say(app, '周六见')
  await button(app, '周六见', '评论操作').tap()
  await app.tap('删除评论')
  await app.see('该评论已被删除，无法查看')
  // The account's list names neither its circle nor its topic.
  const place = { circleId: '4', topicId: '112', dynamicId: '3301' }
  // The two likes share one path and arrive in the order of the taps. The post's like names just
  // the place; the comment's like carries a commentId as well, and that one must be a string.
  expect(await bodies(app, '/circle/like')).toEqual([place, { ...place, commentId: expect.any(String) }])
  expect(await bodies(app, '/circle/comment')).toEqual([{ ...place, content: '周六见' }])
})

test('the search keeps ten different words, and each tab ends by itself', async () => {
  const app = await openApp({ path: `${PAGES}/homeSearch`, user: 'member' })
  const box = app.screen.getByRole('searchbox')
  await app.see('大家都在搜')
  await box.press('Enter')
  await app.see('相关话题')
  await app.tap('用户')
  await app.see('暂无搜索结果')
  await app.tap('话题')
  await app.see('换季护肤')
  // Enter was pressed in an empty field, yet the request carries a word: the search falls back on
  // a suggested one, and keywordType goes along with it.
  expect((await app.requests('/circle/circle/search/dynamic'))[0]!.query).toMatchObject({ q: '换季', keywordType: '1' })
  // Eleven entries with '五' twice. A repeated word moves to the front instead of being listed
  // again, so ten remain, newest first, with '五' ahead of '十' and missing between '六' and '四'.
  for (const word of [...'一二三四五六七八九十', '五']) {
    await box.fill(word)
    await box.press('Enter')
  }
  await app.tap('取消')
  await app.see('历史搜索')
  expect((await app.screen.locator('.earlier-words').first().locator('.one-line').allInnerTexts()).join('')).toBe(
    '五十九八七六四三二一',
  )
})

test('the goods of a shared post can be bought', async () => {
  const app = await openApp({
    path: `${PAGES}/circles/relatedGoods?id=3101`,
    user: 'member',
  })
  await app.see(/来自.+的分享推荐/)
  await button(app, '玻尿酸补水面霜', '立即购买').tap()
  await app.see('购买数量')
})

test('a post whose answer gets lost is there once', async () => {
  // The post is stored but its answer comes back as a 502. The app has to find out that it is
  // there and go on as if published; the counts at the end allow one request for the post and one
  // for the comment.
  const lost = { status: 502, late: true, times: 1 } as const
  const app = await openApp({
    path: `${PAGES}/circles/publish?circleId=3&circleName=运动打卡`,
    user: 'member',
    failing: { 'POST /circle/dynamic': lost },
  })
  await app.type(/分享你的真实体验/, '只发一次')
  await app.tap('发布')
  await app.see('敏感肌换季指南，照着做就行')
  await app.tap('只发一次')
  await say(app, '也只说一次')
  await app.see('全部评论 1')
  expect(await field(app).inputValue()).toBe('')
  expect([(await bodies(app, '/circle/dynamic')).length, (await bodies(app, '/circle/comment')).length]).toEqual([1, 1])
})

test("a check-in in yesterday's words that never arrived is not called published", async () => {
  const path = `${PAGES}/circles/publish?circleId=3&circleName=运动打卡`
  const app = await openApp({ path, user: 'member' })
  await app.type(/分享你的真实体验/, '今日打卡')
  await app.tap('发布')
  await app.see('敏感肌换季指南，照着做就行')
  // A day is 24 * 60 = 1440 minutes. The same words were published before it passed, so looking
  // for a post with equal text would find yesterday's and wrongly take the new one for stored.
  await app.backEnd('clock', { minutes: 24 * 60 })
  const today = await app.another({ path, user: 'member' })
  // Without late the post never reaches the back end. The failure is set through the first phone
  // but meets the second, as both talk to the same back end.
  await app.fail('POST /circle/dynamic', { status: 502, times: 1 })
  await today.type(/分享你的真实体验/, '今日打卡')
  await today.tap('发布')
  await today.see('服务暂时不可用，请稍后再试')
  await today.screen.locator('[aria-busy=true]').waitFor({ state: 'detached' })
  expect(await today.screen.getByPlaceholder(/分享你的真实体验/).inputValue()).toBe('今日打卡')
})

test('a draft that never arrived is not taken for an earlier one with other pictures', async () => {
  const app = await openApp({
    path: SQUARE,
    user: 'member',
    failing: { 'GET /user/app-push-message/haveRead': { status: 500 } },
  })
  // Neither draft has any text, so only the pictures tell them apart. A lost save that was
  // compared by text alone would pass for the first draft, and the new pictures would be gone.
  async function leaveWith(...pictures: string[]) {
    await app.tap('发布动态')
    await pick(app, '添加图片', ...pictures)
    await app.settled()
    await app.see('上传成功')
    await app.tap('返回')
    await app.tap('保存草稿')
  }
  await leaveWith('a.png')
  await app.see('草稿已保存')
  await app.fail('POST /circle/draft', { status: 502, times: 1 })
  await leaveWith('b.png', 'c.png')
  await app.settled()
  await app.tap('返回')
  await app.tap('保存草稿')
  await app.see('敏感肌换季指南，照着做就行')
  // One body for the first draft, one for the save that failed, and one for its repetition by
  // hand.
  expect(await bodies(app, '/circle/draft')).toHaveLength(3)
})

test('nobody is asked to keep a draft that is on its way', async () => {
  const app = await openApp({ path: `${PAGES}/circles/publish`, user: 'member' })
  await app.type(/分享你的真实体验/, '早上的露水')
  const kept = await app.hold('POST /circle/draft')
  await app.tap('返回')
  await app.tap('保存草稿')
  await expect.poll(() => bodies(app, '/circle/draft')).toHaveLength(1)
  // Going back a second time while the save is still held must not raise the question again. The
  // save is let through only after that, and its success is still reported.
  await app.back()
  await expect.poll(() => app.screen.getByText('保存到草稿箱？').count()).toBe(0)
  kept()
  await app.see('草稿已保存')
})

test('a draft that is published while the line breaks is told as published, and as nothing else', async () => {
  const app = await openApp({ path: `${PAGES}/circles/DraftBox`, user: 'member' })
  await app.fail('PUT /circle/draft/:id', { drop: true, late: true, times: 1 })
  await app.tap(app.screen.getByRole('button', { name: '发布' }).first())
  await app.see('发布成功')
  // Reads the messages collected in window.said instead of the screen, so one that had already
  // disappeared would be found too.
  expect((await app.page.evaluate(() => window.said)).map(({ text }) => text)).not.toContain('草稿不存在')
})

test('who comes to a circle by its address can post at once', async () => {
  const path = `${PAGES}/circles/circleDetail?circleId=1`
  // The circle's own data takes five seconds. Writing must be possible before it arrives, with the
  // circle known from the address, and its name has to appear in the form afterwards.
  const app = await openApp({ path, user: 'member', failing: { 'GET /circle/circle/:id': { delay: 5000 } } })
  await app.tap('发布动态')
  await app.type(/分享你的真实体验/, '早')
  await app.see('好物分享')
})

test('a post that outlives the phone keeps its circle, and is gone once it’s published', async () => {
  const path = '/pages/ecologyCircle/circles/publish'
  const app = await openApp({ user: 'member', path })
  await app.tap(/发布到/)
  await app.settled()
  await app.tap('好物分享')
  await app.type('分享你的真实体验和想法…', '早上的露水')
  // Going to a blank page ends the app without its own way back, so no question about a draft is
  // asked. The browser context stays the same, and what the app stored in it must bring back both
  // the circle and the text.
  await app.page.goto('about:blank')
  await app.page.goto(`${inject('app')}${path}`)
  await app.see('好物分享')
  await expect.poll(() => app.screen.getByPlaceholder('分享你的真实体验和想法…').inputValue()).toBe('早上的露水')
  await app.tap('发布')
  await app.see('发布成功')
  // Wait until everything is finished before leaving, so that the last visit shows the state after
  // the publishing and not one from the middle of it.
  await app.settled()
  await app.page.goto('about:blank')
  await app.page.goto(`${inject('app')}${path}`)
  await app.settled()
  expect(await app.screen.getByPlaceholder('分享你的真实体验和想法…').inputValue()).toBe('')
})

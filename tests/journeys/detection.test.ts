/*
 * Plays the health tests that judge photos of tongue, face or hands, from buying a count to
 * reading the report. A test goes from count to photos to submission, then the app asks for the
 * record until the analysis ends; an inquiry puts questions in between and sends the answers
 * together. The state of a running test lies partly in localStorage, which windows of one phone
 * share. So many tests reload, leave, open a second window or lose an answer at a bad moment, and
 * then check that the right person's test goes on. The bodies of the submissions show whether
 * something was sent twice.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { withFakeCamera } from './browser'
import { openApp, type App } from './phone'

// This runs while the module loads, ahead of the tests. A test that needs a phone without a camera
// has to override getUserMedia itself.
withFakeCamera()

const CAMERA = '/pages/detection/detection/detection'
/**
 * The type stands both in the id and in the query: report(1) opens the record whose id begins with
 * 5eed1000, with type=1.
 */
const report = (type: number) =>
  `/pages/detection/handResult/handResult?detectionId=5eed${type}000-7c1e-4b5a-9d20-6f3a8e41c7b9&type=${type}`
/**
 * The path is matched from its start, so ai-tongue-records also finds the requests that carry an
 * id behind it.
 */
const sent = async (app: App, path: string) => (await app.requests(`/mall/tongue/${path}`)).map(({ body }) => body)
/**
 * Spreading copies the stored entries into a plain object. The result is one string in which keys
 * and values can be searched alike.
 */
const stored = (app: App) => app.page.evaluate(() => JSON.stringify({ ...localStorage }))

async function photograph(app: App) {
  await app.tap('拍照')
  await app.tap('提交检测')
}
/**
 * The file is a plain square of one colour, so two photos differ if their backgrounds do. The
 * bytes are PNG whatever the name says: hand.gif is declared as image/gif and can be refused only
 * by its name or declared type.
 */
async function fromAlbum(app: App, name: string, background = '#c98') {
  const buffer = await sharp({ create: { width: 64, height: 64, channels: 3, background } })
    .png()
    .toBuffer()
  // The wait starts before the tap and is awaited after it, so the event can't slip by in between.
  const chooser = app.page.waitForEvent('filechooser')
  await app.tap('相册')
  await (await chooser).setFiles({ name, mimeType: `image/${name.split('.')[1]}`, buffer })
}

test('without a count the shutter leads to the purchase, and the paid count to a report with its video', async () => {
  const app = await openApp({ user: 'vip', path: '/pages/detection/detection' })
  await app.tap(/AI舌诊/)
  await app.see('可用次数：0')
  await app.tap('拍照')
  await app.tap('去购买')
  await app.see('共1次')
  await app.screen.getByRole('button', { name: '增加' }).first().tap()
  // The price changes while the page still shows the old one. The first tap must therefore stop
  // and show the new total, and only the second one leads to payment.
  await app.backEnd('detection-kind', { type: 0, price: 2500 })
  await app.tap('立即购买')
  await app.see('检测价格已变更')
  await app.see('合计:¥ 40')
  await app.settled()
  await app.tap('立即购买')
  await app.tap(/^储值支付/)
  await app.tap('确认支付')
  for (const digit of '123456') await app.tap(digit)
  await app.tap('确定')
  await app.see('成功付款￥40')
  await app.tap('去检测')
  // Two counts were bought, one at first and one added. The photo below uses one, which leaves the
  // 1 that is checked at the end.
  await app.see('可用次数：2')
  await photograph(app)
  await app.see('示例结果')

  await app.tap('生成视频')
  await app.see('视频生成中')
  await app.screen.locator('video[src*="/dev/clips/"]').waitFor()
  // One request with exactly two strings is expected; a repeated request would make the outer list
  // longer.
  expect(await sent(app, 'imageTransformVideo')).toEqual([[expect.any(String), expect.any(String)]])
  await app.back()
  await app.tap('调理方案')
  await app.see('饮食调理')
  await app.tap('返回')
  await app.see('可用次数：1')
})

test('whoever has paid for a count himself buys the next one unasked, and is led to the order that he leaves unpaid', async () => {
  const path = '/pages/detection/detectionPurchase/detectionPurchase'
  const app = await openApp({ user: 'vip', path })
  await app.tap('立即购买')
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
  await app.see(/成功付款/)
  await app.page.goto(new URL(path, app.page.url()).href)
  await app.tap('立即购买')
  await app.see('支付方式')
  // Leaving the payment doesn't undo the order that the tap before has created, so the way back
  // leads to it.
  await app.back()
  await app.see('待付款')
})

test.each([
  ['the camera', 'detection/detection', 0, '拍照', '提交检测'],
  ['an inquiry', 'aiIntelligent/aiIntelligent', 3, '开始检测', /检测人/],
])('%s begins with the count that was bought on another phone', async (_, route, type, button, then) => {
  const here = await openApp({ user: 'vip', path: `/pages/detection/${route}` })
  // This page has read zero before the purchase and isn't reloaded. The tap itself must find out
  // about the new count instead of trusting the number on the screen.
  await here.see(/可用次数：\s*0/)
  const path = `/pages/detection/detectionPurchase/detectionPurchase?type=${type}`
  const there = await here.another({ user: 'vip', path })
  await there.tap('立即购买')
  await there.tap(/^储值支付/)
  await there.tap('确认支付')
  for (const digit of '123456') await there.tap(digit)
  await there.tap('确定')
  await there.see(/成功付款/)
  await here.tap(button)
  await here.see(then)
})

test('without a camera the album serves; a failed upload keeps the photos, and a failed analysis the count', async () => {
  const app = await openApp({
    user: 'member',
    path: `${CAMERA}?type=hand`,
    failing: { 'POST /mall/tongue/upload': { status: 502 } },
    prepare: (context) =>
      context.addInitScript(() => {
        // NotAllowedError is the name browsers use when the camera is denied. The script is added
        // before the page loads, so the app meets the refusal at its first attempt.
        MediaDevices.prototype.getUserMedia = () => Promise.reject(new DOMException('', 'NotAllowedError'))
      }),
  })
  await app.see('无法使用相机')
  await fromAlbum(app, 'hand.gif')
  await app.see('请上传png,jpg,jpeg格式图片')
  await fromAlbum(app, 'left.png')
  await app.see('重拍')
  await fromAlbum(app, 'right.png', '#dba')
  await app.tap('提交检测')
  await app.see('照片上传失败')
  await app.tap('好的')
  // With the upload failed there is nothing to analyse, so no submission may go out, and the two
  // photos must remain for the next try.
  expect(await sent(app, 'submit')).toEqual([])

  await app.fail('POST /mall/tongue/upload')
  await app.backEnd('detection', { ends: 'failed' })
  await app.tap('提交检测')
  await app.see('照片不够清晰')
  await app.tap('好的')
  await app.miss('提交检测')
  await app.see('可用次数：2')
  // The two photos travel as one text joined by a comma: the pattern wants something on both sides
  // and no second comma. The list has a single entry because the first attempt ended at the
  // upload.
  expect(await sent(app, 'submit')).toEqual([{ type: 4, file: expect.stringMatching(/^[^,]+,[^,]+$/) }])
})

test('the constitution test asks sex and age, takes the photo, and its report leads back to the start', async () => {
  const app = await openApp({ user: 'member', path: '/pages/detection/aiTesting/aiTesting' })
  await app.tap('开始检测')
  await app.tap('确认')
  await app.see('请选择性别')
  await app.tap('男性')
  await app.tap('确认')
  await app.tap('确定')
  await app.tap('开始舌诊')
  await photograph(app)
  await app.tap('查看报告')
  await app.see('男 · 30岁')
  await app.tap('展开主要表现')
  await app.see(/^2\./)
  await app.tap('查看详情')
  await app.see('苔色')
  await app.miss('调理方案')
  await app.tap('返回')
  await app.see('健康状态')
  await app.tap('返回')
  await app.see('可用次数：1')
})

test('the constitution test outlasts a reload at each step, a way back and a slow analysis, and takes one count', async () => {
  const app = await openApp({
    user: 'member',
    path: '/pages/detection/aiTesting/aiTesting',
    prepare: (context) => context.clock.install(),
  })
  await app.tap('开始检测')
  await app.tap('女性')
  await app.tap('确认')
  await app.see('请先选择您的年龄')
  await app.comeBack()
  await app.tap('确定')
  await app.see('开始舌诊')
  await app.comeBack()
  await app.tap('开始舌诊')
  const release = await app.hold('POST /mall/tongue/submit')
  await photograph(app)
  // The submission has reached the back end but its answer is held, so the way back is taken in
  // the middle of it.
  await expect.poll(() => sent(app, 'submit')).toHaveLength(1)
  await app.tap('返回')
  await app.see('提交检测')

  const record = 'GET /mall/tongue/ai-tongue-records/:id'
  // The record must fail before the submission is released, or the analysis could finish before
  // the reload.
  await app.fail(record, { status: 500 })
  release()
  await expect.poll(() => sent(app, 'ai-tongue-records')).not.toEqual([])
  await app.page.reload()
  await app.see('正在智能分析')
  await app.tap('返回')
  const again = app.screen.getByRole('button', { name: '重新获取' })
  // Each try moves the page's clock on by two seconds and runs the timers due in that time. So the
  // app uses up its own waiting and offers the button long before real time would get there.
  const isOffered = async () => {
    await app.page.clock.runFor(2000)
    return again.count()
  }
  await expect.poll(isOffered, { timeout: 60_000 }).toBe(1)
  await app.fail(record)
  await app.tap('重新获取')
  await app.tap('查看报告')
  await app.see('女 · 30岁')
  // Two reloads, the way back and the manual retry all lie behind this, and the photo was still
  // submitted once.
  expect(await sent(app, 'submit')).toHaveLength(1)
})

test('two people who are tested in two windows each get their own report', async () => {
  const path = '/pages/detection/aiTesting/aiTesting'
  const his = await openApp({ user: 'member', path })
  const hers = (await his.window(path)) as App
  // Both windows are brought as far as the camera before either photographs, so his and her sex
  // and age exist side by side in the shared storage.
  for (const [window, sex] of [
    [his, '男性'],
    [hers, '女性'],
  ] as const) {
    await window.page.bringToFront()
    await window.tap('开始检测')
    await window.tap('确认')
    await window.see('请选择性别')
    await window.tap(sex)
    await window.tap('确认')
    await window.tap('确定')
    await window.tap('开始舌诊')
  }
  await his.page.bringToFront()
  // His record is held back while she submits hers. If the windows shared one place for the
  // current record, his would now open her report. The submissions are counted across both
  // windows, hence one and then two.
  const release = await his.hold('GET /mall/tongue/ai-tongue-records')
  await photograph(his)
  await expect.poll(() => sent(his, 'submit')).toHaveLength(1)
  await hers.page.bringToFront()
  await photograph(hers)
  await expect.poll(() => sent(his, 'submit')).toHaveLength(2)
  await his.page.bringToFront()
  release()
  await his.tap('查看报告')
  await his.see('男 · 30岁')
  await hers.page.bringToFront()
  await hers.tap('查看报告')
  await hers.see('女 · 30岁')
})

/**
 * Leaves the app with one answer given and the second question open; seeing that question proves
 * that the first answer was taken.
 */
async function beginInquiry(app: App) {
  await app.tap('开始检测')
  await app.tap('开始辩证')
  await app.tap('开始舌诊')
  await photograph(app)
  await app.tap('有时')
  await app.see('饭后会腹胀吗？')
}

test('the father does not answer the inquiry that the mother has begun in another window', async () => {
  const path = '/pages/detection/aiIntelligent/aiIntelligent'
  const his = await openApp({ user: 'member', path })
  const hers = (await his.window(path)) as App
  await his.page.bringToFront()
  await his.tap('开始检测')
  await his.tap(his.screen.getByRole('button', { name: '开始辩证' }).first())
  await his.see('开始舌诊')
  await hers.page.bringToFront()
  await beginInquiry(hers)
  await his.page.bringToFront()
  // The reload makes his window read the storage again, where her inquiry now lies too. He must
  // stay at his own step.
  await his.page.reload()
  await his.see('开始舌诊')
  await his.miss('饭后会腹胀吗？')
})

test('an inquiry that took the last count survives leaving, a reload, another report and a failed sending', async () => {
  const app = await openApp({ user: 'member', path: '/pages/detection/aiIntelligent/aiIntelligent' })
  await beginInquiry(app)
  await app.page.reload()
  await app.tap('偶尔会')
  await app.tap('返回')
  await app.tap('确认退出')
  // The running inquiry has already taken the last count, so going on with it below must not ask
  // for another.
  await app.see('可用次数：0')
  await app.tap('历史报告')
  await app.tap(/辩证结果/)
  await app.see('健康状态')
  await app.tap('返回')
  await app.see('检测记录')
  await app.tap('返回')
  await app.tap('开始检测')
  await app.see('上次还有未完成的检测')
  await app.see('林建国')
  // Back closes only the question about the unfinished test. The inquiry stays, and the next tap
  // asks again.
  await app.back()
  await app.miss('上次还有未完成的检测')
  await app.tap('开始检测')
  await app.tap('继续检测')
  await app.tap('多梦易醒')

  // Only the first sending fails. The answers must be kept on the phone for 重新发送, and the analysis
  // must not be shown as running meanwhile.
  await app.fail('POST /mall/tongue/questionReply/:id', { status: 500, times: 1 })
  await app.tap('怕冷')
  await app.see('回答还没有发送成功')
  await app.miss('正在智能分析')
  await app.tap('重新发送')
  await app.tap('查看完整报告')
  await app.see('林建国 · 男 · 61岁')
  // All four answers go in one list, numbered from 1: 有时 was given before the reload and is still
  // first, 怕冷 is number 4.
  expect((await sent(app, 'questionReply')).at(-1)).toEqual(
    ['有时', '偶尔会', '多梦易醒', '怕冷'].map((answerCode, i) => ({ questionIndex: i + 1, answerCode })),
  )
  // Once the answers have arrived, neither they nor the record's id may stay behind in the
  // storage.
  expect(await stored(app)).not.toMatch(/questionData|ai-detectionid-iq/)
})

test('nobody is asked again after a reload, though the server takes a while to heed the answers', async () => {
  const app = await openApp({ user: 'member', path: '/pages/detection/aiIntelligent/aiIntelligent' })
  let asking: unknown
  // Once a record with questions has come, later requests get that same record back, as if the
  // server hadn't yet read the answers. The app must rely on what it sent itself. The reload can
  // cut off a request being answered here, so that error is ignored.
  await app.page.route(/ai-tongue-records\/[^/]+$/, async (route) => {
    const response = await route.fetch()
    const json = await response.json()
    if (json.data.inquiryJson) asking = json
    await route.fulfill({ response, json: asking ?? json }).catch(() => {})
  })
  await beginInquiry(app)
  for (const answer of ['偶尔会', '多梦易醒', '怕冷']) await app.tap(answer)
  await app.see('正在智能分析')
  await app.comeBack()
  await app.see('正在智能分析')
  // From here on the real records come through again, and the analysis can end.
  await app.page.unrouteAll({ behavior: 'ignoreErrors' })
  await app.tap('查看完整报告')
  await app.see('健康状态')
  expect(await sent(app, 'questionReply')).toHaveLength(1)
})

test('each of a family that shares a phone goes on with his own inquiry', async () => {
  const app = await openApp({ user: 'member', path: '/pages/detection/detectionPurchase/detectionPurchase?type=3' })
  await app.tap('立即购买')
  await app.tap('支付宝')
  await app.tap('确认支付')
  await app.see('本地环境，不会真的扣款')
  await app.tap('确认支付')
  await app.see(/成功付款/)
  await app.page.goto(new URL('/pages/detection/aiIntelligent/aiIntelligent', app.page.url()).href)
  const choose = (nth: number) => app.tap(app.screen.getByRole('button', { name: '开始辩证' }).nth(nth))
  // Begins an inquiry for the person at that place in the list, answers one question and leaves.
  // It ends with 开始检测 tapped again, so the caller goes on at the question about the unfinished
  // test.
  async function beginAndLeave(nth: number, answer: string) {
    await choose(nth)
    await app.tap('开始舌诊')
    await photograph(app)
    await app.tap(answer)
    await app.see('饭后会腹胀吗？')
    await app.tap('返回')
    await app.tap('确认退出')
    await app.tap('开始检测')
  }
  await app.tap('开始检测')
  await beginAndLeave(0, '有时')
  await app.see('林晓月')
  await app.tap('重新开始')
  await choose(0)
  await app.see('开始舌诊')
  await app.tap('返回')
  await app.tap('开始检测')
  await app.tap('重新开始')
  await beginAndLeave(1, '经常')
  await choose(0)
  await app.see('上次还有未完成的检测')
  await app.tap('继续检测')
  await app.see('饭后会腹胀吗？')
  // The first person answered 有时 and the second 经常, so this text tells whose inquiry has been
  // opened.
  await app.see('有时')
  await app.tap('返回')
  await app.tap('确认退出')
  // The third person is added directly at the back end, without going through the form.
  await app.call('POST /mall/tongue/ai-tongue-user', { name: '周小雨', sex: 2, age: 30, height: 160, weight: 50 })
  await app.tap('开始检测')
  // Both counts are taken: a third hears so before she takes photos.
  await choose(0)
  await app.tap('我再想想')
  // The new person stands first in the list, so the one who answered 有时 has moved from place 0 to
  // 1. Deleting him must not delete his paid inquiry.
  await app.tap(app.screen.getByRole('button', { name: '删除' }).nth(1))
  await app.tap('确定')
  await app.see('删除成功')
  await app.tap('返回')
  await app.tap('开始检测')
  await app.see('已删除的检测人')
  await app.tap('继续检测')
  await app.see('有时')
})

test('a count is not lost to a lost answer, to leaving the camera during the analysis, or to a second thought', async () => {
  const app = await openApp({ user: 'member', path: '/pages/detection/aiIntelligent/aiIntelligent' })
  await app.tap('开始检测')
  await app.tap('开始辩证')
  await app.tap('开始舌诊')
  // The submission arrives and its answer is lost, so the app can't know whether a count was taken
  // and has to say so.
  await app.fail('POST /mall/tongue/submit', { late: true, drop: true })
  await photograph(app)
  await app.see('没有收到答复，请在「可用次数」查看')
  await app.fail('POST /mall/tongue/submit')
  await app.fail('GET /mall/tongue/ai-tongue-records/:id', { status: 500 })
  await app.page.reload()
  await app.tap('提交检测')
  await app.tap('再次提交')
  // The id of the record must be stored before leaving; without it there would be nothing to
  // return to.
  await expect.poll(() => stored(app)).toContain('ai-detectionid-iq')
  await app.tap('返回')
  await app.see('已发送')
  await app.tap('返回')
  await app.tap('确认退出')
  await app.see('可用次数：0')
  await app.fail('GET /mall/tongue/ai-tongue-records/:id')
  await app.tap('开始检测')
  await app.tap('重新开始')
  // Starting over is called off here, and that must leave the old inquiry to be continued.
  await app.tap('我再想想')
  await app.miss('可用次数不足')
  await app.tap('开始检测')
  await app.tap('继续检测')
  await app.see('最近容易感到疲乏吗？')
})

test('a paid inquiry whose answer got lost is gone on with hours later; a photo that was taken anew stays away', async () => {
  const path = '/pages/detection/aiIntelligent/aiIntelligent'
  const app = await openApp({ user: 'member', path })
  async function start() {
    await app.page.goto(new URL(path, app.page.url()).href)
    await app.tap('开始检测')
    await app.tap('开始辩证')
    await app.tap('开始舌诊')
  }
  await start()
  // Here the request is dropped without late, unlike further down, where the submission takes
  // effect and only the answer is missing.
  await app.fail('POST /mall/tongue/submit', { drop: true })
  await photograph(app)
  await app.see('没有收到答复')
  await app.tap('重拍')
  await start()
  await photograph(app)
  await app.tap('取消')
  await start()
  await app.fail('POST /mall/tongue/submit', { late: true, drop: true })
  await photograph(app)
  await app.tap('再次提交')
  await app.see('没有收到答复')
  await app.fail('POST /mall/tongue/submit')
  await app.backEnd('clock', { minutes: 5 * 60 })
  await start()
  // No photo is taken this time: the one submitted before is still there five hours later, and
  // submitting it goes straight to the questions without 再次提交.
  await app.tap('提交检测')
  await app.see('最近容易感到疲乏吗？')
})

test('a logout leaves no answer on the phone, and the own report is then a stranger’s', async () => {
  const app = await openApp({ user: 'member', path: '/pages/detection/aiIntelligent/aiIntelligent' })
  await beginInquiry(app)
  expect(await stored(app)).toContain('疲乏')
  const { origin } = new URL(app.page.url())
  await app.page.goto(`${origin}/pages/setting/setting`)
  await app.tap('退出登录')
  await app.tap('确定')
  // Clearing goes on for a moment after the tap, so the storage is polled until both the
  // question's text and the record's id are gone.
  await expect.poll(() => stored(app)).not.toMatch(/疲乏|ai-detectionid-iq/)
  await app.page.goto(origin + report(3))
  await app.see('健康状态')
  await app.miss('林晓月')
})

test.each([
  ['a guest', undefined],
  ['another member', 'fresh'],
])('%s who is sent the link of a face report never gets its photo', async (_, user) => {
  const owner = await openApp({ user: 'member', path: report(1) })
  await owner.tap('关闭提示')
  await owner.miss('分享的照片会打马赛克')
  await owner.tap('分享检测结果')
  await owner.tap('复制链接')
  await owner.see('链接复制成功')
  const link = new URL(await owner.page.evaluate(() => navigator.clipboard.readText()))

  // The bodies of the record's answers are collected as they come, because a photo that is hidden
  // on the screen could still have been sent to the phone.
  const answers: Promise<string>[] = []
  const stranger = await owner.another({
    user,
    path: link.pathname + link.search,
    prepare: (context) =>
      context.on('response', (reply) => void (reply.url().includes('ai-tongue-records') && answers.push(reply.text()))),
  })
  await stranger.see('我也去测一测')
  await stranger.see('面色')
  // The joined text must not contain the original's path anywhere and must contain the masked one;
  // with no answers collected it would fail too.
  expect((await Promise.all(answers)).join()).toMatch(/^(?!.*sample\/face).*\/dev\/masked\//)
  expect(await stranger.screen.getByRole('button', { name: '查看照片' }).count()).toBe(0)
  const photo = stranger.screen.getByAltText('已打码的照片').first()
  // A picture that didn't load has a natural width of 0, so the 320 shows that the masked one
  // really arrived.
  await expect.poll(() => photo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(320)
})

test('a tester is added within the limits, edited and deleted', async () => {
  const app = await openApp({ user: 'fresh', path: '/pages/detection/selectTester/selectTester' })
  await app.tap('添加检测人')
  await app.type('姓名', '周小雨')
  await app.type('年龄', '150')
  // A height below zero counts as not filled in, so saving asks for it. The age is cut to the
  // limit instead: 150 turns up as 130 in the list below.
  await app.type('身高', '-3')
  await app.type('体重', '48.5')
  await app.tap('保存')
  await app.see('请填写身高')
  await app.type('身高', '160')
  await app.tap('保存')
  await app.tap('编辑')
  await app.see('编辑检测人')
  // The person's details must not travel to the edit page in its address.
  expect(app.page.url()).not.toContain('data')
  await app.type('体重', '50')
  await app.tap('保存')
  await app.see(/^50$/)
  await app.see(/^130$/)
  await app.tap('删除')
  await app.tap('确定')
  await app.see('暂无检测人')
})

test('an unpaid order is no success, and is cancelled on its own page', async () => {
  const app = await openApp({ user: 'member', path: '/pages/detection/purchaseSuccess/purchaseSuccess?orderId=924' })
  // The pattern accepts 23:50 to 23:59 remaining, which leaves about ten minutes for the test
  // itself to get here.
  await app.see(/剩 23时5\d分\d\d秒 自动关闭/)
  await app.tap('取消订单')
  await app.tap('确认')
  await app.see('订单号：924')
  await app.miss('去支付')
})

test("staff who have paid a customer's order are back in his file, and aren't sent to the tests themselves", async () => {
  const path = '/pages/stemCellsCloud/storeCustomerTeam/userDetails?userId=600010001'
  const staff = await openApp({ user: 'staff', path })
  await staff.tap('订单')
  await staff.tap('健康订单')
  await staff.tap('去支付')
  await staff.tap('支付宝')
  await staff.tap('确认支付')
  await staff.see('本地环境，不会真的扣款')
  await staff.tap('确认支付')
  await staff.see('支付成功')
  // The success message alone isn't enough: the staff member must land in the customer's file,
  // with nothing left to pay there.
  await staff.see('客户详情')
  await staff.miss('去支付')
})

test('the constitution test can be left while the age is asked', async () => {
  const app = await openApp({ user: 'member', path: '/pages/detection/aiTesting/aiTesting' })
  await app.tap('开始检测')
  await app.tap('女性')
  await app.tap('确认')
  await app.see('请选择您的真实年龄')
  await app.back()
  // Back only raises the question whether to leave. Cancelling it returns to the same step, and
  // the second time it is confirmed.
  await app.tap('取消')
  await app.see('请选择您的真实年龄')
  await app.back()
  await app.tap('确认退出')
  await app.see('开始检测')
})

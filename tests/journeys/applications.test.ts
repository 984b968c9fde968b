/*
 * Applies for cooperation and for jobs through the phone's screen, and checks what the screen says
 * against the requests that went out. The tests tap and type by visible words, then read
 * `app.requests` to tell what was really sent from what is merely shown. `app.backEnd` changes the
 * server's side, while `app.hold` and `app.fail` decide how an answer arrives, so these two come
 * before the tap that causes the request.
 */
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp } from './phone'

test('a brand applies with another phone, once a day, and reads why it was rejected', async () => {
  const app = await openApp({
    user: 'member',
    path: '/pages/cooperation/cooperation',
  })
  await app.tap('品牌入驻')
  await app.tap('下一步')
  for (const [field, text] of Object.entries({
    品牌名称: '青禾',
    联系人: '林晓月',
    邮箱地址: 'a@example.com',
    品牌介绍: '好米',
  }))
    await app.type(field, text)
  await app.tap('联系电话')
  await app.type('请输入手机号', '13900003302')
  await app.tap('发送验证码')
  // The countdown, such as 59S, shows that a code has been sent; asking the back end earlier could
  // find none.
  await app.see(/^\d+S$/)
  await app.type('请输入验证码', (await app.backEnd('sms?mobile=13900003302')).code)
  await app.tap('确定')
  await app.see('+86 13900003302')
  await app.tap('提交申请')
  await app.see('合作申请提交成功')
  await app.backEnd('application', { refusal: '品类已满' })
  await app.tap('查看记录')
  await app.see('品类已满')
  expect(
    await app
      .requests('/mall/cooperation/brand-cooperation')
      .then((all) => all.filter(({ method }) => method === 'POST')),
  ).toHaveLength(1)
  await app.tap('合作招商')
  await app.tap('品牌入驻')
  await app.see('请24小时后再申请')
})

test('an application that takes too long can be left, and says when it has arrived', async () => {
  const APPLY = '/mall/cooperation/brand-cooperation'
  const app = await openApp({
    user: 'member',
    path: '/pages/cooperation/cooperation',
    prepare: (context: BrowserContext) => context.clock.install(),
  })
  await app.tap('品牌入驻')
  await app.tap('下一步')
  for (const field of ['品牌名称', '联系人', '品牌介绍']) await app.type(field, '青禾')
  await app.type('邮箱地址', 'a@example.com')
  const release = await app.hold(`POST ${APPLY}`)
  await app.tap('提交申请')
  // The held request must have gone out before the clock jumps and the form is left, or there
  // would be nothing to arrive later.
  await expect.poll(async () => (await app.requests(APPLY)).some(({ method }) => method === 'POST')).toBe(true)
  await app.page.clock.fastForward('00:11')
  await app.page.evaluate(() => history.back())
  await app.see('品牌入驻')
  release()
  await app.see(/可在「我的申请」查看/)
})

test('what was typed for one job is there for another, and is gone once it is sent', async () => {
  const app = await openApp({ user: 'member', path: '/pages/joinUs/joinUs' })
  const apply = (job: string) => app.screen.locator('article', { hasText: job }).last().getByRole('button').tap()
  const writes = async () =>
    (await app.requests('/mall/user/job-recruit-record'))
      .filter(({ method }) => method === 'POST')
      .map(({ body }) => body)
  await apply('门店店长')
  await app.see('提交申请')
  await app.back()
  await apply('门店店长')
  await app.type('申请人姓名', '林晓月')
  await app.back()
  // The lengths of the arrays are compared too, so the first visit, where nothing was typed, must
  // not have written anything.
  await expect.poll(writes).toMatchObject([{ type: 0, userName: '林晓月', phone: '86-13800000001' }])

  await apply('理疗师')
  await app.tap('所在地区')
  await app.settled()
  await app.tap('确定')
  await app.type('详情地址', '文三路 100 号')
  await app.type('自我介绍', '好'.repeat(30))
  await app.tap('提交申请')
  await app.see('请上传本人照片')
  // The listener is set before the tap and awaited after it; set later, it could miss the event.
  const chooser = app.page.waitForEvent('filechooser')
  await app.screen.locator('.upload', { hasText: '本人照片' }).getByRole('button').tap()
  await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer: await app.page.screenshot() })
  await app.screen.locator('.upload img[src*="/dev/files/"]').waitFor()
  await app.tap('提交申请')
  await app.tap('查看记录')
  await app.see('待处理')
  // The draft of type 0 is cut off, and exactly one sent application of type 1 remains. Its name
  // was typed for the other job only.
  expect((await writes()).slice(1)).toMatchObject([{ type: 1, id: '3701', userName: '林晓月', jobTitle: '理疗师' }])

  await app.tap('加入我们')
  await apply('门店店长')
  await expect.poll(() => app.screen.getByLabel('申请人姓名').inputValue()).toBe('')
})

test('whoever wants another job comes straight to the jobs', async () => {
  const app = await openApp({ user: 'member', path: '/pages/joinUs/positionForm?id=1&name=店长' })
  await app.tap('更换职位')
  await expect.poll(async () => (await app.screen.getByText('招聘职位').boundingBox())?.y).toBeLessThan(100)
})

test('a closed cooperation centre says so and leads home; who has applied still sees how it goes', async () => {
  const app = await openApp({ path: '/pages/cooperation/submitSuccess?serviceType=brand', user: 'member' })
  await app.backEnd('openings', { cooperateSwitch: 1 })
  await app.tap('查看记录')
  await app.see('暂无申请记录')
  // Absence proves something only once late answers have had their chance to show.
  await app.settled()
  await app.miss('招聘已关闭')
  await app.tap('返回')
  await app.page.waitForURL('**/tabBar/my')
  await app.page.goto(new URL('/pages/cooperation/cooperation', app.page.url()).href)
  await app.see('招聘已关闭')
  await app.page.waitForURL('**/tabBar/index')
})

test('what was typed is there again though saving it failed, or is still under way', async () => {
  const SAVED = 'POST /mall/cooperation/brand-cooperation'
  const app = await openApp({ user: 'member', path: '/pages/cooperation/cooperation' })
  const begin = async () => {
    await app.tap('品牌入驻')
    await app.tap('下一步')
  }
  const words = () => app.screen.getByLabel('品牌介绍').inputValue()
  await begin()
  // Only the first save fails, so the words that reappear can't have come from it.
  await app.fail(SAVED, { status: 500, times: 1 })
  await app.type('品牌介绍', '山里的米')
  await app.back()
  await begin()
  await expect.poll(words).toBe('山里的米')

  await app.fail(SAVED, { delay: 4000, times: 1 })
  await app.back()
  await begin()
  await expect.poll(words).toBe('山里的米')
  await app.type('品牌介绍', '山里的米，一年一季')
  await app.tap('返回')
  await app.tap('保存')
  await begin()
  await expect.poll(words).toBe('山里的米，一年一季')
  // A request without a body or without this field yields an empty array, which `flatMap` drops.
  const sent = async () =>
    (await app.requests('/mall/cooperation/brand-cooperation')).flatMap(
      ({ body }) => (body as { brandIntroduce?: string } | undefined)?.brandIntroduce ?? [],
    )
  // In order: the save that failed, the same words again in the delayed save, and the changed
  // text.
  await expect.poll(sent).toEqual(['山里的米', '山里的米', '山里的米，一年一季'])
})

/*
 * Leads people who are to be registered at the clinic through identification, health profile,
 * report and booking, and checks who gets to see their data. identify and upload do the steps that
 * several tests or pictures share. stored puts all that the browser keeps into one string, in
 * which the tests search for names, numbers and complaints. The back end also plays the expert and
 * tells the code of a text message, so a test can go on without waiting for anybody.
 */
import { expect, test } from 'vitest'
import { nameContact, tellHabits } from './healthProfile'
import { openApp, type App } from './phone'

const PERSONS = '/mall/stem-cells/reinfusion-persons'
const LIST = '/pages/stemCells/backLosetalentManament'

/**
 * Ends with the tap. What comes next depends on the number, so the caller has to wait for it.
 */
async function identify(app: App, name: string, number: string) {
  await app.see('下一步')
  await app.type('姓名', name)
  await app.type('身份证号', number)
  await app.tap('下一步')
}
/**
 * Chooses one picture per size given, each with so many zero bytes behind the image. A PNG has its
 * own end mark, so decoders ignore what follows, and 0 leaves the picture as it is.
 */
async function upload(app: App, ...sizes: number[]) {
  const picture = await app.page.screenshot({ clip: { x: 0, y: 0, width: 40, height: 40 } })
  // The waiting for the chooser has to start together with the tap, or the event could be missed.
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('上传图片')])
  await chooser.setFiles(
    sizes.map((size, i) => ({
      name: `${i}.png`,
      mimeType: 'image/png',
      buffer: Buffer.concat([picture, Buffer.alloc(size)]),
    })),
  )
}
/**
 * Values that are JSON themselves are escaped once more here, so a pattern for them needs
 * backslashes before the quotes.
 */
const stored = (app: App) =>
  app.page.evaluate(() => JSON.stringify([localStorage, sessionStorage, history.state, location.href]))

// One long way in one app, since each stage needs the record that the one before has made; hence
// the limit of 150 seconds.
test(
  'somebody is registered, keeps a draft, completes the profile, and gets the experts’ advice for a report',
  { timeout: 150_000 },
  async () => {
    const app = await openApp({ user: 'fresh', path: LIST })
    await app.see('暂无挂号人，请先添加一个吧')
    await app.tap('新增挂号人')
    await identify(app, '许安宁', '99010119800101002x')
    await app.tap('更改手机号')
    await app.see('获取验证码')
    await app.type('手机号', '13900002601')
    await app.tap('获取验证码')
    await app.see('验证码发送成功')
    await app.type('验证码', (await app.backEnd('sms?mobile=13900002601')).code)
    await app.tap('确认更换')
    await app.tap('确认')
    await app.tap('完善个人详细资料')
    await app.see('13900002601')

    await app.tap('下一步')
    await app.see('请完善联系人信息')
    await nameContact(app, '45岁', '许国栋', '13900002602')
    await app.tap('近3个月的身体健康状况')
    await app.screen.locator('textarea').fill('常常失眠')
    await app.page.reload()
    // The four characters of 常常失眠 are counted after the reload, so the draft was kept without 保存.
    await app.see('4/2000')
    await app.tap('保存')
    await app.miss('/2000')
    // The back key asks, and a second press neither drops nor leaves.
    await app.back()
    await app.see('是否保存此次编辑')
    await app.page.keyboard.press('Escape')
    await app.miss('是否保存此次编辑')
    // Escape only closed the question. Leaving asks again, and 保留 keeps the draft for the next
    // visit.
    await app.tap('返回')
    await app.tap('保留')
    await app.tap('去完善')

    await app.see('常常失眠')
    await tellHabits(app)
    await app.tap('下一步')
    await app.tap('提交')
    await app.see('请至少选择一项')
    await app.tap('睡眠质量')
    await app.tap('提交')
    await app.see('您的个人资料已经成功提交')
    // 45岁 is sent as the plain number 45, and the phone is the one changed during the adding.
    expect((await app.requests(`${PERSONS}/saveCompleteInfo`))[0]!.body).toMatchObject({
      age: '45',
      occupation: '0',
      exerciseHabit: '3',
      phone: '13900002601',
      questionsIds: ['11'],
    })
    // 19800101 is the date of birth within the identity number, so a shortened number would be
    // found as well.
    expect(await stored(app)).not.toMatch(/许安宁|19800101|13900002601|失眠/)

    await app.backEnd('expert', {})
    await app.tap('返回')
    await app.tap('请根据专家建议体检后，上传体检报告')
    await app.tap('上传体检报告')
    await app.see('请注意确认上传的是此人的体检报告')
    // Two pictures are sent and one request fails, so one picture is left to retry. Until that is
    // done the report can't be submitted.
    await app.fail('POST /mall/stem-cells/physicals-user/upload', { status: 502, times: 1 })
    await upload(app, 0, 0)
    await app.see('点此重试')
    await app.settled()
    await app.tap('提交')
    await app.see('有图片没有上传成功，请重试或删除')
    await app.tap('点此重试')
    await app.miss('点此重试')
    await app.tap('提交')
    await app.see('请耐心等待专家给出意见')
    await app.backEnd('expert', {})
    await app.tap('返回')
    await app.tap('更新历史')
    await app.see('专家发表预约建议')
    expect(await app.screen.getByRole('button', { name: '保存图片' }).count()).toBe(2)
  },
)

test('a registrant of another account is shared with whoever knows the phone, and goes into the booking', async () => {
  const app = await openApp({
    user: 'member',
    path: '/pages/stemCellsCloud/serviceAppointment?cardId=650001&serviceId=65000104',
  })
  await app.screen.locator('.yes:not(.idle)').tap()
  await app.tap('预约人')
  await app.tap('新增使用人')
  // Listens before identify sends the request, as the answer may come before the tap returns.
  const told = app.page.waitForResponse(/saveValidData/)
  await identify(app, '王雨桐', '990101199508230064')
  // The phone of the other account must not be in the answer in full, since knowing it is what
  // permits the sharing.
  expect(await (await told).text()).not.toContain('13800000003')
  await app.see('已被以下1个账号绑定')
  await app.tap('确定共享')
  await app.see('+86 13')
  // The screen leaves out seven digits in the middle. 13 + 8000000 + 03 makes 13800000003; three
  // digits are too few, and 8000001 has the right length but is wrong.
  for (const [digits, answer] of [
    ['800', '请补全手机号完成安全校验'],
    ['8000001', '手机号不正确'],
  ] as const) {
    await app.type('缺少的数字', digits)
    await app.tap('确定')
    await app.page.getByText(answer).waitFor()
    await app.tap('好的')
  }
  await app.type('缺少的数字', '8000000')
  await app.tap('确定')
  await app.see('全面方案')
  await app.see('王雨桐')
})

test('after a reload the adding starts again', async () => {
  const app = await openApp({ user: 'member', path: LIST })
  await app.tap('新增挂号人')
  await identify(app, '许安宁', '99010119800101002X')
  await app.see('更改手机号')
  await app.page.reload()
  await app.see('下一步')
  // The identity number isn't kept, so after the reload it must be entered again. The pattern
  // ignores case because the final X may be stored small.
  expect(await stored(app)).not.toMatch(/99010119800101002x/i)
})

test('what was changed in a complete profile and left is there again, and goes to no expert', async () => {
  const app = await openApp({ user: 'member', path: LIST })
  const allergy = app.screen.getByRole('switch', { name: '有药物过敏史' })
  // The same visit twice: the first finds the switch off and turns it on, the second must find it
  // on. The state is polled because it may be read before the profile has loaded.
  for (const before of [false, true]) {
    await app.tap('更新资料')
    await expect.poll(() => allergy.isChecked()).toBe(before)
    if (!before) await app.tap('有药物过敏史')
    await app.back()
    await app.miss('有药物过敏史')
  }
  // Leaving keeps the change as a draft only; nothing was submitted.
  expect(await app.requests(`${PERSONS}/saveCompleteInfo`)).toEqual([])
})

test('a stranger gets no profile, history or opinion, and a guest is asked to log in', async () => {
  const app = await openApp({ user: 'fresh', path: '/pages/stemCells/personalInfoDetails?id=5101' })
  await app.see('挂号人不存在')
  // These addresses belong to the registrant 5101 of another account. Knowing the numbers must not
  // be enough to open them.
  for (const page of [
    'personalInfoDetailsLook?id=51011',
    'expertOpinionDetailsl?personsId=5101&id=51014',
    'ImproveInformation?id=5101',
  ]) {
    await app.page.goto(new URL(`/pages/stemCells/${page}`, app.page.url()).href)
    await app.see('不存在')
    await app.miss(/林晓月|顾清和|气虚质/)
  }
  const guest = await app.another({ path: LIST })
  await guest.see('泓屿武汉门诊部')
  await guest.tap('挂号记录')
  await guest.see('您还未登录,不能操作该功能!')
})

test('after a logout nothing of a registrant is on the phone or at its address', async () => {
  const app = await openApp({ user: 'member', path: LIST })
  // The opinion is opened first, so that there is something on the phone that the logout has to
  // remove.
  await app.tap('专家的意见已发表，前去看看吧')
  await app.see('气虚质')
  await app.page.goto(new URL('/pages/setting/setting', app.page.url()).href)
  await app.tap('退出登录')
  await app.tap('确定')
  // The first part matches a token that isn't empty: after the opening quote a letter or digit
  // must follow. An emptied entry may therefore remain. It is polled because the clearing may end
  // after the tap.
  await expect.poll(() => stored(app)).not.toMatch(/access_token":"{\\"value\\":\\"\w|林晓月|林建平|气虚质|\b9901/)
  await app.page.goto(new URL('/pages/stemCells/personalInfoDetails?id=5101', app.page.url()).href)
  await app.miss(/林晓月|气虚质/)
})

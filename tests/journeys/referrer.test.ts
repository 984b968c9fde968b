/*
 * Follows the change of a referrer from the member's form through the superiors' answers to the
 * record or the new team. app.another opens the app of a further person on the same data, so what
 * one sends the other can answer. app.backEnd stands in for the platform's decision and for time
 * that passes. The form can't be reached before accept has dealt with the notice, and a form left
 * halfway keeps some of its entries and drops others, depending on how it was left.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

/**
 * Reads the notice to its end as a person would, then agrees. 9999 is more than the text is high;
 * the browser stops at the end. The button is idle at first, so the tap has to wait until that
 * class is gone.
 */
async function accept(app: App, button: string) {
  await app.screen.getByText(/^10\. /).evaluate((last) => last.closest('.text')!.scrollTo(0, 9999))
  await app.screen.locator('.confirm-read .yes:not(.idle)').waitFor()
  await app.tap(button)
}
/**
 * Minutes in one day, 1440, since the clock is moved in minutes.
 */
const DAYS = 24 * 60

test("a member's change runs through both superiors and the platform, and ends in the new team", async () => {
  const app = await openApp({ user: 'member', path: '/pages/cleanser/adviser?brandsId=10001' })
  await app.tap('修改推荐人')
  await accept(app, '已知晓，并确认要修改推荐人')
  await app.tap('下一步')
  // Without a reason the form doesn't go on, which is why the same button is tapped again after
  // the choice.
  await app.see('请选择修改理由')
  await app.tap('推荐人长期联系不上')
  await app.tap('下一步')
  await app.type('补充描述', '半年没有回复消息')
  await app.tap('请选择新推荐人')
  await app.type('输入推荐人的ID号/手机号', '140000601')
  await app.tap('搜索')
  await app.tap('选TA做推荐人')
  await app.see('请更换')
  // The chosen referrer must outlast a reload, and then also a step back to the reasons and
  // forward again.
  await app.page.reload()
  await app.see('请更换')
  await app.back()
  await app.screen.getByRole('checkbox', { name: '推荐人长期联系不上', checked: true }).waitFor()
  await app.tap('下一步')
  await app.see('请更换')
  await app.tap('确认并预览')
  await app.see('半年没有回复消息')
  await app.tap('提交修改')
  await app.see('申请已提交')
  await app.back()
  await app.see('平台初审中')
  await app.miss('修改推荐人')

  // The platform's first check has to be passed before the old superior is asked.
  await app.backEnd('referrer', { to: 'passed' })
  const old = await app.another({ user: 'agent', path: '/pages/referer/examineTeam?brandId=10001' })
  await old.tap('待您审核(3)')
  await old.tap('林晓月')
  // Three days are given. In the first minute this reads 3天00时, and from then on 2天23时, so either
  // is right.
  await old.see(/请在(2天23时|3天00时)内审核/)
  await old.tap('同意修改')
  await old.tap('确定')
  await old.see('新的上级正在审核中，请耐心等待')
  await old.miss('不同意修改')

  // The new superior says nothing, and so does the platform.
  await app.backEnd('clock', { minutes: 4 * DAYS + 1 })
  await app.page.reload()
  await app.see('您已成功修改推荐人')
  await app.see('ID:140000601')
  const next = await app.another({ user: 'secondAgent', path: '/pages/teamCustomer/index?brandId=10001' })
  await next.see('林晓月')
})

test('who begins his change anew chooses anew, and finds what he had written', async () => {
  const app = await openApp({ user: 'member', path: '/pages/cleanser/adviser?brandsId=10001' })
  async function begin() {
    await app.tap('修改推荐人')
    await accept(app, '已知晓，并确认要修改推荐人')
    // Asks for the reason unticked. At the second call this proves that the earlier choice is
    // gone.
    await app.screen.getByRole('checkbox', { name: '推荐人长期联系不上', checked: false }).tap()
    await app.tap('下一步')
  }
  await begin()
  await app.type('补充描述', '半年没有回复消息')
  await app.tap('请选择新推荐人')
  await app.type('输入推荐人的ID号/手机号', '140000601')
  await app.tap('搜索')
  await app.tap('选TA做推荐人')
  await app.see('请更换')
  // Twice back: from the form to the reasons, and from there out of the change. Going back only to
  // the reasons would keep the choices.
  await app.back()
  await app.back()
  await begin()
  await app.see('请选择新推荐人')
  // The written text is the one thing that stays; the reason and the new referrer have to be
  // chosen again.
  expect(await app.screen.getByLabel('补充描述').inputValue()).toBe('半年没有回复消息')
})

test('a superior disagrees with a reason, and the member reads it and deletes the record', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/referer/examineDetail?applyId=8106' })
  await app.tap('不同意修改')
  await app.type('原因', '上周刚回访过')
  await app.tap('提交')
  await app.see('申请未通过审核')
  const member = await app.another({ user: 'person5', path: '/pages/cleanser/adviser?brandsId=10001' })
  // The superior's words must reach the member unchanged, and they are also what leads to the
  // record.
  await member.tap('原因：上周刚回访过')
  await member.tap('删除')
  await member.tap('确定')
  await member.see('暂无修改记录')
})

test('an application is sent again, with a picture that the superior sees', async () => {
  const app = await openApp({ user: 'vipWithTeam', path: '/pages/referer/examineDetail?applyId=8103&cur=true' })
  await app.tap('重新提交')
  await accept(app, '已知晓，并确认要修改推荐人')
  await app.tap('注册时填错了推荐人')
  await app.tap('下一步')
  await app.tap('请选择新推荐人')
  await app.type('输入推荐人的ID号/手机号', '13700000601')
  await app.tap('搜索')
  await app.tap('选TA做推荐人')
  await app.type('补充描述', '附上沟通记录')
  // The waiting begins before the taps and is awaited after them, or the event could pass
  // unnoticed.
  const chooser = app.page.waitForEvent('filechooser')
  await app.screen.getByRole('button', { name: '添加' }).tap()
  await app.tap('添加图片')
  await (await chooser).setFiles({ name: 'talk.png', mimeType: 'image/png', buffer: await app.page.screenshot() })
  // An address under /dev/files/ is given once the picture is uploaded, so the reload doesn't come
  // too early for it.
  await app.screen.locator('img[src*="/dev/files/"]').waitFor()
  await app.page.reload()
  await app.screen.locator('img[src*="/dev/files/"]').waitFor()
  await app.tap('确认并预览')
  // Two quick clicks must send a single application, as the count of requests below demands.
  await app.screen.getByRole('button', { name: '提交修改' }).dblclick()
  await app.see('申请已提交')
  expect(await app.requests('/user/saveUpdateRefereeApply')).toHaveLength(1)
  // Sending again makes a new record: 8201 here, not the 8103 that it started from.
  const superior = await app.another({ user: 'agent', path: '/pages/referer/examineDetail?applyId=8201' })
  await superior.screen.locator('img[src*="/dev/files/"]').waitFor()
})

test('an agent asks for a customer, once, and withdraws', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/cleanser/member?brandsId=10001&vip=3' })
  async function search(id: string) {
    await app.type('输入ID号/手机号查询', id)
    await app.tap('查询')
  }
  await app.tap('代客改推荐人')
  // Three searches with three ends: a number that is refused, a customer whose change is already
  // running, and one found by phone whose ID is then shown.
  await search('150000611')
  await app.see('请输入正确的id号')
  await search('140000611')
  await app.tap('将TA的品牌推荐人更换为我')
  await app.see('该客户已有审核中的推荐人修改申请')
  await app.tap('知道了')
  await app.tap('返回')
  await search('13700000613')
  await app.see('ID 140000613')
  await app.tap('将TA的品牌推荐人更换为我')
  await accept(app, '已知晓，并确认要修改TA的推荐人为我')
  await app.tap('以上理由都不是')
  await app.type('其他理由', '客户搬到了杭州')
  // Refused for want of a description. This try must not reach the back end, so more stays empty
  // below.
  await app.tap('提交申请')
  await app.see('补充描述不能为空')
  await app.type('补充描述', '已征得客户同意')
  await app.tap('提交申请')
  await app.tap('查看进度')
  await app.tap('编号：8201')
  await app.tap('撤销申请')
  await app.tap('确定')
  await app.see('提交人已撤销申请')
  const [sent, ...more] = await app.requests('/user/proxySaveUpdateRefereeApply')
  expect(more).toEqual([])
  // toEqual compares the whole body. The customer was searched by phone but is sent by ID, and a
  // reason of one's own leaves the fixed one empty.
  expect(sent!.body).toEqual({
    brandsId: '10001',
    applyUserId: '140000613',
    oldRefereeId: '140000601',
    newRefereeId: '600010004',
    customModifyReason: '客户搬到了杭州',
    fixedModifyReason: '',
    detail: '已征得客户同意',
  })
})

test("an application and a customer are nobody else's business", async () => {
  const app = await openApp({ user: 'vip', path: '/pages/referer/examineDetail?applyId=8106' })
  // 8106 exists, as its superior opens it in a test above. To others it is said not to exist, so
  // the answer doesn't betray it.
  await app.see('申请记录不存在')
  const stranger = await app.another({
    user: 'secondAgent',
    path: '/pages/teamCustomer/memberDetails?brandId=10001&userId=140000603',
  })
  await stranger.see('该用户不在您的团队中')
})

/*
 * Checks what becomes of text that was typed and left. Longer texts must return after the page has
 * been left and loaded anew, but not show up on a sibling page with another id. An amount or a
 * nickname outlives a reload, yet is gone once the user has gone back. Both tables feed one body
 * each, which compares the field's value over successive loads.
 */
import { expect, inject, test } from 'vitest'
import { openApp, type App } from './phone'

/**
 * A field may be found by its label, its placeholder or both; `last` picks one match, as
 * Playwright refuses to act on several.
 */
const field = (app: App, name: string) => app.screen.getByLabel(name).or(app.screen.getByPlaceholder(name)).last()

test.each([
  ['a letter', 'member', 'cleanser/signed/letterBox', '想说的话'],
  [
    'a work order',
    'member',
    'ecologyCircle/helpFeedback/submitFrom?orderId=1',
    '请描述您的问题和意见',
    'ecologyCircle/helpFeedback/submitFrom?orderId=2',
  ],
  [
    'a platform notice',
    'manager',
    'pages_circle/myCircle/editAnnouncement',
    '请输入公告标题，最多20个字',
    `pages_circle/myCircle/editAnnouncement?item=${encodeURIComponent('{"id":703}')}`,
  ],
  ['a post', 'member', 'ecologyCircle/circles/publish', '分享你的真实体验和想法…'],
  [
    'a proposal',
    'member',
    'poppetTest/detection/creatmotion?fid=62',
    '请输入样品名称',
    'poppetTest/detection/creatmotion?id=5101&fid=62',
  ],
  ['an address', 'member', 'setting/address/addressAdd', '请填写收货人姓名'],
  ['a note on a customer', 'agent', 'teamCustomer/addNotes?id=140000603', '备注', 'teamCustomer/addNotes?id=140000602'],
  [
    'why a visit is cancelled',
    'member',
    'stemCellsCloud/appointmentCancel?id=47000001',
    '输入取消原因',
    'stemCellsCloud/appointmentCancel?id=47000002',
  ],
  [
    'what a circle says of itself',
    'agent',
    'pages_circle/circleManagement/change?id=100012&index=2',
    '圈子介绍',
    'pages_circle/circleManagement/change?id=100011&index=2',
  ],
  [
    'what goes with a counter order',
    'staff',
    'stemCellsCloud/storeValetOrderList/addProduct?id=52000001',
    '备注',
    'stemCellsCloud/storeValetOrderList/addProduct?id=52000002',
  ],
])('%s that was left half-way is there another day, and nowhere else', async (_, user, path, name, other = '') => {
  const app = await openApp({ user, path: `/pages/${path}` })
  async function open(page: string) {
    // The blank page ends the old document, so text that returns can't come from its memory.
    await app.page.goto('about:blank')
    await app.page.goto(`${inject('app')}/pages/${page}`)
  }
  // What was there before comes a moment later.
  await app.settled()
  await app.type(name, '早上的露水')
  await app.back()
  if (other) {
    await open(other)
    await field(app, name).waitFor()
    await app.settled()
    // Half of the typed text is looked for, so a field with content of its own passes while a
    // partly leaked draft fails.
    expect(await field(app, name).inputValue()).not.toContain('露水')
  }
  await open(path)
  await expect.poll(() => field(app, name).inputValue()).toBe('早上的露水')
  // The draft has appeared by now; the second reading catches a later answer that would overwrite
  // it.
  await app.settled()
  expect(await field(app, name).inputValue()).toBe('早上的露水')
})

test.each([
  ['an amount', 'agent', 'commission/cashApply', '提现金额', '100', ''],
  ['a short line', 'member', 'personalData/settingPerson?can2=nickName', '输入昵称', '露水', '林晓月'],
])('%s that was left is not there for the next one', async (_, user, path, name, typed, first) => {
  const app = await openApp({ user, path: `/pages/${path}` })
  // Typing waits for the field's starting value, empty for the amount and the present nickname for
  // the other, so that loading can't overwrite what is typed.
  await expect.poll(() => field(app, name).inputValue()).toBe(first)
  await app.type(name, typed)
  await app.page.reload()
  await expect.poll(() => field(app, name).inputValue()).toBe(typed)
  // Going back is what drops the text: the reload above kept it, and the fresh load below must
  // show the starting value.
  await app.back()
  await app.page.goto('about:blank')
  await app.page.goto(`${inject('app')}/pages/${path}`)
  await app.settled()
  await expect.poll(() => field(app, name).inputValue()).toBe(first)
})

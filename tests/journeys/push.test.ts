/*
 * Checks how pushes from the back end become notifications, who gets to see them, and where a tap
 * on one leads. A test waits until the member's stream is open, lets the back end push, and then
 * reads the list of shown notifications inside the page. A tap is made by calling the onclick of
 * an entry in that list. With two windows one stream serves both, so those tests look at which
 * window has shown what. The last tests follow the way back from a notification to what was left
 * unfinished.
 */
import { setTimeout as after } from 'node:timers/promises'
import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { orderNumber } from './examples'
import { logsIn } from './logsIn'
import { follow, withNotifications, type Phone, type Shown } from './notifications'
import { openApp, type App } from './phone'

/** Once the app is installed, its worker shows them. */
const withWorker = (context: BrowserContext) =>
  context.addInitScript(() => {
    // This function runs inside the page before the page's own scripts, so it can't use variables
    // of this module; the types it names are gone by then.
    const { serviceWorker } = navigator
    const worker = {
      active: {},
      showNotification: async (title: string, options: Shown['options']) => {
        const shown: Shown = new Notification(title, options) as never
        // A tap on a worker's notification reaches the page as a message, so the click is passed
        // on as one, with the payload that the notification carries.
        shown.onclick = () =>
          serviceWorker.dispatchEvent(
            new MessageEvent('message', { data: { type: 'click', payload: shown.options.data } }),
          )
      },
      // Closed notifications are left out, as a browser does; the list itself keeps them, so
      // titles still counts them.
      getNotifications: async () => (globalThis as Phone).shown.filter(({ closed }) => !closed),
    }
    Object.assign(serviceWorker, { getRegistration: async () => worker })
  })
const titles = (page: App['page']) => page.evaluate(() => (globalThis as Phone).shown.map(({ title }) => title))
/**
 * The expectation is handed back unfinished: the caller adds toBe, and the number is asked for
 * again until it fits.
 */
const streams = (app: App) => expect.poll(async () => (await app.backEnd('streams?user=member')).open)

test('a push becomes a notification, also after the stream was cut, and its tap opens the page', async () => {
  const app = await openApp({ user: 'member', prepare: withNotifications })
  await streams(app).toBe(1)
  await app.backEnd('streams', { user: 'member', cut: true })
  await streams(app).toBe(1)
  await app.backEnd('push', { user: 'vip', title: '别人的', content: '' })
  await app.backEnd('push', {
    user: 'member',
    title: '免打扰',
    content: '',
    payload: { redirectType: 15, disturbFlag: 1, receiveUserId: 1 },
  })
  // This push comes last, so its arrival gives the two before it time to show up wrongly. The
  // exact list rules out both the one for somebody else and the one marked as not to disturb.
  await app.backEnd('push', { user: 'member', title: '新公告', content: '', payload: { redirectType: '24', id: 2 } })
  await expect.poll(() => titles(app.page)).toEqual(['新公告'])
  await app.page.evaluate(() => (globalThis as Phone).shown[0]!.onclick!())
  await app.page.waitForURL(/hotInfo\/noticeDetail/)
})

test('a message that was recalled goes from its notification, and others stay', async () => {
  const app = await openApp({ user: 'member', prepare: withNotifications })
  await streams(app).toBe(1)
  const says = (id: number, content: string, recall = false) =>
    app.backEnd('push', {
      user: 'member',
      title: '碧泠同城好友',
      content,
      payload: {
        redirectType: 15,
        disturbFlag: 0,
        receiveUserId: 100012,
        id,
        recall,
        sendMsgType: 0,
        showContext: content,
      },
    })
  await says(1, '大家好')
  await says(2, '发错了')
  // The recall carries the id of the second message, so that one gives way to the new text while
  // the first, with id 1, stays open.
  await says(2, '已经撤回一条消息', true)
  await expect
    .poll(() =>
      app.page.evaluate(() =>
        (globalThis as Phone).shown.filter(({ closed }) => !closed).map(({ options }) => options.body),
      ),
    )
    .toEqual(['大家好', '已经撤回一条消息'])
})

test("a store's message leads from its notification to the record", async () => {
  const app = await openApp({ user: 'member', prepare: withNotifications })
  await streams(app).toBe(1)
  const about = { cardOpenAppointmentVO: { id: 1, redirectType: 12 } }
  await app.backEnd('tell', {
    user: 'member',
    rootClass: 10,
    secondClass: 10005,
    title: '预约成功',
    content: '',
    about,
  })
  await expect.poll(() => titles(app.page)).toEqual(['预约成功'])
  await app.page.evaluate(() => (globalThis as Phone).shown[0]!.onclick!())
  await app.page.waitForURL(/storeAppointmentDetail/)
})

test('two windows share one stream and one notification, and a logout ends it', async () => {
  const app = await openApp({ user: 'member', path: '/pages/setting/setting', prepare: withNotifications })
  await streams(app).toBe(1)
  const { page: second } = await app.window('/pages/setting/setting')
  await expect.poll(() => app.requests('/user/app-push-relation')).toHaveLength(2)
  await expect
    .poll(async () => {
      // It can't be known when the second window has taken over, so each try pushes anew until
      // something arrives there. The title may therefore come more than once, and only the push
      // after it is used for counting.
      await app.backEnd('push', { user: 'member', title: '到了吗', content: '' })
      return titles(second)
    })
    .not.toEqual([])
  await streams(app).toBe(1)
  await app.backEnd('push', { user: 'member', title: '只此一次', content: '' })
  await expect.poll(() => titles(second)).toContain('只此一次')
  expect(await titles(app.page)).not.toContain('只此一次')

  await second.close()
  await expect
    .poll(async () => {
      await app.backEnd('push', { user: 'member', title: '接手', content: '' })
      return titles(app.page)
    })
    .toContain('接手')
  await app.tap('退出登录')
  await app.tap('确定')
  await streams(app).toBe(0)
})

test('a message makes one notification also while a second window takes the stream over, and the first one takes it back', async () => {
  const app = await openApp({ user: 'member', path: '/pages/setting/setting', prepare: withNotifications })
  await streams(app).toBe(1)
  // The real functions are put in at once, as a promise runs its executor immediately. takesOver
  // tells the test that a stream was asked for, and opens lets the waiting requests go on.
  let [takesOver, opens] = [() => {}, () => {}]
  const takingOver = new Promise<void>((resolve) => (takesOver = resolve))
  const opening = new Promise<void>((resolve) => (opens = resolve))
  // The route covers both windows. The second window's request waits here, which stretches the
  // moment of the handover so that a message can be sent into it.
  await app.page.context().route('**/push/stream', async (route) => {
    takesOver()
    await opening
    await route.fallback()
  })
  const { page: second } = await app.window('/pages/setting/setting')
  const all = async () => [...(await titles(app.page)), ...(await titles(second))]
  await takingOver
  await app.backEnd('push', { user: 'member', title: '交接之间', content: '' })
  await expect.poll(all).toEqual(['交接之间'])
  // The first window asks for the stream again while the second is still waiting. The request is
  // listened for before putAway, as it may go out at once.
  await Promise.all([app.page.waitForRequest('**/push/stream'), app.putAway()])
  await app.backEnd('push', { user: 'member', title: '回到原处', content: '' })
  await expect.poll(async () => (await all()).sort()).toEqual(['交接之间', '回到原处'])
  // Once opened, the gate stays open for later requests too. The streams may only be counted
  // afterwards, when one of them has to be left.
  await Promise.all([app.page.waitForResponse('**/push/stream'), opens()])
  await streams(app).toBe(1)
  await app.backEnd('push', { user: 'member', title: '交接之后', content: '' })
  // The titles come window by window and not in the order of time, so they are sorted. 后 sorts
  // before 间, which puts 交接之后 before 交接之间 though it was sent later.
  await expect.poll(async () => (await all()).sort()).toEqual(['交接之后', '交接之间', '回到原处'])
})

test.each([
  ['the page', () => {}],
  ['the worker', withWorker],
])('whoever gets the phone next neither reads what %s has notified the member of, nor is led there', async (_, by) => {
  const app = await openApp({
    user: 'member',
    path: '/pages/setting/setting',
    prepare: async (context) => {
      // This comes first, because the worker's showNotification makes its notifications through
      // the page and relies on the same list.
      await withNotifications(context)
      await by(context)
    },
  })
  await streams(app).toBe(1)
  const payload = { redirectType: 12, id: 47000001 }
  await app.backEnd('push', { user: 'member', title: '预约成功', content: '林晓月，您的预约已确认', payload })
  await expect.poll(() => titles(app.page)).toEqual(['预约成功'])
  await app.tap('退出登录')
  await app.tap('确定')
  await expect.poll(() => app.page.evaluate(() => (globalThis as Phone).shown[0]!.closed)).toBe(true)
  await app.tap('我的')
  await app.tap('去登录')
  await logsIn(app, '13800000002')
  await app.see('陈志远')
  // The closed notification is tapped all the same, now that another member has logged in. Nothing
  // should happen, and that can't be waited for, so seven real seconds pass before the address is
  // looked at.
  await app.page.evaluate(() => (globalThis as Phone).shown[0]!.onclick!())
  await after(7000)
  expect(app.page.url()).toContain('/pages/tabBar/my')
})

test("the way back from a circle's notification leads to the form that one was filling in", async () => {
  const path = '/pages/ecologyCircle/helpFeedback/submitFrom'
  const app = await openApp({ user: 'member', path, prepare: withNotifications })
  await app.type('请描述您的问题和意见', '包裹少了一件')
  await follow(app, { redirectType: 15, disturbFlag: 0, receiveUserId: 100012 }, /chatWindow/)
  await app.tap('返回')
  await app.page.waitForURL(/ordinaryCircle/)
  await app.tap('返回')
  await expect.poll(() => app.screen.getByPlaceholder('请描述您的问题和意见').inputValue()).toBe('包裹少了一件')
})

test('whoever reads a private chat is notified of what others write, not of what stands before him', async () => {
  const path = '/pages/systemMessage/chatToOther?fromUserId=600010003'
  const app = await openApp({ user: 'member', path, prepare: withNotifications })
  await streams(app).toBe(1)
  await app.backEnd('private-message', { from: 'vip', to: 'member', content: '到了吗' })
  await app.see('到了吗')
  await app.backEnd('private-message', { from: 'agent', to: 'member', content: '新品到了' })
  // The message of the open chat was seen on the page and must not count. If it had been notified
  // too, there would be two.
  await expect.poll(() => titles(app.page)).toHaveLength(1)
})

test('whoever buys something else out of a notification comes back to the order as he has left it', async () => {
  const [home, company] = [/文三路 100 号/, /江南大道 88 号/]
  const path = '/pages/product/proDetails?goodsId=501'
  const app = await openApp({ user: 'member', path, prepare: withNotifications })
  const way = () => app.screen.getByRole('radio', { checked: true }).allInnerTexts()
  async function buy() {
    await app.tap('立即购买')
    await app.tap(app.screen.getByRole('dialog').getByRole('button', { name: '立即购买' }))
    await app.see('提交订单')
    await app.settled()
  }
  await buy()
  await app.tap(home)
  await app.tap(company)
  await app.tap('暂不发货')
  await app.settled()
  // The address list is opened again and left standing, so the notification interrupts the order
  // in the middle of a choice.
  await app.tap(company)
  await app.see('选择地址')
  await app.settled()
  await follow(app, { redirectType: 6, id: orderNumber(1005, 4 * 24 * 60) }, /orderDetail/)
  await app.tap(app.screen.locator('a[href*="proDetails"]').first())
  await app.page.waitForURL(/goodsId=504/)
  await buy()
  // The second order must start with the usual address and 正常发货; what was chosen for the first one
  // belongs to that one alone.
  await app.see(home)
  expect(await way()).toEqual(['正常发货'])
  await app.tap('提交订单')
  await app.see('支付方式')
  // Each step back is awaited by its address before the next, as two quick ones could run into
  // each other. The way ends at the address list where the first order was left.
  for (const url of [/orderDetail/, /goodsId=504/, /orderDetail/, /addressManage/]) {
    await app.back()
    await app.page.waitForURL(url)
  }
  await app.tap('江南大道 88 号创意园 B 座 9 层')
  await app.see('芦荟舒缓保湿精华水 150ml')
  await app.see(company)
  // The way of delivery was chosen before the interruption and isn't touched again, so it must
  // have been kept with the first order.
  expect(await way()).toEqual(['暂不发货'])
})

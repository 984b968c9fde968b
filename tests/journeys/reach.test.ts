/*
 * Checks that the app can be used by keyboard alone, and that an enlarged page can be moved to its
 * ends. The keyboard tests go from control to control with press, which at every stop runs focus
 * in the browser to learn the name and whether something covers it. The focus stays where the last
 * step left it, so the order of the calls is the way through the pages. The test with two fingers
 * sends touches through a CDP session and reads the visual viewport.
 */
import { expect, test } from 'vitest'
import { needs } from './browser'
import { openApp, type App } from './phone'

/** What the focus is on, and what hides it. Runs in the browser. */
function focus() {
  const now = document.activeElement as HTMLInputElement
  const [box] = now.getClientRects()
  // Looks up what lies at the middle of the first box. Without a box, or with the middle outside
  // the viewport, there is no hit and nothing counts as hidden.
  const hit = box && document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2)
  return {
    name: (now.ariaLabel ?? now.labels?.[0]?.textContent ?? now.textContent ?? '').trim(),
    hidden: hit && !now.contains(hit) && !hit.contains(now) ? now.outerHTML.slice(0, 200) : undefined,
  }
}

/** Goes on by the Tab key to what is called so, and sees all the way where he is. */
async function press({ page, settled }: App, name: RegExp, key = 'Enter') {
  await settled()
  for (let stops = 0; ; stops++) {
    // Tab comes before the first look, so the element that has the focus at the start isn't taken
    // for the goal at once.
    await page.keyboard.press('Tab')
    const now = await page.evaluate(focus)
    expect(now.hidden, 'has the focus and lies under something').toBeFalsy()
    if (name.test(now.name)) break
    // Keeps a missing goal from looping forever: the 61st stop without a match fails.
    expect(stops, `the way to ${name}`).toBeLessThan(60)
  }
  await page.keyboard.press(key)
}

test('by keyboard alone: a kind of some goods is chosen, ordered and paid', async () => {
  const context = { isMobile: false, hasTouch: false }
  const app = await openApp({ path: '/pages/product/proDetails?goodsId=507', user: 'vip', context })
  await press(app, /^领券/)
  await app.see('领取')
  await app.settled()
  await app.page.keyboard.press('Escape')
  await press(app, /^立即购买$/)
  await press(app, /^3支装$/, 'Space')
  await press(app, /^立即购买$/)
  await press(app, /^王雨桐/)
  await app.see('添加地址')
  await press(app, /^返回$/)
  // Coming back from the addresses must put the focus on the row that led there, or the keyboard
  // would start over at the top of the page.
  await expect.poll(async () => (await app.page.evaluate(focus)).name).toMatch(/^王雨桐/)
  await press(app, /^提交订单$/)
  await press(app, /^储值支付/, 'Space')
  await press(app, /^确认支付$/)
  await app.see('请输入密码')
  // Typed without a Tab before it: the field for the password must have taken the focus by itself.
  await app.page.keyboard.type('123456')
  await app.page.keyboard.press('Enter')
  await app.see('支付成功')
})

test('by keyboard alone: whoever has answered a question stands where he was', async () => {
  const context = { isMobile: false, hasTouch: false }
  const app = await openApp({ path: '/pages/setting/setting', user: 'member', context })
  const here = async () => (await app.page.evaluate(focus)).name
  await press(app, /^退出登录$/)
  await press(app, /^取消$/)
  await expect.poll(here).toBe('退出登录')
})

test('what two fingers have enlarged can be moved to its end, in a sheet too', async () => {
  await needs('fingers that enlarge')
  const app = await openApp({ path: '/pages/product/proDetails?goodsId=507', user: 'member' })
  await app.settled()
  const hand = await app.page.context().newCDPSession(app.page)
  const top = () => app.page.evaluate(() => Math.round(visualViewport!.offsetTop))
  // Moves one finger by way pixels from y 400 in six points. With 300 they are 400, 460, 520, 580,
  // 640 and 700; the step 0 is the touchStart.
  async function drag(way: number) {
    for (const step of [0, 0.2, 0.4, 0.6, 0.8, 1])
      await hand.send('Input.dispatchTouchEvent', {
        type: step ? 'touchMove' : 'touchStart',
        touchPoints: [{ x: 190, y: 400 + way * step }],
      })
    await hand.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  }
  await hand.send('Input.synthesizePinchGesture', { x: 200, y: 400, scaleFactor: 2 })
  await drag(300)
  await expect.poll(top).toBe(0)
  // Clicked from within the page, since the button may lie outside the enlarged part that is in
  // view.
  await app.screen.getByRole('button', { name: '立即购买' }).evaluate((button: HTMLElement) => button.click())
  await app.see('购买数量')
  await app.settled()
  await drag(-300)
  await expect.poll(top).toBeGreaterThan(200)
})

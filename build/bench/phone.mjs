// A slow phone, a stopwatch that runs in it, and a camera before it.
import sharp from 'sharp'

const SLOWER = 4
export const phone = {
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  isMobile: true,
  hasTouch: true,
  locale: 'zh-CN',
}

/** Runs in the page. */
function stopwatch() {
  window.tapsWork = new Promise((resolve) => {
    const look = () => {
      if (document.getElementById('frame')?.__vue_app__) resolve(performance.now())
      else requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  })
  const onTop = () => [...document.querySelectorAll('.page:not([inert])')].at(-1)
  /**
   * From the moment the finger leaves the screen to the first frame in which `shown(the page on top)` holds. It looks once
   * for each frame that changes something: looking at every frame would make a waiting phone draw all the time.
   */
  window.watchFor = (shown) => {
    window.took = new Promise((resolve, reject) => {
      let lifted
      let looks = false
      const observer = new MutationObserver(look)
      function look() {
        if (looks || !lifted) return
        looks = true
        requestAnimationFrame(() => {
          looks = false
          if (!shown(onTop())) return
          observer.disconnect()
          removeEventListener('load', look, true)
          scheduler.postTask(() => resolve(performance.now() - lifted), { priority: 'user-blocking' })
        })
      }
      const lift = ({ timeStamp }) => {
        lifted = timeStamp
        look()
      }
      addEventListener('touchend', lift, { capture: true, once: true })
      observer.observe(document, { subtree: true, childList: true, characterData: true, attributes: true })
      addEventListener('load', look, true)
      const answer = () => requestAnimationFrame(() => (window.atOnce = shown(onTop())))
      addEventListener('click', answer, { capture: true, once: true })
      setTimeout(() => reject(new Error('What was tapped never showed')), 20_000)
    })
  }
  // From the moment the app learns of a tap to the next frame.
  new PerformanceObserver((list) => {
    for (const { name, startTime, processingStart, duration } of list.getEntries())
      if (name === 'click') window.answered = startTime + duration - processingStart
  }).observe({ type: 'event', durationThreshold: 16 })
}

/** A phone in a shop of its own, or in the named one; `ask` calls the shop as the user. */
export async function newPhone({ browser, url }, { user, world } = {}) {
  const context = await browser.newContext(phone)
  await context.addInitScript(stopwatch)
  const name = world ?? `bench-${crypto.randomUUID()}`
  await context.addCookies([{ name: 'world', value: name, url }])
  const call = async (path, data, headers) =>
    (await context.request.fetch(url + path, { method: data ? 'POST' : 'GET', data, headers })).json()
  const { tokens, userInfo } = await call(world ? '/dev/login' : '/dev/world', { name, user })
  // A shop is built at its first call, which no real one is.
  await context.request.get(`${url}/acc/app-configs`)
  if (tokens)
    await context.addInitScript(
      (kept) => {
        for (const [name, value] of Object.entries(kept))
          localStorage[`orl-${name}`] ??= JSON.stringify({ value, dateTime: Date.now() })
      },
      { access_token: tokens.access_token, refresh_token: tokens.refresh_token, user_info: userInfo },
    )
  return {
    context,
    world: name,
    ask: (path, data) => call(path, data, { Authorization: `Bearer ${tokens?.access_token}` }),
  }
}

export async function slowDown(page) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return page
}
export const slowPage = async (context) => slowDown(await context.newPage())

/** A person looks before the next tap; the phone may use the time. */
export const look = (page) => page.waitForTimeout(1500)

const isPicture = async (frame, box) =>
  (await sharp(await sharp(frame).extract(box).toBuffer()).stats()).channels.some(({ stdev }) => stdev > 12)

/**
 * Opens the address and answers when a person sees a picture in that box of the screen. The browser's own "largest
 * contentful paint" forgets a picture that has been replaced since, as the app does with its first screen.
 */
export async function timePicture(page, address, [left, top, width, height]) {
  const devtools = await page.context().newCDPSession(page)
  const frames = []
  devtools.on('Page.screencastFrame', ({ data, metadata, sessionId }) => {
    frames.push({ data, at: metadata.timestamp * 1000 })
    devtools.send('Page.screencastFrameAck', { sessionId }).catch(() => {})
  })
  const [maxWidth, maxHeight] = [phone.viewport.width, phone.viewport.height]
  await devtools.send('Page.startScreencast', { format: 'png', maxWidth, maxHeight })
  await page.goto(address, { waitUntil: 'commit' })
  await look(page)
  await look(page)
  await devtools.detach()
  const begun = await page.evaluate(() => performance.timeOrigin)
  for (const { data, at } of frames)
    if (at > begun && (await isPicture(Buffer.from(data, 'base64'), { left, top, width, height }))) return at - begun
  throw new Error('The picture never showed')
}

export const named = (page, text) =>
  page.locator('#frame > :not([inert]), dialog[open]').getByText(text, { exact: true }).filter({ visible: true }).last()

/** How long a finger lies on the screen: meanwhile the phone shows that it has felt it. */
const TOUCH = 80
async function tap(target) {
  await target.tap({ trial: true })
  const { x, y, width, height } = await target.boundingBox()
  const devtools = await target.page().context().newCDPSession(target.page())
  const touch = (type, ...touchPoints) => devtools.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', { x: x + width / 2, y: y + height / 2 })
  await target.page().waitForTimeout(TOUCH)
  await touch('touchEnd')
}

/** Taps, and answers how long it takes until a text is on the screen, or until a function of the page on top holds. */
export async function timeTap(target, shown) {
  const page = target.page()
  await target.scrollIntoViewIfNeeded()
  await look(page)
  const says = `() => [...document.querySelectorAll('#frame > :not([inert]), dialog[open]')].some((part) => part.textContent.includes(${JSON.stringify(shown)}))`
  await page.evaluate(`window.watchFor(${typeof shown === 'string' ? says : shown})`)
  await tap(target)
  return page.evaluate(() => window.took)
}

/** Scrolls, and answers the time of a frame that only one in twenty exceeds. */
export async function timeScrolling(page, yDistance = -8000) {
  await look(page)
  await page.evaluate(() => {
    window.frameTimes = []
    const frame = (time) => window.frameTimes.push(time) < 1e4 && requestAnimationFrame(frame)
    requestAnimationFrame(frame)
  })
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Input.synthesizeScrollGesture', {
    x: 200,
    y: 500,
    yDistance,
    speed: 2000,
    gestureSourceType: 'mouse',
  })
  const times = await page.evaluate(() => window.frameTimes)
  const took = times
    .slice(1)
    .map((time, n) => time - times[n])
    .sort((a, b) => a - b)
  return took[Math.floor(took.length * 0.95)]
}

/*
 * Plays a long feed of posts and a pager of videos. The feed is filled by calls before its page
 * opens, then a card is opened, the list loaded to its end and scrolled; the videos are swiped one
 * by one. Both scenes end by counting the video elements.
 */
import { look, newPhone, slowPage, timeScrolling, timeTap } from './phone.mjs'

const CARDS = 300
const postPainted = (page) => page.querySelector('article > .text')?.textContent

export async function feed(bench) {
  const { url, note } = bench
  const { context, ask } = await newPhone(bench, { user: 'member' })
  for (let n = 0; n < CARDS; n++) {
    // Three pictures down to none, in turn: n = 5 gives 15-a.png and 15-b.png, n = 3 an empty
    // text.
    const dynamicUrls = ['', '-a', '-b']
      .slice(n % 4)
      .map((part) => `/static/images/shop/goods/${10 + (n % 30)}${part}.png`)
    await ask('/api/circle/dynamic', {
      circleId: 1,
      type: '1',
      content: `第${n}条动态`,
      dynamicUrls: dynamicUrls.join(),
    })
  }
  const page = await slowPage(context)
  await page.goto(`${url}/pages/ecologyCircle/circles/index`)
  const card = page.locator('.says').first()
  await look(page)
  note('a tapped card paints its post', await timeTap(card, postPainted), 120)
  await page.goBack()
  await look(page)
  // Jumps to the bottom every 100 ms until the closing line is there, so the scroll measured next
  // starts at the end and its positive distance leads back up.
  await page.waitForFunction(
    () => {
      const scroller = document.querySelector('.page:not([inert]) .scroll')
      scroller.scrollTop = scroller.scrollHeight
      return scroller.textContent.includes('没有更多数据啦')
    },
    null,
    { polling: 100, timeout: 120_000 },
  )
  note(`a frame while ${CARDS} cards pass`, await timeScrolling(page, 8000), 34)
  note('players in the feed', await page.locator('video').count(), 0, '')
}

export async function videos(bench) {
  const { url, note } = bench
  const page = await slowPage((await newPhone(bench)).context)
  await page.goto(`${url}/pages/ecologyCircle/circles/videoDetail?id=3201`)
  for (let swipe = 0; swipe < 4; swipe++) {
    await look(page)
    const took = await page.locator('.pager').evaluate(
      (pager) =>
        new Promise((done, fail) => {
          const start = performance.now()
          // `playing` doesn't bubble, so the pager hears it only while capturing; it listens
          // before it scrolls, lest a quick start be missed.
          pager.addEventListener('playing', () => done(performance.now() - start), { capture: true, once: true })
          setTimeout(() => fail(new Error('The video never played')), 20_000)
          pager.scrollBy(0, pager.clientHeight)
        }),
    )
    note('the next video plays', took, 300)
  }
  note('players after four swipes', await page.locator('video').count(), 3, '')
}

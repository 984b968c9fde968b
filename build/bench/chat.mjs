/*
 * Times a chat with thousands of messages, from opening to sending, and then a scroll through the
 * circle's members. The slowed phone does what is timed; a second one in the same shop shows when
 * a message arrives.
 */
import { look, named, newPhone, slowPage, timeScrolling, timeTap } from './phone.mjs'

const CIRCLE = 100012
const MESSAGES = 5000
const MEMBERS = 500

export async function chat(bench) {
  const { url, note } = bench
  const { context, world, ask } = await newPhone(bench, { user: 'member' })
  const newest = `接龙第${MESSAGES}条`
  const inChat = (text) => `(page) => page.querySelector('[role=log]')?.textContent.includes('${text}')`
  // `timeTap` writes this into a script for the page, where a closure would lose `text`; an object
  // with its own toString hands over finished source without being taken for a text to look for.
  const shown = (text) => ({ toString: () => inChat(text) })
  await ask('/dev/chatter', { circle: CIRCLE, count: MESSAGES })
  const page = await slowPage(context)
  await page.goto(`${url}/pages/pages_circle/myCircle/chatWindow?chatGroupId=${CIRCLE}`)
  await named(page, newest).waitFor()
  await look(page)

  // Held back for 3 s, ten times the mark, the server can't help a quick opening.
  await ask('/dev/fail', { address: 'GET /chat/app/chat/userGetMsg', delay: 3000, times: 1 })
  await page.goto(`${url}/pages/pages_circle/myCircle/ordinaryCircle`)
  note(`a chat opens on ${MESSAGES} stored messages`, await timeTap(named(page, '碧泠同城好友'), shown(newest)), 300)

  const other = await (await newPhone(bench, { user: 'vip', world })).context.newPage()
  await other.goto(page.url())
  await named(other, newest).waitFor()
  const field = page.getByPlaceholder('说点什么…')
  await field.fill('第一句')
  note('an own message shows', await timeTap(named(page, '发送'), shown('第一句')), 100)
  // 1 if the message stood in the first frame after the click, else 2.
  note('which is in frame', (await page.evaluate(() => window.atOnce)) ? 1 : 2, 1, '')
  await look(page)
  await field.fill('第二句')
  const sent = Date.now()
  await field.press('Enter')
  await named(other, '第二句').waitFor()
  note('and on the other phone', Date.now() - sent, 1000)

  await ask('/dev/throng', { circle: CIRCLE, count: MEMBERS })
  await page.getByRole('button', { name: '圈子设置' }).tap()
  await named(page, '圈子成员').tap()
  await named(page, '邀请好友').waitFor()
  note(`a frame while ${MEMBERS} members pass`, await timeScrolling(page), 34)
}

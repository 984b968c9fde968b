// The user is quicker than the line: what comes late meets another page, or another person.
import { expect, test } from 'vitest'
import { needs } from './browser'
import { openApp, type App } from './phone'

const PAGE = '/pages/test/page?id='
const back = ({ page }: App) => page.evaluate(() => history.back())
const at = ({ page }: App) => new URL(page.url()).pathname

test('a double tap on one person leaves nothing of him for the next page', async () => {
  const app = await openApp({ user: 'fresh', path: '/pages/detection/selectTester/selectTester' })
  await app.tap('添加检测人')
  await app.type('姓名', '周小雨')
  await app.type('年龄', '30')
  await app.type('身高', '160')
  await app.type('体重', '48.5')
  await app.tap('保存')
  await app.see('周小雨')
  await app.tapTwice('编辑')
  await app.see('编辑检测人')
  await back(app)
  await app.tap('添加检测人')
  await app.see('保存')
  expect(await app.screen.getByLabel('姓名').inputValue()).toBe('')
})

test('what was saved after its form had been left is what the next edit begins with', async () => {
  const app = await openApp({ user: 'member', path: '/pages/setting/address/addressManage?setting=setting' })
  await app.tap('编辑林晓月的地址')
  await app.see('保存')
  await app.settled()
  await app.type('详细地址', '新家路 77 号 3 楼')
  await app.fail('PUT /user/v2/address', { delay: 1500 })
  await app.tap('保存')
  await back(app)
  await app.see(/文三路/)
  await app.see('新家路 77 号 3 楼')
  await app.tap('编辑林晓月的地址')
  await app.see('保存')
  expect(await app.screen.getByLabel('详细地址').inputValue()).toBe('新家路 77 号 3 楼')
})

test('an address chosen before the list of them has come is the one that the order goes to', async () => {
  const app = await openApp({ path: '/pages/cart/tabcart', user: 'member', cart: [{ skuCode: '50101', amount: 2 }] })
  await app.tap(/^去结算/)
  await app.tap(/文三路 100 号/)
  await app.see('选择地址')
  const release = await app.hold('GET /user/v2/address/page')
  await back(app)
  await app.tap(/文三路 100 号/)
  await app.tap('江南大道 88 号创意园 B 座 9 层')
  await app.see('确认订单')
  release()
  await app.settled()
  await app.see(/江南大道 88 号/)
})

test('a purchase that was left opens no checkout over what is read now', async () => {
  const app = await openApp({ path: `${PAGE}1`, user: 'member' })
  await app.page.evaluate(() => window.nav.push('/pages/product/proDetails?goodsId=501'))
  await app.tap('立即购买')
  const sheet = app.page.getByRole('dialog')
  await sheet.getByRole('button', { name: '立即购买' }).waitFor()
  await app.settled()
  const release = await app.hold('GET /goods/V2021')
  await sheet.getByRole('button', { name: '立即购买' }).tap()
  await back(app)
  await sheet.waitFor({ state: 'hidden' })
  await back(app)
  await app.see('第1页')
  release()
  await app.settled()
  await app.see('第1页')
})

test('a write-off that was left while it was being checked takes no use of the card', async () => {
  const app = await openApp({
    user: 'staff',
    path: '/pages/stemCellsCloud/verification/cardVerification?cardId=651301&userId=140001301',
  })
  await app.screen.getByRole('listitem', { name: '微压氧舱' }).first().getByRole('checkbox').tap()
  await app.tap('去核销')
  await app.see('确认核销')
  const release = await app.hold('POST /mall/halden/card-order/enterWriteOffCheck')
  await app.tap('确认核销')
  await app.back()
  await app.see('去核销')
  release()
  await app.settled()
  expect(await app.requests('/mall/halden/card-order/enterWriteOff')).toMatchObject([{ path: /Check$/ }])
})

test('a visit that was booked after its page had been left is told, and nobody books it again', async () => {
  const BOOK = '/mall/halden/store-appoint/submitAppoint/v3'
  const app = await openApp({
    user: 'member',
    path: '/pages/stemCellsCloud/selectTime?cardId=650001&serviceId=65000101',
  })
  await app.tap('后天')
  await app.tap('10:00')
  await app.tap('下一步')
  await app.see('提交预约')
  const release = await app.hold(`POST ${BOOK}`)
  await app.tap('提交预约')
  await expect.poll(() => app.requests(BOOK)).toHaveLength(1)
  const sent = Date.now()
  await app.back()
  await app.see('提交预约')
  // For so long nobody leaves what is on its way.
  await expect.poll(() => Date.now() - sent).toBeGreaterThan(10_000)
  await app.back()
  await app.see('下一步')
  release()
  await app.see('已提交，可在「订单列表」查看')
})

test('the last tap counts, whatever is answered last', async () => {
  const app = await openApp({ path: '/pages/cooperation/cooperation', user: 'member' })
  const release = await app.hold('GET /mall/cooperation/brand-cooperation/isSubmit')
  await app.tap('品牌入驻')
  await app.tap('供应商合作')
  await app.see('下一步')
  release()
  await app.settled()
  await app.tap('下一步')
  await expect.poll(() => at(app)).toBe('/pages/cooperation/providerForm')
})

test('back once is back once, though the page below has to be fetched', async () => {
  await needs('a browser that fetches code again after a reload')
  const app = await openApp({ path: `${PAGE}1` })
  for (const id of [2, 3]) await app.page.evaluate((url) => window.nav.push(url), PAGE + id)
  await app.page.evaluate((url) => window.nav.push(url), './layers')
  await app.see('层与对话框')
  await app.page.reload()
  let come = () => {}
  const pressed = new Promise<void>((resolve) => (come = resolve))
  await app.page.route(/assets\/page-.*js/, (route) => pressed.then(() => route.continue()))
  await app.tap('返回')
  await app.page.getByRole('progressbar').waitFor()
  await back(app)
  await app.tap('返回')
  come()
  await app.see('第3页')
  await app.settled()
  await app.see('第3页')
  expect(at(app)).toBe('/pages/test/page')
})

test('two posts are liked, however late the answers', async () => {
  const app = await openApp({ path: '/pages/ecologyCircle/circles/index', user: 'member' })
  const likes = app.screen.getByRole('button', { name: '点赞' })
  await likes.first().waitFor()
  await app.settled()
  const release = await app.hold('POST /circle/like')
  for (const one of [0, 1]) await likes.nth(one).tap()
  release()
  for (const one of [0, 1]) await expect.poll(() => likes.nth(one).getAttribute('aria-pressed')).toBe('true')
})

test('a double tap on a button that becomes its opposite is one tap', async () => {
  const app = await openApp({ path: '/pages/cart/tabcart', user: 'member', cart: [{ skuCode: '50101', amount: 2 }] })
  await app.tapTwice('编辑')
  await app.settled()
  await app.see('完成')
})

/** Code is on its way until the result is called. */
async function holdCode({ page }: App) {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/assets/*.js', (route) => released.then(() => route.fallback()))
  return release
}

test('a sheet whose code is still on its way opens once, however often it is asked for, and over no other page', async () => {
  const app = await openApp({ user: 'vip', path: `${PAGE}1` })
  const open = () => app.page.evaluate(() => window.nav.push('/pages/score/goods/detail?goodsId=803'))
  await open()
  await app.see('配送')
  await app.settled()
  const arrive = await holdCode(app)
  await app.tap('分享')
  await back(app)
  await expect.poll(() => at(app)).toBe('/pages/test/page')
  const code = app.page.waitForResponse(/assets\/ShareSheet/)
  arrive()
  await code
  await app.miss('微信好友')

  await open()
  await app.tapTwice('分享')
  await app.see('微信好友')
  await app.back()
  await app.miss('微信好友')
})

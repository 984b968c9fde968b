// A login that runs out while somebody is busy: he finds it all again, and nobody else any of it.
import { expect, test } from 'vitest'
import { logsIn } from './logsIn'
import { openApp, type App } from './phone'

/**
 * SAME logs in the account that tests open as `member`, AGENT the one opened as `agent`. OTHER has
 * to belong to neither, or the tests couldn't tell a returning user from a stranger.
 */
const SAME = '13800000001'
const AGENT = '13800000004'
const OTHER = '13800000002'
/**
 * In minutes, 11520. It has to exceed the life of a login, because runsOut waits for the notice
 * that follows.
 */
const EIGHT_DAYS = 8 * 24 * 60

/** The app hears so when it's looked at again, and so does its page. */
async function runsOut(app: App) {
  await app.backEnd('clock', { minutes: EIGHT_DAYS })
  await app.putAway()
  await app.see('令牌已失效，请重新登录')
  // +11520 and -11520 cancel out, so the next login happens at the usual time. This has to wait
  // for the notice: put back sooner, the clock could make the old login valid again before the app
  // has asked.
  await app.backEnd('clock', { minutes: -EIGHT_DAYS })
}
/** What a window asks once its first page stands may else be the first to hear that the login has run out. Each asks once for this notice. */
async function hasStarted(app: App, windows = 1) {
  // The count covers the windows together, so a second one waits for 2. The number has to match
  // exactly; a higher count doesn't pass.
  await expect.poll(async () => (await app.requests('/app-configs/maintaining')).length).toBe(windows)
  await app.settled()
}
/** All that the window shows and keeps, and what is stored beside it. */
const left = ({ page }: App) =>
  page.evaluate(() =>
    JSON.stringify([
      { ...localStorage },
      { ...sessionStorage },
      history.state,
      location.href,
      [...document.querySelectorAll('.page')].map((shown) => shown.textContent),
      [...document.querySelectorAll('input, textarea')].map((field) => (field as HTMLInputElement).value),
    ]),
  )
/**
 * Waits for the field to exist, then reads it once. Where the text may arrive later than the
 * field, tests wrap this in expect.poll.
 */
const field = (app: App, name: string) => app.screen.getByPlaceholder(name).inputValue()

test('money that was sent without an answer before the login ran out moves no second time unasked', async () => {
  const transfer = 'POST /finance/performance/:userId/:amount/:payPwd'
  const app = await openApp({ user: 'agent', path: '/pages/commission/rechargeComm' })
  const send = async () => {
    await app.type('金额', '28')
    await app.tap('确定')
    for (const key of [...'123456', '确定']) await app.tap(key)
  }
  await app.fail(transfer, { status: 504, late: true, times: 1 })
  // With the records failing too, the app can't look up whether the money has gone, so the
  // question has to stay open beyond the logout.
  await app.fail('GET /finance/performance/records', { status: 502 })
  await send()
  await app.see('没有收到答复')
  // A full load empties the page's memory, so the unanswered transfer has to be remembered
  // elsewhere.
  await app.page.goto(new URL('/', app.page.url()).href)
  await app.see('公益检测')
  await runsOut(app)
  await app.tap('确定')
  await app.tap('我的')
  await app.tap('未登录')
  await logsIn(app, AGENT)
  await app.see('李建国')
  await app.fail('GET /finance/performance/records')
  await app.page.goto(new URL('/pages/commission/rechargeComm', app.page.url()).href)
  // The amount is 28 again, so this looks just like the first submission, and the app has to ask
  // before it sends.
  await send()
  await app.see(/上一次的提交/)
  // The records are fetched under the same prefix with GET, hence the filter by method. The one
  // POST allowed is the first, which got the 504.
  expect((await app.requests('/finance/performance/')).filter(({ method }) => method === 'POST')).toHaveLength(1)
})

test('an order that the login stopped goes after the next one, and nobody is asked whether it has', async () => {
  const app = await openApp({ user: 'member', path: '/pages/product/proDetails?goodsId=501' })
  await app.tap('立即购买')
  // Page and dialog both have a button of this name, so it is sought within the dialog.
  await app.tap(app.screen.getByRole('dialog').getByRole('button', { name: '立即购买' }))
  await app.see('提交订单')
  await app.settled()
  // One 401 stops this submission as an ended login would; `times: 1` lets the next one through.
  await app.fail('POST /order/v2/submit', { status: 401, times: 1 })
  await app.tap('提交订单')
  await app.see('令牌已失效，请重新登录')
  await app.tap('确定')
  await logsIn(app, '13800000001')
  await app.see('提交订单')
  await app.settled()
  await app.tap('提交订单')
  // A question about the stopped order would stand in the way here, since no step answers one.
  await app.see('支付方式')
})

test('a list that is opened after the login has run out is there after the next one', async () => {
  const app = await openApp({ path: '/pages/test/page?id=1', user: 'member' })
  await hasStarted(app)
  // Not done through runsOut, because the list's own request has to be the first to meet the ended
  // login. The clock stays ahead, so the next login happens at the later time.
  await app.backEnd('clock', { minutes: EIGHT_DAYS })
  await app.page.evaluate(() => window.nav.push('/pages/ecologyCircle/helpFeedback/myWorksheet'))
  await app.see('令牌已失效，请重新登录')
  await app.tap('确定')
  await logsIn(app, SAME)
  // The login has to lead to the list that was refused, and one step back from there to the page
  // beneath.
  await app.page.waitForURL('**/myWorksheet')
  await app.back()
  await app.see('第1页')
})

/** An agent, half-way through a form that no address opens. */
async function registersSomebody() {
  // The test page lies at the bottom of the history, so that going back from the form ends at a
  // known text, 第1页.
  const app = await openApp({ path: '/pages/test/page?id=1', user: 'agent' })
  await app.page.evaluate(() => window.nav.push('/pages/login/replaceRegister/choiceBrand'))
  await app.screen.getByText('选TA').first().tap()
  await app.tap('我知道了')
  await app.type('手机号', '13900000077')
  return app
}
// One beginning, three outcomes: the same agent finds the typed number again, whereas another user
// and a guest must find no trace of it or of him.
test.each(['the same agent', 'somebody else', 'a guest'])(
  'what an agent has typed of a customer when his login runs out: %s',
  async (who) => {
    const app = await registersSomebody()
    await runsOut(app)
    // The customer's typed number, then the agent's id, name and phone.
    const hisOwn = /13900000077|600010004|李建国|13800000004/
    expect(await left(app)).not.toMatch(hisOwn)
    await app.tap('确定')
    await app.see('密码登录')
    await app.settled()
    // Checked a second time because the way from the notice to the login page could have written
    // something anew.
    expect(await left(app)).not.toMatch(hisOwn)
    // The page is loaded again here, so the form can't come back from memory, nor, after the
    // checks above, from anything readable in the two storages.
    await app.comeBack()
    if (who === 'a guest') {
      await app.back()
      await app.see('未登录')
      await app.settled()
      return expect(await left(app)).not.toMatch(hisOwn)
    }
    // He reads first what he agrees to.
    await app.tap('《隐私政策》')
    // A detour from the login page must not lose the place to which the login is to return.
    await app.page.waitForURL('**/privacy')
    await app.back()
    await logsIn(app, who === 'somebody else' ? OTHER : AGENT)
    if (who === 'somebody else') {
      await app.see('陈志远')
      await app.settled()
      return expect(await left(app)).not.toMatch(hisOwn)
    }
    // Besides the number, the history has to be back: one step leads to the choice of customer,
    // the next to the test page.
    await app.see('注册')
    expect(await field(app, '手机号')).toBe('13900000077')
    await app.back()
    await app.see('选TA')
    await app.back()
    await app.see('第1页')
  },
)

test.each(['in another window', 'here, and the phone has thrown the page away'])(
  'a form that no address opens is there again after a login that ran out %s',
  async (where) => {
    const app = await registersSomebody()
    // In the second case `other` is `app` itself, and the comparisons below pick the steps that
    // apply.
    const other = where === 'in another window' ? ((await app.window('/pages/tabBar/my')) as App) : app
    await runsOut(other)
    if (other === app) await app.comeBack()
    else {
      await other.tap('确定')
      // The agent's window has to leave the form by itself once the login has ended elsewhere.
      // Waiting for that makes sure the form is restored later and hasn't simply stayed.
      await app.page.waitForURL('**/choiceBrand')
    }
    await other.tap('未登录')
    await logsIn(other, AGENT)
    if (other !== app) await other.see('李建国')
    await app.page.bringToFront()
    await app.see('注册')
    expect(await field(app, '手机号')).toBe('13900000077')
    await app.back()
    await app.see('选TA')
    await app.back()
    await app.see('第1页')
  },
)

test('a chat, in whose place a guest sees how to join it, is there again after a login in another window', async () => {
  const app = await openApp({ path: '/pages/pages_circle/myCircle/chatWindow?chatGroupId=100012', user: 'member' })
  await hasStarted(app)
  await app.screen.locator('textarea').fill('半句话')
  const other = (await app.window('/pages/tabBar/my')) as App
  // On a slow line it's still the chat that the new start looks back from.
  const looksBack = app.page.waitForRequest('**/app-configs/maintaining')
  // Holds back the code of joinClub until the new start has sent its first request. That wait is
  // set up before the login ends, since a request sent earlier would be missed.
  await app.page.route(/joinClub.*\.(js|vue)/, (route) => looksBack.then(() => route.continue()))
  await runsOut(other)
  await other.tap('确定')
  await app.page.waitForURL('**/joinClub*')
  await other.tap('未登录')
  await logsIn(other, SAME)
  await other.see('林晓月')
  await app.page.bringToFront()
  await app.page.waitForURL('**/chatWindow*')
  // The chat's address can stand before its text is back, hence the poll.
  await expect.poll(() => app.screen.locator('textarea').inputValue()).toBe('半句话')
})

/**
 * Suits these tests because it opens by address for member and guest alike and has one field to
 * fill.
 */
const LETTER = '/pages/cleanser/signed/letterBox'
/**
 * Loads the path anew on the same origin, so whatever lived in the page's memory is gone;
 * window.nav.push keeps it.
 */
const open = (app: App, path: string) => app.page.goto(new URL(path, app.page.url()).href)

test.each([SAME, OTHER])(
  'an invitation ends the login, and %s finds what was written before if it was his',
  async (who) => {
    const app = await openApp({ path: LETTER, user: 'member' })
    await app.type('想说的话', '早上的露水')
    // `params` is a whole JSON object in one query value, so its quotes and braces have to be
    // encoded.
    await open(app, `/pages/invite/index?params=${encodeURIComponent('{"refereeId":"600010004"}')}`)
    await app.tap('已有账号直接登录')
    await logsIn(app, who)
    await app.page.waitForURL('**/tabBar/index')
    await open(app, LETTER)
    await expect.poll(() => field(app, '想说的话')).toBe(who === SAME ? '早上的露水' : '')
  },
)

/** What another window has asked is answered once `end` has ended the login here, and as on a slow line before that one starts anew. */
async function hearsLate(app: App, end: () => Promise<unknown>, minutes = 0) {
  const other = (await app.window('/pages/setting/address/addressAdd')) as App
  await hasStarted(other, 2)
  // The request goes out, but its answer waits until `answer` is called.
  const answer = await other.hold('GET /user/summary')
  // With the default of 0 the clock stays put, and `end` alone ends the login.
  await app.backEnd('clock', { minutes })
  const asks = other.page.waitForRequest('**/user/summary')
  // Kept as a promise and awaited at the very end, because the answer and the reload are both held
  // back in between.
  const seenAgain = other.putAway()
  await asks
  // A Promise runs its executor at once, so `start` is the real resolver before it is called; the
  // empty function just gives it a first value.
  let start = () => {}
  const slowly = new Promise<void>((resolve) => (start = resolve))
  await other.page.route('**/addressAdd', (route) => slowly.then(() => route.continue()))
  // Set up before `end`, so that the request for the new page can't slip past.
  const startsOver = other.page.waitForRequest('**/addressAdd')
  await app.page.bringToFront()
  await end()
  await startsOver
  // The order matters: the new page has been asked for but not delivered, so the answer still
  // reaches the old one. `finished` waits for its whole body, and then `start` lets the new page
  // in. Started first, the old page would be gone before it could hear anything.
  const heard = other.page.waitForResponse('**/user/summary')
  answer()
  await (await heard).finished()
  start()
  await seenAgain
  return other
}

test('a window that hears late of a login that has run out starts anew, and what was set aside stays there', async () => {
  const app = await openApp({ path: LETTER, user: 'member' })
  await app.type('想说的话', '早上的露水')
  await hasStarted(app)
  await app.tap('首页')
  await app.see('公益检测')
  // Leaves the notice open: 确定 is tapped further down, after the other window has started over.
  async function end() {
    await app.putAway()
    await app.see('令牌已失效，请重新登录')
  }
  const other = await hearsLate(app, end, EIGHT_DAYS)
  // Takes back the eight days that hearsLate has added, so the next login happens at the usual
  // time.
  await app.backEnd('clock', { minutes: -EIGHT_DAYS })
  await other.page.bringToFront()
  await other.see('保存')
  await app.page.bringToFront()
  await app.tap('确定')
  await app.tap('未登录')
  await logsIn(app, SAME)
  await app.see('林晓月')
  await open(app, LETTER)
  await expect.poll(() => field(app, '想说的话')).toBe('早上的露水')
})

test('an answer that comes to another window after the logout leaves nothing of its user on the phone', async () => {
  const app = await openApp({ path: '/pages/setting/setting', user: 'member' })
  // No minutes are passed, so it's the logout and not the clock that ends the login.
  await hearsLate(app, async () => {
    await app.tap('退出登录')
    await app.tap('确定')
    await app.see('用户已退出登录')
  })
  await app.settled()
  // The windows share localStorage, so anything the late answer had stored from the other one
  // would show up here.
  expect(await left(app)).not.toMatch(/600010001|林晓月/)
})

const PRODUCT = '/pages/product/proDetails?goodsId='
// A row holds a label, the address where the login has to end, and the guest's steps up to the
// login. The link leads to product 502, so that returning to 501, where the login ran out, would
// be noticed.
test.each([
  [
    'the mall',
    '**/tabBar/mall',
    async (app: App) => {
      await app.tap('商城')
      await app.tap('把玻尿酸补水面霜 50g加入购物车')
      await app.tap('立即购买')
      await app.tap('去登录')
    },
  ],
  [
    'the stores',
    '**/serviceEntry*',
    async (app: App) => {
      await app.tap('门店服务')
      await app.tap('我的')
      await app.tap('前往登录')
    },
  ],
  [
    'a link',
    '**/proDetails?goodsId=502',
    async (app: App) => {
      await open(app, `${PRODUCT}502`)
      await app.tap('立即购买')
      await app.tap('去登录')
    },
  ],
])('whoever has gone on to %s since his login ran out stays there after the next one', async (_, there, goesOn) => {
  const app = await openApp({ path: `${PRODUCT}501`, user: 'member' })
  await runsOut(app)
  await app.tap('确定')
  await app.see('密码登录')
  // Leaving the login page gives up the way back to product 501; from here on the guest's own path
  // counts.
  await app.back()
  await app.see('未登录')
  await goesOn(app)
  await logsIn(app, SAME)
  await app.see('登录成功')
  await app.miss('密码登录')
  await app.page.waitForURL(there)
})

test('what somebody begins as a guest after another one’s login ran out is his when he logs in, in each window', async () => {
  const FORM = '/pages/ecologyCircle/helpFeedback/submitFrom'
  const WORDS = '请描述您的问题和意见'
  const app = await openApp({ path: FORM, user: 'member' })
  await app.type(WORDS, '会员写的')
  await hasStarted(app)
  const other = (await app.window('/pages/setting/address/addressAdd')) as App
  await runsOut(other)
  await app.page.bringToFront()
  await app.see('提交工单')
  // The login ended in the other window, yet the member's words have to vanish from this one
  // before the guest types his.
  await expect.poll(() => field(app, WORDS)).toBe('')
  await app.type(WORDS, '客人写的')
  await other.page.bringToFront()
  await other.tap('确定')
  await logsIn(other, OTHER)
  await other.see('陈志远')
  await app.page.bringToFront()
  // Waits until this window belongs to the new user. Otherwise the guest's words, still in the
  // field from before, would pass the next check too early.
  await expect.poll(() => app.page.evaluate(() => sessionStorage.owner)).toBe('600010002')
  await expect.poll(() => field(app, WORDS)).toBe('客人写的')
  expect(await left(app)).not.toMatch(/会员写的|600010001/)
})

test('a guest’s few words don’t take the place of what he wrote as a member', async () => {
  const app = await openApp({ path: LETTER, user: 'member' })
  await app.type('想说的话', '早上的露水')
  await runsOut(app)
  await app.tap('确定')
  await open(app, LETTER)
  // A single character is enough to make a guest's draft that competes with the member's.
  await app.type('想说的话', '一')
  await open(app, '/pages/tabBar/my')
  await app.tap('未登录')
  await logsIn(app, SAME)
  await app.see('林晓月')
  await open(app, LETTER)
  // In the test before, the guest's words went to a user without a draft of his own; here the
  // member has one, and it wins.
  await expect.poll(() => field(app, '想说的话')).toBe('早上的露水')
})

test('whoever has logged in in one window isn’t asked to log in in another', async () => {
  const app = await openApp({ path: '/pages/product/proDetails?goodsId=501' })
  // Stands at the login page while the first window puts its question, so the login happens
  // without that question being answered.
  const other = await app.window('/pages/login/newLogin/newLogin')
  await app.page.bringToFront()
  await app.tap('加入购物车')
  await app.see('您还未登录')
  await other.page.bringToFront()
  await logsIn(other, SAME)
  await other.see('登录成功')
  await app.page.bringToFront()
  await app.miss('您还未登录')
  // The question being gone isn't enough: the same tap must now work without leading to a login.
  await app.tap('加入购物车')
  await app.miss('密码登录')
})

test('the notice about a grade that ends comes once a day, though its user logs out and in again', async () => {
  const ending = { id: 10001, brandsName: '碧泠', grade: 2, vipGrade: 1, gradeName: 'VIP', exportDate: 3 }
  // `failing` also takes a successful answer: status 200 with one grade about to end makes the
  // notice appear.
  const app = await openApp({
    user: 'vip',
    failing: {
      'GET /mall/agent-upgrade-config/member_expiration_pop_up/:userId': {
        status: 200,
        body: { code: 0, msg: '', data: [ending] },
      },
    },
  })
  const notice = app.page.locator('.expire-confirm')
  await notice.waitFor()
  await app.tap('关闭')
  await app.tap('我的')
  await app.tap('设置')
  await app.tap('退出登录')
  await app.tap('确定')
  await app.see('用户已退出登录')
  // Nothing that names the user may stay, although the app still has to know after the next login
  // that he has seen the notice.
  expect(await left(app)).not.toMatch(/600010003|王雨桐/)
  await app.tap('我的')
  await app.tap('未登录')
  await logsIn(app, '13800000003')
  await app.see('王雨桐')
  await app.tap('首页')
  await app.settled()
  // `count` doesn't wait, so the page has to settle first or a later notice would be missed.
  expect(await notice.count()).toBe(0)
})

test('a login that has run out at a start with pictures leads on after the next one', async () => {
  const app = await openApp({ user: 'member' })
  // A comma means at least two entries are stored; before that there would be nothing to cut.
  await app.page.waitForFunction(() => localStorage.getItem('adv')?.includes(','))
  // The stored value is JSON text of a single string: "a,b,c" is parsed, split at the commas and
  // stored again as "a".
  await app.page.evaluate(() => localStorage.setItem('adv', JSON.stringify(JSON.parse(localStorage.adv).split(',')[0])))
  // Ends the login through one refused request at the start, without touching the clock.
  await app.fail('GET /user/summary', { status: 401, times: 1 })
  await open(app, '/')
  await app.tap('确定')
  await logsIn(app, SAME)
  await app.see('林晓月')
})

test('the other window of whoever logs in again stands where it stood, with the way back', async () => {
  const app = await openApp({ path: '/pages/setting/setting', user: 'member' })
  await app.tap('我的收货地址')
  await app.tap('添加地址')
  await app.type('请填写收货人姓名', '林晓月的母亲')
  const other = (await app.window('/pages/tabBar/my')) as App
  await runsOut(other)
  await other.tap('确定')
  await other.tap('未登录')
  await logsIn(other, SAME)
  await other.see('林晓月')
  await app.page.bringToFront()
  expect(await field(app, '请填写收货人姓名')).toBe('林晓月的母亲')
  // Two steps back: first the address list with its 添加地址, then the settings with 退出登录.
  for (const page of ['添加地址', '退出登录']) {
    await app.back()
    await app.see(page)
  }
})

test('whose login ran out here, and who logs in in the other window, goes on in both', async () => {
  const app = await openApp({ path: '/pages/setting/setting', user: 'member' })
  const other = await app.window('/pages/tabBar/my')
  await app.page.bringToFront()
  await app.tap('我的收货地址')
  await app.tap('添加地址')
  await app.type('请填写收货人姓名', '林晓月的母亲')
  await runsOut(app)
  await app.tap('确定')
  // This window now stands at the login page itself, and has to find its way back to the form
  // though the login happens elsewhere.
  await app.see('密码登录')
  await other.page.bringToFront()
  await other.tap('未登录')
  await logsIn(other, SAME)
  await other.see('林晓月')
  await app.page.bringToFront()
  await app.see('保存')
  expect(await field(app, '请填写收货人姓名')).toBe('林晓月的母亲')
  await app.back()
  await app.see('添加地址')
})

test('a link in a window whose user has gone since still says who has shared it', async () => {
  const app = await openApp({ path: '/pages/setting/setting', user: 'member', byLink: true })
  const other = (await app.window('/')) as App
  // No page of the app runs here during the logout, so this window can't hear of it. Its
  // sessionStorage for the app's origin outlasts the visit to the blank page.
  await other.page.goto('about:blank')
  await app.page.bringToFront()
  await app.tap('退出登录')
  await app.tap('确定')
  await app.see('用户已退出登录')
  await other.page.goto(
    new URL('/pages/product/proDetails?goodsId=501&refereeId=600010004&time=1', app.page.url()).href,
  )
  // Read from the first window, which works because both share localStorage.
  await expect.poll(() => app.page.evaluate(() => localStorage.getItem('orl-rebrandId') ?? '')).toContain('600010004')
})

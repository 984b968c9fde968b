/*
 * Drives the constitution questionnaire, the schemes it leads to and the activation of sampling
 * kits, as a user would by tapping visible labels. Each test opens its own app, and a step usually
 * ends by waiting for a text, so that the next tap meets the right page. The helpers toHeight and
 * next carry the questionnaire forward, while slider and reads deal with its rulers. What the
 * screen can't show, such as a saved payload or a claim that must not be sent, is checked on the
 * recorded requests.
 */
import { encode } from 'uqr'
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const SCHEMES = '/pages/stemCellsCloud/leanConstitution'
const SAVE = '/mall/halden/halden-constitution-user-scheme/save'
const slider = (app: App, name: string) => app.screen.getByRole('slider', { name })
/**
 * Polled, because a ruler may still be moving when the question is asked. The attribute is text,
 * so the expected value is a string such as '62.3'.
 */
const reads = (app: App, name: string, value: string) =>
  expect.poll(() => slider(app, name).getAttribute('aria-valuenow')).toBe(value)
/**
 * Waiting for a text of the following page keeps a second 下一步 from landing on the page that is
 * just being left.
 */
async function next(app: App, sees: string) {
  await app.tap('下一步')
  await app.see(sees)
}
/**
 * Leaves the app on the height question with the ruler untouched. The answer 女生 is what later
 * appears as sex: 0 in the saved scheme.
 */
async function toHeight(app: App) {
  await app.tap('女生')
  await next(app, '以上都没有')
  await app.tap('以上都没有')
  await next(app, '您的身高是多少？')
}

test('a guest in a store draws up a scheme with a report', async () => {
  const app = await openApp({
    path: `${SCHEMES}/customizedSolutions`,
    context: { permissions: ['geolocation'], geolocation: { longitude: 120.21, latitude: 30.21 } },
  })
  await app.tap('同意，并继续')
  // Tapped before a store is chosen, so the page has to ask for one instead of going on.
  await app.tap('确认在此店')
  await app.see('请选择门店')
  await app.tap('滨江旗舰店')
  await app.tap('确认在此店')
  await toHeight(app)
  await reads(app, '身高', '165')
  await slider(app, '身高').press('ArrowDown')
  await next(app, '您当前的体重是多少？')
  // The ruler has ten pixels to a tick and ten ticks to a unit, so 733 pixels are 73.3 ticks. From
  // 55 that comes to rest at 55 + 7.3 = 62.3.
  await slider(app, '体重').evaluate((ruler) => ruler.scrollBy({ left: 733 }))
  await reads(app, '体重', '62.3')
  // Going back and forth must lose neither answer: the height is still 164, and the weight page
  // shows 62.3 again without being touched.
  await app.tap('上一步')
  await reads(app, '身高', '164')
  await next(app, '62.3')
  await app.comeBack()
  await app.see('62.3')
  await next(app, '当前BMI')
  await next(app, '是否做过肠道菌群检测？')
  await app.tap('做过菌群检测')
  await app.tap('添加菌群检测报告')
  await app.type('检测单号', '42')
  await app.tap('确定')
  await app.see('未找到该检测单')
  await app.tap('上传本地文件')
  // The wait for the chooser has to begin before the tap, or the event could pass unheard.
  // Promise.all starts both, in this order.
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('添加文件')])
  // 1536 bytes are 1.5 × 1024, hence the 1.5KB expected next.
  await chooser.setFiles({ name: '报告.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(1536) })
  await app.see('1.5KB')
  await app.tap('确定')
  await app.see('修改菌群检测报告')
  await next(app, '是否做过菌群移植？')
  await app.tap('未做过菌群移植')
  await next(app, '您希望我们怎么称呼您？')
  // The blanks around the name are there on purpose: the text awaited below has the name without
  // them.
  await app.type('称呼', ' 小林 ')
  await app.tap('确定')
  // Either text will do, since the scheme may be finished before the progress message is looked
  // for.
  await app.see(/正在为小林生成方案|小林专属方案报告/)
  const sent = (await app.requests(SAVE)).map(({ body }) => body)
  // An array given to toMatchObject must also match in length, so this proves that exactly one
  // scheme was saved. The height is the one set with the arrow key, and 3001 belongs to the store
  // picked by hand.
  expect(sent).toMatchObject([
    {
      sex: 0,
      height: 164,
      weight: 62.3,
      checkFlag: '0',
      report: expect.stringContaining('.pdf'),
      trDate: '',
      storeId: '3001',
    },
  ])
})

test("a guest's scheme is his after a login, and nobody's whom it was sent to, or who used the tablet next", async () => {
  // With the store in the address, the questionnaire is reached without the store page that the
  // first test goes through.
  const app = await openApp({ path: `${SCHEMES}/customizedSolutions?storeId=3001` })
  // Draws one scheme from the consent page to the report. The rulers stay as they stand, since
  // only the name has to tell the schemes apart.
  async function draw(name: string) {
    await app.tap('同意，并继续')
    await toHeight(app)
    for (const question of ['您当前的体重是多少？', '当前BMI', '是否做过肠道菌群检测？']) await next(app, question)
    await app.tap('未做过菌群检测')
    await next(app, '是否做过菌群移植？')
    await app.tap('未做过菌群移植')
    await next(app, '您希望我们怎么称呼您？')
    await app.type('称呼', name)
    await app.tap('确定')
    await app.see(`${name}专属方案报告`)
  }
  await draw('小林')
  await app.tap('重新定制')
  await draw('阿满')
  // The id of the second scheme, read from the query of the topmost entry of the stack that the
  // app keeps in history.state.
  const { id } = await app.page.evaluate(() => history.state.stack.at(-1).query)

  const CLAIM = '/mall/halden/halden-constitution-user-scheme/relevanceUser'
  const friend = await app.another({ user: 'vip', path: `${SCHEMES}/schemeGeneration?id=${id}&type=1`, byLink: true })
  await friend.see('阿满专属方案报告')
  // That a request was not made can only be shown once the page has come to rest; checked sooner,
  // a late claim would go unnoticed.
  await friend.settled()
  expect(await friend.requests(CLAIM)).toEqual([])

  await app.tap(/登录后可保存方案/)
  await app.tap('去登录')
  await app.tap('我已阅读并同意')
  await app.type('手机号', '13800000002')
  await app.tap('获取验证码')
  await app.tap('短信验证码')
  await app.see(/\d+s后重新获取/)
  // The code is fetched from the back end, so the login goes through the real steps of sending and
  // entering it.
  await app.type('验证码', (await app.backEnd('sms?mobile=13800000002')).code)
  await app.tap('登录')
  await app.see('阿满专属方案报告')
  // Two steps back lead to the first scheme, which is now opened by a logged-in user. Looking at
  // it must not claim it.
  await app.back()
  await app.back()
  await app.see('小林专属方案报告')
  await app.settled()
  // The last part of the path is the scheme claimed. The Set allows the same claim to be sent more
  // than once, but not a claim for any other scheme.
  expect([...new Set((await app.requests(CLAIM)).map(({ path }) => path.split('/').at(-1)))]).toEqual([id])
  await app.tap('重新定制')
  await app.tap('查看方案')
  await app.see(/BMI:/)
})

test('the only report is chosen already, and the chooser opens on it again', async () => {
  const app = await openApp({ user: 'member', path: `${SCHEMES}/schemeCustomization/schemeCustomization` })
  await toHeight(app)
  for (const question of ['您当前的体重是多少？', '当前BMI', '是否做过肠道菌群检测？']) await next(app, question)
  await app.tap('做过菌群检测')
  await app.tap('添加菌群检测报告')
  // Nobody has tapped the radio button: it must be checked from the start, and again when the
  // chooser is reopened below.
  await app.screen.getByRole('radio', { name: '880000000003', checked: true }).waitFor()
  await app.tap('确定')
  await app.tap('修改菌群检测报告')
  await app.screen.getByRole('radio', { name: '880000000003', checked: true }).waitFor()
  await app.back()
  await app.see('请上传最近的菌群检测报告')
})

test('without a position the questionnaire opens; a failed verdict is asked again, and may end it', async () => {
  const VERDICT = 'GET /mall/halden/halden-constitution-scheme/getConstitutionDetail'
  // No position is granted and no store is named here. The verdict fails a single time, so the
  // retry gets the real answer.
  const app = await openApp({
    user: 'member',
    path: `${SCHEMES}/customizedSolutions`,
    failing: { [VERDICT]: { status: 500, times: 1 } },
  })
  await app.tap('同意，并继续')
  await toHeight(app)
  await next(app, '您当前的体重是多少？')
  // Home takes the ruler to its lowest weight, for which the verdict ends the questionnaire: after
  // the retry there is only the way out to tap.
  await slider(app, '体重').press('Home')
  await next(app, '没有加载出来')
  await app.tap('点此重试')
  await app.tap('退出方案定制')
  await app.see('同意，并继续')
  await app.back()
  await app.see('公益检测')
})

test('of a bag the sold-out goods are left out, and one company is ordered', async () => {
  const app = await openApp({ user: 'member', path: `${SCHEMES}/schemeGeneration?id=7502` })
  await app.see('晓月专属方案报告')
  await app.tap('第3阶段')
  await app.tap('购买本阶段方案')
  await app.tap('增加')
  await app.see('已达到最大可购买数')
  await app.tap('一键下单')
  await app.see('商品已抢光')
  await app.tap('其他商品下单')
  // There may be several such buttons, and only the first is tapped, so the order holds the goods
  // of one company.
  await app.screen.getByRole('button', { name: '去结算' }).first().tap()
  await app.see('提交订单')
  await app.see('五谷代餐粉')
  await app.miss('复检采样盒')
  await app.tap('提交订单')
  await app.see('支付方式')
})

test('a card with two packages opens the card order', async () => {
  const app = await openApp({ user: 'member', path: `${SCHEMES}/purchasePlan?userSchemeId=7501&stageId=2` })
  await app.screen.getByRole('region', { name: '全年调理' }).getByRole('button', { name: '一键下单' }).tap()
  await app.see('开卡须知')
  await app.see('有效期1年')
  await app.see('用于臻享年卡，最多3份')
  await app.see('¥10400.00')
})

test('a card whose store is gone is ordered in another', async () => {
  // The store's lookup answers with a refusal in its body. The order page must then let the buyer
  // pick another store and keep the price of ¥10400.00.
  const app = await openApp({
    user: 'member',
    path: `${SCHEMES}/purchasePlan?userSchemeId=7501&stageId=2`,
    failing: { 'GET /mall/halden/store/getStoreById': { body: { code: 1, msg: '门店不存在' } } },
  })
  await app.screen.getByRole('region', { name: '全年调理' }).getByRole('button', { name: '一键下单' }).tap()
  await app.tap('请选择服务门店')
  await app.tap('老城门店')
  await app.see('¥10400.00')
  await app.miss('请选择服务门店')
})

test('a kit goes from its code through the courier to its report', async () => {
  const app = await openApp({
    user: 'fresh',
    path: '/pages/stemCellsCloud/tessam/tessamAgreement',
  })
  await app.tap('取样激活')
  await app.type('条形码', '880000000301')
  await app.tap('点击提交')
  // Submitted with an empty form, which must stop at the missing name. No request goes out, as the
  // count of three activations further down confirms.
  await app.tap('提交激活')
  await app.see('请填写姓名')
  for (const [field, text] of Object.entries({ 姓名: '周小满', 身份证后4位: '002X', 身高: '170', 体重: '60' }))
    await app.type(field, text)
  await app.tap('请选择')
  await app.tap('确定')
  for (const [name, label] of Object.entries({
    性别: '男',
    健康情况: '一般',
    菌群移植: '否',
    大便情况: '正常',
    不适症状: '无',
    慢性病: '痛风',
    抗生素: '否',
  }))
    await app.screen.getByRole('group', { name }).getByRole('button', { name: label, exact: true }).tap()
  const busy = { code: 1, msg: '系统繁忙，请稍后再试' }
  // The first activation is turned away as busy, which says nothing about the kit itself. The
  // answers must therefore stay with kit 880000000301.
  await app.fail('POST /mall/halden/TR/active/:imeiCode', { status: 429, body: busy, times: 1 })
  await app.tap('提交激活')
  await app.see(busy.msg)
  // The kit isn't refused yet, and another one may be another person's.
  for (const [kit, name] of [
    ['880000000101', ''],
    ['880000000301', '周小满'],
  ] as const) {
    await app.back()
    await app.type('条形码', kit)
    await app.tap('点击提交')
    await app.see('采样编号')
    expect(await app.screen.getByRole('textbox', { name: '姓名' }).inputValue()).toBe(name)
  }
  await app.tap('提交激活')
  await app.see('采样编号不存在')
  // By now the kit has been refused as unknown, so its answers may pass to the kit typed next.
  // After the reload only the four digits of the identity card are entered again; the rest has to
  // be there already.
  await app.comeBack()
  await app.back()
  await app.page.reload()
  await app.type('条形码', '880000000101')
  await app.tap('点击提交')
  await app.type('身份证后4位', '002X')
  await app.tap('提交激活')
  await app.tap('去寄样')
  // Three activations in all: the busy one, the refused one and the one that succeeds. The last
  // carries answers given on the form of the refused kit: 男 as xb: 2, the birthday and 痛风.
  expect(await app.requests('/mall/halden/TR/active')).toMatchObject([
    {},
    {},
    { body: { msgData: { xb: 2, chusheng: '19900101', 1034: '痛风' } } },
  ])
  // The mobile number has full-width digits and dashes, as pasted text may have. Recognition must
  // cope with them, and the courier requests checked below end in plain digits.
  const copied =
    '收件人：周小满\n手机号码：１３８-００００-０００２\n所在地区：浙江省杭州市滨江区\n详细地址：江南大道188号'
  await app.type('粘贴地址', copied)
  await app.tap('识别')
  await app.see('信息识别完毕')
  await app.tap('预约快递上门')
  await app.see('快递单号：SF880000000101')
  await app.tap('完成')
  await app.tap('查看物流')
  await app.see('快递员已接单')
  await app.comeBack()
  await app.see('快递员已接单')
  for (const { path } of await app.requests('/order/logistics_details')) expect(path).toMatch(/\/SF\/13800000002$/)
  // Moves the kit on at the back end, as no step in the app could. Going back must then show that
  // the report is there.
  await app.backEnd('kit', { to: 'reported' })
  await app.back()
  await app.tap('查看/下载报告')
  await app.tap('确定')
  await app.see('文件已保存至检测报告880000000101.pdf')
})

test("what was answered for one kit isn't in the next one's form", async () => {
  const app = await openApp({ user: 'fresh', path: '/pages/stemCellsCloud/tessam/tessamAgreement?explainShow=false' })
  // The order matters: the first kit gets a name, the second must start empty, and the first must
  // still have its name on return.
  for (const [kit, name] of [
    ['880000000101', ''],
    ['880000000102', ''],
    ['880000000101', '周小满'],
  ] as const) {
    await app.type('条形码', kit)
    await app.tap('点击提交')
    await app.see('采样编号')
    expect(await app.screen.getByRole('textbox', { name: '姓名' }).inputValue()).toBe(name)
    if (kit === '880000000101') await app.type('姓名', '周小满')
    await app.back()
  }
  // The name may be remembered for the kit, but not in localStorage, which would outlast the
  // session.
  expect(await app.page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('周小满')
})

test('a finger moves the rulers, which come to rest on a tick', async () => {
  const app = await openApp({ path: `${SCHEMES}/schemeCustomization/schemeCustomization` })
  const finger = await app.page.context().newCDPSession(app.page)
  // Sends raw touch events through the DevTools protocol, so that the browser scrolls as it does
  // under a finger. The touch starts at the ruler's middle and reaches the full distance in eight
  // equal moves.
  async function drag(name: string, dx: number, dy: number) {
    const { x, y, width, height } = (await slider(app, name).boundingBox())!
    for (let i = 0; i <= 8; i++)
      await finger.send('Input.dispatchTouchEvent', {
        type: i ? 'touchMove' : 'touchStart',
        touchPoints: [{ x: x + width / 2 + (dx * i) / 8, y: y + height / 2 + (dy * i) / 8 }],
      })
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  }
  // At rest the scroll offset must agree with the value to within a pixel. With 10 ticks per unit,
  // a value 20.3 above the minimum belongs to 2030 pixels. One of scrollTop and scrollLeft is
  // zero, so their sum serves both rulers. Asking for more than start keeps the check from passing
  // before the drag has had any effect.
  const rests = (name: string, start: number, ticksPerUnit: number) =>
    expect
      .poll(() =>
        slider(app, name).evaluate(
          ({ ariaValueNow, ariaValueMin, scrollTop, scrollLeft }, [start, ticksPerUnit]) =>
            Number(ariaValueNow) > start &&
            Math.abs(scrollTop + scrollLeft - (Number(ariaValueNow) - Number(ariaValueMin)) * ticksPerUnit * 10) < 1,
          [start, ticksPerUnit] as const,
        ),
      )
      .toBe(true)
  await toHeight(app)
  // 83 pixels are 8.3 ticks, so without settling the ruler would stop between two of them.
  await drag('身高', 0, -83)
  await rests('身高', 165, 1)
  await next(app, '您当前的体重是多少？')
  await drag('体重', -127, 0)
  await rests('体重', 55, 10)
})

test("a kit's bar code is scanned, and a QR code refused", async () => {
  // Code 128 of 880000000101, as the widths of its bars and gaps.
  const BARS = '211232 421211 212222 212222 212222 222122 222122 311141 2331112'
  // Each digit becomes that many equal modules, dark at even places and light at odd ones: '211'
  // gives dark, dark, light, dark. The whole code is 101 modules long.
  const bars = [...BARS.replaceAll(' ', '')].flatMap((width, i) => Array<boolean>(Number(width)).fill(i % 2 === 0))
  const app = await openApp({ user: 'member', path: '/pages/stemCellsCloud/tessam/tessamAgreement?explainShow=false' })
  // Puts a canvas in the camera's place and then opens the scanner. The replacement must come
  // before the tap, because the page asks for the camera then.
  async function scan(rows: boolean[][]) {
    await app.page.evaluate((rows) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 480 })
      const pen = canvas.getContext('2d')!
      // Whole pixels keep the edges sharp. For the bar code, 400 / 101 gives 3 pixels a module,
      // and its single row is 400 pixels high.
      const [width, height] = [Math.floor(400 / rows[0]!.length), Math.floor(400 / rows.length)]
      // Drawn again and again, since a canvas stream delivers a new frame only when the canvas is
      // painted.
      setInterval(() => {
        pen.fillStyle = '#fff'
        pen.fillRect(0, 0, 640, 480)
        pen.fillStyle = '#000'
        rows.forEach((row, y) =>
          row.forEach((dark, x) => dark && pen.fillRect(120 + x * width, 40 + y * height, width, height)),
        )
      }, 100)
      MediaDevices.prototype.getUserMedia = async () => canvas.captureStream()
    }, rows)
    await app.tap('扫描')
  }
  // The QR code holds the very number that is accepted as a bar code afterwards, so it is refused
  // for its kind and not for its content.
  await scan(encode('880000000101').data)
  await app.see('请扫描检测盒上的条形码')
  await scan([bars])
  await expect.poll(() => app.screen.getByLabel('条形码').inputValue()).toBe('880000000101')
})

/*
 * Plays shopping members in a browser and judges the app by the text it shows. Each test opens a
 * page for a named user and taps by visible words; `see` and `miss` then say what must appear or
 * be gone. A second person is opened with `another` from the first one's app, so that what one
 * does shows up for the other. Where the screen can't prove a result, the recorded requests are
 * read.
 */
import { expect, test } from 'vitest'
import { openApp, type App } from './phone'

const BRAND = '/pages/cleanser/member?brandsId=10001'

/**
 * Expects a page that offers 立即购买, and pays from the stored balance. It returns only after the
 * success page has settled, so callers can rely on the order being paid.
 */
async function buy(app: App) {
  await app.tap('立即购买')
  await app.see('免运费')
  await app.tap('提交订单')
  await app.tap(/^储值支付/)
  await app.tap('确认支付')
  // The keypad takes one digit a tap, so the string is walked through character by character: six
  // taps, 1 to 6.
  for (const digit of '123456') await app.tap(digit)
  await app.tap('确定')
  await app.page.waitForURL(/[sS]ucce/)
  // There the payment itself is made.
  await app.settled()
}

test('an invited guest becomes a prospect, joins under the one who shared, and is his customer after the first order', async () => {
  const inviter = await openApp({ user: 'secondAgent', path: '/pages/inviteMember/index?brandsid=10001' })
  await inviter.see('成功邀请(8人)')
  const guest = await inviter.another({
    user: 'outsider',
    path: '/pages/inviteMember/inviteOpen?brandsId=10001&refereeId=140000601&brandsName=碧泠',
  })
  await guest.see(/Hi，我是.+/)
  await guest.tap('进店逛逛')
  await guest.tap('会员中心')
  await guest.tap('立即入会')
  await guest.tap('允许')
  await guest.see('ID:140000601')
  await guest.tap('确认')
  await guest.see('会员待激活')

  // The inviter's page was loaded before the guest joined, so it needs a reload to show him as a
  // prospect.
  await inviter.page.reload()
  await inviter.tap('意向客户(1人)')
  await inviter.see('ID：140000604')

  await guest.tap('去下单激活')
  await guest.tap(/^把芦荟舒缓保湿精华水.*加入购物车/)
  await buy(guest)
  // `BRAND` is only a path. Resolving it against the guest's present address keeps the same host.
  await guest.page.goto(new URL(`${BRAND}&vip=3`, guest.page.url()).href)
  await guest.see('会员权益')
  await inviter.page.reload()
  // The paid order moves the guest from one list to the other: 8 invited become 9, and the one
  // prospect is gone.
  await inviter.see('成功邀请(9人)')
  await inviter.miss('意向客户(1人)')
})

test('an approved signing is greeted once, and the district manager has a workbench', async () => {
  const app = await openApp({ user: 'vipWithTeam', path: BRAND })
  // The greeting comes once: this first visit must be over before there is one.
  await app.see('升级签约')
  await app.settled()
  // The signing goes straight to the back end instead of through the form, and
  // `backEnd('signing')` has to follow before the reload can bring the greeting.
  await app.call('PUT /goods/sign/save', {
    brandId: 10001,
    signType: 100011,
    submitUserId: '140000603',
    signUserId: '140000603',
    realName: '高诗涵',
    phone: '13700000603',
    idCard: '330106199001010000',
    upGradeName: '累积积分升级',
    isPay: 0,
    weixin: 'shihan_0603',
    province: '浙江省',
    city: '杭州市',
    area: '西湖区',
    emergencyContact: '周建华',
    emergencyContactPhone: '852-61230000',
  })
  await app.backEnd('signing', {})
  await app.page.reload()
  await app.see('代理身份已开通')
  await app.tap('查看授权证书')
  await app.screen.getByAltText('授权证书').waitFor()
  // Coming back from the certificate shows the page again, which is where a second greeting would
  // turn up.
  await app.back()
  await app.miss('代理身份已开通')

  const manager = await app.another({ user: 'districtManager', path: '/pages/cleanser/member?brandsId=10035&vip=3' })
  await manager.tap('工作台')
  await manager.see('浙江')
})

test('a referrer who may not refer is replaced on the form', async () => {
  const app = await openApp({ user: 'outsider', path: '/pages/brandsVip/index/index' })
  async function pick(text: string) {
    await app.type('输入推荐人的ID号/手机号', text)
    await app.tap('搜索')
    await app.tap('选TA做推荐人')
    await app.tap('允许')
    await app.tap('确认')
  }
  await app.tap('加入赤岩')
  await app.tap('去填写推荐人')
  // This can't use `pick`: a number without a member gives no result to choose.
  await app.type('输入推荐人的ID号/手机号', '140999999')
  await app.tap('搜索')
  await app.see('未找到该品牌的会员')
  await pick('140000605')
  await app.see('推荐人暂无推荐权限，请修改')
  await app.tap('好的')
  await pick('13800000004')
  await app.see('已加入的品牌')
  // The refused referrer must come first and the accepted one second, with no further request. The
  // second was searched by phone number, yet the request carries his ID.
  expect((await app.requests('/user/authorize')).map(({ query }) => query.refereeId)).toEqual([
    '140000605',
    '600010004',
  ])
})

test('what stands beside the brand may fail: its shop and its member centre are open', async () => {
  // Only these five requests get a 500; the member centre has to open without their data.
  const down = { status: 500 }
  const failing = {
    'GET /content/proclamation/page': down,
    'GET /goods/sign/sign_popup': down,
    'GET /mall/content/brand_config': down,
    'GET /goods/V2021/all': down,
    'GET /user/finance/userPropertySummary': down,
  }
  const app = await openApp({ user: 'vip', path: `${BRAND}&vip=3`, failing })
  await app.see('会员权益')
})

test("a guest sees the brand's goods, and is asked to log in for its member centre", async () => {
  const app = await openApp({ path: '/pages/cleanser/member?brandsId=10035&vip=3' })
  await app.see('请先登录再查看品牌会员')
  await app.see('焕新护肤')
  await app.miss('首页')
})

test('the stepper keeps to limits and grades, and takes an engraving into the cart', async () => {
  const app = await openApp({ user: 'member', path: BRAND })
  await app.tap('品牌推荐1')
  await app.page.waitForURL(/classification/)
  await app.see('烟酰胺亮肤精华液')
  await app.tap('返回')
  await app.see('加盟申请')
  await app.tap('分类')
  await app.see('一盏好茶')
  await app.tap(/^把.*香米.*加入购物车/)
  // The limit is 3 and 2 are bought already, so 1 is left: the first tap on 增加 already goes beyond
  // it.
  await app.see('限购3件（已购2件）')
  await app.tap('增加')
  await app.see('最多可购买1件')
  await app.tap('关闭')

  await app.tap(/^把复合益生菌.*加入购物车/)
  await app.tap('仅限特定人群购买')
  await app.see('总代,VIP客户')
  await app.tap('好的')
  await app.tap('关闭')

  await app.tap(/^把.*保温杯.*加入购物车/)
  await app.see('勾选后进入定制')
  await app.tap('加入购物车')
  await app.type('请输入您想刻字的内容', '平安')
  await app.tap('确定')
  await app.see('加入购物车成功')
  // Searching the whole list as text finds the engraving wherever it stands in the request.
  expect(JSON.stringify(await app.requests('/goods/car'))).toContain('"letteringMsg":"平安"')

  await app.tap(/^圈子/)
  await app.tap('可加入')
  await app.see(/人已加入|暂无可加入的圈子/)
})

test('certificate and poster come from the member centre, and from no address', async () => {
  const app = await openApp({ user: 'agent', path: `${BRAND}&vip=3` })
  await app.tap('授权证书')
  await app.screen.getByAltText('授权证书').waitFor()
  await app.back()
  await app.tap('分享品牌')
  await app.tap('微博好友 发送短链')
  await app.see('链接复制成功，快去分享吧~')
  // The link must name the sharing agent as referrer. Its time differs on each run, so any digits
  // will do.
  expect(JSON.stringify(await app.requests('/shortUrl'))).toMatch(
    /member\?brandsId=10001&refereeId=600010004&type=5&time=\d+/,
  )
  await app.tap('朋友圈 发送海报')
  await app.screen.getByAltText('海报').waitFor()

  // Here the picture, name and ID come from the address alone, and the page must lead away instead
  // of showing them. Only the pathname is tested, so the query can't affect the outcome.
  const forger = await app.another({
    user: 'member',
    path: '/pages/cleanser/authorize?img=/static/images/brand/certificate.png&name=某人&id=1',
  })
  await forger.page.waitForURL((url) => !url.pathname.includes('authorize'))
})

test('the goods poster is drawn anew with another picture, and the invitation poster has a short link', async () => {
  const app = await openApp({ user: 'agent', path: '/pages/ui/ui' })
  await app.tap('Sharing')
  await app.tap('shareGoods')
  await app.tap('微信好友 发送海报')
  // A locator looks the element up anew at each use, so this one serves the redrawn poster and
  // later the invitation poster too.
  const poster = app.screen.getByAltText('海报')
  const first = await poster.getAttribute('src')
  await app.tap('海报换图')
  await app.tap('用这张图')
  await expect.poll(() => poster.getAttribute('src')).not.toBe(first)
  await app.back()
  await app.tap('invitationPoster')
  await app.see('保存到相册')
  await poster.waitFor()
  expect(JSON.stringify((await app.requests('/shortUrl')).at(-1))).toContain('brandsName=')
})

test('one step back leaves all the people whose upgrade was looked at', async () => {
  const app = await openApp({ user: 'agent', path: `${BRAND}&vip=3` })
  await app.tap('升级查询')
  await app.see('恭喜，已成为全平台总代')
  await app.tap('更换查询人')
  await app.type('请输入用户姓名/昵称/手机号/ID', '140 000 603')
  await app.tap('搜索')
  // Once this ID has gone, the list is down to the search result, and 选TA can't hit somebody from
  // the earlier list.
  await app.miss('ID:600010001')
  await app.tap('选TA')
  await app.tap('确定')
  await app.see('升级到总代需10万积分')
  // Two people have been looked at by now, but a single step back must reach the member centre.
  await app.back()
  await app.see('会员权益')
})

/*
 * Drives text entry as a phone delivers it: composed by an input method, pasted with labels and
 * separators around the value, or tapped by two thumbs at once. A test opens a page through
 * openApp, enters text with compose, type, paste or tapBoth, then reads the field back or waits
 * for the words the page shows. Every test opens an app of its own, so nothing but the two chat
 * constants is shared. Values that change after a tap has returned are polled for instead of being
 * read once.
 */
import { expect, inject, test } from 'vitest'
import { needs } from './browser'
import { openApp } from './phone'

const CHAT = '/pages/pages_circle/myCircle/chatWindow?chatGroupId=100012'
const FIELD = '说点什么…'

test('a word that is still underlined is sent with the rest, and the next one begins an empty field', async () => {
  const app = await openApp({ user: 'member', path: CHAT })
  const field = app.screen.getByPlaceholder(FIELD)
  await app.settled()
  await app.compose(FIELD, '爬山')
  // The button has to be there while the field holds nothing but composed text, so the wait comes
  // before anything is typed.
  await app.screen.getByRole('button', { name: '发送' }).waitFor()
  // Typing replaces the first 爬山. The message below is 周末 from here plus 爬山 from the second
  // compose, and the exact match would fail on a doubled word.
  await app.type(FIELD, '周末')
  await app.compose(FIELD, '爬山')
  await app.tap('发送')
  await app.screen.getByRole('log').getByText('周末爬山', { exact: true }).waitFor()
  // The field is emptied after the sending, hence the poll. A remainder would stand in front of 好
  // in the last check.
  await expect.poll(() => field.inputValue()).toBe('')
  await app.compose(FIELD, '好')
  expect(await field.inputValue()).toBe('好')
})

// A row gives the login, the page, the label, the pasted text and the value expected. A comma
// before two last digits is a decimal point (12,50 becomes 12.50), but in 1,234.50 it groups
// thousands and goes. The phone number in front of the courier's number must be passed over.
test.each([
  ['member', '/pages/pointCount/recharge', '充值金额', '12,50', '12.50'],
  ['member', '/pages/pointCount/recharge', '充值金额', '¥ 1,234.50', '1234.50'],
  ['member', '/pages/setting/bankCard/bankCardAdd', '预留手机', '+86 138 1234 5678', '13812345678'],
  ['member', '/pages/setting/bankCard/bankCardAdd', '银行卡号', '卡号：6222-0212 3456 7890 123', '6222021234567890123'],
  ['member', '/pages/refund/logisticsInfo?id=SH69012', '物流单号', '运单号：SF1234567890，', 'SF1234567890'],
  [
    'member',
    '/pages/refund/logisticsInfo?id=SH69012',
    '物流单号',
    '电话13800000001，顺丰速运 SF 1234 5678 90 已发出',
    'SF1234567890',
  ],
  ['member', '/pages/stemCells/ImproveInformation?id=5101', '邮箱', '邮箱：lin＠example。com', 'lin@example.com'],
  ['member', '/pages/detection/addChecker/addChecker', '身高', '170,5', '170.5'],
  [undefined, '/pages/login/newLogin/newLogin', '验证码', '您的验证码是 123456，5分钟内有效', '123456'],
  [undefined, '/pages/login/newLogin/newLogin', '验证码', '您的验证码是 123 456，5分钟内有效', '123456'],
])('%s at %s pastes into %s "%s", and it reads %s', async (user, path, label, pasted, read) => {
  const app = await openApp({ user, path })
  await app.paste(label, pasted)
  expect(await app.screen.getByLabel(label, { exact: true }).inputValue()).toBe(read)
})

test('an amount that may be two is said, and none is taken', async () => {
  const app = await openApp({ user: 'member', path: '/pages/pointCount/recharge' })
  // The 50 stands there first so that the empty field at the end shows that the doubtful paste
  // took it away too. 1,234 may be 1234 or 1.234.
  await app.type('充值金额', '50')
  await app.paste('充值金额', '1,234')
  await app.see('请输入正确的数字，最多两位小数')
  expect(await app.screen.getByLabel('充值金额').inputValue()).toBe('')
})

test('an address that was copied in wide digits is recognised with its phone number', async () => {
  const app = await openApp({ user: 'member', path: '/pages/setting/address/addressAdd' })
  await app.paste('粘贴地址信息', '王小北 １３９ ００００ ０００９ 广东省深圳市南山区科技园一路９号')
  await app.tap('识别')
  await expect.poll(() => app.screen.getByLabel('手机号', { exact: true }).inputValue()).toBe('13900000009')
  // The region is split off, the wide ９ becomes 9, and the 一 in the road's name stays a character.
  expect(await app.screen.getByLabel('详细地址').inputValue()).toBe('科技园一路9号')
})

test('what is too long for its field is cut, and he who pastes it hears of it', async () => {
  await needs('pastes that a field hears of before')
  const app = await openApp({ user: 'member', path: '/pages/setting/address/addressAdd' })
  // 30 characters are exactly the limit and must raise no message. This case comes first, as the
  // message of the 31 would spoil it.
  await app.paste('请填写收货人姓名', '林'.repeat(30))
  await app.miss(/最多可输入/)
  await app.paste('请填写收货人姓名', '林'.repeat(31))
  await app.see('最多可输入30个字，超出部分未粘贴')
})

test('a typed quantity takes the place of the one that stands there, also in the wide digits of an input method', async () => {
  const app = await openApp({ user: 'member', path: '/pages/ui/ui' })
  await app.tap('ConfirmDialog')
  await app.tap('数量')
  await app.compose('修改数量', '１２')
  await app.tap('确定')
  await app.see('改为 12 件')
})

test('half a piece that an input method types is none, and makes no other number', async () => {
  const app = await openApp({ user: 'member', path: '/pages/product/proDetails?goodsId=601' })
  await app.see('配送')
  await app.tap('立即购买')
  // １。５ reads as 1.5 and is refused. Dropping the sign would make 15, so the field must end at 1.
  await app.compose('数量', '１。５')
  await app.page.keyboard.press('Tab')
  await app.see('件数只能为整数')
  expect(await app.screen.getByRole('textbox', { name: '数量' }).inputValue()).toBe('1')
})

test('the staff look up a customer by a number as contacts write it, while it is still underlined', async () => {
  const app = await openApp({ user: 'staff', path: '/pages/stemCellsCloud/storeManage/storeEnroll?storeId=3001' })
  await app.settled()
  await app.compose('请输入顾客的ID号或手机号', '138 0000 0001')
  await app.tap('搜索')
  await app.see('林晓月')
})

test('two quick thumbs lose no digit of the payment password', async () => {
  const app = await openApp({ user: 'member', path: '/pages/setting/payPassWord/modify/remember' })
  await app.settled()
  // Three pairs make 123456. If the second tap of a pair overwrote the first, fewer than six
  // digits would stand there at 确定.
  await app.tapBoth('1', '2')
  await app.tapBoth('3', '4')
  await app.tapBoth('5', '6')
  await app.tap('确定')
  await app.see('设置6位数字密码')
})

test('two quick thumbs lose no emoji', async () => {
  const app = await openApp({ user: 'member', path: CHAT })
  await app.settled()
  await app.tap('表情')
  await app.tapBoth('😀', '😂')
  await expect.poll(() => app.screen.getByPlaceholder(FIELD).inputValue()).toBe('😀😂')
})

test('an account from abroad that was opened with a leading 0 is found without it, and no second one is made', async () => {
  const app = await openApp({ path: '/pages/login/newLogin/newLogin' })
  const former = { mobile: '0123456789', countryCode: '60', fastLogin: true, refereeId: '', origin: 0 }
  // The account must exist before the login, otherwise the login would open a new one and prove
  // nothing.
  expect((await app.page.request.post(`${inject('app')}/api/user/v2/register-login`, { data: former })).ok()).toBe(true)
  await app.paste('手机号', '+60 12-345 6789')
  await app.see('+60')
  await app.tap('获取验证码')
  await app.tap('短信验证码')
  await app.see(/\d+s后重新获取/)
  // The page has sent 12-345 6789, yet the code is looked up under the number with the 0, which is
  // how the account was opened.
  const { code } = await app.backEnd('sms?mobile=60-0123456789')
  await app.type('验证码', code)
  await app.tap(/我已阅读并同意/)
  await app.tap('登录')
  await app.see('登录成功')

  const agent = await app.another({ user: 'agent', path: '/pages/login/replaceRegister/index?brandsId=10001' })
  await agent.tap('我知道了')
  await agent.paste('手机号', '+60 12-345 6789')
  await agent.tap('获取验证码')
  await agent.see('该手机号已注册，可以查询TA的会员信息')
})

test('a field that has kept the focus, as after the back key has closed the keyboard, hides no way on', async () => {
  const app = await openApp({ user: 'member', path: '/pages/stemCells/ImproveInformation?id=5101' })
  await app.type('年龄*', '')
  await app.tap('下一步')
  await app.see('请填写年龄')
})

/*
 * Spoils the browser's storage in three ways and checks that the app still starts and lets a
 * member log in; a last test checks the room for long lists. The spoiling functions run as init
 * scripts, before the app's code on each load, so they must stand by themselves and use nothing
 * from this module.
 */
import { expect, test } from 'vitest'
import { openApp } from './phone'

const MY = '/pages/tabBar/my'

function full() {
  // Fills with texts of a million characters, then a tenth of that, down to one; `Math.floor(1 /
  // 10)` is 0 and ends it. Each inner loop runs until `setItem` throws, so in the end hardly a
  // character fits.
  for (let size = 1e6; size >= 1; size = Math.floor(size / 10)) {
    try {
      for (;;) localStorage.setItem(`filler-${localStorage.length}`, 'x'.repeat(size))
    } catch {
      /* no more of this size */
    }
  }
}
function forbidden() {
  for (const name of ['localStorage', 'sessionStorage', 'indexedDB']) {
    // Reading the property throws already, before any method is called, so a guard around
    // `setItem` alone doesn't help.
    Object.defineProperty(window, name, {
      get() {
        throw new DOMException('', 'SecurityError')
      },
    })
  }
}
/** Half a text, another type, nothing: what a crash, an older version or a curious user may have left. */
function broken() {
  const record = (value: unknown) => JSON.stringify({ value, dateTime: 1 })
  const left = {
    'orl-user_info': record(null),
    'orl-app_config': record('x'),
    'orl-addressList': record({}),
    'orl-brandCartList': '{"half',
    'orl-access_token': '[]',
    'orl-historyRecord': '7',
    'orl-cart': record(5),
    'orl-len': record({}),
    'orl-myFigures': record({ financeList: { point: 5 }, list: null }),
    allConfig: '{',
    system_info: '"',
    firstEnterLand: 'null',
    adv: '{}',
  }
  // This runs again at each load. Once a login has left its refresh token, nothing may be
  // overwritten, or the last start would lose it.
  if (!('orl-refresh_token' in localStorage)) Object.assign(localStorage, left)
}

test.each([
  ['full', full],
  ['forbidden', forbidden],
  ['broken', broken],
])('a storage that is %s stops neither the start nor a login', async (_, spoil) => {
  const app = await openApp({ path: '/pages/test/page?id=1' })
  await app.page.addInitScript(spoil)
  await app.page.goto(new URL(MY, app.page.url()).href)
  await app.tap('去登录')
  await app.tap('我已阅读并同意')
  await app.type('手机号', '13800000001')
  await app.tap('获取验证码')
  await app.tap('短信验证码')
  await app.see(/\d+s后重新获取/)
  await app.type('验证码', (await app.backEnd('sms?mobile=13800000001')).code)
  await app.tap('登录')
  await app.see('林晓月')
  await app.tap('首页')
  await app.see('领券中心')
  // Here the app opens by itself, past the pictures that it may have kept for its start.
  await app.page.goto(new URL('/', app.page.url()).href)
  await app.see('领券中心')
})

test('there is room for 60 MB of long lists, also at the next start', async () => {
  const app = await openApp({ path: '/pages/test/page?id=1' })
  await app.see('第1页')
  // Far more than `localStorage` commonly holds.
  await app.page.evaluate(() => window.big.setBig('chats', new Uint8Array(60e6).fill(7)))
  await app.page.reload()
  await app.see('第1页')
  // Read after the reload, so it can't come from memory, and the last byte is there only if the
  // end of the list was kept too.
  expect(await app.page.evaluate(async () => (await window.big.getBig<Uint8Array>('chats'))?.at(-1))).toBe(7)
})

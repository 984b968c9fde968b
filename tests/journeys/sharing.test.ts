/*
 * Shares goods and posts as a member and checks what leaves the app: the barcode on a downloaded
 * poster, and the links put on the clipboard. Each test opens an app of its own, so the clipboard
 * and the failures set up in one do not reach another.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { buffer } from 'node:stream/consumers'
import { expect, test } from 'vitest'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { openApp } from './phone'

// Hands the decoder its WebAssembly from the installed package. It has to come before the first
// readBarcodes, which would otherwise fetch the binary over the network.
prepareZXingModule({
  overrides: {
    wasmBinary: readFileSync(createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm'))
      .buffer as ArrayBuffer,
  },
})

test('the saved poster of some goods leads to them, and their missing picture is no obstacle', async () => {
  const app = await openApp({ path: '/pages/product/proDetails?goodsId=530', user: 'member' })
  await app.see('复合益生菌胶囊 60粒')
  let missing = 0
  await app.page.route('**/static/images/shop/**', (route) => {
    missing++
    return route.abort()
  })
  await app.tap('分享')
  await app.tap('朋友圈 发送海报')
  // The wait starts before the tap, so a quick download is not missed.
  const [saved] = await Promise.all([app.page.waitForEvent('download'), app.tap('保存到相册')])
  const [code] = await readBarcodes(await buffer(await saved.createReadStream()))
  const { pathname, searchParams } = new URL(code!.text)
  expect([pathname, searchParams.get('goodsId'), searchParams.get('refereeId')]).toEqual([
    '/pages/product/proDetails',
    '530',
    '600010001',
  ])
  // Without this the test would pass even if no picture had been asked for.
  expect(missing).toBeGreaterThan(0)
})

test('a refused short link closes nothing and copies nothing', async () => {
  const app = await openApp({ path: '/pages/product/proDetails?goodsId=530', user: 'member' })
  const clipboard = () => app.page.evaluate(() => navigator.clipboard.readText())
  await app.fail('POST /shortUrl/generate', { body: { code: 1, msg: '短链服务繁忙' }, times: 1 })
  await app.tap('分享')
  await app.tap('微博好友 发送短链')
  await app.see('短链服务繁忙')
  expect(await clipboard()).toBe('')
  // Tapped without opening 分享 again: that the entry is still there shows that nothing closed. The
  // failure held for one call, so this one succeeds.
  await app.tap('微博好友 发送短链')
  await app.see('链接复制成功，快去分享吧~')
  expect(await clipboard()).toMatch(/goodsId=530&shareFrom=share&refereeId=600010001&type=5&time=\d{13}$/)
})

test('the link of a post names who sent it, and makes him nobody’s referee', async () => {
  const app = await openApp({ path: '/pages/ecologyCircle/dynamicDetail/index?id=3101', user: 'member' })
  await app.tap('更多')
  await app.tap('复制链接')
  await app.see('已复制链接到粘贴板')
  expect(await app.page.evaluate(() => navigator.clipboard.readText())).toMatch(
    /id=3101&share=true&\w+&refereeId=600010001$/,
  )
})

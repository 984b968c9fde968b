import { expect, test } from 'vitest'
import { openApp } from './phone'

const DOT = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
const pictures = (...names: string[]) =>
  names.map((name) => ({ name, mimeType: 'image/png', buffer: Buffer.from(DOT, 'base64') }))

test('of three pictures one fails: it keeps its place and can be sent again; a refused one is never listed', async () => {
  const app = await openApp({ path: '/pages/ui/ui', user: 'member' })
  const pick = async (...names: string[]) => {
    const [window] = await Promise.all([
      app.page.waitForEvent('filechooser'),
      app.page.getByRole('button', { name: '添加' }).first().tap(),
    ])
    await window.setFiles(pictures(...names))
  }
  /** The server keeps the names' endings. */
  const listed = () =>
    app.page
      .locator('.upload-tiles')
      .first()
      .locator('img')
      .evaluateAll((all) => all.map((one) => (one as HTMLImageElement).src.split('.').pop()))

  await app.tap('Pictures')
  let sent = 0
  await app.page.route('**/api/user/upload', async (route) => {
    const turn = ++sent
    // The first one takes longest.
    if (turn === 1) await new Promise((done) => setTimeout(done, 500))
    await (turn === 2 ? route.fulfill({ status: 502, body: '<html>' }) : route.continue())
  })
  await pick('a.png', 'b.jpg', 'c.webp')
  await app.see('ImageUpload：2张')
  await app.tap('重新上传')
  await app.see('ImageUpload：3张')
  expect(await listed()).toEqual(['png', 'jpg', 'webp'])

  await app.fail('POST /user/upload', { body: { code: 1, msg: '图片内容不合规' }, times: 1 })
  await pick('d.gif')
  await app.see('图片内容不合规')
  expect(await listed()).toEqual(['png', 'jpg', 'webp'])
})
